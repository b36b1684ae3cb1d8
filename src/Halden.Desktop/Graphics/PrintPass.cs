using System;
using System.Numerics;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// Draws the finished image into the window as if it were printed on paper, with the effects of the camera's <see cref="LookProfile"/>.
/// </summary>
internal sealed class PrintPass(TextureStore textures, bool hasCard, bool hasPaper) : IDisposable
{
    /// <summary>
    /// Shaders that don't smooth edges: for images without a <see cref="LookProfile"/>, for usual profiles, and for profiles that make the
    /// image look like a print from two woodblocks.
    /// </summary>
    private readonly Shading[] plain = Make("");

    /// <summary>The same shaders as <see cref="plain"/>, but with smooth edges.</summary>
    private readonly Shading[] smooth = Make("#define SMOOTH\n");

    private readonly uint grain = PaperGrain.MakeGrain(hasPaper);

    /// <summary>
    /// Replaces the shaders on computers without a graphics card, for images without a <see cref="LookProfile"/>. Null with
    /// a graphics card, and on processors that can't do this.
    /// </summary>
    private readonly ProcessorPrint? processor = hasCard || !PixelCopy.IsPossible ? null : new(hasPaper);

    /// <param name="pages">The image of the GUIs; null if they are drawn later.</param>
    /// <returns>Whether the printed image already contains the GUIs. Otherwise they still have to be drawn.</returns>
    public bool Print(CameraBuffers picture, LookProfile? look, bool isSmooth, int width, int height, PixelMemory? pages, ScreenTriangle screen)
    {
        // Ignores the camera's look profile while it has no active effect, since the shaders for profiles are slower.
        if (look.IsAlive() && !look.vignette.enabled && !look.colorGrading.enabled && look.twoBlocks == 0)
            look = null;
        Rlgl.Viewport(0, 0, width, height);
        // Blending may still be on from the last frame if a pause has kept the cameras from drawing.
        Rlgl.DisableColorBlend();
        if (processor != null && !look.IsAlive() && Math.Min(width, picture.Width) >= PixelMemory.Group)
        {
            processor.Print(picture, width, height, isSmooth, pages);
            return pages != null;
        }
        // An image of another size than the window needs no smoothing, since the change of its size already smooths it.
        Print(isSmooth && picture.Width == width && picture.Height == height ? smooth : plain, picture, look, height, screen);
        return false;
    }

    public void Dispose()
    {
        foreach (var paper in (Shading[])[.. plain, .. smooth])
            paper.Dispose();
        Rlgl.UnloadTexture(grain);
        processor?.Dispose();
    }

    private static Shading[] Make(string options) =>
        [new("screen.vert", "paper.frag", options), new("screen.vert", "paper.frag", options + "#define LOOK"),
        new("screen.vert", "paper.frag", options + "#define LOOK\n#define TWO_BLOCKS")];

    private void Print(Shading[] papers, CameraBuffers picture, LookProfile? look, int height, ScreenTriangle screen)
    {
        var paper = papers[!look.IsAlive() ? 0 : look.twoBlocks > 0 ? 2 : 1];
        paper.Use();
        paper.Set("picture", 0, picture.Picture);
        paper.Set("grain", 1, grain);
        paper.Set("pixel", new Vector2(1f / picture.Width, 1f / picture.Height));
        // On very dense screens, the grain would be too small to see. So it is drawn twice as large there.
        paper.Set("grainScale", (height >= Painter.DenseHeight ? 0.5f : 1) / PaperGrain.GrainSize);
        if (look.IsAlive())
            SetLook(paper, look, picture.Width / (float)picture.Height);
        screen.Draw();
    }

    private void SetLook(Shading paper, LookProfile look, float aspect)
    {
        var vignette = look.vignette.enabled ? look.vignette.settings : new() { opacity = 0 };
        paper.Set("vignette", vignette.color.WithAlpha(vignette.opacity * (1 - look.twoBlocks)));
        paper.Set("vignetteShape", new Vector4(vignette.center, vignette.intensity * 3, MathF.Max(0.01f, vignette.smoothness * 5)));
        paper.Set("vignetteStretch", new Vector2(vignette.rounded ? aspect : Maths.Lerp(aspect, 1, vignette.roundness), 1));
        paper.Set("vignetteMask", 2, textures.Get(vignette.mode == 1 ? vignette.mask : null));
        paper.Set("vignetteMasked", vignette.mode == 1 ? 1f : 0);
        var grading = look.colorGrading.enabled ? look.colorGrading.settings : new();
        paper.Set("grading", new Vector3(grading.saturation, grading.contrast, grading.brightness));
        paper.Set("gradingTint", grading.tint);
        if (look.twoBlocks > 0)
            paper.Set("twoBlocks", look.twoBlocks);
    }
}
