using System;
using System.Collections.Generic;
using System.Numerics;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>A mesh that a camera sees, or whose shadow it may see, with its copies in graphics memory.</summary>
/// <param name="Posed">The visible mesh. Figures have their current pose.</param>
/// <param name="Caster">The mesh that casts the shadow. It can be simpler than the visible mesh.</param>
/// <param name="Outline">The mesh for the outline. It can be simpler than the visible mesh.</param>
/// <param name="IsMirrored">Whether a negative scale mirrors the mesh.</param>
/// <param name="Distance">The distance from the camera, in metres. The width of very wide meshes, such as the ground, is added, so that
/// they are drawn after the objects that stand on them.</param>
internal readonly record struct SceneItem(PosedMesh Posed, PosedMesh Caster, PosedMesh Outline, MeshDraw Draw, float Distance, bool IsMirrored);

/// <summary>The part of an image that a camera fills, in pixels from the lower left.</summary>
internal readonly record struct Viewport(int X, int Y, int Width, int Height)
{
    /// <param name="area">The area, in pixels from the upper left corner of the image.</param>
    /// <param name="height">The height of the whole image.</param>
    public static Viewport Of(Rect area, int height) =>
        new((int)MathF.Round(area.X), (int)MathF.Round(height - area.YMax), (int)MathF.Round(area.Width), (int)MathF.Round(area.Height));

    /// <summary>Makes everything that is drawn next appear in this part of the image.</summary>
    public void Use() => Rlgl.Viewport(X, Y, Width, Height);
}

/// <summary>Draws what cameras see: shadows, flat colours, outlines and sky. The image looks as if it were printed on paper.</summary>
internal sealed class ScenePainter : IDisposable
{
    private readonly TextureStore textures;
    private readonly MeshStore meshes = new();
    private readonly Skinner skinner = new();
    private readonly ShadowMap shadows = new();
    private readonly SurfacePainter surfaces;
    private readonly LightPainter light;
    private readonly QuadPainter quads;
    private readonly PrintPass printPass;
    private readonly InkPainter ink;
    private readonly FadingPainter fading;
    private readonly SkyPainter skyPainter = new();
    private readonly Shading projector = new("projector.vert", "projector.frag");
    private readonly ScreenTriangle screenTriangle = new();
    private readonly List<SceneItem> items = [];
    private readonly Atmosphere plain = new();

    /// <summary>The image of everything that stands still; null with a graphics card, which doesn't need it.</summary>
    private readonly StillPicture? still;

    /// <summary>Finds hidden meshes, so that they aren't drawn. Null with a graphics card, which doesn't need this.</summary>
    private readonly OcclusionCulling? occlusion;
    private CameraBuffers? picture;

    /// <summary>The game time at which the last image was drawn, in seconds.</summary>
    private float drawnAt = -1;

    /// <summary>
    /// A hash of everything on which the last drawn image depends. While the hash stays the same, the
    /// image is used again. Null while game time passes.
    /// </summary>
    private int? drawn;

    public ScenePainter(TextureStore textures, bool hasCard, bool hasPaper)
    {
        this.textures = textures;
        surfaces = new SurfacePainter(textures);
        ink = new InkPainter(textures);
        fading = new FadingPainter(surfaces, ink);
        light = new LightPainter(hasCard);
        quads = new QuadPainter(textures);
        printPass = new PrintPass(textures, hasCard, hasPaper);
        Details = new DetailStore(hasCard);
        still = hasCard ? null : new StillPicture();
        occlusion = hasCard ? null : new OcclusionCulling();
    }

    public DetailStore Details { get; }

    /// <summary>Whether the last frame reused an earlier image, or parts of it.</summary>
    public bool ReusesImage { get; private set; }

    /// <summary>Whether the last call of <c>Draw</c> has also drawn the GUIs.</summary>
    public bool HasDrawnPages { get; private set; }

    /// <summary>Draws what all cameras see. Several cameras can share the window, side by side or one over the other.</summary>
    /// <param name="pages">The image of the GUIs; null if they are drawn later.</param>
    public void Draw(List<CameraView> views, Quality quality, float scale, int width, int height, float time, PixelMemory? pages)
    {
        HasDrawnPages = false;
        // While time stands still, for example in a pause, the last image is kept if the cameras see the same as before.
        int? seen = time == drawnAt ? HashCode.Combine(ViewHash.Of(views), quality, scale, width, height) : null;
        ReusesImage = true;
        if (seen == null || seen != drawn)
        {
            ReusesImage = false;
            drawn = null;
            DrawViews(views, quality, scale, width, height, time);
            (drawn, drawnAt) = (seen, time);
        }
        if (views.Exists(static view => !view.Target.IsAlive()))
            HasDrawnPages = printPass.Print(picture!, FindLook(views), quality.SmoothEdges, width, height, pages, screenTriangle);
        Rlgl.EnableColorBlend();
    }

