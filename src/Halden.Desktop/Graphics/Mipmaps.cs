using System;

namespace Halden.Desktop;

/// <summary>Makes mipmaps: smaller copies of a texture for when it is seen from afar.</summary>
internal static class Mipmaps
{
    /// <summary>
    /// Returns how many pixels to reserve for all mipmaps of a texture. Each mipmap has a quarter of the pixels of the previous one. Once
    /// the width or height has shrunk to one pixel, each further mipmap has half of them.
    /// </summary>
    public static int Room(int width, int height) => width * height / 3 + width + height;

    /// <summary>
    /// Writes the mipmaps of a texture into the same memory, after its own pixels. This is faster than letting the driver make them.
    /// </summary>
    /// <returns>The number of images, including the original.</returns>
    public static int Add(Span<uint> pixels, int width, int height)
    {
        var count = 1;
        for (; width > 1 || height > 1; count++)
        {
            var smaller = pixels[(width * height)..];
            var (columns, rows) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            // If a side is only one pixel long, that pixel is used twice.
            var right = width > 1 ? 1 : 0;
            var below = height > 1 ? width : 0;
            for (var y = 0; y < rows; y++)
            {
                var line = pixels[(y * 2 * width)..];
                for (var x = 0; x < columns; x++)
                    smaller[y * columns + x] = Mean(line[x * 2], line[x * 2 + right], line[x * 2 + below], line[x * 2 + below + right]);
            }
            pixels = smaller;
            (width, height) = (columns, rows);
        }
        return count;
    }

    /// <summary>
    /// Returns the mean colour of four pixels. Every second channel is added separately, so that no sum can overflow into the next channel.
    /// </summary>
    private static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint half = 0x00FF00FF, round = 0x00020002;
        var even = (a & half) + (b & half) + (c & half) + (d & half) + round >> 2 & half;
        var odd = (a >> 8 & half) + (b >> 8 & half) + (c >> 8 & half) + (d >> 8 & half) + round >> 2 & half;
        return even | odd << 8;
    }
}
