using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Pushes its object's body in every physics step: for some seconds, or with a time of 0 until it is stopped.</summary>
public class ActorEventRigidbody : Script
{
    /// <param name="relative">The force follows the body's own axes.</param>
    public void AddForce(Body body, Vector3 force, ForceMode forceMode, bool relative, float time) => throw new NotImplementedException();

    public void AddForceAtPosition(Body body, Vector3 force, Vector3 position, ForceMode forceMode, float time) => throw new NotImplementedException();

    public void AddTorque(Body body, Vector3 torque, ForceMode forceMode, float time) => throw new NotImplementedException();

    public void AddForce2D(Body2D body, Vector2 force, float time) => throw new NotImplementedException();

    public void AddForceAtPosition2D(Body2D body, Vector3 force, Vector3 position, float time) => throw new NotImplementedException();

    public void AddTorque2D(Body2D body, float torque, float time) => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();
}
