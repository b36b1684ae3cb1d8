using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// The content of a GUI box. It also handles the player's input in the box. After a change, set
/// <see cref="NewContent"/> so that the layout is created again.
/// </summary>
public abstract partial class GUIBoxContent
{
    private GUIBoxButtons? okCancelSettings;
    private string name = "";
    private MultiContent? nameContent;

    /// <summary>The area of the content, relative to the box.</summary>
    protected Rect contentBounds;

    /// <summary>The full size of the content. If the box scrolls, only a part of it is visible.</summary>
    protected Rect scrollRect;

    /// <summary>How far the tabs at the top move the content down; 0 if there are no tabs.</summary>
    protected float tabsTopOffset;

    protected ChoiceContent? ok, cancel;

    /// <summary>Whether the next tick requests a new layout.</summary>
    private bool markUpdate;

    public GUIBox? Box { get; set; }

    /// <summary>The object that is notified of what the player does in the box, usually the one that has opened it; null for none.</summary>
    public IChoice? ControlInterface { get; set; }

    /// <summary>Whether the next <see cref="Init"/> has to create a new layout.</summary>
    public bool NewContent { get; set; } = true;

    public bool NewName { get; set; }

    /// <summary>Requests a new layout in the next tick.</summary>
    public void Recalculate() => markUpdate = true;

    /// <summary>Returns whether the content needs a new layout because of a change that raises no event. Called every frame.</summary>
    protected virtual bool HasChanged() => false;

    /// <summary>How far the content is scrolled. Always zero in boxes that don't scroll.</summary>
    public Vector2 Scroll
    {
        get;
        set
        {
            value = Box is { settings.heightAdjustment: not BoxHeightAdjustment.Scroll } ? Vector2.Zero : value;
            field = value;
            if (scrollArea.IsAlive())
                scrollArea.Offset = value.Y;
        }
    }

    /// <summary>
    /// Destroys the content's objects on the canvas. Called when the content is removed from its box, or the box from the screen.
    /// </summary>
    public virtual void Clear() => ClearObjects();

    public virtual void Tick()
    {
        // The player may have scrolled the content by dragging it.
        if (scrollArea.IsAlive())
            Scroll = new(0, scrollArea.Offset);
        CheckScrollKey();
        if (Box != null && (markUpdate || HasChanged()))
            (NewContent, markUpdate) = (true, false);
    }

    private void CheckScrollKey()
    {
        if (Box is not { settings.heightAdjustment: BoxHeightAdjustment.Scroll, Controls: { useScrollAxis: true } controls }
            || !Box.Focused && !controls.scrollAxisUnfocused)
            return;
        ScrollByKey(controls.scrollAxisID);
    }

    /// <summary>Axis values up to this one count as 0, since a stick doesn't return exactly to its middle when it is released.</summary>
    private protected const float RestingAxis = 0.3f;

    /// <summary>Returns the value of an axis, or 0 while the stick or key is at rest.</summary>
    protected static float ReadAxis(int key) => Tarv.InputKeys.Get(key).GetAxis() is var axis && MathF.Abs(axis) > RestingAxis ? axis : 0;

    /// <summary>How often <see cref="GUIBox.ScrollSpeed"/> is added per second while a scroll key is held.</summary>
    private const float ScrollRate = 60;

    /// <summary>Scrolls the content if the given key or stick is held.</summary>
    protected void ScrollByKey(int key)
    {
        if (ReadAxis(key) is var axis and not 0)
            ScrollBy(-axis * Box!.ScrollSpeed * ScrollRate * TarvCore.Instance.GUITimeDelta);
    }

    protected void ScrollBy(float change) => Scroll += new Vector2(0, change);

    /// <summary>
    /// Updates the object that controls the box, if there is one. Returns whether the content has
    /// to ignore the player's keys in this frame.
    /// </summary>
    protected virtual bool IsInterfaceTick()
    {
        // A key that is pressed in the frame in which the content appears was meant for something else.
        if (Box is { Controlable: true } && Box.ShownSince == Clock.Frame)
            return true;
        if (Box == null || ControlInterface == null)
            return false;
        if (Box.Controlable && Box.Focused)
            return ControlInterface.Tick(Box);
        if (Box.Controlable)
            ControlInterface.UnfocusedTick(Box);
        else
            ControlInterface.NotControlableTick(Box);
        return true;
    }

