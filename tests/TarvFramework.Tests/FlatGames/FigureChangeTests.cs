/*
 * Checks that triggers, areas, cameras and fights go on undisturbed when a combatant's object is
 * replaced at the beginning or end of a fight. StartWithSwords gives each fighter a plain figure
 * and one for battles, and Zone lays triggers of different sizes around the centre of the map. The
 * tests then move the player, switch fights on and off through RealTimeAreaCount, an arena or
 * Escape, and let time pass. Counters in the game's variables, health and the running battle show
 * whether a change of figure was taken for somebody entering or leaving.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests.FlatGames;

/// <summary>
/// Tests combatants who have another figure in fights, in a 3D game and in a 2D one. Nobody may notice that it is another object.
/// </summary>
public class FigureChangeTests
{
    /// <summary>
    /// Says how the battle figure's collider differs from the plain one. The new collider may be
    /// equal, too small to reach what the old one touched, missing, or on a child instead of the
    /// figure itself.
    /// </summary>
    public enum Armed { AsBefore, Smaller, WithoutCollider, OnlySwordHasCollider }

    private static WorldObject Figure(MapGame map, float size, bool isOnSword = false)
    {
        var figure = World.Current.Add("Figure");
        // The figures are templates, but they are also objects in the world. Far away from the
        // centre, they can't touch the zones of a test.
        figure.Transform.Position = new(2000, 0, 0);
        // Size 0 makes a figure without a collider.
        if (size > 0)
            map.Shape(isOnSword ? World.Current.Add("Sword", figure) : figure, size, size);
        return figure;
    }

    /// <summary>Starts a game in which everybody has another figure in fights.</summary>
    /// <param name="fill">Adds parts to each of the two figures.</param>
    private static void StartWithSwords(MapGame map, Action<CombatantSetting, WorldObject>? fill = null, Func<WorldObject>? armed = null) => map.Start(
        project => project
            .With<AbilitiesSettings>(section => section.data = [ArenaFight.Cut()])
            .With<AreasSettings>(section => section.data = [new("Land"), new("Town")])
            .With<BattleTextsSettings>(section => section.showInfo = false),
        hasBody: false, fighters: fighter =>
        {
            // Fights must begin only when a test or its arena starts them, not because two enemies
            // stand near each other.
            fighter.autoStartBattles = false;
            fighter.prefab = Figure(map, 1);
            // While its owner is in battle, this figure replaces the plain one. Without armed, it
            // has the same size, so only the object changes.
            fighter.conditionalPrefab =
                [new() { prefab = armed?.Invoke() ?? Figure(map, 1), req = [new() { status = new() { statusNeeded = StatusNeeded.InBattle } }] }];
            // The plain figure comes first, then the battle figure. A test can compare its
            // argument with fighter.prefab to add a part to one of them only.
            fill?.Invoke(fighter, fighter.prefab);
            fill?.Invoke(fighter, fighter.conditionalPrefab[0].prefab!);
        });

    /// <summary>
    /// Each zone is centred on (0, 0), so it reaches half its size to each side: a zone of size 8
    /// begins at -4.
    /// </summary>
    private static T Zone<T>(MapGame map, float size, Action<T> fill) where T : Script, new() => map.Put<T>(0, 0, fill: zone =>
    {
        map.Shape(zone.WorldObject, size, size).IsTrigger = true;
        fill(zone);
    });

    /// <summary>
    /// Adds 1 to the named variable each time the event starts, so a start too many shows up as a
    /// wrong number.
    /// </summary>
    private static void Count(VariableEvent entry, EventStartType start, string name)
    {
        (entry.startType, entry.inBlockedControl) = (start, true);
        entry.variableSetter.gameVariable = [new() { key = new(name), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) }];
    }

    /// <summary>
    /// Two kinds of game, three frame rates and four battle figures make 24 cases.
    /// </summary>
    public static TheoryData<bool, int, Armed> Games => new(
        from isFlat in new[] { false, true } from frameRate in new[] { 50, 60, 144 } from armed in Enum.GetValues<Armed>() select (isFlat, frameRate, armed));

    [Theory]
    [InlineData(false), InlineData(true)]
    public void ABurningBeastHurtsWhoeverStandsNearWhenItAppearsButAFireHurtsOnlyWhoEntersIt(bool isFlat)
    {
        using var map = new MapGame(isFlat);
        StartWithSwords(map, (fighter, figure) =>
        {
            figure.Add<DamageZone>();
            // Only the wolf's battle figure gets flames, so they don't exist before the fight
            // begins.
            if (fighter.GetName() != "Wolf" || figure == fighter.prefab)
                return;
            var flames = World.Current.Add("Flames", figure);
            map.Shape(flames, 4, 4).IsTrigger = true;
            flames.Add<DamageDealer>().alwaysOn = true;
        });
        map.Enter(MapGame.Hero, -10, 0);
        map.Enter(MapGame.Wolf, 2, 0, group: new(1) { BattleType = BattleSystemType.RealTime });
        Zone<DamageDealer>(map, 1, static fire =>
            (fire.alwaysOn, fire.setCombatant, fire.factionID, fire.combatantSetting) = (true, true, 1, new() { id = MapGame.Friend }));
        map.Wait();
        Assert.Equal(100, ArenaFight.HealthOf(map.Player));
        // The hero now covers 0.4 to 1.4 and touches the fire, which ends at 0.5. Entering it
        // costs him 10 health.
        map.Player.SpawnedObject!.Transform.Position = map.At(0.9f, 0);
        map.Wait();
        Assert.Equal(90, ArenaFight.HealthOf(map.Player));
        // Both fighters change figures. The flames around the wolf at 2 reach from 0 to 4 and take
        // 10 from the hero at 0.9. The hero's new figure also appears inside the fire, but that
        // isn't entering: a second burn would leave 70 instead of 80.
        Tarv.Battle.RealTimeAreaCount = 1;
        map.Wait(1);
        Assert.Equal(80, ArenaFight.HealthOf(map.Player));
    }

    /// <summary>The hero walks into a fight twice, and runs away each time. He goes on walking in the trigger.</summary>
    [Theory, MemberData(nameof(Games))]
    public void AHeroWhoDrawsASwordEntersAndLeavesOnlyWhenHeWalks(bool isFlat, int frameRate, Armed armed)
    {
        using var map = new MapGame(isFlat);
        var size = armed switch { Armed.WithoutCollider => 0, Armed.Smaller => 0.2f, _ => 1 };
        StartWithSwords(map, armed: () => Figure(map, size, armed == Armed.OnlySwordHasCollider));
        map.Enter(MapGame.Hero, -10, 0);
        Zone<VariableEvent>(map, 8, static entry => Count(entry, EventStartType.TriggerEnter, "entered"));
        Zone<VariableEvent>(map, 8, static entry => Count(entry, EventStartType.TriggerExit, "left"));
        Zone<AreaComponent>(map, 8, static town => town.areaID = 1);
        Zone<AreaComponent>(map, 12, static land => land.areaID = 0);
        Zone<BattleComponent>(map, 6, static arena =>
        {
            (arena.useSceneID, arena.startType, arena.battleType) = (false, EventStartType.TriggerEnter, BattleSystemType.RealTime);
            arena.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = MapGame.Wolf } }];
        });
        for (var round = 1; round <= 2; round++)
        {
            map.Player.SpawnedObject!.Transform.Position = map.At(-10, 0);
            // Standing still for a second gives the triggers time to notice the jump back to -10.
            // In the second round, this is where "left" rises to 1.
            Walk(0);
            Assert.Equal((false, round - 1, round - 1), Seen());
            // The hero stops at -3.2. On his way he enters the land at -6, the town and both
            // counters at -4, and the arena at -3. The fight changes his figure inside the
            // counters' zones, so "left" must not rise, even if the new figure has no collider.
            Walk(6.8f);
            Assert.Equal((true, round, round - 1), Seen());
            map.Player.Battle.Escape();
            Walk(0.2f);
            Assert.Equal((false, round, round - 1), Seen());
            // The land surrounds the town. If the change of figure counted as entering the land
            // again, the area would be 0.
            Assert.Equal(1, Tarv.Game.AreaID);
        }

        void Walk(float way)
        {
            for (var i = 0; i < frameRate; i++)
            {
                // Each call lasts one second at any frame rate. The object is read anew in each
                // frame, because a change of figure puts another one in its place.
                map.Player.SpawnedObject!.Transform.Position += map.At(way / frameRate, 0);
                World.Current.Step(1f / frameRate);
            }
        }

        (bool, float, float) Seen() => (Tarv.Battle.IsBattleRunning, Tarv.Game.Variables.GetFloat("entered"), Tarv.Game.Variables.GetFloat("left"));
    }

    /// <summary>The robber's event is a part of both his figures. He and the hero draw their swords together, and put them away.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void ARobberWhoDrawsASwordDoesNotSpeakAgain(bool isFlat)
    {
        using var map = new MapGame(isFlat);
        StartWithSwords(map, (fighter, figure) =>
        {
            if (fighter.GetName() != "Wolf")
                return;
            var reach = World.Current.Add("Reach", figure);
            map.Shape(reach, 4, 4).IsTrigger = true;
            Count(reach.Add<VariableEvent>(), EventStartType.TriggerEnter, "spoken");
        });
        map.Enter(MapGame.Hero, -10, 0);
        map.Enter(MapGame.Wolf, 0, 0, group: new(1) { BattleType = BattleSystemType.RealTime });
        for (var visit = 1; visit <= 2; visit++)
        {
            map.Player.SpawnedObject!.Transform.Position = map.At(-10, 0);
            map.Wait();
            // The wolf's reach begins at -2, and the hero now covers -2.5 to -1.5, so he stands in
            // it.
            map.Player.SpawnedObject.Transform.Position = map.At(-2, 0);
            map.Wait();
            foreach (var areas in new[] { 1, 0 })
            {
                Tarv.Battle.RealTimeAreaCount = areas;
                map.Wait();
                // Both objects have been replaced, so the colliders that touch are new on both
                // sides. The count must still follow the visits, not the changes of figure.
                Assert.Equal((areas == 1, visit), (map.Player.Battle.InBattle, Tarv.Game.Variables.GetFloat("spoken")));
            }
        }
    }

    /// <summary>The player has walked four of the six units after which a random battle is certain when he has to fight somebody else.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void CamerasAndRandomBattlesDoNotBeginAgainWhenTheHeroDrawsASword(bool isFlat)
    {
        using var map = new MapGame(isFlat);
        StartWithSwords(map);
        Zone<CameraEvent>(map, 20, static _ => { });
        Zone<RandomBattleArea>(map, 20, static wood =>
        {
            (wood.battleType, wood.battleChance, wood.checkInterval, wood.maxBattleDistance) = (BattleSystemType.RealTime, 1e-6f, 0, 6);
            wood.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = MapGame.Wolf } }];
        });
        map.Enter(MapGame.Hero, -15, 0);
        map.Wait();
        foreach (var east in new[] { -8, -4 })
        {
            map.Player.SpawnedObject!.Transform.Position = map.At(east, 0);
            map.Wait();
        }
        foreach (var areas in new[] { 1, 0 })
        {
            Tarv.Battle.RealTimeAreaCount = areas;
            for (var i = 0; i < 20; i++)
            {
                World.Current.Step(1 / 144f);
                // Checking after each short frame also catches a camera that is released and
                // blocked again in between.
                Assert.True(Tarv.Control.CameraBlocked);
            }
            Assert.Equal(areas == 1, Tarv.Control.InBattle);
        }
        // Three more units make 4 + 3 = 7, which is over the limit of 6. Had the change of figure
        // reset the distance, 3 wouldn't be enough.
        map.Player.SpawnedObject!.Transform.Position = map.At(-1, 0);
        map.Wait();
        Assert.True(Tarv.Battle.IsBattleRunning);
    }
}
