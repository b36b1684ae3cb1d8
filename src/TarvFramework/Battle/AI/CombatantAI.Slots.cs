using System;
using Halden;

namespace TarvFramework;

// What it wears. To collect means to give what leaves a slot back to the player's collection; to notify, to tell Changed.
public partial class CombatantAI : IStatusChanged
{
    public event CombatantChanged Changed { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public AIBehaviourSlot[] AIBehaviourSlot { get; private set; } = [];

    public AIRulesetSlot[] AIRulesetSlot { get; private set; } = [];

    /// <param name="slotIndex">−1 for the first free one.</param>
    public void EquipAIBehaviour(int aiBehaviourID, int slotIndex, bool collect, bool fromCollection, bool notify) => throw new NotImplementedException();

    public void UnequipAIBehaviour(int slotIndex, bool collect, bool notify) => throw new NotImplementedException();

    public void UnequipAIBehaviourID(int aiBehaviourID, bool collect, bool notify) => throw new NotImplementedException();

    public void AddAIBehaviourSlots(AIBehaviourSlotSetting[] settings) => throw new NotImplementedException();

    public void RemoveAIBehaviourSlot(int slotIndex, bool collect) => throw new NotImplementedException();

    public void RemoveAllAIBehaviourSlots(bool collect) => throw new NotImplementedException();

    public bool IsAIBehaviourEquipped(int aiBehaviourID) => throw new NotImplementedException();

    /// <param name="slotIndex">−1 for the first free one.</param>
    public void EquipAIRuleset(int aiRulesetID, int slotIndex, bool collect, bool fromCollection, bool notify) => throw new NotImplementedException();

    public void UnequipAIRuleset(int slotIndex, bool collect, bool notify) => throw new NotImplementedException();

    public void UnequipAIRulesetID(int aiRulesetID, bool collect, bool notify) => throw new NotImplementedException();

    public void AddAIRulesetSlots(AIRulesetSlotSetting[] settings) => throw new NotImplementedException();

    public void RemoveAIRulesetSlot(int slotIndex, bool collect) => throw new NotImplementedException();

    public void RemoveAllAIRulesetSlots(bool collect) => throw new NotImplementedException();

    public bool IsAIRulesetEquipped(int aiRulesetID) => throw new NotImplementedException();

    public bool IsAITypeEquipped(int aiTypeID, bool checkParent) => throw new NotImplementedException();

    /// <summary>Takes off what the combatant may no longer wear.</summary>
    public void CheckSlots() => throw new NotImplementedException();

    void IStatusChanged.StatusChanged(Combatant combatant) => CheckSlots();

    public void FireChanged() => throw new NotImplementedException();
}
