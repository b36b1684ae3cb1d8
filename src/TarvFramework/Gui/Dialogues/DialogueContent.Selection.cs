using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Selecting a choice with keys or a stick.
public partial class DialogueContent
{
    /// <summary>The index of the selected choice. Setting it notifies the controller, even if the value stays the same.</summary>
    public override int Selection
    {
        get => selection;
        set
        {
            if (value != selection && value >= 0 && value < choices.Length)
                Select(value);
            if (Box != null)
                ControlInterface?.SelectionChanged(selection, Box);
        }
    }

    private void Select(int value)
    {
        if (Box == null)
        {
            selection = value;
            return;
        }
        // The selected choice is shifted sideways. Only the old and the new selection have to be
        // moved, so the dialogue needs no new layout.
        Selected?.MoveX(-Box.settings.selectedChoiceOffset);
        if (Box.settings is { choiceMode: ChoiceButtonMode.Circle, circleRotateSelection: true })
            TurnCircle(value);
        selection = value;
        ScrollToSelection();
        Selected!.MoveX(Box.settings.selectedChoiceOffset);
        SetPortrait(ShownPortrait);
        CreatePortraitObject();
        SelectObject();
    }

    private void MoveSelection(MenuControls controls)
    {
        var (settings, isHorizontal) = (Box!.settings, Box.settings.columnFill == ColumnFill.Horizontal);
        if (settings is { choiceMode: ChoiceButtonMode.Circle, circleRotateSelection: false, circleRadialSelection: true })
        {
            SelectByAngle(Tarv.InputKeys.Get(controls.horizontalAxisID).GetAxis(), Tarv.InputKeys.Get(controls.verticalAxisID).GetAxis());
            return;
        }
        var isList = settings.choiceMode == ChoiceButtonMode.List;
        // Ignores up and down in a list with a single row, where they would only play a sound. The same
        // applies to left and right in a single column.
        var (rows, columns) = isHorizontal ? (runs, runLength) : (runLength, runs);
        var up = isList && rows < 2 ? 0 : ReadAxis(controls.verticalAxisID);
        var right = isList && columns < 2 ? 0 : ReadAxis(controls.horizontalAxisID);
        if (up != 0)
            Step(-MathF.Sign(up) * (isHorizontal ? runLength : 1));
        else if (right != 0)
            Step(MathF.Sign(right) * (isHorizontal ? 1 : runLength));
    }

    private void SelectByAngle(float right, float up)
    {
        if (choiceAngle == 0 || MathF.Abs(right) <= RestingAxis && MathF.Abs(up) <= RestingAxis)
            return;
        var way = InputHelper.JoystickToAngle(right, up, 0) - Box!.settings.circleFirstOffset;
        if (Box.settings.circleInverse)
            way = -way;
        ValueHelper.ToAngle(ref way);
        var last = (choices.Length - 1) * choiceAngle;
        // The choices may fill only a part of the circle. A push towards the gap selects the choice at its nearer end.
        var value = way <= last ? (int)MathF.Round(way / choiceAngle) : way - last < 360 - way ? choices.Length - 1 : 0;
        if (value == selection)
            return;
        Box.Audio.PlayCursorMove();
        Selection = value;
    }

    private void Step(int add)
    {
        Box!.Audio.PlayCursorMove();
        ChangeSelection(add);
        lastMove = Clock.ExactRealNow;
    }

    /// <summary>
    /// Moves the selection by the given number of choices. 1 and −1 move it within its row or column. Other numbers move it to another row
    /// or column.
    /// </summary>
    private void ChangeSelection(int add)
    {
        if (runLength < 1 || choices.Length == 0)
            return;
        var (target, count) = (selection + add, choices.Length);
        // A step beyond one end of a row or column leads to its other end, not into the next row or column.
        if (add is 1 or -1)
        {
            var isInside = runLength > 1 && target >= 0 && target < count;
            if (isInside && add < 0 && (target + 1) % runLength == 0)
                target += runLength;
            else if (isInside && add > 0 && target % runLength == 0)
                target -= runLength;
        }
        else if (target < 0)
            target += runLength * runs;
        else if (target >= count)
            target -= runLength * runs;
        // With "loop", the selection jumps from the last choice to the first, and from the first to the last.
        // Otherwise it stops at the first or last choice.
        Selection = Box!.settings.loop ? target < 0 ? count - 1 : target >= count ? 0 : target : Math.Clamp(target, 0, count - 1);
    }

    /// <summary>
    /// Scrolls just far enough to show the selected choice. Scrolls to the top for the first choice, or if there are no choices.
    /// </summary>
    private void ScrollToSelection()
    {
        if (choices.Length == 0)
            Scroll = Vector2.Zero;
        if (Selected == null || Box!.settings is { choiceMode: ChoiceButtonMode.Circle, circleRotateSelection: true, circleInterpolate: true })
            return;
        var button = Selected.buttonBounds;
        var y = selection == 0 ? 0 : button.Y < Scroll.Y ? button.Y : MathF.Max(Scroll.Y, button.YMax - contentBounds.Height);
        Scroll = new(Scroll.X, y);
    }

    #region Choices on a circle that turns

    /// <summary>Turns the circle until the given choice is where the first choice was at the beginning.</summary>
    private void TurnCircle(int value)
    {
        var settings = Box!.settings;
        var way = settings.circleInverse ? -1 : 1;
        var first = 180 - settings.circleFirstOffset;
        if (settings is { circleInterpolate: true, circleInterpolation: not null })
            turn.Start(first + way * choiceAngle * selection, way * TurnDistance(value));
        else
            PlaceOnCircle(first + way * choiceAngle * value);
    }

    /// <summary>Returns how far to turn the circle to reach a choice in the shorter direction, in degrees; negative to turn backwards.</summary>
    private float TurnDistance(int value)
    {
        var (steps, count, gap) = (value - selection, choices.Length, 360 - Box!.settings.circleDegree);
        // The shorter way can lead across the gap between the last choice and the first. This gap can be wider
        // or narrower than those between the other choices.
        if (steps < 0 && steps + count < -steps)
            return gap > 0 ? choiceAngle * (steps + count - 1) + gap : choiceAngle * (steps + count);
        if (steps > 0 && count - steps < steps)
            return gap > 0 ? choiceAngle * (steps - count + 1) - gap : choiceAngle * (steps - count);
        return choiceAngle * steps;
    }

    /// <param name="angle">The angle of the first choice, in degrees; 0 points down.</param>
    private void PlaceOnCircle(float angle)
    {
        var settings = Box!.settings;
        for (var i = 0; i < choices.Length; i++)
        {
            var own = angle + (settings.circleInverse ? i : -i) * choiceAngle;
            choices[i].SetPosition(VectorHelper.CirclePosition(circlePosition, settings.circleRadius, own), settings.circleChoiceAnchor);
        }
    }

    #endregion
}
