/*
 * Checks how a TextTable turns one file for each language into the texts on the screen, and how
 * two scene components treat theirs: the battle's result and the rising score. The table picks a
 * file by its index, finds a text by its key, and replaces typed quotation marks, apostrophes and
 * dots by printed ones. The file at index 1 holds the English texts, which serve later languages
 * both as keys and as a substitute. Each test creates its own World and disposes of it at the end.
 */
using System.Globalization;
using System.Linq;
using Halden;
using Xunit;

namespace Game.Tests;

public class TextTests
{
    [Fact]
    public void TextFilesAreReadLineByLineAndUnknownKeysShowThemselves()
    {
        using var world = World.Create();
        var changes = 0;
        var table = new TextTable
        {
            files = [new TextFile("  start = Go \r\nsum= 1 + 1 = 2\nno text\nlines=one\\ntwo\nstart=again\n= x"), new TextFile("start=Los")],
        };
        table.Changed += () => changes++;

        // The first "=" splits a line, so "sum" keeps its second one. Spaces around key and value
        // are dropped, a typed \n becomes a line break, and the first of two equal keys wins. An
        // unknown key is returned as it is.
        Assert.Equal(("Go", "1 + 1 = 2", "one\ntwo", "no text"), (table.Text("start"), table.Text("sum"), table.Text("lines"), table.Text("no text")));
        // One error is logged for the second "start", and one for the line that has nothing before its "=".
        Assert.Equal(2, EngineLog.Lines.Count(line => line.Level == LogLevel.Error));
        Assert.Equal("", table.Text(""));
        table.Select(2);
        table.Select(-1);
        Assert.Equal(1, changes);
        table.Select(1);
        // The second file has no "sum", so the key itself appears: nothing is borrowed from the
        // file at index 0.
        Assert.Equal(("Los", "sum", 2), (table.Text("start"), table.Text("sum"), changes));
    }

    [Fact]
    public void AMissingFileTakesOnlyItsOwnLanguageAway()
    {
        using var world = World.Create();
        // A null stands for a missing file. Its index still counts, so the languages behind it
        // keep their numbers, and selecting it shows the texts of index 1.
        var table = new TextTable { files = [null, new TextFile("start=Los"), new TextFile("start=Go")] };
        Assert.Equal("Los", table.Text("start"));
        table.Select(2);
        Assert.Equal("Go", table.Text("start"));
        table.Select(0);
        Assert.Equal("Los", table.Text("start"));
    }

    [Fact]
    public void EnglishStandsInForWhatIsNotTranslatedYet()
    {
        using var world = World.Create();
        var table = new TextTable { files = [new TextFile("go=進む"), new TextFile("go=Go\nback=Back\nquit=Quit\\nnow"), null, new TextFile("Go = Sigue\nQuit\\nnow = Salir\nBack =")] };
        table.Select(3);
        // "go" leads to the English "Go", which is the key of "Sigue" in the selected file. "Back"
        // has an empty translation and stays English, and "fight" is in no file, so the key is
        // shown.
        Assert.Equal(("Sigue", "Back", "Salir", "fight"), (table.Text("go"), table.Text("back"), table.Text("quit"), table.Text("fight")));
    }

    /// <summary>
    /// Some cases begin or end with a space because a raw string can't have a quotation mark right
    /// beside its delimiters; reading the file drops the space again. The same typed mark can open
    /// or close a quotation, even after a hyphen: it opens in -"But and closes in I-".
    /// </summary>
    [Theory]
    [InlineData("""He said: "Don't..." and left.""", "He said: “Don’t…” and left.")]
    [InlineData(""" "...and go." ("Now!") """, "“…and go.” (“Now!”)")]
    [InlineData("""No-"no"-"But I-" "Go!" """, "No-“no”-“But I-” “Go!”")]
    [InlineData("""One\n"Two "%" three" """, "One\n“Two “%” three”")]
    [InlineData(""" "#class.name0#!" It is #class.name0#'s. "#class.name0#" """, "“#class.name0#!” It is #class.name0#’s. “#class.name0#”")]
    [InlineData("""The pupils' "'Tis the '90s", rock 'n' roll""", "The pupils’ “’Tis the ’90s”, rock ’n’ roll")]
    [InlineData(""" "He said 'go', not 'Give me 'em'." """, "“He said ‘go’, not ‘Give me ’em’.”")]
    public void TypedSignsAreShownAsPrintedOnes(string typed, string printed)
    {
        using var world = World.Create();
        var table = new TextTable { files = [new TextFile($"text = {typed}")] };
        Assert.Equal(printed, table.Text("text"));
    }

    /// <summary>
    /// The translator may write the English key with typed or with printed signs, and both must
    /// match. Without a translation, the printed English appears.
    /// </summary>
    [Theory]
    [InlineData("Don't go... = Bleib", "Bleib")]
    [InlineData("Don’t go… = Bleib", "Bleib")]
    [InlineData("", "Don’t go…")]
    public void ATranslationIsFoundByItsTypedAndItsPrintedEnglish(string translation, string shown)
    {
        using var world = World.Create();
        var table = new TextTable { files = [null, new TextFile("stay = Don't go..."), null, new TextFile(translation)] };
        table.Select(3);
        Assert.Equal(shown, table.Text("stay"));
    }

    [Theory]
    [InlineData("eo", "Replay ※Get 50000G", "OmiKuji")]
    [InlineData("ja-JP", "as drawn", "as drawn")]
    [InlineData("zh-CN", "重放*获得50000 G", "幸运")]
    public void TheBattlesResultUsesTheSystemsLanguageAndHidesTheControls(string system, string replay, string fortune)
    {
        // The culture belongs to the running thread and would carry over into later tests there,
        // so it is put back even if an assertion fails.
        var before = CultureInfo.CurrentUICulture;
        CultureInfo.CurrentUICulture = new(system);
        try
        {
            using var world = World.Create();
            var stick = world.Add("CanvasJoyStick");
            var result = world.Add("Result");
            var texts = new CanvasText[2];
            for (var i = 0; i < 2; i++)
            {
                texts[i] = world.Add(i == 0 ? "ReplayText" : "InterOmikuji", world.Add("Button", result)).Add<CanvasText>();
                texts[i].Text = "as drawn";
            }
            // Added last, so that the stick and both texts already exist whenever it looks for
            // them.
            result.Add<BattleResultLocallize>();
            world.Step(0.02f);
            // Esperanto has no texts of its own here and gets the Latin ones, while Japanese keeps
            // what was drawn. The stick is hidden in all three cases.
            Assert.Equal((replay, fortune, false), (texts[0].Text, texts[1].Text, stick.Active));
        }
        finally
        {
            CultureInfo.CurrentUICulture = before;
        }
    }

    [Fact]
    public void AScoreRisesAndFadesWithinItsTime()
    {
        using var world = World.Create();
        var score = world.Add("Score").Add<SceneText>();
        score.WorldObject.Add<ScoreTextScript>();
        // Eleven frames of 0.05 s. All eleven raise the score at one unit per second, to 0.55, but
        // only ten fade it, which leaves an alpha of 0.5.
        world.Pass(0.55f, frame: 0.05f);
        // The score already rises in its first frame, but begins to fade one frame later.
        Assert.Equal((0.55f, 0.5f), (System.MathF.Round(score.Transform.Position.Y, 2), System.MathF.Round(score.Color.A, 2)));
        world.Pass(0.55f, frame: 0.05f);
        // After 1.1 s in all, the score must have removed itself.
        Assert.False(score.IsAlive());
    }
}
