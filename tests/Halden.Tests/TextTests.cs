/*
 * Checks how Lettering breaks, measures and draws text, and how positions in a laid-out block map
 * to characters and back. Lay returns a block whose lines are ranges of the given text, so the
 * tests can cut the lines out of the string and compare them. All tests share one look and create
 * a world first.
 */
using System;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

public class TextTests
{
    private static readonly TextLook look = new(null, 20);

    [Theory]
    [InlineData("one two three", 100, "one two |three")]
    [InlineData("one\n\ntwo", 80, "one||two")]
    [InlineData("unbreakable", 60, "unbre|akabl|e")]
    [InlineData("日本語の剣、「侍」です", 62, "日本語の|剣、「侍」|です")]   // no line begins with a closing mark or ends with an opening one
    [InlineData("抜け。……では「山」へ", 82, "抜け。……|では「山」へ")]
    public void LongLinesAreBrokenWhereALanguageAllowsIt(string text, float width, string expected)
    {
        using var world = World.Create();
        var block = Lettering.Lay(text, look, width);
        // Start and End leave out the line break itself but keep a space at the end of a line, as
        // in "one two |three". A word wider than the line is cut between letters.
        Assert.Equal(expected, string.Join("|", block.Lines.Select(line => text[line.Start..line.End])));
        Assert.All(block.Lines, line => Assert.InRange(line.Width, 0, width));
    }

    [Fact]
    public void MeasuringFollowsTheTextAsTyped()
    {
        using var world = World.Create();
        var word = Lettering.Measure("word", look);
        // A carriage return takes no room, while the closing space and line break below do count.
        Assert.Equal(word, Lettering.Measure("wo\rrd", look));
        Assert.True(Lettering.Measure("word ", look).X > word.X);
        Assert.Equal(word.Y * 2, Lettering.Measure("word\n", look).Y);
        // Tags are measured as plain characters: 11 of them against 4.
        Assert.True(Lettering.Measure("<b>word</b>", look).X > word.X * 2);
        // The look has size 20, so 25 times the width means that size 9999 is measured as 500.
        Assert.Equal(word.X * 25, Lettering.Measure("word", look with { Size = 9999 }).X, 0.1f);
        // A text must fit into exactly its own measured width, without a rounding error that
        // breaks the line.
        Assert.Single(Lettering.Lay("word", look, word.X).Lines);
    }

    [Fact]
    public void TheCaretFindsEachCharacterInLinesAndLigatures()
    {
        using var world = World.Create();
        var block = Lettering.Lay("a fish\nb", look);
        // Includes the place behind the last character. The small offset moves the point off the
        // boundary, just inside the character. In "fi", which a font may draw as one glyph, both
        // letters still need their own caret.
        for (var i = 0; i <= block.Length; i++)
            Assert.Equal(i, block.CharacterAt(block.CaretAt(i) + new Vector2(0.1f, 1)));
        Assert.Equal(new Vector2(0, block.LineHeight), block.CaretAt(7));
    }

    /// <summary>Many letters with accents have no glyph of their own: the font draws the accent above the letter.</summary>
    [Fact]
    public void AnAccentTakesNoRoomBesideItsLetter()
    {
        using var world = World.Create();
        var (plain, accented) = (Lettering.Lay("wq", look), Lettering.Lay("wq\u0301", look));
        Assert.Equal(plain.Size.X, accented.Size.X, 0.01f);
        Assert.Equal(plain.CaretAt(2), accented.CaretAt(3));
        // Index 2 lies between q and its accent, so no point may lead there: wherever the plain
        // text gives 2, the accented one gives 3.
        for (var x = 0f; x < plain.Size.X * 1.2f; x++)
            Assert.Equal(plain.CharacterAt(new(x, 1)) switch { 2 => 3, var character => character }, accented.CharacterAt(new(x, 1)));
    }

    [Fact]
    public void LettersStandOnWholePixelsInsideTheirAreaAndDrawingThemAgainAllocatesNothing()
    {
        using var world = World.Create();
        var list = new DrawList();
        // The fractions would put the letters between pixels if nothing rounded their position.
        var area = new Rect(10.3f, 10.4f, 100, 30);
        void Draw()
        {
            list.Clear();
            Lettering.Draw(list, Lettering.Lay("Duel", look), area, TextAnchor.MiddleCenter, Color.Black, Matrix3x2.Identity);
        }

        // Fills the list for the checks and lets buffers grow, so that the repeated calls at the
        // end can be held to zero allocations.
        Draw();
        var picture = new Picture(120, 60, Color.White);
        picture.Draw(list);
        var inked = (from y in Enumerable.Range(0, 60) from x in Enumerable.Range(0, 120) where picture[x, y].R < 0.5f select new Vector2(x, y)).ToList();
        Assert.All(inked, at => Assert.True(area.Contains(at)));
        // Letters blurred across pixels would come out grey, so at least one pixel has to be
        // almost black.
        Assert.Contains(inked, at => picture[(int)at.X, (int)at.Y].R < 0.05f);
        Assert.All(list.Vertices.ToArray(), corner => Assert.Equal(MathF.Round(corner.Position.Y), corner.Position.Y));
        Assert.Equal(0, Allocated.ByRepeating(Draw));
    }
}