    /// <summary>Called when the box has finished closing. Removes its portraits, and notifies the code that has opened it.</summary>
    public virtual void Closed()
    {
        StorePortraits();
        ClearOldPortraits();
        if (Box != null)
            ControlInterface?.Closed(Box);
    }

    /// <summary>Draws everything that is behind the box, such as a portrait.</summary>
    public virtual void ShowBefore() => ShowPortrait(PortraitBoxPosition.Behind);

    /// <summary>Draws everything that is in front of the box, such as a portrait.</summary>
    public virtual void ShowAfter() => ShowPortrait(PortraitBoxPosition.InFront);

    /// <summary>Draws what is inside the box, such as its text. Positions are relative to the box's upper left corner.</summary>
    public abstract void ShowWindow();

    /// <param name="fireOnClick">Whether the player has accepted without clicking the OK button, for example with a key. The
    /// button on the canvas then also has to look clicked.</param>
    public virtual void OkPressed(bool fireOnClick) { }

    /// <summary>
    /// Notifies <see cref="ControlInterface"/> that the player cancels, if it allows that. That object plays the sound.
    /// </summary>
    public void CancelPressed(bool fireOnClick)
    {
        ResetInput();
        if (Box == null || ControlInterface == null)
            return;
        if (fireOnClick)
            cancel?.FireOnClick();
        if (ControlInterface.CanCancel(Box))
            ControlInterface.Canceled(Box);
    }

    protected void ResetInput() => Tarv.InputKeys.ResetInputAxes(Box?.settings.resetHaldenInput ?? true);

    /// <summary>
    /// Notifies <see cref="ControlInterface"/> that the player has accepted the choice with this index, and plays the sound for this.
    /// </summary>
    protected void TellAccepted(bool fireOnClick, int index)
    {
        ResetInput();
        if (Box == null || ControlInterface == null)
            return;
        Box.Audio.PlayAccept();
        if (fireOnClick)
            ok?.FireOnClick();
        ControlInterface.ChoiceSelected(index, Box);
    }

    #region Focus, clicks, and finding what is at a point

    public virtual void FocusGained()
    {
        SelectObject();
        if (Box != null)
            ControlInterface?.FocusGained(Box);
    }

    public virtual void FocusLost()
    {
        if (Box != null)
            ControlInterface?.FocusLost(Box);
    }

    /// <summary>
    /// Called when the player presses a point in this box. If the box doesn't have the focus, it gets
    /// the focus, and the press has no other effect.
    /// </summary>
    public virtual void CheckUnfocusedClick()
    {
        if (Box is not { Controlable: true, Focused: false })
            return;
        Box.SetFocus();
        if (Box.Focused)
            Tarv.GUI.MarkPress(Box);
    }

    /// <summary>Converts a position on the box's GUI layer into one within the box's scrolled content.</summary>
    public virtual void GetInBoxPosition(ref Vector2 position)
    {
        if (Box != null)
            position += new Vector2(0, Scroll.Y) - Box.windowRect.Position - new Vector2(Box.boxPadding.X, Box.boxPadding.Y + tabsTopOffset);
    }

    public virtual bool InBox(Vector2 position)
    {
        if (Box == null)
            return false;
        var inside = position - Box.windowRect.Position;
        return Box.windowRect.Contains(position) || ok?.buttonBounds.Contains(inside) == true || cancel?.buttonBounds.Contains(inside) == true;
    }

    public virtual bool InContentBounds(Vector2 position) => Box != null && contentBounds.Contains(position - Box.windowRect.Position);

    /// <summary>Returns the choice at a position if it can be dragged, or null.</summary>
    public virtual ChoiceContent? GetDragOnPosition(Vector2 position) => null;

    public virtual bool CheckDrop(DragInfo drag, Vector2 position) => ControlInterface != null && InBox(position);

