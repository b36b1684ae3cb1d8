using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using HarfBuzzSharp;

namespace Halden;

/// <summary>
/// Lays out, measures and draws all texts of a world, so that the canvas and the immediate-mode GUI agree on every width.
/// </summary>
internal sealed class Typesetter(World world)
{
    private const int MinKept = 2000;

    /// <summary>Punctuation marks that occur in both Western and Eastern texts.</summary>
    private const string SharedMarks = "…‥—―‘’“”·";

    private readonly Dictionary<(string Text, TextLook Look, float Width), TextBlock> blocks = [];
    private readonly GlyphAtlas atlas = new();
    private readonly HarfBuzzSharp.Buffer buffer = new();
    private readonly List<PlacedGlyph> glyphs = [];
    private readonly List<TextLine> lines = [];
    private List<Font>? fonts;

    /// <summary>
    /// Font for the Japanese and Chinese characters of the text that is being laid out; null if no single font has them all.
    /// </summary>
    private Font? eastern;

    /// <summary>How many laid-out texts are kept before unused ones are removed.</summary>
    private int maxKept = MinKept;

    public Font? EasternFont
    {
        get;
        set
        {
            if (field != value)
                blocks.Clear();
            field = value;
        }
    }

    /// <summary>
    /// The fonts of the content folder in the order of their names, then the built-in one. Letters that one font lacks come from the next.
    /// </summary>
    private List<Font> Fonts => fonts ??= FindFonts();

    /// <summary>
    /// Lays out text. Lines longer than <paramref name="width"/> are broken. Calls with the same text and settings return the same block.
    /// </summary>
    public TextBlock Lay(string text, TextLook look, float width = float.PositiveInfinity)
    {
        if (!blocks.TryGetValue((text, look, width), out var block))
        {
            if (blocks.Count >= maxKept)
                ForgetUnused();
            block = blocks[(text, look, width)] = Set(text, look, width);
        }
        block.LastUse = world.Frame;
        return block;
    }

    /// <summary>
    /// Draws text into an area. The matrix <paramref name="place"/> converts the area's coordinates to pixels of the window.
    /// </summary>
    public void Draw(DrawList into, TextBlock block, Rect area, TextAnchor anchor, uint color, in Matrix3x2 place, int lines, int letters)
    {
        var pen = new GlyphPen(into, atlas, world.Frame, block.Look, color, place);
        for (var i = 0; i < block.Lines.Length && i < lines; i++)
        {
            ref readonly var line = ref block.Lines[i];
            var start = block.LineStart(i, area, anchor, lines);
            if (into.Hides(block.Reach(start, new(line.Width, block.LineHeight)), place))
                continue;
            var shown = line.Glyphs;
            while (shown > 0 && block.Glyphs[line.FirstGlyph + shown - 1].Character >= letters)
                shown--;
            pen.Draw(block.Glyphs.AsSpan(line.FirstGlyph, shown), start with { Y = start.Y + block.Ascent });
        }
    }

    /// <summary>
    /// Updates the textures that contain the letters, so that new letters appear on the screen. Called every frame after the last text.
    /// </summary>
    public void Flush() => atlas.Flush();

    private List<Font> FindFonts()
    {
        var found = new List<Font>();
        foreach (var file in world.Assets.Folder.List("", "Fonts"))
            if (Path.GetExtension(file) is ".ttf" or ".otf" && world.Assets.Load(file, typeof(Font), out _) is Font font)
                found.Add(font);
        found.Add(Font.BuiltIn);
        return found;
    }

    private void ForgetUnused()
    {
        foreach (var (key, block) in blocks)
            if (block.LastUse < world.Frame - 1)
                blocks.Remove(key);
        // Raises the limit if many texts are in use. Otherwise each new text would cause another long search for unused ones.
        maxKept = Math.Max(MinKept, blocks.Count * 2);
    }

    private TextBlock Set(string text, TextLook look, float width)
    {
        var size = Math.Clamp(look.Size, 0, TextLook.Largest);
        var font = look.Font.IsAlive() ? look.Font : Fonts[0];
        look = new(font, size, look.Style);
        glyphs.Clear();
        lines.Clear();
        eastern = FindEastern(text, font);
        for (var start = 0; start <= text.Length;)
        {
            var end = text.IndexOf('\n', start);
            if (end < 0)
                end = text.Length;
            var first = glyphs.Count;
            Shape(text, start, end, look);
            Break(text, start, end, first, width);
            start = end + 1;
        }
        return new(look, text.Length, [.. lines], [.. glyphs], font.Ascent * size, font.LineHeight * size);
    }

    /// <summary>
    /// Shapes the text between two line feeds and adds its glyphs. Splits this text where the font changes, and at control characters.
    /// </summary>
    private void Shape(string text, int start, int end, TextLook look)
    {
        var x = 0f;
        var run = start;
        var runFont = look.Font!;
        for (var i = start; i < end;)
        {
            var character = char.IsSurrogatePair(text, i) ? char.ConvertToUtf32(text, i) : text[i];
            var next = i + (character > 0xFFFF ? 2 : 1);
            var font = eastern.IsAlive() && IsEastern(text, i, start, end) && eastern.Has(character) ? eastern : FontFor(character, runFont, look.Font!);
            if (font != runFont || character < ' ')
            {
                ShapeRun(text, run, i, runFont, look, ref x);
                (run, runFont) = (i, font);
            }
            if (character < ' ')
            {
                if (character == '\t')
                    AddTab(i, look, ref x);
                run = next;
            }
            i = next;
        }
        ShapeRun(text, run, end, runFont, look, ref x);
    }

