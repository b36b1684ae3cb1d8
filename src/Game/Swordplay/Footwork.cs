using System;
using System.Numerics;
using Halden;

/// <summary>Attached to a fighter whom neither the player nor an AI moves: walks him back to his first position after cuts and hits.</summary>
public class Footwork : Script
{
    /// <summary>
    /// How fast the fighter walks back to his first position, in metres per second. Matches the speed of his gliding steps.
    /// </summary>
    public float speed = 1.9f;

    private Vector3 home;
    private float pace;

    protected override void WhenStarted() => home = Transform.Position;

    protected override void EveryFrame()
    {
        if (WorldObject.Get<StateAnimator>() is not { } animator)
            return;
        var way = (home - Transform.Position) with { Y = 0 };
        var wanted = animator.GetState() == "Targeted" && animator.Speed > 0 ? MathF.Min(speed, way.Length() * 6) : 0;
        pace = Maths.MoveTowards(pace, wanted, speed * 8 * Clock.Delta);
        Transform.Position += Maths.Normalize(way) * pace * Clock.Delta;
    }
}
