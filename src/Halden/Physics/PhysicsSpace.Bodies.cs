using System.Collections.Generic;

namespace Halden;

internal sealed partial class PhysicsSpace
{
    public List<BodyBase> Bodies { get; } = [];

    /// <summary>
    /// Returns the body that carries the collider: the nearest one on the collider's object or its ancestors. Null if there is none.
    /// </summary>
    public BodyBase? CarrierOf(ColliderBase collider)
    {
        if (Bodies.Count == 0)
            return null;
        for (var up = collider.Transform; up != null; up = up.Parent)
            if (up.WorldObject.Get<BodyBase>() is { Live: true } body && body.CanCarry(collider))
                return body;
        return null;
    }

    private void StepBodies(float seconds)
    {
        if (!Bodies.Exists(static body => body is Body { IsKinematic: false }))
            return;
        foreach (var body in Bodies)
            body.LimitSpeed();
        // Moving a few bodies takes less time than waking other threads.
        Solver.Step(seconds, multiThread: false);
        WriteBack();
    }

    /// <summary>
    /// Moves each object that has a body to where the body was after the last physics step. Called before the next physics step, whose
    /// scripts must not see the smoothed positions of <see cref="ShowPresent"/>.
    /// </summary>
    public void ShowLastStep()
    {
        Sync();
        foreach (var body in Bodies)
            body.Show(1);
    }

    /// <summary>
    /// Moves each object that has a body to a point between its positions at the last two physics steps, so that slow motion looks smooth.
    /// </summary>
    /// <param name="share">0 for the objects' positions at the last step but one, 1 for those at the last step.</param>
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
