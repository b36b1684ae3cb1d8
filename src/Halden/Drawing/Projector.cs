using System;
using System.Numerics;

namespace Halden;

/// <summary>A decal: projects the texture of its material onto the meshes in front of it, like a slide projector.</summary>
public sealed class Projector : ScenePart
{
    [Living][field: Stored] public Material? Material { get => field.Alive(); set; }

    /// <summary>Half the height and width of the projected image, in world units.</summary>
    [field: Stored] public float Size { get; set; } = 1;

    /// <summary>How far the image is projected, in world units.</summary>
    [field: Stored] public float Range { get; set; } = 5;

    /// <summary>Layers of the meshes that the image falls on.</summary>
    [field: Stored] public Layers Layers { get; set; } = Layers.All;

    internal void Draw(CameraView view)
    {
        if (!Material.IsAlive())
            return;
        var place = Maths.Compose(Transform.Position, Transform.Rotation, new(MathF.Max(0.001f, Size), MathF.Max(0.001f, Size), MathF.Max(0.001f, Range)));
        Matrix4x4.Invert(place, out var into);
        // In the projector's own space, z is 0 at the projector and 1 at the end of its range.
        var bounds = new Box(new(-1, -1, 0), new(1, 1, 1)).Moved(place);
        view.Projectors.Add(new(into, bounds, Material, Layers));
    }
}
