using System;
using Halden;

namespace TarvFramework;

/// <summary>Keeps texts, pictures and instances of templates that boxes have thrown away, and hands them out again.</summary>
public class NewUIPool
{
    /// <summary>The parent of what waits; it lies outside every canvas.</summary>
    public WorldObject PoolObject => throw new NotImplementedException();

    // Adding none does nothing; taking out gives the one that waits longest, or none.

    public void AddTextLabel(CanvasText? element) => throw new NotImplementedException();

    public void AddImageLabel(CanvasImage? element) => throw new NotImplementedException();

    public void AddPrefab(UIPoolComponent? instance) => throw new NotImplementedException();

    public CanvasText? GetTextLabel() => throw new NotImplementedException();

    public CanvasImage? GetImageLabel() => throw new NotImplementedException();

    public UIPoolComponent? GetPrefab(WorldObject template) => throw new NotImplementedException();
}

/// <summary>Remembers the template of an instance, by which the pool finds it.</summary>
public class UIPoolComponent : Script
{
    public WorldObject? Prefab { get; set; }
}
