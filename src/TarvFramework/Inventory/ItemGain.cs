using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

/// <summary>
/// A certain quantity of something that is gained or lost with a certain chance, for example loot, a reward or a crafted thing.
/// </summary>
public class ItemGain : BaseData
{
    /// <summary>The kind of thing that <see cref="id"/> refers to, for example an item, a weapon or a currency.</summary>
    public ItemDropType type;

    /// <summary>The item, weapon or other thing of the given <see cref="type"/>.</summary>
    [TarvEditorInfo(TarvDataType.Item, itemFieldName = nameof(type))] public int id;

    /// <summary>The level of a weapon or armour, counted from 1.</summary>
    public int level = 1;
    public int quantity = 1;

    /// <summary>The chance that this is gained or lost at all, in percent.</summary>
    public float chance = 100;

    public string GetName() => ItemKind.GetName(type, id, level);

    public string GetDescription() => ItemKind.GetDescription(type, id);

    public string GetIconTextCode() => ItemKind.GetIconTextCode(type, id);

    public IShortcut? CreateShortcut() => ItemKind.CreateShortcut(type, id, level, quantity);

    public bool CheckChance() => Tarv.GameSettings.CheckRandom(chance);

    /// <returns>Whether the chance has succeeded. Even then, nothing is added if there isn't enough space.</returns>
    public bool Add(Inventory inventory, bool useChance, bool showNotification = false, bool showConsole = false)
    {
        if (useChance && !CheckChance())
            return false;
        inventory.Add(CreateShortcut(), showNotification, showConsole, markNewContent: true);
        return true;
    }

    /// <summary>Adds the thing even if the inventory doesn't have enough space for it. Adds nothing if the chance fails.</summary>
    public void Give(Inventory inventory, bool showNotification, bool showConsole)
    {
        if (CheckChance())
            inventory.AddGift(CreateShortcut(), showNotification, showConsole);
    }

    public bool Remove(Inventory inventory, bool useChance, bool showNotification = false, bool showConsole = false)
    {
        if (useChance && !CheckChance())
            return false;
        inventory.Remove(CreateShortcut(), -1, showNotification, showConsole);
        return true;
    }

    public bool Has(Inventory inventory) => inventory.Has(this);

    public void Drop(Vector3 position, bool useChance)
    {
        if ((!useChance || CheckChance()) && CreateShortcut() is { } dropped)
            Tarv.Game.Scene.Drop(position, dropped);
    }

    /// <summary>
    /// Adds the inventory's stacks of this thing to a list, up to <see cref="quantity"/> in all. Nothing is removed from the
    /// inventory, but one of its stacks may be split.
    /// </summary>
    public void GetFromInventory(Inventory inventory, bool useChance, List<IShortcut> list)
    {
        if (useChance && !CheckChance())
            return;
        switch (type)
        {
            case ItemDropType.Item:
                inventory.Items.Get(id, quantity, list);
                break;
            case ItemDropType.Weapon:
                inventory.Weapons.GetEquipment(id, level, quantity, list);
                break;
            case ItemDropType.Armor:
                inventory.Armors.GetEquipment(id, level, quantity, list);
                break;
            case ItemDropType.Currency:
                list.Add(new MoneyShortcut(id, Math.Min(quantity, inventory.GetMoney(id))));
                break;
            case ItemDropType.AIBehaviour:
                inventory.AICollection.GetAIBehaviour(id, quantity, list);
                break;
            case ItemDropType.AIRuleset:
                inventory.AICollection.GetAIRuleset(id, quantity, list);
                break;
            case ItemDropType.CraftingRecipe:
                inventory.Crafting.GetRecipe(id, quantity, list);
                break;
        }
    }

    /// <summary>Returns whether both gains are the same thing in the same quantity. Their chances don't matter.</summary>
    public bool IsEqual(ItemGain other) => other.quantity == quantity && IsAlike(other);

