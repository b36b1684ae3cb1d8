using System.Collections.Generic;

namespace Halden;

public sealed partial class World
{
    /// <summary>New objects belong to it.</summary>
    public Scene ActiveScene { get; internal set; }

    /// <summary>Holds what outlives loads.</summary>
    internal Scene KeptScene { get; }

    internal List<Scene> LoadedScenes { get; } = [];
}
