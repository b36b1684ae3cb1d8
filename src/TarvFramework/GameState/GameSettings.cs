using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>General settings, for example for the screen, the volume, chances and the player's group.</summary>
public class GameSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>
    /// The plane on which characters walk: X and Z in 3D games, X and Y in 2D games. A 2D game counts as seen from the side if the player
    /// walks with keys and can jump. Otherwise it counts as seen from above, and characters don't fall.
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
    /// Which colliders rays can hit: those of 3D physics, of 2D physics or of both. For both, this
    /// also decides which of them are checked first.
    /// </summary>
    public RaycastType raycastType;

    /// <summary>Whether the project's data is encrypted when an editor program saves it, so that players can't read it.</summary>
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
    /// Whether the other members of the battle group walk through the scene with the player. Otherwise they appear only in arenas. In
    /// real-time battle systems, <see cref="onlyInBattleArea"/> takes precedence over this setting.
    /// </summary>
    public bool spawnGroup;

    /// <summary>
    /// Whether the other members of the battle group appear only while the player is in a battle or battle area. They appear there even if
    /// <see cref="spawnGroup"/> is false. Has an effect only in real-time battle systems.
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
    /// Methods from the game's code for creating objects, destroying objects and loading scenes. If such a method
    /// is chosen, it is called instead of the engine's own.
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
    /// <param name="chance">The chance, in the same range as the numbers from <see cref="GetRandom"/>. This range is
    /// usually 0 to 100, so the chance is in percent.</param>
    public bool CheckRandom(float chance) => GetRandom() is var drawn && drawn > minRandomRange && drawn <= chance;

    /// <summary>Changes the position of a GUI box so that no part of the box is outside the screen.</summary>
    public void CheckDragWindowPosition(ref Rect bounds)
    {
        bounds.X = bounds.X < 0 ? 0 : MathF.Min(bounds.X, defaultScreen.X - bounds.Width);
        bounds.Y = bounds.Y < 0 ? 0 : MathF.Min(bounds.Y, defaultScreen.Y - bounds.Height);
    }

    public Vector3 GetScreenCenter() => new(defaultScreen * 0.5f, 0);
}
