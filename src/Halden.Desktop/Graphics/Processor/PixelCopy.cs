using System.Runtime.Intrinsics.X86;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// Copies images between OpenGL and our own memory. Without a graphics card both are the same memory, so a copy takes less than a
/// tenth of a millisecond. The processor's vector instructions can then work on an image directly, which is several times as fast
/// as a shader in software rendering.
/// </summary>
internal static unsafe class PixelCopy
{
    private const uint Texture = 0x0DE1, ReadFrame = 0x8CA8, Rgba = 0x1908, Bgra = 0x80E1, Bytes = 0x1401, PackedBytes = 0x8367, ColorBits = 0x4000, Nearest = 0x2600, RowLength = 0x0D02;

    private static readonly delegate* unmanaged<int, int, int, int, uint, uint, void*, void> read =
        (delegate* unmanaged<int, int, int, int, uint, uint, void*, void>)GraphicsCard.Find("glReadPixels");

    private static readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> fill =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)GraphicsCard.Find("glTexImage2D");

    private static readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> write =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)GraphicsCard.Find("glTexSubImage2D");

    private static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> copy =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void>)GraphicsCard.Find("glBlitFramebuffer");

    private static readonly delegate* unmanaged<uint, int, void> set = (delegate* unmanaged<uint, int, void>)GraphicsCard.Find("glPixelStorei");

    /// <summary>Whether the processor has the vector instructions, and the OpenGL library all functions.</summary>
    public static bool IsPossible => Avx2.IsSupported && set != null && read != null && fill != null && write != null && copy != null;

    /// <summary>Reads the colours of a framebuffer: red, green, blue and alpha, with the lowest row first.</summary>
    public static void ReadColors(uint frame, PixelMemory to)
    {
        Rlgl.BindFramebuffer(ReadFrame, frame);
        set(RowLength, to.Stride);
        read(0, 0, to.Width, to.Height, Rgba, Bytes, to.Row(0));
        set(RowLength, 0);
        Rlgl.BindFramebuffer(ReadFrame, 0);
    }

    /// <summary>Gives a texture the same order of colours as the window: blue, green, red and alpha.</summary>
    public static void MatchWindow(uint texture, int width, int height)
    {
        Rlgl.EnableTexture(texture);
        fill(Texture, 0, (int)Rgba, width, height, 0, Bgra, PackedBytes, null);
        Rlgl.DisableTexture();
    }

    /// <summary>
    /// Shows an image in the window, which must be the current framebuffer. OpenGL's windows have their top row first in software
    /// rendering. If the texture has its top row first as well, the driver only needs to copy bytes.
    /// </summary>
    /// <param name="texture">A texture that <see cref="MatchWindow"/> has prepared.</param>
    /// <param name="frame">A framebuffer with that texture.</param>
    public static void Show(uint texture, uint frame, int width, int height, uint* colors)
    {
        Rlgl.EnableTexture(texture);
        write(Texture, 0, 0, 0, width, height, Bgra, PackedBytes, colors);
        Rlgl.DisableTexture();
        Rlgl.BindFramebuffer(ReadFrame, frame);
        copy(0, height, width, 0, 0, 0, width, height, ColorBits, Nearest);
        Rlgl.BindFramebuffer(ReadFrame, 0);
    }
}
