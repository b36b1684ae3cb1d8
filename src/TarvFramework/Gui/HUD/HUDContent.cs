using Halden;

namespace TarvFramework;

/// <summary>The content of a HUD's box, with pictures behind and in front of the box.</summary>
public abstract class HUDContent(HUDImageSettings? images) : GUIBoxContent
{
    // The pictures' objects on the canvas. They are created once, and destroyed with the box.
    private WorldObject?[] background = [], foreground = [];

    /// <summary>Calls <see cref="Listen"/> to subscribe or unsubscribe; null before the first layout.</summary>
    private Held? listening;

    /// <summary>
    /// Subscribes <see cref="GUIBoxContent.Recalculate"/> to the events that change the content, or unsubscribes it if
    /// <paramref name="begins"/> is false. Called at the first layout, and again when the box closes.
    /// </summary>
    protected virtual void Listen(bool begins) { }

    /// <summary>Unsubscribes from the events that change the content, until the next layout.</summary>
    protected void StopListening() => listening?.Set(false);

    public override void Init(GUIBox box)
    {
        if (NewContent)
            (listening ??= new(Listen)).Set(true);
        base.Init(box);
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

    public override void ShowBefore()
    {
        images?.ShowBackground(Box!.windowRect);
        base.ShowBefore();
    }

    public override void ShowAfter()
    {
        images?.ShowForeground(Box!.windowRect);
        base.ShowAfter();
    }

    public override void CreateNewUI()
    {
        if (!Box!.uiComponent.IsAlive())
            return;
        base.CreateNewUI();
        if (images != null && background.Length == 0)
            background = images.CreateBackground(Box);
        if (images != null && foreground.Length == 0)
            foreground = images.CreateForeground(Box);
        Box.uiComponent.UpdateColors();
    }
}
