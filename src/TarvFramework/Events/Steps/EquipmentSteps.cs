using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Change Equipment"), TarvNodeInfo("Combatant/Equipment")]
public class ChangeEquipmentStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool all;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public bool useSelectedData;
    public StringValue? selectedKey;
    public EquipSet equip;
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(equip))] public int equipID;
    public int lvl = 1;
    public bool fromInventory;

    /// <summary>What was worn returns to the inventory.</summary>
    public bool keepEquipment = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref partID);
        equipID = data.Get("id3", equipID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Gives a combatant another part to wear things on, or takes it away.</summary>
[TarvEditorHelp("Change Equipment Part"), TarvNodeInfo("Combatant/Equipment")]
public class ChangeEquipmentPartStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public SimpleChangeType change;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref partID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Blocked Part"), TarvNodeInfo("Combatant/Equipment")]
public class ChangeBlockedPartStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public SimpleChangeType change;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref partID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Hides what a part holds.</summary>
[TarvEditorHelp("Change Blocked Viewer"), TarvNodeInfo("Combatant/Equipment")]
public class ChangeBlockedViewerStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public SimpleChangeType change;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref partID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Nobody can change what a locked part holds.</summary>
[TarvEditorHelp("Lock Equipment Part"), TarvNodeInfo("Combatant/Equipment")]
public class LockEquipmentPartStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool all;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public bool lockPart = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref partID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Lets the equipment viewers on scene objects find their combatant again.</summary>
[TarvEditorHelp("Equipment Viewer Combatant"), TarvNodeInfo("Combatant/Equipment")]
public class EquipmentViewerCombatantStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Equipment Fork"), TarvNodeInfo("Combatant/Equipment")]
public class EquipmentForkStep : ForkStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public bool checkBlockingPart;
    public EquipmentConditionNextNode[] condition = [new()];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref partID);
    }

    protected override int BranchCount => condition.Length;

    protected override ref int Branch(int index) => ref condition[index].next;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Equipment"), TarvNodeInfo("Combatant/Equipment", "Check/Equipment")]
public class CheckEquipmentStep : BaseEventCheckStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public bool checkBlockingPart;
    public EquipSet equip;
    public bool checkPart;
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(equip))] public int equipID;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref partID);
        equipID = data.Get("id3", equipID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Part Available"), TarvNodeInfo("Combatant/Equipment", "Check/Equipment")]
public class CheckPartAvailableStep : BaseEventCheckStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref partID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Part Locked"), TarvNodeInfo("Combatant/Equipment", "Check/Equipment")]
public class CheckPartLockedStep : BaseEventCheckStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref partID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
