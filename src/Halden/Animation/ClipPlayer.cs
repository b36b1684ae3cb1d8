using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>A clip of a <see cref="ClipPlayer"/>, with settings that the clip's own file can't hold.</summary>
[Stored]
public sealed class ClipEntry
{
    /// <summary>Name by which scripts play the clip; empty for the clip's own name.</summary>
    public string name = "";
    public MotionClip? clip;
    public bool loop;
    public ClipEvent[] events = [];
    public FieldTrack[] fields = [];

    internal string Name => name != "" ? name : clip.Alive()?.Name ?? "";
}

/// <summary>Plays clips by name on the bones below its object: immediately, faded, queued or blended.</summary>
public sealed class ClipPlayer : Component
{
    /// <summary>A play mode: the new clip stops the other clips of its layer.</summary>
    public const int StopSameLayer = 0;

    /// <summary>A play mode: the new clip stops all other clips.</summary>
    public const int StopAll = 4;

    /// <summary>A queue mode: the new clip begins when all playing clips have ended, whatever their layers.</summary>
    public const int AfterOthers = 0;

    /// <summary>A queue mode: the new clip begins immediately.</summary>
    public const int Now = 2;

    [Stored] private ClipEntry[] clips = [];

    private readonly List<ClipState> states = [];
    private readonly List<Queued> queue = [];
    private readonly List<ClipEvent> fired = [];
    private Skeleton? skeleton;
    private Pose? pose, layerPose;

    private readonly record struct Queued(string Name, float Fade, int PlayMode);

    /// <summary>The clips that can be played. Setting a new list resets the state of all clips, such as how far they have played.</summary>
    public ClipEntry[] Clips
    {
        get => clips;
        set
        {
            clips = value ?? [];
            states.Clear();
        }
    }

    /// <summary>Name of the clip that starts whenever this component is enabled; empty for none.</summary>
    [field: Stored] public string PlaysAtStart { get; set; } = "";

    /// <summary>The state of the clip with this name, or null.</summary>
    public ClipState? this[string name]
    {
        get
        {
            foreach (var state in States)
                if (state.Name == name)
                    return state;
            return null;
        }
    }

    public List<ClipState> States
    {
        get
        {
            if (states.Count == 0)
                foreach (var entry in clips)
                    if (entry.clip.IsAlive())
                        states.Add(new ClipState(entry));
            return states;
        }
    }

    public bool IsPlaying(string name) => this[name] is { IsPlaying: true };

    public bool IsPlayingAny => States.Exists(state => state.IsPlaying);

    public void Add(MotionClip clip, string name = "", bool loop = false) =>
        Clips = [.. clips, new ClipEntry { clip = clip, name = name, loop = loop }];

    /// <summary>
    /// Starts a clip, and stops other clips as the play mode demands. If the clip itself is already playing, it goes on
    /// without starting again. Does nothing if the name is unknown.
    /// </summary>
    public void Play(string name, int playMode = StopSameLayer) => Start(name, 0, playMode);

    public void CrossFade(string name, float fade = 0.3f, int playMode = StopSameLayer) => Start(name, fade, playMode);

    public void PlayQueued(string name, int queueMode = AfterOthers, int playMode = StopSameLayer) =>
        CrossFadeQueued(name, 0, queueMode, playMode);

    public void CrossFadeQueued(string name, float fade = 0.3f, int queueMode = AfterOthers, int playMode = StopSameLayer)
    {
        if (this[name] == null)
            return;
        if (queueMode == Now || !IsPlayingAny)
            Start(name, fade, playMode);
        else
            queue.Add(new(name, fade, playMode));
    }

    /// <summary>
    /// Plays a clip, and changes its weight to <paramref name="weight"/> within
    /// <paramref name="fade"/> seconds. Doesn't affect other clips.
    /// </summary>
    public void Blend(string name, float weight = 1, float fade = 0.3f)
    {
        if (this[name] is not { } state)
            return;
        state.Begin();
        state.FadeTo(weight, fade);
    }

    public void Stop(string name) => this[name]?.Stop();

    public void Stop()
    {
        queue.Clear();
        foreach (var state in States)
            state.Stop();
    }

    private void Start(string name, float fade, int playMode)
    {
        if (this[name] is not { } started)
            return;
        foreach (var state in States)
            if (state != started && state.IsPlaying && (playMode == StopAll || state.Layer == started.Layer))
            {
                if (fade > 0)
                    state.FadeTo(0, fade);
                else
                    state.Stop();
            }
        started.Begin();
        started.FadeTo(1, fade);
    }

    internal override void SwitchedOn()
    {
        World.Animation.Players.Add(this);
        if (PlaysAtStart != "")
            Play(PlaysAtStart);
    }

    internal override void SwitchedOff() => World.Animation.Players.Remove(this);

    internal void Run(float seconds)
    {
        if (seconds <= 0)
            return;
        var top = int.MinValue;
        var bottom = int.MaxValue;
        foreach (var state in States)
        {
            if (!state.IsPlaying)
                continue;
            state.Run(seconds, fired);
            state.MoveFields(WorldObject);
            top = Math.Max(top, state.Layer);
            bottom = Math.Min(bottom, state.Layer);
        }
        if (top >= bottom)
            Show(bottom, top);
        foreach (var state in States)
            state.EndIfOver();
        if (queue.Count > 0 && !IsPlayingAny)
        {
            var next = queue[0];
            queue.RemoveAt(0);
            Start(next.Name, next.Fade, next.PlayMode);
        }
        // The events come last, since the methods that they call may start and stop clips.
        AnimationStage.FireEvents(WorldObject, fired);
    }

    /// <summary>
    /// Moves the bones as the playing clips demand. A layer hides the lower ones completely if its clips' weights add up to 1.
    /// </summary>
    private void Show(int bottom, int top)
    {
        if (skeleton == null || skeleton.Root.IsDestroyed)
        {
            skeleton = new Skeleton(WorldObject);
            (pose, layerPose) = (new Pose(skeleton.Count), new Pose(skeleton.Count));
        }
        pose!.Clear();
        for (var layer = bottom; layer <= top; layer++)
        {
            var sum = 0f;
            foreach (var state in states)
                if (state.IsPlaying && state.Layer == layer)
                    sum += state.Weight;
            if (sum <= 0)
                continue;
            layerPose!.Clear();
            foreach (var state in states)
                if (state.IsPlaying && state.Layer == layer)
                    layerPose.Add(skeleton, state.Clip, state.Time, state.Weight / sum);
            layerPose.Finish(skeleton.Rest);
            pose.Cover(layerPose, Math.Min(1, sum), null);
        }
        skeleton.Write(pose);
    }
}
