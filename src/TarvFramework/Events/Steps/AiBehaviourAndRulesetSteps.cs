/*
 * Declares event steps whose settings describe changes to the AI behaviours and AI rulesets of
 * combatants: adding, removing and unequipping them, and adding, removing, blocking or changing
 * their slots. The steps form two parallel sets with matching fields, one for behaviours and one
 * for rulesets, so a change to a step in one set usually concerns its twin in the other. Each step
 * is entered through Execute, which receives the running event. The steps share no state and don't
 * refer to each other.
 */
using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add AI Behaviour")]
public class AddAIBehaviourStep : BaseEventStep
{
    /// <summary>
    /// Describes the combatants indirectly. Steps such as EndTurnStep pass the running event to
    /// GetCombatant and loop over the result, so the setting can stand for several combatants.
    /// </summary>
    public EventObjectSetting usedObject = new();
    /// <summary>
    /// Kept apart from typeID, which is an int and can't be null: a 0 there may be an unset field
    /// as well as an ID.
    /// </summary>
    public bool useType;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;
    /// <summary>
    /// Both IDs are plain ints, and only the TarvEditorInfo attribute records which kind of data
    /// each refers to. Swapping the two by mistake would still compile.
    /// </summary>
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;
    /// <summary>
    /// Built with 1, so a new step starts with a quantity of one, not zero.
    /// </summary>
    public EventFloat quantityValue = new(1);
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove AI Behaviour")]
public class RemoveAIBehaviourStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool removeAll;
    public bool useType;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;
    /// <summary>
    /// Separate from removeAll and from quantityValue: setting it leaves the stored quantity, 1 in
    /// a new step, as it was.
    /// </summary>
    public bool removeAllQuantity;
    public EventFloat quantityValue = new(1);
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();
}

[TarvEditorHelp("Add AI Behaviour Slot")]
public class AddAIBehaviourSlot : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    /// <summary>
    /// Empty by default and not null, so a loop over a new step's slots simply does nothing.
    /// </summary>
    public AIBehaviourSlotSetting[] aiBehaviourSlot = [];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove AI Behaviour Slot")]
public class RemoveAIBehaviourSlot : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    /// <summary>
    /// slotIndex is created even if this is true, so the presence of an index doesn't show that a
    /// single slot was chosen.
    /// </summary>
    public bool allSlots;
    public bool collect;
    public EventFloat slotIndex = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block AI Behaviour Slot")]
public class BlockAIBehaviourSlot : BaseEventStep
{
    /// <summary>
    /// False in a new step, so blocking has to be switched on explicitly.
    /// </summary>
    public bool block;
    public EventObjectSetting usedObject = new();
    public bool allSlots;
    public EventFloat slotIndex = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change AI Behaviour Slot")]
public class ChangeAIBehaviourSlot : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool allSlots;
    public EventFloat slotIndex = new();
    /// <summary>
    /// A single setting, where AddAIBehaviourSlot has an array: with allSlots there is still just
    /// one new setting for all the slots.
    /// </summary>
    public AIBehaviourSlotSetting aiBehaviourSlot = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Unequip AI Behaviour")]
public class UnequipAIBehaviourStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    /// <summary>
    /// The behaviour is identified by its ID. Unlike the slot steps, this one has neither slotIndex
    /// nor allSlots to pick a slot.
    /// </summary>
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;
    public bool collect;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add AI Ruleset")]
public class AddAIRulesetStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool useType;
    public bool useSubTypes;
    /// <summary>
    /// Uses the same data kind, AIType, as the behaviour steps, so both sets draw on one group of
    /// types. Only the ruleset ID has a kind of its own.
    /// </summary>
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;
    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;
    public EventFloat quantityValue = new(1);
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove AI Ruleset")]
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

[TarvEditorHelp("Add AI Ruleset Slot")]
public class AddAIRulesetSlot : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public AIRulesetSlotSetting[] aiRulesetSlot = [];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove AI Ruleset Slot")]
public class RemoveAIRulesetSlot : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool allSlots;
    public bool collect;
    /// <summary>
    /// Built without a value, in contrast to the quantities, which are built with 1.
    /// </summary>
    public EventFloat slotIndex = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block AI Ruleset Slot")]
public class BlockAIRulesetSlot : BaseEventStep
{
    public bool block;
    public EventObjectSetting usedObject = new();
    public bool allSlots;
    public EventFloat slotIndex = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change AI Ruleset Slot")]
public class ChangeAIRulesetSlot : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool allSlots;
    public EventFloat slotIndex = new();
    public AIRulesetSlotSetting aiRulesetSlot = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Unequip AI Ruleset")]
public class UnequipAIRulesetStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    /// <summary>
    /// Has the kind AIRuleset, while the twin field in UnequipAIBehaviourStep has AIBehaviour; keep
    /// them distinct when copying changes between the two steps.
    /// </summary>
    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;
    public bool collect;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
