using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What holds for the whole game.</summary>
public class GameSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>Which two axes are horizontal.</summary>
    public HorizontalPlaneType horizontalPlane;

    /// <summary>The screen for which all boxes are laid out.</summary>
    public Vector2 defaultScreen = new(1920, 1080);

    /// <summary>Pixels kept free at the left, top, right and bottom.</summary>
    public Vector4 guiPadding;
    public GUIScaleMode guiScaleMode;
    public TextAnchor guiAnchor;

    /// <summary>Boxes that the player drags stay within the screen.</summary>
    public bool secureWindowDrag = true;

    /// <summary>From 0 to 1, as the two below; what the player chose and the preferences keep goes before them.</summary>
    public float startGlobalVolume = 1;
    public float startMusicVolume = 1;
    public float startSoundVolume = 1;
    public int initialMusicChannels = 1;

    /// <summary>Where chance checks draw their number.</summary>
    public float minRandomRange;
    public float maxRandomRange = 100;

    /// <summary>Which colliders the framework's rays hit, and which first.</summary>
    public RaycastType raycastType;

    /// <summary>Only for editors: the running game reads each data file's own flag.</summary>
    public bool encryptData;

    /// <summary>Tell the player an area's name on the first visit only.</summary>
    public bool showAreasOnce;

    /// <summary>Notices wait for each other instead of replacing each other.</summary>
    public bool queueAreaNotifications;
    public AreaNotificationLayout areaNotificationLayout = new();

    /// <summary>Of the player's group; only these members fight.</summary>
    public int maxBattleGroup = 3;
    [TarvEditorInfo(TarvDataType.Faction)] public int playerFactionID;

    /// <summary>Lists of shortcuts that the whole group shares.</summary>
    public int groupShortcutListCount = 1;

    /// <summary>The battle group appears with the player.</summary>
    public bool spawnGroup;

    /// <summary>But only in the area of a real time battle.</summary>
    public bool onlyInBattleArea;

    /// <summary>From the leader.</summary>
    public float spawnDistance = 3;
    public bool queuePlayerGroupNotifications;
    public PlayerGroupNotifications playerGroupNotifications = new();

    /// <summary>Belongs to the project's data, so it begins anew when that is loaded again.</summary>
    public GameStatistic statistic = new();
    public BestiarySettings bestiary = new();
    public GameOverChoice gameOver = new();

    /// <summary>Set when the game's variables are emptied.</summary>
    public VariableSetter initialVariables = new();

    /// <summary>Functions of the game that make, destroy and load instead of the engine's.</summary>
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
