/*
 * Runs short events that begin with a dialogue, and checks where they continue and what an answer
 * causes. Run puts three Mark steps behind the dialogue, and each writes its name into a list when
 * the event reaches it, so the list shows which branch was taken. The tests answer with keys or
 * through the focused box. A world with at least one box must be started before Run, because the
 * dialogue is shown in it and Run advances World.Current by a frame. Other tests build their own
 * events to check inputs and voices.
 */
using System.Collections.Generic;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class DialogueChoiceTests
{
    /// <summary>A step that records its name when the event reaches it.</summary>
    private sealed class Mark(string name, List<string> reached) : BaseEventStep
    {
        /// <summary>
        /// A Mark names no following step, so the event ends at the first one it reaches.
        /// </summary>
        protected override void Run(BaseEvent baseEvent) => reached.Add(name);
    }

    /// <summary>
    /// Starts an event with the dialogue, followed by the steps "1", "2" and "3". The returned list
    /// contains the steps that the event has reached so far.
    /// </summary>
    private static (MoveEvent Event, List<string> Reached) Run(DialogueChoice dialogue)
    {
        var reached = new List<string>();
        // The dialogue has index 0, so the name of each Mark equals its index: an option with next
        // = 2 leads to "2". The dialogue's own next applies when no option decides.
        var running = new MoveEvent
        {
            startIndex = 0,
            step = [new ShowDialogueStep { dialogue = dialogue, next = 1 }, new Mark("1", reached), new Mark("2", reached), new Mark("3", reached)],
        };
        running.StartEvent(null, null);
        // The frame lets the dialogue open, or lets the event pass it if it doesn't wait.
        World.Current.Step(0.02f);
        return (running, reached);
    }

    private static ChoiceOption Option(string text, int next) => new() { content = [new(text)], next = next };

    private static void Press(Key key) => World.Current.Tap(key);

    [Fact]
    public void AMessageHoldsUpTheEventUntilItIsClosed()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Speech"));
        var (running, reached) = Run(new() { message = ["Halt!"] });
        Assert.Empty(reached);
        Press(Key.Return);
        Assert.Equal(["1"], reached);
        Assert.False(running.Executing);

        (_, reached) = Run(new() { message = ["Walk on."], waitClose = false });
        // No key was pressed this time. Without waitClose, the event moves on during the single
        // frame in Run.
        Assert.Equal(["1"], reached);
    }

    [Fact]
    public void AHiddenOptionDoesNotShiftTheOthers()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Choice"));
        var hidden = Option("Bribe him", 1);
        (hidden.useCondition, hidden.origin) = (true, VariableOrigin.Selected);
        // The condition of the first option depends on a selected object, and the test selects
        // none, so the option stays hidden. Return takes the first visible option, Fight. The
        // event must follow its next, 2, and not the 1 of the hidden option before it.
        var (_, reached) = Run(new() { type = DialogueType.Choice, choiceOption = [hidden, Option("Fight", 2), Option("Flee", 3)] });
        Press(Key.Return);
        Assert.Equal(["2"], reached);
    }

    [Theory]
    [InlineData(true, "3")]
    [InlineData(false, "")]
    public void OnlyADialogueThatAllowsItCanBeCanceled(bool allowCancel, string steps)
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Choice"));
        var (_, reached) = Run(new() { type = DialogueType.Choice, choiceOption = [Option("Fight", 2)], allowCancel = allowCancel, cancelNext = 3 });
        // This key cancels. If that is allowed, the event goes on at cancelNext, which is 3.
        // Otherwise the dialogue keeps waiting and no step is reached.
        Press(Key.RightControl);
        Assert.Equal(steps, string.Concat(reached));
    }

    /// <summary>
    /// The player answers, and loads another game while the box is still closing. The answer belongs to the old game, whose event has ended.
    /// </summary>
    [Theory]
    [InlineData(false, 1), InlineData(true, 0)]
    public void AnAnswerEndsWithItsEvent(bool isInterrupted, int effects)
    {
        // The box fades out for 0.2 seconds, which leaves time between the answer and the end of
        // closing in which the event can be broken off.
        using var world = BoxTests.Start(() => new GUIBoxSetting("Form") { closeBoxBehaviour = new(closes: true) { useFade = true, fade = new(0.2f, 1, 0) } });
        var (hero, gift) = (Tarv.Combatants.Create(0, Tarv.Game.ActiveGroup)!, Option("Thank you", 1));
        hero.Init();
        (gift.addItem, gift.item) = (true, new() { type = ItemDropType.Currency });
        var (choice, _) = Run(new() { type = DialogueType.Choice, choiceOption = [gift] });
        // Answer uses the box in focus, so the choice must have closed completely before the form
        // opens.
        Answer(choice);
        var form = new MoveEvent
        {
            startIndex = 0, step = [new ValueInputDialogueStep { dialogue = new() { input = [new() { variableKey = new("agrees"), inputType = GameVariableInputType.Bool }] } }],
        };
        form.StartEvent(null, null);
        world.Step(0.02f);
        // Switches the input from false to true, so that an accepted form differs from one whose
        // answer was dropped.
        Press(Key.Right);
        Answer(form);
        // An uninterrupted event gives one piece of currency and sets the variable. An interrupted
        // one does neither.
        Assert.Equal((effects, effects == 1), (hero.Inventory.GetMoney(0), Tarv.Game.Variables.GetBool("agrees")));

        void Answer(MoveEvent asking)
        {
            Tarv.GUI.Focus!.Content!.OkPressed(false);
            world.Step(0.02f);
            // Only 0.02 of the 0.2 seconds have passed, so the box is still fading here. The 0.4
            // seconds afterwards outlast the fade in both cases.
            if (isInterrupted)
                asking.BreakOff();
            world.Pass(0.4f);
        }
    }

    [Fact]
    public void AnItemFromAChoiceIsAddedEvenToAFullInventory()
    {
        using var world = new Fighters { Items = () => [new("Medal") { inventorySpace = 1 }], More = project => project.With<GUIBoxesSettings>(section => section.data = [new("Choice")]) }.Start();
        // The limit of 0 is set while the inventory is empty, and a medal needs a space of 1, so
        // the ordinary rule would refuse it.
        var hero = Fighters.Make(Tarv.Game.ActiveGroup);
        (Tarv.InventorySettings.limit, Tarv.InventorySettings.blockAdd, Tarv.InventorySettings.limitValue) = (true, true, new(0));
        var option = Option("Thank you", 1);
        (option.addItem, option.item) = (true, new());
        Run(new() { type = DialogueType.Choice, choiceOption = [option] });
        Press(Key.Return);
        // The option's item keeps its default values, which mean one piece of item 0, the medal.
        Assert.Equal(1, hero.Inventory.Items.GetCount(0));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AVoiceEndsWithItsDialogueHoweverThatIsClosed(bool stops)
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Speech"));
        // The clip lasts five seconds, much longer than the test, so the voice can't end by
        // itself.
        var running = new MoveEvent
        {
            startIndex = 0, audioClip = [new() { clip = new(new float[5 * Mixer.Rate], 1, Mixer.Rate) }],
            step = [new ShowDialogueStep { dialogue = new() { message = ["Halt!"], useAudio = true, stopAudio = stops, audio = new() { oneShot = false } } }],
        };
        running.StartEvent(null, null);
        world.Step(0.02f);
        var voice = TarvCore.Instance.RootObject!.Get<SoundSource>()!;
        Assert.True(voice.IsPlaying);
        // Closes the box from outside, without an answer from the player. The voice must obey
        // stopAudio on this way too.
        running.CloseAllGUIBoxes();
        world.Step(0.02f);
        Assert.Equal(!stops, voice.IsPlaying);
    }

    [Fact]
    public void ADialogueWithoutOptionsIsAMessage()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Choice"));
        var (_, reached) = Run(new() { type = DialogueType.Choice });
        // The dialogue logs a warning and then behaves like a message: Return closes it, and the
        // event follows the step's own next.
        Assert.Equal("Warning: Choice dialogue without choices.", Assert.Single(EngineLog.Lines).Text);
        Press(Key.Return);
        Assert.Equal(["1"], reached);
    }

    [Fact]
    public void NotificationsWithTheSameKeyAppearOneAfterAnother()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Notice"));
        DialogueChoice Notice(string text) => new()
        {
            type = DialogueType.QueuedNotification, message = [text], queuedKey = new() { value = "news" }, time = new() { value = 1 },
        };
        // Notifications don't hold up their events, so both reach step 1 at once, while the second
        // notification waits in the queue for its key.
        foreach (var text in new[] { "one", "two" })
            Assert.Equal(["1"], Run(Notice(text)).Reached);
        Assert.Equal(1, Shown());
        world.Step(1);
        world.Step(0.1f);
        // Each notification lasts one second. If both had appeared together, both would be gone by
        // now, so a visible box proves that the second one waited.
        Assert.Equal(1, Shown());
        world.Step(1);
        world.Step(0.1f);
        Assert.Equal(0, Shown());

        // Returns 1 if a notification is visible, otherwise 0. Notifications appear at this point, and the test opens no other boxes.
        static int Shown() => Tarv.GUI.GetCursorOverBox(new(150, 150)) == null ? 0 : 1;
    }
}
