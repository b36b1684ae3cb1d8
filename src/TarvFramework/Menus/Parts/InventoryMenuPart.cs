using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework.Menu.Parts;

/// <summary>Lists what a combatant's inventory contains.</summary>
[TarvEditorHelp("Inventory")]
public class InventoryMenuPart : UseMenuPart, IChoiceDrop
{
    // Don't rename or remove fields that seem unused. The base classes copy them to the fields with the same names in
    // UseListSettings and TypeListSettings.

    /// <summary>Whether the menu screen closes when the player has used something in this list.</summary>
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

    /// <summary>Whether items are used on the combatant for whom the menu is open, without asking for a target.</summary>
    public bool useScreenCom;

    /// <summary>Whether using an item plays its battle events. Otherwise the item takes effect immediately.</summary>
    public bool animateUse = true;

    /// <summary>What the player does with an entry by choosing it, for example use it, give it away or drop it.</summary>
    public SubMenuAction defaultAction;
    public AssignShortcutMenu? shortcutMenu;

    /// <summary>Whether to list all item types. Otherwise only those in <see cref="availableTypeID"/> are listed.</summary>
    public bool allTypes = true;

    /// <summary>
    /// Whether to list only top-level types, each with the items and equipment of all its subtypes.
    /// Otherwise subtypes can be chosen separately.
    /// </summary>
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();

    /// <summary>Whether to list the subtypes of <see cref="startParentTypeID"/> instead of the top-level types.</summary>
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int startParentTypeID;

    /// <summary>
    /// Whether the list of types has one more entry, which shows the items and equipment of all types;
    /// used only if <see cref="allTypes"/> is true.
    /// </summary>
    public bool addAllTypeChoice;

