using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>Finds the inventories that an event step uses, and the items that it adds, removes or looks for.</summary>
internal static class EventInventories
{
    /// <summary>
    /// Returns the combatants' inventories. An inventory that several combatants share is listed
    /// only once, with the first of them as its owner.
    /// </summary>
    public static List<(Combatant Owner, Inventory Inventory)> GetInventories(this EventObjectSetting owners, BaseEvent baseEvent)
    {
        List<(Combatant Owner, Inventory Inventory)> found = [];
        foreach (var combatant in owners.GetCombatant(baseEvent))
            if (!found.Exists(other => other.Inventory == combatant.Inventory))
                found.Add((combatant, combatant.Inventory));
        return found;
    }

    public static ItemGain[] Resolve(this EventItemGain[] gains, BaseEvent baseEvent) => Array.ConvertAll(gains, gain => gain.GetItemGain(baseEvent));

    public static List<IShortcut> GetSelectedShortcuts(this BaseEvent baseEvent, bool useSelectedData, StringValue? selectedKey) =>
        useSelectedData ? SelectedDataHelper.GetShortcuts(baseEvent.SelectedData.Get(selectedKey?.GetValue() ?? "")) : [];
}

[TarvEditorHelp("Add To Inventory"), TarvNodeInfo("Combatant/Inventory")]
public class AddToInventoryStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    public bool showNotification = true;
    public bool showConsole = true;
    public bool useSelectedData;
    public StringValue? selectedKey;
    public EventItemGain[] item = [new()];

    public override string GetNodeDetails() => $"{usedObject}: {(useSelectedData ? selectedKey : string.Join<EventItemGain>(", ", item))}";

    protected override void Run(BaseEvent baseEvent)
    {
        var (held, gains) = (baseEvent.GetSelectedShortcuts(useSelectedData, selectedKey), item.Resolve(baseEvent));
        foreach (var (_, inventory) in usedObject.GetInventories(baseEvent))
            if (!useSelectedData)
                inventory.Add(gains, showNotification, showConsole);
            else
                // Adds copies, since the selected things may still be in somebody's inventory.
                inventory.Add(held.ConvertAll(static one => one.GetCopy(one.Quantity)), showNotification, showConsole);
    }
}

[TarvEditorHelp("Remove From Inventory"), TarvNodeInfo("Combatant/Inventory")]
public class RemoveFromInventoryStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();

    /// <summary>
    /// Whether the removed things are dropped near the combatant. Otherwise they are lost. They are
    /// also lost if the combatant isn't in the scene.
    /// </summary>
    public bool drop;
    public bool showNotification = true;
    public bool showConsole = true;
    public bool useSelectedData;
    public StringValue? selectedKey;
    public EventItemGain[] item = [new()];

    public override string GetNodeDetails() => $"{usedObject}: {(useSelectedData ? selectedKey : string.Join<EventItemGain>(", ", item))}";

    protected override void Run(BaseEvent baseEvent)
    {
        var (held, gains) = (baseEvent.GetSelectedShortcuts(useSelectedData, selectedKey), item.Resolve(baseEvent));
        foreach (var (owner, inventory) in usedObject.GetInventories(baseEvent))
            Remove(inventory, drop && owner.SpawnedObject.IsAlive(), held, gains);
    }

    private void Remove(Inventory inventory, bool drops, List<IShortcut> held, ItemGain[] gains)
    {
        if (useSelectedData && drops)
            foreach (var one in held)
                inventory.Drop(one, -1, showNotification, showConsole);
        else if (useSelectedData)
            inventory.Remove(held, showNotification, showConsole);
        else if (drops)
            inventory.Drop(gains, showNotification, showConsole);
        else
            inventory.Remove(gains, showNotification, showConsole);
    }
}

[TarvEditorHelp("Remove Item Type"), TarvNodeInfo("Combatant/Inventory")]
public class RemoveItemTypeStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.ItemType)] public int typeID;

    /// <summary>Whether to also remove things of the subtypes of <see cref="typeID"/>.</summary>
    public bool removeSubTypes;
    public bool showNotification = true;
    public bool showConsole = true;

    /// <summary>Whether to also remove money whose currency belongs to the type <see cref="typeID"/>.</summary>
    public bool removeMoney = true;
    public bool removeItems = true;
    public bool removeWeapons = true;
    public bool removeArmors = true;
    public EventObjectSetting useObject = new();

    public override string GetNodeDetails() => $"{Tarv.ItemTypes.GetName(typeID)}: {useObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var (_, inventory) in useObject.GetInventories(baseEvent))
            inventory.RemoveItemType(
                typeID, removeSubTypes, removeMoney, removeItems, removeWeapons, removeArmors, showNotification, showConsole);
    }
}

[TarvEditorHelp("Clear Inventory"), TarvNodeInfo("Combatant/Inventory")]
public class ClearInventoryStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{usedObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var (_, inventory) in usedObject.GetInventories(baseEvent))
            inventory.Clear();
    }
}

[TarvEditorHelp("Drop Items"), TarvNodeInfo("Combatant/Inventory")]
public class DropItemsStep : BaseEventStep
{
    public EventObjectSetting onObject = new();

    /// <summary>
    /// Whether the things are dropped only once, at the centre of all objects. Otherwise they are dropped once at each object.
    /// </summary>
    public bool center;
    public EventItemGain[] item = [new()];

