using System.Numerics;
using Halden;

namespace TarvFramework;

// This part of the class manages the content's objects on the canvas, which are created or updated after each
// layout. The immediate-mode GUI doesn't need them.
public abstract partial class GUIBoxContent
{
    private WorldObject? panel, scrollPanel, scrollBar, tabPanel, portraitPanel;
    private CanvasScroll? scrollArea;

    protected static bool IsOnCanvas => Tarv.GUI.IsNewUI;

    private GUIBoxComponent Component => Box!.uiComponent!;

    private float CanvasScrollBarWidth => Box!.Skins.scrollbarPrefab.Alive()?.Get<RectLayout>().Alive()?.Size.X ?? 0;

    private void ClearObjects()
    {
        foreach (var made in new[] { portraitPanel, panel, scrollPanel, scrollBar, tabPanel, choiceIcon.Alive()?.WorldObject })
            if (made.IsAlive())
                HaldenWrapper.Destroy(made);
        // The destroyed objects still exist until the end of the frame. If the content opens again before that, it must not reuse them.
        portraitPanel = null;
        panel = null;
        scrollPanel = null;
        scrollBar = null;
        tabPanel = null;
        scrollArea = null;
        choiceIcon = null;
        tabRow = null;
    }

    /// <summary>Creates the objects that show the content on the canvas. Called each time the content has been laid out again.</summary>
    public virtual void CreateNewUI()
    {
        if (!Box!.uiComponent.IsAlive())
            return;
        CreateObjects(UpdatePanel());
        CreateTabs();
        UpdateChoiceIcon();
        CreatePortraitObject();
    }

    protected virtual void CreateObjects(WorldObject panel) { }

    /// <summary>Creates or updates the panel that contains the content's objects.</summary>
    private WorldObject UpdatePanel()
    {
        var (skins, parent) = (Box!.Skins, TransformHelper.GetChildObject(Box.Skins.contentBoxChild, Component.ContentBox)!);
        if (Box.settings.heightAdjustment == BoxHeightAdjustment.Scroll)
        {
            var view = new Rect(contentBounds.X, contentBounds.Y, scrollRect.Width, contentBounds.Height);
            scrollPanel = Panel(scrollPanel, "Content Scroll", skins.contentMask, view, parent);
            scrollArea = scrollPanel.Get<CanvasScroll>().Alive() ?? UIHelper.AddScrollRect(scrollPanel, Box.ScrollSpeed, vertical: true);
            scrollArea.DragScrolls = scrollArea.WheelScrolls = !skins.limitToScrollbar;
            if (scrollBar.IsAlive())
                UIHelper.UpdateScrollBar(scrollBar, scrollArea, Box.settings.scrollPadding);
            else
                scrollBar = UIHelper.AddScrollBar(scrollArea, Box.settings.scrollPadding, skins.scrollbarPrefab, parent);
            if (!panel.IsAlive())
                panel = UIHelper.CreateBaseObject("Content", default, scrollPanel);
            UIHelper.UpdateBounds(panel.GetOrAdd<RectLayout>(), new(Vector2.Zero, scrollRect.Size));
            scrollArea.Content = panel.GetOrAdd<RectLayout>();
            scrollArea.Offset = Scroll.Y;
            scrollPanel.Transform.SiblingIndex = 0;
        }
        else
        {
            panel = Panel(panel, "Content", skins.contentMask, contentBounds, parent);
            panel.Transform.SiblingIndex = 0;
        }
        // Adds an invisible image, so that the pointer also hits empty parts of the content.
        if (!panel.Get<CanvasElement>().IsAlive())
            panel.Add<CanvasImage>().Color = Color.Clear;
        Component.ContentUpdated = true;
        return panel;
    }

    private static WorldObject Panel(WorldObject? made, string name, Texture? mask, Rect area, WorldObject parent)
    {
        if (!made.IsAlive())
            return UIHelper.CreateContentPanel(name, mask, area, parent);
        UIHelper.UpdateBounds(made.GetOrAdd<RectLayout>(), area);
        return made;
    }

    private void CreateButtonObjects()
    {
        if (!IsOnCanvas)
            return;
        Create(ok, okCancelSettings!.ok, Box!.Skins.okButton, "Ok", 0);
        Create(cancel, okCancelSettings.cancel, Box.Skins.cancelButton, "Cancel", 1);

        void Create(ChoiceContent? button, GUIBoxButton setting, NewUIButtonSettings looks, string name, int index)
        {
            if (button == null)
                return;
            button.Active = IsButtonActive(index);
            CreateButton(button, name, index, setting.settings.showButton, looks, Component.ContentBox, OkCancelPressed);
        }
    }

    /// <summary>
    /// Creates the object of an OK or Cancel button, a tab or an arrow. Clicks on inactive buttons are reported too, for example to play a
    /// sound.
    /// </summary>
    private void CreateButton(ChoiceContent button, string name, int index, bool isShown, NewUIButtonSettings looks, WorldObject parent, ButtonClick callback)
    {
        if (!looks.prefab.IsAlive())
            looks = Box!.Skins.button;
        button.CreateObject(name, Box!, index, isShown ? looks.prefab : null, looks, parent, callback, hearsInactive: true);
    }

    private void CreateNameObject(MultiContent content)
    {
        if (!IsOnCanvas)
            return;
        var (box, settings, skins) = (Box!, Box!.settings, Box.Skins);
        var area = new Rect(box.nameOffset, box.nameBounds.Size);
        GUIHelper.GetRectAnchor(ref area, -area.Width, -area.Height, settings.nameAnchor);
        if (!settings.nameRelative)
            GUIHelper.GetRectAnchorReverse(ref area, -box.bounds.Width, -box.bounds.Height, settings.boxAnchor);
        if (settings.showNameBox && skins.nameBoxPrefab.Alive() is { } template)
        {
            Component.NameBox = UIHelper.InstantiateObject(template, "Name Box", area, Component.ContentBox);
            Component.AddPrefab(template, Component.NameBox);
        }
        var nameBox = Component.NameBox ??= UIHelper.CreateBaseObject("Name Box Empty", area, Component.ContentBox);
        UIHelper.UpdateBounds(nameBox.GetOrAdd<RectLayout>(), area);
        content.CreateObjects(box, TransformHelper.GetChildObject(skins.nameBoxChild, nameBox)!);
    }
}
