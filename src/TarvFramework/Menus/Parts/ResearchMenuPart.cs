using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework.Menu.Parts;

/// <summary>Shows what a combatant can research: the research trees of each type, their items, and the details of one item.</summary>
[TarvEditorHelp("Research")]
public class ResearchMenuPart : MergingMenuPart
{
    /// <summary>Whether the menu screen closes when research begins.</summary>
    public bool closeAfterStart;

    /// <summary>Whether the menu screen closes when research is cancelled.</summary>
    public bool closeAfterStop;

    /// <summary>
    /// Whether the previous menu screen stays closed when this one closes automatically. Otherwise the player returns to it.
    /// </summary>
    public bool closeAfterNoReturn;

    /// <summary>
    /// Whether all other open menu screens also close when this screen closes automatically; used only
    /// if <see cref="closeAfterNoReturn"/> is true.
    /// </summary>
    public bool closeAfterAll;

    /// <summary>How the lists of types and of research trees are shown: in one box, in two at once, or one after the other.</summary>
    public MenuBoxDisplay displayTree = MenuBoxDisplay.Multi;

    /// <summary>How the list of research trees and the list of a tree's items are shown, for example both at the same time.</summary>
    public MenuBoxDisplay displayItems = MenuBoxDisplay.Multi;

    /// <summary>The GUI box with the list of research trees.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showTreePortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int treePortraitTypeID;
    public ContentSorter treeSorter = new();
    public AddBackButton treeBackButton = new();
    public bool useTitleTree;

    /// <summary>The title of the list of research trees, in each language; "%n" is the name of the chosen type.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] titleTree = [];
    public bool useNewTreeContentLayout;
    public ContentLayout treeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTreeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts treeHeaderTexts = new();

    /// <summary>How the list of research items and the details of an item are shown, for example both at the same time.</summary>
    public MenuBoxDisplay displayDetails = MenuBoxDisplay.Multi;

    /// <summary>The GUI box with the research items of the chosen tree.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;

    /// <summary>Whether the box with the types closes when the list of research items opens.</summary>
    public bool itemCloseTypeBox;
    public bool showItemPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int itemPortraitTypeID;
    public ContentSorter itemSorter = new();

    // The following fields decide which research items are listed.
    public bool addResearchable = true;

    /// <summary>Whether to list items that can't be started because no more items can be researched at the same time.</summary>
    public bool addNotResearchableLimit;

    /// <summary>Whether to list items that can't be started because the player can't pay for them.</summary>
    public bool addNotResearchableCosts;
    public bool addNotResearchableRequirements;
    public bool addInResearch = true;
    public bool addComplete;
    public AddBackButton itemBackButton = new();
    public bool useTitleItem;

    /// <summary>The title of the list of research items, in each language; "%n" is the name of the chosen tree.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] titleItem = [];
    public bool useNewItemContentLayout;
    public HeaderTexts itemHeaderTexts = new();
    public ContentLayout itemContentLayout = new();
    public ContentLayout? newItemContentLayout;

    // Research items can have separate layouts for each state. They are used only if the flag above them is set.
    public bool useResearchableLayout;
    public ContentLayout? itemResearchableContentLayout;
    public ContentLayout? newItemResearchableContentLayout;
    public bool useNotResearchableLimitLayout;
    public ContentLayout? itemNotResearchableLimitContentLayout;
    public ContentLayout? newItemNotResearchableLimitContentLayout;
    public bool useNotResearchableCostsLayout;
    public ContentLayout? itemNotResearchableCostsContentLayout;
    public ContentLayout? newItemNotResearchableCostsContentLayout;
    public bool useNotResearchableRequirementsLayout;
    public ContentLayout? itemNotResearchableRequirementsContentLayout;
    public ContentLayout? newItemNotResearchableRequirementsContentLayout;
    public bool useInResearchLayout;
    public ContentLayout? itemInResearchContentLayout;
    public ContentLayout? newItemInResearchContentLayout;
    public bool useCompleteLayout;
    public ContentLayout? itemCompleteContentLayout;
    public ContentLayout? newItemCompleteContentLayout;

