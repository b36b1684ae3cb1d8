using System;
using Halden;

namespace TarvFramework;

/// <summary>How a forced next action joins those that are there. Stored by number.</summary>
public enum NextBattleActionChange { Add = 0, Set = 1, First = 2 }

/// <summary>Stored by number.</summary>
public enum CombatantActionState { Available = 0, Casting = 1, InAction = 2, EndingAction = 3 }

/// <summary>
/// A combatant's side of the battle: whether it chooses, the actions that it has chosen, its casting, its auto attacks and
/// its combos.
/// </summary>
public class CombatantActions(Combatant owner) : ISaveData
{
    public event CombatantChanged? ActionStateChanged;
    public event CombatantChanged? CastingStateChanged;
    public event CombatantChanged? ChoosingStateChanged;

    public CombatantActionState ActionState { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>The battle menu is open, or the AI decides.</summary>
    public bool IsChoosing { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Events at the start of the turn still run before the choice.</summary>
    public bool IsPreChoosing => throw new NotImplementedException();

    public bool FinishedChoosing { get; set; }

    /// <summary>Its action has been chosen and not yet performed.</summary>
    public bool IsWaiting { get; set; }

    /// <summary>Its action has been handed to the battle's queue.</summary>
    public bool Fired => throw new NotImplementedException();

    /// <summary>All its actions go through one after another.</summary>
    public bool FinishAttackQueue { get; set; }

    /// <summary>A selection on the battle grid runs.</summary>
    public bool BlockActionUse { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool AutoAttacking => throw new NotImplementedException();

    /// <summary>The number of actions that wait here.</summary>
    public int Count => throw new NotImplementedException();

    public bool IsCastingAbility => throw new NotImplementedException();

    public void FireActionStateChanged() => ActionStateChanged.Tell(owner, static (listener, owner) => listener(owner));

    public void FireCastingStateChanged() => CastingStateChanged.Tell(owner, static (listener, owner) => listener(owner));

    public void FireChoosingStateChanged() => ChoosingStateChanged.Tell(owner, static (listener, owner) => listener(owner));

    #region Choosing

    public bool CanChoose => throw new NotImplementedException();

    /// <param name="autoCallMenu">Opens the battle menu of a combatant that the player controls.</param>
    public void Choose(bool newTurn, bool autoCallMenu) => throw new NotImplementedException();

    /// <summary>Lets the AI choose, whoever controls the combatant.</summary>
    public void ChooseAuto(bool newTurn) => throw new NotImplementedException();

    /// <summary>Takes a chosen action; none for no action.</summary>
    public void Add(BaseAction? action, bool newTurn) => throw new NotImplementedException();

    /// <summary>Hands on the next action that waits; false when there is none.</summary>
    public bool DequeueNextAction() => throw new NotImplementedException();

    /// <summary>Forces what the next choice will be.</summary>
    public void AddNextAction(BaseAction? action, NextBattleActionChange actionChange) => throw new NotImplementedException();

    public bool AllowPerformingAction(bool isAutoAttack) => throw new NotImplementedException();

    /// <summary>The queue has dropped the combatant's actions.</summary>
    public void Removed() => throw new NotImplementedException();

    /// <param name="start">A battle begins for the combatant; else it ends.</param>
    public void Clear(bool start) => throw new NotImplementedException();

    public void SelectingGridHighlight(bool doHighlight) => throw new NotImplementedException();

    #endregion

    #region Casting

    public void CastAbility(AbilityAction action) => throw new NotImplementedException();

    public void CancelCast() => throw new NotImplementedException();

    public AbilityShortcut? GetCastingAbility() => throw new NotImplementedException();

    public bool CanCastMove() => throw new NotImplementedException();

    public bool CanCancelCast() => throw new NotImplementedException();

    public string GetCastAbilityName() => throw new NotImplementedException();

    /// <summary>Seconds; −1 while nothing is cast.</summary>
    public float GetCastTime() => throw new NotImplementedException();

    public float GetCastTimeMax() => throw new NotImplementedException();

    #endregion

    #region Combos

    public void InitActionCombos() => throw new NotImplementedException();

    public void AddActionCombo(int comboID) => throw new NotImplementedException();

    public void RemoveActionCombo(int comboID) => throw new NotImplementedException();

    public bool HasActionCombo(int comboID) => throw new NotImplementedException();

    /// <summary>An action was performed: leads combos on, or back to their start.</summary>
    public void CheckActionCombos(BaseAction performedAction) => throw new NotImplementedException();

    public void ResetActionCombos() => throw new NotImplementedException();

    #endregion

    public void Tick(float battleTime) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
