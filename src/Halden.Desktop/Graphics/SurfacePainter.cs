using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Draws the surfaces of meshes in flat colours for light and shade.</summary>
internal sealed class SurfacePainter(TextureStore textures) : IDisposable
{
    private const int MaxLamps = 8;

    /// <summary>
    /// A set of shaders for each <see cref="SurfaceDetail"/>, with one shader for each <see cref="Cloth"/>. The first set is the fastest.
    /// </summary>
    private readonly Shading[][] shadings =
        [Make(""), Make("#define RICH\n"), Make("#define RICH\n#define HOLES\n"), Make("#define RICH\n#define HOLES\n#define FADING\n")];

    /// <summary>
    /// The passes in which surfaces are drawn with a graphics card. Patterned cloth comes first, since it often hides other things.
    /// <c>Texture</c> is always 0 here, because a single pass draws the patterns of all textures.
    /// </summary>
    private static readonly (Cloth Cloth, int Texture)[] cardPasses = [(Cloth.Whole, 0), (Cloth.None, 0)];

    /// <summary>
    /// The passes in which surfaces are drawn without a graphics card. For cloth, <c>Texture</c> is the index of the texture with its
    /// patterns; −1 for cloth without a pattern.
    /// </summary>
    private static readonly (Cloth Cloth, int Texture)[] processorPasses =
        [(Cloth.Printed, 0), (Cloth.Printed, 1), (Cloth.Bare, -1), (Cloth.None, 0)];

    /// <summary>The pixels of the textures with the patterns on cloth. They are calculated while the first scene loads.</summary>
    private readonly Task<byte[]>[] drawn = [Task.Run(() => ClothPatterns.Draw(0)), Task.Run(() => ClothPatterns.Draw(4))];
    private uint[] patterns = [];

    /// <summary>
    /// Which meshes a shader draws: those without patterned cloth, or those with it. Meshes with
    /// patterned cloth can be drawn whole or in parts.
    /// </summary>
    private enum Cloth
    {
        /// <summary>Draws only the meshes without patterned cloth, each as a whole.</summary>
        None,

        /// <summary>Draws only the triangles without a pattern, in meshes that also have patterned cloth.</summary>
        Bare,

        /// <summary>Draws only the triangles whose patterns are in one certain texture.</summary>
        Printed,

        /// <summary>
        /// Draws only the meshes with patterned cloth, each as a whole. With a graphics card, this is faster than <see cref="Bare"/> and
        /// <see cref="Printed"/>. With software rendering, it is slower.
        /// </summary>
        Whole,
    }

    /// <summary>Which effects a surface needs. The fewer there are, the faster its shader is.</summary>
    private enum SurfaceDetail
    {
        Plain,

        /// <summary>The surface has a bright rim, glows, or is lit by lamps.</summary>
        Lit,

        /// <summary>The surface has a texture, so it can have holes. Drawing such a surface takes longer.</summary>
        Holed,

        /// <summary>The surface is transparent, and drawn after all others.</summary>
        Fading,
    }

    /// <summary>Draws the flat colours of solid surfaces.</summary>
    /// <param name="occlusion">Skips hidden meshes; null with a graphics card, which is fast enough to draw them.</param>
    public void Draw(List<SceneItem> items, in MeshPass pass, OcclusionCulling? occlusion)
    {
        var culling = Culling.Begin(pass.FarSide);
        foreach (var (cloth, texture) in occlusion == null ? cardPasses : processorPasses)
            for (var detail = SurfaceDetail.Plain; detail <= SurfaceDetail.Holed; detail++)
                Draw(items, pass, detail, cloth, texture, ref culling, occlusion);
    }

    /// <summary>Draws transparent surfaces, with their shadows and mist.</summary>
    public void DrawFading(List<SceneItem> items, in MeshPass pass)
    {
        var culling = Culling.Begin(pass.FarSide);
        foreach (var (cloth, texture) in cardPasses)
            Draw(items, pass, SurfaceDetail.Fading, cloth, texture, ref culling, null);
    }

    private void Draw(List<SceneItem> items, in MeshPass pass, SurfaceDetail detail, Cloth cloth, int texture, ref Culling culling, OcclusionCulling? occlusion)
    {
        var shading = shadings[(int)detail][(int)cloth];
        var isUsed = false;
        foreach (var item in items)
        {
            if (!item.Draw.IsSeen || !Has(item.Posed.Mesh, cloth, texture) || FindDetail(pass.View, item.Draw) != detail)
                continue;
            if (occlusion != null && cloth == Cloth.None && item.Distance > OcclusionCulling.Near)
            {
                occlusion.Read(pass.Target);
                if (occlusion.IsReady && occlusion.Hides(item.Draw))
                    continue;
            }
            if (!isUsed)
                Use(shading, pass, detail, cloth, texture);
            isUsed = true;
            SetItem(shading, item.Draw, pass);
            SetWind(shading, item.Draw, pass.Time);
            if (detail != SurfaceDetail.Plain)
                SetRich(shading, pass.View, item.Draw);
            culling.Follow(item);
            if (cloth is Cloth.None or Cloth.Whole)
                item.Posed.Draw();
            else
                item.Posed.DrawPrinted(texture);
        }
    }

