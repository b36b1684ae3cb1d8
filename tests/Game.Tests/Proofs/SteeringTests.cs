using System;
using System.Numerics;
using Halden;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>
/// Tests where the keys and the stick lead the player in a duel. The camera looks along z, so x points to
/// the right, both on the screen and on the ground.
/// </summary>
public class SteeringTests
{
    private static readonly Vector3 ahead = new(0, 0, 2);

    /// <param name="keys">The keys that the player holds, out of W, A, S and D.</param>
    /// <param name="x">How far to the right the opponent stands, in metres.</param>
    /// <param name="z">How far ahead the opponent stands, in metres.</param>
    /// <param name="heading">The direction in which the player should walk, in degrees clockwise from
    /// straight ahead; null if he should stand still.</param>
    [Theory]
    [InlineData("W", 0, 2, 0)]
    [InlineData("S", 0, 2, 180)]
    [InlineData("WD", 0, 2, 45)]
    [InlineData("", 0, 2, null)]
    // A and D lead around the opponent. W leads straight to him if he is near.
    [InlineData("D", 0, 2, 90)]
    [InlineData("D", 1, 1, 135)]
    [InlineData("A", 1, 1, -45)]
    [InlineData("W", 1.5f, 1.5f, 0)]
    [InlineData("W", 0.5f, 0.5f, 45)]
    [InlineData("S", 0.5f, 0.5f, 180)]
    public void TheKeysLeadRelativeToTheOpponent(string keys, float x, float z, int? heading)
    {
        var way = Walk(new(), keys, new(x, 0, z));
        Assert.Equal(heading == null ? 0 : 1, way.Length(), 0.001f);
        if (heading is { } degrees)
            Assert.Equal(degrees, Heading(way), 0.01f);
    }

    /// <summary>Otherwise, a player who is still holding W or S would walk diagonally, into the blade.</summary>
    [Theory]
    [InlineData("W", "WA", true, -90)]
    [InlineData("S", "SD", true, 90)]
    [InlineData("D", "A", true, -90)]
    // In these exceptions, the player walks exactly where his keys point: nobody strikes, or he hasn't just pressed a side key.
    [InlineData("WA", "WA", true, -45)]
    [InlineData("W", "WA", false, -45)]
    [InlineData("A", "W", true, 0)]
    public void ASideKeyPressedAtTheSightOfABlowLeadsAside(string before, string now, bool isStruckAt, int heading)
    {
        var steering = new Steering();
        Walk(steering, before, ahead);
        var way = Walk(steering, now, ahead, isStruckAt);
        Assert.Equal(heading, Heading(way), 0.01f);
        Assert.Equal(1, way.Length(), 0.001f);
    }

    /// <summary>
    /// If the keys for forward and back led out of the blow's line, the next step aside could lead the player back into it.
    /// </summary>
    [Theory]
    [InlineData("W", 45)]
    [InlineData("S", -135)]
    public void ForwardAndBackKeepThePlayerInTheLineOfABlow(string keys, int heading) =>
        Assert.Equal(heading, Heading(Walk(new(), keys, new(2, 0, 2), isStruckAt: true)), 0.01f);

    /// <summary>
    /// W and S usually lead up and down the screen. During a blow, they lead along the line between the two fighters. The
    /// player must turn gently from one direction to the other.
    /// </summary>
    [Theory]
    [InlineData("W")]
    [InlineData("S")]
    public void ABlowTurnsAWalkingPlayerGently(string keys)
    {
        var (steering, last) = (new Steering(), (Vector3?)null);
        for (var frame = 0; frame < 60; frame++)
        {
            var way = Walk(steering, keys, new(2, 0, 2), isStruckAt: frame is > 10 and < 40, seconds: 1 / 60f);
            Assert.InRange(Maths.Angle(last ?? way, way), 0, 10);
            last = way;
        }
    }

    /// <summary>
    /// A held key leads in another direction when another opponent begins to strike. The player
    /// must turn gently, not within a single frame.
    /// </summary>
    [Theory]
    [InlineData("W")]
    [InlineData("D")]
    public void AnotherOpponentsBlowTurnsAWalkingPlayerGently(string keys)
    {
        var (steering, last) = (new Steering(), (Vector3?)null);
        for (var frame = 0; frame < 60; frame++)
        {
            // The player already holds the key before the blow comes, so he isn't stepping aside from
            // it. A step aside would turn him immediately.
            var way = Walk(steering, keys, frame < 30 ? new(-1, 0, 1) : new(1, 0, 1), isStruckAt: frame > 0, seconds: 1 / 60f);
            Assert.InRange(Maths.Angle(last ?? way, way), 0, 10);
            last = way;
        }
    }

    /// <param name="slope">How steep the direction of the stick is: 0 is to the side, 1 is diagonal.</param>
    [Theory]
    [InlineData(0.3f)]
    [InlineData(0.4f)]
    [InlineData(1)]
    [InlineData(1.2f)]
    [InlineData(1.5f)]
    public void AStickHeldStillNeverMakesThePlayerTremble(float slope)
    {
        var (steering, last, turns) = (new Steering(), (Vector3?)null, 0);
        for (var frame = 0; frame < 40; frame++)
        {
            // The player already pushes the stick to the side before the blow comes. So this doesn't count as stepping aside from the blow.
            var stick = new Vector2(0.6f, 0.6f * (slope + (frame % 2 == 0 ? 0.02f : -0.02f)));
            var onScreen = steering.Read(stick, stick.X, isStruckAt: frame > 0, 1 / 60f);
            var way = steering.Lead(new(onScreen.X, 0, onScreen.Y), new(2, 0, 2), 1 / 60f);
            turns += Maths.Angle(last ?? way, way) > 8 ? 1 : 0;
            last = way;
        }
        Assert.InRange(turns, 0, 1);
    }

