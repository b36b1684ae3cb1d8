using System;
using System.Collections.Generic;
using System.Numerics;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>A shadow map of the ground in front of a camera: stores how far the sun's light gets before it hits something.</summary>
internal sealed class ShadowMap : IDisposable
{
    /// <summary>Half the width of the ground that the map covers, in metres.</summary>
    private const float Room = 16;

    /// <summary>
    /// A thing casts a shadow only if it is at most this far from the middle of the covered ground, measured along the sunlight, in metres.
    /// </summary>
    private const float Depth = 60;

    /// <summary>
    /// The map follows the camera in steps of this length, in metres. Between two steps, things that stand still needn't be drawn again.
    /// </summary>
    private const float Stride = 2;

    /// <summary>The matrix from clip space to texture coordinates and depths from 0 to 1.</summary>
    private static readonly Matrix4x4 ToTexture = new(0.5f, 0, 0, 0, 0, 0.5f, 0, 0, 0, 0, 0.5f, 0, 0.5f, 0.5f, 0.5f, 1);

    /// <summary>The layer with things that stand still. The other layers are drawn over it.</summary>
    private readonly ShadowLayer still = new();

    /// <summary>
    /// The layer with things that sway in the wind. It is usually drawn only in every second frame,
    /// because nobody notices the difference in shadows.
    /// </summary>
    private readonly ShadowLayer swaying = new(longestRest: 2);

    /// <summary>
    /// The layer with things that move, for example people. It is drawn over the layers with things that stand still or sway.
    /// </summary>
    private readonly ShadowLayer moving = new(longestRest: 1);

    private readonly Shading whole = new("shadow.vert", "shadow.frag"), fading = new("shadow.vert", "shadow.frag", "#define FADING");

    /// <summary>Hashes of all things that cast a shadow in this frame. Each hash is made from a thing and its position.</summary>
    private HashSet<int> places = [];

    /// <summary>
    /// The same hashes as in <see cref="places"/>, but for the last frame. A thing whose hash is missing here is new or has moved.
    /// </summary>
    private HashSet<int> formerPlaces = [];

    private bool isSoft;

    /// <summary>The depth texture; 0 if shadows are switched off, or if the sun casts none.</summary>
    public uint Texture { get; private set; }

    public int Size { get; private set; }

    /// <summary>The matrix that turns a point of the world into its position and depth in the map, each from 0 to 1.</summary>
    public Matrix4x4 FromWorld { get; private set; } = Matrix4x4.Identity;

    /// <summary>The point around which shadows are shown, as a position in the shadow map. It follows the camera smoothly.</summary>
    public Vector3 Middle { get; private set; }

    public void Draw(List<SceneItem> items, CameraView view, in LightDraw sun, Quality quality, float time)
    {
        Texture = 0;
        (Size, isSoft) = (quality.ShadowSize, quality.SoftShadows);
        if (Size == 0 || !sun.CastsShadow)
            return;
        var toClip = Place(view, sun.Direction);
        FromWorld = toClip * ToTexture;
        Middle = Vector3.Transform(FindMiddle(view), FromWorld) with { Z = 0.5f };
        Sort(items, toClip);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.ColorMask(false, false, false, false);
        var map = still;
        Draw(still, null, toClip, time);
        foreach (var layer in (ReadOnlySpan<ShadowLayer>)[swaying, moving])
            if (layer.Casters.Count > 0)
            {
                Draw(layer, map, toClip, time);
                map = layer;
            }
        Rlgl.ColorMask(true, true, true, true);
        Texture = map.Depth;
        RenderPass.BeginWindow();
    }

    public void Dispose()
    {
        foreach (var part in (IDisposable[])[whole, fading, still, swaying, moving])
            part.Dispose();
    }

    /// <summary>
    /// Sorts the objects that cast shadows into three layers: those that stand still, those that sway in the wind, and those that move.
    /// </summary>
    private void Sort(List<SceneItem> items, in Matrix4x4 toClip)
    {
        (places, formerPlaces) = (formerPlaces, places);
        places.Clear();
        foreach (var layer in (ReadOnlySpan<ShadowLayer>)[still, swaying, moving])
            layer.Empty();
        foreach (var item in items)
        {
            var (draw, material) = (item.Draw, item.Draw.Material);
            var darkness = FindDarkness(material);
            if (!draw.CastsShadow || darkness == 0 || !ReachesMap(draw, toClip))
                continue;
            var place = HashCode.Combine(item.Caster.Mesh, item.Caster.Mesh.Version, draw.LocalToWorld, darkness);
            places.Add(place);
            var layer = draw.FirstBone >= 0 || !formerPlaces.Contains(place) ? moving
                : SurfacePainter.Sways(material) ? swaying : still;
            layer.Add(item, place);
        }
    }

    /// <summary>
    /// Returns how dark the shadow of a transparent object is, from 0 to 1. A shadow with sharp edges is never half dark. It stays until the
    /// object is nearly invisible.
    /// </summary>
    private float FindDarkness(Material material)
    {
        const float visible = 0.1f;
        var opacity = material.MainColor.A;
        return isSoft ? Math.Min(1, opacity) : opacity < visible ? 0 : 1;
    }

    /// <summary>
    /// Returns whether a mesh can cast a shadow into the map. Always true for figures, since their bones change their bounds.
    /// </summary>
    private static bool ReachesMap(in MeshDraw draw, in Matrix4x4 toClip) =>
        draw.FirstBone >= 0 || draw.Mesh.Bounds.Moved(draw.LocalToWorld * toClip).Overlaps(new(-Vector3.One, Vector3.One));

    private void Draw(ShadowLayer layer, ShadowLayer? below, in Matrix4x4 toClip, float time)
    {
        if (!layer.Begin(below, toClip, Size))
            return;
        // Culls the sides of meshes that face the sun, so that they can't cast shadows on
        // themselves. Raylib counts these sides as the back.
        var culling = Culling.Begin(Culling.Back);
        Shading? shading = null;
        foreach (var item in layer.Casters)
        {
            var darkness = FindDarkness(item.Draw.Material);
            if (shading != (shading = darkness < 1 ? fading : whole))
                shading.Use();
            if (darkness < 1)
                shading.Set("darkness", darkness);
            shading.Set("toClip", item.Draw.LocalToWorld * toClip);
            shading.Set("gap", item.Draw.Material.GetFloat("_ShadowGap") / Depth);
            SurfacePainter.SetWind(shading, item.Draw, time);
            culling.Follow(item);
            item.Caster.Draw();
        }
    }

    /// <summary>Returns the middle of the area that the shadow map covers: a point ahead of the camera, and always a little below it.</summary>
    private static Vector3 FindMiddle(CameraView view)
    {
        var ahead = view.Position + view.Forward * Room * 0.75f;
        return ahead with { Y = Math.Min(ahead.Y, view.Position.Y - 1.5f) };
    }

    /// <summary>
    /// Returns the matrix from the world into the map's clip space. The map moves only by whole texels, or shadow edges would flicker.
    /// </summary>
    private static Matrix4x4 Place(CameraView view, Vector3 direction)
    {
        var rotation = Maths.LookRotation(direction, Vector3.UnitY);
        var inLight = Vector3.Round(Vector3.Transform(FindMiddle(view), Quaternion.Inverse(rotation)) / Stride) * Stride;
        Matrix4x4.Invert(Maths.Compose(Vector3.Transform(inLight, rotation), rotation, Vector3.One), out var toLight);
        return toLight * Matrix4x4.CreateScale(1 / Room, 1 / Room, 1 / Depth);
    }
}
