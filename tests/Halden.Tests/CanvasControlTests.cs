/*
 * Drives buttons, toggles, sliders, text fields, scroll areas and drags with simulated input and
 * compares what they show and report. The tests build a small world, put controls on a canvas,
 * feed input and let frames pass before they look at the result. Key presses, typed text and mouse
 * movements take effect once Step runs a frame, whereas Tap, Down and Up run the frames they need.
 * Tap and Down measure y from the upper edge of the window, Move from the lower one. Selection is
 * shared through the static EventSystem.Current.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Xunit;
using static Support.OnCanvas;

namespace Halden.Tests;

public class CanvasControlTests
{
    /// <summary>
    /// Fades in a button, as the framework's boxes do: in each frame, lowers the opacity of the colour that the button has just set.
    /// </summary>
    private sealed class FadingBox : Script
    {
        public CanvasButton? Button;
        /// <summary>
        /// Rises by each frame's share of 0.3 s and is held at 1, where the fading stops.
        /// </summary>
        public float Alpha;

        /// <summary>
        /// Has to run after the button has written its colour, because it multiplies what it finds.
        /// If the button did not write its colour again in each frame, the factors would pile up:
        /// 1/6 and then 1/3 would give 1/18 instead of 1/3.
        /// </summary>
        protected override void LateInFrame()
        {
            Alpha = MathF.Min(1, Alpha + Clock.Delta / 0.3f);
            if (Alpha < 1)
                Button!.Target!.Renderer.Color *= new Color(1, 1, 1, Alpha);
        }
    }

    /// <summary>
    /// A slider that is given NaN holds 0, but its fill can still get a NaN anchor directly.
    /// Neither may leave a trace in the size or position: at the value 0.5, the fill is half of 100
    /// units wide again.
    /// </summary>
    [Fact]
    public void ABarThatWasOnceSetToNaNShowsTheNextValue()
    {
        using var world = Small();
        var bar = Put<CanvasSlider>(world.Add().Add<Canvas>().WorldObject, new(0, 0, 100, 40));
        bar.Fill = Put<CanvasImage>(bar.WorldObject, default).Layout;
        bar.Fill.Stretch();
        bar.Value = float.NaN;
        Assert.Equal(0, bar.Value);
        bar.Fill.AnchorMax = new(float.NaN);
        world.Step();
        bar.Fill.AnchorMax = Vector2.One;
        bar.Value = 0.5f;
        world.Step();
        Assert.Equal(new(50, 40), bar.Fill.Size);
        Assert.True(float.IsFinite(bar.Fill.Transform.Position.Length()));
    }

    /// <summary>
    /// Frames of 0.05 s raise Alpha by 1/6 each, so it is 1/3 after two frames and reaches 1 within
    /// the next six. From then on the box leaves the colour alone, and the button has to show pure
    /// white by itself.
    /// </summary>
    [Fact]
    public void AButtonInABoxThatFadesInEndsAtFullColour()
    {
        using var world = Small();
        var button = PutControl<CanvasButton>(world.Add().Add<Canvas>().WorldObject, new(0, 0, 100, 40));
        var box = world.Add().Add<FadingBox>();
        box.Button = button;
        world.Step();
        world.Step();
        Assert.Equal(1 / 3f, button.Target!.Renderer.Color.A, 2);
        for (var i = 0; i < 6; i++)
            world.Step();
        Assert.Equal(Color.White, button.Target.Renderer.Color);
    }

    /// <summary>
    /// The first comparison comes directly after activation, with no frame in between, so the
    /// colour must be applied by the activation itself. The second one makes sure that the next
    /// frame keeps it.
    /// </summary>
    [Fact]
    public void AControlHasItsColourFromTheMomentItAppears()
    {
        using var world = Small();
        var button = PutControl<CanvasButton>(world.Add().Add<Canvas>().WorldObject, new(0, 0, 100, 40));
        button.WorldObject.Active = false;
        button.NormalColor = new(0.5f, 0, 0);
        button.WorldObject.Active = true;
        Assert.Equal(button.NormalColor, button.Target!.Renderer.Color);
        world.Step();
        Assert.Equal(button.NormalColor, button.Target.Renderer.Color);
    }

    [Fact]
    public void AControlShowsItsStateByColour()
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>().WorldObject;
        var button = PutControl<CanvasButton>(canvas, new(0, 0, 100, 40));
        // Lets a whole second pass before it reads the colour, so the result does not depend on
        // how long a change of colour takes.
        Color Shown()
        {
            world.Step(1);
            return button.Target!.Renderer.Color;
        }

        world.Move(new(300, 20));
        Assert.Equal(button.NormalColor, Shown());
        // The window is 300 high and Move counts from below, so y 290 is 10 below the upper edge
        // and inside the button.
        world.Move(new(50, 290));
        Assert.Equal(button.HighlightColor, Shown());
        world.PressMouse(0);
        Assert.Equal(button.PressedColor, Shown());
        world.ReleaseMouse(0);
        world.Step();
        world.Move(new(300, 20));
        Assert.Equal(button.HighlightColor, Shown());   // still selected
        EventSystem.Current.Selected = null;
        Assert.Equal(button.NormalColor, Shown());
        // The branch sits on the canvas and not on the button, so the button has to take its
        // disabled state from a parent.
        canvas.Add<CanvasBranch>().Interactable = false;
        Assert.Equal(button.DisabledColor, Shown());
    }

    /// <summary>
    /// Changes by code and by finger go into one list, which shows their order and any surplus
    /// report. The toggle is set to true twice but may report it once, and the slider cuts 12 down
    /// to its maximum of 10.
    /// </summary>
    [Fact]
    public void TogglesAndSlidersReportEachChangeByCodeOnce()
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>().WorldObject;
        // Holds boxed values of two types, so the expected numbers must be floats such as 10f; a
        // boxed int would not be the same value.
        var heard = new List<object>();
        var toggle = PutControl<CanvasToggle>(canvas, new(0, 0, 40, 40));
        toggle.Mark = Put<CanvasImage>(toggle.WorldObject, new(0, 0, 40, 40));
        toggle.Changed += value => heard.Add(value);
        var slider = PutControl<CanvasSlider>(canvas, new(0, 50, 200, 20));
        slider.Changed += value => heard.Add(value);
        slider.Handle = Put<RectLayout>(slider.WorldObject, new(0, 0, 10, 20));

        (toggle.IsOn, toggle.IsOn) = (true, true);
        world.Tap(20, 20);
        Assert.False(toggle.Mark.Enabled);
        (slider.Max, slider.WholeNumbers, slider.Value) = (10, true, 12);
        // The slider is 200 wide and ends at 10, so x 100 gives 5. At x 39 the exact value is
        // 1.95, which whole numbers turn into 2. That point lies far below the slider, so a drag
        // that began on it must go on outside.
        world.Down(100, 60);
        world.Down(39, 200);
        world.Up();

        Assert.Equal([true, false, 10f, 5f, 2f], heard);
        Assert.Equal(0.2f, slider.Handle.AnchorMin.X);
    }

    /// <summary>
    /// Receives calls that are bound by method name. The strings in the bindings must match these
    /// private methods, so renaming one of them breaks the test without a compiler error.
    /// </summary>
    private sealed class Stage : Script
    {
        public readonly List<string> Heard = [];

        private void OnClick(WorldObject button) => Heard.Add(button.Name);
        private void OnToggle(bool on) => Heard.Add($"{on}");
        /// <summary>
        /// A bound method may also be an iterator. It has to be run over several frames, or the
        /// line after the wait would never add the number.
        /// </summary>
        private IEnumerator<Wait> Later(int number)
        {
            yield return Wait.Frame;
            Heard.Add($"{number}");
        }
    }

    /// <summary>
    /// Setting Clicked to null removes the listener added by code but not the calls tied to
    /// "whenClicked". The expected names also show where each argument comes from: Self passes the
    /// button's object, Object the given one, WholeNumber the parsed 7 and Value the toggle's new
    /// state.
    /// </summary>
    [Fact]
    public void CallsDefinedInAFileStayWhenCodeRemovesAControlsListeners()
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>().WorldObject;
        var stage = world.Add("Stage").Add<Stage>();
        var button = PutControl<CanvasButton>(canvas, new(0, 0, 100, 40));
        button.Tie("whenClicked",
            new EventBinding { target = stage, method = "OnClick", argument = BoundArgument.Self },
            new EventBinding { target = stage, method = "OnClick", argument = BoundArgument.Object, @object = stage.WorldObject },
            new EventBinding { target = stage, method = "Later", argument = BoundArgument.WholeNumber, value = "7" });
        var toggle = PutControl<CanvasToggle>(canvas, new(0, 50, 100, 40));
        toggle.Tie("whenChanged", new EventBinding { target = stage, method = "OnToggle", argument = BoundArgument.Value });
        button.Clicked += () => stage.Heard.Add("code");
        button.Clicked = null;

        world.Tap(10, 10);
        // Gives Later the time to get past its wait, so that 7 is heard before the toggle adds
        // True.
        world.Step();
        toggle.IsOn = true;

        Assert.Equal(["CanvasButton", "Stage", "7", "True"], stage.Heard);
    }

    /// <summary>
    /// Activates a text field when the accept key is pressed, before the field itself receives the
    /// key. The framework's GUI boxes do the same.
    /// </summary>
    [Order(-1)]
    private sealed class Opener : Script
    {
        public CanvasInput? Field;

        protected override void EveryFrame()
        {
            // The check of the text keeps the box from opening the field again: by the second
            // press of Return the text is "Akwi", so that press only ends the input.
            if (Input.KeyDown(Key.Return) && Field is { IsActive: false, Text: "Aki" })
                Field.Activate();
        }
    }

    [Fact]
    public void ATextFieldTakesTypedTextUntilEnterIsPressed()
    {
        using var world = Small();
        var field = PutField(world, new(0, 0, 100, 30), out var ended);
        field.Text = "Aki";
        world.Add().Add<Opener>().Field = field;
        // Return and the "x" arrive in the frame in which Opener activates the field. If the field
        // used them, it would close at once or contain an x.
        world.Press(Key.Return);
        world.Type("x");
        world.Step();
        Assert.True(field.IsActive);   // the field ignores the keys of the frame in which it was activated

        world.Release(Key.Return);
        // Moves the caret from the end of "Aki" to before the i, which is why the typed w gives
        // "Akwi".
        world.Press(Key.Left);
        world.Step();
        world.Press(Key.W);
        world.Press(Key.Up);
        world.Type("w");
        world.Step();
        Assert.Equal(("Akwi", "Akwi"), (field.Text, field.Display!.Text));
        // While the player types, the box around the field must not react to these keys.
        Assert.Equal((false, false, 0), (Input.KeyHeld(Key.W), Input.KeyHeld(Key.Up), Input.RawAxis("Vertical")));

        // Edited already adds to the same list, so one press of Return must yield the text twice,
        // once from each event. In that frame the Return key stays hidden from other scripts,
        // while the W that is still held becomes visible again.
        field.Submitted += ended.Add;
        world.Press(Key.Return);
        world.Step();
        Assert.Equal((false, false, true), (field.IsActive, Input.KeyDown(Key.Return), Input.KeyHeld(Key.W)));
        Assert.Equal(["Akwi", "Akwi"], ended);
    }

    /// <summary>
    /// Selecting the field starts input at once, before any frame. Each press of Submit then
    /// switches it: the first ends it, the second begins it again and the third ends it, which
    /// makes two endings. The release between presses is needed for the next one to count as new.
    /// </summary>
    [Fact]
    public void AGamepadBeginsAndEndsTextInput()
    {
        using var world = Small();
        var field = PutField(world, new(0, 0, 100, 30), out var ended);
        EventSystem.Current.Selected = field.WorldObject;
        for (var press = 0; press < 3; press++)
        {
            Assert.Equal(press != 1, field.IsActive);
            world.Press("Submit");
            world.Step();
            world.Release("Submit");
            world.Step();
        }
        Assert.Equal((false, 2), (field.IsActive, ended.Count));
    }

    /// <summary>
    /// The text is wider than the field, so the caret has to be right both at the start and after a
    /// jump to the end. A click at x 2 puts it before the first letter, where Delete removes the s.
    /// </summary>
    [Fact]
    public void SelectingAFieldBeginsTextInputAndAClickElsewhereEndsIt()
    {
        using var world = Small();
        var field = PutField(world, new(0, 0, 100, 30), out var ended);
        (field.Text, field.IsPassword) = ("secret words that need more room", true);
        world.Tap(2, 10);
        world.Press(Key.Delete);
        world.Step();
        Assert.StartsWith("ecret", field.Text);
        Assert.Equal(new string('*', field.Text.Length), field.Display!.Text);

        world.Press(Key.End);
        world.Step();
        world.Type("!");
        world.Step();
        // Clicking an empty place clears the selection, and that must report the edited text
        // exactly once.
        world.Tap(300, 200);
        Assert.Null(EventSystem.Current.Selected);
        Assert.EndsWith("!", Assert.Single(ended));

        // Escape restores the text that the field contained before the player began to type.
        EventSystem.Current.Selected = field.WorldObject;
        world.Step();
        world.Type("?");
        world.Step();
        Assert.EndsWith("?", field.Text);
        world.Press(Key.Escape);
        world.Step();
        Assert.EndsWith("!", field.Text);
    }

    /// <summary>
    /// The field is still active when its canvas is destroyed, so Edited is raised during the
    /// destruction. The listener then moves the field under a new parent, and the field must be
    /// destroyed all the same and report only once.
    /// </summary>
    [Fact]
    public void AListenerMayMoveATextFieldThatIsBeingDestroyed()
    {
        using var world = Small();
        var field = PutField(world, new(0, 0, 100, 30), out var ended);
        field.Edited += _ => field.Transform.SetParent(world.Add().Transform);
        field.Activate();
        EngineObject.Destroy(field.Transform.Parent!.WorldObject);
        world.Step();
        Assert.Single(ended);
        Assert.False(field.IsAlive());
    }

    /// <summary>
    /// Puts a field with a text child on a canvas of its own. The list handed to the caller is the
    /// one that Edited fills, so it grows while the test runs and its count is the number of
    /// endings.
    /// </summary>
    private static CanvasInput PutField(World world, Rect area, out List<string> ended)
    {
        var field = PutControl<CanvasInput>(world.Add().Add<Canvas>().WorldObject, area);
        Put<CanvasText>(field.WorldObject, new(0, 0, area.Width, area.Height));
        var heard = ended = [];
        field.Edited += heard.Add;
        return field;
    }

    /// <summary>
    /// At scale 2 the finger's 50 pixels are 25 units of content. The drag starts at y 70, which is
    /// inside the view only because the scale enlarges it from 50 to 100 pixels.
    /// </summary>
    [Fact]
    public void InAScaledBoxTheContentStillFollowsTheFinger()
    {
        using var world = Small();
        var view = Put<CanvasScroll>(world.Add().Add<Canvas>().WorldObject, new(0, 0, 50, 50));
        view.WorldObject.Add<CanvasImage>();
        view.Content = Put<RectLayout>(view.WorldObject, new(0, 0, 50, 250));
        view.Transform.LocalScale = new(2);
        world.Down(20, 70);
        world.Down(20, 20);
        world.Up();
        Assert.Equal(25, view.Offset, 0.01f);
    }

    /// <summary>
    /// The content is 250 high in a view of 100, so the offset can go from 0 to 150. Finger, wheel
    /// and bar all change this one offset, and each part of the test continues from where the last
    /// one ended.
    /// </summary>
    [Fact]
    public void AScrollAreaKeepsItsContentInViewAndHidesItsBarWhenAllFits()
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>().WorldObject;
        var view = Put<CanvasScroll>(canvas, new(0, 0, 100, 100));
        view.WorldObject.Add<CanvasImage>();
        view.Content = Put<RectLayout>(view.WorldObject, new(0, 0, 100, 250));
        view.Bar = PutControl<CanvasScrollbar>(canvas, new(110, 0, 10, 100));
        view.Bar.Handle = Put<RectLayout>(view.Bar.WorldObject, new(0, 0, 10, 0));

        world.Down(50, 90);
        world.Down(50, 40);
        world.Up();
        Assert.Equal((50f, 50f), (view.Offset, view.Content.AnchoredPosition.Y));
        world.Move(new(50, 250));
        world.Step();
        // One notch adds 20 to the 50 left by the drag. The 100 notches in the other direction
        // would go far below zero and must stop at 0.
        world.Scroll(-1);
        world.Step();
        Assert.Equal(70, view.Offset);
        world.Scroll(100);
        world.Step();
        Assert.Equal(0, view.Offset);

        // The handle can move by 60 pixels and the content by 150. So pushing the handle by 30 moves the content by 75.
        world.Down(115, 10);
        world.Down(115, 40);
        world.Up();
        Assert.Equal(75, view.Offset, 0.01f);

        // The content is now shorter than the view, so the offset of 75 has to fall back to 0 and
        // the bar's object is switched off.
        view.Content.Size = new(100, 90);
        world.Step();
        Assert.Equal((false, 0f), (view.Bar.WorldObject.Active, view.Offset));
    }

    /// <summary>
    /// A canvas of 200 units in a window of 400 pixels has a scale of 2, so the 100 pixels to the
    /// left are reported as -50. The speed is a share of the window's width per second and does not
    /// depend on that scale.
    /// </summary>
    [Fact]
    public void ADragReportsItsDistanceInCanvasUnitsAndItsSpeedInScreenWidths()
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>();
        canvas.ReferenceSize = new(200, 150);
        var drag = Put<CanvasDrag>(canvas.WorldObject, new(0, 0, 200, 150));
        drag.WorldObject.Add<CanvasImage>();
        var (way, speeds) = (0f, new List<float>());
        drag.Moved += step => way += step;
        drag.Released += speeds.Add;

        world.Down(300, 100);
        for (var x = 280; x >= 200; x -= 20)
            world.Down(x, 100);
        world.Up();
        Assert.Equal(-50, way);
        Assert.Equal(-1, speeds[0], 0.001f);   // 20 of 400 pixels in 0.05 s

        // The finger rests for two frames before it is lifted, so the fast movement before them
        // must no longer count.
        world.Down(100, 100);
        world.Down(200, 100);
        world.Step();
        world.Step();
        world.Up();
        Assert.Equal(0, speeds[1]);
    }

    /// <summary>
    /// Many mice report 125 movements per second, and touch screens 60. A faster screen shows frames in which the finger seems to rest.
    /// </summary>
    [Theory]
    [InlineData(60, 1)]
    [InlineData(240, 2)]
    [InlineData(240, 4)]
    [InlineData(36, 2)]     // a slow computer
    public void ADragIsEquallyFastIfSeveralFramesPassBetweenTwoMovements(int rate, int frames)
    {
        using var world = Small();
        var drag = Put<CanvasDrag>(world.Add().Add<Canvas>().WorldObject, new(0, 0, 400, 300));
        drag.WorldObject.Add<CanvasImage>();
        var speed = 0f;
        drag.Released += released => speed = released;
        // The finger moves by half a window's width per second.
        for (var x = 300f; x > 200; x -= 200f * frames / rate)
        {
            world.Touch(0, new(x, 150));
            // Only the first of these frames brings a new position. At 240 frames per second with
            // 4 frames per movement, the finger jumps 3.3 pixels and then rests for three frames,
            // which must not pass for a stop.
            for (var frame = 0; frame < frames; frame++)
                world.Step(1f / rate);
        }
        world.Lift(0);
        world.Step(1f / rate);
        Assert.Equal(-0.5f, speed, 0.05f);
    }

    /// <summary>
    /// The buttons form two rows of two, numbered 0 and 1 above 2 and 3. With nothing selected, a
    /// key only selects the first button and does not click it; otherwise the list would hold more
    /// than "3".
    /// </summary>
    [Fact]
    public void ArrowsLeadToTheNextControlAndTheAcceptKeyUsesIt()
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>().WorldObject;
        var heard = new List<string>();
        var buttons = new CanvasButton[4];
        for (var i = 0; i < 4; i++)
        {
            // Each pass needs its own variable, because the listener would otherwise read the
            // loop's i after it has reached 4.
            var name = $"{i}";
            buttons[i] = PutControl<CanvasButton>(canvas, new(i % 2 * 110, i / 2 * 50, 100, 40));
            buttons[i].Clicked += () => heard.Add(name);
        }
        EventSystem.Current.FirstSelected = buttons[0].WorldObject;
        world.Step();
        foreach (var key in new[] { Key.Return, Key.Down })
        {
            // Nothing is selected, for example after a click outside all controls.
            EventSystem.Current.Selected = null;
            world.Press(key);
            world.Step();
            world.Step();
            Assert.Equal(buttons[0].WorldObject, EventSystem.Current.Selected);
            world.Release(key);
            world.Step();
        }
        // Goes from 0 down to 2 and then right to 3, which Return clicks.
        world.Press(Key.Down);
        world.Step();
        world.Release(Key.Down);
        world.Press(Key.Right);
        world.Step();
        world.Press(Key.Return);
        world.Step();
        Assert.Equal(["3"], heard);

        // The selected button disappears, so the next arrow starts again at FirstSelected.
        buttons[3].WorldObject.Active = false;
        world.Release(Key.Right);
        world.Step();
        world.Press(Key.Right);
        world.Step();
        Assert.Equal(buttons[0].WorldObject, EventSystem.Current.Selected);

        EventSystem.Current.Navigates = false;
        world.Release(Key.Return);
        world.Step();
        world.Press(Key.Return);
        world.Step();
        Assert.Single(heard);
    }

    /// <summary>
    /// If the menu opens together with a new scene, the event system reacts to keys in the same frame. In
    /// an existing scene, it reacts one frame later.
    /// </summary>
    [Theory]
    [InlineData(false, Key.S)]
    [InlineData(false, Key.W, Key.S)]
    [InlineData(true, Key.S)]
    [InlineData(true, Key.W, Key.S)]
    public void WalkingKeysHeldWhileAMenuOpensDoNotMoveTheSelection(bool isNewScene, params Key[] held)
    {
        using var world = Small();
        foreach (var key in held)
        {
            world.Press(key);
            world.Step();
        }
        var canvas = world.Add().Add<Canvas>().WorldObject;
        var (upper, lower) = (PutControl<CanvasButton>(canvas, new(0, 0, 100, 40)), PutControl<CanvasButton>(canvas, new(0, 50, 100, 40)));
        // Chooses between the two cases: in a new scene the keys already count in the first frame,
        // otherwise only after that frame.
        EventSystem.Current.Navigates = isNewScene;
        EventSystem.Current.Selected = upper.WorldObject;
        world.Step();
        EventSystem.Current.Navigates = true;
        world.Step(1);
        foreach (var key in held)
        {
            // A second is ample time for a held key to act. With W and S held, releasing W leaves
            // S alone, and even this must not count as a new step down.
            world.Step(1);
            Assert.Equal(upper.WorldObject, EventSystem.Current.Selected);
            world.Release(key);
        }
        world.Step();
        // Only a fresh press after all keys were released may move the selection.
        world.Press(Key.S);
        world.Step();
        Assert.Equal(lower.WorldObject, EventSystem.Current.Selected);
    }

    /// <summary>
    /// The text has three visible characters but many more UTF-16 units: 𠮷 takes two, and the
    /// family consists of several emoji with joiners. The dash may therefore land in just four
    /// places, whichever x is clicked.
    /// </summary>
    [Fact]
    public void AClickDoesNotSplitRareCharacters()
    {
        using var world = Small();
        var field = PutField(world, new(0, 0, 200, 30), out _);
        for (var x = 1; x < 100; x += 3)
        {
            field.Text = "𠮷👨‍👩‍👧𠮷";
            // Ends the input of the previous pass, so that the next tap begins anew and sets the
            // caret from its x.
            world.Tap(300, 200);
            world.Tap(x, 10);
            world.Type("-");
            world.Step();
            Assert.Contains(field.Text, new[] { "-𠮷👨‍👩‍👧𠮷", "𠮷-👨‍👩‍👧𠮷", "𠮷👨‍👩‍👧-𠮷", "𠮷👨‍👩‍👧𠮷-" });
        }
    }

    /// <summary>
    /// The accent is a separate code point after the e. Going right stops at the end of the word,
    /// behind the accent, and going left stops before 𠮷, so the dash lands on different sides of
    /// the space.
    /// </summary>
    [Theory]
    [InlineData(Key.Home, Key.Right, "cafe\u0301- 𠮷野")]
    [InlineData(Key.End, Key.Left, "cafe\u0301 -𠮷野")]
    public void MovingByWordsDoesNotSeparateCharactersFromTheirAccents(Key from, Key step, string expected)
    {
        using var world = Small();
        var field = PutField(world, new(0, 0, 200, 30), out _);
        field.Text = "cafe\u0301 𠮷野";
        field.Activate();
        // The field ignores keys in the frame of its activation, so that frame must pass before
        // Home or End is pressed.
        world.Step();
        world.Press(from);
        world.Step();
        world.Press(Key.LeftControl);
        world.Press(step);
        world.Step();
        world.Release(Key.LeftControl);
        world.Type("-");
        world.Step();
        Assert.Equal(expected, field.Text);
    }
}
