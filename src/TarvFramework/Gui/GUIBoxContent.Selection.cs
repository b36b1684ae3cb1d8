using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// The selected choice: the icon beside it, and its highlight on the canvas.
public abstract partial class GUIBoxContent
{
    // How the icon beside the selected choice moves back and forth: its direction, its distance
    // from its usual position, and the time so far.
    private bool iconFadingBack;
    private Vector2 iconFadePos;
    private float iconTime;

    /// <summary>The icon's object on the canvas; null while it isn't needed.</summary>
    private RectLayout? choiceIcon;

    /// <summary>Whether the selected choice has been highlighted since the last layout.</summary>
    private bool isHighlighted;

    /// <summary>The index of the selected choice.</summary>
    public virtual int Selection { get; set; }

    /// <summary>The area of the selected choice, relative to the content; null to hide the icon.</summary>
    protected virtual Rect? MarkedArea => null;

    /// <summary>Moves the icon to the selected choice, and back and forth beside it. Called every frame.</summary>
    protected void MoveChoiceIcon()
    {
        if (!NewContent)
            UpdateChoiceIcon();
        if (MarkedArea != null)
            Box!.ChoiceIcon.Tick(TarvCore.Instance.GUITimeDelta, ref iconFadingBack, ref iconFadePos, ref iconTime);
    }

    /// <summary>Draws the icon in the immediate-mode GUI.</summary>
    public void ShowSelectionIcon()
    {
        if (MarkedArea is not { } area || !Box!.ChoiceIcon.showUnfocused && !Box.Focused)
            return;
        area.Position += new Vector2(Box.boxPadding.X, Box.boxPadding.Y + tabsTopOffset - Scroll.Y);
        if (area.YMax < contentBounds.Y || area.Y >= contentBounds.YMax)
            return;
        area.Position += Box.windowRect.Position;
        Box.ChoiceIcon.Show(area, iconFadePos);
    }

    /// <summary>Places the icon that marks the selection, or hides it if nothing is selected.</summary>
    private void UpdateChoiceIcon()
    {
        if (!IsOnCanvas || !Box!.uiComponent.IsAlive())
            return;
        var selected = MarkedArea;
        if (selected != null && !choiceIcon.IsAlive())
            choiceIcon = Box.ChoiceIcon.CreateObject(Component.ContentBox);
        if (!choiceIcon.IsAlive())
            return;
        if (selected is { } place)
            Box.ChoiceIcon.SetObjectPosition(choiceIcon, iconFadePos, place, contentBounds, Scroll.Y, Box.Focused);
        else
            choiceIcon.WorldObject.Active = false;
    }

    /// <summary>The object of the selected choice; null for none.</summary>
    protected virtual WorldObject? SelectedObject => null;

    protected void SelectObject()
    {
        if (IsOnCanvas && SelectedObject.Alive() is { } selected)
            EventSystem.Current.Selected = selected;
    }

    /// <summary>
    /// Highlights the selected choice again after a new layout. The canvas highlights an object only when it becomes
    /// selected, so nothing is selected for one frame.
    /// </summary>
    protected void Highlight()
    {
        if (isHighlighted)
            return;
        isHighlighted = true;
        if (IsOnCanvas)
            Tarv.StartRoutine(HighlightAgain());
    }

    private IEnumerator<Wait> HighlightAgain()
    {
        EventSystem.Current.Selected = null;
        yield return Wait.Frame;
        if (Box is { Focused: true })
            SelectObject();
    }
}
