using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>
/// An animation state machine: moves the bones below its object through the states of a graph. Ignores parameters and states that the graph
/// doesn't have, since scripts use the same names for all characters.
/// </summary>
public sealed class StateAnimator : Component
{
    [Stored] private AnimatorGraph? graph;

    private readonly Dictionary<int, Parameter> parameters = [];
    private readonly List<AnimatorLayer> layers = [];
    private readonly List<ClipEvent> fired = [];
    private readonly LimbGoals goals = new();
    private Skeleton? skeleton;
    private Pose? pose, layerPose;
    private Vector3? lastRoot;

    private sealed class Parameter(GraphParameter data)
    {
        public ParameterKind Kind => data.kind;
        public float Value = data.value;
    }

    public AnimatorGraph? Graph
    {
        get => graph;
        set
        {
            graph = value;
            Rebind();
        }
    }

    /// <summary>Playback speed of all states; 1 for normal speed.</summary>
    [field: Stored] public float Speed { get; set; } = 1;

    /// <summary>Whether the movement of the root bone moves the object (root motion). Otherwise clips play on the spot.</summary>
    [field: Stored] public bool MovesObject { get; set; }

    /// <summary>Whether there is a graph and its states are running.</summary>
    public bool IsInitialised => layers.Count > 0;

    /// <summary>The bones that the animator moves: those below its object, unless another skeleton is set.</summary>
    public Skeleton Skeleton
    {
        get => skeleton ??= new Skeleton(WorldObject);
        set
        {
            skeleton = value;
            pose = layerPose = null;
            foreach (var layer in layers)
                layer.Bind(value);
        }
    }

    public int LayerCount => layers.Count;

    /// <summary>Returns the number that stands for the name of a parameter or state. States are named "Layer.State".</summary>
    public static int Hash(string name)
    {
        // string.GetHashCode differs in every run, and logs can only be compared if these numbers stay the same.
        var hash = 2166136261u;
        foreach (var letter in name)
            hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }

    /// <summary>Resets all parameters, and starts every layer again from its first state.</summary>
    public void Rebind()
    {
        parameters.Clear();
        layers.Clear();
        lastRoot = null;
        if (!graph.IsAlive())
            return;
        foreach (var parameter in graph.parameters)
            parameters[Hash(parameter.name)] = new Parameter(parameter);
        foreach (var layer in graph.layers)
            layers.Add(new AnimatorLayer(this, layer, layers.Count, Skeleton));
    }

    public float GetFloat(int hash) => parameters.TryGetValue(hash, out var parameter) ? parameter.Value : 0;
    public int GetInt(int hash) => (int)GetFloat(hash);
    public bool GetBool(int hash) => GetFloat(hash) != 0;
    public float GetFloat(string name) => GetFloat(Hash(name));
    public int GetInt(string name) => GetInt(Hash(name));
    public bool GetBool(string name) => GetBool(Hash(name));

    public void SetFloat(int hash, float value) => Set(hash, ParameterKind.Float, value);
    public void SetInt(int hash, int value) => Set(hash, ParameterKind.Int, value);
    public void SetBool(int hash, bool value) => Set(hash, ParameterKind.Bool, value ? 1 : 0);
    public void SetTrigger(int hash) => Set(hash, ParameterKind.Trigger, 1);
    public void ResetTrigger(int hash) => Set(hash, ParameterKind.Trigger, 0);
    public void SetFloat(string name, float value) => SetFloat(Hash(name), value);
    public void SetInt(string name, int value) => SetInt(Hash(name), value);
    public void SetBool(string name, bool value) => SetBool(Hash(name), value);
    public void SetTrigger(string name) => SetTrigger(Hash(name));
    public void ResetTrigger(string name) => ResetTrigger(Hash(name));

    private void Set(int hash, ParameterKind kind, float value)
    {
        if (parameters.TryGetValue(hash, out var parameter) && parameter.Kind == kind)
            parameter.Value = value;
    }

    /// <summary>
    /// Starts a state at a point between 0 (its start) and 1 (its end). There is no fade, unless the layer or the state has an <c>ease</c>.
    /// </summary>
    public void Play(string state, int layer = 0, float start = 0) => Layer(layer)?.GoTo(state, 0, start);

    /// <param name="fade">How long the fade takes, relative to the length of the current state.</param>
    public void CrossFade(string state, float fade, int layer = 0, float start = 0)
    {
        if (Layer(layer) is { } at)
            at.GoTo(state, fade * at.Length, start);
    }

    public float GetLayerWeight(int layer) => Layer(layer)?.Weight ?? 0;

    /// <summary>Changes the weight of a layer, immediately or gradually. The first layer always has a weight of 1.</summary>
    /// <param name="within">How long the weight takes to rise from 0 to 1, in seconds; 0 to change it
    /// immediately, null to use the layer's own easing.</param>
    public void SetLayerWeight(int layer, float weight, float? within = null)
    {
        if (Layer(layer) is not { } at)
            return;
        (at.Weight, at.Within) = (Maths.Clamp01(weight), within);
        if (within == 0)
            at.ShowWeight();
    }

