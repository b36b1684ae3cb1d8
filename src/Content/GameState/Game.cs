using Halden;
using TarvFramework;

namespace Content;

internal sealed class Game : SectionContent<GameSettings>
{
    /// <summary>Boxes are laid out for a window of 1920 × 1080. In other windows they are scaled to fit, and centred.</summary>
    protected override void Fill(GameSettings section)
    {
        section.guiScaleMode = GUIScaleMode.ScaleToFit;
        section.guiAnchor = TextAnchor.MiddleCenter;
        section.bestiary = new() { useBestiary = true };
        section.maxBattleGroup = 2;
        section.statistic.logWonBattles = true;
        // Errands even count enemies that were beaten before the player was asked, so the game has to count them all.
        section.statistic.logSingleEnemies = true;
    }
}
