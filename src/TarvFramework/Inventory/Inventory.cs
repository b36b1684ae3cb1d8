using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Called immediately after each change of an inventory's content. The quantity is negative for losses.
/// The level matters only for weapons and armour.
/// </summary>
public delegate void InventoryChanged(Inventory inventory, ItemDropType type, int id, int level, int quantity);

/// <summary>Everything that a group or a combatant owns but doesn't wear: money, items, equipment, recipes and AIs.</summary>
public partial class Inventory : ISaveData
{
    // Each part is created when it is first needed, since many games never use most of them.
    private SubInventory? items;
    private SubInventory? weapons;
    private SubInventory? armors;
    private CraftingHandler? craftingHandler;
    private AICollectionHandler? aiCollectionHandler;

    /// <summary>Creates an inventory without an owner and without limits.</summary>
    public Inventory() { }

    public Inventory(Combatant c)
    {
        Owner = c;
        CheckSpace(0, false);
    }

    public Inventory(Group g)
    {
        Group = g;
        CheckSpace(0, false);
    }

    public SubInventory Items => items ??= new(this, SubInventoryType.Item);

    public SubInventory Weapons => weapons ??= new(this, SubInventoryType.Weapon);

    public SubInventory Armors => armors ??= new(this, SubInventoryType.Armor);

    public CraftingHandler Crafting => craftingHandler ??= new(this);

    public AICollectionHandler AICollection => aiCollectionHandler ??= new(this);

    public Combatant? Owner { get; }

    public Group? Group { get; }

    /// <summary>Returns the owner, or the leader of the group that owns the inventory.</summary>
    public Combatant? GetOwner() => Owner ?? Group?.Leader;

    public bool HasOwners => Owner != null || Group != null;

    public bool IsPlayerOwned() => (Owner?.Group ?? Group) is { } group && group == Tarv.Game.ActiveGroup;

    /// <summary>
    /// Whether notifications tell the player what this inventory gains and loses. True only for the
    /// inventory that the leader of the player's group uses.
    /// </summary>
    public bool ShowNotifications => Tarv.Game.ActiveGroup.FieldLeader?.Inventory == this;

    public bool IsEmpty => !HasMoney && items is null or { IsEmpty: true } && weapons is null or { IsEmpty: true } && armors is null or { IsEmpty: true };

    /// <summary>
    /// Removes everything without notifying the player. The status effects of carrying too much stay until
    /// <see cref="CheckSpace"/> is next called.
    /// </summary>
    public void Clear()
    {
        money.Clear();
        items?.Clear();
        weapons?.Clear();
        armors?.Clear();
        craftingHandler?.Clear();
        aiCollectionHandler?.Clear();
        (Space, TotalSpace, Full) = (0, 0, false);
    }

    /// <summary>
    /// Returns the part of the inventory that holds the items, the weapons or the armour, depending on <paramref name="item"/>.
    /// Returns null for anything else, such as money or a recipe.
    /// </summary>
    private SubInventory? Of(IShortcut? item) => item switch
    {
        ItemShortcut => Items,
        EquipShortcut { Type: EquipSet.Weapon } => Weapons,
        EquipShortcut { Type: EquipSet.Armor } => Armors,
        _ => null,
    };

    /// <summary>Returns the thing for sale if <paramref name="item"/> is an entry in a shop's list. Otherwise returns the item itself.</summary>
    private static IShortcut? Unwrapped(IShortcut? item) => item is ShopWrapperShortcut wrapper ? wrapper.Shortcut : item;

    /// <returns>False if nothing was added: the inventory has too little space, or already contains
    /// the maximum number of this item.</returns>
    public bool Add(IShortcut? item, bool showNotification = false, bool showConsole = false, bool markNewContent = false)
    {
        switch (item = Unwrapped(item))
        {
            case MoneyShortcut:
                AddMoney(item.ID, item.Quantity, showNotification, showConsole);
                return true;
            case AIBehaviourShortcut:
                AICollection.AddAIBehaviour(item.ID, item.Quantity, showNotification, showConsole, markNewContent);
                return true;
            case AIRulesetShortcut:
                AICollection.AddAIRuleset(item.ID, item.Quantity, showNotification, showConsole, markNewContent);
                return true;
            case CraftingRecipeShortcut:
                Crafting.AddRecipe(item.ID, item.Quantity, showNotification, showConsole, markNewContent);
                return true;
            default:
                return Of(item)?.Add((IInventoryShortcut)item!, showNotification, showConsole, markNewContent) ?? false;
        }
    }

