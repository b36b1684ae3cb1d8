using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>The content of a model file: a tree of nodes, their meshes, and the clips that move them.</summary>
public sealed class Model : EngineObject
{
    internal Model(string name, ModelNode[] nodes, MotionClip[] clips)
    {
        Name = name;
        Nodes = nodes;
        Clips = clips;
    }

    /// <summary>All nodes, with parents before their children.</summary>
    public ModelNode[] Nodes { get; }

    public MotionClip[] Clips { get; }

    /// <summary>Reads a ".glb" or ".gltf" file.</summary>
    public static Model FromFile(string path) => ModelReader.Read(path);

    /// <summary>
    /// Returns a copy with its own meshes and materials. Their arrays and textures are shared with the original:
    /// replace them instead of changing their elements or pixels.
    /// </summary>
    internal Model Copy()
    {
        var (meshes, materials) = (new Dictionary<Mesh, Mesh>(), new Dictionary<Material, Material>());
        var nodes = Array.ConvertAll(Nodes, node => node with
        {
            Meshes = Array.ConvertAll(node.Meshes, mesh => meshes.TryGetValue(mesh, out var known) ? known : meshes[mesh] = mesh.Copy()),
            Materials = Array.ConvertAll(node.Materials, material => materials.TryGetValue(material, out var known) ? known : materials[material] = new(material)),
        });
        return new(Name, nodes, Array.ConvertAll(Clips, static clip => new MotionClip(clip.Name, clip.Length, clip.Tracks)));
    }

    public MotionClip? Clip(string name) => Array.Find(Clips, clip => clip.Name == name);

    /// <summary>
    /// Creates an object for each node, with a renderer if the node has meshes. The objects form a tree below <paramref name="root"/>, and
    /// are returned in the order of <see cref="Nodes"/>.
    /// </summary>
    /// <param name="make">Has to create an object with the given name, as a child of the given parent.</param>
    public WorldObject[] Unfold(WorldObject root, Func<string, WorldObject, WorldObject> make)
    {
        var made = new WorldObject[Nodes.Length];
        for (var i = 0; i < Nodes.Length; i++)
        {
            var node = Nodes[i];
            made[i] = make(node.Name, node.Parent < 0 ? root : made[node.Parent]);
            made[i].Transform.SetLocalPlace(node.Position, node.Rotation, node.Scale);
        }
        for (var i = 0; i < Nodes.Length; i++)
            if (Nodes[i].Meshes.Length > 0)
                AddRenderer(Nodes[i], made[i], made);
        return made;
    }

    private static void AddRenderer(ModelNode node, WorldObject on, WorldObject[] made)
    {
        MeshRenderer renderer;
        if (node.Skin is { } skin)
        {
            var skinned = new SkinnedRenderer
            {
                Bones = Array.ConvertAll(skin.Joints, joint => made[joint].Transform),
                InverseBinds = skin.InverseBinds,
            };
            renderer = skinned;
        }
        else
            renderer = new MeshRenderer();
        renderer.Meshes = node.Meshes;
        renderer.SharedMaterials = node.Materials;
        on.AttachSilently(renderer);
    }
}

/// <param name="Parent">Index of the parent node; −1 if there is none.</param>
/// <param name="Skin">The bones that deform the meshes; null if the meshes are rigid.</param>
public sealed record ModelNode(
    string Name, int Parent, Vector3 Position, Quaternion Rotation, Vector3 Scale, Mesh[] Meshes, Material[] Materials, ModelSkin? Skin);

/// <param name="Joints">Indexes of the nodes that act as bones, in the order in which the mesh's vertices refer to them.</param>
public sealed record ModelSkin(int[] Joints, Matrix4x4[] InverseBinds);
