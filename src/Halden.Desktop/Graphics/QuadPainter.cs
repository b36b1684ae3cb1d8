using System;
using System.Numerics;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Draws sprites, trails, particles and texts in the world.</summary>
internal sealed class QuadPainter(TextureStore textures) : IDisposable
{
    private readonly Shading quad = new("quad.vert", "quad.frag");
    private readonly VertexStream<SceneVertex> stream = new(
        (0, nameof(SceneVertex.Position)), (1, nameof(SceneVertex.Uv)), (3, nameof(SceneVertex.Color)));

    public void Draw(CameraView view, Atmosphere look, in Matrix4x4 toClip)
    {
        var corners = view.Quads.Corners;
        if (corners.Length == 0)
            return;
        quad.Use();
        quad.Set("toClip", toClip);
        SurfacePainter.SetMist(quad, look);
        stream.Begin(corners);
        foreach (var draw in view.Quads.Draws)
        {
            quad.Set("picture", 0, textures.Get(draw.Texture.Alive() ?? draw.Material.MainTexture));
            quad.Set("tint", draw.Material.MainColor);
            quad.Set("brush", draw.Material.Shading == "Brush" ? 1 : 0);
            Rlgl.DrawVertexArray(draw.First, draw.Count);
        }
        Rlgl.DisableVertexArray();
    }

    public void Dispose()
    {
        quad.Dispose();
        stream.Dispose();
    }
}
