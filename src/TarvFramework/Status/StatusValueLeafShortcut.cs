using Halden;

namespace TarvFramework;

/// <summary>An upgrade of a status value that the player can buy.</summary>
public class StatusValueLeaf : DevelopmentLeaf
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>How much the upgrade adds to the status value, for good.</summary>
    public int change = 1;
    public bool showNotification = true;
    public bool showConsole = true;

    /// <summary>A text of its own is shown while the player can't pay for the upgrade.</summary>
    public bool ownCostDescription;

    /// <summary>Shown while the player can't pay for the upgrade; only with <see cref="ownCostDescription"/>.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] costDescription = [];

    /// <summary>A text of its own is shown while the upgrade's requirements aren't met.</summary>
    public bool ownReqDescription;

    /// <summary>Shown while the upgrade's requirements aren't met; only with <see cref="ownReqDescription"/>.</summary>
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

    /// <summary>The player can't pay for it.</summary>
    CostsFail = 1,
    RequirementsFail = 2,

    /// <summary>There is none, or the value has grown as far as it goes.</summary>
    NoUpgrade = 3,
}

/// <summary>An upgrade of a status value in a menu; without an upgrade it shows the value alone.</summary>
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
