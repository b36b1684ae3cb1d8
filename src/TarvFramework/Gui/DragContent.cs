using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Shows the dragged item or ability in a box at the pointer.</summary>
public class DragContent(DragInfo info) : GUIBoxContent
{
    private ChoiceContent content = new();

    public DragInfo Info => info;

    public override void Init(GUIBox box)
    {
        if (!NewContent)
            return;
        Box = box;
        Lay(BeginLayout(box), isSecondPass: false);
        NewContent = false;
    }

    /// <param name="isSecondPass">Whether the width of the scroll bar has already been subtracted from <paramref name="width"/>.</param>
    private void Lay(float width, bool isSecondPass)
    {
        var (box, padding) = (Box!, Box!.boxPadding);
        content = Tarv.MenuSettings.dragContentLayout.GetChoiceContent(info.Shortcut, info.User) ?? new();
        content.isButton = false;
        content.iconSize ??= box.IconSize;
        content.InitContent(box, new(0, 0, width, box.bounds.Height - padding.Y - padding.W), box.settings.buttonSettings, true);
        var height = content.buttonBounds.Height;
        var scrollBar = SetContentHeight(width, height);
        if (scrollBar > 0 && !isSecondPass)
        {
            Lay(width - scrollBar, isSecondPass: true);
            return;
        }
        AdjustVerticalContentPosition(contentBounds.Height - height);
        box.ContentUpdated();
    }

    public override void ShowWindow()
    {
        BeginContent();
        Gui.BeginGroup(content.buttonBounds);
        content.ShowContent(Box!);
        Gui.EndGroup();
        EndContent();
    }

    public override void CreateNewUI()
    {
        if (Box!.uiComponent.IsAlive())
            content.CreateObject("", Box, 0, null, Box.Skins.button, UpdatePanel(), static _ => { }).Name = "Drag Content";
    }

    /// <summary>Does nothing, since the box has no controller to notify.</summary>
    public override void Closed() { }

    public override bool CheckDrop(DragInfo drag, Vector2 position) => false;
}
