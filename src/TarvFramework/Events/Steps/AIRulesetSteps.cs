using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add AI Ruleset"), TarvNodeInfo("Combatant/AI Ruleset")]
public class AddAIRulesetStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool useType;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;
    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;
    public EventFloat quantityValue = new(1);
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove AI Ruleset"), TarvNodeInfo("Combatant/AI Ruleset")]
public class RemoveAIRulesetStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool removeAll;
    public bool useType;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;
    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;
    public bool removeAllQuantity;
    public EventFloat quantityValue = new(1);
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add AI Ruleset Slot"), TarvNodeInfo("Combatant/AI Ruleset")]
public class AddAIRulesetSlot : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public AIRulesetSlotSetting[] aiRulesetSlot = [];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove AI Ruleset Slot"), TarvNodeInfo("Combatant/AI Ruleset")]
public class RemoveAIRulesetSlot : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool allSlots;

    /// <summary>What the slot held returns to the collection.</summary>
    public bool collect;

    public EventFloat slotIndex = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block AI Ruleset Slot"), TarvNodeInfo("Combatant/AI Ruleset")]
public class BlockAIRulesetSlot : BaseEventStep
{
    public bool block;
    public EventObjectSetting usedObject = new();
    public bool allSlots;
    public EventFloat slotIndex = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change AI Ruleset Slot"), TarvNodeInfo("Combatant/AI Ruleset")]
public class ChangeAIRulesetSlot : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool allSlots;
    public EventFloat slotIndex = new();
    public AIRulesetSlotSetting aiRulesetSlot = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Unequip AI Ruleset"), TarvNodeInfo("Combatant/AI Ruleset")]
public class UnequipAIRulesetStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;
    public bool collect;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
