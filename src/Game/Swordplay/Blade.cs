using System.Numerics;
using Halden;

/// <summary>
/// A weapon as a line in the world, from its hilt to its point. Other lines use this type too,
/// such as the one through the middle of a body.
/// </summary>
public readonly record struct Blade(Vector3 Hilt, Vector3 Point)
{
    /// <summary>How far a wrist can turn, in degrees.</summary>
    public const float MaxWristAngle = 60;

    /// <summary>The angle by which <c>Leave</c> turns the wrist farther with each attempt, in degrees.</summary>
    private const float WristAngleStep = 6;

    /// <summary>The distance from <see cref="Hilt"/> to <see cref="Point"/>, in metres.</summary>
    public float Length => Vector3.Distance(Hilt, Point);

    /// <summary>Returns the blade in a fighter's right hand, or null if that hand holds none.</summary>
    public static Blade? Of(WorldObject fighter) => fighter.Get<BladeTrail>()?.Blade;

    /// <summary>Returns the line from a fighter's hips to his head; null if he has no such bones.</summary>
    public static Blade? TrunkOf(WorldObject fighter) =>
        fighter.InChildren<StateAnimator>()?.Skeleton is { } bones && bones.BoneEnding("Hips") is { } hips && bones.BoneEnding("Head") is { } head ? new(hips.Position, head.Position) : null;

    /// <summary>
    /// Returns where the blade will be in the next frame if it keeps its direction and speed. In the
    /// previous frame, it was at <paramref name="last"/>.
    /// </summary>
    public Blade After(Blade last) => new(2 * Hilt - last.Hilt, 2 * Point - last.Point);

    /// <summary>
    /// Returns the smallest turn about the wrist that brings the blade out of a body; null if a wrist can't turn that far.
    /// </summary>
    /// <param name="trunk">The body that the blade has to leave, given as the line through its middle.</param>
    /// <param name="way">The direction in which to turn the blade.</param>
    public Quaternion? Leave(Blade trunk, Vector3 wrist, Vector3 way) => Leave(new BodyShape(trunk, null, null), wrist, way, room: 0);

    /// <summary>
    /// Returns the smallest turn about the wrist that brings the blade out of a body and its legs; null if a wrist can't turn that far.
    /// </summary>
    /// <param name="way">The direction in which to turn the blade.</param>
    /// <param name="room">Minimum distance between the body and the blade after the turn, in metres.</param>
    public Quaternion? Leave(BodyShape body, Vector3 wrist, Vector3 way, float room)
    {
        var axis = Vector3.Cross(Point - Hilt, way);
        for (var angle = 0f; angle <= MaxWristAngle; angle += WristAngleStep)
            if (Maths.AngleAxis(angle, axis) is var turn && !body.IsTouched(Turn(wrist, turn), room))
                return turn;
        return null;
    }

    private Blade Turn(Vector3 wrist, Quaternion turn) => new(wrist + Vector3.Transform(Hilt - wrist, turn), wrist + Vector3.Transform(Point - wrist, turn));

    /// <summary>Returns the point half way between the two blades, where they are nearest to each other.</summary>
    public Vector3 Meets(Blade other)
    {
        var (own, its) = Nearest(other);
        return (own + its) / 2;
    }

    /// <summary>Returns the shortest distance between the two blades, in metres.</summary>
    public float Distance(Blade other)
    {
        var (own, its) = Nearest(other);
        return Vector3.Distance(own, its);
    }

    /// <summary>Returns the shortest vector that leads from a point on this blade to a point on another one, in metres.</summary>
    public Vector3 To(Blade other)
    {
        var (own, its) = Nearest(other);
        return its - own;
    }

    private (Vector3 Own, Vector3 Its) Nearest(Blade other)
    {
        var (own, its, apart) = (Point - Hilt, other.Point - other.Hilt, Hilt - other.Hilt);
        var (length, itsLength, slant) = (own.LengthSquared(), its.LengthSquared(), Vector3.Dot(own, its));
        var (start, itsStart) = (Vector3.Dot(own, apart), Vector3.Dot(its, apart));
        var crossed = length * itsLength - slant * slant;
        var share = crossed > 0.0001f ? Maths.Clamp01((slant * itsStart - start * itsLength) / crossed) : 0.5f;
        var itsShare = Maths.Clamp01((slant * share + itsStart) / itsLength);
        share = Maths.Clamp01((slant * itsShare - start) / length);
        return (Hilt + own * share, other.Hilt + its * itsShare);
    }
}
