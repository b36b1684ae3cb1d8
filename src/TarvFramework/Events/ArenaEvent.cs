using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Base class of the events that run when a battle starts, ends or changes its phase. By default, the actors are the fighting members
/// of the player's group (index 0), their allies (1), their enemies (2) and the camera (3).
/// </summary>
public abstract class ArenaEvent : StagedEvent
{
    public bool blockPlayer;
    public bool blockCamera;

    public override void StartEvent(IEventStarter? starter, object? startingObject)
    {
        if (!Begin(starter))
            return;
        Block(EventBlock.Events | (blockPlayer ? EventBlock.Player : 0) | (blockCamera ? EventBlock.Camera : 0), actors: 3);
        WhenStarting();
        StartEvent();
    }

    /// <summary>Called when the event starts, before its first step.</summary>
    protected virtual void WhenStarting() { }

    public override void EndEvent()
    {
        if (!Finish())
            return;
        if (destroyPrefabs)
            DestroyPrefabs();
        WhenEnding();
        Unblock();
        TellStarterAndLeave();
    }

    /// <summary>Called when the event ends, before it releases what it has blocked.</summary>
    protected virtual void WhenEnding() { }

    public override List<Combatant> GetActorCombatant(int index) => index switch
    {
        0 => [.. Tarv.Game.ActiveGroup.GetBattle()],
        1 => GetOthers(Consider.No),
        2 => GetOthers(Consider.Yes),
        _ => [],
    };

    private static List<Combatant> GetOthers(Consider isEnemy) =>
        Tarv.Game.Combatants.Get(Tarv.Game.ActiveGroup.Leader, addPlayerGroup: false, isEnemy: isEnemy, inBattle: Consider.Yes);

    public override List<WorldObject> GetActorObject(int index) =>
        index == 3 ? ListOf(GetCamera().Alive()?.WorldObject) : GetObjects(GetActorCombatant(index));

    public override List<WorldObject> GetWaypoint(int index) =>
        index == 3 ? [Tarv.Battle.GetArenaCenter()] : GetSpots(GetActorCombatant(index));
}
