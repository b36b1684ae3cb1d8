using TarvFramework;

namespace Content;

internal sealed class BattleRules : SectionContent<BattleSettings>
{
    /// <summary>Who stands by fights too.</summary>
    protected override void Fill(BattleSettings section) => section.autoJoin = new() { autoJoin = true, runningBattle = true, range = new(15) };
}
