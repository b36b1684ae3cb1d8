namespace Halden;

/// <summary>All canvases of a world: who is under the pointer, and what is drawn.</summary>
internal sealed class CanvasStage(World world)
{
    public void RunPointer() { }

    public void Draw() => world.Text.Flush();
}
