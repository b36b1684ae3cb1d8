using System;
using System.Collections.Generic;
using TarvFramework.AI.Steps;
using TarvFramework.Events.Steps;
using TarvFramework.Formulas.Steps;

namespace TarvFramework;

/// <summary>
/// Links the steps of events, formulas and battle AIs without counting their indexes. With <c>step = InOrder(…)</c> and
/// <c>startIndex = 0</c>, each step leads to the one below.
/// </summary>
public static class StepOrder
{
    /// <summary>A step's exit with this value ends the event, formula or AI. An exit that isn't set leads to the step below.</summary>
    public const int End = int.MinValue;

    private const int Below = -1, LastName = -2;

    /// <summary>Returns an exit that leads to the step written as <c>At(name, …)</c>.</summary>
    /// <param name="name">The name of a step; null for the step below.</param>
    public static int To(string? name) => name == null ? Below : LastName - (name.GetHashCode() & 0x3FFFFFFF);

    public static TStep At<TStep>(string name, TStep step) where TStep : BaseNode
    {
        step.nodeName = name;
        return step;
    }

    public static BaseEventStep[] InOrder(params BaseEventStep[] steps) => Settle(steps);

    public static BaseAIStep[] InOrder(params BaseAIStep[] steps) => Settle(steps);

    public static BaseFormulaStep[] InOrder(params BaseFormulaStep[] steps) => Settle(steps);

    /// <summary>Replaces the step names at all exits with step indexes, since data stores only indexes.</summary>
    private static TStep[] Settle<TStep>(TStep[] steps) where TStep : BaseNode
    {
        var places = new Dictionary<int, int>();
        var names = new List<string>();
        for (var i = 0; i < steps.Length; i++)
            if (steps[i].nodeName is not "" and var name)
            {
                if (!places.TryAdd(To(name), i))
                    throw new ArgumentException($"Two steps are called \"{name}\". Give each step a name of its own.");
                names.Add(name);
                steps[i].nodeName = "";
            }
        for (var i = 0; i < steps.Length; i++)
            for (var exit = 0; exit < steps[i].GetNextCount(); exit++)
                steps[i].SetNext(exit, steps[i].GetNext(exit) switch
                {
                    End => -1,
                    Below => i + 1 < steps.Length ? i + 1 : -1,
                    <= LastName and var named => places.TryGetValue(named, out var place) ? place
                        : throw new ArgumentException($"Step {i} ({steps[i]}) leads to a name that no step has. These names exist: {string.Join(", ", names)}."),
                    var place => throw new ArgumentException($"Step {i} ({steps[i]}) leads to the index {place}. Give the step there a name with At, and lead to it with To."),
                });
        return steps;
    }
}
