using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>The base class of the battle systems in which combatants take turns or wait for their time bars.</summary>
public abstract class PacedBattle : BaseBattle
{
    /// <summary>Whether combatants can act at the same time. Otherwise each action waits until the previous one has ended.</summary>
    [TarvEditorHelp("Use Dynamic Combat")] public bool dynamicCombat;

    /// <summary>Minimum time between the starts of two actions, in seconds; used only if <see cref="dynamicCombat"/> is true.</summary>
    [TarvEditorHelp("Time Between Actions (s)")] public float minTimeBetween;

    /// <summary>
    /// Whether the battle menu opens automatically when one of the player's combatants can choose. Otherwise the
    /// player opens it with <see cref="BaseBattle.battleMenuKey"/>.
    /// </summary>
    [TarvEditorHelp("Auto Call Menu")] public bool autoCallBattleMenu = true;

    /// <summary>
    /// Whether <see cref="BaseBattle.battleMenuKey"/> also closes the battle menu; used only if <see cref="autoCallBattleMenu"/> is false.
    /// </summary>
    public bool battleMenuKeyCloses;

    /// <summary>
    /// Whether control maps work only for the combatant who is choosing an action. Otherwise they work only for
    /// the leader of the player's group, but at any time.
    /// </summary>
    [TarvEditorHelp("Selecting Control Map")] public bool selectingControlMap;
    [TarvEditorHelp("Action Time Settings")] public ActionTimeSettings actionTime = new();

    /// <summary>
    /// The ability that is being cast while everybody waits for it; null if there is none. Always null in dynamic combat.
    /// </summary>
    private AbilityAction? awaitedCast;

    /// <summary>
    /// Whether the queue contains only actions that can't begin yet, for example because their users are
    /// busy. The battle tries them again every frame.
    /// </summary>
    private bool isWaiting;

    /// <summary>
    /// Counts the starts and ends of battles with this system. GoOnLater compares the number before and after a pause. If the number
    /// has changed, the battle is over, and GoOnLater does nothing.
    /// </summary>
    private int battles;

    protected static BattleActionHandler Queue => Tarv.Battle.Actions;

    /// <summary>Whether a battle with this system is running. Has to be checked again after each step that could end the battle.</summary>
    protected bool IsRunning => Tarv.Battle.IsBattleRunning && Tarv.Battle.System == this;

    /// <summary>Whether the battle has to wait for the end of an action or a cast. Always false in dynamic combat.</summary>
    protected bool IsBusy => !dynamicCombat && (awaitedCast is { casted: false } || Queue.HasReporting());

    public sealed override bool IsDynamicCombat() => dynamicCombat;

    public override bool CanDecreaseActionTime(Combatant combatant) => actionTime.CanDecrease(combatant);

    public override void StartBattle(bool changed)
    {
        base.StartBattle(changed);
        battles++;
        awaitedCast = null;
        isWaiting = false;
        if (IsEverybodyTooFar())
            EngineLog.WarningOnce("Nobody can act in this fight, because the opponents are farther apart than \"battleRange\" in the battle settings: use \"Place At Spots\" in the battle's start event.");
    }

    /// <summary>Returns whether no two opponents are within battle range, and nobody can walk to the others.</summary>
    private static bool IsEverybodyTooFar()
    {
        var (range, leader) = (Range.Battle, Tarv.Game.ActiveGroup.Leader);
        var friends = Tarv.Game.Combatants.Get(leader, addPlayerGroup: true, isEnemy: Consider.No, isDead: Consider.No, inBattle: Consider.Yes);
        var enemies = Tarv.Game.Combatants.Get(leader, addPlayerGroup: true, isEnemy: Consider.Yes, isDead: Consider.No, inBattle: Consider.Yes);
        return friends.Count > 0 && enemies.Count > 0 && !Tarv.Battle.Grid.IsAlive()
            && !friends.Exists(CanWalk) && !enemies.Exists(CanWalk) && friends.TrueForAll(friend => enemies.TrueForAll(enemy => range.OutOfRange(friend, enemy)));

        static bool CanWalk(Combatant fighter) => fighter.MoveAI.Alive() is { CanWalk: true };
    }

    public override void EndBattle()
    {
        base.EndBattle();
        battles++;
    }

