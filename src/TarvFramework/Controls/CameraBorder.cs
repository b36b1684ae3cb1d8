using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Keeps the focus of the top-down camera inside a zone. The focus is the point in the middle of the camera's view,
/// and the zone is the box around this object's collider.
/// </summary>
[MenuPath("Tarv Framework/Controls/Camera Border")]
public class CameraBorder : Script
{
    /// <summary>
    /// Whether the camera can't rise above the top of the zone. If the player can't zoom, the camera
    /// is always at that height. Needs a 3D collider.
    /// </summary>
    public bool useBorderHeight;

    /// <summary>
    /// Whether the camera has a fixed angle in this zone, set in <see cref="rotation"/>. The player can't turn the camera there.
    /// </summary>
    public bool setRotation;

    /// <summary>
    /// The camera's angle about the vertical axis in this zone, in degrees; used only if <see cref="setRotation"/> is true.
    /// </summary>
    public float rotation;

    public bool blockRotationInput;
    public bool blockPanning;
    public bool blockZooming;

    /// <summary>Whether <see cref="positionPadding"/> replaces the camera's own padding in this zone.</summary>
    public bool setPadding;

    /// <summary>
    /// Minimum distances between the camera's focus and the zone's edges, in units: left, top, right, bottom.
    /// Used only if <see cref="setPadding"/> is true.
    /// </summary>
    public Vector4 positionPadding;

    /// <summary>The box around the object's collider; null without a collider.</summary>
    private Box? Zone => (WorldObject.Get<Collider>().Alive() ?? (ColliderBase?)WorldObject.Get<Collider2D>()).Alive()?.Bounds;

    /// <summary>Returns the distance between the position and the zone: 0 inside, infinite if the zone has no collider.</summary>
    public float DistanceToCameraTarget(Vector3 position) =>
        Zone is { } zone ? Vector3.Distance(position, zone.ClosestPoint(position)) : float.PositiveInfinity;

    /// <summary>Moves the camera's focus into the zone, without changing the height of the focus.</summary>
    /// <param name="padding">Minimum distances from the zone's edges: left, top, right, bottom. If the zone
    /// has its own padding, that is used instead.</param>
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

    /// <summary>
    /// Limits a value to the range from <paramref name="first"/> to <paramref name="last"/>. If <paramref name="first"/> is greater
    /// than <paramref name="last"/>, the result is one of the two.
    /// </summary>
    private static float Hold(float value, float first, float last) => value < first ? first : value > last ? last : value;

    /// <param name="canZoom">Whether the player can zoom. If so, the camera keeps its height, but can't rise above the top of the
    /// zone. Otherwise the camera is always at the top.</param>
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
