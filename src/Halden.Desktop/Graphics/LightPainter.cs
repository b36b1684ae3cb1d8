using System;
using System.Numerics;

namespace Halden.Desktop;

/// <summary>
/// Adds shadows and mist to an image whose meshes were drawn without them, so that both are calculated only once for each pixel.
/// </summary>
internal sealed class LightPainter(bool hasCard) : IDisposable
{
    /// <summary>The usual shader, and one that keeps what other cameras have drawn.</summary>
    private readonly Shading whole = new("light.vert", "light.frag"), over = new("light.vert", "light.frag", "#define OVER");

    /// <summary>
    /// Calculates the light on the processor, instead of in shaders. Null if there is a graphics card, or if the processor can't do it.
    /// </summary>
    private readonly ProcessorLight? processor = hasCard || !PixelCopy.IsPossible ? null : new();

    /// <summary>Whether shaders add the light. The sky then has to be drawn by its own shader.</summary>
    public bool UsesShaders => processor == null;

    /// <param name="viewport">The part of the image that the camera fills.</param>
    /// <param name="sky">The sky, which is drawn here only if no shaders are used; null for no sky.</param>
    public void Draw(in MeshPass pass, Viewport viewport, SkySettings? sky, ScreenTriangle screen)
    {
        Matrix4x4.Invert(pass.ToClip, out var toWorld);
        var toShadow = toWorld * pass.Shadows.FromWorld;
        var isOver = pass.View.Clear is ClearMode.Depth or ClearMode.Nothing;
        if (processor != null)
        {
            processor.Draw(pass.Target, viewport, pass.Shadows,
                new(toShadow, pass.Shadows.Middle, FindShade(pass), pass.Look, pass.View.Background, pass.Quality.SoftShadows, isOver), sky);
            return;
        }
        var shading = isOver ? over : whole;
        shading.Use();
        shading.Set("toShadow", toShadow);
        shading.Set("deeper", 2 * new Vector4(toShadow.M31, toShadow.M32, toShadow.M33, toShadow.M34));
        shading.Set("flats", 0, pass.Target.Flats);
        shading.Set("depths", 1, pass.Target.Depth);
        shading.Set("ground", pass.View.Background);
        SetLight(shading, pass);
        screen.Draw();
    }

    /// <summary>Sets the shadows and the mist for a shader that includes light.glsl.</summary>
    public static void SetLight(Shading shading, in MeshPass pass)
    {
        shading.Set("shadowMap", 3, pass.Shadows.Texture);
        shading.Set("mapMiddle", pass.Shadows.Middle);
        shading.Set("mapSize", pass.Shadows.Texture == 0 ? 0f : pass.Shadows.Size);
        shading.Set("isSoft", pass.Quality.SoftShadows ? 1 : 0);
        shading.Set("shadow", FindShade(pass));
        SetMist(shading, pass.Look);
    }

    public static void SetMist(Shading shading, Atmosphere look)
    {
        shading.Set("mist", look.mist);
        shading.Set("mistRange", new Vector2(look.mistFrom, look.mistTo));
    }

    public void Dispose()
    {
        whole.Dispose();
        over.Dispose();
        processor?.Dispose();
    }

    /// <summary>Returns how much of red, green and blue a full shadow leaves, each from 0 to 1.</summary>
    private static Vector3 FindShade(in MeshPass pass) =>
        Vector3.Min(Vector3.One, Rgb(pass.Look.shade) / Vector3.Max(Rgb(pass.Sun.Color), new(0.01f)));

    private static Vector3 Rgb(Color color) => new(color.R, color.G, color.B);
}