    /// <summary>
    /// Returns a single font for all Japanese and Chinese characters of the text, preferably <paramref name="wanted"/>.
    /// Null if there are no such characters, or no such font.
    /// </summary>
    private Font? FindEastern(string text, Font wanted)
    {
        if (!HasEastern(text))
            return null;
        if (HasAll(wanted, text))
            return wanted;
        if (EasternFont.IsAlive() && HasAll(EasternFont, text))
            return EasternFont;
        foreach (var font in Fonts)
            if (HasAll(font, text))
                return font;
        return null;
    }

    private static bool HasEastern(string text)
    {
        foreach (var character in text)
            if (LineBreaks.IsAsian(character))
                return true;
        return false;
    }

    private static bool HasAll(Font font, string text)
    {
        for (var i = 0; i < text.Length; i++)
            if (LineBreaks.IsAsian(text[i]) && !LineBreaks.IsBlank(text[i]) && !char.IsLowSurrogate(text[i])
                && !font.Has(char.IsSurrogatePair(text, i) ? char.ConvertToUtf32(text, i) : text[i]))
                return false;
        return true;
    }

    /// <summary>
    /// Returns whether a character needs the Japanese or Chinese font. Dots, dashes and quotation marks use the font
    /// of the letters beside them.
    /// </summary>
    private static bool IsEastern(string text, int at, int start, int end)
    {
        if (!SharedMarks.Contains(text[at]))
            return LineBreaks.IsAsian(text[at]);
        var beside = at;
        while (beside >= start && SharedMarks.Contains(text[beside]))
            beside--;
        if (beside < start)
            for (beside = at; beside < end && SharedMarks.Contains(text[beside]);)
                beside++;
        return beside < end && LineBreaks.IsAsian(text[beside]);
    }

    private Font FontFor(int character, Font current, Font wanted)
    {
        // Accents and joiners need the font of the letter before them, and spaces look the same in every font.
        if (character is ' ' or 0x200D or >= 0x300 and < 0x370 or >= 0xFE00 and < 0xFE10 || character < ' ')
            return current;
        if (wanted.Has(character))
            return wanted;
        foreach (var font in Fonts)
            if (font.Has(character))
                return font;
        return wanted;
    }

    private void AddTab(int character, TextLook look, ref float x)
    {
        look.Font!.Shaper.TryGetNominalGlyph(' ', out var blank);
        var width = look.Font.Shaper.GetHorizontalGlyphAdvance(blank) * look.Size / look.Font.UnitsPerEm * 4;
        glyphs.Add(new(look.Font, (ushort)blank, character, x, 0, width));
        x += width;
    }

    private void ShapeRun(string text, int start, int end, Font font, TextLook look, ref float x)
    {
        if (start >= end)
            return;
        buffer.ClearContents();
        buffer.AddUtf16(text, start, end - start);
        buffer.GuessSegmentProperties();
        buffer.Direction = Direction.LeftToRight;
        font.Shaper.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        var unit = look.Size / font.UnitsPerEm;
        var thickening = (look.Style & FontStyle.Bold) != 0 ? look.Size * GlyphAtlas.Thickening : 0;
        for (var i = 0; i < infos.Length; i++)
        {
            var width = positions[i].XAdvance * unit;
            if (width > 0)
                width += thickening;
            glyphs.Add(new(font, (ushort)infos[i].Codepoint, (int)infos[i].Cluster,
                x + positions[i].XOffset * unit, positions[i].YOffset * unit, width));
            x += width;
        }
    }

    /// <summary>
    /// Breaks a part of the text into lines. The part ends before <paramref name="end"/>, and its glyphs begin at the index
    /// <paramref name="first"/>.
    /// </summary>
    private void Break(string text, int start, int end, int first, float width)
    {
        var lineStart = start;
        var lineFirst = first;
        var breakAt = -1;
        for (var i = first; i < glyphs.Count; i++)
        {
            var at = glyphs[i].Character;
            var isNew = i > lineFirst && at != glyphs[i - 1].Character;
            if (isNew && LineBreaks.Allowed(text, at))
                breakAt = i;
            var right = glyphs[i].X + glyphs[i].Width - glyphs[lineFirst].X;
            // The small tolerance allows for rounding errors. Without it, a text might not fit into the width that was measured for it.
            if (right <= width + 0.01f || !isNew || LineBreaks.IsBlank(text[at]))
                continue;
            // A word that is too long even for a line of its own is cut where the line ends.
            var cut = breakAt > lineFirst ? breakAt : i;
            AddLine(text, lineStart, glyphs[cut].Character, lineFirst, cut, isBroken: true);
            (lineStart, lineFirst, breakAt) = (glyphs[cut].Character, cut, -1);
            i = cut;
        }
        AddLine(text, lineStart, end, lineFirst, glyphs.Count, isBroken: false);
    }

    private void AddLine(string text, int start, int end, int first, int behind, bool isBroken)
    {
        var left = first < behind ? glyphs[first].X : 0;
        var last = behind;
        while (isBroken && last > first && LineBreaks.IsBlank(text[glyphs[last - 1].Character]))
            last--;
        // The line ends at the right edge of its last letter. Accents without a width of their own are skipped
        // here, since they stand above or inside that letter.
        while (last > first + 1 && glyphs[last - 1].Width == 0)
            last--;
        var width = last > first ? glyphs[last - 1].X + glyphs[last - 1].Width - left : 0;
        for (var i = first; i < behind && left != 0; i++)
            glyphs[i] = glyphs[i] with { X = glyphs[i].X - left };
        lines.Add(new(start, end, width, first, behind - first));
    }
}
