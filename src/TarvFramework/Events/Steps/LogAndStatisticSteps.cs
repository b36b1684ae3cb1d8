/*
 * Lets events change and query the player's logs and the game's statistics. The log steps go
 * through Tarv.Game.Logs, where flags decide whether a call covers everything, one log or one
 * text. The statistic steps use Tarv.Statistic directly, or a StatisticSelection that is evaluated
 * for the running event. Steps that act override Run, steps that test override Check, and
 * StatisticToVariableStep only supplies a number to its base class. GetNodeDetails makes the same
 * choice between flags as the logic, so change both together.
 */
namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Learn Log Text")]
[TarvNodeInfo("Game/Log")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class LearnLogTextStep : BaseEventStep
{
    /// <summary>Whether the player learns the whole log <see cref="id2"/>, instead of the single text <see cref="id"/>.</summary>
    public bool completeLog;
    /// <summary>
    /// Read only while completeLog is false.
    /// </summary>
    [TarvEditorHelp("Log Text"), TarvEditorInfo(TarvDataType.LogText)] public int id;
    /// <summary>
    /// Read only while completeLog is true.
    /// </summary>
    [TarvEditorHelp("Log"), TarvEditorInfo(TarvDataType.Log)] public int id2;
    public bool showConsole = true;

    public override string GetNodeDetails() => completeLog ? $"Complete: {Tarv.Logs.GetName(id2)}" : Tarv.LogTexts.GetName(id);

    protected override void Run(BaseEvent baseEvent)
    {
        if (completeLog)
            Tarv.Game.Logs.Learn(id2, showConsole);
        else
            Tarv.Game.Logs.LearnText(id, showConsole);
    }
}

[TarvEditorHelp("Forget Log Text")]
[TarvNodeInfo("Game/Log")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class ForgetLogTextStep : BaseEventStep
{
    /// <summary>
    /// Takes precedence over completeLog and makes both IDs irrelevant.
    /// </summary>
    [TarvEditorHelp("Forget All")] public bool all;

    /// <summary>Whether the player forgets the whole log <see cref="id2"/>, instead of the single text <see cref="id"/>.</summary>
    public bool completeLog;
    [TarvEditorInfo(TarvDataType.LogText)] public int id;
    [TarvEditorInfo(TarvDataType.Log)] public int id2;
    /// <summary>
    /// Has no effect if all is true, because ForgetAllTexts doesn't receive it.
    /// </summary>
    public bool showConsole = true;

    public override string GetNodeDetails() =>
        all ? "All Log Texts" : completeLog ? $"Complete: {Tarv.Logs.GetName(id2)}" : Tarv.LogTexts.GetName(id);

    protected override void Run(BaseEvent baseEvent)
    {
        // The order decides which flag wins: if all and completeLog are both true, every text is
        // forgotten, not just those of log id2.
        if (all)
            Tarv.Game.Logs.ForgetAllTexts();
        else if (completeLog)
            Tarv.Game.Logs.Forget(id2, showConsole);
        else
            Tarv.Game.Logs.ForgetText(id, showConsole);
    }
}

[TarvEditorHelp("Knows Log Text")]
[TarvNodeInfo("Game/Log", "Check/Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class KnowsLogTextStep : BaseEventCheckStep
{
    /// <summary>Whether any known text of any log is enough for the check to succeed.</summary>
    [TarvEditorHelp("Any Log Text")] public bool any;

    /// <summary>Whether the player must know the whole log <see cref="id2"/>, instead of the single text <see cref="id"/>.</summary>
    public bool completeLog;
    /// <summary>
    /// Read only if any and completeLog are both false.
    /// </summary>
    [TarvEditorInfo(TarvDataType.LogText)] public int id;
    [TarvEditorInfo(TarvDataType.Log)] public int id2;

    public override string GetNodeDetails() =>
        any ? "Any Log Texts" : completeLog ? $"Complete: {Tarv.Logs.GetName(id2)}" : Tarv.LogTexts.GetName(id);

    protected override bool Check(BaseEvent baseEvent)
    {
        var logs = Tarv.Game.Logs;
        // The widest test comes first, so any hides the other settings. With any false and
        // completeLog true, only id2 is looked up and id is ignored.
        return any ? logs.HasLogs() : completeLog ? logs.Knows(id2, true) : logs.KnowsText(id);
    }
}

/// <summary>
/// Hands the selected statistic to the base class as a number. The selection may return null
/// instead of a number, and that null is passed on unchanged.
/// </summary>
[TarvEditorHelp("Statistic To Variable"), TarvNodeInfo("Game/Statistic", "Value/Variable")]
public class StatisticToVariableStep : NumberToVariableStep
{
    public StatisticSelection selection = new();

    public override string GetNodeDetails() => $"{key}({origin}) {floatOperator} {selection}";

    protected override float? GetNumber(BaseEvent baseEvent) => selection.Get(baseEvent);
}

[TarvEditorHelp("Clear Statistic"), TarvNodeInfo("Game/Statistic")]
public class ClearStatisticStep : BaseEventStep
{
    /// <summary>
    /// Starts as true, so a new step needs no selection.
    /// </summary>
    [TarvEditorHelp("Clear All")] public bool all = true;
    /// <summary>
    /// May stay null. If all is false as well, the step then clears nothing and its details are an
    /// empty text.
    /// </summary>
    public StatisticSelection? selection;

    public override string GetNodeDetails() => all ? "All" : $"{selection}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (all)
            Tarv.Statistic.Clear();
        else
            selection?.Clear(baseEvent);
    }
}

[TarvEditorHelp("Custom Statistic"), TarvNodeInfo("Game/Statistic")]
public class CustomStatisticStep : BaseEventStep
{
    [TarvEditorHelp("Statistic Index")] public EventInteger index = new();

    /// <summary>The number that is added to the statistic; negative to subtract.</summary>
    public EventInteger add = new();

    public override string GetNodeDetails() => $"{index}: {add}";

    /// <summary>
    /// Both numbers are evaluated for the running event each time the step runs. For example, index
    /// 2 and add -3 result in CustomChanged(2, -3).
    /// </summary>
    protected override void Run(BaseEvent baseEvent) => Tarv.Statistic.CustomChanged(index.GetValue(baseEvent), add.GetValue(baseEvent));
}

[TarvEditorHelp("Check Statistic"), TarvNodeInfo("Game/Statistic", "Check/Game")]
public class CheckStatisticStep : BaseEventCheckStep
{
    public StatisticSelection selection = new();
    public ValueCheck check;

    /// <summary>The number that the statistic is compared with.</summary>
    public EventInteger value = new();

    public override string GetNodeDetails() => $"{selection} {check} {value}";

    /// <summary>
    /// The statistic goes first and the comparison value second. A statistic of 5 and a value of 3
    /// give CheckValue(5, 3, check); swapping them would reverse any check that depends on order.
    /// </summary>
    protected override bool Check(BaseEvent baseEvent) => ValueHelper.CheckValue(selection.Get(baseEvent), value.GetValue(baseEvent), check);
}
