/*
 * Tests the order of turns in turn-based battles, its forecast, and how many actions a turn
 * allows. Make sets the mode and Begin starts the fight with the speeds of the hero, his friends
 * and the enemies. StepUntil then advances it, while Turns collects who began to choose and Record
 * also notes the hits. GetTurnOrder gives the forecast that is compared with these lists. Many
 * tests stop at a certain number of turns, because in Classic mode the choices come before the
 * hits.
 */
using System.Linq;
using Xunit;

namespace TarvFramework.Tests;

public class TurnBasedBattleTests
{
    /// <summary>
    /// Reads the settings of the current project, so a fight must exist first. In expressions,
    /// System means this property; in type names such as System.Action it is still the namespace.
    /// </summary>
    private static TurnBasedBattle System => Tarv.BattleSystem.turnBased;

    /// <summary>
    /// The mode is set before the test's own change runs, so that change can build on it.
    /// </summary>
    private static PacedFight Make(TurnBasedMode mode, System.Action<TurnBasedBattle>? change = null, System.Action<ProjectBuilder>? project = null) =>
        new(BattleSystemType.TurnBased, systems =>
        {
            systems.turnBased.mode = mode;
            change?.Invoke(systems.turnBased);
        }, project);

    /// <summary>
    /// The expected texts list what happens, in order: a name when that combatant begins to choose
    /// an action, and "hit" when an action hits.
    /// </summary>
    [Theory]
    [InlineData(TurnBasedMode.Classic, "enemy 1, hero, enemy 2, hit, hit, hit, enemy 1")]
    [InlineData(TurnBasedMode.Active, "enemy 1, hit, hero, hit, enemy 2, hit, enemy 1")]
    [InlineData(TurnBasedMode.MultiTurns, "enemy 1, hit, hero, hit, enemy 1, hit")]
    public void TheModeDecidesWhenActionsFollowTheirChoices(TurnBasedMode mode, string expected)
    {
        using var fight = Make(mode).Begin(50, [], 90, 20);
        // Records just as many entries as are expected, since the fight would go on.
        Assert.Equal(expected, string.Join(", ", fight.Record(expected.Split(", ").Length)));
    }

