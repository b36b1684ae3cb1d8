using System;
using System.Numerics;

namespace Halden;

/// <summary>A position for a camera. It is fixed, or follows an object. A <see cref="CameraRig"/> moves the camera there.</summary>
public sealed class VirtualCamera : ScenePart
{
    /// <summary>The object to follow; null to stay in place.</summary>
    [Living][field: Stored] public Transform? Follow { get => field.Alive(); set; }

    /// <summary>The object to look at; null for the followed object.</summary>
    [Living][field: Stored] public Transform? LookAt { get => field.Alive(); set; }

    /// <summary>Position of the camera relative to the followed object, in that object's own space.</summary>
    [field: Stored] public Vector3 Offset { get; set; } = new(0, 1.9f, -4.2f);

    /// <summary>
    /// The point to look at, as an offset from the object that the camera looks at. The offset doesn't turn with that object.
    /// </summary>
    [field: Stored] public Vector3 Aim { get; set; } = new(0, 1.25f, 0);

    /// <summary>How long the camera takes to cover most of the distance to its place, in seconds.</summary>
    [field: Stored] public float Damping { get; set; } = 0.25f;
    [field: Stored] public float FieldOfView { get; set; } = 45;

    /// <summary>The enabled virtual camera with the highest priority is used.</summary>
    [field: Stored] public int Priority { get; set; } = 10;

    internal void Advance(float seconds)
    {
        if (Follow is { } target)
        {
            var wanted = target.Position + Vector3.Transform(Offset, target.Rotation);
            var share = Damping <= 0 ? 1 : 1 - MathF.Exp(-2 * seconds / Damping);
            Transform.Position = Vector3.Lerp(Transform.Position, wanted, share);
        }
        if ((LookAt ?? Follow) is { } seen)
            Transform.LookAt(seen.Position + Aim);
    }
}

/// <summary>
/// Attached to a camera: keeps it at the virtual camera with the highest priority. If the camera also has a <see cref="CameraGlide"/>,
/// it glides there.
/// </summary>
public sealed class CameraRig : ScenePart
{
    private VirtualCamera? current;

    /// <summary>Whether a virtual camera decided the camera's place in the last frame.</summary>
    private bool isLed;

    /// <summary>The field of view that the camera had before a virtual camera took over, in degrees.</summary>
    private float ownView;

    /// <summary>Whether the rig has been enabled since the last frame. Something else may have moved the camera before.</summary>
    private bool isBack;

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        isBack = true;
    }

    /// <param name="next">The virtual camera with the highest priority. Null if there is none; other scripts then move the camera.</param>
    internal void Take(VirtualCamera? next)
    {
        var camera = WorldObject.Get<Camera>();
        if (next != current || isBack && isLed)
            WorldObject.Get<CameraGlide>()?.Soften();
        if (isLed && !next.IsAlive())
            camera?.FieldOfView = ownView;
        else if (!isLed)
            ownView = camera?.FieldOfView ?? 0;
        (current, isLed, isBack) = (next, next.IsAlive(), false);
        if (!next.IsAlive())
            return;
        Transform.SetPlace(next.Transform.Position, next.Transform.Rotation);
        camera?.FieldOfView = Widen(next.FieldOfView, camera.Aspect);
    }

    /// <summary>
    /// Returns the field of view for a window, in degrees. It is larger in windows narrower than 4:3,
    /// which would otherwise show only half of a duel.
    /// </summary>
    private static float Widen(float view, float aspect)
    {
        var half = MathF.Tan(view / 2 * Maths.ToRadians) * MathF.Max(1, 4f / 3 / aspect);
        return MathF.Min(100, MathF.Atan(half) * 2 * Maths.ToDegrees);
    }
}
