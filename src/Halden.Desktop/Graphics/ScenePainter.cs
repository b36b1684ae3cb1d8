using System;
using System.Collections.Generic;
using System.Numerics;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Draws what a camera sees: shadows, flat colours, ink, sky, and all of it on paper.</summary>
internal sealed class ScenePainter : IDisposable
{
    private const int CullFront = 0, CullBack = 1;
    /// <summary>From clip space to the 0 to 1 in which textures are read.</summary>
    private static readonly Matrix4x4 ToTexture = new(0.5f, 0, 0, 0, 0, 0.5f, 0, 0, 0, 0, 0.5f, 0, 0.5f, 0.5f, 0.5f, 1);
    private static readonly Color inkColor = Color.FromHex("#15151b");

    private readonly TextureStore textures;
    private readonly MeshStore meshes = new();
    private readonly DetailStore details = new();
    private readonly Skinner skinner = new();

    /// <summary>Most surfaces have neither picture nor lamp nor rim, and a shader that knows nothing of these.</summary>
    private readonly Shading simple = new("surface.vert", "surface.frag");
    private readonly Shading rich = new("surface.vert", "surface.frag", "#define RICH");
    private readonly Shading ink = new("ink.vert", "ink.frag");
    private readonly Shading shadow = new("shadow.vert", "shadow.frag");
    private readonly Shading sky = new("screen.vert", "sky.frag");

    /// <summary>By what they do besides laying the picture on paper: 1 smooths edges, 2 treats the picture after a profile.</summary>
    private readonly Shading[] papers =
    [
        new("screen.vert", "paper.frag"), new("screen.vert", "paper.frag", "#define SMOOTH"),
        new("screen.vert", "paper.frag", "#define LOOK"), new("screen.vert", "paper.frag", "#define SMOOTH\n#define LOOK"),
    ];
    private readonly Shading projector = new("projector.vert", "projector.frag");
    private readonly QuadPainter quads;
    private readonly FullScreen fullScreen = new();
    private readonly uint grain = Paper.MakeGrain();
    private readonly List<Item> items = [];
    private readonly Atmosphere plain = new();
    private Surface? shadowMap, picture;
    private Matrix4x4 toShadow, toClip;

    /// <summary>The faces that OpenGL calls front: a clockwise front is a back to it, except in mirrored pictures.</summary>
    private int farSide, nearSide;

    public ScenePainter(TextureStore textures)
    {
        this.textures = textures;
        quads = new QuadPainter(textures);
    }

    private readonly record struct Item(StoredMesh Mesh, int Body, MeshDraw Draw, float Distance);

    /// <summary>Moves the skins of a frame once; all cameras, shadows and outlines share them.</summary>
    public void BeginFrame() => skinner.BeginFrame();

    public void Draw(CameraView view, Quality quality, int width, int height, float time)
    {
        var look = view.Atmosphere ?? plain;
        Collect(view);
        var sun = FindSun(view);
        DrawShadows(view, quality, sun);

        // Target textures hold their top row first, like all pictures: they are drawn standing on their head.
        toClip = view.View * view.Projection * Matrix4x4.CreateScale(1, view.Target == null ? 1 : -1, 1);
        (farSide, nearSide) = view.Target == null ? (CullFront, CullBack) : (CullBack, CullFront);
        var target = view.Target == null ? Picture(quality, (int)view.Area.Width, (int)view.Area.Height) : textures.GetSurface(view.Target);
        target.Begin();
        Clear(view, look);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        Rlgl.EnableBackfaceCulling();
        DrawSurfaces(view, quality, look, sun);
        if (quality.InkReach > 0)
            DrawInk(view, quality, look, target);
        if (view.Clear == ClearMode.Sky)
            DrawSky(view, look, time);
        Rlgl.DisableDepthMask();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        DrawProjectors(view);
        Rlgl.DisableBackfaceCulling();
        quads.Draw(view, look, toClip);
        Rlgl.EnableDepthMask();
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableFramebuffer();
        if (view.Target == null)
            PutOnPaper(view, quality, target, width, height);
        Rlgl.EnableColorBlend();
    }

    public void Sweep() => meshes.Sweep();

    public void Dispose()
    {
        foreach (var shading in (Shading[])[simple, rich, ink, shadow, sky, projector, .. papers])
            shading.Dispose();
        meshes.Dispose();
        quads.Dispose();
        fullScreen.Dispose();
        shadowMap?.Dispose();
        picture?.Dispose();
        Rlgl.UnloadTexture(grain);
    }

