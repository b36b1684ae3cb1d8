using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>A ray that an event step casts into the scene, from an object or from the event's camera.</summary>
/// <param name="UsesMouse">Whether the ray aims at the mouse pointer.</param>
/// <param name="Offset">For a ray from an object: the position where the ray starts, relative to the object, in units. For a ray from the
/// camera: how far beside the pointer or the middle of the screen the ray is aimed, in GUI pixels.</param>
/// <param name="IgnoresUser">Whether the ray passes through the object from which it is cast.</param>
/// <param name="User">The object from which the ray is cast. Not used for a ray from the camera.</param>
/// <param name="Direction">The direction of a ray from an object, relative to the object's rotation. Not used if the
/// ray is aimed at a click or the mouse pointer.</param>
/// <param name="Distance">The maximum length of the ray, in units.</param>
internal readonly record struct EventRay(TargetRayOrigin Origin, bool UsesMouse, Vector3 Offset, bool IgnoresUser,
    EventObjectSetting? User, Vector3 Direction, float Distance, Layers Mask)
{
    /// <param name="clicked">The point on the screen that the player has clicked. The ray is aimed at this point. Null if the step
    /// doesn't wait for a click.</param>
    /// <param name="all">Whether to return everything that the ray hits, instead of only the nearest hit.</param>
    /// <param name="start">The start of the ray; the world's origin if there is no object to cast it from.</param>
    /// <returns>The hits; an empty list if the ray hits nothing.</returns>
    public List<RaycastOutput> Cast(BaseEvent baseEvent, Vector3? clicked, bool all, out Vector3 start)
    {
        var aim = GetAim(clicked);
        if (Origin == TargetRayOrigin.Screen)
        {
            var ray = GetCameraRay(baseEvent, aim ?? default);
            start = ray.Origin;
            return all ? RaycastHelper.RaycastAll(ray.Origin, ray.Direction, Distance, Mask)
                : RaycastHelper.Raycast(ray.Origin, ray.Direction, out var nearest, Distance, Mask) ? [nearest] : [];
        }
        start = default;
        if (User?.GetFirstObject(baseEvent).Alive()?.Transform is not { } user)
            return [];
        start = user.Position + Offset;
        var way = aim is { } point ? GetPointBehind(baseEvent, point) - start : user.DirectionToWorld(Direction);
        var (hits, ignores) = (RaycastHelper.RaycastAll(start, way, Distance, Mask), IgnoresUser);
        hits.RemoveAll(hit => ignores && hit.transform.Alive()?.Root == user.Root);
        return all || hits.Count == 0 ? hits : [hits[0]];
    }

    /// <summary>Returns the point on the screen at which the ray is aimed, or null if the ray has a fixed direction.</summary>
    private Vector3? GetAim(Vector3? clicked)
    {
        if (clicked != null)
            return clicked;
        if (UsesMouse)
            return VectorHelper.GUIToScreen(new Vector3(Tarv.Control.MousePosition, 0) + Offset);
        return Origin == TargetRayOrigin.Screen ? VectorHelper.GUIToScreen(Tarv.GameSettings.GetScreenCenter() + Offset) : null;
    }

    private static Ray GetCameraRay(BaseEvent baseEvent, Vector3 point) =>
        (baseEvent.Lens ?? Camera.Main) is { } camera ? RaycastHelper.FromScreen(camera, new(point.X, point.Y)) : new(Vector3.Zero, Vector3.UnitZ);

    /// <summary>
    /// Returns the point in the scene that the player sees at <paramref name="point"/> on the screen. If
    /// nothing is there within <see cref="Distance"/>, returns the point at that distance.
    /// </summary>
    private Vector3 GetPointBehind(BaseEvent baseEvent, Vector3 point)
    {
        var ray = GetCameraRay(baseEvent, point);
        return RaycastHelper.Raycast(ray.Origin, ray.Direction, out var hit, Distance, Mask) ? hit.point : ray.At(Distance);
    }
}
