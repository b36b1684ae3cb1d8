using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden.Desktop;

/// <summary>Draws meshes in their flat colours, in light and shade.</summary>
internal sealed class SurfacePainter(TextureStore textures) : IDisposable
{
    private const int MostLamps = 8;

    /// <summary>Most surfaces have neither picture nor lamp nor rim nor glow nor fade, and a shader that knows nothing of these.</summary>
    private readonly Shading simple = new("surface.vert", "surface.frag"), rich = new("surface.vert", "surface.frag", "#define RICH");

    public void Draw(List<SceneItem> items, CameraView view, Atmosphere look, in LightDraw sun, in Matrix4x4 toClip, float time)
    {
        for (var isRich = false; ; isRich = true)
        {
            var shading = isRich ? rich : simple;
            shading.Use();
            foreach (var item in items)
            {
                if (!item.Draw.IsSeen || IsRich(view, item.Draw) != isRich)
                    continue;
                SetItem(shading, item.Draw, look, sun, toClip);
                SetWind(shading, item.Draw, time);
                if (isRich)
                    SetRich(shading, view, item.Draw);
                item.Worn.Draw();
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
        simple.Dispose();
        rich.Dispose();
    }

    private static bool IsRich(CameraView view, in MeshDraw draw)
    {
        var material = draw.Material;
        if (material.MainTexture.IsAlive() || material.MainColor.A < 1 || material.GetFloat("_RimLight") > 0 || material.IsOn("_EMISSION"))
            return true;
        foreach (var light in view.Lights)
            if (light.Kind != LightKind.Sun && light.Layers.Has(draw.Layer) && (draw.FirstBone >= 0
                || Vector3.Distance(draw.Mesh.Bounds.Moved(draw.LocalToWorld).ClosestPoint(light.Position), light.Position) < light.Range))
                return true;
        return false;
    }

    private static void SetItem(Shading shading, in MeshDraw draw, Atmosphere look, in LightDraw sun, in Matrix4x4 toClip)
    {
        var (isLit, isSunny) = (draw.Material.Shading != "Flat", sun.Layers.Has(draw.Layer));
        shading.Set("tint", draw.Material.MainColor);
        shading.Set("shade", isLit ? look.shade : Color.White);
        shading.Set("sunColor", !isLit ? Color.White : isSunny ? sun.Color : look.shade);
        shading.Set("sunShare", isLit && isSunny ? 1f : 0);
        shading.Set("fire", isLit ? new Vector3(1.12f, 1, 0.82f) : Vector3.One);
        shading.Set("toClip", draw.LocalToWorld * toClip);
        Matrix4x4.Invert(draw.LocalToWorld, out var back);
        shading.Set("sunFromHere", Maths.Normalize(Vector3.TransformNormal(-sun.Direction, back)));
    }

    private void SetRich(Shading shading, CameraView view, in MeshDraw draw)
    {
        var material = draw.Material;
        shading.Set("eye", view.Position);
        shading.Set("place", draw.LocalToWorld);
        shading.Set("glow", !material.IsOn("_EMISSION") ? default
            : material.Has("_EmissionColor") ? material.GetColor("_EmissionColor") : new Color(0.25f, 0.2f, 0.1f));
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