    public override string GetNodeDetails() => $"{onObject}: {string.Join<EventItemGain>(", ", item)}";

    protected override void Run(BaseEvent baseEvent)
    {
        var objects = onObject.GetObject(baseEvent);
        if (center && objects.Count > 0)
            Drop(baseEvent, TransformHelper.GetCenterPosition(objects));
        else
            foreach (var thing in objects)
                if (thing.IsAlive())
                    Drop(baseEvent, thing.Transform.Position);
    }

    private void Drop(BaseEvent baseEvent, Vector3 place)
    {
        foreach (var gain in item)
            gain.GetItemGain(baseEvent).Drop(place, useChance: true);
    }
}

[TarvEditorHelp("Set Inventory Money"), TarvNodeInfo("Combatant/Inventory")]
public class SetInventoryMoneyStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Currency)] public int currencyID;

    /// <summary>The new amount of the currency in the combatants' inventories.</summary>
    public int amount;
    public bool showNotification = true;
    public bool showConsole = true;

    public override string GetNodeDetails() => $"{usedObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var (_, inventory) in usedObject.GetInventories(baseEvent))
            inventory.SetMoney(currencyID, amount, showNotification, showConsole);
    }
}

[TarvEditorHelp("Exchange Inventory Money"), TarvNodeInfo("Combatant/Inventory")]
public class ExchangeInventoryMoneyStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Currency)] public int fromCurrencyID;
    public bool all;

    /// <summary>
    /// How much of the currency <see cref="fromCurrencyID"/> to exchange; not used if <see cref="all"/> is true.
    /// If a combatant has less, all of it is exchanged.
    /// </summary>
    public int amount;
    [TarvEditorInfo(TarvDataType.Currency)] public int toCurrencyID;
    public bool showNotification = true;
    public bool showConsole = true;

    public override string GetNodeDetails() => $"{usedObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (fromCurrencyID != toCurrencyID)
            foreach (var (_, inventory) in usedObject.GetInventories(baseEvent))
            {
                var given = !all && inventory.HasEnoughMoney(fromCurrencyID, amount) ? amount : inventory.GetMoney(fromCurrencyID);
                inventory.SubMoney(fromCurrencyID, given, showNotification, showConsole);
                inventory.AddMoney(toCurrencyID, Tarv.Game.ExchangeCurrency(fromCurrencyID, given, toCurrencyID), showNotification, showConsole);
            }
    }
}

[TarvEditorHelp("Block Item Reuse"), TarvNodeInfo("Combatant/Inventory", "Combatant/Status")]
public class BlockItemReuseStep : BaseEventStep
{
    public EventObjectSetting useObject = new();
    public bool useSelectedData;
    public StringValue? selectedKey;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;

    /// <summary>The unit of <see cref="reuseAfter"/>: turns or seconds. "None" removes the item's current block instead.</summary>
    public EndAfter reuseType;

    /// <summary>Which items are blocked: for example only the given item, or all items of its type.</summary>
    public UseBlockScope reuseScope;

    /// <summary>How long the item can't be used, in turns or seconds, depending on <see cref="reuseType"/>.</summary>
    public EventFloat? reuseAfter;

    public override string GetNodeDetails() => $"{useObject}: {(useSelectedData ? selectedKey : Tarv.Items.GetName(itemID))}";

    protected override void Run(BaseEvent baseEvent)
    {
        var items = useSelectedData
            ? SelectedDataHelper.GetItems(baseEvent.SelectedData.Get(selectedKey?.GetValue() ?? "")).ConvertAll(static one => one.ID)
            : [itemID];
        foreach (var combatant in useObject.GetCombatant(baseEvent))
            foreach (var id in items)
                if (reuseType == EndAfter.None)
                    combatant.Battle.RemoveUseBlock(UseBlockType.Item, id);
                else
                    combatant.Battle.AddUseBlock(new(UseBlockType.Item, reuseScope, id, reuseAfter?.GetValue(baseEvent) ?? 0, reuseType));
    }
}

[TarvEditorHelp("Clear Item Reuse"), TarvNodeInfo("Combatant/Inventory", "Combatant/Status")]
public class ClearItemReuseStep : BaseEventStep
{
    public EventObjectSetting useObject = new();

    public override string GetNodeDetails() => $"{useObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in useObject.GetCombatant(baseEvent))
            combatant.Battle.ClearUseBlock(UseBlockType.Item);
    }
}

[TarvEditorHelp("Has In Inventory"), TarvNodeInfo("Combatant/Inventory", "Check/Inventory")]
public class HasInInventoryStep : BaseEventCheckStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    public bool useSelectedData;
    public StringValue? selectedKey;

    /// <summary>
    /// The things that each combatant must have, in at least the given quantities. Not used if <see cref="useSelectedData"/> is true.
    /// </summary>
    public EventItemGain[] item = [new()];

    public override string GetNodeDetails() => $"{usedObject}: {(useSelectedData ? selectedKey : string.Join<EventItemGain>(", ", item))}";

    protected override bool Check(BaseEvent baseEvent)
    {
        var (held, gains) = (baseEvent.GetSelectedShortcuts(useSelectedData, selectedKey), item.Resolve(baseEvent));
        var combatants = usedObject.GetCombatant(baseEvent);
        return combatants.Count > 0 && (!useSelectedData || held.Count > 0)
            && combatants.TrueForAll(one => useSelectedData ? one.Inventory.Has(held) : one.Inventory.Has(gains));
    }
}
