using System;

namespace Halden;

/// <summary>A sequence: what happens in the course of a cut scene, on tracks that are bound to components of the scene.</summary>
public sealed class Timeline : DataAsset
{
    public TimelineTrack[] tracks = [];

    /// <summary>Seconds to the end of the last clip or trigger.</summary>
    public float Length
    {
        get
        {
            var length = 0f;
            foreach (var track in tracks)
            {
                foreach (var clip in track.clips)
                    length = Math.Max(length, clip.start + clip.length);
                foreach (var trigger in track.triggers)
                    length = Math.Max(length, trigger.time);
            }
            return length;
        }
    }
}

[Stored]
public sealed class TimelineTrack
{
    /// <summary>By which a player finds the track to bind it.</summary>
    public string stream = "";
    public TimelineClip[] clips = [];
    public TimelineTrigger[] triggers = [];
}

[Stored]
public sealed class TimelineClip
{
    /// <summary>Seconds, as all times here.</summary>
    public float start;
    public float length = 1;
    public ClipBehaviour? behaviour;
}

/// <summary>What a clip of a timeline does to the component that its track is bound to. Each play uses a copy of its own.</summary>
[Stored]
public abstract class ClipBehaviour
{
    public virtual void WhenStarted(Component? bound) { }

    /// <param name="time">Seconds since the clip's start.</param>
    public virtual void EveryFrame(Component? bound, float time, float length) { }

    /// <summary>The clip has ended, or its timeline pauses or stops.</summary>
    public virtual void WhenStopped(Component? bound) { }
}

/// <summary>Calls a method by name on the object of the bound component.</summary>
[Stored]
public sealed class TimelineTrigger
{
    public float time;
    public string method = "";
    public TriggerArgument[] arguments = [];

    internal object?[] Values => Array.ConvertAll(arguments, argument => argument.Value);
}

public enum ArgumentKind { Text, Float, Int, Bool }

[Stored]
public sealed class TriggerArgument
{
    public ArgumentKind kind;
    public string text = "";

    /// <summary>Of all kinds but texts; not 0 is true.</summary>
    public float number;

    internal object Value => kind switch
    {
        ArgumentKind.Float => number,
        ArgumentKind.Int => (int)number,
        ArgumentKind.Bool => number != 0,
        _ => text,
    };
}
