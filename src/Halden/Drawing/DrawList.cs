using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Halden;

/// <summary>A corner of a 2D triangle. Positions are pixels from the window's upper left.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct DrawVertex
{
    public Vector2 Position;

    /// <summary>
    /// Position on the texture: (0, 0) is its upper left, (1, 1) its lower right. For boxes with a painted
    /// border, the offset from the box's centre in pixels.
    /// </summary>
    public Vector2 Uv;

    public uint Color;

    /// <summary>Colour of the painted border; used only for boxes that have one.</summary>
    public uint Ink;

    /// <summary>
    /// Half width, half height, corner radius and border width of a box with a painted border, in pixels. Zero for plain images.
    /// </summary>
    public Vector4 Box;
}

/// <summary>Triangles that are drawn together.</summary>
/// <param name="Clip">The area to which the drawing is limited, in pixels from the upper left.</param>
/// <param name="Mask">A texture, laid over <paramref name="MaskArea"/>, whose alpha is multiplied into the colours; null for none.</param>
public readonly record struct DrawCommand(
    int FirstIndex, int Indices, Texture? Texture, Material? Material, Rect Clip, Texture? Mask, Rect MaskArea);

/// <summary>A list of flat shapes that are drawn over what the cameras show, in drawing order.</summary>
public sealed class DrawList
{
    /// <summary>A clipping rectangle that cuts nothing off.</summary>
    internal static readonly Rect Everywhere = new(-1e6f, -1e6f, 2e6f, 2e6f);

    private readonly List<DrawVertex> vertices = [];
    private readonly List<int> indices = [];
    private readonly List<DrawCommand> commands = [];
    private DrawCommand open;

    public ReadOnlySpan<DrawVertex> Vertices => CollectionsMarshal.AsSpan(vertices);
    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(indices);

    /// <summary>The finished commands. Call <see cref="Finish"/> before reading them.</summary>
    public ReadOnlySpan<DrawCommand> Commands => CollectionsMarshal.AsSpan(commands);

    /// <summary>
    /// The visible area for shapes that are added from now on, in pixels from the window's upper left. Shapes outside it are left out.
    /// </summary>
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

    /// <summary>Whether the visible area <see cref="Clip"/> is empty, so that nothing needs to be drawn.</summary>
    internal bool IsClosed => Clip.Width <= 0 || Clip.Height <= 0;

    /// <summary>
    /// Returns whether a rectangle is completely outside the visible area. <paramref name="place"/> is
    /// the matrix from the rectangle to the window.
    /// </summary>
    internal bool Hides(Rect area, in Matrix3x2 place)
    {
        var moved = area.Moved(place);
        return Hides(moved.Position, moved.Position + moved.Size);
    }

    /// <summary>Adds a rectangle by its corners, in the order upper left, upper right, lower right, lower left.</summary>
    public void Quad(ReadOnlySpan<DrawVertex> corners, Texture? texture = null, Material? material = null)
    {
        var a = corners[0].Position;
        var b = corners[1].Position;
        var c = corners[2].Position;
        var d = corners[3].Position;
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

    /// <summary>
    /// Adds an image or a plain colour in a rectangle. <paramref name="place"/> is the matrix from the rectangle to the window.
    /// </summary>
    public void Picture(Rect area, Rect uv, uint color, in Matrix3x2 place, Texture? texture = null, Material? material = null) =>
        Quad([
            Corner(new(area.X, area.Y), new(uv.X, uv.Y), color, place),
            Corner(new(area.XMax, area.Y), new(uv.XMax, uv.Y), color, place),
            Corner(new(area.XMax, area.YMax), new(uv.XMax, uv.YMax), color, place),
            Corner(new(area.X, area.YMax), new(uv.X, uv.YMax), color, place),
        ], texture, material);

    /// <summary>Adds a box that looks drawn with a brush: a flat colour with an uneven border of ink.</summary>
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

    /// <summary>Returns how far a painted border can reach beyond its box, in the same units as the border's width.</summary>
    internal static float BrushRoom(float border) => border + 2;

    /// <summary>
    /// Adds everything from another list, to be drawn over what this list already contains. Call
    /// <see cref="Finish"/> on the other list first.
    /// </summary>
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

    /// <summary>Closes the last command, so that <see cref="Commands"/> is complete.</summary>
    public void Finish()
    {
        if (indices.Count > open.FirstIndex)
            commands.Add(open with { Indices = indices.Count - open.FirstIndex });
        open = open with { FirstIndex = indices.Count };
    }

    /// <summary>
    /// Returns whether a rectangle is completely outside <see cref="Clip"/>. One pixel beyond the edge still counts
    /// as inside, since the window cuts at whole pixels.
    /// </summary>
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
