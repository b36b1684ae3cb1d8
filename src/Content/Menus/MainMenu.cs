using TarvFramework;

namespace Content;

internal sealed class MainMenu : SectionContent<MainMenuSettings>
{
    protected override void Fill(MainMenuSettings section)
    {
        section.setStartGroup = true;
        section.startGroupID = (int)CombatantGroupID.Player;
        // The stages control their own music.
        section.newGameStopMusic = false;
    }
}
