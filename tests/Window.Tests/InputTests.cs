using System.Linq;
using System.Numerics;
using Halden;
using Halden.Desktop;
using Raylib_cs;
using Xunit;

namespace Window.Tests;

/// <summary>Tests how the window handles input devices. None of them has to be connected.</summary>
public class InputTests
{
    private static int Bit(GamepadButton button) => 1 << (int)button;

    [Theory]
    [InlineData(GamepadButton.RightFaceDown, "Submit")]
    [InlineData(GamepadButton.RightFaceRight, "Cancel")]
    public void TheLowerGamepadButtonConfirmsAndTheRightOneGoesBack(GamepadButton button, string name)
    {
        using var world = World.Create();
        var input = new PadInput(world);
        input.Take([new(true)]);
        Assert.True(input.Take([new(true, Bit(button))]));
        world.Step(0.02f);
        Assert.True(Input.ButtonDown(name));
    }

    [Fact]
    public void AGamepadThatIsUsedAfterAFingerGetsItsOwnPrompts()
    {
        using var world = World.Create();
        var input = new PadInput(world);
        input.Take([new(true)]);
        world.UsesFinger = true;
        input.Take([new(true)]);
        Assert.True(Input.UsesFinger);
        input.Take([new(true, Bit(GamepadButton.RightFaceDown))]);
        Assert.False(Input.UsesFinger);
    }

    [Fact]
    public void AGamepadWorksBesideADeviceWhoseAxesRestAtTheirEnds()
    {
        using var world = World.Create();
        var input = new PadInput(world);
        var wheel = new PadState(true, Stick: new(1, -1));
        Assert.False(input.Take([wheel, new(true)]));
        world.Step(0.02f);
        Assert.Equal(0, Input.RawAxis("Horizontal"));

        Assert.True(input.Take([wheel, new(true, Stick: new(-0.9f, 0))]));
        world.Step(0.02f);
        Assert.Equal((-0.9f, 0), (Input.RawAxis("Horizontal"), Input.RawAxis("Vertical")));

        // The gamepad's cable is pulled out.
        input.Take([wheel, default]);
        world.Step(0.02f);
        Assert.Equal(0, Input.RawAxis("Horizontal"));
    }

    [Fact]
    public void RightStickAndShoulderButtonsLookAround()
    {
        using var world = World.Create();
        var input = new PadInput(world);
        input.Take([new(true)]);
        foreach (var (pad, look) in new[] { (new PadState(true, Look: new(0.5f, 0)), 0.5f), (new(true, Bit(GamepadButton.LeftTrigger1)), -1), (new(true), 0) })
        {
            input.Take([pad]);
            world.Step(0.02f);
            Assert.Equal(look, Input.RawAxis("Look X"));
        }
    }

    /// <summary>
    /// On a slow machine, all keys can be pressed and released within a single frame. The modifier
    /// may also have been pressed one frame earlier.
    /// </summary>
    [Theory]
    [InlineData("-", "", KeyboardKey.LeftShift, KeyboardKey.Home)]
    [InlineData("Aki -", "", KeyboardKey.LeftControl, KeyboardKey.Backspace)]
    [InlineData("x-", "x", KeyboardKey.LeftControl, KeyboardKey.A, KeyboardKey.X)]
    [InlineData("x-", "Mx", KeyboardKey.LeftShift, KeyboardKey.M, KeyboardKey.LeftControl, KeyboardKey.A, KeyboardKey.X)]
    [InlineData("Aki RoMu-s", "Mus", KeyboardKey.LeftShift, KeyboardKey.M, KeyboardKey.U, KeyboardKey.S, KeyboardKey.Left)]
    public void ShiftAndControlReleasedInASlowFrameStillApplyToItsKeys(string text, string characters, KeyboardKey modifier, params KeyboardKey[] keys)
    {
        foreach (var isHeldBefore in new[] { false, true })
        {
            using var world = World.Create();
            var field = world.Add("Field", world.Add("Canvas").Add<Canvas>().WorldObject).Add<CanvasInput>();
            field.Display = field.WorldObject.Add<CanvasText>();
            field.Text = "Aki Ro";
            field.Activate();
            var input = new KeyInput(world);
            if (isHeldBefore)
                input.Take([modifier], "", key => key == modifier);
            world.Step(0.3f);
            input.Take(isHeldBefore ? [.. keys] : [modifier, .. keys], characters, _ => false);
            world.Step(0.3f);
            world.Type("-");
            world.Step(0.3f);
            Assert.Equal(text, field.Text);
        }
    }

