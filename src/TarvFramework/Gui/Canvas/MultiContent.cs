using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using Halden;

namespace TarvFramework;

/// <summary>
/// The labels of a text, which can contain codes, for example for icons and pauses. <see cref="RemainingText"/> is the part that
/// doesn't fit into the area.
/// </summary>
public class MultiContent
{
    private static readonly ConditionalWeakTable<GuiStyle, GuiStyle> unwrapped = [];

    /// <summary>The labels, in reading order.</summary>
    public readonly List<BaseLabel> label = [];

    /// <summary>The area of the text. Its width and height aren't a size, but the coordinates of the lower right corner.</summary>
    public Rect bounds;

    /// <param name="oneline">Whether the text is shortened to its first line.</param>
    /// <param name="iconSize">The size of icons; null for the default in the menu settings.</param>
    /// <param name="startIcon">An icon before the text; null for none.</param>
    /// <param name="contentIcon">The icon for the code <see cref="TextCode.ContentIcon"/>; null for none.</param>
    /// <param name="hasPages">Whether the caller shows <see cref="RemainingText"/> on further pages. Otherwise it is lost, so as much
    /// text as possible is placed in the area.</param>
    public MultiContent(string text, Rect textBounds, float lineSpacing, TextAlignment alignment, VerticalTextAlignment vAlignment,
        BoxHeightAdjustment heightAdjustment, bool oneline, TextFormat textFormat, IconSizeSetting? iconSize, int columns = 1, float columnSpacing = 10,
        MultiContentIcon? startIcon = null, Texture? contentIcon = null, bool hasPages = false) =>
        RemainingText = new TextLayout(this, text, textBounds, textFormat, alignment, vAlignment)
        {
            ContentIcon = contentIcon, LineSpacing = lineSpacing, HeightAdjustment = heightAdjustment, IsOneLine = oneline,
            IconWidth = iconSize?.Width ?? -1, IconHeight = iconSize?.Height ?? -1, Columns = columns, ColumnSpacing = columnSpacing,
            HasPages = hasPages,
        }.Run(startIcon);

    /// <summary>The text for the next page, beginning with codes that continue the format; empty if everything is shown.</summary>
    public string RemainingText { get; }

    /// <summary>
    /// The skin's style for labels, but without automatic line breaks, since these texts have already been split into lines.
    /// </summary>
    public static GuiStyle LabelStyle => unwrapped.GetValue(Gui.Skin.label, static style => new(style) { wordWrap = false });

    /// <summary>Returns the size of a text that contains no codes.</summary>
    public static Vector2 Measure(string text, TextFormat format) => Styled(format, format.fontSize, format.fontStyle).Measure(text);

    internal static GuiStyle Styled(TextFormat format, int size, FontStyle fontStyle)
    {
        var style = new GuiStyle(LabelStyle) { fontSize = size, fontStyle = fontStyle };
        style.font = format.font.IsAlive() ? format.font : Tarv.GUI.IsNewUI ? UIHelper.DefaultFont : style.font;
        return style;
    }

    public void ChangePosition(float xAdd, float yAdd)
    {
        foreach (var piece in label)
        {
            piece.ChangeX(xAdd);
            piece.ChangeY(yAdd);
        }
    }

    /// <summary>
    /// Moves a centred or right-aligned text to the left edge of its area, and makes the area narrower by the free space.
    /// </summary>
    internal void TrimLeft()
    {
        var left = float.PositiveInfinity;
        foreach (var piece in label)
            if (piece.bounds.Width > 0)
                left = MathF.Min(left, piece.bounds.X);
        var room = left - bounds.X;
        if (!float.IsFinite(room))
            return;
        ChangePosition(-room, 0);
        bounds.Width -= room;
    }

    /// <summary>
    /// Moves a centred or right-aligned text to the left, to correct a layout in which the padding wasn't subtracted from the width.
    /// </summary>
    /// <param name="padding">The padding on the left and on the right together, in pixels.</param>
    internal void MoveLeft(float padding, TextAlignment alignment)
    {
        var way = alignment switch { TextAlignment.Right => padding, TextAlignment.Center => padding / 2, _ => 0 };
        foreach (var piece in label)
            way = MathF.Min(way, piece.bounds.X);
        ChangePosition(-way, 0);
    }

    /// <summary>
    /// Moves the whole text, so that its anchor point is at a position in a cell. The text must have been laid out at the cell's
    /// upper left corner.
    /// </summary>
    /// <param name="relativeTo">The point of the cell from which the position is measured, for example its centre.</param>
    internal void Place(Vector2 position, TextAnchor anchor, Rect cell, TextAnchor relativeTo)
    {
        var way = GUIHelper.GetOffset(position, bounds.Size - cell.Position, anchor, cell, relativeTo);
        ChangePosition(way.X, way.Y);
    }

    /// <summary>Draws all labels in the immediate-mode GUI.</summary>
    public void Show()
    {
        var style = LabelStyle;
        foreach (var piece in label)
            piece.Show(style);
    }

