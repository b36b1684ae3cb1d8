using Halden;
using TarvFramework;

namespace Content;

/// <summary>What the player reads: Japanese, English and Chinese, as the project lists them.</summary>
internal static class Words
{
    public static string[] Each(string japanese, string english, string chinese) => [japanese, english, chinese];

    public static LanguageInfo[] Named(params (string Name, string Description)[] languages) =>
        System.Array.ConvertAll(languages, static language => new LanguageInfo(language.Name) { description = language.Description });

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

    public static LanguageContentButton Button(string japanese, string english, string chinese) => new() { button = [new(japanese), new(english), new(chinese)] };

    public static LanguageInfoButton InfoButton(string japanese, string english, string chinese) => new("") { button = [new(japanese), new(english), new(chinese)] };
}
