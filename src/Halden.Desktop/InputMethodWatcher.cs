using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// Detects typing with an input method, for example in Japanese. The Enter that accepts a word there mustn't close the text field.
/// </summary>
internal sealed class InputMethodWatcher
{
    /// <summary>What the player has typed, but the input method hasn't yet turned into characters.</summary>
    private readonly UnfinishedWord word = new();

    /// <summary>
    /// Whether the input method may need another press of Escape. The last press may have closed only its list of suggested words.
    /// </summary>
    private bool mayNeedEscape;

    /// <summary>Whether the player has asked for a suggestion instead of the typed kana. The next Backspace only brings the kana back.</summary>
    private bool isSuggested;

    /// <summary>
    /// Whether the player has accepted a suggestion by typing on. The characters that arrive next are those of the
    /// suggestion, and the word is already the next one.
    /// </summary>
    private bool isNextBegun;

    /// <summary>
    /// Returns whether the input method uses this key, so that the game has to ignore it. Call this once for each
    /// pressed key, in the order in which the keys were pressed, and for each repeat of a held letter or Backspace.
    /// </summary>
    /// <param name="hasCharacters">Whether the game has received typed characters in the same frame.</param>
    /// <param name="isShortcut">Whether Control or Alt is held, so that letter keys type nothing.</param>
    /// <param name="joins">Whether the input method joins this letter with others into kana, as in Japanese.</param>
    public bool Takes(KeyboardKey key, bool hasCharacters, bool isShortcut, bool joins)
    {
        if (key is > KeyboardKey.Space and <= KeyboardKey.Grave && !isShortcut)
            Add(key, hasCharacters, joins);
        if (key == KeyboardKey.Escape)
            return TakesEscape();
        if (word.Length == 0)
            return false;
        switch (key)
        {
            case KeyboardKey.Enter or KeyboardKey.KpEnter:
                End();
                return true;
            case KeyboardKey.Space:
                isSuggested = joins;
                return false;
            case KeyboardKey.Backspace:
                if (!isSuggested)
                    word.Delete();
                isSuggested = false;
                return true;
            case KeyboardKey.Up or KeyboardKey.Down or KeyboardKey.Left or KeyboardKey.Right:
                return true;
            default:
                return false;
        }
    }

    private void Add(KeyboardKey key, bool hasCharacters, bool joins)
    {
        // Digits may choose another suggestion.
        if (isSuggested && key is < KeyboardKey.Zero or > KeyboardKey.Nine)
        {
            End();
            isNextBegun = true;
        }
        if (isNextBegun || !hasCharacters)
            word.Add(key, joins);
    }

    /// <summary>
    /// Returns whether the input method probably uses this press of Escape, so that the game has to ignore it. True at most twice in a row.
    /// </summary>
    private bool TakesEscape()
    {
        var isTaken = word.Length > 0 || mayNeedEscape;
        // After several letters, this Escape may only close a list of suggested words. The input method then uses the next one too.
        var mayStayOpen = word.HasSeveralKeys;
        End();
        mayNeedEscape = mayStayOpen;
        return isTaken;
    }

    /// <summary>Called when the input method has delivered characters.</summary>
    public void Deliver()
    {
        if (!isNextBegun)
            End();
        isNextBegun = false;
    }

    /// <summary>Forgets the word that the input method holds. Called while the player isn't typing into a text field.</summary>
    public void End()
    {
        word.Clear();
        mayNeedEscape = false;
        isSuggested = false;
        isNextBegun = false;
    }
}
