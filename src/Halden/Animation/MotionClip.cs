using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>An animation clip: a movement of bones, found by their names: one clip moves every skeleton that has them.</summary>
public sealed class MotionClip : EngineObject
{
    /// <summary>Keys per second; files with other keys are brought to this when they are read.</summary>
    public const int Rate = 60;

    public MotionClip(string name, float length, IReadOnlyList<BoneTrack> tracks)
    {
        Name = name;
        Length = length;
        Tracks = [.. tracks];
    }

    /// <summary>Seconds.</summary>
    public float Length { get; }

    public BoneTrack[] Tracks { get; }
}

/// <summary>The way of one bone in its parent's space. Arrays hold one value for each key, a single one for a bone that rests, or none.</summary>
public sealed class BoneTrack(string bone, Vector3[] positions, Quaternion[] rotations, Vector3[] scales)
{
    public string Bone => bone;
    public Vector3[] Positions => positions;
    public Quaternion[] Rotations => rotations;
    public Vector3[] Scales => scales;
}

/// <summary>An animation event, at a moment of a clip: a method called by name on the animated object.</summary>
[Stored]
public sealed class ClipEvent
{
    /// <summary>Seconds from the clip's start.</summary>
    public float time;
    public string method = "";

    /// <summary>At most one of these is handed over: the text if there is one, else the number if it is asked for.</summary>
    public string text = "";
    public bool passNumber;
    public float number;

    /// <summary>The number goes to a method that takes a whole one.</summary>
    public bool isWhole;

    internal object?[] Arguments =>
        text != "" ? [text] : !passNumber ? [] : isWhole ? [(int)number] : [number];
}

/// <summary>A number field of a component that a clip moves.</summary>
[Stored]
public sealed class FieldTrack
{
    /// <summary>Class of the component on the animated object.</summary>
    public string component = "";
    public string field = "";
    public Curve curve = new();
}
