using System;
using System.Collections.Generic;
using TarvFramework;
using TarvFramework.AI.Steps;
using TarvFramework.Events.Steps;

namespace Content;

/// <summary>
/// Where the steps of events and battle AIs lead while content is written. An exit that says nothing leads to the step below;
/// <c>next = To("thanks")</c> leads to the one that stands as <c>At("thanks", …)</c>. Nobody counts places.
/// </summary>
internal static class StepOrder
{
    /// <summary>The exit leads nowhere.</summary>
    public const int End = int.MinValue;

    private const int Below = -1, FirstName = -2;

    private static readonly List<string> names = [];

    /// <param name="name">None means the step below.</param>
    public static int To(string? name)
    {
        if (name == null)
            return Below;
        if (!names.Contains(name))
            names.Add(name);
        return FirstName - names.IndexOf(name);
    }

    public static TStep At<TStep>(string name, TStep step) where TStep : BaseNode
    {
        step.nodeName = name;
        return step;
    }

    public static BaseEventStep[] InOrder(params BaseEventStep[] steps) => Settle(steps);

    public static BaseAIStep[] InOrder(params BaseAIStep[] steps) => Settle(steps);

    /// <summary>Turns what the exits say into the places that are stored.</summary>
    private static TStep[] Settle<TStep>(TStep[] steps) where TStep : BaseNode
    {
        var places = new Dictionary<string, int>();
        for (var i = 0; i < steps.Length; i++)
            if (steps[i].nodeName != "")
            {
                places.Add(steps[i].nodeName, i);
                steps[i].nodeName = "";
            }
        for (var i = 0; i < steps.Length; i++)
            for (var exit = 0; exit < steps[i].GetNextCount(); exit++)
                steps[i].SetNext(exit, steps[i].GetNext(exit) switch
                {
                    End => -1,
                    Below => i + 1 < steps.Length ? i + 1 : -1,
                    <= FirstName and var named => Find(names[FirstName - named]),
                    var place => throw new ArgumentException($"Step {i} leads to place {place}: give that step a name instead."),
                });
        return steps;

        int Find(string name) => places.TryGetValue(name, out var place) ? place : throw new ArgumentException($"No step is called \"{name}\".");
    }
}
