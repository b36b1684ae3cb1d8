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
/// Attached to a camera: keeps it at the virtual camera with the highest priority. When another virtual camera takes over, the real
/// camera glides there.
/// </summary>
public sealed class CameraRig : ScenePart
{
    private VirtualCamera? current;
    private Vector3 fromPosition;
    private Quaternion fromRotation;
    private float blended = 1, fromView;

    /// <summary>How long the camera glides from one virtual camera to the next, in seconds.</summary>
    [field: Stored] public float BlendTime { get; set; } = 0.8f;

    internal void Take(VirtualCamera next, float seconds)
    {
        var camera = WorldObject.Get<Camera>();
        if (current != next)
        {
            blended = current.IsAlive() && BlendTime > 0 ? 0 : 1;
            current = next;
            fromPosition = Transform.Position;
            fromRotation = Transform.Rotation;
            fromView = camera?.FieldOfView ?? 0;
        }
        blended = MathF.Min(1, blended + seconds / MathF.Max(0.001f, BlendTime));
        var share = blended * blended * (3 - 2 * blended);
        Transform.SetPlace(Vector3.Lerp(fromPosition, next.Transform.Position, share), Quaternion.Slerp(fromRotation, next.Transform.Rotation, share));
        if (camera != null)
            camera.FieldOfView = Maths.Lerp(fromView, Widen(next.FieldOfView, camera.Aspect), share);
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
