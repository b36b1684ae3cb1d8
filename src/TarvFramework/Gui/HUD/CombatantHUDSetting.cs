using System.Numerics;
using Halden;

namespace TarvFramework.UI;

/// <summary>A HUD that shows combatants, each in their own box.</summary>
public abstract class BaseCombatantHUDSetting : ElementHUDSetting
{
    /// <summary>
    /// Whether the HUD never flashes. Otherwise it flashes, for example, when the combatant is hurt or can be chosen as a target.
    /// </summary>
    public bool noFlash;

    /// <summary>
    /// Whether the player can drag an ability or item onto a combatant's HUD to use it on that combatant. In some
    /// menus, this gives the item to the combatant instead.
    /// </summary>
    public bool enableDrop;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;
    [OldName("combatantElement")] public HUDStatus[] element = [];

    public override string GetTitle(IContentSimple? content)
    {
        var text = base.GetTitle(content).FillContent(content);
        return content is Combatant combatant ? combatant.Faction.ReplaceFactionTexts(text) : FactionSetting.ReplaceFactionTextsEmpty(text);
    }

    public override GUIBoxContent Create(HUDSetting template) => new CombatantHUDContent(this);

    /// <summary>
    /// Returns whether to show combatants of a faction: <paramref name="player"/> decides for the player's own faction,
    /// <paramref name="enemy"/> for its enemies, and <paramref name="ally"/> for all others.
    /// </summary>
    protected static bool IsShown(int factionID, bool player, bool ally, bool enemy)
    {
        var own = Tarv.Game.ActiveGroup.FactionID;
        return factionID == own ? player : Tarv.Game.Faction.IsEnemy(factionID, own) ? enemy : ally;
    }

    /// <param name="relativeTo">The point of the previous box from which the offset is measured. If this is null, the offset is
    /// measured from the first box, and multiplied by the index.</param>
    protected static void PlaceBox(int index, GUIBox box, GUIBox previousBox, Vector2 offset, TextAnchor? relativeTo)
    {
        box.BaseOffset = relativeTo == null ? offset * index : offset;
        if (relativeTo is { } anchor)
            box.SetRelativeTo(previousBox, anchor);
    }
}

/// <summary>A HUD that shows the status of combatants.</summary>
public class CombatantHUDSetting : BaseCombatantHUDSetting
{
    /// <summary>
    /// Whether a single HUD shows all combatants ("Group"), or each combatant has a HUD that stays beside them ("Individual").
    /// </summary>
    public CombatantScope comScope;

    // The following fields only matter if a single HUD shows all combatants.

    /// <summary>Whether to show the combatants in reverse order.</summary>
    public bool invertGroup;

    /// <summary>Whether to show only the leader of each group.</summary>
    public bool onlyLeader;

    /// <summary>How many combatants to skip at the beginning. For example, 1 starts with the second.</summary>
    public int groupStartOffset;

    /// <summary>Whether the HUD shows at most <see cref="groupMaximumLength"/> combatants.</summary>
    public bool groupLimitDisplay;

    /// <summary>Maximum number of combatants to show; used only if <see cref="groupLimitDisplay"/> is true.</summary>
    public int groupMaximumLength = 3;

    /// <summary>The offset from each combatant's box to the next, in pixels of the GUI.</summary>
    public Vector2 comOff = new(0, 50);

    /// <summary>
    /// Whether the size of each box affects the position of the next one. If so, <see cref="comOff"/> is measured from the point
    /// <see cref="comOffRelativeTo"/> of the previous box. Otherwise all boxes are at equal distances.
    /// </summary>
    public bool isRelativeComOff;

    /// <summary>
    /// The point of the previous box from which <see cref="comOff"/> is measured; used only if <see cref="isRelativeComOff"/> is true.
    /// </summary>
    public TextAnchor comOffRelativeTo;

    // The following fields only matter if each combatant has their own HUD.

