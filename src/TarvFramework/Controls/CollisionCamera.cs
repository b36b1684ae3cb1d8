using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where the lines that look for obstacles go: to the centre, also to the sides, above and below, or to all.</summary>
public enum CollisionCameraType { Center = 0, Horizontal = 1, Vertical = 2, Cross = 3 }

public class CollisionCameraSettings : BaseData
{
    public bool enable;
    public CollisionCameraType type;
    public Layers layerMask = Layers.All;

    /// <summary>How much nearer to the player than the obstacle the camera goes; negative goes farther.</summary>
    public float moveTowards;

    /// <summary>Share of the view within which the outer lines run.</summary>
    public float viewSize = 0.5f;

    /// <summary>Where the lines begin, as a path below the player.</summary>
    public string childName = "";

    public void Add(WorldObject? camera) => throw new NotImplementedException();
}

/// <summary>Shows each picture from before the obstacle that hides the player. Its settings have the meanings of <see cref="CollisionCameraSettings"/>.</summary>
public class CollisionCamera : Script
{
    public CollisionCameraType type;
    public Layers layerMask = Layers.All;
    public float moveTowards;
    public float viewSize = 0.5f;
    public string childName = "";

    /// <summary>True when something is in the way; the position is then before it.</summary>
    public bool CheckView(Transform start, ref Vector3 position) => throw new NotImplementedException();
}
