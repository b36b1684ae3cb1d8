using System;
using System.Numerics;

namespace Halden;

/// <summary>The point of a rectangle at which a text is placed. Stored data contains these numbers, so they must not change.</summary>
public enum TextAnchor
{
    UpperLeft = 0, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
}

/// <summary>Font, size and style of a text.</summary>
/// <param name="Font">The font. Null stands for the first font in the content folder, or for the
/// built-in one if there is none in the folder.</param>
/// <param name="Size">Font size, in pixels or in the caller's own unit; at most <see cref="Largest"/>.</param>
public readonly record struct TextLook(Font? Font, float Size, FontStyle Style = FontStyle.Normal)
{
    /// <summary>Maximum font size. Without it, codes within a text could ask for any size.</summary>
    public const float Largest = 500;
}

/// <summary>A glyph at its place in a line: x is the distance from the line's start, y the height above the line's baseline.</summary>
/// <param name="Character">Index in the text of the first character that the glyph stands for.</param>
internal readonly record struct PlacedGlyph(Font Font, ushort Glyph, int Character, float X, float Y, float Width);

/// <summary>One line of a laid-out text.</summary>
/// <param name="Start">Index of the line's first character.</param>
/// <param name="End">Index of the character after the line's last one. If a line feed ends the
/// line, this is the index of the line feed.</param>
/// <param name="Width">Width of the line, without the spaces at which it was broken.</param>
/// <param name="FirstGlyph">Index of the line's first glyph among all glyphs of the text.</param>
/// <param name="Glyphs">Number of glyphs in the line.</param>
public readonly record struct TextLine(int Start, int End, float Width, int FirstGlyph, int Glyphs);

/// <summary>Text that has been shaped, broken into lines and measured. It never changes.</summary>
public sealed class TextBlock
{
    internal TextBlock(TextLook look, int length, TextLine[] lines, PlacedGlyph[] glyphs, float ascent, float lineHeight)
    {
        Look = look;
        Length = length;
        Lines = lines;
        Glyphs = glyphs;
        Ascent = ascent;
        LineHeight = lineHeight;
        foreach (var line in lines)
            Size = new(MathF.Max(Size.X, line.Width), lines.Length * lineHeight);
    }

    public TextLook Look { get; }

    /// <summary>Number of characters in the text.</summary>
    public int Length { get; }

    /// <summary>Width of the longest line and height of all lines.</summary>
    public Vector2 Size { get; }

    public TextLine[] Lines { get; }
    public float LineHeight { get; }

    internal PlacedGlyph[] Glyphs { get; }
    internal float Ascent { get; }

    /// <summary>The last frame in which the text was needed. Texts that aren't needed any more are soon forgotten.</summary>
    internal int LastUse { get; set; }

    /// <summary>
    /// Returns the upper left corner of a line, for a text that is aligned within <paramref name="area"/>; y points down. If only the first
    /// lines of the text are drawn, <paramref name="shown"/> is their number.
    /// </summary>
    public Vector2 LineStart(int line, Rect area, TextAnchor anchor, int shown = int.MaxValue)
    {
        var (column, row) = ((int)anchor % 3, (int)anchor / 3);
        var height = Math.Min(shown, Lines.Length) * LineHeight;
        return new(area.X + (area.Width - Lines[line].Width) * column / 2, area.Y + (area.Height - height) * row / 2 + line * LineHeight);
    }

    /// <summary>Returns the area that the letters of the whole text can cover if the text is aligned in the given area.</summary>
    internal Rect Reach(Rect area, TextAnchor anchor) =>
        Reach(area.Position + (area.Size - Size) * new Vector2((int)anchor % 3, (int)anchor / 3) / 2, Size);

    /// <summary>
    /// Returns the area that the letters of a text in this rectangle can cover. Some letters reach far beyond their line.
    /// </summary>
    internal Rect Reach(Vector2 start, Vector2 size) => new Rect(start, size).Grown(new(LineHeight * 2));

    /// <summary>Returns how many whole lines fit into a height.</summary>
    public int LinesIn(float height) => (int)((height + 0.01f) / LineHeight);

    /// <summary>
    /// Returns the line that a character belongs to. If a line is wrapped, the position after its last character belongs to the next line.
    /// </summary>
    public int LineOf(int character)
    {
        var at = Lines.Length - 1;
        while (at > 0 && Lines[at].Start > character)
            at--;
        return at;
    }

    /// <summary>Returns the caret's position in front of a character, measured from the upper left of a left-aligned block.</summary>
    public Vector2 CaretAt(int character)
    {
        var number = LineOf(character);
        var line = Lines[number];
        var x = 0f;
        for (var i = line.FirstGlyph; i < line.FirstGlyph + line.Glyphs && Glyphs[i].Character < character; i++)
        {
            var share = MathF.Min(1, (float)(character - Glyphs[i].Character) / Math.Max(1, Characters(i, line)));
            // An accent can be a glyph without width, drawn above the letter before it. The caret still belongs after that letter.
            x = MathF.Max(x, Glyphs[i].X + Glyphs[i].Width * share);
        }
        return new(x, number * LineHeight);
    }

    /// <summary>Returns the place for the caret that is nearest to a point, as the index of the character after the caret.</summary>
    public int CharacterAt(Vector2 point)
    {
        var number = Math.Clamp((int)MathF.Floor(point.Y / LineHeight), 0, Lines.Length - 1);
        var line = Lines[number];
        for (var i = line.FirstGlyph; i < line.FirstGlyph + line.Glyphs; i++)
            if (Glyphs[i].Width > 0 && point.X < Glyphs[i].X + Glyphs[i].Width * (1 - 0.5f / Math.Max(1, Characters(i, line))))
                return Glyphs[i].Character + (int)MathF.Round(MathF.Max(0, point.X - Glyphs[i].X) / Glyphs[i].Width * Characters(i, line));
        // If a long line was broken here, a caret after its last character would appear at the start of the next
        // line. So the caret goes before that character.
        var broken = number + 1 < Lines.Length && Lines[number + 1].Start == line.End;
        return broken && line.Glyphs > 0 ? Glyphs[line.FirstGlyph + line.Glyphs - 1].Character : line.End;
    }

    /// <summary>
    /// Returns how many characters a glyph stands for, for example 2 for the ligature "fi". If several glyphs form one character, such as a
    /// letter and its accent, only the last glyph counts, and the others return 0.
    /// </summary>
    private int Characters(int glyph, TextLine line) =>
        (glyph + 1 < line.FirstGlyph + line.Glyphs ? Glyphs[glyph + 1].Character : line.End) - Glyphs[glyph].Character;
}