    public void Sweep() => meshes.Sweep();

    public void Dispose()
    {
        foreach (var part in (IDisposable[])[ink, skyPainter, projector, shadows, surfaces, light, quads, printPass, meshes, screenTriangle])
            part.Dispose();
        picture?.Dispose();
        still?.Dispose();
        occlusion?.Dispose();
    }

    private void DrawViews(List<CameraView> views, Quality quality, float scale, int width, int height, float time)
    {
        // Forgets the poses of the last frame. In this frame, each figure is posed only once, for all cameras, shadows and outlines.
        skinner.BeginFrame();
        var isFirst = true;
        foreach (var view in views)
        {
            if (view.Target.IsAlive())
            {
                Draw(view, textures.GetBuffers(view.Target), view.Area, quality, time);
                continue;
            }
            var isCovered = view.Clear is ClearMode.Sky or ClearMode.Color && view.Area == new Rect(0, 0, width, height);
            var target = Picture((int)(width * scale), (int)(height * scale), isCleared: isFirst && !isCovered);
            Draw(view, target, new(view.Area.Position * scale, view.Area.Size * scale), quality, time);
            isFirst = false;
        }
    }

    private static LookProfile? FindLook(List<CameraView> views)
    {
        foreach (var view in views)
            if (!view.Target.IsAlive() && view.Look.IsAlive())
                return view.Look;
        return null;
    }

    private CameraBuffers Picture(int width, int height, bool isCleared)
    {
        width = Math.Max(1, width);
        height = Math.Max(1, height);
        if (picture?.Width != width || picture.Height != height)
        {
            picture?.Dispose();
            picture = new CameraBuffers(width, height);
        }
        if (isCleared)
        {
            picture.Begin();
            Rlgl.ClearColor(0, 0, 0, 255);
            Rlgl.ClearScreenBuffers();
        }
        return picture;
    }

    private void Draw(CameraView view, CameraBuffers target, Rect area, Quality quality, float time)
    {
        var look = view.Atmosphere.Alive() ?? plain;
        Collect(view);
        var sun = FindSun(view);
        shadows.Draw(items, view, sun, quality, time);

        fading.Take(items);

        // A target texture has its top row first, like all textures, so its image is drawn upside down.
        var toClip = view.View * view.Projection * Matrix4x4.CreateScale(1, view.Target.IsAlive() ? -1 : 1, 1);
        var pass = new MeshPass(view, look, sun, shadows, quality, target, toClip, time);
        var viewport = Viewport.Of(area, target.Height);
        Rlgl.DisableColorBlend();
        DrawFlats(pass, viewport);
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        target.BeginLight();
        SkySettings? sky = view.Clear == ClearMode.Sky ? SkySettings.Of(view, look, toClip, time) : null;
        light.Draw(pass, viewport, sky, screenTriangle);
        target.Begin();
        Rlgl.EnableDepthTest();
        if (sky is { } settings && light.UsesShaders)
            skyPainter.Draw(settings, screenTriangle);
        Rlgl.EnableColorBlend();
        RenderPass.BlendOver();
        DrawProjectors(pass);
        Rlgl.DisableBackfaceCulling();
        quads.Draw(view, look, toClip);
        Rlgl.EnableDepthMask();
        fading.Draw(pass);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        RenderPass.BeginWindow();
    }

    /// <summary>Draws all solid meshes in flat colours, with their outlines. Shadows and mist are added later.</summary>
    private void DrawFlats(in MeshPass pass, Viewport viewport)
    {
        var (view, target) = (pass.View, pass.Target);
        if (still == null || view.Target.IsAlive() || view.Clear is ClearMode.Depth or ClearMode.Nothing
            || !still.Divide(items, HashCode.Combine(ViewHash.OfSetting(view, pass.Look, pass.Sun), pass.Quality, target.Width, target.Height)))
        {
            BeginFlats(view, target, viewport);
            DrawFlats(items, pass, viewport);
            return;
        }
        if (still.Renew(target.Width, target.Height) is { } kept)
        {
            BeginFlats(view, kept, viewport);
            DrawFlats(still.Still, pass with { Target = kept }, viewport);
        }
        ReusesImage = true;
        still.CopyTo(target);
        viewport.Use();
        Rlgl.EnableDepthMask();
        DrawFlats(still.Moving, pass, viewport);
    }

    private void DrawFlats(List<SceneItem> items, in MeshPass pass, Viewport viewport)
    {
        Rlgl.EnableDepthTest();
        occlusion?.Begin(viewport, pass.ToClip);
        surfaces.Draw(items, pass, occlusion);
        ink.Draw(items, pass);
    }

