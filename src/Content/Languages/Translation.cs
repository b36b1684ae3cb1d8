using System;
using System.Collections.Generic;
using Halden;

namespace Content;

/// <summary>
/// A language besides the three in which the game is written. Its file among the screens' texts has a line for each English
/// text, as "Walk on. = Sigue."; English stands in for what is missing there.
/// </summary>
internal sealed class Translation
{
    private readonly Dictionary<string, string> texts;

    public Translation(string code)
    {
        (Code, texts) = (code, Read(code));
        // The screens look them up while one plays.
        foreach (var (key, english) in Read("en"))
            if (!texts.ContainsKey(key))
                Of(english);
    }

    public string Code { get; }

    /// <summary>What still speaks English, in the order in which it was asked for.</summary>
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
