using System.Collections.Generic;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// Draws transparent meshes over the finished image, such as a house that fades because it hides the player. Each is drawn together with
/// its shadows and mist, since those of the solid meshes are already in the image.
/// </summary>
internal sealed class FadingPainter(SurfacePainter surfaces, InkPainter ink)
{
    private readonly List<SceneItem> items = [], group = [];

    /// <summary>Moves the transparent meshes of a camera out of the list of its meshes. The nearest ones have to come first.</summary>
    public void Take(List<SceneItem> all)
    {
        items.Clear();
        foreach (var item in all)
            if (OpacityOf(item) < 1)
                items.Add(item);
        if (items.Count > 0)
            all.RemoveAll(static item => OpacityOf(item) < 1);
    }

    public void Draw(in MeshPass pass)
    {
        while (items.Count > 0)
        {
            TakeFarthest();
            // Finds the nearest surface for each pixel first. Otherwise a person's back would show through his chest.
            Rlgl.ColorMask(false, false, false, false);
            DrawGroup(pass);
            Rlgl.ColorMask(true, true, true, true);
            DrawGroup(pass);
        }
    }

    /// <summary>Takes the farthest mesh, and all others with the same opacity, since they may be parts of the same person or house.</summary>
    private void TakeFarthest()
    {
        var opacity = OpacityOf(items[^1]);
        group.Clear();
        for (var i = items.Count - 1; i >= 0; i--)
            if (OpacityOf(items[i]) == opacity)
            {
                group.Add(items[i]);
                items.RemoveAt(i);
            }
    }

    private void DrawGroup(in MeshPass pass)
    {
        surfaces.DrawFading(group, pass);
        ink.Draw(group, pass, isFading: true);
    }

    private static float OpacityOf(in SceneItem item) => item.Draw.Material.MainColor.A;
}
