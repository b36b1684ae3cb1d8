using Halden;

namespace TarvFramework;

/// <summary>The content of a HUD's box, with pictures behind and in front of the box.</summary>
public abstract class HUDContent(HUDImageSettings? images) : GUIBoxContent
{
    // The pictures' objects on the canvas. They are created once, and destroyed with the box.
    private WorldObject?[] background = [], foreground = [];

    /// <summary>Calls <see cref="Listen"/> to subscribe or unsubscribe; null before the first layout.</summary>
    private Held? listening;
    private bool markUpdate;

    /// <summary>Requests a new layout in the next frame.</summary>
    public void Recalculate() => markUpdate = true;

    /// <summary>
    /// Subscribes <see cref="Recalculate"/> to the events that change the content, or unsubscribes it if <paramref name="begins"/> is
    /// false. Called at the first layout, and again when the box closes.
    /// </summary>
    protected virtual void Listen(bool begins) { }

    /// <summary>Unsubscribes from the events that change the content, until the next layout.</summary>
    protected void StopListening() => listening?.Set(false);

    /// <summary>Returns whether the content needs a new layout because of a change that raises no event. Called every frame.</summary>
    protected virtual bool HasChanged() => false;

    public override void Tick()
    {
        base.Tick();
        if (Box != null && (markUpdate || HasChanged()))
            (NewContent, markUpdate) = (true, false);
    }

    /// <summary>
    /// Prepares the content for a new layout in the box. The first call also subscribes to the events that change the content.
    /// </summary>
    protected void Begin(GUIBox box)
    {
        (Box, NewContent, markUpdate) = (box, false, false);
        (listening ??= new(Listen)).Set(true);
    }

    public override void Closed()
    {
        StopListening();
        base.Closed();
    }

    public override void Clear()
    {
        StopListening();
        base.Clear();
        background = foreground = [];
    }

    public override void ShowBefore() => images?.ShowBackground(Box!.windowRect);

    public override void ShowAfter() => images?.ShowForeground(Box!.windowRect);

    public override void CreateNewUI()
    {
        if (!Box!.uiComponent.IsAlive())
            return;
        CreateObjects(UpdatePanel());
        if (images != null && background.Length == 0)
            background = images.CreateBackground(Box);
        if (images != null && foreground.Length == 0)
            foreground = images.CreateForeground(Box);
        Box.uiComponent.UpdateColors();
    }

    /// <summary>Creates the objects that show the content on the canvas.</summary>
    protected abstract void CreateObjects(WorldObject panel);
}
