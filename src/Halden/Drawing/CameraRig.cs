using System;

namespace Halden;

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
    /// Returns how much a virtual camera shows to the left and to the right of its middle, in metres at a distance of one metre.
    /// </summary>
    /// <param name="view">The virtual camera's field of view, in degrees.</param>
    /// <param name="aspect">The window's width divided by its height.</param>
    public static float HalfWidth(float view, float aspect) => MathF.Tan(Widen(view, aspect) / 2 * Maths.ToRadians) * aspect;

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
