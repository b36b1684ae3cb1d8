/*
 * Draws the dialogue's portrait, texts, choices and tabs, and answers the pointer for the same
 * choices. Drawing and the pointer methods share the choices array, the selection and each
 * choice's buttonBounds. Those bounds are relative to the content, so the pointer methods convert
 * a position with GetInBoxPosition before they compare it. Setting Selection can replace the
 * choices, so code that goes on after it must not rely on the old array still being current.
 */
using System.Numerics;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

// Draws the dialogue in the immediate-mode GUI, and handles clicks, drags and tooltips.
public partial class DialogueContent
{
    public override void ShowWindow()
    {
        if (Box == null)
            return;
        // The flash colour takes the place of the box's own. The inactive colours come after it,
        // and only for a box that could have the focus but hasn't.
        Gui.Color = Box.doFlash ? Box.flashColor : Box.color;
        if (Box is { controlable: true, focusable: true, Focused: false })
            Box.InactiveColor.SetColors();
        ShowPortrait(PortraitBoxPosition.Within);
        BeginContent();
        Data?.Show(Box, MultiContent.LabelStyle);
        typing.Show(content!);
        if (choices.Length > 0)
            header?.Show();
        var isAccepted = false;
        // The selection as it was before any click of this pass, which selectFirst needs for its
        // comparison.
        var selected = selection;
        // Keeps the old choices for the loop, since selecting one of them may replace them all.
        var shown = choices;
        // The operator doesn't short-circuit, so the remaining choices are still drawn after one
        // has been accepted.
        for (var i = 0; i < shown.Length; i++)
            isAccepted |= ShowChoice(shown[i], i, i == shown.Length - 1, selected);
        EndContent();
        ShowTabs();
        // Waits until the content and the tabs are finished, so that accepting can't interrupt the
        // pair of BeginContent and EndContent.
        if (isAccepted)
            OkPressed(false);
    }

    /// <returns>Whether a click has accepted the choice.</returns>
    private bool ShowChoice(ChoiceContent choice, int index, bool isLast, int selected)
    {
        // Reads the skin before SetSkin is called for the button, so that ShowInside gets the
        // earlier one.
        var (settings, skin, isAccepted) = (Box!.settings, Gui.Skin, false);
        choice.ShowTitle();
        choice.SetInactiveAlpha(Box, isTab: false);
        SetSkin(choice, index == selection, isTab: false);
        if (choice.isButton && Box.Button(choice.buttonBounds, settings.buttonSettings.showButton, index, isLast) && TakesClicks)
        {
            // With selectFirst, a click on choice 2 while 0 is selected only selects it; the next
            // click finds 2 selected and accepts. A choice with a clickCount above 0 is only
            // selected here.
            isAccepted = choice.clickCount <= 0 && !(settings.selectFirst && index != selected);
            Selection = index;
        }
        ShowInside(choice, skin);
        return isAccepted;
    }

    #region The pointer

    /// <summary>
    /// Returns the first choice under the pointer that can be dragged or that counts clicks, or
    /// null. An inactive one qualifies only with dragInactive.
    /// </summary>
    public override ChoiceContent? GetDragOnPosition(Vector2 position)
    {
        if (Box is not { Controlable: true })
            return null;
        if (!Box.Focused)
        {
            Box.SetFocus();
            // The focus may have been refused, and then nothing can be dragged from this box.
            if (!Box.Focused)
                return null;
            Tarv.GUI.MarkPress(Box);
        }
        GetInBoxPosition(ref position);
        for (var i = 0; i < choices.Length; i++)
        {
            var choice = choices[i];
            if (!(choice.Active || choice.dragInactive) || !(choice.isDragable || choice.clickCount > 0) || !choice.buttonBounds.Contains(position))
                continue;
            // Notes the box that the drag starts from, as the drag goes on outside of it.
            if (choice.data is DragInfo drag)
                drag.BoxOrigin = Box;
            if (Tarv.MenuSettings.dragSetSelection)
                Selection = i;
            return choice;
        }
        return null;
    }

