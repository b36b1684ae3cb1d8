using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>Everything that a combatant can do or has: base attacks, learned abilities, those of its equipment and class.</summary>
public partial class CombatantAbilities : ISaveData
{
    public CombatantAbilities(Combatant owner) => throw new NotImplementedException();

    public event CombatantChanged AbilitiesChanged { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>What the last ability action used; −1 after any other action.</summary>
    public int LastAbilityID { get; set; } = -1;

    /// <summary>The lists have changed since menus last looked.</summary>
    public bool DataChanged { get; set; }

    public void FireChanged() => throw new NotImplementedException();

    public void CreateAbilities() => throw new NotImplementedException();

    public void UpdateLists() => throw new NotImplementedException();

    public void GroupAbilitiesChanged(Group group) => throw new NotImplementedException();

    /// <summary>False when nothing has changed.</summary>
    public bool Learn(int id, int level, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool Learn(AbilityShortcut ability, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool Forget(int id, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool HasLearned(int id, int level) => throw new NotImplementedException();

    public AbilityShortcut? GetLearned(int id) => throw new NotImplementedException();

    public void UpdateClassAbility() => throw new NotImplementedException();

    public AbilityShortcut? GetClassAbility() => throw new NotImplementedException();

    public bool HasClassAbility() => throw new NotImplementedException();

    public void SetStartEffects() => throw new NotImplementedException();

    public void RemoveStartEffects() => throw new NotImplementedException();

    public void GetStatusChanges(StatusPreviewInformation info) => throw new NotImplementedException();

    public bool CanApplyEffect(int effectID) => throw new NotImplementedException();

    public bool CanRemoveEffect(int effectID) => throw new NotImplementedException();

    public void UseAttackEffects(Combatant target) => throw new NotImplementedException();

    public void UseDefenceEffects(Combatant attacker) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    // Temporary abilities and those of equipment

    public void AddTemporaryAbility(int id, int level, EndAfter endAfter, float time) => throw new NotImplementedException();

    public void AddTemporaryAbility(AbilityShortcut ability, EndAfter endAfter, float time) => throw new NotImplementedException();

    public void RemoveTemporaryAbility(int id) => throw new NotImplementedException();

    public void ClearTemporaryAbilities() => throw new NotImplementedException();

    public bool HasTemporary(int id, int level) => throw new NotImplementedException();

    public EquipAbilityShortcut? GetEquipmentAbility(EquipmentAbility ability) => throw new NotImplementedException();

    public void AddEquipmentAbility(EquipShortcut equipment, EquipmentAbility ability, int index) => throw new NotImplementedException();

    public void RemoveEquipmentAbility(EquipmentAbility ability) => throw new NotImplementedException();

    public void ResetEquipmentAbilities() => throw new NotImplementedException();

    // Trees

    /// <summary>New marks have changed since the tree menu last looked.</summary>
    public bool TreeDataChanged { get; set; }

    /// <summary>False for a tree that is known already.</summary>
    public bool LearnTree(int treeID, bool showConsole) => throw new NotImplementedException();

    public void ForgetTree(int treeID, bool showConsole) => throw new NotImplementedException();

    public bool HasTrees() => throw new NotImplementedException();

    public bool HasTree(bool checkParent, int treeID, bool checkNewContent) => throw new NotImplementedException();

    /// <summary>The trees to show at one level.</summary>
    public List<int> GetTrees(int parentTreeID) => throw new NotImplementedException();

    public bool UnmarkNewTree(int treeID) => throw new NotImplementedException();
}
