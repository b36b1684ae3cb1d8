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
        if (next != current || next != null && isBack)
            WorldObject.Get<CameraGlide>()?.Soften();
        isBack = false;
        if (next == null)
        {
            if (current != null)
                camera?.FieldOfView = ownView;
            current = null;
            return;
        }
        if (current == null)
            ownView = camera?.FieldOfView ?? 0;
        current = next;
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

/// <summary>
/// Attached to a camera, before its other scripts that act while an image is drawn: lets the image glide when the camera gets another place,
/// for example from a <see cref="CameraRig"/>. Only the image glides, so other scripts find the camera at its new place at once.
/// </summary>
public sealed class CameraGlide : Script
{
    /// <summary>
    /// The longest and the widest glide, in metres and degrees. The image jumps to a view that is farther away, since nobody could follow
    /// such a fast movement.
    /// </summary>
    private const float Farthest = 6.5f, Widest = 90;

    /// <summary>If the camera itself moves farther than this within a frame, in metres, it shows something else, and the glide ends.</summary>
    private const float Cut = 1;

    /// <summary>The share of a glide that is left when it ends, from 0 to 1. Nobody sees such a small jump.</summary>
    private const float Least = 0.001f;

    /// <param name="Angle">The field of view, in degrees.</param>
    private readonly record struct View(Vector3 Position, Quaternion Rotation, float Angle)
    {
        public float TurnTo(View other) => Maths.Angle(Vector3.Transform(Vector3.UnitZ, Rotation), Vector3.Transform(Vector3.UnitZ, other.Rotation));
    }

    private Camera? camera;

    /// <summary>The camera's own view, to which it returns when the image has been drawn.</summary>
    private View own;

    /// <summary>The view that the last image showed; null before the first image.</summary>
    private View? drawn;

    /// <summary>The view that the last image before the glide showed, relative to the camera's own view at that time.</summary>
    private View apart;

    private bool begins;

    /// <summary>Seconds since the glide began.</summary>
    private float since;

    /// <summary>The share of the glide that is left, from 1 to 0.</summary>
    private float left;

    /// <summary>How long the image takes to cover nearly the whole way, in seconds.</summary>
    [field: Stored] public float Duration { get; set; } = 1;

    /// <summary>Lets the image glide, instead of jump, to wherever the camera is when the next image is drawn.</summary>
    public void Soften() => begins = true;

    protected internal override void WhenCreated() => camera = WorldObject.Get<Camera>();

    protected internal override void BeforeCulling()
    {
        var before = own;
        own = new(Transform.Position, Transform.Rotation, camera.Alive()?.FieldOfView ?? 0);
        if (begins && drawn is { } from)
        {
            apart = new(from.Position - own.Position, Quaternion.Inverse(own.Rotation) * from.Rotation, from.Angle - own.Angle);
            since = 0;
            left = apart.Position.Length() < Farthest && from.TurnTo(own) < Widest ? 1 : 0;
        }
        else if (Vector3.Distance(before.Position, own.Position) > Cut)
            left = 0;
        begins = false;
        Advance();
        drawn = new(own.Position + apart.Position * left, own.Rotation * Quaternion.Slerp(Quaternion.Identity, apart.Rotation, left), own.Angle + apart.Angle * left);
        if (left > 0)
            Show(drawn.Value);
    }

    private void Advance()
    {
        if (left == 0)
            return;
        since += Clock.Delta;
        // Begins gently, is soon at its fastest, and then slows down more and more.
        var progress = 5 * since / MathF.Max(0.001f, Duration);
        left = (1 + progress) * MathF.Exp(-progress);
        if (left < Least)
            left = 0;
    }

    protected internal override void AfterDrawing()
    {
        if (left > 0)
            Show(own);
    }

    private void Show(View view)
    {
        Transform.SetPlace(view.Position, view.Rotation);
        camera.Alive()?.FieldOfView = view.Angle;
    }
}
