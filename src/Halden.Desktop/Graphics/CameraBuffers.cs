using System;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// The framebuffers for the three steps of drawing a camera's image: flat colours with depths, light, and everything transparent.
/// </summary>
internal sealed unsafe class CameraBuffers : IDisposable
{
    private readonly uint flatFrame = Rlgl.LoadFramebuffer(), lightFrame = Rlgl.LoadFramebuffer(), frame = Rlgl.LoadFramebuffer();

    public CameraBuffers(int width, int height)
    {
        (Width, Height) = (width, height);
        Flats = Load(width, height, Rlgl.TEXTURE_FILTER_NEAREST);
        Picture = Load(width, height, Rlgl.TEXTURE_FILTER_LINEAR);
        Depth = LoadDepth(width, height);
        Attach(flatFrame, Flats, Depth);
        // This framebuffer has no depth: the shader for the light reads the depth texture, which can't be attached at the same time.
        Attach(lightFrame, Picture, 0);
        Attach(frame, Picture, Depth);
        RenderPass.BeginWindow();
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>
    /// The texture with the colours as they are without any shadows. The alpha of a pixel says how much a
    /// shadow would darken it; 0 where nothing was drawn.
    /// </summary>
    public uint Flats { get; }
    public uint Depth { get; }

    /// <summary>The texture with the lit image, over which transparent objects are drawn.</summary>
    public uint Picture { get; }

    public void BeginFlats() => RenderPass.Begin(flatFrame);

    /// <summary>
    /// Copies the flat colours and the depths from other buffers of the same size, and begins to draw flat colours over them.
    /// </summary>
    public void BeginFlats(CameraBuffers from)
    {
        BeginFlats();
        RenderPass.Copy(from.flatFrame, Width, Height, RenderPass.Colors | RenderPass.Depths);
    }

    public void BeginLight() => RenderPass.Begin(lightFrame);
    public void Begin() => RenderPass.Begin(frame);

    public void Dispose()
    {
        // Raylib frees a framebuffer together with its depth texture. Two of these framebuffers share one depth texture, so it is
        // detached from flatFrame here. Otherwise it would be freed twice.
        Rlgl.FramebufferAttach(flatFrame, 0, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        foreach (var used in (uint[])[flatFrame, lightFrame, frame])
            Rlgl.UnloadFramebuffer(used);
        Rlgl.UnloadTexture(Flats);
        Rlgl.UnloadTexture(Picture);
    }

    private static uint Load(int width, int height, int filter)
    {
        var picture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(picture, Rlgl.TEXTURE_MIN_FILTER, filter);
        Rlgl.TextureParameters(picture, Rlgl.TEXTURE_MAG_FILTER, filter);
        Rlgl.TextureParameters(picture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(picture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        return picture;
    }

    /// <summary>
    /// Returns a depth texture. In software rendering it contains floats, since Raylib's usual
    /// integers would have to be converted for each pixel.
    /// </summary>
    private static uint LoadDepth(int width, int height)
    {
        const int picture = 0x0DE1, floats = 0x8CAC, depth = 0x1902, type = 0x1406;
        var loaded = Rlgl.LoadTextureDepth(width, height, false);
        if (!GraphicsCard.IsThere() && GraphicsCard.Find("glTexImage2D") is var fill and not 0)
        {
            Rlgl.EnableTexture(loaded);
            ((delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)fill)(picture, 0, floats, width, height, 0, depth, type, null);
            Rlgl.DisableTexture();
        }
        return loaded;
    }

    private void Attach(uint to, uint picture, uint depth)
    {
        Rlgl.FramebufferAttach(to, picture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (depth != 0)
            Rlgl.FramebufferAttach(to, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        if (!Rlgl.FramebufferComplete(to))
            EngineLog.Error($"The graphics driver can't draw a camera's image of {Width} × {Height} pixels. A newer driver or a smaller window may help.");
    }
}
