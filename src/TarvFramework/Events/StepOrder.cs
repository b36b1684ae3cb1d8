using System;
using System.Collections.Generic;
using TarvFramework.AI.Steps;
using TarvFramework.Events.Steps;
using TarvFramework.Formulas.Steps;

namespace TarvFramework;

/// <summary>
/// Links the steps of an event, formula or battle AI, so that you needn't count their indexes. Write <c>step = InOrder(…)</c> and
/// <c>startIndex = 0</c>. Each step then leads to the next one in the list, unless you set its exit.
/// </summary>
public static class StepOrder
{
    /// <summary>
    /// A step's exit with this value ends the event, formula or AI. An exit without a value leads to the next step in the list.
    /// </summary>
    public const int End = int.MinValue;

    private const int Below = -1, LastName = -2;

    /// <summary>
    /// Returns the value that makes a step's exit lead to the step with the given name. Use <c>At</c> to give a step its name.
    /// </summary>
    /// <param name="name">The name of a step; null for the next step in the list.</param>
    public static int To(string? name) => name == null ? Below : LastName - (name.GetHashCode() & 0x3FFFFFFF);

    /// <summary>Names a step, so that the exits of other steps can lead to it. Returns the step.</summary>
    public static TStep At<TStep>(string name, TStep step) where TStep : BaseNode
    {
        step.nodeName = name;
        return step;
    }

    public static BaseEventStep[] InOrder(params BaseEventStep[] steps) => Settle(steps);

    public static BaseAIStep[] InOrder(params BaseAIStep[] steps) => Settle(steps);

    public static BaseFormulaStep[] InOrder(params BaseFormulaStep[] steps) => Settle(steps);

    /// <summary>Sets all exits to the indexes of the steps that they lead to, since stored data knows no names.</summary>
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
                    var place => throw new ArgumentException($"Step {i} ({steps[i]}) already leads to the index {place}. If it belongs to another event, create a new step for this one. Otherwise, give the step there a name with At, and lead to it with To."),
                });
        return steps;
    }
}
