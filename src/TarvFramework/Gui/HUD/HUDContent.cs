using Halden;

namespace TarvFramework;

/// <summary>What the boxes of all HUDs have: pictures behind and in front of them, and new layouts when something has changed.</summary>
public abstract class HUDContent(HUDImageSettings? images) : GUIBoxContent
{
    // On the canvas: made once, and destroyed with the box.
    private WorldObject?[] background = [], foreground = [];

    private Held? listening;
    private bool markUpdate;

    /// <summary>Lays the box out anew in the next frame.</summary>
    public void Recalculate() => markUpdate = true;

    /// <summary>Lets <see cref="Recalculate"/> hear of changes, from the first layout until the box closes.</summary>
    protected virtual void Listen(bool begins) { }

    /// <summary>Asked in each frame, for what nobody tells.</summary>
    protected virtual bool HasChanged() => false;

    public override void Tick()
    {
        base.Tick();
        if (Box != null && (markUpdate || HasChanged()))
            (NewContent, markUpdate) = (true, false);
    }

    /// <summary>A new layout begins.</summary>
    protected void Begin(GUIBox box)
    {
        (Box, NewContent, markUpdate) = (box, false, false);
        (listening ??= new(Listen)).Set(true);
    }

    public override void Closed()
    {
        listening?.Set(false);
        base.Closed();
    }

    public override void Clear()
    {
        listening?.Set(false);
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

    /// <summary>Makes what the box shows on the canvas.</summary>
    protected abstract void CreateObjects(WorldObject panel);
}
