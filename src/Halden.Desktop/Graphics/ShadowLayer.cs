using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// Some of the things that cast shadows, drawn over those of the layer below. It keeps its picture for as long as that and its own things
/// stay where they are: most of a place stands still.
/// </summary>
/// <param name="longestRest">Number of frames after which it is drawn again even if nothing has changed; 0 for never.</param>
internal sealed class ShadowLayer(int longestRest = 0) : IDisposable
{
    private DepthFrame? surface;

    /// <summary>A sum of hashes, because the order of the casters changes with the camera.</summary>
    private int places;

    /// <summary>A hash of all that its picture shows.</summary>
    private int drawn;

    private int version, age;

    public List<SceneItem> Casters { get; } = [];

    public uint Depth => surface?.Texture ?? 0;

    public void Empty()
    {
        Casters.Clear();
        places = 0;
    }

    /// <param name="place">A hash of the caster and of where it stands.</param>
    public void Add(in SceneItem caster, int place)
    {
        Casters.Add(caster);
        places += place;
    }

    /// <summary>Returns whether its casters have to be drawn, and prepares that.</summary>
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

/// <summary>Somewhere to draw nothing but depths.</summary>
internal sealed class DepthFrame : IDisposable
{
    private const uint ReadFrame = 0x8CA8;
    private const int DepthBits = 0x100;

    private readonly uint frame = Rlgl.LoadFramebuffer();

    public DepthFrame(int size)
    {
        Size = size;
        Texture = Rlgl.LoadTextureDepth(size, size, false);
        Rlgl.FramebufferAttach(frame, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        if (!Rlgl.FramebufferComplete(frame))
            EngineLog.Error($"The graphics driver can't draw shadows of {size} × {size}.");
    }

    public int Size { get; }
    public uint Texture { get; }

    /// <param name="from">What it begins with; null to begin empty.</param>
    public void Begin(DepthFrame? from)
    {
        Pass.Begin(frame);
        Rlgl.Viewport(0, 0, Size, Size);
        if (from == null)
        {
            Rlgl.ClearScreenBuffers();
            return;
        }
        Rlgl.BindFramebuffer(ReadFrame, from.frame);
        rlBlitFramebuffer(0, 0, Size, Size, 0, 0, Size, Size, DepthBits);
    }

    /// <summary>Raylib frees the depth together with the frame to which it is attached.</summary>
    public void Dispose() => Rlgl.UnloadFramebuffer(frame);

    /// <summary>The C# package declares it without its parameters.</summary>
    [DllImport("raylib")]
    private static extern void rlBlitFramebuffer(int x, int y, int width, int height, int toX, int toY, int toWidth, int toHeight, int parts);
}
