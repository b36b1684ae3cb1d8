using System.Collections.Generic;
using System.Linq;

namespace TarvFramework.Menu.Parts;

/// <summary>Lets a combatant learn abilities from ability trees, and raise their levels.</summary>
[TarvEditorHelp("Ability Tree")]
public class AbilityTreeMenuPart : TypedMenuPart
{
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
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>The GUI box with the abilities of the chosen tree.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showAbilityPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int abilityPortraitTypeID;
    public ContentSorter contentSorter = new();

    // The fields from addLearned to addNotLearnable decide which abilities are listed.

    /// <summary>Whether to list learned abilities whose level the combatant can't raise now.</summary>
    public bool addLearned = true;

    /// <summary>Whether to list learned abilities whose level the combatant can raise now.</summary>
    public bool addLevelUp = true;
    public bool addLearnable = true;

    /// <summary>Whether to list abilities that the combatant hasn't learned and can't learn now.</summary>
    public bool addNotLearnable = true;
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>The title of the list of abilities, in each language; "%n" is the name of the chosen tree.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.LevelUpCost };
    public HeaderTexts headerTexts = new();

    /// <summary>
    /// Whether there are separate layouts for abilities that the combatant can learn now, can't learn yet,
    /// has learned, or can raise to the next level now.
    /// </summary>
    public bool useAdvancedLayout;
    public ContentLayout? learnableContentLayout;
    public ContentLayout? notLearnableContentLayout;
    public ContentLayout? learnedContentLayout;
    public ContentLayout? levelUpContentLayout;
    public bool displayLevelPoints;

    /// <summary>
    /// Additional elements on the buttons of learned abilities, such as a progress bar. Their positions are measured from the button's
    /// upper left corner. Used only if <see cref="displayLevelPoints"/> is true.
    /// </summary>
    public HUDLevelPoints[] levelPointsElement = [];
    public bool showLearnQuestion;
    public ContentQuestionChoice? learnQuestion;
    public bool showLevelUpQuestion;
    public ContentQuestionChoice? levelUpQuestion;

    private readonly LeafBox leaves;

    public AbilityTreeMenuPart() => leaves = new(this);

    protected override void ReadOlderButtons(DataObject data) => backButton.DataUpgrade(data, "addBack", "backFirst");

    protected internal override int TypeBoxID => guiBoxID;

    protected internal override MenuBoxDisplay TypesToNext => display;

    protected override IEnumerable<MenuBox> Lists => [leaves];

    private protected override bool AsksForFocus => typeDisplay == MenuTypeDisplay.GUIBox;

    #region The user's trees

    private CombatantAbilities? Abilities => Screen?.Combatant?.Abilities;

    public override TarvDataType TypeData => TarvDataType.AbilityTree;

    protected internal override List<int> GetTypes(int parentType) => Abilities?.GetTrees(parentType) ?? [];

    protected internal override bool HasType(bool checkParent, int typeID) => Abilities?.HasTree(checkParent, typeID, checkNewContent: false) == true;

    protected internal override bool HasNew(int typeID) => Abilities?.HasTree(checkParent: true, typeID, checkNewContent: true) == true;

    protected internal override bool HasNew(List<int> types) => false;

    protected internal override bool HasAny => Abilities?.HasTrees() == true;

    protected override bool HearsUser => true;

    protected internal override bool UnmarkType(int tree, UnmarkNewContentType occasion) =>
        MarkNewContent.AbilityTree.unmarkType == occasion && Abilities?.UnmarkNewTree(tree) == true;

    #endregion

    private static bool CanBuy(IShortcut entry, Combatant user) => entry switch
    {
        AbilityLeafShortcut leaf => leaf.Setting.CanLearn(user),
        AbilityShortcut learned => learned.CanLevelUpSpend(user),
        _ => false,
    };

    /// <summary>Learns the ability, or its next level, unless this has become impossible while the player was asked to confirm.</summary>
    private void Buy(IShortcut entry, Combatant user)
    {
        if (!leaves.Lists(entry) || !CanBuy(entry, user))
            return;
        if (entry is AbilityLeafShortcut leaf)
            leaf.Setting.Learn(user);
        else
            ((AbilityShortcut)entry).SpendExperience(user);
        Refresh();
        if (closeAfter)
            CloseScreen(!closeAfterNoReturn, closeAfterAll);
    }

    /// <summary>The box that lists the abilities of the chosen tree.</summary>
    private sealed class LeafBox(AbilityTreeMenuPart part) : TypedListMenuBox<IShortcut>(part)
    {
        protected override ListLook Look =>
            new(part.guiBoxID2, part.useTitle ? part.title : null, part.headerTexts.GetContent(), part.backButton, part.contentLayout, part.contentSorter);

        public override bool ClosesUnfocused => true;

        public bool Lists(IShortcut entry) => Entries.Any(entry.IsEqual);

        /// <summary>The IDs of the trees whose abilities are listed, in this order; −1 for all trees.</summary>
        protected override IEnumerable<int> Chosen => part is { typeDisplay: MenuTypeDisplay.Merged, allTypes: false } ? part.availableTypeID : base.Chosen;

        protected override bool HasBecome(IShortcut old, IShortcut entry) => entry.ID == old.ID;

        protected override void Gather(int typeID, List<IShortcut> found)
        {
            foreach (var tree in Tarv.AbilityTrees.data)
                if ((typeID < 0 || tree.ID == typeID) && part.HasType(false, tree.ID))
                    found.AddRange(tree.GetAbilities(User!, part.addLearned, part.addLevelUp, part.addLearnable, part.addNotLearnable));
        }

        protected override ChoiceContent? GetButton(IShortcut entry)
        {
            var (canBuy, learned) = (CanBuy(entry, User!), entry as AbilityShortcut);
            var own = (learned != null, canBuy) switch
            {
                (false, true) => part.learnableContentLayout,
                (false, false) => part.notLearnableContentLayout,
                (true, true) => part.levelUpContentLayout,
                (true, false) => part.learnedContentLayout,
            };
            var choice = Tarv.Abilities.Get(entry.ID).hidden ? null
                : OwnOrDefault.Of(part.useAdvancedLayout, own, part.contentLayout).GetChoiceContent(entry, User);
            if (choice == null)
                return null;
            choice.Active = canBuy;
            if (part.showAbilityPortraits)
                choice.portrait = entry.GetPortrait(part.abilityPortraitTypeID);
            new PointerUse { Tooltip = part.enableTooltip }.Apply(
                choice, entry, null, User, learned != null && part.displayLevelPoints ? HUDLevelPoints.For(learned, part.levelPointsElement) : null);
            return choice;
        }

        protected override void Choose(IShortcut entry)
        {
            if (User is not { } user || !CanBuy(entry, user))
                return;
            var question = entry is AbilityLeafShortcut ? part.showLearnQuestion ? part.learnQuestion : null
                : part.showLevelUpQuestion ? part.levelUpQuestion : null;
            part.Ask(question, entry, user, () => part.Buy(entry, user));
        }
    }
}