    private void Collect(CameraView view)
    {
        items.Clear();
        var figures = 0;
        foreach (var draw in view.Meshes)
            if (draw is { FirstBone: >= 0, IsSeen: true })
                figures++;
        foreach (var draw in view.Meshes)
        {
            if (draw.Material.MainColor.A <= 0)
                continue;
            var place = draw.FirstBone < 0 ? draw.LocalToWorld : view.Bones[draw.FirstBone];
            var (distance, isMirrored) = (Vector3.Distance(place.Translation, view.Position), place.GetDeterminant() < 0);
            if (draw.FirstBone < 0)
            {
                // The nearest meshes are drawn first. The ground and hills are mostly hidden by what stands on them, so their
                // width is added to their distance to draw them last.
                var width = draw.Mesh.Bounds.Size.Length() * new Vector3(draw.LocalToWorld.M11, draw.LocalToWorld.M12, draw.LocalToWorld.M13).Length();
                var mesh = new PosedMesh(meshes.Get(draw.Mesh), 0);
                // Trees sway, so their shadows have to be drawn again and again. A simpler mesh makes this faster.
                var caster = SurfacePainter.Sways(draw.Material) ? new PosedMesh(meshes.Get(Details.ChooseTreeShadow(draw.Mesh)), 0) : mesh;
                items.Add(new(mesh, caster, mesh, draw, distance + (width > StoredMesh.Wide ? width : 0), isMirrored));
                continue;
            }
            // Without perspective, the size on the screen doesn't depend on the distance.
            var height = draw.Mesh.Bounds.Size.Y * view.Projection.M22 * view.Area.Height / 2 / (view.Projection.M44 == 1 ? 1 : MathF.Max(0.1f, distance));
            // A simplified mesh would show wrong parts of a texture. Only the shadow and the distant outline of a textured figure are simplified.
            var shown = !draw.IsSeen ? Details.ChooseRough(draw.Mesh, draw.Mesh)
                : draw.Material.MainTexture.IsAlive() ? draw.Mesh : Details.Choose(draw.Mesh, height, figures);
            var (posed, rough) = (Pose(draw, shown, view), Pose(draw, Details.ChooseRough(draw.Mesh, shown), view));
            items.Add(new(posed, rough, height <= DetailStore.RoughOutline ? rough : posed, draw, distance, isMirrored));
        }
        skinner.Finish();
        // The nearest meshes come first, because the pixels that they hide then needn't be coloured.
        items.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
    }

    private PosedMesh Pose(in MeshDraw draw, Mesh mesh, CameraView view)
    {
        var stored = meshes.Get(mesh);
        return new(stored, stored.CanMove ? skinner.BodyFor(stored, draw with { Mesh = mesh }, view.Bones) : 0);
    }

    private static LightDraw FindSun(CameraView view)
    {
        foreach (var light in view.Lights)
            if (light.Kind == LightKind.Sun)
                return light;
        return new(LightKind.Sun, default, Vector3.Normalize(new(-0.6f, -0.45f, 0.5f)), Color.White, 0, 0, Layers.All, true);
    }

    /// <summary>
    /// Clears the buffers for flat colours and depths. For <see cref="ClearMode.Nothing"/>, the depths stay, so that
    /// objects of earlier cameras can hide objects of this one. The flat colours are cleared even then, since the finished
    /// image of the earlier cameras is in another buffer.
    /// </summary>
    private static void BeginFlats(CameraView view, CameraBuffers target, Viewport viewport)
    {
        target.BeginFlats();
        viewport.Use();
        Rlgl.Scissor(viewport.X, viewport.Y, viewport.Width, viewport.Height);
        Rlgl.EnableDepthMask();
        if (view.Clear == ClearMode.Nothing)
            Rlgl.DisableDepthMask();
        Rlgl.EnableScissorTest();
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableScissorTest();
        Rlgl.EnableDepthMask();
    }

    /// <summary>Draws the meshes within a projector's reach a second time, with only the projector's picture on them.</summary>
    private void DrawProjectors(in MeshPass pass)
    {
        if (pass.View.Projectors.Count == 0)
            return;
        projector.Use();
        var culling = Culling.Begin(pass.FarSide);
        foreach (var slide in pass.View.Projectors)
        {
            projector.Set("picture", 0, textures.Get(slide.Material.MainTexture));
            projector.Set("tint", slide.Material.MainColor);
            foreach (var item in items)
            {
                if (!item.Draw.IsSeen || !slide.Layers.Has(item.Draw.Layer)
                    || item.Draw.FirstBone < 0 && !slide.Bounds.Overlaps(item.Draw.Mesh.Bounds.Moved(item.Draw.LocalToWorld)))
                    continue;
                projector.Set("toClip", item.Draw.LocalToWorld * pass.ToClip);
                projector.Set("toPicture", item.Draw.LocalToWorld * slide.IntoPicture);
                culling.Follow(item);
                item.Posed.Draw();
            }
        }
    }
}