    /// <summary>Whether the buttons of research items also show <see cref="itemHUDElement"/>, for example a progress bar.</summary>
    public bool itemExtendedDisplay;

    /// <summary>
    /// HUD elements on the button of each research item, such as a progress bar; used only if <see cref="itemExtendedDisplay"/> is true.
    /// Their positions are relative to the button's upper left corner.
    /// </summary>
    public HUDResearchItem[] itemHUDElement = [];

    /// <summary>Whether choosing a research item opens its details. Otherwise the choice itself starts or cancels the research.</summary>
    public bool showDetails;

    /// <summary>The GUI box with the details of a research item.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID4;

    /// <summary>Whether the box with the types closes when the details of a research item open.</summary>
    public bool detailsCloseTypeBox;

    /// <summary>Whether the box with the research trees closes when the details of a research item open.</summary>
    public bool detailsCloseTreeBox;

    /// <summary>
    /// Whether the details show the start and cancel buttons even if they can't be used now. Otherwise such buttons are hidden.
    /// </summary>
    public bool detailsShowAllButtons;

    /// <summary>Whether the button that cancels the research comes before the button that starts it.</summary>
    public bool detailsCancelFirst;
    public bool showDetailsPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int detailsPortraitTypeID;
    public AddBackButton detailsBackButton = new();
    public bool useTitleDetails;

    /// <summary>The title of the details, in each language; "%n" is the name of the research item.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] titleDetails = [];

