using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using Halden;

namespace TarvFramework;

/// <summary>
/// A text with codes for formats, icons, places and pauses, laid out into labels. What doesn't fit is left for another page.
/// </summary>
public class MultiContent
{
    private static readonly ConditionalWeakTable<GuiStyle, GuiStyle> unwrapped = [];

    /// <summary>In reading order.</summary>
    public readonly List<BaseLabel> label = [];

    /// <summary>Where the text area was, and how far the labels reach, counted from 0.</summary>
    public Rect bounds;

    /// <param name="oneline">The text ends after its first line.</param>
    /// <param name="iconSize">None takes the menus' default.</param>
    /// <param name="startIcon">Stands before the text.</param>
    /// <param name="contentIcon">Stands where the text asks for the icon of what it describes.</param>
    public MultiContent(string text, Rect textBounds, float lineSpacing, TextAlignment alignment, VerticalTextAlignment vAlignment,
        BoxHeightAdjustment heightAdjustment, bool oneline, TextFormat textFormat, IconSizeSetting? iconSize, int columns = 1, float columnSpacing = 10,
        MultiContentIcon? startIcon = null, Texture? contentIcon = null) =>
        RemainingText = new TextLayout(this, text, textBounds, textFormat, alignment, vAlignment)
        {
            ContentIcon = contentIcon, LineSpacing = lineSpacing, HeightAdjustment = heightAdjustment, IsOneLine = oneline,
            IconWidth = iconSize?.Width ?? -1, IconHeight = iconSize?.Height ?? -1, Columns = columns, ColumnSpacing = columnSpacing,
        }.Run(startIcon);

    /// <summary>The text of the next page, which begins in the same format; empty when all is shown.</summary>
    public string RemainingText { get; }

    /// <summary>The skin's style for texts that are already broken into lines.</summary>
    public static GuiStyle LabelStyle => unwrapped.GetValue(Gui.Skin.label, static style => new(style) { wordWrap = false });

    /// <summary>The size of a text without codes.</summary>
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

    /// <summary>Takes away the room that the alignment has left before the text.</summary>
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

    /// <summary>Takes an aligned text out of the padding that its area reaches into; it never leaves the area's left edge.</summary>
    internal void MoveLeft(float padding, TextAlignment alignment)
    {
        var way = alignment switch { TextAlignment.Right => padding, TextAlignment.Center => padding / 2, _ => 0 };
        foreach (var piece in label)
            way = MathF.Min(way, piece.bounds.X);
        ChangePosition(-way, 0);
    }

    /// <summary>Moves the labels, which were laid out from the corner of a cell, to a place in it.</summary>
    internal void Place(Vector2 position, TextAnchor anchor, Rect cell, TextAnchor relativeTo)
    {
        var way = GUIHelper.GetOffset(position, bounds.Size - cell.Position, anchor, cell, relativeTo);
        ChangePosition(way.X, way.Y);
    }

    /// <summary>Draws all labels in the immediate GUI.</summary>
    public void Show()
    {
        var style = LabelStyle;
        foreach (var piece in label)
            piece.Show(style);
    }

    /// <summary>Makes the labels' objects on the canvas.</summary>
    public void CreateObjects(GUIBox box, WorldObject parent)
    {
        foreach (var piece in label)
            piece.CreateObject(box, parent);
    }

    /// <summary>The same as <see cref="ShowTyped"/> on the canvas, where labels that are still to come are hidden.</summary>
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
                // The letter behind the pause was counted already, and comes after it.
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

    /// <summary>Shows all labels on the canvas, whatever was typed.</summary>
    public void NewUIFullTyped()
    {
        foreach (var piece in label)
            piece.NewUITyping(-1, show: true);
    }

    /// <summary>How often the typing has paused.</summary>
    internal int PausesPassed { get; private set; }

    /// <summary>The text was laid out anew while it was typed: these pauses are over.</summary>
    internal void PassPauses(int count)
    {
        for (; PausesPassed < count && label.Find(piece => piece is WaitLabel) is { } pause; PausesPassed++)
            label.Remove(pause);
    }

    /// <summary>Draws what is typed so far. A pause holds the typing up once, and the last label ends it.</summary>
    /// <param name="typed">The letters that are typed.</param>
    /// <param name="interval">Seconds until the next letter.</param>
    /// <param name="soundInterval">Seconds until the next sound.</param>
    /// <returns>False when all is typed.</returns>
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

/// <summary>An icon on its way into a text.</summary>
public class MultiContentIcon
{
    /// <param name="width">Pixels; −1 follows the height, and the other way round.</param>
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

/// <summary>How large icons are; what isn't set follows the picture's shape.</summary>
public class IconSizeSetting : BaseData
{
    /// <summary>Whether the icon's width, height or both are set. What isn't follows from the picture's shape.</summary>
    public IconSizeType type;
    public int width = 100;
    public int height = 100;

    /// <summary>−1 when it isn't set.</summary>
    public int Width => type is IconSizeType.WidthScale or IconSizeType.WidthAndHeight ? width : -1;

    public int Height => type is IconSizeType.HeightScale or IconSizeType.WidthAndHeight ? height : -1;

    public MultiContentIcon GetIcon(Texture? texture) => new(texture, Width, Height);
}
