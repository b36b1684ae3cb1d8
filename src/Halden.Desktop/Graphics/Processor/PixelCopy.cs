using System.Runtime.Intrinsics.X86;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// Copies images between OpenGL and our own memory. Without a graphics card, the processor can change them there faster than a shader.
/// </summary>
internal static unsafe class PixelCopy
{
    private const uint Texture = 0x0DE1, ReadFrame = 0x8CA8, ColorBits = 0x4000, Nearest = 0x2600, RowToRead = 0x0D02, RowToWrite = 0x0CF2;
    private const uint Depth = 0x1902, Rgba = 0x1908, Bgra = 0x80E1, Bytes = 0x1401, Integers = 0x1405, Floats = 0x1406, PackedBytes = 0x8367;

    private static readonly delegate* unmanaged<uint, int, uint, uint, void*, void> read =
        (delegate* unmanaged<uint, int, uint, uint, void*, void>)GraphicsCard.Find("glGetTexImage");

    private static readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> fill =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)GraphicsCard.Find("glTexImage2D");

    private static readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> write =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)GraphicsCard.Find("glTexSubImage2D");

    private static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> copy =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void>)GraphicsCard.Find("glBlitFramebuffer");

    private static readonly delegate* unmanaged<uint, int, void> set = (delegate* unmanaged<uint, int, void>)GraphicsCard.Find("glPixelStorei");

    /// <summary>Whether the processor and the OpenGL library have everything that this class needs.</summary>
    public static bool IsPossible => Avx2.IsSupported && set != null && read != null && fill != null && write != null && copy != null;

    /// <summary>Reads a texture's colours: red, green, blue and alpha.</summary>
    public static void ReadColors(uint texture, PixelMemory to) => Read(texture, Rgba, Bytes, to);

    /// <summary>Reads the depths of a camera's image, as floats from 0 to 1.</summary>
    public static void ReadDepths(uint texture, PixelMemory to) => Read(texture, Depth, Floats, to);

    /// <summary>Reads the depths of a shadow map, as 32-bit integers.</summary>
    public static void ReadShadows(uint texture, PixelMemory to) => Read(texture, Depth, Integers, to);

    /// <summary>Replaces a texture's colours.</summary>
    public static void WriteColors(uint texture, PixelMemory from)
    {
        Rlgl.EnableTexture(texture);
        set(RowToWrite, from.Stride);
        write(Texture, 0, 0, 0, from.Width, from.Height, Rgba, Bytes, from.Row(0));
        set(RowToWrite, 0);
        Rlgl.DisableTexture();
    }

    /// <summary>
    /// Sets a texture's size, and gives its channels the same order as the window's: blue, green, red and alpha. Erases its content.
    /// </summary>
    public static void MatchWindow(uint texture, int width, int height)
    {
        Rlgl.EnableTexture(texture);
        fill(Texture, 0, (int)Rgba, width, height, 0, Bgra, PackedBytes, null);
        Rlgl.DisableTexture();
    }

    /// <summary>
    /// Copies an image to the window, which must be the current framebuffer. The first row of the image is the top one. With software
    /// rendering, the window's own memory has the same order, so the driver can copy the bytes unchanged.
    /// </summary>
    /// <param name="texture">A texture that <see cref="MatchWindow"/> has prepared.</param>
    /// <param name="frame">The framebuffer to which <paramref name="texture"/> is attached.</param>
    public static void Show(uint texture, uint frame, int width, int height, uint* colors)
    {
        Rlgl.EnableTexture(texture);
        write(Texture, 0, 0, 0, width, height, Bgra, PackedBytes, colors);
        Rlgl.DisableTexture();
        Rlgl.BindFramebuffer(ReadFrame, frame);
        copy(0, height, width, 0, 0, 0, width, height, ColorBits, Nearest);
        Rlgl.BindFramebuffer(ReadFrame, 0);
    }

    private static void Read(uint texture, uint format, uint type, PixelMemory to)
    {
        Rlgl.EnableTexture(texture);
        set(RowToRead, to.Stride);
        read(Texture, 0, format, type, to.Row(0));
        set(RowToRead, 0);
        Rlgl.DisableTexture();
    }
}
