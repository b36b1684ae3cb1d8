using Halden;

/// <summary>Attached to a panel: while the panel is open, keys and gamepad control only the panel, and nothing behind it.</summary>
public class KeyFocus : Script
{
    /// <summary>Buttons of the panel. The first active one is selected when the panel opens, and again whenever nothing is selected.</summary>
    public WorldObject[] first = [];

    /// <summary>The part of the canvas behind the panel. It takes no input while the panel is open.</summary>
    public CanvasBranch? behind;

    private WorldObject? before;
    private bool hasKeys;

    protected override void WhenEnabled() => before = EventSystem.Current.Selected;

    // Selects a button again if nothing is selected. A click beside the buttons deselects them, and the keys would stop working.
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
