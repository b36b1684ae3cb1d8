using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Base class of the events that run when a battle starts, ends or changes its phase. By default, the actors are the fighting members
/// of the player's group (index 0), their allies (1), their enemies (2) and the camera (3).
/// </summary>
public abstract class ArenaEvent : BaseEvent
{
    private readonly EventBlocks blocks;

    protected ArenaEvent() => blocks = new(this);

    /// <summary>
    /// Everything that the event blocks while it runs. This always includes other events
    /// (<see cref="EventBlock.Events"/>). The rest depends on the event's settings.
    /// </summary>
    private protected abstract EventBlock Blocks { get; }

    /// <summary>Whether the event stops the move AIs of all actors while it runs.</summary>
    protected abstract bool StopsActors { get; }

    /// <summary>Whether the event unblocks the player and the camera when it ends, if its steps have left them blocked.</summary>
    protected abstract bool ClearsBlocks { get; }

    /// <summary>Whether the event, when it ends, destroys the objects that its steps have spawned.</summary>
    protected abstract bool DestroysPrefabs { get; }

    private protected static EventBlock ChooseBlocks(bool moveAI, bool controlMaps, bool player, bool camera) => EventBlock.Events
        | (moveAI ? EventBlock.MoveAI : 0) | (controlMaps ? EventBlock.ControlMaps : 0)
        | (player ? EventBlock.Player : 0) | (camera ? EventBlock.Camera : 0);

    public override void StartEvent(IEventStarter? starter, object? startingObject)
    {
        if (!Begin(starter))
            return;
        blocks.Raise(Blocks);
        if (StopsActors)
            blocks.StopActors(3);
        WhenStarting();
        StartEvent();
    }

    /// <summary>Called when the event starts, before its first step.</summary>
    protected virtual void WhenStarting() { }

    public override void EndEvent()
    {
        if (!Finish())
            return;
        if (DestroysPrefabs)
            DestroyPrefabs();
        WhenEnding();
        blocks.GiveBack();
        if (ClearsBlocks)
            ClearBlocks();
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
