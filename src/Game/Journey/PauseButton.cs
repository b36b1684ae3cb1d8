using Halden;

/// <summary>On the button that puts a fight aside in places where one walks; whoever has only the mouse needs it.</summary>
public class PauseButton : Script
{
    private CanvasBranch? branch;

    protected override void WhenCreated() => branch = WorldObject.GetOrAdd<CanvasBranch>();

    protected override void EveryFrame()
    {
        if (branch.IsAlive())
            (branch.Interactable, branch.Opacity) = FightPause.CanOpen ? (true, 1) : (false, 0);
    }

    public void Open() => FightPause.Open();
}
