using System;
using System.Collections.Generic;
using Halden;

/// <summary>
/// How the places of the journey look in one season. All objects are made for spring, so this contains only the differences.
/// </summary>
public sealed class Season : DataAsset
{
    /// <summary>
    /// Templates with the sky, the light and the weather: for the evening in town, for dusk outside the town, and for the night.
    /// </summary>
    public WorldObject? evening, dusk, night;

    public Dye[] dyes = [];

    /// <summary>
    /// A template with the snow that lies on the objects. Each child is the snow for one object, and has that object's name.
    /// </summary>
    public WorldObject? snow;

    public Bare[] bare = [];

    /// <summary>The sounds of everybody's steps; empty if they sound as usual.</summary>
    public SoundClip?[] steps = [];

    private readonly Dictionary<Mesh, Mesh> dyed = [];

    /// <summary>
    /// Changes how an object looks in this season. Its colliders stay the same, so people can walk where they could before.
    /// </summary>
    public void Dress(WorldObject piece)
    {
        var renderers = piece.AllInChildren<MeshRenderer>(inactive: true);
        if (Array.Find(bare, other => other.piece == piece.Name && other.tree.IsAlive()) is { } leafless)
        {
            Replace(renderers, leafless.tree!.AllInChildren<MeshRenderer>(inactive: true));
            return;
        }
        foreach (var dye in dyes)
            if (dye.piece == piece.Name)
                Colour(renderers, dye);
        // The snow needs no shadow of its own, since the object below it already casts the same one.
        if (snow.IsAlive() && snow.Child(piece.Name) is { } cover)
            World.Current.Copy(cover, piece).Get<MeshRenderer>().Alive()?.CastsShadow = false;
    }

    /// <summary>
    /// Replaces a tree's meshes with those of a bare tree. In both lists, the detailed mesh comes first,
    /// and a coarse one for greater distances follows.
    /// </summary>
    private static void Replace(List<MeshRenderer> renderers, List<MeshRenderer> trees)
    {
        for (var i = 0; i < renderers.Count && i < trees.Count; i++)
        {
            renderers[i].Meshes = trees[i].Meshes;
            renderers[i].SharedMaterials = trees[i].SharedMaterials;
        }
    }

    private void Colour(List<MeshRenderer> renderers, Dye dye)
    {
        foreach (var renderer in renderers)
            renderer.Meshes = Array.ConvertAll(renderer.Meshes, mesh => mesh.IsAlive() ? Colored(mesh, dye) : null);
    }

    /// <summary>
    /// Returns a copy of the mesh in the colours of this season. Keeps the copy, so that each mesh is coloured only once.
    /// </summary>
    private Mesh Colored(Mesh mesh, Dye dye) => dyed.TryGetValue(mesh, out var known) ? known : dyed[mesh] = dye.On(mesh);
}

/// <summary>Other colours for all objects with a certain name.</summary>
[Stored]
public sealed class Dye
{
    /// <summary>
    /// The bits of a vertex's colour that hold the width of the outline at this vertex, not a
    /// colour. They don't change when the mesh is dyed.
    /// </summary>
    private const uint OutlineBits = 0xff000000;

    /// <summary>The name of the objects whose colours are replaced.</summary>
    public string piece = "";

    /// <summary>The colours to replace (<c>from</c>), and the new colours in the same order (<c>to</c>).</summary>
    public Color[] from = [], to = [];

    internal Mesh On(Mesh mesh)
    {
        var changes = new Dictionary<uint, uint>();
        for (var i = 0; i < from.Length; i++)
            changes[from[i].ToRgba() & ~OutlineBits] = to[i].ToRgba() & ~OutlineBits;
        return new()
        {
            Name = mesh.Name, Positions = mesh.Positions, Normals = mesh.Normals, Indices = mesh.Indices, Bounds = mesh.Bounds,
            Colors = Array.ConvertAll(mesh.Colors, color => changes.TryGetValue(color & ~OutlineBits, out var other) ? other | color & OutlineBits : color),
        };
    }
}

/// <summary>A tree without leaves, which replaces all trees with a certain name.</summary>
[Stored]
public sealed class Bare
{
    /// <summary>The name of the trees that are replaced.</summary>
    public string piece = "";
    public WorldObject? tree;
}
