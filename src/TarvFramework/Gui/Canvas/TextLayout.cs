using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Lays a text out, once. It walks from code to code: each piece of text between two codes becomes a label in one format,
/// or several where the line ends inside it.
/// </summary>
internal sealed class TextLayout
{
    private const int FewestMeasured = 128;

    /// <summary>As wide as a Japanese or Chinese character.</summary>
    private const char WideBlank = '\u3000';

    /// <summary>Characters of a script without blanks that a last line takes along: a verb's ending alone looks lost.</summary>
    private const int FewestLast = 4;

    private readonly MultiContent content;
    private readonly string text;
    private readonly TextFormat format;
    private readonly GuiStyle style;
    private readonly Rect firstArea;
    private readonly TextLook defaults;
    private readonly TextCodeReader codes;
    private Rect area;
    private Vector2 at;
    private int column = 1;

    /// <summary>The first label of the present line.</summary>
    private int lineStart;

    // A code has set x or y, so that the line isn't aligned that way.
    private bool isXFixed, isYFixed;
    private Vector2 lastSize;

    /// <summary>The next piece begins with a blank, behind an icon.</summary>
    private bool blankBefore;

    /// <summary>The part of a format that codes can change.</summary>
    internal record struct TextLook(int Color, int Shadow, int Size, FontStyle Style, TextAlignment Alignment, VerticalTextAlignment VAlignment);

    public TextLayout(MultiContent content, string text, Rect area, TextFormat format, TextAlignment alignment, VerticalTextAlignment vAlignment)
    {
        (this.content, this.text, this.format, this.area, firstArea) = (content, text, format, area, area);
        defaults = new(format.colorID, format.shadowColorID, format.fontSize, format.fontStyle, alignment, vAlignment);
        style = MultiContent.Styled(format, format.fontSize, format.fontStyle);
        codes = new(this, text, defaults);
        at = area.Position;
    }

    public Texture? ContentIcon { get; init; }
    public float LineSpacing { get; init; }
    public BoxHeightAdjustment HeightAdjustment { get; init; }
    public bool IsOneLine { get; init; }
    public int Columns { get; init; }
    public float ColumnSpacing { get; init; }
    public int IconWidth { get; set; }
    public int IconHeight { get; set; }

    /// <summary>Answers what is left for the next page.</summary>
    public string Run(MultiContentIcon? startIcon)
    {
        if (startIcon != null)
            PlaceStartIcon(startIcon);
        var start = 0;
        if (text != "")
            while (LayPiece(ref start)) { }
        SetBounds();
        SplitColumns();
        return start >= text.Length ? ""
            : TextHelper.GetTextFormatString(codes.Wanted.Color, codes.Wanted.Shadow, codes.Wanted.Size, codes.Wanted.Style)
                + TextHelper.GetAlignmentString(codes.Wanted.Alignment) + TextHelper.GetVAlignmentString(codes.Wanted.VAlignment) + text[start..];
    }

    public MultiContentIcon CreateIcon(Texture icon) =>
        IconWidth < 0 && IconHeight < 0 ? Tarv.MenuSettings.defaultIconSize.GetIcon(icon) : new(icon, IconWidth, IconHeight);

    private void PlaceStartIcon(MultiContentIcon icon)
    {
        Place(icon);
        blankBefore = at.X <= area.XMax;
        if (!blankBefore)
            at = new(area.X, at.Y + icon.Size.Y + LineSpacing);
    }

    private void Place(MultiContentIcon icon)
    {
        Add(new ImageLabel(icon.Icon, new(at, icon.Size)));
        at.X += icon.Size.X;
        lastSize = icon.Size;
    }

    private void Add(BaseLabel label)
    {
        label.allowResize = false;
        content.label.Add(label);
    }

