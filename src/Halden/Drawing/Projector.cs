using System;
using System.Numerics;

namespace Halden;

/// <summary>Throws the picture of its material along its z axis onto the meshes in its way, as a lantern slide does.</summary>
public sealed class Projector : ScenePart
{
    [Stored] private Material? material;
    [Stored] private float size = 1;
    [Stored] private float range = 5;
    [Stored] private Layers layers = Layers.All;

    public Material? Material { get => material; set => material = value; }

    /// <summary>Half the height of the picture.</summary>
    public float Size { get => size; set => size = value; }
    public float Range { get => range; set => range = value; }

    /// <summary>Only meshes on these layers catch the picture.</summary>
    public Layers Layers { get => layers; set => layers = value; }

    internal void Draw(CameraView view)
    {
        if (!material.IsAlive())
            return;
        var place = Maths.Compose(Transform.Position, Transform.Rotation, new(MathF.Max(0.001f, size), MathF.Max(0.001f, size), MathF.Max(0.001f, range)));
        Matrix4x4.Invert(place, out var into);
        var bounds = new Box(new(-1, -1, 0), new(1, 1, 1)).Moved(place);
        // z runs from 0 at the projector to 1 at the end of its range.
        view.Projectors.Add(new(into, bounds, material, layers));
    }
}
