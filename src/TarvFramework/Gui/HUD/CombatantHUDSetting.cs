using System.Numerics;
using Halden;

namespace TarvFramework.UI;

/// <summary>Shows the status of combatants.</summary>
public class CombatantHUDSetting : BaseHUDSetting
{
    /// <summary>Elements that show nothing keep their place.</summary>
    public bool emptyElements;

    /// <summary>A box in which nothing is shown hides.</summary>
    public bool hideEmptyHUD;

    /// <summary>Off: the box flashes when the combatant's status values change.</summary>
    public bool noFlash;

    /// <summary>An ability or item that is dropped on a box is used on its combatant.</summary>
    public bool enableDrop;

    /// <summary>One HUD with a box for each combatant, or a HUD at every combatant.</summary>
    public CombatantScope comScope;

    // Who of a group is shown, and in which order.

    public bool invertGroup;

    /// <summary>Of each group.</summary>
    public bool onlyLeader;

    /// <summary>So many at the beginning are left out.</summary>
    public int groupStartOffset;
    public bool groupLimitDisplay;
    public int groupMaximumLength = 3;

    /// <summary>From one box to the next, or from a point of the box before.</summary>
    public Vector2 comOff = new(0, 50);

    /// <summary>Each box counts from the one before, whatever its size; else from the first.</summary>
    public bool isRelativeComOff;

    /// <summary>The point of the box before; only with <see cref="isRelativeComOff"/>.</summary>
    public TextAnchor comOffRelativeTo;

    // Only for HUDs at a combatant: shown under the cursor alone, or never there; at which child; near the player alone.

    public bool curOver;
    public bool cursorOverReverse;
    public string childName = "";

    /// <summary>Added to that place on the screen.</summary>
    public Vector2 comPosOff;
    public bool useIndividualRangeLimit;
    public Range? individualRangeLimit;

    // Whose combatants are shown.

    /// <summary>Battle members of the player's group.</summary>
    public bool player;

    /// <summary>Members of all other groups that aren't his enemies.</summary>
    public bool ally;
    public bool enemy;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;
    public bool useTitle;

    /// <summary>Codes: "%n", "%d", "%i" the combatant, "%ft0%" the first text of its faction.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public GameState gameState = new(Consider.No);

    /// <summary>How many of <see cref="statusRequirement"/> a combatant must meet to be shown.</summary>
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
    /// <summary>Elements that show nothing keep their place.</summary>
    public bool emptyElements;
    public bool hideEmptyHUD;
    public bool noFlash;

    /// <summary>An ability or item that is dropped on a box is used on its combatant.</summary>
    public bool enableDrop;
    public bool invertGroup;

    /// <summary>From one box to the next, or from a point of the box before.</summary>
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

    /// <summary>Where combatants have several turns, the list is filled up to this length.</summary>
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
    /// <summary>Elements that show nothing keep their place.</summary>
    public bool emptyElements;
    public bool hideEmptyHUD;
    public bool noFlash;

    /// <summary>An ability or item that is dropped on the box is used on its combatant.</summary>
    public bool enableDrop;

    // Whose combatants are shown.

    public bool player;
    public bool ally;
    public bool enemy;

    /// <summary>Goes on showing the last one when a combatant has the turn that isn't shown.</summary>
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
