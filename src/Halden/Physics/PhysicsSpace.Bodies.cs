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
        foreach (var body in Bodies)
            body.LimitSpeed();
        // A few bodies are moved sooner than other threads wake up.
        Solver.Step(seconds, multiThread: false);
        WriteBack();
    }

    /// <summary>Scripts of the physics step find bodies where the last one has left them.</summary>
    public void ShowLastStep()
    {
        Sync();
        foreach (var body in Bodies)
            body.Show(1);
    }

    /// <summary>Everybody else finds them on their way there, or they would stutter in slow motion.</summary>
    public void ShowPresent(float share)
    {
        Sync();
        foreach (var body in Bodies)
            body.Show(share);
    }

    private void WriteBack()
    {
        foreach (var body in Bodies)
            body.WriteBack();
        Sync();
    }
}
