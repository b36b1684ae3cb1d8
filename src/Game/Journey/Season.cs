using System;
using System.Collections.Generic;
using Halden;

/// <summary>A season of the journey as the places show it. All pieces are made for spring: here stands what differs.</summary>
public sealed class Season : DataAsset
{
    /// <summary>Sky, light and what falls, in the town, out of town, and when the lanterns burn.</summary>
    public WorldObject? evening, dusk, night;

    public Dye[] dyes = [];

    /// <summary>What lies on the pieces, by their names.</summary>
    public WorldObject? snow;

    public Bare[] bare = [];

    private readonly Dictionary<Mesh, Mesh> dyed = [];

    /// <summary>Changes how a piece of a place looks. It doesn't stop anybody who wasn't stopped before.</summary>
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
        // The piece below the snow throws the same shadow already.
        if (snow.IsAlive() && snow.Child(piece.Name) is { } cover)
            World.Current.Copy(cover, piece).Get<MeshRenderer>().Alive()?.CastsShadow = false;
    }

    /// <summary>Shows a bare tree instead: both have a fine mesh and then a coarse one for the distance.</summary>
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

    /// <summary>They stay for the next place.</summary>
    private Mesh Colored(Mesh mesh, Dye dye) => dyed.TryGetValue(mesh, out var known) ? known : dyed[mesh] = dye.On(mesh);
}

/// <summary>Other colours for one kind of piece.</summary>
[Stored]
public sealed class Dye
{
    private const uint Ink = 0xff000000;

    public string piece = "";

    /// <summary>Each colour in spring, and at the same place what becomes of it.</summary>
    public Color[] from = [], to = [];

    internal Mesh On(Mesh mesh)
    {
        var changes = new Dictionary<uint, uint>();
        for (var i = 0; i < from.Length; i++)
            changes[from[i].ToRgba() & ~Ink] = to[i].ToRgba() & ~Ink;
        return new()
        {
            Name = mesh.Name, Positions = mesh.Positions, Normals = mesh.Normals, Indices = mesh.Indices, Bounds = mesh.Bounds,
            Colors = Array.ConvertAll(mesh.Colors, color => changes.TryGetValue(color & ~Ink, out var other) ? other | color & Ink : color),
        };
    }
}

/// <summary>A tree without leaves, in the place of one that has lost them.</summary>
[Stored]
public sealed class Bare
{
    public string piece = "";
    public WorldObject? tree;
}
