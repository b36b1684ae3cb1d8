using System;
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Draws the flat lists of both GUIs: one buffer, and one draw call for each picture, clip or mask.</summary>
internal sealed unsafe class PagePainter : IDisposable
{
    private readonly TextureStore textures;
    private readonly Shading page = new("page.vert", "page.frag");
    private uint array, buffer;
    private DrawVertex[] corners = new DrawVertex[6 * 1024];
    private int room;

    public PagePainter(TextureStore textures) => this.textures = textures;

    public void Draw(DrawList list, int width, int height)
    {
        list.Finish();
        var count = list.Indices.Length;
        if (count == 0)
            return;
        Upload(list, count);
        Rlgl.Viewport(0, 0, width, height);
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableScissorTest();
        page.Use();
        page.Set("page", new Vector2(width, height));
        Rlgl.EnableVertexArray(array);
        foreach (var command in list.Commands)
            Draw(command, width, height);
        Rlgl.DisableVertexArray();
        Rlgl.DisableScissorTest();
    }

    public void Dispose()
    {
        page.Dispose();
        Free();
    }

    private void Draw(in DrawCommand command, int width, int height)
    {
        var clip = command.Clip.Cut(new Rect(0, 0, width, height));
        var (left, top) = ((int)MathF.Round(clip.X), (int)MathF.Round(clip.Y));
        var (right, bottom) = ((int)MathF.Round(clip.XMax), (int)MathF.Round(clip.YMax));
        if (right <= left || bottom <= top)
            return;
        Rlgl.Scissor(left, height - bottom, right - left, bottom - top);
        page.Set("picture", 0, textures.Get(command.Texture ?? command.Material?.MainTexture));
        page.Set("gray", command.Material?.GetFloat("_Gray") ?? 0);
        var hasMask = command.Mask.IsAlive() && command.MaskArea is { Width: > 0, Height: > 0 };
        page.Set("maskArea", hasMask
            ? new Vector4(command.MaskArea.X, command.MaskArea.Y, 1 / command.MaskArea.Width, 1 / command.MaskArea.Height) : default);
        page.Set("mask", 1, textures.Get(hasMask ? command.Mask : null));
        Rlgl.DrawVertexArray(command.FirstIndex, command.Indices);
    }

    /// <summary>Lays the triangles out corner by corner, since element numbers end at 65535.</summary>
    private void Upload(DrawList list, int count)
    {
        if (corners.Length < count)
            corners = new DrawVertex[count * 2];
        var vertices = list.Vertices;
        var indices = list.Indices;
        for (var i = 0; i < count; i++)
            corners[i] = vertices[indices[i]];
        if (room < count)
            Allocate(corners.Length);
        fixed (void* data = corners)
            Rlgl.UpdateVertexBuffer(buffer, data, count * sizeof(DrawVertex), 0);
    }

    private void Allocate(int size)
    {
        Free();
        room = size;
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        buffer = Rlgl.LoadVertexBuffer(null, size * sizeof(DrawVertex), true);
        Attribute(0, 2, Rlgl.FLOAT, nameof(DrawVertex.Position));
        Attribute(1, 2, Rlgl.FLOAT, nameof(DrawVertex.Uv));
        Attribute(2, 4, Rlgl.UNSIGNED_BYTE, nameof(DrawVertex.Color));
        Attribute(3, 4, Rlgl.UNSIGNED_BYTE, nameof(DrawVertex.Ink));
        Attribute(4, 4, Rlgl.FLOAT, nameof(DrawVertex.Box));
        Rlgl.DisableVertexArray();
    }

    private static void Attribute(uint place, int parts, int type, string field)
    {
        Rlgl.SetVertexAttribute(place, parts, type, type == Rlgl.UNSIGNED_BYTE, sizeof(DrawVertex), (int)Marshal.OffsetOf<DrawVertex>(field));
        Rlgl.EnableVertexAttribute(place);
    }

    private void Free()
    {
        if (room == 0)
            return;
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(buffer);
        room = 0;
    }
}
