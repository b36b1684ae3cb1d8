using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>
/// The waiting and running battle actions. Running or stopping one can add and remove others, so loops that run or
/// stop actions need indexes or a copy of the list.
/// </summary>
public class BattleActionHandler
{
    private readonly List<BaseAction> actionList = [];
    private readonly List<BaseAction> activeActions = [];

    /// <summary>
    /// Running actions that are independent of all others, for example those of combatants who are joining the
    /// battle. The battle systems aren't notified about them.
    /// </summary>
    private readonly List<BaseAction> specialActions = [];
    private readonly List<BaseAction> castingActions = [];

    private static bool IsSpecial(BaseAction? action) =>
        action is JoinBattleAction || action is DeathAction { Natural: true } && Tarv.Battle.DeathImmediately;

    private static bool CanChange => Tarv.Battle is { System: not null, BattleEnd: false };

    /// <summary>Adds an action to the queue. Outside battles, there is no queue, so the action begins immediately.</summary>
    /// <param name="action">The action; null to notify the battle system that no action was chosen.</param>
    public void Add(BaseAction? action)
    {
        if (Tarv.Battle.System == null)
            PerformInField(action);
        else if (Tarv.Battle.BattleEnd)
            action?.Drop();
        else
        {
            if (action != null)
            {
                action.CheckTargetAggressive();
                action.ActionAdded();
                actionList.Insert(action is DefendAction && Tarv.Battle.DefendFirst ? 0 : actionList.Count, action);
            }
            Tarv.Battle.System.ActionAdded(action);
        }
    }

    /// <summary>Adds an action at the front of the queue, so that it is performed before all others.</summary>
    public void Unshift(BaseAction? action)
    {
        if (Tarv.Battle.System == null)
            PerformInField(action);
        else if (Tarv.Battle.BattleEnd)
            action?.Drop();
        else if (action != null)
        {
            action.ActionAdded();
            if (IsSpecial(action))
            {
                action.PerformAction();
                return;
            }
            action.CheckTargetAggressive();
            actionList.Insert(0, action);
            Tarv.Battle.System.ActionUnshifted(action);
        }
    }

    private static void PerformInField(BaseAction? action)
    {
        if (action == null)
            return;
        action.ActionAdded();
        // IsCastingAbility doesn't only check: if the action has to be cast first, it begins the cast and returns true.
        if (!action.IsCastingAbility())
            action.PerformAction();
    }

    /// <summary>
    /// Returns the first action in the queue that can be performed now, and removes it from the queue; null if there is none. Also removes
    /// actions that have become impossible, such as the attacks of the dead.
    /// </summary>
    public BaseAction? NextPerformable()
    {
        for (var i = 0; i < actionList.Count; i++)
        {
            var action = actionList[i];
            if (action.User is not { } user)
                continue;
            if (user.CheckDeath())
                // The combatant has just died. This has changed the queue, and may have added an action that can
                // be performed now. So the search starts again.
                i = -1;
            else if (user.Dead ? !action.IsType(ActionType.Death) : action is DeathAction { Natural: true })
                RemoveAt(i--);
            else if (CanPerform(action, user))
            {
                actionList.RemoveAt(i);
                return action;
            }
        }
        return null;
    }

    private static bool CanPerform(BaseAction action, Combatant user) =>
        user.Actions.ActionState == CombatantActionState.Available && IsInReach(action)
        // Once the battle is decided, no new actions begin, except deaths and the entrances of combatants who are joining.
        && (!Tarv.Battle.WaitForLastAction || action.IsType(ActionType.Death) || action.IsType(ActionType.Join))
        && (action.IsType(ActionType.Death) || action.StrikesBack
            || user.Actions.AllowPerformingAction(action.autoAttackFlag));

    private static bool IsInReach(BaseAction action) => Tarv.Battle.Grid.IsAlive() || !action.moveToTarget && action.InRange();

    /// <summary>Performs an action whose casting is complete.</summary>
    public void Perform(BaseAction? action)
    {
        if (Tarv.Battle.System == null || IsSpecial(action))
            action?.PerformAction();
        else
            Tarv.Battle.System.PerformAction(action);
    }

    public void Finished(BaseAction? action)
    {
        if (!IsSpecial(action))
            Tarv.Battle.System?.ActionFinished(action);
    }

    public void AddActive(BaseAction action)
    {
        castingActions.Remove(action);
        (IsSpecial(action) ? specialActions : activeActions).Add(action);
        Tarv.Control.Cursor.ShowInAction(action);
    }

