using TarvFramework;

namespace Content;

internal sealed class MainMenu : SectionContent<MainMenuSettings>
{
    protected override void Fill(MainMenuSettings section)
    {
        section.setStartGroup = true;
        section.startGroupID = (int)CombatantGroupID.Player;
        // The framework must not stop the music when a new game starts, since each stage controls its own music.
        section.newGameStopMusic = false;
    }
}
