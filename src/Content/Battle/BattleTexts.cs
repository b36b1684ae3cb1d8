using TarvFramework;

namespace Content;

internal sealed class BattleTexts : SectionContent<BattleTextsSettings>
{
    /// <summary>Who cuts is seen, not told.</summary>
    protected override void Fill(BattleTextsSettings section) => section.showInfo = false;
}
