using System;
using System.Numerics;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

// Places text, choices and tabs in the box, according to the box's settings.
public partial class DialogueContent
{
    /// <summary>The number of choices in a run. A run is a row if the choices are filled in row by row, otherwise a column.</summary>
    private int runLength = 1;

    /// <summary>The number of runs that the choices fill. <see cref="runLength"/> explains what a run is.</summary>
    private int runs = 1;

    /// <summary>The angle between two choices on the circle, in degrees.</summary>
    private float choiceAngle;
    private Vector2 circlePosition;

    protected override float Lay(float width)
    {
        var (box, settings, padding) = (Box!, Box!.settings, Box.boxPadding);
        var area = new Rect(0, 0, (width - settings.textColumnSpacing * (settings.textColumns - 1)) / settings.textColumns,
            box.bounds.Height - padding.Y - padding.W - TabsHeight);
        LayText(area);
        var height = content!.bounds.Height;
        if (Data != null)
        {
            var place = area with { Height = 0 };
            Data.CreateHUDContent(box, adjustWidth: false, adjustHeight: true, ref place);
            if (settings.heightAdjustment != BoxHeightAdjustment.None || place.Height <= area.Height)
                height = MathF.Max(height, place.Height);
        }
        if (choices.Length > 0)
            LayChoices(new(0, height > 0 ? height + settings.choiceOffsetToText : 0, width, area.Height), ref height);
        return height;
    }

    /// <summary>
    /// Whether the box can have OK and Cancel buttons. Boxes with choices have none, except for pages about combatants in menus:
    /// there, these buttons turn the page and close the menu.
    /// </summary>
    protected override bool HasButtons => choices.Length == 0 || ControlInterface is CombatantMenuPart;

    private void LayText(Rect area)
    {
        var settings = Box!.settings;
        var pauses = keepsTyping && content != null ? content.PausesPassed : 0;
        text = TextHelper.ReplaceSpecials(text);
        content = new(text, area, settings.lineSpacing, settings.alignment, settings.vAlignment, settings.heightAdjustment,
            settings.oneline && choices.Length == 0, settings.textFormat, Box.IconSize, settings.textColumns, settings.textColumnSpacing,
            hasPages: choices.Length == 0 && Box.controlable);
        // A text can get a new layout while it is being typed. Pauses that are already over must not happen again.
        content.PassPauses(pauses);
        if (!keepsTyping)
            typing.Begin(settings);
    }

    #region Choices

    /// <param name="height">The height of the content so far. It is increased to include all choices.</param>
    private void LayChoices(Rect area, ref float height)
    {
        var settings = Box!.settings;
        selection = Math.Clamp(selection, 0, choices.Length - 1);
        var titleWidth = LayTitles(area);
        var listed = settings.choiceMode switch
        {
            ChoiceButtonMode.List => choices.Length,
            ChoiceButtonMode.Position => Math.Max(0, choices.Length - settings.choicePosition.Length),
            _ => 0,
        };
        var width = area.Width;
        area.Width = SetGrid(listed, width, titleWidth);
        var highest = 0f;
        for (var i = 0; i < choices.Length; i++)
        {
            if (FixedSize(i) is { } size)
                choices[i].InitContent(Box, new(area.Position, size), settings.buttonSettings, false);
            else
                choices[i].InitContent(Box, area, settings.buttonSettings, true);
            highest = MathF.Max(highest, choices[i].buttonBounds.Height);
        }
        foreach (var choice in choices)
        {
            if (settings.choiceDefineHeight || settings.cAdjustHeight)
                choice.SetHeight(settings.choiceDefineHeight ? settings.choiceHeight : highest);
            choice.AdjustVerticalContentPosition(settings.choiceTitleVerticalAlignment, settings.buttonSettings);
        }
        switch (settings.choiceMode)
        {
            case ChoiceButtonMode.List:
                LayHeader(ref area);
                PlaceList(0, area.Position, area.Width + titleWidth);
                break;
            case ChoiceButtonMode.Circle:
                PlaceCircle(width, area.Y, highest);
                break;
            default:
                PlaceAtPositions(area, area.Width + titleWidth);
                break;
        }
        foreach (var choice in choices)
            height = MathF.Max(height, choice.buttonBounds.YMax);
        Selected!.MoveX(settings.selectedChoiceOffset);
    }

    /// <summary>Gives all titles the width of the widest one. Returns the width that they need, including the space after them.</summary>
    private float LayTitles(Rect area)
    {
        var settings = Box!.settings;
        float widest;
        if (settings.choiceSetTitleWidth || settings.alignmentTitle == TextAlignment.Left)
            widest = LayTitles(area, settings.choiceSetTitleWidth ? settings.choiceTitleWidth : -1, settings.alignmentTitle);
        else
        {
            // Measures the titles with left alignment first, since a centred or right-aligned text would fill the whole width of its area.
            widest = LayTitles(area, -1, TextAlignment.Left);
            if (widest > 0)
                LayTitles(area, widest - settings.choiceTitlePadding - settings.buttonSettings.padding.X, settings.alignmentTitle);
        }
        foreach (var choice in choices)
            choice.titleBounds.Width = widest;
        return widest > 0 ? widest + settings.choiceSpacing.X : 0;
    }

