using Halden;

/// <summary>
/// Attached to a panel: lets keys and gamepad control the panel while it is open, and nothing behind it. In scenes where they usually
/// select no buttons, such as fights, the keys move the swordsman again afterwards.
/// </summary>
public class KeyFocus : Script
{
    /// <summary>The objects to select when the panel opens. The first one that is active is selected.</summary>
    public WorldObject[] first = [];

    /// <summary>A part of the canvas that takes no input while the panel is open.</summary>
    public CanvasBranch? behind;

    private WorldObject? before;
    private bool hasKeys;

    protected override void WhenEnabled() => before = EventSystem.Current.Selected;

    // Waits until the panel's buttons are active. A click beside the buttons deselects everything, so one is then selected
    // again. Otherwise the keys couldn't select anything any more.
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
