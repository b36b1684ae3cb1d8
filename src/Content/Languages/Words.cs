using System;
using System.Linq;
using Halden;
using TarvFramework;

namespace Content;

/// <summary>
/// Creates the game's texts in all languages. The order is that of the project's languages:
/// Japanese, English, Chinese, and then all others.
/// </summary>
internal static class Words
{
    /// <summary>
    /// Returns text in all languages, including those whose texts are in files. Every text that
    /// contains words has to be created by this method. The English text gets printed quotation marks, apostrophes and dots.
    /// </summary>
    public static string[] Each(string japanese, string english, string chinese)
    {
        var printed = PrintedSigns.In(english);
        return [japanese, printed, chinese, .. Languages.Others.Select(language => language.Of(printed))];
    }

    /// <summary>Returns a text code that the game replaces with the name of a key or gamepad button.</summary>
    /// <param name="variable">The variable with the key's name, from <see cref="GameVariables"/>.</param>
    public static string Key(string variable) => $"{TextCode.VariableString}{variable}#";

    /// <param name="languages">The name and description in Japanese, English and Chinese, in this order.</param>
    public static LanguageInfo[] Named(params (string Name, string Description)[] languages)
    {
        var infos = Array.ConvertAll(Each(languages[0].Name, languages[1].Name, languages[2].Name), static name => new LanguageInfo(name));
        Describe(infos, Each(languages[0].Description, languages[1].Description, languages[2].Description));
        return infos;
    }

    public static void Describe(LanguageInfo[] infos, string[] descriptions)
    {
        for (var i = 0; i < infos.Length; i++)
            infos[i].description = descriptions[i];
    }

    /// <param name="picture">The name of a file in the content's "Pictures" folder, without its extension.</param>
    public static LanguageInfo[] Pictured(string picture, params (string Name, string Description)[] languages)
    {
        var infos = Named(languages);
        foreach (var info in infos)
            info.icon = Assets.Load<Texture>($"Pictures/{picture}.png");
        return infos;
    }

    /// <summary>Returns a portrait with the same picture as the icon, for places that show it large.</summary>
    public static TypePrefabViewPortrait[] Portrait(LanguageInfo[] pictured) => [new() { image = pictured[0].icon }];

    public static LanguageContent[] Contents(string japanese, string english, string chinese) =>
        Array.ConvertAll(Each(japanese, english, chinese), static text => new LanguageContent(text));

    public static LanguageContentButton Button(string japanese, string english, string chinese) => new() { button = Contents(japanese, english, chinese) };

    public static LanguageInfoButton InfoButton(string japanese, string english, string chinese) =>
        new("") { button = Named((japanese, ""), (english, ""), (chinese, "")) };
}
