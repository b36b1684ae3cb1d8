using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Splits text into labels, each with a single format and on a single line, and positions them.</summary>
internal sealed class TextLayout
{
    /// <summary>How many characters are measured first to find the end of a line. If all of them fit, twice as many are measured.</summary>
    private const int FewestMeasured = 128;

    /// <summary>
    /// Minimum number of characters on the last line, in scripts without spaces such as Japanese. The ending of a verb would
    /// look lost on a line of its own.
    /// </summary>
    private const int FewestLast = 4;

    /// <summary>Minimum length of a line that ends early, at the end of a sentence, as a share of the full width.</summary>
    private const float ShortestFirst = 0.4f;

    /// <summary>Maximum number of characters by which a line becomes shorter, so that it doesn't end inside a Japanese word.</summary>
    private const int FarthestBack = 5;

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

    /// <summary>The index of the first label in the current line.</summary>
    private int lineStart;

    // Whether a code in the text has set the x or y position. If so, the line isn't aligned in that direction.
    private bool isXFixed, isYFixed;
    private Vector2 lastSize;

    /// <summary>Whether a space is added before the next piece of text, because that piece follows an icon.</summary>
    private bool blankBefore;

    /// <summary>The parts of a text's format that codes in the text can change, such as the colour.</summary>
    internal record struct TextLook(int Color, int Shadow, int Size, FontStyle Style, TextAlignment Alignment, VerticalTextAlignment VAlignment);

