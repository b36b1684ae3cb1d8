using System;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Corners that change in every frame, in graphics memory.</summary>
/// <param name="parts">Fields of a corner with the shader's number for each: floats, or four bytes of a colour.</param>
internal sealed unsafe class VertexStream<T>(params (uint Place, string Field)[] parts) : IDisposable where T : unmanaged
{
    private uint array, buffer;
    private int room;

    /// <summary>Brings the corners over and makes them those that are drawn next.</summary>
    public void Begin(ReadOnlySpan<T> corners)
    {
        if (room < corners.Length)
            Allocate(corners.Length * 2);
        fixed (void* data = corners)
            Rlgl.UpdateVertexBuffer(buffer, data, corners.Length * sizeof(T), 0);
        Rlgl.EnableVertexArray(array);
    }

    public void Dispose()
    {
        if (room == 0)
            return;
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(buffer);
        room = 0;
    }

    private void Allocate(int size)
    {
        Dispose();
        room = size;
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        buffer = Rlgl.LoadVertexBuffer(null, size * sizeof(T), true);
        foreach (var (place, name) in parts)
        {
            var field = typeof(T).GetField(name)!.FieldType;
            var isColor = field == typeof(uint);
            Rlgl.SetVertexAttribute(place, isColor ? 4 : Marshal.SizeOf(field) / sizeof(float), isColor ? Rlgl.UNSIGNED_BYTE : Rlgl.FLOAT,
                isColor, sizeof(T), (int)Marshal.OffsetOf<T>(name));
            Rlgl.EnableVertexAttribute(place);
        }
    }
}
