using System;

namespace Halden.Desktop;

/// <summary>Smaller copies of pictures, for when they are seen from afar.</summary>
internal static class Mipmaps
{
    /// <summary>Pixels that they take: each has a quarter of the one before, until a side is down to one pixel.</summary>
    public static int Room(int width, int height) => width * height / 3 + width + height;

    /// <summary>
    /// Puts mipmaps behind a picture: itself at half the size, at a quarter and so on down to one pixel. Drivers take longer.
    /// Answers how many pictures there are now.
    /// </summary>
    public static int Add(Span<uint> pixels, int width, int height)
    {
        var count = 1;
        for (; width > 1 || height > 1; count++)
        {
            var smaller = pixels[(width * height)..];
            var (columns, rows) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            // Where a side is down to one pixel, its pixel stands in for its neighbour.
            var (right, below) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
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

    /// <summary>Of each channel; two of them at a time have room for the sum.</summary>
    private static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint half = 0x00FF00FF, round = 0x00020002;
        var even = (a & half) + (b & half) + (c & half) + (d & half) + round >> 2 & half;
        var odd = (a >> 8 & half) + (b >> 8 & half) + (c >> 8 & half) + (d >> 8 & half) + round >> 2 & half;
        return even | odd << 8;
    }
}
