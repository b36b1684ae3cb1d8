using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// Notices when an input method turns what the player types into words, for example in Japanese and Chinese. On X11 the input method's keys
/// arrive here too: the Enter that ends a word would otherwise also close the field.
/// </summary>
internal sealed class InputMethodWatcher
{
    /// <summary>The number of letters whose characters haven't arrived, because the input method still has them.</summary>
    private int letters;

    /// <summary>
    /// Whether the input method may need another Escape. Sometimes the first one only closes a list of
    /// words, and leaves letters in the input method.
    /// </summary>
    private bool mayNeedEscape;

    /// <summary>
    /// Returns whether the input method keeps this key for itself. Called for all pressed keys, in the order in which they were pressed.
    /// </summary>
    /// <param name="hasCharacters">Whether characters have arrived in the same frame.</param>
    /// <param name="isShortcut">Whether Control or Alt is held: such letters never have characters.</param>
    public bool Takes(KeyboardKey key, bool hasCharacters, bool isShortcut)
    {
        if (key is > KeyboardKey.Space and <= KeyboardKey.Grave && !hasCharacters && !isShortcut)
            letters++;
        if (key == KeyboardKey.Escape)
            return TakesEscape();
        if (letters == 0)
            return false;
        switch (key)
        {
            case KeyboardKey.Enter or KeyboardKey.KpEnter:
                End();
                return true;
            case KeyboardKey.Backspace:
                letters--;
                return true;
            case KeyboardKey.Up or KeyboardKey.Down or KeyboardKey.Left or KeyboardKey.Right:
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Returns whether the input method uses a press of Escape. It gets at most two presses in a row, so that the player can
    /// leave the field even if the count of letters is wrong.
    /// </summary>
    private bool TakesEscape()
    {
        var isTaken = letters > 0 || mayNeedEscape;
        // The first press may only close a list of suggested words, so the input method may need another one.
        mayNeedEscape = letters > 1;
        letters = 0;
        return isTaken;
    }

    /// <summary>Called when characters have arrived, and while nobody types into a field: the input method has no letters then.</summary>
    public void End()
    {
        letters = 0;
        mayNeedEscape = false;
    }
}