    /// <summary>
    /// Returns whether both gains are the same thing. Weapons and armour must also have the same level. Quantity and chance don't matter.
    /// </summary>
    internal bool IsAlike(ItemGain other) =>
        other.type == type && other.id == id && (other.level == level || type is not (ItemDropType.Weapon or ItemDropType.Armor));

    /// <summary>
    /// Compares this gain with what the player has dragged onto an interaction. Returns true if both are
    /// the same thing, in exactly the same quantity.
    /// </summary>
    public bool CheckDrop(IShortcut? shortcut)
    {
        if (shortcut == null || shortcut.ID != id || shortcut.Quantity != quantity)
            return false;
        return type switch
        {
            ItemDropType.Item => shortcut is ItemShortcut,
            ItemDropType.Weapon => shortcut is EquipShortcut { Type: EquipSet.Weapon } weapon && weapon.Level == level,
            ItemDropType.Armor => shortcut is EquipShortcut { Type: EquipSet.Armor } armor && armor.Level == level,
            ItemDropType.Currency => shortcut is MoneyShortcut,
            ItemDropType.AIBehaviour => shortcut is AIBehaviourShortcut,
            ItemDropType.AIRuleset => shortcut is AIRulesetShortcut,
            ItemDropType.CraftingRecipe => shortcut is CraftingRecipeShortcut,
            _ => false,
        };
    }

    public ItemGain GetCopy() => (ItemGain)MemberwiseClone();
}

/// <summary>
/// A price for using or learning something: an item, money or another thing that is taken from the inventory. The quantity, and the chance
/// that the price has to be paid, can depend on the user and the target.
/// </summary>
public class ItemCost : BaseData
{
    public ItemDropType type;

    /// <summary>The item, weapon or other thing of the given <see cref="type"/>.</summary>
    [TarvEditorInfo(TarvDataType.Item, itemFieldName = nameof(type))] public int id;

    /// <summary>The level of a weapon or armour, counted from 1.</summary>
    public int level = 1;
    public FloatValue quantityValue = new(1);

    /// <summary>How likely it is that this price has to be paid, in percent.</summary>
    public FloatValue chanceValue = new(100);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("quantity", out int quantity))
            (quantityValue, chanceValue) = (new(quantity), new(data.Get("chance", 100f)));
    }

    public string GetName() => ItemKind.GetName(type, id, level);

    public string GetDescription() => ItemKind.GetDescription(type, id);

    public string GetIconTextCode() => ItemKind.GetIconTextCode(type, id);

    public IShortcut? CreateShortcut(Combatant user, Combatant target) => CreateShortcut((int)quantityValue.GetValue(user, target));

    internal IShortcut? CreateShortcut(int quantity) => ItemKind.CreateShortcut(type, id, level, quantity);

    public bool CheckChance(Combatant user, Combatant target) => Tarv.GameSettings.CheckRandom(chanceValue.GetValue(user, target));

    public bool Has(Inventory inventory, Combatant user, Combatant target) => CreateShortcut(user, target) is var price && inventory.Has(price)
        && (type is not (ItemDropType.AIBehaviour or ItemDropType.AIRuleset) || inventory.AICollection.CanGiveAway(price));

    /// <returns>False if chance decided that nothing is removed; otherwise true.</returns>
    public bool Remove(
        Inventory inventory, Combatant user, Combatant target, bool useChance, bool showNotification,
        bool showConsole)
    {
        if (useChance && !CheckChance(user, target))
            return false;
        inventory.Remove(CreateShortcut(user, target), -1, showNotification, showConsole);
        return true;
    }

    public bool Add(
        Inventory inventory, Combatant user, Combatant target, bool useChance, bool showNotification,
        bool showConsole)
    {
        if (useChance && !CheckChance(user, target))
            return false;
        inventory.AddWhole(CreateShortcut(user, target), showNotification, showConsole, markNewContent: true);
        return true;
    }
}
