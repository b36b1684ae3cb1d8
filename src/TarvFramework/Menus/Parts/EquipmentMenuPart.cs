using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework.Menu.Parts;

/// <summary>Shows a combatant's equipment, and lists what could be worn instead.</summary>
[TarvEditorHelp("Equipment")]
public class EquipmentMenuPart : BoxMenuPart, IChoiceDrop, IDragOrigin
{
    /// <summary>Whether to list all equipment parts. Otherwise only those in <see cref="availableTypeID"/> are listed.</summary>
    public bool allTypes = true;
    public TypeSorter typeSorter = new();

    /// <summary>The equipment parts that are listed; used only if <see cref="allTypes"/> is false.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart, noAutoAdd = true)] public int[] availableTypeID = [];

    /// <summary>The GUI box with the list of equipment parts.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Whether the list also contains equipment parts that aren't available to the combatant at the moment.</summary>
    public bool showEmptyTypes;

    /// <summary>
    /// Has no effect, but stored data contains it. <see cref="showEquipPortraits"/> decides whether
    /// the list of equipment parts has portraits.
    /// </summary>
    public bool showTypePortraits;
    public AddBackButton typeBackButton = new();
    public bool useTypeTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] typeTitle = [];

    /// <summary>
    /// The layout of the buttons for equipment parts. The title is the part's name, and the text
    /// describes the equipment that is worn there.
    /// </summary>
    public TitleContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public TitleHeaderTexts partHeaderTexts = new();

    /// <summary>The text for an equipment part where nothing is worn.</summary>
    public LanguageInfoButton emptyButton = new("Empty");

    /// <summary>Whether the player can drag worn pieces onto a combatant or into another list.</summary>
    public bool enableDrag;

    /// <summary>
    /// Whether the player can pick up a worn piece of equipment with <see cref="clickCount"/> clicks, and put it down with another click.
    /// </summary>
    [OldName("enableDoubleClick")] public bool enableClick;
    public int clickCount = 2;

    /// <summary>Whether worn pieces have tooltips that explain them.</summary>
    public bool enableTooltip;

    /// <summary>Whether empty equipment parts have tooltips that explain them.</summary>
    public bool enableEmptyPartTooltip;

    /// <summary>
    /// Whether a worn piece of equipment that the player drags onto a combatant goes into this combatant's
    /// inventory. Otherwise the combatant puts it on.
    /// </summary>
    public bool dropGive;
    public QuantityCall? giveQuantity;

    /// <summary>Whether the player can drop a worn piece of equipment into the scene by dragging it out of the menu.</summary>
    public bool dropToWorld;
    public QuantityCall? dropQuantity;

    /// <summary>
    /// Whether the menu also lists the pieces that could be worn on the selected equipment part. Without this
    /// list, the player can change equipment only by dragging.
    /// </summary>
    public bool showEquipBox = true;

    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists the equipment parts, and the
    /// second lists the weapons and armour for the selected part.
    /// </summary>
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;

    /// <summary>
    /// The GUI box with the pieces that could be worn on the chosen equipment part. If <see cref="display"/> is
    /// <see cref="MenuBoxDisplay.Same"/>, <see cref="guiBoxID"/> is used instead.
    /// </summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showEquipPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int equipPortraitTypeID;

    /// <summary>Whether to list even pieces that the combatant can't wear.</summary>
    public bool allEquipment;
    public ContentSorter contentSorter = new();
    public AddBackButton backButton = new();
    public AddUnequipButton unequipButton = new();

    /// <summary>
    /// Whether the button for taking off a piece of equipment comes before the back button, if both are at the same end of the list.
    /// </summary>
    public bool unequipBeforeBack;
    public bool useTitle;

    /// <summary>
    /// The title of the list of pieces that could be worn, in each language; "%n" is the name of the chosen equipment part.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewContentLayout;
    public ContentLayout contentLayout = new();
    public ContentLayout newContentLayout = new();
    public HeaderTexts headerTexts = new();

    // The settings from enableDrag to dropQuantity, repeated for the list of pieces that could be worn.
    public bool equipEnableDrag;
    [OldName("equipEnableDoubleClick")] public bool equipEnableClick;
    public int equipClickCount = 2;
    public bool equipEnableTooltip;
    public bool equipDropGive;
    public QuantityCall? equipGiveQuantity;
    public bool equipDropToWorld;
    public QuantityCall? equipDropQuantity;

    /// <summary>Whether the player can open <see cref="subMenu"/> for the pieces that could be worn.</summary>
    public bool useSubMenu;
    public SubMenu? subMenu;

    /// <summary>Whether the buttons for worn pieces also show <see cref="levelPointsElement"/>, such as a bar for level points.</summary>
    public bool displayLevelPoints;
    public HUDLevelPoints[] levelPointsElement = [];

    /// <summary>Whether the buttons for pieces that could be worn also show <see cref="levelPointsElementList"/>.</summary>
    public bool displayLevelPointsList;
    public HUDLevelPoints[] levelPointsElementList = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (!data.Contains<bool>("addBackType"))
            return;
        typeBackButton.DataUpgrade(data, "addBackType", "backFirstType");
        backButton.DataUpgrade(data, "addBack", "backFirst");
        unequipButton.DataUpgrade(data, "addUnequip", "unequipFirst");
    }

    private readonly PartBox parts;
    private readonly PieceBox pieces;
    private (Inventory Bag, CombatantEquipment Worn)? heard;

    public EquipmentMenuPart() => (parts, pieces) = (new(this), new(this));

    protected override IEnumerable<MenuBox> Boxes => showEquipBox ? [parts, pieces] : [parts];

    /// <summary>Always true: the submenu uses pieces on the combatant whose equipment is shown.</summary>
    public override bool OnScreenCombatant => true;

    public override void CombatantChoiceClosed(bool canceled) => Return();

    public override void SubMenuClosed(bool canceled) => Return();

    private void Return()
    {
        Refresh();
        TakeFocus();
    }

    #region Reacting to changes

    /// <summary>
    /// Always true, so that the lists are updated when the combatant's status changes. A piece of equipment changes the status one frame
    /// after it was put on, and the combatant may then be able to wear other pieces.
    /// </summary>
    protected override bool HearsUser => true;

    protected override void Listen(Combatant? user)
    {
        if (user == null)
            return;
        heard = (user.Inventory, user.Equipment);
        user.Inventory.ContentChanged += InventoryChanged;
        user.Equipment.Changed += EquipmentChanged;
    }

    /// <summary>
    /// Unsubscribes from the inventory and the equipment that <see cref="Listen"/> has stored. The user may have
    /// changed groups since then, and have another inventory now.
    /// </summary>
    protected override void Unlisten(Combatant? user)
    {
        heard?.Bag.ContentChanged -= InventoryChanged;
        heard?.Worn.Changed -= EquipmentChanged;
        heard = null;
    }

    private void InventoryChanged(Inventory inventory, ItemDropType type, int id, int level, int quantity)
    {
        if (type is ItemDropType.Weapon or ItemDropType.Armor && pieces.IsActive)
            Refresh();
    }

    private void EquipmentChanged(Combatant combatant) => Refresh();

    #endregion

    #region Dragging

    public void Dropped(DragInfo drag) => Refresh();

    public bool DroppedOnCombatant(Combatant combatant, DragInfo drag)
    {
        var isWorn = drag.BoxOrigin == parts.Box;
        if (!(isWorn ? dropGive : equipDropGive))
            return DraggedStack.Use(drag, combatant, true);
        DraggedStack.Give(drag, combatant, isWorn ? giveQuantity : equipGiveQuantity, Owner);
        return true;
    }

    public bool DroppedToWorld(Vector3 position, DragInfo drag)
    {
        var isWorn = drag.BoxOrigin == parts.Box;
        return (isWorn ? dropToWorld : equipDropToWorld) && DraggedStack.Drop(drag, isWorn ? dropQuantity : equipDropQuantity, Owner);
    }

    public void ChoiceDropped(int index, GUIBox origin, DragInfo drag)
    {
        if (Owner.Combatant is not { } user || drag.Shortcut is not (EquipShortcut or ItemShortcut))
            return;
        // A dragged thing without an owner comes from elsewhere, for example from an item box. The list from
        // which it was dragged then gives it to the combatant.
        if (drag.User is not { } owner)
            drag.Origin?.DroppedOnCombatant(user, drag);
        else if (drag.Shortcut is not EquipShortcut piece)
        {
            if (origin == pieces.Box)
                DraggedStack.MoveTo(drag, user);
        }
        else if (origin == pieces.Box)
            owner.Equipment.Unequip(piece, owner.Inventory);
        else if (origin == parts.Box && parts.IDAt(index) is >= 0 and var part && DraggedStack.PutOn(drag, user, part))
        {
            origin.Content!.Selection = index;
            TurnTo(parts);
        }
    }

    #endregion

    /// <summary>The box that lists the equipment parts, each with the equipment that is worn there.</summary>
    private sealed class PartBox(EquipmentMenuPart part) : ListMenuBox<int>(part)
    {
        private const int None = -1;

        protected override ListLook Look =>
            new(part.guiBoxID, part.useTypeTitle ? part.typeTitle : null, part.partHeaderTexts.GetContent(), part.typeBackButton, part.typeContentLayout);

        public override MenuBoxDisplay ToNext => part.display;

        protected override int BackEntry => None;

        /// <summary>The selected equipment part; −1 for the back button, or if nothing is selected.</summary>
        public int SelectedID => IDAt(Selection);

        public int IDAt(int index) => index >= 0 && index < Entries.Count ? Entries[index] : None;

        protected override void Gather(List<int> found)
        {
            var offered = part.allTypes ? Enumerable.Range(0, Tarv.EquipmentParts.Count) : part.availableTypeID;
            found.AddRange(offered.Where(id => (part.showEmptyTypes || User!.Equipment[id].Available) && !Tarv.EquipmentParts.Get(id).hidden));
            part.typeSorter.Sort(found, TarvDataType.EquipmentPart);
        }

        /// <summary>
        /// Returns the equipment that is worn on an equipment part, or null. A piece of equipment that
        /// fills several parts is returned for each of them.
        /// </summary>
        private EquipShortcut? GetWorn(int id) => User!.Equipment is var worn ? worn[worn[id].GetRealPartID(id)].Equipment : null;

        protected override ChoiceContent? GetButton(int id)
        {
            var (layout, worn, definition) = (part.typeContentLayout, GetWorn(id), Tarv.EquipmentParts.Get(id));
            var choice = worn == null ? layout.GetChoiceContent(part.emptyButton) : layout.GetChoiceContent(worn, User);
            if (choice == null)
                return null;
            choice.Title = layout.GetTitleContent(definition);
            choice.Active = User!.Equipment[id] is { Available: true, Locked: false } && !User.Status.BlockEquipmentChange;
            if (worn != null)
                part.Complete(choice, worn, new(part.enableDrag, part.enableClick, part.clickCount, part.enableTooltip),
                    part.displayLevelPoints ? HUDLevelPoints.For(worn, part.levelPointsElement) : null);
            else if (part.enableEmptyPartTooltip)
                (choice.isTooltip, choice.data) = (true, new TooltipWrapper(definition));
            return choice;
        }

        protected override IContentSimple? GetContent(int id) => id == None ? null : (IContentSimple?)GetWorn(id) ?? Tarv.EquipmentParts.Get(id);
    }

    private void Complete(ChoiceContent choice, EquipShortcut piece, PointerUse use, HUDLevelPoints[]? inside)
    {
        if (showEquipPortraits)
            choice.portrait = piece.GetPortrait(equipPortraitTypeID);
        use.Apply(choice, piece, this, Owner.Combatant, inside);
    }

    /// <summary>
    /// The box that lists the pieces for the selected equipment part. An empty entry stands for taking off the current piece.
    /// </summary>
    private sealed class PieceBox(EquipmentMenuPart part) : ListMenuBox<EquipShortcut>(part)
    {
        protected override ListLook Look => new(part.display == MenuBoxDisplay.Same ? part.guiBoxID : part.guiBoxID2, part.useTitle ? part.title : null,
            part.headerTexts.GetContent(), part.backButton, part.contentLayout, part.contentSorter);

        public override bool ClosesUnfocused => true;

        protected override string TitleName => PartID < 0 ? "" : Tarv.EquipmentParts.GetName(PartID);

        private int PartID => part.parts.SelectedID;

        protected override object? Subject => PartID;

        protected override void Gather(List<EquipShortcut> found)
        {
            if (PartID >= 0)
                found.AddRange(User!.Inventory.GetEquipmentByPart(PartID).Where(piece => part.allEquipment || piece.CanEquip(User)));
        }

        protected override ChoiceContent? GetButton(EquipShortcut piece)
        {
            var choice = (part.useNewContentLayout && piece.IsNewContent ? part.newContentLayout : part.contentLayout).GetChoiceContent(piece, User);
            if (choice == null)
                return null;
            choice.Active = Keys.OpensFor(piece) || piece.CanEquip(User!) && !User!.Status.BlockEquipmentChange;
            part.Complete(choice, piece, new(part.equipEnableDrag, part.equipEnableClick, part.equipClickCount, part.equipEnableTooltip),
                part.displayLevelPointsList ? HUDLevelPoints.For(piece, part.levelPointsElementList) : null);
            return choice;
        }

        #region The buttons for taking off and for going back

        protected override void AddButtons(List<ChoiceContent?> choices, List<EquipShortcut?> entries)
        {
            // The setting decides whether the button for taking a piece off comes before or after the back button. At
            // the end of the list, the button that should come first is added first. At the top, it is added last,
            // because each new button is inserted above the others.
            if (part.unequipBeforeBack == part.unequipButton.Last)
                AddUnequip(choices, entries);
            base.AddButtons(choices, entries);
            if (part.unequipBeforeBack != part.unequipButton.Last)
                AddUnequip(choices, entries);
        }

        private void AddUnequip(List<ChoiceContent?> choices, List<EquipShortcut?> entries)
        {
            part.unequipButton.AddButton(part.contentLayout, choices, entries, new());
            if (!part.unequipButton.None)
                choices[part.unequipButton.First ? 0 : ^1]?.Active = CanUnequip;
        }

        private bool CanUnequip
        {
            get
            {
                if (PartID < 0 || User!.Status.BlockEquipmentChange || User.Equipment[PartID] is not { Available: true, Locked: false } slot)
                    return false;
                var real = slot.GetRealPartID(PartID);
                return (slot.Equipped || slot.IsLinked) && User.Equipment[real].Equipment?.Setting?.CheckAllowUnequip(real) == true;
            }
        }

        #endregion

        private SubMenuKeys Keys => new(part.useSubMenu ? part.subMenu : null, this, part, animate: true);

        /// <summary>
        /// Checks the keys of the submenu, unless the button for taking a piece off is selected. That button has no submenu.
        /// </summary>
        public override bool Tick() => Keys.Take(Selected?.Setting == null ? null : Selected, out _);

        protected override IContentSimple? GetContent(EquipShortcut? piece) => piece?.Setting == null ? null : piece;

        protected override MarkNewContent? GetNewRule(EquipShortcut piece) => piece.MarkRule;

        public override void SelectionSeen()
        {
            base.SelectionSeen();
            Tarv.GUI.PreviewShortcut = Selected is not { } piece ? null
                : new(User, PartID < 0 ? piece : new EquipPartWrapperShortcut(PartID, piece), part.equipEnableTooltip, Box);
        }

        public override void FocusLost() => Tarv.GUI.PreviewShortcut = null;

        protected override void Choose(EquipShortcut piece)
        {
            if (piece.Setting == null)
                User!.Equipment.Unequip(PartID, User.Inventory, reset: true);
            else if (Keys.OpensFor(piece))
            {
                Keys.Open(piece);
                return;
            }
            else
                User!.Equipment.Equip(PartID, piece, User.Inventory);
            part.Cancel(this);
        }
    }
}
