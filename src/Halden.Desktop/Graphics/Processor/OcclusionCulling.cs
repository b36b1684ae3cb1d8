using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Halden.Desktop;

/// <summary>
/// Finds meshes that are completely hidden, so that they needn't be drawn. Used only without a graphics card, where drawing takes longer.
/// </summary>
internal sealed unsafe class OcclusionCulling : IDisposable
{
    /// <summary>Distance from the camera beyond which meshes can be hidden, in metres. Nearer ones are drawn first, and hide the others.</summary>
    public const float Near = 20;

    /// <summary>
    /// The image is divided into square blocks of this width, in pixels. For each block, only the greatest depth is kept.
    /// </summary>
    private const int Block = 8;

    /// <summary>Minimum number of hidden triangles that a search for hidden meshes has to find to be worth its time.</summary>
    private const int Worthwhile = 4000;

    /// <summary>Number of frames until the next search for hidden meshes, if the last search wasn't worth its time.</summary>
    private const int Rest = 20;

    /// <summary>The minimum difference of depths at which a mesh counts as hidden behind others. It allows for rounding.</summary>
    private const float Margin = 1e-5f;

    /// <summary>Number of parts into which a mesh is divided along each axis.</summary>
    private const int Cells = 4;

    private readonly ConditionalWeakTable<Mesh, Parts> parts = [];
    private PixelMemory? depths;

    /// <summary>The greatest depth in each block of pixels, row by row.</summary>
    private float[] farthest = [];
    private int columns, rows, resting, hidden;
    private Viewport viewport;
    private Matrix4x4 toClip;

    /// <param name="Version">The version of the mesh for which <paramref name="Boxes"/> were calculated.</param>
    private sealed record Parts(int Version, Box[] Boxes);

    /// <summary>Whether <see cref="Hides"/> can be called in this pass. Becomes true when <see cref="Read"/> has read the depths.</summary>
    public bool IsReady { get; private set; }

    /// <summary>Begins a pass. Has to be called before the meshes of a camera are drawn.</summary>
    /// <param name="viewport">The camera's part of the image.</param>
    /// <param name="toClip">The matrix from the world to the camera's clip space.</param>
    public void Begin(Viewport viewport, in Matrix4x4 toClip)
    {
        if (IsReady && hidden < Worthwhile)
            resting = Rest;
        (this.viewport, this.toClip) = (viewport, toClip);
        (IsReady, hidden) = (false, 0);
        resting--;
    }

    /// <summary>
    /// Reads the depths of everything that has been drawn so far, which <see cref="Hides"/> needs. Only the first call in each pass reads
    /// them. If the last search for hidden meshes found too few, the next <see cref="Rest"/> frames skip this.
    /// </summary>
    public void Read(CameraBuffers buffers)
    {
        if (resting > 0 || IsReady || !PixelCopy.IsPossible)
            return;
        if (depths?.Width != buffers.Width || depths.Height != buffers.Height)
        {
            depths?.Dispose();
            depths = new PixelMemory(buffers.Width, buffers.Height);
            (columns, rows) = (buffers.Width / Block, buffers.Height / Block);
            farthest = new float[columns * rows];
        }
        RenderPass.End();
        PixelCopy.ReadDepths(buffers.Depth, depths);
        SumUp();
        IsReady = true;
    }

    /// <summary>
    /// Returns whether a mesh is completely hidden behind the objects whose depths <see cref="Read"/> has
    /// read. Always false for meshes that bones move.
    /// </summary>
    public bool Hides(in MeshDraw draw)
    {
        if (draw.FirstBone >= 0)
            return false;
        var (place, wind) = (draw.LocalToWorld * toClip, new Vector2(MathF.Abs(draw.Material.GetFloat("_Wind")), MathF.Abs(draw.Material.GetFloat("_Flutter"))));
        if (!IsHidden(Swaying(draw.Mesh.Bounds, wind), place))
            foreach (var part in PartsOf(draw.Mesh))
                if (!IsHidden(Swaying(part, wind), place))
                    return false;
        hidden += draw.Mesh.Indices.Length / 3;
        return true;
    }

