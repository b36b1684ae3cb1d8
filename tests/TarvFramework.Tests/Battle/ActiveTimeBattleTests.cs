using Xunit;

namespace TarvFramework.Tests;

public class ActiveTimeBattleTests
{
    private static PacedFight Make(System.Action<ActiveTimeBattle>? change = null, bool isAI = false) =>
        new(BattleSystemType.ActiveTime, systems => change?.Invoke(systems.activeTime), null, fighter => fighter.aiControlledPlayer = isAI);

    /// <summary>The time bars rise at most once per frame, so they fill more slowly if the frames are long.</summary>
    [Theory]
    [InlineData(0.01f, 1)]
    [InlineData(0.1f, 2)]
    public void TheMenuOpensWhenTheBarIsFullAndStopsTheOtherBars(float frame, float expected)
    {
        using var fight = Make().Begin(100, [], 60);
        var time = 0f;
        for (; !Tarv.Battle.MenuActive && time < 5; time += frame)
            fight.World.Step(frame);
        Assert.Equal(expected, time, 0.11f);

        // The open menu stops the time bars, but not actions that are already queued.
        var enemy = fight.Enemies[0];
        (enemy.Battle.ActionBar, var bar) = (1000, fight.Hero.Battle.ActionBar);
        enemy.Actions.Add(Duel.Cut(enemy, fight.Hero));
        for (time = 0; time < 1; time += frame)
            fight.World.Step(frame);
        Assert.Equal((1000, 90), (bar, ArenaFight.HealthOf(fight.Hero)));
        Assert.Equal(0, enemy.Battle.ActionBar);
    }

    [Fact]
    public void BarsThatAnEventHasStoppedRunAgainInTheNextBattle()
    {
        using var fight = Make(isAI: true).Begin(100, [], 60);
        Tarv.BattleSystem.activeTime.BlockTick = true;
        fight.StepUntil(() => false, 1);
        Assert.Equal(0, fight.Hero.Battle.ActionBar);
        Tarv.Battle.EndBattle(BattleOutcome.Escape);
        fight.World.Step(0.02f);
        fight.Begin(100, [], 60);
        Assert.True(fight.StepUntil(() => fight.Hero.Battle.ActionBar > 0, 1));
    }

    [Fact]
    public void ChoosingACounterAttackDoesNotEndTheHerosTurns()
    {
        using var fight = Make(isAI: true).Begin(100, [], 0);
        var (hero, enemy) = (fight.Hero, fight.Enemies[0]);
        var counter = new AbilityAction(hero, hero.Abilities.GetCounterAttack());
        counter.SetTarget(enemy);
        hero.Actions.AddNextAction(counter, NextBattleActionChange.Add);
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(enemy) == 80, 5));
    }

    [Fact]
    public void SeveralChoicesBeforeTheBarIsFullAreOneTurn()
    {
        using var fight = Make(time => (time.multiChoice, time.menuBorder, time.useTimebarAction) = (true, 300, UseTimebarAction.EndTurn), isAI: true).Begin(100, [], 1);
        var cut = Tarv.Abilities.Get(0).level[0].active!;
        (cut.endTurn, cut.timebarUse) = (false, 300);
        Assert.True(fight.StepUntil(() => fight.Hero.Actions.Count == 3, 5));
        Assert.Equal(1, fight.Hero.Battle.Turn);
    }

    /// <summary>
    /// The player attacks twice with a key before the hero's time bar is full. The hero must begin only one turn, and this turn must end.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void ActionsChosenByKeysBeforeTheMenuOpensAreOneTurn(bool multiChoice)
    {
        using var fight = Make(time => (time.multiChoice, time.maxTimebar) = (multiChoice, 2000)).Begin(100, [], 1);
        for (var press = 0; press < 2; press++)
            fight.Hero.Abilities.GetCurrentBaseAttack()!.AutoUse(fight.Hero);
        Assert.Equal(1, fight.Hero.Battle.Turn);
        Assert.True(fight.StepUntil(() => fight.Hero.Battle.TurnState == CombatantTurnState.AfterTurn, 5));
        Assert.Equal((1, multiChoice ? 80 : 90), (fight.Hero.Battle.Turn, ArenaFight.HealthOf(fight.Enemies[0])));
    }

    /// <summary>
    /// The hero's time bar stands still until all chosen actions have been used. If each key press added another
    /// action meanwhile, the bar would never fill again.
    /// </summary>
    [Fact]
    public void PressingKeysWhileChosenActionsRunDoesNotStopTheFight()
    {
        using var fight = Make(time => (time.multiChoice, time.useAllActions, time.maxTimebar) = (true, true, 2000)).Begin(100, [], 1);
        fight.StepUntil(() =>
        {
            fight.Hero.Abilities.GetCurrentBaseAttack()!.AutoUse(fight.Hero);
            return false;
        }, 20);
        Assert.InRange(ArenaFight.HealthOf(fight.Enemies[0]), 0, 50);
    }

    /// <summary>The hero chooses an action early, and then falls asleep. His turns must pass, so that he wakes up and strikes.</summary>
    [Fact]
    public void AStunAfterAnEarlyChoiceStillEnds()
    {
        using var fight = new PacedFight(BattleSystemType.ActiveTime, systems => (systems.activeTime.multiChoice, systems.activeTime.menuBorder) = (true, 500),
            project => project.With<StatusEffectsSettings>(section => section.data =
                [new("Sleep") { stopMove = true, endAfter = EndAfterType.TurnEnd, endAfterDuration = new(2), endChance = 100 }])).Begin(90, [], 1);
        Assert.True(fight.StepUntil(() => fight.Hero.Actions.Fired, 5));
        fight.Hero.Status.AddEffect(0, fight.Hero);
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Enemies[0]) < 100, 9));
    }

    /// <summary>
    /// Defending costs more here than a full time bar contains. The hero must be able to defend nevertheless, instead of waiting forever.
    /// </summary>
    [Fact]
    public void AnActionThatCostsMoreThanAFullBarUsesUpTheWholeBar()
    {
        using var fight = Make(time => (time.defendEndTurn, time.defendTimebarUse) = (false, 1500)).Begin(100, [], 0);
        fight.Hero.Actions.Add(new DefendAction(fight.Hero));
        Assert.True(fight.StepUntil(() => fight.Hero.Battle.Defending, 5));
        Assert.Equal(0, fight.Hero.Battle.ActionBar);
    }

    /// <summary>Each cut costs half of a full bar. The hero chooses two cuts, and performs both before choosing again.</summary>
    [Fact]
    public void AFullBarPaysForSeveralActions()
    {
        using var fight = Make(time => (time.multiChoice, time.useAllActions, time.useTimebarAction) = (true, true, UseTimebarAction.EndTurn), isAI: true).Begin(100, [], 1);
        var cut = Tarv.Abilities.Get(0).level[0].active!;
        (cut.endTurn, cut.timebarUse) = (false, 500);
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Enemies[0]) == 80, 1.5f));
        Assert.Equal(["hero", "hero"], fight.Turns);
    }
}
