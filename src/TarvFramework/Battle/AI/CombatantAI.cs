using System;
using TarvFramework.Events.Steps;

namespace TarvFramework;

public class CombatantAI : ISaveData
{
    public CombatantAI(Combatant owner) => throw new NotImplementedException();

    public void Init() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void Tick(bool value) => throw new NotImplementedException();

    public void TickDecisionTime(bool value, bool value2) => throw new NotImplementedException();

    public bool CanUseAction(BaseAction action) => throw new NotImplementedException();

    public bool CanUseAbility(bool value) => throw new NotImplementedException();

    public bool CanUseAttack => throw new NotImplementedException();

    public bool CanUseCounterAttack => throw new NotImplementedException();

    public bool CanUseItem(bool value) => throw new NotImplementedException();

    public bool ChangeMoveAI() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public void EquipAIBehaviour(bool value, bool value2, bool value3, bool value4, bool value5) => throw new NotImplementedException();

    public void UnequipAIBehaviour(bool value, bool value2, bool value3) => throw new NotImplementedException();

    public void UnequipAIBehaviourID(bool value, bool value2, bool value3) => throw new NotImplementedException();

    public void RemoveAIBehaviourSlot(bool value, bool value2) => throw new NotImplementedException();

    public void RemoveAllAIBehaviourSlots(bool value) => throw new NotImplementedException();

    public bool IsAIBehaviourEquipped(bool value) => throw new NotImplementedException();

    public void EquipAIRuleset(bool value, bool value2, bool value3, bool value4, bool value5) => throw new NotImplementedException();

    public void UnequipAIRuleset(bool value, bool value2, bool value3) => throw new NotImplementedException();

    public void UnequipAIRulesetID(bool value, bool value2, bool value3) => throw new NotImplementedException();

    public void RemoveAIRulesetSlot(bool value, bool value2) => throw new NotImplementedException();

    public void RemoveAllAIRulesetSlots(bool value) => throw new NotImplementedException();

    public bool IsAIRulesetEquipped(bool value) => throw new NotImplementedException();

    public bool IsAITypeEquipped(bool value, bool value2) => throw new NotImplementedException();

    public void FireChanged() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}