    private void Collect(CameraView view)
    {
        items.Clear();
        foreach (var draw in view.Meshes)
        {
            var at = draw.FirstBone < 0 ? draw.Place.Translation : view.Bones[draw.FirstBone].Translation;
            var distance = Vector3.Distance(at, view.Position);
            if (draw.FirstBone < 0)
            {
                // Ground and hills lie behind what stands on them.
                var width = draw.Mesh.Bounds.Size.Length() * new Vector3(draw.Place.M11, draw.Place.M12, draw.Place.M13).Length();
                items.Add(new(meshes.Get(draw.Mesh), 0, draw, distance + (width > 20 ? width : 0)));
                continue;
            }
            var height = draw.Mesh.Bounds.Size.Y * view.Projection.M22 / 2 / MathF.Max(0.1f, distance);
            var figure = draw with { Mesh = details.Choose(draw.Mesh, height) };
            var mesh = meshes.Get(figure.Mesh);
            items.Add(new(mesh, mesh.CanMove ? skinner.Wear(mesh, figure, view.Bones) : 0, figure, distance));
        }
        skinner.Finish();
        // The nearest first: what they hide need not be coloured.
        items.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
    }

    private static LightDraw FindSun(CameraView view)
    {
        foreach (var light in view.Lights)
            if (light.Kind == LightKind.Sun)
                return light;
        return new(LightKind.Sun, default, Vector3.Normalize(new(-0.6f, -0.45f, 0.5f)), Color.White, 0, 0, Layers.All, true);
    }

    /// <summary>Half the width of the ground that the shadow picture covers.</summary>
    private const float ShadowRoom = 16;

    private void DrawShadows(CameraView view, Quality quality, in LightDraw sun)
    {
        if (quality.ShadowSize == 0 || !sun.CastsShadow)
            return;
        if (shadowMap?.Width != quality.ShadowSize)
        {
            shadowMap?.Dispose();
            shadowMap = new Surface(quality.ShadowSize, quality.ShadowSize, hasDepth: true, hasColor: false);
        }
        toShadow = LightSpace(view, quality, sun.Direction);
        shadowMap.Begin();
        Rlgl.ClearScreenBuffers();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        // The sides away from the sun are enough, and cast no shadow on the lit ones.
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(CullBack);
        Rlgl.ColorMask(false, false, false, false);
        shadow.Use();
        foreach (var item in items)
            if (item.Draw.CastsShadow)
            {
                shadow.Set("toClip", item.Draw.Place * toShadow);
                item.Mesh.Draw(item.Body);
            }
        Rlgl.ColorMask(true, true, true, true);
        Rlgl.DisableFramebuffer();
    }

    /// <summary>The sun's view of the ground before the camera. It moves by whole texels, or edges would shiver.</summary>
    private static Matrix4x4 LightSpace(CameraView view, Quality quality, Vector3 direction)
    {
        var rotation = Maths.LookRotation(direction, Vector3.UnitY);
        var forward = new Vector3(view.View.M13, 0, view.View.M33);
        var center = view.Position + Maths.Normalize(forward) * ShadowRoom * 0.75f;
        center.Y = 0;
        var texel = ShadowRoom * 2 / quality.ShadowSize;
        var inLight = Vector3.Transform(center, Quaternion.Inverse(rotation));
        inLight = new(MathF.Round(inLight.X / texel) * texel, MathF.Round(inLight.Y / texel) * texel, inLight.Z);
        Matrix4x4.Invert(Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(Vector3.Transform(inLight, rotation)), out var toLight);
        const float depth = 60;
        return toLight * new Matrix4x4(1 / ShadowRoom, 0, 0, 0, 0, 1 / ShadowRoom, 0, 0, 0, 0, 1 / depth, 0, 0, 0, 0, 1);
    }

    private Surface Picture(Quality quality, int width, int height)
    {
        width = Math.Max(1, (int)(width * quality.Scale));
        height = Math.Max(1, (int)(height * quality.Scale));
        if (picture?.Width != width || picture.Height != height)
        {
            picture?.Dispose();
            picture = new Surface(width, height, hasDepth: true);
        }
        return picture;
    }

    private static void Clear(CameraView view, Atmosphere look)
    {
        if (view.Clear == ClearMode.Nothing)
            return;
        var color = view.Clear == ClearMode.Sky ? look.mist.ToRgba() : view.Background.ToRgba();
        Rlgl.EnableDepthMask();
        Rlgl.ClearColor((byte)color, (byte)(color >> 8), (byte)(color >> 16), (byte)(color >> 24));
        Rlgl.ClearScreenBuffers();
    }

