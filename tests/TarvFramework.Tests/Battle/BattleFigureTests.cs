/*
 * Checks what survives when a fighter's object is replaced at the beginning and end of a fight:
 * the triggers he stands in, his patrol, a block, the link to his arena and his fallen body.
 * DrawSword is given to ArenaFight as the setup of the fighters and adds a figure named Armed,
 * which they have while in battle. Tests get there through the arena's event, or just by raising
 * RealTimeAreaCount, and then let the world run. An object read before an exchange is out of date
 * afterwards, so SpawnedObject has to be read again.
 */
using System;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests combatants who have another figure in battles. Each exchange makes a new object, but they remain the same people.</summary>
public class BattleFigureTests
{
    /// <summary>
    /// The object to be copied stands at X = 2000, far from the triggers at 10 and 30, so that its
    /// own collider cannot touch them.
    /// </summary>
    private static void DrawSword(CombatantSetting fighter)
    {
        var armed = World.Current.Add("Armed");
        armed.Transform.Position = new(2000, 0, 0);
        armed.Add<BoxCollider>();
        fighter.conditionalPrefab = [new() { prefab = armed, req = [new() { status = new() { statusNeeded = StatusNeeded.InBattle } }] }];
    }

    /// <summary>
    /// A box of size 6 reaches 3 to each side of its centre: at X = 10 it covers 7 to 13. A hero at
    /// 12 is thus still in it, and one at 0 is outside.
    /// </summary>
    private static void AddTrigger(WorldObject thing, Vector3 place)
    {
        thing.Transform.Position = place;
        var zone = thing.Add<BoxCollider>();
        (zone.Size, zone.IsTrigger) = (new(6), true);
    }

    /// <summary>The hero enters the trigger twice. The frames are long or short, and game time can run at triple speed.</summary>
    [Theory]
    [InlineData(50, 1), InlineData(144, 1), InlineData(20, 3)]
    public void AFightInATriggerBeginsOnlyWhenSomebodyEnters(int frameRate, float speed)
    {
        using var fight = new ArenaFight(fighters: DrawSword);
        var (arena, place) = (fight.Arena, fight.Arena.WorldObject);
        arena.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        arena.startType = EventStartType.TriggerEnter;
        AddTrigger(place, new(10, 0, 0));
        place.Active = true;
        Clock.Scale = speed;
        foreach (var x in new[] { 0, 10, 0, 10 })
        {
            fight.Player.SpawnedObject!.Transform.Position = new(x, 0, 0);
            fight.World.Pass(0.5f, 1f / frameRate);
            Assert.Equal(x == 10, Tarv.Battle.IsBattleRunning);
            if (x == 0)
                continue;
            // The hero stays in the trigger and gets his first figure back, with a new collider.
            // This must not count as an entry, or the fight would begin again at once.
            fight.Player.Battle.Escape();
            fight.World.Pass(0.5f, 1f / frameRate);
            Assert.False(Tarv.Control.InBattle);
        }
    }

