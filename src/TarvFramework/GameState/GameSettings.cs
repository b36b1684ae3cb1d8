using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>General settings, for example for the screen, the volume, chances and the player's group.</summary>
public class GameSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>
    /// The plane on which characters walk: X and Z in 3D games, X and Y in flat games. In flat
    /// games, characters fall only if the player walks with keys and can jump.
    /// </summary>
    public HorizontalPlaneType horizontalPlane;

    /// <summary>The width and height of the screen that all GUI boxes are designed for, in pixels.</summary>
    public Vector2 defaultScreen = new(1920, 1080);

    /// <summary>Free space between the GUI and the edges of the screen, in pixels of the real screen: left, top, right, bottom.</summary>
    public Vector4 guiPadding;

    /// <summary>
    /// How the GUI fits a screen with other proportions than <see cref="defaultScreen"/>: it is stretched, cut off at the
    /// edges, shrunk until everything fits, or not scaled at all.
    /// </summary>
    public GUIScaleMode guiScaleMode;

    /// <summary>Where the GUI is placed on a screen that it doesn't fill exactly.</summary>
    public TextAnchor guiAnchor;

    /// <summary>Whether GUI boxes stay on the screen when the player drags them.</summary>
    public bool secureWindowDrag = true;

    /// <summary>The volume of the whole game, from 0 to 1, until the player changes it.</summary>
    public float startGlobalVolume = 1;

    /// <summary>The volume of music, from 0 to 1, until the player changes it.</summary>
    public float startMusicVolume = 1;

    /// <summary>The volume of sounds, from 0 to 1, until the player changes it.</summary>
    public float startSoundVolume = 1;

    /// <summary>The number of music channels when the game starts. Playing music on a further channel adds that channel.</summary>
    public int initialMusicChannels = 1;

    /// <summary>
    /// The lower end of the range from which random numbers are drawn to decide whether something happens.
    /// With a range of 0 to 100, chances are percentages.
    /// </summary>
    public float minRandomRange;

    /// <summary>
    /// The upper end of the range from which random numbers are drawn to decide whether something happens.
    /// With a range of 0 to 100, chances are percentages.
    /// </summary>
    public float maxRandomRange = 100;

    /// <summary>
    /// Whether rays hit 3D colliders, 2D colliders or both. If both, this also decides which colliders are checked first.
    /// </summary>
    public RaycastType raycastType;

    /// <summary>Whether editors encrypt the project's data, so that players can't read it.</summary>
    public bool encryptData;

    /// <summary>Whether the player sees an area's name only on the first visit.</summary>
    public bool showAreasOnce;

    /// <summary>
    /// Whether notifications about areas are shown one after the other. Otherwise a new notification replaces the one on the screen.
    /// </summary>
    public bool queueAreaNotifications;
    public AreaNotificationLayout areaNotificationLayout = new();

    /// <summary>How many members of the player's group can fight at the same time. Events can change this number during a game.</summary>
    public int maxBattleGroup = 3;
    [TarvEditorInfo(TarvDataType.Faction)] public int playerFactionID;

    /// <summary>The number of shortcut lists that the whole group shares.</summary>
    public int groupShortcutListCount = 1;

    /// <summary>
    /// Whether the other members of the battle group walk through the scene with the player. Otherwise they
    /// appear only in arenas and, with <see cref="onlyInBattleArea"/>, in real-time battles.
    /// </summary>
    public bool spawnGroup;

    /// <summary>
    /// Whether the other members of the battle group appear only while the player is in a
    /// battle or battle area. Has an effect only in real-time battle systems.
    /// </summary>
    public bool onlyInBattleArea;

    /// <summary>How far from the leader the other members of the group appear, in world units.</summary>
    public float spawnDistance = 3;

    /// <summary>
    /// Whether notifications about members who join or leave the group are shown one after the
    /// other. Otherwise a new notification replaces the one on the screen.
    /// </summary>
    public bool queuePlayerGroupNotifications;
    public PlayerGroupNotifications playerGroupNotifications = new();

    /// <summary>Counts what happens in the game, for example won battles. Also defines which things are counted.</summary>
    public GameStatistic statistic = new();
    public BestiarySettings bestiary = new();
    public GameOverChoice gameOver = new();

    /// <summary>The game variables that a new game begins with, and their values.</summary>
    public VariableSetter initialVariables = new();

    /// <summary>
    /// Methods of the game that can replace the engine's own methods for creating objects, destroying objects and loading scenes.
    /// </summary>
    public HaldenWrapper haldenWrapper = new();

    public override string FILENAME => "gameSettings";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older projects store some settings here that now belong to two other sections. Those sections have been read already.
        if (data.Contains<int>("maxSteps"))
        {
            data.Get("maxSteps", ref Tarv.GameControls.interaction.maxSteps);
            data.Get("maxClickDistance", ref Tarv.GameControls.interaction.maxClickDistance);
        }
        if (data.Contains<int>("activeQuests"))
            Tarv.QuestSettings.SetData(data);
    }

    /// <summary>
    /// Returns a random number between <see cref="minRandomRange"/> and <see cref="maxRandomRange"/>, to be compared with a chance.
    /// </summary>
    public float GetRandom() => Chance.Float(minRandomRange, maxRandomRange);

    /// <summary>Decides at random whether something with the given chance happens. Returns true if it does.</summary>
    /// <param name="chance">The chance, in percent if random numbers have their usual range from 0 to 100.</param>
    public bool CheckRandom(float chance) => GetRandom() is var drawn && drawn > minRandomRange && drawn <= chance;

    /// <summary>Changes the position of a GUI box so that no part of the box is outside the screen.</summary>
    public void CheckDragWindowPosition(ref Rect bounds)
    {
        bounds.X = bounds.X < 0 ? 0 : MathF.Min(bounds.X, defaultScreen.X - bounds.Width);
        bounds.Y = bounds.Y < 0 ? 0 : MathF.Min(bounds.Y, defaultScreen.Y - bounds.Height);
    }

    public Vector3 GetScreenCenter() => new(defaultScreen * 0.5f, 0);
}
