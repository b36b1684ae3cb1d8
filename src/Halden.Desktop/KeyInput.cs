using System;
using System.Collections.Generic;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Passes the keys that the player presses, and the characters that they type, on to the world.</summary>
internal sealed class KeyInput(World world)
{
    private readonly HashSet<KeyboardKey> held = [];
    private readonly List<KeyboardKey> released = [];
    private readonly List<KeyboardKey> pressed = [];
    private readonly List<KeyboardKey> repeated = [];
    private readonly InputMethodWatcher inputMethod = new();

    /// <summary>
    /// Passes all new key presses and characters on to the world. Returns whether the player has pressed F11
    /// or Alt+Enter, to switch full screen on or off.
    /// </summary>
    public bool Read()
    {
        var characters = ReadCharacters();
        foreach (var key in held)
            if (IsRepeated(key))
                repeated.Add(key);
        // If the input method has used a press of Backspace, the key doesn't count as held. Its repeats matter all the same.
        if (!held.Contains(KeyboardKey.Backspace) && IsRepeated(KeyboardKey.Backspace))
            repeated.Add(KeyboardKey.Backspace);
        foreach (var key in repeated)
            Repeat(key, characters != "");
        repeated.Clear();
        // The queue also contains keys that were pressed and released between two frames.
        for (var key = (KeyboardKey)Raylib.GetKeyPressed(); key != KeyboardKey.Null; key = (KeyboardKey)Raylib.GetKeyPressed())
            pressed.Add(key);
        var isFullScreenAsked = Take(pressed, characters, static key => Raylib.IsKeyDown(key));
        pressed.Clear();
        return isFullScreenAsked;
    }

    /// <summary>
    /// Returns whether a held key has typed again. After its release, a key can still be reported as repeated, for example because the
    /// window has lost the focus.
    /// </summary>
    private static bool IsRepeated(KeyboardKey key) => Raylib.IsKeyDown(key) && Raylib.IsKeyPressedRepeat(key);

    private static string ReadCharacters()
    {
        var characters = "";
        for (var character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed())
            characters += char.ConvertFromUtf32(character);
        return characters;
    }

    /// <summary>
    /// Passes a key that repeats on to the world, unless the input method uses it: a held Backspace deletes one letter of
    /// its unfinished word after the other, and only then characters of the text field.
    /// </summary>
    /// <param name="hasCharacters">Whether the game has received typed characters in the same frame.</param>
    internal void Repeat(KeyboardKey key, bool hasCharacters)
    {
        if (world.IsTypedInto && (IsLetter(key) || key == KeyboardKey.Backspace) && IsTaken(key, hasCharacters))
            return;
        held.Add(key);
        world.Press(Translate(key));
    }

    /// <summary>
    /// Passes new keys and characters on to the world. Returns whether the player has pressed F11 or
    /// Alt+Enter, to switch full screen on or off.
    /// </summary>
    /// <param name="pressed">The pressed keys, in the order in which they were pressed.</param>
    /// <param name="characters">The characters that were typed.</param>
    /// <param name="isDown">Returns whether a key is down now.</param>
    internal bool Take(List<KeyboardKey> pressed, string characters, Predicate<KeyboardKey> isDown)
    {
        Release(isDown, modifiers: false);
        if (!world.IsTypedInto)
            inputMethod.End();
        var isFullScreenAsked = false;
        // The number of pressed letter keys that typed no character, because Control or Alt was held:
        // all letter keys minus the typed characters.
        var shortcuts = -characters.Length;
        foreach (var key in pressed)
            shortcuts += IsLetter(key) ? 1 : 0;
        foreach (var key in pressed)
        {
            // If a modifier, such as Control, was released in this frame, it is unknown whether the other keys were pressed before or after
            // that. So the modifier counts as held until the first key that types a character.
            if (IsLetter(key) && !((HasControl || HasAlt) && shortcuts-- > 0))
                Release(isDown, modifiers: true);
            if (key == KeyboardKey.F11 || key == KeyboardKey.Enter && HasAlt)
                isFullScreenAsked = !isFullScreenAsked;
            else if (!IsTaken(key, characters != ""))
                Press(key, isDown);
        }
        Release(isDown, modifiers: true);
        if (characters == "")
            return isFullScreenAsked;
        inputMethod.Deliver();
        world.Type(characters);
        return isFullScreenAsked;
    }