    private static bool Has(StoredMesh mesh, Cloth cloth, int texture) => cloth switch
    {
        Cloth.None => !mesh.HasPattern,
        Cloth.Whole => mesh.HasPattern,
        _ => mesh.HasPrint(texture),
    };

    private void Use(Shading shading, in MeshPass pass, SurfaceDetail detail, Cloth cloth, int texture)
    {
        shading.Use();
        if (detail == SurfaceDetail.Fading)
        {
            LightPainter.SetLight(shading, pass);
            shading.Set("toMap", pass.Shadows.FromWorld);
        }
        if (cloth == Cloth.None)
            return;
        shading.Set("pixels", pass.Pixels);
        if (cloth == Cloth.Bare)
            return;
        if (patterns.Length == 0)
            patterns = Array.ConvertAll(drawn, half => ClothPatterns.Load(half.Result));
        shading.Set("patterns", 1, patterns[texture]);
        shading.Set("firstPattern", (float)(texture * ClothPatterns.InTexture));
        if (cloth == Cloth.Whole)
            shading.Set("morePatterns", 2, patterns[1]);
    }

    /// <summary>Sets how the wind moves a mesh. Meshes at different places sway at different times, not in step.</summary>
    public static void SetWind(Shading shading, in MeshDraw draw, float time) => shading.Set("wind",
        new Vector4(draw.Material.GetFloat("_Wind"), draw.Material.GetFloat("_Flutter"), draw.LocalToWorld.M41 + draw.LocalToWorld.M43, time));

    /// <summary>Returns whether wind moves the meshes that use this material.</summary>
    public static bool Sways(Material material) => material.GetFloat("_Wind") != 0 || material.GetFloat("_Flutter") != 0;

    public void Dispose()
    {
        foreach (var pair in shadings)
            foreach (var shading in pair)
                shading.Dispose();
        foreach (var picture in patterns)
            Rlgl.UnloadTexture(picture);
    }

    private static Shading[] Make(string options) => Array.ConvertAll(
        (string[])["", "#define CLOTH", "#define CLOTH\n#define PRINTED", "#define CLOTH\n#define PRINTED\n#define ALL_PRINTS"],
        cloth => new Shading("surface.vert", "surface.frag", options + cloth));

    private static SurfaceDetail FindDetail(CameraView view, in MeshDraw draw)
    {
        var material = draw.Material;
        if (material.MainColor.A < 1)
            return SurfaceDetail.Fading;
        if (material.MainTexture.IsAlive())
            return SurfaceDetail.Holed;
        if (material.GetFloat("_RimLight") > 0 || material.IsOn("_EMISSION"))
            return SurfaceDetail.Lit;
        foreach (var light in view.Lights)
            if (light.Kind != LightKind.Sun && light.Layers.Has(draw.Layer) && (draw.FirstBone >= 0
                || Vector3.Distance(draw.Mesh.Bounds.Moved(draw.LocalToWorld).ClosestPoint(light.Position), light.Position) < light.Range))
                return SurfaceDetail.Lit;
        return SurfaceDetail.Plain;
    }

    private static void SetItem(Shading shading, in MeshDraw draw, in MeshPass pass)
    {
        var (look, sun) = (pass.Look, pass.Sun);
        var (isLit, isSunny) = (draw.Material.Shading != "Flat", sun.Layers.Has(draw.Layer));
        shading.Set("tint", draw.Material.MainColor);
        shading.Set("shade", isLit ? look.shade : Color.White);
        shading.Set("sunColor", !isLit ? Color.White : isSunny ? sun.Color : look.shade);
        shading.Set("sunShare", isLit && isSunny ? 1f : 0);
        shading.Set("fire", isLit ? new Vector3(1.12f, 1, 0.82f) : Vector3.One);
        shading.Set("toClip", draw.LocalToWorld * pass.ToClip);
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
        SetLamps(shading, view, draw);
    }

    /// <summary>
    /// Sets the lamps that light a mesh. If there are too many, the shader gets those that are nearest to the mesh, compared with their range.
    /// </summary>
    private static void SetLamps(Shading shading, CameraView view, in MeshDraw draw)
    {
        Span<Vector4> places = stackalloc Vector4[MaxLamps], colors = stackalloc Vector4[MaxLamps];
        Span<float> distances = stackalloc float[MaxLamps];
        distances.Fill(float.PositiveInfinity);
        var box = draw.Mesh.Bounds.Moved(draw.FirstBone < 0 ? draw.LocalToWorld : view.Bones[draw.FirstBone]);
        var count = 0;
        foreach (var light in view.Lights)
        {
            if (light.Kind == LightKind.Sun || !light.Layers.Has(draw.Layer))
                continue;
            var range = MathF.Max(0.01f, light.Range);
            var distance = Vector3.Distance(box.ClosestPoint(light.Position), light.Position) / range;
            // A free place counts as infinitely far away, so these are filled first.
            var farthest = 0;
            for (var i = 1; i < MaxLamps; i++)
                if (distances[i] > distances[farthest])
                    farthest = i;
            if (distance >= distances[farthest])
                continue;
            distances[farthest] = distance;
            places[farthest] = new(light.Position, range);
            colors[farthest] = light.Color.ToVector();
            count = Math.Max(count, farthest + 1);
        }
        shading.Set("lamps", count);
        shading.Set("lampAt", places);
        shading.Set("lampColor", colors);
    }
}
