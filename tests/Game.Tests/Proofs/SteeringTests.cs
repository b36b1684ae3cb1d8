using System.Numerics;
using Halden;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>The camera looks along z, so that x is to the right on the screen as well as on the ground.</summary>
public class SteeringTests
{
    /// <param name="keys">What is held, as W, A, S and D.</param>
    /// <param name="x">From the player to his opponent, in metres; so is z.</param>
    /// <param name="heading">Where he walks, in degrees from straight ahead to the right; null if he stands still.</param>
    [Theory]
    [InlineData("W", 0, 2, 0)]
    [InlineData("S", 0, 2, 180)]
    [InlineData("WD", 0, 2, 45)]
    [InlineData("", 0, 2, null)]
    // Left and right lead round him, and ahead straight to him if he is near.
    [InlineData("D", 0, 2, 90)]
    [InlineData("D", 1, 1, 135)]
    [InlineData("A", 1, 1, -45)]
    [InlineData("W", 1, 1, 0)]
    [InlineData("W", 0.5f, 0.5f, 45)]
    [InlineData("S", 0.5f, 0.5f, 180)]
    public void TheKeysLeadAsTheOpponentStands(string keys, float x, float z, int? heading)
    {
        var way = Walk(new(), keys, new(x, 0, z));
        Assert.Equal(heading == null ? 0 : 1, way.Length(), 0.001f);
        if (heading is { } degrees)
            Assert.Equal(degrees, float.Atan2(way.X, way.Z) * Maths.ToDegrees, 0.01f);
    }

    /// <summary>He turned back in each frame there, and trembled or stood before the blade.</summary>
    [Theory]
    [InlineData(true, 0.4f)]
    [InlineData(false, 0)]
    public void WhereTheScreenShowsBothBesideEachOtherOnlyAPlayerWhoGivesWayGoesOn(bool isStruckAt, float end)
    {
        var (steering, place, last) = (new Steering(), new Vector3(1, 0, -1), Vector3.Zero);
        for (var frame = 0; frame < 45; frame++)
        {
            var step = Walk(steering, "D", -place, isStruckAt) / 30;
            Assert.True(Vector3.Dot(step, last) >= 0, $"He turned back at {place:0.00}.");
            (place, last) = (place + step, step);
        }
        Assert.Equal(end, place.Z, 0.1f);
    }

    private static Vector3 Walk(Steering steering, string keys, Vector3 toOpponent, bool isStruckAt = false)
    {
        int Held(char key) => keys.Contains(key) ? 1 : 0;
        var onScreen = steering.Read(new(Held('D') - Held('A'), Held('W') - Held('S')), isStruckAt);
        return steering.Lead(new(onScreen.X, 0, onScreen.Y), toOpponent);
    }
}
