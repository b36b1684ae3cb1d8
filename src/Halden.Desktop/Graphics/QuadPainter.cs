/*
 * Passes all corners of a view's quads to one vertex stream, then draws them range by range in the
 * order of the list, each with its own picture and tint. The material's shading name picks one of
 * two variants of the same shader.
 */
using System;
using System.Numerics;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Draws sprites, trails, particles and texts in the world.</summary>
internal sealed class QuadPainter(TextureStore textures) : IDisposable
{
    private readonly Shading plain = new("quad.vert", "quad.frag"), brushed = new("quad.vert", "quad.frag", "#define BRUSHED");
    private readonly VertexStream<SceneVertex> stream = new(
        (0, nameof(SceneVertex.Position)), (1, nameof(SceneVertex.Uv)), (3, nameof(SceneVertex.Color)));

    public void Draw(CameraView view, Atmosphere look, in Matrix4x4 toClip)
    {
        var corners = view.Quads.Corners;
        if (corners.Length == 0)
            return;
        stream.Begin(corners);
        Shading? quad = null;
        foreach (var draw in view.Quads.Draws)
        {
            // The left side is read before the assignment, so this compares the previous draw's
            // shader with the new one. Draws Brush, Brush, other set the matrix and mist twice,
            // not three times; the initial null makes the first draw set them.
            if (quad != (quad = draw.Material.Shading == "Brush" ? brushed : plain))
            {
                quad.Use();
                quad.Set("toClip", toClip);
                LightPainter.SetMist(quad, look);
            }
            // The draw's own texture wins; the material's is used only if that gives null.
            quad.Set("picture", 0, textures.Get(draw.Texture.Alive() ?? draw.Material.MainTexture));
            quad.Set("tint", draw.Material.MainColor);
            Rlgl.DrawVertexArray(draw.First, draw.Count);
        }
        Rlgl.DisableVertexArray();
    }

    public void Dispose()
    {
        plain.Dispose();
        brushed.Dispose();
        stream.Dispose();
    }
}