    public void RemoveActive(BaseAction action)
    {
        // The battle system may have changed since the action was added, so the action can be in either list.
        if (!specialActions.Remove(action) && activeActions.Remove(action) && activeActions.Count == 0
            && !Tarv.BattleSettings.camera.IsNone)
            Tarv.BattleSettings.camera.SetLatestUser(null, null);
        var cursor = Tarv.Control.Cursor;
        cursor.RemoveInAction(action);
        // All actions of a side share one cursor. If another action of this side is still running, the cursor has to appear again.
        foreach (var other in activeActions)
            cursor.ShowInAction(other);
        foreach (var other in specialActions)
            cursor.ShowInAction(other);
    }

    /// <summary>Called when the player takes control of another combatant. Updates which actions block the player's control.</summary>
    internal void FollowPlayer()
    {
        foreach (var action in activeActions)
            action.FollowPlayer();
    }

    public void AddCasting(BaseAction action) => castingActions.Add(action);

    public void RemoveCasting(BaseAction action) => castingActions.Remove(action);

    /// <summary>Called every frame, in battles and outside, unless the game is paused. Continues all running actions.</summary>
    public void Tick()
    {
        for (var i = 0; i < actionList.Count; i++)
            if (actionList[i].moveToTarget)
                actionList[i].MoveAITick();
        for (var i = 0; i < specialActions.Count; i++)
            specialActions[i].Tick();
        for (var i = 0; i < activeActions.Count; i++)
            activeActions[i].Tick();
    }

    /// <summary>
    /// Forgets all actions, including those that are running, but doesn't stop them.
    /// <see cref="ClearStack"/> removes only those that are waiting.
    /// </summary>
    public void Clear()
    {
        ClearStack();
        activeActions.Clear();
        specialActions.Clear();
        castingActions.Clear();
    }

    /// <summary>Called when a battle begins. Drops waiting actions and stops running ones, without notifying the new battle system.</summary>
    public void BattleStarts()
    {
        ClearStack();
        castingActions.Clear();
        foreach (var action in activeActions)
            action.notifiedFinished = true;
        StopActiveActions();
    }

    /// <summary>
    /// Removes all actions that haven't started yet. During a battle, actions that show a combatant's death are kept, and combatants
    /// whose chosen actions were removed can choose again.
    /// </summary>
    public void ClearStack()
    {
        var isRunning = Tarv.Battle.IsBattleRunning;
        for (var i = actionList.Count - 1; i >= 0; i--)
        {
            var action = actionList[i];
            if (isRunning && action.IsType(ActionType.Death))
                continue;
            RemoveAt(i);
            if (isRunning && IsChosen(action))
                action.User?.Actions.Removed();
        }
    }

    private void RemoveAt(int index)
    {
        var action = actionList[index];
        actionList.RemoveAt(index);
        action.Drop();
    }

    public void StopActiveActions() => StopActiveActions(null);

    /// <param name="user">The combatant whose actions stop; null for everybody.</param>
    public void StopActiveActions(Combatant? user)
    {
        // Goes through a copy, since stopping an action can immediately remove it and others from the list.
        foreach (var action in activeActions.ToArray())
            if ((user == null || action.User == user) && activeActions.Contains(action))
                action.StopAction();
    }

    /// <summary>
    /// Ends all running actions immediately, except deaths, which are still shown. Called between two battles. Otherwise the actions could use
    /// up turns of the next one.
    /// </summary>
    public void EndRunning()
    {
        foreach (var action in (BaseAction[])[.. specialActions, .. activeActions])
            if (!action.IsType(ActionType.Death) && IsRunning(action))
                Safely.Run(null, action, static action => action.EndNow());
    }

    /// <summary>Ends all actions immediately, without waiting for anything. Called when the game that they belong to is over.</summary>
    public void BreakOff()
    {
        foreach (var action in (BaseAction[])[.. specialActions, .. activeActions])
            Safely.Run(null, action, static action => action.BreakOff());
        Clear();
    }

    public bool Has() => actionList.Count > 0;

    /// <summary>Returns whether any action is running. Actions that are independent of all others don't count.</summary>
    public bool HasActive() => activeActions.Count > 0;

    /// <summary>Returns whether the battle system is still waiting for the end of a running action.</summary>
    public bool HasReporting()
    {
        foreach (var action in activeActions)
            // A hit by a weapon never reports its end, so a battle that waited for it would never continue.
            if (action is { notifiedFinished: false, finishedCallback: null } and not DamageDealerAction)
                return true;
        return false;
    }

