/*
 * Builds one choice from the dragged shortcut and its user in Lay, which sets the content that
 * ShowWindow and CreateObjects then use.
 */
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Shows the dragged item or ability in a box at the pointer.</summary>
public class DragContent(DragInfo info) : GUIBoxContent
{
    private ChoiceContent content = new();

    public DragInfo Info => info;

    protected override float Lay(float width)
    {
        var (box, padding) = (Box!, Box!.boxPadding);
        // Falls back to an empty choice when the layout returns null, so the steps below still
        // have an object to set up.
        content = Tarv.MenuSettings.dragContentLayout.GetChoiceContent(info.Shortcut, info.User) ?? new();
        content.isButton = false;
        content.iconSize ??= box.IconSize;
        // The height left is that of the box less padding.Y and padding.W: 100 with paddings of 10
        // and 15 leaves 75.
        content.InitContent(box, new(0, 0, width, box.bounds.Height - padding.Y - padding.W), box.settings.buttonSettings, true);
        return content.buttonBounds.Height;
    }

    public override void ShowWindow()
    {
        BeginContent();
        Gui.BeginGroup(content.buttonBounds);
        content.ShowContent(Box!);
        Gui.EndGroup();
        EndContent();
    }

    protected override void CreateObjects(WorldObject panel) =>
        content.CreateObject("", Box!, 0, null, Box!.Skins.button, panel, static _ => { }).Name = "Drag Content";

    /// <summary>Does nothing, since the box has no controller to notify.</summary>
    public override void Closed() { }

    /// <summary>
    /// Refuses each drop, so this box never takes the item it displays.
    /// </summary>
    public override bool CheckDrop(DragInfo drag, Vector2 position) => false;
}