    public TextLayout(MultiContent content, string text, Rect area, TextFormat format, TextAlignment alignment, VerticalTextAlignment vAlignment)
    {
        this.content = content;
        this.text = text;
        this.format = format;
        this.area = area;
        firstArea = area;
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
    public bool HasPages { get; init; }
    public int IconWidth { get; set; }
    public int IconHeight { get; set; }

    /// <summary>
    /// Lays out as much of the text as fits. Returns the rest for the next page, beginning with codes that
    /// continue the format; empty if nothing is left.
    /// </summary>
    public string Run(MultiContentIcon? startIcon)
    {
        if (startIcon != null)
            PlaceStartIcon(startIcon);
        var start = 0;
        if (text != "")
            while (LayPiece(ref start)) { }
        if (!codes.IsPageEnd)
            SkipEmptyPage(ref start);
        SetBounds();
        SplitColumns();
        return start >= text.Length ? ""
            : TextHelper.GetTextFormatString(codes.Wanted.Color, codes.Wanted.Shadow, codes.Wanted.Size, codes.Wanted.Style)
                + TextHelper.GetAlignmentString(codes.Wanted.Alignment) + TextHelper.GetVAlignmentString(codes.Wanted.VAlignment) + text[start..];
    }

    /// <summary>Skips the rest of the text, or of its page, if only empty lines are left for which the area had no room.</summary>
    private void SkipEmptyPage(ref int start)
    {
        var next = text.Length - text.AsSpan(start).TrimStart().Length;
        if (next == text.Length)
            start = next;
        else if (text.AsSpan(next).StartsWith(TextCode.NextPage))
            start = codes.Read(next);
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

    /// <summary>
    /// Lays out the text up to the next code or line break. Moves <paramref name="start"/> to the position where the layout
    /// has to continue.
    /// </summary>
    /// <returns>Whether to continue. False if there is no more room, or if the page or the text ends.</returns>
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
            // The rest of this piece of text moves to the next line. The code after it is read again there.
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
            // Leaves a small space, as wide as a full stop, between the text and an icon after it.
            at.X += style.Measure(".").X;
        // An icon that is too wide for any line is placed all the same, or it would be moved from page to page forever.
        if (icon != null && (isLineEmpty && end == before || at.X + icon.Size.X <= area.XMax))
        {
            Place(icon);
            (icon, blankBefore) = (null, true);
        }
        start = next;
        // A code takes effect only when the piece of text after it is laid out. So if the text ends with a code, an empty piece
        // has to follow.
        var isFinished = codes.IsPageEnd || start >= text.Length && next == end;
        if (icon == null && !isLineEnd && !isFinished)
            return true;
        EndLine(ref start, icon, out var isAreaFull);
        if (isAreaFull && icon != null)
            // The icon moves to the next page, where its code is read again.
            start = end;
        return !isFinished && !isAreaFull;
    }

    /// <summary>
    /// Skips characters that are too wide for any line. Otherwise they would be moved from page to page forever. A text of a single letter, such
    /// as the "W" of a compass, is placed all the same.
    /// </summary>
    private void SkipTooWide(ref int start, int end)
    {
        if (text is [not ' '])
            AddText(start, end);
        do
            start += char.IsHighSurrogate(text[start]) && start + 1 < end ? 2 : 1;
        while (start < end && CountFitting(start, Math.Min(end, start + 2)) == 0);
    }

    /// <summary>
    /// Finds the next code or line break after <paramref name="start"/>, and reads the code. Returns where the plain text
    /// before it ends, and where the text continues after it.
    /// </summary>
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
        // "##" is shown as a single "#".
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

    /// <summary>
    /// Creates a label for the text from <paramref name="start"/> to <paramref name="end"/>. If the line is too short
    /// for it, the label contains only the words that fit.
    /// </summary>
    /// <returns>Whether everything fits into the line. Otherwise <paramref name="start"/> is moved to the text for the next line.</returns>
    private bool TryPlace(ref int start, int end)
    {
        var fitting = CountFitting(start, end);
        if (fitting == end - start)
        {
            AddText(start, end);
            start = end;
            return true;
        }
        // The last visible line takes as much text as possible, and leaves no words for a line that nobody sees.
        var isLast = !HasPages && IsLastLine();
        var most = !isLast && fitting > 2 * FewestLast && LineEnds.IsWide(text[end - 1]) ? Math.Min(fitting, end - start - FewestLast) : fitting;
        if (((isLast ? null : FindDivision(start, end, fitting)) ?? FindBreak(start, start + most)) is { } last)
        {
            AddText(start, text[last] == ' ' ? last + 1 : last);
            // A wide space separates two sentences. At the end of a line it isn't needed.
            start = text[last] == LineEnds.WideBlank ? last + 1 : last;
        }
        else if (at.X <= area.X || isXFixed && text[start] != ' ')
        {
            // A word that is wider than a whole line is split at the end of the line.
            if (fitting > 0)
                AddText(start, start + fitting);
            start += fitting;
        }
        return false;
    }

    /// <summary>Returns whether there is no room for another line after the current one, if both contain text of the current size.</summary>
    private bool IsLastLine()
    {
        var height = style.Measure(" ").Y;
        return column >= Columns && IsFull(at.Y + MathF.Max(GetLineHeight(), height) + LineSpacing, height);
    }

    /// <summary>Returns whether a line of this height doesn't fit into the current column below the position <paramref name="top"/>.</summary>
    private bool IsFull(float top, float height) => IsOneLine || HeightAdjustment == BoxHeightAdjustment.None && top + height > area.Height;

    private void AddText(int start, int end)
    {
        var piece = Piece(start, end);
        lastSize = style.Measure(piece);
        var look = codes.Current;
        var own = format.Copy();
        own.colorID = look.Color;
        own.shadowColorID = look.Shadow;
        own.fontSize = look.Size;
        own.fontStyle = look.Style;
        Add(new TextLabel(piece, new(at, lastSize), own));
        at.X += lastSize.X;
        blankBefore = false;
    }

    private string Piece(int start, int end) => blankBefore ? $" {text.AsSpan(start, end - start)}" : text[start..end];

    /// <summary>
    /// Returns how many of the characters from <paramref name="start"/> to <paramref name="end"/> fit into the rest of the line.
    /// </summary>
    private int CountFitting(int start, int end)
    {
        // Allows for rounding errors, so that text always fits into the width that was measured for it.
        var room = area.XMax - at.X - style.padding.Width + 0.01f;
        // Measures a long text in blocks. Otherwise the whole remaining text would be measured again for each line.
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
        var most = 0;
        var blanks = blankBefore ? 1 : 0;
        while (tooMany - most > 1)
        {
            var middle = (most + tooMany) / 2;
            if (block.CaretAt(middle + blanks).X <= room)
                most = middle;
            else
                tooMany = middle;
        }
        // Some characters consist of two chars, which must not be separated.
        return most > 0 && char.IsHighSurrogate(text[start + most - 1]) ? most - 1 : most;
    }

    /// <summary>
    /// Returns the last position at which the line can end. If that is inside a word, and the word began only a few characters before, returns
    /// the beginning of the word. Null if the line can't end anywhere.
    /// </summary>
    private int? FindBreak(int start, int end)
    {
        int? last = null;
        var earliest = Math.Max(end - FarthestBack, (start + end) / 2);
        for (var i = end; i > start && (last == null || i >= earliest); i--)
            if (LineEnds.Allow(text, i, end))
            {
                if (LineEnds.At(text, i) >= LineEnd.Word)
                    return i;
                last ??= i;
            }
        return last;
    }

    /// <summary>
    /// If a paragraph ends on the next line, returns the best position to divide it between the two lines: after a sentence, or else after a
    /// part of a sentence, or else where more than a single word is left for the last line. Null if there is no such position.
    /// </summary>
    /// <param name="fitting">How many characters fit into this line.</param>
    private int? FindDivision(int start, int end, int fitting)
    {
        // A code before the end of the paragraph can change the size of the letters after it.
        if (IsOneLine || end < text.Length && text[end] != '\n' || end - start > 3 * fitting)
            return null;
        var block = style.Lay(Piece(start, end));
        var room = area.Width - style.padding.Width;
        for (var ends = LineEnd.Sentence; ends >= LineEnd.Word; ends--)
            for (var i = start + fitting; i > start; i--)
            {
                var filled = block.CaretAt(i - start + (blankBefore ? 1 : 0)).X;
                if (block.Size.X - filled > room || at.X - area.X + filled < room * ShortestFirst)
                    break;
                if (LineEnds.Allow(text, i, start + fitting) && LineEnds.At(text, i) >= ends && (ends > LineEnd.Word || !IsLonely(i, end)))
                    return i;
            }
        return null;
    }

    /// <summary>Returns whether the characters between two positions are too few for a last line.</summary>
    private bool IsLonely(int start, int end) => LineEnds.IsWide(text[end - 1]) ? end - start < FewestLast : text.IndexOf(' ', start + 1, end - start - 1) < 0;

    /// <param name="icon">An icon that didn't fit into this line, and moves to the next one if there is room for another line;
    /// null for none.</param>
    /// <param name="isFull">Whether there is no room for another line, not even in a further column.</param>
    private void EndLine(ref int start, MultiContentIcon? icon, out bool isFull)
    {
        Align();
        if (start < text.Length && text[start] == ' ')
            start++;
        isFull = IsFull(at.Y, lastSize.Y);
        (isXFixed, isYFixed, blankBefore) = (false, false, false);
        if (isFull && ++column <= Columns)
        {
            isFull = false;
            area.X += area.Width + ColumnSpacing;
            at = area.Position;
        }
        if (isFull || icon == null)
            return;
        at.X += style.Measure(".").X;
        Place(icon);
        blankBefore = true;
    }

    /// <summary>Aligns the labels of the current line, and begins a new line.</summary>
    private void Align()
    {
        var look = codes.Current;
        var free = isXFixed ? 0 : area.Width - (at.X - area.X);
        var height = GetLineHeight();
        for (; lineStart < content.label.Count; lineStart++)
        {
            var label = content.label[lineStart];
            label.ChangeX(look.Alignment switch { TextAlignment.Center => free / 2, TextAlignment.Right => free, _ => 0 });
            if (!isYFixed)
                label.ChangeY(ChoiceContent.Drop(look.VAlignment, height - label.bounds.Height));
        }
        at = new(area.X, at.Y + height + LineSpacing);
    }

    private float GetLineHeight()
    {
        var height = 0f;
        for (var i = lineStart; i < content.label.Count; i++)
            height = MathF.Max(height, content.label[i].bounds.Height);
        return height;
    }

    private void SetBounds()
    {
        var size = Vector2.Zero;
        foreach (var label in content.label)
            size = Vector2.Max(size, label.bounds.Position + label.bounds.Size);
        content.bounds = new(firstArea.Position, size);
    }

    /// <summary>
    /// Divides the text into columns of equal height. Does nothing if the area has a fixed height, since its columns were
    /// already filled one after another.
    /// </summary>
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
