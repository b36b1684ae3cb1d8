using System;
using System.Collections.Generic;
using TarvFramework.AI.Steps;
using TarvFramework.Events.Steps;
using TarvFramework.Formulas.Steps;

namespace TarvFramework;

/// <summary>
/// Where the steps of events, formulas and battle AIs lead while a project is written: <c>step = InOrder(…)</c>, with
/// <c>startIndex = 0</c>. An exit that says nothing leads to the step below, also where the step can fail;
/// <c>next = To("thanks")</c> leads to the one that stands as <c>At("thanks", …)</c>. Nobody counts places.
/// </summary>
public static class StepOrder
{
    /// <summary>The exit leads nowhere.</summary>
    public const int End = int.MinValue;

    private const int Below = -1, LastName = -2;

    /// <param name="name">None means the step below.</param>
    public static int To(string? name) => name == null ? Below : LastName - (name.GetHashCode() & 0x3FFFFFFF);

    public static TStep At<TStep>(string name, TStep step) where TStep : BaseNode
    {
        step.nodeName = name;
        return step;
    }

    public static BaseEventStep[] InOrder(params BaseEventStep[] steps) => Settle(steps);

    public static BaseAIStep[] InOrder(params BaseAIStep[] steps) => Settle(steps);

    public static BaseFormulaStep[] InOrder(params BaseFormulaStep[] steps) => Settle(steps);

    /// <summary>Turns what the exits say into the places that are stored.</summary>
    private static TStep[] Settle<TStep>(TStep[] steps) where TStep : BaseNode
    {
        var places = new Dictionary<int, int>();
        var names = new List<string>();
        for (var i = 0; i < steps.Length; i++)
            if (steps[i].nodeName is not "" and var name)
            {
                if (!places.TryAdd(To(name), i))
                    throw new ArgumentException($"Two steps are called \"{name}\".");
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
                        : throw new ArgumentException($"Step {i} ({steps[i]}) leads to a name that no step has. There are: {string.Join(", ", names)}."),
                    var place => throw new ArgumentException($"Step {i} ({steps[i]}) leads to place {place}: give that step a name instead."),
                });
        return steps;
    }
}
