using System;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;

namespace Halden.Desktop;

/// <summary>Enlarges an image row by row, and blends neighbouring pixels as a filtered texture does.</summary>
internal sealed unsafe class PixelStretcher : IDisposable
{
    private const int Group = PixelMemory.Group;

    /// <summary>The order of bytes that puts each channel of a pixel beside the same channel of its neighbour.</summary>
    private static readonly Vector256<byte> pairs = Vector256.Create(
        0, 4, 1, 5, 2, 6, 3, 7, 8, 12, 9, 13, 10, 14, 11, 15, 0, 4, 1, 5, 2, 6, 3, 7, 8, 12, 9, 13, 10, 14, 11, 15).AsByte();

    /// <summary>The sum of the two weights with which neighbouring pixels are blended.</summary>
    private const int Whole = 64;

    private readonly PixelMemory from;
    private readonly int width, height;

    /// <summary>The index of the left source pixel for each pixel of the enlarged row.</summary>
    private readonly int* columns;

    /// <summary>The weights of the two source pixels for each pixel of the enlarged row, repeated for the four channels.</summary>
    private readonly ulong* weights;

    public PixelStretcher(PixelMemory from, int width, int height)
    {
        (this.from, this.width, this.height) = (from, width, height);
        var count = (nuint)(width + Group);
        columns = (int*)NativeMemory.AlignedAlloc(count * sizeof(int), 64);
        weights = (ulong*)NativeMemory.AlignedAlloc(count * sizeof(ulong), 64);
        var i = 0;
        for (var next = 0; next < width; next += Group)
            // Blend packs each half of a vector separately, which swaps the second and the third
            // pair of pixels. This order swaps them back.
            foreach (var x in (ReadOnlySpan<int>)[0, 1, 4, 5, 2, 3, 6, 7])
            {
                var (column, weight) = Find(Math.Min(next, width - Group) + x, width, from.Width);
                columns[i] = column;
                weights[i++] = 0x0001_0001_0001_0001ul * weight;
            }
    }

    /// <summary>Calculates one row of the enlarged image.</summary>
    /// <param name="row">Receives the enlarged row.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Stretch(int y, uint* row)
    {
        var (line, weight) = Find(y, height, from.Height);
        uint* below = from.Row(line), above = below + from.Stride;
        // The last group of pixels can reach beyond the end of the row.
        var blended = stackalloc uint[from.Stride + Group];
        var shares = Vector256.Create((short)weight).AsSByte();
        for (var x = 0; x < from.Stride; x += Group)
        {
            var (a, b) = (Vector256.Load((byte*)(below + x - Group)), Vector256.Load((byte*)(above + x - Group)));
            Blend(Avx2.UnpackLow(a, b), Avx2.UnpackHigh(a, b), shares, shares).Store((byte*)(blended + x));
        }
        for (var i = 0; i < width; i += Group)
        {
            var (first, last) = (Gather(blended + Group, columns + i), Gather(blended + Group, columns + i + Group / 2));
            Blend(first, last, Vector256.Load((sbyte*)(weights + i)), Vector256.Load((sbyte*)(weights + i + Group / 2)))
                .Store((byte*)(row + Math.Min(i, width - Group)));
        }
    }

    public void Dispose()
    {
        NativeMemory.AlignedFree(columns);
        NativeMemory.AlignedFree(weights);
    }

    /// <summary>
    /// Returns the index of the first of two neighbouring source pixels that are blended into a target pixel, and the
    /// weights of both. The weights are the two bytes of one number.
    /// </summary>
    private static (int, ushort) Find(int pixel, int size, int sourceSize)
    {
        var at = (pixel + 0.5f) * sourceSize / size - 0.5f;
        var first = MathF.Floor(at);
        var next = (int)MathF.Round((at - first) * Whole);
        return ((int)first, (ushort)(Whole - next | next << 8));
    }

    /// <summary>Reads four pixels, each with its right neighbour.</summary>
    private static Vector256<byte> Gather(uint* row, int* columns) =>
        Avx2.Shuffle(Avx2.GatherVector256((long*)row, Vector128.Load(columns), sizeof(uint)).AsByte(), pairs);

    private static Vector256<byte> Blend(Vector256<byte> first, Vector256<byte> last, Vector256<sbyte> firstWeights, Vector256<sbyte> lastWeights)
    {
        var half = Vector256.Create<short>(Whole / 2);
        return Avx2.PackUnsignedSaturate(
            Avx2.MultiplyAddAdjacent(first, firstWeights) + half >> 6, Avx2.MultiplyAddAdjacent(last, lastWeights) + half >> 6);
    }
}
