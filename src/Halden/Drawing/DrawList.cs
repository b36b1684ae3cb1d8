using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Halden;

/// <summary>A corner of a 2D triangle, in pixels from the window's upper left.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct DrawVertex
{
    public Vector2 Position;

    /// <summary>Into the texture, from its upper left. For brushed boxes the offset from the box's centre in pixels.</summary>
    public Vector2 Uv;

    public uint Color;

    /// <summary>The colour of a brushed box's border.</summary>
    public uint Ink;

    /// <summary>Zero for plain pictures; for brushed boxes half width, half height, corner radius and border width.</summary>
    public Vector4 Box;
}

/// <summary>Triangles that are drawn in one go.</summary>
/// <param name="Clip">Nothing outside is drawn; in pixels from the upper left.</param>
/// <param name="Mask">Its alpha, laid over <paramref name="MaskArea"/>, is multiplied in.</param>
public readonly record struct DrawCommand(
    int FirstIndex, int Indices, Texture? Texture, Material? Material, Rect Clip, Texture? Mask, Rect MaskArea);

/// <summary>Everything flat that lies over the picture of the cameras, in the order in which it is drawn.</summary>
public sealed class DrawList
{
    /// <summary>Cuts nothing off.</summary>
    internal static readonly Rect Everywhere = new(-1e6f, -1e6f, 2e6f, 2e6f);

    private readonly List<DrawVertex> vertices = [];
    private readonly List<int> indices = [];
    private readonly List<DrawCommand> commands = [];
    private DrawCommand open;

    public ReadOnlySpan<DrawVertex> Vertices => CollectionsMarshal.AsSpan(vertices);
    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(indices);

    /// <summary>Call <see cref="Finish"/> first.</summary>
    public ReadOnlySpan<DrawCommand> Commands => CollectionsMarshal.AsSpan(commands);

    /// <summary>Holds for what is drawn next. What lies outside is left out.</summary>
    public Rect Clip { get; set; } = Everywhere;
    public Texture? Mask { get; set; }
    public Rect MaskArea { get; set; }
    public float Opacity { get; set; } = 1;

    public void Clear()
    {
        vertices.Clear();
        indices.Clear();
        commands.Clear();
        open = default;
        Clip = Everywhere;
        Mask = null;
        Opacity = 1;
    }

    /// <summary>The clip has no size, so that nothing can be seen.</summary>
    internal bool IsClosed => Clip.Width <= 0 || Clip.Height <= 0;

    /// <summary>Nothing of a rectangle can be seen that <paramref name="place"/> puts into the window.</summary>
    internal bool Hides(Rect area, in Matrix3x2 place)
    {
        var moved = area.Moved(place);
        return Hides(moved.Position, moved.Position + moved.Size);
    }

    /// <summary>Four corners in turn: upper left, upper right, lower right, lower left.</summary>
    public void Quad(ReadOnlySpan<DrawVertex> corners, Texture? texture = null, Material? material = null)
    {
        var (a, b, c, d) = (corners[0].Position, corners[1].Position, corners[2].Position, corners[3].Position);
        if (Hides(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d))))
            return;
        Begin(texture, material);
        var first = vertices.Count;
        foreach (var corner in corners)
            vertices.Add(Opacity >= 1 ? corner : corner with { Color = Fade(corner.Color), Ink = Fade(corner.Ink) });
        indices.Add(first);
        indices.Add(first + 1);
        indices.Add(first + 2);
        indices.Add(first);
        indices.Add(first + 2);
        indices.Add(first + 3);
    }

    /// <summary>A picture, or a plain colour, in a rectangle that <paramref name="place"/> puts into the window.</summary>
    public void Picture(Rect area, Rect uv, uint color, in Matrix3x2 place, Texture? texture = null, Material? material = null) =>
        Quad([
            Corner(new(area.X, area.Y), new(uv.X, uv.Y), color, place),
            Corner(new(area.XMax, area.Y), new(uv.XMax, uv.Y), color, place),
            Corner(new(area.XMax, area.YMax), new(uv.XMax, uv.YMax), color, place),
            Corner(new(area.X, area.YMax), new(uv.X, uv.YMax), color, place),
        ], texture, material);

    /// <summary>A box drawn with a brush: a wavering border of ink around a flat colour.</summary>
    public void BrushedBox(Rect area, uint fill, uint ink, float radius, float border, in Matrix3x2 place)
    {
        var room = BrushRoom(border);
        var scale = MathF.Sqrt(MathF.Abs(place.GetDeterminant()));
        var half = area.Size / 2 * scale;
        Span<DrawVertex> corners = stackalloc DrawVertex[4];
        for (var i = 0; i < 4; i++)
        {
            var side = new Vector2(i is 1 or 2 ? 1 : -1, i > 1 ? 1 : -1);
            corners[i] = new DrawVertex
            {
                Position = Vector2.Transform(area.Center + side * (area.Size / 2 + new Vector2(room)), place),
                Uv = side * (half + new Vector2(room * scale)),
                Color = fill, Ink = ink,
                Box = new(half.X, half.Y, radius * scale, border * scale),
            };
        }
        Quad(corners);
    }

    /// <summary>By how much a brush leaves its box.</summary>
    internal static float BrushRoom(float border) => border + 2;

    /// <summary>Draws a finished list over everything in this one.</summary>
    public void Append(DrawList other)
    {
        Finish();
        var (vertex, index) = (vertices.Count, indices.Count);
        vertices.AddRange(other.Vertices);
        foreach (var corner in other.Indices)
            indices.Add(corner + vertex);
        foreach (var command in other.commands)
            commands.Add(command with { FirstIndex = command.FirstIndex + index });
        open = default(DrawCommand) with { FirstIndex = indices.Count };
    }

    /// <summary>Closes the last command.</summary>
    public void Finish()
    {
        if (indices.Count > open.FirstIndex)
            commands.Add(open with { Indices = indices.Count - open.FirstIndex });
        open = open with { FirstIndex = indices.Count };
    }

    /// <summary>The window cuts at whole pixels: what lies within one of the clip may be seen.</summary>
    private bool Hides(Vector2 min, Vector2 max) =>
        IsClosed || max.X < Clip.X - 1 || max.Y < Clip.Y - 1 || min.X > Clip.XMax + 1 || min.Y > Clip.YMax + 1;

    private uint Fade(uint color) => color & 0xFFFFFF | (uint)((color >> 24) * MathF.Max(0, Opacity)) << 24;

    private static DrawVertex Corner(Vector2 at, Vector2 uv, uint color, in Matrix3x2 place) =>
        new() { Position = Vector2.Transform(at, place), Uv = uv, Color = color };

    private void Begin(Texture? texture, Material? material)
    {
        if (open.Texture == texture && open.Material == material && open.Clip == Clip && open.Mask == Mask && open.MaskArea == MaskArea)
            return;
        Finish();
        open = new(indices.Count, 0, texture, material, Clip, Mask, MaskArea);
    }
}
