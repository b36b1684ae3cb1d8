using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Moves a camera to a new place, or around something.</summary>
public class CameraEventMover : Script
{
    public void SetTargetData(Vector3 position, Quaternion rotation, float fieldOfView, Transform camera, EaseType interpolation, float time) =>
        throw new NotImplementedException();

    /// <param name="target">What the camera position refers to.</param>
    public void SetTargetData(CameraPosition cameraPosition, Transform camera, Transform? target, EaseType interpolation, float time) =>
        throw new NotImplementedException();

    /// <param name="speed">Degrees a second.</param>
    public void CameraRotate(Transform camera, Transform target, Vector3 axes, float time, float speed) => throw new NotImplementedException();

    /// <summary>The camera stays where it is.</summary>
    public void Stop() => throw new NotImplementedException();
}

/// <summary>Keeps its object at the centre of several others, and destroys it when the time is up.</summary>
public class CenterEventMover : Script
{
    public void SetCenter(List<WorldObject> targets, bool localSpace, Vector3 offset, float time) => throw new NotImplementedException();
}

/// <summary>Shakes its object.</summary>
public class ShakeEventMover : Script
{
    public void StartShake(Transform target, float time, float xIntensity, float yIntensity, float zIntensity, float speed) =>
        throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();
}
