using System.Collections.Generic;

namespace Halden;

public sealed partial class World
{
    /// <summary>The scene that new objects are added to.</summary>
    public Scene ActiveScene { get; internal set; }

    /// <summary>The scene of the objects that stay when another scene is loaded.</summary>
    internal Scene KeptScene { get; }

    internal List<Scene> LoadedScenes { get; } = [];
}
