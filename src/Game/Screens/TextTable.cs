using System;
using System.Collections.Generic;
using Content;
using Halden;

/// <summary>
/// The texts of the game's own screens, by key and language. Each language has a file with lines such as "btnStart = Begin".
/// </summary>
public sealed class TextTable : DataAsset
{
    /// <summary>
    /// Index of English, the language for players whose system uses none of the game's
    /// languages. English texts also replace missing ones.
    /// </summary>
    internal const int English = 1;

    private static readonly PerWorld<TextTable> single = new();

    /// <summary>One file for each language, in the order of the project's languages.</summary>
    public TextFile?[] files = [];

    /// <summary>The fonts for Japanese and Chinese characters, by language, since each language writes them in its own way.</summary>
    public Font?[] fonts = [];

    /// <summary>
    /// For each language, whether headings use the normal font instead of the brush
    /// font, which lacks many simplified Chinese characters.
    /// </summary>
    public bool[] isPrinted = [];

    /// <summary>For each language, whether it is written with kana. Input methods then delete whole kana instead of letters.</summary>
    public bool[] hasKana = [];

    private Dictionary<string, string>?[]? languages;
    private Dictionary<string, string>? current;

    /// <summary>Index of the selected language; −1 until one is selected or a text is needed.</summary>
    public int Language { get; private set; } = -1;

    /// <summary>Raised when a language has been selected.</summary>
    public event Action? Changed;

    public static TextTable Instance => single.Value ??= Assets.Resource<TextTable>("texts") ?? new TextTable();

    /// <summary>
    /// Returns the text of a key in the current language. If that text is missing, returns the English one.
    /// If there is none either, returns the key itself.
    /// </summary>
    public static string Get(string key) => Instance.Text(key);

    /// <summary>Returns the font for a text in the current language; null for the normal font.</summary>
    /// <param name="own">The font that the text has in most languages, such as the brush font of a
    /// heading; null for the normal font.</param>
    public Font? FontFor(Font? own) => Language >= 0 && Language < isPrinted.Length && isPrinted[Language] ? null : own;

    /// <summary>Selects a language by its index. Does nothing if there is no such language.</summary>
    public void Select(int language)
    {
        languages ??= Array.ConvertAll(files, static file => file.IsAlive() ? TextLines.Read(file) : null);
        if (language < 0 || language >= languages.Length)
            return;
        // If the language has no file, its texts come from the first language that has one.
        current = languages[language] ?? Array.Find(languages, texts => texts != null);
        Language = language;
        Lettering.EasternFont = language < fonts.Length ? fonts[language] : null;
        Input.WritesKana = language < hasKana.Length && hasKana[language];
        Changed.Tell();
    }

    public string Text(string key)
    {
        if (current == null)
            Select(GameData.getInstance().GetSystemLaguage());
        return Find(key) ?? (languages?.Length > English && languages[English]?.GetValueOrDefault(key) is { } english ? Find(english) ?? english : key);
    }

    /// <summary>Returns the text of a key in the current language; null if there is none or it is still empty.</summary>
    private string? Find(string key) => current?.GetValueOrDefault(key) is { Length: > 0 } text ? text : null;
}
