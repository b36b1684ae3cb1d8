/*
 * Tests which coloured parts a ValueBar draws for a value, and where they lie. The parts get the
 * colours 0 to 5, whose red value is a tenth of their number, so ColorOf can read from a picture
 * which part it shows. Draw puts the parts into a short string for comparison. Start must run
 * first, because it sets up these colours.
 */
using System.Collections.Generic;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class ValueBarTests
{
    /// <summary>
    /// The bar is 100 pixels wide and the maximum is usually 100, so one pixel stands for one unit.
    /// </summary>
    private static readonly Rect area = new(0, 0, 100, 10);

    private static BarImage Colored(int color) => new() { color = color };

    /// <summary>
    /// Makes a bar image with a colour for each part: 0 for the filled part, 1 for the empty one, 2 for a gain, 3 for a
    /// possible gain, 4 for a loss and 5 for a possible loss.
    /// </summary>
    private static ValueBarImage Step(float percent = 100) => new()
    {
        percent = percent, image = Colored(0), useEmpty = true, emptyImage = Colored(1), usePositiveChanges = true, positiveChangesImage = Colored(2),
        usePositiveRange = true, positiveRangeImage = Colored(3), useNegativeChanges = true, negativeChangesImage = Colored(4),
        useNegativeRange = true, negativeRangeImage = Colored(5),
    };

    /// <summary>
    /// Gives colour i a red value of i / 10. ColorOf reverses this: a red value of 0.4 becomes 4.
    /// </summary>
    private static World Start()
    {
        var world = World.Create();
        new ProjectBuilder().With<ColorsSettings>(section => section.data = [.. Enumerable.Range(0, 6).Select(i => new ColorSetting($"{i}", new(i / 10f, 0, 0, 1)))]).Start(world);
        return world;
    }

    /// <summary>
    /// Draws the bar and describes its parts. For example, "4:60-100" is colour 4 from 60 to 100
    /// pixels. Parts without a width are left out.
    /// </summary>
    private static string Draw(ValueBar bar, float real, float shown, float most, bool isPreview, float max = 100)
    {
        List<BaseLabel> labels = [];
        bar.Create(labels, area, real, shown, most, 0, max, isPreview);
        return string.Join(" ", labels.Where(label => label.bounds.Width > 0)
            .Select(label => $"{ColorOf(label)}:{label.bounds.X:0}-{label.bounds.XMax:0}"));
    }

    private static int ColorOf(BaseLabel label) => (int)System.MathF.Round(((ImageLabel)label).Image!.GetPixel(0, 0).R * 10);

    /// <summary>
    /// In the second case the value has dropped from 100 to 60 while the displayed number still
    /// says 100, so 60 to 100 is drawn as a loss. In the third, a preview, the value will drop from
    /// 100 to between 60 and 80: the loss of 80 to 100 is certain, that of 60 to 80 only possible.
    /// Gains work the same way upwards from the real value.
    /// </summary>
    [Theory]
    [InlineData(70, 70, 70, false, "1:70-100 0:0-70")]
    [InlineData(60, 100, 100, false, "0:0-60 4:60-100")]
    [InlineData(100, 60, 80, true, "1:80-100 0:0-60 5:60-80 4:80-100")]
    [InlineData(50, 70, 70, true, "1:50-100 0:0-50 2:50-70")]
    [InlineData(50, 60, 80, true, "1:50-100 0:0-50 2:50-60 3:60-80")]
    public void ABarShowsLostGainedAndUncertainValues(float real, float shown, float most, bool isPreview, string expected)
    {
        using var world = Start();
        Assert.Equal(expected, Draw(new() { image = [Step()] }, real, shown, most, isPreview));
    }

    [Fact]
    public void ABarFillsFromItsSideAndIsHiddenWhenEmpty()
    {
        using var world = Start();
        var bar = new ValueBar { filling = HUDBarFilling.RightToLeft, hideEmpty = true };
        Assert.Equal("0:75-100", Draw(bar, 25, 25, 25, false));
        // The real value decides whether the bar is hidden, even though the displayed number is
        // still 25.
        Assert.Equal("", Draw(bar, 0, 25, 25, false));
        // A bar without an image for losses keeps its old length until the displayed number has counted down.
        Assert.Equal("0:0-100", Draw(new(), 60, 100, 100, false));
        // If the minimum and the maximum are equal, there is nothing to draw.
        Assert.Equal("", Draw(new(), 0, 0, 0, false, max: 0));
    }

    [Theory]
    [InlineData(HUDBarFilling.LeftToRight, 0, 0, 25, 8)]
    [InlineData(HUDBarFilling.RightToLeft, 75, 0, 100, 8)]
    [InlineData(HUDBarFilling.TopToBottom, 0, 0, 100, 2)]
    [InlineData(HUDBarFilling.BottomToTop, 0, 6, 100, 8)]
    public void ABarGrowsFromItsSide(HUDBarFilling filling, float left, float top, float right, float bottom)
    {
        using var world = Start();
        List<BaseLabel> labels = [];
        // A quarter of the area is filled: 25 of 100 pixels across, or 2 of 8 in height. From
        // bottom to top, this is the strip from 6 to 8.
        new ValueBar { filling = filling }.Create(labels, new(0, 0, 100, 8), 25, 25, 0, 100);
        var filled = labels.Single(label => ColorOf(label) == 0).bounds;
        Assert.Equal((left, top, right, bottom), (filled.X, filled.Y, filled.XMax, filled.YMax));
    }

    /// <summary>
    /// With 3 units for each icon, a maximum of 10 leaves a rest of 1. From left to right a fourth
    /// icon stands for this rest, from right to left there are only three. The value 4 fills two
    /// icons in both directions.
    /// </summary>
    [Theory]
    [InlineData(HUDBarFilling.LeftToRight, 4)]
    [InlineData(HUDBarFilling.RightToLeft, 3)]
    public void OnlyTheLastIconMayStandForASmallerValue(HUDBarFilling filling, int icons)
    {
        using var world = Start();
        List<BaseLabel> labels = [];
        new ValueBar { filling = filling, useIcons = true, iconValue = 3, icOff = 2, image = [Step()] }.Create(labels, area, 4, 4, 0, 10);
        Assert.Equal(icons, labels.Count);
        var full = labels.Where(label => ColorOf(label) == 0).Select(label => label.bounds.X);
        Assert.Equal(filling == HUDBarFilling.LeftToRight ? [0, 32] : [32, 64], full);
    }

    [Fact]
    public void ColoursBlendBetweenStepsWithoutANewImageForEachValue()
    {
        using var world = Start();
        var bar = new ValueBar
        {
            interpolateColors = true,
            image = [new() { image = Colored(5) }, new() { percent = 50, image = Colored(5) }, new() { percent = 25, image = Colored(0) }],
        };
        // The value 30 lies a fifth of the way from step 25 (red 0) to step 50 (red 0.5). This
        // gives a red value of 0.1, which Draw reports as colour 1.
        Assert.Equal("1:0-30", Draw(bar, 30, 30, 30, false));
        List<BaseLabel> labels = [];
        for (var i = 0; i < 2; i++)
            bar.Create(labels, area, 30, 30, 0, 100);
        // Drawing the same value twice must reuse the same picture, not make an equal one.
        Assert.Same(((ImageLabel)labels[0]).Image, ((ImageLabel)labels[1]).Image);
    }
}
