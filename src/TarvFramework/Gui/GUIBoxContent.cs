using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// What a box shows. The box owns place, size and focus; the content owns what is inside and what input there does.
/// Contents lay themselves out in <see cref="Init"/> while <see cref="NewContent"/> is set, and only draw otherwise.
/// </summary>
public abstract partial class GUIBoxContent
{
    private readonly List<IPortrait> portraits = [], oldPortraits = [];
    private GUIBoxButtons? okCancelSettings;
    private string name = "";
    private MultiContent? nameContent;

    /// <summary>The area of the content, relative to the box.</summary>
    protected Rect contentBounds;

    /// <summary>The full size of the content, of which a scrolled box shows a part.</summary>
    protected Rect scrollRect;

    /// <summary>The height that tabs take above the content.</summary>
    protected float tabsTopOffset;

    protected ChoiceContent? ok, cancel;

    // How far the icon of the selection has moved from its place.
    protected bool iconFadingBack;
    protected Vector2 iconFadePos;
    protected float iconTime;

    public GUIBox? Box { get; set; }

    /// <summary>Whoever opened the box; none for contents that only show something, and once the owner wants to hear no more.</summary>
    public IChoice? ControlInterface { get; set; }

    /// <summary>The next <see cref="Init"/> lays the content out anew.</summary>
    public bool NewContent { get; set; } = true;

    public bool NewName { get; set; }

    /// <summary>Only boxes whose template scrolls have one.</summary>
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

    /// <summary>The index of the selected choice.</summary>
    public virtual int Selection { get; set; }

    /// <summary>The content leaves its box, or the box the screen.</summary>
    public virtual void Clear() => ClearObjects();

    public virtual void Tick()
    {
        // The player may have dragged it.
        if (scrollArea.IsAlive())
            Scroll = new(0, scrollArea.Offset);
        CheckScrollKey();
    }

    private void CheckScrollKey()
    {
        if (Box is not { settings.heightAdjustment: BoxHeightAdjustment.Scroll, Controls: { useScrollAxis: true } controls }
            || !Box.Focused && !controls.scrollAxisUnfocused)
            return;
        if (ReadAxis(controls.scrollAxisID) is not 0 and var axis)
            ScrollBy(-axis * Box.ScrollSpeed);
    }

    /// <summary>A stick that is let go doesn't come back quite to its middle.</summary>
    private protected const float RestingAxis = 0.3f;

    /// <summary>0 while it rests.</summary>
    protected static float ReadAxis(int key) => Tarv.InputKeys.Get(key).GetAxis() is var axis && MathF.Abs(axis) > RestingAxis ? axis : 0;

    protected void ScrollBy(float change) => Scroll += new Vector2(0, change);

