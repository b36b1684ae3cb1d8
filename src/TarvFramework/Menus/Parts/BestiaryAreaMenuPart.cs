using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>Lists the enemies that the player has met, by area.</summary>
[TarvEditorHelp("Bestiary (Area)", "Displays bestiary entries separated by areas and area types.")]
public class BestiaryAreaMenuPart : BestiaryMenuPart
{
    public MenuBoxDisplay displayArea = MenuBoxDisplay.Multi;

    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists the
    /// areas, and the second lists their enemies.
    /// </summary>
    public MenuBoxDisplay displayBestiary = MenuBoxDisplay.Multi;

    /// <summary>The GUI box with the list of areas.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showAreaPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int areaPortraitTypeID;
    public ContentSorter areaSorter = new();
    public AddBackButton areaBackButton = new();
    public bool useTitleArea;

    /// <summary>The title of the list of areas, in each language; "%n" is the name of the chosen type.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] titleArea = [];
    public bool useNewAreaContentLayout;
    public ContentLayout areaContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newAreaContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts areaHeaderTexts = new();

    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists the enemies,
    /// and the second shows the page about one of them.
    /// </summary>
    public MenuBoxDisplay displayEntry = MenuBoxDisplay.Multi;

    /// <summary>The GUI box with the list of enemies.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;

    /// <summary>Whether the box with the area types closes when the list of enemies opens.</summary>
    public bool bestiaryCloseTypeBox;
    public AddBackButton bestiaryBackButton = new();
    public bool useTitleBestiary;

    /// <summary>The title of the list of enemies, in each language; "%n" is the name of the chosen area.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] titleBestiary = [];
    public ContentLayout entryContentLayout = new() { infoType = ContentLayoutInfoType.None };

    /// <summary>The GUI box with the pages about an enemy.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID4;

    /// <summary>Whether the box with the area types closes when the page about an enemy opens.</summary>
    public bool entryCloseTypeBox;

    /// <summary>Whether the box with the areas closes when the page about an enemy opens.</summary>
    public bool entryCloseAreaBox;

    protected override void ReadOlderButtons(DataObject data)
    {
        areaBackButton.DataUpgrade(data, "addBackArea", "backFirstArea");
        bestiaryBackButton.DataUpgrade(data, "addBackBestiary", "backFirstBestiary");
    }

    protected internal override MenuBoxDisplay TypesToNext => displayArea;

    private readonly AreaBox areas;
    private readonly EntryBox entries;
    private readonly BestiaryPageBox page;

    public BestiaryAreaMenuPart()
    {
        (areas, entries) = (new(this), new(this));
        page = new(this, entries);
    }

    protected override IEnumerable<MenuBox> Lists => [areas, entries, page];

    internal override int PageBoxID => guiBoxID4;

    internal override bool IsPageDescribed => true;

    internal override bool PageReplaces(MenuBox earlier) => entryCloseTypeBox && earlier == Types || entryCloseAreaBox && earlier == areas;

    public override TarvDataType TypeData => TarvDataType.AreaType;

    protected internal override List<int> GetTypes(int parentType) => Bestiary.GetAreaTypes(parentType);

    protected internal override bool HasType(bool checkParent, int typeID) => Bestiary.HasAreaType(checkParent, typeID, checkNewContent: false);

    protected internal override bool HasNew(int typeID) => Bestiary.HasAreaType(true, typeID, checkNewContent: true);

    /// <summary>The box that lists the areas of the chosen type in which the player has met enemies.</summary>
    private sealed class AreaBox(BestiaryAreaMenuPart part) : TypedListMenuBox<Area>(part)
    {
        protected override ListLook Look => new(part.guiBoxID2, part.useTitleArea ? part.titleArea : null, part.areaHeaderTexts.GetContent(),
            part.areaBackButton, part.areaContentLayout, part.areaSorter);

        public override MenuBoxDisplay ToNext => part.displayBestiary;

        protected override void Gather(int typeID, List<Area> found) => Bestiary.GetAreasByType(part.Types.Merges(typeID), typeID, found);

        protected override ChoiceContent? GetButton(Area area)
        {
            var layout = part.useNewAreaContentLayout && Bestiary.HasNewArea(area.ID) ? part.newAreaContentLayout : part.areaContentLayout;
            var choice = layout.GetChoiceContent(area);
            if (part.showAreaPortraits)
                choice?.portrait = area.GetPortrait(part.areaPortraitTypeID);
            return choice;
        }
    }

    /// <summary>The box that lists the enemies that the player has met in the selected area.</summary>
    private sealed class EntryBox(BestiaryAreaMenuPart part) : ListMenuBox<BestiaryEntry>(part)
    {
        /// <summary>The index of the selected area; −1 for none.</summary>
        private int AreaID => part.areas.Selected?.ID ?? -1;

        protected override ListLook Look => new(part.guiBoxID3, part.useTitleBestiary ? part.titleBestiary : null, part.headerTexts.GetContent(),
            part.bestiaryBackButton, part.entryContentLayout, part.bestiarySorter);

        public override MenuBoxDisplay ToNext => part.displayEntry;

        public override bool Replaces(MenuBox earlier) => part.bestiaryCloseTypeBox && earlier == part.Types;

        protected override string TitleName => part.areas.SelectedText;

        protected override object? Subject => AreaID;

        protected override void Gather(List<BestiaryEntry> found)
        {
            if (AreaID >= 0)
                Bestiary.GetEntriesByArea(AreaID, found);
        }

        protected override ChoiceContent? GetButton(BestiaryEntry entry) => part.MakeButton(entry, entry.IsNewIn(AreaID), part.entryContentLayout);

        /// <summary>Removes the mark only for the selected area. The entry stays new in other areas.</summary>
        private protected override bool Unmark(BestiaryEntry entry, UnmarkNewContentType occasion) =>
            (occasion == UnmarkNewContentType.View || entry.IsNewIn(AreaID)) && MarkNewContent.Bestiary.Unmark(entry, occasion, AreaID);
    }
}
