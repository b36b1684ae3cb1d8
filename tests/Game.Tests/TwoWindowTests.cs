using System.Linq;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>The game is open twice, and both windows save the journey in the same folder.</summary>
public class TwoWindowTests
{
    /// <summary>The files in which journeys are saved, including the copies of other windows' journeys.</summary>
    private static string[] Kept => [.. DataFolder.List().Where(static file => file.StartsWith("savegame", System.StringComparison.Ordinal))];

    /// <summary>Sets a game variable to true. Then opens and closes the book, which saves the journey.</summary>
    private static void MakeProgress(Played window, string what)
    {
        window.Pass(0.1f);
        Tarv.Game.Variables.Set(what, true);
        for (var press = 0; press < 2; press++, window.Pass(0.7f))
            window.Press(Key.M);
        Assert.True(Journey.IsPlayerFree);
    }

    private static void Close(Played window)
    {
        window.Pass(0.1f);
        World.Current.TellClosing();
    }

    private static bool Has(string what) => Tarv.Game.Variables.GetBool(what);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AWindowThatWasOnlyLeftOpenUndoesNothing(bool restsFirst)
    {
        using var idle = new Played("Town");
        idle.Pass(2);
        using var played = new Played("Town", beside: idle);
        played.Pass(2);
        MakeProgress(played, "news");
        Close(played);
        idle.Pass(0.1f);
        if (restsFirst)
        {
            idle.Press(Key.Escape);
            idle.Pass(1);
            Assert.StartsWith("Rest here for now? This journey won’t be saved:", (Tarv.GUI.Focus?.Content as DialogueContent)?.Text);
            idle.Press(Key.Up);
            idle.Press(Key.Return);
            idle.Pass(3);
            Assert.Equal("0 Main Menu", Scenes.Active.Name);
        }
        Close(idle);
        using var third = new Played("Town", beside: played);
        third.Pass(2);
        MakeProgress(played, "later");
        Close(third);
        MakeProgress(played, "last");
        Assert.Equal(["savegameAUTO.save"], Kept);
        idle.Restart("Town");
        idle.Pass(2);
        Assert.True(Has("news"));
    }

    [Fact]
    public void PlayingInBothWindowsKeepsACopyOfTheOtherJourney()
    {
        using var first = new Played("Town");
        first.Pass(2);
        using var second = new Played("Town", beside: first);
        second.Pass(2);
        for (var round = 1; round <= 3; round++)
        {
            MakeProgress(first, $"first {round}");
            MakeProgress(second, $"second {round}");
        }
        Close(first);
        Assert.Equal(["savegameAUTO.save", "savegameAUTO.save.other"], Kept);
        first.Restart("Town");
        first.Pass(2);
        Assert.Equal((false, true), (Has("first 3"), Has("second 3")));
        DataFolder.Write("savegameAUTO.save", DataFolder.Read("savegameAUTO.save.other")!);
        first.Restart("Town");
        first.Pass(2);
        Assert.Equal((true, false), (Has("first 3"), Has("second 3")));
    }

    /// <summary>
    /// When the second window saves, it keeps a copy of the first window's journey. Later saves must not overwrite this copy, even
    /// if the first window has loaded the second one's journey.
    /// </summary>
    [Fact]
    public void SwitchingToTheOtherWindowsJourneyKeepsTheFirstOne()
    {
        using var first = new Played("Town");
        first.Pass(2);
        using var second = new Played("Town", beside: first);
        second.Pass(2);
        MakeProgress(first, "own");
        MakeProgress(second, "other");
        first.Pass(0.1f);
        Journey.End();
        Scenes.Load("Town");
        first.Pass(2);
        Assert.Equal((false, true), (Has("own"), Has("other")));
        MakeProgress(second, "later");
        MakeProgress(first, "last");
        Assert.Equal(["savegameAUTO.save", "savegameAUTO.save.other", "savegameAUTO.save.other2"], Kept);
        DataFolder.Write("savegameAUTO.save", DataFolder.Read("savegameAUTO.save.other")!);
        first.Restart("Town");
        first.Pass(2);
        Assert.True(Has("own"));
    }
}
