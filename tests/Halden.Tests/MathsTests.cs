/*
 * Compares results of Maths, Curve and Transform with values worked out by hand, within the
 * tolerance of Near.Equal. The tables calculate each result as they are built, and the theories
 * only compare it and show its label on failure.
 */
using System.Numerics;
using Xunit;

namespace Halden.Tests;

public class MathsTests
{
    /// <summary>
    /// Angles are in degrees and the result is signed: 540 is one full turn plus 180. Ping-pong
    /// with length 2 runs back after 2, so 2.5 gives 4 - 2.5 = 1.5. The curve goes from 5 at time 1
    /// to 9 at time 2, so its middle is 7.
    /// </summary>
    public static TheoryData<string, float, float> Numbers => new()
    {
        { "turn over zero", Maths.DeltaAngle(350, 10), 20 },
        { "turn back over zero", Maths.DeltaAngle(10, 350), -20 },
        { "half turn", Maths.DeltaAngle(0, 540), 180 },
        { "ping-pong on its way back", Maths.PingPong(2.5f, 2), 1.5f },
        { "ping-pong before its start", Maths.PingPong(-0.5f, 2), 0.5f },
        { "blend beyond its end", Maths.Lerp(1, 3, 7), 3 },
        { "step that would go too far", Maths.MoveTowards(1, 2, 5), 2 },
        { "step back", Maths.MoveTowards(1, -2, 0.5f), 0.5f },
        { "curve before its first key", Curve.EaseInOut(1, 5, 2, 9).At(0), 5 },
        { "curve in its middle", Curve.EaseInOut(1, 5, 2, 9).At(1.5f), 7 },
        { "curve without keys", new Curve().At(3), 0 },
    };

    [Theory]
    [MemberData(nameof(Numbers))]
    public void AnglesTakeTheShorterWayAndNumbersStopAtTheirLimits(string what, float got, float expected) =>
        Assert.True(Near.Equal(got, expected), $"{what}: {got}");

    /// <summary>
    /// In the first row the length grows from 1 to 2 and the turn stops at 30 degrees, giving 2 *
    /// sin 30 = 1 and 2 * cos 30 = 1.732051. Between opposite directions either side is a valid way
    /// round, so X is cleared and only Y and Z are checked.
    /// </summary>
    public static TheoryData<string, Vector3, Vector3> Vectors => new()
    {
        { "turned by at most 30 degrees, longer by at most 1", Maths.RotateTowards(Vector3.UnitZ, new(5, 0, 0), 30, 1), new(1, 0, 1.732051f) },
        { "half way round to the opposite", Maths.Slerp(Vector3.UnitZ, -Vector3.UnitZ, 0.5f) with { X = 0 }, default },
        { "shadow on a line", Maths.Project(new(3, 4, 0), new(2, 0, 0)), new(3, 0, 0) },
        { "shadow on nothing", Maths.Project(new(3, 4, 0), default), default },
        { "too short for a direction", Maths.Normalize(new Vector3(0.00001f, 0, 0)), default },
        { "looking straight up", Vector3.Transform(Vector3.UnitZ, Maths.LookRotation(Vector3.UnitY, Vector3.UnitY)), Vector3.UnitY },
        { "looking nowhere", Vector3.Transform(Vector3.UnitZ, Maths.LookRotation(default, Vector3.UnitY)), Vector3.UnitZ },
    };

    [Theory]
    [MemberData(nameof(Vectors))]
    public void VectorsTurnBlendAndStayFinite(string what, Vector3 got, Vector3 expected) =>
        Assert.True(Near.Equal(got, expected), $"{what}: {got}");

    [Fact]
    public void ATransformTurnsMovesAndCirclesInItsOwnSpaceOrTheWorlds()
    {
        using var world = World.Create();
        var parent = world.Add().Transform;
        parent.SetPlace(new(10, 0, 0), Maths.FromEuler(new(0, 90, 0)));
        parent.LocalScale = new(2);
        var at = world.Add("child", parent.WorldObject).Transform;

        // The child faces along X because of its parent's turn. It moves one unit, not two: the
        // parent's scale doesn't stretch a move.
        at.Move(new(0, 0, 1));
        Assert.True(Near.Equal(at.Position, new(11, 0, 0)));
        at.Move(new(0, 0, 1), inWorld: true);
        Assert.True(Near.Equal(at.Position, new(11, 0, 1)));
        at.Turn(new(0, 90, 0));
        Assert.True(Near.Equal(at.Forward, new(0, 0, -1)));
        // The offset from the centre is (1, 0, 1), which a quarter turn about Y makes (1, 0, -1).
        // The facing turns along with it.
        at.CircleAround(new(10, 0, 0), Vector3.UnitY, 90);
        Assert.True(Near.Equal(at.Position, new(11, 0, -1)) && Near.Equal(at.Forward, new(-1, 0, 0)));
        // Looking at its own position gives no direction, so the rotation must stay as it was.
        at.LookAt(at.Position);
        Assert.True(Near.Equal(at.Forward, new(-1, 0, 0)));
        at.LookAt(parent.Position);
        // Points take on the parent's scale of 2, directions don't.
        Assert.True(Near.Equal(at.PointToWorld(new(0, 0, 1)), at.Position + at.Forward * 2));
        Assert.True(Near.Equal(at.DirectionToLocal(at.Forward), Vector3.UnitZ));
    }

    /// <summary>
    /// The square of 1e-30 underflows to zero in a float and that of 1e30 overflows to infinity, so
    /// dividing by the squared length would fail for both.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(1e-9f)]
    [InlineData(1e-30f)]
    [InlineData(1e30f)]
    public void AVectorIsProjectedOntoALineOfAnyLength(float length) =>
        Assert.True(Near.Equal(new Vector3(0, 3, 0), Maths.Project(new(2, 3, 4), new(0, length, 0))));
}
