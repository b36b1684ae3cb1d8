using System;
using System.Runtime.InteropServices;

namespace Halden.Desktop;

/// <summary>
/// An image in main memory instead of OpenGL's memory, so that the processor can change it with vector instructions. The
/// border around the image can repeat its outermost pixels.
/// </summary>
internal sealed unsafe class PixelMemory : IDisposable
{
    /// <summary>The number of pixels that one vector instruction handles. The border around the image is just as wide.</summary>
    public const int Group = 8;

    private readonly uint* memory;

    public PixelMemory(int width, int height)
    {
        (Width, Height, Stride) = (width, height, width + 2 * Group);
        memory = (uint*)NativeMemory.AlignedAlloc((nuint)(Stride * (height + 2 * Group)) * sizeof(uint), 64);
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>The distance between two rows, in pixels.</summary>
    public int Stride { get; }

    /// <summary>Returns a pointer to a row's first pixel. Rows are counted from the bottom, as in OpenGL.</summary>
    public uint* Row(int y) => memory + (y + Group) * Stride + Group;

    /// <summary>Repeats the outermost pixels in the border, so that code that reads neighbours needs no special cases.</summary>
    public void FillBorder()
    {
        for (var y = 0; y < Height; y++)
        {
            var row = Row(y);
            new Span<uint>(row - Group, Group).Fill(row[0]);
            new Span<uint>(row + Width, Group).Fill(row[Width - 1]);
        }
        for (var i = 1; i <= Group; i++)
        {
            CopyRow(0, -i);
            CopyRow(Height - 1, Height - 1 + i);
        }
    }

    public void Dispose() => NativeMemory.AlignedFree(memory);

    private void CopyRow(int from, int to) => new Span<uint>(Row(from) - Group, Stride).CopyTo(new(Row(to) - Group, Stride));
}
