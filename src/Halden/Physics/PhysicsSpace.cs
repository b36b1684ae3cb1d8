namespace Halden;

/// <summary>All colliders, bodies and contacts of a world.</summary>
internal sealed class PhysicsSpace(World world) : System.IDisposable
{
    public World World => world;

    public void Step(float seconds) { }

    public void Dispose() { }
}
