using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Something that a step adds to an inventory, removes from it or looks for there, for example an item or money.</summary>
public class EventItemGain : BaseData
{
    [TarvEditorHelp("Type")] public ItemDropType type;

    /// <summary>The item, weapon or other thing of the given <see cref="type"/>.</summary>
    [TarvEditorHelp("Selection"), TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(type))] public int id;

    /// <summary>The level of the weapon or armour, counted from 1. Has no effect on other things.</summary>
    public int level = 1;

    [TarvEditorHelp("Quantity"), OldName("quantity")] public EventInteger quantityValue = new(1);

    /// <summary>The chance that the step uses this entry at all, in percent; 100 means always.</summary>
    [TarvEditorHelp("Chance (%)"), OldName("chance")] public EventFloat chanceValue = new(100);

    public ItemGain GetItemGain(BaseEvent baseEvent) => new()
    {
        type = type, id = id, level = level, quantity = quantityValue.GetValue(baseEvent), chance = chanceValue.GetValue(baseEvent),
    };

    /// <summary>
    /// Adds the inventory's matching stacks to a list until they contain this entry's quantity. The stacks stay in the inventory.
    /// </summary>
    public void GetFromInventory(BaseEvent baseEvent, Inventory inventory, bool useChance, List<IShortcut> list) =>
        GetItemGain(baseEvent).GetFromInventory(inventory, useChance, list);

    public override string GetInfoText() =>
        Tarv.GetNameFunction(EnumConverter.Convert(type)) is { } getName ? $"{getName(id)} {quantityValue.GetInfoText()}" : "";
}
