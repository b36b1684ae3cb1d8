using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>
/// Base class of the steps that cast a ray into the scene, from an object or from the event's camera. The step can first wait for a click,
/// and aim the ray at the clicked point.
/// </summary>
public abstract class RaycastStep : BaseEventCheckStep, IStepUpdate
{
    /// <summary>Whether to wait until the player clicks or touches the screen, and to aim the ray at that point.</summary>
    public bool useInput;
    public MouseTouchControl? mouseTouch;

    /// <summary>
    /// Whether the step gives up after <see cref="time"/> seconds without a click. The event then continues at the exit
    /// "Failed". Used only if <see cref="useInput"/> is true.
    /// </summary>
    public bool wait;
    public EventFloat? time;

    /// <summary>The maximum length of the ray, in units.</summary>
    public float distance = 100;

    /// <summary>The layers whose objects the ray can hit. The ray passes through objects on other layers.</summary>
    public Layers layerMask = Layers.All;
    public TargetRayOrigin rayOrigin;

    /// <summary>
    /// Whether to aim the ray at the current position of the mouse pointer; used only if <see cref="useInput"/> is false.
    /// </summary>
    public bool useMousePosition;

    /// <summary>
    /// An offset for the ray. If the ray starts at <see cref="userObject"/>, this moves the start of the ray, in units. If the ray starts
    /// at the camera, this moves the point on the screen at which the ray is aimed, in pixels.
    /// </summary>
    public Vector3 originOffset;

    /// <summary>Whether a ray that starts at <see cref="userObject"/> passes through that object, instead of hitting it.</summary>
    public bool ignoreUser;
    public EventObjectSetting? userObject;

    /// <summary>
    /// The ray's direction relative to <see cref="userObject"/>: (0, 0, 1) is straight ahead. Used only for a ray that starts at
    /// that object and isn't aimed at the mouse pointer or a click.
    /// </summary>
    public Vector3 rayDirection = new(0, 0, 1);

    public override void Execute(BaseEvent baseEvent)
    {
        if (useInput)
            baseEvent.WaitForStep(this, wait ? time?.GetValue(baseEvent) ?? 0 : -1, nextFail);
        else
            baseEvent.StepFinished(Store(baseEvent, null) ? next : nextFail);
    }

    /// <summary>Called every frame while the step waits for a click. Any click ends the wait, even if the ray hits nothing.</summary>
    public bool Tick(float delta, BaseEvent baseEvent, ref int nextStep)
    {
        if (mouseTouch == null || !mouseTouch.Interacted(out var point))
            return false;
        if (Store(baseEvent, AimAt(point)))
            nextStep = next;
        return true;
    }

    /// <summary>Returns the point on the screen at which the ray is aimed after a click.</summary>
    protected virtual Vector3 AimAt(Vector3 clicked) => clicked + originOffset;

    /// <summary>Casts the ray and stores what it hits. Returns whether it hits anything.</summary>
    /// <param name="aim">The point on the screen at which the ray is aimed; null if the step doesn't wait for a click.</param>
    protected abstract bool Store(BaseEvent baseEvent, Vector3? aim);

    /// <param name="all">Whether to return everything that the ray hits, instead of only the nearest hit.</param>
    /// <param name="start">The start of the ray; the world's origin if there is no object to cast it from.</param>
    /// <returns>The hits; an empty list if the ray hits nothing.</returns>
    protected List<RaycastOutput> Cast(BaseEvent baseEvent, Vector3? aim, bool all, out Vector3 start)
    {
        aim ??= GetAim();
        if (rayOrigin == TargetRayOrigin.Screen)
        {
            var ray = GetCameraRay(baseEvent, aim ?? default);
            start = ray.Origin;
            return all ? RaycastHelper.RaycastAll(ray.Origin, ray.Direction, distance, layerMask)
                : RaycastHelper.Raycast(ray.Origin, ray.Direction, out var nearest, distance, layerMask) ? [nearest] : [];
        }
        start = default;
        if (userObject?.GetFirstObject(baseEvent).Alive()?.Transform is not { } user)
            return [];
        start = user.Position + originOffset;
        var way = aim is { } point ? GetPointBehind(baseEvent, point) - start : user.DirectionToWorld(rayDirection);
        var hits = RaycastHelper.RaycastAll(start, way, distance, layerMask);
        if (ignoreUser)
            hits.RemoveAll(hit => ComponentHelper.BelongTogether(hit.transform, user));
        return all || hits.Count == 0 ? hits : [hits[0]];
    }

    /// <summary>Returns the point on the screen at which a ray without a click is aimed, or null if the ray has a fixed direction.</summary>
    private Vector3? GetAim()
    {
        if (useMousePosition)
            return VectorHelper.GUIToScreen(new Vector3(Tarv.Control.MousePosition, 0) + originOffset);
        return rayOrigin == TargetRayOrigin.Screen ? VectorHelper.GUIToScreen(Tarv.GameSettings.GetScreenCenter() + originOffset) : null;
    }

    private static Ray GetCameraRay(BaseEvent baseEvent, Vector3 point) =>
        (baseEvent.Lens ?? Camera.Main) is { } camera ? RaycastHelper.FromScreen(camera, new(point.X, point.Y)) : new(Vector3.Zero, Vector3.UnitZ);

    /// <summary>
    /// Returns the point in the scene that the player sees at <paramref name="point"/> on the screen. If
    /// nothing is there within <see cref="distance"/>, returns the point at that distance.
    /// </summary>
    private Vector3 GetPointBehind(BaseEvent baseEvent, Vector3 point)
    {
        var ray = GetCameraRay(baseEvent, point);
        return RaycastHelper.Raycast(ray.Origin, ray.Direction, out var hit, distance, layerMask) ? hit.point : ray.At(distance);
    }
}
