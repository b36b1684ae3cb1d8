namespace Halden;

/// <summary>The text control that is typed into.</summary>
internal sealed class TextEditor
{
    public ControlId Control { get; set; }

    public TextEditing Editing { get; } = new();

    /// <summary>Pixels by which a long line is moved to the left.</summary>
    public float Shift { get; set; }

    /// <summary>Rare characters come in two events, and go into the text as a whole or not at all.</summary>
    private char firstHalf;

    public void Begin(ControlId control, string text, int caret)
    {
        if (Control != control)
            Shift = 0;
        Control = control;
        Editing.Continue(text, Editing.HasLines);
        Editing.Select(caret, caret);
    }

    /// <summary>Answers the text after a key; keys that mean nothing here are left to others.</summary>
    /// <param name="shown">The text as it is laid out.</param>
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
