using System;
using System.Collections.Generic;
using Halden;
using TarvFramework.Events.Steps;

namespace TarvFramework;

/// <summary>
/// The steps and settings of an event, in their own file. Each subclass is for one kind of
/// event, so that a field can accept only that kind.
/// </summary>
public abstract class TarvEventAsset : DataAsset
{
    [Stored] private string time = "";
    [Stored] private string version = "";
    [Stored] private TarvDataFile? data;

    public string Version { get => version; set => version = value; }

    /// <summary>The time when an editor last saved the event.</summary>
    public string SaveTime { get => time; set => time = value; }

    /// <summary>Returns the data file with the event's steps and settings, or a new, empty one if nothing has been stored.</summary>
    public TarvDataFile GetData() => data ?? new TarvDataFile("", false);

    /// <summary>Stores the steps and settings of an event that was created in code.</summary>
    public void SetData(BaseEvent made) => SetData(made.GetData().GetDataFile("event", false));

    public void SetData(TarvDataFile file)
    {
        data = file;
        settings = null;
        idle.Clear();
    }

    /// <summary>Gives an event the stored steps and settings. The event can then run any number of times.</summary>
    public void Fill(BaseEvent target) => target.SetData(GetData().ToDataObject());

    /// <summary>The event's settings, without its steps; null until <see cref="Lend"/> first needs them.</summary>
    private DataObject? settings;

    /// <summary>
    /// The steps of events that have ended, with one array for each event. <see cref="Lend"/> gives them
    /// to later events, instead of creating new steps.
    /// </summary>
    private readonly Stack<BaseEventStep[]> idle = [];

    /// <summary>
    /// Gives an event the stored steps and settings for a single run. The steps may come from an event that has ended, so
    /// steps must not keep anything from one run to the next.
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
        // An array with missing steps isn't used again. The next event then reads the data again, which logs what is missing.
        if (Array.IndexOf(steps, null) < 0)
            idle.Push(steps);
    }
}

/// <summary>
/// An event for interactions, global events, menu screens, quest tasks, equipment, factions, zones and other general purposes.
/// </summary>
public sealed class TarvGameEvent : TarvEventAsset;

/// <summary>An event that shows a battle action, with its animations and sounds.</summary>
public sealed class TarvBattleEvent : TarvEventAsset;

public sealed class TarvBattleStartEvent : TarvEventAsset;

/// <summary>An event that runs after a victory, an escape or a defeat, or when the player has left the battle arena.</summary>
public sealed class TarvBattleEndEvent : TarvEventAsset;

/// <summary>An event that runs when a faction's phase begins or ends.</summary>
public sealed class TarvPhaseChangeEvent : TarvEventAsset;

/// <summary>An event that moves objects in the scene, for example damage numbers, or combatants whose move AI is idle.</summary>
public sealed class TarvMoveEvent : TarvEventAsset;
