using System;
using Halden.Desktop;
using Xunit;

namespace Window.Tests;

public class AdaptiveQualityTests
{
    private const float Refresh = 1 / 60f;

    /// <summary>
    /// The simulated machine needs fixedCost seconds for each frame, and pixelCost seconds more to draw it at
    /// full resolution. A lower resolution takes less time.
    /// </summary>
    [Theory]
    [InlineData(0.004f, 0.006f, 1, 1, false)]         // a real graphics card
    [InlineData(0.006f, 0.022f, 1, 1, true)]          // plain, but at full resolution
    [InlineData(0.006f, 0.038f, 0.6f, 0.86f, true)]   // the processor draws
    [InlineData(0.050f, 0.200f, 0.5f, 0.5f, true)]    // far too slow for any quality
    public void TheQualityFitsTheMachineWithinThreeSecondsAndStaysThere(float fixedCost, float pixelCost, float least, float most, bool isPlain)
    {
        var sharpness = new AdaptiveQuality();
        var (last, changes) = Play(sharpness, 60, false, share => fixedCost + pixelCost * share);
        Assert.InRange(last, 0, 3);
        Assert.InRange(changes, 0, 2);
        Assert.InRange(sharpness.Share, least, most);
        Assert.Equal(isPlain, sharpness.IsPlain);
    }

    /// <summary>A graphics card draws four samples for each pixel, unless that makes the frames too slow.</summary>
    [Theory]
    [InlineData(0.003f, 2)]
    [InlineData(0.006f, 1)]
    public void FourSamplesAreDrawnIfThatDelaysNoFrame(float pixelCost, float share)
    {
        var sharpness = new AdaptiveQuality(isFine: true);
        Assert.Equal(2, sharpness.Share);
        Play(sharpness, 60, false, pixels => pixelCost * pixels);
        Assert.Equal((share, false), (sharpness.Share, sharpness.IsPlain));
    }

    /// <summary>
    /// Each frame waits for the screen's refresh. So the length of a frame doesn't show whether the machine could also draw a better
    /// quality in time, and the game has to try this out now and then.
    /// </summary>
    [Fact]
    public void AQualityThatWasTooHighIsTriedLessAndLessOften()
    {
        var sharpness = new AdaptiveQuality();
        var (_, changes) = Play(sharpness, 300, true, share => 0.002f + 0.018f * share);
        Assert.InRange(changes, 2, 20);
        Assert.Equal((1, true), (sharpness.Share, sharpness.IsPlain));
    }

    /// <summary>
    /// On a weak card, trying four samples per pixel halves the frame rate for half a second. This must not happen in every new place.
    /// </summary>
    [Fact]
    public void AWeakCardSeldomTriesFourSamplesEvenIfThePlaceOftenChanges()
    {
        var (sharpness, trials) = (new AdaptiveQuality(isFine: true), 0);
        for (var place = 0; place < 24; place++)
        {
            sharpness.Settle();
            trials += Play(sharpness, 25, true, pixels => 0.008f * pixels).Changes;
        }
        Assert.InRange(trials, 3, 12);
        Assert.Equal((1, false), (sharpness.Share, sharpness.IsPlain));
    }

    [Fact]
    public void QualityReturnsToFullWithinHalfAMinuteOfLessLoad()
    {
        var sharpness = new AdaptiveQuality(isFine: true);
        Play(sharpness, 30, true, pixels => 0.008f * pixels);
        Play(sharpness, 30, true, pixels => 0.003f * pixels);
        Assert.Equal(2, sharpness.Share);
    }

    [Fact]
    public void AnotherPlaceIsJudgedFromTheBeginningButNotByItsFirstFrames()
    {
        var sharpness = new AdaptiveQuality();
        Play(sharpness, 10, false, share => 0.2f * share);
        Assert.Equal(0.5f, sharpness.Share);
        sharpness.Settle();
        for (var frame = 0; frame < 4; frame++)
            sharpness.Judge(2, Refresh);
        Play(sharpness, 10, false, share => 0.005f);
        Assert.Equal((1, false), (sharpness.Share, sharpness.IsPlain));
    }

    /// <summary>If something other than drawing takes the time, a lower quality doesn't make the game faster.</summary>
    [Fact]
    public void TheQualityStaysIfSomethingOtherThanDrawingIsSlow()
    {
        var sharpness = new AdaptiveQuality();
        for (var frame = 0; frame < 1000; frame++)
            sharpness.Judge(0.0285f, Refresh);
        Assert.Equal((1, false), (sharpness.Share, sharpness.IsPlain));
        // From here on, drawing is the slow part, so a lower quality helps.
        for (var frame = 0; frame < 100; frame++)
            sharpness.Judge(0.2f * sharpness.Share, Refresh);
        Assert.Equal(AdaptiveQuality.MinShare, sharpness.Share);
    }

    /// <summary>
    /// While the player stands still, frames are faster. If this raised the quality, the image would
    /// change its sharpness whenever the player stops.
    /// </summary>
    [Fact]
    public void FramesThatReuseAnImageDoNotRaiseTheQuality()
    {
        var sharpness = new AdaptiveQuality();
        for (var frame = 0; frame < 1000; frame++)
        {
            var stands = frame >= 500;
            sharpness.Judge((stands ? 0.01f : 0.04f) * sharpness.Share * sharpness.Share, Refresh, reuses: stands);
        }
        Assert.InRange(sharpness.Share, 0.6f, 0.9f);
    }

    /// <summary>
    /// Simulates a game for some seconds. Returns when the quality last changed, in seconds since the start, and how often it changed.
    /// </summary>
    /// <param name="cost">Returns how long a frame takes with a given share of the pixels, in seconds.</param>
    /// <param name="waits">Whether each frame waits for the next refresh of the screen.</param>
    private static (float Last, int Changes) Play(AdaptiveQuality sharpness, float seconds, bool waits, Func<float, float> cost)
    {
        var (last, changes) = (0f, 0);
        for (var time = 0f; time < seconds;)
        {
            var before = (sharpness.Share, sharpness.IsPlain);
            var frame = MathF.Max(Refresh, cost(sharpness.Share * sharpness.Share) * (sharpness.IsPlain ? 0.8f : 1));
            frame = waits ? MathF.Ceiling(frame / Refresh - 0.001f) * Refresh : frame;
            time += frame;
            sharpness.Judge(frame, Refresh);
            if (before != (sharpness.Share, sharpness.IsPlain))
            {
                last = time;
                changes++;
            }
        }
        return (last, changes);
    }
}
