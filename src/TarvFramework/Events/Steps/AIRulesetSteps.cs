namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add AI Ruleset"), TarvNodeInfo("Combatant/AI Ruleset")]
public class AddAIRulesetStep : AICollectionStep
{
    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;

    public override string GetNodeDetails() =>
        $"{usedObject}: {(useType ? Tarv.AITypes.GetName(typeID) : Tarv.AIRulesets.GetName(aiRulesetID))}, {quantityValue}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var (_, inventory) in usedObject.GetInventories(baseEvent))
            if (useType)
                inventory.AICollection.AddAIRulesetType(typeID, useSubTypes, (int)quantityValue.GetValue(baseEvent), showNotification, showConsole);
            else
                inventory.AICollection.AddAIRuleset(aiRulesetID, (int)quantityValue.GetValue(baseEvent), showNotification, showConsole, markNew: true);
    }
}

[TarvEditorHelp("Remove AI Ruleset"), TarvNodeInfo("Combatant/AI Ruleset")]
public class RemoveAIRulesetStep : AICollectionStep
{
    /// <summary>Whether to remove all AI rulesets from the inventory, whatever the other fields say.</summary>
    public bool removeAll;

    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;

    /// <summary>
    /// Whether to remove all copies of each AI ruleset from the inventory, instead of only <see cref="AICollectionStep.quantityValue"/>
    /// copies.
    /// </summary>
    public bool removeAllQuantity;

    public override string GetNodeDetails() =>
        $"{usedObject}: {(removeAll ? "All" : $"{(useType ? Tarv.AITypes.GetName(typeID) : Tarv.AIRulesets.GetName(aiRulesetID))}, {(removeAllQuantity ? "all" : quantityValue)}")}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var (_, inventory) in usedObject.GetInventories(baseEvent))
        {
            var quantity = removeAllQuantity ? -1 : (int)quantityValue.GetValue(baseEvent);
            if (removeAll)
                inventory.AICollection.RemoveAllAIRulesets();
            else if (useType)
                inventory.AICollection.RemoveAIRulesetType(typeID, useSubTypes, quantity, showNotification, showConsole);
            else
                inventory.AICollection.RemoveAIRuleset(aiRulesetID, quantity, showNotification, showConsole);
        }
    }
}

[TarvEditorHelp("Add AI Ruleset Slot"), TarvNodeInfo("Combatant/AI Ruleset")]
public class AddAIRulesetSlot : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public AIRulesetSlotSetting[] aiRulesetSlot = [];

    public override string GetNodeDetails() => $"{usedObject}: {string.Join<AIRulesetSlotSetting>(", ", aiRulesetSlot)}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.AI.AddAIRulesetSlots(aiRulesetSlot);
    }
}

[TarvEditorHelp("Remove AI Ruleset Slot"), TarvNodeInfo("Combatant/AI Ruleset")]
public class RemoveAIRulesetSlot : AISlotStep
{
    /// <summary>Whether the AI ruleset in a removed slot returns to the inventory. Otherwise the ruleset is lost.</summary>
    public bool collect;

    protected override void Run(BaseEvent baseEvent)
    {
        var index = allSlots ? -1 : (int)slotIndex.GetValue(baseEvent);
        foreach (var combatant in index < -1 ? [] : usedObject.GetCombatant(baseEvent))
            if (allSlots)
                combatant.AI.RemoveAllAIRulesetSlots(collect);
            else
                combatant.AI.RemoveAIRulesetSlot(index, collect);
    }
}

[TarvEditorHelp("Block AI Ruleset Slot"), TarvNodeInfo("Combatant/AI Ruleset")]
public class BlockAIRulesetSlot : AISlotStep
{
    /// <summary>Whether to block the slot, so that the AI ruleset in it has no effect; false to unblock the slot.</summary>
    public bool block;

    public override string GetNodeDetails() => $"{usedObject}: {(block ? "Block" : "Unblock")} {Slot}";

    protected override void Run(BaseEvent baseEvent)
    {
        var index = allSlots ? -1 : (int)slotIndex.GetValue(baseEvent);
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
        {
            var slots = combatant.AI.AIRulesetSlot;
            for (var i = 0; i < slots.Length; i++)
                if (allSlots || i == (index == -1 ? slots.Length - 1 : index))
                    slots[i].Blocked = block;
            // A ruleset can choose the combatant's move AI only while its slot isn't blocked. So the move AI is chosen again.
            combatant.AI.UpdateMoveAI();
        }
    }
}

[TarvEditorHelp("Change AI Ruleset Slot"), TarvNodeInfo("Combatant/AI Ruleset")]
public class ChangeAIRulesetSlot : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool allSlots;

    /// <summary>
    /// The index of the slot to change, counted from 0. −1 stands for the first empty slot if the step fills a slot,
    /// and for the first filled slot if the step empties one.
    /// </summary>
    public EventFloat slotIndex = new();
    public AIRulesetSlotSetting aiRulesetSlot = new();

    public override string GetNodeDetails() => $"{usedObject}: {(allSlots ? "All Slots" : $"Slot {slotIndex}")}: {aiRulesetSlot}";

    protected override void Run(BaseEvent baseEvent)
    {
        var index = (int)slotIndex.GetValue(baseEvent);
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (!allSlots && index >= -1 && index < combatant.AI.AIRulesetSlot.Length)
                aiRulesetSlot.Use(combatant, index, notify: true);
            else if (allSlots)
                for (var i = 0; i < combatant.AI.AIRulesetSlot.Length; i++)
                    aiRulesetSlot.Use(combatant, i, notify: true);
    }
}

[TarvEditorHelp("Unequip AI Ruleset"), TarvNodeInfo("Combatant/AI Ruleset")]
public class UnequipAIRulesetStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;

    /// <summary>Whether the AI ruleset returns to the inventory. Otherwise the ruleset is lost.</summary>
    public bool collect;

    public override string GetNodeDetails() => $"{usedObject}: {Tarv.AIRulesets.GetName(aiRulesetID)}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.AI.UnequipAIRulesetID(aiRulesetID, collect, notify: true);
    }
}
