using Content;
using Halden;
using TarvFramework;

/// <summary>On the button that puts a fight aside in places where one walks; whoever has only the mouse needs it.</summary>
public class PauseButton : Script
{
    private static MenuScreen Pause => Tarv.MenuScreens.Get((int)MenuScreenID.Pause);

    private static bool CanOpen => Tarv.Initialized && Pause.Status == MenuStatus.Closed && Pause.CheckRequirements();

    private CanvasBranch? branch;

    protected override void WhenCreated() => branch = WorldObject.GetOrAdd<CanvasBranch>();

    protected override void EveryFrame()
    {
        if (branch.IsAlive())
            (branch.Interactable, branch.Opacity) = CanOpen ? (true, 1) : (false, 0);
    }

    public void Open()
    {
        if (CanOpen)
            Pause.Show();
    }
}
