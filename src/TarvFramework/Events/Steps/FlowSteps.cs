using System;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Wait"), TarvNodeInfo("Base")]
public class WaitStep : BaseEventStep
{
    /// <summary>Whether to wait for a random time between <see cref="time"/> and <see cref="time2"/>.</summary>
    public bool random;

    /// <summary>How long the event waits, in seconds. If <see cref="random"/> is true, this is the minimum.</summary>
    public EventFloat time = new(1);

    /// <summary>The maximum wait, in seconds; used only if <see cref="random"/> is true.</summary>
    public EventFloat? time2;

    public override string GetNodeDetails() => $"{time}{If(random, $" - {time2}")}s";

    public override void Execute(BaseEvent baseEvent)
    {
        var seconds = time.GetValue(baseEvent);
        baseEvent.StartTime(random ? Chance.Float(seconds, time2?.GetValue(baseEvent) ?? seconds) : seconds, next);
    }
}

[TarvEditorHelp("Check Chance"), TarvNodeInfo("Base")]
public class CheckChanceStep : BaseEventCheckStep
{
    /// <summary>
    /// The chance that the check succeeds, in percent. If the game settings draw random numbers from another range than 0
    /// to 100, the chance is a number in that range instead.
    /// </summary>
    public EventFloat chance = new();

    public override string GetNodeDetails() => $"{chance}";

    protected override bool Check(BaseEvent baseEvent) => Tarv.GameSettings.CheckRandom(chance.GetValue(baseEvent));
}

/// <summary>
/// Draws a random number, usually from 0 to 100. The event continues at the exit of the
/// first range that contains this number, or at "Failed" if none does.
/// </summary>
[TarvEditorHelp("Chance Fork"), TarvNodeInfo("Base")]
public class ChanceForkStep : ForkStep
{
    public ChanceEventNextNode[] range = [new()];

    protected override int BranchCount => range.Length;

    protected override ref int Branch(int index) => ref range[index].next;

    public override string GetNextName(int index) => index == 0 ? "Failed" : $"{index - 1}: {range[index - 1].GetInfoText()}";

    public override void Execute(BaseEvent baseEvent)
    {
        var drawn = Tarv.GameSettings.GetRandom();
        baseEvent.StepFinished(Array.Find(range, one => one.Contains(drawn, baseEvent))?.next ?? next);
    }
}

[TarvEditorHelp("Random"), TarvNodeInfo("Base")]
public class RandomStep : BaseEventStep
{
    /// <summary>
    /// The indexes of the steps that can follow; −1 ends the event. One of them is chosen at random, and all are equally likely.
    /// </summary>
    public int[] random = [-1];

    public override string GetNextName(int index) => $"Random {index}";

    public override int GetNextCount() => random.Length;

    protected override ref int Exit(int index) => ref random[index];

    public override void Execute(BaseEvent baseEvent) => baseEvent.StepFinished(GetNext(Chance.Int(0, random.Length)));
}

[TarvEditorHelp("Comment"), TarvNodeInfo("Base")]
public class CommentStep : BaseEventStep
{
    public string comment = "";

    public override string GetNodeDetails() => comment;
}

[TarvEditorHelp("Change Time Scale"), TarvNodeInfo("Base")]
public class ChangeTimeScaleStep : BaseEventStep
{
    /// <summary>
    /// Whether to undo the change of speed that an earlier step has made, instead of setting the speed to <see cref="scale"/>.
    /// </summary>
    public bool reset;

    /// <summary>The new speed: 1 is normal, 0.5 is half as fast, and 0 stops the game. Not used if <see cref="reset"/> is true.</summary>
    public float scale = 1;

    /// <summary>
    /// Whether to change only the speed of the framework, for example of combatants and
    /// events. Otherwise the speed of the whole engine changes.
    /// </summary>
    public bool tarvScale;

    public override string GetNodeDetails() => $"{If(reset, "Reset ")}{(tarvScale ? "Tarv" : "Halden")} {If(!reset, Culture.Text(scale))}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (reset)
            baseEvent.ResetSpeed(tarvScale);
        else
            baseEvent.ChangeSpeed(tarvScale, scale);
    }
}

/// <summary>Searches the scene again for the event's actors and waypoints, for example after a change of scene.</summary>
[TarvEditorHelp("Re-Find Objects"), TarvNodeInfo("Base")]
public class ReFindObjectsStep : BaseEventStep
{
    public bool findActors = true;
    public bool findWaypoints = true;

    protected override void Run(BaseEvent baseEvent)
    {
        if (findActors)
            (baseEvent as GameEvent)?.ReFindActors();
        if (findWaypoints)
            (baseEvent as GameEvent)?.ReFindWaypoints();
    }
}

/// <summary>Calls a plugin. The check fails if the plugin is missing or returns false.</summary>
[TarvEditorHelp("Call Plugin"), TarvNodeInfo("Base")]
public class CallPluginStep : BaseEventCheckStep
{
    public CallPlugin call = new();

    public override string GetNodeDetails() => $"{Tarv.Plugins.GetName(call.pluginID)}: {call.info}";

    protected override bool Check(BaseEvent baseEvent) => call.Call();
}

/// <summary>
/// Runs a global event, and continues this event when the global one has ended. The global event
/// starts even if its conditions aren't met or another event blocks it.
/// </summary>
[TarvEditorHelp("Call Global Event"), TarvNodeInfo("Event")]
public class CallGlobalEventStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int id;
    public bool shareVariables;
    public bool shareSelectedData;
    public bool shareFoundObjects;

    private TarvGameEvent? Called => id >= 0 && id < Tarv.GlobalEvents.Count ? Tarv.GlobalEvents.Get(id).eventAsset : null;

    public override string GetNodeDetails() => Tarv.GlobalEvents.GetName(id);

    public override void Execute(BaseEvent baseEvent) =>
        baseEvent.CallGlobalEvent(Called, next, shareVariables, shareSelectedData, shareFoundObjects);
}

[TarvEditorHelp("Call Battle Event"), TarvNodeInfo("Event")]
public class CallBattleEventStep : BaseEventStep
{
    public TarvBattleEvent? evt;
    public bool shareVariables;
    public bool shareSelectedData;
    public bool shareFoundObjects;

    public override string GetNodeDetails() => $"{evt.Alive()?.Name}";

    public override void Execute(BaseEvent baseEvent) =>
        baseEvent.CallBattleEvent(evt, next, shareVariables, shareSelectedData, shareFoundObjects);
}

[TarvEditorHelp("Call Move Event"), TarvNodeInfo("Event")]
public class CallMoveEventStep : BaseEventStep
{
    public TarvMoveEvent? eventAsset;
    public bool shareVariables;
    public bool shareSelectedData;
    public bool shareFoundObjects;
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => $"{eventAsset.Alive()?.Name}";

    public override void Execute(BaseEvent baseEvent) =>
        baseEvent.CallMoveEvent(eventAsset, onObject.GetObject(baseEvent), next, shareVariables, shareSelectedData, shareFoundObjects);
}