    /// <summary>
    /// Returns whether the user of <paramref name="action"/> is also performing another action. That can be a larger
    /// action of which <paramref name="action"/> is a part.
    /// </summary>
    public bool IsPerformingOther(BaseAction action) => IsPerformingOther(activeActions, action) || IsPerformingOther(specialActions, action);

    private static bool IsPerformingOther(List<BaseAction> actions, BaseAction action)
    {
        foreach (var other in actions)
            // Hits by weapons don't count. They play their own events, but never end their user's turn, so the blow has to do that.
            if (other != action && other.User == action.User && other is not DamageDealerAction)
                return true;
        return false;
    }

    public bool IsRunning(BaseAction action) => activeActions.Contains(action) || specialActions.Contains(action);

    public bool HasCasting() => castingActions.Count > 0;

    public bool IsCasting(BaseAction action) => castingActions.Contains(action);

    /// <summary>
    /// Returns whether the battle can end. It has to wait for running actions, and for deaths and joining combatants in the queue.
    /// </summary>
    public bool CanEndBattle() =>
        specialActions.Count == 0 && activeActions.Count == 0 && !Contains(ActionType.Death) && !Contains(ActionType.Join);

    /// <summary>
    /// Whether a combatant has fallen, but the death hasn't taken effect yet, so that the combatant can still be revived.
    /// </summary>
    public bool HasDeaths => GetDeaths().Count > 0;

    /// <summary>
    /// Returns whether the combatant has fallen, but the death hasn't taken effect yet. If the combatant is revived
    /// meanwhile and falls again, that is still the same death.
    /// </summary>
    public bool IsFalling(Combatant combatant) => GetDeaths().Exists(death => death.User == combatant);

    private List<DeathAction> GetDeaths() =>
        [.. actionList.Concat(specialActions).Concat(activeActions).OfType<DeathAction>().Where(static death => death.IsPending)];

    /// <summary>Makes the deaths of fallen combatants take effect immediately.</summary>
    /// <param name="which">Selects the combatants; null for all.</param>
    public void LetDeadFall(Predicate<Combatant>? which = null)
    {
        foreach (var death in GetDeaths())
            if (which == null || which(death.User!))
                Safely.Run(null, death, static death => death.TakeEffect());
    }

    /// <summary>Returns whether an action of this type is waiting in the queue.</summary>
    /// <param name="user">Only actions of this combatant count; null to count everybody's.</param>
    public bool Contains(ActionType type, Combatant? user = null)
    {
        foreach (var action in actionList)
            if (action.IsType(type) && (user == null || action.User == user))
                return true;
        return false;
    }

    public bool IsLatestActive(BaseAction action) => activeActions.Count > 0 && activeActions[^1] == action;

    /// <summary>
    /// Removes the combatant's chosen actions from the queue. Counter attacks stay there, and so does the
    /// action that carries out the combatant's death.
    /// </summary>
    public void RemoveFromUser(Combatant combatant)
    {
        if (!CanChange)
            return;
        for (var i = actionList.Count - 1; i >= 0; i--)
            if (actionList[i].User == combatant && IsChosen(actionList[i]))
                RemoveAt(i);
        combatant.Actions.Removed();
    }

    /// <summary>
    /// How long an action waits for its target to come into range before the action is dropped, in seconds.
    /// Time during which anybody acts isn't counted.
    /// </summary>
    private const float LongestWait = 1;

    /// <summary>
    /// How long an action waits for its user to walk to the target before the action is dropped, in seconds.
    /// Time during which anybody acts isn't counted.
    /// </summary>
    private const float LongestWalk = 10;

    /// <summary>Drops the actions whose targets have been out of range for too long.</summary>
    /// <param name="seconds">Seconds since the last call.</param>
    public void RemoveOutOfReach(float seconds)
    {
        for (var i = actionList.Count - 1; i >= 0; i--)
        {
            var action = actionList[i];
            if (action.User is not { } user || action.IsType(ActionType.Death) || IsInReach(action)
                || (action.waited += seconds) <= (action.moveToTarget ? LongestWalk : LongestWait))
                continue;
            if (action.StrikesBack)
            {
                RemoveAt(i);
                continue;
            }
            // This can remove several actions, so the index may now be beyond the end of the list.
            RemoveFromUser(user);
            i = Math.Min(i, actionList.Count);
        }
    }

    private static bool IsChosen(BaseAction action) => !action.StrikesBack && !action.IsType(ActionType.Death);

