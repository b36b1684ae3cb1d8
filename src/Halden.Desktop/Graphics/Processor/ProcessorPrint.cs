using System;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
using System.Threading.Tasks;

namespace Halden.Desktop;

/// <summary>
/// Prints an image on paper as paper.frag does, but with the processor's vector instructions. Without a
/// graphics card, this is much faster than the shader.
/// </summary>
internal sealed unsafe class ProcessorPrint : IDisposable
{
    private const int Group = PixelMemory.Group;

    /// <summary>How many rows of the image a core of the processor prints at a time.</summary>
    private const int Band = 48;

    /// <summary>
    /// For each channel, the largest difference between neighbouring pixels that doesn't count as an edge: 17 for red,
    /// and 255 for the others, so that only red makes edges.
    /// </summary>
    private static readonly Vector256<byte> even = Vector256.Create(0xFFFFFF11).AsByte();

    // Masks for Shuffle. Each mask takes two of every four pixels: the first two or the last two, as its name says. The values of these
    // pixels become the upper bytes of 16-bit numbers. firstColors and lastColors also exchange red and blue.
    private static readonly Vector256<byte>
        firstColors = Choose(0, 2, 1, 0, 3), lastColors = Choose(2, 2, 1, 0, 3),
        firstReds = Choose(0, 0, 0, 0, 0), lastReds = Choose(2, 0, 0, 0, 0),
        firstGreens = Choose(0, 1, 1, 1, 1), lastGreens = Choose(2, 1, 1, 1, 1),
        firstAlphas = Choose(0, 3, 3, 3, 3), lastAlphas = Choose(2, 3, 3, 3, 3),
        firstChannels = Choose(0, 0, 1, 2, 3), lastChannels = Choose(2, 0, 1, 2, 3);

    /// <summary>The byte order that exchanges red and blue in eight pixels.</summary>
    private static readonly Vector256<byte> swapped = Vector256.Create(
        2, 1, 0, 3, 6, 5, 4, 7, 10, 9, 8, 11, 14, 13, 12, 15, 2, 1, 0, 3, 6, 5, 4, 7, 10, 9, 8, 11, 14, 13, 12, 15).AsByte();

    private readonly bool hasPaper;
    private readonly Action<int> printBand;
    private PixelMemory? image, grain;
    private PixelStretcher? stretcher;
    private WindowImage? printed;
    private int width, height;
    private bool isSmooth;
    private PixelMemory? pages;

    public ProcessorPrint(bool hasPaper) => (this.hasPaper, printBand) = (hasPaper, PrintBand);

    /// <param name="isSmooth">Whether to smooth edges. Has no effect if the image is enlarged or reduced.</param>
    /// <param name="pages">The image of the GUIs, which is drawn over <paramref name="picture"/>; null for none.</param>
    public void Print(CameraBuffers picture, int width, int height, bool isSmooth, PixelMemory? pages)
    {
        if (image?.Width != picture.Width || image.Height != picture.Height || this.width != width || this.height != height)
            Resize(picture, width, height);
        (this.isSmooth, this.pages) = (isSmooth, pages);
        PixelCopy.ReadColors(picture.Picture, image!);
        image!.FillBorder();
        Parallel.For(0, (height + Band - 1) / Band, printBand);
        printed!.Show();
    }

    public void Dispose()
    {
        foreach (var part in (IDisposable?[])[image, grain, stretcher, printed])
            part?.Dispose();
    }

    /// <summary>
    /// Returns a mask for a shuffle that takes two of every four pixels. The shuffle turns each of these pixels into four 16-bit numbers.
    /// </summary>
    /// <param name="pixel">The index of the first of the two pixels among the four: 0 or 2.</param>
    /// <param name="channels">For each of a pixel's four numbers, the index of the colour channel that it contains, from 0 to 3.</param>
    private static Vector256<byte> Choose(int pixel, params ReadOnlySpan<int> channels)
    {
        Span<byte> order = stackalloc byte[32];
        for (var i = 0; i < order.Length; i++)
            order[i] = (byte)(i % 2 == 0 ? 0x80 : (pixel + i % 16 / 8) * 4 + channels[i / 2 % 4]);
        return Vector256.Create<byte>(order);
    }

    private void Resize(CameraBuffers picture, int width, int height)
    {
        Dispose();
        (this.width, this.height) = (width, height);
        image = new PixelMemory(picture.Width, picture.Height);
        stretcher = picture.Width == width && picture.Height == height ? null : new(image, width, height);
        printed = new WindowImage(width, height);
        grain = PaperGrain.MakeGrain(hasPaper, height >= Painter.DenseHeight ? 2 : 1);
    }

    private void PrintBand(int band)
    {
        var row = stackalloc uint[width];
        for (var y = band * Band; y < Math.Min(height, (band + 1) * Band); y++)
        {
            if (stretcher == null)
                PrintRow(image!.Row(y), y, isSmooth);
            else
            {
                stretcher.Stretch(y, row);
                PrintRow(row, y, false);
            }
            if (pages != null)
                Cover(printed!.Row(y), pages.Row(y));
        }
    }