    /// <summary>Creates the labels' objects on the canvas.</summary>
    public void CreateObjects(GUIBox box, WorldObject parent)
    {
        foreach (var piece in label)
            piece.CreateObject(box, parent);
    }

    /// <summary>
    /// On the canvas, shows the part of the text that has been typed so far, and hides the rest. <see cref="ShowTyped"/> does the same in
    /// the immediate-mode GUI, and describes the parameters and the result.
    /// </summary>
    public bool TypeObjects(ref int typed, ref float interval, ref float soundInterval)
    {
        var left = typed;
        for (var i = 0; i < label.Count; i++)
        {
            var piece = label[i];
            if (piece.Length >= left)
            {
                piece.NewUITyping(Math.Max(left, 0), left > 0);
                for (i++; i < label.Count; i++)
                    label[i].NewUITyping(0, show: false);
                return true;
            }
            if (piece is WaitLabel wait)
            {
                interval = soundInterval = wait.Time;
                // The first letter after the pause has already been counted as typed. Subtract it again, so that it doesn't appear before
                // the pause is over.
                typed--;
                label.RemoveAt(i);
                PausesPassed++;
                return true;
            }
            piece.NewUITyping(-1, show: true);
            left -= piece.Length;
        }
        return false;
    }

    /// <summary>Shows the whole text on the canvas immediately, instead of typing it letter by letter.</summary>
    public void NewUIFullTyped()
    {
        foreach (var piece in label)
            piece.NewUITyping(-1, show: true);
    }

    /// <summary>How many of the text's pauses the typing has reached so far.</summary>
    internal int PausesPassed { get; private set; }

    /// <summary>Removes the text's first pauses. Called after a new layout, so that pauses that are already over aren't repeated.</summary>
    /// <param name="count">How many pauses the typing had reached before the new layout.</param>
    internal void PassPauses(int count)
    {
        for (; PausesPassed < count && label.Find(piece => piece is WaitLabel) is { } pause; PausesPassed++)
            label.Remove(pause);
    }

    /// <summary>
    /// Draws the part of the text that has been typed so far. When the typing reaches a pause, both
    /// intervals are set to the length of the pause.
    /// </summary>
    /// <param name="typed">The number of letters that have been typed.</param>
    /// <param name="interval">Seconds until the next letter.</param>
    /// <param name="soundInterval">Seconds until the next sound.</param>
    /// <returns>Whether the typing continues; false once <paramref name="typed"/> is greater than the length of the text.</returns>
    public bool ShowTyped(ref int typed, ref float interval, ref float soundInterval)
    {
        var (style, left) = (LabelStyle, typed);
        for (var i = 0; i < label.Count; i++)
        {
            var piece = label[i];
            if (piece.Length >= left)
            {
                if (left > 0)
                    piece.Show(style, left);
                return true;
            }
            if (piece is WaitLabel wait)
            {
                interval = soundInterval = wait.Time;
                typed--;
                label.RemoveAt(i);
                PausesPassed++;
                return true;
            }
            piece.Show(style);
            left -= piece.Length;
        }
        return false;
    }
}

/// <summary>An icon for a text, with its size.</summary>
public class MultiContentIcon
{
    /// <param name="width">The width in pixels. If width or height is −1, it is calculated from the other. If both are −1, the icon keeps its
    /// own size.</param>
    public MultiContentIcon(Texture? icon, int width = -1, int height = -1)
    {
        Icon = icon;
        Size = icon.IsAlive() ? new(icon.Width, icon.Height) : Vector2.Zero;
        if (width >= 0 || height >= 0)
            SetSize(width, height);
    }

    public Texture? Icon { get; }

    public Vector2 Size { get; private set; }

    public void SetSize(int width, int height)
    {
        if (Icon is not { Width: > 0, Height: > 0 } icon)
            return;
        if (width < 0)
            width = (int)((float)height / icon.Height * icon.Width);
        else if (height < 0)
            height = (int)((float)width / icon.Width * icon.Height);
        Size = new(width, height);
    }
}

public enum IconSizeType { OriginalSize = 0, WidthScale = 1, HeightScale = 2, WidthAndHeight = 3 }

/// <summary>The size of icons. A side that isn't set follows from the picture's proportions.</summary>
public class IconSizeSetting : BaseData
{
    /// <summary>Which sides of the icon are set: the width, the height, both or neither. The other sides follow from the picture.</summary>
    public IconSizeType type;
    public int width = 100;
    public int height = 100;

    /// <summary>The width in pixels; −1 if it isn't set.</summary>
    public int Width => type is IconSizeType.WidthScale or IconSizeType.WidthAndHeight ? width : -1;

    public int Height => type is IconSizeType.HeightScale or IconSizeType.WidthAndHeight ? height : -1;

    public MultiContentIcon GetIcon(Texture? texture) => new(texture, Width, Height);
}
