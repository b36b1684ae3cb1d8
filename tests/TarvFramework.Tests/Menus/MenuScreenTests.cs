/*
 * Tests how menu screens open, close, wait for and lead to one another, and what they do to their
 * callers, the game's speed and the input keys. A test calls Start, which builds a running game
 * with one screen per settings function, and then reaches the screens by index through
 * Tarv.MenuScreens. Show and Close begin a transition that needs frames to finish, so tests pass
 * frames with Step before they check the final States. Callers handed to Show add their names to a
 * list, which shows whether and in what order they were told to go on. Each test owns its world
 * and disposes it at the end.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using TarvFramework.Menu.Parts;
using Xunit;

namespace TarvFramework.Tests.Menus;

public class MenuScreenTests
{
    /// <summary>A menu part that takes one frame to open and one to close.</summary>
    private sealed class Page : BaseMenuPart
    {
        /// <summary>
        /// Counts the reads of IsOpened, and those of IsClosed while the page is hidden, since the
        /// last Show or Close. Reading these properties therefore changes the page's state.
        /// </summary>
        private int frames;
        private bool isShown;

        public override bool IsFocused() => isShown;

        public override void Refresh() { }

        public override void Show(MenuScreen s) => (isShown, frames) = (true, 0);

        public override void ChangeCombatant(Combatant? old) { }

        /// <summary>
        /// Leaves the counter alone, unlike Close. A page that was polled at least once while
        /// opening therefore reports that it is closed at the very first poll.
        /// </summary>
        public override void CloseImmediate() => isShown = false;

        public override void Close() => (isShown, frames) = (false, 0);

        /// <summary>
        /// The first read after Show compares 1 &gt; 1 and gives false. The second compares 2 &gt;
        /// 1, so the page counts as opened from then on.
        /// </summary>
        public override bool IsOpened => ++frames > 1;

        /// <summary>
        /// The test of isShown comes first, so polling a page that is still shown doesn't advance
        /// the counter.
        /// </summary>
        public override bool IsClosed => !isShown && ++frames > 1;
    }

    /// <summary>
    /// Several callers can write to the same list, so it records both the order and the number of
    /// the EventEnded calls.
    /// </summary>
    private sealed class Caller(List<string> lines, string name) : IEventStarter
    {
        public void EventEnded() => lines.Add(name);

        public void DontDestroy() { }

        public void OnSceneLoaded() { }

        public WorldObject? StarterObject => null;
    }

    /// <summary>Starts a game with one menu screen for each of these functions, which change the screens' settings.</summary>
    private static World Start(params Action<MenuScreen>[] screens)
    {
        var world = World.Create();
        // The position of a function in the array becomes the ID of its screen: Get(1) returns the
        // screen that the second function has set up.
        new ProjectBuilder().With<MenuScreensSettings>(section => section.data = Array.ConvertAll(screens, set =>
        {
            var screen = new MenuScreen("Screen");
            set(screen);
            return screen;
        })).Start(world, starter => starter.startGame = true);
        world.Step(0.02f);
        // Each screen gets a Page of its own, because a page keeps its own counter and shown flag.
        foreach (var screen in Tarv.MenuScreens.data)
            screen.part = [new Page()];
        return world;
    }

    /// <summary>
    /// Six frames make 0.12 seconds, enough for one Page to close and another to open. Tests with
    /// timed events or with detours over other screens pass more.
    /// </summary>
    private static void Step(World world, int frames = 6) => world.Pass(frames * 0.02f);

    /// <summary>
    /// The query is lazy, so each use reads the statuses anew, in the order of the screen IDs.
    /// </summary>
    private static IEnumerable<MenuStatus> States => Tarv.MenuScreens.data.Select(screen => screen.Status);

    /// <summary>
    /// The second event takes the screen over. The first one then goes on, and at once asks for the same screen again.
    /// </summary>
    [Fact]
    public void NoEventWaitsForEverForAScreenThatTwoEventsOpen()
    {
        using var world = Start(static _ => { });
        GameEvent[] events = [new GameEvent().With(new CallMenuScreenStep(), new CallMenuScreenStep()), new GameEvent().With(new CallMenuScreenStep())];
        foreach (var one in events)
            one.StartEvent(null, null);
        // The events call the screen three times in all, twice from the first and once from the
        // second. Three rounds of opening and closing are therefore enough for both to run out.
        for (var i = 0; i < 3; i++)
        {
            Step(world);
            Tarv.MenuScreens.Get(0).Close();
        }
        Step(world);
        // An event that was never told about the end of its screen would still be executing here.
        Assert.All(events, static one => Assert.False(one.Executing));
    }

    /// <summary>
    /// Closing screen 0 also closes screen 1, whose own list names screen 0 again. The target given
    /// to the first Close has to survive this loop.
    /// </summary>
    [Fact]
    public void ScreensThatCloseEachOtherGoWhereTheFirstOneLeads()
    {
        using var world = Start(
            screen => (screen.singleScreen, screen.closeScreensClosing) = (false, [1]), screen => (screen.singleScreen, screen.closeScreensClosing) = (false, [0]),
            screen => screen.singleScreen = false);
        var notified = new List<string>();
        Tarv.MenuScreens.Get(0).Show(new Caller(notified, "first"));
        Tarv.MenuScreens.Get(1).Show(new Caller(notified, "second"));
        Step(world);
        Tarv.MenuScreens.Get(0).Close(new MenuScreenItem { screenID = 2 });
        Step(world);
        Assert.Equal([MenuStatus.Closed, MenuStatus.Closed, MenuStatus.Opened], States);
        // Screen 1 closed without leading anywhere, so its caller goes on. Screen 0 led to screen
        // 2, which is still open, so "first" isn't told yet.
        Assert.Equal(["second"], notified);
    }

    /// <summary>
    /// The item is either handed straight to Close or chosen through Selected. Both ways have to
    /// reopen the screen without telling its caller. Only the plain Close at the end does that, and
    /// only once.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AScreenThatCallsItselfStillCloses(bool closes)
    {
        using var world = Start(_ => { });
        var (screen, notified) = (Tarv.MenuScreens.Get(0), new List<string>());
        screen.Show(new Caller(notified, "caller"));
        Step(world);
        if (closes)
            screen.Close(new MenuScreenItem());
        else
            new MenuScreenItem().Selected(screen);
        // The screen has to close and open again in this time, so it gets twice the usual number
        // of frames.
        Step(world, 12);
        Assert.Equal((MenuStatus.Opened, 0), (screen.Status, notified.Count));
        screen.Close();
        Step(world, 12);
        Assert.Equal((MenuStatus.Closed, 1), (screen.Status, notified.Count));
    }

    [Fact]
    public void ScreensThatCallEachOtherLeadBackToTheFirstCaller()
    {
        using var world = Start(_ => { }, _ => { });
        var notified = new List<string>();
        Tarv.MenuScreens.Get(0).Show(new Caller(notified, "caller"));
        Step(world);
        // Walks from screen 0 to 1, 0, 1 and back to 0. The open screen is always 1 - next: for
        // next = 1, screen 0 closes and leads to screen 1.
        foreach (var next in new[] { 1, 0, 1, 0 })
        {
            Tarv.MenuScreens.Get(1 - next).Close(new MenuScreenItem { screenID = next });
            Step(world, 12);
        }
        // Four moves take only two plain closes to undo, so going back and forth doesn't pile up
        // screens to return to. Closing screen 0 leads back to 1, and closing 1 ends the chain.
        // The caller is told only then, so the count is still 0 in both rounds.
        foreach (var open in new[] { 0, 1 })
        {
            Assert.Equal((MenuStatus.Opened, 0), (Tarv.MenuScreens.Get(open).Status, notified.Count));
            Tarv.MenuScreens.Get(open).Close();
            Step(world, 12);
        }
        Assert.Equal([MenuStatus.Closed, MenuStatus.Closed], States);
        Assert.Single(notified);
    }

    [Theory]
    [InlineData(true, true, false)]
    [InlineData(true, false, true)]
    [InlineData(true, true, true)]
    [InlineData(false, true, false)]
    public void AScreenThatStopsTimeStillOpensAndCloses(bool pauses, bool waits, bool closesItself)
    {
        using var world = Start(screen =>
        {
            screen.pauseGame = pauses;
            screen.freezePause = true;
            screen.setTimeScale = !pauses;
            screen.timeScale = 0;
            screen.openWaitForEvent = waits;
            screen.closeWaitForEvent = waits;
        });
        var screen = Tarv.MenuScreens.Get(0);
        // The wait takes 0.1 seconds and the 12 frames below last 0.24. It ends in time only if it
        // goes on while the game stands still; otherwise a screen that waits for its event would
        // never get to Opened.
        var opening = new GameEvent().With(new WaitStep { time = new(0.1f) });
        screen.closeGameEvent = opening.ToAsset();
        // The opening event can close the very screen it belongs to. The Close further below then
        // meets a screen that is closed already, and the game's speed still has to be back to
        // normal.
        screen.openGameEvent = closesItself ? new GameEvent().With(new CloseMenuScreenStep()).ToAsset() : screen.closeGameEvent;
        screen.Show();
        Step(world, 12);
        Assert.Equal(closesItself ? MenuStatus.Closed : MenuStatus.Opened, screen.Status);
        screen.Close();
        Step(world, 12);
        Assert.Equal((MenuStatus.Closed, false, 1f), (screen.Status, Tarv.Game.Paused, Clock.Scale));
    }

    [Fact]
    public void ASingleScreenWaitsUntilAllOthersHaveClosed()
    {
        using var world = Start(screen => screen.singleScreen = false, screen => screen.singleScreen = false, _ => { }, _ => { });
        var notified = new List<string>();
        Tarv.MenuScreens.Get(0).Show(new Caller(notified, "first"));
        Tarv.MenuScreens.Get(1).Show();
        Step(world);
        Assert.Equal([MenuStatus.Opened, MenuStatus.Opened, MenuStatus.Closed, MenuStatus.Closed], States);

        Tarv.MenuScreens.Get(2).Show();
        // No frame has passed since Show. The open screens are closing already, while the waiting
        // one still has the status Closed.
        Assert.Equal([MenuStatus.Closing, MenuStatus.Closing, MenuStatus.Closed, MenuStatus.Closed], States);
        // The caller of a screen that is pushed aside goes on as soon as the closing begins, not
        // when it has finished.
        Assert.Equal(["first"], notified);
        // Another screen is already waiting to open, so this one never opens. Its caller continues immediately.
        Tarv.MenuScreens.Get(3).Show(new Caller(notified, "late"));
        Assert.Equal(["first", "late"], notified);
        Step(world);
        Assert.Equal([MenuStatus.Closed, MenuStatus.Closed, MenuStatus.Opened, MenuStatus.Closed], States);
    }

    [Fact]
    public void AWaitingScreenOpensAfterAQuestionInBetween()
    {
        using var world = Start(screen => screen.singleScreen = false, _ => { });
        var notified = new List<string>();
        Tarv.MenuScreens.Get(0).Show();
        Step(world);
        Tarv.MenuScreens.Get(1).Show(new Caller(notified, "event"));
        // Blocking the focus plays the part of the question. Screen 0 can still finish closing,
        // but the request to open screen 1 has to be kept until the block is lifted.
        Tarv.GUI.FocusBlocked = true;
        Step(world);
        Assert.Equal([MenuStatus.Closed, MenuStatus.Closed], States);
        Tarv.GUI.FocusBlocked = false;
        Step(world);
        Assert.Equal([MenuStatus.Closed, MenuStatus.Opened], States);
        Tarv.MenuScreens.Get(1).Close();
        Step(world);
        Assert.Equal(["event"], notified);
    }

    [Fact]
    public void AScreenReturnsToTheOneThatCalledIt()
    {
        using var world = Start(_ => { }, _ => { });
        var (first, second) = (Tarv.MenuScreens.Get(0), Tarv.MenuScreens.Get(1));
        first.Show();
        Step(world);
        // Leading to the second screen makes the first one the place to return to, so second.Close
        // needs no target. The last first.Close has nowhere to return to, and the player leaves
        // the menu.
        first.Close(new MenuScreenItem { screenID = 1 });
        Step(world);
        Assert.Equal([MenuStatus.Closed, MenuStatus.Opened], States);
        second.Close();
        Step(world);
        Assert.Equal([MenuStatus.Opened, MenuStatus.Closed], States);
        Assert.True(Tarv.Control.InMenu);
        first.Close();
        Step(world);
        Assert.False(Tarv.Control.InMenu);
    }

    /// <summary>The first screen is the game's menu. Its own input key is the same button as the one that closes the bag and the map.</summary>
    [Fact]
    public void AKeyClosesTheMenuInFrontAndOpensNoOther()
    {
        using var world = Start(
            static menu => (menu.useKey, menu.keyID) = (true, 1), static bag => (bag.useCloseKey, bag.closeKeyID) = (true, 2), static map => (map.useCloseKey, map.closeKeyID) = (true, 2));
        // The key IDs of the screens are positions in this array, so 1 and 2 are different input
        // keys on one button. A single press triggers both, and could close one screen and open
        // another.
        Tarv.InputKeys.data = [new("None"), new("Menu", Key.Escape, Key.None, InputHandling.Down), new("Close", Key.Escape, Key.None, InputHandling.Down)];
        foreach (var screen in Tarv.MenuScreens.data)
            (screen.blockControl, screen.singleScreen) = (false, false);
        Tarv.MenuScreens.Get(1).Show();
        Tarv.MenuScreens.Get(2).Show();
        Step(world);
        // The map was opened last, so the first press closes only the map and the second only the
        // bag. The menu opens at the third, when nothing is left to close.
        world.Tap(Key.Escape);
        Assert.Equal([MenuStatus.Closed, MenuStatus.Opened, MenuStatus.Closed], States);
        world.Tap(Key.Escape);
        Assert.Equal([MenuStatus.Closed, MenuStatus.Closed, MenuStatus.Closed], States);
        world.Tap(Key.Escape);
        Assert.Equal([MenuStatus.Opened, MenuStatus.Closed, MenuStatus.Closed], States);
    }

    /// <summary>
    /// Escape opens the game's menu and cancels the boxes of all menus, either as the same input key or as two. The bag has only its own box.
    /// </summary>
    [Theory]
    [InlineData(GUISystemType.LegacyGUI, 4, true)]
    [InlineData(GUISystemType.LegacyGUI, 5, false)]
    [InlineData(GUISystemType.NewUI, 4, false)]
    [InlineData(GUISystemType.NewUI, 5, true)]
    public void AKeyThatCancelsABoxOpensAndClosesNoOtherMenu(GUISystemType gui, int menuKey, bool closeOn2nd)
    {
        using var world = Start(
            menu => (menu.useKey, menu.keyID, menu.closeOn2nd, menu.singleScreen) = (true, menuKey, closeOn2nd, false), static bag => bag.singleScreen = false);
        Tarv.MenuSettings.guiSystemType = gui;
        // Init has to come after the change of the GUI type, so that it sets up the GUI under
        // test.
        Tarv.GUI.Init();
        // The first four input keys stay, so the new ones get the IDs 4 and 5. With a menuKey of
        // 4, the menu shares the key named "Cancel"; with 5, it has its own key on the same
        // button.
        Tarv.InputKeys.data =
            [.. Tarv.InputKeys.data[..4], new("Cancel", Key.Escape, Key.None, InputHandling.Down), new("Menu", Key.Escape, Key.None, InputHandling.Down)];
        // A Page has no box that could be cancelled, so the screens get real lists with a closing
        // button instead.
        foreach (var screen in Tarv.MenuScreens.data)
            screen.part = [new ButtonListMenuPart { item = [new() { type = MenuItemType.Close, button = new("Back") }] }];
        var (menu, bag) = (Tarv.MenuScreens.Get(0), Tarv.MenuScreens.Get(1));
        bag.Show();
        Step(world);
        // The bag's box uses up the first press. The menu may open only at the next one.
        Assert.Equal("Closed Closed", Escape());
        Assert.Equal("Opened Closed", Escape());
        bag.Show();
        Step(world);
        // The bag was opened last, but the player is using the menu.
        menu.Show();
        Step(world);
        Assert.Equal("Closed Opened", Escape());
        Assert.Equal("Closed Closed", Escape());
        Assert.False(Tarv.Control.InMenu);

        string Escape()
        {
            world.Tap(Key.Escape);
            Step(world);
            return string.Join(' ', States);
        }
    }

    /// <summary>One screen stops time, and two change its speed. The three screens close in different orders.</summary>
    [Theory]
    [InlineData("012", "0 2 2")]
    [InlineData("120", "0 0 0")]
    [InlineData("102", "0 0 2")]
    [InlineData("201", "0 0 0.5")]
    public void ScreensThatChangeTheSpeedCanOverlap(string order, string speeds)
    {
        using var world = Start(
            screen => (screen.singleScreen, screen.pauseGame, screen.freezePause) = (false, true, true),
            screen => (screen.singleScreen, screen.setTimeScale, screen.timeScale) = (false, true, 0.5f),
            screen => (screen.singleScreen, screen.setTimeScale, screen.timeScale) = (false, true, 2));
        var seen = "";
        // A pause beats the other speeds, and without one the screen that was opened last decides.
        // In the order "102", the speed is 0 with all screens open, still 0 without screen 1, and
        // 2 once the pausing screen 0 has closed.
        foreach (var id in new[] { 1, 0, 2 })
            Tarv.MenuScreens.Get(id).Show();
        foreach (var id in order)
        {
            seen += $" {Culture.Text(Clock.Scale)}";
            // The speed has to change without a frame in between, because the next round reads it
            // at once. Subtracting '0' turns the digit into a screen ID.
            Tarv.MenuScreens.Get(id - '0').CloseImmediate();
        }
        Assert.Equal((speeds, 1), (seen.Trim(), Clock.Scale));
    }

    [Fact]
    public void AScreenReleasesAllItsBlocksHoweverItCloses()
    {
        using var world = Start(screen => (screen.pauseGame, screen.freezePause) = (true, true), screen => (screen.setTimeScale, screen.setTarvScale, screen.timeScale) = (true, true, 0.5f));
        // All six rounds run in the same world, so a block left over from one way of closing would
        // also disturb the rounds after it.
        foreach (var screen in Tarv.MenuScreens.data)
            foreach (var close in new Action[] { screen.Close, screen.CloseImmediate, Tarv.Menu.Clear })
            {
                screen.Show();
                Step(world);
                Assert.Equal(MenuStatus.Opened, screen.Status);
                Assert.True(Tarv.Control.InMenu);
                Assert.Equal((screen.pauseGame, screen.pauseGame ? 0 : 0.5f), (Tarv.Game.Paused, Tarv.Game.TimeScale));
                close();
                Step(world);
                Assert.Equal(MenuStatus.Closed, screen.Status);
                Assert.Equal((false, false, 1, 1), (Tarv.Control.InMenu, Tarv.Game.Paused, Tarv.Game.TimeScale, Clock.Scale));
            }
    }

    /// <summary>
    /// Writes an event with a single wait step to data and loads that into a new asset. The
    /// startIndex of 0 points to this step.
    /// </summary>
    private static TarvGameEvent Wait(float seconds)
    {
        var asset = new TarvGameEvent();
        asset.SetData(new GameEvent { startIndex = 0, step = [new WaitStep { time = new(seconds) }] }.GetData().GetDataFile("event", false));
        return asset;
    }

    [Fact]
    public void EventsDelayOpeningAndClosingButNeverReopenAScreen()
    {
        using var world = Start(screen => (screen.openWaitForEvent, screen.closeWaitForEvent) = (true, true));
        var screen = Tarv.MenuScreens.Get(0);
        (screen.openGameEvent, screen.closeGameEvent) = (Wait(0.2f), Wait(0.2f));
        screen.Show();
        Step(world);
        // After 0.12 of the 0.2 seconds, the screen is still opening and doesn't count as a menu
        // yet. Ten more frames make 0.32 seconds, which is past the end of the event.
        Assert.Equal((MenuStatus.Opening, false), (screen.Status, Tarv.Menu.AnyMenu));
        Step(world, 10);
        Assert.Equal((MenuStatus.Opened, true), (screen.Status, Tarv.Menu.AnyMenu));
        screen.Close();
        Step(world);
        // Control stays with the menu until the closing event has ended, unlike AnyMenu above,
        // which waits for the opening to finish.
        Assert.Equal((MenuStatus.Closing, true), (screen.Status, Tarv.Control.InMenu));
        Step(world, 10);
        Assert.Equal((MenuStatus.Closed, false), (screen.Status, Tarv.Control.InMenu));

        // The screen is closed while its opening event is still running.
        screen.closeGameEvent = null;
        screen.Show();
        screen.Close();
        // These 0.4 seconds outlast the opening event, so its end can't open the screen again
        // unnoticed.
        Step(world, 20);
        Assert.Equal((MenuStatus.Closed, false), (screen.Status, Tarv.Control.InMenu));
    }

    [Fact]
    public void TheSaveBackgroundStaysUntilTheLastDialogueCloses()
    {
        using var world = Start(_ => { });
        Tarv.MenuSettings.generalSaveBG = [new()];
        // Two dialogues ask for the same background. The requests are counted, so the first close
        // leaves it visible and only the second removes it.
        Tarv.Menu.ShowGeneralSaveBG();
        Tarv.Menu.ShowGeneralSaveBG();
        Assert.True(IsShown());
        Tarv.Menu.CloseGeneralSaveBG();
        Assert.True(IsShown());
        Tarv.Menu.CloseGeneralSaveBG();
        Assert.False(IsShown());

        bool IsShown()
        {
            Step(world);
            // The background is found by its place: the default box has to cover this point, and
            // no other box may.
            return Tarv.GUI.CheckCursorOver(new(150, 150));
        }
    }
}
