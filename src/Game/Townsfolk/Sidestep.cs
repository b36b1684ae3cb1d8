using System;
using System.Numerics;

/// <summary>Something that must stay free: somebody who stands or walks, or a line of sight.</summary>
/// <param name="From">One end of it; for somebody who stands there both ends are the same.</param>
/// <param name="Velocity">Metres a second.</param>
/// <param name="Room">Metres around it that nobody should enter.</param>
public readonly record struct Keepout(Vector3 From, Vector3 To, Vector3 Velocity, float Room)
{
    public float Distance(Vector3 place, float seconds)
    {
        var (way, own) = (To - From, place - From - Velocity * seconds);
        way.Y = own.Y = 0;
        var along = way == Vector3.Zero ? 0 : Math.Clamp(Vector3.Dot(own, way) / way.LengthSquared(), 0, 1);
        return (own - way * along).Length();
    }
}

/// <summary>Decides where somebody steps who is in others' way.</summary>
public static class Sidestep
{
    /// <summary>Metres a second at which somebody may get out of the way. Only a run gets away from a player who runs.</summary>
    private static readonly float[] speeds = [1.1f, 3.2f, 5.4f];

    /// <summary>How many directions are tried, and how long a step is tried, in seconds.</summary>
    private const int Directions = 16;
    private const float Trial = 0.12f;

    /// <summary>Weights of a step that gets in somebody's way, that leads elsewhere than wanted, and that differs from the last one.</summary>
    private const float Hinders = 8, Strays = 0.4f, Changes = 0.15f;

    /// <summary>Seconds from now at which the distances are compared.</summary>
    private static readonly float[] moments = [0.1f, 0.35f, 0.65f, 1];

    /// <summary>Returns how much somebody will be in others' way; 0 if not at all.</summary>
    /// <param name="velocity">Metres a second.</param>
    /// <param name="margin">Metres added to all rooms.</param>
    public static float Hindrance(Vector3 place, Vector3 velocity, ReadOnlySpan<Keepout> around, float margin = 0)
    {
        var sum = 0f;
        foreach (var one in around)
            foreach (var moment in moments)
                sum += MathF.Max(0, 1 - one.Distance(place + velocity * moment, moment) / (one.Room + margin)) * (1.2f - moment);
        return sum;
    }

    /// <summary>Returns the best velocity for now, in metres a second.</summary>
    /// <param name="wanted">Where somebody would go if nobody were there.</param>
    /// <param name="last">The velocity until now.</param>
    /// <param name="isGround">Whether one can stand at a point.</param>
    public static Vector3 Choose(Vector3 place, Vector3 wanted, Vector3 last, ReadOnlySpan<Keepout> around, Func<Vector3, bool> isGround)
    {
        var (best, least) = (Vector3.Zero, Cost(Vector3.Zero, place, wanted, last, around));
        var ahead = MathF.Atan2(wanted.X, wanted.Z);
        for (var i = 0; i < Directions; i++)
        {
            // Straight on first, then a little to the right: two who meet give way to the same side.
            var turn = ahead + (i % 2 == 0 ? -i / 2 : (i + 1) / 2) * MathF.Tau / Directions;
            var direction = new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn));
            foreach (var speed in speeds)
            {
                var cost = Cost(direction * speed, place, wanted, last, around);
                if (cost < least && isGround(place + direction * MathF.Max(speed * Trial, 0.3f)))
                    (best, least) = (direction * speed, cost);
            }
        }
        return best;
    }

    private static float Cost(Vector3 velocity, Vector3 place, Vector3 wanted, Vector3 last, ReadOnlySpan<Keepout> around) =>
        Hinders * Hindrance(place, velocity, around) + Strays * Vector3.Distance(velocity, wanted) + Changes * Vector3.Distance(velocity, last);
}
