using System.Numerics;
using Halden.Desktop;
using Xunit;

namespace Window.Tests;

/// <summary>What the window makes of devices that this machine may lack.</summary>
public class InputTests
{
    /// <summary>Two screens of different size stand side by side, and the window stood on the right one.</summary>
    [Theory]
    [InlineData(1280, 0, 1920, 1080, 1400, 700, 500, 300)]   // nothing has changed
    [InlineData(0, 0, 1920, 1080, 120, 700, 500, 300)]       // the left one is unplugged
    [InlineData(0, 0, 1000, 500, 120, 170, 500, 300)]        // the right one, and the other is smaller
    [InlineData(0, 0, 400, 300, 24, 18, 352, 264)]
    public void AWindowThatLeavesFullScreenLiesOnAScreen(float left, float top, float width, float height, float x, float y, float wide, float high)
    {
        var (place, size) = FullWindow.FindPlace((new(120, 700), new(500, 300)), new(1920, 1080), (new(left, top), new(width, height)));
        Assert.Equal((new Vector2(x, y), new Vector2(wide, high)), (Vector2.Round(place), Vector2.Round(size)));
    }
}
