using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What holds for the whole game.</summary>
public class GameSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>
    /// The ground on which the game takes place: X and Z in 3D, X and Y in a flat game. That is seen from above, and nothing falls
    /// in it, unless its player walks by keys and can jump.
    /// </summary>
    public HorizontalPlaneType horizontalPlane;

    /// <summary>The width and height of the screen for which all GUI boxes are laid out, in pixels.</summary>
    public Vector2 defaultScreen = new(1920, 1080);

    /// <summary>Space that is kept free at the screen's edges, in pixels: left, top, right, bottom.</summary>
    public Vector4 guiPadding;

    /// <summary>
    /// How GUI boxes fill a screen of another shape than <see cref="defaultScreen"/>: stretched, cut off at the edges, whole
    /// with free edges, or in their own size.
    /// </summary>
    public GUIScaleMode guiScaleMode;

    /// <summary>Where the GUI stands on a screen of another shape that it doesn't fill exactly.</summary>
    public TextAnchor guiAnchor;

    /// <summary>GUI boxes can't be dragged out of the screen.</summary>
    public bool secureWindowDrag = true;

    /// <summary>How loud the whole game is at first, from 0 to 1, until the player changes it.</summary>
    public float startGlobalVolume = 1;

    /// <summary>How loud music is at first, from 0 to 1, until the player changes it.</summary>
    public float startMusicVolume = 1;

    /// <summary>How loud sounds are at first, from 0 to 1, until the player changes it.</summary>
    public float startSoundVolume = 1;

    /// <summary>How many channels for music there are from the start. Others appear as soon as something plays on them.</summary>
    public int initialMusicChannels = 1;

    /// <summary>The lowest number that is drawn where something happens by chance. 0 to 100 makes chances percents.</summary>
    public float minRandomRange;

    /// <summary>The highest number that is drawn where something happens by chance. 0 to 100 makes chances percents.</summary>
    public float maxRandomRange = 100;

    /// <summary>Whether rays hit the colliders of 3D scenes, those of flat ones, or both, and which first.</summary>
    public RaycastType raycastType;

    /// <summary>Makes editors store the project's data so that players can't read them.</summary>
    public bool encryptData;

    /// <summary>The player is told an area's name only on his first visit.</summary>
    public bool showAreasOnce;

    /// <summary>Notifications about areas are shown one after the other; otherwise a new one replaces the one that stands.</summary>
    public bool queueAreaNotifications;
    public AreaNotificationLayout areaNotificationLayout = new();

    /// <summary>How many members of the player's group can fight at once.</summary>
    public int maxBattleGroup = 3;
    [TarvEditorInfo(TarvDataType.Faction)] public int playerFactionID;

    /// <summary>How many shortcut lists the whole group has in common.</summary>
    public int groupShortcutListCount = 1;

    /// <summary>All members who fight are seen in the scene; otherwise only the player's figure.</summary>
    public bool spawnGroup;

    /// <summary>The other members are seen only in the area of a real-time battle; only with <see cref="spawnGroup"/>.</summary>
    public bool onlyInBattleArea;

    /// <summary>How far from the leader the other members appear, in units.</summary>
    public float spawnDistance = 3;

    /// <summary>
    /// Notices that somebody has joined or left the group are shown one after the other; otherwise a new one replaces the
    /// one that stands.
    /// </summary>
    public bool queuePlayerGroupNotifications;
    public PlayerGroupNotifications playerGroupNotifications = new();

    /// <summary>What the game counts, as won battles.</summary>
    public GameStatistic statistic = new();
    public BestiarySettings bestiary = new();
    public GameOverChoice gameOver = new();

    /// <summary>The game variables with which a new game begins.</summary>
    public VariableSetter initialVariables = new();

    /// <summary>Methods of the game that create and destroy objects in place of the engine's own.</summary>
    public HaldenWrapper haldenWrapper = new();

    public override string FILENAME => "gameSettings";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older projects keep the settings of two other sections here; both are read before.
        if (data.Contains<int>("maxSteps"))
        {
            data.Get("maxSteps", ref Tarv.GameControls.interaction.maxSteps);
            data.Get("maxClickDistance", ref Tarv.GameControls.interaction.maxClickDistance);
        }
        if (data.Contains<int>("activeQuests"))
            Tarv.QuestSettings.SetData(data);
    }

    /// <summary>A number from the range of chance checks.</summary>
    public float GetRandom() => Chance.Float(minRandomRange, maxRandomRange);

    /// <summary>Draws whether something happens.</summary>
    /// <param name="chance">Percent, while the range is the usual one.</param>
    public bool CheckRandom(float chance) => GetRandom() is var drawn && drawn > minRandomRange && drawn <= chance;

    /// <summary>Puts a box back inside the screen.</summary>
    public void CheckDragWindowPosition(ref Rect bounds)
    {
        bounds.X = bounds.X < 0 ? 0 : MathF.Min(bounds.X, defaultScreen.X - bounds.Width);
        bounds.Y = bounds.Y < 0 ? 0 : MathF.Min(bounds.Y, defaultScreen.Y - bounds.Height);
    }

    public Vector3 GetScreenCenter() => new(defaultScreen * 0.5f, 0);
}
