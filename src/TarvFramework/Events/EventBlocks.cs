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

    private void Change(int add)
    {
        var control = Tarv.Control;
        if (raised.HasFlag(EventBlock.Events))
            control.SetEventBlock(add);
        if (raised.HasFlag(EventBlock.MoveAI))
            control.SetBlockMoveAI(add);
        if (raised.HasFlag(EventBlock.ControlMaps))
            control.SetBlockControlMaps(add);
        if (raised.HasFlag(EventBlock.Player))
            control.SetBlockPlayer(add, true);
        if (raised.HasFlag(EventBlock.Camera))
            control.SetBlockCamera(add, true);
    }
}
