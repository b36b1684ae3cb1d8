using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>
/// Plays the timelines in <see cref="Takes"/>, only one at a time. Slow motion (<see cref="Clock.Scale"/>) affects them too.
/// </summary>
public sealed class TimelinePlayer : Component
{
    [Stored] private TimelineBinding[] bindings = [];

    /// <summary>
    /// The clips that are playing, each with a copy of its behaviour. The copy is needed because a behaviour may keep data while it runs.
    /// </summary>
    private readonly Dictionary<TimelineClip, ClipBehaviour> running = [];
    private Timeline? playing;
    private float time;
    private bool loops;

    /// <summary>
    /// Counts how often the playback has started, paused or stopped. If the number changes while a trigger or
    /// clip runs, the rest of the frame has to be skipped.
    /// </summary>
    private int turn;

    [field: Stored] public Timeline?[] Takes { get; set => field = value ?? []; } = [];

    /// <summary>
    /// Whether the first timeline in <see cref="Takes"/> plays as soon as this component is enabled. If code adds the component, it is
    /// enabled before the code can set this. Such code has to call <see cref="Play"/> instead.
    /// </summary>
    [field: Stored] public bool PlaysAtStart { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>The names of the tracks of all timelines in <see cref="Takes"/>, each listed only once.</summary>
    public List<string> Streams
    {
        get
        {
            var streams = new List<string>();
            foreach (var take in Takes)
                foreach (var track in take.Alive()?.tracks ?? [])
                    if (!streams.Contains(track.stream))
                        streams.Add(track.stream);
            return streams;
        }
    }

    /// <summary>Sets the component that the tracks named <paramref name="stream"/> control; null for none.</summary>
    public void Bind(string stream, Component? component)
    {
        var old = Array.Find(bindings, binding => binding.stream == stream);
        if (old != null)
            old.component = component;
        else
            bindings = [.. bindings, new TimelineBinding { stream = stream, component = component }];
    }

    /// <summary>
    /// Plays the timeline with this name from <see cref="Takes"/>, or the first timeline if the name is empty. It replaces the current
    /// timeline and starts at its beginning. Does nothing if no timeline is found.
    /// </summary>
    public void Play(string take = "", bool loop = false)
    {
        if (Array.Find(Takes, timeline => timeline.IsAlive() && (take == "" || timeline.Name == take)) is not { } found)
            return;
        Begin(found, loop);
    }

    private void Begin(Timeline take, bool loop)
    {
        Stop();
        playing = take;
        time = 0;
        loops = loop;
        IsPlaying = true;
    }

    public void Pause()
    {
        IsPlaying = false;
        turn++;
        StopClips(playing);
    }

    public void Resume() => IsPlaying = playing.IsAlive();

    public void Stop()
    {
        // The field is set to null before the clips stop, because a clip that stops may start the next timeline.
        var stopped = playing;
        (playing, IsPlaying) = (null, false);
        turn++;
        StopClips(stopped);
    }

    internal override void SwitchedOn()
    {
        World.Animation.Timelines.Add(this);
        if (PlaysAtStart)
            Play();
    }

    internal override void SwitchedOff()
    {
        Stop();
        World.Animation.Timelines.Remove(this);
    }

    internal void Run(float seconds)
    {
        if (!IsPlaying || seconds <= 0)
            return;
        var (timeline, from, now) = (playing!, time, turn);
        time += seconds;
        foreach (var track in timeline.tracks)
        {
            var bound = Bound(track);
            foreach (var trigger in track.triggers)
                if (turn == now && trigger.time <= time && (trigger.time > from || from == 0 && trigger.time == 0))
                    (bound ?? this).WorldObject.Send(trigger.method, trigger.Values);
            foreach (var clip in track.clips)
                if (turn == now)
                    Run(clip, from, bound);
            // A trigger or clip has called code that stopped, paused or restarted the playback. So the rest of this frame is skipped.
            if (turn != now)
                return;
        }
        if (time < timeline.Length)
            return;
        if (loops)
            Begin(timeline, loop: true);
        else
            Stop();
    }

    /// <summary>
    /// Starts, updates or stops a clip, as the current time requires. A clip that begins and ends
    /// between two frames is also started and stopped.
    /// </summary>
    private void Run(TimelineClip clip, float from, Component? bound)
    {
        if (clip.behaviour == null || time < clip.start)
            return;
        var end = clip.start + clip.length;
        if (from < end && !running.ContainsKey(clip))
        {
            var begun = running[clip] = TreeCopier.Own(clip.behaviour);
            Safely.Run(this, (begun, bound), static call => call.begun.WhenStarted(call.bound));
        }
        if (!running.TryGetValue(clip, out var behaviour))
            return;
        if (time < end)
            Safely.Run(this, (behaviour, bound, clip, time), static call => call.behaviour.EveryFrame(call.bound, call.time - call.clip.start, call.clip.length));
        else
            Stop(clip, bound);
    }

    private void StopClips(Timeline? take)
    {
        if (running.Count == 0)
            return;
        foreach (var track in take.Alive()?.tracks ?? [])
            foreach (var clip in track.clips)
                Stop(clip, Bound(track));
    }

    private void Stop(TimelineClip clip, Component? bound)
    {
        if (running.Remove(clip, out var behaviour))
            Safely.Run(this, (behaviour, bound), static call => call.behaviour.WhenStopped(call.bound));
    }

    private Component? Bound(TimelineTrack track)
    {
        foreach (var binding in bindings)
            if (binding.stream == track.stream)
                return binding.component.IsAlive() ? binding.component : null;
        return null;
    }
}

[Stored]
internal sealed class TimelineBinding
{
    public string stream = "";
    public Component? component;
}