    public override bool CheckDrop(DragInfo drag, Vector2 position)
    {
        if (!base.CheckDrop(drag, position))
            return false;
        GetInBoxPosition(ref position);
        if (ControlInterface is IChoiceDrop controller)
        {
            // The index is -1 if no active choice is hit. The controller hears of that too, and
            // afterwards Data gets the drop.
            var index = System.Array.FindIndex(choices, choice => choice.Active && choice.buttonBounds.Contains(position));
            controller.ChoiceDropped(index, Box!, drag);
            if (index >= 0)
            {
                if (Tarv.MenuSettings.dropSetSelection)
                    Selection = index;
                return true;
            }
        }
        Data?.CheckDrop(drag, position);
        return true;
    }

    public override IContentSimple? GetTooltip(Vector2 position)
    {
        if (Box == null || Box.IsClosing)
            return null;
        GetInBoxPosition(ref position);
        // Data is asked first, so its tooltip hides one of a choice at the same place.
        if (Data?.GetTooltip(position) is { } tooltip)
            return tooltip;
        foreach (var choice in choices)
        {
            if (!choice.isTooltip || choice.data == null || !choice.buttonBounds.Contains(position))
                continue;
            // A copy, because GetInButtonPosition changes its argument and the next choices still
            // need the position in the box.
            var inside = position;
            choice.GetInButtonPosition(ref inside);
            if ((PreviewOf(choice) ?? choice.data.GetTooltip(inside)) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>
    /// There is no pointer position to ask the data with, so only a choice that carries a DragInfo
    /// gives a tooltip here.
    /// </summary>
    public override IContentSimple? GetSelectedTooltip() => Selected is { isTooltip: true } choice ? PreviewOf(choice) : null;

    private PreviewSelection? PreviewOf(ChoiceContent choice) =>
        choice.data is DragInfo drag ? new(drag.User, drag.Shortcut, true, Box) : null;

    /// <summary>
    /// Returns true whenever the pointer is over the content of a box that allows this, even if the
    /// selection stays the same.
    /// </summary>
    public override bool MouseOverSelection(Vector2 position)
    {
        if (Box == null || Box.settings.choiceBlockMouseOver || choices.Length == 0 || ControlInterface is null or CombatantMenuPart
            || Box.IsClosing || !InContentBounds(position))
            return false;
        GetInBoxPosition(ref position);
        // Skipping the selected choice keeps the sound from being repeated while the pointer rests
        // on it.
        for (var i = 0; i < choices.Length; i++)
            if (i != selection && choices[i].buttonBounds.Contains(position))
            {
                Box.Audio.PlayCursorMove();
                Selection = i;
            }
        return true;
    }

    public override bool CheckClick(Vector2 position)
    {
        if (Box == null || ControlInterface == null || Box.IsClosing)
            return false;
        // Taken before the conversion below, since the OK button's bounds are relative to the
        // window and those of the choices to the content.
        var inWindow = position - Box.windowRect.Position;
        GetInBoxPosition(ref position);
        if (Data?.CheckClick(position) == true)
            return true;
        // A click on the OK button has already been handled by the button itself.
        if (ok?.buttonBounds.Contains(inWindow) != true && AcceptByClick())
            return true;
        // Only the first choice that handles the click gets it. The method returns true even if
        // none does, so a click on an open box counts as used.
        foreach (var choice in choices)
            if (choice.buttonBounds.Contains(position) && choice.CheckClick(position))
                break;
        return true;
    }

    internal override bool AcceptByClick()
    {
        // With a cancel button, the box is a question, for example whether to replace a saved game. A click beside it mustn't mean "OK".
        if (choices.Length > 0 || cancel != null || Box is not { settings.clickAccepts: true, Works: true } || ok is not { Active: true })
            return false;
        // The player may already have been holding the mouse button or a finger down when the box opened, for example to walk
        // or strike. Letting go must not close the unread box.
        if (!Tarv.Game.Drag.HasPressedSince(Box.ShownSince))
            return false;
        // Reached only in a box without choices whose OK button is active.
        OkPressed(true);
        return true;
    }

    #endregion
}
