using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Halden.Desktop;

/// <summary>Calculates a hash of everything that cameras see, to find out whether it has changed.</summary>
internal static class ViewHash
{
    public static int Of(List<CameraView> views)
    {
        var hash = new HashCode();
        foreach (var view in views)
            Add(ref hash, view);
        return hash.ToHashCode();
    }

    /// <summary>
    /// Returns a hash of the camera and the light. When it changes, the flat colours of all meshes have to be drawn again.
    /// </summary>
    public static int OfSetting(CameraView view, Atmosphere look, in LightDraw sun)
    {
        var hash = new HashCode();
        hash.Add((view.View, view.Projection, view.Position, view.Area, look.shade, sun));
        foreach (var light in view.Lights)
            hash.Add(light);
        return hash.ToHashCode();
    }

    private static void Add(ref HashCode hash, CameraView view)
    {
        hash.Add((view.View, view.Projection, view.Area, view.Clear, view.Background, view.Target, view.Look.Alive()?.twoBlocks));
        if (view.Atmosphere.Alive() is { } air)
        {
            hash.Add((air.top, air.sky, air.horizon, air.mist, air.mistFrom, air.mistTo));
            hash.Add((air.sun, air.sunAt, air.sunSize, air.clouds, air.shade));
        }
        foreach (var light in view.Lights)
            hash.Add(light);
        foreach (var projector in view.Projectors)
            hash.Add(projector);
        foreach (var draw in view.Meshes)
        {
            hash.Add(draw);
            hash.Add(draw.Mesh.Version);
            hash.Add(draw.Material.HashValues());
        }
        hash.AddBytes(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(view.Bones)));
        hash.AddBytes(MemoryMarshal.AsBytes(view.Quads.Corners));
        foreach (var draw in view.Quads.Draws)
        {
            hash.Add(draw);
            hash.Add(draw.Texture.Alive()?.Version);
            hash.Add(draw.Material.HashValues());
        }
    }
}
