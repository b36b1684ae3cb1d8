using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Whether rays use 3D physics, 2D physics or both. If they use both, this also decides which of the two is tried first. Stored data
/// contains this enum's numeric values, so they must not change.
/// </summary>
public enum RaycastType { Only3D = 0, Only2D = 1, First3D = 2, First2D = 3 }

/// <summary>What a ray has hit, in the same form for 3D and 2D.</summary>
public class RaycastOutput
{
    /// <summary>Distance from the ray's origin to the point that was hit; infinite if nothing was hit.</summary>
    public float distance = float.PositiveInfinity;
    public Vector3 point;
    public Vector3 normal;

    /// <summary>The transform of the body that was hit, or of the collider if it has no body.</summary>
    public Transform? transform;

    public RaycastOutput() { }

    public RaycastOutput(RayHit hit, Vector3 origin)
    {
        (point, normal, transform) = (hit.Point, hit.Normal, hit.Transform);
        distance = Vector3.Distance(origin, point);
    }
}

public class RaycastOutputSorter : IComparer<RaycastOutput>
{
    public int Compare(RaycastOutput? x, RaycastOutput? y) => x!.distance.CompareTo(y!.distance);
}

/// <summary>Casts rays in 3D, 2D or both, depending on the game's settings.</summary>
public static class RaycastHelper
{
    private static readonly RaycastOutputSorter sorter = new();

    public static bool Raycast(Vector3 origin, Vector3 direction, out RaycastOutput output) =>
        Raycast(origin, direction, out output, float.PositiveInfinity, Layers.All);

    public static bool Raycast(Vector3 origin, Vector3 direction, out RaycastOutput output, float distance, Layers layerMask)
    {
        var found = Cast(origin, direction, out var hit, distance, layerMask);
        output = found ? new RaycastOutput(hit, origin) : new RaycastOutput();
        return found;
    }

    /// <summary>
    /// Returns whether a ray hits something. Creates no object for the result, so it suits rays that are cast every frame.
    /// </summary>
    public static bool Cast(Vector3 origin, Vector3 direction, out RayHit hit, float distance, Layers layerMask)
    {
        hit = default;
        return Tarv.GameSettings.raycastType switch
        {
            RaycastType.Only3D => Physics.Cast(origin, direction, out hit, distance, layerMask),
            RaycastType.Only2D => Physics2D.Cast(origin, direction, out hit, distance, layerMask),
            RaycastType.First3D => Physics.Cast(origin, direction, out hit, distance, layerMask) || Physics2D.Cast(origin, direction, out hit, distance, layerMask),
            RaycastType.First2D => Physics2D.Cast(origin, direction, out hit, distance, layerMask) || Physics.Cast(origin, direction, out hit, distance, layerMask),
            _ => false,
        };
    }

    /// <summary>
    /// Returns the ray that leads from the camera through a point on the screen. In 2D games with only 2D physics, the ray
    /// is parallel to the z axis, since 2D physics can't follow a slanting ray.
    /// </summary>
    public static Ray FromScreen(Camera camera, Vector2 point)
    {
        var ray = camera.ScreenPointToRay(point);
        if (Tarv.GameSettings is not { horizontalPlane: HorizontalPlaneType.XY, raycastType: RaycastType.Only2D })
            return ray;
        var way = -ray.Origin.Z / ray.Direction.Z;
        return way >= 0 && float.IsFinite(way) ? new(ray.At(way) with { Z = ray.Origin.Z }, new(0, 0, ray.Direction.Z)) : ray;
    }

    /// <summary>Returns everything that a ray hits, the nearest first.</summary>
    public static List<RaycastOutput> RaycastAll(Vector3 origin, Vector3 direction, float distance, Layers layerMask)
    {
        var type = Tarv.GameSettings.raycastType;
        var found = new List<RaycastOutput>();
        if (type is RaycastType.Only3D or RaycastType.First3D or RaycastType.First2D)
            Add(Physics.CastAll(origin, direction, distance, layerMask));
        if (type is RaycastType.Only2D or RaycastType.First3D or RaycastType.First2D)
            Add(Physics2D.CastAll(origin, direction, distance, layerMask));
        found.Sort(sorter);
        return found;

        void Add(List<RayHit> hits)
        {
            foreach (var hit in hits)
                found.Add(new RaycastOutput(hit, origin));
        }
    }
}
