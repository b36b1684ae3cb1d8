using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>Everything that has to be notified when the battle in an arena is over, usually the event that has started it.</summary>
internal sealed class BattleStarters
{
    private readonly List<Waiting> waiting = [];

    /// <param name="LoweredBlock">Whether the starter is an event that blocks the player's controls,
    /// and has unblocked them for the battle.</param>
    private record struct Waiting(IEventStarter? Starter, bool LoweredBlock);

    /// <summary>
    /// The events that continue after the battle. If another event has called one of them, the list contains the caller, which ends last.
    /// </summary>
    public List<BaseEvent> Events => [.. waiting.Select(static one => one.Starter).OfType<BaseEvent>().Select(static one => one.Outermost)];

    public void Add(IEventStarter? starter) => waiting.Add(new(starter, LoweredBlock: false));

    /// <summary>Lets all starters wait for the end of another battle instead.</summary>
    public void HandOn(BattleStarters next) => next.waiting.AddRange(Take());

    /// <summary>Unblocks the player's controls for the battle if one of the events blocks them.</summary>
    public void LowerEventBlocks()
    {
        for (var i = 0; i < waiting.Count; i++)
            if (waiting[i] is { Starter: GameEvent { blockingEvent: true }, LoweredBlock: false })
            {
                waiting[i] = waiting[i] with { LoweredBlock = true };
                Tarv.Control.SetEventBlock(-1);
            }
    }

    public void OnSceneLoaded()
    {
        // Goes through a copy of the list, since an event that continues now can begin or end battles, which changes the list.
        foreach (var (starter, _) in waiting.ToArray())
            starter.Alive()?.OnSceneLoaded();
    }

    /// <summary>Notifies the starters that the battle is over. They may immediately start another one in the same arena.</summary>
    public void Tell()
    {
        foreach (var one in Take())
        {
            RestoreEventBlock(one);
            one.Starter.Alive()?.EventEnded();
        }
    }

    /// <summary>
    /// Notifies the starters when the player has arrived in the next scene. If they continued while the old scene is being destroyed, they
    /// could save a game without a player, or begin a battle that never ends.
    /// </summary>
    public void TellInNextScene()
    {
        var told = Take();
        Array.ForEach(told, RestoreEventBlock);
        Tarv.StartRoutine(Tell(told));

        static IEnumerator<Wait> Tell(Waiting[] told)
        {
            var game = Tarv.GameNumber;
            while (Tarv.Control.ChangingScene)
                yield return Wait.Frame;
            if (game != Tarv.GameNumber)
                yield break;
            foreach (var (starter, _) in told)
                starter.Alive()?.EventEnded();
        }
    }

    private Waiting[] Take()
    {
        Waiting[] taken = [.. waiting];
        waiting.Clear();
        return taken;
    }

    /// <summary>Blocks the controls again, but only if the event continues. An event that has ended would never unblock them.</summary>
    private static void RestoreEventBlock(Waiting one)
    {
        if (one is { LoweredBlock: true, Starter: GameEvent { Executing: true } })
            Tarv.Control.SetEventBlock(1);
    }
}
