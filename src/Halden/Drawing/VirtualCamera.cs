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
