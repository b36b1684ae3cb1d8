using System.Numerics;
using Halden;

namespace TarvFramework.UI;

/// <summary>Shows the status of combatants.</summary>
public class CombatantHUDSetting : BaseHUDSetting
{
    /// <summary>Whether elements that show nothing leave a gap. Otherwise the next element moves up.</summary>
    public bool emptyElements;

    /// <summary>Whether the HUD is hidden while it has nothing to show.</summary>
    public bool hideEmptyHUD;

    /// <summary>The HUD doesn't flash when the combatant's status values change.</summary>
    public bool noFlash;

    /// <summary>Whether an ability or item that the player drags onto a combatant's HUD is used on that combatant.</summary>
    public bool enableDrop;

    /// <summary>Whether one HUD at a fixed place shows all combatants, or each has a HUD where he stands.</summary>
    public CombatantScope comScope;

    // Who of a group is shown, and in which order.

    /// <summary>Shows the members of a group in reverse order.</summary>
    public bool invertGroup;

    /// <summary>Shows only the leader of each group.</summary>
    public bool onlyLeader;

    /// <summary>How many combatants are left out at the beginning, as 1 to begin with the second.</summary>
    public int groupStartOffset;

    /// <summary>Shows only so many members of a group.</summary>
    public bool groupLimitDisplay;

    /// <summary>How many members are shown at most; only with <see cref="groupLimitDisplay"/>.</summary>
    public int groupMaximumLength = 3;

    /// <summary>How far each combatant's box stands from the one before.</summary>
    public Vector2 comOff = new(0, 50);

    /// <summary>The distance counts from a point of the box before, whatever its size; otherwise from where the box before begins.</summary>
    public bool isRelativeComOff;

    /// <summary>From which point of the box before the distance counts; only with <see cref="isRelativeComOff"/>.</summary>
    public TextAnchor comOffRelativeTo;

    // Only for HUDs at a combatant: shown under the cursor alone, or never there; at which child; near the player alone.

    /// <summary>A HUD beside a combatant is shown only while the cursor is over him.</summary>
    public bool curOver;

    /// <summary>The HUD beside a combatant is shown only while the cursor isn't over him; only with <see cref="curOver"/>.</summary>
    public bool cursorOverReverse;

    /// <summary>The path of the combatant's child beside which his HUD stands, like "Body/Head"; empty means himself.</summary>
    public string childName = "";

    /// <summary>How far from the combatant his HUD stands, on the screen.</summary>
    public Vector2 comPosOff;

    /// <summary>A HUD beside a combatant is shown only while he is near the player.</summary>
    public bool useIndividualRangeLimit;
    public Range? individualRangeLimit;

    // Whose combatants are shown.

    /// <summary>Shows the members of the player's group who fight.</summary>
    public bool player;

    /// <summary>Shows combatants of other groups who aren't the player's enemies.</summary>
    public bool ally;
    public bool enemy;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;
    public bool useTitle;

    /// <summary>
    /// The title, in each language: "%n", "%d", "%i" are the combatant's name, description and icon, "%ft0%" is the first text
    /// of his faction.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public GameState gameState = new(Consider.No);

    /// <summary>Whether a combatant must meet all of <see cref="statusRequirement"/> to be shown, or one.</summary>
    public Needed needed;
    public StatusRequirement[] statusRequirement = [];
    public VariableCondition variableCondition = new();
    public HUDImageSettings image = new();
    public HUDStatus[] element = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (useTitle && data.Get("titleName", false))
            title = PerLanguage.Text("%n");
        ReadOlderImages(data, image);
        data.ReadParts("combatantElement", ref element);
    }

    public override bool IsType(HUDType type) => type == HUDType.Combatant;

    public override string GetTitle(IContentSimple? content) => useTitle ? FillTitle(title.Spoken(), content) : "";

    public override bool IsVisible(HUD instance) => gameState.Check() && variableCondition.CheckVariables();

    public override GUIBoxContent Create(HUDSetting template) => new CombatantHUDContent(template, this);

    public override bool HideEmptyHUD() => hideEmptyHUD;

    public override bool CheckCombatant(Combatant? combatant) =>
        combatant != null && StatusRequirement.Check(combatant, statusRequirement, needed);

    public override bool CheckFaction(int factionID) => IsShown(factionID, player, ally, enemy);

    public override void CheckPlayerRangeStatus(Combatant combatant, ref bool inRange)
    {
        if (comScope == CombatantScope.Individual && useIndividualRangeLimit && Tarv.Game.ActiveGroup.Leader is { } leader)
            individualRangeLimit?.CheckInRangeStatus(leader, combatant, ref inRange);
    }

    public override void SetBoxOffset(int index, GUIBox box, GUIBox previousBox) =>
        PlaceBox(index, box, previousBox, comOff, isRelativeComOff ? comOffRelativeTo : null);
}

