using Halden;

/// <summary>
/// Gives keys and gamepad to a panel as long as it is open, and takes them from what lies behind it. Under an
/// event system that doesn't navigate, as in a fight, they are free again afterwards: there they move the swordsman.
/// </summary>
public class KeyFocus : Script
{
    /// <summary>Selected when the panel opens; the next one where one isn't there.</summary>
    public WorldObject[] first = [];

    /// <summary>Takes no input meanwhile.</summary>
    public CanvasBranch? behind;

    private WorldObject? before;
    private bool hasKeys;

    protected override void WhenEnabled() => before = EventSystem.Current.Selected;

    // Not before the panel's buttons are there too. And a click beside them takes the choice away, to which no key finds back.
    protected override void EveryFrame()
    {
        if (!hasKeys || first.Length > 0 && EventSystem.Current.Selected == null && World.Current.FindAll<KeyFocus>()[^1] == this)
            Take();
    }

    protected override void WhenDisabled()
    {
        hasKeys = false;
        if (behind.IsAlive())
            behind.Interactable = true;
        if (World.Current.FindAll<KeyFocus>() is [.., var other])
        {
            other.hasKeys = false;
            return;
        }
        var events = EventSystem.Current;
        events.Navigates = events.FirstSelected != null;
        events.Selected = events.Navigates && before is { ActiveInHierarchy: true } ? before : events.FirstSelected;
    }

    private void Take()
    {
        hasKeys = true;
        if (behind.IsAlive())
            behind.Interactable = false;
        EventSystem.Current.Navigates = true;
        foreach (var button in first)
            if (button is { ActiveInHierarchy: true })
            {
                EventSystem.Current.Selected = button;
                return;
            }
    }
}
