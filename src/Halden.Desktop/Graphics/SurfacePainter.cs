using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden.Desktop;

/// <summary>Draws meshes in their flat colours, in light and shade.</summary>
internal sealed class SurfacePainter(TextureStore textures) : IDisposable
{
    private const int MostLamps = 8;

    /// <summary>Most surfaces have neither picture nor lamp nor rim nor fade, and a shader that knows nothing of these.</summary>
    private readonly Shading[] simple = [Make(""), Make("#define SOFT")];
    private readonly Shading[] rich = [Make("#define RICH"), Make("#define RICH\n#define SOFT")];

    public void Draw(List<SceneItem> items, CameraView view, Atmosphere look, in LightDraw sun, ShadowMap shadows, bool soft, in Matrix4x4 toClip, float time)
    {
        for (var isRich = false; ; isRich = true)
        {
            var shading = (isRich ? rich : simple)[soft ? 1 : 0];
            shading.Use();
            var started = false;
            foreach (var item in items)
            {
                if (!item.Draw.IsSeen || IsRich(view, item.Draw) != isRich)
                    continue;
                if (!started)
                    SetScene(shading, look, shadows);
                started = true;
                SetItem(shading, item.Draw, sun, toClip, shadows);
                SetWind(shading, item.Draw, time);
                if (isRich)
                    SetRich(shading, view, item.Draw);
                item.Mesh.Draw(item.Body);
            }
            if (isRich)
                return;
        }
    }

    public static void SetMist(Shading shading, Atmosphere look)
    {
        shading.Set("mist", look.mist);
        shading.Set("mistRange", new Vector2(look.mistFrom, look.mistTo));
    }

    /// <summary>Each piece sways at its own time.</summary>
    public static void SetWind(Shading shading, in MeshDraw draw, float time) => shading.Set("wind",
        new Vector4(draw.Material.GetFloat("_Wind"), draw.Material.GetFloat("_Flutter"), draw.LocalToWorld.M41 + draw.LocalToWorld.M43, time));

    public void Dispose()
    {
        foreach (var shading in (Shading[])[.. simple, .. rich])
            shading.Dispose();
    }

    private static Shading Make(string options) => new("surface.vert", "surface.frag", options);

    private static bool IsRich(CameraView view, in MeshDraw draw)
    {
        if (draw.Material.MainTexture.IsAlive() || draw.Material.MainColor.A < 1 || draw.Material.GetFloat("_RimLight") > 0)
            return true;
        foreach (var light in view.Lights)
            if (light.Kind != LightKind.Sun && light.Layers.Has(draw.Layer) && (draw.FirstBone >= 0
                || Vector3.Distance(draw.Mesh.Bounds.Moved(draw.LocalToWorld).ClosestPoint(light.Position), light.Position) < light.Range))
                return true;
        return false;
    }

    private void SetScene(Shading shading, Atmosphere look, ShadowMap shadows)
    {
        shading.Set("shadowMap", 1, shadows.Texture == 0 ? textures.White : shadows.Texture);
        shading.Set("hasShadows", shadows.Texture == 0 ? 0 : 1);
        shading.Set("shade", look.shade);
        SetMist(shading, look);
    }

    private void SetItem(Shading shading, in MeshDraw draw, in LightDraw sun, in Matrix4x4 toClip, ShadowMap shadows)
    {
        var material = draw.Material;
        shading.Set("tint", material.MainColor);
        shading.Set("glow", !material.IsOn("_EMISSION") ? default
            : material.Has("_EmissionColor") ? material.GetColor("_EmissionColor") : new Color(0.25f, 0.2f, 0.1f));
        shading.Set("lit", material.Shading == "Flat" ? 0 : 1);
        shading.Set("sunColor", sun.Layers.Has(draw.Layer) ? sun.Color : Color.Black);
        shading.Set("toClip", draw.LocalToWorld * toClip);
        shading.Set("toShadow", draw.LocalToWorld * shadows.FromWorld);
        Matrix4x4.Invert(draw.LocalToWorld, out var back);
        shading.Set("sunFromHere", Maths.Normalize(Vector3.TransformNormal(-sun.Direction, back)));
    }

    private void SetRich(Shading shading, CameraView view, in MeshDraw draw)
    {
        var material = draw.Material;
        shading.Set("eye", view.Position);
        shading.Set("place", draw.LocalToWorld);
        shading.Set("picture", 0, textures.Get(material.MainTexture));
        shading.Set("rim", material.GetFloat("_RimLight") * material.GetFloat("_RimLight_Power"));
        SetLamps(shading, view, draw.Layer);
    }

    private static void SetLamps(Shading shading, CameraView view, int layer)
    {
        Span<Vector4> places = stackalloc Vector4[MostLamps], colors = stackalloc Vector4[MostLamps];
        var count = 0;
        foreach (var light in view.Lights)
            if (light.Kind != LightKind.Sun && light.Layers.Has(layer) && count < MostLamps)
            {
                places[count] = new(light.Position, MathF.Max(0.01f, light.Range));
                colors[count++] = light.Color.ToVector();
            }
        shading.Set("lamps", count);
        shading.Set("lampAt", places);
        shading.Set("lampColor", colors);
    }
}
