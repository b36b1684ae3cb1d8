/*
 * Checks a fighter's battle state from turn to turn: limits of bars and times, blocks on used
 * abilities and items, player control, turn-end events that outlast their battle, and the arena's
 * spots. Each test builds its own ArenaFight, changing project settings where needed, and disposes
 * it at the end, because the Tarv statics are shared. Begin starts the fight and returns its
 * enemies. After that the tests drive turns by hand and let the fight's world pass time for
 * events.
 */
using System.Linq;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class FighterTurnTests
{
    [Fact]
    public void BarsAndTimesStayWithinTheirBounds()
    {
        using var fight = new ArenaFight();
        var state = fight.Player.Battle;
        state.DelayTime = -3;
        Assert.Equal((0, 0), (state.DelayTime, state.DelayTimeMax));
        (state.ActionBar, state.UsedActionBar) = (3, 2);
        // Lowering the bar pulls the used part down with it, from 2 to 1, so that no more is used
        // than the bar holds.
        state.ActionBar = 1;
        Assert.Equal((1, 1), (state.ActionBar, state.UsedActionBar));
        state.GridMoveRangeMax = 5;
        state.GridMoveRange = 7;
        // The range 7 was cut to the maximum 5 when it was set. Lowering the maximum afterwards
        // doesn't cut the range again, so it stays at 5 above a maximum of 3.
        state.GridMoveRangeMax = 3;
        Assert.Equal((5, 3), (state.GridMoveRange, state.GridMoveRangeMax));
        state.InitActionTime(2, keepUnusedTime: false);
        // The 2 unused seconds are added to the new 5, and the maximum grows to 7 as well.
        state.InitActionTime(5, keepUnusedTime: true);
        Assert.Equal((7, 7), (state.ActionTime, state.ActionTimeMax));
    }

    [Fact]
    public void UsedAbilitiesAndItemsAreBlockedForTurnsOrSeconds()
    {
        using var fight = new ArenaFight();
        var state = fight.Player.Battle;
        state.AddUseBlock(new(UseBlockType.Ability, UseBlockScope.Single, 0, 2, EndAfter.Turn));
        state.AddUseBlock(new(UseBlockType.Item, UseBlockScope.All, 0, 1.75f, EndAfter.Time));
        // Without decimals, 1.75 is shown as 1, so the text cuts the rest off instead of rounding.
        Assert.Equal(("2", "1.75", "1"), (Left(UseBlockType.Ability, 0), Left(UseBlockType.Item, 2), Left(UseBlockType.Item, 0)));
        state.InitNewTurn();
        Assert.Equal("1", Left(UseBlockType.Ability, 0));
        // The first second leaves 0.75 of the item block. The next one ends it, and Tick returns
        // true.
        Assert.False(state.Tick(1));
        Assert.True(state.Tick(1));
        state.InitNewTurn();
        Assert.Equal(("", ""), (Left(UseBlockType.Ability, 0), Left(UseBlockType.Item, 0)));

        // Blocks for a number of turns end with the battle, blocks for a number of seconds don't.
        state.AddUseBlock(new(UseBlockType.Ability, UseBlockScope.Single, 0, 5, EndAfter.Turn));
        state.AddUseBlock(new(UseBlockType.Item, UseBlockScope.All, 0, 5, EndAfter.Time));
        state.EndBattle();
        Assert.Equal((false, true), (state.IsReuseBlocked(UseBlockType.Ability, 0), state.IsReuseBlocked(UseBlockType.Item, 0)));

        string Left(UseBlockType type, int decimals) => state.GetReuseTimeText(type, 0, decimals);
    }

    [Fact]
    public void ATurnGivesThePlayerControlAndTakesItBackOnce()
    {
        using var fight = new ArenaFight(project => project.With<BattleSystemSettings>(section =>
            (section.realTime.playerControl, section.realTime.playerControlAllowTurn) = (BattleControlBlock.Battle, AllowTurnControl.Always)));
        var enemy = fight.Begin()[0];
        Tarv.Control.ControlledPlayer = fight.Player.SpawnedObject;
        Assert.True(Tarv.Control.Blocked);
        fight.Player.Battle.InitNewTurn();
        // Starting the same turn twice must not count twice: the single EndTurn below has to take
        // control back.
        fight.Player.Battle.InitNewTurn();
        Assert.False(Tarv.Control.Blocked);
        enemy.Battle.InitNewTurn();
        // The enemy's turn ends during the player's, which must not cost the player control.
        enemy.Battle.EndTurn(() => { });
        Assert.False(Tarv.Control.Blocked);
        var ended = false;
        fight.Player.Battle.EndTurn(() => ended = true);
        Assert.Equal((true, true, CombatantTurnState.AfterTurn), (ended, Tarv.Control.Blocked, fight.Player.Battle.TurnState));
        Tarv.Battle.BattleEscaped();
        fight.World.Step(0.1f);
        Assert.False(Tarv.Control.Blocked);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void ATurnThatEndsAfterItsBattleLeavesNothingBehind(bool fightsAgain)
    {
        // The event delays the end of the turn by half a second, so the battle is already over
        // when the callback runs.
        using var fight = new ArenaFight(project => project.With<BattleSettings>(section =>
            section.turnEndEvents.playerEvent = new GameEvent().With(new WaitStep { time = new(0.5f) }).ToAsset()));
        fight.Begin();
        var ended = false;
        fight.Player.Battle.InitNewTurn();
        fight.Player.Battle.EndTurn(() => ended = true);
        Tarv.Battle.BattleEscaped();
        if (fightsAgain)
            fight.Begin();
        fight.World.Pass(1, frame: 0.1f);
        // The callback still comes, but the state stays BeforeTurn, even if a new battle has begun
        // meanwhile.
        Assert.Equal((true, fightsAgain, CombatantTurnState.BeforeTurn), (ended, fight.Player.Battle.InBattle, fight.Player.Battle.TurnState));
    }

    /// <summary>The events after the hero's last blow are still running when he strikes again in the next battle.</summary>
    [Fact]
    public void AnOldTurnThatEndsDoesNotLetAFighterActTwiceAtTheSameTime()
    {
        using var fight = new ArenaFight(project => project.With<BattleSettings>(section =>
            section.turnEndEvents.playerEvent = new GameEvent().With(new WaitStep { time = new(0.5f) }).ToAsset()));
        Strike(fight.Begin()[0]);
        Tarv.Battle.BattleEscaped();
        Duel.Animate(2);
        Strike(fight.Begin()[0]);
        // The first blow's event ends within this second, while the second blow is still going on.
        // It must not release the fighter for another action.
        fight.World.Pass(1, frame: 0.1f);
        Assert.Equal(CombatantActionState.InAction, fight.Player.Actions.ActionState);

        void Strike(Combatant enemy)
        {
            var blow = new AbilityAction(fight.Player, fight.Player.Abilities.GetCurrentBaseAttack()!);
            blow.SetTarget(enemy);
            blow.PerformAction();
        }
    }

    [Fact]
    public void AnArenaPlacesItsFightersAndGivesFreeSpotsAgain()
    {
        using var fight = new ArenaFight();
        fight.Arena.ownSpots = true;
        fight.Arena.enemySpot = [fight.World.Add("Left"), fight.World.Add("Right")];
        var enemies = fight.Begin(3);
        // Only two spots exist for three enemies, so the arena makes the third itself and names it
        // by its index, counted from 0.
        Assert.Equal(["Left", "Right", "_EnemySpot2"], enemies.Select(enemy => enemy.BattleSpot!.Name));
        Assert.Equal("_PlayerSpot0", fight.Player.BattleSpot!.Name);
        // Removing the second enemy frees "Right", which the latecomer then gets instead of a
        // newly made spot.
        Tarv.Battle.RemoveCombatant(enemies[1], died: false);
        var late = ArenaFight.Make(ArenaFight.Enemy, new Group(1));
        Tarv.Battle.Join(late);
        Assert.Equal("Right", late.BattleSpot!.Name);
    }

    [Fact]
    public void AfterAHeadStartItsOwnSpotsAreUsedFirst()
    {
        using var fight = new ArenaFight(
            project => project.With<BattleSettings>(static section => (section.playerAdvantage.enabled, section.playerAdvantage.chance) = (true, 100)),
            BattleSystemType.TurnBased);
        fight.Arena.ownSpots = true;
        fight.Arena.enemySpot = [fight.World.Add("Left"), fight.World.Add("Right")];
        fight.Arena.enemySpotPA = [fight.World.Add("Surprised")];
        // The list for a head start has only one spot. The second enemy falls back to the normal
        // list at its own index 1, so it gets "Right" and not "Left".
        Assert.Equal(["Surprised", "Right"], fight.Begin(2).Select(static enemy => enemy.BattleSpot!.Name));
    }
}
