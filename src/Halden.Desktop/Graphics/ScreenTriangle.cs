/*
 * Uploads three fixed corners once, then draws them with whichever shader the caller has already
 * enabled.
 */
using System;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>A triangle that covers the whole screen, so that a shader calculates every pixel.</summary>
internal sealed unsafe class ScreenTriangle : IDisposable
{
    private readonly uint array = Rlgl.LoadVertexArray(), buffer;

    public ScreenTriangle()
    {
        Rlgl.EnableVertexArray(array);
        // Clip space shows -1 to 1, and the long edge, where x + y = 2, just touches its corner
        // (1, 1).
        var corners = stackalloc float[] { -1, -1, 3, -1, -1, 3 };
        buffer = Rlgl.LoadVertexBuffer(corners, 6 * sizeof(float), false);
        // The vertex array remembers this buffer and layout, so Draw binds only the array.
        Rlgl.SetVertexAttribute(0, 2, Rlgl.FLOAT, false, 0, 0);
        Rlgl.EnableVertexAttribute(0);
        Rlgl.DisableVertexArray();
    }

    public void Draw()
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.DisableVertexArray();
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(buffer);
    }
}
