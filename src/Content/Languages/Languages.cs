using System;
using Halden;
using TarvFramework;

namespace Content;

internal sealed class Languages : SectionContent<LanguagesSettings>
{
    private static readonly (string Name, string Description, string Code)[] all =
    [
        ("日本語", "Japanese", "ja"),
        ("English", "English", "en"),
        ("中文", "Chinese", "zh"),
    ];

    /// <summary>The languages whose texts are in files. Texts in the first three languages are in the code instead, side by side.</summary>
    internal static readonly Translation[] Others = Array.ConvertAll(all[3..], static language => new Translation(language.Code));

    /// <summary>
    /// Fills the list of languages. None of them is marked as the initial one, since the game uses the
    /// system's language until the player chooses another.
    /// </summary>
    protected override void Fill(LanguagesSettings section) => section.data = Array.ConvertAll(all, static language => new Language(language.Name)
    {
        description = language.Description,
        icon = Assets.Load<Texture>($"Pictures/language-{language.Code}.png"),
    });
}
