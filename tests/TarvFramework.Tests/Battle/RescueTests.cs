using System;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class RescueTests
{
    public static TheoryData<BattleSystemType> Systems => [BattleSystemType.TurnBased, BattleSystemType.ActiveTime, BattleSystemType.Phase, BattleSystemType.RealTime];

    /// <summary>Begins a fight in which a fighter of the given kind falls for a second and calls one of the other kind meanwhile.</summary>
    private static PacedFight Begin(BattleSystemType type, int fallen, bool leaderDecides = false, params float[] friends)
    {
        var fight = new PacedFight(type, systems =>
        {
            systems.phase.combatantChoice.useCombatantChoice = false;
            foreach (var system in new BaseBattle[] { systems.turnBased, systems.activeTime, systems.phase, systems.realTime })
                system.defeatPlayerDead = leaderDecides;
        }, fighters: static fighter => fighter.aiTimeout = 0.2f);
        var fall = new TarvBattleEvent();
        fall.SetData(new BattleEvent().With(new WaitStep { time = new(0.5f) }, new JoinBattleStep { member = new() { id = 1 - fallen } }, new WaitStep { time = new(0.5f) })
            .GetData().GetDataFile("event", false));
        (Tarv.Combatants.Get(fallen).animateDeath, Tarv.Combatants.Get(fallen).deathEvent) = (true, [new() { evt = fall }]);
        return fight.Begin(90, friends, 80);
    }

    /// <summary>Kills the last fighter of one side, and waits until the death has taken effect.</summary>
    private static void Fell(PacedFight fight, Combatant last)
    {
        PacedFight.SetHealth(last, 0);
        Assert.True(fight.StepUntil(static () => Tarv.Battle.Actions.HasDeaths, 3) && fight.StepUntil(static () => !Tarv.Battle.Actions.HasDeaths, 3));
        fight.StepUntil(() => false, 0.05f);
    }

    private static bool IsStriking(PacedFight fight)
    {
        var health = fight.Health;
        return fight.StepUntil(() => fight.Health < health, 5);
    }

    [Theory, MemberData(nameof(Systems))]
    public void ABossWhoGetsUpAgainHasToBeBeatenTwice(BattleSystemType type)
    {
        using var fight = Begin(type, fallen: ArenaFight.Enemy);
        Fell(fight, fight.Enemies[0]);
        var second = Tarv.Game.Combatants.GetAll().Single(combatant => !combatant.Dead && combatant.IsEnemy(fight.Hero));
        fight.Enemies.Add(second);
        Assert.True(Tarv.Battle.IsBattleRunning && second.HasBody && IsStriking(fight));
        PacedFight.SetHealth(second, 0);
        fight.StepUntil(() => false, 1);
        Assert.Equal((null, BattleOutcome.Victory), (Tarv.Battle.System, fight.Arena.Outcome));
    }

    public static MatrixTheoryData<BattleSystemType, int> SystemsAndFriends => new(Enum.GetValues<BattleSystemType>(), [0, 2]);

    /// <summary>With two fallen friends, the battle group is full, and the spirit only fights beside it.</summary>
    [Theory, MemberData(nameof(SystemsAndFriends))]
    public void AFightIsNotLostIfSomebodyComesToHelpTheLastFriend(BattleSystemType type, int fallenFriends)
    {
        using var fight = Begin(type, fallen: ArenaFight.Hero, friends: new float[fallenFriends]);
        fight.Friends.ForEach(static friend => friend.Dead = true);
        Fell(fight, fight.Hero);
        var spirit = fight.Hero.Group.GetGroup().Single(static member => !member.Dead);
        fight.Friends.Add(spirit);
        Assert.True(Tarv.Battle.IsBattleRunning && spirit.HasBody && IsStriking(fight));
        PacedFight.SetHealth(spirit, 0);
        fight.StepUntil(() => false, 1);
        Assert.Equal((null, BattleOutcome.Defeat), (Tarv.Battle.System, fight.Arena.Outcome));
    }

    /// <summary>The leader leaves the group by dying, so somebody else leads it when the fight ends.</summary>
    /// <param name="withBoss">Whether a boss falls at the same time and gets up again. Otherwise, somebody comes to help the fallen leader.</param>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, false), InlineData(BattleSystemType.ActiveTime, false), InlineData(BattleSystemType.Phase, false), InlineData(BattleSystemType.RealTime, false)]
    [InlineData(BattleSystemType.TurnBased, true), InlineData(BattleSystemType.ActiveTime, true), InlineData(BattleSystemType.Phase, true), InlineData(BattleSystemType.RealTime, true)]
    public void AFightThatTheLeadersDeathDecidesIsLostWhoeverComes(BattleSystemType type, bool withBoss)
    {
        using var fight = Begin(type, fallen: withBoss ? ArenaFight.Enemy : ArenaFight.Hero, leaderDecides: true, 50);
        Tarv.Combatants.Get(ArenaFight.Hero).leaveOnDeath = true;
        if (withBoss)
            PacedFight.SetHealth(fight.Enemies[0], 0);
        PacedFight.SetHealth(fight.Hero, 0);
        fight.StepUntil(static () => Tarv.Battle.System == null, 3);
        Assert.Equal((null, BattleOutcome.Defeat), (Tarv.Battle.System, fight.Arena.Outcome));
    }
}
