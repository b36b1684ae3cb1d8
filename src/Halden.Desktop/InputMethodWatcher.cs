using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// Detects typing with an input method, for example in Japanese. The Enter that accepts a word there mustn't close the text field.
/// </summary>
internal sealed class InputMethodWatcher
{
    /// <summary>The number of letters that the player has typed, but that the input method hasn't yet turned into characters.</summary>
    private int letters;

    /// <summary>
    /// Whether the input method may need another press of Escape. The last press may have closed only its list of suggested words.
    /// </summary>
    private bool mayNeedEscape;

    /// <summary>
    /// Returns whether the input method uses this key, so that the game has to ignore it. Call this once for each
    /// pressed key, in the order in which the keys were pressed, and for each repeat of a held letter or Backspace.
    /// </summary>
    /// <param name="hasCharacters">Whether the game has received typed characters in the same frame.</param>
    /// <param name="isShortcut">Whether Control or Alt is held, so that letter keys type nothing.</param>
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
    /// Returns whether the input method probably uses this press of Escape, so that the game has to ignore it. True at most twice in a row.
    /// </summary>
    private bool TakesEscape()
    {
        var isTaken = letters > 0 || mayNeedEscape;
        // After several letters, this Escape may only close a list of suggested words. The input method then uses the next one too.
        mayNeedEscape = letters > 1;
        letters = 0;
        return isTaken;
    }

    /// <summary>
    /// Forgets the letters that the input method holds. Called when it has delivered its characters, and
    /// while the player isn't typing into a text field.
    /// </summary>
    public void End()
    {
        letters = 0;
        mayNeedEscape = false;
    }
}
