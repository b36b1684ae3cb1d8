using System.Collections.Generic;

namespace Halden;

internal sealed partial class PhysicsSpace
{
    public List<BodyBase> Bodies { get; } = [];

    /// <summary>The nearest body on a collider's object or above it.</summary>
    public BodyBase? CarrierOf(ColliderBase collider)
    {
        if (Bodies.Count == 0)
            return null;
        for (var up = collider.Transform; up != null; up = up.Parent)
            if (up.WorldObject.Get<BodyBase>() is { Live: true } body && body.Carries(collider))
                return body;
        return null;
    }

    private void StepBodies(float seconds)
    {
        if (!Bodies.Exists(static body => body is Body { IsKinematic: false }))
            return;
        Solver.Step(seconds, multiThread: false);
        WriteBack();
    }

    private void WriteBack()
    {
        foreach (var body in Bodies)
            body.WriteBack();
        Sync();
    }
}
