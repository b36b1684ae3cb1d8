using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// An event that shows a battle action. Its steps refer to these actors by number: the action's user (0) and targets (1), the camera (2),
/// the user's group (3), the targets' groups (4), all fighters on the user's side (5), their enemies (6), and both sides together (7).
/// </summary>
public class BattleEvent : StagedEvent
{
    /// <summary>
    /// Whether the event forgets the objects that earlier events of the same action have found. Otherwise its steps can use them.
    /// </summary>
    public bool clearFoundObjects;

    /// <summary>Whether the camera returns, at the end of the event, to where it was when the event started.</summary>
    public bool resetCam;

    /// <summary>Whether the fighters of both sides turn towards each other at the end of the event.</summary>
    public bool resetLook;

    /// <summary>
    /// Whether the action takes effect at the end of the event. It doesn't if a step has already
    /// calculated the effect, or if the event was stopped.
    /// </summary>
    public bool calcNeeded;

    /// <summary>Whether the automatic damage dealers of the action's user, such as a blade, are switched on while the event runs.</summary>
    public bool autoDamageDealers = true;

    /// <summary>
    /// Whether the event has a chance to move the camera even if the battle camera forbids it.
    /// <see cref="noBlockChance"/> sets this chance.
    /// </summary>
    public bool ignoreCamBlock;

    /// <summary>
    /// The chance that the event can move the camera although the battle camera forbids it, in percent.
    /// Used only if <see cref="ignoreCamBlock"/> is true.
    /// </summary>
    public float noBlockChance = 100;

    /// <summary>Whether the settings of the battle camera forbid this event to move the camera.</summary>
    private bool isCameraBlocked;

    /// <summary>The action that this event is showing; null if a game event has called the event.</summary>
    public BaseAction? Action { get; set; }

    /// <summary>
    /// The action whose battle event is running a step at this moment; null if there is none. Steps of
    /// events that the battle event has called also count.
    /// </summary>
    internal static BaseAction? RunningAction
    {
        get
        {
            var running = Tarv.Core.RunningEvent;
            while (running is not (null or BattleEvent { Action: not null }))
                running = running.Starter as BaseEvent;
            return (running as BattleEvent)?.Action;
        }
    }

    private static BattleCamera BattleCamera => Tarv.BattleSettings.camera;

    public override void StartEvent(IEventStarter? starter, object? startingObject)
    {
        if (!Begin(starter))
            return;
        Action = starter as BaseAction ?? (starter as BattleEvent)?.Action;
        Block(EventBlock.None, actors: 3);
        isCameraBlocked = BattleCamera.IsBlockEvents && !(ignoreCamBlock && Tarv.GameSettings.CheckRandom(noBlockChance));
        if (!isCameraBlocked)
            BattleCamera.BlockedByAnimation(true);
        if (autoDamageDealers)
            Action?.AutoActivateUserDamageDealers(true);
        if (clearFoundObjects)
            FoundObjects.Clear();
        StartEvent();
    }

    protected override void BeforeStep()
    {
        if (Action?.User is { Dead: true })
            StopEvent();
    }

    /// <summary>Stops the event. Does nothing if the event shows a death, which can't be interrupted.</summary>
    public override void StopEvent()
    {
        if (Action is DeathAction)
            return;
        // An interruption prevents the action's effect, unless a step has already calculated it.
        calcNeeded = false;
        base.StopEvent();
    }

    public override void EndEvent()
    {
        var isInterrupted = Stopping;
        if (!Finish())
            return;
        // If the calculation of the action's effect fails, the event must still release its blocks and notify the action.
        Safely.Run(StarterObject, this, static ending => ending.Settle());
        Unblock();
        if (!isCameraBlocked)
        {
            // The steps that would have returned the camera were skipped.
            if (resetCam || isInterrupted && HasMovedCamera)
                ResetCameraPosition();
            BattleCamera.BlockedByAnimation(false);
        }
        if (resetLook && Action != null)
            Tarv.Battle.SetLooks(Action.User);
        if (destroyPrefabs)
            DestroyPrefabs();
        Action = null;
        TellStarterAndLeave();
    }

