using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>
/// Attached to an object: draws one or more meshes there. If code adds this component, it also has to set a
/// mesh, for example one from <see cref="Shapes"/>.
/// </summary>
public class MeshRenderer : Renderer
{
    /// <summary>The meshes, one for each material.</summary>
    [field: Stored]
    public Mesh?[] Meshes
    {
        get;
        set
        {
            field = value ?? [];
            if (Live && WorldObject.Get<MeshCollider>() is { Live: true, Mesh: null } collider)
                collider.Reshape();
        }
    } = [];

    public Mesh? Mesh
    {
        get => Meshes.Length == 0 ? null : Meshes[0];
        set => Meshes = [value];
    }

    [field: Stored] public bool CastsShadow { get; set; } = true;

    public override Box Bounds
    {
        get
        {
            Box? all = null;
            foreach (var mesh in Meshes)
                if (mesh.IsAlive())
                    all = all?.Include(mesh.Bounds) ?? mesh.Bounds;
            return all?.Moved(Transform.LocalToWorld) ?? new Box(Transform.Position, Transform.Position);
        }
    }

    internal override bool CastsShadows => CastsShadow;

    internal override void Draw(CameraView view, bool seen)
    {
        for (var i = 0; i < Meshes.Length; i++)
            if (Meshes[i] is { IsDestroyed: false } mesh)
            {
                var draw = new MeshDraw(mesh, MaterialFor(i), Transform.LocalToWorld, -1, 0, WorldObject.Layer, CastsShadow, seen);
                view.Meshes.Add(mesh.BoneCount == 0 ? draw : AtRest(draw, view.Bones));
            }
    }

    /// <summary>Returns how to draw a skinned mesh that has no skeleton: all its bones are placed where the object is.</summary>
    private static MeshDraw AtRest(MeshDraw draw, List<Matrix4x4> bones)
    {
        var first = bones.Count;
        for (var i = 0; i < draw.Mesh.BoneCount; i++)
            bones.Add(draw.LocalToWorld);
        return draw with { LocalToWorld = Matrix4x4.Identity, FirstBone = first, BoneCount = bones.Count - first };
    }
}
