using System;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// Keeps an image of the canvases and the immediate-mode GUI, and redraws it only when they have changed. Used only for software rendering.
/// </summary>
internal sealed unsafe class StillPages(PagePainter pages) : IDisposable
{
    private readonly uint frame = Rlgl.LoadFramebuffer();
    private uint texture;
    private PixelMemory? image;

    /// <summary>A hash of the canvases and the immediate-mode GUI in the last frame.</summary>
    private int last;

    /// <summary>A hash of the canvases and the immediate-mode GUI as <see cref="image"/> shows them.</summary>
    private int drawn;

    /// <summary>Whether the GUIs looked different in the last frame than in the one before.</summary>
    private bool hasChanged;

    /// <summary>
    /// The image of the canvases and the immediate-mode GUI, with its colours multiplied by their alpha. Null while
    /// they change every frame or show a camera's image.
    /// </summary>
    public PixelMemory? Shown { get; private set; }

    public void Update(DrawList canvases, DrawList gui, int width, int height)
    {
        Shown = null;
        var hash = HashCode.Combine(Hash(canvases), Hash(gui), width, height);
        var isMoving = hasChanged && hash != last || HasMovingTexture(canvases) || HasMovingTexture(gui);
        hasChanged = hash != last;
        last = hash;
        if (isMoving)
            return;
        if (hash != drawn || image == null)
        {
            Draw(canvases, gui, width, height);
            drawn = hash;
        }
        Shown = image;
    }

    public void Dispose()
    {
        Free();
        Rlgl.UnloadFramebuffer(frame);
    }

    private static int Hash(DrawList list)
    {
        list.Finish();
        var hash = new HashCode();
        hash.AddBytes(MemoryMarshal.AsBytes(list.Vertices));
        hash.AddBytes(MemoryMarshal.AsBytes(list.Indices));
        foreach (var command in list.Commands)
        {
            hash.Add(command);
            var material = command.Material.Alive();
            hash.Add((command.Texture.Alive()?.Version, command.Mask.Alive()?.Version, material?.HashValues(), material?.Mask, material?.Mask?.Version));
        }
        return hash.ToHashCode();
    }

    /// <summary>Returns whether a list shows the image of a camera, which can change every frame.</summary>
    private static bool HasMovingTexture(DrawList list)
    {
        foreach (var command in list.Commands)
            if (command.Texture is TargetTexture || command.Mask is TargetTexture || command.Material.Alive()?.MainTexture is TargetTexture)
                return true;
        return false;
    }

    private void Draw(DrawList canvases, DrawList gui, int width, int height)
    {
        if (image?.Width != width || image.Height != height)
        {
            Free();
            image = new PixelMemory(width, height);
            texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
            Rlgl.FramebufferAttach(frame, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        }
        RenderPass.Begin(frame);
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        pages.Draw(canvases, width, height);
        pages.Draw(gui, width, height);
        RenderPass.BeginWindow();
        PixelCopy.ReadColors(texture, image);
    }

    private void Free()
    {
        image?.Dispose();
        if (texture != 0)
            Rlgl.UnloadTexture(texture);
    }
}
