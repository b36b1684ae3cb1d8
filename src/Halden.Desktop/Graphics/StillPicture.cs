using System;
using System.Collections.Generic;

namespace Halden.Desktop;

/// <summary>
/// Keeps an image of all meshes that stand still, so that they needn't be drawn every frame. Used only for software rendering.
/// </summary>
internal sealed class StillPicture : IDisposable
{
    /// <summary>
    /// Number of frames for which a mesh must have stood still before it joins the image of all still meshes. If
    /// it moves again, the whole image has to be redrawn.
    /// </summary>
    private const int Patience = 12;

    /// <summary>
    /// For how many frames each mesh has looked the same, including this frame. The keys are hashes
    /// of the mesh, its position and its material.
    /// </summary>
    private Dictionary<int, int> ages = [];

    /// <summary>The content of <see cref="ages"/> in the last frame.</summary>
    private Dictionary<int, int> formerAges = [];

    private CameraBuffers? buffers;

    /// <summary>A hash of the camera and the light in the last frame.</summary>
    private int setting;

    /// <summary>
    /// A hash of the still meshes, the camera and the light in this frame. If it differs from
    /// <see cref="drawn"/>, the kept image is out of date.
    /// </summary>
    private int wanted;

    /// <summary>A hash of what the kept image showed when it was last drawn.</summary>
    private int drawn;

    /// <summary>The meshes that stand still. They are drawn only once, into an image that is kept.</summary>
    public List<SceneItem> Still { get; } = [];

    /// <summary>The meshes that have to be drawn every frame.</summary>
    public List<SceneItem> Moving { get; } = [];

    /// <summary>
    /// Divides the meshes into still and moving ones. Returns false if all of them have to be
    /// drawn, for example because the camera has moved.
    /// </summary>
    /// <param name="newSetting">A hash of the camera and the light in this frame.</param>
    public bool Divide(List<SceneItem> items, int newSetting)
    {
        (ages, formerAges) = (formerAges, ages);
        ages.Clear();
        Still.Clear();
        Moving.Clear();
        var places = 0;
        foreach (var item in items)
        {
            if (!item.Draw.IsSeen)
                continue;
            var (place, age) = (0, 0);
            if (CanRest(item.Draw))
            {
                place = HashCode.Combine(item.Draw.Mesh, item.Draw.Mesh.Version, item.Draw.LocalToWorld, item.Draw.Layer, item.Draw.Material.HashValues());
                age = formerAges.GetValueOrDefault(place) + 1;
                ages[place] = age;
            }
            (age > Patience ? Still : Moving).Add(item);
            if (age > Patience)
                places += place;
        }
        var rests = newSetting == setting && Still.Count > 0;
        setting = newSetting;
        wanted = HashCode.Combine(setting, places, Still.Count);
        return rests;
    }

    /// <summary>Returns the buffers into which the still meshes have to be drawn again; null if the kept image is up to date.</summary>
    public CameraBuffers? Renew(int width, int height)
    {
        if (wanted == drawn && buffers != null)
            return null;
        drawn = wanted;
        if (buffers?.Width != width || buffers.Height != height)
        {
            buffers?.Dispose();
            buffers = new CameraBuffers(width, height);
        }
        return buffers;
    }

    /// <summary>Copies the kept image to <paramref name="target"/>. Whatever is drawn next is drawn over it.</summary>
    public void CopyTo(CameraBuffers target) => target.BeginFlats(buffers!);

    public void Dispose() => buffers?.Dispose();

    /// <summary>
    /// Returns whether a mesh usually looks the same from frame to frame. False for figures, swaying meshes and the images of cameras.
    /// </summary>
    private static bool CanRest(in MeshDraw draw) => draw.FirstBone < 0 && !SurfacePainter.Sways(draw.Material)
        && draw.Material.MainTexture is not TargetTexture;
}
