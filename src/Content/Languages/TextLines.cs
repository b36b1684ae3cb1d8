using System.Collections.Generic;
using Halden;

namespace Content;

/// <summary>A file of texts, one on each line, as "btnStart = Begin"; "\n" in it breaks the line.</summary>
internal static class TextLines
{
    public static Dictionary<string, string> Read(TextFile file)
    {
        var texts = new Dictionary<string, string>();
        foreach (var line in file.Text.Split('\n'))
        {
            var at = line.IndexOf('=');
            if (at >= 0 && !texts.TryAdd(Broken(line[..at]), Broken(line[(at + 1)..])))
                EngineLog.Error($"{file.Name} has two texts for \"{line[..at].Trim()}\"; the first one counts.");
        }
        return texts;
    }

    private static string Broken(string text) => text.Trim().Replace("\\n", "\n");
}
