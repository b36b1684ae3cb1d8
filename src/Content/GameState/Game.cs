using Halden;
using TarvFramework;

namespace Content;

internal sealed class Game : SectionContent<GameSettings>
{
    /// <summary>Boxes are laid out for a window of 1920 × 1080 pixels. In other windows, they are scaled to fit, and centred.</summary>
    protected override void Fill(GameSettings section)
    {
        section.guiScaleMode = GUIScaleMode.ScaleToFit;
        section.guiAnchor = TextAnchor.MiddleCenter;
        section.bestiary = new() { useBestiary = true };
        section.maxBattleGroup = 2;
        section.statistic.logWonBattles = true;
        // An errand can also count enemies whom the player beat before it began. So all beaten enemies are counted from the start.
        section.statistic.logSingleEnemies = true;
    }
}
