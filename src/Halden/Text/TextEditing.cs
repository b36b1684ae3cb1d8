using System;
using System.Globalization;

namespace Halden;

/// <summary>
/// Text that is being edited: its caret, its selection, and what the keys do with them. Used by the
/// text fields of <see cref="Gui"/> and of canvases.
/// </summary>
internal sealed class TextEditing
{
    public TextEditing(string text = "", bool hasLines = false)
    {
        Continue(text, hasLines);
        Select(text.Length, text.Length);
    }

    public string Text { get; private set; } = "";

    /// <summary>Whether the text can have line feeds.</summary>
    public bool HasLines { get; private set; }

    /// <summary>Index of the character after the caret.</summary>
    public int Caret { get; private set; }

    /// <summary>Index at which the selection began. The selection reaches from here to the caret, in either direction.</summary>
    public int Anchor { get; private set; }

    public int SelectionStart => Math.Min(Caret, Anchor);
    public int SelectionEnd => Math.Max(Caret, Anchor);

    /// <summary>
    /// Takes over the current text of the text field, which other code may have changed. The caret and the selection stay in place where
    /// possible.
    /// </summary>
    public void Continue(string text, bool hasLines)
    {
        HasLines = hasLines;
        // If the text is unchanged, the caret has to stay where it is. Select would move it out of a character that is still
        // incomplete, since some characters are typed in several pieces.
        if (text == Text)
            return;
        Text = text;
        Select(Anchor, Caret);
    }

    public void Select(int from, int to)
    {
        Anchor = StartOf(from);
        Caret = StartOf(to);
    }

    /// <summary>
    /// Replaces the selection with typed characters. Leaves out control characters; line feeds are kept if <see cref="HasLines"/> is true.
    /// </summary>
    /// <param name="longest">Maximum number of characters in the whole text; −1 for no limit.</param>
    public void Type(ReadOnlySpan<char> typed, int longest = -1)
    {
        var room = longest < 0 ? int.MaxValue : longest - Text.Length + SelectionEnd - SelectionStart;
        var kept = "";
        for (var length = 0; typed.Length > 0; typed = typed[length..])
        {
            length = StringInfo.GetNextTextElementLength(typed);
            var character = "";
            foreach (var part in typed[..length])
                if (!char.IsControl(part) || part == '\n' && HasLines)
                    character += part;
            if (kept.Length + character.Length > room)
                break;
            kept += character;
        }
        if (kept != "")
            Replace(kept);
    }

    /// <summary>Handles a key that moves the caret, selects text or deletes it. Returns false for all other keys.</summary>
    /// <param name="shown">The current layout of the text, for moves from line to line.</param>
    public bool Press(Keystroke keystroke, TextBlock shown)
    {
        var (key, extend, byWords) = (keystroke.Key, keystroke.Extends, keystroke.ByWords);
        switch (key)
        {
            case Key.Backspace or Key.Delete when Caret != Anchor:
                Replace("");
                break;
            case Key.Backspace:
                Anchor = byWords ? Word(-1) : Step(-1);
                Replace("");
                break;
            case Key.Delete:
                Anchor = byWords ? Word(1) : Step(1);
                Replace("");
                break;
            case Key.Left:
                Move(Caret != Anchor && !extend ? SelectionStart : byWords ? Word(-1) : Step(-1), extend);
                break;
            case Key.Right:
                Move(Caret != Anchor && !extend ? SelectionEnd : byWords ? Word(1) : Step(1), extend);
                break;
            case Key.Up or Key.Down when HasLines:
                var at = shown.CaretAt(Caret);
                var line = shown.LineOf(Caret) + (key == Key.Up ? -1 : 1);
                Move(line < 0 ? 0 : line >= shown.Lines.Length ? Text.Length
                    : shown.CharacterAt(new(at.X, (line + 0.5f) * shown.LineHeight)), extend);
                break;
            case Key.Home:
                Move(byWords ? 0 : shown.Lines[shown.LineOf(Caret)].Start, extend);
                break;
            case Key.End:
                var last = shown.Lines[shown.LineOf(Caret)];
                Move(byWords ? Text.Length : shown.CharacterAt(new(float.MaxValue, (shown.LineOf(last.Start) + 0.5f) * shown.LineHeight)), extend);
                break;
            case Key.A when byWords:
                Select(0, Text.Length);
                break;
            default:
                return false;
        }
        return true;
    }

    private void Move(int to, bool extend)
    {
        Caret = StartOf(to);
        if (!extend)
            Anchor = Caret;
    }

    private void Replace(string with)
    {
        var start = SelectionStart;
        Text = string.Concat(Text.AsSpan(0, start), with, Text.AsSpan(SelectionEnd));
        Caret = Anchor = start + with.Length;
    }

    /// <summary>
    /// Returns the caret's position after a step of one character, which can consist of several
    /// code units. A negative direction leads back.
    /// </summary>
    private int Step(int direction) => Step(Caret, direction);

    private int Step(int from, int direction)
    {
        if (direction < 0)
            return StartOf(from - 1);
        return from == Text.Length ? from : from + StringInfo.GetNextTextElementLength(Text, from);
    }

    /// <summary>Returns the start of the character that contains <paramref name="place"/>.</summary>
    private int StartOf(int place)
    {
        if (place >= Text.Length)
            return Text.Length;
        var start = 0;
        while (start + StringInfo.GetNextTextElementLength(Text, start) is var next && next <= place)
            start = next;
        return start;
    }

    /// <summary>Returns where a move by one word ends: it skips the gap first, then the word.</summary>
    private int Word(int direction) => Skip(Skip(Caret, direction, isWord: false), direction, isWord: true);

    private int Skip(int from, int direction, bool isWord)
    {
        while (Step(from, direction) is var next && next != from && char.IsLetterOrDigit(Text, Math.Min(from, next)) == isWord)
            from = next;
        return from;
    }
}
