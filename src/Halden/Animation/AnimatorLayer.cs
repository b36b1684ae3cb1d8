using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>One layer of an animator: the state that it shows, and the one that is fading out.</summary>
internal sealed class AnimatorLayer
{
    /// <summary>
    /// Maximum number of nested state changes. Without this limit, behaviours that answer each change
    /// with another one would cause an endless loop.
    /// </summary>
    private const int MaxChanges = 50;

    private readonly StateAnimator animator;
    private readonly GraphLayer data;
    private readonly int index;

    /// <summary>Copies of the graph's behaviours. Each animator has its own, since behaviours may store data.</summary>
    private readonly Dictionary<GraphState, StateBehaviour[]> behaviours = [];
    private StatePlayback? current, leaving;
    private float fade, faded;

    /// <summary>How far the layer has faded in, from 0 to 1. This changes evenly, and <see cref="Opacity"/> follows it in a smooth curve.</summary>
    private float shown;

    /// <summary>A still pose from which the new state fades in; null if the old state can keep moving during the fade.</summary>
    private Pose? frozen;
    private float frozenShare;

    /// <summary>Number of nested state changes that are running now.</summary>
    private int changes;

    public AnimatorLayer(StateAnimator animator, GraphLayer data, int index, Skeleton skeleton)
    {
        (this.animator, this.data, this.index) = (animator, data, index);
        Weight = data.weight;
        ShowWeight();
        Bind(skeleton);
    }

    public string Name => data.name;
    public float Weight { get; set; }

    /// <summary>How visible the layer is now, from 0 to 1. Changes smoothly, so that limbs don't start or stop abruptly.</summary>
    public float Opacity => shown == Goal ? Weight : Maths.SmoothStep(shown);

    /// <summary>The value of <see cref="shown"/> at which <see cref="Opacity"/> is equal to <see cref="Weight"/>.</summary>
    private float Goal => 0.5f - MathF.Sin(MathF.Asin(1 - 2 * Maths.Clamp01(Weight)) / 3);

    /// <summary>How long the weight takes to rise from 0 to 1, in seconds; null to use <see cref="GraphLayer.ease"/>.</summary>
    public float? Within { get; set; }
    public bool[]? Mask { get; private set; }
    public string StateName => current?.State.name ?? "";
    public int StateHash => current?.Hash ?? 0;
    public bool IsInTransition => leaving != null;

    /// <summary>Length of the longest clip in the current state, in seconds; 1 if the state has no clips.</summary>
    public float Length => current?.Clip.Length ?? 0;
    public float Progress => current?.Progress ?? 0;

    /// <summary>Shows the layer with its full <see cref="Weight"/> at once.</summary>
    public void ShowWeight() => shown = Goal;

    public void Bind(Skeleton skeleton)
    {
        frozen = null;
        Mask = data.bones.Length == 0 ? null : new bool[skeleton.Count];
        foreach (var bone in data.bones)
            skeleton.MarkBranch(bone, Mask!);
    }

    /// <summary>Starts another state, while the old one fades out. Does nothing if the layer has no state with this name.</summary>
    /// <param name="seconds">How long the fade takes, in seconds. It takes longer if the layer or
    /// the new state has a higher minimum.</param>
    /// <param name="start">Where the new state begins, from 0 (its start) to 1 (its end).</param>
    public void GoTo(string name, float seconds, float start = 0)
    {
        // The name may begin with the layer's name: "Layer.State".
        if (name.StartsWith(data.name + ".", StringComparison.Ordinal))
            name = name[(data.name.Length + 1)..];
        if (Array.Find(data.states, state => state.name == name) is not { } next)
            return;
        if (changes == MaxChanges)
        {
            EngineLog.Error($"{animator} stays in \"{StateName}\", because its behaviours keep playing another state whenever one is entered or left.");
            return;
        }
        changes++;
        Change(next, seconds, start);
        changes--;
    }

    private void Change(GraphState next, float seconds, float start)
    {
        var old = current;
        // An immediate change stops the old state's motion: the new state eases in from the pose at that moment.
        var stops = seconds <= 0 && old != null;
        // The layer and the new state each have a minimum duration for fades, so that no limb jumps.
        seconds = Math.Max(seconds, Math.Max(data.ease, next.ease));
        frozen = seconds > 0 && (stops || leaving != null) ? Freeze() : null;
        leaving = seconds > 0 ? old : null;
        (fade, faded) = (seconds, 0);
        // The new state is set before any behaviour is called. Otherwise, a behaviour that changes the
        // state again would make the old state end twice.
        var entered = current = new StatePlayback(next, start, StateAnimator.Hash($"{data.name}.{next.name}"));
        if (old is { WasEntered: true })
            foreach (var behaviour in BehavioursOf(old.State))
                Safely.Run(animator, (behaviour, layer: this), static call => call.behaviour.WhenLeft(call.layer.animator, call.layer.index));
        if (current != entered)
            return;
        entered.WasEntered = true;
        foreach (var behaviour in BehavioursOf(next))
            if (current == entered)
                Safely.Run(animator, (behaviour, layer: this), static call => call.behaviour.WhenEntered(call.layer.animator, call.layer.index));
    }

