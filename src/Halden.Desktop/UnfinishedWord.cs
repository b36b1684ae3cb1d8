using System;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// Counts how many presses of Backspace delete the word that an input method holds. The game only knows which keys
/// the player has pressed for this word.
/// </summary>
internal sealed class UnfinishedWord
{
    /// <summary>Pairs of consonants that share a vowel. Any consonant followed by "y" is such a pair too.</summary>
    private const string Pairs = "sh ch ts th dh";

    /// <summary>Syllables that are a single kana, although others with the same consonants are two. For example, "shi" is one, and "sha" is two.</summary>
    private const string Single = "shi chi tsu fu ji vu wa wo ya yu yo";

    /// <summary>The consonants at the end of the word that wait for a vowel, such as "sh".</summary>
    private string consonants = "";

    /// <summary>The number of keys that share a kana with another key, and therefore don't count in <see cref="Length"/>.</summary>
    private int joined;

    /// <summary>Whether the keys don't spell kana. Every key then counts until the word ends.</summary>
    private bool isPlain;

    /// <summary>
    /// The number of presses of Backspace that delete the word. If in doubt, it is too high, since one press more
    /// would delete earlier text.
    /// </summary>
    public int Length { get; private set; }

    /// <summary>Whether more than one key was pressed for the word.</summary>
    public bool HasSeveralKeys => Length + joined > 1;

    /// <summary>Adds a key that types a letter, digit or other sign.</summary>
    /// <param name="joins">Whether the input method joins letters into kana.</param>
    public void Add(KeyboardKey key, bool joins)
    {
        var letter = char.ToLowerInvariant((char)key);
        Length++;
        if (!joins)
            SpellOut();
        if (isPlain)
            return;
        if ("aeiou".Contains(letter))
            AddVowel(letter);
        else if (letter is >= 'a' and <= 'z' || letter == '\'' && consonants == "n")
            AddConsonant(letter);
        else
            consonants = "";
    }

    private void AddVowel(char vowel)
    {
        var isSingle = consonants.Length == 1 && !"cfjqvwy".Contains(consonants[0]) || Single.Contains(consonants + vowel);
        Join(isSingle ? consonants.Length : Math.Max(0, consonants.Length - 1));
        consonants = "";
    }

    private void AddConsonant(char letter)
    {
        var last = consonants == "" ? ' ' : consonants[^1];
        var isPair = consonants.Length == 1 && (letter == 'y' || Pairs.Contains($"{last}{letter}"));
        if (isPair)
            consonants += letter;
        else if (last == 'n' && letter is 'n' or '\'')
        {
            // A second "n" or an apostrophe only completes the kana of the first one.
            Join(1);
            consonants = "";
        }
        else if (last == ' ' || last == 'n' || last == letter || last == 't' && letter == 'c')
            consonants = $"{letter}";
        else
            // No kana is spelled like this. Perhaps the keyboard types kana itself.
            SpellOut();
    }

    private void Join(int keys)
    {
        joined += keys;
        Length -= keys;
    }

    private void SpellOut()
    {
        Join(-joined);
        isPlain = true;
    }

    /// <summary>Removes what one press of Backspace deletes.</summary>
    public void Delete()
    {
        Length--;
        consonants = consonants == "" ? "" : consonants[..^1];
        if (Length == 0)
            Clear();
    }

    public void Clear()
    {
        Length = 0;
        joined = 0;
        consonants = "";
        isPlain = false;
    }
}
