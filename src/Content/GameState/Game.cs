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
        // For errands: whom he has beaten before he was asked counts, too.
        section.statistic.logSingleEnemies = true;
    }
}
