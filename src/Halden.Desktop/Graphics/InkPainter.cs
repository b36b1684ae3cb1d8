using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden.Desktop;

/// <summary>Draws the outlines of meshes.</summary>
internal sealed class InkPainter(TextureStore textures) : IDisposable
{
    /// <summary>The width of the outline around objects, in metres.</summary>
    private const float Width = 0.0135f;

    /// <summary>
    /// While the camera is inside an object, such as a tree trunk, the object's outline is drawn only
    /// beyond this distance from the camera, in metres.
    /// </summary>
    private const float Thickest = 1.5f;
    private static readonly Color color = Color.FromHex("#15151b");

    /// <summary>The shaders for things without a texture, and the slower ones for things that have one.</summary>
    private readonly Shaders plain = new(""), textured = new("#define TEXTURED\n");

    /// <param name="Whole">The usual shader.</param>
    /// <param name="Far">Leaves out the near parts of an outline.</param>
    /// <param name="Fading">Draws transparent outlines. It can also leave out their near parts.</param>
    private sealed record Shaders(Shading Whole, Shading Far, Shading Fading)
    {
        public Shaders(string options) : this(Make(options), Make(options + "#define FAR"), Make(options + "#define FAR\n#define FADING")) { }

        private static Shading Make(string options) => new("ink.vert", "ink.frag", options);
    }

    /// <param name="isFading">Whether the meshes are fading, and drawn over the finished image.</param>
    public void Draw(List<SceneItem> items, in MeshPass pass, bool isFading = false)
    {
        var reach = pass.Quality.InkReach;
        var culling = Culling.Begin(pass.NearSide);
        Shading? shading = null;
        foreach (var item in items)
        {
            var material = item.Draw.Material;
            if (!item.Draw.IsSeen || item.Distance >= reach || material.Shading != "Print")
                continue;
            // While the camera is inside a tree trunk or a person, their black outline would fill the whole screen. So the
            // outline's near parts are left out.
            Matrix4x4.Invert(item.Draw.FirstBone < 0 ? item.Draw.LocalToWorld : pass.View.Bones[item.Draw.FirstBone], out var toMesh);
            var isInside = item.Draw.Mesh.Bounds.Contains(Vector3.Transform(pass.View.Position, toMesh));
            var isTextured = material.MainTexture.IsAlive();
            var shaders = isTextured ? textured : plain;
            if (shading != (shading = isFading ? shaders.Fading : isInside ? shaders.Far : shaders.Whole))
                Use(shading, pass, isFading);
            if (isTextured)
                shading.Set("picture", 0, textures.Get(material.MainTexture));
            shading.Set("toClip", item.Draw.LocalToWorld * pass.ToClip);
            shading.Set("tint", material.MainColor);
            shading.Set("nearest", isInside ? Thickest : 0);
            // Lets outlines fade with the distance, so that they don't suddenly appear or vanish while the player walks.
            shading.Set("strength", Math.Min(1, (reach - item.Distance) / (reach * 0.3f)));
            SurfacePainter.SetWind(shading, item.Draw, pass.Time);
            culling.Follow(item);
            item.Outline.DrawInked();
        }
    }

    public void Dispose()
    {
        foreach (var (whole, far, fading) in (Shaders[])[plain, textured])
            foreach (var shading in (Shading[])[whole, far, fading])
                shading.Dispose();
    }

    private static void Use(Shading shading, in MeshPass pass, bool isFading)
    {
        shading.Use();
        shading.Set("pixel", new Vector2(2f / pass.Target.Width, 2f / pass.Target.Height));
        shading.Set("width", Width * pass.Pixels);
        shading.Set("ink", color);
        if (isFading)
            LightPainter.SetMist(shading, pass.Look);
    }
}
