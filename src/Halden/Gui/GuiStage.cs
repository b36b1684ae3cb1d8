namespace Halden;

/// <summary>Runs the passes of the immediate-mode GUI.</summary>
internal sealed class GuiStage(World world)
{
    public World World => world;

    public void Run() { }
}