    public string GetLayerName(int layer) => Layer(layer)?.Name ?? "";

    /// <summary>Returns the name of the current state. During a transition, this is the new state.</summary>
    public string GetState(int layer = 0) => Layer(layer)?.StateName ?? "";

    /// <summary>Returns the hash of the current state's name in the form "Layer.State".</summary>
    public int GetStateHash(int layer = 0) => Layer(layer)?.StateHash ?? 0;

    public bool IsInState(string state, int layer = 0) => GetState(layer) == state;

    /// <summary>Returns how far the current state has played: 0 at its start, 1 at its end. In a loop, the number keeps growing.</summary>
    public float GetStateTime(int layer = 0) => Layer(layer)?.Progress ?? 0;

    public bool IsInTransition(int layer = 0) => Layer(layer)?.IsInTransition ?? false;

    /// <summary>
    /// Sets where a hand or foot should be in this frame (inverse kinematics). Scripts call this
    /// method in <see cref="Script.SetLimbGoals"/>.
    /// </summary>
    /// <param name="weight">1 to move the hand or foot all the way there, 0 not to move it.</param>
    public void SetLimbGoal(Limb limb, Vector3 position, float weight) => goals.Set(limb, position, weight);

    private AnimatorLayer? Layer(int index) => index >= 0 && index < layers.Count ? layers[index] : null;

    internal override void SwitchedOn()
    {
        if (!IsInitialised)
            Rebind();
        World.Animation.Animators.Add(this);
    }

    internal override void SwitchedOff() => World.Animation.Animators.Remove(this);

    internal void Run(float seconds)
    {
        if (layers.Count == 0 || seconds <= 0)
            return;
        // This can't be a "foreach" loop, since behaviours may replace the skeleton or the graph, which also replaces the layers.
        for (var i = 0; i < layers.Count; i++)
            layers[i].Run(seconds * Speed, fired);
        if (layers.Count > 0)
            Show();
        // The events come last, since the methods that they call may change the state or the graph.
        AnimationStage.FireEvents(WorldObject, fired);
    }

    private void Show()
    {
        var bones = Skeleton;
        pose ??= new Pose(bones.Count);
        layerPose ??= new Pose(bones.Count);
        pose.Clear();
        for (var i = 0; i < layers.Count; i++)
        {
            var weight = i == 0 ? 1 : layers[i].Opacity;
            if (weight <= 0)
                continue;
            layerPose.Clear();
            weight *= layers[i].Add(bones, layerPose);
            layerPose.Finish(bones.Rest);
            pose.Cover(layerPose, weight, layers[i].Mask);
        }
        if (bones.RootBone >= 0 && pose.Touched[bones.RootBone])
            FollowRoot(bones, pose);
        bones.Write(pose);
        goals.Clear();
        for (var i = 0; i < layers.Count; i++)
            AskForGoals(i);
        goals.Apply(bones);
    }

    /// <summary>
    /// Removes the root bone's movement along the ground from the pose, so that the figure stays at the object's position. If
    /// <see cref="MovesObject"/> is true, moves the object by the same distance instead.
    /// </summary>
    private void FollowRoot(Skeleton bones, Pose pose)
    {
        var at = pose.Positions[bones.RootBone];
        var way = lastRoot is { } last ? at - last : Vector3.Zero;
        lastRoot = at;
        pose.Positions[bones.RootBone] = new(0, at.Y, 0);
        way.Y = 0;
        // When a clip starts again, the root bone jumps back. The object must not jump with it.
        if (!MovesObject || way.LengthSquared() > 0.25f || way == Vector3.Zero)
            return;
        way = Transform.DirectionToWorld(way);
        if (WorldObject.Get<CharacterMover>() is { IsActiveAndEnabled: true } mover)
            mover.Carry(way);
        else
            Transform.Position += way;
    }

    private void AskForGoals(int layer)
    {
        for (var at = Transform; at != null; at = at.Parent)
        {
            var heard = false;
            var components = at.WorldObject.Components;
            for (var i = 0; i < components.Count; i++)
                if (components[i] is Script { Runs: true } script && ScriptTraits.Of(script.GetType()).HasLimbGoals)
                {
                    heard = true;
                    script.CallLimbGoals(layer);
                }
            if (heard)
                return;
        }
    }

    internal bool Meets(GraphTransition transition)
    {
        foreach (var condition in transition.conditions)
        {
            var value = GetFloat(condition.parameter);
            var met = condition.comparison switch
            {
                Comparison.True => value != 0,
                Comparison.False => value == 0,
                Comparison.Greater => value > condition.value,
                Comparison.Less => value < condition.value,
                Comparison.Equals => value == condition.value,
                _ => value != condition.value,
            };
            if (!met)
                return false;
        }
        return true;
    }

    internal void UseUpTriggers(GraphTransition transition)
    {
        foreach (var condition in transition.conditions)
            if (parameters.TryGetValue(Hash(condition.parameter), out var parameter) && parameter.Kind == ParameterKind.Trigger)
                parameter.Value = 0;
    }
}
