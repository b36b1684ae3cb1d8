using System;
using System.Numerics;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Draws the flat shapes of the canvases and the immediate-mode GUI.</summary>
internal sealed class PagePainter : IDisposable
{
    private readonly TextureStore textures;

    /// <summary>
    /// One shader for each combination of two features: TREATED for masks and other effects, BRUSHED for boxes with a brushed border. Plain
    /// shapes use the first shader, which has neither feature and is the fastest.
    /// </summary>
    private readonly Shading[] shadings = [Make(""), Make("#define TREATED"), Make("#define BRUSHED"), Make("#define TREATED\n#define BRUSHED")];

    private readonly VertexStream<DrawVertex> stream = new(
        (0, nameof(DrawVertex.Position)), (1, nameof(DrawVertex.Uv)), (2, nameof(DrawVertex.Color)),
        (3, nameof(DrawVertex.Ink)), (4, nameof(DrawVertex.Box)));
    private DrawVertex[] corners = new DrawVertex[6 * 1024];

    public PagePainter(TextureStore textures)
    {
        this.textures = textures;
        // If the driver accepts no shaders at all, the game ends here with an error instead of showing a black window.
        shadings[0].Use();
    }

    /// <summary>Draws a list over the current image. On a transparent background, the result's colours are multiplied by their alpha.</summary>
    public void Draw(DrawList list, int width, int height)
    {
        list.Finish();
        var count = list.Indices.Length;
        if (count == 0)
            return;
        LayOut(list, count);
        Rlgl.Viewport(0, 0, width, height);
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        RenderPass.BlendOver();
        Rlgl.EnableScissorTest();
        stream.Begin(corners.AsSpan(0, count));
        Shading? shading = null;
        foreach (var command in list.Commands)
        {
            if (shading != (shading = Choose(command)))
            {
                shading.Use();
                shading.Set("page", new Vector2(width, height));
            }
            Draw(command, shading, width, height);
        }
        Rlgl.DisableVertexArray();
        Rlgl.DisableScissorTest();
    }

    public void Dispose()
    {
        foreach (var shading in shadings)
            shading.Dispose();
        stream.Dispose();
    }

    private static Shading Make(string options) => new("page.vert", "page.frag", options);

    private Shading Choose(in DrawCommand command)
    {
        var isTreated = HasMask(command)
            || command.Material.Alive() is { } material && (material.Mask != null || material.Shading == "Opaque" || material.GetFloat("_Gray") > 0);
        var isBrushed = false;
        foreach (var corner in corners.AsSpan(command.FirstIndex, command.Indices))
            isBrushed |= corner.Box.X > 0;
        return shadings[(isTreated ? 1 : 0) + (isBrushed ? 2 : 0)];
    }

    private static bool HasMask(in DrawCommand command) => command.Mask.IsAlive() && command.MaskArea is { Width: > 0, Height: > 0 };

    private void Draw(in DrawCommand command, Shading page, int width, int height)
    {
        var clip = command.Clip.Cut(new Rect(0, 0, width, height));
        var (left, top) = ((int)MathF.Round(clip.X), (int)MathF.Round(clip.Y));
        var (right, bottom) = ((int)MathF.Round(clip.XMax), (int)MathF.Round(clip.YMax));
        if (right <= left || bottom <= top)
            return;
        Rlgl.Scissor(left, height - bottom, right - left, bottom - top);
        var material = command.Material.Alive();
        page.Set("picture", 0, textures.Get(command.Texture.Alive() ?? material?.MainTexture));
        page.Set("gray", material?.GetFloat("_Gray") ?? 0);
        page.Set("isOpaque", material?.Shading == "Opaque" ? 1 : 0);
        page.Set("isCut", material?.Mask == null ? 0 : 1);
        page.Set("cut", 2, textures.Get(material?.Mask));
        var hasMask = HasMask(command);
        page.Set("maskArea", hasMask
            ? new Vector4(command.MaskArea.X, command.MaskArea.Y, 1 / command.MaskArea.Width, 1 / command.MaskArea.Height) : default);
        page.Set("mask", 1, textures.Get(hasMask ? command.Mask : null));
        Rlgl.DrawVertexArray(command.FirstIndex, command.Indices);
    }

    /// <summary>
    /// Writes out the corners of all triangles one after the other. The graphics card can't use the list's
    /// indexes, since it reads only 16 bits of each.
    /// </summary>
    private void LayOut(DrawList list, int count)
    {
        if (corners.Length < count)
            corners = new DrawVertex[count * 2];
        var vertices = list.Vertices;
        var indices = list.Indices;
        for (var i = 0; i < count; i++)
            corners[i] = vertices[indices[i]];
    }
}
