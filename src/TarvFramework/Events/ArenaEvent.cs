using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Base class of the events that run when a battle starts, ends or changes its phase. By default, the actors are the fighting members
/// of the player's group (index 0), their allies (1), their enemies (2) and the camera (3).
/// </summary>
public abstract class ArenaEvent : BaseEvent
{
    /// <summary>Whether the event pauses all move AIs in the game while it runs.</summary>
    public bool blockMoveAI;

    /// <summary>
    /// Whether the event pauses the move AIs of its actors while it runs; used only if <see cref="blockMoveAI"/> is false.
    /// </summary>
    public bool blockActorMoveAI;

    /// <summary>Whether keys that start actions are blocked while the event runs.</summary>
    public bool blockControlMaps;

    public bool blockPlayer;
    public bool blockCamera;

    /// <summary>Whether the event unblocks the player and the camera when it ends, in case its steps have left them blocked.</summary>
    public bool clearBlocks;
    public bool mainCamera = true;

    /// <summary>Whether <see cref="cameraName"/> is a tag instead of a name; used only if <see cref="mainCamera"/> is false.</summary>
    public bool cameraTag;

    /// <summary>The name or tag of the camera that the event moves; used only if <see cref="mainCamera"/> is false.</summary>
    public string cameraName = "";

    private readonly EventBlocks blocks;

    protected ArenaEvent() => blocks = new(this);

    public override void StartEvent(IEventStarter? starter, object? startingObject)
    {
        if (!Begin(starter))
            return;
        blocks.Raise(EventBlock.Events | (blockMoveAI ? EventBlock.MoveAI : 0) | (blockControlMaps ? EventBlock.ControlMaps : 0)
            | (blockPlayer ? EventBlock.Player : 0) | (blockCamera ? EventBlock.Camera : 0));
        if (!blockMoveAI && blockActorMoveAI)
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
        if (destroyPrefabs)
            DestroyPrefabs();
        WhenEnding();
        blocks.GiveBack();
        if (clearBlocks)
            ClearBlocks();
        TellStarterAndLeave();
    }

    /// <summary>Called when the event ends, before it releases what it has blocked.</summary>
    protected virtual void WhenEnding() { }

    public override Transform? GetCamera() => GetCamera(mainCamera, cameraTag, cameraName);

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
