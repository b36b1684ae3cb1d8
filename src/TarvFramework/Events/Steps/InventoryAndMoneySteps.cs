/*
 * Declares event steps around inventories, money, item reuse and item collection. The public
 * fields of a step are its settings, and the steps share no state with each other. Field
 * initializers run when a step is created, so their values are in place before SetData can be
 * called. Object fields that aren't nullable get an instance there, while those marked with ?
 * start as null and need a check before use. Steps that override SetData hand the data to the base
 * class.
 */
using System;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add To Inventory")]
public class AddToInventoryStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool showNotification = true;
    public bool showConsole = true;
    public bool useSelectedData;
    /// <summary>
    /// Starts as null and stays null if only useSelectedData is switched on, because neither field
    /// sets the other.
    /// </summary>
    public StringValue? selectedKey;
    /// <summary>
    /// Starts with one default entry. The array can be replaced by one of another length, so go by
    /// its Length instead of counting on a first entry.
    /// </summary>
    public EventItemGain[] item = [new()];

    public override void SetData(DataObject data)
    {
        // Without this call, the override would cut off whatever the base class does with the
        // data.
        base.SetData(data);
        // TODO older data: id
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove From Inventory")]
public class RemoveFromInventoryStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool drop;
    public bool showNotification = true;
    public bool showConsole = true;
    public bool useSelectedData;
    public StringValue? selectedKey;
    public EventItemGain[] item = [new()];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Item Type")]
public class RemoveItemTypeStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.ItemType)] public int typeID;
    /// <summary>
    /// Starts as false, unlike the four flags from removeMoney to removeArmors, so subtypes must be
    /// switched on explicitly.
    /// </summary>
    public bool removeSubTypes;
    public bool showNotification = true;
    public bool showConsole = true;
    /// <summary>
    /// This flag and the next three are independent of each other, so any mix can be set, even
    /// none.
    /// </summary>
    public bool removeMoney = true;
    public bool removeItems = true;
    public bool removeWeapons = true;
    public bool removeArmors = true;
    public EventObjectSetting useObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();
}

[TarvEditorHelp("Clear Inventory")]
public class ClearInventoryStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Drop Items")]
public class DropItemsStep : BaseEventStep
{
    public EventObjectSetting onObject = new();
    public bool center;
    public EventItemGain[] item = [new()];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Set Inventory Money")]
public class SetInventoryMoneyStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Currency)] public int currencyID;
    /// <summary>
    /// Whole units only, as the field is an int; a new step starts with 0.
    /// </summary>
    public int amount;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Exchange Inventory Money")]
public class ExchangeInventoryMoneyStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    /// <summary>
    /// Starts as 0, just like toCurrencyID, so a new step names the same currency on both sides
    /// until one of them is changed.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Currency)] public int fromCurrencyID;
    public bool all;
    /// <summary>
    /// Keeps its number when all is set: a step can hold all = true and amount = 50 together, so
    /// read all first.
    /// </summary>
    public int amount;
    [TarvEditorInfo(TarvDataType.Currency)] public int toCurrencyID;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Item Reuse")]
public class BlockItemReuseStep : BaseEventStep
{
    public EventObjectSetting useObject = new();
    public bool useSelectedData;
    public StringValue? selectedKey;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
    /// <summary>
    /// Starts, like reuseScope, as the enum member with the value 0. Giving that value to another
    /// member changes the default of new steps.
    /// </summary>
    public EndAfter reuseType;
    public UseBlockScope reuseScope;
    /// <summary>
    /// Null means that no duration was set, which differs from a duration of 0.
    /// </summary>
    public EventFloat? reuseAfter;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Clear Item Reuse")]
public class ClearItemReuseStep : BaseEventStep
{
    public EventObjectSetting useObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Start Item Collector")]
public class StartItemCollectorStep : BaseEventStep
{
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>
/// Has no object setting, unlike StartItemCollectorStep; its two flags are the only settings it
/// adds.
/// </summary>
[TarvEditorHelp("Close Item Collection")]
public class CloseItemCollectionStep : BaseEventStep
{
    public bool itemBox;
    public bool accept;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Has In Inventory")]
public class HasInInventoryStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool useSelectedData;
    public StringValue? selectedKey;
    public EventItemGain[] item = [new()];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Item Box")]
public class CheckItemBoxStep : BaseEventCheckStep
{
    /// <summary>
    /// The text comes from GetValue, as this is a StringValue and not a plain string.
    /// </summary>
    public StringValue name = new();
    public VariableValueCheck check;
    public EventFloat checkValue = new();
    /// <summary>
    /// Null by default, unlike checkValue, so a comparison that needs two numbers must allow for a
    /// missing second one.
    /// </summary>
    public EventFloat? checkValue2;
}
