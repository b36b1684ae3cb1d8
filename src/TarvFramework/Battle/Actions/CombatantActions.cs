using System;

namespace TarvFramework;

public enum NextBattleActionChange { Add = 0, Set = 1, First = 2 }

public enum CombatantActionState { Available = 0, Casting = 1, InAction = 2, EndingAction = 3 }

public class CombatantActions
{
    public CombatantActions(Combatant owner) => throw new NotImplementedException();

    public bool IsChoosing { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool IsPreChoosing => throw new NotImplementedException();

    public bool IsWaiting { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public int Count => throw new NotImplementedException();

    public bool IsCastingAbility() => throw new NotImplementedException();

    public bool CanChoose(Combatant combatant) => throw new NotImplementedException();

    public void Add(BaseAction action, bool newTurn) => throw new NotImplementedException();

    public bool DequeueNextAction() => throw new NotImplementedException();

    public void AddNextAction(BaseAction action, NextBattleActionChange actionChange) => throw new NotImplementedException();

    public bool AllowPerformingAction(bool isAutoAttack) => throw new NotImplementedException();

    public void Removed() => throw new NotImplementedException();

    public void Clear(bool start) => throw new NotImplementedException();

    public void CastAbility(AbilityAction action) => throw new NotImplementedException();

    public void CancelCast() => throw new NotImplementedException();

    public bool CanCastMove() => throw new NotImplementedException();

    public bool CanCancelCast() => throw new NotImplementedException();

    public string GetCastAbilityName() => throw new NotImplementedException();

    public float GetCastTime() => throw new NotImplementedException();

    public float GetCastTimeMax() => throw new NotImplementedException();

    public void Tick(float battleTime) => throw new NotImplementedException();

    public void SelectingGridHighlight(bool doHighlight) => throw new NotImplementedException();

    public void InitActionCombos() => throw new NotImplementedException();

    public void AddActionCombo(int value) => throw new NotImplementedException();

    public void RemoveActionCombo(int value) => throw new NotImplementedException();

    public bool HasActionCombo(int value) => throw new NotImplementedException();

    public void ResetActionCombos() => throw new NotImplementedException();

    public DataObject SaveGame => throw new NotImplementedException();
}
