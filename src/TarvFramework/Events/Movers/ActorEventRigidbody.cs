using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Pushes or turns a physical body for some time, given in seconds. A time of 0 or less means no limit. A new push replaces the previous one.
/// </summary>
public class ActorEventRigidbody : Script
{
    private Action? push;
    private Component? pushed;
    private float left;

    /// <param name="relative">Whether the force follows the body's own axes, instead of the world's.</param>
    public void AddForce(Body body, Vector3 force, ForceMode forceMode, bool relative, float time)
    {
        if (relative)
            Begin(body, time, () => body.AddLocalForce(force, forceMode));
        else
            Begin(body, time, () => body.AddForce(force, forceMode));
    }

    public void AddForceAtPosition(Body body, Vector3 force, Vector3 position, ForceMode forceMode, float time) =>
        Begin(body, time, () => body.AddForceAt(force, position, forceMode));

    public void AddTorque(Body body, Vector3 torque, ForceMode forceMode, float time) =>
        Begin(body, time, () => body.AddTorque(torque, forceMode));

    public void AddForce2D(Body2D body, Vector2 force, float time) => Begin(body, time, () => body.AddForce(force));

    public void AddForceAtPosition2D(Body2D body, Vector3 force, Vector3 position, float time) =>
        Begin(body, time, () => body.AddForceAt(new(force.X, force.Y), new(position.X, position.Y)));

    public void AddTorque2D(Body2D body, float torque, float time) => Begin(body, time, () => body.AddTorque(torque));

    public void Stop() => push = null;

    private void Begin(Component body, float time, Action push)
    {
        pushed = body;
        left = time > 0 ? time : float.PositiveInfinity;
        this.push = push;
    }

    protected override void EveryPhysicsStep()
    {
        if (push == null || Tarv.Game.Paused || !pushed.IsAlive())
            return;
        push();
        left -= Tarv.Game.DeltaTime;
        if (left <= 0)
            Stop();
    }
}