    public virtual IContentSimple? GetTooltip(Vector2 position) => null;

    public virtual IContentSimple? GetSelectedTooltip() => null;

    /// <summary>
    /// Selects the choice under the pointer. Returns whether the content has handled the pointer, so that other boxes don't need to.
    /// </summary>
    public virtual bool MouseOverSelection(Vector2 position) => false;

    /// <summary>Handles a click. Returns whether the content has taken it.</summary>
    public virtual bool CheckClick(Vector2 position) => Box != null;

    /// <summary>
    /// Accepts the box after a click beside its buttons or outside all boxes, if <see cref="GUIBoxSetting.clickAccepts"/> allows this.
    /// Returns whether the box was accepted.
    /// </summary>
    internal virtual bool AcceptByClick() => false;

    public virtual void OutOfBoxClick(Vector2 position)
    {
        if (Box is { IsOpened: true })
            ControlInterface?.OutOfBoxClick(Box);
    }

    /// <summary>Returns whether the player can drag the whole box from a position.</summary>
    public bool CheckDragWindow(Vector2 position) =>
        Box is { settings.dragable: true, Focused: true } && InBox(position) && Box.settings.dragBounds.Contains(position - Box.windowRect.Position);

    #endregion

    #region Layout

    /// <summary>Lays out the content, if it has changed since the last layout.</summary>
    public virtual void Init(GUIBox box)
    {
        if (!NewContent)
            return;
        (Box, NewContent, markUpdate) = (box, false, false);
        isHighlighted = false;
        StorePortraits();
        BeforeLayout();
        var width = BeginLayout(box);
        var tabsHeight = LayTabs();
        var height = Lay(width);
        var scrollBar = SetContentHeight(width, height, tabsHeight);
        if (scrollBar > 0)
        {
            width -= scrollBar;
            height = Lay(width);
            SetContentHeight(width, height, tabsHeight);
        }
        if (HasButtons)
            CalculateButtons();
        else
            ForgetButtons();
        PlaceTabs();
        AdjustVerticalContentPosition(contentBounds.Height - height);
        box.ContentUpdated();
        AfterLayout();
        ClearOldPortraits();
    }

    /// <summary>Called before a new layout, while the objects of the old one still exist on the canvas.</summary>
    protected virtual void BeforeLayout() { }

    /// <summary>
    /// Lays out what is inside the box, without its tabs and buttons. Called a second time, with less width, if the box needs a scroll bar.
    /// </summary>
    /// <returns>The height of the content.</returns>
    protected virtual float Lay(float width) => 0;

    protected virtual void AfterLayout() { }

    /// <summary>Whether the box can have OK and Cancel buttons. Its settings and its controller decide whether it has them.</summary>
    protected virtual bool HasButtons => true;

    /// <summary>Starts a new layout with the padding from the box's template. Returns the width that is left for the content.</summary>
    protected static float BeginLayout(GUIBox box)
    {
        box.uiComponent.Alive()?.ToPoolRecalculate();
        box.boxPadding = box.settings.boxPadding;
        return box.bounds.Width - box.boxPadding.X - box.boxPadding.Z;
    }

    /// <summary>
    /// Places the content in the box. If the box's settings ask for it, first adjusts the height of the box to the content.
    /// </summary>
    /// <param name="tabsHeight">The height of the tabs at the top or bottom, including their padding.</param>
    /// <returns>The width that the box's scroll bar needs; 0 if the box has none.</returns>
    protected float SetContentHeight(float width, float height, float tabsHeight = 0)
    {
        var (settings, padding) = (Box!.settings, Box.boxPadding);
        var (top, bottom) = (padding.Y, padding.W);
        if (settings.tabsPosition == TabsPosition.Top)
            top = MathF.Max(top, tabsHeight);
        else
            bottom = MathF.Max(bottom, tabsHeight);
        if (settings.heightAdjustment == BoxHeightAdjustment.Auto && !Box.forceSize)
            Box.bounds.Height = MathF.Max(height + top + bottom, settings.useAutoMinHeight ? settings.boxBounds.Height : 0);
        scrollRect = new(padding.X, padding.Y, width, height);
        contentBounds = new(padding.X, top, Box.bounds.Width - padding.X - padding.Z, Box.bounds.Height - top - bottom);
        tabsTopOffset = top - padding.Y;
        return settings.heightAdjustment == BoxHeightAdjustment.Scroll && height > contentBounds.Height ? ScrollBarWidth + settings.scrollPadding : 0;
    }