    private void Settle()
    {
        if (autoDamageDealers)
            Action?.AutoActivateUserDamageDealers(false);
        if (calcNeeded && Action is { target: { } targets } && Action.HasTargets())
            Action.Calculate(targets, 1, animate: true);
    }

    internal override bool ReturnsCamera => resetCam || base.ReturnsCamera;

    /// <summary>
    /// Whether the event's steps can move the camera. If several actions run at the same time, only the latest one can do so.
    /// </summary>
    public override bool PerformCamera =>
        !isCameraBlocked && (Action == null || !Tarv.Battle.IsDynamicCombat || Tarv.Battle.Actions.IsLatestActive(Action));

    #region Actors

    public override List<Combatant> GetActorCombatant(int index)
    {
        if (Action is not { } action)
            return [];
        var user = action.User;
        return index switch
        {
            0 => user == null ? [] : [user],
            1 => action.target == null ? [] : [.. action.target],
            3 => user == null ? [] : [.. user.Group.GetBattle()],
            4 => GetTargetGroups(action),
            5 => GetFighting(user, true, Consider.No),
            // These enemies intentionally never include members of the player's group, even if the user fights against them.
            6 => GetFighting(user, false, Consider.Yes),
            7 => GetFighting(user, true, Consider.Ignore),
            _ => [],
        };
    }

    /// <summary>Returns the fighting members of all targets' groups, each member only once.</summary>
    private static List<Combatant> GetTargetGroups(BaseAction action)
    {
        List<Combatant> members = [];
        foreach (var target in action.target ?? [])
            target.Group.GetBattle(members);
        return members;
    }

    private static List<Combatant> GetFighting(Combatant? user, bool addPlayerGroup, Consider isEnemy) =>
        Tarv.Game.Combatants.Get(user, addPlayerGroup, Range.Battle, isEnemy, inBattle: Consider.Yes);

    public override List<WorldObject> GetActorObject(int index)
    {
        if (index == 2)
            return ListOf(GetCamera().Alive()?.WorldObject);
        var objects = GetObjects(GetActorCombatant(index));
        if (index == 1 && Action is { rayTargetSet: true } action)
            objects.Insert(0, GetRayObject(action));
        return objects;
    }

    /// <summary>
    /// Returns the object at the point at which the action aims. If there is none, creates one, which the action destroys when it ends.
    /// </summary>
    private static WorldObject GetRayObject(BaseAction action)
    {
        if (!action.rayObject.IsAlive())
        {
            action.rayObject = World.Current.Add("_TargetPosition");
            action.rayObject.Transform.Position = action.rayPoint;
            action.rayObjectCreated = true;
        }
        return action.rayObject;
    }

    public override List<WorldObject> GetWaypoint(int index) => index switch
    {
        0 => ListOf(Action?.User?.BattleSpot),
        1 => ListOf(Tarv.Battle.GetGroupCenter(GetActorCombatant(1))),
        2 => [Tarv.Battle.GetArenaCenter()],
        3 => GetSpots(GetActorCombatant(1)),
        4 => ListOf(Tarv.Battle.GetGroupBaseCenter(GetActorCombatant(1))),
        _ => [],
    };

    #endregion

    public WorldObject? GetPrefab(int index) => Slot(prefab, index)?.prefab;

    /// <summary>
    /// Replaces each template of the event with the new template at the same index, even if the new one is empty. If there are fewer
    /// new templates than old ones, the remaining old ones stay.
    /// </summary>
    public void SetPrefabs(EventPrefab[] newPrefabs)
    {
        for (var i = 0; i < Math.Min(prefab.Length, newPrefabs.Length); i++)
            prefab[i].SetPrefab(newPrefabs[i].GetPrefab());
    }

    /// <summary>
    /// Replaces each of the event's sounds with the new sound at the same index, even if the new one is empty. If there are
    /// fewer new sounds than old ones, the remaining old ones stay.
    /// </summary>
    public void SetAudioClips(EventAudio[] newAudioClip) =>
        Array.Copy(newAudioClip, audioClip, Math.Min(audioClip.Length, newAudioClip.Length));
}
