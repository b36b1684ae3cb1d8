using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The parts of the game that an event can block while it runs.</summary>
[Flags]
internal enum EventBlock { None = 0, Events = 1, MoveAI = 2, ControlMaps = 4, Player = 8, Camera = 16 }

/// <summary>
/// Blocks parts of the game for an event when it starts, for example the player's controls, and
/// releases the same parts when the event ends.
/// </summary>
internal sealed class EventBlocks(BaseEvent owner)
{
    private EventBlock raised, paused;
    private int stoppedActors;

    /// <summary>The move AIs that the event has stopped. They are stored here because steps can replace the event's actors.</summary>
    private readonly List<MoveAIComponent> stopped = [];

    public bool AreRaised => raised != EventBlock.None || stopped.Count > 0;

    public void Raise(EventBlock blocks)
    {
        raised = blocks;
        Change(1);
    }

    /// <summary>Releases some of the blocks until <see cref="Resume"/> is called or the event ends.</summary>
    public void Pause(EventBlock blocks)
    {
        blocks &= raised;
        Change(blocks, -1);
        raised &= ~blocks;
        paused |= blocks;
    }

    public void Resume()
    {
        Change(paused, 1);
        raised |= paused;
        paused = EventBlock.None;
    }

    /// <summary>Stops the move AIs of the event's first actors until the event ends.</summary>
    /// <param name="count">How many actors to stop, beginning with actor 0.</param>
    public void StopActors(int count)
    {
        stoppedActors = count;
        SetActorsBlocked(true);
    }

    public void GiveBack()
    {
        Change(-1);
        raised = paused = EventBlock.None;
        SetActorsBlocked(false);
        // A step may have replaced an actor. The original actor was stopped at the start, and also has to move again.
        foreach (var mover in stopped)
            mover.Block(false);
        stopped.Clear();
        stoppedActors = 0;
    }

    private void SetActorsBlocked(bool blocked)
    {
        for (var index = 0; index < stoppedActors; index++)
            foreach (var actor in owner.GetActorObject(index))
                if (actor.IsAlive() && actor.InChildren<MoveAIComponent>() is { } mover)
                {
                    mover.blocked = blocked;
                    if (blocked)
                        stopped.Add(mover);
                }
    }

    private void Change(int add) => Change(raised, add);

    public static void Change(EventBlock blocks, int add)
    {
        var control = Tarv.Control;
        if (blocks.HasFlag(EventBlock.Events))
            control.SetEventBlock(add);
        if (blocks.HasFlag(EventBlock.MoveAI))
            control.SetBlockMoveAI(add);
        if (blocks.HasFlag(EventBlock.ControlMaps))
            control.SetBlockControlMaps(add);
        if (blocks.HasFlag(EventBlock.Player))
            control.SetBlockPlayer(add);
        if (blocks.HasFlag(EventBlock.Camera))
            control.SetBlockCamera(add);
    }
}

/// <summary>Where a camera is and what it sees.</summary>
internal readonly record struct CameraPlace(Transform? Parent, Vector3 Position, Quaternion Rotation, float FieldOfView);

/// <summary>
/// Everything that the steps of an event have blocked and not yet released. All of it is released if the event is cancelled. At a normal
/// end, the event's settings can release the player and the camera; everything else stays blocked.
/// </summary>
internal sealed class StepBlocks
{
    private readonly List<(object Blocked, Action Release)> held = [];

    public bool AreRaised => held.Count > 0;

    public void Count(EventBlock blocks, int add)
    {
        EventBlocks.Change(blocks, add);
        for (; add > 0; add--)
            held.Add((blocks, () => EventBlocks.Change(blocks, -1)));
        for (; add < 0; add++)
            Forget(blocks);
    }

    /// <param name="wasBlocked">Whether something else had already blocked the thing. If so, it stays
    /// blocked even if this event is cancelled.</param>
    public void Switch<T>(T thing, bool wasBlocked, bool block, Action<T, bool> set) where T : class
    {
        set(thing, block);
        if (!block)
            Forget(thing);
        else if (!wasBlocked)
            held.Add((thing, () => set(thing, false)));
    }

    /// <summary>Remembers a change that <paramref name="release"/> undoes.</summary>
    public void Hold(object changed, Action release) => held.Add((changed, release));

    public bool Contains(object changed) => held.Exists(one => one.Blocked.Equals(changed));

    /// <summary>Forgets the latest change of the given thing, because a step has undone it.</summary>
    public void Forget(object blocked)
    {
        var last = held.FindLastIndex(one => one.Blocked.Equals(blocked));
        if (last >= 0)
            held.RemoveAt(last);
    }

    public void Forget() => held.Clear();

    public void HandOver(StepBlocks caller)
    {
        caller.held.AddRange(held);
        held.Clear();
    }

    public void GiveBack()
    {
        // Releasing something can cause new blocks, which would change the list during the loop. So the loop uses a copy.
        (object, Action Release)[] all = [.. held];
        held.Clear();
        foreach (var (_, release) in all)
            release();
    }
}
