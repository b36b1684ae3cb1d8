using System.Collections.Generic;

namespace Halden;

internal sealed partial class PhysicsSpace
{
    public List<Body> Bodies { get; } = [];

    /// <summary>The nearest body on an object or above it.</summary>
    public Body? CarrierOf(Transform transform)
    {
        if (Bodies.Count == 0)
            return null;
        for (var up = transform; up != null; up = up.Parent)
            if (up.WorldObject.Get<Body>() is { Live: true } body)
                return body;
        return null;
    }

    private void StepBodies(float seconds)
    {
        if (!Bodies.Exists(static body => !body.IsKinematic))
            return;
        Solver.Step(seconds, multiThread: false);
        foreach (var body in Bodies)
            body.WriteBack();
        Sync();
    }
}
