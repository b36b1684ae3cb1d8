/*
 * Checks what outlasts a run of the game or depends on the machine: preferences, rankings, saved
 * files, folder names, the language and the opening of web pages. The tests of stored data call
 * Start repeatedly on one temporary folder, and disposing a world and starting the next stands for
 * leaving the game and opening it again. Between two worlds some tests damage the files that the
 * first has left. Tests read and write through static classes such as Preferences and DataFolder
 * while a world is open.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using Xunit;

namespace Halden.Tests;

public sealed class DeviceTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for every test and every row of data, so no test sees the files
    /// of another.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("data").FullName;

    /// <summary>
    /// Runs after the test method, whose using statements have closed the worlds by then. A
    /// symbolic link in the folder is deleted without its target.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    private World Start() => World.Create(new WorldSettings { DataFolder = folder });

    [Fact]
    public void PreferencesAreSavedWithoutAFlush()
    {
        using (Start())
        {
            Preferences.SetInt("levelPassed", 2);
            // A key has one value whatever its type, so the text replaces the number and GetInt
            // returns 0 later.
            Preferences.SetText("levelPassed", "three");
            // JSON has no number for infinity, so this value needs a special form in the file. The
            // text below likewise tests a line break, a control character, a quotation mark and a
            // character beyond ASCII.
            Preferences.SetFloat("volume", float.PositiveInfinity);
            Preferences.SetText("save", "<savegame>\n剣\u0001\"</savegame>");
            Preferences.SetInt("gone", 1);
            Preferences.Delete("gone");
        }
        using (Start())
        {
            Assert.Equal((0, "three", float.PositiveInfinity), (Preferences.GetInt("levelPassed"), Preferences.GetText("levelPassed"), Preferences.GetFloat("volume")));
            Assert.Equal("<savegame>\n剣\u0001\"</savegame>", Preferences.GetText("save"));
            Assert.Equal((false, true), (Preferences.Has("gone"), Preferences.Has("volume")));
            Preferences.DeleteAll();
        }
        using (Start())
            Assert.False(Preferences.Has("save"));
    }

    [Fact]
    public void AnInvalidPreferenceDoesNotAffectOthers()
    {
        using (Start())
        {
            Preferences.SetInt("levelPassed", 2);
            Preferences.SetInt("score", 7);
            Preferences.SetFloat("volume", 0.5f);
        }
        var file = Path.Combine(folder, "preferences.json");
        // The score's 7 is the only 7 in the file, so Replace turns just this value into a text.
        // Other values in this test must therefore not contain that digit. The mark U+FEFF in
        // front must not disturb the reading either.
        File.WriteAllText(file, "\uFEFF" + File.ReadAllText(file).Replace("7", "\"many\""));
        using (Start())
        {
            Assert.Equal((2, 0, 0.5f), (Preferences.GetInt("levelPassed"), Preferences.GetInt("score"), Preferences.GetFloat("volume")));
            Assert.Contains("score", Assert.Single(EngineLog.Lines).Text);
        }
    }

    [Fact]
    public void AHalfWrittenFileOfAKilledProgramDoesNoHarm()
    {
        using (Start())
            Preferences.SetInt("score", 7);
        // The unfinished file lies beside the complete one. It must neither be read in its place
        // nor prevent the next save, which setting 8 brings about.
        File.WriteAllText(Path.Combine(folder, "preferences.json.new"), "{ \"Ints\": { \"sco");
        using (Start())
        {
            Assert.Equal(7, Preferences.GetInt("score"));
            Preferences.SetInt("score", 8);
        }
        File.WriteAllText(Path.Combine(folder, "preferences.json"), "{ broken");
        using (Start())
        {
            Assert.Equal(0, Preferences.GetInt("score"));
            Assert.Contains("preferences", Assert.Single(EngineLog.Lines).Text);
            // The unreadable file is kept under another name, so its content isn't lost when new
            // preferences are saved.
            Assert.Equal("{ broken", DataFolder.Read("preferences.json.broken"));
        }
    }

    /// <summary>The lock file is a link to a running program, so it can't be written, and waiting wouldn't help.</summary>
    [Fact]
    public void AFileThatCannotBeWrittenDoesNotHoldUpTheGame()
    {
        File.CreateSymbolicLink(Path.Combine(folder, ".lock"), Environment.ProcessPath!);
        using var world = Start();
        Preferences.SetInt("score", 7);
        // TickCount64 counts milliseconds and ignores changes of the clock. Flush may thus take up
        // to 3 seconds before it gives up and returns false.
        var begun = Environment.TickCount64;
        Assert.False(Preferences.Flush());
        Assert.True(Environment.TickCount64 - begun < 3000 && DataFolder.IsFailing);
    }

    [Fact]
    public async Task TwoGamesAtOnceKeepTheProgressOfBoth()
    {
        using (Start())
            new LocalRanking().ReportScore("duels", 7);
        using var both = new Barrier(2);
        // Contains no await, so a world is created, used and disposed on one thread while the
        // other game runs on a second one.
        void Play(string own)
        {
            using var world = Start();
            var ranking = new LocalRanking();
            // Both games read the files before either of them writes, so neither knows what the other will write.
            Assert.Equal((false, 7), (Preferences.Has(own), ranking.Scores["duels"]));
            both.SignalAndWait();
            for (var star = 1; star <= 5; star++)
            {
                Preferences.SetInt(own, star);
                ranking.ReportScore(own, star);
                Assert.True(Preferences.Flush());
                // Both games write the same file over and over. Its final length of 100,000 shows
                // that one whole version won and that the two weren't mixed.
                DataFolder.Write("one.save", new string('x', 100_000));
            }
            Assert.Empty(EngineLog.Lines);
        }
        await Task.WhenAll(Task.Run(() => Play("first")), Task.Run(() => Play("second")));
        using (Start())
        {
            var scores = new LocalRanking().Scores;
            // A game that saved its own view of the data as a whole would erase the other's key,
            // and one of the fives would be missing. The 7 from before must survive as well.
            Assert.Equal((5, 5, 5, 5, 7), (Preferences.GetInt("first"), Preferences.GetInt("second"), scores["first"], scores["second"], scores["duels"]));
            Assert.Equal(100_000, DataFolder.Read("one.save")!.Length);
        }
    }

    [Fact]
    public void FilesStayInsideTheDataFolder()
    {
        using var world = Start();
        DataFolder.Write("saves/one.save", "first");
        // A backslash separates folders like a slash, on every system, so this replaces the first
        // text.
        DataFolder.Write("saves\\one.save", "second");
        Assert.Equal(("second", true, null), (DataFolder.Read("saves/one.save"), DataFolder.FolderExists("saves"), DataFolder.Read("none")));
        Assert.Equal(["one.save"], DataFolder.List("saves"));
        DataFolder.Delete("saves/one.save");
        Assert.False(DataFolder.Exists("saves/one.save"));
        // Refused are a step upwards, an absolute path, a path that goes down one folder and up
        // two, and a drive letter. The exception comes from Write itself.
        foreach (var path in new[] { "../outside", "/etc/passwd", "saves/../../outside", "C:\\outside" })
            Assert.Throws<ArgumentException>(() => DataFolder.Write(path, ""));
    }

    /// <summary>
    /// Characters that some system forbids become underscores, as do a dot or a space at the end.
    /// CON and nul are reserved on Windows in any case and with any extension, so they get an
    /// underscore in front, whereas Contact merely begins alike. Letters of other scripts stay.
    /// </summary>
    [Theory]
    [InlineData("The village", "The village")]
    [InlineData("剣の道 Ω…", "剣の道 Ω…")]
    [InlineData("Who? Me.", "Who_ Me_")]
    [InlineData("..", "_")]
    [InlineData(@"../a\b:c ", "__a_b_c_")]
    [InlineData("CON", "_CON")]
    [InlineData("nul .txt", "_nul .txt")]
    [InlineData("Contact", "Contact")]
    public void AGamesFolderHasANameThatEverySystemAllows(string game, string folder)
    {
        var found = DataFolder.Find(game);
        // The parameter hides the field of the same name here. The second pair of values shows
        // that the folder lies directly beside those of other games, even for a name such as "..".
        Assert.Equal((folder, Path.GetDirectoryName(DataFolder.Find("Halden"))), (Path.GetFileName(found), Path.GetDirectoryName(found)));
    }

    [Theory]
    [InlineData("ja-JP", DeviceLanguage.Japanese)]
    [InlineData("zh-SG", DeviceLanguage.ChineseSimplified)]
    [InlineData("zh-Hant-HK", DeviceLanguage.ChineseTraditional)]
    [InlineData("zh-TW", DeviceLanguage.ChineseTraditional)]
    [InlineData("zh", DeviceLanguage.Chinese)]
    [InlineData("eo", DeviceLanguage.Other)]
    public void NumbersLookTheSameInEveryLanguage(string name, DeviceLanguage language)
    {
        // The culture belongs to the thread, which may run other tests later, so both values are
        // put back even if a check fails.
        var (culture, spoken) = (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture);
        try
        {
            // Set before the world is created, since the test expects World.Create to see the
            // language and then to make numbers independent of it.
            CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = new CultureInfo(name);
            using var world = World.Create();
            Assert.Equal((language, "2.5", "-3"), (Device.Language, 2.5f.ToString(), (-3).ToString()));
            // Vectors are written with one decimal, so 2.46 becomes 2.5. Single numbers keep their
            // digits and get no exponent.
            Assert.Equal("(1.0, 2.5, -3.0)", Culture.Text(new Vector3(1, 2.46f, -3)));
            Assert.Equal(("12345678", "16777216", "0.3333333"), (Culture.Text(12345678), Culture.Text(16777216f), Culture.Text(1f / 3)));
            // Just the numbers are neutral; sorting still follows the language. By character code
            // "ä" would come after "z".
            Assert.True(string.Compare("ä", "z", StringComparison.CurrentCulture) < 0);
        }
        finally
        {
            (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture) = (culture, spoken);
        }
    }

    [Fact]
    public void OnlyWebPagesAreOpened()
    {
        using var world = World.Create();
        var opened = new List<string>();
        world.PageAsked += page => opened.Add(page.AbsoluteUri);
        foreach (var address in new[] { "https://example.org/a b", "http://example.org", "file:///etc/passwd", "example.org", "calc.exe", "javascript:alert(1)" })
            Device.OpenPage(address);
        // Two of the six pass, those with the scheme http or https. A name without a scheme isn't
        // completed but ignored. AbsoluteUri escapes the space and adds the final slash.
        Assert.Equal(["https://example.org/a%20b", "http://example.org/"], opened);
    }
}
