using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Halden;

// Finds the scenery on which navigation is based: all solid objects that haven't moved since they were loaded.
internal sealed partial class PhysicsSpace
{
    private int markedVersion = -1;
    private bool sceneryOnly;

    /// <summary>Increases whenever scenery is added, removed or changed.</summary>
    public int SceneryVersion { get; set; }

    public Box SceneryBounds { get; private set; }

    /// <summary>
    /// Marks the colliders that are scenery, but only if scenery has changed since the last call. Returns whether there is any scenery.
    /// </summary>
    public bool PrepareScenery()
    {
        if (solver == null)
            return false;
        Sync();
        if (markedVersion == SceneryVersion)
            return SceneryBounds != default;
        SceneryBounds = default;
        foreach (var proxy in solver.DynamicTree.Proxies)
        {
            var collider = Collider.Of(proxy);
            collider.IsScenery = collider.Settled && !collider.IsTrigger && !collider.IsCarried;
            if (!collider.IsScenery)
                continue;
            var box = new Box(proxy.WorldBoundingBox.Min, proxy.WorldBoundingBox.Max);
            SceneryBounds = SceneryBounds == default ? box : SceneryBounds.Include(box);
        }
        markedVersion = SceneryVersion;
        return SceneryBounds != default;
    }

    public bool CastDownToScenery(Vector3 from, out RayHit hit)
    {
        sceneryOnly = true;
        var met = Cast(new Ray(from, -Vector3.UnitY), float.PositiveInfinity, Layers.All, out hit);
        sceneryOnly = false;
        return met;
    }

    /// <summary>Returns whether an upright capsule around this centre touches no scenery.</summary>
    public bool IsFreeOfScenery(CapsuleShape capsule, Vector3 middle)
    {
        var half = new Vector3(capsule.Radius, capsule.Length / 2 + capsule.Radius, capsule.Radius);
        Nearby.Clear();
        Solver.DynamicTree.Query(Nearby, new JBoundingBox(middle - half, middle + half));
        foreach (var proxy in Nearby)
            if (Collider.Of(proxy).IsScenery &&
                !((RigidBodyShape)proxy).Distance(capsule, JQuaternion.Identity, middle, out _, out _, out _, out _))
                return false;
        return true;
    }
}