    /// <summary>Whether the entry for all types comes first instead of last; used only if <see cref="addAllTypeChoice"/> is true.</summary>
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.ItemType, noAutoAdd = true)] public int[] availableTypeID = [];
    public bool useTypeKeys;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextTypeKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevTypeKey;
    public GUIBoxAudioType typeKeysAudioType = GUIBoxAudioType.Cursor;

    /// <summary>
    /// How the player chooses a type: in a GUI box, with tabs, or only with keys. For <see cref="MenuTypeDisplay.Merged"/>, there
    /// is no choice, and one list shows the entries of all types.
    /// </summary>
    public MenuTypeDisplay typeDisplay = MenuTypeDisplay.GUIBox;

    /// <summary>
    /// Whether the menu also lists types without entries in the inventory, as inactive. Otherwise these types are hidden.
    /// </summary>
    public bool showEmptyTypes;

    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists
    /// the types, and the second lists the entries.
    /// </summary>
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public AddBackButton typeBackButton = new();
    public bool useTypeTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] typeTitle = [];
    public bool useNewTypeContentLayout;
    public ContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTypeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts typeHeaderTexts = new();

    /// <summary>The GUI box that lists the things in the inventory.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showItemPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int itemPortraitTypeID;
    public ContentSorter contentSorter = new();
    public bool addMoney;
    public bool addItems = true;
    public bool addWeapons = true;
    public bool addArmors = true;
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>The title of the list of things in the inventory, in each language; "%n" is the name of the chosen type.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>Whether the list uses <see cref="newContentLayout"/> for entries that are marked as new.</summary>
    public bool useNewContentLayout;
    public ContentLayout contentLayout = new();
    public ContentLayout newContentLayout = new();

    /// <summary>Whether the player can drag entries onto a combatant or into another list.</summary>
    public bool enableDrag;

    /// <summary>Whether the player can pick up an entry with <see cref="clickCount"/> clicks, and put it down with another click.</summary>
    [OldName("enableDoubleClick")] public bool enableClick;
    public int clickCount = 2;

    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;

    /// <summary>Whether the player can drag even entries that can't be used now.</summary>
    public bool dragInactive;

    /// <summary>
    /// Whether an entry that the player drags onto a combatant is moved to that combatant's inventory.
    /// Otherwise the entry is used on the combatant.
    /// </summary>
    public bool dropGive;
    public QuantityCall? giveQuantity;

    /// <summary>Whether the player can drop an entry into the scene by dragging it out of the menu.</summary>
    public bool dropToWorld;
    public QuantityCall? dropQuantity;
    public HeaderTexts headerTexts = new();
    public bool useSubMenu;
    public SubMenu? subMenu;

    /// <summary>Whether buttons for equipment also show how far the equipment is from its next level.</summary>
    public bool displayLevelPoints;

    /// <summary>
    /// Elements on the buttons for equipment, such as a bar for level points. Their positions are relative to the button's upper left
    /// corner. Used only if <see cref="displayLevelPoints"/> is true.
    /// </summary>
    public HUDLevelPoints[] levelPointsElement = [];

    private readonly EntryBox entries;

    public InventoryMenuPart() => entries = new(this);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (ReadOlderTypes(data, ref typeDisplay, typeBackButton))
            backButton.DataUpgrade(data, "addBack", "backFirst");
    }

    protected override IEnumerable<MenuBox> Lists => [entries];

    private protected override UseListBox List => entries;

    protected override bool ForgetsLevels => true;

    #region The user's inventory

    private Inventory? Held => Owner.Combatant?.Inventory;

    protected internal override TarvDataType TypeData => TarvDataType.ItemType;

    protected internal override List<int> GetTypes(int parentType) => Held?.GetItemTypes(parentType, addMoney, addItems, addWeapons, addArmors) ?? [];

    protected internal override bool HasType(bool checkParent, int typeID) => HasType(checkParent, typeID, checkNewContent: false);

    protected internal override bool HasNew(int typeID) => HasType(mergeSubTypes || typeDisplay == MenuTypeDisplay.GUIBox, typeID, checkNewContent: true);

    protected internal override bool HasAny => Held is { IsEmpty: false };

    private bool HasType(bool checkParent, int typeID, bool checkNewContent) =>
        Held?.HasItemType(checkParent, typeID, addMoney, addItems, addWeapons, addArmors, checkNewContent) == true;

    protected override bool HearsInventory => true;

    /// <summary>Always true: a change of the combatant's status can make other equipment usable, so the list must be updated.</summary>
    protected override bool HearsUser => true;

    protected override void CheckDataChanged() => Held?.CheckDataChanged(addItems, addWeapons, addArmors);

    #endregion

    #region Dragging

    public override bool DroppedOnCombatant(Combatant combatant, DragInfo drag)
    {
        if (!dropGive)
            return base.DroppedOnCombatant(combatant, drag);
        DraggedStack.Give(drag, combatant, giveQuantity, Owner);
        return true;
    }

    public override bool DroppedToWorld(Vector3 position, DragInfo drag) => dropToWorld && DraggedStack.Drop(drag, dropQuantity, Owner);

    public void ChoiceDropped(int index, GUIBox origin, DragInfo drag)
    {
        if (origin != entries.Box || Owner.Combatant is not { } user || !ShortcutHelper.IsInventoryShortcut(drag.Shortcut))
            return;
        // A dragged thing without an owner comes from elsewhere, for example from an item box. The list from
        // which it was dragged then gives it to the combatant.
        if (drag.User == null)
            drag.Origin?.DroppedOnCombatant(user, drag);
        else
            DraggedStack.MoveTo(drag, user);
    }

    #endregion

    private sealed class EntryBox(InventoryMenuPart part) : UseListBox(part)
    {
        protected override int PortraitTypeID => part.showItemPortraits ? part.itemPortraitTypeID : -1;

        protected override void Gather(int typeID, List<IShortcut> found)
        {
            foreach (var entry in part.Held!.GetContent(part.addMoney, part.addItems, part.addWeapons, part.addArmors, typeID, part.Types.Merges(typeID)))
                if (entry is not ItemShortcut { Setting.hidden: true })
                    found.Add(entry);
        }

        public override void Viewed()
        {
            foreach (var entry in Entries)
                (entry as IInventoryShortcut)?.UnmarkView(User!, -1);
        }

        public override void SelectionSeen() => (Selected as IInventoryShortcut)?.UnmarkSelection(User!, -1);
    }
}
