using System;
using System.Collections.Generic;
using Content;
using Halden;

/// <summary>
/// The texts of the game's own screens, by key and language. There is one, "Resources/texts.asset". Its files have one
/// text on each line, as "btnStart = Begin"; a translated one may have it by the English text, as "Begin = Empezar".
/// </summary>
public sealed class TextTable : DataAsset
{
    /// <summary>The place of the language that stands in for others, and for whoever's system speaks none of them.</summary>
    internal const int English = 1;

    private static readonly PerWorld<TextTable> single = new();

    /// <summary>One for each language, in the project's order.</summary>
    public TextFile?[] files = [];

    /// <summary>The fonts for Japanese and Chinese letters, which each language writes in its own way.</summary>
    public Font?[] fonts = [];

    /// <summary>For each language: its headings are printed as all else. The brush knows no simplified letters, and half a heading would be brushed.</summary>
    public bool[] isPrinted = [];

    private Dictionary<string, string>?[]? languages;
    private Dictionary<string, string>? current;

    /// <summary>The selected language's place; -1 as long as no text was asked for.</summary>
    public int Language { get; private set; } = -1;

    /// <summary>Another language was selected.</summary>
    public event Action? Changed;

    public static TextTable Instance => single.Value ??= Assets.Resource<TextTable>("texts") ?? new TextTable();

    /// <summary>The text in the current language, or the key where there is none.</summary>
    public static string Get(string key) => Instance.Text(key);

    /// <summary>The font in which a text of the current language is written.</summary>
    /// <param name="own">As its place has it; none is the font for reading.</param>
    public Font? FontFor(Font? own) => Language >= 0 && Language < isPrinted.Length && isPrinted[Language] ? null : own;

    /// <summary>A language that isn't there changes nothing.</summary>
    public void Select(int language)
    {
        languages ??= Array.ConvertAll(files, static file => file.IsAlive() ? TextLines.Read(file) : null);
        if (language < 0 || language >= languages.Length)
            return;
        // A language without its file speaks as the first one that has one.
        (current, Language) = (languages[language] ?? Array.Find(languages, texts => texts != null), language);
        Lettering.EasternFont = language < fonts.Length ? fonts[language] : null;
        Changed.Tell();
    }

    public string Text(string key)
    {
        if (current == null)
            Select(GameData.getInstance().GetSystemLaguage());
        return Find(key) ?? (languages?.Length > English && languages[English]?.GetValueOrDefault(key) is { } english ? Find(english) ?? english : key);
    }

    /// <summary>A line that still waits for its text has none.</summary>
    private string? Find(string key) => current?.GetValueOrDefault(key) is { Length: > 0 } text ? text : null;
}