    /// <summary>Lays the text up to the next code or line feed, and moves the start behind it.</summary>
    /// <returns>False when nothing more finds room, or a page ends.</returns>
    private bool LayPiece(ref int start)
    {
        codes.Adopt();
        (style.fontSize, style.fontStyle) = (codes.Current.Size, codes.Current.Style);
        MoveAsAsked();
        if (codes.Wait > 0)
            Add(new WaitLabel(codes.Wait));
        codes.Forget();
        var (end, next, isLineEnd) = FindEnd(start);
        var (before, isLineEmpty) = (start, at.X <= area.X);
        if (end > start && !TryPlace(ref start, end))
        {
            // The code behind the piece is read again with what is left.
            codes.TakeBack();
            if (start == before && isLineEmpty)
            {
                SkipTooWide(ref start, end);
                return true;
            }
            EndLine(ref start, null, out var isFull);
            return !isFull;
        }
        var icon = codes.Icon;
        if (icon != null)
            // The width of a point parts an icon from the text before it.
            at.X += style.Measure(".").X;
        if (icon != null && at.X + icon.Size.X <= area.XMax)
        {
            Place(icon);
            (icon, blankBefore) = (null, true);
        }
        start = next;
        // What a code at the very end asks for comes with one more piece, which is empty.
        var isFinished = codes.IsPageEnd || start >= text.Length && next == end;
        if (icon == null && !isLineEnd && !isFinished)
            return true;
        EndLine(ref start, icon, out var isAreaFull);
        return !isFinished && !isAreaFull;
    }

    /// <summary>What no line holds is left out, or it would wait for ever for a page that does.</summary>
    private void SkipTooWide(ref int start, int end)
    {
        do
            start += char.IsHighSurrogate(text[start]) && start + 1 < end ? 2 : 1;
        while (start < end && CountFitting(start, Math.Min(end, start + 2)) == 0);
    }

    /// <summary>Where the piece ends, and where the text goes on behind a code or line feed.</summary>
    private (int End, int Next, bool IsLineEnd) FindEnd(int start)
    {
        var end = text.AsSpan(start).IndexOfAny('#', '\n');
        if (end < 0)
            return (text.Length, text.Length, false);
        end += start;
        if (text[end] == '\n')
            return (end, end + 1, true);
        if (end + 1 == text.Length)
            return (end + 1, end + 1, false);
        // Two of them show one.
        return text[end + 1] == '#' ? (end + 1, end + 2, false) : (end, codes.Read(end), false);
    }

    private void MoveAsAsked()
    {
        if (codes.X is { } x)
            at.X = codes.IsXAdded ? at.X + x : x;
        if (codes.Y is { } y)
            at.Y = codes.IsYAdded ? at.Y + y : y;
        isXFixed |= codes.X != null;
        isYFixed |= codes.Y != null;
    }

    /// <summary>Makes a label of the text up to the end, or of as much as the line holds.</summary>
    /// <returns>False when the line is full; the start then stands before what is left.</returns>
    private bool TryPlace(ref int start, int end)
    {
        var fitting = CountFitting(start, end);
        if (fitting == end - start)
        {
            AddText(start, end);
            start = end;
            return true;
        }
        var most = fitting > 2 * FewestLast && IsWide(text[end - 1]) ? Math.Min(fitting, end - start - FewestLast) : fitting;
        if (FindBreak(start, start + most) is { } last)
        {
            AddText(start, text[last] == ' ' ? last + 1 : last);
            // It parts two sentences, and where the line ends they are parted.
            start = text[last] == WideBlank ? last + 1 : last;
        }
        else if (at.X <= area.X || isXFixed && text[start] != ' ')
        {
            // A word that is wider than a whole line is cut where the line ends.
            if (fitting > 0)
                AddText(start, start + fitting);
            start += fitting;
        }
        return false;
    }

    private void AddText(int start, int end)
    {
        var piece = Piece(start, end);
        lastSize = style.Measure(piece);
        var look = codes.Current;
        var own = format.Copy();
        (own.colorID, own.shadowColorID, own.fontSize, own.fontStyle) = (look.Color, look.Shadow, look.Size, look.Style);
        Add(new TextLabel(piece, new(at, lastSize), own));
        at.X += lastSize.X;
        blankBefore = false;
    }

    private string Piece(int start, int end) => blankBefore ? $" {text.AsSpan(start, end - start)}" : text[start..end];

