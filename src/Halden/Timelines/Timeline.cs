using System;

namespace Halden;

/// <summary>A sequence such as a cut scene: clips and triggers on several tracks. Each track controls one component of the scene.</summary>
public sealed class Timeline : DataAsset
{
    public TimelineTrack[] tracks = [];

    /// <summary>How long the timeline takes, in seconds: until all its clips have ended and all its triggers have fired.</summary>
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
    /// <summary>The name of the track, by which <see cref="TimelinePlayer.Bind"/> binds it to a component.</summary>
    public string stream = "";
    public TimelineClip[] clips = [];
    public TimelineTrigger[] triggers = [];
}

[Stored]
public sealed class TimelineClip
{
    /// <summary>When the clip starts, in seconds since the start of the timeline. <see cref="length"/> is also in seconds.</summary>
    public float start;
    public float length = 1;
    public ClipBehaviour? behaviour;
}

/// <summary>
/// What a clip of a timeline does to the component that its track controls. Each playback uses its own copy of the behaviour.
/// </summary>
[Stored]
public abstract class ClipBehaviour
{
    /// <summary>
    /// Called when the clip starts, or when its timeline resumes during the clip. <paramref name="bound"/> is null if the track
    /// controls no component.
    /// </summary>
    public virtual void WhenStarted(Component? bound) { }

    /// <param name="time">Seconds since the clip started.</param>
    public virtual void EveryFrame(Component? bound, float time, float length) { }

    /// <summary>Called when the clip has ended, or when its timeline is paused or stopped during the clip.</summary>
    public virtual void WhenStopped(Component? bound) { }
}

/// <summary>
/// Calls a method by its name, on the object whose component the track controls. If the track controls no component, the method
/// is called on the <see cref="TimelinePlayer"/>'s own object.
/// </summary>
[Stored]
public sealed class TimelineTrigger
{
    /// <summary>When the method is called, in seconds from the beginning of the timeline.</summary>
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

    /// <summary>The argument's value, unless it is a string. For <see cref="ArgumentKind.Bool"/>, everything but 0 is true.</summary>
    public float number;

    internal object Value => kind switch
    {
        ArgumentKind.Float => number,
        ArgumentKind.Int => (int)number,
        ArgumentKind.Bool => number != 0,
        _ => text,
    };
}
