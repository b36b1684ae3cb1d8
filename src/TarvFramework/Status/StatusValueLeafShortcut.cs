using Halden;

namespace TarvFramework;

/// <summary>An upgrade of a status value that the player can buy.</summary>
public class StatusValueLeaf : DevelopmentLeaf
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>How much the upgrade permanently adds to the status value.</summary>
    public int change = 1;
    public bool showNotification = true;
    public bool showConsole = true;

    /// <summary>Whether the upgrade has its own text for players who can't pay for it.</summary>
    public bool ownCostDescription;

    /// <summary>
    /// The text for players who can't pay for the upgrade, in each language; used only if <see cref="ownCostDescription"/> is true.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] costDescription = [];

    /// <summary>Whether the upgrade has its own text for combatants who don't meet its requirements.</summary>
    public bool ownReqDescription;

    /// <summary>
    /// The text for combatants who don't meet the upgrade's requirements, in each language; used only
    /// if <see cref="ownReqDescription"/> is true.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] reqDescription = [];

    public override void Learn(Combatant combatant)
    {
        if (GetDisplayType(combatant) != UpgradeDisplayType.Upgradeable)
            return;
        ConsumeCosts(combatant);
        combatant.Status[statusID].AddBaseValue(change);
        combatant.Status[statusID].AddValue(change, showNotification: showNotification, showConsole: showConsole);
        combatant.MarkResetStatus();
    }

    internal UpgradeDisplayType GetDisplayType(Combatant combatant) =>
        !CheckRequirements(combatant) || combatant.Status[statusID].IsGrown ? UpgradeDisplayType.RequirementsFail
        : CheckCosts(combatant) ? UpgradeDisplayType.Upgradeable : UpgradeDisplayType.CostsFail;

    public override IShortcut? GetShortcut(Combatant combatant, UpgradeDisplayType displayType) =>
        new StatusValueLeafShortcut(this, combatant.Status[statusID], displayType);
}

public enum UpgradeDisplayType
{
    Upgradeable = 0,

    /// <summary>The player can't pay for the upgrade.</summary>
    CostsFail = 1,

    /// <summary>The combatant doesn't meet the requirements, or the value can't grow any more.</summary>
    RequirementsFail = 2,

    /// <summary>
    /// The status value has no upgrade. With the menu's setting <c>hideMaxed</c>, this includes values that can't grow any more.
    /// </summary>
    NoUpgrade = 3,
}

/// <summary>
/// A menu entry for a status value that the player can upgrade. If <paramref name="setting"/> is null, the entry only shows the value.
/// </summary>
public class StatusValueLeafShortcut(StatusValueLeaf? setting, StatusValue value, UpgradeDisplayType displayType) : BaseShortcut
{
    public StatusValueLeaf? Setting => setting;

    public StatusValue Value => value;

    public UpgradeDisplayType DisplayType => displayType;

    protected override IContentSimple? Shown => value.Setting;

    public override int TypeID => -1;

    public override IContentSimple? GetTypeContent() => new EmptyContentSimple();

    public override IShortcut GetCopy(int quantity) => new StatusValueLeafShortcut(setting, value, displayType);

    public override bool IsEqual(IShortcut? shortcut) => shortcut is StatusValueLeafShortcut other && other.Setting == setting && other.Value == value;

    public override string GetLevelUpCostString(Combatant combatant) => setting?.GetCostString(combatant) ?? "";

    public override string GetInfo(Combatant? c) => value.GetValue().ToString();

    public override string GetName() => setting?.GetName(value.Setting) ?? base.GetName();

    public override string GetDescription() => (displayType, setting) switch
    {
        (UpgradeDisplayType.RequirementsFail, { ownReqDescription: true }) => setting.reqDescription.Spoken(),
        (UpgradeDisplayType.CostsFail, { ownCostDescription: true }) => setting.costDescription.Spoken(),
        _ => setting?.GetDescription(value.Setting) ?? base.GetDescription(),
    };

    public override GuiContent GetContent() => setting?.GetContent(value.Setting) ?? base.GetContent();
}
