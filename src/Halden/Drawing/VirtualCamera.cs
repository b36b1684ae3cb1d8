using System;
using System.Numerics;

namespace Halden;

/// <summary>A place from which a camera may look, kept behind whom it follows. A <see cref="CameraRig"/> takes it.</summary>
public sealed class VirtualCamera : ScenePart
{
    [Stored] private Transform? follow;
    [Stored] private Transform? lookAt;
    [Stored] private Vector3 offset = new(0, 1.9f, -4.2f);
    [Stored] private Vector3 aim = new(0, 1.25f, 0);
    [Stored] private float damping = 0.25f;
    [Stored] private float fieldOfView = 45;
    [Stored] private int priority = 10;

    /// <summary>None when its object has ended.</summary>
    public Transform? Follow { get => follow.IsAlive() ? follow : null; set => follow = value; }

    /// <summary>None: whom it follows.</summary>
    public Transform? LookAt { get => lookAt.IsAlive() ? lookAt : null; set => lookAt = value; }

    /// <summary>From whom it follows, in that one's own space.</summary>
    public Vector3 Offset { get => offset; set => offset = value; }

    /// <summary>The point it looks at, from the one it looks at, in the world's directions.</summary>
    public Vector3 Aim { get => aim; set => aim = value; }

    /// <summary>Seconds in which it makes up most of its way.</summary>
    public float Damping { get => damping; set => damping = value; }
    public float FieldOfView { get => fieldOfView; set => fieldOfView = value; }

    /// <summary>The highest one that is on is taken.</summary>
    public int Priority { get => priority; set => priority = value; }

    internal void Advance(float seconds)
    {
        if (Follow is { } target)
        {
            var wanted = target.Position + Vector3.Transform(offset, target.Rotation);
            var share = damping <= 0 ? 1 : 1 - MathF.Exp(-2 * seconds / damping);
            Transform.Position = Vector3.Lerp(Transform.Position, wanted, share);
        }
        if ((LookAt ?? Follow) is { } seen)
            Transform.LookAt(seen.Position + aim);
    }
}

/// <summary>On a camera: brings it to the foremost virtual camera, gliding over when that changes.</summary>
public sealed class CameraRig : ScenePart
{
    [Stored] private float blendTime = 0.8f;
    private VirtualCamera? current;
    private Vector3 fromPosition;
    private Quaternion fromRotation;
    private float blended = 1, fromView;

    public float BlendTime { get => blendTime; set => blendTime = value; }

    internal void Take(VirtualCamera next, float seconds)
    {
        var camera = WorldObject.Get<Camera>();
        if (current != next)
        {
            blended = current.IsAlive() && blendTime > 0 ? 0 : 1;
            (current, fromPosition, fromRotation, fromView) = (next, Transform.Position, Transform.Rotation, camera?.FieldOfView ?? 0);
        }
        blended = MathF.Min(1, blended + seconds / MathF.Max(0.001f, blendTime));
        var share = blended * blended * (3 - 2 * blended);
        Transform.SetPlace(Vector3.Lerp(fromPosition, next.Transform.Position, share), Quaternion.Slerp(fromRotation, next.Transform.Rotation, share));
        if (camera != null)
            camera.FieldOfView = Maths.Lerp(fromView, Widen(next.FieldOfView, camera.Aspect), share);
    }

    /// <summary>A tall window shows as much from left to right as one of 4 by 3, or it would cut off half of a duel.</summary>
    private static float Widen(float view, float aspect)
    {
        var half = MathF.Tan(view / 2 * Maths.ToRadians) * MathF.Max(1, 4f / 3 / aspect);
        return MathF.Min(100, MathF.Atan(half) * 2 * Maths.ToDegrees);
    }
}
