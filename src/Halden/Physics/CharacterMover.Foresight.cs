using System.Numerics;

namespace Halden;

public sealed partial class CharacterMover
{
    /// <summary>Whether the mover only looks ahead. Other movers aren't in its way then, since they can move as well.</summary>
    private bool looksAhead;

    /// <summary>
    /// Returns where the object would get to if it walked towards a point, straight on and along walls, for up to 20 units. It would stop at an edge
    /// that is higher than a step. Doesn't move the object. Returns the point itself if there is no ground within 3 units below the object.
    /// </summary>
    /// <param name="isFromAbove">Whether to walk as in <see cref="MoveFlat"/>.</param>
    public Vector3 PredictWalk(Vector3 goal, bool isFromAbove)
    {
        if (!Live)
            return goal;
        Space.Sync();
        if (Shapes.Length == 0)
            return goal;
        var (own, wasGrounded) = (Middle - Transform.Position, isGrounded);
        (looksAhead, isFlat, isGrounded) = (true, isFromAbove, true);
        tellsHits = false;
        var end = LookAhead(Middle, goal + own);
        (looksAhead, isFlat, isGrounded) = (false, false, wasGrounded);
        return end - own;
    }

    private Vector3 LookAhead(Vector3 from, Vector3 goal)
    {
        if (!isFlat && !HasGround(from = Fall(from, 3)))
            return goal;
        const float stride = 0.2f;
        var moved = stride;
        for (var strides = 0; strides < 100 && moved > 0.01f; strides++)
        {
            var next = Walk(from, Maths.MoveTowards(default, Level(goal - from), stride));
            if (!isFlat && !HasFloor(next = Fall(next, StepHeight + stride)))
                break;
            moved = Vector3.Distance(from, next);
            from = next;
        }
        return from;
    }

    /// <summary>Returns whether there is ground right below the middle, and not only below the edge of the capsule.</summary>
    private bool HasFloor(Vector3 at) =>
        Space.Cast(new(at, -Vector3.UnitY), Capsule.Length / 2 + Capsule.Radius + StepHeight + Reach, Layers.All, out _);
}
