namespace Halden;

/// <summary>What is held, pressed and typed, the same for all readers of a frame.</summary>
internal sealed class InputState(World world)
{
    public World World => world;

    public void BeginFrame() { }

    public void EndFrame() { }
}