    /// <param name="frames">How far the pointer moves in each frame, in pixels. "*" means that the left button goes down, and "~" that the frame lasts a
    /// tenth of a second.</param>
    [Theory]
    [InlineData("0 300*", true)]
    [InlineData("0 300 0*", true)]              // the press is reported a frame later
    [InlineData("0 300* 0 0 20*", true)]        // a second tap beside the first one
    [InlineData("0 300* 0 12 0 0 9*", true)]    // the place of the release is reported late
    [InlineData("0 0*", false)]
    [InlineData("0 15 90 140 120*", false)]     // a quick flick with the mouse
    [InlineData("0 300* 12 5 9 7 300* 6 8 20*", true)]      // several late reports after each of two quick taps
    [InlineData("0 300* ~ 300 0* ~ 300 0* ~ 300 0*", true)]
    [InlineData("0 300* ~ 3 8 20 9 0*", false)]             // first a finger, and then the mouse
    [InlineData("0 300* ~ 9 0 0 0 8 0 0 0 7 0*", false)]    // a slow mouse, or a fast screen
    [InlineData("0 9 0 0 0 90 0 0 0 120*", false)]
    [InlineData("0 ~300*", false)]                          // the mouse moves and clicks while the game loads
    public void AFingerIsRecognisedByTheJumpOfThePointer(string frames, bool isFinger)
    {
        var watcher = new FingerWatcher();
        foreach (var frame in frames.Split(' '))
            watcher.Take(int.Parse("0" + frame.Trim('~', '*')), frame.EndsWith('*'), isHeld: false, frame.StartsWith('~') ? 0.1f : 1 / 60f);
        Assert.Equal(isFinger, watcher.IsFinger);
    }

    /// <summary>The field contains "Aki", and the input method an unfinished word, of which the game only knows the pressed keys.</summary>
    /// <param name="letters">How often each letter of the word was typed, because its key was held.</param>
    /// <param name="repeats">How often Backspace repeats until it is released.</param>
    [Theory]
    [InlineData(1, 1, "Aki")]     // the word still has a letter, which the next Backspace deletes
    [InlineData(1, 2, "Ak")]
    [InlineData(1, 4, "")]
    [InlineData(2, 4, "Aki")]
    public void AHeldBackspaceDeletesTheUnfinishedWordBeforeTheText(int letters, int repeats, string text)
    {
        using var world = World.Create();
        var field = world.Add("Field", world.Add("Canvas").Add<Canvas>().WorldObject).Add<CanvasInput>();
        field.Display = field.WorldObject.Add<CanvasText>();
        field.Text = "Aki";
        field.Activate();
        var input = new KeyInput(world);
        foreach (var key in new[] { KeyboardKey.M, KeyboardKey.U, KeyboardKey.S })
            Hold(key, letters - 1);
        Hold(KeyboardKey.Backspace, repeats);
        Hold(KeyboardKey.Backspace, 0);
        Assert.Equal(text, field.Text);

        void Hold(KeyboardKey key, int repeats)
        {
            input.Take([key], "", held => held == key);
            for (var i = 0; i < repeats; i++, world.Step(0.05f))
                input.Repeat(key, hasCharacters: false);
            input.Take([], "", static _ => false);
            world.Step(0.05f);
        }
    }

    /// <summary>Japanese input methods delete a whole kana with each press of Backspace, others a letter.</summary>
    /// <param name="typed">What the player types. A space asks for a suggestion instead of the kana.</param>
    /// <param name="presses">How many presses of Backspace the game has to leave to the input method.</param>
    [Theory]
    [InlineData("musashi", 3)]
    [InlineData("musashi", 7, false)]
    [InlineData("shashin", 4)]          // two of the kana are written for "sha"
    [InlineData("fujitsuja", 5)]
    [InlineData("kitte", 3)]
    [InlineData("konnichi", 4)]
    [InlineData("jun'ichi", 5)]
    [InlineData("kansh", 4)]            // the last letters still wait for a vowel
    [InlineData("musashi ", 4)]         // the first press brings the kana back
    [InlineData("musashi aki", 2)]      // typing on accepts the suggestion
    [InlineData("Musashi", 7)]          // a capital begins a word in Latin letters
    [InlineData("tedxa", 5)]            // a keyboard that types kana itself
    public void BackspaceDeletesTheWholeUnfinishedWordBeforeTheText(string typed, int presses, bool isJapanese = true)
    {
        using var world = World.Create();
        Input.WritesKana = isJapanese;
        var field = world.Add("Field", world.Add("Canvas").Add<Canvas>().WorldObject).Add<CanvasInput>();
        field.Display = field.WorldObject.Add<CanvasText>();
        field.Activate();
        world.Step(0.05f);
        var input = new KeyInput(world);
        for (var i = 0; i < typed.Length; i++)
            Press((KeyboardKey)char.ToUpperInvariant(typed[i]), char.IsUpper(typed[i]), characters: i > 0 && typed[i - 1] == ' ' ? "武蔵" : "");
        field.Text = "Aki";
        var taken = 0;
        for (; taken < 20 && field.Text == "Aki"; taken++)
            Press(KeyboardKey.Backspace);
        Assert.Equal(presses, taken - 1);

        void Press(KeyboardKey key, bool hasShift = false, string characters = "")
        {
            input.Take(hasShift ? [KeyboardKey.LeftShift, key] : [key], characters, _ => hasShift);
            world.Step(0.05f);
        }
    }

