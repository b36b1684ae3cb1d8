using System.Collections.Generic;

namespace Halden;

/// <summary>A loaded scene: its name and its root objects.</summary>
public sealed class Scene
{
    internal Scene(string name) => Name = name;

    /// <summary>The name of the scene's file, without its extension.</summary>
    public string Name { get; }

    /// <summary>Whether another scene is taking this one's place. Some of its objects may already be destroyed.</summary>
    public bool IsEnding { get; internal set; }

    internal List<Transform> Roots { get; } = [];

    public IReadOnlyList<Transform> RootObjects => Roots;
}

public enum LoadSceneMode
{
    /// <summary>The new scene replaces all others.</summary>
    Single = 0,

    /// <summary>The new scene is added to those that are already loaded.</summary>
    Additive = 1,
}