    /// <summary>
    /// Adds a copy of something that is bought, taken, received or won, and lowers the quantity of <paramref name="item"/> to
    /// what was added. This quantity then tells the caller how much has to be paid for, removed elsewhere or shown to the
    /// player, even if a quest's event has already used up the copy.
    /// </summary>
    /// <returns>False if nothing was added, as for <see cref="Add(IShortcut?, bool, bool, bool)"/>.</returns>
    public bool AddCopy(IShortcut item, bool showNotification = false, bool showConsole = false, bool markNewContent = false)
    {
        CheckQuantity(item);
        return Add(item.GetCopy(-1), showNotification, showConsole, markNewContent);
    }

    public bool AddEquipment(EquipShortcut equip, bool showNotification = false, bool showConsole = false, bool markNewContent = false) =>
        Of(equip)?.Add(equip, showNotification, showConsole, markNewContent) ?? false;

    /// <summary>
    /// Adds something that must not get lost, such as equipment that the owner has taken off or an item that they
    /// have crafted. Ignores all limits of the inventory.
    /// </summary>
    public void AddWhole(IShortcut? item, bool showNotification = false, bool showConsole = false, bool markNewContent = false)
    {
        if (Of(item) is { } stacks)
            stacks.AddWhole((IInventoryShortcut)item!, showNotification, showConsole, markNewContent);
        else
            Add(item, showNotification, showConsole, markNewContent);
    }

    /// <summary>
    /// Adds something that the player can't leave for later, for example a reward, even if the
    /// inventory has no space left. Anything above the maximum number of this item is lost.
    /// </summary>
    public void AddGift(IShortcut? item, bool showNotification = false, bool showConsole = false)
    {
        if (Of(item) != null)
            CheckQuantity(item!);
        AddWhole(item, showNotification, showConsole, markNewContent: true);
    }

    /// <summary>
    /// Puts back something that has left the inventory only for a while, for example to be worn. Quests don't count it a second time.
    /// </summary>
    public void Return(IShortcut? item)
    {
        IsReturning = true;
        try
        {
            AddWhole(item);
        }
        finally
        {
            IsReturning = false;
        }
    }

    internal bool IsReturning { get; private set; }

    public void Add(List<IShortcut> list, bool showNotification = false, bool showConsole = false)
    {
        foreach (var item in list)
            Add(item, showNotification, showConsole, markNewContent: true);
    }

    /// <summary>Adds the things in the list. Each has its own chance of being added.</summary>
    public void Add(ItemGain[] list, bool showNotification = false, bool showConsole = false)
    {
        foreach (var gain in list)
            gain.Add(this, useChance: true, showNotification, showConsole);
    }

    /// <summary>Puts the ingredients that the player has gathered for crafting back among the items.</summary>
    internal void ReturnIngredients() => craftingHandler?.ClearItemList();

    /// <summary>Moves everything from another inventory into this one.</summary>
    public void Add(Inventory? inventory)
    {
        if (inventory == null)
            return;
        // Ingredients that were gathered for crafting are no longer among the items. They are put back first, so that they move as well.
        inventory.ReturnIngredients();
        foreach (var recipe in inventory.craftingHandler?.GetRecipesByType() ?? [])
            Add(recipe);
        foreach (var behaviour in inventory.aiCollectionHandler?.GetAIBehavioursByType(-1, checkParent: false) ?? [])
            Add(behaviour);
        foreach (var ruleset in inventory.aiCollectionHandler?.GetAIRulesetsByType(-1, checkParent: false) ?? [])
            Add(ruleset);
        foreach (var (id, amount) in inventory.money)
            AddMoney(id, amount);
        if (inventory.items != null)
            Items.Add(inventory.items);
        if (inventory.weapons != null)
            Weapons.Add(inventory.weapons);
        if (inventory.armors != null)
            Armors.Add(inventory.armors);
        inventory.Clear();
    }