    /// <summary>
    /// The text about a research item, in each language. Its codes are "%n" (name), "%d" (description), "%i" (icon),
    /// "%tn", "%td" and "%ti" (the same for the reward's type), "%p" (progress), "%pm" (progress when finished), "%c"
    /// (times researched), "%cm" (maximum times) and "%" (cost).
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] detailsText = [];
    public ContentLayout detailsContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public LanguageInfoButton? startResearchButton;
    public LanguageInfoButton? cancelResearchButton;
    public bool detailsExtendedDisplay;
    public HUDResearchItem[] detailsHUDElement = [];
    public bool showStartQuestion;
    public ResearchItemQuestionChoice? startQuestion;
    public bool showCancelQuestion;
    public ResearchItemQuestionChoice? cancelQuestion;

    private readonly TreeBox trees;
    private readonly ItemBox items;
    private readonly DetailsBox details;

    public ResearchMenuPart() => (trees, items, details) = (new(this), new(this), new(this));

    protected override void ReadOlderButtons(DataObject data)
    {
        treeBackButton.DataUpgrade(data, "addBackTree", "backFirstTree");
        itemBackButton.DataUpgrade(data, "addBackItem", "backFirstItem");
        detailsBackButton.DataUpgrade(data, "addBackDetails", "backFirstDetails");
    }

    protected internal override MenuBoxDisplay TypesToNext => displayTree;

    protected override IEnumerable<MenuBox> Lists => showDetails ? [trees, items, details] : [trees, items];

    #region The user's research

    private ResearchHandler? Research => Screen?.Combatant?.Research;

    private List<ResearchDisplayType> ShownStates => ResearchDisplayTypes.Of(
        addResearchable, addNotResearchableLimit, addNotResearchableCosts, addNotResearchableRequirements, addInResearch, addComplete);

    public override TarvDataType TypeData => TarvDataType.ResearchType;

    protected internal override List<int> GetTypes(int parentType) => Research?.GetTypes(parentType, ShownStates) ?? [];

    protected internal override bool HasType(bool checkParent, int typeID) => Research?.HasType(checkParent, typeID, ShownStates) == true;

    protected internal override bool HasNew(int typeID) => Research?.IsNewType(true, typeID) == true;

    protected internal override bool HasAny => Research?.HasResearch == true;

    protected override bool HearsUser => true;

    protected override void Listen(Combatant? user) => user?.Research.Changed += UserChanged;

    protected override void Unlisten(Combatant? user) => user?.Research.Changed -= UserChanged;

    #endregion

    #region Starting and cancelling research

    private void Start(ResearchItem item) => Ask(showStartQuestion ? startQuestion : null, item, () =>
    {
        item.StartResearch();
        CloseAfter(closeAfterStart);
    });

    private void GiveUp(ResearchItem item) => Ask(showCancelQuestion ? cancelQuestion : null, item, () =>
    {
        item.CancelResearch();
        CloseAfter(closeAfterStop);
    });

    private void Ask(ResearchItemQuestionChoice? question, ResearchItem item, Action act) =>
        Ask(question == null ? null : answer => question.Show(item, answer, Screen?.Combatant), () =>
        {
            // The combatant may lose the research tree while the question is shown.
            if (items.Has(item))
                act();
        });

    private void CloseAfter(bool closes)
    {
        if (closes)
            CloseScreen(!closeAfterNoReturn, closeAfterAll);
    }

    #endregion

    /// <summary>The box with the research trees of the chosen type.</summary>
    private sealed class TreeBox(ResearchMenuPart part) : TypedListMenuBox<ResearchTree>(part)
    {
        protected override ListLook Look => new(part.guiBoxID2, part.useTitleTree ? part.titleTree : null, part.treeHeaderTexts.GetContent(),
            part.treeBackButton, part.treeContentLayout, part.treeSorter);

        public override MenuBoxDisplay ToNext => part.displayItems;

        protected override void Gather(int typeID, List<ResearchTree> found) =>
            found.AddRange(part.Research!.GetTreesByType(typeID, part.Types.Merges(typeID), part.ShownStates));

        protected override ChoiceContent? GetButton(ResearchTree tree)
        {
            var layout = part.useNewTreeContentLayout && tree.IsNewContent ? part.newTreeContentLayout : part.treeContentLayout;
            var choice = layout.GetChoiceContent(tree, User);
            if (part.showTreePortraits)
                choice?.portrait = tree.Setting.GetPortrait(part.treePortraitTypeID);
            return choice;
        }

        protected override MarkNewContent GetNewRule(ResearchTree tree) => MarkNewContent.ResearchTree;
    }

    /// <summary>The box that lists the items of the selected research tree.</summary>
    private sealed class ItemBox(ResearchMenuPart part) : ListMenuBox<ResearchItem>(part)
    {
        protected override ListLook Look => new(part.guiBoxID3, part.useTitleItem ? part.titleItem : null, part.itemHeaderTexts.GetContent(),
            part.itemBackButton, part.itemContentLayout, part.itemSorter);

        public override MenuBoxDisplay ToNext => part.displayDetails;

        public override bool Replaces(MenuBox earlier) => part.itemCloseTypeBox && earlier == part.Types;

        protected override string TitleName => part.trees.SelectedText;

        protected override object? Subject => part.trees.Selected;

        public bool Has(ResearchItem item) => Entries.Contains(item);

        protected override void Gather(List<ResearchItem> found)
        {
            if (part.trees.Selected is not { } tree)
                return;
            var states = part.ShownStates;
            found.AddRange(tree.GetItems().Where(item => states.Contains(item.GetResearchDisplayType())));
        }

        protected override ChoiceContent? GetButton(ResearchItem item)
        {
            if (GetLayout(item).GetChoiceContent(item, User) is not { } choice)
                return null;
            choice.Active = part.showDetails || item.CanResearch || item.CanCancel;
            if (part.showItemPortrait)
                choice.portrait = item.Setting.GetPortrait(part.itemPortraitTypeID);
            if (part.itemExtendedDisplay)
                choice.data = new ResearchItemHUDWrapper(item, User, part.itemHUDElement);
            return choice;
        }

        private ContentLayout GetLayout(ResearchItem item)
        {
            var (isOwn, layout, newLayout) = item.GetResearchDisplayType() switch
            {
                ResearchDisplayType.Researchable => (part.useResearchableLayout, part.itemResearchableContentLayout, part.newItemResearchableContentLayout),
                ResearchDisplayType.LimitFail => (
                    part.useNotResearchableLimitLayout, part.itemNotResearchableLimitContentLayout, part.newItemNotResearchableLimitContentLayout),
                ResearchDisplayType.CostsFail => (
                    part.useNotResearchableCostsLayout, part.itemNotResearchableCostsContentLayout, part.newItemNotResearchableCostsContentLayout),
                ResearchDisplayType.RequirementsFail => (part.useNotResearchableRequirementsLayout,
                    part.itemNotResearchableRequirementsContentLayout, part.newItemNotResearchableRequirementsContentLayout),
                ResearchDisplayType.InResearch => (part.useInResearchLayout, part.itemInResearchContentLayout, part.newItemInResearchContentLayout),
                _ => (part.useCompleteLayout, part.itemCompleteContentLayout, part.newItemCompleteContentLayout),
            };
            if (!isOwn)
                (layout, newLayout) = (part.itemContentLayout, part.newItemContentLayout);
            return (part.useNewItemContentLayout && item.IsNewContent ? newLayout : null) ?? layout ?? part.itemContentLayout;
        }

        protected override MarkNewContent GetNewRule(ResearchItem item) => MarkNewContent.ResearchTree;

        protected override void Choose(ResearchItem item)
        {
            if (part.showDetails)
                part.GoOn(this);
            else if (item.CanResearch)
                part.Start(item);
            else if (item.CanCancel)
                part.GiveUp(item);
        }
    }

    private enum Deed { Start = 0, GiveUp = 1, Back = -1 }

    /// <summary>The box with the details of the selected item, and with buttons to start and cancel its research.</summary>
    private sealed class DetailsBox(ResearchMenuPart part) : ListMenuBox<Deed>(part)
    {
        private ResearchItem? Item => part.items.Selected;

        protected override ListLook Look => new(part.guiBoxID4, part.useTitleDetails ? part.titleDetails : null,
            BackButton: Item == null ? null : part.detailsBackButton, BackLayout: part.detailsContentLayout);

        public override bool Replaces(MenuBox earlier) =>
            part.detailsCloseTypeBox && earlier == part.Types || part.detailsCloseTreeBox && earlier == part.trees;

        protected override Deed BackEntry => Deed.Back;

        protected override string TitleName => part.items.SelectedText;

        protected override object? Subject => Item;

        protected override string Text => Item?.Fill(part.detailsText.Spoken(), User) ?? "";

        protected override IPortrait? Portrait => part.showDetailsPortrait ? Item?.Setting.GetPortrait(part.detailsPortraitTypeID) : null;

        protected override void Complete(DialogueContent content) =>
            content.Data = part.detailsExtendedDisplay && Item is { } item ? new ResearchItemHUDWrapper(item, User, part.detailsHUDElement) : null;

        protected override void Gather(List<Deed> found)
        {
            if (Item is not { } item)
                return;
            if (item.CanResearch || part.detailsShowAllButtons)
                found.Add(Deed.Start);
            if (item.CanCancel || part.detailsShowAllButtons)
                found.Insert(part.detailsCancelFirst ? 0 : found.Count, Deed.GiveUp);
        }

        protected override ChoiceContent? GetButton(Deed deed)
        {
            var choice = part.detailsContentLayout.GetChoiceContent((deed == Deed.Start ? part.startResearchButton : part.cancelResearchButton) ?? new());
            choice?.Active = deed == Deed.Start ? Item!.CanResearch : Item!.CanCancel;
            return choice;
        }

        public override bool IsDescribed => part.items.IsDescribed;

        public override bool ShowDescription() => part.items.ShowDescription();

        protected override void Choose(Deed deed)
        {
            if (deed == Deed.Start)
                part.Start(Item!);
            else
                part.GiveUp(Item!);
        }
    }
}
