using System;
using System.Runtime.Intrinsics.X86;
using Halden.Desktop;
using Xunit;

namespace Window.Tests;

public class PixelStretcherTests
{
    /// <summary>Enlarging an image used to crash if its width wasn't a multiple of eight, the number of pixels that are handled at once.</summary>
    [Theory]
    [InlineData(640)]
    [InlineData(1011)]
    [InlineData(1139)]
    public unsafe void ImagesOfAnyWidthCanBeEnlarged(int width)
    {
        Assert.SkipUnless(Avx2.IsSupported, "Processors without these instructions leave the enlarging to OpenGL.");
        const uint color = 0xFF804020;
        using var image = new PixelMemory(width, 9);
        for (var y = 0; y < image.Height; y++)
            new Span<uint>(image.Row(y), width).Fill(color);
        image.FillBorder();
        using var stretcher = new PixelStretcher(image, 1280, 16);
        var row = new uint[1280];
        fixed (uint* pixels = row)
            for (var y = 0; y < 16; y++)
                stretcher.Stretch(y, pixels);
        Assert.All(row, pixel => Assert.Equal(color, pixel));
    }
}
