using System;
using System.Numerics;

namespace Halden.Desktop;

/// <summary>
/// Adds shadows and mist to an image whose meshes were drawn without them, so that both are calculated only once for each pixel.
/// </summary>
internal sealed class LightPainter(bool hasCard) : IDisposable
{
    /// <summary>
    /// The versions of the shader: a plain one, one with soft shadows, one that keeps what other cameras have drawn, and
    /// one with both features. The plain one is the fastest.
    /// </summary>
    private readonly Shading[] shadings = [Make(""), Make("#define SOFT"), Make("#define OVER"), Make("#define SOFT\n#define OVER")];

    /// <summary>
    /// Calculates the light on the processor, instead of in shaders. Null if there is a graphics card, or if the processor can't do it.
    /// </summary>
    private readonly ProcessorLight? processor = hasCard || !PixelCopy.IsPossible ? null : new();

    /// <summary>Whether shaders add the light. The sky then has to be drawn by its own shader.</summary>
    public bool UsesShaders => processor == null;

    /// <param name="sky">The sky, which is drawn here only if no shaders are used; null for no sky.</param>
    public void Draw(CameraBuffers buffers, Viewport viewport, CameraView view, Atmosphere look, in LightDraw sun, ShadowMap shadows, bool isSoft, in Matrix4x4 toClip, SkySettings? sky, ScreenTriangle screen)
    {
        Matrix4x4.Invert(toClip, out var toWorld);
        var toShadow = toWorld * shadows.FromWorld;
        var shade = Vector3.Min(Vector3.One, Rgb(look.shade) / Vector3.Max(Rgb(sun.Color), new(0.01f)));
        var isOver = view.Clear is ClearMode.Depth or ClearMode.Nothing;
        if (processor != null)
        {
            processor.Draw(buffers, viewport, shadows, new(toShadow, shadows.Middle, shade, look, view.Background, isSoft, isOver), sky);
            return;
        }
        var shading = shadings[(isSoft ? 1 : 0) + (isOver ? 2 : 0)];
        shading.Use();
        shading.Set("toShadow", toShadow);
        shading.Set("deeper", 2 * new Vector4(toShadow.M31, toShadow.M32, toShadow.M33, toShadow.M34));
        shading.Set("flats", 0, buffers.Flats);
        shading.Set("depths", 1, buffers.Depth);
        shading.Set("shadowMap", 2, shadows.Texture);
        shading.Set("mapMiddle", shadows.Middle);
        shading.Set("mapSize", shadows.Texture == 0 ? 0f : shadows.Size);
        shading.Set("shade", shade);
        shading.Set("ground", view.Background);
        SurfacePainter.SetMist(shading, look);
        screen.Draw();
    }

    public void Dispose()
    {
        foreach (var shading in shadings)
            shading.Dispose();
        processor?.Dispose();
    }

    private static Shading Make(string options) => new("light.vert", "light.frag", options);

    private static Vector3 Rgb(Color color) => new(color.R, color.G, color.B);
}
