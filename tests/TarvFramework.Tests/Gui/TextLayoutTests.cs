/*
 * Tests how MultiContent lays a text out: where its lines break, what the codes between hash signs
 * do, and what is left for the next page. Lay makes the content with fixed settings, and Lines
 * turns its text labels back into one string with a slash between the lines, taking labels with
 * the same lower edge as one line. The tests compare such strings, the bounds of labels or
 * RemainingText with what they expect. Widths come from measured letters where a break depends on
 * them, so the cases need no pixel widths of a particular font. A test starts a world before it
 * lays anything out.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class TextLayoutTests
{
    /// <summary>
    /// The expectations below see this format as colour 0, shadow -1 and font size 20, so a change
    /// here alters them too.
    /// </summary>
    private static readonly TextFormat format = new(0, -1);

    /// <summary>
    /// The default area of 1000 by 1000 is far larger than the short texts, so a line or page ends
    /// early only where a test sets a limit. Tests that calculate heights count on the line spacing
    /// of 10.
    /// </summary>
    private static MultiContent Lay(string text, float width = 1000, float height = 1000, TextAlignment alignment = TextAlignment.Left,
        BoxHeightAdjustment adjustment = BoxHeightAdjustment.None, bool oneline = false, int columns = 1) =>
        new(text, new(0, 0, width, height), lineSpacing: 10, alignment, VerticalTextAlignment.Bottom, adjustment, oneline, format, iconSize: null, columns);

    /// <summary>
    /// Measures in the same format that Lay uses. With another format, limits made from this width
    /// would no longer match the laid lines.
    /// </summary>
    private static float WidthOf(string text) => MultiContent.Measure(text, format).X;

    /// <summary>Returns the texts of the labels, line by line.</summary>
    private static string Lines(MultiContent content) => string.Join('/', content.label.OfType<TextLabel>()
        .GroupBy(label => label.bounds.YMax).Select(line => string.Concat(line.Select(label => label.Text))));

    /// <summary>
    /// The number is the line's width in letters. At 4.5 letters, "unbreakable" has no space to
    /// break at and is cut after four letters. A first character stays even if it is too wide
    /// ("W"), but "iW" shows only the "i". Two hash signs give one, and an unknown code loses only
    /// its sign. At 2.6, three Japanese characters fit (2.6 * 1.2 = 3.12), yet an opening bracket
    /// doesn't end a line and a closing one doesn't begin one. Spaces at a break may vanish, as in
    /// "Gold/1000".
    /// </summary>
    [Theory]
    [InlineData("one two three", 8, "one two /three")]
    [InlineData("unbreakable", 4.5f, "unbr/eaka/ble")]
    [InlineData("a#text.boldb c", 20, "ab c")]
    [InlineData("1##2", 20, "1#2")]
    [InlineData("a#nonsense", 20, "anonsense")]
    [InlineData("the end#", 20, "the end#")]
    [InlineData("W", 0.5f, "W")]
    [InlineData("iW", 0.8f, "i")]
    [InlineData("one\ntwo", 20, "one/two")]
    [InlineData("道場。剣と道", 2.6f, "道場。/剣と道")]
    [InlineData("道「剣」を道", 2.6f, "道/「剣」/を道")]
    [InlineData("道場　剣と道", 2.6f, "道場/剣と道")]
    [InlineData("山の寺へ行けと言った。", 7.9f, "山の寺へ行けと/言った。")]
    [InlineData("Gold#x60# 1000", 8, "Gold/1000")]
    [InlineData("a#text.size900#WW#text.size20#bc", 20, "a/bc")]
    public void LinesBreakAtSpacesOrWhereverNecessary(string text, float letters, string lines) => AssertLines(text, letters, lines);

    /// <summary>
    /// Filling the first line would give "He waits here. Then he ", as the next test shows for a
    /// full area. Here the rest fits into a second line, so the break moves back to the end of the
    /// sentence. This has limits: "No." would leave too short a line, so that text breaks later.
    /// The apostrophe in "pupils’ swords" doesn't count as an end. Without punctuation, the break
    /// falls before a group of words such as "the mountain".
    /// </summary>
    [Theory]
    [InlineData("He waits here. Then he cuts.", 22, "He waits here. /Then he cuts.")]
    [InlineData("He waits, \"Now!\" Then he cuts.", 24, "He waits, \"Now!\" /Then he cuts.")]
    [InlineData("No. He waits until you cut.", 18, "No. He waits until /you cut.")]
    [InlineData("All the pupils’ swords now hang on the wall.", 28, "All the pupils’ swords now hang /on the wall.")]
    [InlineData("He waits behind it, then he cuts.", 22, "He waits behind it, /then he cuts.")]
    [InlineData("All the cakes now travel up the mountain.", 28, "All the cakes now travel up /the mountain.")]
    [InlineData("刀を差して出た。まだ重い。", 10, "刀を差して出た。/まだ重い。")]
    [InlineData("山の寺から帰った者はいないらしい。", 11, "山の寺から帰った/者はいないらしい。")]
    [InlineData("門弟は誰とでも手合わせをし、稽古代まで出すという。", 9.9f, "門弟は誰とでも/手合わせをし、/稽古代まで出すという。")]
    [InlineData("高く上がったら横へ、左端をはじく。", 12, "高く上がったら横へ、/左端をはじく。")]
    public void TheLastTwoLinesAreDividedWhereASentenceOrAPartOfItEnds(string text, float letters, string lines) => AssertLines(text, letters, lines);

    /// <summary>Without another page, everything below the area is lost. So the area's last line contains as many words as possible.</summary>
    [Theory]
    [InlineData("one two three four five", "one two three four ")]
    [InlineData("He waits here. Then he cuts.", "He waits here. Then he ")]
    [InlineData("one two three four five six seven", "one two three /four five six ")]
    [InlineData("道場の剣と道場の刀", "道場の剣と道場の")]
    public void TheLastLineWithRoomIsFilled(string text, string shown)
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        var lines = shown.Split('/');
        // Makes the area just large enough for the expected lines: the widest one plus a pixel,
        // and for the height the line height plus the spacing of 10 for each line. Measure gives
        // the height of a single line because these texts contain no line break.
        var (width, height) = (lines.Max(WidthOf) + 1, MultiContent.Measure(text, format).Y);
        Assert.Equal(shown, Lines(Lay(text, width, lines.Length * (height + 10))));
        // With oneline, the area keeps its height of 1000, so here the flag and not the height
        // ends the text after one line.
        if (lines.Length == 1)
            Assert.Equal(shown, Lines(Lay(text, width, oneline: true)));
    }

    private static void AssertLines(string text, float letters, string lines)
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        // Turns letters into pixels. A text that begins with a character above U+2E80, such as
        // Japanese, is measured by 道 * 1.2, and other texts by "n". Only the first character
        // decides, so a mixed text uses the unit of its beginning.
        var letter = text[0] > '\u2E80' ? WidthOf("道") * 1.2f : WidthOf("n");
        Assert.Equal(lines, Lines(Lay(text, letters * letter)));
    }

    /// <summary>
    /// If only the height is given, the width follows the picture's proportions: h16 makes a square
    /// picture 16 by 16. Sizes directly after the icon replace those of iconsize, so w8 and h4 win
    /// over 32 and 16. Language 7 doesn't exist, so no image label is made and the size counts as 0
    /// by 0.
    /// </summary>
    [Theory]
    [InlineData("#iconsize#w32##h16##language.icon0#", 32, 16)]
    [InlineData("#iconsize#h16##language.icon0#", 16, 16)]
    [InlineData("#iconsize#w32##h16##language.icon0#w8#h4#", 8, 4)]
    [InlineData("#language.icon7#", 0, 0)]
    public void IconsHaveTheSizeThatTheTextSpecifies(string text, float width, float height)
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        Tarv.Languages.data[0].icon = new Texture(64, 64);
        var content = Lay(text + "and");
        var icon = content.label.OfType<ImageLabel>().FirstOrDefault()?.bounds.Size ?? default;
        Assert.Equal((width, height, "and"), (icon.X, icon.Y, Lines(content).Trim()));
    }

    [Fact]
    public void ACharacterOfTwoCodeUnitsIsNotSplit()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        // After "a😀", 0.7 of the second emoji's width is still free. That is too little for the
        // whole character, which must move to the next line instead of being cut between its two
        // code units.
        Assert.Equal("a😀/😀", Lines(Lay("a😀😀", WidthOf("a😀") + WidthOf("😀") * 0.7f)));
    }

    [Fact]
    public void TheMemoryForALayoutGrowsInProportionToItsText()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        // The result is dropped. This first run takes the memory that is needed only once, which
        // would otherwise distort the comparison.
        Cost(50);
        // Ten times the text should need about ten times the memory. If the layout copied the
        // remaining text for every word, the factor would approach 100.
        Assert.InRange(Cost(5000) / (double)Cost(500), 5, 15);

        static long Cost(int letters)
        {
            // Makes words of four digits and a space, so five characters each. The numbers start
            // at the length of the text (0050, 0500, 5000), so no word occurs in two of the three
            // runs.
            var text = string.Concat(Enumerable.Range(0, letters / 5).Select(i => $"{letters + i:0000} "));
            return Allocated.By(() => Lay(text, 400, 100_000));
        }
    }

    [Fact]
    public void FormatsCanBeResetByOneStepOrEntirely()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        // "#<size" goes back one step, from 40 to 30, and "#!all" resets everything, so "e" has
        // size 20 again. Colour 99 doesn't exist, which leads back to colour 0.
        var content = Lay("a#text.size30#b#text.size40#c#<sized#!alle#text.color1#f#text.color99#g");
        Assert.Equal(["a 20 0", "b 30 0", "c 40 0", "d 30 0", "e 20 0", "f 20 1", "g 20 0"],
            content.label.Cast<TextLabel>().Select(label => $"{label.Text} {label.Format.fontSize} {label.Format.colorID}"));
    }

    [Fact]
    public void TextThatDoesNotFitContinuesOnTheNextPageInTheSameFormat()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        Assert.Equal("", Lay("All of it").RemainingText);
        // The code "#>" ends the page. The line break right after it is swallowed, otherwise the
        // next page would begin with an empty line.
        var rest = Lay("one#text.bold#>\ntwo").RemainingText;
        // The rest starts with codes that restore the whole format. So it can be laid out alone,
        // as the next line does, and is still bold.
        Assert.Equal("#text.color0##text.shadow-1##text.size20##text.bold#text.left#text.bottomtwo", rest);
        Assert.Equal(FontStyle.Bold, Assert.IsType<TextLabel>(Assert.Single(Lay(rest).label)).Format.fontStyle);
        Assert.EndsWith("two", Lay("one\ntwo", oneline: true).RemainingText);
        // A height of 60 holds two of the three lines. With a second column, the third line finds
        // room and nothing remains.
        Assert.EndsWith("three", Lay("one\ntwo\nthree", height: 60).RemainingText);
        Assert.Equal("", Lay("one\ntwo\nthree", height: 60, columns: 2).RemainingText);
    }

    /// <summary>The area has room for only one line.</summary>
    [Theory]
    [InlineData("one\n\n", "")]
    [InlineData("one\n\n\n#>\ntwo", "two")]
    [InlineData("one\n#>two", "two")]
    [InlineData("one\n\ntwo", "\ntwo")]
    [InlineData("one#>\n\n", "\n")]
    [InlineData("one\n\n#>\n\n#>two", "\n#>two")]
    public void EmptyLinesAloneMakeNoPageUnlessTheTextBeginsOneForThem(string text, string rest)
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        // The format codes at the start of the rest end with "bottom", so the part after the last
        // "bottom" is the plain text. In "one\n\ntwo", the first break ends the line and the
        // second stays for the next page.
        Assert.Equal(rest, Lay(text, height: 10).RemainingText.Split("bottom")[^1]);
    }

    /// <summary>The column has room for only one line. The word nearly fills this line, so the icon doesn't fit beside it.</summary>
    [Theory]
    [InlineData(1, 0, "#language.icon0#w64#h64#")]
    [InlineData(2, 1, "")]
    public void AnIconThatDoesNotFitIntoAFullColumnMovesToTheNextColumnOrPage(int columns, int icons, string rest)
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        Tarv.Languages.data[0].icon = new Texture(64, 64);
        // One spare pixel beside the word is too little for an icon of 64 pixels.
        var width = WidthOf("word") + 1;
        var content = Lay("word#language.icon0#w64#h64#", width, height: 10, columns: columns);
        Assert.Equal((icons, rest), (content.label.OfType<ImageLabel>().Count(), content.RemainingText.Split("bottom")[^1]));
        // Here the icon is larger than the area but stands first, so it is placed anyway.
        // Otherwise it would be left over again on every further page.
        var next = Lay("#language.icon0#w64#h64#", width: 10, oneline: true);
        Assert.Equal((1, ""), (next.label.Count, next.RemainingText));
    }

    [Fact]
    public void ATextOfAnyHeightFillsItsColumnsEvenly()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        var lines = Lay("one\ntwo\nthree\nfour\nfive\nsix", width: 100, adjustment: BoxHeightAdjustment.Auto, columns: 3).label;
        // The width of 100 is that of one column, and the next column begins 110 pixels further
        // on. The height of 1000 could hold all six lines in one column, but Auto shares them out,
        // two to each.
        Assert.Equal([0, 0, 110, 110, 220, 220], lines.Select(line => line.bounds.X));
        Assert.All(lines.Chunk(2), column => Assert.Equal([lines[0].bounds.Y, lines[1].bounds.Y], column.Select(line => line.bounds.Y)));
    }

    [Fact]
    public void LinesAreAlignedUnlessACodePlacesThem()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        var line = Lay("middle", 400, alignment: TextAlignment.Center).label[0];
        Assert.Equal((400 - line.bounds.Width) / 2, line.bounds.X, 0.01);
        Assert.Equal(50, Lay("#x50#placed", 400, alignment: TextAlignment.Center).label[0].bounds.X);

        // Letters of size 20 and 40 in one line share their lower edge, not their upper one.
        var mixed = Lay("small#text.size40#large").label;
        Assert.Equal(mixed[1].bounds.YMax, mixed[0].bounds.YMax, 0.01);
    }

    [Fact]
    public void CodesAtTheVeryEndAreAppliedToo()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        Assert.Equal(2, Assert.IsType<WaitLabel>(Lay("A#wait2#").label[^1]).Time);
        // The code comes after the last letter and still centres the line that is already there.
        var line = Lay("A#text.center", 400).label[0];
        Assert.Equal((400 - line.bounds.Width) / 2, line.bounds.X, 0.01);
    }

    [Fact]
    public void ATextTooLargeForAnyPageLeavesNothingToContinue()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Any"));
        // The same text would fail again in the same area, so a rest would lead to page after page
        // without end.
        Assert.Equal("", Lay("#text.size900#all of it", oneline: true, width: 100).RemainingText);
        Assert.Equal("", Lay("all of it", width: 0).RemainingText);
    }

    [Fact]
    public void BothGUIsLayATextOutAlike()
    {
        var laid = new List<string>();
        foreach (var type in new[] { GUISystemType.LegacyGUI, GUISystemType.NewUI })
        {
            using var world = Start(type);
            laid.Add(string.Join('/', Lay("The old #text.bold#text.size30#master#!all draws his sword and waits.", 200).label
                .Select(label => $"{(label as TextLabel)?.Text} {label.bounds}")));
        }
        // Makes sure that text was laid out at all, since two empty results would be equal too.
        Assert.Contains("master", laid[0]);
        Assert.Equal(laid[0], laid[1]);
    }

    private static World Start(GUISystemType type) =>
        BoxTests.Start(project => project.With<MenuSettings>(settings => settings.guiSystemType = type), () => new GUIBoxSetting("Any"));

    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void TypingPausesOnceAtAWaitCode(GUISystemType type)
    {
        using var world = Start(type);
        var content = Lay("ab#wait1.5#cd");
        var pauses = new List<float>();
        var typed = 0;
        var interval = 0f;
        var sound = 0f;
        var isTyping = true;
        for (var i = 0; i < 20 && isTyping; i++)
        {
            typed++;
            isTyping = type == GUISystemType.NewUI ? content.TypeObjects(ref typed, ref interval, ref sound) : content.ShowTyped(ref typed, ref interval, ref sound);
            // Notes the pause of this step. Setting the interval back to 0 afterwards makes a
            // pause show up only in the step that caused it.
            pauses.Add(interval);
            interval = 0;
        }
        Assert.False(isTyping);
        // "ab" takes two steps, the wait code the third, "cd" two more, and the last step reports
        // the end. The loop's limit of 20 stops a text that never ends, and the check above then
        // fails.
        Assert.Equal([0, 0, 1.5f, 0, 0, 0], pauses);
    }
}
