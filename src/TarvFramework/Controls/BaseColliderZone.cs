using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A zone that its object's collider marks.</summary>
public abstract class BaseColliderZone : Script
{
    public bool IsWithin(Vector3 point) => throw new NotImplementedException();

    /// <summary>Moves the point into the zone.</summary>
    public void ClosestPoint(ref Vector3 point) => throw new NotImplementedException();
}

/// <summary>A click in this zone doesn't move the player.</summary>
public class NoClickMove : BaseColliderZone;
