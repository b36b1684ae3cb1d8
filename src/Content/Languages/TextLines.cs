using System.Collections.Generic;
using Halden;

namespace Content;

/// <summary>
/// Reads files with one text per line, such as "btnStart = Begin". "\n" stands for a line break. Lines without "=" are ignored.
/// The texts get printed signs, and so do the English ones that serve as keys of a translation.
/// </summary>
internal static class TextLines
{
    public static Dictionary<string, string> Read(TextFile file)
    {
        var texts = new Dictionary<string, string>();
        var number = 0;
        foreach (var line in file.Text.Split('\n'))
        {
            number++;
            var at = line.IndexOf('=');
            // In a line such as "= Begin", the text has no key. Such a text would appear wherever the game has an empty text.
            if (at >= 0 && line[..at].Trim() == "")
                EngineLog.Error($"{file.Name}, line {number}, has nothing before \"=\". Write the key of the text there, or delete the line.");
            else if (at >= 0 && !texts.TryAdd(Read(line[..at]), Read(line[(at + 1)..])))
                EngineLog.Error($"{file.Name} has two texts for \"{line[..at].Trim()}\". Only the first one is used, so delete the other.");
        }
        return texts;
    }

    private static string Read(string text) => PrintedSigns.In(text.Trim().Replace("\\n", "\n"));
}
