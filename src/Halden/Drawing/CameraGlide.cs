using System;
using System.Numerics;

namespace Halden;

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

    /// <summary>
    /// The widest angle between two similar views, in degrees. A jump to a similar view looks like a mistake, not like a new view.
    /// </summary>
    private const float Similar = 40;

    /// <summary>The longest way that the image covers within <see cref="Duration"/>, in metres for each second. Longer ways take more time.</summary>
    private const float Pace = 5;

    /// <summary>If the camera itself moves farther than this within a frame, in metres, it shows something else, and the glide ends.</summary>
    private const float Cut = 1;

    /// <summary>The share of a glide that is left when it ends, from 0 to 1. Nobody sees such a small jump.</summary>
    private const float Least = 0.001f;

    /// <param name="Angle">The field of view, in degrees.</param>
    private readonly record struct View(Vector3 Position, Quaternion Rotation, float Angle);

    private Camera? camera;

    /// <summary>The camera's own view, to which it returns when the image has been drawn.</summary>
    private View own;

    /// <summary>The view that the last image showed; null before the first image.</summary>
    private View? drawn;

    /// <summary>The view that the last image before the glide showed, relative to the camera's own view at that time.</summary>
    private View apart;

    /// <summary>The widest turn for which a glide begins with the next image, in degrees; null if none begins.</summary>
    private float? begins;

    /// <summary>Seconds since the glide began.</summary>
    private float since;

    /// <summary>The share of the glide that is left, from 1 to 0.</summary>
    private float left;

    /// <summary>How long the image takes to cover nearly the whole way, in seconds.</summary>
    [field: Stored] public float Duration { get; set; } = 1;

    /// <summary>Whether the image is on its way to the camera's own view.</summary>
    public bool IsGliding => left > 0;

    /// <summary>The camera's own place, at which a glide ends.</summary>
    public Vector3 Goal => own.Position;

    /// <summary>Lets the image glide, instead of jump, to wherever the camera is when the next image is drawn.</summary>
    public void Soften() => begins = Widest;

    /// <summary>
    /// Like <see cref="Soften"/>, but the image still jumps if the camera then looks in another direction. Used where a longer
    /// glide would pass through somebody.
    /// </summary>
    public void SoftenSimilar() => begins = Similar;

    protected internal override void WhenCreated() => camera = WorldObject.Get<Camera>();

    protected internal override void BeforeCulling()
    {
        var before = own;
        own = new(Transform.Position, Transform.Rotation, camera.Alive()?.FieldOfView ?? 0);
        if (begins is { } widest && drawn is { } from)
        {
            apart = new(from.Position - own.Position, Quaternion.Inverse(own.Rotation) * from.Rotation, from.Angle - own.Angle);
            since = 0;
            left = apart.Position.Length() < Farthest && Maths.Angle(from.Rotation, own.Rotation) < widest ? 1 : 0;
        }
        else if (Vector3.Distance(before.Position, own.Position) > Cut)
            left = 0;
        begins = null;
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
        var progress = 5 * since / MathF.Max(0.001f, MathF.Max(Duration, apart.Position.Length() / Pace));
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