    /// <summary>
    /// Returns whether the input method uses this key. A Japanese one joins small letters into kana, but keeps a word with capitals as it is.
    /// </summary>
    private bool IsTaken(KeyboardKey key, bool hasCharacters) =>
        inputMethod.Takes(key, hasCharacters, HasControl || HasAlt, joins: world.WritesKana && !(HasShift && key is >= KeyboardKey.A and <= KeyboardKey.Z));

    private bool HasShift => held.Contains(KeyboardKey.LeftShift) || held.Contains(KeyboardKey.RightShift);

    private bool HasControl => held.Contains(KeyboardKey.LeftControl) || held.Contains(KeyboardKey.RightControl);

    private bool HasAlt => held.Contains(KeyboardKey.LeftAlt) || held.Contains(KeyboardKey.RightAlt);

    private static bool IsLetter(KeyboardKey key) => key is >= KeyboardKey.Space and <= KeyboardKey.Grave;

    private static bool IsModifier(KeyboardKey key) => key is >= KeyboardKey.LeftShift and <= KeyboardKey.RightSuper;

    private void Press(KeyboardKey key, Predicate<KeyboardKey> isDown)
    {
        if (Translate(key) == Key.None)
            return;
        world.Pad = null;
        world.UsesFinger = false;
        // If the key is still marked as held, it was released and pressed again since the last frame.
        if (!held.Add(key))
            world.Release(Translate(key));
        world.Press(Translate(key));
        if (!IsModifier(key) && !isDown(key))
            Release(key);
    }

    /// <summary>Releases the keys that are no longer down.</summary>
    /// <param name="modifiers">True to release modifiers, such as Shift, Control and Alt; false to release all other keys.</param>
    private void Release(Predicate<KeyboardKey> isDown, bool modifiers)
    {
        foreach (var key in held)
            if (IsModifier(key) == modifiers && !isDown(key))
                released.Add(key);
        foreach (var key in released)
            Release(key);
        released.Clear();
    }

    private void Release(KeyboardKey key)
    {
        held.Remove(key);
        world.Release(Translate(key));
    }

    private static Key Translate(KeyboardKey key) => key switch
    {
        >= KeyboardKey.A and <= KeyboardKey.Z => Key.A + (key - KeyboardKey.A),
        >= KeyboardKey.F1 and <= KeyboardKey.F12 => Key.F1 + (key - KeyboardKey.F1),
        >= KeyboardKey.Space and <= KeyboardKey.Grave => (Key)key,
        KeyboardKey.Enter or KeyboardKey.KpEnter => Key.Return,
        KeyboardKey.Escape => Key.Escape,
        KeyboardKey.Backspace => Key.Backspace,
        KeyboardKey.Tab => Key.Tab,
        KeyboardKey.Delete => Key.Delete,
        KeyboardKey.Insert => Key.Insert,
        KeyboardKey.Up => Key.Up,
        KeyboardKey.Down => Key.Down,
        KeyboardKey.Left => Key.Left,
        KeyboardKey.Right => Key.Right,
        KeyboardKey.Home => Key.Home,
        KeyboardKey.End => Key.End,
        KeyboardKey.PageUp => Key.PageUp,
        KeyboardKey.PageDown => Key.PageDown,
        KeyboardKey.LeftShift => Key.LeftShift,
        KeyboardKey.RightShift => Key.RightShift,
        KeyboardKey.LeftControl => Key.LeftControl,
        KeyboardKey.RightControl => Key.RightControl,
        KeyboardKey.LeftAlt => Key.LeftAlt,
        KeyboardKey.RightAlt => Key.RightAlt,
        _ => Key.None,
    };
}
