using System;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>A buffer in graphics memory for vertices that change every frame.</summary>
/// <param name="parts">The fields of a vertex, each with its location in the shader. They can be
/// floats, vectors, or colours of four bytes.</param>
internal sealed unsafe class VertexStream<T>(params (uint Place, string Field)[] parts) : IDisposable where T : unmanaged
{
    /// <summary>
    /// Buffers that are used in turn. Each frame uses up to two of them, while the graphics card
    /// may still be drawing the two frames before.
    /// </summary>
    private readonly Buffer[] buffers = new Buffer[6];
    private int turn;

    private struct Buffer
    {
        public uint Array, Corners;
        public int Room;
    }

    /// <summary>Copies vertices to the next buffer and selects it for drawing.</summary>
    public void Begin(ReadOnlySpan<T> corners)
    {
        turn = (turn + 1) % buffers.Length;
        ref var buffer = ref buffers[turn];
        if (buffer.Room < corners.Length)
        {
            Free(buffer);
            buffer = Allocate(corners.Length * 2);
        }
        fixed (void* data = corners)
            Rlgl.UpdateVertexBuffer(buffer.Corners, data, corners.Length * sizeof(T), 0);
        Rlgl.EnableVertexArray(buffer.Array);
    }

    public void Dispose()
    {
        foreach (var buffer in buffers)
            Free(buffer);
        Array.Clear(buffers);
    }

    private static void Free(in Buffer buffer)
    {
        if (buffer.Room == 0)
            return;
        Rlgl.UnloadVertexArray(buffer.Array);
        Rlgl.UnloadVertexBuffer(buffer.Corners);
    }

    private Buffer Allocate(int size)
    {
        var buffer = new Buffer { Room = size, Array = Rlgl.LoadVertexArray() };
        Rlgl.EnableVertexArray(buffer.Array);
        buffer.Corners = Rlgl.LoadVertexBuffer(null, size * sizeof(T), true);
        foreach (var (place, name) in parts)
        {
            var field = typeof(T).GetField(name)!.FieldType;
            var isColor = field == typeof(uint);
            Rlgl.SetVertexAttribute(place, isColor ? 4 : Marshal.SizeOf(field) / sizeof(float), isColor ? Rlgl.UNSIGNED_BYTE : Rlgl.FLOAT,
                isColor, sizeof(T), (int)Marshal.OffsetOf<T>(name));
            Rlgl.EnableVertexAttribute(place);
        }
        return buffer;
    }
}
