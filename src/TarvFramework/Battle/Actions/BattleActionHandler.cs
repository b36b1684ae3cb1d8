using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>
/// The queue of battle actions: keeps them until the battle system asks for the next, and ticks those that run. Outside
/// battles it performs them at once. Actions come and go while the lists are walked, so all walks go by index.
/// </summary>
public class BattleActionHandler
{
    private readonly List<BaseAction> actionList = [];
    private readonly List<BaseAction> activeActions = [];

    /// <summary>Active too, but beside everything else: the battle systems never hear of them.</summary>
    private readonly List<BaseAction> specialActions = [];
    private readonly List<BaseAction> castingActions = [];

    private static bool IsSpecial(BaseAction? action) =>
        action is JoinBattleAction || action is DeathAction { Natural: true } && Tarv.Battle.DeathImmediately;

    private static bool CanChange => Tarv.Battle is { System: not null, BattleEnd: false };

    /// <param name="action">None tells the battle system that no action came.</param>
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

    /// <summary>Puts an action in front of all others.</summary>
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
        // Asking begins a cast, which performs the action itself when it is complete.
        if (!action.IsCastingAbility())
            action.PerformAction();
    }

    /// <summary>Takes out the first action that may be performed now. The others keep their places.</summary>
    public BaseAction? NextPerformable()
    {
        for (var i = 0; i < actionList.Count; i++)
        {
            var action = actionList[i];
            if (action.User is not { } user)
                continue;
            if (user.CheckDeath())
                // A death changes the queue, and its own action may be the next.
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
        // A decided battle only waits for what runs, for deaths and for arrivals.
        && (!Tarv.Battle.WaitForLastAction || action.IsType(ActionType.Death) || action.IsType(ActionType.Join))
        && (action.IsType(ActionType.Death) || action.StrikesBack
            || user.Actions.AllowPerformingAction(action.autoAttackFlag));

    private static bool IsInReach(BaseAction action) => Tarv.Battle.Grid.IsAlive() || !action.moveToTarget && action.InRange();

    /// <summary>For an action whose casting is complete.</summary>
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
        // Whether it is special can have changed with the battle system.
        if (!specialActions.Remove(action) && activeActions.Remove(action) && activeActions.Count == 0
            && !Tarv.BattleSettings.camera.IsNone)
            Tarv.BattleSettings.camera.SetLatestUser(null, null);
        var cursor = Tarv.Control.Cursor;
        cursor.RemoveInAction(action);
        // One cursor stands for all actions of a side.
        foreach (var other in activeActions)
            cursor.ShowInAction(other);
        foreach (var other in specialActions)
            cursor.ShowInAction(other);
    }

    /// <summary>The player controls another member.</summary>
    internal void FollowPlayer()
    {
        foreach (var action in activeActions)
            action.FollowPlayer();
    }

    public void AddCasting(BaseAction action) => castingActions.Add(action);

    public void RemoveCasting(BaseAction action) => castingActions.Remove(action);

    /// <summary>Every frame, in battles and outside, unless the game is paused.</summary>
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

    /// <summary>Forgets all actions; <see cref="ClearStack"/> only those that wait.</summary>
    public void Clear()
    {
        ClearStack();
        activeActions.Clear();
        specialActions.Clear();
        castingActions.Clear();
    }

    /// <summary>
    /// A battle begins: what waits is dropped, and what runs is stopped and comes to its end without the new system
    /// hearing of it. Nor is a cast waited for that somebody began outside, and may never end.
    /// </summary>
    public void BattleStarts()
    {
        ClearStack();
        castingActions.Clear();
        foreach (var action in activeActions)
            action.notifiedFinished = true;
        StopActiveActions();
    }

    /// <summary>Drops what waits. In a running battle deaths stay, and whose choice is dropped can choose again.</summary>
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

    /// <param name="user">None for everybody.</param>
    public void StopActiveActions(Combatant? user)
    {
        // A stopped action can end at once, and others with it.
        foreach (var action in activeActions.ToArray())
            if ((user == null || action.User == user) && activeActions.Contains(action))
                action.StopAction();
    }

    /// <summary>The game to which they belong is over, and with it whatever they wait for.</summary>
    public void BreakOff()
    {
        foreach (var action in (BaseAction[])[.. specialActions, .. activeActions])
            Guard.Run(null, action, static action => action.BreakOff());
        Clear();
    }

    public bool Has() => actionList.Count > 0;

    /// <summary>Special ones don't count.</summary>
    public bool HasActive() => activeActions.Count > 0;

    /// <summary>An action runs of whose end the battle system will hear.</summary>
    public bool HasReporting()
    {
        foreach (var action in activeActions)
            if (action is { notifiedFinished: false, finishedCallback: null })
                return true;
        return false;
    }

    /// <summary>The action's user also performs another one, as the one that this is part of.</summary>
    public bool IsPerformingOther(BaseAction action) => IsPerformingOther(activeActions, action) || IsPerformingOther(specialActions, action);

    private static bool IsPerformingOther(List<BaseAction> actions, BaseAction action)
    {
        foreach (var other in actions)
            if (other != action && other.User == action.User)
                return true;
        return false;
    }

    public bool HasCasting() => castingActions.Count > 0;

    public bool IsCasting(BaseAction action) => castingActions.Contains(action);

    /// <summary>Only what runs, and deaths and arrivals that wait, hold a battle's end.</summary>
    public bool CanEndBattle() =>
        specialActions.Count == 0 && activeActions.Count == 0 && !Contains(ActionType.Death) && !Contains(ActionType.Join);

    /// <summary>Somebody has fallen, and his death has not taken effect yet.</summary>
    public bool HasDeaths => GetDeaths().Count > 0;

    /// <summary>His death is still to take effect. Who is revived meanwhile and falls again dies one death.</summary>
    public bool IsFalling(Combatant combatant) => GetDeaths().Exists(death => death.User == combatant);

    private List<DeathAction> GetDeaths() =>
        [.. actionList.Concat(specialActions).Concat(activeActions).OfType<DeathAction>().Where(static death => death.IsPending)];

    public void LetDeadFall()
    {
        foreach (var death in GetDeaths())
            death.TakeEffect();
    }

    public bool Contains(ActionType type)
    {
        foreach (var action in actionList)
            if (action.IsType(type))
                return true;
        return false;
    }

    public bool IsLatestActive(BaseAction action) => activeActions.Count > 0 && activeActions[^1] == action;

    /// <summary>Drops what the combatant has chosen; its counter attacks and its death stay.</summary>
    public void RemoveFromUser(Combatant combatant)
    {
        if (!CanChange)
            return;
        for (var i = actionList.Count - 1; i >= 0; i--)
            if (actionList[i].User == combatant && IsChosen(actionList[i]))
                RemoveAt(i);
        combatant.Actions.Removed();
    }

    // After so many seconds in which nobody else acts, a choice is dropped whose target is out of reach; the second time is
    // for who walks there.
    private const float LongestWait = 1, LongestWalk = 10;

    /// <summary>Drops what was chosen by those who have had their time to reach their targets.</summary>
    /// <param name="seconds">Since the last call.</param>
    public void RemoveOutOfReach(float seconds)
    {
        for (var i = actionList.Count - 1; i >= 0; i--)
        {
            var action = actionList[i];
            if (action.User is not { } user || !IsChosen(action) || IsInReach(action)
                || (action.waited += seconds) <= (action.moveToTarget ? LongestWalk : LongestWait))
                continue;
            // With one choice all others of its user go, too.
            RemoveFromUser(user);
            i = Math.Min(i, actionList.Count);
        }
    }

    private static bool IsChosen(BaseAction action) => !action.StrikesBack && !action.IsType(ActionType.Death);

    /// <summary>Drops what still waits for a target to come near, since the combatant's AI chooses anew.</summary>
    public void ReplaceWaiting(Combatant combatant)
    {
        for (var i = actionList.Count - 1; i >= 0; i--)
            if (actionList[i].User == combatant && IsChosen(actionList[i]) && !actionList[i].autoAttackFlag)
                RemoveAt(i);
    }

    /// <summary>An action that loses its last target looks for new ones when it is performed; a counter attack is dropped.</summary>
    /// <param name="except">It runs, and goes on with him.</param>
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

    /// <summary>Who has left the battle hits nobody any more. What led him out of it goes on.</summary>
    public void StopAttacks(Combatant user)
    {
        // A stopped one can end at once.
        foreach (var action in activeActions.ToArray())
            if (action.User == user && action is TargetedAction)
                action.StopAction();
        for (var i = actionList.Count - 1; i >= 0; i--)
            if (actionList[i].User == user && actionList[i].StrikesBack)
                RemoveAt(i);
    }

    /// <summary>What the combatant does already goes on, but hits only those at whom he can still aim. New friends don't strike back at each other.</summary>
    /// <param name="except">Goes on with its targets.</param>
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

    /// <summary>What was chosen against new friends finds other targets, and what runs already hits none of them.</summary>
    internal void MadePeace(int factionID, int factionID2)
    {
        foreach (var user in Tarv.Game.Combatants.GetAll())
        {
            var faction = user.Group.FactionID;
            if (!user.Battle.InBattle || faction != factionID && faction != factionID2)
                continue;
            var friends = faction == factionID ? factionID2 : factionID;
            // A spell that makes peace may still have to do something to those whom it has calmed.
            ChangeSides(user, except: BattleEvent.RunningAction);
            user.Actions.Spare(friends);
            foreach (var action in actionList)
                if (action.User == user && action is TargetedAction)
                    action.Spare(friends);
        }
    }

    /// <summary>Moves the combatant's actions by so many places.</summary>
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
