/*
 * Plays real-time fights in two scenes, with simulated input and time, and checks that a pause, a
 * step out of the arena and a second meeting leave them in the right state. Each test starts with
 * Fight, which loads the scene, puts the player where a fight begins and lets time pass until the
 * battle runs. The properties for the hero, his body and his opponent read the game's global state
 * at each use, so they depend on a loaded scene, and Opponent also on a running fight.
 */
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Tests what players do in the middle of a fight by strokes, on the road and in the yard: they pause it, or walk away.</summary>
public class SwordRingTests
{
    private static Combatant Hero => Tarv.Game.ActiveGroup.Leader!;

    private static Transform Body => Hero.SpawnedObject!.Transform;

    /// <summary>
    /// Single throws unless exactly one opponent is in battle, so this can be read only while a
    /// fight runs.
    /// </summary>
    private static Combatant Opponent => LookUpEnemysCS.FindOpponents().Single(static one => one.Battle.InBattle);

    private static Vector3 NextToHighwayman => MeadowTests.Find(CombatantID.Highwayman).SpawnedObject!.Transform.PointToWorld(Vector3.UnitZ);

    /// <summary>Begins the fight in the yard's ring or against the highwayman.</summary>
    private static Played Fight(string scene)
    {
        var game = new Played(scene);
        Body.Position = scene == "Yard" ? game.Find("Real Time Arena").Transform.Position - 3 * Vector3.UnitZ : NextToHighwayman;
        WaitForFight(game);
        return game;
    }

    private static void WaitForFight(Played game)
    {
        // Waits for at most 300 × 0.1 = 30 simulated seconds and stops as soon as a battle runs.
        // The assertion then fails both when no fight began and when it isn't a real-time one.
        for (var i = 0; i < 300 && !Tarv.Battle.IsBattleRunning; i++)
            game.Pass(0.1f);
        Assert.True(Tarv.Battle is { IsBattleRunning: true, IsRealTime: true });
    }

    [Theory]
    [InlineData("Yard")]
    [InlineData("Meadow")]
    public void AfterAPauseStrokesDoNotLeadThePlayerOutOfTheRing(string scene)
    {
        using var game = Fight(scene);
        Opponent.AI.Blocked = true;
        for (var pause = 0; pause < 2; pause++)
        {
            game.Press(Key.Escape);
            game.Pass(1);
            Assert.True(Tarv.Game.Paused);
            game.Press(Key.Escape);
            game.Pass(1);
            Assert.False(Tarv.Game.Paused);
            for (var stroke = 0; stroke < 4; stroke++)
            {
                // A stroke: the finger lands, is 300 pixels further left 0.05 s later, and lifts
                // after another 0.05 s.
                World.Current.Touch(0, new(900, 200));
                game.Pass(0.05f);
                World.Current.Touch(0, new(600, 250));
                game.Pass(0.05f);
                World.Current.Lift(0);
                game.Pass(0.5f);
            }
            // The velocity must be exactly zero. If a stroke were taken for a click on the ground,
            // the navigation agent would be walking to that point.
            Assert.Equal((true, default), (Tarv.Battle.IsBattleRunning, Body.WorldObject.Get<NavigationAgent>()!.Velocity));
        }
    }

    /// <summary>The player comes back into the ring at once, which changes nothing.</summary>
    [Theory]
    [InlineData("Yard", BattleOutcome.Defeat)]
    [InlineData("Yard", BattleOutcome.Victory)]
    [InlineData("Yard", BattleOutcome.Escape)]
    [InlineData("Meadow", BattleOutcome.Defeat)]
    [InlineData("Meadow", BattleOutcome.Victory)]
    [InlineData("Meadow", BattleOutcome.Escape)]
    public void ABlowThatHasBegunStillDecidesTheFightWhenThePlayerStepsOut(string scene, BattleOutcome outcome)
    {
        using var game = Fight(scene);
        // Fetched while the fight runs, because Opponent finds nobody once it is over.
        var (arena, opponent) = (Tarv.Battle.BattleArena!, Opponent);
        var money = Hero.Inventory.GetMoney((int)CurrencyID.Mon);
        // Gives somebody up to 200 × 0.05 = 10 s to begin an action, so that the step out happens
        // in the middle of a blow.
        for (var i = 0; i < 200 && !Tarv.Battle.Actions.HasActive(); i++)
            game.Pass(0.05f);
        var place = Body.Position;
        Body.Position = arena.WorldObject.Transform.Position - 7 * Vector3.UnitZ;
        game.Pass(0.05f);
        Body.Position = place - Vector3.UnitZ;
        Assert.True(Tarv.Battle.IsBattleRunning);
        // In the Escape cases nobody falls, so that stepping out alone has to decide the outcome.
        if (outcome != BattleOutcome.Escape)
        {
            var fallen = outcome == BattleOutcome.Defeat ? Hero : opponent;
            fallen.Battle.SetAttackedBy(outcome == BattleOutcome.Defeat ? opponent : Hero);
            fallen.Status[(int)StatusValueID.Health].SetValue(0, ignoreBarrier: true);
        }
        for (var i = 0; i < 60 && Tarv.Battle.IsBattleRunning; i++)
            game.Pass(0.05f);
        Assert.Equal(outcome, arena.Outcome);
        for (var i = 0; i < 20 && !Journey.IsPlayerFree; i++, game.Pass(0.5f))
            game.Press(Key.Return);
        game.Pass(1);
        // The hero must be alive even after a defeat, and his money may grow only through a
        // victory.
        Assert.Equal((true, false, outcome == BattleOutcome.Victory), (Journey.IsPlayerFree, Hero.Dead, Hero.Inventory.GetMoney((int)CurrencyID.Mon) > money));
        Assert.NotEqual("Death", Body.WorldObject.Get<StateAnimator>()!.GetState());
    }

    /// <summary>After an escape, the player still knows how to fight.</summary>
    [Theory]
    [InlineData(BattleOutcome.Defeat, true)]
    [InlineData(BattleOutcome.Escape, false)]
    public void TheHighwaymanWaitsAgainForAPlayerWhomHeHasBeaten(BattleOutcome outcome, bool waits)
    {
        using var game = Fight("Meadow");
        Assert.True(IsHintVisible);
        Tarv.Battle.EndBattle(outcome);
        for (var i = 0; i < 30 && !Journey.IsPlayerFree; i++, game.Pass(0.5f))
            game.Press(Key.Return);
        Body.Position = NextToHighwayman;
        WaitForFight(game);
        // One flag stands for both values: after a defeat the hint is back and the opponent's
        // timeout exceeds 3; after an escape neither is true.
        Assert.Equal((waits, waits), (IsHintVisible, Opponent.AI.RealTimeTimeout > 3));
    }

    private static bool IsHintVisible => Tarv.GUI.GetBoxes((int)GUILayerID.Boxes).Any(static box => box.settings == Tarv.GUIBoxes.Get((int)GUIBoxID.DuelHint));
}
