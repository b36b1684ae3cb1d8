using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum BattleActionResult { Hit = 0, Critical = 1, Miss = 2, Block = 3 }

public enum CombatantAffiliationType { Player = 0, Ally = 1, Enemy = 2 }

/// <summary>What a combatant does in a battle.</summary>
public class BaseAction
{
    public virtual void EventEnded() => throw new NotImplementedException();

    public virtual void DontDestroy() => throw new NotImplementedException();

    public virtual void OnSceneLoaded() => throw new NotImplementedException();

    public virtual bool IsType(ActionType actionType) => throw new NotImplementedException();

    public virtual string GetName() => throw new NotImplementedException();

    public virtual void SetTarget(Combatant combatant) => throw new NotImplementedException();

    public virtual bool SetGroupTarget() => throw new NotImplementedException();

    public virtual bool SetIndividualTarget() => throw new NotImplementedException();

    public virtual void ConsumeCosts() => throw new NotImplementedException();

    public virtual bool CanTarget(Combatant combatant) => throw new NotImplementedException();

    public virtual bool IsCastingAbility() => throw new NotImplementedException();

    public virtual bool CancelAbilityCast() => throw new NotImplementedException();

    public virtual void SetRandomTarget() => throw new NotImplementedException();

    public virtual bool TargetNone() => throw new NotImplementedException();

    public virtual bool InRange(Combatant combatant) => throw new NotImplementedException();

    /// <summary>The ability or item that the action was made of; none for other actions.</summary>
    public virtual object? GetSelectedData() => null;

    public virtual bool CanUse => throw new NotImplementedException();

    public virtual void ActionAdded() => throw new NotImplementedException();

    public virtual void ActionStartSetup() => throw new NotImplementedException();

    public virtual void PerformAction() => throw new NotImplementedException();

    public virtual void ActionEndSetup() => throw new NotImplementedException();

    public virtual void AutoActivateUserDamageDealers(bool value) => throw new NotImplementedException();

    public virtual bool CheckDamageDealer(DamageDealer damageDealer) => throw new NotImplementedException();

    public virtual Combatant User => throw new NotImplementedException();

    public virtual float ActionCost => throw new NotImplementedException();

    public virtual bool ConsumeTime { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public virtual GridPath GridPath { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public virtual CombatantAffiliationType ActionAffiliation => throw new NotImplementedException();

    public virtual VariableHandler Variables => throw new NotImplementedException();

    public virtual SelectedDataHandler SelectedData => throw new NotImplementedException();

    public virtual Dictionary<string, List<WorldObject>> FoundObjects { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public virtual Consider TargetDead => throw new NotImplementedException();

    public virtual void UpdateTargets() => throw new NotImplementedException();

    public virtual void PerformCheckTargets() => throw new NotImplementedException();

    public virtual bool HasTargets() => throw new NotImplementedException();

    public virtual bool HasOutOfRangeTargets() => throw new NotImplementedException();

    public virtual bool InRange() => throw new NotImplementedException();

    public virtual void InBattleRange() => throw new NotImplementedException();

    public virtual void MoveAITick() => throw new NotImplementedException();

    public virtual void Tick() => throw new NotImplementedException();

    public virtual void StopAction() => throw new NotImplementedException();

    public virtual void ClearEvents() => throw new NotImplementedException();

    public virtual void SubActionFinished(BaseAction action) => throw new NotImplementedException();

    public virtual void ShowTooltip() => throw new NotImplementedException();

    public virtual void RemoveTooltip() => throw new NotImplementedException();

    public virtual void TurnEndCallback() => throw new NotImplementedException();
}

public class ActionResults
{
    public int hit;
    public int critical;
    public int miss;
    public int block;
}

public delegate void ActionFinished(BaseAction action);
