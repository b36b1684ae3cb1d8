using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Halden;

/// <summary>A corner of a flat shape in the world.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct SceneVertex
{
    public Vector3 Position;
    public Vector2 Uv;
    public uint Color;
}

/// <summary>Triangles with one texture and material, which are drawn together.</summary>
/// <param name="First">Index of the first corner in <see cref="SceneQuads.Corners"/>.</param>
/// <param name="Count">Number of corners, three for each triangle.</param>
/// <param name="Texture">The texture; null for that of the material.</param>
public readonly record struct QuadDraw(int First, int Count, Texture? Texture, Material Material);

/// <summary>Flat shapes in the world, visible from both sides: sprites, trails, particles and texts.</summary>
public sealed class SceneQuads
{
    private readonly List<SceneVertex> corners = [];
    private readonly List<QuadDraw> draws = [];

    public ReadOnlySpan<SceneVertex> Corners => CollectionsMarshal.AsSpan(corners);
    public ReadOnlySpan<QuadDraw> Draws => CollectionsMarshal.AsSpan(draws);

    public void Clear()
    {
        corners.Clear();
        draws.Clear();
    }

    /// <summary>
    /// Adds a shape with four corners, given in their order around it. Consecutive shapes with the
    /// same material and texture are drawn together.
    /// </summary>
    public void Add(in SceneVertex a, in SceneVertex b, in SceneVertex c, in SceneVertex d, Material material, Texture? texture = null)
    {
        if (draws.Count > 0 && draws[^1] is var last && last.Material == material && last.Texture == texture)
            draws[^1] = last with { Count = last.Count + 6 };
        else
            draws.Add(new(corners.Count, 6, texture, material));
        corners.Add(a);
        corners.Add(b);
        corners.Add(c);
        corners.Add(a);
        corners.Add(c);
        corners.Add(d);
    }
}
