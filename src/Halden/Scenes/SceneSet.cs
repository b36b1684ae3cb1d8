using System.Collections.Generic;

namespace Halden;

/// <summary>The loaded scenes of a world and the loads that wait for the next frame.</summary>
internal sealed class SceneSet(World world)
{
    public World World => world;

    public void RunPending() { }
}
