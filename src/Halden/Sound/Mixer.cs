namespace Halden;

/// <summary>Mixes all sources of a world; it runs on with or without a device.</summary>
public sealed class Mixer(World world) : System.IDisposable
{
    internal World World => world;

    internal void Run() { }

    public void Dispose() { }
}
