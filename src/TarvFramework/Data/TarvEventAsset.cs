using System;
using System.Collections.Generic;
using Halden;
using TarvFramework.Events.Steps;

namespace TarvFramework;

/// <summary>An event graph in a file of its own. The six kinds exist so that a field can accept only one of them.</summary>
public abstract class TarvEventAsset : DataAsset
{
    [Stored] private string time = "";
    [Stored] private string version = "";
    [Stored] private TarvDataFile? data;

    public string Version { get => version; set => version = value; }

    /// <summary>When an editor last saved the graph.</summary>
    public string SaveTime { get => time; set => time = value; }

    /// <summary>Never none: an asset without a graph answers a new, empty file.</summary>
    public TarvDataFile GetData() => data ?? new TarvDataFile("", false);

    /// <summary>Takes an event that was made in code, as its file would hold it.</summary>
    public void SetData(BaseEvent made) => SetData(made.GetData().GetDataFile("event", false));

    public void SetData(TarvDataFile file)
    {
        data = file;
        settings = null;
        idle.Clear();
    }

    /// <summary>Gives an event its steps and settings, for as many runs as it likes.</summary>
    public void Fill(BaseEvent target) => target.SetData(GetData().ToDataObject());

    /// <summary>What the event has beside its steps.</summary>
    private DataObject? settings;

    /// <summary>The steps of events that have ended.</summary>
    private readonly Stack<BaseEventStep[]> idle = [];

    /// <summary>
    /// The same for an event that runs only once. Its steps are most of the work, and keep nothing from one run to the next:
    /// they come from an event that has ended, if there is one, and all else is new.
    /// </summary>
    public void Lend(BaseEvent target)
    {
        target.Lender = this;
        if (!idle.TryPop(out var steps))
        {
            Fill(target);
            return;
        }
        target.SetData(settings ??= GetData().ToDataObject().Without(nameof(BaseEvent.step)));
        target.step = steps;
    }

    internal void TakeBack(BaseEventStep[] steps)
    {
        // An event whose steps have gaps reads its data anew, and can say what is missing.
        if (Array.IndexOf(steps, null) < 0)
            idle.Push(steps);
    }
}

/// <summary>Interactions, global events, menu screens, quest tasks, equipment, factions, zones and other general events.</summary>
public sealed class TarvGameEvent : TarvEventAsset;

/// <summary>What is seen and heard while a battle action runs.</summary>
public sealed class TarvBattleEvent : TarvEventAsset;

public sealed class TarvBattleStartEvent : TarvEventAsset;

/// <summary>Victory, escape, defeat and leaving the battle arena.</summary>
public sealed class TarvBattleEndEvent : TarvEventAsset;

/// <summary>The start and the end of a faction's phase.</summary>
public sealed class TarvPhaseChangeEvent : TarvEventAsset;

/// <summary>Moving display texts and the idle behaviour of the move AI.</summary>
public sealed class TarvMoveEvent : TarvEventAsset;
