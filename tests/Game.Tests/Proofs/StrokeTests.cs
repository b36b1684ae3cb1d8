using Halden;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>Tests when a finger's stroke becomes a cut, and how long the cut waits until the player is free to begin it.</summary>
public class StrokeTests
{
    private readonly StrokeTracker strokes =
        new(new SwipeAttack { AtkOnSpeed = 120, AtkOnLength = 25, AtkFireSpeed = 2600, AtkFireLength = 190, AtkOverResetAngle = 90, patience = 0.3f });

    /// <param name="length">How far the finger has moved, in pixels.</param>
    /// <param name="speed">Its speed, in pixels per second.</param>
    [Theory]
    // A trembling finger keeps its guard, however fast it trembles. So does a finger that moves slowly, however far.
    [InlineData(20, 3000, "guard")]
    [InlineData(300, 100, "guard")]
    [InlineData(100, 900, "stroke")]
    [InlineData(100, 2600, "cut")]
    [InlineData(190, 900, "cut")]
    public void AQuickOrLongStrokeBecomesACutBeforeTheFingerIsLifted(float length, float speed, string expected)
    {
        var cuts = Draw(length, speed);
        Assert.Equal(expected, cuts ? "cut" : strokes.IsDrawing ? "stroke" : "guard");
        Assert.Equal(cuts, strokes.GetWaitingCut(now: 1) != null);
    }

    /// <param name="deeds">"1" and "2": the finger with this number draws a long stroke. ".": the first finger stops or is lifted.</param>
    [Theory]
    [InlineData("1", 1)]
    [InlineData("111", 1)]
    [InlineData("11.11", 2)]
    // The first finger is still in the same movement after the second finger's cut.
    [InlineData("121", 2)]
    [InlineData("12.1", 3)]
    public void AFingerMakesOneCutInEachMovement(string deeds, int expected)
    {
        var cuts = 0;
        foreach (var deed in deeds)
        {
            if (deed == '.')
                strokes.EndMovement(1);
            else
                Draw(200, 900, finger: deed - '0');
            cuts += strokes.GetWaitingCut(now: 1) != null ? 1 : 0;
            strokes.ForgetCut();
        }
        Assert.Equal(expected, cuts);
    }

    [Theory]
    [InlineData(0.25f, true)]
    [InlineData(0.35f, false)]
    public void ACutWaitsOnlyForAShortTime(float seconds, bool waits)
    {
        Draw(200, 900);
        Assert.Equal(waits, strokes.GetWaitingCut(now: 1 + seconds) != null);
    }

    [Fact]
    public void AStrokeThatTurnsBecomesACutInItsOldDirection()
    {
        Assert.False(Draw(100, 900, angle: 10));
        Assert.True(Draw(120, 700, angle: 110));
        Assert.Equal(new SwordStroke(Angle: 10, Length: 120, Speed: 900), strokes.GetWaitingCut(now: 1));
    }

    /// <summary>Moves a finger, one second after the start of the game. Returns whether its stroke becomes a cut.</summary>
    private bool Draw(float length, float speed, int finger = 0, float angle = 0) =>
        strokes.Follow(new Swipe { Finger = finger, End = new(length, 0), Speed = speed, Angle = angle }, now: 1);
}