    private float ScrollBarWidth => IsOnCanvas ? CanvasScrollBarWidth : Box!.lastSkin.Alive()?.verticalScrollbar.fixedWidth ?? 0;

    /// <summary>
    /// Moves the content down to the middle or the bottom of its area, if the box's settings say so.
    /// <paramref name="spare"/> is how much taller the area is than the content.
    /// </summary>
    private void AdjustVerticalContentPosition(float spare)
    {
        if (spare <= 0 || Box == null || Box.settings.contentVerticalAlignment == VerticalTextAlignment.Top)
            return;
        var isMiddle = Box.settings.contentVerticalAlignment == VerticalTextAlignment.Middle;
        var above = isMiddle ? spare / 2 : spare;
        contentBounds = new(contentBounds.X, contentBounds.Y + above, contentBounds.Width, contentBounds.Height - spare);
        Box.boxPadding += new Vector4(0, above, 0, isMiddle ? above : 0);
    }

    #endregion

    #region Drawing in the immediate GUI

    /// <summary>
    /// Begins to draw the content of the box. Until <see cref="EndContent"/>, positions are relative to the content, even if it
    /// is scrolled, and everything outside its area is cut off.
    /// </summary>
    protected void BeginContent()
    {
        if (Box!.settings.heightAdjustment != BoxHeightAdjustment.Scroll)
            Gui.BeginGroup(contentBounds);
        else
        {
            var bar = Gui.Skin.horizontalScrollbar;
            Gui.Skin.horizontalScrollbar = noBar;
            Scroll = Gui.BeginScrollView(contentBounds, Scroll, scrollRect);
            Gui.Skin.horizontalScrollbar = bar;
            Gui.BeginGroup(scrollRect);
        }
        Gui.CutTo(new(Scroll, contentBounds.Size), Box.Skins.contentMask);
    }

    protected void EndContent()
    {
        Gui.EndGroup();
        if (Box!.settings.heightAdjustment == BoxHeightAdjustment.Scroll)
            Gui.EndScrollView();
    }

    private static readonly GuiStyle noBar = new();

    private protected bool TakesClicks => Box is { disableChoice: false, Works: true };

    private protected void SetSkin(ChoiceContent choice, bool isSelected, bool isTab)
    {
        if (Box!.disableChoice || !choice.isButton)
            return;
        if (isSelected)
            choice.SetSelectedSkin(Box, isTab);
        else
            choice.SetCustomSkin();
    }

    /// <summary>
    /// Draws everything inside a button. Afterwards, sets the GUI's skin to <paramref name="skin"/>, and the GUI's colour to the box's.
    /// </summary>
    private protected void ShowInside(ChoiceContent choice, GuiSkin skin)
    {
        Gui.BeginGroup(choice.buttonBounds);
        choice.ShowContent(Box!);
        Gui.EndGroup();
        Gui.Skin = skin;
        Gui.Color = Box!.color;
    }

    #endregion

    #region OK and Cancel

    private void CalculateButtons()
    {
        if (Box == null || ControlInterface == null)
            return;
        okCancelSettings = Box.Buttons;
        if (okCancelSettings.useOk && ControlInterface.ShowOKButton(Box))
            ok = okCancelSettings.ok.GetButton(Box).GoOnFrom(ok);
        if (okCancelSettings.useCancel && ControlInterface.ShowCancelButton(Box))
            cancel = okCancelSettings.cancel.GetButton(Box).GoOnFrom(cancel);
        CreateButtonObjects();
    }

    /// <summary>Removes the buttons of an earlier layout.</summary>
    private void ForgetButtons()
    {
        ok?.DropKept();
        cancel?.DropKept();
        ok = null;
        cancel = null;
    }

