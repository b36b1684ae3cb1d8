/*
 * Puts the hero at the origin of a small map and a friend north of him, then moves them frame by
 * frame and judges by distance who was let through, stopped or pushed. Start prepares the pair,
 * Walk moves one of them and measures the largest jump, and North reads the progress. Directions
 * go through map.At, so the same numbers serve both kinds of map.
 */
using System.Numerics;
using Halden;
using TarvFramework.Tests.FlatGames;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests whether a leader can walk through somebody who stands four metres north of him, in 3D and in 2D.</summary>
public class FollowerTests
{
    private static (Combatant Leader, Combatant Other) Start(MapGame map, bool follows = true, Group? group = null)
    {
        map.Start(
            project => project.With<MoveAIsSettings>(section =>
                section.data = [new("Mind") { compAdd = true, horizontalPlane = map.Plane, followLeader = follows }]),
            fighters: static fighter => fighter.useMoveAI = true);
        map.Enter(MapGame.Hero, 0, 0);
        var other = map.Enter(MapGame.Friend, 0, 4, group: group ?? Tarv.Game.ActiveGroup);
        map.Wait();
        return (map.Player, other);
    }

    /// <summary>Moves a combatant for some seconds, and returns the greatest distance of a single frame, in metres.</summary>
    private static float Walk(MapGame map, Combatant combatant, float east, float north, float seconds)
    {
        var (body, fastest) = (combatant.SpawnedObject!, 0f);
        for (var time = 0f; time < seconds; time += 0.02f)
        {
            // Read before the frame passes, so that a push by the game counts as well as the step
            // made here.
            var before = body.Transform.Position;
            map.Wait(0.02f);
            Ground.Move(body.Get<CharacterMover>(), (map.At(east, north) + Ground.Gravity) * 0.02f);
            fastest = System.MathF.Max(fastest, Vector3.Distance(before, body.Transform.Position));
        }
        return fastest;
    }

    /// <summary>
    /// Projecting on the map's north gives the progress in metres, whichever axis that is.
    /// </summary>
    private static float North(MapGame map, Combatant combatant) => Vector3.Dot(combatant.SpawnedObject!.Transform.Position, map.At(0, 1));

    [Theory]
    [InlineData("a follower", true)]
    [InlineData("a follower in a real-time area without enemies", true)]
    [InlineData("a follower in a fight", false)]
    [InlineData("a friend who doesn't follow", false)]
    [InlineData("a follower of somebody else", false)]
    [InlineData("a leader whom the walker follows", false)]
    public void OnlyFollowersLetTheirLeaderPass(string who, bool passes)
    {
        foreach (var isFlat in new[] { false, true })
        {
            using var map = new MapGame(isFlat);
            var (leader, other) = Start(map, follows: who != "a friend who doesn't follow", who == "a follower of somebody else" ? new(0) : null);
            if (who == "a follower in a real-time area without enemies")
                map.Put<RealTimeBattleArea>(0, 0);
            if (who == "a follower in a fight")
                other.Battle.ClearBattle(start: true);
            // The roles are swapped here: the walker is still the variable leader, but now follows
            // the other.
            if (who == "a leader whom the walker follows")
                Tarv.Game.PlayerHandler.SetPlayer(other, moveOldBack: false);
            Walk(map, leader, 0, 4, 2);
            // In the area case the follower counts as being in battle and must still give way, so
            // InBattle alone doesn't make him solid.
            Assert.Equal(who.Contains("area"), Tarv.Battle.IsRealTimeArea && other.Battle.InBattle);
            // Two seconds at 4 metres per second would reach 8, while a blocked walker stays short
            // of the friend at 4.
            Assert.Equal(passes, North(map, leader) > 4);
        }
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void AFightThatBeginsWhileTheLeaderIsInsideAFollowerThrowsNobody(bool isFlat)
    {
        using var map = new MapGame(isFlat);
        var (leader, follower) = Start(map);
        // This covers about 3.6 metres, so the leader stops inside the follower.
        Walk(map, leader, 0, 4, 0.9f);
        follower.Battle.ClearBattle(start: true);
        Assert.InRange(Walk(map, leader, 0, 0, 0.2f), 0, 0.01f);
        // A normal frame at this speed covers 0.02 metres, and 0.08 in the next walk. The limits
        // lie just above, so any push would exceed them.
        Assert.InRange(Walk(map, follower, 0, 1, 0.2f), 0, 0.03f);
        Assert.InRange(Walk(map, leader, 0, -4, 1), 0, 0.09f);
        // They are apart now, so the follower has become solid.
        Walk(map, leader, 0, 4, 2);
        // The leader starts near -0.4 and would get to about 7.6 if nobody stopped him.
        Assert.InRange(North(map, leader), 0, 3.5f);
    }
}
