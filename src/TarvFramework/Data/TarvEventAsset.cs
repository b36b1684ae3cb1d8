using System;
using System.Collections.Generic;
using Halden;
using TarvFramework.Events.Steps;

namespace TarvFramework;

/// <summary>An event graph in its own file. There are six subclasses, so that a field can accept only one kind of event.</summary>
public abstract class TarvEventAsset : DataAsset
{
    [Stored] private string time = "";
    [Stored] private string version = "";
    [Stored] private TarvDataFile? data;

    public string Version { get => version; set => version = value; }

    /// <summary>The time when an editor last saved the graph.</summary>
    public string SaveTime { get => time; set => time = value; }

    /// <summary>Returns the file with the graph, or a new, empty one if there is no graph.</summary>
    public TarvDataFile GetData() => data ?? new TarvDataFile("", false);

    /// <summary>Stores an event that was created in code, in the same form as in a file.</summary>
    public void SetData(BaseEvent made) => SetData(made.GetData().GetDataFile("event", false));

    public void SetData(TarvDataFile file)
    {
        data = file;
        settings = null;
        idle.Clear();
    }

    /// <summary>Gives an event its steps and settings. The event can then run any number of times.</summary>
    public void Fill(BaseEvent target) => target.SetData(GetData().ToDataObject());

    /// <summary>The event's data without its steps; null until it is needed.</summary>
    private DataObject? settings;

    /// <summary>The steps of events that have ended. The next events use them again.</summary>
    private readonly Stack<BaseEventStep[]> idle = [];

    /// <summary>
    /// Gives steps and settings to an event that runs only once. Creating steps takes most of the time, so the steps of an event that has
    /// ended are used again, if there are any. This is safe, since steps keep nothing from one run to the next. Everything else is new.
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
        // If steps are missing, the next event has to read the data again, so that it can report what is missing.
        if (Array.IndexOf(steps, null) < 0)
            idle.Push(steps);
    }
}

/// <summary>
/// An event for interactions, global events, menu screens, quest tasks, equipment, factions, zones and other general purposes.
/// </summary>
public sealed class TarvGameEvent : TarvEventAsset;

/// <summary>Shows a battle action, with its animations and sounds.</summary>
public sealed class TarvBattleEvent : TarvEventAsset;

public sealed class TarvBattleStartEvent : TarvEventAsset;

/// <summary>Runs at a victory, an escape or a defeat, and when the player leaves the battle arena.</summary>
public sealed class TarvBattleEndEvent : TarvEventAsset;

/// <summary>Runs when a faction's phase begins or ends.</summary>
public sealed class TarvPhaseChangeEvent : TarvEventAsset;

/// <summary>An event that moves texts in the scene, or combatants whose move AI is idle.</summary>
public sealed class TarvMoveEvent : TarvEventAsset;
