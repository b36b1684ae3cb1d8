/*
 * Tests the player's log book: which texts and titles a log shows, how it is learned, forgotten
 * and marked as new, and how it survives saving. Each test gets a fresh world with three logs, of
 * which Ronin has three texts, Village one and Blank none. The tests change the book through its
 * handler or through event steps and read it back with Read or the queries of the handler.
 */
using System;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;
using static TarvFramework.Tests.StepRun;

namespace TarvFramework.Tests.Gui;

public sealed class LogBookTests : IDisposable
{
    /// <summary>
    /// The IDs are positions in the list of logs below. Reordering that list breaks the tests.
    /// </summary>
    private const int Ronin = 0, Village = 1, Blank = 2;

    private readonly World world = new Fighters
    {
        More = project => project
            .With<LogTypesSettings>(section => section.data = [new("People"), new("Swordsmen") { isSubType = true }])
            .With<LogsSettings>(section => section.data = [new("A stranger") { logTypeID = 1 }, new("Village"), new("Blank")])
            .With<LogTextsSettings>(section => section.data =
            [
                new("Seen") { text = ["He came at night. "] },
                new("Fought") { text = ["He fights with two swords. "], useTitle = true, title = ["The ronin"] },
                new("Named") { text = ["He is Kenji."], useTitle = true, title = ["Kenji"], replaceTexts = true },
                new("Well") { logID = Village, text = ["There is a well."] },
            ]),
    }.Start();

    public void Dispose() => world.Dispose();

    private static LogHandler Logs => Tarv.Game.Logs;

    /// <summary>
    /// The handler fills the two variables by reference. They stay empty as long as the player
    /// knows nothing of the log.
    /// </summary>
    private static (string, string) Read(int log)
    {
        var (title, content) = ("", "");
        Logs.GetLogContent(log, ref title, ref content);
        return (title, content);
    }

    [Fact]
    public void ALogShowsWhatThePlayerKnows()
    {
        Assert.Equal(("A stranger", ("", "")), (Tarv.Logs.Get(Ronin).GetName(), Read(Ronin)));
        // The texts are learned in reverse, yet the log shows them in the order of the settings, 0
        // before 1.
        Logs.LearnText(1);
        Logs.LearnText(0);
        Assert.Equal(("The ronin", "He came at night. He fights with two swords. "), Read(Ronin));
        // The log doesn't count as completely known, because text 2 is still missing.
        Assert.Equal(("The ronin", false), (Tarv.Logs.Get(Ronin).GetContent().Text, Logs.Knows(Ronin, true)));
        Logs.Learn(Ronin);
        // "Named" has replaceTexts, so it drops the two texts before it and sets its own title.
        Assert.Equal(("Kenji", "He is Kenji."), Read(Ronin));
        Tarv.Logs.Get(Ronin).invertTextOrder = true;
        // In reverse order "Named" comes first and has nothing to replace. The others are added
        // after it, and the title of "Fought", now the last one with a title, wins.
        Assert.Equal(("The ronin", "He is Kenji.He fights with two swords. He came at night. "), Read(Ronin));
    }

    [Fact]
    public void ALogIsForgottenWithItsLastText()
    {
        Run(new LearnLogTextStep { id = 3 });
        // Text 3 is the only one of Village, so learning it completes the log, and forgetting it
        // below removes the log.
        Assert.Equal((Success, Success), (Run(new KnowsLogTextStep { id = 3 }), Run(new KnowsLogTextStep { completeLog = true, id2 = Village })));
        Run(new ForgetLogTextStep { id = 3 });
        Assert.Equal((Failed, Failed), (Run(new KnowsLogTextStep { any = true }), Run(new KnowsLogTextStep { completeLog = true, id2 = Village })));
        // Blank has no texts, so it can only become known as a complete log.
        Run(new LearnLogTextStep { completeLog = true, id2 = Blank });
        Assert.True(Logs.Knows(Blank, true));
        Run(new ForgetLogTextStep { all = true });
        Assert.True(Logs.IsEmpty);
    }

    [Theory]
    [InlineData(MarkNewContentType.FirstAdd, false)]
    [InlineData(MarkNewContentType.EachAdd, true)]
    public void TheRuleDecidesWhetherARelearntLogIsNew(MarkNewContentType rule, bool isNew)
    {
        Tarv.InventorySettings.markNewContent.markNewContent.markType = rule;
        Logs.Learn(Ronin);
        // Ronin has type 1, a subtype of type 0. The new log is therefore found under type 0 only
        // when parents are checked.
        Assert.Equal((true, true, false), (Logs.HasType(checkParent: false, 1, checkNewContent: true), Logs.HasType(checkParent: true, 0, checkNewContent: true), Logs.HasType(checkParent: false, 0, checkNewContent: true)));
        Logs.Forget(Ronin);
        // Saving and loading after the log is forgotten shows that the saved data remembers it was
        // once known. Under FirstAdd it is therefore not new when learned again.
        Logs.LoadGame(Logs.SaveGame());
        Logs.Learn(Ronin);
        Assert.Equal(isNew, Logs.HasType(checkParent: false, 1, checkNewContent: true));
    }

    [Fact]
    public void TheLogBookIsSavedWithTheGame()
    {
        Logs.LearnText(1);
        Logs.Learn(Blank);
        var saved = Logs.SaveGame();
        // The keys of saved logs are IDs. No log has the ID 99, and "x" is no number, so loading
        // must skip both and keep the valid entries.
        saved.Set("99", new DataObject());
        saved.Set("x", new DataObject());
        Logs.LoadGame(saved);
        Assert.Equal([Ronin, Blank], Logs.GetLogsByType().Select(log => log.ID));
        Assert.Equal((true, false), (Logs.KnowsText(1), Logs.KnowsText(0)));

        var older = new DataObject();
        // This data holds only a list of text IDs. Text 3 brings back its log, Village, while 99
        // and -1 match no text and are skipped. Ronin and Blank are gone afterwards, since loading
        // replaces the book.
        older.Set("logTexts", new[] { 3, 99, -1 });
        Logs.LoadGame(older);
        Assert.Equal([Village], Logs.GetLogsByType().Select(log => log.ID));
    }

    [Fact]
    public void DisplaysAreNotifiedOnceOfALoadedLogBook()
    {
        Tarv.InventorySettings.markNewContent.markNewContent.markType = MarkNewContentType.FirstAdd;
        Logs.Learn(Ronin);
        // Reports the change made by Learn before the handler is attached, so that only the
        // loading is counted.
        Logs.FireChanged();
        var notifications = 0;
        Logs.Changed += () => notifications++;
        Logs.LoadGame(Logs.SaveGame());
        Logs.FireChanged();
        Logs.FireChanged();
        Assert.Equal(1, notifications);
    }
}
