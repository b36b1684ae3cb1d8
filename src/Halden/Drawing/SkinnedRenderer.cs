using System;
using System.Numerics;

namespace Halden;

/// <summary>Draws skinned meshes, which are moved by bones.</summary>
public sealed class SkinnedRenderer : MeshRenderer
{
    private int firstBone, boneCount, bonesFrame = -1;

    /// <summary>The bones, in the order in which the meshes number them.</summary>
    [field: Stored] public Transform?[] Bones { get; set => field = value ?? []; } = [];

    /// <summary>The matrices from the mesh's space to each bone's own space in the rest pose, one for each bone.</summary>
    [field: Stored] public Matrix4x4[] InverseBinds { get; set => field = value ?? []; } = [];

    /// <summary>The space around all bones, enlarged so that it also contains the surface of the meshes.</summary>
    public override Box Bounds
    {
        get
        {
            var reach = 0f;
            foreach (var mesh in Meshes)
                if (mesh.IsAlive())
                    reach = MathF.Max(reach, mesh.ReachFromBones(InverseBinds));
            Box? all = null;
            foreach (var bone in Bones)
                if (bone.IsAlive())
                    all = all?.Include(bone.Position) ?? new Box(bone.Position, bone.Position);
            if (all is not { } box)
                return base.Bounds;
            var scale = Vector3.Abs(Transform.WorldScale);
            var room = new Vector3(reach * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
            return new Box(box.Min - room, box.Max + room);
        }
    }

    internal override void Draw(CameraView view, bool seen)
    {
        var frame = World.Frame;
        if (bonesFrame != frame)
        {
            bonesFrame = frame;
            firstBone = view.Bones.Count;
            boneCount = Bones.Length;
            foreach (var mesh in Meshes)
                if (mesh.IsAlive())
                    boneCount = Math.Max(boneCount, mesh.BoneCount);
            // Vertices of a missing bone stay in their rest pose.
            for (var i = 0; i < boneCount; i++)
                view.Bones.Add(i < Bones.Length && i < InverseBinds.Length && Bones[i] is { IsDestroyed: false } bone
                    ? InverseBinds[i] * bone.LocalToWorld : Transform.LocalToWorld);
        }
        for (var i = 0; i < Meshes.Length; i++)
            if (Meshes[i] is { IsDestroyed: false } mesh)
                view.Meshes.Add(new(mesh, MaterialFor(i), Matrix4x4.Identity, firstBone, boneCount, WorldObject.Layer, CastsShadow, seen));
    }
}
