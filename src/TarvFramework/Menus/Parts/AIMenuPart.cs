using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace TarvFramework.Menu.Parts;

/// <summary>The base of the menu parts for AI behaviours and AI rulesets.</summary>
public abstract class AIMenuPart<TShortcut, T> : TypedMenuPart, IChoiceDrop, IDragOrigin
    where TShortcut : AIShortcut<T>, new() where T : EquippableAI
{
    /// <summary>
    /// Whether to list only top-level types, each with the entries of all its subtypes. Otherwise subtypes can be chosen separately.
    /// </summary>
    public bool mergeSubTypes;

    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists the
    /// slots, and the player opens the second from it.
    /// </summary>
    public MenuBoxDisplay displayType = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int slotBoxID;

    /// <summary>Has no effect, but stored data contains it. Slots show no portraits.</summary>
    public bool showSlotPortraits;
    public AddBackButton slotBackButton = new();
    public bool useSlotTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] slotTitle = [];
    public TitleContentLayout slotContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public TitleHeaderTexts slotHeaderTexts = new();

    /// <summary>The number that is added to a slot's index for display, for example 1 to call the first slot "1" instead of "0".</summary>
    public int slotIndexDisplay;

    /// <summary>The name of a slot, in each language; "%" is its number.</summary>
    [TarvEditorArray(TarvDataType.Language)] public LanguageContent[] slotContent = PerLanguage.Content("Slot %");
    public LanguageInfoButton emptySlotButton = new("Empty");
    public bool enableDragSlot;

    /// <summary>
    /// Whether the player can pick up the content of a slot with <see cref="clickCountSlot"/> clicks, and put it down with another click.
    /// </summary>
    public bool enableClickSlot;
    public int clickCountSlot = 2;
    public bool enableTooltipSlot;

    /// <summary>The GUI box with the list of types.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int typeBoxID;
    public ContentSorter contentSorter = new();
    public AddUnequipButton unequipButton = new();

    /// <summary>
    /// Whether the button that empties a slot comes before the back button, if both are at the same end of the list.
    /// </summary>
    public bool unequipBeforeBack;
    public bool useTitle;

    /// <summary>The title of the list of AI behaviours or rulesets, in each language; "%n" is the name of the chosen type.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewContentLayout;
    public ContentLayout contentLayout = new();
    public ContentLayout newContentLayout = new();
    public HeaderTexts headerTexts = new();

    private readonly SlotBox slots;
    private readonly HeldBox held;

    /// <summary>Whether the player's last choice has filled or emptied a slot. Cancelling sets this back to false.</summary>
    private bool hasFilled;

    protected AIMenuPart() => (slots, held) = (new(this), new(this));

    protected override void ReadOlderButtons(DataObject data)
    {
        slotBackButton.DataUpgrade(data, "addBackSlot", "backFirstSlot");
        unequipButton.DataUpgrade(data, "addUnequip", "unequipFirst");
    }

    protected internal override bool MergesSubTypes => mergeSubTypes;

    protected internal override int TypeBoxID => typeBoxID;

    #region Differences between behaviours and rulesets

    private protected abstract AIListSettings ListSettings { get; }

    private protected abstract MarkNewContent Marking { get; }

    private protected abstract IReadOnlyList<AISlot<TShortcut, T>> GetSlots(CombatantAI ai);

    private protected abstract void Equip(CombatantAI ai, int id, int slot, bool usesCollection);

    private protected abstract void Unequip(CombatantAI ai, int slot);

    private protected abstract List<int> GetTypes(AICollectionHandler collection, int parentType);

    private protected abstract bool HasType(AICollectionHandler collection, bool checkParent, int typeID, bool checkNewContent);

    private protected abstract List<TShortcut> GetByType(AICollectionHandler collection, int typeID, bool checkParent);

    #endregion

    #region The user's collection

    private Combatant? User => Screen?.Combatant;

    private AICollectionHandler? Collection => User?.Inventory.AICollection;

    public override TarvDataType TypeData => TarvDataType.AIType;

    protected internal override List<int> GetTypes(int parentType) => Collection is { } collection ? GetTypes(collection, parentType) : [];

    protected internal override bool HasType(bool checkParent, int typeID) => Collection is { } collection && HasType(collection, checkParent, typeID, false);

    protected internal override bool HasNew(int typeID) => Collection is { } collection && HasType(collection, checkParent: true, typeID, checkNewContent: true);

    protected internal override bool HasAny => Collection is { } collection && GetByType(collection, -1, checkParent: false).Count > 0;

    protected override bool HearsUser => true;

    protected override bool HearsInventory => true;

    protected override void Listen(Combatant? user) => user?.AI.Changed += UserChanged;

    protected override void Unlisten(Combatant? user) => user?.AI.Changed -= UserChanged;

    #endregion

    protected override IEnumerable<MenuBox> Lists => [held];

    protected override IEnumerable<MenuBox> Boxes => base.Boxes.Prepend(slots);

    protected override bool ForgetsLevels => true;

    /// <summary>
    /// Gives the focus to the list of types when the player selects another type, even by a key while another list has the focus.
    /// </summary>
    public override void SelectionChanged(int index, GUIBox origin)
    {
        base.SelectionChanged(index, origin);
        if (origin == Types.Box)
            origin.SetFocus();
    }

    /// <summary>Puts a behaviour or ruleset into the selected slot; null empties the slot.</summary>
    private void Fill(TShortcut? entry)
    {
        if (User is { } user && slots.SelectedSlot is >= 0 and var slot)
        {
            if (entry == null)
                Unequip(user.AI, slot);
            else
                Equip(user.AI, entry.ID, slot, user.IsPlayerControlled());
        }
        hasFilled = true;
        TurnTo(slots);
    }

    internal override void Cancel(MenuBox box)
    {
        hasFilled = false;
        base.Cancel(box);
    }

    #region Dragging

    public void ChoiceDropped(int index, GUIBox origin, DragInfo drag)
    {
        if (drag.Shortcut is not TShortcut entry || User is not { } user)
            return;
        var target = origin == slots.Box ? slots.GetSlot(index) : -1;
        if (origin == slots.Box && target < 0)
            return;
        // An entry that was dragged from a slot leaves that slot. An entry from any other list stays in that list.
        if (drag is { User: { } wearer, shortcutSlot: >= 0 })
            Unequip(wearer.AI, drag.shortcutSlot);
        if (target < 0)
            return;
        Equip(user.AI, entry.ID, target, usesCollection: true);
        origin.Content!.Selection = index;
        TurnTo(slots);
    }

    public void Dropped(DragInfo drag) => Refresh();

    public bool DroppedOnCombatant(Combatant combatant, DragInfo drag) => drag.UseOn(combatant, true);

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => false;

    #endregion

    /// <summary>The list of the combatant's slots for behaviours or rulesets.</summary>
    private sealed class SlotBox(AIMenuPart<TShortcut, T> part) : ListMenuBox<int>(part)
    {
        private IReadOnlyList<AISlot<TShortcut, T>> Slots => User == null ? [] : part.GetSlots(User.AI);

        /// <summary>The index of the selected slot; −1 if something else is selected, such as the back button.</summary>
        public int SelectedSlot => GetSlot(Selection);

        public TShortcut? Worn => SelectedSlot is >= 0 and var slot && slot < Slots.Count ? Slots[slot].Content : null;

        public int GetSlot(int index) => index >= 0 && index < Entries.Count ? Entries[index] : BackEntry;

        protected override ListLook Look => new(part.slotBoxID, part.useSlotTitle ? part.slotTitle : null,
            part.slotHeaderTexts.GetContent(), part.slotBackButton, part.slotContentLayout);

        public override MenuBoxDisplay ToNext => part.displayType;

        protected override int BackEntry => -1;

        protected override void Gather(List<int> found) => found.AddRange(Enumerable.Range(0, Slots.Count));

        protected override ChoiceContent? GetButton(int slot)
        {
            var worn = Slots[slot].Content;
            var layout = part.slotContentLayout;
            var choice = worn == null ? layout.GetChoiceContent(part.emptySlotButton) : layout.GetChoiceContent(worn, User);
            if (choice == null)
                return null;
            var name = part.slotContent.Spoken() ?? new();
            choice.Title = layout.GetTitleContent(name.name.Fill(("%", $"{slot + part.slotIndexDisplay}")), name.icon);
            if (worn == null)
                return choice;
            new PointerUse(part.enableDragSlot, part.enableClickSlot, part.clickCountSlot, part.enableTooltipSlot).Apply(choice, worn, part, User);
            (choice.data as DragInfo)?.shortcutSlot = slot;
            return choice;
        }

        protected override IContentSimple? GetContent(int slot) => Worn;
    }

    /// <summary>The list of behaviours or rulesets from the inventory. It contains only those of the chosen type.</summary>
    private sealed class HeldBox(AIMenuPart<TShortcut, T> part) : TypedListMenuBox<TShortcut>(part)
    {
        /// <summary>The entry that stands for the button that empties the slot.</summary>
        private readonly TShortcut nothing = new();

        protected override ListLook Look => new(part.ListSettings.BoxID, part.useTitle ? part.title : null,
            part.headerTexts.GetContent(), part.ListSettings.BackButton, part.contentLayout, part.contentSorter);

        public override bool ClosesUnfocused => part.typeDisplay == MenuTypeDisplay.GUIBox;

        public override bool Stays => part is { typeDisplay: MenuTypeDisplay.GUIBox, TypesToNext: MenuBoxDisplay.Multi }
            && (part.displayType == MenuBoxDisplay.Same || part.displayType == MenuBoxDisplay.One && part.hasFilled);

        protected override void Gather(int typeID, List<TShortcut> found) =>
            found.AddRange(part.GetByType(part.Collection!, typeID, part.Types.Merges(typeID)));

        protected override ChoiceContent? GetButton(TShortcut entry)
        {
            var choice = (part.useNewContentLayout && entry.IsNewContent ? part.newContentLayout : part.contentLayout).GetChoiceContent(entry, User);
            if (choice == null)
                return null;
            choice.Active = entry.Setting.CanEquip(User!);
            choice.portrait = entry.GetPortrait(part.ListSettings.PortraitTypeID);
            part.ListSettings.Pointer.Apply(choice, entry, part, null);
            return choice;
        }

        protected override void AddButtons(List<ChoiceContent?> choices, List<TShortcut?> entries)
        {
            var unequip = part.unequipButton;
            // The back button and the button that empties a slot can be at the same end of the list. The one
            // nearer to the entries must then be added first.
            var isInside = unequip.First != part.unequipBeforeBack;
            if (!isInside)
                base.AddButtons(choices, entries);
            unequip.AddButton(part.contentLayout, choices, entries, nothing);
            if (isInside)
                base.AddButtons(choices, entries);
            if (entries.IndexOf(nothing) is >= 0 and var place)
                choices[place]?.Active = part.slots.Worn != null;
        }

        protected override IContentSimple? GetContent(TShortcut? entry) => entry == nothing ? null : entry;

        protected override void Choose(TShortcut entry) => part.Fill(entry == nothing ? null : entry);

        protected override MarkNewContent GetNewRule(TShortcut entry) => part.Marking;
    }
}

/// <summary>Settings that the menu parts for AI behaviours and for AI rulesets both have, but in fields with different names.</summary>
/// <param name="PortraitTypeID">The type of the portraits on the buttons; −1 for no portraits.</param>
internal readonly record struct AIListSettings(int BoxID, int PortraitTypeID, AddBackButton BackButton, PointerUse Pointer);
