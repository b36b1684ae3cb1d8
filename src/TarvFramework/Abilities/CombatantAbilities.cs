using System;
using System.Collections.Generic;

namespace TarvFramework;

public class CombatantAbilities : ISaveData
{
    public CombatantAbilities(Combatant owner) => throw new NotImplementedException();

    public AbilityShortcut[] attack = []; // TODO starts as: one per base attack of the combatant definition
    public AbilityShortcut? counter;
    public List<AbilityShortcut> equipAttack = [];
    public AbilityShortcut? equipCounter;
    public Dictionary<int, AbilityShortcut> classAbility = [];
    public List<AbilityShortcut> learned = [];
    public List<EquipAbilityShortcut> equip = [];
    public List<AbilityShortcut> temporary = [];
    public List<AbilityShortcut> passive = [];
    public List<AbilityShortcut> both = [];
    public List<AbilityShortcut> field = [];
    public List<AbilityShortcut> battle = [];
    public List<int> abilityTree = [];
    [TarvEditorInfo(TarvDataType.Ability)] public int lastAbilityID = -1;

    public void FireChanged() => throw new NotImplementedException();

    public void UpdateLists() => throw new NotImplementedException();

    public void AutoAddShortcut(AbilityShortcut abilityShortcut) => throw new NotImplementedException();

    public void GroupAbilitiesChanged(Group group) => throw new NotImplementedException();

    public bool Learn(int id, int level, bool notification, bool console) => throw new NotImplementedException();

    public bool Learn(AbilityShortcut abilityShortcut, bool notification, bool console) => throw new NotImplementedException();

    public bool Forget(int id, bool notification, bool console) => throw new NotImplementedException();

    public bool HasLearned(int id, int level) => throw new NotImplementedException();

    public AbilityShortcut GetLearned(int id) => throw new NotImplementedException();

    public void UpdateClassAbility() => throw new NotImplementedException();

    public AbilityShortcut? GetClassAbility() => throw new NotImplementedException();

    public bool HasClassAbility() => throw new NotImplementedException();

    public void SetStartEffects() => throw new NotImplementedException();

    public void RemoveStartEffects() => throw new NotImplementedException();

    public bool CanApplyEffect(int id) => throw new NotImplementedException();

    public bool CanRemoveEffect(int id) => throw new NotImplementedException();

    public void UseAttackEffects(Combatant target) => throw new NotImplementedException();

    public void UseDefenceEffects(Combatant attacker) => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public void ResetEquipmentAttacks() => throw new NotImplementedException();

    public AbilityShortcut GetCurrentBaseAttack() => throw new NotImplementedException();

    public AbilityShortcut GetBaseAttack(int index) => throw new NotImplementedException();

    public void NextBaseAttack() => throw new NotImplementedException();

    public void ResetBaseAttack() => throw new NotImplementedException();

    public bool InAttackRange(Combatant target) => throw new NotImplementedException();

    public AbilityShortcut GetCounterAttack() => throw new NotImplementedException();

    public bool UseCounter(Combatant attacker) => throw new NotImplementedException();

    public bool LearnTree(int id, bool console) => throw new NotImplementedException();

    public void ForgetTree(int id, bool console) => throw new NotImplementedException();

    public bool HasTrees() => throw new NotImplementedException();

    public bool CheckTree(BattleMenuItem parent, int id, int list) => throw new NotImplementedException();

    public List<int> GetTrees(int id) => throw new NotImplementedException();

    public bool UnmarkNewTree(int id) => throw new NotImplementedException();

    public void AddTemporaryAbility(int id, int level, EndAfter endAfter, float time) => throw new NotImplementedException();

    public void AddTemporaryAbility(AbilityShortcut abilityShortcut, EndAfter endAfter, float time) => throw new NotImplementedException();

    public void RemoveTemporaryAbility(int id) => throw new NotImplementedException();

    public void ClearTemporaryAbilities() => throw new NotImplementedException();

    public bool HasTemporary(int id, int level) => throw new NotImplementedException();

    public EquipAbilityShortcut GetEquipmentAbility(EquipmentAbility equipmentAbility) => throw new NotImplementedException();

    public void AddEquipmentAbility(EquipShortcut equipShortcut, EquipmentAbility equipmentAbility, int index) => throw new NotImplementedException();

    public void RemoveEquipmentAbility(EquipmentAbility equipmentAbility) => throw new NotImplementedException();

    public void ResetEquipmentAbilities() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}
