namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add AI Behaviour"), TarvNodeInfo("Combatant/AI Behaviour")]
public class AddAIBehaviourStep : AICollectionStep
{
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;

    public override string GetNodeDetails() =>
        $"{usedObject}: {(useType ? Tarv.AITypes.GetName(typeID) : Tarv.AIBehaviours.GetName(aiBehaviourID))}, {quantityValue}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var (_, inventory) in usedObject.GetInventories(baseEvent))
            if (useType)
                inventory.AICollection.AddAIBehaviourType(typeID, useSubTypes, (int)quantityValue.GetValue(baseEvent), showNotification, showConsole);
            else
                inventory.AICollection.AddAIBehaviour(aiBehaviourID, (int)quantityValue.GetValue(baseEvent), showNotification, showConsole, markNew: true);
    }
}

[TarvEditorHelp("Remove AI Behaviour"), TarvNodeInfo("Combatant/AI Behaviour")]
public class RemoveAIBehaviourStep : AICollectionStep
{
    /// <summary>Whether to remove all AI behaviours from the inventory, whatever the other fields say.</summary>
    public bool removeAll;

    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;

    /// <summary>
    /// Whether to remove all copies of each AI behaviour from the inventory, instead of only <see cref="AICollectionStep.quantityValue"/>
    /// copies.
    /// </summary>
    public bool removeAllQuantity;

    public override string GetNodeDetails() =>
        $"{usedObject}: {(removeAll ? "All" : $"{(useType ? Tarv.AITypes.GetName(typeID) : Tarv.AIBehaviours.GetName(aiBehaviourID))}, {(removeAllQuantity ? "all" : quantityValue)}")}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var (_, inventory) in usedObject.GetInventories(baseEvent))
        {
            var quantity = removeAllQuantity ? -1 : (int)quantityValue.GetValue(baseEvent);
            if (removeAll)
                inventory.AICollection.RemoveAllAIBehaviours();
            else if (useType)
                inventory.AICollection.RemoveAIBehaviourType(typeID, useSubTypes, quantity, showNotification, showConsole);
            else
                inventory.AICollection.RemoveAIBehaviour(aiBehaviourID, quantity, showNotification, showConsole);
        }
    }
}

[TarvEditorHelp("Add AI Behaviour Slot"), TarvNodeInfo("Combatant/AI Behaviour")]
public class AddAIBehaviourSlot : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public AIBehaviourSlotSetting[] aiBehaviourSlot = [];

    public override string GetNodeDetails() => $"{usedObject}: {string.Join<AIBehaviourSlotSetting>(", ", aiBehaviourSlot)}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.AI.AddAIBehaviourSlots(aiBehaviourSlot);
    }
}

[TarvEditorHelp("Remove AI Behaviour Slot"), TarvNodeInfo("Combatant/AI Behaviour")]
public class RemoveAIBehaviourSlot : AISlotStep
{
    /// <summary>Whether the AI behaviour in a removed slot returns to the inventory. Otherwise the behaviour is lost.</summary>
    public bool collect;

    protected override void Run(BaseEvent baseEvent)
    {
        var index = allSlots ? -1 : (int)slotIndex.GetValue(baseEvent);
        foreach (var combatant in index < -1 ? [] : usedObject.GetCombatant(baseEvent))
            if (allSlots)
                combatant.AI.RemoveAllAIBehaviourSlots(collect);
            else
                combatant.AI.RemoveAIBehaviourSlot(index, collect);
    }
}

[TarvEditorHelp("Block AI Behaviour Slot"), TarvNodeInfo("Combatant/AI Behaviour")]
public class BlockAIBehaviourSlot : AISlotStep
{
    /// <summary>Whether to block the slot, so that the AI behaviour in it has no effect; false to unblock the slot.</summary>
    public bool block;

    public override string GetNodeDetails() => $"{usedObject}: {(block ? "Block" : "Unblock")} {Slot}";

    protected override void Run(BaseEvent baseEvent)
    {
        var index = allSlots ? -1 : (int)slotIndex.GetValue(baseEvent);
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
        {
            var slots = combatant.AI.AIBehaviourSlot;
            for (var i = 0; i < slots.Length; i++)
                if (allSlots || i == (index == -1 ? slots.Length - 1 : index))
                    slots[i].Blocked = block;
            // A behaviour can choose the combatant's move AI only while its slot isn't blocked. So the move AI is chosen again.
            combatant.AI.UpdateMoveAI();
        }
    }
}

[TarvEditorHelp("Change AI Behaviour Slot"), TarvNodeInfo("Combatant/AI Behaviour")]
public class ChangeAIBehaviourSlot : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool allSlots;

    /// <summary>
    /// The index of the slot to change, counted from 0. −1 stands for the first empty slot if the step fills a slot,
    /// and for the first filled slot if the step empties one.
    /// </summary>
    public EventFloat slotIndex = new();
    public AIBehaviourSlotSetting aiBehaviourSlot = new();

    public override string GetNodeDetails() => $"{usedObject}: {(allSlots ? "All Slots" : $"Slot {slotIndex}")}: {aiBehaviourSlot}";

    protected override void Run(BaseEvent baseEvent)
    {
        var index = (int)slotIndex.GetValue(baseEvent);
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (!allSlots && index >= -1 && index < combatant.AI.AIBehaviourSlot.Length)
                aiBehaviourSlot.Use(combatant, index, notify: true);
            else if (allSlots)
                for (var i = 0; i < combatant.AI.AIBehaviourSlot.Length; i++)
                    aiBehaviourSlot.Use(combatant, i, notify: true);
    }
}

[TarvEditorHelp("Unequip AI Behaviour"), TarvNodeInfo("Combatant/AI Behaviour")]
public class UnequipAIBehaviourStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;

    /// <summary>Whether the AI behaviour returns to the inventory. Otherwise the behaviour is lost.</summary>
    public bool collect;

    public override string GetNodeDetails() => $"{usedObject}: {Tarv.AIBehaviours.GetName(aiBehaviourID)}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.AI.UnequipAIBehaviourID(aiBehaviourID, collect, notify: true);
    }
}
