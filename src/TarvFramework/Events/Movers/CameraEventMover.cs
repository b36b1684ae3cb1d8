using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Moves a camera to a new place, or around something.</summary>
public class CameraEventMover : TimedMotion
{
    public void SetTargetData(Vector3 position, Quaternion rotation, float fieldOfView, Transform camera, EaseType interpolation, float time)
    {
        var lens = camera.WorldObject.Get<Camera>();
        var (startPosition, startRotation, startView) = (camera.Position, camera.Rotation, lens.Alive()?.FieldOfView ?? fieldOfView);
        if (Interpolate.Ease(interpolation) is not { } ease)
            return;
        Begin(time, _ =>
        {
            if (!camera.IsAlive())
                return;
            camera.SetPlace(Interpolate.Ease(ease, startPosition, position - startPosition, Elapsed, time),
                Interpolate.Ease(ease, startRotation, rotation, Elapsed, time));
            lens.Alive()?.FieldOfView = ease(startView, fieldOfView - startView, Elapsed, time);
        });
    }

    /// <param name="target">What the camera position refers to.</param>
    public void SetTargetData(CameraPosition cameraPosition, Transform camera, Transform target, EaseType interpolation, float time)
    {
        var (position, rotation) = cameraPosition.GetPlace(camera, target);
        var present = camera.WorldObject.Get<Camera>().Alive()?.FieldOfView ?? cameraPosition.fieldOfView;
        SetTargetData(position, rotation, cameraPosition.setFoV ? cameraPosition.fieldOfView : present, camera, interpolation, time);
    }

    /// <param name="speed">Degrees a second.</param>
    public void CameraRotate(Transform camera, Transform target, Vector3 axes, float time, float speed) => Begin(time, delta =>
    {
        if (camera.IsAlive() && target.IsAlive())
            camera.CircleAround(target.Position, axes, speed * delta);
        else
            End();
    });

    /// <summary>The camera stays where it is.</summary>
    public void Stop() => End();
}

/// <summary>Keeps its object at the centre of several others, and destroys it when the time is up.</summary>
public class CenterEventMover : TimedMotion
{
    public void SetCenter(List<WorldObject> targets, bool localSpace, Vector3 offset, float time)
    {
        Follow(0);
        Begin(time, Follow);

        void Follow(float _)
        {
            TransformHelper.SetCenterPosRot(Transform, targets);
            Transform.Position = localSpace ? Transform.PointToWorld(offset) : Transform.Position + offset;
        }
    }

    protected override void WhenOver() => HaldenWrapper.Destroy(WorldObject);
}

/// <summary>Shakes its object, ever more strongly until it is over.</summary>
public class ShakeEventMover : TimedMotion
{
    private Transform? shaken;
    private Vector3 place;
    private Vector3 strength;

    /// <summary>Radians.</summary>
    private float phase;

    /// <param name="speed">Radians a second.</param>
    public void StartShake(Transform target, float time, float xIntensity, float yIntensity, float zIntensity, float speed)
    {
        // Else each shake that begins within another one would leave the target a little further off.
        if (IsMoving)
            WhenOver();
        (shaken, place, strength, phase) = (target, target.LocalPosition, new(xIntensity, yIntensity, zIntensity), 0);
        Begin(time, _ =>
        {
            phase += Clock.Delta * speed;
            if (time > 0)
                Move(Elapsed / time * System.MathF.Sin(phase));
        });
    }

    /// <summary>Axes without a strength are left to other motions.</summary>
    private void Move(float share)
    {
        if (!shaken.IsAlive())
            return;
        var present = shaken.LocalPosition;
        var shifted = place + strength * share;
        shaken.LocalPosition = new(strength.X == 0 ? present.X : shifted.X,
            strength.Y == 0 ? present.Y : shifted.Y, strength.Z == 0 ? present.Z : shifted.Z);
    }

    /// <summary>The object stays where it is.</summary>
    public void Stop() => End();

    protected override void WhenOver() => Move(0);
}