    /// <param name="width">The width of each title; −1 for the width of its text.</param>
    /// <returns>The width of the widest title.</returns>
    private float LayTitles(Rect area, float width, TextAlignment alignment)
    {
        var (settings, widest) = (Box!.settings, 0f);
        for (var i = 0; i < choices.Length; i++)
        {
            choices[i].iconSize ??= Box.IconSize;
            choices[i].InitTitle(area, settings.buttonSettings, settings.choiceTitlePadding, width, alignment, settings.vAlignmentTitle, FixedSize(i) == null);
            if (choices[i].HasTitle)
                widest = MathF.Max(widest, choices[i].titleBounds.Width);
        }
        return widest;
    }

    private Vector2? FixedSize(int choice) =>
        Box!.settings is { choiceMode: ChoiceButtonMode.Position } settings && choice < settings.choicePosition.Length && settings.choicePosition[choice].setSize
            ? settings.choicePosition[choice].size : null;

    /// <summary>Calculates how many rows and columns the listed choices need. Returns the width of a button without its title.</summary>
    private float SetGrid(int listed, float width, float titleWidth)
    {
        var settings = Box!.settings;
        var columns = Math.Max(1, settings.choiceColumns);
        (runLength, runs) = (1, 1);
        if (listed > 0)
        {
            var rows = (listed + columns - 1) / columns;
            (runLength, runs) = settings.columnFill == ColumnFill.Horizontal ? (columns, rows) : (rows, columns);
        }
        if (settings.choiceDefineWidth)
            return settings.choiceWidth;
        if (listed == 0)
            return width;
        if (listed == 1)
            columns = 1;
        return (width - (columns - 1) * settings.choiceSpacing.X) / columns - titleWidth;
    }

    private void LayHeader(ref Rect area)
    {
        if (header == null)
            return;
        var (settings, headers, first) = (Box!.settings, Box.Headers, choices[0]);
        header.IconSize ??= Box.IconSize;
        if (Array.Exists(choices, choice => choice.HasTitle))
            header.InitTitle(first.titleBounds with { Y = area.Y }, headers, settings.alignmentTitle, settings.vAlignmentTitle);
        var button = first.buttonBounds with { Y = area.Y };
        header.InitContent(button, headers, settings.buttonSettings.alignment, settings.buttonSettings.vAlignment);
        if (Array.Exists(choices, choice => choice.HasInfo))
            header.InitInfo(button, headers, settings.buttonSettings.alignmentInfo, settings.buttonSettings.vAlignmentInfo);
        area.Y = header.Height + headers.padding.W;
    }

    /// <param name="width">The width of a button together with its title.</param>
    private void PlaceList(int first, Vector2 origin, float width)
    {
        var (settings, isHorizontal) = (Box!.settings, Box.settings.columnFill == ColumnFill.Horizontal);
        var offset = settings.choiceDefineWidth ? settings.choiceOffsetX : 0;
        var space = settings.choiceSpacing;
        var at = origin;
        var run = 0;
        var inRun = 0;
        var height = 0f;
        for (var i = first; i < choices.Length; i++, inRun++)
        {
            if (inRun == runLength)
            {
                run++;
                inRun = 0;
                at = isHorizontal ? new(origin.X + run * offset, at.Y + height + space.Y) : new(origin.X + run * (width + space.X), origin.Y);
                height = 0;
            }
            else if (i > first && isHorizontal)
                at.X += width + space.X;
            else if (i > first)
            {
                at = new(at.X + offset, at.Y + height + space.Y);
                height = 0;
            }
            choices[i].SetPosition(at);
            height = MathF.Max(height, choices[i].buttonBounds.Height);
        }
    }

    private void PlaceCircle(float width, float top, float highest)
    {
        var settings = Box!.settings;
        // A single choice has no gap to a neighbour, so the division by the number of gaps would return infinity.
        choiceAngle = choices.Length == 1 ? 0 : settings.circleDegree < 360 ? settings.circleDegree / (choices.Length - 1) : 360f / choices.Length;
        circlePosition = new(width / 2, top + settings.circleRadius + GUIHelper.GetRectAnchor(new(0, 0, 0, highest), settings.circleChoiceAnchor).Y);
        var turned = settings.circleRotateSelection ? selection * choiceAngle * (settings.circleInverse ? -1 : 1) : 0;
        PlaceOnCircle(180 - settings.circleFirstOffset + turned);
    }

    /// <summary>
    /// Places the choices at the positions in the settings. If there are more choices than positions, the
    /// remaining choices are listed below the lowest one.
    /// </summary>
    private void PlaceAtPositions(Rect area, float width)
    {
        var settings = Box!.settings;
        var (placed, bottom) = (Math.Min(choices.Length, settings.choicePosition.Length), area.Y);
        for (var i = 0; i < placed; i++)
        {
            choices[i].SetPosition(area.Position + settings.choicePosition[i].position, settings.choicePosition[i].anchor);
            bottom = MathF.Max(bottom, choices[i].buttonBounds.YMax + settings.choiceSpacing.Y);
        }
        PlaceList(placed, new(area.X, bottom), width);
        // The positions needn't form rows or columns. So the keys for all directions only select the next or the previous choice.
        (runLength, runs) = (1, 1);
    }

    #endregion
}
