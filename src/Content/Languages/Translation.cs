using System;
using System.Collections.Generic;
using Halden;

namespace Content;

/// <summary>
/// An additional language from a file such as "Resources/texts/es.txt", with lines such as "Walk on. = Sigue.". Missing texts stay English.
/// </summary>
internal sealed class Translation
{
    private readonly Dictionary<string, string> texts;

    public Translation(string code)
    {
        (Code, texts) = (code, Read(code));
        // Looks up all texts of "en.txt" now, to add those without a translation to Missing. The game's own screens look them up
        // only while the game runs, which is too late for this list.
        foreach (var (key, english) in Read("en"))
            if (!texts.ContainsKey(key))
                Of(english);
    }

    public string Code { get; }

    /// <summary>All English texts without a translation, in the order in which they were needed.</summary>
    public List<string> Missing { get; } = [];

    public string Of(string english)
    {
        if (texts.TryGetValue(english, out var own) && own != "")
            return own;
        if (english.AsSpan().ContainsAnyInRange('A', 'z') && !Missing.Contains(english))
            Missing.Add(english);
        return english;
    }

    private static Dictionary<string, string> Read(string code) => Assets.Load<TextFile>($"Resources/texts/{code}.txt") is { } file ? TextLines.Read(file) : [];
}
