using System;

namespace Halden;

/// <summary>Caret and selection of the text control that is typed into.</summary>
internal sealed class TextEditor
{
    public long Control { get; set; }
    public int Caret { get; set; }

    /// <summary>The other end of the selection; equal to the caret when nothing is selected.</summary>
    public int Anchor { get; private set; }

    /// <summary>Pixels by which a long line is moved to the left.</summary>
    public float Shift { get; set; }

    public void Begin(long control, int caret) => (Control, Caret, Anchor, Shift) = (control, caret, caret, Control == control ? Shift : 0);

    /// <summary>Answers the text after a key; keys that mean nothing here are left to others.</summary>
    public string Take(string text, GuiEvent key, bool lines, int longest)
    {
        Caret = Math.Clamp(Caret, 0, text.Length);
        Anchor = Math.Clamp(Anchor, 0, text.Length);
        var (first, last) = (Math.Min(Caret, Anchor), Math.Max(Caret, Anchor));
        var selecting = World.Current.Input.IsHeldRaw(Key.LeftShift) || World.Current.Input.IsHeldRaw(Key.RightShift);
        switch (key.Key)
        {
            case Key.Left: Go(first < last && !selecting ? first : Step(text, Caret, -1), selecting); break;
            case Key.Right: Go(first < last && !selecting ? last : Step(text, Caret, 1), selecting); break;
            case Key.Home: Go(text.LastIndexOf('\n', Math.Max(0, Caret - 1)) + 1, selecting); break;
            case Key.End: Go(text.IndexOf('\n', Caret) is >= 0 and var end ? end : text.Length, selecting); break;
            case Key.Backspace: return Replace(text, first < last ? first : Step(text, first, -1), last, "", key);
            case Key.Delete: return Replace(text, first, first < last ? last : Step(text, last, 1), "", key);
            default:
                if (key.Character == '\0' || key.Character == '\n' && !lines || char.IsControl(key.Character) && key.Character != '\n')
                    return text;
                if (longest >= 0 && text.Length - (last - first) >= longest)
                    return text;
                return Replace(text, first, last, key.Character.ToString(), key);
        }
        key.Use();
        return text;
    }

    private void Go(int to, bool selecting)
    {
        Caret = to;
        if (!selecting)
            Anchor = to;
    }

    private string Replace(string text, int from, int to, string with, GuiEvent key)
    {
        key.Use();
        Caret = Anchor = from + with.Length;
        return string.Concat(text.AsSpan(0, from), with, text.AsSpan(to));
    }

    /// <summary>One character on, however many parts it is stored in.</summary>
    private static int Step(string text, int from, int by)
    {
        var to = Math.Clamp(from + by, 0, text.Length);
        return to > 0 && to < text.Length && char.IsLowSurrogate(text[to]) ? to + by : to;
    }
}
