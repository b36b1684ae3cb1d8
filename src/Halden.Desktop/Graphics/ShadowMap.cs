using System;
using System.Collections.Generic;
using System.Numerics;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>What the sun sees of the ground before a camera: whatever lies behind it is in the shade.</summary>
internal sealed class ShadowMap : IDisposable
{
    /// <summary>Half the width of the ground that it covers, and how far before and behind it something may stand.</summary>
    private const float Room = 16, Depth = 60;

    /// <summary>The map follows the camera in steps of so many metres: in between, what stands still needn't be drawn again.</summary>
    private const float Stride = 2;

    /// <summary>Texels along one side of what <see cref="Spans"/> sums up.</summary>
    private const int Block = 8;

    /// <summary>From clip space to the 0 to 1 in which textures are read.</summary>
    private static readonly Matrix4x4 ToTexture = new(0.5f, 0, 0, 0, 0, 0.5f, 0, 0, 0, 0, 0.5f, 0, 0.5f, 0.5f, 0.5f, 1);

    /// <summary>The layers of the map, the lowest first. Swaying shadows look the same if they are drawn only in every second frame.</summary>
    private readonly ShadowLayer still = new(), swaying = new(longestRest: 2), moving = new(longestRest: 1);

    private readonly Shading whole = new("shadow.vert", "shadow.frag"), fading = new("shadow.vert", "shadow.frag", "#define FADING");
    private readonly Shading span = new("screen.vert", "span.frag", $"#define BLOCK {Block}");
    private SpanFrame? spans;

    /// <summary>Hashes of all casters in their places, now and in the last picture. What is in both has not moved.</summary>
    private HashSet<int> places = [], formerPlaces = [];

    /// <summary>0 while nothing casts shadows.</summary>
    public uint Texture { get; private set; }

    public int Size { get; private set; }

    /// <summary>From the world to a place in the map and a depth, all from 0 to 1.</summary>
    public Matrix4x4 FromWorld { get; private set; } = Matrix4x4.Identity;

    /// <summary>The place in the map around which shadows are shown. It moves evenly, unlike the map.</summary>
    public Vector3 Middle { get; private set; }

    /// <summary>The nearest and the farthest of each block of the map, in two bytes each.</summary>
    public uint Spans => spans?.Texture ?? 0;

    public void Draw(List<SceneItem> items, CameraView view, in LightDraw sun, int size, float time, FullScreen screen)
    {
        Texture = 0;
        Size = size;
        if (size == 0 || !sun.CastsShadow)
            return;
        var toClip = Place(view, sun.Direction);
        FromWorld = toClip * ToTexture;
        Middle = Vector3.Transform(FindMiddle(view), FromWorld) with { Z = 0.5f };
        Sort(items, toClip);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.ColorMask(false, false, false, false);
        var map = still;
        Draw(still, null, toClip, time);
        foreach (var layer in (ReadOnlySpan<ShadowLayer>)[swaying, moving])
            if (layer.Casters.Count > 0)
            {
                Draw(layer, map, toClip, time);
                map = layer;
            }
        Rlgl.ColorMask(true, true, true, true);
        Texture = map.Depth;
        SumUp(screen);
        Pass.BeginWindow();
    }

    public void Dispose()
    {
        foreach (var part in (IDisposable?[])[span, whole, fading, still, swaying, moving, spans])
            part?.Dispose();
    }

    /// <summary>Distributes the casters to the layers.</summary>
    private void Sort(List<SceneItem> items, in Matrix4x4 toClip)
    {
        (places, formerPlaces) = (formerPlaces, places);
        places.Clear();
        foreach (var layer in (ReadOnlySpan<ShadowLayer>)[still, swaying, moving])
            layer.Empty();
        foreach (var item in items)
        {
            var (draw, material) = (item.Draw, item.Draw.Material);
            if (!draw.CastsShadow || !ReachesMap(draw, toClip))
                continue;
            var place = HashCode.Combine(item.Caster.Mesh, item.Caster.Mesh.Version, draw.LocalToWorld, material.MainColor.A);
            places.Add(place);
            var layer = draw.FirstBone >= 0 || !formerPlaces.Contains(place) ? moving
                : material.GetFloat("_Wind") != 0 || material.GetFloat("_Flutter") != 0 ? swaying : still;
            layer.Add(item, place);
        }
    }

    /// <summary>Figures are few, and their bounds move with their bones.</summary>
    private static bool ReachesMap(in MeshDraw draw, in Matrix4x4 toClip) =>
        draw.FirstBone >= 0 || draw.Mesh.Bounds.Moved(draw.LocalToWorld * toClip).Overlaps(new(-Vector3.One, Vector3.One));

    private void Draw(ShadowLayer layer, ShadowLayer? below, in Matrix4x4 toClip, float time)
    {
        if (!layer.Begin(below, toClip, Size))
            return;
        // The sides away from the sun are enough, and cast no shadow on the lit ones.
        var culling = Culling.Begin(Culling.Back);
        Shading? shading = null;
        foreach (var item in layer.Casters)
        {
            var color = item.Draw.Material.MainColor;
            if (shading != (shading = color.A < 1 ? fading : whole))
                shading.Use();
            if (color.A < 1)
                shading.Set("tint", color);
            shading.Set("toClip", item.Draw.LocalToWorld * toClip);
            SurfacePainter.SetWind(shading, item.Draw, time);
            culling.Follow(item);
            item.Caster.Draw();
        }
    }

    private void SumUp(FullScreen screen)
    {
        if (spans?.Size != Size / Block)
        {
            spans?.Dispose();
            spans = new SpanFrame(Size / Block);
        }
        spans.Begin();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableColorBlend();
        span.Use();
        span.Set("shadowMap", 0, Texture);
        screen.Draw();
    }

    /// <summary>The map lies around the ground ahead.</summary>
    private static Vector3 FindMiddle(CameraView view) =>
        view.Position + Maths.Normalize(view.Forward with { Y = 0 }) * Room * 0.75f - Vector3.UnitY * 1.5f;

    /// <summary>Moves by whole texels only, which a stride consists of, or the edges of shadows would shiver.</summary>
    private static Matrix4x4 Place(CameraView view, Vector3 direction)
    {
        var rotation = Maths.LookRotation(direction, Vector3.UnitY);
        var inLight = Vector3.Round(Vector3.Transform(FindMiddle(view), Quaternion.Inverse(rotation)) / Stride) * Stride;
        Matrix4x4.Invert(Maths.Compose(Vector3.Transform(inLight, rotation), rotation, Vector3.One), out var toLight);
        return toLight * Matrix4x4.CreateScale(1 / Room, 1 / Room, 1 / Depth);
    }
}

/// <summary>Somewhere to sum up the depths of a shadow map.</summary>
internal sealed unsafe class SpanFrame : IDisposable
{
    private readonly uint frame = Rlgl.LoadFramebuffer();

    public SpanFrame(int size)
    {
        Size = size;
        Texture = Rlgl.LoadTexture(null, size, size, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.FramebufferAttach(frame, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (!Rlgl.FramebufferComplete(frame))
            EngineLog.Error($"The graphics driver can't sum up shadows in a picture of {size} × {size}.");
    }

    public int Size { get; }
    public uint Texture { get; }

    public void Begin()
    {
        Pass.Begin(frame);
        Rlgl.Viewport(0, 0, Size, Size);
    }

    public void Dispose()
    {
        Rlgl.UnloadFramebuffer(frame);
        Rlgl.UnloadTexture(Texture);
    }
}
