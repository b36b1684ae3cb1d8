/*
 * Plays dialogues with keys, clicks and frames, and checks the answers, the layout, the typing and
 * the memory they allocate. The tests are in an abstract class, and two derived classes run them,
 * one for each GUI. Start builds a world with the boxes a test needs. Show then opens box 0 with a
 * DialogueContent whose controller is an Owner, which records its calls in order and closes the
 * box once a choice is taken. Start must come first, because Show uses World.Current and the boxes
 * set up there.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

/// <summary>
/// The test runner creates only classes that aren't abstract, so this class and the next one each
/// run all inherited tests with their own GUI.
/// </summary>
public sealed class DialogueContentTests() : DialogueContentProofs(GUISystemType.LegacyGUI);

public sealed class DialogueContentOnCanvasTests() : DialogueContentProofs(GUISystemType.NewUI);

/// <summary>Tests dialogues, which must work in the same way in both GUIs: the immediate one and the one on a canvas.</summary>
public abstract class DialogueContentProofs(GUISystemType gui)
{
    private World Start(params Func<GUIBoxSetting>[] boxes) =>
        BoxTests.Start(project => project.With<MenuSettings>(settings => settings.guiSystemType = gui), boxes);

    /// <summary>Records what the player chooses, and closes the box.</summary>
    private sealed class Owner : IChoice
    {
        /// <summary>
        /// The calls in the order in which they arrive. Tests compare the whole list, so an
        /// additional or repeated call makes them fail.
        /// </summary>
        public readonly List<string> Calls = [];

        public void Show() { }

        public void Closed(GUIBox origin) => Calls.Add("closed");

        public void SelectionChanged(int index, GUIBox origin) => Calls.Add($"selected {index}");

        public void Canceled(GUIBox origin) => Calls.Add("canceled");

        public void ChoiceSelected(int index, GUIBox origin)
        {
            Calls.Add($"chosen {index}");
            // The box doesn't close by itself when a choice is taken. Without this call, "closed"
            // would never follow "chosen".
            origin.InitOut();
        }
    }

    private static (GUIBox Box, DialogueContent Content, Owner Owner) Show(string text, params ChoiceContent[] choices)
    {
        var owner = new Owner();
        var box = Tarv.GUIBoxes.Create(0);
        // Without choices, null is passed, which makes the dialogue a plain message. Accepting it
        // is reported as choice 0.
        var content = new DialogueContent(text, choice: choices.Length == 0 ? null : choices, controller: owner);
        box.Content = content;
        box.InitIn();
        // The box needs a frame to be laid out before keys, clicks or bounds mean anything.
        World.Current.Step(0.02f);
        return (box, content, owner);
    }

    private static ChoiceContent[] Choices(int count) => [.. Enumerable.Range(0, count).Select(i => new ChoiceContent($"Choice {i}"))];

    [Fact]
    public void AcceptFinishesTheTypingThenTurnsThePagesAndFinallyAnswers()
    {
        using var world = Start(() => new GUIBoxSetting("Speech") { useTextTyping = true, typingInterval = 0.1f });
        var (_, _, owner) = Show("The first page.#>The second one.");
        // The mark #> separates the pages. On each page, the first press completes the typing. The
        // second press turns the first page, and on the last page it gives the answer, so the
        // owner hears nothing until the fourth press.
        for (var page = 0; page < 2; page++)
        {
            world.Tap(Key.Return);
            Assert.Empty(owner.Calls);
            world.Tap(Key.Return);
        }
        Assert.Equal(["chosen 0", "closed"], owner.Calls);
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void SwitchingTypingOffShowsTheWholeTextAtOnce()
    {
        // At one letter a second, the text is far from complete when the speed changes.
        using var world = Start(() => new GUIBoxSetting("Speech") { useTextTyping = true, typingInterval = 1 });
        var (_, _, owner) = Show("Half of it stood there.");
        world.Step(0.1f);
        Tarv.Game.TextSpeed = 0;
        world.Step(0.1f);
        // At text speed 0, the whole text is visible immediately. So the first press already accepts it, instead of only completing it.
        world.Tap(Key.Return);
        Assert.Equal(["chosen 0", "closed"], owner.Calls);
    }

    [Fact]
    public void AnInactiveChoiceCantBeTaken()
    {
        using var world = Start(() => new GUIBoxSetting("Choice"));
        var (_, _, owner) = Show("", new ChoiceContent("No", active: false), new ChoiceContent("Yes"));
        world.Tap(Key.Return);
        world.Tap(Key.Down);
        world.Tap(Key.Return);
        // The inactive choice can be selected, and is so at the beginning, but the first Return
        // adds no call. Down moves on to the second choice, which can be taken.
        Assert.Equal(["selected 0", "selected 1", "chosen 1", "closed"], owner.Calls);
    }

    [Fact]
    public void ChoicesReplaceTheOKButton()
    {
        using var world = Start(() => new GUIBoxSetting("Recipe") { boxBounds = new(0, 0, 400, 300) });
        // The dialogue opens as a message, so it has an OK button until Renew brings in a choice.
        var (_, content, owner) = Show("Nothing to craft");
        content.Renew("Brewing", "", Choices(1), 0, null);
        world.Step(0.02f);
        // This point lies on the OK button of a message in a box of this size. Now nothing may
        // react there.
        BoxTests.Click(world, 300, 285);
        Assert.Empty(owner.Calls);
    }

    [Theory]
    [InlineData(2, "right", false, 0)]
    [InlineData(3, "left", false, 4)]
    [InlineData(3, "left", true, 0)]
    [InlineData(4, "down", false, 1)]
    [InlineData(1, "up", false, 4)]
    [InlineData(2, "down", true, 4)]
    [InlineData(2, "down", false, 0)]
    public void TheSelectionWrapsAroundInItsRowOrColumn(int from, string way, bool loop, int to)
    {
        // The rows are 0 1 2 and 3 4. Without loop, right from 2 returns to 0, left from 3 goes to
        // 4, and down from 4 goes to 1. The place below 2 is empty: down leads to 4 with loop, and
        // to 0 without it.
        using var world = Start(() => new GUIBoxSetting("Grid") { choiceColumns = 3, columnFill = ColumnFill.Horizontal, loop = loop });
        var (_, content, _) = Show("", Choices(5));
        content.Selection = from;
        world.Tap(Enum.Parse<Key>(way, ignoreCase: true));
        Assert.Equal(to, content.Selection);
    }

    [Fact]
    public void ChoicesCanBeArrangedInACircle()
    {
        using var world = Start(() => new GUIBoxSetting("Ring")
        {
            boxBounds = new(0, 0, 320, 400), choiceMode = ChoiceButtonMode.Circle, choiceDefineWidth = true, choiceWidth = 60, choiceDefineHeight = true, choiceHeight = 40,
            buttonSettings = new() { padding = default, textFormat = new() { fontSize = 1 } },
        });
        // The array is kept because the layout writes the bounds of the buttons into these same
        // objects.
        var choices = Choices(4);
        Show("", choices);
        // The choices run clockwise from the top, on a circle with the radius 100 around (150,
        // 120). Heights are measured from the first button, whose center is set to 20, so the test
        // doesn't depend on where the ring begins in the box.
        Assert.Equal([(150, 20), (250, 120), (150, 220), (50, 120)],
            choices.Select(choice => ((int)MathF.Round(choice.buttonBounds.Center.X), (int)MathF.Round(choice.buttonBounds.Center.Y - choices[0].buttonBounds.Center.Y + 20))));
    }

    /// <summary>A box gets a new text, for example, when it shows the next page of a speech or describes another item.</summary>
    [Fact]
    public void ANewTextIsScrolledToItsBeginning()
    {
        using var world = Start(() => new GUIBoxSetting("Letter") { boxBounds = new(0, 0, 400, 100), heightAdjustment = BoxHeightAdjustment.Scroll });
        // Thirty lines are much higher than the box, so there is enough text to scroll by 200.
        var many = string.Join('\n', Enumerable.Repeat("line", 30));
        var (_, content, _) = Show($"{many}#>{many}");
        content.Scroll = new(0, 200);
        world.Step(0.02f);
        // A frame without a new text must leave the position alone. Otherwise players couldn't
        // scroll at all.
        Assert.Equal(200, content.Scroll.Y);
        world.Tap(Key.Return);
        Assert.Equal(0, content.Scroll.Y);
        content.Scroll = new(0, 200);
        // A text from outside goes back to the beginning because the call asks for it, whereas
        // turning the page did so without being asked.
        content.Update(many, "", resetScrollPosition: true);
        world.Step(0.02f);
        Assert.Equal(0, content.Scroll.Y);
    }

    [Theory]
    [InlineData(TextAlignment.Left)]
    [InlineData(TextAlignment.Center)]
    [InlineData(TextAlignment.Right)]
    public void TitlesBesideButtonsTakeOnlyTheSpaceTheyNeed(TextAlignment alignment)
    {
        using var world = Start(() => new GUIBoxSetting("Menu") { boxBounds = new(0, 0, 600, 300), alignmentTitle = alignment });
        var choices = Array.ConvertAll(["A", "A longer one"], title => new ChoiceContent("Rice", title: title));
        Show("", choices);
        // Ranges are used because the exact bounds depend on the width of the letters. Buttons
        // must begin soon after the titles and reach almost to the right edge, whatever the
        // alignment.
        Assert.All(choices, choice => Assert.InRange(choice.buttonBounds.X, 50, 250));
        Assert.All(choices, choice => Assert.InRange(choice.buttonBounds.XMax, 500, 600));
    }

    [Fact]
    public void ANameBelowABoxFollowsItsHeight()
    {
        using var world = Start(() => new GUIBoxSetting("Speech") { heightAdjustment = BoxHeightAdjustment.Auto, nameRelative = true, nameRelativeTo = TextAnchor.LowerLeft });
        var (box, content, _) = Show("Words");
        // The first text equals the one already shown, and the second has three lines. So the name
        // is checked at the original height and again after the box has grown.
        foreach (var text in new[] { "Words", "Words\nand more\nof them" })
        {
            content.Update(text, "Kenji");
            world.Step(0.02f);
            world.Step(0.02f);
            // The name is anchored to the lower edge, so its offset is the current height of the
            // box plus the distance from the settings.
            Assert.Equal(box.bounds.Height + box.settings.nameBounds.Y, box.nameOffset.Y, 0.01f);
        }
    }

    [Fact]
    public void ABoxGrowsWithItsTextAndKeepsItsButtonsInItsCorner()
    {
        using var world = Start(() => new GUIBoxSetting("Fixed") { boxBounds = new(0, 0, 400, 300) });
        var (box, _, owner) = Show("Words");
        // The OK button begins at (250, 270), and the click hits its center. With a size of 150 by
        // 30, it ends exactly in the lower right corner of the box.
        BoxTests.Click(world, 250 + 75, 270 + 15);
        world.Step(0.02f);
        Assert.Equal(["chosen 0", "closed"], owner.Calls);

        // The next box uses the same settings object, so it adjusts its height. It must then be
        // much lower than the fixed 300.
        box.settings.heightAdjustment = BoxHeightAdjustment.Auto;
        (box, _, _) = Show("Words\nand more\nof them");
        Assert.InRange(box.bounds.Height, 80, 200);
    }

    [Fact]
    public void APressThatGivesABoxTheFocusChoosesNothingUnlessAllowed()
    {
        using var world = Start(() => new GUIBoxSetting("Menu") { boxBounds = new(0, 0, 400, 300) }, () => new GUIBoxSetting("Other") { boxBounds = new(1000, 0, 400, 300) });
        var (box, _, owner) = Show("", Choices(1));
        var other = Tarv.GUIBoxes.Create(1);
        other.Content = new DialogueContent("");
        other.InitIn();
        // The other box was opened last and has the focus, so the following click meets a box
        // without it.
        world.Step(0.02f);
        BoxTests.Click(world, 100, 30);
        Assert.True(box.Focused);
        Assert.Empty(owner.Calls);

        // Repeats the same situation with the setting that lets one click give the focus and
        // choose at once.
        other.SetFocus();
        box.settings.unfocusedChoice = true;
        BoxTests.Click(world, 100, 30);
        Assert.Contains("chosen 0", owner.Calls);
    }

    [Fact]
    public void AChangingValueKeepsTheTypingAndIsReleasedAtTheEnd()
    {
        using var world = Start(() => new GUIBoxSetting("Speech") { useTextTyping = true });
        var (box, content, owner) = Show("Twenty letters to type");
        var counter = new Counter();
        (content.Data, content.NewContent) = (counter, true);
        // The value changes in every frame. If a change restarted the typing, the text would never
        // be complete, and the key press below would only finish it.
        for (var i = 0; i < 40; i++)
        {
            world.Step(0.02f);
            counter.Changed?.Invoke();
        }
        // Content that subscribed again at each change would be in this list many times.
        Assert.Single(counter.Changed!.GetInvocationList());
        // The whole text has been typed, so the first press of the key already accepts it.
        world.Tap(Key.Return);
        Assert.Equal(["chosen 0", "closed"], owner.Calls);
        // Closing must end the subscription. Otherwise the counter would keep the closed content
        // alive and go on calling it.
        Assert.Null(counter.Changed);
        Assert.True(box.IsClosed);
    }

    /// <summary>
    /// If typing took longer at a low frame rate, messages that close automatically would disappear half typed. If it were quicker at a
    /// high one, a key that should complete the text would already accept it.
    /// </summary>
    [Theory]
    [InlineData(10, 2, true)]
    [InlineData(144, 2, true)]
    [InlineData(60, 1.6f, false)]
    [InlineData(240, 1.6f, false)]
    public void TextAppearsAtTheSameSpeedAtEveryFrameRate(int rate, float seconds, bool isComplete)
    {
        using var world = Start(() => new GUIBoxSetting("Speech") { useTextTyping = true, typingInterval = 0.02f });
        // The text has 90 letters, so it takes 1.8 seconds.
        var (_, _, owner) = Show(string.Concat(Enumerable.Repeat("Nine more", 10)));
        // Two seconds are enough for the 1.8 that the text needs, but 1.6 are not. At 10 frames a
        // second, each frame has to add five letters.
        for (var frame = 0; frame < seconds * rate; frame++)
            world.Step(1f / rate);
        world.Tap(Key.Return);
        // If the text is incomplete, the press only completes it, so the owner hears nothing.
        Assert.Equal(isComplete ? ["chosen 0", "closed"] : [], owner.Calls);
    }

    /// <summary>A new letter appears in every frame that is measured. Before, each glyph has been drawn once, since that allocates memory.</summary>
    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void TypingAllocatesNothing(GUISystemType type)
    {
        // The type comes from the parameter here, so this test doesn't use the GUI of its class.
        using var world = BoxTests.Start(project => project.With<MenuSettings>(settings => settings.guiSystemType = type),
            () => new GUIBoxSetting("Speech") { useTextTyping = true, typingInterval = 0.02f, heightAdjustment = BoxHeightAdjustment.Auto });
        var (_, _, owner) = Show(string.Concat(Enumerable.Repeat("The old master draws his sword and waits. ", 20)));
        // The text has 840 characters and takes 16.8 seconds. After three seconds, about 150 are
        // visible, so the repeated sentence has been shown more than three times and each of its
        // glyphs has been drawn.
        world.Pass(3);
        Assert.Equal(0, IdleBoxTests.Measure(world));
        // The text is still appearing letter by letter, so the first press only completes it.
        world.Tap(Key.Return);
        Assert.Empty(owner.Calls);
        world.Tap(Key.Return);
        Assert.Equal(["chosen 0", "closed"], owner.Calls);
    }

    [Fact]
    public void AnOpenBoxAllocatesNothingWhileNothingChanges()
    {
        using var world = Start(() => new GUIBoxSetting("Menu"));
        world.Add("Eye").Add<Camera>().WorldObject.Tag = "MainCamera";
        world.Add("Wall").Add<BoxCollider>().Transform.Position = new(0, 0, 5);
        Show("Which way?", Choices(3));
        // The notification stays for 100 seconds, so it is open during the whole measurement,
        // together with the menu.
        Tarv.GUI.AreaNotification = Tarv.GUI.CreateInfoBox("The bridge", "Place", guiBoxID: 0, time: 100);
        // One run covers 150 frames, so even a single allocation in each of them would exceed the
        // limit of 100.
        Assert.InRange(Allocated.ByRepeating(() =>
        {
            world.Pass(1.5f, frame: 0.01f);
        }), 0, 100);
    }

    [Fact]
    public void AnInformationBoxTakesNewTextsWhileItIsOpen()
    {
        using var world = Start(() => new GUIBoxSetting("Information") { heightAdjustment = BoxHeightAdjustment.Auto });
        var information = new InfoBoxChoice();
        var closed = "";
        foreach (var text in new[] { "one", "one\ntwo", "one\ntwo\nthree" })
        {
            // The same object is shown again without being closed. Each call brings its own
            // callback, which has captured the text of its round.
            information.Show("", text, () => closed += text);
            world.Step(0.02f);
        }
        var box = Tarv.GUI.GetCursorOverBox(new(150, 150));
        Assert.True(box!.bounds.Height > 80);
        information.Close();
        world.Step(0.02f);
        // Only the callback of the last call has run, and only once. The earlier ones were
        // replaced, not called.
        Assert.Equal("one\ntwo\nthree", closed);
        Assert.Null(Tarv.GUI.GetCursorOverBox(new(150, 150)));
    }

    [Fact]
    public void ABackgroundBoxIsAsHighAsItsImage()
    {
        using var world = Start(() => new GUIBoxSetting("Picture") { heightAdjustment = BoxHeightAdjustment.Auto });
        var box = new BackgroundImage { image = new() { useImage = true, image = new Texture(64, 256) } }.Init();
        world.Step(0.02f);
        // The image is 256 high, and the box adds 20 to that. The width of the image doesn't
        // matter here.
        Assert.Equal(276, box.bounds.Height);
        Assert.Empty(EngineLog.Lines);
    }
}
