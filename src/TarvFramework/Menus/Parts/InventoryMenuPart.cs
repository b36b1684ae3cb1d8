using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework.Menu.Parts;

/// <summary>Lists what a combatant's inventory contains.</summary>
[TarvEditorHelp("Inventory")]
public class InventoryMenuPart : UseMenuPart, IChoiceDrop
{
    public bool showItemPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int itemPortraitTypeID;
    public bool addMoney;
    public bool addItems = true;
    public bool addWeapons = true;
    public bool addArmors = true;

    /// <summary>
    /// Whether an entry that the player drags onto a combatant is moved to that combatant's inventory.
    /// Otherwise the entry is used on the combatant.
    /// </summary>
    public bool dropGive;
    public QuantityCall? giveQuantity;

    /// <summary>Whether the player can drop an entry into the scene by dragging it out of the menu.</summary>
    public bool dropToWorld;
    public QuantityCall? dropQuantity;

    private readonly EntryBox entries;

    public InventoryMenuPart() => entries = new(this);

    protected override IEnumerable<MenuBox> Lists => [entries];

    private protected override UseListBox List => entries;

    protected override bool ForgetsLevels => true;

    #region The user's inventory

    private Inventory? Held => Owner.Combatant?.Inventory;

    public override TarvDataType TypeData => TarvDataType.ItemType;

    protected internal override List<int> GetTypes(int parentType) => Held?.GetItemTypes(parentType, addMoney, addItems, addWeapons, addArmors) ?? [];

    protected internal override bool HasType(bool checkParent, int typeID) => HasType(checkParent, typeID, checkNewContent: false);

    protected internal override bool HasNew(int typeID) => HasType(mergeSubTypes || typeDisplay == MenuTypeDisplay.GUIBox, typeID, checkNewContent: true);

    protected internal override bool HasAny => Held is { IsEmpty: false };

    private bool HasType(bool checkParent, int typeID, bool checkNewContent) =>
        Held?.HasItemType(checkParent, typeID, addMoney, addItems, addWeapons, addArmors, checkNewContent) == true;

    protected override bool HearsInventory => true;

    /// <summary>Always true: a change of the combatant's status can make other equipment usable, so the list must be updated.</summary>
    protected override bool HearsUser => true;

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

        protected override MarkNewContent? GetNewRule(IShortcut entry) => (entry as InventoryStack)?.MarkRule;
    }
}