    /// <summary>How many characters find room in the line.</summary>
    private int CountFitting(int start, int end)
    {
        // A text fits into the width that was measured for it, whatever was rounded on the way.
        var room = area.XMax - at.X - style.padding.Width + 0.01f;
        // A long text is measured line by line, not whole for each.
        for (var length = FewestMeasured; ; length *= 2)
        {
            var stop = Math.Min(end, start + length);
            var block = style.Lay(Piece(start, stop));
            if (block.Size.X > room)
                return CountFitting(block, start, stop - start, room);
            if (stop == end)
                return end - start;
        }
    }

    private int CountFitting(TextBlock block, int start, int tooMany, float room)
    {
        var (most, blanks) = (0, blankBefore ? 1 : 0);
        while (tooMany - most > 1)
        {
            var middle = (most + tooMany) / 2;
            if (block.CaretAt(middle + blanks).X <= room)
                most = middle;
            else
                tooMany = middle;
        }
        // Two of them can make one character, which no line end may part.
        return most > 0 && char.IsHighSurrogate(text[start + most - 1]) ? most - 1 : most;
    }

    /// <summary>The last place at which the line can end: at a blank, or beside a character of a script without blanks.</summary>
    private int? FindBreak(int start, int end)
    {
        for (var i = end; i > start; i--)
            if (i < end && text[i] == ' ' || text[i] == WideBlank || (IsWide(text[i]) || IsWide(text[i - 1])) && LineBreaks.Allowed(text, i))
                return i;
        return null;
    }

    /// <summary>Japanese, Chinese and Korean characters.</summary>
    private static bool IsWide(char character) => character is >= '\u2E80' and < '\uD7B0' or >= '\uF900' and < '\uFB00' or >= '\uFF00' and < '\uFFF0';

    /// <param name="icon">Found no room and opens the next line.</param>
    private void EndLine(ref int start, MultiContentIcon? icon, out bool isFull)
    {
        Align();
        if (start < text.Length && text[start] == ' ')
            start++;
        isFull = IsOneLine || HeightAdjustment == BoxHeightAdjustment.None && lastSize.Y + at.Y > area.Height;
        (isXFixed, isYFixed, blankBefore) = (false, false, false);
        if (!isFull && icon != null)
        {
            at.X += style.Measure(".").X;
            Place(icon);
            blankBefore = true;
        }
        if (!isFull || ++column > Columns)
            return;
        isFull = false;
        area.X += area.Width + ColumnSpacing;
        at = area.Position;
    }

    /// <summary>Aligns the line, and its labels to each other; then goes to the next one.</summary>
    private void Align()
    {
        var look = codes.Current;
        var free = isXFixed ? 0 : area.Width - (at.X - area.X);
        var height = 0f;
        for (var i = lineStart; i < content.label.Count; i++)
            height = MathF.Max(height, content.label[i].bounds.Height);
        for (; lineStart < content.label.Count; lineStart++)
        {
            var label = content.label[lineStart];
            label.ChangeX(look.Alignment switch { TextAlignment.Center => free / 2, TextAlignment.Right => free, _ => 0 });
            if (!isYFixed)
                label.ChangeY(ChoiceContent.Drop(look.VAlignment, height - label.bounds.Height));
        }
        at = new(area.X, at.Y + height + LineSpacing);
    }

    private void SetBounds()
    {
        var size = Vector2.Zero;
        foreach (var label in content.label)
            size = Vector2.Max(size, label.bounds.Position + label.bounds.Size);
        content.bounds = new(firstArea.Position, size);
    }

    /// <summary>Cuts a text that may be as high as it wants into columns of equal height.</summary>
    private void SplitColumns()
    {
        if (HeightAdjustment == BoxHeightAdjustment.None || Columns <= 1)
            return;
        var height = content.bounds.Height / Columns;
        if (HeightAdjustment == BoxHeightAdjustment.Scroll)
            height = MathF.Max(height, area.Height);
        for (var i = 0; i < Columns && content.label.Find(label => label.bounds.Y > height) is { } first; i++)
        {
            var top = first.bounds.Y;
            foreach (var label in content.label)
                if (label.bounds.Y > height)
                {
                    label.ChangeX(area.Width + ColumnSpacing);
                    label.ChangeY(-top);
                }
        }
        SetBounds();
    }
}
