using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A zone in which the top-down camera stays: the box around its object's collider.</summary>
[MenuPath("Tarv Framework/Controls/Camera Border")]
public class CameraBorder : Script
{
    /// <summary>The camera can't rise above the zone's top; only with a 3D collider.</summary>
    public bool useBorderHeight;

    /// <summary>The camera looks in a certain direction within this zone, and the player can't turn it.</summary>
    public bool setRotation;

    /// <summary>How far it is turned, in degrees.</summary>
    public float rotation;

    public bool blockRotationInput;
    public bool blockPanning;
    public bool blockZooming;
    public bool setPadding;

    /// <summary>How far from the zone's edges the camera stays: left, top, right, bottom.</summary>
    public Vector4 positionPadding;

    /// <summary>None without a collider.</summary>
    private Box? Zone => (WorldObject.Get<Collider>().Alive() ?? (ColliderBase?)WorldObject.Get<Collider2D>()).Alive()?.Bounds;

    /// <summary>0 inside, endless without a collider.</summary>
    public float DistanceToCameraTarget(Vector3 position) =>
        Zone is { } zone ? Vector3.Distance(position, zone.ClosestPoint(position)) : float.PositiveInfinity;

    /// <summary>Moves the position into the zone.</summary>
    /// <param name="padding">Left, top, right and bottom, unless the zone has its own.</param>
    public void UpdatePosition(ref Vector3 position, Vector4 padding, HorizontalPlaneType horizontalPlane)
    {
        if (Zone is not { } zone)
            return;
        if (setPadding)
            padding = positionPadding;
        position.X = Hold(position.X, zone.Min.X + padding.X, zone.Max.X - padding.Z);
        if (horizontalPlane == HorizontalPlaneType.XY)
            position.Y = -Hold(-position.Y, padding.Y - zone.Max.Y, -zone.Min.Y - padding.W);
        else
            position.Z = -Hold(-position.Z, padding.Y - zone.Max.Z, -zone.Min.Z - padding.W);
    }

    /// <summary>A wide padding can make the bounds pass each other: then the first one holds, which is the left or the top.</summary>
    private static float Hold(float value, float first, float last) => value < first ? first : value > last ? last : value;

    /// <param name="canZoom">The top is a ceiling; otherwise the camera stays right there.</param>
    public void UpdateCameraHeight(ref Vector3 position, HorizontalPlaneType horizontalPlane, bool canZoom)
    {
        if (!useBorderHeight || WorldObject.Get<Collider>().Alive()?.Bounds is not { } zone)
            return;
        if (horizontalPlane == HorizontalPlaneType.XY)
            position.Z = canZoom && position.Z <= zone.Max.Z ? position.Z : zone.Max.Z;
        else
            position.Y = canZoom && position.Y <= zone.Max.Y ? position.Y : zone.Max.Y;
    }
}