    /// <summary>Hands the tick to the controller; true when the content must leave the player's keys alone.</summary>
    protected virtual bool IsInterfaceTick()
    {
        // What is pressed in the very frame in which it appears was meant for something else: nobody has read it.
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

    /// <summary>The box has finished closing.</summary>
    public virtual void Closed()
    {
        ClearInitializedPortraits();
        if (Box != null)
            ControlInterface?.Closed(Box);
    }

    public abstract void Init(GUIBox box);

    /// <summary>Draws what stands behind the box.</summary>
    public virtual void ShowBefore() { }

    /// <summary>Draws what stands in front of the box.</summary>
    public virtual void ShowAfter() { }

    /// <summary>Draws the content; positions count from the box's corner.</summary>
    public abstract void ShowWindow();

    public virtual void ShowSelectionIcon() { }

    /// <summary>Makes the content's objects on the canvas, after it was laid out.</summary>
    public abstract void CreateNewUI();

    /// <param name="fireOnClick">The accept key was pressed, so the canvas button still has to show its click.</param>
    public virtual void OkPressed(bool fireOnClick) { }

    public virtual void CancelPressed(bool fireOnClick) { }

    protected void ResetInput() => Tarv.InputKeys.ResetInputAxes(Box?.settings.resetHaldenInput ?? true);

    /// <summary>Hands the player's answer on to the controller.</summary>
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

    /// <summary>The controller plays the sound, if it lets itself be cancelled.</summary>
    protected void TellCanceled(bool fireOnClick)
    {
        ResetInput();
        if (Box == null || ControlInterface == null)
            return;
        if (fireOnClick)
            cancel?.FireOnClick();
        ControlInterface.Canceled(Box);
    }

    #region Focus, clicks and what is under a point of the layer

    public virtual void FocusGained()
    {
        if (Box != null)
            ControlInterface?.FocusGained(Box);
    }

    public virtual void FocusLost()
    {
        if (Box != null)
            ControlInterface?.FocusLost(Box);
    }

    /// <summary>A press outside the focused box asks for the focus, and chooses nothing yet.</summary>
    public virtual void CheckUnfocusedClick()
    {
        if (Box is not { Controlable: true, Focused: false })
            return;
        Box.SetFocus();
        if (Box.Focused)
            Tarv.GUI.MarkPress(Box);
    }

    /// <summary>Turns a position on the layer into one within the scrolled content.</summary>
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

    /// <summary>The choice that can be dragged from there.</summary>
    public virtual ChoiceContent? GetDragOnPosition(Vector2 position) => null;

    public virtual bool CheckDrop(DragInfo drag, Vector2 position) => ControlInterface != null && InBox(position);

    public virtual IContentSimple? GetTooltip(Vector2 position) => null;

    public virtual IContentSimple? GetSelectedTooltip() => null;

    /// <summary>True when the content has seen to it.</summary>
    public virtual bool MouseOverSelection(Vector2 position) => false;

    /// <summary>True when the content takes the click.</summary>
    public virtual bool CheckClick(Vector2 position) => Box != null;

    /// <summary>A click that met nothing counts as the OK button, where the box's template says so.</summary>
    internal virtual bool AcceptByClick() => false;

    public virtual void OutOfBoxClick(Vector2 position)
    {
        if (Box is { IsOpened: true })
            ControlInterface?.OutOfBoxClick(Box);
    }

    /// <summary>Whether the whole box can be dragged from there.</summary>
    public bool CheckDragWindow(Vector2 position) =>
        Box is { settings.dragable: true, Focused: true } && InBox(position) && Box.settings.dragBounds.Contains(position - Box.windowRect.Position);

    #endregion

    #region Layout

    /// <summary>Takes the template's padding, which a vertical alignment then widens; answers the width that is left for the content.</summary>
    protected static float BeginLayout(GUIBox box)
    {
        box.uiComponent.Alive()?.ToPoolRecalculate();
        box.boxPadding = box.settings.boxPadding;
        return box.bounds.Width - box.boxPadding.X - box.boxPadding.Z;
    }

    /// <summary>Gives the box the height of its content where its template says so, and the content its place in the box.</summary>
    /// <param name="tabsHeight">What tabs take at the top or bottom, with their padding.</param>
    /// <returns>What a scroll bar takes of the width; 0 when the content fits.</returns>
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

    /// <summary>Places a content that is lower than its area.</summary>
    protected void AdjustVerticalContentPosition(float spare)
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

    /// <summary>Until <see cref="EndContent"/>, positions count within the content, which is cut to its area and scrolled.</summary>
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

    /// <summary>Draws what the button holds, and takes back its skin and tint.</summary>
    private protected void ShowInside(ChoiceContent choice, GuiSkin skin)
    {
        Gui.BeginGroup(choice.buttonBounds);
        choice.ShowContent(Box!);
        Gui.EndGroup();
        Gui.Skin = skin;
        Gui.Color = Box!.color;
    }

    protected void DrawChoiceIcon(Rect choice) => Box?.ChoiceIcon.Show(choice, iconFadePos);

    #endregion

    #region OK and Cancel

    protected void CalculateButtons()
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

    #region Portraits, each of which wants as many ends as beginnings

    protected internal void InitializePortrait(IPortrait? portrait)
    {
        if (portrait == null || portraits.Contains(portrait))
            return;
        portrait.Init();
        portraits.Add(portrait);
    }

    /// <summary>Where a portrait stands: at the place that was forced, else at its own, the template's or the menus'.</summary>
    protected PortraitPosition PlaceOf(IPortrait portrait, PortraitPosition? forced) =>
        forced ?? (portrait.OwnPortraitPosition ? portrait.PortraitPosition : null)
            ?? OwnOrDefault.Of(Box!.settings.ownPortraitPosition, Box.settings.portraitPosition, Tarv.MenuSettings.portraitPosition);

    /// <summary>Before a new layout: portraits that it shows again must not end in between.</summary>
    protected void StorePortraitsUpdate()
    {
        oldPortraits.AddRange(portraits);
        portraits.Clear();
    }

    /// <summary>After the new layout.</summary>
    protected void ClearPortraitsUpdate()
    {
        foreach (var portrait in oldPortraits)
            portrait.Clear();
        oldPortraits.Clear();
    }

    protected void ClearInitializedPortraits()
    {
        StorePortraitsUpdate();
        ClearPortraitsUpdate();
    }

    #endregion
}
