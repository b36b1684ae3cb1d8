/*
 * Holds the settings of five kinds of HUD as public fields, with no logic of their own; the
 * initializers are the defaults. The interaction, information and navigation classes share their
 * names with separate types in TarvFramework.UI, so a change to one doesn't reach the other.
 */
using System.Numerics;

namespace TarvFramework;

public class InteractionHUDSetting : BaseData
{
    public bool emptyElements;
    public bool hideEmptyHUD;
    public bool interactClick;
    public bool interactionAtPosition;
    public string interactionChildName = "";
    public Vector2 interactionPositionOffset;
    public InteractionCheck interaction = new();
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public VariableCondition variableCondition = new();
    public HUDImageSettings image = new();
    public HUDInteraction[] element = [];
}

public class InformationHUDSetting : BaseData
{
    public bool emptyElements;
    public bool hideEmptyHUD;
    public bool autoUpdate;

    /// <summary>Seconds.</summary>
    public float updateInterval = 1;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public GameState gameState = new(); // TODO starts as: made with `Consider` `No`
    public VariableCondition variableCondition = new();
    public HUDImageSettings image = new();
    public HUDText[] element = [];
}

public class LatestTurnHUDSetting : BaseData
{
    public bool emptyElements;
    public bool hideEmptyHUD;
    public bool noFlash;
    public bool enableDrop;
    /// <summary>
    /// This flag and the next two are independent and start false, so any mix of them can be set.
    /// </summary>
    public bool player;
    public bool ally;
    public bool enemy;
    /// <summary>
    /// Unlike the other flags of this class, this one starts true.
    /// </summary>
    public bool keepLastMatch = true;
    public bool showPortrait;
    /// <summary>
    /// The same kind of ID as the typeID of a portrait, which GetPortrait compares for equality.
    /// </summary>
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool ownPortraitPosition;
    /// <summary>
    /// Null until set, even if ownPortraitPosition is true.
    /// </summary>
    public PortraitPosition? portraitPosition;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public Needed needed;
    public StatusRequirement[] statusRequirement = [];
    public VariableCondition variableCondition = new();
    public HUDImageSettings image = new();
    public HUDStatus[] element = [];
}

/// <summary>
/// NavigationHUDContent divides the bar's width by navDisplayRange, so keep that above 0. With the
/// default 90, a bar 180 wide has 2 pixels per degree, and a viewer turned to 30 sees from -15 to
/// 75.
/// </summary>
public class NavigationHUDSetting : BaseData
{
    /// <summary>Degrees.</summary>
    public float navDisplayRange = 90;

    /// <summary>Degrees.</summary>
    public float navNorthOffset;

    /// <summary>Degrees.</summary>
    public float navForwardOffset;
    /// <summary>
    /// If false, the angle comes from the main camera, or is 0 without one.
    /// </summary>
    public bool navFromPlayer;
    public float navLineY;
    public HorizontalPlaneType horizontalPlane;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public GameState gameState = new(); // TODO starts as: made with `Consider` `No`
    public VariableCondition variableCondition = new();
    public HUDImageSettings image = new();
    public HUDNavigation[] element = [];
}

public class QuestHUDSetting : BaseData
{
    public bool emptyElements;
    public bool hideEmptyHUD;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public GameState gameState = new(); // TODO starts as: made with `Consider` `No`
    public VariableCondition variableCondition = new();
    public HUDImageSettings image = new();
    public HUDQuest[] element = [];
}
