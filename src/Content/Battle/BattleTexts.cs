using TarvFramework;

namespace Content;

internal sealed class BattleTexts : SectionContent<BattleTextsSettings>
{
    protected override void Fill(BattleTextsSettings section)
    {
        // Players see what each fighter does, so no text needs to name the action.
        section.showInfo = false;
        section.allEnemiesButton = Words.InfoButton("敵全員", "All enemies", "所有敌人");
        section.allAlliesButton = Words.InfoButton("味方全員", "All friends", "所有同伴");
    }
}