/// <summary>Shows who has the next turns.</summary>
public class TurnOrderHUDSetting : BaseHUDSetting
{
    /// <summary>Whether elements that show nothing leave a gap. Otherwise the next element moves up.</summary>
    public bool emptyElements;
    public bool hideEmptyHUD;
    public bool noFlash;

    /// <summary>Whether an ability or item that the player drags onto a combatant's HUD is used on that combatant.</summary>
    public bool enableDrop;
    public bool invertGroup;

    /// <summary>How far each combatant's box stands from the one before.</summary>
    public Vector2 comOff = new(0, 50);
    public bool isRelativeComOff;
    public TextAnchor comOffRelativeTo;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public VariableCondition variableCondition = new();
    public HUDImageSettings image = new();
    public HUDStatus[] element = [];
    public bool limitTurnOrder;

    /// <summary>How many turns are shown at most.</summary>
    public int turnOrderLimit = 10;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        ReadOlderImages(data, image);
        data.ReadParts("combatantElement", ref element);
    }

    public override bool IsType(HUDType type) => type == HUDType.TurnOrder;

    public override string GetTitle(IContentSimple? content) => useTitle ? FillTitle(title.Spoken(), content) : "";

    public override bool IsVisible(HUD instance) =>
        Tarv.Battle is { IsBattleRunning: true, IsTurnBased: true } && variableCondition.CheckVariables();

    public override GUIBoxContent Create(HUDSetting template) => new CombatantHUDContent(template, this);

    public override bool HideEmptyHUD() => hideEmptyHUD;

    public override void SetBoxOffset(int index, GUIBox box, GUIBox previousBox) =>
        PlaceBox(index, box, previousBox, comOff, isRelativeComOff ? comOffRelativeTo : null);
}

/// <summary>Shows whose turn it is.</summary>
public class LatestTurnHUDSetting : BaseHUDSetting
{
    /// <summary>Whether elements that show nothing leave a gap. Otherwise the next element moves up.</summary>
    public bool emptyElements;
    public bool hideEmptyHUD;
    public bool noFlash;

    /// <summary>Whether an ability or item that the player drags onto a combatant's HUD is used on that combatant.</summary>
    public bool enableDrop;

    // Whose combatants are shown.

    public bool player;
    public bool ally;
    public bool enemy;

    /// <summary>While somebody has the turn who isn't shown here, the last one stays.</summary>
    public bool keepLastMatch = true;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public Needed needed;
    public StatusRequirement[] statusRequirement = [];
    public VariableCondition variableCondition = new();
    public HUDImageSettings image = new();
    public HUDStatus[] element = [];

    public override bool IsType(HUDType type) => type == HUDType.LatestTurn;

    public override string GetTitle(IContentSimple? content) => useTitle ? FillTitle(title.Spoken(), content) : "";

    public override bool IsVisible(HUD instance) => Tarv.Battle.IsBattleRunning && variableCondition.CheckVariables();

    public override GUIBoxContent Create(HUDSetting template) => new CombatantHUDContent(template, this);

    public override bool HideEmptyHUD() => hideEmptyHUD;

    public override bool CheckCombatant(Combatant? combatant) =>
        combatant != null && CheckFaction(combatant.Group.FactionID) && StatusRequirement.Check(combatant, statusRequirement, needed);

    public override bool CheckFaction(int factionID) => IsShown(factionID, player, ally, enemy);
}
