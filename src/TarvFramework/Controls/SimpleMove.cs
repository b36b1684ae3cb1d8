using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Walks straight to a point.</summary>
public class SimpleMove : Script
{
    /// <summary>Walks at its own height.</summary>
    [OldName("ignoreYRotation")] public bool ignoreHeightDistance = true;

    public bool smooth = true;
    public float speedSmoothing = 10;
    public float rotationDamping = 6;

    public void MoveTo(float speed, Vector3 position) => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();
}
