using System;
using System.Linq;
using Halden;
using TarvFramework;

namespace Content;

/// <summary>What the player reads: Japanese, English and Chinese, as the project lists them, and then whatever else the game speaks.</summary>
internal static class Words
{
    /// <summary>Every text of the project's data comes through here.</summary>
    public static string[] Each(string japanese, string english, string chinese) =>
        [japanese, english, chinese, .. Languages.Others.Select(language => language.Of(english))];

    /// <summary>Returns what stands in a text for the name of a key or of a gamepad's button.</summary>
    /// <param name="variable">One of <see cref="GameVariables"/>.</param>
    public static string Key(string variable) => $"{TextCode.VariableString}{variable}#";

    /// <param name="languages">Three of them.</param>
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

    /// <param name="picture">Of the content's pictures, by name.</param>
    public static LanguageInfo[] Pictured(string picture, params (string Name, string Description)[] languages)
    {
        var infos = Named(languages);
        foreach (var info in infos)
            info.icon = Assets.Load<Texture>($"Pictures/{picture}.png");
        return infos;
    }

    /// <summary>The same picture, for where it stands large.</summary>
    public static TypePrefabViewPortrait[] Portrait(LanguageInfo[] pictured) => [new() { image = pictured[0].icon }];

    public static LanguageContent[] Contents(string japanese, string english, string chinese) =>
        Array.ConvertAll(Each(japanese, english, chinese), static text => new LanguageContent(text));

    public static LanguageContentButton Button(string japanese, string english, string chinese) => new() { button = Contents(japanese, english, chinese) };

    public static LanguageInfoButton InfoButton(string japanese, string english, string chinese) =>
        new("") { button = Named((japanese, ""), (english, ""), (chinese, "")) };
}
