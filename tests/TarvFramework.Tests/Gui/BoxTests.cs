/*
 * Checks how boxes open, move, fade and close, who gets the focus and the clicks, and how
 * notifications and tooltips follow one another. Start builds a project from box templates and
 * runs it in a new world, and Open creates a box from a template by its index, with a Recorder as
 * its content. A test then advances time, either for the whole world with Step or Pass, or for a
 * single box with Tick. It checks the state of the box or the lines that the Recorders wrote,
 * whose order matters. Start and Click also serve BoxInputProofs.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class BoxTests
{
    /// <summary>
    /// Starts a world whose screen has the size for which boxes are designed. The boxes are then exactly where their templates say.
    /// </summary>
    internal static World Start(params Func<GUIBoxSetting>[] boxes) => Start(_ => { }, boxes);

    internal static World Start(Action<ProjectBuilder> fill, params Func<GUIBoxSetting>[] boxes) => Start(1920, 1080, fill, boxes);

    /// <summary>
    /// The position of a template among the boxes is the index by which tests create boxes from it.
    /// Two layers exist, so a template may use layerID 0 or 1.
    /// </summary>
    internal static World Start(int width, int height, Action<ProjectBuilder> fill, params Func<GUIBoxSetting>[] boxes)
    {
        var world = World.Create(new WorldSettings { Width = width, Height = height });
        // The functions for the templates are called here, after the world has been created, and
        // every world gets new settings that a test may change.
        var project = new ProjectBuilder().With<GUILayersSettings>(section => section.data = [new("Low"), new("High")])
            .With<GUIBoxesSettings>(section => section.data = Array.ConvertAll(boxes, box => box()));
        // Runs after the default sections are filled and before the project starts, so a test can
        // add sections or replace these.
        fill(project);
        project.Start(world);
        world.Step(0.02f);
        return world;
    }

    /// <summary>
    /// Takes a point measured from the top left corner, as in the templates, and turns y around for
    /// the pointer: on a screen 1080 high, 30 becomes 1050. Press and release get a frame each, and
    /// the last step lets boxes handle the release before the caller checks the result.
    /// </summary>
    internal static void Click(World world, float x, float y)
    {
        world.Move(new(x, world.Height - y));
        world.PressMouse(0);
        world.Step(0.02f);
        world.ReleaseMouse(0);
        world.Step(0.02f);
    }

    /// <summary>Records what happens to its box.</summary>
    private sealed class Recorder(string name, List<string> lines) : GUIBoxContent
    {
        public override void Init(GUIBox box) { }

        public override void ShowWindow() { }

        public override void CreateNewUI() { }

        public override void FocusGained() => lines.Add($"{name} focused");

        /// <summary>
        /// Returns true to claim the click, which Tarv.GUI.CheckClick passes on to its caller.
        /// </summary>
        public override bool CheckClick(Vector2 position)
        {
            lines.Add($"{name} clicked");
            return true;
        }

        public override void OutOfBoxClick(Vector2 position) => lines.Add($"{name} missed");

        public override void Closed() => lines.Add($"{name} closed");
    }

    /// <summary>
    /// Sets the content and runs the extra setup before InitIn, so both are in force from the first
    /// moment. Unlike the method of the same name in BoxInputProofs, it doesn't step the world, so
    /// a test can check the box at the start of its opening.
    /// </summary>
    private static GUIBox Open(string name, List<string> lines, int template = 0, Action<GUIBox>? set = null)
    {
        var box = Tarv.GUIBoxes.Create(template);
        box.Content = new Recorder(name, lines);
        set?.Invoke(box);
        box.InitIn();
        return box;
    }

    /// <summary>A box that stands still in a pause doesn't react to keys. If it got the focus, nobody could end the pause.</summary>
    [Fact]
    public void ABoxThatStandsStillInAPauseGetsNoFocus()
    {
        using var world = Start(() => new GUIBoxSetting("Any"));
        var (old, kept) = (Open("old", []), Open("kept", [], set: box => box.inPause = true));
        Open("newest", []);
        Tarv.Game.PauseGame(pause: true);
        var above = Open("above", []);
        // This box was opened before the pause and has no inPause, so the request must be refused.
        // The box opened during the pause keeps the focus.
        old.SetFocus();
        Assert.Same(above, Tarv.GUI.Focus);
        above.InitOut();
        world.Step(0.02f);
        // The focus skips the newest box, although it was opened later, because it stands still as
        // well.
        Assert.Same(kept, Tarv.GUI.Focus);
    }

    /// <summary>
    /// The move starts at 540 - 200 = 340 and is halfway at 440, with 100 left to go. When the box
    /// is placed at 500, those 100 remain, so it continues from 400 and ends exactly at the new
    /// position.
    /// </summary>
    [Fact]
    public void AnOpeningMoveKeepsItsPathWhereverTheBoxIsPlaced()
    {
        using var world = Start(() => new GUIBoxSetting("Sliding")
        {
            boxBounds = new(960, 540, 200, 100), openBoxBehaviour = new() { useMove = true, moveRelative = true, movePosition = new(0, -200) },
        });
        var box = Open("box", []);
        Assert.Equal(340, box.currentPos.Y, 0.01);

        world.Step(0.15f);
        Assert.Equal(440, box.currentPos.Y, 0.5);
        box.SetBasePosition(500, 500);
        Assert.Equal(400, box.currentPos.Y, 0.5);
        Assert.False(box.IsOpened);
        world.Step(0.2f);
        Assert.True(box.IsOpened);
        Assert.Equal(new(500, 500), box.currentPos);
    }

    /// <summary>
    /// Here movePosition is a target and not an offset. After 0.1 of 0.4 seconds a quarter of the
    /// way is done: 100 + 400 / 4 = 200 and 100 - 200 / 4 = 50.
    /// </summary>
    [Fact]
    public void AClosingMoveStartsFromThePositionOfTheBox()
    {
        using var world = Start(() => new GUIBoxSetting("Leaving")
        {
            boxBounds = new(100, 100, 200, 100), closeBoxBehaviour = new(closes: true) { useMove = true, movePosition = new(500, -100), moveTime = 0.4f },
        });
        var box = Open("box", []);
        box.InitOut();
        // Tick advances this box alone by an exact time, without a frame of the world.
        box.Tick(0.1f);
        Assert.Equal(new(200, 50), box.currentPos);
    }

    /// <summary>
    /// After a quarter of the opening, the box is at 500 - 400 / 4 = 400 with a scale of 0.25. The
    /// closing takes these as its start, not the open position and full scale. Halfway back it is
    /// at 450, with half of 0.25.
    /// </summary>
    [Fact]
    public void ABoxThatClosesWhileItOpensContinuesFromWhereItIs()
    {
        using var world = Start(() => new GUIBoxSetting("Hasty")
        {
            boxBounds = new(100, 100, 200, 100),
            openBoxBehaviour = new() { useMove = true, movePosition = new(100, 500), moveTime = 0.4f, useScale = true, scale = new(0), scaleTime = 0.4f },
            closeBoxBehaviour = new(closes: true) { useMove = true, movePosition = new(100, 500), moveTime = 0.4f, useScale = true, scale = new(0), scaleTime = 0.4f },
        });
        var box = Open("box", []);
        box.Tick(0.1f);
        Assert.Equal((new(100, 400), new(0.25f)), (box.currentPos, box.currentScale));
        box.InitOut();
        box.Tick(0.2f);
        Assert.Equal((new(100, 450), new(0.125f)), (box.currentPos, box.currentScale));
        // Without a move and a scale to play, closing must leave the box as it is and not let it
        // jump to its open state.
        box.settings.closeBoxBehaviour.useMove = box.settings.closeBoxBehaviour.useScale = false;
        box.InitOut();
        Assert.Equal((new(100, 450), new(0.125f)), (box.currentPos, box.currentScale));
    }

    /// <summary>
    /// The third tick reaches 0.6 seconds and ends the delay of 0.5, but the extra 0.1 isn't used
    /// for the fade. The fourth tick is the first that fades, and 0.2 of one second gives an alpha
    /// of 0.2.
    /// </summary>
    [Fact]
    public void AfterADelayAFadeBeginsInTheNextFrame()
    {
        using var world = Start(() => new GUIBoxSetting("Late") { openBoxBehaviour = new() { useFade = true, fadeDelay = 0.5f, fade = new(1, 0, 1) } });
        var box = Open("box", []);
        for (var i = 0; i < 3; i++)
            box.Tick(0.2f);
        Assert.Equal(0, box.color.A);
        box.Tick(0.2f);
        Assert.Equal(0.2f, box.color.A, 0.001f);
    }

    /// <summary>
    /// The 2 seconds include the closing. The fade takes 0.5, so closing has to begin at 1.5: after
    /// 1.4 seconds it hasn't, after 1.51 it has, and after 2.01 the box is gone. The move runs
    /// beside the fade and doesn't bring the start forward.
    /// </summary>
    [Fact]
    public void ABoxThatClosesByItselfIsGoneInTime()
    {
        using var world = Start(() => new GUIBoxSetting("Notice") { closeBoxBehaviour = new() { useFade = true, useMove = true, fade = new(0.5f, 1, 0) } });
        var lines = new List<string>();
        var box = Open("box", lines, set: box => box.CloseAfter(2, controlable: false));
        for (var i = 0; i < 14; i++)
            box.Tick(0.1f);
        Assert.False(box.IsClosing);
        // A little more than 0.1, so that rounding errors in the summed times can't keep the box
        // just below 1.5.
        box.Tick(0.11f);
        Assert.True(box.IsClosing);
        for (var i = 0; i < 5; i++)
            box.Tick(0.1f);
        // There is no line about the focus, because a box that isn't controlable doesn't get it.
        Assert.Equal(["box closed"], lines);
        Assert.False(box.registered);
    }

    [Fact]
    public void ABoxStaysOnTheScreenIncludingItsPadding()
    {
        using var world = Start(() => new GUIBoxSetting("Kept")
        {
            limitToScreen = true, screenPadding = new(0, 0, 30, 0), boxBounds = new(0, 0, 300, 100), boxAnchor = TextAnchor.UpperCenter,
        });
        var box = Tarv.GUIBoxes.Create(0);
        box.SetBasePosition(1900, 1000);
        // The anchor is the middle of the upper edge, so half of the width, 150, must fit on
        // either side of it. At the right the padding of 30 is kept free too. The height of 100
        // limits y to 1080 - 100 = 980.
        Assert.Equal(new(1920 - 30 - 150, 980), box.bounds.Position);
        box.SetBasePosition(0, 10);
        Assert.Equal(new(150, 10), box.bounds.Position);
    }

    /// <summary>
    /// A and B share one place and C lies elsewhere. B has the focus when the click comes.
    /// </summary>
    [Fact]
    public void AClickOnlyReachesTheTopBoxAndTheNextOneInheritsTheFocus()
    {
        using var world = Start(() => new GUIBoxSetting("Left") { boxBounds = new(100, 100, 300, 200) }, () => new GUIBoxSetting("Right") { boxBounds = new(1000, 100, 300, 200) });
        var lines = new List<string>();
        Open("A", lines);
        var b = Open("B", lines);
        Open("C", lines, template: 1);
        b.SetFocus();
        world.Step(0.02f);
        // Drops the lines about the focus that opening the boxes and SetFocus have written.
        lines.Clear();

        Assert.True(Tarv.GUI.CheckClick(new(200, 200)));
        // A also lies under this point but gets no line, since B covers it. C, which the click
        // didn't hit, is told of a miss.
        Assert.Equal(["B clicked", "C missed"], lines);
        Assert.False(Tarv.GUI.CheckClick(new(900, 900)));

        lines.Clear();
        b.InitOut();
        world.Step(0.02f);
        // The focus moves on before the closing box is told, and it goes to C, which was opened
        // after A.
        Assert.Equal(["C focused", "B closed"], lines);
    }

    [Fact]
    public void WhileTheFocusIsBlockedNewBoxesDoNotGetIt()
    {
        using var world = Start(() => new GUIBoxSetting("Any"));
        var lines = new List<string>();
        var first = Open("first", lines);
        Tarv.GUI.FocusBlocked = true;
        Open("second", lines);
        Assert.Same(first, Tarv.GUI.Focus);
        Assert.Equal(["first focused"], lines);

        // The second box gets the focus only when the first one closes.
        first.InitOut();
        world.Step(0.02f);
        Assert.Equal(["first focused", "second focused", "first closed"], lines);
    }

    /// <summary>
    /// Setting AreaNotification adds a box to the queue while another is shown, and reading it
    /// gives the one on display. A waiting box isn't registered yet.
    /// </summary>
    [Fact]
    public void QueuedNoticesAppearOneAfterAnother()
    {
        using var world = Start(project => project.With<GameSettings>(settings => settings.queueAreaNotifications = true), () => new GUIBoxSetting("Notice"));
        var boxes = Array.ConvertAll(["one", "two", "three"], text => Tarv.GUI.CreateInfoBox(text, "", guiBoxID: 0, time: 1));
        foreach (var box in boxes)
            Tarv.GUI.AreaNotification = box;
        Assert.Same(boxes[0], Tarv.GUI.AreaNotification);
        Assert.False(boxes[1].registered);
        // Removes a box that is still waiting, so the third follows the first.
        Tarv.GUI.Withdraw(boxes[1]);
        world.Pass(1.1f, frame: 0.1f);
        Assert.Same(boxes[2], Tarv.GUI.AreaNotification);
        world.Pass(1.1f, frame: 0.1f);
        Assert.Null(Tarv.GUI.AreaNotification);

        // Combatants have their own queues of notifications. The second notification must also appear there when the first has closed.
        List<GUIBox>? queue = null;
        Array.ForEach(["one", "two"], text => Tarv.GUI.AddNotification(ref queue, Tarv.GUI.CreateInfoBox(text, "", guiBoxID: 0, time: 0.1f), doQueue: true));
        // The first step outlasts the 0.1 seconds of the first notification, and the second gives
        // the queue a frame to bring up the next one.
        world.Step(0.2f);
        world.Step(0.02f);
        Assert.True(Assert.Single(queue!).registered);
        // Also fails if anything was logged on the way, even when the boxes look right.
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>
    /// A new notice makes the one before it close. The fade keeps the old boxes registered for a
    /// while, so the test checks first that they are closing and later that they are gone. The time
    /// of 10 seconds rules out that a box ends by itself.
    /// </summary>
    [Fact]
    public void WithoutAQueueOnlyTheLastNoticeStays()
    {
        using var world = Start(() => new GUIBoxSetting("Notice") { closeBoxBehaviour = new() { useFade = true } });
        var boxes = Array.ConvertAll(["one", "two", "three"], text => Tarv.GUI.CreateInfoBox(text, "", guiBoxID: 0, time: 10));
        foreach (var box in boxes)
            Tarv.GUI.AreaNotification = box;
        Assert.Equal([true, true, false], Array.ConvertAll(boxes, box => box.IsClosing));
        world.Pass(0.5f, frame: 0.1f);
        Assert.Equal([false, false, true], Array.ConvertAll(boxes, box => box.registered));
        Assert.Same(boxes[2], Tarv.GUI.AreaNotification);
    }

    /// <summary>The pause stops the first notice. When another one appears during the pause, both must continue and end.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ANoticeShownInAPauseLetsAllNoticesContinue(bool isQueue)
    {
        using var world = Start(project => project.With<GameSettings>(settings => settings.queueAreaNotifications = isQueue), () => new GUIBoxSetting("Notice"));
        // The value of the assignment is the new box itself, so Tell returns it whether or not it
        // is the one on display.
        GUIBox Tell(string text) => Tarv.GUI.AreaNotification = Tarv.GUI.CreateInfoBox(text, "", guiBoxID: 0, time: 0.1f);
        var first = Tell("before");
        Tarv.Game.PauseGame(true);
        // Twice the time of the first notice passes, which would end it if the pause didn't stop
        // it.
        world.Step(0.2f);
        Assert.True(first.registered);
        var second = Tell("meanwhile");
        // The test doesn't end the pause itself. One second is enough for two notices of 0.1
        // seconds, even if they come one after the other.
        world.Pass(1, frame: 0.05f);
        Assert.Equal((false, false, null), (first.registered, second.registered, Tarv.GUI.AreaNotification));
    }

    [Fact]
    public void AForcedTooltipEndsAfterItsTime()
    {
        using var world = Start();
        var tooltip = new ItemShortcut(0, 1);
        Tarv.GUI.ForceTooltip(tooltip, 0.5f, closeSame: false);
        world.Step(0.25f);
        Assert.Same(tooltip, Tarv.GUI.TooltipContent);
        world.Step(0.25f);
        Assert.Null(Tarv.GUI.TooltipContent);
        // The second press closes the tooltip, although each press creates a new object for the same item.
        for (var i = 0; i < 2; i++)
            Tarv.GUI.ForceTooltip(new PreviewSelection(null, new ItemShortcut(0, 1), isTooltip: true), closeSame: true);
        Assert.Null(Tarv.GUI.TooltipContent);
    }

    /// <summary>
    /// One of the two settings is enough to explain the previewed item. A tooltip that was set
    /// directly takes precedence in all three rows.
    /// </summary>
    [Theory]
    [InlineData(false, false, false)]
    [InlineData(true, false, true)]
    [InlineData(false, true, true)]
    public void APreviewedItemIsExplainedIfNothingElseIs(bool byPreview, bool byTooltips, bool isExplained)
    {
        using var world = Start();
        (Tarv.MenuSettings.preview.showPreviewTooltip, Tarv.MenuSettings.tooltip.previewTooltip) = (byPreview, byTooltips);
        var (previewed, hovered) = (new ItemShortcut(0, 1), new ItemShortcut(0, 2));
        Tarv.GUI.PreviewShortcut = new(null, previewed);
        Assert.Same(isExplained ? previewed : null, Tarv.GUI.TooltipContent);
        Tarv.GUI.TooltipContent = hovered;
        Assert.Same(hovered, Tarv.GUI.TooltipContent);
    }

    /// <summary>
    /// The camera is at the origin and looks along positive z. The speaker is in view at z = 5 and
    /// behind the camera at z = -5.
    /// </summary>
    [Fact]
    public void ASpeechOutOfViewDoesNotBlockClicksOnTheScene()
    {
        using var world = Start(() => new GUIBoxSetting("Speech") { limitToScreen = true });
        world.Add("Eye").Add<Camera>().WorldObject.Tag = "MainCamera";
        var speaker = world.Add("Speaker");
        speaker.Transform.Position = new(0, 0, 5);
        var lines = new List<string>();
        var box = Open("box", lines, set: box => box.AtObject = speaker);
        world.Step(0.02f);
        Assert.True(Tarv.GUI.CheckClick(box.windowRect.Center));
        speaker.Transform.Position = new(0, 0, -5);
        // The box learns that its speaker has left the view when it is updated, so a step must
        // come before the clicks are checked.
        world.Step(0.02f);
        Assert.False(Tarv.GUI.CheckClick(box.windowRect.Center));
        Assert.False(Tarv.GUI.CheckCursorOver(box.windowRect.Center));
    }

    [Fact]
    public void ASpeechWhoseSpeakerHasVanishedCanStillBeClosed()
    {
        using var world = Start(() => new GUIBoxSetting("Speech"));
        world.Add("Eye").Add<Camera>().WorldObject.Tag = "MainCamera";
        var speaker = world.Add("Speaker");
        speaker.Transform.Position = new(0, 0, -5);
        var box = Open("box", [], set: box => box.AtObject = speaker);
        world.Step(0.02f);
        Assert.True(box.blocked);

        EngineObject.DestroyNow(speaker);
        world.Step(0.02f);
        // While the speaker exists but is out of view, the box is blocked and takes no input. With
        // the speaker gone it could never come back into view, so the block has to end.
        Assert.True(box.Controlable);
    }

    [Theory]
    [InlineData(true, "High/0: Info"), InlineData(false, "Info")]
    public void TemplateNamesWithIndicesAreGroupedByLayer(bool addIndex, string expected)
    {
        using var world = Start(() => new GUIBoxSetting("Info") { layerID = 1 });
        // The long form is made of the name of the layer, the index of the template and its name.
        // A layerID of 1 stands for "High", the second layer that Start sets up.
        Assert.Equal([expected], Tarv.GUIBoxes.GetTypedNames(addIndex));
    }

    /// <summary>
    /// Without any skin in the project, boxes get a dark background for their white letters. A single skin anywhere prevents this.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WithoutAnySkinBoxesAreDarkAndShowTheSelection(bool hasSkin)
    {
        using var world = Start(project =>
        {
            // The skin is in a section that has nothing to do with boxes, which shows that the
            // whole project is searched.
            if (hasSkin)
                project.With<BattleTextsSettings>(section => section.textSkin = new());
        }, () => new GUIBoxSetting("Menu") { boxBounds = new(0, 0, 400, 400), tabsSetWidth = true, tabsWidth = 100 });
        var content = new DialogueContent("", choice: [new("Rice"), new("Tea")]);
        content.SetTabs([new("All"), new("Some")], 0);
        // Open isn't used here, because a Recorder draws nothing and this test looks at pixels.
        var box = Tarv.GUIBoxes.Create(0);
        box.Content = content;
        box.InitIn();
        world.Step(0.5f);
        var shown = Picture.Of(world, Color.Clear);
        // This point lies in the box below its choices. The next two are in the first choice,
        // which is selected, and in the second one.
        var ground = shown[200, 300];
        var first = shown[200, 85];
        var second = shown[200, 138];
        // The two points are 100 apart, the width of a tab, and so hit the same spot in
        // neighbouring tabs. Their colours then differ only if the selected tab is marked.
        var tab = shown[90, 32];
        var other = shown[190, 32];
        Assert.Equal((!hasSkin, !hasSkin, !hasSkin), (ground.R < 0.3f, first != second, tab != other));
    }
}