    public void Dispose() => depths?.Dispose();

    /// <summary>
    /// Returns several boxes that together contain all triangles of a mesh. They fit the mesh more tightly than its bounds.
    /// </summary>
    private Box[] PartsOf(Mesh mesh)
    {
        if (parts.TryGetValue(mesh, out var known) && known.Version == mesh.Version)
            return known.Boxes;
        var cells = new Dictionary<(int, int, int), Box>();
        var (bounds, positions) = (mesh.Bounds, mesh.Positions);
        var size = Vector3.Max(bounds.Size, new(0.001f)) / Cells;
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            var (a, b, c) = (positions[mesh.Indices[i]], positions[mesh.Indices[i + 1]], positions[mesh.Indices[i + 2]]);
            var at = ((a + b + c) / 3 - bounds.Min) / size;
            var cell = ((int)at.X, (int)at.Y, (int)at.Z);
            cells[cell] = cells.GetValueOrDefault(cell, new(a, a)).Include(a).Include(b).Include(c);
        }
        known = new(mesh.Version, [.. cells.Values]);
        parts.AddOrUpdate(mesh, known);
        return known.Boxes;
    }

    /// <summary>Enlarges a box by the distance that the wind can move its contents. The shaders calculate that distance in common.glsl.</summary>
    private static Box Swaying(in Box box, Vector2 wind)
    {
        if (wind == default)
            return box;
        var widest = Vector3.Max(Vector3.Abs(box.Min), Vector3.Abs(box.Max));
        var sway = new Vector3(1.4f * wind.X * widest.Y, 0, wind.Y * new Vector2(widest.X, widest.Z).Length());
        return new(box.Min - sway, box.Max + sway);
    }

    /// <summary>Returns whether a box is behind everything that has been drawn in its part of the image.</summary>
    private bool IsHidden(in Box box, in Matrix4x4 toClip)
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (var i = 0; i < 8; i++)
        {
            var corner = Vector4.Transform(new Vector4(box.Corner(i), 1), toClip);
            // If a box reaches behind the camera, its place in the image can't be calculated. The box then counts as visible.
            if (!(corner.W > 0.01f) || corner.Z < -corner.W)
                return false;
            var place = new Vector3(corner.X, corner.Y, corner.Z) / corner.W;
            (min, max) = (Vector3.Min(min, place), Vector3.Max(max, place));
        }
        // One pixel more on each side allows for rounding.
        var (left, right) = (Column(min.X, -1), Column(max.X, 1));
        var (bottom, top) = (Row(min.Y, -1), Row(max.Y, 1));
        // The last pixels of the image may not fill a whole block. Their depths aren't known, so the box counts as visible there.
        if (right >= columns || top >= rows)
            return false;
        var nearest = min.Z / 2 + 0.5f - Margin;
        for (var y = bottom; y <= top; y++)
            for (var x = left; x <= right; x++)
                if (!(farthest[y * columns + x] < nearest))
                    return false;
        return true;
    }

    private int Column(float x, int more) =>
        (int)Math.Clamp(viewport.X + (x / 2 + 0.5f) * viewport.Width + more, 0, depths!.Width - 1) / Block;

    private int Row(float y, int more) =>
        (int)Math.Clamp(viewport.Y + (y / 2 + 0.5f) * viewport.Height + more, 0, depths!.Height - 1) / Block;

    /// <summary>Finds the greatest depth in each block of pixels.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void SumUp()
    {
        for (var y = 0; y < rows; y++)
            for (var x = 0; x < columns; x++)
            {
                var from = (float*)depths!.Row(y * Block) + x * Block;
                var most = Vector256.Load(from);
                for (var line = 1; line < Block; line++)
                    most = Vector256.Max(most, Vector256.Load(from + line * depths.Stride));
                var half = Vector128.Max(most.GetLower(), most.GetUpper());
                half = Vector128.Max(half, Vector128.Shuffle(half, Vector128.Create(2, 3, 0, 1)));
                farthest[y * columns + x] = MathF.Max(half[0], half[1]);
            }
    }
}
