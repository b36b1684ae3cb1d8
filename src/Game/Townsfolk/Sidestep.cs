using System;
using System.Numerics;

/// <summary>A space that others have to keep free: around a person, or along a line of sight.</summary>
/// <param name="From">One end of the line that others have to keep away from. Around a single person, both ends are the same point.</param>
/// <param name="Velocity">How fast the space moves, in metres per second.</param>
/// <param name="Room">How far others have to stay away from the line between <paramref name="From"/>
/// and <paramref name="To"/>, in metres.</param>
public readonly record struct Keepout(Vector3 From, Vector3 To, Vector3 Velocity, float Room)
{
    /// <summary>Returns how far a place will be from the line after some seconds, in metres. Differences in height don't count.</summary>
    public float Distance(Vector3 place, float seconds)
    {
        var (way, own) = (To - From, place - From - Velocity * seconds);
        way.Y = own.Y = 0;
        var along = way == Vector3.Zero ? 0 : Math.Clamp(Vector3.Dot(own, way) / way.LengthSquared(), 0, 1);
        return (own - way * along).Length();
    }
}

/// <summary>Decides where people step when they are in the way of others.</summary>
public static class Sidestep
{
    /// <summary>
    /// The speeds at which a person can step aside, in metres per second. Only a run is fast enough to get out of a running player's way.
    /// </summary>
    private static readonly float[] speeds = [1.1f, 3.2f, 5.4f];

    /// <summary>The number of directions among which a person's next step is chosen.</summary>
    private const int Directions = 16;

    /// <summary>
    /// How far ahead the ground is checked before a person takes a step, in seconds. If there is no ground at the place
    /// that he would reach by then, he can't take this step.
    /// </summary>
    private const float LookAheadTime = 0.12f;

    /// <summary>How much getting in somebody's way counts against a possible step.</summary>
    private const float HindranceWeight = 8;

    /// <summary>How much a difference from the wanted velocity counts against a possible step.</summary>
    private const float DeviationWeight = 0.4f;

    /// <summary>
    /// How strongly a change of the person's velocity counts against a possible step. Higher values make
    /// people change their speed and direction less often.
    /// </summary>
    private const float ChangeWeight = 0.15f;

    /// <summary>The times at which the expected distances to other people are checked, in seconds from now.</summary>
    private static readonly float[] moments = [0.1f, 0.35f, 0.65f, 1];

    /// <summary>
    /// Returns how much a person will be in the way of others during the next second, if the velocity stays the same; 0 for not at all.
    /// </summary>
    /// <param name="velocity">The person's velocity, in metres per second.</param>
    /// <param name="margin">An additional distance to keep from everybody, in metres.</param>
    public static float Hindrance(Vector3 place, Vector3 velocity, ReadOnlySpan<Keepout> around, float margin = 0)
    {
        var sum = 0f;
        foreach (var one in around)
            foreach (var moment in moments)
                sum += MathF.Max(0, 1 - one.Distance(place + velocity * moment, moment) / (one.Room + margin)) * (1.2f - moment);
        return sum;
    }

    /// <summary>Returns the velocity with which a person should move on to keep out of the way of others, in metres per second.</summary>
    /// <param name="wanted">The velocity that the person would have without others in the way.</param>
    /// <param name="last">The person's current velocity, which the returned one replaces.</param>
    /// <param name="isGround">Returns whether people can stand at a point.</param>
    public static Vector3 Choose(Vector3 place, Vector3 wanted, Vector3 last, ReadOnlySpan<Keepout> around, Func<Vector3, bool> isGround)
    {
        var (best, least) = (Vector3.Zero, Cost(Vector3.Zero, place, wanted, last, around));
        var ahead = MathF.Atan2(wanted.X, wanted.Z);
        for (var i = 0; i < Directions; i++)
        {
            // Tries straight ahead first, and then slightly to the right, so that two people who meet get past each other.
            var turn = ahead + (i % 2 == 0 ? -i / 2 : (i + 1) / 2) * MathF.Tau / Directions;
            var direction = new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn));
            foreach (var speed in speeds)
            {
                var cost = Cost(direction * speed, place, wanted, last, around);
                if (cost < least && isGround(place + direction * MathF.Max(speed * LookAheadTime, 0.3f)))
                    (best, least) = (direction * speed, cost);
            }
        }
        return best;
    }

    private static float Cost(Vector3 velocity, Vector3 place, Vector3 wanted, Vector3 last, ReadOnlySpan<Keepout> around) =>
        HindranceWeight * Hindrance(place, velocity, around) + DeviationWeight * Vector3.Distance(velocity, wanted) + ChangeWeight * Vector3.Distance(velocity, last);
}
