/*
 * Checks the immediate-mode Gui: clicks, keys, focus, windows, drawing and text measurement. Most
 * tests hand a delegate to Show, which runs it as the EveryGuiPass of a Screen, and the delegate
 * passes results out through captured variables. The tests place simulated input in the world, let
 * Step carry it into a pass, and then read those variables, the Input state, the log or the
 * vertices and commands in world.Drawing.Gui. A press and its release go into separate steps,
 * since a control has to see both.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Xunit;

namespace Halden.Tests;

public class GuiTests
{
    private sealed class Screen : Script
    {
        /// <summary>
        /// Starts as an empty delegate, so a Screen can run before its pass is set.
        /// </summary>
        public Action Pass = () => { };

        protected override void EveryGuiPass() => Pass();
    }

    /// <summary>
    /// The caller owns the returned world and has to dispose of it.
    /// </summary>
    private static World Show(Action pass)
    {
        var world = World.Create();
        world.Add().Add<Screen>().Pass = pass;
        return world;
    }

    /// <summary>Clicks at a point, in pixels from the upper left corner of the window.</summary>
    private static void Click(World world, float x, float y)
    {
        // The Gui counts y from the top, but the world's pointer counts it from the bottom, so y
        // is turned over: 42 becomes Height - 42.
        world.Move(new(x, world.Height - y));
        world.PressMouse(0);
        world.Step(0.02f);
        world.ReleaseMouse(0);
        world.Step(0.02f);
    }

    [Fact]
    public void AButtonInAScaledGroupReportsAClickOnce()
    {
        var clicks = 0;
        using var world = Show(() =>
        {
            Gui.Matrix = Matrix4x4.CreateScale(0.5f);
            Gui.BeginGroup(new(50, 50, 200, 200));
            if (Gui.Button(new(10, 20, 100, 30), "Fight"))
                clicks++;
            Gui.EndGroup();
        });
        // The button starts at 50 + 10 and 50 + 20, and scaling by 0.5 puts it at 30 to 80 across
        // and 35 to 50 down. So 55, 42 hits it, and 25, 42 lies to its left.
        Click(world, 55, 42);
        Assert.Equal(1, clicks);
        Click(world, 25, 42);
        Assert.Equal(1, clicks);
    }

    private sealed class Misplaced : Script
    {
        protected override void EveryFrame() => Gui.Button(new(0, 0, 100, 30), "Fight");

        /// <summary>
        /// The call sits in a lambda that ForEach invokes, but the log has to name the method that
        /// contains it.
        /// </summary>
        protected override void LateInFrame() => new List<int> { 1 }.ForEach(number => Gui.Label(new(0, 0, Clock.Frame, 30), $"{number}"));

        protected override async void WhenStarted()
        {
            // What follows runs as a continuation, when the callback itself has already returned.
            // The log must still name WhenStarted and not the generated method.
            await Task.Yield();
            Gui.Label(new(0, 0, 100, 30), "Later");
        }
    }

    [Fact]
    public void AControlOutsideTheGuiPassIsLoggedWithItsCaller()
    {
        using var world = World.Create();
        world.Add().Add<Misplaced>();
        world.Pass(0.3f, frame: 0.1f);
        // Three frames lead to just three lines, one per caller, though two of the callbacks
        // repeat their mistake in every frame. The names are sorted because the order of logging
        // does not matter here.
        Assert.Equal(["Misplaced.EveryFrame", "Misplaced.LateInFrame", "Misplaced.WhenStarted"],
            EngineLog.Lines.Select(line => line.Text.Split(" uses the Gui outside EveryGuiPass")[0]).Order());
    }

    private sealed class Latecomer : Script
    {
        protected override void EveryFrame() => Gui.Label(new(0, 0, 100, 30), "Late");
    }

    [Fact]
    public void ALaterMistakeIsNamedEvenAfterManyOthers()
    {
        using var world = World.Create();
        world.Add().Add<Misplaced>();
        // Sixty frames of repeated mistakes come first. They must not use up a limit that would
        // hide the newcomer, whose own mistake is then logged once in 300 frames.
        world.Pass(6, frame: 0.1f);
        world.Add().Add<Latecomer>();
        world.Pass(30, frame: 0.1f);
        Assert.Single(EngineLog.Lines, static line => line.Text.StartsWith("Latecomer.EveryFrame"));
    }

    [Fact]
    public void AWindowTakesClicksBeforeTheControlsBeneathIt()
    {
        var heard = "";
        using var world = Show(() =>
        {
            if (Gui.Button(new(0, 0, 400, 400), "beneath"))
                heard += "beneath ";
            // The group is small and far away. A window opened inside it is neither moved nor
            // clipped by it, or the click at 120, 120 would miss the button.
            Gui.BeginGroup(new(300, 300, 10, 10));
            Gui.Window(1, new(100, 100, 100, 100), _ =>
            {
                if (Gui.Button(new(0, 0, 50, 50), "above"))
                    heard += "above ";
            }, "Window");
            Gui.EndGroup();
        });
        Click(world, 120, 120);
        // This point is in the window but beside its button. Nothing is heard, because the window
        // also keeps such clicks from the button beneath.
        Click(world, 180, 180);
        Click(world, 20, 20);
        Assert.Equal("above beneath ", heard);
    }

    [Fact]
    public void ATextFieldTakesTheKeysWhileItHasTheFocus()
    {
        var text = "ab";
        using var world = Show(() =>
        {
            Gui.SetNextName("name");
            text = Gui.TextField(new(0, 0, 200, 40), text, 5);
        });
        // Far to the right of the short text, so the caret goes behind the last letter.
        Click(world, 190, 20);
        // The state of a key and the typed characters arrive separately, so a test that imitates a
        // keyboard sends both.
        world.Press(Key.W);
        world.Type("w");
        world.Step(0.02f);
        Assert.Equal("abw", text);
        Assert.Equal("name", Gui.FocusedName);
        // W is down, but the field has the focus and hides it from the game.
        Assert.False(Input.KeyHeld(Key.W));
        world.Press(Key.Left);
        world.Step(0.02f);
        // The caret stands between b and w. Backspace leaves "aw", which has room for three of the
        // five letters, and they go in at the caret: a, xyz, w.
        world.Press(Key.Backspace);
        world.Type("xyzzy");
        world.Step(0.02f);
        Assert.Equal("axyzw", text);

        // The character 𠮷 has a length of 2 in a string. It is inserted only if there is room for both halves.
        text = "ab";
        world.Type("𠮷𠮷c");
        world.Step(0.02f);
        // The limit is 5 and "ab" leaves 3. The first 𠮷 takes 2, the second no longer fits and is
        // left out whole, and c takes the last place. The caret had stood at 4, beyond the new
        // text, and had to move back to its end.
        Assert.Equal("ab𠮷c", text);

        Click(world, 500, 500);
        // W was never released, so the game sees it as held again as soon as the field loses the
        // focus.
        Assert.True(Input.KeyHeld(Key.W));
        Click(world, 190, 20);
        Assert.False(Input.KeyHeld(Key.W));
        // With its script destroyed the field is no longer drawn, and the focus must not stay with
        // it and keep the keys from the game.
        EngineObject.Destroy(world.Find<Screen>());
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.True(Input.KeyHeld(Key.W));
    }

    [Fact]
    public void DepthOrdersWholeCallbacksAndEachStartsWithTheDefaults()
    {
        using var world = World.Create();
        var near = world.Add().Add<Screen>();
        near.Pass = () =>
        {
            Gui.Depth = -1000;
            Gui.Color = new(1, 0, 0);
            Gui.DrawTexture(new(0, 0, 10, 10), new Texture(1, 1));
        };
        var far = world.Add().Add<Screen>();
        far.Pass = () => Gui.DrawTexture(new(0, 0, 10, 10), new Texture(1, 1));
        world.Step(0.02f);
        // The far screen was added second but is drawn first, since the depth of -1000 puts the
        // whole callback of the other in front. It is white, so the red set by the other did not
        // carry over. Colors are stored with red in the lowest byte.
        Assert.Equal([0xFFFFFFFF, 0xFF0000FF], world.Drawing.Gui.Vertices.ToArray().Select(vertex => vertex.Color).Distinct());
    }

    [Theory]
    [InlineData(PictureFit.Stretch, 0, 200, 0, 1)]
    [InlineData(PictureFit.Crop, 0, 200, 0.25f, 0.75f)]
    [InlineData(PictureFit.Fit, 50, 150, 0, 1)]
    public void ASquareImageFillsAWideAreaInTheChosenWay(PictureFit fit, float left, float right, float top, float bottom)
    {
        using var world = Show(() => Gui.DrawTexture(new(0, 0, 200, 100), new Texture(8, 8), fit));
        world.Step(0.02f);
        var corners = world.Drawing.Gui.Vertices.ToArray();
        // The area is twice as wide as high. Crop enlarges the square to 200 by 200 and shows the
        // middle half of its height, 0.25 to 0.75. Fit shrinks it to 100 by 100 and centers it,
        // from 50 to 150.
        Assert.Equal((left, right, top, bottom),
            (corners.Min(at => at.Position.X), corners.Max(at => at.Position.X), corners.Min(at => at.Uv.Y), corners.Max(at => at.Uv.Y)));
    }

    [Fact]
    public void ASliderGoesWhereTheLeftButtonPressesIt()
    {
        var value = 0f;
        using var world = Show(() => value = Gui.HorizontalSlider(new(0, 0, 100, 20), value, 0, 1));
        // The right button on the slider and the left one below it change nothing. The left one at
        // 50 of 100 sets the middle of the range.
        foreach (var (button, y, expected) in new[] { (1, 10f, 0f), (0, 60, 0), (0, 10, 0.5f) })
        {
            world.Move(new(50, world.Height - y));
            world.PressMouse(button);
            world.Step(0.02f);
            world.ReleaseMouse(button);
            world.Step(0.02f);
            Assert.Equal(expected, value, 0.01f);
        }
    }

    [Fact]
    public void TheWheelScrollsAndAnErrorLeavesNoGroupOpen()
    {
        var scroll = Vector2.Zero;
        using var world = Show(() =>
        {
            scroll = Gui.BeginScrollView(new(0, 0, 100, 100), scroll, new(0, 0, 80, 1000));
            // Thrown after scroll is assigned, so the position survives, but the scroll view is
            // never closed by the delegate.
            throw new InvalidOperationException("broken");
        });
        world.Move(new(50, world.Height - 50));
        world.Scroll(-1);
        world.Step(0.02f);
        Assert.Equal(40, scroll.Y);
        world.Step(0.02f);
        // Every line comes from the exception itself. A scroll view left open would have brought a
        // further message in one of the two frames.
        Assert.All(EngineLog.Lines, line => Assert.Contains("broken", line.Text));
    }

    [Fact]
    public void TextCanBeTypedEvenIntoAFieldWithoutRoom()
    {
        var text = "a name";
        using var world = Show(() =>
        {
            Gui.SetNextName("name");
            // The width is negative, so the field has no visible area and cannot be clicked. Focus
            // by name is the way to reach it.
            text = Gui.TextField(new(100, 0, -50, 40), text);
            Gui.Focus("name");
        });
        world.Step(0.02f);
        world.Type("s");
        world.Step(0.02f);
        Assert.Equal("a names", text);
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void StylesMeasureInTheFontOfTheirSkinEvenOutsideAGuiPass()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ModelTests.Content });
        var font = Assets.Load<Font>("Fonts/Sumi.ttf");
        var skin = new GuiSkin { font = font };
        ((IStoreHook)skin).AfterRestore();
        // After the AfterRestore call even a copy of a style measures in the font of its skin.
        Assert.Equal(Lettering.Measure("Victory", new(font, 20)), new GuiStyle(skin.label).Measure("Victory"));
        // Guards the check above. If the loaded font measured like the one used for null, that
        // check would prove nothing.
        Assert.NotEqual(Lettering.Measure("Victory", new(null, 20)), skin.label.Measure("Victory"));
    }

    [Fact]
    public void TextsAreMeasuredInTheFontOfASkinThatIsMadeInCode()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ModelTests.Content });
        var font = Assets.Load<Font>("Fonts/Sumi.ttf");
        // AfterRestore is not called here: assigning the skin has to be enough to give its styles
        // the font.
        Gui.Skin = new GuiSkin { font = font };
        Assert.Equal(Lettering.Measure("Victory", new(font, 20)), new GuiStyle(Gui.Skin.label).Measure("Victory"));
    }

    [Fact]
    public void OnlyTextAreasTakeNewLinesAndMaskedFieldsReturnTheRealText()
    {
        var texts = new[] { "ab", "ab", "ab" };
        using var world = Show(() =>
        {
            texts[0] = Gui.TextArea(new(0, 0, 200, 80), texts[0]);
            texts[1] = Gui.TextField(new(0, 100, 200, 40), texts[1]);
            texts[2] = Gui.MaskedField(new(0, 200, 200, 40), texts[2]);
        });
        foreach (var y in new[] { 20, 120, 220 })
        {
            Click(world, 190, y);
            world.Press(Key.Return);
            world.Press(Key.C);
            world.Type("c");
            world.Step(0.02f);
            // Both keys are released and a frame passes, so that pressing them for the next field
            // counts as a new press.
            world.Release(Key.Return);
            world.Release(Key.C);
            world.Step(0.02f);
        }
        Assert.Equal(["ab\nc", "abc", "abc"], texts);
    }

    [Fact]
    public void AFieldAsHighAsItsTextDoesNotCutLettersOff()
    {
        var height = 0f;
        using var world = Show(() =>
        {
            height = Lettering.Measure("gypJ", new(null, 20)).Y;
            Gui.TextField(new(0, 100, 200, height), "gypJ", style: new(Gui.Skin.textField) { fontSize = 20 });
        });
        world.Step(0.02f);
        // Looks for the command that draws the letters: its clip is inset at the sides but must
        // cover the full height of the text, or the tails of g, y and p would be cut. The 0.01
        // allows for rounding.
        Assert.Contains(world.Drawing.Gui.Commands.ToArray(), command => command.Clip.X > 0 && command.Clip.Y <= 100 && command.Clip.YMax >= 100 + height - 0.01f && command.Clip.XMax <= 200);
    }

    [Fact]
    public void AGridReturnsWhichOfItsButtonsWasChosen()
    {
        var chosen = 0;
        using var world = Show(() => chosen = Gui.SelectionGrid(new(0, 0, 200, 100), chosen, ["a", "b", "c", "d"], 2));
        Click(world, 150, 75);
        // With two columns the cells are 100 by 50. The point 150, 75 is in row 1, column 1, so
        // the index is 1 * 2 + 1 = 3.
        Assert.Equal(3, chosen);
        Click(world, 50, 75);
        Assert.Equal(2, chosen);
    }

    /// <summary>
    /// Controls of other boxes may be drawn before this field in one frame and be missing in the next. The field must keep its focus.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFieldKeepsItsFocusWhileOthersComeAndGoAndItsBoxMoves(bool isNamed)
    {
        var text = "";
        var other = "";
        var way = 0;
        var hasOthers = false;
        using var world = Show(() =>
        {
            if (hasOthers)
            {
                other = Gui.TextField(new(600, 0, 100, 30), other);
                Gui.Button(new(0, 400, 100, 30), "Close");
            }
            Gui.BeginGroup(new(way, way, 300, 200));
            if (isNamed)
                Gui.SetNextName("name");
            text = Gui.TextField(new(10, 10, 200, 30), text);
            Gui.EndGroup();
        });
        Click(world, 50, 20);
        foreach (var letter in "abc")
        {
            world.Type(letter.ToString());
            world.Step(0.02f);
            // After each letter the box moves by 40 and the other controls appear or vanish, so
            // neither the position nor the count of controls drawn before can identify the field.
            way += 40;
            hasOthers = !hasOthers;
        }
        Assert.Equal(("abc", ""), (text, other));
    }

    [Fact]
    public void APressedButtonReportsItsClickEvenIfAnotherOneAppearsBeforeIt()
    {
        var (clicks, wrong, isBoxOpen) = (0, 0, false);
        using var world = Show(() =>
        {
            if (isBoxOpen && Gui.Button(new(300, 0, 100, 30), "New"))
                wrong++;
            if (Gui.Button(new(0, 0, 100, 30), "Fight"))
                clicks++;
        });
        world.Move(new(50, world.Height - 10));
        world.PressMouse(0);
        world.Step(0.02f);
        // The new button comes first in the pass while the old one is still pressed. If presses
        // were tied to the order of the controls, the release would count for the wrong one.
        isBoxOpen = true;
        world.Step(0.02f);
        world.ReleaseMouse(0);
        world.Step(0.02f);
        Assert.Equal((1, 0), (clicks, wrong));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheGameReceivesItsKeysAgainWhenTheFieldIsGoneOrLosesTheFocus(bool isGone)
    {
        var (text, isOpen) = ("", true);
        using var world = Show(() =>
        {
            Gui.Button(new(0, 100, 100, 30), "Beside");
            if (isOpen)
                text = Gui.TextField(new(0, 0, 200, 30), text);
        });
        Click(world, 50, 20);
        world.Press(Key.W);
        world.Step(0.02f);
        Assert.False(Input.KeyHeld(Key.W));
        if (isGone)
            isOpen = false;
        else
            Click(world, 50, 110);
        world.Step(0.02f);
        Assert.True(Input.KeyHeld(Key.W));
    }

    [Fact]
    public void TheSkinCanMeasureTextsOutsideAGuiPass()
    {
        using var world = Show(() => Gui.Skin = new GuiSkin());
        var before = Gui.Skin;
        world.Step(0.02f);
        // The pass sets a new skin each time, but the change ends with the pass, so the skin
        // outside is still the same object.
        Assert.Same(before, Gui.Skin);
        Assert.True(Gui.Skin.GetStyle("label").Measure("text").X > 10);
    }

    [Fact]
    public void AWindowWithANegativeNumberCoversTheControlsBeneathIt()
    {
        var (above, beneath) = (0, 0);
        using var world = Show(() =>
        {
            if (Gui.Button(new(0, 0, 400, 400), "beneath"))
                beneath++;
            // The number only identifies the window. A negative one must not make it lose clicks
            // to the button it covers.
            Gui.Window(-1, new(100, 100, 100, 100), _ => above += Gui.Button(new(0, 0, 50, 50), "above") ? 1 : 0, "Window");
        });
        Click(world, 120, 120);
        Assert.Equal((1, 0), (above, beneath));
    }

    [Fact]
    public void ACopiedStyleHasAllFieldsAndItsOwnStates()
    {
        var style = new GuiStyle();
        // Goes through the fields by reflection, so a field added later is tested too. The last
        // case works for enums only: a field of another new type makes the test fail until it gets
        // a case of its own.
        foreach (var field in typeof(GuiStyle).GetFields())
            field.SetValue(style, field.FieldType switch
            {
                var type when type == typeof(string) => "some",
                var type when type == typeof(bool) => true,
                var type when type == typeof(float) => 7f,
                var type when type == typeof(Edges) => new Edges(1, 2, 3, 4),
                var type when type == typeof(GuiStyleState) => new GuiStyleState { textColor = Color.White },
                var type when type == typeof(Font) => Font.BuiltIn,
                var type => Enum.ToObject(type, 2),
            });
        var copy = new GuiStyle(style);
        foreach (var field in typeof(GuiStyle).GetFields())
            if (field.GetValue(style) is GuiStyleState state)
            {
                // A shared state would let a change to the copy alter the source style too, so the
                // object must be new while its color is the same.
                Assert.NotSame(state, field.GetValue(copy));
                Assert.Equal(state.textColor, ((GuiStyleState)field.GetValue(copy)!).textColor);
            }
            else
                Assert.Equal(field.GetValue(style), field.GetValue(copy));
    }
}