    /// <param name="quantity">How many to remove; −1 for the quantity of <paramref name="item"/>.</param>
    public void Remove(IShortcut? item, int quantity, bool showNotification = false, bool showConsole = false)
    {
        item = Unwrapped(item);
        if (item == null)
            return;
        if (quantity == -1)
            quantity = item.Quantity;
        switch (item)
        {
            case MoneyShortcut:
                SubMoney(item.ID, quantity, showNotification, showConsole);
                break;
            case AIBehaviourShortcut:
                AICollection.RemoveAIBehaviour(item.ID, quantity, showNotification, showConsole);
                break;
            case AIRulesetShortcut:
                AICollection.RemoveAIRuleset(item.ID, quantity, showNotification, showConsole);
                break;
            case CraftingRecipeShortcut:
                Crafting.RemoveRecipe(item.ID, quantity, showNotification, showConsole);
                break;
            default:
                Of(item)?.Remove((IInventoryShortcut)item, quantity, showNotification, showConsole);
                break;
        }
    }

    public void Remove(List<IShortcut> list, bool showNotification = false, bool showConsole = false)
    {
        foreach (var item in list)
            Remove(item, -1, showNotification, showConsole);
    }

    public void Remove(ItemGain[] list, bool showNotification = false, bool showConsole = false)
    {
        foreach (var gain in list)
            gain.Remove(this, true, showNotification, showConsole);
    }

    public void RemoveItemType(
        int typeID, bool removeSubTypes, bool removeMoney, bool removeItems, bool removeWeapons, bool removeArmor, bool showNotification, bool showConsole)
    {
        if (removeMoney)
            foreach (var id in GetCurrencies(typeID, removeSubTypes))
                SetMoney(id, 0, showNotification, showConsole);
        if (removeItems)
            items?.RemoveItemType(typeID, removeSubTypes, showNotification, showConsole);
        if (removeWeapons)
            weapons?.RemoveItemType(typeID, removeSubTypes, showNotification, showConsole);
        if (removeArmor)
            armors?.RemoveItemType(typeID, removeSubTypes, showNotification, showConsole);
    }

    /// <summary>
    /// Returns a function that calls <paramref name="add"/>, but never with a larger quantity than this inventory still holds.
    /// The inventory may have lost some of the things while the player chose the quantity.
    /// </summary>
    public AddQuantity UpToHeld(AddQuantity add) => (shortcut, showNotification, showConsole, markNewContent) =>
    {
        var held = CountEqual(shortcut);
        shortcut.Quantity = Math.Min(shortcut.Quantity, held);
        return held > 0 && add(shortcut, showNotification, showConsole, markNewContent);
    };

    /// <summary>
    /// Drops something near the inventory's owner. If the owner isn't in the scene, drops it near the first group member who is.
    /// If no member is there, things from a group's inventory stay in it, but things from a combatant's own inventory are lost.
    /// </summary>
    /// <param name="quantity">How many to drop; −1 for the whole <paramref name="item"/>. If the inventory has fewer, drops nothing.</param>
    public void Drop(IShortcut? item, int quantity, bool showNotification, bool showConsole)
    {
        if (item == null || !HasOwners)
            return;
        if (quantity == -1)
            quantity = item.Quantity;
        var place = Owner?.SpawnedObject.Alive()
            ?? (Owner?.Group ?? Group)!.GetGroup().Find(static member => member.SpawnedObject.IsAlive())?.SpawnedObject;
        // If no group member is in the scene, a combatant's own things are removed without being dropped. This is intended.
        if (Owner == null && !place.IsAlive() || !Has(item, quantity))
            return;
        List<IShortcut> dropped = [];
        if (Of(item) is { } stacks)
            // Drops what was really removed, since that can differ from the given item, for example by being more worn.
            stacks.Remove((IInventoryShortcut)item, quantity, showNotification, showConsole, dropped);
        else
        {
            Remove(item, quantity, showNotification, showConsole);
            dropped.Add(item.GetCopy(quantity));
        }
        if (place.IsAlive())
            foreach (var one in dropped)
                Tarv.Game.Scene.Drop(place.Transform.Position, one);
    }

    public void Drop(ItemGain[] list, bool showNotification, bool showConsole)
    {
        foreach (var gain in list)
            if (gain.CheckChance())
                Drop(gain.CreateShortcut(), -1, showNotification, showConsole);
    }
}