    /// <param name="typed">The pressed keys, with a space between two frames. Capitals are letters, "e" is Enter, "b" is Backspace, and "x" is
    /// Escape. A "*" means that the system delivers the written characters in this frame.</param>
    /// <param name="heard">Which of the pressed keys "e", "b" and "x" the game must receive.</param>
    [Theory]
    [InlineData("M U S A e * e", "e")]         // a word, the Enter that ends it, and the one that closes the field
    [InlineData("M* U* e", "e")]               // no input method
    [InlineData("M*e", "e")]                   // the same on a slow machine
    [InlineData("M * U * e", "e")]             // an input method that passes everything on
    [InlineData("M b b", "b")]                 // the first Backspace deletes the word's only letter
    [InlineData("M U x x x", "x")]             // the player can always leave
    [InlineData("M U x b", "b")]               // the word is cancelled, and a letter of the field deleted
    [InlineData("M U x e", "e")]
    [InlineData("M U e* e", "e")]
    public void EnterBelongsToTheInputMethodUntilItsWordHasArrived(string typed, string heard)
    {
        var composition = new InputMethodWatcher();
        var passed = "";
        foreach (var frame in typed.Split(' '))
        {
            foreach (var key in frame.Where(key => key != '*'))
                if (!composition.Takes(KeyOf(key), frame.Contains('*'), isShortcut: false, joins: false) && char.IsLower(key))
                    passed += key;
            if (frame.Contains('*'))
                composition.Deliver();
        }
        Assert.Equal(heard, passed);
    }

    private static KeyboardKey KeyOf(char key) => key switch
    {
        'e' => KeyboardKey.Enter,
        'b' => KeyboardKey.Backspace,
        'x' => KeyboardKey.Escape,
        _ => (KeyboardKey)key,
    };

    /// <summary>
    /// Before the window filled the screen, it was on the right-hand screen of two, which have different sizes. One
    /// of the screens may have been unplugged since then.
    /// </summary>
    [Theory]
    [InlineData(1280, 0, 1920, 1080, 1400, 700, 500, 300)]   // nothing has changed
    [InlineData(0, 0, 1920, 1080, 120, 700, 500, 300)]       // the left screen is unplugged
    [InlineData(0, 0, 1000, 500, 120, 170, 500, 300)]        // the right screen is unplugged, and the other one is smaller
    [InlineData(0, 0, 400, 300, 24, 18, 352, 264)]
    public void AWindowThatLeavesFullScreenIsPlacedOnAScreen(float left, float top, float width, float height, float x, float y, float wide, float high)
    {
        var (place, size) = FullScreenMode.FindPlace((new(120, 700), new(500, 300)), new(1920, 1080), (new(left, top), new(width, height)));
        Assert.Equal((new Vector2(x, y), new Vector2(wide, high)), (Vector2.Round(place), Vector2.Round(size)));
    }

    [Theory]
    [InlineData(1401, 140, false)]   // on the right screen, which is unplugged
    [InlineData(1280, 0, false)]
    [InlineData(100, -500, false)]
    [InlineData(1270, 100, false)]   // only a strip is visible
    [InlineData(-700, 600, true)]    // the player may have pushed it there
    public void AWindowIsLostUnlessTheMouseCanReachIt(float left, float top, bool isReachable) =>
        Assert.Equal(isReachable, FullScreenMode.IsReachable((new(left, top), new(800, 500)), (Vector2.Zero, new(1280, 720))));
}
