using System;
using System.Numerics;

namespace Halden;

/// <summary>Sides and corners as stored data numbers them.</summary>
public enum TextAnchor
{
    UpperLeft = 0, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
}

/// <summary>How letters look.</summary>
/// <param name="Font">None: the first font of the content folder, or the built-in one.</param>
/// <param name="Size">In pixels or units of whoever draws; at most <see cref="Largest"/>.</param>
public readonly record struct TextLook(Font? Font, float Size, FontStyle Style = FontStyle.Normal)
{
    /// <summary>Codes in texts can ask for any size.</summary>
    public const float Largest = 500;
}

/// <summary>A letter at its place: x from the start of its line, y up from the baseline.</summary>
/// <param name="Character">Where its character begins in the text.</param>
internal readonly record struct PlacedGlyph(Font Font, ushort Glyph, int Character, float X, float Y, float Width);

/// <summary>One line of a laid-out text.</summary>
/// <param name="Start">Its first character.</param>
/// <param name="End">Behind its last character, without the line feed.</param>
/// <param name="Width">Without the blanks at which the line was broken.</param>
public readonly record struct TextLine(int Start, int End, float Width, int FirstGlyph, int Glyphs);

/// <summary>A text that was shaped, broken into lines and measured. It never changes.</summary>
public sealed class TextBlock
{
    internal TextBlock(TextLook look, int length, TextLine[] lines, PlacedGlyph[] glyphs, float ascent, float lineHeight)
    {
        (Look, Length, Lines, Glyphs, Ascent, LineHeight) = (look, length, lines, glyphs, ascent, lineHeight);
        foreach (var line in lines)
            Size = new(MathF.Max(Size.X, line.Width), lines.Length * lineHeight);
    }

    public TextLook Look { get; }

    /// <summary>Characters of the text.</summary>
    public int Length { get; }

    /// <summary>Width of the longest line and height of all lines.</summary>
    public Vector2 Size { get; }

    public TextLine[] Lines { get; }
    public float LineHeight { get; }

    internal PlacedGlyph[] Glyphs { get; }
    internal float Ascent { get; }

    /// <summary>The frame in which it was last asked for.</summary>
    internal int LastUse { get; set; }

    /// <summary>The upper left corner of a line when the first <paramref name="shown"/> lines stand in an area, y down.</summary>
    public Vector2 LineStart(int line, Rect area, TextAnchor anchor, int shown = int.MaxValue)
    {
        var (column, row) = ((int)anchor % 3, (int)anchor / 3);
        var height = Math.Min(shown, Lines.Length) * LineHeight;
        return new(area.X + (area.Width - Lines[line].Width) * column / 2, area.Y + (area.Height - height) * row / 2 + line * LineHeight);
    }

    /// <summary>All that the text can cover in an area, however many of its lines are shown.</summary>
    internal Rect Reach(Rect area, TextAnchor anchor) =>
        Reach(area.Position + (area.Size - Size) * new Vector2((int)anchor % 3, (int)anchor / 3) / 2, Size);

    /// <summary>What letters can cover that stand in a rectangle: some rise high above their line, or lean far over its ends.</summary>
    internal Rect Reach(Vector2 start, Vector2 size) => new Rect(start, size).Grown(new(LineHeight * 2));

    /// <summary>How many whole lines a height holds.</summary>
    public int LinesIn(float height) => (int)((height + 0.01f) / LineHeight);

    /// <summary>The line that holds a character; behind the last one of a broken line the next one begins.</summary>
    public int LineOf(int character)
    {
        var at = Lines.Length - 1;
        while (at > 0 && Lines[at].Start > character)
            at--;
        return at;
    }

    /// <summary>Where the caret stands before a character: from the upper left of a block that is aligned to the left.</summary>
    public Vector2 CaretAt(int character)
    {
        var number = LineOf(character);
        var line = Lines[number];
        var x = 0f;
        for (var i = line.FirstGlyph; i < line.FirstGlyph + line.Glyphs && Glyphs[i].Character < character; i++)
        {
            var share = MathF.Min(1, (float)(character - Glyphs[i].Character) / Math.Max(1, Characters(i, line)));
            x = Glyphs[i].X + Glyphs[i].Width * share;
        }
        return new(x, number * LineHeight);
    }

    /// <summary>The character before which the caret comes nearest to a point.</summary>
    public int CharacterAt(Vector2 point)
    {
        var number = Math.Clamp((int)MathF.Floor(point.Y / LineHeight), 0, Lines.Length - 1);
        var line = Lines[number];
        for (var i = line.FirstGlyph; i < line.FirstGlyph + line.Glyphs; i++)
            if (point.X < Glyphs[i].X + Glyphs[i].Width * (1 - 0.5f / Math.Max(1, Characters(i, line))))
                return Glyphs[i].Character + (int)MathF.Round(MathF.Max(0, point.X - Glyphs[i].X) / Glyphs[i].Width * Characters(i, line));
        // Behind the last character of a broken line the caret would jump to the next one.
        var broken = number + 1 < Lines.Length && Lines[number + 1].Start == line.End;
        return broken && line.Glyphs > 0 ? Glyphs[line.FirstGlyph + line.Glyphs - 1].Character : line.End;
    }

    /// <summary>One glyph can stand for several characters, as "fi" does, or for none when it only adds a mark.</summary>
    private int Characters(int glyph, TextLine line) =>
        (glyph + 1 < line.FirstGlyph + line.Glyphs ? Glyphs[glyph + 1].Character : line.End) - Glyphs[glyph].Character;
}
