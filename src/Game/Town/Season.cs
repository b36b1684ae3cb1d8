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
        var isBare = false;
        foreach (var tree in bare)
            if (tree.piece == piece.Name && tree.tree.IsAlive())
            {
                foreach (var leafy in piece.AllInChildren<MeshRenderer>())
                    leafy.Visible = false;
                World.Current.Copy(tree.tree, piece);
                isBare = true;
            }
        if (isBare)
            return;
        foreach (var dye in dyes)
            if (dye.piece == piece.Name)
                foreach (var renderer in piece.AllInChildren<MeshRenderer>())
                    renderer.Meshes = Array.ConvertAll(renderer.Meshes, mesh => mesh.IsAlive() ? Colored(mesh, dye) : null);
        if (snow.IsAlive() && snow.Child(piece.Name) is { } cover)
            World.Current.Copy(cover, piece);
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
