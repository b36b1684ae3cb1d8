using TarvFramework;

namespace Content;

internal sealed class SaveGames : SectionContent<SaveGameMenuSettings>
{
    protected override bool Encrypt => true;

    protected override void Fill(SaveGameMenuSettings section) => section.storeOptionLanguage = true;
}
