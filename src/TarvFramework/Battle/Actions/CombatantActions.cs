using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Where a new forced action goes: after the waiting ones ("Add"), before them ("First"), or in their place ("Set"). Stored data
/// contains this enum's numeric values, so they must not change.
/// </summary>
public enum NextBattleActionChange { Add = 0, Set = 1, First = 2 }

/// <summary>What a combatant is doing in a battle.</summary>
public enum CombatantActionState { Available = 0, Casting = 1, InAction = 2, EndingAction = 3 }

/// <summary>
/// What a combatant does in battle. Covers the choice of actions, waiting actions, casting, automatic attacks and combos.
/// </summary>
public partial class CombatantActions(Combatant owner) : ISaveData
{
    /// <summary>
    /// Chosen actions that can't start yet, because the combatant's time bar isn't full enough or an earlier action is still running.
    /// </summary>
    private readonly Queue<BaseAction> actionQueue = [];
    private CombatantActionState actionState;
    private AbilityAction? castAbilityAction;
    private bool isChoosingAction;

    /// <summary>
    /// The grid cell that is highlighted while the combatant is choosing, and the kind of highlight.
    /// Remembered, because the combatant may leave the cell.
    /// </summary>
    private (BattleGridCellComponent Cell, GridHighlightType Type)? markedCell;

    /// <summary>Seconds of battle time until the next automatic attack.</summary>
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

    /// <summary>Whether the combatant has to choose an action now.</summary>
    public bool IsChoosing
    {
        get => isChoosingAction;
        set
        {
            // Resets IsPreChoosing even if IsChoosing doesn't change. Otherwise, a battle that waits until
            // this combatant can choose would keep waiting.
            IsPreChoosing = false;
            if (!value)
                Tarv.Battle.RemoveChoosingCombatant(owner);
            if (isChoosingAction == value)
                return;
            isChoosingAction = value;
            IsAsked &= value;
            Tarv.Battle.AllowPlayerTurnControl(value ? -1 : 1, owner, AllowTurnControl.WhileChoosing);
            SelectingGridHighlight(true);
            FireChoosingStateChanged();
            if (value)
                BeginChoosing();
            else
                EndChoosing();
        }
    }

    /// <summary>
    /// Whether the combatant was asked for the action that they are choosing now. False while the player only examines
    /// the grid or aims, which is also possible between two turns, with a key.
    /// </summary>
    public bool IsAsked { get; private set; }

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

    /// <summary>Whether the combatant will choose as soon as the events at the start of the turn have ended.</summary>
    public bool IsPreChoosing { get; private set; }

    public bool FinishedChoosing { get; set; }

    /// <summary>
    /// Whether the combatant is busy, although the name suggests the opposite. Becomes true when the combatant's turn starts, or when their
    /// next waiting action enters the battle's queue. Becomes false when an action ends or, if it has to be cast, when the cast ends.
    /// </summary>
    public bool IsWaiting { get; set; }

    /// <summary>Whether an action of the combatant is in the battle's queue or being performed.</summary>
    public bool Fired { get; private set; }

    /// <summary>Whether the combatant performs all chosen actions one after another, without waiting for the time bar in between.</summary>
    public bool FinishAttackQueue { get; set; }

    /// <summary>
    /// Whether the combatant can't use abilities, items or commands, because the player is selecting something on the battle grid.
    /// </summary>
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

    /// <summary>
    /// The number of chosen actions that can't start yet, because the time bar isn't full enough or an earlier action is still running.
    /// </summary>
    public int Count => actionQueue.Count;

    public void FireActionStateChanged() => ActionStateChanged.Tell(owner, static (listener, owner) => listener(owner));

    public void FireCastingStateChanged() => CastingStateChanged.Tell(owner, static (listener, owner) => listener(owner));

    public void FireChoosingStateChanged() => ChoosingStateChanged.Tell(owner, static (listener, owner) => listener(owner));

    /// <summary>Called every frame. Continues the combatant's combos and casting, and starts automatic attacks.</summary>
    /// <param name="battleTime">Seconds of battle time since the last frame.</param>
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

    /// <summary>
    /// Drops all queued actions, and ends casting and automatic attacks. Called when the combatant joins a battle, leaves it or dies.
    /// </summary>
    /// <param name="start">True if the combatant joins a battle, false if the combatant leaves it or dies.</param>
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
        DropNext();
        if (start)
            // A random time, so that not everybody strikes at once when a battle begins.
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

    /// <summary>Replaces the combatant's combos with the saved ones. Skips those that the project no longer has.</summary>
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