    public void ShowButtons()
    {
        if (Box == null || ControlInterface == null || okCancelSettings == null)
            return;
        ShowButton(ok, okCancelSettings.ok, 0);
        ShowButton(cancel, okCancelSettings.cancel, 1);
        if (Box.Skins.skin.IsAlive())
            Gui.Skin = Box.Skins.skin;
    }

    private void ShowButton(ChoiceContent? button, GUIBoxButton setting, int index)
    {
        if (button == null)
            return;
        if (button.isButton && Box!.Skins.okSkin.IsAlive())
            Gui.Skin = Box.Skins.okSkin;
        button.Active = IsButtonActive(index);
        if (!button.Active)
            ChoiceContent.LowerAlpha(okCancelSettings!.inactiveAlpha);
        var area = new Rect(button.buttonBounds.Position + Box!.windowRect.Position, button.buttonBounds.Size);
        if (button.isButton)
        {
            button.SetCustomSkin();
            if (Box.Button(area, setting.settings.showButton, -1, last: false) && Box.Works)
                OkCancelPressed(index);
        }
        Gui.BeginGroup(area);
        button.ShowContent(Box);
        Gui.EndGroup();
        Gui.Color = Box.color;
    }

    private bool IsButtonActive(int index) => index == 0 ? ControlInterface!.IsOKButtonActive(Box!) : ControlInterface!.IsCancelButtonActive(Box!);

    private void OkCancelPressed(int index)
    {
        if ((index == 0 ? ok : cancel) is not { Active: true })
            Box!.Audio.PlayFail();
        else if (index == 0)
            OkPressed(false);
        else
            CancelPressed(false);
    }

    #endregion

    #region The name box

    public void SetName(string name)
    {
        name = TextHelper.ReplaceSpecials(name);
        NewName |= name != this.name;
        this.name = name;
    }

    public void CalculateName()
    {
        if (!GUIBox.IsActive(Box) || name == "")
            return;
        NewName = false;
        var (box, settings, padding) = (Box!, Box!.settings, Box.settings.namePadding);
        var measured = MultiContent.Measure(name, settings.nameTextFormat);
        var area = settings.nameBounds;
        if (settings.nameRelative)
            area.Position += GUIHelper.GetRectAnchor(box.bounds, settings.nameRelativeTo);
        box.nameOffset = area.Position - box.bounds.Position;
        var text = new Rect(padding.X, padding.Y, settings.nameAdjWidth ? measured.X : area.Width, settings.nameAdjHeight ? measured.Y : area.Height);
        nameContent = new(name, text, settings.nameLineSpacing, settings.alignmentName, settings.vAlignmentName,
            BoxHeightAdjustment.Auto, oneline: false, settings.nameTextFormat, box.IconSize);
        if (!settings.nameAdjWidth)
            nameContent.MoveLeft(padding.X + padding.Z, settings.alignmentName);
        if (settings.nameAdjWidth && !box.forceSize)
            area.Width = measured.X + padding.X + padding.Z;
        if (settings.nameAdjHeight && !box.forceSize)
            area.Height = measured.Y + padding.Y + padding.W;
        box.nameBounds = area;
        if (!settings.nameAdjHeight)
            nameContent.ChangePosition(0, ChoiceContent.Drop(settings.nameVerticalAlignment, area.Height - nameContent.bounds.Height));
        CreateNameObject(nameContent);
    }

    public void ShowName()
    {
        if (Box == null || name == "")
            return;
        if (Box.Skins.nameSkin.IsAlive())
            Gui.Skin = Box.Skins.nameSkin;
        if (NewName)
            CalculateName();
        var area = Box.nameBounds;
        GUIHelper.GetRectAnchor(ref area, -area.Width, -area.Height, Box.settings.nameAnchor);
        if (Box.settings.showNameBox)
            Gui.Box(area, "");
        Gui.BeginGroup(area);
        nameContent?.Show();
        Gui.EndGroup();
        if (Box.Skins.skin.IsAlive())
            Gui.Skin = Box.Skins.skin;
    }

    #endregion
}
