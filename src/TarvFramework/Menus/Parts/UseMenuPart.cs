using System.Numerics;
using Halden;

namespace TarvFramework.Menu.Parts;

/// <summary>Base class of the menu parts for abilities and for the inventory. The player can use the listed entries.</summary>
public abstract class UseMenuPart : MergingMenuPart, IDragOrigin
{
    /// <summary>Whether the menu screen closes after the player has used an entry, given it away or dropped it.</summary>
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

    /// <summary>Whether abilities and items are used on the combatant for whom the menu is open, without asking for a target.</summary>
    public bool useScreenCom;

    /// <summary>
    /// Whether using an ability or item plays its battle events. Otherwise it takes effect immediately. Outside battles, only events
    /// whose <see cref="BattleAnimation.field"/> is true are played.
    /// </summary>
    public bool animateUse = true;

    /// <summary>What happens when the player chooses an entry: it is used, given away, dropped or something else.</summary>
    public SubMenuAction defaultAction;
    public AssignShortcutMenu? shortcutMenu;

    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists
    /// the types, and the second lists the entries.
    /// </summary>
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;

    /// <summary>The GUI box that lists the abilities or items. Their types can be listed in the same box.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public ContentSorter contentSorter = new();
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>The title of the list of abilities or items, in each language; "%n" is the name of the chosen type.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>Whether the player can drag entries onto a combatant or into another list.</summary>
    public bool enableDrag;

    /// <summary>Whether the player can pick up an entry with <see cref="clickCount"/> clicks, and put it down with another click.</summary>
    [OldName("enableDoubleClick")] public bool enableClick;
    public int clickCount = 2;

    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;

    /// <summary>Whether the player can drag even entries that can't be used now.</summary>
    public bool dragInactive;

    /// <summary>Whether the list uses <see cref="newContentLayout"/> for entries that are marked as new.</summary>
    public bool useNewContentLayout;
    public ContentLayout contentLayout = new();
    public ContentLayout newContentLayout = new();
    public HeaderTexts headerTexts = new();
    public bool useSubMenu;
    public SubMenu? subMenu;

    /// <summary>
    /// Whether buttons also show how far an ability or a piece of equipment is from its next level, for example with a bar.
    /// </summary>
    public bool displayLevelPoints;

    /// <summary>
    /// Elements on the buttons, such as a bar for level points. Their positions are relative to the button's upper left
    /// corner. Used only if <see cref="displayLevelPoints"/> is true.
    /// </summary>
    public HUDLevelPoints[] levelPointsElement = [];

    /// <summary>
    /// Whether the combatant was busy with an action in the last frame. The list is updated when this changes, since a busy
    /// combatant can't use anything.
    /// </summary>
    private bool wasActing;

    /// <summary>What happens when the player chooses an entry. Entries that open the submenu don't use this action.</summary>
    internal SubMenuItem DefaultAction { get; private set; } = new();

    protected override void ReadOlderButtons(DataObject data) => backButton.DataUpgrade(data, "addBack", "backFirst");

    protected internal override MenuBoxDisplay TypesToNext => display;

    private protected abstract UseListBox List { get; }

    public override bool OnScreenCombatant => useScreenCom;

    public override void Show(MenuScreen screen)
    {
        DefaultAction = SubMenuItem.Create(defaultAction);
        DefaultAction.shortcutMenu = shortcutMenu;
        base.Show(screen);
    }

    internal bool IsActing => Owner.Combatant is { Actions.ActionState: not CombatantActionState.Available };

    public override bool Tick(GUIBox origin)
    {
        if (IsActing != wasActing)
        {
            wasActing = IsActing;
            Refresh();
        }
        return base.Tick(origin);
    }

    #region Previewing the selected entry

    internal override void Select(MenuBox box, int index)
    {
        base.Select(box, index);
        if (box == List)
            Preview(List.Selected);
    }

    public override void FocusGained(GUIBox origin)
    {
        base.FocusGained(origin);
        if (origin == List.Box)
            Preview(List.Selected);
    }

    private void Preview(IShortcut? entry) =>
        Tarv.GUI.PreviewShortcut = entry == null ? null : new(Owner.Combatant, entry, enableTooltip, List.Box);

    #endregion

    #region After something was used

    internal void Used()
    {
        Refresh();
        if (closeAfter)
            CloseScreen(!closeAfterNoReturn, closeAfterAll);
    }

    public override void CombatantChoiceClosed(bool canceled) => Return(canceled);

    public override void SubMenuClosed(bool canceled) => Return(canceled);

    private void Return(bool canceled)
    {
        if (canceled)
            Refresh();
        else
            Used();
        TakeFocus();
    }

    public void Dropped(DragInfo drag) => Refresh();

    public virtual bool DroppedOnCombatant(Combatant combatant, DragInfo drag)
    {
        if (!drag.UseOn(combatant, animateUse))
            return false;
        Used();
        return true;
    }

    public virtual bool DroppedToWorld(Vector3 position, DragInfo drag) => false;

    #endregion
}

/// <summary>The list from which the player uses the abilities or items of the chosen type.</summary>
internal abstract class UseListBox(UseMenuPart part) : TypedListMenuBox<IShortcut>(part)
{
    protected override ListLook Look => new(part.guiBoxID2, part.useTitle ? part.title : null, part.headerTexts.GetContent(),
        part.backButton, part.contentLayout, part.contentSorter);

    public override bool ClosesUnfocused => true;

    public override void FocusLost() => Tarv.GUI.PreviewShortcut = null;

    protected override bool HasBecome(IShortcut old, IShortcut entry) => old is MoneyShortcut && entry is MoneyShortcut && entry.ID == old.ID;

    /// <summary>The type of the portraits on the buttons; −1 for no portraits.</summary>
    protected abstract int PortraitTypeID { get; }

    protected override ChoiceContent? GetButton(IShortcut entry)
    {
        var isNew = part.useNewContentLayout && entry is IMarkNewContent { IsNewContent: true };
        var choice = (isNew ? part.newContentLayout : part.contentLayout).GetChoiceContent(entry, User);
        if (choice == null)
            return null;
        choice.Active = Keys.OpensFor(entry) || CanUse(entry);
        choice.portrait = entry.GetPortrait(PortraitTypeID);
        new PointerUse(part.enableDrag, part.enableClick, part.clickCount, part.enableTooltip, part.dragInactive).Apply(
            choice, entry, part, User, part.displayLevelPoints ? HUDLevelPoints.For(entry, part.levelPointsElement) : null);
        return choice;
    }

    /// <summary>
    /// Returns whether the default action is possible for an entry. In menus, nothing can be used on enemies, or while the
    /// combatant is busy with an action.
    /// </summary>
    private bool CanUse(IShortcut entry) =>
        (part.defaultAction != SubMenuAction.Use || entry.IsUseable(UseableIn.Field) && !entry.TargetEnemy() && !part.IsActing)
        && part.DefaultAction.CanUse(entry, part);

    protected override void Choose(IShortcut entry)
    {
        if (Keys.OpensFor(entry))
            Keys.Open(entry);
        else if (part.DefaultAction.Use(entry, part, null, part.animateUse))
            part.Used();
    }

    /// <summary>
    /// Opens the submenu or carries out one of its actions if the player has pressed the key for
    /// it. Returns whether such a key was pressed.
    /// </summary>
    public override bool Tick()
    {
        var isTaken = Keys.Take(Selected, out var isUsed);
        if (isUsed)
            part.Used();
        return isTaken;
    }

    private protected SubMenuKeys Keys => new(part.useSubMenu ? part.subMenu : null, this, part, part.animateUse);
}
