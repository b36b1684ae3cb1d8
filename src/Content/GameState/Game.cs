using Halden;
using TarvFramework;

namespace Content;

internal sealed class Game : SectionContent<GameSettings>
{
    /// <summary>Boxes are laid out for 1920 × 1080 and shown whole in the middle of every other window.</summary>
    protected override void Fill(GameSettings section)
    {
        section.guiScaleMode = GUIScaleMode.ScaleToFit;
        section.guiAnchor = TextAnchor.MiddleCenter;
        section.bestiary = new() { useBestiary = true };
        section.maxBattleGroup = 2;
        section.statistic.logWonBattles = true;
        // Errands count enemies, even those who were beaten before the player was asked.
        section.statistic.logSingleEnemies = true;
    }
}
