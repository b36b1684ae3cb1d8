namespace Halden;

/// <summary>Edits the text of the control that the player types into.</summary>
internal sealed class TextEditor
{
    public ControlId Control { get; set; }

    public TextEditing Editing { get; } = new();

    /// <summary>How far a long line is shifted to the left, in pixels.</summary>
    public float Shift { get; set; }

    /// <summary>
    /// The first half of a surrogate pair, the two chars that form one character, such as an emoji. Kept until the second half arrives.
    /// </summary>
    private char firstHalf;

    public void Begin(ControlId control, string text, int caret)
    {
        if (Control != control)
            Shift = 0;
        Control = control;
        Editing.Continue(text, Editing.HasLines);
        Editing.Select(caret, caret);
    }

    /// <summary>
    /// Applies a key to the text or the caret, and returns the text. Keys that have no effect on either are left to other controls.
    /// </summary>
    /// <param name="shown">The text as it is laid out now. Needed to move the caret from line to line.</param>
    public string Take(string text, GuiEvent key, bool lines, int longest, TextBlock shown)
    {
        Editing.Continue(text, lines);
        if (key.Keystroke is { Characters: "" } keystroke && Editing.Press(keystroke, shown))
            key.Use();
        else if (char.IsHighSurrogate(key.Character))
        {
            firstHalf = key.Character;
            key.Use();
        }
        else if (key.Character != '\0')
            Editing.Type(char.IsLowSurrogate(key.Character) ? [firstHalf, key.Character] : [key.Character], longest);
        if (Editing.Text != text)
            key.Use();
        return Editing.Text;
    }
}
