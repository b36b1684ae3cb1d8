using System;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;

namespace Halden.Desktop;

/// <summary>
/// A copy of a shadow map in the game's own memory, outside OpenGL, and the nearest and farthest depth in each of its blocks.
/// </summary>
internal sealed unsafe class ShadowPixels : IDisposable
{
    /// <summary>The width and height of the blocks into which the shadow map is divided, in texels.</summary>
    private const int Block = 1 << BlockBits;

    /// <summary>
    /// The binary logarithm of <see cref="Block"/>. Vectors of integers can't be divided by the block's
    /// size, but they can be shifted by this number.
    /// </summary>
    private const int BlockBits = 3;

    /// <summary>Subtracted from a point's depth before it is compared with the map, so that no surface casts a shadow on itself.</summary>
    private const float Margin = 0.0004f;

    private PixelMemory? depths;

    /// <summary>
    /// For each block of the shadow map, together with a few texels around it: the nearest depth in the lower 16
    /// bits, and the farthest one in the upper 16 bits.
    /// </summary>
    private uint[] spans = [];
    private int size, blocks;

    /// <summary>Whether there is no shadow map, because shadows are switched off or the sun casts none.</summary>
    public bool IsEmpty => size == 0;

    public void Load(ShadowMap map)
    {
        size = map.Texture == 0 ? 0 : map.Size;
        if (size == 0)
            return;
        if (depths?.Width != size)
        {
            depths?.Dispose();
            depths = new PixelMemory(size, size);
            blocks = size / Block;
            spans = new uint[blocks * blocks];
        }
        PixelCopy.ReadShadows(map.Texture, depths);
        depths.FillBorder();
        for (var y = 0; y < blocks; y++)
            SumUp(y);
    }

    /// <summary>Returns how much each of eight points is in the shade, from 0 to 1.</summary>
    /// <param name="x">The points' horizontal positions in the map, from 0 to 1.</param>
    /// <param name="dark">How much a shadow can darken each point, from 0 to 1. If this is nearly 0,
    /// the result for the point is only rough.</param>
    /// <param name="isSoft">Whether shadows have wide, soft edges.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Vector256<float> Find(Vector256<float> x, Vector256<float> y, Vector256<float> depth, Vector256<float> dark, bool isSoft)
    {
        var half = Vector256.Create(0.5f);
        x = x * size - half;
        y = y * size - half;
        var (left, lower) = (Vector256.Floor(x), Vector256.Floor(y));
        var (column, row) = (ToTexel(left), ToTexel(lower));
        // Most points are either in front of everything near them in the shadow map, or behind all of
        // it. For these, a single lookup is enough.
        depth -= Vector256.Create(Margin);
        var fine = depth * 65536;
        Vector256<uint> span;
        fixed (uint* all = spans)
            span = Avx2.GatherVector256(all, (row >> BlockBits) * blocks + (column >> BlockBits), sizeof(uint));
        var isShaded = Vector256.GreaterThan(fine, Vector256.ConvertToSingle((span & Vector256.Create(0xFFFFu)).AsInt32()));
        var shade = isShaded & Vector256<float>.One;
        var isMixed = isShaded & Vector256.GreaterThan(dark, Vector256.Create(0.01f))
            & Vector256.LessThanOrEqual(fine, Vector256.ConvertToSingle((span >> 16).AsInt32()) + Vector256<float>.One);
        var mixed = isMixed.ExtractMostSignificantBits();
        return mixed == 0 ? shade : Sample(shade, mixed, row * depths!.Stride + column, x - left, y - lower, depth, isSoft);
    }

    public void Dispose() => depths?.Dispose();

    private Vector256<int> ToTexel(Vector256<float> at) =>
        Vector256.Min(Vector256.Max(Avx.ConvertToVector256Int32WithTruncation(at), Vector256<int>.Zero), Vector256.Create(size - 1));

