namespace Halden;

/// <summary>Moves clips, state machines, limb goals and timelines on.</summary>
internal sealed class AnimationStage(World world)
{
    public World World => world;

    public void Run() { }
}
