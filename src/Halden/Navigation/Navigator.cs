namespace Halden;

/// <summary>The walkable ground and the agents on it.</summary>
internal sealed class Navigator(World world)
{
    public World World => world;

    public void Run() { }
}