    // PrintRow and Cover take nearly all the time, so they are fully optimized from their first call, not only after many frames.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void PrintRow(uint* row, int y, bool isSmooth)
    {
        var to = printed!.Row(y);
        var fibres = grain!.Row(y & grain.Height - 1);
        int stride = image!.Stride, last = grain.Width - 1;
        for (var next = 0; next < width; next += Group)
        {
            // Groups of pixels have a fixed size. If the width isn't a multiple of it, the last group overlaps the one before.
            var x = Math.Min(next, width - Group);
            var colors = Load(row + x);
            if (isSmooth)
            {
                var (left, right, below, above) = (Load(row + x - 1), Load(row + x + 1), Load(row + x - stride), Load(row + x + stride));
                var low = Avx2.Min(Avx2.Min(Avx2.Min(left, right), Avx2.Min(below, above)), colors);
                var high = Avx2.Max(Avx2.Max(Avx2.Max(left, right), Avx2.Max(below, above)), colors);
                var edges = Avx2.SubtractSaturate(Avx2.Subtract(high, low), even);
                if (edges != Vector256<byte>.Zero)
                    colors = Smooth(colors, edges, row + x, stride);
            }
            Print(colors, Load(fibres + (x & last))).Store((byte*)(to + x));
        }
    }

    /// <summary>Draws one row of the GUIs' image over the same row of the printed image.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Cover(uint* row, uint* pages)
    {
        for (var next = 0; next < width; next += Group)
        {
            var x = Math.Min(next, width - Group);
            var above = Load(pages + x);
            // The last group can overlap the one before it. Pixels that are in both have already been covered, so they are left out.
            if (x < next)
                above &= Vector256.GreaterThanOrEqual(Vector256.Create(0, 1, 2, 3, 4, 5, 6, 7), Vector256.Create(next - x)).AsByte();
            if (above != Vector256<byte>.Zero)
                Cover(Load(row + x), above).Store((byte*)(row + x));
        }
    }

    /// <summary>
    /// Draws eight pixels of the GUIs over the eight pixels below them. The GUIs' colours are already multiplied by their alpha.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<byte> Cover(Vector256<byte> below, Vector256<byte> above)
    {
        var first = Weaken(Shuffle(below, firstChannels), Shuffle(above, firstAlphas));
        var last = Weaken(Shuffle(below, lastChannels), Shuffle(above, lastAlphas));
        return Avx2.AddSaturate(Avx2.PackUnsignedSaturate(first, last), Avx2.Shuffle(above, swapped));
    }

    /// <summary>
    /// Multiplies colours by 1 minus alpha, where 255 stands for 1. The parameters are in the upper halves of
    /// their 16-bit numbers, the results in the lower halves.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<short> Weaken(Vector256<ushort> color, Vector256<ushort> alpha) =>
        (Avx2.MultiplyHigh(color, ~(alpha | alpha >> 8)) + Vector256.Create<ushort>(128) >> 8).AsInt16();

    private static Vector256<byte> Load(uint* pixels) => Vector256.Load((byte*)pixels);