    public override bool UseControlMap()
    {
        if (!selectingControlMap)
            return false;
        if (SelectingCombatant is { } selecting && IsPlayers(selecting))
            selecting.ControlMapTick();
        return true;
    }

    protected static bool IsPlayers(Combatant combatant) => combatant.IsPlayerControlled() && !combatant.IsAIControlled();

    public override void Tick()
    {
        if (!autoCallBattleMenu)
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
        if (SelectingCombatant is not { Dead: false, Actions.IsAsked: true } selecting || !IsPlayers(selecting)
            || !Tarv.InputKeys.Get(battleMenuKey).GetButton())
            return;
        if (selecting.BattleMenu is not { IsOpen: true })
            selecting.Actions.Choose(newTurn: false, autoCallMenu: true);
        else if (battleMenuKeyCloses)
            CloseBattleMenu(selecting);
    }

    /// <summary>
    /// Closes the menu of a combatant who is choosing an action. Called when the player presses the battle menu's key again.
    /// </summary>
    protected abstract void CloseBattleMenu(Combatant selecting);

    /// <summary>
    /// Called when the awaited cast is complete or was cancelled. After a cancelled cast, no action
    /// follows, so the battle continues immediately.
    /// </summary>
    private void EndCast(AbilityAction cast)
    {
        awaitedCast = null;
        if (!cast.casted)
            ActionFinished(null);
    }

    public override bool CallsMenus => autoCallBattleMenu;

    /// <summary>
    /// Lets the combatant choose again, but only during their turn. The player can also examine the grid at other times, with a
    /// key, and the battle menu mustn't open afterwards.
    /// </summary>
    public override void AskAnew(Combatant combatant)
    {
        if (combatant.Actions.IsAsked)
            LetChoose(combatant, newTurn: false);
        else
            base.AskAnew(combatant);
    }

    /// <summary>
    /// Lets the combatant choose an action. If the player has let the whole group fight automatically, the AI chooses instead.
    /// </summary>
    protected virtual void LetChoose(Combatant combatant, bool newTurn)
    {
        if (IsGroupAuto(combatant))
            combatant.Actions.ChooseAuto(newTurn);
        else
            combatant.Actions.Choose(newTurn, autoCallBattleMenu);
    }

    /// <summary>
    /// Performs the first queued action whose user is free to act. If all queued actions have to wait, the battle tries again in the
    /// next frame.
    /// </summary>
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
        // IsCastingAbility also begins the cast, if the action needs one. The action is performed when the cast is complete.
        if (action == null || !action.IsCastingAbility())
            PerformAction(action);
        else if (dynamicCombat)
            PerformingAction(action);
        else
            awaitedCast = action as AbilityAction;
    }

    protected virtual void BeforePerforming(BaseAction action) { }

    public override void PerformingAction(BaseAction action)
    {
        if (!dynamicCombat || action.isPerforming)
            return;
        action.isPerforming = true;
        if (minTimeBetween > 0)
            Tarv.StartRoutine(GoOnLater(action, battles));
        else
            GoOn(action);
    }

    private IEnumerator<Wait> GoOnLater(BaseAction action, int battle)
    {
        for (var left = minTimeBetween; left > 0;)
        {
            yield return Wait.Frame;
            // A pause neither shortens the wait nor ends a turn.
            if (!Tarv.Game.Paused)
                left -= Clock.Delta;
        }
        if (battle == battles)
            GoOn(action);
    }

    public sealed override void ActionFinished(BaseAction? action)
    {
        // In dynamic combat with a minimum time between actions, GoOnLater lets the battle continue. So the end of an action must not do
        // this as well. A decided battle is the exception: it waits for its last action to end.
        if (action == null || !dynamicCombat || minTimeBetween <= 0 || Tarv.Battle.WaitForLastAction)
            GoOn(action);
    }

    private void GoOn(BaseAction? action)
    {
        // In dynamic combat, the battle already continues when an action starts. It must not do so again when that action ends.
        if (!IsRunning || action is { notifiedFinished: true } && !Tarv.Battle.WaitForLastAction)
            return;
        if (action != null)
            action.notifiedFinished = true;
        AfterAction();
    }

    /// <summary>
    /// Continues the battle. Called when an action has ended, or if no action could be performed. In dynamic
    /// combat, already called when an action has started.
    /// </summary>
    protected abstract void AfterAction();
}
