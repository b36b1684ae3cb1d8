using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

// The tabs of a box: a row of buttons above or below the content. If the row is too wide for the box, arrows scroll it.
public abstract partial class GUIBoxContent
{
    private ChoiceContent[] tabs = [];
    private int tabsSelection;

    /// <summary>The visible part of the row of tabs, relative to the box.</summary>
    private Rect tabsContentBounds;

    /// <summary>The area of all tabs, even of those that are scrolled out of view, relative to the visible part of the row.</summary>
    private Rect tabsBounds;

    /// <summary>The number of tabs that have been scrolled out of view on the left.</summary>
    private int tabsScrollOffset;
    private ChoiceContent? tabsLeftArrow, tabsRightArrow;
    private bool hasArrows;

    /// <summary>The object on the canvas that contains all tabs. It moves when they are scrolled.</summary>
    private RectLayout? tabRow;

    protected int SelectedTab => tabsSelection;

    /// <summary>The height of the row of tabs, without its padding.</summary>
    protected float TabsHeight => tabsContentBounds.Height;

    private protected ChoiceContent[] Tabs => tabs;

    private protected ChoiceContent?[] TabArrows => [tabsLeftArrow, tabsRightArrow];

    public void SetTabs(ChoiceContent[] tabs, int selection) => (this.tabs, tabsSelection) = (tabs, selection);

    /// <summary>
    /// Called when the player has clicked a tab. In the immediate-mode GUI, this includes clicks on the tab that is already open.
    /// </summary>
    protected virtual void TabChosen(int index) { }

    #region Layout

    /// <summary>Lays out the tabs. Returns the height of their row, including the padding; 0 without tabs.</summary>
    private float LayTabs()
    {
        (tabsContentBounds, tabsBounds, hasArrows) = (default, default, false);
        if (tabs.Length == 0)
            return 0;
        var (settings, padding) = (Box!.settings, Box.settings.tabsPadding);
        var area = new Rect(0, 0, Box.bounds.Width - padding.X - padding.Z, Box.bounds.Height - padding.Y - padding.W);
        var (largest, x) = (Vector2.Zero, 0f);
        foreach (var tab in tabs)
        {
            LayTab(tab, area);
            tab.CheckBiggestContent(ref largest);
        }
        foreach (var tab in tabs)
        {
            tab.SetHeight(largest.Y);
            tab.SetPosition(new Vector2(x, 0));
            tab.AdjustVerticalContentPosition(VerticalTextAlignment.Top, settings.tabsButtonSettings);
            if (settings.tabsSetWidth || settings.tabsAdjustWidth)
                tab.Widen(settings.tabsSetWidth ? settings.tabsWidth : largest.X, settings.tabsButtonSettings.alignment);
            x += tab.buttonBounds.Width + settings.tabsSpacing;
        }
        tabsContentBounds = new(padding.X, padding.Y, x, largest.Y);
        tabsBounds = new(0, 0, x, largest.Y);
        tabsSelection = Math.Clamp(tabsSelection, 0, tabs.Length - 1);
        tabsScrollOffset = Math.Clamp(tabsScrollOffset, 0, tabs.Length - 1);
        hasArrows = area.Width < x;
        if (hasArrows)
            LayArrows(area);
        else
            tabsScrollOffset = 0;
        return tabsContentBounds.Height + padding.Y + padding.W;
    }

    private void LayTab(ChoiceContent tab, Rect area)
    {
        tab.iconSize ??= Box!.IconSize;
        tab.InitContent(Box!, area, Box!.settings.tabsButtonSettings, true);
        tab.SetToContentSize(Box.settings.tabsButtonSettings.padding);
    }

    private void LayArrows(Rect area)
    {
        var settings = Box!.settings;
        tabsLeftArrow ??= settings.tabsLeftArrow.GetChoiceContent();
        tabsRightArrow ??= settings.tabsRightArrow.GetChoiceContent();
        LayTab(tabsLeftArrow, area);
        LayTab(tabsRightArrow, area);
        var (left, right, space) = (tabsLeftArrow.buttonBounds.Width, tabsRightArrow.buttonBounds.Width, settings.tabsSpacing);
        var shown = tabsContentBounds.Width = area.Width - left - right;
        (float leftX, float rightX, float tabsX) = settings.tabsArrowPosition switch
        {
            ArrowButtonPosition.Left => (0f, left + space, left + right + 2 * space),
            ArrowButtonPosition.LeftRight => (0f, left + shown + space, left + space),
            _ => (shown + space, left + shown + 2 * space, 0f),
        };
        tabsContentBounds.X += tabsX;
        tabsLeftArrow.SetPosition(new Vector2(settings.tabsPadding.X + leftX, settings.tabsPadding.Y));
        tabsRightArrow.SetPosition(new Vector2(settings.tabsPadding.X + rightX, settings.tabsPadding.Y));
        for (var i = 0; i < tabsScrollOffset; i++)
            tabsBounds.X -= StepOver(i);
    }

