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

    /// <summary>Texels along one side of what <see cref="Spans"/> sums up.</summary>
    public const int Block = 8;

    /// <summary>From clip space to the 0 to 1 in which textures are read.</summary>
    private static readonly Matrix4x4 ToTexture = new(0.5f, 0, 0, 0, 0, 0.5f, 0, 0, 0, 0, 0.5f, 0, 0.5f, 0.5f, 0.5f, 1);

    private readonly Shading whole = new("shadow.vert", "shadow.frag"), fading = new("shadow.vert", "shadow.frag", "#define FADING");
    private readonly Shading span = new("screen.vert", "span.frag");
    private DepthFrame? surface;

    /// <summary>None while nothing casts shadows.</summary>
    public uint Texture { get; private set; }

    public int Size => surface?.Size ?? 0;

    /// <summary>From the world to a place in the map and a depth, all from 0 to 1.</summary>
    public Matrix4x4 FromWorld { get; private set; } = Matrix4x4.Identity;

    /// <summary>The nearest and the farthest of each block of the map.</summary>
    public uint Spans => surface?.Spans ?? 0;

    public void Draw(List<SceneItem> items, CameraView view, in LightDraw sun, int size, float time, FullScreen screen)
    {
        Texture = 0;
        if (size == 0 || !sun.CastsShadow)
            return;
        if (surface?.Size != size)
        {
            surface?.Dispose();
            surface = new DepthFrame(size);
        }
        Texture = surface.Depth;
        var toClip = Place(view, sun.Direction, size);
        FromWorld = toClip * ToTexture;
        surface.Begin();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.ClearScreenBuffers();
        // The sides away from the sun are enough, and cast no shadow on the lit ones.
        var culling = Culling.Begin(Culling.Back);
        Rlgl.ColorMask(false, false, false, false);
        Shading? shading = null;
        foreach (var item in items)
        {
            if (!item.Draw.CastsShadow || !ReachesMap(item.Draw, toClip))
                continue;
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
        Rlgl.ColorMask(true, true, true, true);
        surface.BeginSpans();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableColorBlend();
        span.Use();
        span.Set("shadowMap", 0, surface.Depth);
        span.Set("block", Block);
        screen.Draw();
        Pass.BeginWindow();
    }

    public void Dispose()
    {
        span.Dispose();
        whole.Dispose();
        fading.Dispose();
        surface?.Dispose();
    }

    /// <summary>Figures are few, and their bounds move with their bones.</summary>
    private static bool ReachesMap(in MeshDraw draw, in Matrix4x4 toClip) =>
        draw.FirstBone >= 0 || draw.Mesh.Bounds.Moved(draw.LocalToWorld * toClip).Overlaps(new(-Vector3.One, Vector3.One));

    /// <summary>It lies around the ground ahead and moves by whole texels, or the edges of shadows would shiver.</summary>
    private static Matrix4x4 Place(CameraView view, Vector3 direction, int size)
    {
        var rotation = Maths.LookRotation(direction, Vector3.UnitY);
        var center = view.Position + Maths.Normalize(view.Forward with { Y = 0 }) * Room * 0.75f - Vector3.UnitY * 1.5f;
        var texel = Room * 2 / size;
        var inLight = Vector3.Transform(center, Quaternion.Inverse(rotation));
        inLight = new(MathF.Round(inLight.X / texel) * texel, MathF.Round(inLight.Y / texel) * texel, inLight.Z);
        Matrix4x4.Invert(Maths.Compose(Vector3.Transform(inLight, rotation), rotation, Vector3.One), out var toLight);
        return toLight * Matrix4x4.CreateScale(1 / Room, 1 / Room, 1 / Depth);
    }
}

/// <summary>Somewhere to draw nothing but depths, and to sum them up.</summary>
internal sealed unsafe class DepthFrame : IDisposable
{
    private readonly uint frame = Rlgl.LoadFramebuffer(), spanFrame = Rlgl.LoadFramebuffer();

    public DepthFrame(int size)
    {
        Size = size;
        Depth = Rlgl.LoadTextureDepth(size, size, false);
        Spans = Rlgl.LoadTexture(null, size / ShadowMap.Block, size / ShadowMap.Block, PixelFormat.UncompressedR32G32B32A32, 1);
        Rlgl.FramebufferAttach(frame, Depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(spanFrame, Spans, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (!Rlgl.FramebufferComplete(frame) || !Rlgl.FramebufferComplete(spanFrame))
            EngineLog.Error($"The graphics driver can't draw shadows of {size} × {size}.");
        Pass.BeginWindow();
    }

    public int Size { get; }
    public uint Depth { get; }
    public uint Spans { get; }

    public void Begin()
    {
        Pass.Begin(frame);
        Rlgl.Viewport(0, 0, Size, Size);
    }

    public void BeginSpans()
    {
        Pass.Begin(spanFrame);
        Rlgl.Viewport(0, 0, Size / ShadowMap.Block, Size / ShadowMap.Block);
    }

    public void Dispose()
    {
        // Raylib frees the depth together with the frame that it hangs on.
        Rlgl.UnloadFramebuffer(frame);
        Rlgl.UnloadFramebuffer(spanFrame);
        Rlgl.UnloadTexture(Spans);
    }
}