    /// <summary>
    /// Returns how dark the shadow is at each of eight points, from 0 to 1. Looks up only the points
    /// that are marked in <paramref name="points"/>.
    /// </summary>
    /// <param name="shade">The result for the points that aren't looked up.</param>
    /// <param name="points">Which of the eight points to look up: one bit for each.</param>
    /// <param name="texels">The index of the texel below and to the left of each point.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private Vector256<float> Sample(
        Vector256<float> shade, uint points, Vector256<int> texels, Vector256<float> across, Vector256<float> up, Vector256<float> depth, bool isSoft)
    {
        float* shades = stackalloc float[8], columns = stackalloc float[8], rows = stackalloc float[8];
        int* places = stackalloc int[8], exact = stackalloc int[8];
        shade.Store(shades);
        across.Store(columns);
        up.Store(rows);
        texels.Store(places);
        (Avx.ConvertToVector256Int32WithTruncation(depth * (1u << 31)) << 1).Store(exact);
        var first = depths!.Row(-1) - 1;
        for (; points != 0; points &= points - 1)
        {
            var i = BitOperations.TrailingZeroCount(points);
            shades[i] = 1 - FindOpen(first + places[i], depths.Stride, (uint)exact[i], columns[i], rows[i], isSoft);
        }
        return Vector256.Load(shades);
    }

    /// <summary>Returns how much sunlight reaches a point, from 0 to 1. The shader light.frag calculates it in the same way.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static float FindOpen(uint* texels, int stride, uint depth, float across, float up, bool isSoft)
    {
        // One bit for each of the 16 texels around the point, in four rows of four. It is 1 if the texel is in the sun.
        var lit = FindLit(texels, stride, depth) | FindLit(texels + 2 * stride, stride, depth) << 8;
        if (isSoft)
        {
            // The share of sunlit texels in a square of three by three. The square moves smoothly with the point, not texel by texel.
            float lower = BitOperations.PopCount(lit & 0x0777), lowerRight = BitOperations.PopCount(lit & 0x0EEE);
            float upper = BitOperations.PopCount(lit & 0x7770), upperRight = BitOperations.PopCount(lit & 0xEEE0);
            return Blend(lower, lowerRight, upper, upperRight, across, up) / 9;
        }
        var open = Blend(lit >> 5 & 1, lit >> 6 & 1, lit >> 9 & 1, lit >> 10 & 1, across, up);
        open = Math.Clamp((open - 0.1f) / 0.8f, 0, 1);
        return open * open * (3 - 2 * open);
    }

    /// <summary>
    /// Returns eight bits: one for each of four texels, and one for each of the four texels above
    /// them. A bit is 1 if its texel is in the sun.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint FindLit(uint* texels, int stride, uint depth)
    {
        var both = Vector256.Create(Vector128.Load(texels), Vector128.Load(texels + stride));
        return Vector256.Equals(Vector256.Max(both, Vector256.Create(depth)), both).ExtractMostSignificantBits();
    }

    private static float Blend(float lower, float lowerRight, float upper, float upperRight, float across, float up)
    {
        lower += (lowerRight - lower) * across;
        upper += (upperRight - upper) * across;
        return lower + (upper - lower) * up;
    }

    /// <summary>Finds the nearest and the farthest depth of each block in a row.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void SumUp(int row)
    {
        int stride = depths!.Stride, border = PixelMemory.Group;
        uint* nearest = stackalloc uint[stride], farthest = stackalloc uint[stride];
        // Points at a block's edge are also compared with texels outside the block: up to one before it and two after it.
        var texels = depths.Row(row * Block - 1) - border;
        for (var x = 0; x < stride; x += Vector256<uint>.Count)
        {
            var (low, high) = (Vector256<uint>.AllBitsSet, Vector256<uint>.Zero);
            for (var y = 0; y < Block + 3; y++)
            {
                var depth = Vector256.Load(texels + y * stride + x);
                low = Vector256.Min(low, depth);
                high = Vector256.Max(high, depth);
            }
            low.Store(nearest + x);
            high.Store(farthest + x);
        }
        for (var column = 0; column < blocks; column++)
        {
            var first = border + column * Block - 1;
            var low = Vector256.Min(Vector256.Load(nearest + first), Vector256.Load(nearest + first + 3));
            var high = Vector256.Max(Vector256.Load(farthest + first), Vector256.Load(farthest + first + 3));
            var (low4, high4) = (Vector128.Min(low.GetLower(), low.GetUpper()), Vector128.Max(high.GetLower(), high.GetUpper()));
            spans[row * blocks + column] = Math.Min(Math.Min(low4[0], low4[1]), Math.Min(low4[2], low4[3])) >> 16
                | Math.Max(Math.Max(high4[0], high4[1]), Math.Max(high4[2], high4[3])) & 0xFFFF0000;
        }
    }
}
