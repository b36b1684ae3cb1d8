using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Told at once of each change: negative quantities are losses. The level is −1 where there is none.</summary>
public delegate void InventoryChanged(Inventory inventory, ItemDropType type, int id, int level, int quantity);

/// <summary>What a group or a combatant owns, apart from what is worn: money, stacks, recipes and AIs.</summary>
public partial class Inventory : ISaveData
{
    // Many games never use most of them, so each is made when first asked for.
    private SubInventory? items;
    private SubInventory? weapons;
    private SubInventory? armors;
    private CraftingHandler? craftingHandler;
    private AICollectionHandler? aiCollectionHandler;

    /// <summary>Belongs to nobody and has no limits.</summary>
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

    /// <summary>The owner, or the leader of the group that owns it.</summary>
    public Combatant? GetOwner() => Owner ?? Group?.Leader;

    public bool HasOwners => Owner != null || Group != null;

    public bool IsPlayerOwned() => (Owner?.Group ?? Group) is { } group && group == Tarv.Game.ActiveGroup;

    /// <summary>The player hears what the leader of his group wins and loses.</summary>
    public bool ShowNotifications => Tarv.Game.ActiveGroup.FieldLeader?.Inventory == this;

    public bool IsEmpty => !HasMoney && items is null or { IsEmpty: true } && weapons is null or { IsEmpty: true } && armors is null or { IsEmpty: true };

    /// <summary>Tells nobody, and leaves the effects of its weight for the next look at the space.</summary>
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

    /// <summary>Where the stacks of this kind lie; none for what is kept otherwise.</summary>
    private SubInventory? Of(IShortcut? item) => item switch
    {
        ItemShortcut => Items,
        EquipShortcut { Type: EquipSet.Weapon } => Weapons,
        EquipShortcut { Type: EquipSet.Armor } => Armors,
        _ => null,
    };

    /// <summary>What a shop sells stands for the thing itself.</summary>
    private static IShortcut? Unwrapped(IShortcut? item) => item is ShopWrapperShortcut wrapper ? wrapper.Shortcut : item;

    /// <returns>False when it was refused for lack of space or by its limit.</returns>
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

    public bool AddEquipment(EquipShortcut equip, bool showNotification = false, bool showConsole = false, bool markNewContent = false) =>
        Of(equip)?.Add(equip, showNotification, showConsole, markNewContent) ?? false;

    /// <summary>For what was the owner's already, as a sword that comes off, or what it became: limits don't count.</summary>
    public void AddWhole(IShortcut? item, bool showNotification = false, bool showConsole = false, bool markNewContent = false)
    {
        if (Of(item) is { } stacks)
            stacks.AddWhole((IInventoryShortcut)item!, showNotification, showConsole, markNewContent);
        else
            Add(item, showNotification, showConsole, markNewContent);
    }

    /// <summary>For what the player is given where he can't make room first, as a reward: only the limits of number count.</summary>
    public void AddGift(IShortcut? item, bool showNotification = false, bool showConsole = false)
    {
        if (Of(item) != null)
            CheckQuantity(item!);
        AddWhole(item, showNotification, showConsole, markNewContent: true);
    }

    /// <summary>What comes back was never gone: quests that ask for something to be found don't count it as found again.</summary>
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

    /// <summary>Each with its own chance, here and below.</summary>
    public void Add(ItemGain[] list, bool showNotification = false, bool showConsole = false)
    {
        foreach (var gain in list)
            gain.Add(this, useChance: true, showNotification, showConsole);
    }

    /// <summary>Moves everything from there to here.</summary>
    public void Add(Inventory? inventory)
    {
        if (inventory == null)
            return;
        // What waits there to be crafted comes along, too.
        inventory.craftingHandler?.ClearItemList();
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

    /// <param name="quantity">−1 takes as many as the stack holds, here and below.</param>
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

    /// <summary>Adds elsewhere what a transaction then takes from here: this may hold less by now than when the player was asked how many.</summary>
    public AddQuantity UpToHeld(AddQuantity add) => (shortcut, showNotification, showConsole, markNewContent) =>
    {
        var held = CountEqual(shortcut);
        shortcut.Quantity = Math.Min(shortcut.Quantity, held);
        return held > 0 && add(shortcut, showNotification, showConsole, markNewContent);
    };

    /// <summary>Puts it into the scene, where the owner stands, or else the first member of the group that is there.</summary>
    public void Drop(IShortcut? item, int quantity, bool showNotification, bool showConsole)
    {
        if (item == null || !HasOwners)
            return;
        if (quantity == -1)
            quantity = item.Quantity;
        var place = Owner?.SpawnedObject.Alive()
            ?? (Owner?.Group ?? Group)!.GetGroup().Find(static member => member.SpawnedObject.IsAlive())?.SpawnedObject;
        // Without anybody in the scene a group keeps it, while a combatant's own thing is gone.
        if (Owner == null && !place.IsAlive() || !Has(item, quantity))
            return;
        Remove(item, quantity, showNotification, showConsole);
        if (place.IsAlive())
            Tarv.Game.Scene.Drop(place.Transform.Position, item.GetCopy(quantity));
    }

    public void Drop(ItemGain[] list, bool showNotification, bool showConsole)
    {
        foreach (var gain in list)
            if (gain.CheckChance())
                Drop(gain.CreateShortcut(), -1, showNotification, showConsole);
    }
}
