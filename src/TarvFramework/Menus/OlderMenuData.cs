using System;

namespace TarvFramework;

/// <summary>Reads what dialogues and menus of earlier versions held in other forms.</summary>
internal static class OlderMenuData
{
    /// <summary>Where a button stands, from one flag that adds it and one that puts it first.</summary>
    public static AddButtonType ReadPlace(this DataObject data, string add, string first, AddButtonType now) =>
        !data.Get(add, false) ? now : data.Get(first, false) ? AddButtonType.First : AddButtonType.Last;

    /// <summary>A button that was a bare array of its texts in each language.</summary>
    public static LanguageInfoButton? ReadButton(this DataObject data, string key, LanguageInfoButton? now)
    {
        if (data.GetFileArray(key) is not { } languages)
            return now;
        now ??= new();
        Read(languages, now.button);
        return now;
    }

    public static LanguageContentButton? ReadButton(this DataObject data, string key, LanguageContentButton? now)
    {
        if (data.GetFileArray(key) is not { } languages)
            return now;
        now ??= new();
        Read(languages, now.button);
        return now;
    }

    private static void Read(DataObject?[] languages, IBaseData[] texts)
    {
        for (var i = 0; i < Math.Min(languages.Length, texts.Length); i++)
            if (languages[i] is { } language)
                texts[i].SetData(language);
    }
}
