using Halden;

namespace TarvFramework;

/// <summary>What the boxes of all HUDs have: pictures behind and in front of them.</summary>
public abstract class HUDContent(HUDImageSettings? images) : GUIBoxContent
{
    // On the canvas: made once, and destroyed with the box.
    private WorldObject?[] background = [], foreground = [];

    public override void Clear()
    {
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
