using System;
using System.Collections.Generic;

namespace TarvFramework;

public enum GridMoveState { Available = 0, Selected = 1, Performed = 2 }

public class CombatantBattle
{
    public CombatantBattle(Combatant owner) => throw new NotImplementedException();

    public int Turn => throw new NotImplementedException();

    public float ActionTimeMax => throw new NotImplementedException();

    public CombatantTurnState TurnState => throw new NotImplementedException();

    public float TurnValue => throw new NotImplementedException();

    public float ActionBar => throw new NotImplementedException();

    public float UsedActionBar => throw new NotImplementedException();

    public float DelayTime => throw new NotImplementedException();

    public float ActionTime => throw new NotImplementedException();

    public float GridMoveRange => throw new NotImplementedException();

    public float GridMoveRangeMax => throw new NotImplementedException();

    public List<Combatant> LastTargets => throw new NotImplementedException();

    public void StartBattle() => throw new NotImplementedException();

    public void EndBattle() => throw new NotImplementedException();

    public void ClearBattle(bool start) => throw new NotImplementedException();

    public void Escape() => throw new NotImplementedException();

    public void Death() => throw new NotImplementedException();

    public bool Tick(float battleTime) => throw new NotImplementedException();

    public void TickActionTime() => throw new NotImplementedException();

    public bool CanUse => throw new NotImplementedException();

    public bool InitNewTurn(bool canPerform) => throw new NotImplementedException();

    public void EndTurnCommand(bool isSilent) => throw new NotImplementedException();

    public bool CanEndTurn => throw new NotImplementedException();

    public void EndTurn(Notify callback) => throw new NotImplementedException();

    public void EndTurn2(Notify callback) => throw new NotImplementedException();

    public void ChooseGridOrientation(Notify callback, bool canCancel) => throw new NotImplementedException();

    public void InitActionTime(float time, bool keepUnusedTime) => throw new NotImplementedException();

    public void InitGridMoveRange() => throw new NotImplementedException();

    public void SetAttackedBy(Combatant c, bool addFaction) => throw new NotImplementedException();

    public void ClearAttackedBy() => throw new NotImplementedException();

    public bool CheckAttackedByFaction(int factionID) => throw new NotImplementedException();

    public void AddUseBlock(bool block) => throw new NotImplementedException();

    public void ClearUseBlock() => throw new NotImplementedException();

    public void AddAutoRemoveTemporaryAbility(bool remove) => throw new NotImplementedException();

    public void RemoveAutoRemoveTemporaryAbility(int abilityID) => throw new NotImplementedException();

    public void ClearAutoRemoveTemporaryAbility() => throw new NotImplementedException();

    public void FireBattleStateChanged() => throw new NotImplementedException();

    public Group GetGroup() => throw new NotImplementedException();

    public Group GetGroup(CombatantSpawner spawner, int spawnerIndex, bool respawn) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

public class BattleCombatant : BaseData
{
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public bool useGroup = true;
    [TarvEditorInfo(TarvDataType.CombatantGroup)] public int id;
    public CombatantGroupMember? member;
}
