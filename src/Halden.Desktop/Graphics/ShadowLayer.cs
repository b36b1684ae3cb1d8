using System;
using System.Collections.Generic;
using System.Numerics;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// One layer of a shadow map. It also contains everything from the layer below. Usually it is drawn again only when something has changed.
/// </summary>
/// <param name="longestRest">Number of frames after which the layer is drawn again even if nothing has changed; 0 for never.</param>
internal sealed class ShadowLayer(int longestRest = 0) : IDisposable
{
    private DepthFrame? surface;

    /// <summary>
    /// A hash of everything that casts a shadow in this layer. It is a sum, because the order of the
    /// objects changes with the camera and mustn't matter.
    /// </summary>
    private int places;

    /// <summary>A hash of everything that the layer showed when it was last drawn.</summary>
    private int drawn;

    private int version, age;

    public List<SceneItem> Casters { get; } = [];

    public uint Depth => surface?.Texture ?? 0;

    public void Empty()
    {
        Casters.Clear();
        places = 0;
    }

    /// <param name="place">A hash of the caster and its position, which shows when the caster has moved.</param>
    public void Add(in SceneItem caster, int place)
    {
        Casters.Add(caster);
        places += place;
    }

    /// <summary>
    /// Returns whether the objects that cast shadows have to be drawn again. If so, whatever is drawn next goes into this layer.
    /// </summary>
    public bool Begin(ShadowLayer? below, in Matrix4x4 toClip, int size)
    {
        var wanted = HashCode.Combine(places, Casters.Count, toClip, size, below, below?.version);
        age++;
        if (wanted == drawn && (longestRest == 0 || age < longestRest))
            return false;
        (drawn, age) = (wanted, 0);
        version++;
        if (surface?.Size != size)
        {
            surface?.Dispose();
            surface = new DepthFrame(size);
        }
        surface.Begin(below?.surface);
        return true;
    }

    public void Dispose() => surface?.Dispose();
}

/// <summary>A framebuffer that stores only depths, and no colours.</summary>
internal sealed class DepthFrame : IDisposable
{
    private readonly uint frame = Rlgl.LoadFramebuffer();

    public DepthFrame(int size)
    {
        Size = size;
        Texture = Rlgl.LoadTextureDepth(size, size, false);
        Rlgl.FramebufferAttach(frame, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        RenderPass.Begin(frame);
        RenderPass.LeaveOutColors();
        if (!Rlgl.FramebufferComplete(frame))
            EngineLog.Error($"The graphics driver can't draw a shadow map of {size} × {size} pixels. A newer driver or a lower quality may help.");
    }

    public int Size { get; }
    public uint Texture { get; }

    /// <param name="from">The frame whose depths are copied first; null to begin with an empty frame.</param>
    public void Begin(DepthFrame? from)
    {
        RenderPass.Begin(frame);
        Rlgl.Viewport(0, 0, Size, Size);
        if (from == null)
        {
            Rlgl.ClearScreenBuffers();
            return;
        }
        RenderPass.Copy(from.frame, Size, Size, RenderPass.Depths);
    }

    /// <summary>Frees the framebuffer, and with it the depth texture that is attached to it.</summary>
    public void Dispose() => Rlgl.UnloadFramebuffer(frame);
}
