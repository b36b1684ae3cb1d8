using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>
/// Runs each step with its default settings, in every kind of event that offers the step. The event must then continue exactly once.
/// </summary>
public class EveryStepTests
{
    /// <summary>Steps that wait for the player's answer or a key press. They are left out, since nobody plays here.</summary>
    private static readonly HashSet<Type> asking =
    [
        typeof(ShowDialogueStep), typeof(ValueInputDialogueStep), typeof(CombatantSelectionDialogueStep), typeof(QuestChoiceStep), typeof(TeleportChoiceStep),
        typeof(WaitForInputStep), typeof(WaitForInputForkStep), typeof(CallMenuScreenStep), typeof(CallSaveLoadMenuStep), typeof(OpenShopStep),
    ];

    [Theory]
    [InlineData(typeof(GameEvent)), InlineData(typeof(MoveEvent)), InlineData(typeof(BattleEvent))]
    [InlineData(typeof(BattleStartEvent)), InlineData(typeof(BattleEndEvent)), InlineData(typeof(PhaseChangeEvent))]
    public void EveryStepContinuesExactlyOnce(Type kind)
    {
        var faults = new List<string>();
        var fight = new ArenaFight();
        foreach (var type in EventStepHelper.GetSteps(kind).Keys.Where(type => type.Assembly == typeof(Tarv).Assembly && !asking.Contains(type)))
        {
            if (Run(kind, type, fight.World) == "")
                continue;
            // An earlier step may have ended the game that all steps share, so this one gets a second try in a new game.
            fight.Dispose();
            fight = new();
            fight.Begin();
            if (Run(kind, type, fight.World) is var fault and not "")
                faults.Add($"{type.Name} {fault}");
        }
        fight.Dispose();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    private static string Run(Type kind, Type type, World world)
    {
        var (running, step, last) = ((BaseEvent)Activator.CreateInstance(kind)!, (BaseEventStep)Activator.CreateInstance(type)!, new LastStep());
        (running.step, running.startIndex) = ([step, last], 0);
        for (var i = 0; i < step.GetNextCount(); i++)
            step.SetNext(i, 1);
        var lines = EngineLog.Lines.Count;
        running.StartEvent(null, null);
        for (var i = 0; i < 50 && running.Executing && last.Count == 0; i++)
        {
            running.Tick(0.1f);
            world.Step(0.1f);
        }
        var (count, isOver) = (last.Count, !running.Executing);
        running.BreakOff();
        return EngineLog.Lines.Skip(lines).FirstOrDefault(line => line.Level == LogLevel.Error) is { Text: { } error } ? $"fails: {error}"
            // TeleportToStep ends the event even if another step follows.
            : step.GetNextCount() == 0 || step is TeleportToStep ? isOver ? "" : "doesn't end the event"
            : count == 1 ? "" : $"hands on {count} times";
    }

    /// <summary>
    /// Stands for the last step of an event. It doesn't end the event, so that the test notices if the event reaches it twice.
    /// </summary>
    private sealed class LastStep : BaseEventStep
    {
        public int Count { get; private set; }

        public override void Execute(BaseEvent baseEvent) => Count++;
    }
}