    /// <summary>
    /// Called when a combatant's AI chooses again. Drops the combatant's earlier choices that are still in the queue,
    /// except automatic attacks.
    /// </summary>
    public void ReplaceWaiting(Combatant combatant)
    {
        for (var i = actionList.Count - 1; i >= 0; i--)
            if (actionList[i].User == combatant && IsChosen(actionList[i]) && !actionList[i].autoAttackFlag)
                RemoveAt(i);
    }

    /// <summary>
    /// Removes a combatant from the targets of all actions. An action that loses its only target looks for another one
    /// later, but counter attacks on the combatant are dropped.
    /// </summary>
    /// <param name="except">A running action that keeps the target; null for none.</param>
    public void RemoveTarget(Combatant target, BaseAction? except = null)
    {
        if (!CanChange)
            return;
        for (var i = actionList.Count - 1; i >= 0; i--)
            if (!actionList[i].IsType(ActionType.Death) && actionList[i].target is { } targets && targets.Contains(target))
                if (actionList[i].StrikesBack)
                    RemoveAt(i);
                else
                    targets.Remove(target);
        foreach (var action in castingActions)
            action.target?.Remove(target);
        foreach (var action in activeActions)
            if (action != except)
                action.LeaveOut(target);
        foreach (var other in Tarv.Game.Combatants.GetAll())
            other.Actions.RemoveTarget(target);
    }

    /// <summary>
    /// Called when a combatant has left the battle. Stops the combatant's abilities and items, and drops waiting counter
    /// attacks. Other actions continue, such as the escape that made the combatant leave.
    /// </summary>
    public void StopAttacks(Combatant user)
    {
        // A copy, since a stopped action can leave the list immediately.
        foreach (var action in activeActions.ToArray())
            if (action.User == user && action is TargetedAction)
                action.StopAction();
        for (var i = actionList.Count - 1; i >= 0; i--)
            if (actionList[i].User == user && actionList[i].StrikesBack)
                RemoveAt(i);
    }

    /// <summary>Called when a combatant has changed sides or made peace. Keeps the combatant's actions from hitting new friends.</summary>
    /// <param name="except">A running action that may still hit the new friends, for example the spell
    /// that has made peace; null for none.</param>
    public void ChangeSides(Combatant user, BaseAction? except = null)
    {
        foreach (var action in activeActions)
        {
            action.ChecksSides |= action.User == user && action != except;
            action.counter.RemoveAll(one => (one == user || action.User == user) && !one.IsEnemy(action.User));
        }
        foreach (var action in castingActions)
            if (action.User == user)
                action.CheckCanTarget();
        for (var i = actionList.Count - 1; i >= 0; i--)
            if (actionList[i] is { StrikesBack: true, target: [var attacker, ..] } answer && answer.User == user && !answer.CanTarget(attacker))
                RemoveAt(i);
    }

    /// <summary>
    /// Called when two factions have made peace. Prevents actions that are running or still waiting from hitting the new friends.
    /// </summary>
    internal void MadePeace(int factionID, int factionID2)
    {
        foreach (var user in Tarv.Game.Combatants.GetAll())
        {
            var faction = user.Group.FactionID;
            if (!user.Battle.InBattle || faction != factionID && faction != factionID2)
                continue;
            var friends = faction == factionID ? factionID2 : factionID;
            // The running action may be the spell that has made peace, and may still have to do something to its targets.
            ChangeSides(user, except: BattleEvent.RunningAction);
            user.Actions.Spare(friends);
            foreach (var action in actionList)
                if (action.User == user && action is TargetedAction)
                    action.Spare(friends);
        }
    }

    /// <summary>
    /// Called when a combatant has left the battle. Drops the combatant's paths. Otherwise actions that are still
    /// running would put the combatant on a cell at their end, perhaps in the next battle.
    /// </summary>
    internal void DropPaths(Combatant walker)
    {
        DropPaths(activeActions, walker);
        DropPaths(specialActions, walker);
    }

    private static void DropPaths(List<BaseAction> actions, Combatant walker)
    {
        foreach (var action in actions)
            if (action.GridPath is { } path && path.User == walker)
                path.GiveUp();
    }

    /// <summary>Moves the combatant's chosen actions to a later place in the queue.</summary>
    /// <param name="change">The number of places; negative to move the actions to an earlier place.</param>
    public void ChangeOrderFromUser(Combatant combatant, int change)
    {
        if (!CanChange)
            return;
        foreach (var action in actionList.ToArray())
            if (action.User == combatant && IsChosen(action))
            {
                var index = actionList.IndexOf(action);
                actionList.RemoveAt(index);
                actionList.Insert(Math.Clamp(index + change, 0, actionList.Count), action);
            }
    }
}