    private void DrawSurfaces(CameraView view, Quality quality, Atmosphere look, in LightDraw sun)
    {
        Rlgl.SetCullFace(farSide);
        foreach (var shading in (ReadOnlySpan<Shading>)[simple, rich])
        {
            shading.Use();
            var isRich = shading == rich;
            var started = false;
            foreach (var item in items)
            {
                if (!item.Draw.IsSeen || IsRich(view, item.Draw) != isRich)
                    continue;
                if (!started)
                    SetScene(shading, view, quality, look, sun);
                started = true;
                SetItem(shading, view, item.Draw, sun);
                item.Mesh.Draw(item.Body);
            }
        }
    }

    private static bool IsRich(CameraView view, in MeshDraw draw)
    {
        if (draw.Material.MainTexture.IsAlive() || draw.Material.GetFloat("_RimLight") > 0)
            return true;
        foreach (var light in view.Lights)
            if (light.Kind != LightKind.Sun && light.Layers.Has(draw.Layer) && (draw.FirstBone >= 0
                || Vector3.Distance(draw.Mesh.Bounds.Moved(draw.Place).ClosestPoint(light.Position), light.Position) < light.Range))
                return true;
        return false;
    }

    private void SetScene(Shading shading, CameraView view, Quality quality, Atmosphere look, in LightDraw sun)
    {
        var hasShadows = quality.ShadowSize > 0 && sun.CastsShadow;
        shading.Set("shadowMap", 1, hasShadows ? shadowMap!.Depth : textures.White);
        shading.Set("hasShadows", hasShadows ? 1 : 0);
        shading.Set("shade", look.shade);
        SetMist(shading, look);
        if (shading == rich)
            rich.Set("eye", view.Position);
    }

    private void SetItem(Shading shading, CameraView view, in MeshDraw draw, in LightDraw sun)
    {
        var material = draw.Material;
        shading.Set("tint", material.MainColor);
        shading.Set("glow", !material.IsOn("_EMISSION") ? default
            : material.Has("_EmissionColor") ? material.GetColor("_EmissionColor") : new Color(0.25f, 0.2f, 0.1f));
        shading.Set("lit", material.Shading == "Flat" ? 0 : 1);
        shading.Set("sunColor", sun.Layers.Has(draw.Layer) ? sun.Color : Color.Black);
        shading.Set("toClip", draw.Place * toClip);
        shading.Set("toShadow", draw.Place * toShadow * ToTexture);
        Matrix4x4.Invert(draw.Place, out var back);
        shading.Set("sunFromHere", Maths.Normalize(Vector3.TransformNormal(-sun.Direction, back)));
        if (shading != rich)
            return;
        rich.Set("place", draw.Place);
        rich.Set("picture", 0, textures.Get(material.MainTexture));
        rich.Set("rim", material.GetFloat("_RimLight") * material.GetFloat("_RimLight_Power"));
        SetLamps(view, draw.Layer);
    }

    private void SetLamps(CameraView view, int layer)
    {
        Span<Vector4> places = stackalloc Vector4[8], colors = stackalloc Vector4[8];
        var count = 0;
        foreach (var light in view.Lights)
            if (light.Kind != LightKind.Sun && light.Layers.Has(layer) && count < 8)
            {
                places[count] = new(light.Position, MathF.Max(0.01f, light.Range));
                colors[count++] = light.Color.ToVector();
            }
        rich.Set("lamps", count);
        rich.Set("lampAt", places);
        rich.Set("lampColor", colors);
    }

    private void DrawInk(CameraView view, Quality quality, Atmosphere look, Surface target)
    {
        ink.Use();
        ink.Set("pixel", new Vector2(2f / target.Width, 2f / target.Height));
        ink.Set("width", 0.018f * target.Height);
        ink.Set("ink", inkColor);
        SetMist(ink, look);
        Rlgl.SetCullFace(nearSide);
        foreach (var item in items)
            if (item.Draw.IsSeen && item.Distance < quality.InkReach && item.Draw.Material.Shading == "Print")
            {
                ink.Set("toClip", item.Draw.Place * toClip);
                ink.Set("tint", item.Draw.Material.MainColor);
                item.Mesh.Draw(item.Body);
            }
    }

