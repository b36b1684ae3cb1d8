/*
 * Checks that keys pressed together in one frame keep their order and reach either a text field or
 * the game, but not both. Press sends keys and world.Type sends characters separately, so the
 * engine has to match them up again. The first test types into an immediate Gui field and a
 * CanvasInput at once and expects the same text from both. The second uses Listener to see which
 * keys are left for the game.
 */
using System.Collections.Generic;
using Xunit;
using static Support.OnCanvas;

namespace Halden.Tests;

/// <summary>
/// Tests text fields when several keys are pressed within one slow frame. In the test data, "&lt;" stands for
/// Backspace, "e" for Return, and "A" for Control with A.
/// </summary>
public class TypingTests
{
    private sealed class Screen : Script
    {
        public string Text = "";

        protected override void EveryGuiPass()
        {
            Gui.SetNextName("name");
            Text = Gui.TextField(new(0, 0, 200, 40), Text);
            // Return takes the focus away, so that it ends typing here as it does in the canvas
            // field.
            if (Gui.Event.Character == '\n')
                Gui.Focus("");
        }
    }

    private sealed class Listener : Script
    {
        public readonly List<string> Heard = [];

        protected override void EveryFrame()
        {
            // Within a frame, Q is reported before X. The expected "X Q" therefore proves that the
            // two keys arrived in separate frames, in the order they were pressed.
            foreach (var key in new[] { Key.Q, Key.Return, Key.X })
                if (Input.KeyDown(key))
                    Heard.Add($"{key}");
        }
    }

    [Theory]
    [InlineData("<o", "o", "Ako")]
    [InlineData("o<", "o", "Aki")]
    [InlineData("oe", "o", "Akio")]
    [InlineData("qqe", "qq", "Akiqq")]
    [InlineData("abc<<d", "abcd", "Akiad")]
    [InlineData("e", "ö", "Akiö")]   // a character whose key the game doesn't know
    [InlineData("Axy", "xy", "xy")]   // Control with A selects everything first
    public void KeysOfOneSlowFrameAreTypedInTheirOrder(string keys, string characters, string text)
    {
        using var world = Small();
        var screen = world.Add().Add<Screen>();
        var field = PutField(world);
        screen.Text = field.Text = "Aki";
        Gui.Focus("name");
        field.Activate();
        // Lets both fields take up their focus before the keys arrive.
        world.Step();
        // For "abc<<d", Aki grows to Akiabc, shrinks to Akia and ends as Akiad. Handling all
        // characters before the keys would remove the wrong letters.
        Press(world, keys);
        world.Type(characters);
        world.Step();
        Assert.Equal((text, text), (field.Text, screen.Text));
    }

    private static CanvasInput PutField(World world)
    {
        var field = PutControl<CanvasInput>(world.Add().Add<Canvas>().WorldObject, new(0, 0, 100, 30));
        field.Display = Put<CanvasText>(field.WorldObject, new(0, 0, 100, 30));
        return field;
    }

    private static void Press(World world, string keys)
    {
        foreach (var letter in keys)
        {
            // Letter keys have the code of their small letter, so a cast is enough.
            var key = letter switch { '<' => Key.Backspace, 'e' => Key.Return, _ => (Key)char.ToLowerInvariant(letter) };
            if (char.IsUpper(letter))
                world.Press(Key.LeftControl);
            world.Press(key);
            // Released without a step in between, so the press and the release of every key fall
            // into the same frame.
            world.Release(key);
            world.Release(Key.LeftControl);
        }
    }

    [Theory]
    [InlineData(false, "qq", "Q Q")]
    [InlineData(true, "qqe", "")]
    [InlineData(true, "qexq", "X Q")]
    [InlineData(true, "ee", "Return")]
    public void TheGameReceivesOnlyTheKeysThatAreNotTyped(bool isTyping, string keys, string heard)
    {
        using var world = Small();
        var field = PutField(world);
        var listener = world.Add().Add<Listener>();
        if (isTyping)
            field.Activate();
        world.Step();
        Press(world, keys);
        // KeyDown can tell of a key only once per frame, so the two presses of "qq" must be spread
        // over several frames. After Return has ended the typing, the remaining keys go to the
        // game, as the second "e" of "ee" does.
        for (var i = 0; i < 6; i++)
            world.Step();
        Assert.Equal(heard, string.Join(" ", listener.Heard));
    }
}
