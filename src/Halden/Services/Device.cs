using System;
using System.Globalization;

namespace Halden;

/// <summary>The system languages to which a game can react. <see cref="Other"/> stands for all the rest.</summary>
public enum DeviceLanguage { Other, English, Japanese, Chinese, ChineseSimplified, ChineseTraditional }

/// <summary>Gives access to the system that the game runs on, for example to its language and its web browser.</summary>
public static class Device
{
    /// <summary>The language of the player's system.</summary>
    public static DeviceLanguage Language => LanguageOf(CultureInfo.CurrentUICulture);

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => World.Current.Quit();

    /// <summary>
    /// Opens a web page outside the game. Only accepts absolute http and https addresses, since others could start programs.
    /// </summary>
    public static void OpenPage(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) && (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps))
            World.Current.OpenPage(page);
        else
            EngineLog.Warning($"\"{address}\" is not the address of a web page.");
    }

    private static DeviceLanguage LanguageOf(CultureInfo culture)
    {
        switch (culture.TwoLetterISOLanguageName)
        {
            case "en": return DeviceLanguage.English;
            case "ja": return DeviceLanguage.Japanese;
            case "zh": break;
            default: return DeviceLanguage.Other;
        }
        // The parents of a culture show which characters it uses. "zh-CN" has the parent "zh-Hans" (simplified), and "zh-TW" has the
        // parent "zh-Hant" (traditional). Plain "zh" has neither.
        for (var at = culture; at.Name != ""; at = at.Parent)
            if (at.Name.StartsWith("zh-Hans", StringComparison.Ordinal))
                return DeviceLanguage.ChineseSimplified;
            else if (at.Name.StartsWith("zh-Hant", StringComparison.Ordinal))
                return DeviceLanguage.ChineseTraditional;
        return DeviceLanguage.Chinese;
    }
}
