using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Change Equip Durability"), TarvNodeInfo("Combatant/Equipment")]
public class ChangeEquipDurabilityStep : BaseEventStep
{
    public bool allParts;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public bool reset;
    public EventFloat value = new();
    public SimpleOperator op;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Inventory Durability"), TarvNodeInfo("Combatant/Equipment", "Combatant/Inventory")]
public class ChangeInventoryDurabilityStep : BaseEventStep
{
    public bool weapons = true;
    public bool armors = true;
    public bool anyPart;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public bool reset;
    public EventFloat value = new();
    public SimpleOperator op;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Selected Durability"), TarvNodeInfo("Combatant/Equipment")]
public class ChangeSelectedDurabilityStep : BaseEventStep
{
    public StringValue selectedKey = new();
    public bool reset;
    public EventFloat value = new();
    public SimpleOperator op;

    /// <summary>For whom the value is calculated.</summary>
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Equip Durability"), TarvNodeInfo("Combatant/Equipment", "Check/Equipment")]
public class CheckEquipDurabilityStep : BaseEventCheckStep
{
    public bool allParts;

    /// <summary>Of the parts.</summary>
    public Needed needed = Needed.One;

    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public VariableValueCheck check;
    public EventFloat value = new();
    public EventFloat? value2;
    public EventObjectSetting usedObject = new();

    /// <summary>Of the combatants.</summary>
    public Needed neededCom = Needed.One;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Inventory Durability"), TarvNodeInfo("Combatant/Equipment", "Check/Equipment")]
public class CheckInventoryDurabilityStep : BaseEventCheckStep
{
    public bool weapons = true;
    public bool armors = true;
    public bool anyPart;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public Needed needed = Needed.One;
    public VariableValueCheck check;
    public EventFloat value = new();
    public EventFloat? value2;
    public EventObjectSetting usedObject = new();
    public Needed neededCom = Needed.One;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Selected Durability"), TarvNodeInfo("Combatant/Equipment", "Check/Equipment")]
public class CheckSelectedDurabilityStep : BaseEventCheckStep
{
    public StringValue selectedKey = new();
    public Needed needed = Needed.One;
    public VariableValueCheck check;
    public EventFloat value = new();
    public EventFloat? value2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
