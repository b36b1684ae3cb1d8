using System;
using System.Numerics;

namespace Halden.Desktop;

/// <summary>Lays shadows and mist over flat colours, once for each pixel.</summary>
internal sealed class LightPainter : IDisposable
{
    private readonly Shading hard = new("light.vert", "light.frag"), soft = new("light.vert", "light.frag", "#define SOFT");

    public void Draw(Sheet sheet, Atmosphere look, in LightDraw sun, ShadowMap shadows, bool isSoft, in Matrix4x4 toClip, FullScreen screen)
    {
        var shading = isSoft ? soft : hard;
        shading.Use();
        Matrix4x4.Invert(toClip, out var toWorld);
        var toShadow = toWorld * shadows.FromWorld;
        shading.Set("toShadow", toShadow);
        shading.Set("deeper", 2 * new Vector4(toShadow.M31, toShadow.M32, toShadow.M33, toShadow.M34));
        shading.Set("flats", 0, sheet.Flats);
        shading.Set("depths", 1, sheet.Depth);
        shading.Set("shadowMap", 2, shadows.Texture);
        shading.Set("mapSize", shadows.Texture == 0 ? 0f : shadows.Size);
        shading.Set("shade", Vector3.Min(Vector3.One, Rgb(look.shade) / Vector3.Max(Rgb(sun.Color), new(0.01f))));
        SurfacePainter.SetMist(shading, look);
        screen.Draw();
    }

    public void Dispose()
    {
        hard.Dispose();
        soft.Dispose();
    }

    private static Vector3 Rgb(Color color) => new(color.R, color.G, color.B);
}
