using System;

namespace Halden.Desktop;

/// <summary>Draws a whole frame: what the cameras see, then the canvases, then the immediate-mode GUI.</summary>
internal sealed class Painter : IDisposable
{
    /// <summary>The window height, in pixels, at which single pixels become too small to see.</summary>
    public const int DenseHeight = 1800;

    private readonly TextureStore textures = new();
    private readonly ScenePainter scenes;
    private readonly PagePainter pages;

    /// <summary>
    /// Keeps an image of the GUIs, so that they are drawn again only when they change. Null if there is a
    /// graphics card, or if the processor doesn't support this.
    /// </summary>
    private readonly StillPages? stillPages;
    private int frames;

    public Painter(bool? hasCard = null, bool hasPaper = true)
    {
        HasCard = hasCard ?? GraphicsCard.IsThere();
        RenderPass.Prepare();
        scenes = new ScenePainter(textures, HasCard, hasPaper);
        pages = new PagePainter(textures);
        stillPages = HasCard || !PixelCopy.IsPossible ? null : new StillPages(pages);
    }

    public DetailStore Details => scenes.Details;

    public bool HasCard { get; }

    /// <summary>Whether the last frame reused parts of an earlier image, which makes it faster than others.</summary>
    public bool ReusesImage => scenes.ReusesImage;

    /// <param name="resolution">The factor by which the 3D image's width and height are multiplied.
    /// 2 draws four samples for each pixel.</param>
    public void Draw(World world, Quality quality, float resolution = 1)
    {
        // Draws at most one sample for each pixel if the pixels are very small, or if the player has chosen a lower quality.
        if (world.Height >= DenseHeight || !quality.SmoothEdges)
            resolution = MathF.Min(1, resolution);
        // The player's quality setting can lower the number of pixels, and so can "resolution", which falls on a slow machine.
        // Together they could leave too few pixels, so there is a minimum.
        var scale = MathF.Max(MathF.Min(quality.Scale, AdaptiveQuality.MinShare), quality.Scale * resolution);
        // An error in one layer mustn't keep the others from being drawn.
        if (stillPages != null)
            Safely.Run(null, (stillPages, world), static layer =>
                layer.stillPages.Update(layer.world.Drawing.Canvases, layer.world.Drawing.Gui, layer.world.Width, layer.world.Height));
        if (!Safely.Run(null, (scenes, world, quality, scale, still: stillPages?.Shown), static layer =>
            layer.scenes.Draw(layer.world.Drawing.Views, layer.quality, layer.scale, layer.world.Width, layer.world.Height, Clock.Now, layer.still)))
            RenderPass.BeginWindow();
        if (!scenes.HasDrawnPages)
            DrawPages(world);
        RenderPass.EndFrame();
        if (++frames % 60 == 0)
        {
            textures.Sweep();
            scenes.Sweep();
        }
    }

    private void DrawPages(World world)
    {
        Safely.Run(null, (pages, world), static layer => layer.pages.Draw(layer.world.Drawing.Canvases, layer.world.Width, layer.world.Height));
        Safely.Run(null, (pages, world), static layer => layer.pages.Draw(layer.world.Drawing.Gui, layer.world.Width, layer.world.Height));
    }

    public void Dispose()
    {
        stillPages?.Dispose();
        scenes.Dispose();
        pages.Dispose();
        textures.Dispose();
        RenderPass.Dispose();
    }
}
