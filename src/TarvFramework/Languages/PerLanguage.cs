using System;
using Halden;

namespace TarvFramework;

/// <summary>Creates the default values of fields that have an entry for each language of the project.</summary>
public static class PerLanguage
{
    /// <summary>Returns an array that contains the same text for each language.</summary>
    public static string[] Text(string text) => Make(text, static text => text);

    public static LanguageInfo[] Info(string name) => Make(name, static name => new LanguageInfo(name));

    public static LanguageContent[] Content(string name) => Make(name, static name => new LanguageContent(name));

    public static ChoiceLanguageContent[] Choice(string name) => Make(name, static name => new ChoiceLanguageContent(name));

    /// <summary>Reads the stored entries. A language for which nothing was stored keeps its default entry.</summary>
    internal static void Read(BaseData[] languages, DataObject?[] stored)
    {
        for (var i = 0; i < languages.Length && i < stored.Length; i++)
            if (stored[i] is { } data)
                languages[i].SetData(data);
    }

    // Settings can be loaded before the list of languages. Their arrays then get a single entry.
    private static T[] Make<T>(string text, Func<string, T> make)
    {
        var all = new T[TarvCore.Data?.Get<LanguagesSettings>()?.Count ?? 1];
        for (var i = 0; i < all.Length; i++)
            all[i] = make(text);
        return all;
    }
}

/// <summary>
/// Chooses the entry for the game's current language from an array, or the first entry if there is none for this language.
/// </summary>
public static class SpokenTexts
{
    /// <summary>Returns the text in the current language, or an empty one if there are no texts at all.</summary>
    public static string Spoken(this string[]? texts) => Choose(texts) ?? "";

    public static LanguageInfo? Spoken(this LanguageInfo[]? infos) => Choose(infos);

    public static LanguageContent? Spoken(this LanguageContent[]? contents) => Choose(contents);

    public static ChoiceLanguageContent? Spoken(this ChoiceLanguageContent[]? contents) => Choose(contents);

    public static IconInfo? Spoken(this IconInfo[]? icons) => Choose(icons);

    /// <summary>Returns the icon in the current language. If there is none, returns the icon in the first language.</summary>
    public static Texture? SpokenIcon(this LanguageInfo[]? infos) =>
        infos.Spoken()?.icon is var icon && icon.IsAlive() || infos is not [{ } first, ..] ? icon : first.icon;

    private static T? Choose<T>(T[]? all) where T : class =>
        all is not { Length: > 0 } ? null : Tarv.Game.Language is var language && language >= 0 && language < all.Length ? all[language] : all[0];
}
