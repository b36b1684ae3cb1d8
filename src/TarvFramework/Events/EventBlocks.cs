using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>What an event can take from the player and the AIs while it runs.</summary>
[Flags]
internal enum EventBlock { None = 0, Events = 1, MoveAI = 2, ControlMaps = 4, Player = 8, Camera = 16 }

/// <summary>The blocks that an event raises at its start. At its end it gives back exactly these.</summary>
internal sealed class EventBlocks(BaseEvent owner)
{
    private EventBlock raised;
    private int stoppedActors;

    /// <summary>Those who were actors at the start.</summary>
    private readonly List<MoveAIComponent> stopped = [];

    public bool AreRaised => raised != EventBlock.None || stopped.Count > 0;

    public void Raise(EventBlock blocks)
    {
        raised = blocks;
        Change(1);
    }

    /// <summary>Stops the actors that move by themselves.</summary>
    /// <param name="count">Of the event's first actors.</param>
    public void StopActors(int count)
    {
        stoppedActors = count;
        SetActorsBlocked(true);
    }

    public void GiveBack()
    {
        Change(-1);
        raised = EventBlock.None;
        SetActorsBlocked(false);
        // Steps may have changed who the actors are: those of the start must walk again as well.
        foreach (var mover in stopped)
            if (mover.IsAlive())
                mover.blocked = false;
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

/// <summary>
/// What an event's steps, and those of the events that it called, have blocked and not released. It outlives the event's
/// ordinary end; an event that is broken off gives it back.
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

    /// <param name="wasBlocked">Somebody else's block isn't this event's to give back.</param>
    public void Switch<T>(T thing, bool wasBlocked, bool block, Action<T, bool> set) where T : class
    {
        set(thing, block);
        if (!block)
            Forget(thing);
        else if (!wasBlocked)
            held.Add((thing, () => set(thing, false)));
    }

    private void Forget(object blocked)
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
        // A release can tell somebody who blocks anew.
        (object, Action Release)[] all = [.. held];
        held.Clear();
        foreach (var (_, release) in all)
            release();
    }
}
