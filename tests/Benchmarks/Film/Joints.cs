using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;

/// <summary>Finds joints that jump: those that are far from where their last movement would have taken them.</summary>
internal sealed class Joints
{
    /// <summary>The smallest jump within a frame that is listed, in metres.</summary>
    private const float Least = 0.1f;

    /// <summary>Maximum number of lines in the printed list of jumps. Jumps of the same figure in the same animation states share a line.</summary>
    private const int Most = 15;

    /// <summary>If joints of the same figure jump several times within this time, in seconds, only the largest jump is listed.</summary>
    private const float Together = 0.2f;

    private sealed class Figure(StateAnimator animator)
    {
        public readonly StateAnimator Animator = animator;
        public readonly Transform[] Bones = [.. animator.WorldObject.AllInChildren<Transform>().Where(static bone => bone.Name.StartsWith("mixamorig:", StringComparison.Ordinal))];
        public Vector3[] Places = [], Steps = [];
        public string State = "";
    }

    private readonly record struct Jump(float Metres, float Time, StateAnimator Animator, string Figure, string Joint, string States);

    private readonly Dictionary<StateAnimator, Figure> figures = [];
    private readonly List<Jump> jumps = [];

    public void Watch(float time)
    {
        foreach (var animator in World.Current.FindAll<StateAnimator>())
        {
            if (!figures.TryGetValue(animator, out var figure))
                figures.Add(animator, figure = new(animator));
            Watch(figure, time);
        }
    }

    private void Watch(Figure figure, float time)
    {
        var places = Array.ConvertAll(figure.Bones, static bone => bone.Position);
        var steps = figure.Places.Length == 0 ? [] : places.Zip(figure.Places, static (now, before) => now - before).ToArray();
        var state = State(figure.Animator);
        if (figure.Steps.Length > 0)
        {
            var far = steps.Zip(figure.Steps, static (now, before) => (now - before).Length()).ToArray();
            var joint = Array.IndexOf(far, far.Max());
            if (far[joint] >= Least)
                Add(new(far[joint], time, figure.Animator, figure.Animator.WorldObject.Name.Replace("(Clone)", ""), figure.Bones[joint].Name["mixamorig:".Length..], state == figure.State ? state : $"{figure.State} to {state}"));
        }
        (figure.Places, figure.Steps, figure.State) = (places, steps, state);
    }

    /// <summary>Returns the animation state of the whole body, followed by the states of the other layers, which move the arms.</summary>
    private static string State(StateAnimator animator)
    {
        var shown = Enumerable.Range(1, Math.Max(0, animator.LayerCount - 1)).Where(layer => animator.GetLayerWeight(layer) > 0).Select(animator.GetState);
        return string.Join('+', shown.Where(static state => state is not ("Empty" or "Kamae" or "")).Prepend(animator.GetState()));
    }

    /// <summary>
    /// Adds a joint's jump to the list. If the same figure made another jump just before, only the larger one is kept. Otherwise
    /// the abrupt stop after a jump would count as a second one.
    /// </summary>
    private void Add(Jump jump)
    {
        var before = jumps.FindLastIndex(other => other.Animator == jump.Animator && jump.Time - other.Time < Together);
        if (before < 0)
            jumps.Add(jump);
        else if (jump.Metres > jumps[before].Metres)
            jumps[before] = jump;
    }

    /// <summary>Prints the largest jumps. Jumps of the same figure in the same animation states share a line.</summary>
    public void Print()
    {
        Console.WriteLine($"\nJoints that jump by more than {Least * 100:0} cm within a frame: {jumps.Count}");
        foreach (var alike in jumps.OrderByDescending(static jump => jump.Metres).GroupBy(static jump => (jump.Figure, jump.States)).Take(Most))
        {
            var (jump, count) = (alike.First(), alike.Count());
            Console.WriteLine($"{jump.Metres * 100,6:0} cm {jump.Time,7:0.00} s  {jump.Figure} {jump.Joint}, {jump.States}{(count > 1 ? $", {count} times" : "")}");
        }
    }
}