    private StateBehaviour[] BehavioursOf(GraphState state)
    {
        if (!behaviours.TryGetValue(state, out var own))
            behaviours[state] = own = Array.ConvertAll(state.behaviours, TreeCopier.Own);
        return own;
    }

    public void Run(float seconds, List<ClipEvent> fired)
    {
        var ease = Within ?? data.ease;
        shown = ease > 0 ? Maths.MoveTowards(shown, Goal, MathF.Abs(seconds) / ease) : Goal;
        if (current == null && data.states.Length > 0)
            GoTo(data.states[0].name, 0);
        if (current == null)
            return;
        FollowFloats(current, seconds);
        FollowFloats(leaving, seconds);
        current.Run(seconds * SpeedOf(current), fired);
        leaving?.Run(seconds * SpeedOf(leaving), fired);
        if (leaving != null && (faded += MathF.Abs(seconds)) >= fade)
            leaving = null;
        foreach (var field in current.State.fields)
            AnimationStage.MoveField(animator.WorldObject, field, current.Clip.Time);
        // A behaviour may change the state. EveryFrame is then called for the new state from the next frame on.
        var running = current;
        foreach (var behaviour in BehavioursOf(running.State))
            if (current == running)
                Safely.Run(animator, (behaviour, layer: this), static call => call.behaviour.EveryFrame(call.layer.animator, call.layer.index));
        if (Next() is { } transition)
        {
            animator.UseUpTriggers(transition);
            GoTo(transition.to, transition.fade);
        }
    }

    /// <summary>Adds the current state to a pose, together with the old state while that fades out.</summary>
    /// <returns>How much of the pose comes from states with motions, from 0 to 1. Where this is below
    /// 1, the lower layers show through.</returns>
    public float Add(Skeleton skeleton, Pose pose)
    {
        var share = leaving == null ? 1 : Maths.SmoothStep(faded / fade);
        var arriving = share * ShareOf(current);
        var remaining = (1 - share) * (frozen != null ? frozenShare : ShareOf(leaving));
        var filled = arriving + remaining;
        if (arriving > 0)
            AddState(skeleton, pose, current!, arriving / filled);
        if (remaining > 0 && frozen != null)
            pose.Add(frozen, remaining / filled);
        else if (remaining > 0)
            AddState(skeleton, pose, leaving!, remaining / filled);
        return filled;
    }

    private static float ShareOf(StatePlayback? playback) => playback is { State.motions.Length: > 0 } ? 1 : 0;

    private Pose Freeze()
    {
        var skeleton = animator.Skeleton;
        var pose = new Pose(skeleton.Count);
        frozenShare = Add(skeleton, pose);
        pose.Finish(skeleton.Rest);
        return pose;
    }

    private void AddState(Skeleton skeleton, Pose pose, StatePlayback playback, float weight)
    {
        var motions = playback.State.motions;
        var weights = playback.Weights;
        Blend(playback);
        for (var i = 0; i < motions.Length; i++)
            if (motions[i].clip.IsAlive())
                // Shows all clips at the same share of their length, so that the feet touch the ground at the same time in each clip.
                pose.Add(skeleton, motions[i].clip!, playback.Clip.Share * motions[i].clip!.Length, weights[i] * weight);
    }

    /// <summary>
    /// Moves the blend of a state gradually towards the current values of its parameters. Only for
    /// states with a <see cref="GraphState.blendEase"/>.
    /// </summary>
    private void FollowFloats(StatePlayback? playback, float seconds)
    {
        if (playback is not { State: { blendEase: > 0 } state })
            return;
        var goal = FloatsOf(state);
        var next = Vector2.Lerp(playback.Point ?? goal, goal, 1 - MathF.Exp(-MathF.Abs(seconds) / state.blendEase));
        // A parameter that was NaN for a moment must not stay in the blend forever.
        playback.Point = float.IsFinite(next.X + next.Y) ? next : goal;
    }

    private Vector2 FloatsOf(GraphState state) => new(animator.GetFloat(state.blendX), state.blendY == "" ? 0 : animator.GetFloat(state.blendY));

    /// <summary>
    /// Calculates how much each motion of a state contributes to the blend: the closer the motion is to the blend parameters, the more.
    /// </summary>
    private void Blend(StatePlayback playback)
    {
        var (state, weights) = (playback.State, playback.Weights);
        if (state.keepsBlend && playback.IsBlended)
            return;
        playback.IsBlended = true;
        if (weights.Length < 2)
        {
            Array.Fill(weights, 1);
            return;
        }
        var point = playback.Point ?? FloatsOf(state);
        if (state.blendY == "")
            BlendAlongLine(state.motions, point.X, weights);
        else
            BlendInPlane(state.motions, point.X, point.Y, weights);
    }

