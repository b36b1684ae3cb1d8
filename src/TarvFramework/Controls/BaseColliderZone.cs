using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Base class of the components that turn the inside of their object's collider into a zone with special
/// rules. Without a collider, the object is destroyed.
/// </summary>
public abstract class BaseColliderZone : Script
{
    /// <summary>The layer that rays ignore, so that a click goes through the zone and hits what is behind it.</summary>
    private const int NoRays = 2;

    protected override void WhenStarted()
    {
        WorldObject.Layer = NoRays;
        if (WorldObject.Get<ColliderBase>().IsAlive())
            Join(Tarv.Game.Scene);
        else
            HaldenWrapper.Destroy(WorldObject);
    }

    /// <summary>Called when the zone starts. Overrides add the zone to the scene handler's list for zones of their kind.</summary>
    protected abstract void Join(SceneHandler scene);

    /// <summary>Returns whether the point is in the zone. In 3D, the point's height doesn't matter.</summary>
    public bool IsWithin(Vector3 point)
    {
        if (WorldObject.Get<Collider>() is not { } collider)
            return WorldObject.Get<Collider2D>().Alive()?.Overlaps(new(point.X, point.Y)) ?? false;
        var bounds = collider.Bounds;
        return bounds.Contains(point with { Y = bounds.Center.Y })
            && collider.Meets(new(point with { Y = bounds.Max.Y + 1 }, -Vector3.UnitY), out _);
    }

    /// <summary>
    /// Replaces a point that lies outside the zone with a point on the zone's surface. The new point is
    /// near the old one, but not always the nearest.
    /// </summary>
    public void ClosestPoint(ref Vector3 point)
    {
        ColliderBase? zone = WorldObject.Get<Collider>().IsAlive() ? WorldObject.Get<Collider>() : WorldObject.Get<Collider2D>();
        if (!zone.IsAlive())
            return;
        // The collider can be smaller than its bounding box, so the point moves inwards from the box until it reaches the collider.
        var bounds = zone.Bounds;
        point = bounds.ClosestPoint(point);
        var way = bounds.Center - point;
        if (zone.Meets(new(point, way), out var hit, way.Length()))
            point = hit.Point;
    }
}

/// <summary>A zone in which clicks don't move the player.</summary>
[MenuPath("Tarv Framework/Controls/No Click Move")]
public class NoClickMove : BaseColliderZone
{
    protected override void Join(SceneHandler scene) => scene.AddNoClickMove(this);
}
