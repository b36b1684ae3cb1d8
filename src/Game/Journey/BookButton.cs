using Content;
using Halden;
using TarvFramework;

/// <summary>Attached to the button for the travel journal: shows it only while the journal can be opened.</summary>
public class BookButton : Script
{
    private static MenuScreen Book => Tarv.MenuScreens.Get((int)MenuScreenID.Book);

    private static bool CanOpen => Journey.IsPlayerFree && Book.CheckRequirements();

    private CanvasBranch? branch;

    protected override void WhenCreated() => branch = WorldObject.GetOrAdd<CanvasBranch>();

    protected override void EveryFrame()
    {
        if (!branch.IsAlive())
            return;
        branch.Interactable = CanOpen;
        branch.Opacity = branch.Interactable ? 1 : 0;
    }

    public void Open()
    {
        if (!CanOpen)
            return;
        Book.Combatant = Tarv.Game.ActiveGroup.Leader;
        Book.Show();
    }
}