    private static void BlendAlongLine(GraphMotion[] motions, float x, float[] weights)
    {
        Array.Clear(weights);
        var (below, above) = (-1, -1);
        for (var i = 0; i < motions.Length; i++)
        {
            if (motions[i].x <= x && (below < 0 || motions[i].x > motions[below].x))
                below = i;
            if (motions[i].x >= x && (above < 0 || motions[i].x < motions[above].x))
                above = i;
        }
        if (below < 0 || above < 0 || motions[below].x == motions[above].x)
        {
            // If x isn't a number (NaN), there is no motion on either side of it. The first motion is shown then.
            weights[Math.Max(0, below < 0 ? above : below)] = 1;
            return;
        }
        var share = (x - motions[below].x) / (motions[above].x - motions[below].x);
        (weights[below], weights[above]) = (1 - share, share);
    }

    /// <summary>Calculates the weights of motions for a point in a plane. At a motion's own point, only this motion counts.</summary>
    private static void BlendInPlane(GraphMotion[] motions, float x, float y, float[] weights)
    {
        var sum = 0f;
        for (var i = 0; i < motions.Length; i++)
        {
            var weight = 1f;
            for (var j = 0; j < motions.Length; j++)
            {
                var (dx, dy) = (motions[j].x - motions[i].x, motions[j].y - motions[i].y);
                var length = dx * dx + dy * dy;
                if (length > 0)
                    weight = Math.Min(weight, 1 - ((x - motions[i].x) * dx + (y - motions[i].y) * dy) / length);
            }
            weights[i] = Math.Max(0, weight);
            sum += weights[i];
        }
        for (var i = 0; i < weights.Length; i++)
            weights[i] = sum > 0 ? weights[i] / sum : i == 0 ? 1 : 0;
    }

    /// <summary>Returns how fast a state has to run, so that clips of different lengths stay in step while they are blended.</summary>
    private float SpeedOf(StatePlayback playback)
    {
        var (state, length) = (playback.State, 0f);
        Blend(playback);
        for (var i = 0; i < state.motions.Length; i++)
            length += playback.Weights[i] * (state.motions[i].clip.Alive()?.Length ?? 0);
        var pace = length > 0 ? playback.Clip.Length / length : 1;
        return pace * state.speed * (state.speedParameter == "" ? 1 : animator.GetFloat(state.speedParameter));
    }

    private GraphTransition? Next()
    {
        foreach (var transition in data.anyState)
            if ((transition.toItself || transition.to != current!.State.name) && IsOpen(transition))
                return transition;
        foreach (var transition in current!.State.transitions)
            if (IsOpen(transition))
                return transition;
        return null;
    }

    private bool IsOpen(GraphTransition transition) =>
        (transition.after < 0 || current!.Progress >= transition.after)
        && (transition.after >= 0 || transition.conditions.Length > 0)
        && animator.Meets(transition);

    /// <summary>A state that is playing.</summary>
    private sealed class StatePlayback
    {
        /// <summary>How many times the state has played through, for example 1.5 in the middle of the second time.</summary>
        private float rounds;

        public StatePlayback(GraphState state, float start, int hash)
        {
            (State, Hash) = (state, hash);
            var length = 0f;
            foreach (var motion in state.motions)
                length = Math.Max(length, motion.clip.Alive()?.Length ?? 0);
            // A state without clips lasts for one second, since transitions may wait for its end.
            Clip = new ClipPlayback(length > 0 ? length : 1, state.loop, state.events);
            Clip.SetTime(start * Clip.Length);
            rounds = start;
            Weights = new float[state.motions.Length];
        }

        public GraphState State { get; }

        /// <summary>Hash of the state's name in the form "Layer.State".</summary>
        public int Hash { get; }
        public ClipPlayback Clip { get; }

        /// <summary>
        /// Whether the state's behaviours have been notified that the state has begun. If another state
        /// replaces it before that, they are never notified.
        /// </summary>
        public bool WasEntered { get; set; }
        public float[] Weights { get; }

        /// <summary>
        /// The current blend values, which follow the animator's parameters gradually. Null before the first frame.
        /// Also null if the state uses the parameters directly.
        /// </summary>
        public Vector2? Point { get; set; }

        /// <summary>Whether <see cref="Weights"/> has been calculated at least once.</summary>
        public bool IsBlended { get; set; }

        public float Progress => State.loop ? rounds : Clip.IsOver ? 1 : Clip.Share;

        public void Run(float seconds, List<ClipEvent> fired)
        {
            Clip.Advance(seconds, fired);
            rounds += seconds / Clip.Length;
        }
    }
}
