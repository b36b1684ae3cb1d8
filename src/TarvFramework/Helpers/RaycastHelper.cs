using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Which physics rays ask, and which first. Stored by number.</summary>
public enum RaycastType { Only3D = 0, Only2D = 1, First3D = 2, First2D = 3 }

/// <summary>A hit that looks the same in 3D and 2D.</summary>
public class RaycastOutput
{
    /// <summary>Straight from the ray's origin to the point.</summary>
    public float distance = float.PositiveInfinity;
    public Vector3 point;
    public Vector3 normal;

    /// <summary>Of the body that was hit, or else of the collider.</summary>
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

/// <summary>Casts rays in 3D, 2D or both, as the game's settings choose.</summary>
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

    /// <summary>The same without an object to hold the answer, for rays that are cast in every frame.</summary>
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
    /// To what somebody points at on the screen. Rays in the plane of a flat game know no z, so one that leans, as those of a
    /// camera in perspective do, would run across the picture: a straight one goes through the same point of the ground.
    /// </summary>
    public static Ray FromScreen(Camera camera, Vector2 point)
    {
        var ray = camera.ScreenPointToRay(point);
        if (Tarv.GameSettings is not { horizontalPlane: HorizontalPlaneType.XY, raycastType: RaycastType.Only2D })
            return ray;
        var way = -ray.Origin.Z / ray.Direction.Z;
        return way >= 0 && float.IsFinite(way) ? new(ray.At(way) with { Z = ray.Origin.Z }, new(0, 0, ray.Direction.Z)) : ray;
    }

    /// <summary>The nearest first.</summary>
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
