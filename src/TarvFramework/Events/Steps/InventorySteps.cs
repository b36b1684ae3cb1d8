using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add To Inventory"), TarvNodeInfo("Combatant/Inventory")]
public class AddToInventoryStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool showNotification = true;
    public bool showConsole = true;
    public bool useSelectedData;
    public StringValue? selectedKey;
    public EventItemGain[] item = [new()];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove From Inventory"), TarvNodeInfo("Combatant/Inventory")]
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
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Item Type"), TarvNodeInfo("Combatant/Inventory")]
public class RemoveItemTypeStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.ItemType)] public int typeID;
    public bool removeSubTypes;
    public bool showNotification = true;
    public bool showConsole = true;
    public bool removeMoney = true;
    public bool removeItems = true;
    public bool removeWeapons = true;
    public bool removeArmors = true;
    public EventObjectSetting useObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Clear Inventory"), TarvNodeInfo("Combatant/Inventory")]
public class ClearInventoryStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Drop Items"), TarvNodeInfo("Combatant/Inventory")]
public class DropItemsStep : BaseEventStep
{
    public EventObjectSetting onObject = new();
    public bool center;
    public EventItemGain[] item = [new()];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Set Inventory Money"), TarvNodeInfo("Combatant/Inventory")]
public class SetInventoryMoneyStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Currency)] public int currencyID;
    public int amount;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Exchange Inventory Money"), TarvNodeInfo("Combatant/Inventory")]
public class ExchangeInventoryMoneyStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Currency)] public int fromCurrencyID;
    public bool all;
    public int amount;
    [TarvEditorInfo(TarvDataType.Currency)] public int toCurrencyID;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Item Reuse"), TarvNodeInfo("Combatant/Inventory", "Combatant/Status")]
public class BlockItemReuseStep : BaseEventStep
{
    public EventObjectSetting useObject = new();
    public bool useSelectedData;
    public StringValue? selectedKey;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
    public EndAfter reuseType;
    public UseBlockScope reuseScope;
    public EventFloat? reuseAfter;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Clear Item Reuse"), TarvNodeInfo("Combatant/Inventory", "Combatant/Status")]
public class ClearItemReuseStep : BaseEventStep
{
    public EventObjectSetting useObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Has In Inventory"), TarvNodeInfo("Combatant/Inventory", "Check/Inventory")]
public class HasInInventoryStep : BaseEventCheckStep
{
    public EventObjectSetting usedObject = new();
    public bool useSelectedData;
    public StringValue? selectedKey;
    public EventItemGain[] item = [new()];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
