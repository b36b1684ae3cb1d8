using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>Lists a combatant's status values, and lets the player buy upgrades for them.</summary>
[TarvEditorHelp("Status Value Upgrade")]
public class StatusValueUpgradeMenuPart : BoxMenuPart
{
    /// <summary>The GUI box with the list of status values.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;

    // The following fields decide which status values are listed.
    public bool addUpgradeable = true;

    /// <summary>Whether to list status values whose upgrade the player can't pay for.</summary>
    public bool addNotUpgradeable = true;

    /// <summary>
    /// Whether to list status values that can't be upgraded because the combatant doesn't meet the requirements. If <see cref="hideMaxed"/>
    /// is false, these include values that are already at their maximum.
    /// </summary>
    public bool addNoUpgradeReq = true;
    public bool addNoUpgrade = true;

    /// <summary>
    /// Whether status values at their maximum count as having no upgrade. They are then listed only if <see cref="addNoUpgrade"/> is true.
    /// </summary>
    public bool hideMaxed;
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>
    /// The title of the list of status values, in each language; "%n" is the name of the combatant for whom the menu is open.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.LevelUpCost };
    public HeaderTexts headerTexts = new();

    /// <summary>
    /// Whether status values have different layouts, depending on whether their upgrade can be bought. Otherwise all
    /// use <see cref="contentLayout"/>.
    /// </summary>
    public bool useAdvancedLayout;
    public ContentLayout? upgradeableContentLayout;
    public ContentLayout? notUpgradeableContentLayout;
    public ContentLayout? noUpgradeReqContentLayout;
    public ContentLayout? noUpgradeContentLayout;
    public bool showLearnQuestion;
    public ContentQuestionChoice? learnQuestion;

    /// <summary>Whether the menu screen closes after the player has bought an upgrade.</summary>
    public bool closeAfter;

    /// <summary>
    /// Whether the previous menu screen stays closed when this one closes automatically. Otherwise the player returns to it.
    /// </summary>
    public bool closeAfterNoReturn;

    /// <summary>
    /// Whether all other open menu screens also close when this screen closes automatically; used only
    /// if <see cref="closeAfterNoReturn"/> is true.
    /// </summary>
    public bool closeAfterAll;

    private readonly UpgradeBox upgrades;

    public StatusValueUpgradeMenuPart() => upgrades = new(this);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        backButton.DataUpgrade(data, "addBack", "backFirst");
    }

    protected override IEnumerable<MenuBox> Boxes => [upgrades];

    protected override bool HearsUser => true;

    /// <summary>Buys an upgrade, unless it has become impossible while the player was asked to confirm.</summary>
    private void Buy(StatusValueLeaf upgrade, Combatant user)
    {
        if (!upgrade.CanLearn(user))
            return;
        upgrade.Learn(user);
        Refresh();
        if (closeAfter)
            CloseScreen(!closeAfterNoReturn, closeAfterAll);
    }

    /// <summary>The box with the user's status values and the next upgrade of each.</summary>
    private sealed class UpgradeBox(StatusValueUpgradeMenuPart part) : ListMenuBox<StatusValueLeafShortcut>(part)
    {
        protected override ListLook Look =>
            new(part.guiBoxID2, part.useTitle ? part.title : null, part.headerTexts.GetContent(), part.backButton, part.contentLayout);

        protected override string TitleName => User?.GetName() ?? "";

        protected override object? Subject => part;

        protected override bool HasBecome(StatusValueLeafShortcut old, StatusValueLeafShortcut entry) => entry.Value == old.Value;

        protected override void Gather(List<StatusValueLeafShortcut> found)
        {
            for (var i = 0; i < Tarv.StatusValues.Count; i++)
                if (User!.Status[i].IsNormal() && GetUpgrade(i, User) is var upgrade && IsListed(upgrade.DisplayType))
                    found.Add(upgrade);
        }

        /// <summary>
        /// Returns the upgrade to offer for a status value, even if the player can't buy it now. Searches the combatant's own
        /// status development first, and then that of the class. If neither has an upgrade, the result's <c>Setting</c> is null.
        /// </summary>
        private StatusValueLeafShortcut GetUpgrade(int statusID, Combatant user) =>
            GetUpgrade(user.Setting.GetStatusDevelopment(), statusID, user) ?? GetUpgrade(Tarv.Classes.Get(user.ClassID).GetStatusDevelopment(), statusID, user)
                ?? new(null, user.Status[statusID], UpgradeDisplayType.NoUpgrade);

        private StatusValueLeafShortcut? GetUpgrade(StatusDevelopment? development, int statusID, Combatant user) =>
            development?.GetUpgrade(statusID, user, part.hideMaxed) is { Setting: not null } upgrade ? upgrade : null;

        private bool IsListed(UpgradeDisplayType state) => state switch
        {
            UpgradeDisplayType.Upgradeable => part.addUpgradeable,
            UpgradeDisplayType.CostsFail => part.addNotUpgradeable,
            UpgradeDisplayType.RequirementsFail => part.addNoUpgradeReq,
            _ => part.addNoUpgrade,
        };

        private ContentLayout? GetOwnLayout(UpgradeDisplayType state) => state switch
        {
            UpgradeDisplayType.Upgradeable => part.upgradeableContentLayout,
            UpgradeDisplayType.CostsFail => part.notUpgradeableContentLayout,
            UpgradeDisplayType.RequirementsFail => part.noUpgradeReqContentLayout,
            _ => part.noUpgradeContentLayout,
        };

        protected override ChoiceContent? GetButton(StatusValueLeafShortcut entry)
        {
            var choice = OwnOrDefault.Of(part.useAdvancedLayout, GetOwnLayout(entry.DisplayType), part.contentLayout).GetChoiceContent(entry, User);
            if (choice == null)
                return null;
            choice.Active = entry.DisplayType == UpgradeDisplayType.Upgradeable;
            new PointerUse { Tooltip = part.enableTooltip }.Apply(choice, entry, null, User);
            return choice;
        }

        protected override void Choose(StatusValueLeafShortcut entry)
        {
            if (entry.Setting is not { } upgrade || User is not { } user || !upgrade.CanLearn(user))
                return;
            part.Ask(part.showLearnQuestion ? part.learnQuestion : null, entry, user, () => part.Buy(upgrade, user));
        }
    }
}