    /// <summary>Whether a combatant's own HUD is shown only while the cursor is over the combatant.</summary>
    public bool curOver;

    /// <summary>
    /// Whether to reverse <see cref="curOver"/>, so that a combatant's own HUD is shown only while the cursor is not over the
    /// combatant.
    /// </summary>
    public bool cursorOverReverse;

    /// <summary>
    /// The path of the combatant's child object that the combatant's own HUD follows, for example "Body/Head". Empty for the
    /// combatant's main object.
    /// </summary>
    public string childName = "";

    /// <summary>The offset of a combatant's own HUD from the object that <see cref="childName"/> selects, in pixels of the GUI.</summary>
    public Vector2 comPosOff;

    /// <summary>Whether a combatant's own HUD is shown only while the combatant is near the player.</summary>
    public bool useIndividualRangeLimit;
    public Range? individualRangeLimit;

    // Which combatants are shown, depending on their faction.

    /// <summary>
    /// Whether to show the player's side. If one HUD shows everybody, this is the fighting members of the player's group. If each
    /// combatant has their own HUD, this is the player's whole faction.
    /// </summary>
    public bool player;

    /// <summary>
    /// Whether to show allies: all combatants who aren't the player's enemies. If each combatant has a separate HUD, the player's own
    /// faction isn't included, and <see cref="player"/> decides whether to show it.
    /// </summary>
    public bool ally;
    public bool enemy;
    public GameState gameState = new(Consider.No);

    /// <summary>Whether a combatant must meet all of <see cref="statusRequirement"/> to be shown, or only one.</summary>
    public Needed needed;
    public StatusRequirement[] statusRequirement = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (useTitle && data.Get("titleName", false))
            title = PerLanguage.Text("%n");
    }

    public override bool IsType(HUDType type) => type == HUDType.Combatant;

    public override bool IsVisible(HUD instance) => gameState.Check() && base.IsVisible(instance);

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

/// <summary>A HUD that shows who has the next turns.</summary>
public class TurnOrderHUDSetting : BaseCombatantHUDSetting
{
    public bool invertGroup;

    /// <summary>The offset from each combatant's box to the next, in pixels of the GUI.</summary>
    public Vector2 comOff = new(0, 50);
    public bool isRelativeComOff;
    public TextAnchor comOffRelativeTo;
    public bool limitTurnOrder;

    /// <summary>Maximum number of turns to show; used only if <see cref="limitTurnOrder"/> is true.</summary>
    public int turnOrderLimit = 10;

    public override bool IsType(HUDType type) => type == HUDType.TurnOrder;

    public override bool IsVisible(HUD instance) =>
        Tarv.Battle is { IsBattleRunning: true, IsTurnBased: true } && base.IsVisible(instance);

    public override void SetBoxOffset(int index, GUIBox box, GUIBox previousBox) =>
        PlaceBox(index, box, previousBox, comOff, isRelativeComOff ? comOffRelativeTo : null);
}

/// <summary>A HUD that shows whose turn it is.</summary>
public class LatestTurnHUDSetting : BaseCombatantHUDSetting
{
    // Which combatants are shown, depending on their faction.

    public bool player;
    public bool ally;
    public bool enemy;

    /// <summary>
    /// Whether the HUD keeps showing the previous combatant during the turn of somebody whom the settings exclude. Otherwise
    /// the HUD closes.
    /// </summary>
    public bool keepLastMatch = true;
    public Needed needed;
    public StatusRequirement[] statusRequirement = [];

    public override bool IsType(HUDType type) => type == HUDType.LatestTurn;

    public override bool IsVisible(HUD instance) => Tarv.Battle.IsBattleRunning && base.IsVisible(instance);

    public override bool CheckCombatant(Combatant? combatant) =>
        combatant != null && CheckFaction(combatant.Group.FactionID) && StatusRequirement.Check(combatant, statusRequirement, needed);

    public override bool CheckFaction(int factionID) => IsShown(factionID, player, ally, enemy);
}
