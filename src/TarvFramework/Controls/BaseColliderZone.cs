using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A zone that its object's collider marks.</summary>
public abstract class BaseColliderZone : Script
{
    /// <summary>The layer that rays pass by: a click shall meet what lies behind the zone.</summary>
    private const int NoRays = 2;

    protected override void WhenStarted()
    {
        WorldObject.Layer = NoRays;
        if (WorldObject.Get<ColliderBase>().IsAlive())
            Join(Tarv.Game.Scene);
        else
            HaldenWrapper.Destroy(WorldObject);
    }

    /// <summary>The scene's handler then asks it.</summary>
    protected abstract void Join(SceneHandler scene);

    /// <summary>The height of the point doesn't count.</summary>
    public bool IsWithin(Vector3 point)
    {
        if (WorldObject.Get<Collider>() is not { } collider)
            return WorldObject.Get<Collider2D>().Alive()?.Overlaps(new(point.X, point.Y)) ?? false;
        var bounds = collider.Bounds;
        return bounds.Contains(point with { Y = bounds.Center.Y })
            && collider.Meets(new(point with { Y = bounds.Max.Y + 1 }, -Vector3.UnitY), out _);
    }

    /// <summary>Moves the point onto the zone.</summary>
    public void ClosestPoint(ref Vector3 point)
    {
        ColliderBase? zone = WorldObject.Get<Collider>().IsAlive() ? WorldObject.Get<Collider>() : WorldObject.Get<Collider2D>();
        if (!zone.IsAlive())
            return;
        // The box around the zone is larger than itself: a ray to the middle finds its surface.
        var bounds = zone.Bounds;
        point = bounds.ClosestPoint(point);
        var way = bounds.Center - point;
        if (zone.Meets(new(point, way), out var hit, way.Length()))
            point = hit.Point;
    }
}

/// <summary>A click in this zone doesn't move the player.</summary>
[MenuPath("Tarv Framework/Controls/No Click Move")]
public class NoClickMove : BaseColliderZone
{
    protected override void Join(SceneHandler scene) => scene.AddNoClickMove(this);
}
