using TarvFramework;

namespace Content;

/// <summary>All duels run in real time; the opponents come near by themselves.</summary>
internal sealed class BattleSystem : SectionContent<BattleSystemSettings>
{
    protected override void Fill(BattleSystemSettings section)
    {
        section.realTime.allowMoveAI = true;
        section.realTime.gainsCollectImmediately = true;
        section.realTime.collectGains = new() { display = true };
        section.realTime.defeatPlayerDead = true;
        section.realTime.victoryEvent = Events.Get<VictoryEvent, TarvBattleEndEvent>();
        section.realTime.defeatEvent = Events.Get<DefeatEvent, TarvBattleEndEvent>();
    }
}
