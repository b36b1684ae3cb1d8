namespace Halden;

/// <summary>Makes taps, strokes and drags of touches.</summary>
internal sealed class GestureTracker(World world)
{
    public World World => world;

    public void Run() { }
}