    [Fact]
    public void AHeadStartLetsOneSideMoveFirstForSomeTurns()
    {
        // A chance of 100 makes the advantage certain, and it lasts two rounds. In these the
        // player's side goes first, sorted by speed within each side: 30, 10, then 90, 20. In the
        // third round speed alone decides: 90, 30, 20, 10.
        using var fight = Make(TurnBasedMode.Active, project: project => project.With<BattleSettings>(section =>
        {
            (section.playerAdvantage.enabled, section.playerAdvantage.chance) = (true, 100);
            (section.playerAdvantage.playerGroupCondition.firstMove, section.playerAdvantage.playerGroupCondition.firstMoveRounds) = (true, 2);
        })).Begin(10, [30], 90, 20);
        fight.StepUntil(() => fight.Turns.Count >= 12);
        Assert.Equal("friend 1, hero, enemy 1, enemy 2", string.Join(", ", fight.Turns.Take(4)));
        Assert.Equal("friend 1, hero, enemy 1, enemy 2", string.Join(", ", fight.Turns.Skip(4).Take(4)));
        Assert.Equal("enemy 1, friend 1, enemy 2, hero", string.Join(", ", fight.Turns.Skip(8).Take(4)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheForecastMatchesTheRealOrder(bool isInverted)
    {
        using var fight = Make(TurnBasedMode.MultiTurns, turns => turns.invertTurnOrder = isInverted).Begin(71, [], 97, 31);
        Assert.True(fight.StepUntil(() => fight.Turns.Count == 4));
        // The forecast is taken during the fourth turn and begins with the combatant whose turn it
        // is. It is therefore compared with the real turns from the fourth on, which is why three
        // are skipped and 3 + 8 = 11 turns are needed.
        var forecast = System.GetTurnOrder(8).Select(fight.NameOf).ToList();
        fight.StepUntil(() => fight.Turns.Count >= 11);
        Assert.Equal(forecast, fight.Turns.Skip(3).Take(8));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void TheForecastIsRightEvenForEquallyFastCombatants(bool isInverted)
    {
        // Two pairs are equally fast, 30 with 30 and 20 with 20, each with one member on either
        // side. The forecast must break these ties as the fight itself does.
        using var fight = Make(TurnBasedMode.MultiTurns, turns => turns.invertTurnOrder = isInverted).Begin(30, [20], 30, 60, 20);
        Assert.True(fight.StepUntil(() => fight.Turns.Count == 4));
        var forecast = System.GetTurnOrder(12).Select(fight.NameOf).ToList();
        fight.StepUntil(() => fight.Turns.Count >= 15);
        Assert.Equal(forecast, fight.Turns.Skip(3).Take(12));
    }

    [Fact]
    public void AForecastEndsEvenIfACombatantNeverHasATurn()
    {
        using var fight = Make(TurnBasedMode.MultiTurns).Begin(70, [], 90, 0);
        fight.StepUntil(() => fight.Turns.Count == 1);
        // The argument -1 asks for the order without a fixed length. The second enemy has speed 0
        // and never comes up, so a forecast that waited for everyone would not return. The first
        // entry is the running turn and is skipped.
        Assert.DoesNotContain(fight.Enemies[1], System.GetTurnOrder(-1).Skip(1));
    }

    [Theory]
    [InlineData(TurnBasedMode.Active), InlineData(TurnBasedMode.MultiTurns)]
    public void TheTurnOrderIsForgottenWhenTheBattleEnds(TurnBasedMode mode)
    {
        using var fight = Make(mode).Begin(70, [60], 90, 50);
        fight.StepUntil(() => fight.Turns.Count == 1);
        // The order is kept in the project's settings, which outlive the battle, so it has to be
        // cleared at the end. The battle takes some time to close, hence the wait.
        Tarv.Battle.BattleVictory();
        Assert.True(fight.StepUntil(() => Tarv.Battle.System == null, 5));
        Assert.Empty(System.GetTurnOrder(5));
    }

    [Fact]
    public void TheOrderCanBeChangedWhileATurnRuns()
    {
        using var fight = Make(TurnBasedMode.Classic, turns => turns.turnOrderCounter = EnemyCounting.Letters).Begin(90, [80, 70], 60, 50);
        // The AI now needs a second to decide, so the hero's turn is still running while the order
        // is read and changed.
        System.aiDecisionTime = new() { minTime = new(1), maxTime = new(1) };
        fight.StepUntil(() => fight.Turns.Count == 1);
        Assert.Equal("hero, friend 1, friend 2, enemy 1, enemy 2", Order());
        Assert.Equal(["hero", "friend 1", "friend 2"], System.GetTurnOrder(3).Select(fight.NameOf));
        // The letters number those who wait and leave out the hero, whose turn is running: friend
        // 1 is A, friend 2 is B and enemy 1 is C.
        Assert.Equal(("A", "C"), (System.GetTurnOrderInfo(fight.Friends[0]), System.GetTurnOrderInfo(fight.Enemies[0])));
        // A positive change moves a combatant back and a negative one forward. Even -9 does not
        // put enemy 1 before the hero, because his turn has already begun.
        Tarv.Battle.OrderChange(fight.Friends[0], 9);
        Tarv.Battle.OrderChange(fight.Enemies[0], -9);
        Assert.Equal("hero, enemy 1, friend 2, enemy 2, friend 1", Order());
        Tarv.Battle.RemoveFromOrder(fight.Enemies[1]);
        Assert.Equal("hero, enemy 1, friend 2, friend 1", Order());

        string Order() => string.Join(", ", System.GetTurnOrder(-1).Select(fight.NameOf));
    }

    /// <summary>The hero and the enemy have already chosen to attack each other. Then the enemy joins the hero's group.</summary>
    [Fact]
    public void AnEnemyWhoIsWonOverAndItsNewFriendsSpareEachOther()
    {
        using var fight = Make(TurnBasedMode.Classic).Begin(50, [], 40, 30);
        // In Classic mode, three turns mean that the three combatants have chosen but nobody has
        // acted yet. The change of sides thus falls between choice and action.
        fight.StepUntil(() => fight.Turns.Count == 3);
        var (hero, wonOver) = (fight.Hero, fight.Enemies[0]);
        wonOver.SpawnedObject!.Transform.Position = hero.SpawnedObject!.Transform.Position;
        hero.Group.Join(wonOver);
        Assert.True(fight.StepUntil(() => Tarv.Battle.Turn == 2, 3));
        // The hero was hit once, by the enemy who remains. The won-over fighter is unhurt, so the
        // hero's attack on it was not carried out.
        Assert.Equal((90, 100, 90), (ArenaFight.HealthOf(hero), ArenaFight.HealthOf(wonOver), ArenaFight.HealthOf(fight.Enemies[1])));
        Assert.True(fight.StepUntil(() => Tarv.Battle.Turn == 3, 3));
        // In the second round the hero and his new friend both hit the last enemy: 90 - 20 = 70.
        Assert.Equal(70, ArenaFight.HealthOf(fight.Enemies[1]));
    }

    /// <summary>
    /// The hero and an enemy have already chosen to attack each other when their factions make peace. Both then attack
    /// the third combatant, who is still an enemy of both.
    /// </summary>
    [Fact]
    public void PeaceSparesNewFriendsButNoCommonEnemy()
    {
        using var fight = Make(TurnBasedMode.Classic).Begin(50, [], 40, 30);
        var (hero, enemy, third) = (fight.Hero, fight.Enemies[0], fight.Enemies[1]);
        // The third combatant gets a faction of its own, 2, which is hostile to the hero's. Peace
        // between 0 and 1 then leaves it an enemy.
        Tarv.Game.Faction.ChangeSympathy(0, 2, -5, SimpleOperator.Set);
        new Group(2).Join(third);
        third.SpawnedObject!.Transform.Position = new(0, 0, 9);
        fight.StepUntil(() => fight.Turns.Count == 3);
        // The three choices are made but not carried out, so the attacks of the hero and the enemy
        // on each other must find a new target.
        Tarv.Game.Faction.ChangeSympathy(0, 1, 5, SimpleOperator.Set);
        fight.StepUntil(() => Tarv.Battle.Turn == 2, 3);
        // The third combatant hits one of the two, and the sum of 190 holds whichever it is. Both
        // of them hit it, which leaves 80.
        Assert.Equal((190, 80), (ArenaFight.HealthOf(hero) + ArenaFight.HealthOf(enemy), ArenaFight.HealthOf(third)));
    }

    [Fact]
    public void AFractionOfAnActionThatPaysForNothingIsLost()
    {
        using var fight = Make(TurnBasedMode.Active, turns => turns.actionsPerTurn.actionsPerTurn = new(2.5f)).Begin(90, [], 10);
        // Stops as soon as the enemy's turn begins, so that Turns holds the whole turn of the hero
        // and nothing after the enemy's first entry.
        fight.StepUntil(() => fight.Turns.Contains("enemy 1"));
        // The hero cuts twice. Half an action is left, so he is asked a third time, but everything costs more than that.
        Assert.Equal(["hero", "hero", "hero", "enemy 1"], fight.Turns);
        Assert.Equal(80, ArenaFight.HealthOf(fight.Enemies[0]));
    }

    /// <summary>Abilities cost no actions here. An AI must still not keep using them in the same turn.</summary>
    [Fact]
    public void AnAIUsesFreeActionsOnceInEachTurn()
    {
        using var fight = Make(TurnBasedMode.Active, static turns => turns.actionsPerTurn =
            new() { actionsPerTurn = new(0.5f), ownAbilityCost = true, defaultAbilityCostSetting = new() { cost = new(0) } }).Begin(90, [], 10);
        // The second "hero" has no hit after it: the free ability is used up for this turn, and
        // half an action pays for nothing else. The enemy's turn runs the same way, and in the
        // next round the ability is free to use again.
        Assert.Equal(["hero", "hit", "hero", "enemy 1", "hit", "enemy 1", "hero", "hit"], fight.Record(8));
    }

    [Fact]
    public void AnAIWhoseRuleIsToDefendForFreeStillAttacks()
    {
        // The rule makes the AI defend, and defending costs nothing. Applied without limit, it
        // would keep the turn from ever reaching an attack.
        using var fight = new PacedFight(BattleSystemType.TurnBased,
            static systems => (systems.turnBased.mode, systems.turnBased.actionsPerTurn) = (TurnBasedMode.Active, new() { ownDefendCost = true, defendCostSetting = new() { cost = new(0) } }),
            static project => project.With<AIRulesetsSettings>(static section =>
                section.data = [new("Shield") { rule = [new() { action = new() { actionSettings = new() { type = ActionSelectType.Defend } } }] }]),
            static fighter => fighter.aiRulesetSlot = [new()]).Begin(90, [], 10);
        // The first "hero" stands for the free defence, which causes no hit, and the second for
        // the attack that follows in the same turn.
        Assert.Equal(["hero", "hero", "hit", "enemy 1", "enemy 1", "hit"], fight.Record(6));
    }

    [Theory]
    [InlineData(false, 2), InlineData(true, 3)]
    public void UnusedActionsAreLostOrSaved(bool addActionsPerTurn, int left)
    {
        using var duel = new Duel();
        // One action is left over from before. Without addActionsPerTurn the bar is set to 2; with
        // it, the 2 are added to the 1 and give 3.
        duel.Hero.Battle.ActionBar = 1;
        new ActionsPerTurnSettings { actionsPerTurn = new(2), addActionsPerTurn = addActionsPerTurn }.SetActionsPerTurn(duel.Hero);
        Assert.Equal(left, duel.Hero.Battle.ActionBar);
    }
}
