using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>The playback of one clip of a <see cref="ClipPlayer"/>. Keeps its layer and speed when the clip stops.</summary>
public sealed class ClipState
{
    private readonly ClipEntry entry;
    private readonly ClipPlayback playback;
    private float goal, fadePerSecond;
    private bool timeWasSet;

    internal ClipState(ClipEntry entry)
    {
        this.entry = entry;
        playback = new ClipPlayback(entry.clip!.Length, entry.loop, entry.events);
    }

    public string Name => entry.Name;
    public MotionClip Clip => entry.clip!;

    /// <summary>Length of the clip at normal speed, in seconds.</summary>
    public float Length => playback.Length;
    public int Layer { get; set; }

    /// <summary>Playback speed of the clip; 1 for normal speed, negative to play backwards.</summary>
    public float Speed { get; set; } = 1;
    public float Weight { get; private set; }
    public bool IsPlaying { get; private set; }
    public float Time => playback.Time;

    /// <summary>
    /// How far the clip has played: 0 at its start, 1 at its end. If this is set while the clip isn't playing, the clip will begin there.
    /// </summary>
    public float NormalizedTime
    {
        get => playback.Share;
        set
        {
            playback.SetTime((value is < 0 or > 1 ? Maths.Repeat(value, 1) : value) * Length);
            timeWasSet = true;
        }
    }

    internal void Begin()
    {
        if (!IsPlaying && !timeWasSet)
            playback.SetTime(Speed < 0 ? Length : 0);
        timeWasSet = false;
        IsPlaying = true;
    }

    internal void FadeTo(float weight, float seconds)
    {
        goal = weight;
        fadePerSecond = seconds > 0 ? MathF.Abs(weight - Weight) / seconds : 0;
        if (seconds <= 0)
            Weight = weight;
    }

    internal void Stop()
    {
        IsPlaying = false;
        Weight = goal = fadePerSecond = 0;
        timeWasSet = false;
    }

    internal void Run(float seconds, List<ClipEvent> fired)
    {
        playback.Advance(seconds * Speed, fired);
        Weight = Maths.MoveTowards(Weight, goal, fadePerSecond * seconds);
    }

    internal void MoveFields(WorldObject animated)
    {
        foreach (var field in entry.fields)
            AnimationStage.MoveField(animated, field, Time);
    }

    internal void EndIfOver()
    {
        if (IsPlaying && (playback.IsOver || goal == 0 && Weight == 0))
            Stop();
    }
}
