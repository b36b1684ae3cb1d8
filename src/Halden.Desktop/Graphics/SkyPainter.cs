using System;
using System.Numerics;

namespace Halden.Desktop;

/// <summary>The settings of the sky. The shader sky.frag receives the same values as uniforms.</summary>
/// <param name="ToWorld">The matrix from the camera's clip space to the world.</param>
/// <param name="Eye">The camera's position.</param>
/// <param name="Top">The colour high above the horizon.</param>
/// <param name="SunWay">The direction from the camera to the sun.</param>
/// <param name="SunSize">Half the width of the sun, as an angle in radians; 0 for no sun.</param>
/// <param name="Clouds">How much of the sky has clouds, from 0 to 1.</param>
/// <param name="Edge">How dark the upper edge of the image is, from 0 to 1.</param>
/// <param name="Time">The game time in seconds, with which the clouds move.</param>
internal readonly record struct SkySettings(
    Matrix4x4 ToWorld, Vector3 Eye, Color Top, Color Sky, Color Horizon, Color Mist, Color Sun, Vector3 SunWay, float SunSize, float Clouds, float Time, float Edge)
{
    public static SkySettings Of(CameraView view, Atmosphere look, in Matrix4x4 toClip, float time)
    {
        Matrix4x4.Invert(toClip, out var toWorld);
        // If the image should look printed from two woodblocks, it has no darker colour high in the sky or at its upper edge.
        var twoBlocks = view.Look.Alive()?.twoBlocks ?? 0;
        // The last argument darkens the upper edge of the window's image. An image that is drawn into a texture has no dark edge.
        return new(toWorld, view.Position, Color.Lerp(look.top, look.sky, twoBlocks), look.sky, look.horizon, look.mist, look.sun,
            look.SunDirection, look.sunSize / 2 * Maths.ToRadians, look.clouds, time, view.Target.IsAlive() ? 0 : 1 - twoBlocks);
    }
}

/// <summary>Draws the sky wherever nothing else was drawn.</summary>
internal sealed class SkyPainter : IDisposable
{
    private readonly Shading sky = new("screen.vert", "sky.frag");

    public void Draw(in SkySettings settings, ScreenTriangle screen)
    {
        sky.Use();
        sky.Set("toWorld", settings.ToWorld);
        sky.Set("eye", settings.Eye);
        sky.Set("top", settings.Top);
        sky.Set("sky", settings.Sky);
        sky.Set("horizon", settings.Horizon);
        sky.Set("mist", settings.Mist);
        sky.Set("sun", settings.Sun);
        sky.Set("sunWay", settings.SunWay);
        sky.Set("sunSize", settings.SunSize);
        sky.Set("clouds", settings.Clouds);
        sky.Set("time", settings.Time);
        sky.Set("edge", settings.Edge);
        screen.Draw();
    }

    public void Dispose() => sky.Dispose();
}
