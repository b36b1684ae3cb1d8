using System;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>An image of the whole window in the game's own memory. The driver copies it to the window unchanged.</summary>
internal sealed unsafe class WindowImage : IDisposable
{
    private readonly int width, height;
    private readonly uint frame = Rlgl.LoadFramebuffer(), texture;
    private readonly uint* pixels;

    public WindowImage(int width, int height)
    {
        (this.width, this.height) = (width, height);
        pixels = (uint*)NativeMemory.AlignedAlloc((nuint)(width * height) * sizeof(uint), 64);
        texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        PixelCopy.MatchWindow(texture, width, height);
        Rlgl.FramebufferAttach(frame, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        RenderPass.BeginWindow();
    }

    /// <summary>
    /// Returns the address of a row's first pixel. Rows are counted from the bottom. The four bytes
    /// of a pixel are blue, green, red and alpha.
    /// </summary>
    public uint* Row(int y) => pixels + (height - 1 - y) * width;

    public void Show() => PixelCopy.Show(texture, frame, width, height, pixels);

    public void Dispose()
    {
        Rlgl.UnloadFramebuffer(frame);
        Rlgl.UnloadTexture(texture);
        NativeMemory.AlignedFree(pixels);
    }
}