    [Fact]
    public void AStickHeldNearHalfWayLeadsSteadilyAsideFromABlow()
    {
        var steering = new Steering();
        float[] held = [0.51f, 0.49f, 0.51f, 0.49f];
        Assert.All(held, x => Assert.Equal(new(1, 0), steering.Read(new(x, 0.4f), x, isStruckAt: true, 1 / 60f)));
    }

    /// <summary>Usually the player takes a fifth of a second to reach full speed. That would be too slow to avoid a blow.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0.1f)]
    public void OnlyAStepAsideFromABlowBeginsAtFullSpeed(bool isStruckAt, float expected) =>
        Assert.Equal(expected, new Steering().Read(new(0.1f, 0), pressed: 1, isStruckAt, 1 / 60f).X);

    /// <summary>The player taps D for a tenth of a second. The step used to end with the tap, within the reach of the blow.</summary>
    /// <param name="struck">How long the blow is on its way, in tenths of a second.</param>
    /// <param name="left">When the player taps A, in tenths of a second; 0 for never.</param>
    /// <param name="steps">Where he walks in each tenth of a second: "D" to the right, "A" to the left, "." nowhere.</param>
    [Theory]
    [InlineData(9, 0, "DDDDD....")]
    [InlineData(3, 0, "DDD......")]
    [InlineData(0, 0, "D........")]
    [InlineData(9, 2, "DDAAAAA..")]
    public void ATapMakesAWholeStepAsideFromABlow(int struck, int left, string steps)
    {
        var (steering, walked) = (new Steering(), "");
        for (var tenth = 0; tenth < steps.Length; tenth++)
        {
            var way = Walk(steering, tenth == 0 ? "D" : tenth == left ? "A" : "", ahead, isStruckAt: tenth < struck, seconds: 0.1f);
            walked += way.X switch { > 0.5f => 'D', < -0.5f => 'A', _ => '.' };
        }
        Assert.Equal(steps, walked);
    }

    /// <summary>While the screen showed the fighters side by side, the player's walking direction used to reverse every frame.</summary>
    [Theory]
    [InlineData(true, 0.4f)]
    [InlineData(false, 0)]
    public void BesideAnOpponentOnTheScreenThePlayerWalksOnOnlyToAvoidABlow(bool isStruckAt, float end)
    {
        var (steering, place, last) = (new Steering(), new Vector3(1, 0, -1), Vector3.Zero);
        for (var frame = 0; frame < 45; frame++)
        {
            var step = Walk(steering, "D", -place, isStruckAt) / 30;
            Assert.True(Vector3.Dot(step, last) >= 0, $"The player turned back at {place:0.00}.");
            place += step;
            last = step;
        }
        Assert.Equal(end, place.Z, 0.1f);
    }

    /// <param name="z">Distance from the player to the opponent ahead, in metres.</param>
    /// <param name="weapon">The length of the opponent's weapon, in metres.</param>
    /// <param name="mayLock">Whether the player may come so near that the swords lock.</param>
    /// <param name="aside">The sideways part of the direction in which the player steers, from −1 to 1.</param>
    /// <param name="on">The forward part of the direction in which the player steers, from −1 to 1.</param>
    /// <param name="goesAside">The sideways part of the direction in which the player is allowed to walk.</param>
    /// <param name="goesOn">The forward part of the direction in which the player is allowed to walk; 0 if the opponent's blade is in the
    /// way.</param>
    [Theory]
    [InlineData(2, 0.8f, false, 0, 1, 0, 1)]
    [InlineData(1.4f, 0.8f, false, 0, 1, 0, 0)]
    [InlineData(1.4f, 0.8f, false, 0.6f, 0.8f, 0.6f, 0)]
    [InlineData(1, 0.8f, false, 0, -1, 0, -1)]
    // A spear stops the player at a greater distance. If the swords may lock, he can come closer than usual.
    [InlineData(1.7f, 1.56f, false, 0, 1, 0, 0)]
    [InlineData(1.15f, 0.8f, true, 0, 1, 0, 1)]
    [InlineData(1, 0.8f, true, 0, 1, 0, 0)]
    public void NobodyWalksIntoABlade(float z, float weapon, bool mayLock, float aside, float on, float goesAside, float goesOn)
    {
        var way = Steering.StopShort(new(aside, 0, on), new(0, 0, z), weapon, mayLock);
        Assert.Equal(goesAside, way.X, 0.01f);
        Assert.Equal(goesOn, way.Z, 0.01f);
    }

    private static float Heading(Vector3 way) => MathF.Atan2(way.X, way.Z) * Maths.ToDegrees;

    private static Vector3 Walk(Steering steering, string keys, Vector3 toOpponent, bool isStruckAt = false, float seconds = 1)
    {
        int Held(char key) => keys.Contains(key) ? 1 : 0;
        var across = Held('D') - Held('A');
        var onScreen = steering.Read(new(across, Held('W') - Held('S')), across, isStruckAt, seconds);
        return steering.Lead(new(onScreen.X, 0, onScreen.Y), toOpponent, seconds);
    }
}
