/*
 * Tests the dialogue that shows a bestiary entry page by page: what it reveals, how keys, buttons
 * and the pointer control it, and how events wait for it. Start creates a world with one player
 * combatant and one enemy, and Page builds a page with a title and a status text. A test shows the
 * dialogue, steps the world so that the box appears, and then sends input. Results come from
 * Shown, which reads the visible text, or from a callback that adds each answer to a list: true
 * for accept, false for cancel.
 */
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using TarvFramework.Tests.Gui;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Quests;

public class BestiaryDialogueTests
{
    private static World Start(out Combatant enemy, GUISystemType type = GUISystemType.NewUI)
    {
        // The box "Page" is the sole one and has index 0, so tests can adjust it through
        // GUIBoxes.Get(0).
        var world = new Fighters
        {
            More = project => project.With<GameSettings>(settings => settings.bestiary.useBestiary = true)
                .With<MenuSettings>(settings => settings.guiSystemType = type)
                .With<GUIBoxesSettings>(section => section.data = [new("Page")]),
        }.Start();
        // The player's group needs a member, although the tests do not use it. It is made from the
        // same settings as the enemy, so the enemy, too, is called "Hero" in the titles.
        Make(Tarv.Game.ActiveGroup);
        enemy = Make(new Group(1));
        return world;
    }

    private static void Press(Key key) => World.Current.Tap(key, 0.2f);

    /// <summary>
    /// A "%" in the text becomes the health value, so "Health %" shows "Health 100". Texts such as
    /// "one" have none and merely tell the pages apart.
    /// </summary>
    private static CombatantPage Page(string text) => new()
    {
        useTitle = true, title = ["About %n"],
        statusElement = [new() { type = HUDStatusType.StatusValue, status = new() { listValues = StatusValueListType.No, statusID = Health, text = new() { text = [text] } } }],
    };

    /// <summary>
    /// Reads CanvasText, which belongs to the new UI. Tests that also run with LegacyGUI therefore
    /// check the answers and not this text.
    /// </summary>
    private static string Shown => string.Join("|", World.Current.FindAll<CanvasText>().Where(text => text.WorldObject.ActiveInHierarchy && text.Text != "").Select(text => text.Text));

    [Theory]
    [InlineData(false, true, "???")]
    [InlineData(true, true, "100")]
    [InlineData(false, false, "100")]
    public void APageHidesWhatThePlayerDoesNotKnow(bool isKnown, bool useBestiaryInfo, string value)
    {
        using var world = Start(out var enemy);
        // The blank entry lists the enemy with nothing known about it. Encounter fills in its
        // values, and with useBestiaryInfo off the page shows them in any case.
        Tarv.Game.Bestiary.AddBlank(enemy, []);
        if (isKnown)
            Tarv.Game.Bestiary.Encounter(enemy);
        var dialogue = new BestiaryChoice { useBestiaryInfo = useBestiaryInfo };
        dialogue.entryInfo.page = [Page("Health %")];
        dialogue.Show(enemy);
        world.Step(0.02f);
        Assert.Contains($"Health {value}", Shown);
        Assert.Contains("About Hero", Shown);
    }

    [Theory]
    [InlineData(GUISystemType.NewUI)]
    [InlineData(GUISystemType.LegacyGUI)]
    public void AcceptTurnsThePagesAndEndsOnTheLast(GUISystemType type)
    {
        using var world = Start(out var enemy, type);
        var answers = new List<bool>();
        var dialogue = new BestiaryChoice();
        dialogue.entryInfo.pageKeys.acceptNext = true;
        dialogue.entryInfo.page = [Page("one"), Page("two")];
        dialogue.Show(enemy, isAcceptDialogue: true, canCancel: true, answers.Add);
        world.Step(0.02f);
        // The first Return only turns to page two, because acceptNext is on, and gives no answer.
        // The second one, on the last page, accepts.
        Press(Key.Return);
        Assert.Empty(answers);
        Press(Key.Return);
        Assert.Equal([true], answers);
        dialogue.Show(enemy, isAcceptDialogue: true, canCancel: true, answers.Add);
        world.Step(0.02f);
        // Cancel ends the dialogue from its first page, without turning through the rest.
        Press(Key.RightControl);
        Assert.Equal([true, false], answers);
        dialogue.Show(enemy, isAcceptDialogue: true, canCancel: true, answers.Add);
        // Closing by code is not an answer: the callback stays silent, and the key pressed
        // afterwards no longer reaches the dialogue.
        dialogue.Close();
        Press(Key.Return);
        Assert.Equal([true, false], answers);
    }

    [Theory]
    [InlineData(Key.RightControl, Key.Return, false)]
    [InlineData(Key.Return, Key.RightControl, true)]
    [InlineData(Key.Return, Key.Return, true)]
    public void OnlyTheFirstOfTwoQuickAnswersCounts(Key first, Key second, bool answer)
    {
        using var world = Start(out var enemy);
        // The box takes a second to fade out. That leaves time for the second key to arrive after
        // the first has been accepted but before the dialogue is gone.
        Tarv.GUIBoxes.Get(0).closeBoxBehaviour = new() { useFade = true, fade = new(1, 1, 0) };
        var answers = new List<bool>();
        var dialogue = new BestiaryChoice();
        // Here acceptNext is not set, so Return answers on the first page even though there is a
        // second.
        dialogue.entryInfo.page = [Page("one"), Page("two")];
        dialogue.Show(enemy, isAcceptDialogue: true, canCancel: true, answers.Add);
        world.Step(0.02f);
        Press(first);
        Press(second);
        // The answer is passed on when the box has closed, not when the key is pressed. The 1.2
        // seconds below outlast the fade.
        Assert.Empty(answers);
        world.Pass(1.2f);
        Assert.Equal([answer], answers);
        Assert.DoesNotContain("About", Shown);
    }

