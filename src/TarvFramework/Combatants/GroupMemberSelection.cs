using System;

namespace TarvFramework;

public class GroupMemberSelection : BaseData
{
    public GroupMemberSelectionType type;
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;
    public int index;
    public int offset;

    public Inventory Inventory => throw new NotImplementedException();

    public SelectedTargets SelectedTargets => throw new NotImplementedException();

    public bool IsPlayerControlled() => throw new NotImplementedException();

    public bool IsEnemy(Combatant? c) => throw new NotImplementedException();

    public void MarkHUDUpdate() => throw new NotImplementedException();

    public int GetAbilityCount(AbilityShortcut shortcut) => throw new NotImplementedException();

    public bool AllDead() => throw new NotImplementedException();

    public int AverageLevel => throw new NotImplementedException();

    public int AverageBattleLevel => throw new NotImplementedException();

    public int AverageMaxLevel => throw new NotImplementedException();

    public int AverageBattleMaxLevel => throw new NotImplementedException();

    public int AverageClassLevel => throw new NotImplementedException();

    public int AverageBattleClassLevel => throw new NotImplementedException();

    public int AverageMaxClassLevel => throw new NotImplementedException();

    public int AverageBattleMaxClassLevel => throw new NotImplementedException();

    public int AverageTurn => throw new NotImplementedException();

    public int AverageBattleTurn => throw new NotImplementedException();

    public float AverageTurnValue => throw new NotImplementedException();

    public float AverageBattleTurnValue => throw new NotImplementedException();

    public float AverageActionBar => throw new NotImplementedException();

    public float AverageBattleActionBar => throw new NotImplementedException();

    public float AverageUsedActionBar => throw new NotImplementedException();

    public float AverageBattleUsedActionBar => throw new NotImplementedException();

    public float AverageActionTime => throw new NotImplementedException();

    public float AverageBattleActionTime => throw new NotImplementedException();

    public float AverageActionTimeMax => throw new NotImplementedException();

    public float AverageBattleActionTimeMax => throw new NotImplementedException();

    public Group GetGroup() => throw new NotImplementedException();

    public void MemberAt(int index) => throw new NotImplementedException();

    public void BattleMemberAt(int index) => throw new NotImplementedException();

    public void NonBattleMemberAt(int index) => throw new NotImplementedException();

    public int GetOffset(Combatant c, int offset, bool battleGroup) => throw new NotImplementedException();

    public void SetSpawner(CombatantSpawner spawner, int spawnerIndex, bool respawn) => throw new NotImplementedException();

    public void RespawnGroup() => throw new NotImplementedException();

    public void SpawnGroup(bool onlyBattle, bool onlyNonCreated) => throw new NotImplementedException();

    public void SpawnGroup(Combatant leader, bool onlyBattle, bool onlyNonCreated) => throw new NotImplementedException();
}

public enum GroupMemberSelectionType { Combatant = 0, Leader = 1, Index = 2, Offset = 3 }
