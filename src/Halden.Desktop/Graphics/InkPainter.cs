using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden.Desktop;

/// <summary>Draws the outlines of meshes.</summary>
internal sealed class InkPainter : IDisposable
{
    /// <summary>The width of the outline around objects, in metres.</summary>
    private const float Width = 0.0135f;

    /// <summary>
    /// While the camera is inside an object, such as a tree trunk, the object's outline is drawn only
    /// beyond this distance from the camera, in metres.
    /// </summary>
    private const float Thickest = 1.5f;
    private static readonly Color color = Color.FromHex("#15151b");

    /// <summary>The usual shader, and one that leaves out the near parts of an outline.</summary>
    private readonly Shading whole = new("ink.vert", "ink.frag"), far = new("ink.vert", "ink.frag", "#define FAR");

    /// <summary>The shader for transparent outlines. It can also leave out their near parts.</summary>
    private readonly Shading fading = new("ink.vert", "ink.frag", "#define FAR\n#define FADING");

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
            if (shading != (shading = isFading ? fading : isInside ? far : whole))
                Use(shading, pass);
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
        foreach (var shading in (Shading[])[whole, far, fading])
            shading.Dispose();
    }

    private void Use(Shading shading, in MeshPass pass)
    {
        shading.Use();
        shading.Set("pixel", new Vector2(2f / pass.Target.Width, 2f / pass.Target.Height));
        shading.Set("width", Width * pass.Pixels);
        shading.Set("ink", color);
        if (shading == fading)
            LightPainter.SetMist(shading, pass.Look);
    }
}