    /// <summary>
    /// After the fight, the hero gets his other figure. Before the next physics step, an event puts him somewhere else: into another trigger,
    /// or to another place in the trigger in which he already was.
    /// </summary>
    [Theory]
    [InlineData(30, true), InlineData(12, false)]
    public void AHeroWhoIsMovedAfterAFightEntersOnlyNewTriggers(float to, bool starts)
    {
        using var fight = new ArenaFight(fighters: DrawSword);
        foreach (var x in new[] { 10, 30 })
        {
            var trigger = fight.World.Add("Trigger");
            AddTrigger(trigger, new(x, 0, 0));
            trigger.Active = false;
            var entry = trigger.Add<VariableEvent>();
            entry.startType = EventStartType.TriggerEnter;
            entry.variableSetter.gameVariable =
                [new() { key = new("entered"), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) }];
            trigger.Active = true;
        }
        fight.World.Pass(0.1f);
        fight.Player.SpawnedObject!.Transform.Position = new(10, 0, 0);
        fight.World.Pass(0.1f);
        Assert.Equal(1, Tarv.Game.Variables.GetFloat("entered"));
        // Raising the count draws the sword without a battle in the arena, and setting it back to
        // 0 puts it away. Both exchanges happen in the trigger and must not raise the variable.
        Tarv.Battle.RealTimeAreaCount = 1;
        fight.World.Pass(0.1f);
        Tarv.Battle.RealTimeAreaCount = 0;
        // 30 lies in the second trigger, so the variable rises to 2. 12 lies in the first one,
        // where he already was, so it stays at 1.
        fight.Player.SpawnedObject.Transform.Position = new(to, 0, 0);
        fight.World.Pass(0.1f);
        Assert.Equal(starts ? 2 : 1, Tarv.Game.Variables.GetFloat("entered"));
    }

    /// <summary>The guard walks to and fro between two towers. The move AI comes from the definition, or from the object in the scene.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AGuardGoesOnPatrollingAfterTheFight(bool isOwn)
    {
        using var fight = new ArenaFight(
            project => project.With<MoveAIsSettings>(section => section.data =
                [new("Rest"), new("Patrol") { compAdd = true, waypointSpeed = new(MoveSpeedType.Value, 5) }]),
            fighters: fighter =>
            {
                // If the move AI comes from the object in the scene, the definition names Rest,
                // index 0. The guard then patrols after the fight only if the scene's choice,
                // index 1, is kept.
                DrawSword(fighter);
                (fighter.useMoveAI, fighter.moveID, fighter.aiTimeout) = (true, isOwn ? 0 : 1, 100);
            });
        var (place, near, far) = (fight.World.Add("Guard"), fight.World.Add("Near"), fight.World.Add("Far"));
        (near.Transform.Position, far.Transform.Position) = (new(0, 0, 5), new(0, 0, 15));
        place.Active = false;
        var guard = place.Add<AddCombatant>();
        (guard.factionID, guard.battleType, guard.combatantSetting.id) = (1, BattleSystemType.RealTime, ArenaFight.Enemy);
        (guard.waypoints, guard.ownMoveAI, guard.moveAIID) = ([near, far], isOwn, 1);
        place.Transform.Position = near.Transform.Position;
        place.Active = true;
        fight.World.Pass(0.5f);
        var enemy = ComponentHelper.GetCombatant(place)!;
        Tarv.Battle.RealTimeAreaCount = 1;
        fight.World.Pass(0.5f);
        Assert.Equal("Armed(Clone)", enemy.SpawnedObject!.Name);
        Tarv.Battle.RealTimeAreaCount = 0;
        var (least, most) = (float.PositiveInfinity, 0f);
        // 400 steps of 0.02 seconds make 8 seconds. The towers are 10 apart and the speed is 5, so
        // one way takes 2 seconds and the guard has time to reach both towers more than once.
        for (var i = 0; i < 400; i++)
        {
            fight.World.Step(0.02f);
            var z = enemy.SpawnedObject!.Transform.Position.Z;
            (least, most) = (MathF.Min(least, z), MathF.Max(most, z));
        }
        Assert.Equal((5, 15), (MathF.Round(least), MathF.Round(most)));
    }

    /// <summary>The event that stops the sentry is broken off after the fight. One sentry has no move AI, and gets none with the sword.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void ASentryWithAnotherFigureIsBlockedUntilTheEventEnds(bool hasMoveAI)
    {
        using var fight = new ArenaFight(fighters: fighter =>
        {
            DrawSword(fighter);
            fighter.useMoveAI = true;
        });
        var place = fight.World.Add("Sentry");
        place.Active = false;
        var sentry = place.Add<AddCombatant>();
        (sentry.factionID, sentry.battleType, sentry.combatantSetting.id) = (1, BattleSystemType.RealTime, ArenaFight.Enemy);
        (sentry.blockMoveAI, place.Active) = (!hasMoveAI, true);
        var bell = fight.World.Add("Bell");
        var ringing = bell.AddEvent(new GameEvent { actor = [new(ActorType.StartingObject)] }.With(
            new BlockMoveAIStep { block = true, useObject = true, onObject = new(0) }, new WaitStep { time = new(100) }));
        fight.World.Pass(0.1f);
        var enemy = ComponentHelper.GetCombatant(place)!;
        ringing.StartEvent(place);
        // 1 draws the sword and 0 puts it away. The sentry must be blocked after both exchanges,
        // although the blocking step ran only once, before them.
        foreach (var areas in new[] { 1, 0 })
        {
            Tarv.Battle.RealTimeAreaCount = areas;
            fight.World.Pass(0.1f);
            // Null means that there is no move AI. One that came with the new figure would give
            // true or false and fail here.
            Assert.Equal(hasMoveAI ? true : null, enemy.MoveAI?.blocked);
        }
        // The event waits 100 seconds, so it is the removal of its object that ends it here. This
        // must release the move AI that the sentry has now, after two exchanges.
        EngineObject.DestroyNow(bell);
        Assert.Equal(hasMoveAI ? false : null, enemy.MoveAI?.blocked);
    }

    [Fact]
    public void AnEnemyWithAnotherFigureFightsInTheSameArenaAgain()
    {
        using var fight = new ArenaFight(fighters: DrawSword);
        var place = fight.World.Add("Champion");
        var champion = place.Add<AddCombatant>();
        (champion.factionID, champion.combatantSetting.id, champion.battleComponentObject) = (1, ArenaFight.Enemy, fight.Arena.WorldObject);
        fight.Arena.WorldObject.Active = true;
        fight.World.Pass(0.1f);
        var enemy = ComponentHelper.GetCombatant(place)!;
        // The second round matters most: by then the enemy has changed figures twice, and
        // CreateBattle must still find the arena that was set on the first object.
        for (var round = 0; round < 2; round++)
        {
            Assert.Same(fight.Arena, BattleComponent.CreateBattle([enemy]));
            fight.Arena.StartEvent(fight.Player.SpawnedObject);
            fight.World.Pass(0.1f);
            Assert.True(enemy.Battle.InBattle);
            fight.Player.Battle.Escape();
            fight.World.Pass(0.1f);
        }
    }

    /// <summary>The first enemy is there from the beginning. The second one joins the running fight.</summary>
    [Fact]
    public void EnemiesWithoutAnotherFigureKeepTheOneForBattles()
    {
        using var fight = new ArenaFight(fighters: DrawSword);
        // Without a prefab there is nothing to change back to after the battle. The enemy must
        // then keep the armed figure and not lose its object.
        Tarv.Combatants.Get(ArenaFight.Enemy).prefab = null;
        var first = fight.Begin()[0];
        fight.World.Pass(0.1f);
        var second = ArenaFight.Make(ArenaFight.Enemy, first.Group);
        Tarv.Battle.Join(second);
        foreach (var isFighting in new[] { true, false })
        {
            fight.World.Pass(0.1f);
            foreach (var enemy in new[] { first, second })
                Assert.Equal((isFighting, "Armed(Clone)"), (enemy.Battle.InBattle, enemy.SpawnedObject.Alive()?.Name));
            fight.Player.Battle.Escape();
        }
    }

    [Fact]
    public void AHeroPutsTheSwordAwayIfThereIsNobodyToFight()
    {
        using var fight = new ArenaFight(fighters: DrawSword);
        (fight.Arena.combatant, fight.Arena.WorldObject.Active) = ([], true);
        fight.World.Step(0.02f);
        // The arena has no enemies, so the fight must be over when StartEvent returns, and the
        // hero must have his first figure again without another frame.
        fight.Arena.StartEvent(fight.Player.SpawnedObject);
        Assert.Equal((false, "Body(Clone)"), (Tarv.Control.InBattle, fight.Player.SpawnedObject!.Name));
    }

    /// <summary>A new figure would stand up.</summary>
    [Fact]
    public void AFallenEnemyKeepsTheSword()
    {
        using var fight = new ArenaFight(fighters: fighter =>
        {
            DrawSword(fighter);
            fighter.deathKeepPrefab = true;
        });
        var enemy = fight.Begin(enemies: 2)[0];
        fight.World.Pass(0.1f);
        var body = enemy.SpawnedObject;
        ArenaFight.Kill(enemy, by: fight.Player);
        fight.World.Pass(0.5f);
        // Compares the object itself and not its name, because a new copy of the same figure must
        // fail too.
        Assert.Equal((true, false, body), (enemy.Dead, enemy.Battle.InBattle, enemy.SpawnedObject));
    }
}
