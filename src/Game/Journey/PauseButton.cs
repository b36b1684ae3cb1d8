using Halden;

/// <summary>Attached to the button that pauses a fight in the places of the journey, for players who only use the mouse.</summary>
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
