using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>An animation clip. It can move every skeleton whose bones have the names in its tracks.</summary>
public sealed class MotionClip : EngineObject
{
    /// <summary>The number of keyframes per second in all clips. Files with another rate are converted when they are read.</summary>
    public const int Rate = 60;

    public MotionClip(string name, float length, IReadOnlyList<BoneTrack> tracks)
    {
        Name = name;
        Length = length;
        Tracks = [.. tracks];
    }

    /// <summary>Length of the clip, in seconds.</summary>
    public float Length { get; }

    public BoneTrack[] Tracks { get; }
}

/// <summary>
/// The movement of one bone, relative to its parent. Each array has one entry for each keyframe, or a single one for
/// the whole clip. An empty array keeps the rest pose.
/// </summary>
public sealed class BoneTrack(string bone, Vector3[] positions, Quaternion[] rotations, Vector3[] scales)
{
    public string Bone => bone;
    public Vector3[] Positions => positions;
    public Quaternion[] Rotations => rotations;
    public Vector3[] Scales => scales;
}

/// <summary>An animation event: at some moment of a clip, calls a method on the animated object by name.</summary>
[Stored]
public sealed class ClipEvent
{
    /// <summary>When the event happens, in seconds from the clip's start.</summary>
    public float time;
    public string method = "";

    /// <summary>Text that <see cref="method"/> receives; empty for none.</summary>
    public string text = "";

    /// <summary>Whether the method receives <see cref="number"/>. If there is a <see cref="text"/>, it receives the text instead.</summary>
    public bool passNumber;
    public float number;

    /// <summary>Whether <see cref="number"/> is passed to the method as an int, instead of a float.</summary>
    public bool isWhole;

    internal object?[] Arguments =>
        text != "" ? [text] : !passNumber ? [] : isWhole ? [(int)number] : [number];
}

/// <summary>A curve that writes a float field of a component while a clip plays.</summary>
[Stored]
public sealed class FieldTrack
{
    /// <summary>Class name of the component that has the field. The component is on the animated object.</summary>
    public string component = "";
    public string field = "";

    /// <summary>The field's value over time. The times are in seconds from the beginning of the clip.</summary>
    public Curve curve = new();
}
