/*
 * Checks how boxes react to simulated mouse, touch, key and stick input in a small world.
 * BoxInputProofs holds the tests, and its two sealed subclasses run them once per GUI system by
 * passing the system's type to the constructor. A typical test starts a world, opens a box whose
 * controller is an Owner, sends input and steps the world, since input takes effect in a step. It
 * then compares the calls that the Owner recorded, or reads the selection, the scroll position or
 * the focus. The world must be started before a box can be created, and is disposed when the test
 * ends.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

/// <summary>
/// xUnit creates no instance of an abstract class, so a test added to BoxInputProofs runs once
/// through this class and once through BoxInputOnCanvasTests. It must therefore hold in both
/// systems with the same coordinates.
/// </summary>
public sealed class BoxInputTests() : BoxInputProofs(GUISystemType.LegacyGUI);

public sealed class BoxInputOnCanvasTests() : BoxInputProofs(GUISystemType.NewUI);

/// <summary>Stands for the values that a box shows. Tests call <see cref="Changed"/> to report a change.</summary>
internal sealed class Counter : HUDWrapper
{
    /// <summary>
    /// Null until something registers, and null again after the last handler has unregistered.
    /// Invoking it calls the registered handlers one after another.
    /// </summary>
    public Notify? Changed;

    public override bool RegisterDisplayUpdate(Notify notify)
    {
        Changed += notify;
        return true;
    }

    public override bool UnregisterDisplayUpdate(Notify notify)
    {
        Changed -= notify;
        return true;
    }

    /// <summary>
    /// Leaves the bounds as they were passed in, since the tests need nothing but the
    /// notifications.
    /// </summary>
    public override void CreateHUDContent(GUIBox box, bool adjustWidth, bool adjustHeight, ref Rect bounds) { }
}

/// <summary>Tests what the pointer and the keys do in boxes, which must be the same in both GUIs.</summary>
public abstract class BoxInputProofs(GUISystemType gui)
{
    /// <summary>
    /// The GUI system must be in the settings before the project starts, so it is set in the
    /// callback that BoxTests.Start runs just before that.
    /// </summary>
    private World Start(int width, int height, params Func<GUIBoxSetting>[] boxes) =>
        BoxTests.Start(width, height, project => project.With<MenuSettings>(settings => settings.guiSystemType = gui), boxes);

    private World Start(params Func<GUIBoxSetting>[] boxes) => Start(1920, 1080, boxes);

    private sealed class Owner : IChoice, ITabChoice
    {
        /// <summary>
        /// Holds the calls in the order in which they arrived. Tests compare the whole list, so a
        /// missing call, a second one or an unexpected one fails them.
        /// </summary>
        public readonly List<string> Calls = [];
        /// <summary>
        /// The box asks for both through the methods below. With isQuestion the box also has a
        /// cancel button, which changes where its OK button lies and what a click beside the
        /// buttons means.
        /// </summary>
        public bool isOKActive = true, isQuestion;
        /// <summary>
        /// Runs inside the box's own closing, so a test can act on the box at that moment.
        /// </summary>
        public Action? closed;

        public void Show() { }

        public bool IsOKButtonActive(GUIBox origin) => isOKActive;

        public bool ShowCancelButton(GUIBox origin) => isQuestion;

        public void Closed(GUIBox origin) => closed?.Invoke();

        public void ChoiceSelected(int index, GUIBox origin) => Calls.Add($"chosen {index}");

        public void Canceled(GUIBox origin) => Calls.Add("canceled");

        public void TabChanged(int index, GUIBox box) => Calls.Add($"tab {index}");
    }

    /// <summary>
    /// Sets the content before InitIn and then steps one frame. A box takes input only from the
    /// frame after it has opened, so input that a test sends after this call can already reach the
    /// box.
    /// </summary>
    private static GUIBox Open(DialogueContent content, int template = 0)
    {
        var box = Tarv.GUIBoxes.Create(template);
        box.Content = content;
        box.InitIn();
        World.Current.Step(0.02f);
        return box;
    }

    /// <summary>
    /// At half of 1920 x 1080, the right box covers 300 to 500 on the screen instead of 600 to
    /// 1000. The click at 350 is at 700 in template coordinates and so hits it. Without scaling,
    /// 350 would fall into the left box, which ends at 400.
    /// </summary>
    [Fact]
    public void OnASmallerScreenAPressStillHitsTheRightBox()
    {
        using var world = Start(960, 540, () => new GUIBoxSetting("Left") { boxBounds = new(0, 0, 400, 300) }, () => new GUIBoxSetting("Right") { boxBounds = new(600, 0, 400, 300) });
        var right = Open(new("", choice: [new("Rice")], controller: new Owner()), template: 1);
        // This box opens last and takes the focus, so the click has to bring it back to the right
        // one.
        Open(new("", choice: [new("Tea")], controller: new Owner()));
        Assert.False(right.Focused);
        BoxTests.Click(world, 350, 15);
        Assert.True(right.Focused);
    }

    /// <summary>
    /// The rows press a choice, the OK button of a message without choices, and a tab. A change of
    /// the values between press and release must not make the box forget which button was pressed.
    /// </summary>
    [Theory]
    [InlineData(false, 100, 100, "chosen 0")]
    [InlineData(true, 325, 285, "chosen 0")]
    [InlineData(false, 40, 30, "tab 0")]
    public void AButtonCanBePressedWhileValuesChange(bool isMessage, float x, float y, string call)
    {
        using var world = Start(() => new GUIBoxSetting("Menu") { boxBounds = new(0, 0, 400, 300) });
        var (counter, owner) = (new Counter(), new Owner());
        var content = new DialogueContent("", choice: isMessage ? null : [new("Health")], controller: owner) { Data = counter };
        // Tab 1 is selected at first, so a press on tab 0 is a real change and is reported.
        if (!isMessage)
            content.SetTabs([new("All"), new("Some")], 1);
        Open(content);
        // The pointer's y counts upwards from the bottom of the screen, while boxes are placed
        // from the top.
        world.Move(new(x, world.Height - y));
        world.PressMouse(0);
        // Reports a change in three frames while the button is held. The call fails on a null
        // delegate, so the loop also shows that the box has registered with its data.
        for (var i = 0; i < 3; i++)
        {
            world.Step(0.02f);
            counter.Changed!();
        }
        world.ReleaseMouse(0);
        world.Step(0.02f);
        Assert.Equal([call], owner.Calls);
    }

    /// <summary>
    /// The selection leaves 0 only if pointing is switched on in the menu settings, the box doesn't
    /// block it and the choice is visible. Each of the last three rows breaks one of these
    /// conditions.
    /// </summary>
    [Theory]
    [InlineData(true, false, 300, 1)]
    [InlineData(true, true, 300, 0)]
    [InlineData(false, false, 300, 0)]
    [InlineData(true, false, 50, 0)]    // scrolled out of sight
    public void ThePointerSelectsTheChoiceUnderIt(bool isWanted, bool isBlocked, float height, int selected)
    {
        using var world = Start(() => new GUIBoxSetting("Menu")
        {
            boxBounds = new(0, 0, 400, height), heightAdjustment = BoxHeightAdjustment.Scroll, choiceBlockMouseOver = isBlocked,
        });
        Tarv.MenuSettings.choiceMouseOver = isWanted;
        var tea = new ChoiceContent("Tea");
        var content = new DialogueContent("", choice: [new("Rice"), tea], controller: new Owner());
        Open(content);
        // The height comes from the button's own bounds, so it must be read after Open, when the
        // box has been laid out.
        world.Move(new(100, world.Height - 10 - tea.buttonBounds.Y - 5));
        world.Step(0.02f);
        Assert.Equal(selected, content.Selection);
    }

    /// <summary>
    /// In 0.1 seconds 24 frames of 1/240 second pass. The text moves by 6 times the scroll speed of
    /// 7, which is 42, and not by 7 in each frame, which would be 168. The distance thus follows
    /// from the time and not from the number of frames.
    /// </summary>
    [Fact]
    public void AKeyScrollsALongTextAtTheSpeedOfItsBox()
    {
        using var world = Start(() => new GUIBoxSetting("Letter")
        {
            boxBounds = new(0, 0, 400, 100), heightAdjustment = BoxHeightAdjustment.Scroll, ownScrollSpeed = true, scrollSpeed = 7,
        });
        // Thirty lines are far higher than the box, which leaves room to scroll.
        var content = new DialogueContent(string.Join('\n', Enumerable.Repeat("line", 30)), controller: new Owner());
        Open(content);
        world.Press(Key.Down);
        world.Pass(0.1f, frame: 1 / 240f);
        Assert.Equal(6 * 7, content.Scroll.Y, 0.01f);
    }

    /// <summary>
    /// Tabs of 100 with gaps of 50 begin every 150, and six of them need 6 * 100 + 5 * 50 = 850,
    /// more than the 700 of the box. That is why the arrows appear.
    /// </summary>
    [Fact]
    public void ScrolledTabsBeginWithAWholeOne()
    {
        using var world = Start(() => new GUIBoxSetting("Many")
        {
            boxBounds = new(0, 0, 700, 300), tabsPadding = default, tabsSpacing = 50, tabsSetWidth = true, tabsWidth = 100,
            tabsButtonSettings = new() { padding = new(0, 0, 60, 10) },
        });
        var owner = new Owner();
        var content = new DialogueContent("", controller: owner);
        content.SetTabs([.. "ABCDEF".Select(name => new ChoiceContent($"{name}"))], 0);
        Open(content);
        // Clicks twice on the arrow that scrolls the tabs forward, and then on a tab.
        foreach (var x in new[] { 150, 150, 260 })
            BoxTests.Click(world, x, 10);
        // The arrow at 150 lies before the tabs, and a second tab would begin at least 150 further
        // on, so 260 is in the first visible tab. After two steps this is C, with index 2. The
        // clicks on the arrow report no tab change.
        Assert.Equal(["tab 2"], owner.Calls);
    }

    /// <summary>
    /// Both boxes use the same template and lie in the same place. At (40, 30) the lower box has
    /// its tab 0, which isn't selected and would report a press, and the upper one has a choice
    /// that is 200 high.
    /// </summary>
    [Fact]
    public void AClickReachesOnlyTheBoxOnTop()
    {
        using var world = Start(() => new GUIBoxSetting("Any") { boxBounds = new(0, 0, 400, 300), choiceDefineHeight = true, choiceHeight = 200 });
        var (below, above) = (new Owner(), new Owner());
        var tabs = new DialogueContent("", controller: below);
        tabs.SetTabs([new("All"), new("Some")], 1);
        Open(tabs);
        Open(new("", choice: [new("Rice")], controller: above));
        BoxTests.Click(world, 40, 30);
        Assert.Equal((0, 1), (below.Calls.Count, above.Calls.Count));
    }

    /// <summary>Controls a GUI box, and opens another box each time this box is updated. Controls the new boxes in the same way.</summary>
    private sealed class BoxOpener : IChoice
    {
        /// <summary>
        /// Counts the updates of all boxes that share this controller.
        /// </summary>
        public int count;

        public void Show() { }

        public void Closed(GUIBox origin) { }

        public void ChoiceSelected(int index, GUIBox origin) { }

        public void Canceled(GUIBox origin) { }

        public bool Tick(GUIBox origin)
        {
            // If a new box were updated in the frame in which it opens, one step would open boxes
            // without end. The limit turns this into a failed assertion.
            if (++count > 100)
                return true;
            var next = Tarv.GUIBoxes.Create(0);
            next.Content = new DialogueContent("", controller: this);
            next.InitIn();
            return true;
        }
    }

    [Fact]
    public void ABoxTakesInputOnlyFromTheFrameAfterItHasOpened()
    {
        using var world = Start(() => new GUIBoxSetting("Any"));
        var opener = new BoxOpener();
        Open(new("", controller: opener));
        world.Step(0.02f);
        // Two steps have passed, one of them in Open. More than two updates would mean that a new
        // box was updated in the step that opened it, and none that Tick isn't called.
        Assert.InRange(opener.count, 1, 2);
    }

    /// <summary>
    /// Calls its action in the frame in which the mouse button goes down, as a script in the scene
    /// does. The action is then cleared, so later clicks open no further box.
    /// </summary>
    private sealed class Door : Script
    {
        public Action? opened;

        protected override void EveryFrame()
        {
            if (!Input.MouseDown(0))
                return;
            opened?.Invoke();
            opened = null;
        }
    }

    [Fact]
    public void TheClickThatOpensABoxChoosesNothingInIt()
    {
        using var world = Start(() => new GUIBoxSetting("Any") { boxBounds = new(0, 0, 400, 300), choiceDefineHeight = true, choiceHeight = 200 });
        var owner = new Owner();
        world.Add().Add<Door>().opened = () =>
        {
            // Open can't be used here, because it steps the world and this code already runs
            // within a step.
            var box = Tarv.GUIBoxes.Create(0);
            box.Content = new DialogueContent("", choice: [new("Enter")], controller: owner);
            box.InitIn();
        };
        // The press opens the box, and the release then comes while the pointer is over its
        // choice. The choice must ignore it, as the press didn't begin there.
        BoxTests.Click(world, 40, 30);
        Assert.Empty(owner.Calls);
        world.Step(0.02f);
        BoxTests.Click(world, 40, 30);
        Assert.Equal(["chosen 0"], owner.Calls);
    }

    /// <summary>
    /// The player may be holding a button for walking or striking when the speech opens. Releasing that button must not skip the speech.
    /// </summary>
    [Fact]
    public void OnlyAPressThatBeganAfterASpeechOpenedContinuesIt()
    {
        using var world = Start(() => new GUIBoxSetting("Speech") { boxBounds = new(0, 0, 400, 300), clickAccepts = true });
        var owner = new Owner();
        // This point is outside the box. With clickAccepts, a click there continues the speech
        // too, as the last click shows.
        world.Move(new(900, 500));
        world.PressMouse(0);
        world.Step(0.02f);
        Open(new("Halt!", controller: owner));
        world.ReleaseMouse(0);
        world.Step(0.02f);
        Assert.Empty(owner.Calls);
        world.PressMouse(0);
        world.Step(0.02f);
        // Switching to another window also releases the button. That must not continue the speech.
        world.LoseFocus();
        world.Step(0.02f);
        Assert.Empty(owner.Calls);
        BoxTests.Click(world, 900, 500);
        Assert.Equal(["chosen 0"], owner.Calls);
    }

    /// <summary>
    /// With a cancel button there are two possible answers, so clickAccepts must not pick one. The
    /// first click is outside the box, and the second is inside it but on neither button.
    /// </summary>
    [Fact]
    public void AClickBesideAQuestionDoesNotAnswerIt()
    {
        using var world = Start(() => new GUIBoxSetting("Question") { boxBounds = new(0, 0, 400, 300), clickAccepts = true });
        var owner = new Owner { isQuestion = true };
        Open(new("Replace your saved game?", controller: owner));
        BoxTests.Click(world, 900, 500);
        BoxTests.Click(world, 40, 30);
        Assert.Empty(owner.Calls);
    }

    /// <summary>Opens a speech as soon as its object starts, as automatic events do.</summary>
    private sealed class SpeechStarter : Script
    {
        public Owner? owner;

        /// <summary>
        /// Runs in the first step after the object was added, so the owner can still be assigned
        /// after Add.
        /// </summary>
        protected override void WhenStarted()
        {
            var box = Tarv.GUIBoxes.Create(0);
            box.Content = new DialogueContent("Halt!", controller: owner);
            box.InitIn();
        }
    }

    [Fact]
    public void AKeyPressedAsASpeechOpensDoesNotAnswerIt()
    {
        using var world = Start(() => new GUIBoxSetting("Speech") { boxBounds = new(0, 0, 400, 300) });
        // No step follows here. The speech therefore opens in the step of the tap below, in the
        // same frame in which Return goes down.
        var owner = world.Add().Add<SpeechStarter>().owner = new();
        world.Tap(Key.Return, 0.02f);
        Assert.Empty(owner.Calls);
        world.Press(Key.Return);
        world.Step(0.02f);
        Assert.Equal(["chosen 0"], owner.Calls);
    }

    /// <summary>
    /// The text has two pages, divided by "#&gt;". Return turns the page while the mouse button is
    /// held, so the release belongs to a press from the first page. The empty list also shows that
    /// turning a page reports nothing.
    /// </summary>
    [Fact]
    public void APressThatBeganOnThePreviousPageAnswersNothing()
    {
        using var world = Start(() => new GUIBoxSetting("Speech") { boxBounds = new(0, 0, 400, 300), clickAccepts = true });
        var owner = new Owner();
        Open(new("Halt!#>Who are you?", controller: owner));
        world.Move(new(900, 500));
        world.PressMouse(0);
        world.Step(0.02f);
        world.Press(Key.Return);
        world.Step(0.02f);
        world.ReleaseMouse(0);
        world.Step(0.02f);
        Assert.Empty(owner.Calls);
        BoxTests.Click(world, 900, 500);
        Assert.Equal(["chosen 0"], owner.Calls);
    }

    /// <summary>
    /// While the player's thumb rests on the touch screen's stick, a tap with another finger continues a speech. Lifting the thumb doesn't.
    /// </summary>
    [Fact]
    public void ARestingFingerDoesNotStopAnotherFromContinuingASpeech()
    {
        using var world = Start(() => new GUIBoxSetting("Speech") { boxBounds = new(0, 0, 400, 300), clickAccepts = true });
        var owner = new Owner();
        // The first finger touches the screen before the speech opens, so its release must not
        // count. The second comparison finds still just one call.
        world.Touch(1, new(1500, 300));
        world.Step(0.02f);
        Open(new("Halt!", controller: owner));
        world.Touch(2, new(900, 500));
        world.Step(0.02f);
        world.Lift(2);
        world.Step(0.02f);
        Assert.Equal(["chosen 0"], owner.Calls);
        world.Lift(1);
        world.Step(0.02f);
        Assert.Equal(["chosen 0"], owner.Calls);
    }

    [Fact]
    public void AnInactiveButtonOnlyPlaysItsFailureSound()
    {
        using var world = Start(() => new GUIBoxSetting("Question") { boxBounds = new(0, 0, 400, 300) });
        // The sound has as many samples as the rate plays in a second. It is thus still playing
        // when the test looks, one frame after the click.
        Tarv.MenuSettings.audio.failAudio = new(new float[Mixer.Rate], 1, Mixer.Rate);
        var owner = new Owner { isOKActive = false, isQuestion = true };
        Open(new("Sure?", controller: owner));
        // This click hits the cancel button, just left of the OK button. It shows that the box
        // reacts and that a normal press starts no sound. The Owner merely records the call, so
        // the box stays open for the next click.
        BoxTests.Click(world, 245, 285);
        Assert.Equal(["canceled"], owner.Calls);
        Assert.False(Tarv.Audio!.IsPlaying);
        BoxTests.Click(world, 255, 275);
        Assert.Equal(["canceled"], owner.Calls);
        Assert.True(Tarv.Audio.IsPlaying);
    }

    /// <summary>
    /// Eight choices lie 45 degrees apart, clockwise from the top. The stick points about 43
    /// degrees to the right of up, which is nearest to choice 1. If each axis were cut off by
    /// itself at 0.3, the 0.29 would be lost and choice 0 would be selected.
    /// </summary>
    [Fact]
    public void ASlightlyPushedStickPointsBetweenItsAxes()
    {
        using var world = Start(() => new GUIBoxSetting("Ring") { choiceMode = ChoiceButtonMode.Circle, circleRadialSelection = true });
        var content = new DialogueContent("", choice: [.. Enumerable.Range(0, 8).Select(i => new ChoiceContent($"{i}"))], controller: new Owner());
        Open(content);
        world.Step(0.3f);
        Tarv.InputKeys.Get(Tarv.GameControls.menuControls.horizontalAxisID).SetAxis(0.29f);
        Tarv.InputKeys.Get(Tarv.GameControls.menuControls.verticalAxisID).SetAxis(0.31f);
        world.Step(0.02f);
        Assert.Equal(1, content.Selection);
    }

    [Theory, InlineData(0, false), InlineData(90, false), InlineData(200, true)]
    public void AStickSelectsTheChoiceThatItPointsTo(float firstOffset, bool isInverse)
    {
        using var world = Start(() => new GUIBoxSetting("Ring")
        {
            choiceMode = ChoiceButtonMode.Circle, circleRadialSelection = true, circleFirstOffset = firstOffset, circleInverse = isInverse,
        });
        var choices = Array.ConvertAll(["0", "1", "2", "3", "4", "5"], text => new ChoiceContent(text));
        var content = new DialogueContent("", choice: choices, controller: new Owner());
        Open(content);
        world.Step(0.3f);
        // In a ring of six, choices 0 and 3 are opposite each other, so the middle between them is
        // the centre. The direction to choice 2 is then right for whatever offset and sense of
        // rotation a row sets.
        var (first, opposite, wanted) = (choices[0].buttonBounds, choices[3].buttonBounds, choices[2].buttonBounds);
        var way = Vector2.Normalize(wanted.Position - (first.Position + opposite.Position) / 2);
        Tarv.InputKeys.Get(Tarv.GameControls.menuControls.horizontalAxisID).SetAxis(way.X);
        // The y of the bounds grows downwards, but the axis is positive upwards.
        Tarv.InputKeys.Get(Tarv.GameControls.menuControls.verticalAxisID).SetAxis(-way.Y);
        world.Step(0.02f);
        Assert.Equal(2, content.Selection);
    }

    /// <summary>The four choices form the right half of a circle. The stick is pushed to the left, where there is no choice.</summary>
    [Theory, InlineData(-0.7f, -0.7f, 3), InlineData(-0.7f, 0.7f, 0)]
    public void InTheEmptyHalfOfACircleAStickSelectsTheNearerEnd(float right, float up, int selection)
    {
        using var world = Start(() => new GUIBoxSetting("Ring") { choiceMode = ChoiceButtonMode.Circle, circleRadialSelection = true, circleDegree = 180 });
        // The selection starts at 1, so neither expected result, 3 at the lower end or 0 at the
        // upper one, can come from a stick without effect.
        var content = new DialogueContent("", choice: [.. Enumerable.Range(0, 4).Select(i => new ChoiceContent($"{i}"))], controller: new Owner(), startSelection: 1);
        Open(content);
        world.Step(0.3f);
        Tarv.InputKeys.Get(Tarv.GameControls.menuControls.horizontalAxisID).SetAxis(right);
        Tarv.InputKeys.Get(Tarv.GameControls.menuControls.verticalAxisID).SetAxis(up);
        world.Step(0.02f);
        Assert.Equal(selection, content.Selection);
    }

    [Fact]
    public void AListThatIsCutOffIsNotScrolled()
    {
        using var world = Start(() => new GUIBoxSetting("Low") { boxBounds = new(0, 0, 400, 100) });
        // The ID of each shortcut is the index of its choice, so the tooltip tells which choice
        // lies under a point. Selecting the last one, which is out of sight, must leave choice 0
        // at (50, 30).
        var content = new DialogueContent("", choice: [.. Enumerable.Range(0, 6).Select(i => new ChoiceContent($"Choice {i}") { isTooltip = true, data = new DragInfo(null, new ItemShortcut(i, 1), null) })], controller: new Owner());
        var box = Open(content);
        content.Selection = 5;
        world.Step(0.02f);
        Assert.Equal(0, ((PreviewSelection)content.GetTooltip(new(50, 30))!).Shortcut.ID);
        Assert.Equal(0, content.Scroll.Y);
        Assert.True(box.Focused);
    }

    [Fact]
    public void ABoxThatHasClosedCanOpenAgainAtOnce()
    {
        using var world = Start(() => new GUIBoxSetting("Menu") { boxBounds = new(0, 0, 400, 300) });
        var owner = new Owner();
        var content = new DialogueContent("Again", choice: [new("Rice")], controller: owner);
        var box = Open(content);
        owner.closed = () =>
        {
            // Cleared first, or the box would open again whenever it closes.
            owner.closed = null;
            box.Reset();
            box.InitIn();
        };
        box.InitOut();
        // Leaves time for the box to close, to open again from within Closed and to become ready
        // for input. The click then fails if the rest of the closing undoes the new opening.
        world.Pass(0.06f);
        BoxTests.Click(world, 100, 60);
        Assert.Equal(["chosen 0"], owner.Calls);
    }

    [Fact]
    public void OnlyImagesAndMenusMoveWhileTheGameIsPaused()
    {
        using var world = Start(480, 270, () => new GUIBoxSetting("Sliding")
        {
            boxBounds = new(960, 540, 200, 100), openBoxBehaviour = new() { useMove = true, moveRelative = true, movePosition = new(0, -200) },
        });
        var (game, menu) = (Tarv.GUIBoxes.Create(0), Tarv.GUIBoxes.Create(0));
        menu.inPause = true;
        foreach (var box in new[] { game, menu })
        {
            box.Content = new DialogueContent("");
            box.InitIn();
        }
        // The screen is a quarter of the design size. The image moves from 0-100 to 100-200, which
        // is from pixels 0-25 to 25-50. Pixel 12 must therefore be free afterwards and pixel 37
        // covered.
        new ImageFader(0, 0, new(), new(0, 0, 100, 100), Color.White).FadeToPosition(new(100, 0, 100, 100), EaseType.Linear, 0.15f);
        Tarv.ScreenFader.FadeScreen(new(0.1f, 0, 1));
        Tarv.Game.PauseGame(pause: true);
        world.Step(0.15f);
        // Both boxes start at 540 - 200 = 340. The one with inPause is halfway, at 440, and the
        // other hasn't moved. The positions are in template coordinates, although the screen is
        // just 270 high.
        Assert.Equal((340, 440), (MathF.Round(game.currentPos.Y), MathF.Round(menu.currentPos.Y)));
        var green = new Color(0, 1, 0, 1);
        var shown = Picture.Of(world, green);
        Assert.Equal((green, green), (shown[12, 12], shown[400, 200]));
        Assert.NotEqual(green, shown[37, 12]);
        Tarv.Game.PauseGame(pause: false);
        world.Step(0.1f);
        // The fade of the screen was stopped by the pause, which left this pixel green above, and
        // it goes on as soon as the pause ends.
        Assert.NotEqual(green, Picture.Of(world, green)[400, 200]);
    }
}
