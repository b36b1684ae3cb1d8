/*
 * Follows the steps of a graph from its start through all their exits and remembers which places
 * it reaches. Exits that lead past the last step are reported on the way. A second pass over the
 * array then reports empty entries and steps that weren't reached, so it has to come after the
 * walk is complete.
 */
using System;
using System.Collections.Generic;
using TarvFramework.Events.Steps;

namespace TarvFramework;

/// <summary>Finds steps of events, formulas and AIs that lead to steps which don't exist, and steps that are never reached.</summary>
internal sealed class WayCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        // The array is read by its field name, since the graphs share only BaseNode. Arrays of a
        // derived step type match too.
        if (part.Thing is not BaseNode graph || part.Thing.GetType().GetField(nameof(BaseEvent.step))?.GetValue(graph) is not BaseNode?[] { Length: > 0 } steps)
            yield break;
        // Without this exit, each step would be reported as unreachable, instead of the one cause.
        if (graph.GetNext(0) < 0)
        {
            yield return Doubt(part, nameof(BaseEvent.startIndex), "none of the steps ever runs: set this to the index of the first one");
            yield break;
        }
        // Add returns false for a known place, which ends loops: in 0 → 1 → 0, the exits of step 0
        // are followed once.
        var reached = new HashSet<int>();
        var open = new Stack<(int Place, string From)>([(graph.GetNext(0), nameof(BaseEvent.startIndex))]);
        while (open.TryPop(out var way))
            if (way.Place >= steps.Length)
                yield return Fault(part, way.From, $"it leads to step {way.Place}, which doesn't exist: the last one is {steps.Length - 1}");
            else if (way.Place >= 0 && reached.Add(way.Place) && steps[way.Place] is { } step)
                for (var exit = 0; exit < step.GetNextCount(); exit++)
                {
                    var from = $"step[{way.Place}] ({step}), exit \"{step.GetNextName(exit)}\"";
                    if (step.GetNext(exit) == way.Place && !CanRepeat(step, way.Place))
                        yield return Doubt(part, from, "it leads back to the same step");
                    // Negative targets are pushed too, but dropped when popped, because such an
                    // exit simply ends the way.
                    open.Push((step.GetNext(exit), from));
                }
        for (var place = 0; place < steps.Length; place++)
            if (steps[place] is not { } step)
                yield return Fault(part, $"step[{place}]", graph is BaseEvent made && made.LacksConstructor(place)
                    ? "its class needs a constructor without parameters, which creates the step when the event is loaded"
                    : $"its class isn't found: the class must be public, in the namespace {steps.GetType().GetElementType()!.Namespace}, and part of the program that runs the step");
            else if (!reached.Contains(place))
                yield return Doubt(part, $"step[{place}] ({step})", "it never runs, because no other step leads here");
    }

    /// <summary>
    /// Returns whether a step can follow itself. After a fight, the same one can begin again. A question can be asked again if another answer
    /// leads on.
    /// </summary>
    private static bool CanRepeat(BaseNode step, int place) => step is StartBattleStep
        || step is ShowDialogueStep { dialogue: { type: DialogueType.Choice, choiceOption: var answers } } && Array.Exists(answers, answer => answer.next != place);
}
