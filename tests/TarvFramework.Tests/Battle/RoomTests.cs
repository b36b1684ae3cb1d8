/*
 * Checks where people end up when a fight begins, or friends appear, in a space that reaches two
 * units from its middle. Enter builds the surroundings for one Limit and sets the battle spots
 * three units ahead and behind, which is outside. The tests then make the fighters and pass their
 * positions to AreInTheRoom, which judges bounds, ground and distances. One test checks the
 * opposite case, an arena whose spots stay as configured.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Fighters and friends appear in a small room, too near to its walls for their usual places.</summary>
public class RoomTests
{
    /// <summary>
    /// Boxes and Triangles share walls and floor but differ in their colliders. Map turns the room
    /// into the XY plane, and Abyss has a floor that ends at the limit instead of walls.
    /// </summary>
    public enum Limit { Boxes, Triangles, Map, Abyss }

    /// <summary>How far people can go from the middle of the room.</summary>
    private const float Room = 2;

    /// <summary>Makes a room in whose middle the player stands. Its ground is one unit below.</summary>
    private static ArenaFight Enter(Limit limit)
    {
        var world = World.Create();
        var figure = world.Add("Figure").Add<CharacterMover>().WorldObject;
        figure.Transform.Position = new(1000, 0, 0);
        var isMap = limit == Limit.Map;
        if (limit == Limit.Abyss)
            Block(new(0, -2, 0), new(2 * Room, 2, 2 * Room));
        else
            for (var side = -1; side <= 1; side += 2)
            {
                // A wall one unit thick around x = 3 begins at 2.5, so somebody who stands at the
                // limit of 2 has half a unit left.
                Block(new(side * (Room + 1), 0, 0), new(1, 9, 9));
                Block(isMap ? new(0, side * (Room + 1.5f), 0) : new(0, 0, side * (Room + 1)), isMap ? new(9, 1, 9) : new(9, 9, 1));
            }
        if (limit is Limit.Boxes or Limit.Triangles)
            Block(new(0, -2, 0), new(99, 2, 99));
        return new(project => project
            .With<GameSettings>(settings => (settings.horizontalPlane, settings.spawnGroup) = (isMap ? HorizontalPlaneType.XY : HorizontalPlaneType.XZ, true))
            .With<BattleSpotsSettings>(spots => (spots.playerSpot, spots.enemySpot) = ([Spot(-1, -3), Spot(1, -3)], [Spot(-1, 3), Spot(1, 3)])),
            fighters: fighter => fighter.prefab = figure, world: world);

        void Block(Vector3 middle, Vector3 size)
        {
            var block = world.Add("Block");
            (block.Transform.Position, block.Transform.LocalScale) = (middle, size);
            if (limit == Limit.Triangles)
                block.Add<MeshCollider>().Mesh = Shapes.Box();
            else
                block.Add<BoxCollider>();
        }

        GroupSpots Spot(float x, float ahead) => new() { spot = new() { spot = isMap ? new(x, ahead, 0) : new(x, 0, ahead) } };
    }

    private static void AreInTheRoom(Limit limit, IEnumerable<Vector3> places)
    {
        Vector3[] all = [.. places];
        // Above the abyss, people can stand on the very edge.
        var room = Room + (limit == Limit.Abyss ? 0.5f : 0.01f);
        // One of Y and Z is the height, which the next check holds near 0, so their sum gives the
        // depth in either plane.
        Assert.All(all, place => Assert.True(MathF.Abs(place.X) < room && MathF.Abs(place.Y + place.Z) < room, $"{place} is outside."));
        Assert.All(all, place => Assert.Equal(0, limit == Limit.Map ? place.Z : place.Y, 0.1f));
        Assert.All(all, place => Assert.All(all, other => Assert.True(place == other || Vector3.Distance(place, other) > 0.9f, $"{place} and {other} overlap.")));
        // The distance check skips equal positions, because each place also meets itself. Two
        // people on exactly the same spot are only noticed here.
        Assert.Distinct(all);
    }

    [Theory]
    [InlineData(Limit.Boxes), InlineData(Limit.Triangles), InlineData(Limit.Map), InlineData(Limit.Abyss)]
    public void EverybodyStaysInTheRoomInWhichAFightBegins(Limit limit)
    {
        using var fight = Enter(limit);
        var friend = ArenaFight.Make(ArenaFight.Hero, Tarv.Game.ActiveGroup);
        var group = new Group(1);
        Combatant[] enemies = [ArenaFight.Make(ArenaFight.Enemy, group), ArenaFight.Make(ArenaFight.Enemy, group)];
        // Only the first enemy gets a body before the fight. The second takes part through the
        // group they share.
        enemies[0].Spawn(limit == Limit.Map ? new(0, 1.5f, 0) : new(0, 0, 1.5f));
        BattleComponent.CreateBattle([enemies[0]])!.StartEvent((IEventStarter?)null);
        AreInTheRoom(limit, ((Combatant[])[fight.Player, friend, .. enemies]).Select(fighter => fighter.BattleSpot!.Transform.Position));
    }

    [Fact]
    public void AnArenaThatStandsInTheSceneKeepsItsSpots()
    {
        using var fight = Enter(Limit.Boxes);
        // The configured depth of 3 is expected unchanged, although it is beyond the room's limit
        // of 2.
        Assert.Equal(new(-1, 0, 3), fight.Begin()[0].BattleSpot!.Transform.Position);
    }

    [Theory]
    [InlineData(Limit.Boxes), InlineData(Limit.Triangles), InlineData(Limit.Map), InlineData(Limit.Abyss)]
    public void FriendsAppearOnTheGroundBesideAPlayerWithHisBackToTheWall(Limit limit)
    {
        using var fight = Enter(limit);
        var player = fight.Player.SpawnedObject!.Transform;
        // The player has to move before the friends are made, since they look for places around
        // him. Only 0.1 is left behind him.
        player.Position = limit == Limit.Map ? new(0, -1.9f, 0) : new(0, 0, -1.9f);
        Combatant[] friends = [ArenaFight.Make(ArenaFight.Hero, Tarv.Game.ActiveGroup), ArenaFight.Make(ArenaFight.Hero, Tarv.Game.ActiveGroup)];
        AreInTheRoom(limit, [player.Position, .. friends.Select(friend => friend.SpawnedObject!.Transform.Position)]);
    }
}
