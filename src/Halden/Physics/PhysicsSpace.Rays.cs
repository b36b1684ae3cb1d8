using System;
using System.Collections.Generic;
using Jitter2.Collision;

namespace Halden;

internal sealed partial class PhysicsSpace
{
    private const int IgnoreRayLayer = 2;

    /// <summary>
    /// How far before its given start a ray begins, in world units. Otherwise a ray that starts exactly on a surface would miss it.
    /// </summary>
    public const float RunUp = 1e-4f;

    // These delegates are created only once, so that rays don't allocate memory. They read the ray from the fields below.
    private readonly DynamicTree.RayCastFilterPre mayMeet;
    private readonly DynamicTree.RayCastFilterPost keepForNearest;
    private readonly DynamicTree.RayCastFilterPost keepForAll;
    private Layers castMask;
    private Ray castRay;
    private List<RayHit>? castHits;

    public bool Cast(Ray ray, float length, Layers mask, out RayHit hit)
    {
        hit = default;
        if (!Prepare(ray, mask) || !solver!.DynamicTree.RayCast(
                ray.At(-RunUp), ray.Direction, Reach(length + RunUp), mayMeet, keepForNearest, out var proxy, out var normal, out var distance))
            return false;
        distance = MathF.Max(0, distance - RunUp);
        hit = new(Collider.Of(proxy!), ray.At(distance), normal, distance);
        return true;
    }

    public List<RayHit> CastAll(Ray ray, float length, Layers mask)
    {
        var hits = new List<RayHit>();
        if (!Prepare(ray, mask))
            return hits;
        castHits = hits;
        solver!.DynamicTree.RayCast(ray.At(-RunUp), ray.Direction, Reach(length + RunUp), mayMeet, keepForAll, out _, out _, out _);
        castHits = null;
        hits.Sort(NearestFirst);
        return hits;
    }

    private static int NearestFirst(RayHit a, RayHit b) => a.Distance != b.Distance
        ? a.Distance.CompareTo(b.Distance) : a.Collider.Serial.CompareTo(b.Collider.Serial);

    private static Layers RayMask(Layers mask) => mask == Layers.All ? ~(1 << IgnoreRayLayer) : mask;

    private bool Prepare(Ray ray, Layers mask)
    {
        if (solver == null || ray.Direction == default)
            return false;
        Sync();
        castMask = RayMask(mask);
        castRay = ray;
        return true;
    }

    /// <summary>Returns the next number above a ray's length, since the solver would leave out a hit at the ray's exact end.</summary>
    private static float Reach(float length) => length >= float.MaxValue ? float.MaxValue : MathF.BitIncrement(length);

    private bool MayMeet(IDynamicTreeProxy proxy)
    {
        var collider = Collider.Of(proxy);
        if (sceneryOnly)
            return collider.IsScenery;
        return (RaysMeetTriggers || !collider.IsTrigger) && castMask.Has(collider.WorldObject.Layer);
    }

    /// <summary>Returns whether a hit counts. A hit at a distance of 0 doesn't: it means that the ray begins inside the collider.</summary>
    private static bool KeepForNearest(DynamicTree.RayCastResult result) => result.Lambda > 0;

    /// <summary>Records a hit, but only the nearest one of each collider. Always returns false, so that the ray continues.</summary>
    private bool KeepForAll(DynamicTree.RayCastResult result)
    {
        if (result.Lambda <= 0)
            return false;
        var distance = MathF.Max(0, result.Lambda - RunUp);
        var hit = new RayHit(Collider.Of(result.Entity!), castRay.At(distance), result.Normal, distance);
        var known = castHits!.FindIndex(other => other.Collider == hit.Collider);
        if (known < 0)
            castHits.Add(hit);
        else if (hit.Distance < castHits[known].Distance)
            castHits[known] = hit;
        return false;
    }
}
