/*
 * Holds the settings of event steps that change, lock or check equipment and its durability. Each
 * class is a set of public fields with starting values, and TarvEditorInfo marks the integers that
 * are IDs of equipment parts. Combatants are chosen through usedObject where a step has one, and
 * equipment is named by part, by ID or by a key for selected data. The steps share no state or
 * common settings class, so a setting that occurs in several of them must be changed in each.
 */
using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Change Equipment")]
public class ChangeEquipmentStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool all;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public bool useSelectedData;
    /// <summary>
    /// Null until a key is set, which fits useSelectedData being off in a new step; turning the
    /// flag on doesn't create a key.
    /// </summary>
    public StringValue? selectedKey;
    public EquipSet equip;
    public int equipID; // TODO which kind of data?
    /// <summary>
    /// Starts at 1 because levels are counted from 1; without the initialiser it would be 0, which
    /// is no level.
    /// </summary>
    public int lvl = 1;
    public bool fromInventory;
    public bool keepEquipment = true;

    public override void SetData(DataObject data)
    {
        // The base class takes in the data before anything specific to this step, so code added
        // after this call can rely on its result.
        base.SetData(data);
        // TODO older data: id3, id
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();
}

[TarvEditorHelp("Change Equipment Part")]
public class ChangeEquipmentPartStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    /// <summary>
    /// Has no initialiser, so a new step starts with whichever SimpleChangeType has the value 0.
    /// Reordering that enum would change the default.
    /// </summary>
    public SimpleChangeType change;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>
/// Has the same three settings as ChangeEquipmentPartStep and ChangeBlockedViewerStep, so only the
/// class tells which property of the part is meant.
/// </summary>
[TarvEditorHelp("Change Blocked Part")]
public class ChangeBlockedPartStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public SimpleChangeType change;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Blocked Viewer")]
public class ChangeBlockedViewerStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public SimpleChangeType change;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Lock Equipment Part")]
public class LockEquipmentPartStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool all;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    /// <summary>
    /// One flag covers both directions, true for locking and false for unlocking, and a new step
    /// starts with locking.
    /// </summary>
    public bool lockPart = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Equipment Viewer Combatant")]
public class EquipmentViewerCombatantStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Equip Durability")]
public class ChangeEquipDurabilityStep : BaseEventStep
{
    public bool allParts;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public bool reset;
    /// <summary>
    /// Null in a new step, while reset starts as false. Such a step therefore has neither a reset
    /// nor an amount, and code that reads the amount must allow for null.
    /// </summary>
    public EventFloat? value;
    public SimpleOperator op;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Inventory Durability")]
public class ChangeInventoryDurabilityStep : BaseEventStep
{
    /// <summary>
    /// Independent of armors: both start as true, so a new step includes both kinds, and turning
    /// both off leaves no kind selected.
    /// </summary>
    public bool weapons = true;
    public bool armors = true;
    public bool anyPart;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public bool reset;
    public EventFloat? value;
    public SimpleOperator op;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Selected Durability")]
public class ChangeSelectedDurabilityStep : BaseEventStep
{
    /// <summary>
    /// Names the equipment by a key instead of a part, which is why this step has no partID.
    /// </summary>
    public StringValue? selectedKey;
    public bool reset;
    public EventFloat? value;
    public SimpleOperator op;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Equip Durability")]
public class CheckEquipDurabilityStep : BaseEventStep
{
    public bool allParts;
    /// <summary>
    /// Concerns the pieces of equipment, whereas neededCom concerns the combatants. The two are set
    /// separately, and both start at Needed.One.
    /// </summary>
    public Needed needed = Needed.One;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public VariableValueCheck check;
    public EventFloat? value;
    /// <summary>
    /// A second limit beside value. Both start as null and are set independently, so the presence
    /// of one says nothing about the other.
    /// </summary>
    public EventFloat? value2;
    public EventObjectSetting usedObject = new();
    public Needed neededCom = Needed.One;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Inventory Durability")]
public class CheckInventoryDurabilityStep : BaseEventStep
{
    public bool weapons = true;
    public bool armors = true;
    public bool anyPart;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public Needed needed = Needed.One;
    public VariableValueCheck check;
    public EventFloat? value;
    public EventFloat? value2;
    public EventObjectSetting usedObject = new();
    public Needed neededCom = Needed.One;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>
/// Has no usedObject and no neededCom, because it names its equipment by selectedKey and not
/// through combatants.
/// </summary>
[TarvEditorHelp("Check Selected Durability")]
public class CheckSelectedDurabilityStep : BaseEventStep
{
    public StringValue? selectedKey;
    public Needed needed = Needed.One;
    public VariableValueCheck check;
    public EventFloat? value;
    public EventFloat? value2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Equipment Fork")]
public class EquipmentForkStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public bool checkBlockingPart;
    /// <summary>
    /// Starts with one condition, so condition[0] exists in a new step; an empty array is still
    /// possible once the conditions are edited.
    /// </summary>
    public EquipmentConditionNextNode[] condition = [new()];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Equipment")]
public class CheckEquipmentStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public bool checkBlockingPart;
    public EquipSet equip;
    /// <summary>
    /// Starts as false, so a new step is set to a particular equipID instead of any equipment of
    /// the chosen kind.
    /// </summary>
    public bool checkPart;
    public int equipID; // TODO which kind of data?

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id3, id
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Part Available")]
public class CheckPartAvailableStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    /// <summary>
    /// Holds a single part and has no flag for all parts, so checking several parts takes one step
    /// for each.
    /// </summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Part Locked")]
public class CheckPartLockedStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    /// <summary>
    /// Starts at 0 like each int without an initialiser, so a new step already refers to the part
    /// with ID 0, not to "no part".
    /// </summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
