using System;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Draws a whole frame of a world: the cameras' pictures, then canvases, then the immediate-mode GUI.</summary>
internal sealed class Painter : IDisposable
{
    /// <summary>Of a window, in pixels, from which on single ones vanish.</summary>
    public const int DenseHeight = 1800;

    private readonly TextureStore textures = new();
    private readonly ScenePainter scenes;
    private readonly PagePainter pages;
    private int frames;

    public Painter(bool? hasCard = null)
    {
        HasCard = hasCard ?? GraphicsCard.IsThere();
        Pass.Prepare();
        scenes = new ScenePainter(textures, HasCard);
        pages = new PagePainter(textures);
    }

    public DetailStore Details => scenes.Details;

    public bool HasCard { get; }

    /// <param name="sharpness">Share of the 3D picture's width and height that is really drawn; 2 draws four samples for each pixel.</param>
    public void Draw(World world, Quality quality, float sharpness = 1)
    {
        // On a very dense screen nobody sees single pixels, and who chose less wants quick frames.
        if (world.Height >= DenseHeight || !quality.SmoothEdges)
            sharpness = MathF.Min(1, sharpness);
        // A plain picture on a slow machine would otherwise give up three of four pixels twice.
        var scale = MathF.Max(MathF.Min(quality.Scale, Sharpness.Least), quality.Scale * sharpness);
        // What one layer can't draw must not take the others along.
        if (!Guard.Run(null, (scenes, world, quality, scale), static layer =>
            layer.scenes.Draw(layer.world.Drawing.Views, layer.quality, layer.scale, layer.world.Width, layer.world.Height, Clock.Now)))
            Pass.BeginWindow();
        Guard.Run(null, (pages, world), static layer => layer.pages.Draw(layer.world.Drawing.Canvases, layer.world.Width, layer.world.Height));
        Guard.Run(null, (pages, world), static layer => layer.pages.Draw(layer.world.Drawing.Gui, layer.world.Width, layer.world.Height));
        Pass.EndFrame();
        if (++frames % 60 == 0)
        {
            textures.Sweep();
            scenes.Sweep();
        }
    }

    public void Dispose()
    {
        scenes.Dispose();
        pages.Dispose();
        textures.Dispose();
        Pass.Dispose();
    }
}
