using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add AI Behaviour"), TarvNodeInfo("Combatant/AI Behaviour")]
public class AddAIBehaviourStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool useType;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;
    public EventFloat quantityValue = new(1);
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove AI Behaviour"), TarvNodeInfo("Combatant/AI Behaviour")]
public class RemoveAIBehaviourStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool removeAll;
    public bool useType;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;
    public bool removeAllQuantity;
    public EventFloat quantityValue = new(1);
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add AI Behaviour Slot"), TarvNodeInfo("Combatant/AI Behaviour")]
public class AddAIBehaviourSlot : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public AIBehaviourSlotSetting[] aiBehaviourSlot = [];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove AI Behaviour Slot"), TarvNodeInfo("Combatant/AI Behaviour")]
public class RemoveAIBehaviourSlot : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool allSlots;

    /// <summary>What the slot held returns to the collection.</summary>
    public bool collect;

    public EventFloat slotIndex = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block AI Behaviour Slot"), TarvNodeInfo("Combatant/AI Behaviour")]
public class BlockAIBehaviourSlot : BaseEventStep
{
    public bool block;
    public EventObjectSetting usedObject = new();
    public bool allSlots;
    public EventFloat slotIndex = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change AI Behaviour Slot"), TarvNodeInfo("Combatant/AI Behaviour")]
public class ChangeAIBehaviourSlot : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool allSlots;
    public EventFloat slotIndex = new();
    public AIBehaviourSlotSetting aiBehaviourSlot = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Unequip AI Behaviour"), TarvNodeInfo("Combatant/AI Behaviour")]
public class UnequipAIBehaviourStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;
    public bool collect;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