    /// <summary>Draws the meshes in the way of each projector once more, with nothing but its picture.</summary>
    private void DrawProjectors(CameraView view)
    {
        if (view.Projectors.Count == 0)
            return;
        projector.Use();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(farSide);
        foreach (var slide in view.Projectors)
        {
            projector.Set("picture", 0, textures.Get(slide.Material.MainTexture));
            projector.Set("tint", slide.Material.MainColor);
            foreach (var item in items)
            {
                if (!item.Draw.IsSeen || !slide.Layers.Has(item.Draw.Layer)
                    || item.Draw.FirstBone < 0 && !slide.Bounds.Overlaps(item.Draw.Mesh.Bounds.Moved(item.Draw.Place)))
                    continue;
                projector.Set("toClip", item.Draw.Place * toClip);
                projector.Set("toPicture", item.Draw.Place * slide.IntoPicture);
                item.Mesh.Draw(item.Body);
            }
        }
    }

    private static void SetMist(Shading shading, Atmosphere look)
    {
        shading.Set("mist", look.mist);
        shading.Set("mistRange", new Vector2(look.mistFrom, look.mistTo));
    }

    private void DrawSky(CameraView view, Atmosphere look, float time)
    {
        sky.Use();
        Matrix4x4.Invert(toClip, out var toWorld);
        sky.Set("toWorld", toWorld);
        sky.Set("eye", view.Position);
        sky.Set("top", look.top);
        sky.Set("sky", look.sky);
        sky.Set("horizon", look.horizon);
        sky.Set("mist", look.mist);
        sky.Set("sun", look.sun);
        sky.Set("sunWay", Vector3.Transform(Vector3.UnitZ, Maths.FromEuler(new(-look.sunAt.Y, look.sunAt.X, 0))));
        sky.Set("sunSize", look.sunSize / 2 * Maths.ToRadians);
        sky.Set("clouds", look.clouds);
        sky.Set("time", time);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthMask();
        fullScreen.Draw();
        Rlgl.EnableDepthMask();
    }

    private void PutOnPaper(CameraView view, Quality quality, Surface from, int width, int height)
    {
        Rlgl.Viewport((int)view.Area.X, (int)(height - view.Area.YMax), (int)view.Area.Width, (int)view.Area.Height);
        var paper = papers[(quality.SmoothEdges ? 1 : 0) + (view.Look != null ? 2 : 0)];
        paper.Use();
        paper.Set("picture", 0, from.Picture);
        paper.Set("grain", 1, grain);
        paper.Set("pixel", new Vector2(1f / from.Width, 1f / from.Height));
        // On very dense screens single pixels of grain would vanish.
        paper.Set("grainShift", height >= 1800 ? 1 : 0);
        if (view.Look != null)
            SetLook(paper, view.Look, view.Area);
        fullScreen.Draw();
        Rlgl.Viewport(0, 0, width, height);
    }

    private void SetLook(Shading paper, LookProfile look, Rect area)
    {
        var vignette = look.vignette.enabled ? look.vignette.settings : new() { opacity = 0 };
        paper.Set("vignette", vignette.color.WithAlpha(vignette.opacity));
        paper.Set("vignetteShape", new Vector4(vignette.center, vignette.intensity * 3, MathF.Max(0.01f, vignette.smoothness * 5)));
        var aspect = area.Width / MathF.Max(1, area.Height);
        paper.Set("vignetteStretch", new Vector2(vignette.rounded ? aspect : Maths.Lerp(aspect, 1, vignette.roundness), 1));
        paper.Set("vignetteMask", 2, textures.Get(vignette.mode == 1 ? vignette.mask : null));
        paper.Set("vignetteMasked", vignette.mode == 1 ? 1f : 0);
        var grading = look.colorGrading.enabled ? look.colorGrading.settings : new();
        paper.Set("grading", new Vector3(grading.saturation, grading.contrast, grading.brightness));
        paper.Set("gradingTint", grading.tint);
    }
}

/// <summary>A triangle that covers everything.</summary>
internal sealed unsafe class FullScreen : IDisposable
{
    private readonly uint array = Rlgl.LoadVertexArray(), buffer;

    public FullScreen()
    {
        Rlgl.EnableVertexArray(array);
        var corners = stackalloc float[] { -1, -1, 3, -1, -1, 3 };
        buffer = Rlgl.LoadVertexBuffer(corners, 6 * sizeof(float), false);
        Rlgl.SetVertexAttribute(0, 2, Rlgl.FLOAT, false, 0, 0);
        Rlgl.EnableVertexAttribute(0);
        Rlgl.DisableVertexArray();
    }

    public void Draw()
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.DisableVertexArray();
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(buffer);
    }
}
