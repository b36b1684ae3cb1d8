using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// What the systems share in which combatants don't act as they please: one action follows the other, or, in dynamic
/// combat, the next one starts while the last one still runs; a cast is waited for; and a key calls the battle menu.
/// </summary>
public abstract class PacedBattle : BaseBattle
{
    /// <summary>Without dynamic combat everybody waits for it.</summary>
    private AbilityAction? awaitedCast;

    /// <summary>Nobody is free to perform what waits in the queue. Asked anew in every frame.</summary>
    private bool isWaiting;

    /// <summary>The battles so far, so that what was begun in one doesn't go on in another.</summary>
    private int battles;

    protected abstract float MinTimeBetween { get; }

    protected abstract bool SelectingControlMap { get; }

    protected abstract bool AutoCallBattleMenu { get; }

    protected abstract (int ID, bool Closes) BattleMenuKey { get; }

    protected static BattleActionHandler Queue => Tarv.Battle.Actions;

    /// <summary>False also when a step has just ended the battle, or begun another one.</summary>
    protected bool IsRunning => Tarv.Battle.IsBattleRunning && Tarv.Battle.System == this;

    /// <summary>An action runs or is cast, and its end will bring the battle on.</summary>
    protected bool IsBusy => !IsDynamicCombat() && (awaitedCast is { casted: false } || Queue.HasReporting());

    public override void StartBattle(bool changed)
    {
        base.StartBattle(changed);
        battles++;
        awaitedCast = null;
        isWaiting = false;
    }

    public override void EndBattle()
    {
        base.EndBattle();
        battles++;
    }

    public override bool UseControlMap()
    {
        if (!SelectingControlMap)
            return false;
        if (SelectingCombatant is { } selecting && IsPlayers(selecting))
            selecting.ControlMapTick();
        return true;
    }

    protected static bool IsPlayers(Combatant combatant) => combatant.IsPlayerControlled() && !combatant.IsAIControlled();

    public override void Tick()
    {
        if (!AutoCallBattleMenu)
            TickBattleMenuKey();
        if (IsRunning && awaitedCast is { } cast && !Queue.IsCasting(cast))
            EndCast(cast);
        if (IsRunning && isWaiting)
            PerformWaiting();
    }

    private void PerformWaiting()
    {
        if (!Queue.HasActive() && !Queue.HasCasting())
            Queue.RemoveOutOfReach(Tarv.Game.DeltaBattleTime);
        isWaiting = false;
        PerformNextAction3();
    }

    private void TickBattleMenuKey()
    {
        var (key, closes) = BattleMenuKey;
        if (SelectingCombatant is not { Dead: false, Actions.IsChoosing: true } selecting || !IsPlayers(selecting)
            || !Tarv.InputKeys.Get(key).GetButton())
            return;
        if (selecting.BattleMenu is not { IsOpen: true })
            selecting.Actions.Choose(newTurn: false, autoCallMenu: true);
        else if (closes)
            CloseBattleMenu(selecting);
    }

    /// <summary>The key was pressed once more.</summary>
    protected abstract void CloseBattleMenu(Combatant selecting);

    /// <summary>Who has completed his cast performs the action. A cast that was cancelled, or whose user died, is reported by nobody.</summary>
    private void EndCast(AbilityAction cast)
    {
        awaitedCast = null;
        if (!cast.casted)
            ActionFinished(null);
    }

    public override bool CallsMenus => AutoCallBattleMenu;

    public override void AskAnew(Combatant combatant) => LetChoose(combatant, newTurn: false);

    /// <summary>Lets the combatant choose, by itself if its group was told to.</summary>
    protected virtual void LetChoose(Combatant combatant, bool newTurn)
    {
        if (IsGroupAuto(combatant))
            combatant.Actions.ChooseAuto(newTurn);
        else
            combatant.Actions.Choose(newTurn, AutoCallBattleMenu);
    }

    /// <summary>Performs the first queued action whose user is free.</summary>
    protected void PerformQueued()
    {
        var action = Queue.NextPerformable();
        if (action == null && Queue.Has())
        {
            isWaiting = true;
            return;
        }
        if (action != null)
            BeforePerforming(action);
        // Asking begins a cast; the action comes back when that is complete.
        if (action == null || !action.IsCastingAbility())
            PerformAction(action);
        else if (IsDynamicCombat())
            PerformingAction(action);
        else
            awaitedCast = action as AbilityAction;
    }

    protected virtual void BeforePerforming(BaseAction action) { }

    public override void PerformingAction(BaseAction action)
    {
        if (!IsDynamicCombat() || action.isPerforming)
            return;
        action.isPerforming = true;
        if (MinTimeBetween > 0)
            Tarv.StartRoutine(GoOnLater(action, battles));
        else
            GoOn(action);
    }

    private IEnumerator<Wait> GoOnLater(BaseAction action, int battle)
    {
        yield return Wait.Seconds(MinTimeBetween);
        if (battle == battles)
            GoOn(action);
    }

    public sealed override void ActionFinished(BaseAction? action)
    {
        // The time between two actions counts from the start, however soon the first one ends.
        if (action == null || !IsDynamicCombat() || MinTimeBetween <= 0 || Tarv.Battle.WaitForLastAction)
            GoOn(action);
    }

    private void GoOn(BaseAction? action)
    {
        // In dynamic combat all went on when the action started; its end needs no second step.
        if (!IsRunning || action is { notifiedFinished: true } && !Tarv.Battle.WaitForLastAction)
            return;
        if (action != null)
            action.notifiedFinished = true;
        AfterAction();
    }

    /// <summary>An action has ended, or in dynamic combat started, or none could be performed.</summary>
    protected abstract void AfterAction();
}
