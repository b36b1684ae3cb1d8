using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>How a forced next action joins those that are there. Stored by number.</summary>
public enum NextBattleActionChange { Add = 0, Set = 1, First = 2 }

/// <summary>Stored as numbers, so existing values must not change.</summary>
public enum CombatantActionState { Available = 0, Casting = 1, InAction = 2, EndingAction = 3 }

/// <summary>
/// A combatant's side of the battle: whether it chooses, the actions that it has chosen, its casting, its auto attacks and
/// its combos.
/// </summary>
public partial class CombatantActions(Combatant owner) : ISaveData
{
    /// <summary>Actions that wait for the combatant's time bar, before the battle's queue has them.</summary>
    private readonly Queue<BaseAction> actionQueue = [];
    private CombatantActionState actionState;
    private AbilityAction? castAbilityAction;
    private bool isChoosingAction;

    /// <summary>The grid cell that is marked while the combatant chooses, also when it has gone on since.</summary>
    private (BattleGridCellComponent Cell, GridHighlightType Type)? markedCell;

    /// <summary>Seconds of battle time until the next auto attack.</summary>
    private float autoAttackTime;

    public event CombatantChanged? ActionStateChanged;
    public event CombatantChanged? CastingStateChanged;
    public event CombatantChanged? ChoosingStateChanged;

    public CombatantActionState ActionState
    {
        get => actionState;
        set
        {
            if (actionState == value)
                return;
            actionState = value;
            if (value is CombatantActionState.EndingAction or CombatantActionState.Available)
                EndAction();
            FireActionStateChanged();
        }
    }

    private void EndAction()
    {
        if (!AutoAttacking)
        {
            IsWaiting = false;
            return;
        }
        AutoAttacking = false;
        autoAttackTime = owner.Setting.autoAttack.interval;
    }

    /// <summary>The battle menu is open, or the AI decides.</summary>
    public bool IsChoosing
    {
        get => isChoosingAction;
        set
        {
            // Who stops may not have begun yet, and yet others wait for him.
            IsPreChoosing = false;
            if (!value)
                Tarv.Battle.RemoveChoosingCombatant(owner);
            if (isChoosingAction == value)
                return;
            isChoosingAction = value;
            Tarv.Battle.AllowPlayerTurnControl(value ? -1 : 1, owner, AllowTurnControl.WhileChoosing);
            SelectingGridHighlight(true);
            FireChoosingStateChanged();
            if (value)
                BeginChoosing();
            else
                EndChoosing();
        }
    }

    private void BeginChoosing()
    {
        owner.Battle.ActionTimeRunning = true;
        if (owner.IsAIControlled())
            Tarv.Battle.SetDecisionTime(owner);
        Tarv.Control.Cursor.ShowAttackRange(owner);
    }

    private void EndChoosing()
    {
        Tarv.Control.Cursor.RemoveAttackRange(owner);
        Tarv.Control.Cursor.RemoveAttackRangeCursorOver(owner);
    }

    /// <summary>Events at the start of the turn still run before the choice.</summary>
    public bool IsPreChoosing { get; private set; }

    public bool FinishedChoosing { get; set; }

    /// <summary>Its action has been chosen and not yet performed.</summary>
    public bool IsWaiting { get; set; }

    /// <summary>Its action has been handed to the battle's queue.</summary>
    public bool Fired { get; private set; }

    /// <summary>All its actions go through one after another.</summary>
    public bool FinishAttackQueue { get; set; }

    /// <summary>A selection on the battle grid runs.</summary>
    public bool BlockActionUse
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            owner.MarkHUDUpdate();
        }
    }

    public bool AutoAttacking { get; private set; }

    /// <summary>The number of actions that wait here.</summary>
    public int Count => actionQueue.Count;

    public void FireActionStateChanged() => ActionStateChanged.Tell(owner, static (listener, owner) => listener(owner));

    public void FireCastingStateChanged() => CastingStateChanged.Tell(owner, static (listener, owner) => listener(owner));

    public void FireChoosingStateChanged() => ChoosingStateChanged.Tell(owner, static (listener, owner) => listener(owner));

    /// <summary>Every frame.</summary>
    /// <param name="battleTime">Seconds of the battle.</param>
    public void Tick(float battleTime)
    {
        foreach (var combo in actionCombos)
            combo.Tick(owner);
        TickCast(battleTime);
        if (isChoosingAction)
            AskAnewIfNobodyDecides();
        if (CanAutoAttack())
            TickAutoAttack(battleTime);
    }

    private bool CanAutoAttack() =>
        owner.Battle is { InBattle: true, EnableAutoAttack: true, Defending: false } && !AutoAttacking
        && owner.Setting.autoAttack.active && actionState == CombatantActionState.Available
        && Tarv.Battle is { IsDynamicCombat: true, CanAutoAttack: true } battle && !(isChoosingAction && battle.MenuBlockAutoAttack);

    private void TickAutoAttack(float battleTime)
    {
        if (autoAttackTime > 0)
            autoAttackTime -= battleTime;
        if (autoAttackTime > 0 || owner.Status.StopMove || owner.Setting.autoAttack.GetAction(owner) is not { } attack)
            return;
        AutoAttacking = true;
        Add(attack);
    }

    /// <summary>The combatant joins a battle, leaves it or dies.</summary>
    /// <param name="start">A battle begins for it.</param>
    public void Clear(bool start)
    {
        DropQueue();
        IsChoosing = false;
        FinishedChoosing = Fired = FinishAttackQueue = IsWaiting = false;
        if (castAbilityAction != null)
            EndCast();
        AutoAttacking = false;
        ActionState = CombatantActionState.Available;
        owner.AI.Clear();
        nextAction.Clear();
        if (start)
            // So that not all strike at once when a battle begins.
            autoAttackTime = Chance.Float(0, owner.Setting.autoAttack.interval);
        FireCastingStateChanged();
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        if (actionCombos.Count > 0)
            data.Set("actionCombos", actionCombos.ConvertAll(static combo => combo.SaveGame()).ToArray());
        return data;
    }

    /// <summary>The saved combos replace those with which the combatant began. What the project no longer has is left out.</summary>
    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        actionCombos.Clear();
        foreach (var saved in data.GetFileArray("actionCombos") ?? [])
            if (saved != null && new ActionCombo(saved) is var combo && combo.ID >= 0 && combo.ID < Tarv.ActionCombos.Count)
                actionCombos.Add(combo);
    }
}
