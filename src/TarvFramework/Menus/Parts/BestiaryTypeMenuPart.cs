using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>Lists the enemies that the player has met, by type.</summary>
[TarvEditorHelp("Bestiary (Type)", "Displays bestiary entries separated by combatant types.")]
public class BestiaryTypeMenuPart : BestiaryMenuPart
{
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;

    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists the enemies,
    /// and the second shows the page about one of them.
    /// </summary>
    public MenuBoxDisplay displayText = MenuBoxDisplay.Multi;

    /// <summary>The GUI box with the list of enemies.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>The title of the list of enemies, in each language; "%n" is the name of the chosen type.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout bestiaryContentLayout = new() { infoType = ContentLayoutInfoType.None };

    /// <summary>The GUI box with the pages about an enemy.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;

    /// <summary>Whether the box with the types closes when the page about an enemy opens.</summary>
    public bool closeTypeBox;

    protected override void ReadOlderButtons(DataObject data) => backButton.DataUpgrade(data, "addBack", "backFirst");

    private readonly EntryBox entries;
    private readonly BestiaryPageBox page;

    public BestiaryTypeMenuPart()
    {
        entries = new(this);
        page = new(this, entries);
    }

    protected internal override MenuBoxDisplay TypesToNext => display;

    protected override IEnumerable<MenuBox> Lists => [entries, page];

    internal override int PageBoxID => guiBoxID3;

    internal override bool IsPageDescribed => false;

    internal override bool PageReplaces(MenuBox earlier) => closeTypeBox && earlier == Types;

    public override TarvDataType TypeData => TarvDataType.CombatantType;

    protected internal override List<int> GetTypes(int parentType) => Bestiary.GetCombatantTypes(parentType);

    protected internal override bool HasType(bool checkParent, int typeID) => Bestiary.HasCombatantType(checkParent, typeID, checkNewContent: false);

    protected internal override bool HasNew(int typeID) => Bestiary.HasCombatantType(true, typeID, checkNewContent: true);

    /// <summary>The box that lists the known enemies of the chosen type.</summary>
    private sealed class EntryBox(BestiaryTypeMenuPart part) : TypedListMenuBox<BestiaryEntry>(part)
    {
        protected override ListLook Look => new(part.guiBoxID2, part.useTitle ? part.title : null, part.headerTexts.GetContent(),
            part.backButton, part.bestiaryContentLayout, part.bestiarySorter);

        public override MenuBoxDisplay ToNext => part.displayText;

        protected override void Gather(int typeID, List<BestiaryEntry> found) => Bestiary.GetEntriesByType(part.Types.Merges(typeID), typeID, found);

        protected override ChoiceContent? GetButton(BestiaryEntry entry) => part.MakeButton(entry, entry.HasNews, part.bestiaryContentLayout);

        /// <summary>
        /// Removes an enemy's marks from this list and from those of all areas. If only areas are new, the enemy isn't marked here, and the
        /// player has to select him to remove the marks there.
        /// </summary>
        private protected override bool Unmark(BestiaryEntry entry, UnmarkNewContentType occasion) =>
            (occasion == UnmarkNewContentType.Selection || entry.HasNews) && MarkNewContent.Bestiary.Unmark(entry, occasion);
    }
}
