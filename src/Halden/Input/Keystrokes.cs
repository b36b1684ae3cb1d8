using System.Collections.Generic;

namespace Halden;

/// <summary>What a text field receives from the keyboard: the press of a key, or characters whose key is unknown.</summary>
internal sealed class Keystroke
{
    public Key Key { get; init; }

    /// <summary>The characters that the key has typed; empty for keys such as Backspace.</summary>
    public string Characters { get; set; } = "";

    /// <summary>Whether Shift was held. Keys that move the caret then extend the selection.</summary>
    public bool Extends { get; init; }

    /// <summary>Whether Control was held. The caret then moves by whole words.</summary>
    public bool ByWords { get; init; }

    /// <summary>Whether the key types a character that the window hasn't reported yet.</summary>
    public bool AwaitsCharacter { get; set; }

    /// <summary>Whether a text field has taken the keystroke, so that it does nothing else in the game.</summary>
    public bool IsTaken { get; set; }
}

/// <summary>Collects what the player types, for text fields. They receive all keystrokes of a frame at once and in order.</summary>
internal sealed class Keystrokes
{
    private readonly HashSet<Key> held = [];
    private List<Keystroke> current = [];
    private List<Keystroke> next = [];
    private string nextCharacters = "";

    /// <summary>The keystrokes of this frame.</summary>
    public IReadOnlyList<Keystroke> Current => current;

    /// <summary>All characters that the player has typed since the last frame.</summary>
    public string Characters { get; private set; } = "";

    public void BeginFrame()
    {
        (current, next) = (next, current);
        next.Clear();
        Characters = nextCharacters;
        nextCharacters = "";
    }

    /// <summary>Adds a keystroke for a key that has gone down, or that repeats while it is held.</summary>
    public Keystroke Press(Key key)
    {
        held.Add(key);
        var hasControl = IsHeld(Key.LeftControl, Key.RightControl);
        var keystroke = new Keystroke
        {
            Key = key,
            Extends = IsHeld(Key.LeftShift, Key.RightShift),
            ByWords = hasControl,
            // With Control, a key is a shortcut and types nothing. With Control and Alt it does type, since that means AltGr.
            AwaitsCharacter = (int)key is >= 32 and < 127 && (!hasControl || IsHeld(Key.LeftAlt, Key.RightAlt)),
        };
        next.Add(keystroke);
        return keystroke;
    }

    public void Release(Key key) => held.Remove(key);

    public void ReleaseAll() => held.Clear();

    /// <summary>
    /// Assigns characters to the keys that have typed them. The window reports keys and characters separately, but both in the same order.
    /// </summary>
    public void Type(string characters)
    {
        nextCharacters += characters;
        foreach (var keystroke in next)
        {
            if (!keystroke.AwaitsCharacter || characters == "")
                continue;
            var length = char.IsSurrogatePair(characters, 0) ? 2 : 1;
            keystroke.Characters = characters[..length];
            keystroke.AwaitsCharacter = false;
            characters = characters[length..];
        }
        if (characters == "")
            return;
        // Puts the remaining characters before Return or Escape. These keys close the text field, so later characters would be lost.
        var end = next.FindIndex(keystroke => keystroke.Key is Key.Return or Key.Escape);
        next.Insert(end < 0 ? next.Count : end, new Keystroke { Characters = characters });
    }

    private bool IsHeld(Key left, Key right) => held.Contains(left) || held.Contains(right);
}
