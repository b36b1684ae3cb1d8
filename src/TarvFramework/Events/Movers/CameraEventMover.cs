using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Moves a camera to a new position, or in a circle around an object.</summary>
public class CameraEventMover : TimedMotion
{
    private (Vector3 Position, Quaternion Rotation, float FieldOfView)? goal;

    /// <summary>The view that the camera is moving to; null if it stands still or circles around an object.</summary>
    internal (Vector3 Position, Quaternion Rotation, float FieldOfView)? Goal => IsMoving ? goal : null;

    /// <summary>The event that has moved the camera last; null if that event has ended or returned the camera.</summary>
    internal BaseEvent? User { get; set; }

    public void SetTargetData(Vector3 position, Quaternion rotation, float fieldOfView, Transform camera, EaseType interpolation, float time)
    {
        var lens = camera.WorldObject.Get<Camera>();
        var startPosition = camera.Position;
        var startRotation = camera.Rotation;
        var startView = lens.Alive()?.FieldOfView ?? fieldOfView;
        if (Interpolate.Ease(interpolation) is not { } ease)
            return;
        goal = (position, rotation, fieldOfView);
        Begin(time, _ =>
        {
            if (!camera.IsAlive())
                return;
            camera.SetPlace(Interpolate.Ease(ease, startPosition, position - startPosition, Elapsed, time),
                Interpolate.Ease(ease, startRotation, rotation, Elapsed, time));
            lens.Alive()?.FieldOfView = ease(startView, fieldOfView - startView, Elapsed, time);
        });
    }

    /// <param name="target">The object that the camera position is relative to.</param>
    public void SetTargetData(CameraPosition cameraPosition, Transform camera, Transform target, EaseType interpolation, float time)
    {
        var (position, rotation) = cameraPosition.GetPlace(camera, target);
        var present = camera.WorldObject.Get<Camera>().Alive()?.FieldOfView ?? cameraPosition.fieldOfView;
        SetTargetData(position, rotation, cameraPosition.setFoV ? cameraPosition.fieldOfView : present, camera, interpolation, time);
    }

    /// <param name="speed">How fast the camera circles the target, in degrees per second.</param>
    public void CameraRotate(Transform camera, Transform target, Vector3 axes, float time, float speed)
    {
        goal = null;
        Begin(time, delta =>
        {
            if (camera.IsAlive() && target.IsAlive())
                camera.CircleAround(target.Position, axes, speed * delta);
            else
                End();
        });
    }

    /// <summary>Stops the camera where it is. Returns whether it was still moving.</summary>
    public bool Stop()
    {
        var wasMoving = IsMoving;
        End();
        return wasMoving;
    }
}

/// <summary>
/// Attached to an object: keeps this object at the centre of several other objects for some time, and then destroys this object.
/// </summary>
public class CenterEventMover : TimedMotion
{
    public void SetCenter(List<WorldObject> targets, bool localSpace, Vector3 offset, float time)
    {
        Follow(0);
        Begin(time, Follow);

        void Follow(float _)
        {
            var (position, rotation) = Find(targets);
            Transform.SetPlace(position, rotation);
            Transform.Position = localSpace ? Transform.PointToWorld(offset) : Transform.Position + offset;
        }
    }

    /// <summary>
    /// Returns the centre of all targets that still exist, and their average rotation. For example, the average of north-west
    /// and north-east is north.
    /// </summary>
    public static (Vector3 Position, Quaternion Rotation) Find(List<WorldObject> targets)
    {
        if (TransformHelper.GetFirstObject(targets) is not { } first)
            return (Vector3.Zero, Quaternion.Identity);
        var (start, turned, count) = (first.Transform.EulerAngles, Vector3.Zero, 0);
        foreach (var target in targets)
            if (target.IsAlive())
            {
                var angles = target.Transform.EulerAngles;
                turned += new Vector3(Maths.DeltaAngle(start.X, angles.X), Maths.DeltaAngle(start.Y, angles.Y), Maths.DeltaAngle(start.Z, angles.Z));
                count++;
            }
        return (TransformHelper.GetCenterPosition(targets), Maths.FromEuler(start + turned / count));
    }

    protected override void WhenOver() => HaldenWrapper.Destroy(WorldObject);
}

/// <summary>Shakes its object, at first weakly and then more and more strongly. Other scripts can move the object meanwhile.</summary>
[Order(1000)]
public class ShakeEventMover : TimedMotion
{
    private Transform? shaken;
    private Vector3 strength;

    /// <summary>The current phase of the oscillation, in radians.</summary>
    private float phase;

    /// <summary>How far the object is shifted from its normal position in this frame.</summary>
    private Vector3 shift;

    /// <summary>The object's position before and after the current shift; null while the object isn't shifted.</summary>
    private (Vector3 Place, Vector3 Shaken)? shown;

    /// <param name="speed">How fast the object shakes, in radians per second.</param>
    public void StartShake(Transform target, float time, float xIntensity, float yIntensity, float zIntensity, float speed)
    {
        TakeBack();
        shaken = target;
        strength = new(xIntensity, yIntensity, zIntensity);
        phase = 0;
        shift = Vector3.Zero;
        // Undoes the shift at the beginning of each frame, before anything else moves the object. Turn.Music comes first in a frame.
        Tarv.Core.Join(TarvFramework.Turn.Music, TakeBack);
        Begin(time, _ =>
        {
            phase += Clock.Delta * speed;
            shift = time > 0 ? strength * (Elapsed / time * System.MathF.Sin(phase)) : Vector3.Zero;
        });
    }

    /// <summary>Shifts the object, after all other scripts have moved it in this frame.</summary>
    protected override void LateInFrame()
    {
        if (!shaken.IsAlive() || shift == Vector3.Zero || shown != null)
            return;
        var place = shaken.LocalPosition;
        shaken.LocalPosition = place + shift;
        shown = (place, shaken.LocalPosition);
    }

    private void TakeBack()
    {
        // Restores the exact old position, to avoid rounding errors. If another script has moved the object, only subtracts the shift.
        if (shown is { } last && shaken.IsAlive())
            shaken.LocalPosition = shaken.LocalPosition == last.Shaken ? last.Place : shaken.LocalPosition - (last.Shaken - last.Place);
        shown = null;
        if (!IsMoving)
            Leave();
    }

    private void Leave() => Tarv.Core.Leave(TarvFramework.Turn.Music, TakeBack);

    /// <summary>
    /// Ends the shaking before its time is over. The last shift isn't undone, so the object stays slightly beside its normal position.
    /// </summary>
    public void Stop()
    {
        LateInFrame();
        (shown, shift) = (null, Vector3.Zero);
        End();
    }

    protected override void WhenOver() => shift = Vector3.Zero;

    protected override void WhenDestroyed() => Leave();
}
