using Halden;
using TarvFramework;

namespace Content;

internal sealed class Languages : SectionContent<LanguagesSettings>
{
    /// <summary>None is the initial one: the game begins in the system's language.</summary>
    protected override void Fill(LanguagesSettings section) => section.data =
    [
        Make("日本語", "Japanese", "ja"),
        Make("English", "English", "en"),
        Make("中文", "Chinese", "zh"),
    ];

    private static Language Make(string name, string description, string code) => new(name)
    {
        description = description,
        icon = Assets.Load<Texture>($"Pictures/language-{code}.png"),
    };
}