    /// <summary>Returns the distance from the left edge of a tab to the left edge of the next one.</summary>
    private float StepOver(int tab) => tabs[tab].buttonBounds.Width + Box!.settings.tabsSpacing;

    /// <summary>Moves the tabs to the bottom of the box, if they belong there. Called once the height of the box is known.</summary>
    private void PlaceTabs()
    {
        if (tabs.Length == 0 || Box!.settings.tabsPosition == TabsPosition.Top)
            return;
        tabsContentBounds.Y = Box.bounds.Height - tabsContentBounds.Height - Box.settings.tabsPadding.W;
        if (hasArrows)
            tabsLeftArrow!.buttonBounds.Y = tabsRightArrow!.buttonBounds.Y = tabsContentBounds.Y;
    }

    #endregion

    #region Drawing and clicks

    protected void ShowTabs()
    {
        if (tabs.Length == 0)
            return;
        var skin = Gui.Skin;
        if (Box!.Skins.tabsSkin.IsAlive())
            Gui.Skin = Box.Skins.tabsSkin;
        Gui.BeginGroup(tabsContentBounds);
        Gui.CutTo(new(Vector2.Zero, tabsContentBounds.Size), Box.Skins.tabMask);
        Gui.BeginGroup(tabsBounds);
        for (var i = 0; i < tabs.Length; i++)
            if (ShowTab(tabs[i], i == tabsSelection))
                ClickTab(i);
        Gui.EndGroup();
        Gui.EndGroup();
        if (hasArrows)
        {
            UpdateArrows();
            if (ShowTab(tabsLeftArrow!, false) && tabsLeftArrow!.Active)
                ScrollTabs(-1);
            if (ShowTab(tabsRightArrow!, false) && tabsRightArrow!.Active)
                ScrollTabs(1);
        }
        Gui.Skin = skin;
    }

    /// <returns>Whether the tab was clicked.</returns>
    private bool ShowTab(ChoiceContent tab, bool isSelected)
    {
        var skin = Gui.Skin;
        tab.SetInactiveAlpha(Box!, isTab: true);
        SetSkin(tab, isSelected, isTab: true);
        var isClicked = tab.isButton && Box!.TabButton(tab.buttonBounds) && TakesClicks;
        ShowInside(tab, skin);
        return isClicked;
    }

    private void ClickTab(int index)
    {
        if (!tabs[index].Active)
        {
            Box!.Audio.PlayFail();
            return;
        }
        Box!.Audio.PlayAccept();
        tabsSelection = index;
        TabChosen(index);
    }

    private void UpdateArrows()
    {
        if (!hasArrows)
            return;
        tabsLeftArrow!.Active = tabsScrollOffset > 0;
        tabsRightArrow!.Active = tabsScrollOffset < tabs.Length - 1;
    }

    private void ScrollTabs(int way)
    {
        Box!.Audio.PlayCursorMove();
        tabsBounds.X -= way * StepOver(way > 0 ? tabsScrollOffset : tabsScrollOffset - 1);
        tabsScrollOffset += way;
    }

    /// <summary>Creates the tabs' objects on the canvas.</summary>
    private void CreateTabs()
    {
        if (tabs.Length > 0)
            CreateRow(Box!.Skins.tabButton, Box.settings.tabsButtonSettings.showButton);
        tabsLeftArrow?.DropKept();
        tabsRightArrow?.DropKept();
    }

    private void CreateRow(NewUIButtonSettings looks, bool isShown)
    {
        UpdateArrows();
        tabPanel = Panel(tabPanel, "Tab Content", Box!.Skins.tabMask, tabsContentBounds, Component.ContentBox);
        if (!tabRow.IsAlive())
            tabRow = UIHelper.CreateBaseObject("Tabs", tabsBounds, tabPanel).GetOrAdd<RectLayout>();
        UIHelper.UpdateBounds(tabRow, tabsBounds);
        for (var i = 0; i < tabs.Length; i++)
            CreateButton(tabs[i], "Tab", i, isShown, looks, tabRow.WorldObject, TabClicked);
        if (!hasArrows)
            return;
        CreateButton(tabsLeftArrow!, "Tab Left", -1, isShown, looks, Component.ContentBox, TabClicked);
        CreateButton(tabsRightArrow!, "Tab Right", -2, isShown, looks, Component.ContentBox, TabClicked);
    }

    /// <param name="index">The index of a tab; −1 for the left arrow, −2 for the right one.</param>
    private void TabClicked(int index)
    {
        if (tabs.Length == 0 || Box!.disableChoice)
            return;
        if (index >= 0 && index == tabsSelection && tabs[index].Active)
            Box.Audio.PlayAccept();
        else if (index >= 0)
            ClickTab(index);
        else if ((index == -1 ? tabsLeftArrow : tabsRightArrow) is { Active: true })
        {
            ScrollTabs(index == -1 ? -1 : 1);
            if (tabRow.IsAlive())
                UIHelper.UpdateBounds(tabRow, tabsBounds);
            UpdateArrows();
        }
    }

    #endregion
}
