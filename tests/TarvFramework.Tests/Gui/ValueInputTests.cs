/*
 * Tests the dialogues in which the player enters values, and the fields they consist of. Some
 * tests run a whole dialogue as a step of a MoveEvent, send it keys and check the game's variables
 * and the step reached afterwards. Others put fields directly into a box, or call HorizontalChange
 * on a field without any world. Many run with both GUI systems, for which Start sets the type. In
 * a text field, the first press of the accept key ends the typing and the next one accepts the
 * dialogue.
 */
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class ValueInputTests
{
    /// <summary>Creates a template from which the canvas can make the fields of a dialogue.</summary>
    private static WorldObject Template<T>() where T : CanvasControl, new()
    {
        var template = World.Current.Add(typeof(T).Name);
        template.GetOrAdd<RectLayout>().Size = new(200, 30);
        template.Add<T>();
        World.Current.Add("Text", template).Add<CanvasText>();
        return template;
    }

    private static World Start(GUISystemType type) => BoxTests.Start(
        project => project.With<MenuSettings>(settings => settings.guiSystemType = type), () => new GUIBoxSetting("Entry") { boxBounds = new(100, 50, 600, 400) });

    /// <summary>The player changes a name, and a number that can be from 0 to 10.</summary>
    [Theory]
    [InlineData(GUISystemType.LegacyGUI, true, "Musashi", 8)]
    [InlineData(GUISystemType.NewUI, true, "Musashi", 8)]
    [InlineData(GUISystemType.LegacyGUI, false, "Mu", 7.9f)]
    public void EnteredValuesAreStoredOnlyWhenTheDialogueIsAccepted(GUISystemType type, bool accepts, string name, float number)
    {
        using var world = Start(type);
        // With the new UI, the field for the name is made from this template.
        if (type == GUISystemType.NewUI)
            Tarv.MenuSettings.skins.textInputPrefab = Template<CanvasInput>();
        var store = Tarv.Game.Variables;
        store.Set("name", "Mu");
        store.Set("number", 7.9f);
        var way = new WaySteps();
        var dialogue = new ValueInputChoice
        {
            message = ["Who are you?"], allowCancel = true, cancelNext = 2,
            input =
            [
                new() { name = ["Name"], variableKey = new("name") },
                new() { name = ["Number"], variableKey = new("number"), inputType = GameVariableInputType.Float, asInt = true, minValue = new(0), maxValue = new(10) },
            ],
        };
        // Accepting leads to mark 1, and cancelling to mark 2 by cancelNext. Until one of them
        // runs, Reached is -1.
        var running = new MoveEvent { startIndex = 0, step = [new ValueInputDialogueStep { dialogue = dialogue, next = 1 }, way.Mark(1), way.Mark(2)] };
        running.StartEvent(null, null);
        world.Pass(0.1f);

        // The first field takes the letters at once, without a key to begin, and adds them to the
        // stored "Mu".
        world.Type("sashi");
        world.Step(0.02f);
        // Ends the typing, so that the next keys move through the dialogue: down to the number,
        // then one step to the right. A step is a tenth of the range from 0 to 10, so 1, and asInt
        // makes the result the whole number 8.
        world.Tap(Key.Return);
        world.Tap(Key.Down);
        world.Tap(Key.Right);
        // The fields already hold the new values, but the variables must keep the old ones until
        // the dialogue is accepted.
        Assert.Equal(("Mu", 7.9f, -1), (store.GetString("name"), store.GetFloat("number"), way.Reached));
        // The right control key cancels. Then the old values stay, even 7.9, which the field
        // itself would show as a whole number.
        world.Tap(accepts ? Key.Return : Key.RightControl);
        Assert.Equal((name, number, accepts ? 1 : 2), (store.GetString("name"), store.GetFloat("number"), way.Reached));
    }

    /// <summary>The first press of the accept key ends the typing, and the second one accepts the dialogue.</summary>
    [Theory]
    [InlineData(GUISystemType.LegacyGUI, false)]
    [InlineData(GUISystemType.NewUI, false)]
    [InlineData(GUISystemType.LegacyGUI, true)]
    [InlineData(GUISystemType.NewUI, true)]
    public void ANameCanBeWrittenAtOnceAndAcceptedByKeysOrGamepadOnly(GUISystemType type, bool byPad)
    {
        using var world = Start(type);
        // Replaces the key at index 3 with one that reads the input "Submit", and counts only the
        // moment it goes down.
        Tarv.InputKeys.data[3] = new("Accept") { type = InputKeyType.HaldenInputManager, keyName = "Submit", handling = InputHandling.Down };
        if (type == GUISystemType.NewUI)
            Tarv.MenuSettings.skins.textInputPrefab = Template<CanvasInput>();
        var way = new WaySteps();
        var dialogue = new ValueInputChoice { message = ["Who are you?"], input = [new() { name = ["Name"], variableKey = new("name") }] };
        new MoveEvent { startIndex = 0, step = [new ValueInputDialogueStep { dialogue = dialogue, next = 1 }, way.Mark(1)] }.StartEvent(null, null);
        world.Pass(0.2f);
        world.Type("Musashi");
        world.Step(0.02f);
        for (var press = 0; press < 2; press++)
        {
            // Runs before both presses, so it also proves that the first press didn't accept the
            // dialogue.
            Assert.Equal(-1, way.Reached);
            if (byPad)
                world.Press("Submit");
            else
                world.Press(Key.Return);
            world.Step(0.02f);
            // Both are released, whichever was pressed. A key that stayed down wouldn't count as a
            // new press in the second round.
            world.Release("Submit");
            world.Release(Key.Return);
            world.Pass(0.1f);
        }
        Assert.Equal((1, "Musashi"), (way.Reached, Tarv.Game.Variables.GetString("name")));
    }

    [Theory]
    [InlineData(GameVariableInputType.Bool)]
    [InlineData(GameVariableInputType.String)]
    public void ADialogueWithoutButtonsCanBeAnsweredByKeys(GameVariableInputType type)
    {
        using var world = Start(GUISystemType.NewUI);
        var way = new WaySteps();
        // Has no message, no names and no template for its fields, so keys are the only way to
        // answer it.
        var dialogue = new ValueInputChoice { input = [new() { variableKey = new("gift"), inputType = type }] };
        new MoveEvent { startIndex = 0, step = [new ValueInputDialogueStep { dialogue = dialogue, next = 1 }, way.Mark(1)] }.StartEvent(null, null);
        world.Pass(0.2f);
        world.Tap(Key.Right);
        world.Tap(Key.Return);
        // One press of Return is enough here, even for the text. Right switches the yes-or-no
        // field to true, while the variable for the text gives false when read as such a value.
        Assert.Equal((1, type == GameVariableInputType.Bool), (way.Reached, Tarv.Game.Variables.GetBool("gift")));
    }

    /// <summary>
    /// The letters that the player types after the notice has closed must go to the text field, and not open the game's menus.
    /// </summary>
    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void ANoticeInterruptsWritingOnlyWhileItIsOpen(GUISystemType type)
    {
        using var world = Start(type);
        if (type == GUISystemType.NewUI)
            Tarv.MenuSettings.skins.textInputPrefab = Template<CanvasInput>();
        var dialogue = new ValueInputChoice { message = ["Who are you?"], input = [new() { name = ["Name"], variableKey = new("name") }] };
        new MoveEvent { startIndex = 0, step = [new ValueInputDialogueStep { dialogue = dialogue }] }.StartEvent(null, null);
        world.Pass(0.2f);
        world.Type("Mu");
        world.Step(0.02f);
        // Opens a second box over the dialogue while the name is being written, and closes it
        // again. The passing time lets the notice come and go before the typing continues.
        var notice = Tarv.GUIBoxes.Create(0);
        notice.Content = new DialogueContent("It rains.");
        notice.InitIn();
        world.Pass(0.1f);
        notice.InitOut();
        world.Pass(0.1f);
        world.Type("sashi");
        world.Step(0.02f);
        world.Tap(Key.Return);
        world.Tap(Key.Return);
        // "Musashi" needs both halves: the "Mu" from before the notice must be kept, and "sashi"
        // must arrive in the same field.
        Assert.Equal("Musashi", Tarv.Game.Variables.GetString("name"));
    }

    [Fact]
    public void PressingAKeyUpdatesANumberWithoutASlider()
    {
        using var world = Start(GUISystemType.NewUI);
        var box = Tarv.GUIBoxes.Create(0);
        // The range from 0 to 10 makes a step of 1, so one press turns 3 into 4. No template for a
        // slider is set, so the number has to appear in a text.
        box.Content = new ValueInputContent("", "", [new IntValueInput(3, 0, 10, "Rice")]);
        box.InitIn();
        world.Pass(0.3f);
        world.Tap(Key.Right);
        Assert.Contains(world.FindAll<CanvasText>(), text => text.Text == "4");
    }

    [Fact]
    public void OfTwoOpenDialoguesTheUpperOneReceivesTheWriting()
    {
        using var world = Start(GUISystemType.LegacyGUI);
        var way = new WaySteps();
        // The dialogue for "above" is started last and therefore lies on top.
        foreach (var key in new[] { "below", "above" })
        {
            var dialogue = new ValueInputChoice { input = [new() { variableKey = new(key) }] };
            new MoveEvent { startIndex = 0, step = [new ValueInputDialogueStep { dialogue = dialogue, next = 1 }, way.Mark(1)] }.StartEvent(null, null);
        }
        foreach (var name in new[] { "a", "b" })
        {
            // Gives the dialogues time to open and, in the second round, gives the upper one time
            // to close before the next name is typed.
            world.Pass(0.3f);
            world.Type(name);
            world.Step(0.02f);
            world.Tap(Key.Return);
            world.Tap(Key.Return);
        }
        // "a" was typed first and went to the upper dialogue. Once that was accepted, the lower
        // one received "b".
        Assert.Equal(("b", "a"), (Tarv.Game.Variables.GetString("below"), Tarv.Game.Variables.GetString("above")));
    }

    /// <summary>
    /// A click on the second field begins to edit its text. The keys must then work in that field,
    /// although the first one is still selected.
    /// </summary>
    [Theory]
    [InlineData(Key.Return)]
    [InlineData(Key.Escape)]
    public void TheEditingOfAClickedTextEndsWithAKey(Key key)
    {
        using var world = Start(GUISystemType.LegacyGUI);
        var (first, second) = (new StringValueInput("", "First"), new StringValueInput("", "Second"));
        var box = Tarv.GUIBoxes.Create(0);
        box.Content = new ValueInputContent("Choose", "", [first, second]);
        box.InitIn();
        world.Pass(0.1f);
        // The field's bounds count from the inside of the box, so the window's position and the
        // padding are added to get a point on the screen.
        var place = box.windowRect.Position + new Vector2(box.boxPadding.X, box.boxPadding.Y) + second.bounds.Center;
        BoxTests.Click(world, place.X, place.Y);
        Assert.True(second.IsEdited);
        world.Tap(key);
        Assert.False(second.IsEdited);
        world.Tap(Key.Down);
        // One press of Down moves from the first field to the second. This shows that the key
        // ended the editing and that the arrow keys choose fields again.
        Assert.Equal(1, box.Content.Selection);
    }

    [Fact]
    public void FieldsStayWithinTheirLimits()
    {
        // A step of 0.1 would lead to 1.05, so the value stops at 1.
        var share = new FloatValueInput(0.95f, 0, 1, "");
        share.HorizontalChange(1);
        // The start value 12 is first brought down to the maximum of 5. A tenth of that range is
        // less than 1, but whole numbers move by at least 1, so the result is 4.
        var few = new IntValueInput(12, 0, 5, "");
        few.HorizontalChange(-1);
        var many = new IntValueInput(50, 0, 100, "");
        many.HorizontalChange(-1);
        // A step of 200,000,000 would exceed the largest int, 2,147,483,647. The sum must not wrap
        // round to a negative number, so the value stays at its maximum.
        var most = new IntValueInput(2_000_000_000, 0, 2_000_000_000, "");
        most.HorizontalChange(1);
        Assert.Equal((1, 4, 40, 2_000_000_000), (share.value, few.value, many.value, most.value));
        // An index outside the list moves to the nearest entry: -3 becomes 0, and 7 of three
        // entries becomes 2. An empty list has no entry to choose, which gives -1.
        Assert.Equal((0, 2, -1), (new PopupValueInput(-3, ["a"], "").value, new PopupValueInput(7, ["a", "b", "c"], "").value, new PopupValueInput(0, [], "").value));
    }

    [Theory]
    [InlineData(VerticalTextAlignment.Top)]
    [InlineData(VerticalTextAlignment.Bottom)]
    public void AListOpensOverItsField(VerticalTextAlignment alignment)
    {
        using var world = BoxTests.Start(project => project.With<MenuSettings>(settings => settings.guiSystemType = GUISystemType.LegacyGUI), () => new GUIBoxSetting("Entry")
        {
            boxBounds = new(100, 50, 600, 400), heightAdjustment = BoxHeightAdjustment.None, contentVerticalAlignment = alignment,
        });
        var list = new PopupValueInput(0, ["Rice", "Tea", "Sake"], "");
        var box = Tarv.GUIBoxes.Create(0);
        box.Content = new ValueInputContent("", "", [list]);
        box.InitIn();
        world.Step(0.1f);
        // Opens the list of the only field, which is selected from the start.
        world.Tap(Key.Return);
        var (x, y) = (box.windowRect.X + box.boxPadding.X + 50, box.windowRect.Y + box.boxPadding.Y + list.bounds.Y);
        // The first entry covers the field itself. One and a half heights below the field's top is
        // therefore the middle of the second entry, "Tea", with index 1.
        BoxTests.Click(world, x, y + list.bounds.Height * 1.5f);
        world.Step(0.02f);
        Assert.Equal(1, list.value);
    }

    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void AllKindsOfFieldsAreStackedAndReactToKeys(GUISystemType type)
    {
        using var world = Start(type);
        if (type == GUISystemType.NewUI)
            (Tarv.MenuSettings.skins.toggleInputPrefab, Tarv.MenuSettings.skins.sliderInputPrefab) = (Template<CanvasToggle>(), Template<CanvasSlider>());
        var (yes, size, list) = (new BoolValueInput(false, "Yes"), new FloatValueInput(1, 0, 10, "A long title"), new PopupValueInput(0, ["Rice", "Tea"], "Food"));
        // The null entry makes a gap between the fields. It takes a press of its own, which is why
        // two presses of Down lead from the first field to the number.
        List<BaseValueInput?> fields = [yes, null, size, list, new ButtonValueInput("Press")];
        var box = Tarv.GUIBoxes.Create(0);
        box.Content = new ValueInputContent("Choose", "", fields);
        box.InitIn();
        world.Step(0.1f);
        // Right switches the first field on, raises the number from 1 to 2 (a tenth of 10), and
        // moves the list from "Rice" to "Tea".
        world.Tap(Key.Right);
        world.Tap(Key.Down);
        world.Tap(Key.Down);
        world.Tap(Key.Right);
        world.Tap(Key.Down);
        world.Tap(Key.Right);
        world.Tap(Key.Return);
        Assert.Equal((true, 2f, 1), (yes.value, size.value, list.value));
        // Each of these fields must end before the next one begins, so none of them overlap.
        Assert.True(yes.bounds.YMax <= size.bounds.Y && size.bounds.YMax <= list.bounds.Y);
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>Each press changes the value by a tenth of its range.</summary>
    [Fact]
    public void ArrowKeysChangeNumbersWithinTheirLimits()
    {
        // Both ranges start above 0. A step is a tenth of the distance between the limits, not of
        // the maximum: 10 for 10 to 110, and 1 for 2 to 12.
        var (whole, part) = (new IntValueInput(50, 10, 110, ""), new FloatValueInput(3, 2, 12, ""));
        whole.HorizontalChange(1);
        part.HorizontalChange(-1);
        Assert.Equal((60, 2), (whole.value, part.value));
        // 99 steps would go far beyond the range and end at the maximum of 110. The other number
        // already is at its minimum of 2 and stays there.
        whole.HorizontalChange(99);
        part.HorizontalChange(-1);
        Assert.Equal((110, 2), (whole.value, part.value));
    }
}
