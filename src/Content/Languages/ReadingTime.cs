using System.Linq;

namespace Content;

/// <summary>
/// Decides how long a text that disappears by itself stays on the screen, so that even slow readers can finish it. All such texts ask
/// this class, in the data as well as in scripts.
/// </summary>
public static class ReadingTime
{
    /// <summary>How long players need to notice a new text, in seconds.</summary>
    private const float ToNotice = 1;

    /// <summary>The time for a Latin letter, digit or space, in seconds.</summary>
    private const float Letter = 1 / 12f;

    /// <summary>
    /// The time for a Chinese or Japanese character, in seconds. Subtitles in Japan allow the same time. It is also as much as for three
    /// Latin letters, and English needs about three letters for what the other two languages say with one character.
    /// </summary>
    private const float Character = 1 / 4f;

    /// <summary>Returns how long a text has to stay on the screen, in seconds.</summary>
    public static float Of(string text) => ToNotice + text.Sum(static sign => sign >= '\u2E80' ? Character : Letter);

    /// <summary>Returns how long a text has to stay on the screen in the language that takes longest, in seconds.</summary>
    /// <param name="texts">The text in each language.</param>
    public static float Of(string[] texts) => texts.Max(Of);
}
