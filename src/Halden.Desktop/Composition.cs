using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// Notices when an input method makes words of what the player types, as for Japanese and Chinese. On X11 its keys arrive here too: the
/// Enter that ends a word would otherwise also close the field.
/// </summary>
internal sealed class Composition
{
    /// <summary>Letters whose characters haven't come: the input method has them.</summary>
    private int letters;

    /// <summary>Whether Escape may have closed only a list of words, so that the input method still has letters and needs another one.</summary>
    private bool mayNeedEscape;

    /// <summary>Returns whether the input method keeps this key for itself. Called for each pressed key, in their order.</summary>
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

    /// <summary>Takes two at most: the player must get out of the field even if we have lost count of the letters.</summary>
    private bool TakesEscape()
    {
        var isTaken = letters > 0 || mayNeedEscape;
        // The first Escape may only close a list of words.
        mayNeedEscape = letters > 1;
        letters = 0;
        return isTaken;
    }

    /// <summary>Called when characters have arrived or nobody types into a field: nothing is being composed.</summary>
    public void End()
    {
        letters = 0;
        mayNeedEscape = false;
    }
}