    /// <summary>
    /// If uiHidesBox is true, the dialogue is hidden while the pointer is over another GUI box. A
    /// pointer over the dialogue itself must not hide it.
    /// </summary>
    [Fact]
    public void ABoxUnderThePointerStaysIfThereIsNoOtherBox()
    {
        using var world = Start(out var enemy);
        // Fixed bounds make sure that the pointer, 200 from the left and 200 from the top, lies
        // inside the box.
        Tarv.GUIBoxes.Get(0).boxBounds = new(0, 0, 400, 400);
        var dialogue = new BestiaryChoice { uiHidesBox = true };
        dialogue.entryInfo.page = [Page("one")];
        dialogue.Show(enemy);
        // The mouse position counts from the bottom of the screen and the box from the top, so the
        // height is turned round.
        world.Move(new(200, world.Height - 200));
        // Several steps are checked, as hiding might start late or switch on and off between
        // steps.
        for (var i = 0; i < 6; i++)
        {
            world.Step(0.02f);
            Assert.Contains("one", Shown);
        }
        // This box uses the same template and bounds, so it also lies under the pointer, but it is
        // not part of the dialogue and must hide it.
        Tarv.GUI.CreateInfoBox("other", "", guiBoxID: 0, time: 10).InitIn();
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.DoesNotContain("one", Shown);
    }

    [Fact]
    public void ButtonsOfAnInformationBoxCanBeClicked()
    {
        using var world = Start(out var enemy);
        Tarv.GUIBoxes.Get(0).boxBounds = new(0, 0, 400, 400);
        var dialogue = new BestiaryChoice { showOkButton = true };
        dialogue.entryInfo.page = [Page("one"), Page("two")];
        dialogue.Show(enemy);
        world.Step(0.02f);
        // An information box does not count as a control, yet its buttons must respond to the
        // mouse.
        Assert.False(Tarv.GUI.IsControlShown());
        var button = world.FindAll<CanvasButton>().First(button => button.WorldObject.ActiveInHierarchy).WorldObject.Get<RectLayout>()!;
        // The button is found by its centre, so the test does not depend on the layout of the box.
        var place = button.Transform.PointToWorld(new System.Numerics.Vector3(button.Rect.Center, 0));
        world.Move(new(place.X, place.Y));
        // Press and release need a step each, because input is read once per step and both at once
        // would not make a click.
        world.PressMouse(0);
        world.Step(0.02f);
        world.ReleaseMouse(0);
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.Contains("two", Shown);
    }

    [Theory]
    [InlineData(GUISystemType.NewUI)]
    [InlineData(GUISystemType.LegacyGUI)]
    public void AnInformationBoxIsClosedByItsButton(GUISystemType type)
    {
        using var world = Start(out var enemy, type);
        var template = Tarv.GUIBoxes.Get(0);
        (template.boxBounds, template.heightAdjustment) = (new(0, 0, 400, 400), BoxHeightAdjustment.None);
        var answers = new List<bool>();
        var dialogue = new BestiaryChoice { showCancelButton = true };
        dialogue.entryInfo.page = [Page("one")];
        dialogue.Show(enemy, isAcceptDialogue: false, canCancel: true, answers.Add);
        world.Step(0.02f);
        world.Step(0.02f);
        BoxTests.Click(world, 175, 385);
        world.Step(0.02f);
        Assert.Equal([false], answers);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnEventWaitsWhileThePlayerReads(bool isKnown)
    {
        using var world = Start(out var enemy);
        if (isKnown)
            Tarv.Game.Bestiary.Encounter(enemy);
        var way = new WaySteps();
        // The event goes on with the step at index 1, the mark, which records that it was reached.
        var step = new BestiaryDialogueStep { next = 1 };
        step.dialogue.entryInfo.page = [Page("one"), Page("two")];
        new MoveEvent { startIndex = 0, step = [step, way.Mark(1)] }.StartEvent(null, null);
        world.Step(0.02f);
        // About an unknown enemy there is nothing to read, so the event moves on at once. With a
        // known one it waits, and Reached is still -1.
        Assert.Equal(isKnown ? -1 : 1, way.Reached);
        Press(Key.Return);
        Assert.Equal(isKnown, Shown.Contains("two"));
        // Cancel closes the dialogue and releases the event. If the enemy is unknown the key
        // changes nothing, as the mark was reached long before.
        Press(Key.RightControl);
        Assert.Equal(1, way.Reached);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ADialogueClosesWithTheEventThatOpenedIt(bool aboutPlaces)
    {
        using var world = Start(out var enemy);
        Tarv.Game.Bestiary.Encounter(enemy);
        // The choice of places needs at least one entry to show, and ignoreConditions keeps that
        // entry available.
        Tarv.Teleports.data = [new("Home")];
        var page = new BestiaryDialogueStep();
        page.dialogue.entryInfo.page = [Page("one")];
        var running = new MoveEvent { startIndex = 0, step = [aboutPlaces ? new TeleportChoiceStep { choice = new() { ignoreConditions = true } } : page] };
        running.StartEvent(null, null);
        world.Step(0.02f);
        Assert.NotNull(Tarv.GUI.Focus);
        // Breaking off the event has to close its dialogue as well. Otherwise the box would keep
        // the focus with no event left to receive its answer.
        running.BreakOff();
        world.Step(0.02f);
        Assert.Null(Tarv.GUI.Focus);
    }
}
