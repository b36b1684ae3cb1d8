using System.Collections.Generic;
using Halden.Desktop;
using Xunit;

namespace Window.Tests;

public class SharpnessTests
{
    /// <summary>A frame costs something in any case, and more with every pixel.</summary>
    [Theory]
    [InlineData(0.004f, 0.006f, 1, 1, false)]         // a real graphics card
    [InlineData(0.006f, 0.034f, 1, 1, true)]          // plain, but sharp
    [InlineData(0.006f, 0.048f, 0.6f, 0.86f, true)]   // drawing by the processor
    [InlineData(0.050f, 0.200f, 0.5f, 0.5f, true)]    // hopeless
    public void PictureFindsWhatTheMachineBearsAndStaysThere(float fixedCost, float pixelCost, float least, float most, bool isPlain)
    {
        var sharpness = new Sharpness();
        var seen = new HashSet<(float Share, bool IsPlain)>();
        for (var frame = 0; frame < 3000; frame++)
        {
            sharpness.Judge(System.MathF.Max(1f / 60, (fixedCost + pixelCost * sharpness.Share * sharpness.Share) * (sharpness.IsPlain ? 0.8f : 1)), 1f / 60);
            if (frame > 1000)
                seen.Add((sharpness.Share, sharpness.IsPlain));
        }

        var found = Assert.Single(seen);
        Assert.InRange(found.Share, least, most);
        Assert.Equal(isPlain, found.IsPlain);
    }
}
