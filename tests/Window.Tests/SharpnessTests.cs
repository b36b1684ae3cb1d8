using System.Collections.Generic;
using Halden.Desktop;
using Xunit;

namespace Window.Tests;

public class SharpnessTests
{
    /// <summary>A frame costs something in any case, and more with every pixel.</summary>
    [Theory]
    [InlineData(0.004f, 0.006f, 1, 1)]          // a real graphics card
    [InlineData(0.006f, 0.040f, 0.6f, 0.86f)]   // drawing by the processor
    [InlineData(0.050f, 0.200f, 0.5f, 0.5f)]    // hopeless
    public void PictureFindsTheSizeThatTheMachineBearsAndStaysThere(float fixedCost, float pixelCost, float least, float most)
    {
        var sharpness = new Sharpness();
        var seen = new HashSet<float>();
        for (var frame = 0; frame < 3000; frame++)
        {
            sharpness.Judge(System.MathF.Max(1f / 60, fixedCost + pixelCost * sharpness.Share * sharpness.Share), 1f / 60);
            if (frame > 1000)
                seen.Add(sharpness.Share);
        }

        Assert.InRange(Assert.Single(seen), least, most);
    }
}
