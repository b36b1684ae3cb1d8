using TarvFramework;

namespace Content;

/// <summary>
/// The settings for all kinds of battles. Duels run in real time, and opponents walk up to the player on their own. The
/// other kinds are for the practice yard and the meadow.
/// </summary>
internal sealed class BattleSystem : SectionContent<BattleSystemSettings>
{
    protected override void Fill(BattleSystemSettings section)
    {
        section.realTime.allowMoveAI = true;
        section.realTime.defeatPlayerDead = true;
        section.realTime.victoryEvent = Events.Get<VictoryEvent, TarvBattleEndEvent>();
        section.realTime.defeatEvent = Events.Get<DefeatEvent, TarvBattleEndEvent>();
        FillPractice(section.turnBased);
        FillPractice(section.activeTime);
        FillPractice(section.phase);
        // Lets defeated fighters fall immediately. Otherwise they would stay on their feet until
        // their attacker had returned to his own place.
        section.turnBased.deathImmediately = section.activeTime.deathImmediately = section.phase.deathImmediately = true;
        section.turnBased.mode = TurnBasedMode.Active;
        (section.turnBased.turnOrderSelectingInfo, section.turnBased.turnOrderNoneInfo) = (Words.Each("手番", "acts", "行动"), PerLanguage.Text(""));
        section.turnBased.turnOrderCounter = EnemyCounting.Numbers;
        // A time bar always gains 40 of 1000 points at a time, ten times a second, so it is full after 2.5 seconds.
        section.activeTime.initialValueTime = 40;
        // Time bars keep filling while the player chooses. The pupil beside the ring says so when he explains the rules.
        section.activeTime.menuPause = false;
        // Puts defending before all other actions that are waiting. Otherwise a guard would begin
        // only after blows that were chosen earlier.
        section.activeTime.defendFirst = true;
        section.phase.activeCommand = true;
        section.phase.combatantChoice.autoSelectOne = true;
        BoardRules.Fill(section);
    }

    private static void FillPractice(BaseBattle system)
    {
        system.playerControl = BattleControlBlock.Battle;
        system.startEvent = Events.Get<PracticeBegins, TarvBattleStartEvent>();
        system.victoryEvent = Events.Get<PracticeWon, TarvBattleEndEvent>();
        system.defeatEvent = Events.Get<PracticeLost, TarvBattleEndEvent>();
        system.escapeEvent = Events.Get<PracticeLeft, TarvBattleEndEvent>();
    }
}
