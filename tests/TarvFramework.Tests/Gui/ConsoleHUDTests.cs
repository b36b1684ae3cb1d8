/*
 * Fills a console HUD with lines and checks which of them are visible, who has the focus and how
 * the console scrolls. Start builds a world with two console types, lets the test change the
 * console's setting through a callback, starts a new game and adds one line of each type. Tests
 * then read the visible lines through Shown or inspect the scroll position of the box. Start must
 * run first, because Add and Shown work on World.Current and on the running game.
 */
using System;
using System.Linq;
using Halden;
using TarvFramework.UI;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class ConsoleHUDTests
{
    /// <summary>
    /// Positions of the types in the data list that Start configures, so the order of that list
    /// must match these values.
    /// </summary>
    private const int Fights = 0, Finds = 1;

    private static World Start(Action<ConsoleHUDSetting> set, BoxHeightAdjustment height = BoxHeightAdjustment.None, GUISystemType gui = GUISystemType.NewUI)
    {
        var world = BoxTests.Start(project => project
            .With<MenuSettings>(section => section.guiSystemType = gui)
            .With<ConsoleSettings>(section => section.useConsole = true)
            .With<ConsoleTypesSettings>(section => section.data = [new("Fights"), new("Finds")])
            .With<HUDsSettings>(section =>
            {
                // The callback runs after these defaults, so a test can replace them, for example
                // with another list of types.
                var console = new ConsoleHUDSetting { gameState = new(), allConsoleTypes = false, consoleTypeID = [Fights, Finds] };
                set(console);
                section.data = [new("Console") { type = HUDType.Console, settings = console }];
            }),
            () => new GUIBoxSetting("Console")
            {
                boxBounds = new(0, 0, 600, 200), heightAdjustment = height, useTextTyping = false, tabsSetWidth = true, tabsWidth = 100, tabsSpacing = 0, tabsPadding = default,
            });
        Tarv.Game.NewGame(false);
        Add("sword", Fights);
        Add("coin", Finds);
        return world;
    }

    private static void Add(string line, int type)
    {
        Tarv.Game.Console.AddLine(line, type);
        World.Current.Pass(0.1f);
    }

    /// <summary>
    /// The texts are sorted, so the result doesn't depend on their order on the screen. Duplicates
    /// are kept, so a line that is shown twice is noticed.
    /// </summary>
    private static string Shown => string.Join(' ', World.Current.FindAll<CanvasText>()
        .Where(text => text.WorldObject.ActiveInHierarchy && text.Text is "sword" or "coin" or "shield").Select(text => text.Text).Order());

    [Theory]
    [InlineData(false, "coin sword, sword, coin")]
    [InlineData(true, "coin sword, coin sword, coin sword")]
    public void EachTabShowsTheLinesOfItsType(bool allTypes, string expected)
    {
        using var world = Start(console => (console.consoleTabs, console.consoleAllTab, console.allConsoleTypes) = (true, true, allTypes));
        var seen = Shown;
        // Tabs are 100 wide without spacing, so x = 150 lies in the second tab and x = 250 in the
        // third. The first one, for all types, is open at the start.
        foreach (var x in (float[])[150, 250])
        {
            BoxTests.Click(world, x, 20);
            world.Step(0.02f);
            world.Step(0.02f);
            seen += ", " + Shown;
        }
        Assert.Equal(expected, seen);
    }

    [Fact]
    public void AnAppearingConsoleLeavesTheFocusToTheDialogue()
    {
        // The console is limited to events, so it only appears after SetEventBlock, when the
        // question already has the focus.
        using var world = Start(console => console.gameState.inEvent = Consider.Yes);
        var question = Tarv.GUIBoxes.Create(0);
        question.Content = new DialogueContent("", choice: [new("Yes"), new("No")]);
        question.InitIn();
        Tarv.Control.SetEventBlock(1);
        world.Pass(0.1f);
        Assert.Equal(("coin sword", question), (Shown, Tarv.GUI.Focus));
    }

    [Fact]
    public void ATypeChosenTwiceShowsItsLinesOnce()
    {
        using var world = Start(console => console.consoleTypeID = [Fights, Finds, Fights]);
        Assert.Equal("coin sword", Shown);
        // The console must not count as a menu. Otherwise the keys for fighting would be disabled while it is shown.
        Assert.False(Tarv.GUI.IsControlShown());
    }

    /// <summary>
    /// A new line scrolls the console down, but not while players have scrolled up to read. If
    /// <paramref name="always"/> is true, it scrolls down even then.
    /// </summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void TheConsoleScrollsDownToItsNewestLine(bool always, bool staysWhereItIsRead)
    {
        using var world = Start(console => (console.consoleAutoScrollDown, console.alwaysAutoScrollDown) = (true, always), BoxHeightAdjustment.Scroll, GUISystemType.LegacyGUI);
        var box = Tarv.GUI.GetCursorOverBox(new(300, 100))!;
        // Thirty more lines are too many for a box 200 high, so the console must have scrolled by
        // itself.
        for (var i = 0; i < 30; i++)
            Add("shield", Fights);
        var end = box.Content!.Scroll.Y;
        Assert.NotEqual(0, end);
        // Scrolling back to the top stands for a player who reads older lines.
        box.Content.Scroll = default;
        Add("shield", Fights);
        Assert.Equal(staysWhereItIsRead, box.Content.Scroll.Y == 0);
        // One more line makes the content longer, so its new end lies beyond the old one.
        Assert.True(staysWhereItIsRead || box.Content.Scroll.Y > end);
    }
}