    /// <summary>Returns eight pixels as they look in print: with uneven ink, and with specks of paper in dark parts.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<byte> Print(Vector256<byte> colors, Vector256<byte> grain)
    {
        var first = Print(Shuffle(colors, firstColors), Shuffle(colors, firstGreens), Shuffle(grain, firstReds), Shuffle(grain, firstGreens));
        var last = Print(Shuffle(colors, lastColors), Shuffle(colors, lastGreens), Shuffle(grain, lastReds), Shuffle(grain, lastGreens));
        return Avx2.PackUnsignedSaturate(first, last) | Vector256.Create(0xFF000000).AsByte();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<ushort> Shuffle(Vector256<byte> pixels, Vector256<byte> order) => Avx2.Shuffle(pixels, order).AsUInt16();

    /// <summary>
    /// Calculates color * (0.90 + 0.20 * ink) + (fibre - 0.5) * (0.17 - 0.06 * green), as in paper.frag. The parameters are bytes in
    /// the upper half of 16-bit numbers, the result is a plain byte.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<short> Print(Vector256<ushort> color, Vector256<ushort> green, Vector256<ushort> ink, Vector256<ushort> fibre)
    {
        // MultiplyHigh returns the upper half of a product, which is the product divided by 65536. The sums below are
        // 64 times as large as the result, to keep fractions.
        var factor = Vector256.Create<ushort>(14746) + Avx2.MultiplyHigh(ink, Vector256.Create<ushort>(3290));
        var contrast = (Vector256.Create<ushort>(2785) - Avx2.MultiplyHigh(green, Vector256.Create<ushort>(987))).AsInt16();
        var speck = Avx2.MultiplyHigh((fibre ^ Vector256.Create<ushort>(0x8000)).AsInt16(), contrast) + (contrast >> 9);
        return (Avx2.MultiplyHigh(color, factor).AsInt16() + speck + Vector256.Create<short>(32)) >> 6;
    }

    /// <summary>
    /// Returns eight pixels. Those that aren't 0 in <paramref name="edges"/> are smoothed: blended
    /// with pixels along the edge, as in paper.frag.
    /// </summary>
    /// <param name="at">The first of the eight pixels in the image. The pixels around it are read too.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static Vector256<byte> Smooth(Vector256<byte> colors, Vector256<byte> edges, uint* at, int stride)
    {
        var (left, right, below, above) = (LoadReds(at - 1), LoadReds(at + 1), LoadReds(at - stride), LoadReds(at + stride));
        // Finds the direction of the edge. This needs the corners too, because a thin line has the same colour on both sides.
        var corners = 0.5f * (LoadReds(at + stride + 1) - LoadReds(at - stride - 1));
        var (x, y) = (below - above - corners, right - left + corners);
        var scale = Vector256<float>.One / (Vector256.Min(Vector256.Abs(x), Vector256.Abs(y)) + Vector256.Create(5f));
        var limit = Vector256.Create(6f);
        x = Vector256.Min(Vector256.Max(x * scale, -limit), limit);
        y = Vector256.Min(Vector256.Max(y * scale, -limit), limit);
        // Four points on the edge: two near the pixel, and two farther away.
        var points = stackalloc EdgePoints[4];
        points[0].Set(x * (1 / 6f), y * (1 / 6f), stride);
        points[1].Set(x * (-1 / 6f), y * (-1 / 6f), stride);
        points[2].Set(x * 0.5f, y * 0.5f, stride);
        points[3].Set(x * -0.5f, y * -0.5f, stride);
        var middle = LoadReds(at);
        float* lowest = stackalloc float[Group], highest = stackalloc float[Group];
        (64 * Vector256.Min(middle, Vector256.Min(Vector256.Min(left, right), Vector256.Min(below, above)))).Store(lowest);
        (64 * Vector256.Max(middle, Vector256.Max(Vector256.Max(left, right), Vector256.Max(below, above)))).Store(highest);

        var smooth = stackalloc uint[Group];
        colors.Store((byte*)smooth);
        for (var rest = ~Vector256.Equals(edges.AsUInt32(), default).ExtractMostSignificantBits() & 0xFF; rest != 0; rest &= rest - 1)
        {
            var i = BitOperations.TrailingZeroCount(rest);
            var near = (points[0].Read(at, i, stride) + points[1].Read(at, i, stride)) >> 1;
            var far = (points[2].Read(at, i, stride) + points[3].Read(at, i, stride)) >> 1;
            var wide = (near + far) >> 1;
            var color = (wide[0] < lowest[i] || wide[0] > highest[i] ? near : wide) + Vector128.Create<short>(32) >> 6;
            smooth[i] = Sse2.PackUnsignedSaturate(color, color).AsUInt32()[0];
        }
        return Vector256.Load((byte*)smooth);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<float> LoadReds(uint* pixels) => Vector256.ConvertToSingle((Vector256.Load(pixels) & Vector256.Create(255u)).AsInt32());

    /// <summary>
    /// The points at which the image is read to smooth eight pixels, one point for each pixel. The points can lie between pixels.
    /// </summary>
    private struct EdgePoints
    {
        /// <summary>The pixel at the lower left of each point, as an index relative to the pixel that is smoothed.</summary>
        private fixed int offsets[Group];

        /// <summary>
        /// Where each point lies between four pixels: how far to the right of the lower left one, and how far
        /// above it. 32767 is the distance to the next pixel.
        /// </summary>
        private fixed int across[Group], up[Group];

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public void Set(Vector256<float> x, Vector256<float> y, int stride)
        {
            var (column, row) = (Vector256.Floor(x), Vector256.Floor(y));
            fixed (int* places = offsets, columns = across, rows = up)
            {
                (Avx.ConvertToVector256Int32WithTruncation(row) * stride + Avx.ConvertToVector256Int32WithTruncation(column)).Store(places);
                Avx.ConvertToVector256Int32WithTruncation((x - column) * short.MaxValue).Store(columns);
                Avx.ConvertToVector256Int32WithTruncation((y - row) * short.MaxValue).Store(rows);
            }
        }

        /// <summary>Blends the four pixels around a point, as a filtered texture does.</summary>
        /// <returns>The four channels, each multiplied by 64, in the lower half of the vector.</returns>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public readonly Vector128<short> Read(uint* first, int i, int stride)
        {
            var pixel = first + i + offsets[i];
            var (below, above) = (Widen(pixel), Widen(pixel + stride));
            var both = below + Ssse3.MultiplyHighRoundScale(above - below, Vector128.Create((short)up[i]));
            var other = Sse2.ShiftRightLogical128BitLane(both, 8);
            return both + Ssse3.MultiplyHighRoundScale(other - both, Vector128.Create((short)across[i]));
        }

        /// <summary>Returns the channels of a pixel and of the next one to the right, each multiplied by 64.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static Vector128<short> Widen(uint* pixels) => Sse41.ConvertToVector128Int16((byte*)pixels) << 6;
    }
}
