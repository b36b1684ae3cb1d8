/*
 * Runs small simulated duels and checks where the combatants go and which movement mode they are
 * in. Nearly all tests build their duel with Make, which gives the fighters one move AI that the
 * test adjusts. The hero stands at the origin and the foe two metres ahead of him, until a test
 * moves them. A test then gives an order or changes the situation, lets time pass with Step, and
 * compares positions with what the speed allows. World.Current and the static Tarv are shared by
 * all of them, so each test disposes of its duel at its end.
 */
using System;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests how combatants move when an AI controls them. Their speed is five metres per second.</summary>
public class MoveAITests
{
    /// <summary>
    /// The actions run after the defaults have been set, so a test only states what differs. The
    /// long AI timeout keeps the fighters' own actions from disturbing their walk. A test that
    /// needs frequent actions lowers it through the fighters parameter.
    /// </summary>
    private static Duel Make(
        Action<MoveAISetting> mind, Action<CombatantSetting>? fighters = null, Action<Ability>? cut = null, bool isFlat = false) => new(
        cut,
        fighter =>
        {
            (fighter.aiTimeout, fighter.useMoveAI) = (100, true);
            fighters?.Invoke(fighter);
        },
        project => project
            .With<GameSettings>(section => section.horizontalPlane = isFlat ? HorizontalPlaneType.XY : HorizontalPlaneType.XZ)
            .With<BattleSystemSettings>(section => section.realTime.allowMoveAI = true)
            .With<MoveAIsSettings>(section =>
            {
                // The same speed for following, hunting, fleeing and waypoints lets the tests
                // calculate distances simply: a second of walking is five metres. Other speeds,
                // such as that for giving way, keep their defaults.
                var pace = new MoveSpeed(MoveSpeedType.Value, 5);
                section.data = [new("Mind") { compAdd = true, followSpeed = pace, huntingSpeed = pace, fleeSpeed = pace, waypointSpeed = pace }];
                mind(section.data[0]);
            }));

    /// <summary>
    /// Measures from centre to centre and ignores the radius of the bodies.
    /// </summary>
    private static float Distance(Combatant one, Combatant other) =>
        Vector3.Distance(one.SpawnedObject!.Transform.Position, other.SpawnedObject!.Transform.Position);

    /// <summary>
    /// Puts the combatant on the line through the hero's starting point and sets the other two
    /// coordinates to zero.
    /// </summary>
    private static void Place(Combatant combatant, float z) => combatant.SpawnedObject!.Transform.Position = new(0, 0, z);

    /// <summary>
    /// The follower begins to walk at a gap of 5.5 metres between the bodies, and stops at 4.5. Between the centres, it is a metre more.
    /// </summary>
    [Fact]
    public void AFollowerStartsAtAGreaterDistanceThanItStops()
    {
        // With a radius of 0.5 for each of them, the gap is the distance minus one metre. The
        // follower begins at z = 8 and the leader at z = 2: the distance is 6 and the gap 5.
        using var duel = Make(mind => mind.followLeader = true, fighter => fighter.boxRadius = 0.5f);
        var (leader, follower) = (duel.Foe, duel.Enter(1, duel.Foe.Group, new(0, 0, 8)));
        Tarv.Battle.Join([follower]);
        duel.Step(0.5f);
        // A gap of 5 lies between the two limits, so a follower that stands must not move at all.
        // That is why the comparison has no tolerance.
        Assert.Equal(6, Distance(leader, follower));
        // Now the distance is 6.5 and the gap 5.5, which is just enough to start. The follower
        // stops at a gap of 4.5, so at a distance of 5.5.
        Place(follower, 8.5f);
        duel.Step(1);
        Assert.Equal(5.5f, Distance(leader, follower), 0.1f);
    }

    /// <summary>
    /// At first, the leader carries the follower, or the follower carries the leader. Meanwhile, the follower
    /// looks for the component that moves its own object.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void CombatantsWhoCarryEachOtherMoveOnlyThemselves(bool isCarried)
    {
        using var duel = Make(mind => mind.followLeader = true);
        var (leader, follower) = (duel.Foe, duel.Enter(1, duel.Foe.Group, new(0, 0, 1)));
        Tarv.Battle.Join([follower]);
        var (front, back) = (leader.SpawnedObject!, follower.SpawnedObject!);
        // Both objects have a mover. A search that also looked at parents or children could
        // therefore find the wrong one.
        front.Add<CharacterMover>();
        back.Add<CharacterMover>();
        // The follower's present mover has to go at once, so that the follower must search again
        // during the next step, while the two are still connected.
        foreach (var mover in back.GetAll<SimpleMove>())
            EngineObject.DestroyNow(mover);
        (isCarried ? back : front).Transform.Parent = (isCarried ? front : back).Transform;
        duel.Step(0.1f);
        // They are separated before the follower is placed, so that its way no longer carries the
        // leader along or depends on the leader's position.
        back.Transform.Parent = front.Transform.Parent = null;
        Place(follower, 20);
        var before = front.Transform.Position;
        duel.Step(1);
        Assert.Equal(before, front.Transform.Position);
        // The follower starts at 20 and walks for a second, so it should be near 15. Anything up
        // to 18 shows that it has moved by itself.
        Assert.InRange(back.Transform.Position.Z, 0, 18);
    }

    [Fact]
    public void ACarriedCombatantMovesOnlyItsOwnCustomComponent()
    {
        // The component is found by its type name and called by its method name. The type is
        // nested, so the name must be the full one, in which a plus sign separates it from the
        // outer class.
        using var duel = Make(mind => (mind.followLeader, mind.compAdd, mind.compType, mind.compName, mind.compPositionMethod) =
            (true, false, MoveComponentType.Custom, typeof(Glider).FullName!, nameof(Glider.GlideTo)));
        var (leader, follower) = (duel.Foe, duel.Enter(1, duel.Foe.Group, new(0, 0, 20)));
        Tarv.Battle.Join([follower]);
        var (front, back) = (leader.SpawnedObject!, follower.SpawnedObject!);
        // The leader gets the same component, so that a search among the parents would find a
        // wrong match.
        var glider = front.Add<Glider>();
        back.Add<Glider>();
        back.Transform.Parent = front.Transform;
        duel.Step(1);
        Assert.Equal((false, true), (glider.HasMoved, back.Get<Glider>()!.HasMoved));
    }

    public sealed class Glider : Script
    {
        public bool HasMoved { get; private set; }

        /// <summary>
        /// It only records the call and doesn't move the object. The follower thus stays 18 metres
        /// away and has a reason to go on.
        /// </summary>
        public void GlideTo(Vector3 position) => HasMoved = true;
    }

    [Fact]
    public void CautiousCombatantsKeepTheirDistanceEvenWhileCasting()
    {
        // The cast takes nine seconds, far longer than the rest of the test. If it is over early,
        // it can only have been cancelled.
        using var duel = Make(mind =>
        {
            (mind.useDetection, mind.detection) = (true, [new()]);
            (mind.caution.enabled, mind.caution.criticalCancelCasting) = (true, true);
        }, cut: cut => (cut.level[0].active!.useCastTime, cut.level[0].active!.castTimeValue, cut.level[0].active!.cancelable) = (true, new(9), true));
        var (hero, foe) = (duel.Hero, duel.Foe);
        foe.AI.Blocked = true;
        Place(foe, 12);
        // The foe comes closer from 12 metres but must stop at about five, although nothing blocks
        // his way.
        duel.Step(3);
        Assert.Equal(5, Distance(hero, foe), 0.11f);

        foe.Actions.Add(Duel.Cut(foe, hero));
        duel.Step(0.5f);
        Assert.True(foe.Actions.CanCancelCast());
        // The hero appears 2.9 metres in front of the foe, which is within the critical range. A
        // tenth of a second must be enough to cancel the cast and to start the retreat.
        Place(hero, foe.SpawnedObject!.Transform.Position.Z - 2.9f);
        duel.Step(0.1f);
        Assert.Equal((false, MoveAIMode.CautionFlee), (foe.Actions.CanCancelCast(), foe.MoveAI!.Mode));
        // The retreat ends at the same distance that the foe kept before.
        duel.Step(2);
        Assert.Equal(5, Distance(hero, foe), 0.2f);
    }

    /// <summary>The hero stands in the middle of a forbidden area that extends four metres to each side.</summary>
    [Theory]
    [InlineData(12, true, false, 4), InlineData(12, false, false, 4), InlineData(12, true, true, 4)]
    [InlineData(3, true, false, 0), InlineData(3, true, true, 0)]
    public void HuntersStopAtAForbiddenAreaUnlessTheyAreInIt(float from, bool isSmooth, bool isFlat, float end)
    {
        // The plane has to be set for the move AI as well as for the game, because both have such
        // a setting.
        using var duel = Make(
            mind => (mind.detection, mind.horizontalPlane) = ([new()], isFlat ? HorizontalPlaneType.XY : HorizontalPlaneType.XZ), isFlat: isFlat);
        var (body, area) = (duel.Foe.SpawnedObject!.Transform, World.Current.Add("Area"));
        // A flat game lies in the XY plane and needs a two-dimensional collider. In both cases the
        // area reaches from −4 to 4, so a hunter from 12 stops at 4, while one that starts at 3 is
        // already inside and may go on to the hero at 0.
        if (isFlat)
            area.Add<BoxCollider2D>().Size = new(8, 8);
        else
            area.Add<BoxCollider>().Size = new(8, 1, 8);
        area.Add<MoveAIArea>();
        duel.Foe.AI.Blocked = true;
        body.Position = isFlat ? new(0, from, 0) : new(0, 0, from);
        // The mover is added by hand before the first step, so that the test can choose whether it
        // moves smoothly.
        duel.Foe.SpawnedObject.Add<SimpleMove>().smooth = isSmooth;
        duel.Step(0.1f);
        duel.Foe.MoveAI!.SetTarget(duel.Hero, MoveAIMode.Hunt);
        // The longest way is eight metres, which takes 1.6 seconds. The rest of the time would
        // reveal a hunter that creeps into the area after it has stopped.
        duel.Step(6);
        Assert.Equal(end, body.Position.Length(), 0.2f);
    }

    /// <summary>
    /// The hero stands in one of two rooms, which together are 16 metres long. They share a wall or overlap. The monster hunts him from all sides.
    /// </summary>
    [Theory]
    [InlineData(8, 1), InlineData(8, -1), InlineData(12, 1), InlineData(12, -1)]
    public void MonstersStayOutsideASafePlaceOfTwoAreas(float length, int side)
    {
        using var duel = Make(static mind => mind.detection = [new()]);
        AddRooms(length, side, allowsMoveAI: false);
        duel.Foe.AI.Blocked = true;
        // At z = 5, the hero is in the far room only, even when the rooms overlap between −4 and
        // 4. The monster must also respect the other room, which lies in its way when it comes
        // from behind.
        Place(duel.Hero, 5);
        var body = duel.Foe.SpawnedObject!.Transform;
        for (var angle = 0; angle < 360; angle += 30)
        {
            // The twelve starting points lie on a circle with a radius of 15 metres: 0 degrees is
            // (0, 0, 15), and 90 degrees is (15, 0, 0).
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
            body.Position = new(15 * sin, 0, 15 * cos);
            duel.Foe.MoveAI!.SetTarget(duel.Hero, MoveAIMode.Hunt);
            duel.Step(5);
            // Together, the rooms reach to 4 metres in X and to 8 in Z. The limits are 0.2 less,
            // so a monster may stand on the border or slightly over it.
            Assert.False(MathF.Abs(body.Position.X) < 3.8f && MathF.Abs(body.Position.Z) < 7.8f, $"From {angle} degrees, it gets to {body.Position}.");
        }
    }

    /// <summary>The hero walks once around the cave in which the monster has to stay.</summary>
    [Theory]
    [InlineData(8, 1), InlineData(8, -1), InlineData(12, 1), InlineData(12, -1), InlineData(16, 1)]
    public void MonstersFollowTheHeroAlongTheBorderOfTheirCave(float length, int side)
    {
        using var duel = Make(static mind => mind.detection = [new()]);
        AddRooms(length, side, allowsMoveAI: true);
        duel.Foe.AI.Blocked = true;
        // The monster starts in the middle, on the shared wall or in the overlap, so that it
        // belongs to both rooms.
        Place(duel.Foe, 0);
        var body = duel.Foe.SpawnedObject!.Transform;
        foreach (var place in new Vector3[] { new(0, 0, 12), new(8, 0, 0), new(0, 0, -12), new(-8, 0, 7), new(3, 0, 12) })
        {
            duel.Hero.SpawnedObject!.Transform.Position = place;
            duel.Foe.MoveAI!.SetTarget(duel.Hero, MoveAIMode.Hunt);
            // The longest way between two of the nearest points goes from (0, 0, −8) to (−4, 0,
            // 7). It is about 15.5 metres long and takes 3.1 seconds.
            duel.Step(6);
            // The nearest point of the cave is found by limiting each coordinate. For the hero at
            // (−8, 0, 7), it is (−4, 0, 7), and for (3, 0, 12), it is (3, 0, 8).
            var nearest = Vector3.Clamp(place, new(-4, 0, -8), new(4, 0, 8));
            Assert.True(Vector3.Distance(nearest, body.Position) < 0.5f, $"To get at {place}, it goes to {body.Position}.");
        }
    }

    /// <summary>Adds two rooms that extend from −8 to 8 metres, each with the given length.</summary>
    /// <param name="side">1 if the far room is added first, otherwise −1.</param>
    private static void AddRooms(float length, int side, bool allowsMoveAI)
    {
        // With a length of 8, the centres are at 4 and −4, and the rooms meet at 0. With 12, they
        // are at 2 and −2, and the rooms overlap from −4 to 4. With 16, both are at 0, and the
        // rooms coincide. The order matters because a search may stop at the first area it finds.
        foreach (var z in new[] { side * (8 - length / 2), -side * (8 - length / 2) })
        {
            var room = World.Current.Add("Room");
            room.Transform.Position = new(0, 0, z);
            room.Add<BoxCollider>().Size = new(8, 1, length);
            room.Add<MoveAIArea>().allowMoveAI = allowsMoveAI;
        }
    }

    /// <summary>The fighter is cautious and comes within a metre of a friend.</summary>
    [Theory]
    [InlineData(MoveAIMode.Follow, false)]
    [InlineData(MoveAIMode.Hunt, false)]           // to heal the friend
    [InlineData(MoveAIMode.CautionHunt, true)]     // ordered by an event
    public void CautiousCombatantsDoNotRunAwayFromFriends(MoveAIMode mode, bool runsAway)
    {
        // The detection reaches only one metre. The hero is 20 metres away from the foe, so only
        // the friend, who is exactly one metre away, can cause a flight.
        using var duel = Make(mind =>
        {
            (mind.useDetection, mind.detection) = (true, [new() { range = new(1) }]);
            (mind.caution.enabled, mind.caution.criticalAlwaysCheck) = (true, true);
        });
        var friend = duel.Enter(1, duel.Foe.Group, new(0, 0, 21));
        Tarv.Battle.Join([friend]);
        duel.Foe.AI.Blocked = friend.AI.Blocked = true;
        Place(duel.Foe, 20);
        duel.Foe.MoveAI!.SetTarget(friend, mode);
        duel.Step(0.1f);
        // Only the order to hunt the friend cautiously treats him as a danger. In the other two
        // modes the fighter may come as close as it likes.
        Assert.Equal(runsAway, duel.Foe.MoveAI.Mode == MoveAIMode.CautionFlee);
    }

    [Fact]
    public void AnEnragedCombatantHuntsTheNearestFriend()
    {
        // Two things are needed before a friend becomes a target: the move AI must allow it here,
        // and the status effect below must make the combatant attack allies.
        using var duel = Make(mind =>
        {
            (mind.useDetection, mind.detection, mind.detectAttackAllies) = (true, [new()], true);
            mind.hunting.enabled = true;
        });
        var friend = duel.Enter(1, duel.Foe.Group, new(0, 0, 21));
        Tarv.Battle.Join([friend]);
        duel.Foe.AI.Blocked = friend.AI.Blocked = true;
        // The friend at 21 is 6 metres away and the hero 15, so the friend is the nearer target.
        Place(duel.Foe, 15);
        // This counts up the effect directly, as if a status effect had been applied, so the test
        // needs no such effect in its project.
        duel.Foe.Status.ChangeEffectCounters(new() { attackAllies = true }, 1);
        duel.Step(0.1f);
        Assert.Equal(friend, duel.Foe.MoveAI!.TargetCombatant);
    }

    /// <summary>
    /// The guard sees only what is within the 90 degrees ahead. The hero first stands beside the guard's path, and then on it.
    /// </summary>
    [Fact]
    public void InFlatGamesAGuardStaysOnThePlaneAndSeesOnlyAhead()
    {
        using var duel = Make(mind =>
        {
            mind.horizontalPlane = HorizontalPlaneType.XY;
            mind.useDetection = true;
            // With a short timeout, the guard looks around often enough to notice the hero within
            // the half second at the end.
            mind.detectionTimeout = 0.1f;
            mind.hunting.enabled = true;
            mind.detection = [new() { angle = 90, horizontalPlane = HorizontalPlaneType.XY }];
        }, isFlat: true);
        var (guard, body, goal) = (duel.Foe.MoveAI!, duel.Foe.SpawnedObject!.Transform, World.Current.Add("Waypoint"));
        duel.Foe.AI.Blocked = true;
        (body.Position, goal.Transform.Position) = (new(0, 5, 0), new(40, 5, 0));
        guard.SetWaypoints([goal]);
        duel.Step(2);
        // Z must be exactly zero, because the slightest movement in depth would take the guard off
        // the plane.
        Assert.Equal((MoveAIMode.Waypoint, 0f), (guard.Mode, body.Position.Z));
        // In two seconds, the guard can walk ten metres. The lower limit leaves him time to start.
        Assert.InRange(body.Position.X, 5, 11);
        // The hero now stands straight ahead at the guard's height, about ten metres in front of
        // him.
        duel.Hero.SpawnedObject!.Transform.Position = body.Position with { X = 20 };
        duel.Step(0.5f);
        Assert.Equal((MoveAIMode.Hunt, 0f), (guard.Mode, body.Position.Z));
    }

    /// <summary>The combatants' movement isn't measured while the game is paused, so they could seem to be stuck.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void APatrolSkipsNoWaypointAfterAPause(bool isPause)
    {
        using var duel = Make(static _ => { });
        var (guard, body, gate, tower) = (duel.Foe.MoveAI!, duel.Foe.SpawnedObject!.Transform, World.Current.Add("Gate"), World.Current.Add("Tower"));
        duel.Foe.AI.Blocked = true;
        (gate.Transform.Position, tower.Transform.Position) = (new(40, 0, 2), new(-40, 0, 2));
        guard.SetWaypoints([gate, tower]);
        duel.Step(1);
        Hold(true);
        // Combatants give up a waypoint after a second without progress. The break lasts longer,
        // so if it counted, the guard would turn round to the tower.
        duel.Step(1.5f);
        Hold(false);
        var x = body.Position.X;
        // The speed is checked after a single frame, because a value measured across the break
        // would be wrong just then. It should be near five at once.
        World.Current.Step(0.02f);
        Assert.InRange(duel.Foe.Component!.HorizontalSpeed, 4, 6);
        duel.Step(1);
        // X must grow by about five metres in the next second. Had the guard skipped the gate, X
        // would shrink.
        Assert.InRange(body.Position.X, x + 4, x + 6);

        // Stops the time in one of two ways, by pausing the game or by setting its time scale to
        // zero. The guard must cope with both.
        void Hold(bool on)
        {
            if (isPause)
                Tarv.Game.PauseGame(on);
            else
                Tarv.Game.TimeScale = on ? 0 : 1;
        }
    }

    /// <summary>The first waypoint is far away on one side, the second one on the other side.</summary>
    [Theory]
    [InlineData("join a battle")]
    [InlineData("strike an enemy")]
    [InlineData("hunt too far")]
    [InlineData("hunt too far and rest there")]
    public void PatrolsReturnToTheirWaypointAfterAnInterruption(string task)
    {
        // The move range matters only for the two hunts. The other interruptions must not depend
        // on it.
        using var duel = Make(mind => (mind.useMoveRange, mind.moveRange) = (task.StartsWith("hunt"), new(15)));
        var (guard, body, gate, tower) = (duel.Foe.MoveAI!, duel.Foe.SpawnedObject!.Transform, World.Current.Add("Gate"), World.Current.Add("Tower"));
        duel.Foe.AI.Blocked = true;
        (gate.Transform.Position, tower.Transform.Position) = (new(14, 0, 2), new(-14, 0, 2));
        duel.Step(0.1f);
        guard.SetWaypoints([gate, tower]);
        // After a second the guard is about five metres on his way to the gate, so the
        // interruption comes in the middle.
        duel.Step(1);
        if (task == "join a battle")
            duel.Foe.Battle.ClearBattle(start: true);
        else if (task == "strike an enemy")
            guard.ActionFinished([duel.Hero]);
        else
        {
            // At z = 20 the guard is 18 metres from his place, beyond the range of 15, so he must
            // give up the hunt and come back.
            Place(duel.Foe, 20);
            guard.SetTarget(duel.Hero, MoveAIMode.Hunt);
            // In the last case, he can't move for 1.5 seconds and so stays outside his range for a
            // while.
            guard.blocked = task.EndsWith("rest there");
            duel.Step(1.5f);
            guard.blocked = false;
        }
        var farthest = 0f;
        // The guard has ten seconds. He starts at X ≥ 0, and only the way to the tower leads below
        // −1. The gate is at 14, so the test ends successfully as soon as he gets past 13.
        for (var i = 0; i < 100; i++)
        {
            duel.Step(0.1f);
            Assert.True(body.Position.X > -1, $"The guard has left out the gate after {i} steps.");
            if ((farthest = MathF.Max(farthest, body.Position.X)) > 13)
                return;
        }
        Assert.Fail($"The guard has only reached {farthest}.");
    }

    /// <summary>The leader stands still. The first waypoint is too far away from the leader, or exactly where the leader stands.</summary>
    [Theory]
    [InlineData(20), InlineData(0)]
    public void AFollowerSkipsAWaypointThatItsLeaderMakesUnreachable(float x)
    {
        // The leader is at (0, 0, 2). Depending on the case, the gate is 20 metres away from him
        // or at his feet, where the follower would have to give way to him.
        using var duel = Make(static mind => (mind.followLeader, mind.leaderNoWaypoint, mind.giveWay) = (true, false, true));
        var (follower, gate, tower) = (duel.Enter(1, duel.Foe.Group, new(3, 0, 2)), World.Current.Add("Gate"), World.Current.Add("Tower"));
        Tarv.Battle.Join([follower]);
        duel.Foe.AI.Blocked = follower.AI.Blocked = true;
        (gate.Transform.Position, tower.Transform.Position) = (new(x, 0, 2), new(3, 0, 5));
        // The tower is listed three times, so that the follower doesn't set out for the gate again
        // as soon as it has reached the tower.
        follower.MoveAI!.SetWaypoints([gate, tower, tower, tower]);
        for (var i = 0; i < 100 && Vector3.Distance(follower.SpawnedObject!.Transform.Position, tower.Transform.Position) > 0.5f; i++)
            duel.Step(0.1f);
        // Only Z is compared. Both places of the gate have z = 2, like the follower's start, and
        // only the tower has z = 5.
        Assert.Equal(tower.Transform.Position.Z, follower.SpawnedObject!.Transform.Position.Z, 0.5f);
    }

    /// <summary>The guard is on the way to a random place up to 500 metres away when it should only patrol within one metre.</summary>
    [Fact]
    public void ANewMoveAIForgetsTheRandomPlaceOfTheOldOne()
    {
        using var duel = Make(static mind => (mind.randomPatrol, mind.patrolRadius) = (true, 500));
        duel.Foe.AI.Blocked = true;
        // The new move AI is a copy that differs only in its radius. It is appended and so becomes
        // number 1. The IDs must be set again, because the list has been replaced after the start.
        var sentry = (MoveAISetting)Tarv.MoveAIs.GetCopy(0)!;
        sentry.patrolRadius = 1;
        Tarv.MoveAIs.data = [.. Tarv.MoveAIs.data, sentry];
        Tarv.MoveAIs.SetRealIDs();
        duel.Step(1);
        var (guard, start) = (duel.Foe.MoveAI!, duel.Foe.SpawnedObject!.Transform.Position);
        // The middle of the patrol is moved to where the guard is now. Otherwise, he would have to
        // walk back to his old place, and the distance at the end would prove nothing.
        guard.startPosition = start;
        guard.ChangeMoveAI(1);
        guard.ClearTarget();
        duel.Step(3);
        // A guard who kept his old goal would be about 15 metres away after three seconds. With
        // the new radius he stays within three.
        Assert.InRange(Vector3.Distance(start, duel.Foe.SpawnedObject!.Transform.Position), 0, 3);
    }

    /// <summary>The fighter uses an ability on itself every second.</summary>
    [Theory]
    [InlineData(0f, false), InlineData(0.2f, false)]
    [InlineData(0f, true), InlineData(0.2f, true)]
    public void CombatantsWhoActOnThemselvesStillWalkOn(float seconds, bool idles)
    {
        using var duel = Make(
            mind =>
            {
                // The idle event waits for 1.5 seconds. If it started after an action and held the
                // combatant until its end, the fighter would hardly get on, as it acts every
                // second.
                var idle = new TarvMoveEvent();
                idle.SetData(new MoveEvent().With(new WaitStep { time = new(1.5f) }).GetData().GetDataFile("event", false));
                (mind.useIdle, mind.idleBehaviour) = (idles, [new() { eventAsset = idle }]);
            },
            fighter => fighter.aiTimeout = 1, cut => cut.level[0].active!.targetSettings.targetType = TargetType.Self);
        if (seconds > 0)
            Duel.Animate(seconds);
        var gate = World.Current.Add("Gate");
        gate.Transform.Position = new(100, 0, 2);
        duel.Foe.MoveAI!.SetWaypoints([gate]);
        duel.Step(6);
        // This makes sure that the fighter has really used the ability several times. Otherwise,
        // an undisturbed walk would pass the test.
        Assert.True(duel.Foe.Status[Duel.Health].GetValue() < 70, "The fighter hasn't acted.");
        // Without any break, the fighter would walk 30 metres in six seconds. It may lose up to
        // ten of them through its actions.
        Assert.InRange(duel.Foe.SpawnedObject!.Transform.Position.X, 20, 31);
    }

    /// <summary>
    /// Half a second after each action, the fighter acts again. It takes a second to give up a waypoint. Meanwhile, the fighter slides
    /// along the wall, more and more slowly.
    /// </summary>
    [Theory]
    [InlineData(0f, 10), InlineData(2f, 40)]
    public void CombatantsWhoOftenActStillGiveUpAWaypointBehindAWall(float seconds, int within)
    {
        // The ability is replaced by one that only has a target, the fighter itself, so what
        // matters is just that it acts so often.
        using var duel = Make(static _ => { }, fighter => fighter.aiTimeout = 0.5f,
            cut => cut.level[0].active = new() { targetSettings = new() { targetType = TargetType.Self } });
        if (seconds > 0)
            Duel.Animate(seconds);
        var (body, gate, tower) = (duel.Foe.SpawnedObject!, World.Current.Add("Gate"), World.Current.Add("Tower"));
        body.Add<CharacterMover>();
        // The top of the ground is at −1. The wall stands between 2.5 and 3.5 in X and is 100
        // metres long, so the gate at 10 can't be reached by sliding along it within the time.
        var (ground, wall) = (World.Current.Add("Ground").Add<BoxCollider>(), World.Current.Add("Wall").Add<BoxCollider>());
        (ground.Center, ground.Size, wall.Center, wall.Size) = (new(0, -1.5f, 0), new(200, 1, 200), new(3, 0, 0), new(1, 10, 100));
        (gate.Transform.Position, tower.Transform.Position) = (new(10, 0, 2), new(-100, 0, 2));
        duel.Foe.MoveAI!.SetWaypoints([gate, tower]);
        // Below −1, the fighter has turned round to the tower. If it never gives up the gate, the
        // loop ends after the given number of seconds, and the check fails.
        for (var i = 0; i < within && body.Transform.Position.X > -1; i++)
            duel.Step(1);
        // In the last second the fighter walks at most five metres, from just above −1 to about
        // −6. The lower limit leaves a metre to spare.
        Assert.InRange(body.Transform.Position.X, -7, -1);
    }

    [Fact]
    public void CombatantsWhoTrembleAtAWallGiveUpTheirWaypoint()
    {
        // The move AI may not add a component of its own. It must use the Trembler, which ignores
        // where it is told to go and only notes when the goal lies on the other side.
        using var duel = Make(mind => (mind.compAdd, mind.compType, mind.compName, mind.compPositionMethod) =
            (false, MoveComponentType.Custom, typeof(Trembler).FullName!, nameof(Trembler.WalkTo)));
        var (trembler, gate, tower) = (duel.Foe.SpawnedObject!.Add<Trembler>(), World.Current.Add("Gate"), World.Current.Add("Tower"));
        (gate.Transform.Position, tower.Transform.Position) = (new(10, 0, 2), new(-10, 0, 2));
        duel.Foe.MoveAI!.SetWaypoints([gate, tower]);
        // The time must be longer than the second after which a combatant gives up a waypoint.
        duel.Step(2);
        Assert.True(trembler.HasTurnedBack);
    }

    /// <summary>The fighter meets the hero nearly in the middle, and at first slides aside by only two centimetres a second.</summary>
    [Fact]
    public void CombatantsWalkRoundSomebodyInTheirWay()
    {
        // At one metre per second, the way to the gate takes five seconds if nobody is in the way.
        using var duel = Make(mind => (mind.compAdd, mind.compType, mind.waypointSpeed) =
            (false, MoveComponentType.NavigationAgent, new(MoveSpeedType.Value, 1)));
        var (hero, foe, gate, tower) = (duel.Hero.SpawnedObject!, duel.Foe.SpawnedObject!, World.Current.Add("Gate"), World.Current.Add("Tower"));
        var ground = World.Current.Add("Ground").Add<BoxCollider>();
        (ground.Center, ground.Size) = (new(0, -1.5f, 0), new(40, 1, 40));
        hero.Add<CharacterMover>();
        foe.Add<CharacterMover>();
        foe.Add<NavigationAgent>();
        (hero.Transform.Position, gate.Transform.Position, tower.Transform.Position) = (new(2, 0, 2.02f), new(5, 0, 2), new(-10, 0, 2));
        duel.Foe.MoveAI!.SetWaypoints([gate, tower]);
        // Of the 15 seconds, ten are left for the detour. The loop ends once the fighter has
        // passed the hero at 2 and is within a metre of the gate.
        for (var i = 0; i < 15 && foe.Transform.Position.X < 4; i++)
            duel.Step(1);
        Assert.InRange(foe.Transform.Position.X, 4, 5);
    }

    /// <summary>Each way takes ten seconds. After a second without a step, they would give up the waypoint.</summary>
    [Fact]
    public void VerySlowCombatantsGoBackAndForthBetweenTheirWaypoints()
    {
        // The way is only 0.3 metres long, so the stop distance must be much shorter. Otherwise,
        // the fighter would count as having arrived from the start.
        using var duel = Make(mind => (mind.waypointSpeed, mind.waypointStopDistance, mind.autoStop) = (new(MoveSpeedType.Value, 0.03f), 0.02f, false));
        var (body, gate, tower) = (duel.Foe.SpawnedObject!, World.Current.Add("Gate"), World.Current.Add("Tower"));
        (gate.Transform.Position, tower.Transform.Position) = (new(0.3f, 0, 2), new(0, 0, 2));
        duel.Foe.MoveAI!.SetWaypoints([gate, tower]);
        // The third goal shows that the patrol begins again after the last waypoint. Each way may
        // take up to 20 seconds, twice the time it needs.
        foreach (var goal in new[] { 0.3f, 0, 0.3f })
        {
            for (var i = 0; i < 20 && MathF.Abs(body.Transform.Position.X - goal) > 0.03f; i++)
                duel.Step(1);
            Assert.Equal(goal, body.Transform.Position.X, 0.03f);
        }
    }

    /// <summary>Climbs a small stone at the foot of a wall in one frame, and slides off in the next.</summary>
    public sealed class Trembler : Script
    {
        private bool isOnStone;

        public bool HasTurnedBack { get; private set; }

        /// <summary>
        /// Once it has been true, the value stays true, even if a later goal lies ahead again. The
        /// tower is the only waypoint below zero.
        /// </summary>
        public void WalkTo(Vector3 position) => HasTurnedBack |= position.X < 0;

        protected override void EveryFrame()
        {
            // The position changes in each frame, but only between two points six centimetres
            // apart. A check that looked just at the movement from one frame to the next would
            // think that the combatant is getting on.
            isOnStone = !isOnStone;
            Transform.Position = isOnStone ? new(0.06f, 0.1f, 2) : new(0, 0, 2);
        }
    }

    [Fact]
    public void AHealerWhoHasWalkedToAFriendGoesBackToItsWaypoint()
    {
        // The ability may target anybody here, because it is used on a friend.
        using var duel = Make(mind => mind.detection = [new()], cut: static cut =>
        {
            Duel.Reach(cut, 2);
            cut.level[0].active!.targetSettings.targetType = TargetType.All;
        });
        var (healer, friend, gate) = (duel.Foe, duel.Enter(1, duel.Foe.Group, new(0, 0, 12)), World.Current.Add("Gate"));
        Tarv.Battle.Join([friend]);
        healer.AI.Blocked = friend.AI.Blocked = true;
        gate.Transform.Position = new(40, 0, 2);
        healer.MoveAI!.SetWaypoints([gate]);
        var help = Duel.Cut(healer, friend);
        Assert.True(healer.MoveAI.SetActionTarget(help));
        // The friend is ten metres away. In 1.5 seconds the healer walks up to 7.5 of them, so at
        // most about three are left.
        duel.Step(1.5f);
        Assert.InRange(Distance(healer, friend), 0, 3);
        // The healer is told that the action is over without carrying it out. Only the way back
        // matters.
        healer.MoveAI.ActionFinished(help.target);
        duel.Step(2);
        // The gate is far off to the side, so each second towards it adds to the distance. A
        // healer who stayed with his friend would remain within three metres.
        Assert.InRange(Distance(healer, friend), 6, 14);
    }

    /// <summary>The first waypoint is two metres away, which counts as near. Later, the guard may walk near it for two seconds.</summary>
    [Fact]
    public void ACombatantWhoAppearsNearItsFirstWaypointStaysThere()
    {
        // The guard stops once it has been within three metres of the waypoint for two seconds.
        using var duel = Make(static mind => (mind.stopDistance, mind.stopTime, mind.waypointResetTime) = (3, 2, 9));
        var (guard, body, gate) = (duel.Foe.MoveAI!, duel.Foe.SpawnedObject!.Transform, World.Current.Add("Gate"));
        duel.Foe.AI.Blocked = true;
        gate.Transform.Position = new(0, 0, 4);
        guard.SetWaypoints([gate]);
        duel.Step(1);
        // The waypoint at z = 4 is two metres from the guard at z = 2. It counts as reached at
        // once, so the guard doesn't take a step worth mentioning.
        Assert.InRange(body.Position.Z, 2, 2.2f);
        Place(duel.Foe, 12);
        guard.SetWaypoints([gate]);
        // From 12, the guard comes within three metres after one second, at z = 7, and needs only
        // 0.6 seconds more to arrive. The two seconds aren't over by then, so it must walk right
        // up to the waypoint.
        duel.Step(2);
        Assert.InRange(body.Position.Z, 3.5f, 4.5f);
    }

    /// <summary>The guard would stop after being near the waypoint for two seconds.</summary>
    [Fact]
    public void FrozenTimeDoesNotMakeACombatantStopShortOfItsWaypoint()
    {
        using var duel = Make(static mind => (mind.stopDistance, mind.stopTime) = (5, 2));
        var gate = World.Current.Add("Gate");
        duel.Foe.AI.Blocked = true;
        gate.Transform.Position = new(0, 0, 12);
        duel.Foe.MoveAI!.SetWaypoints([gate]);
        // The guard walks from 2 to about 9. It has been within five metres of the waypoint since
        // z = 7, so for about 0.4 seconds.
        duel.Step(1.4f);
        Tarv.Game.TimeScale = 0;
        // These three seconds alone would exceed the limit of two if frozen time counted.
        duel.Step(3);
        Tarv.Game.TimeScale = 1;
        // Three metres are left, which take 0.6 seconds. A guard who had stopped would still be
        // near 9.
        duel.Step(1);
        Assert.InRange(duel.Foe.SpawnedObject!.Transform.Position.Z, 11, 13);
    }

    [Fact]
    public void FleeingWithoutATimeLimitEndsWhenTheEnemyIsOutOfSight()
    {
        // A flee time of zero means that there is no limit, so only losing sight of the enemy can
        // end the flight.
        using var duel = Make(mind =>
        {
            (mind.useDetection, mind.detectionTimeout) = (true, 0.1f);
            mind.detection = [new()];
            (mind.flee.enabled, mind.flee.fleeTime) = (true, 0);
        });
        duel.Foe.AI.Blocked = true;
        Place(duel.Foe, 10);
        duel.Step(0.5f);
        Assert.Equal(MoveAIMode.Flee, duel.Foe.MoveAI!.Mode);
        duel.Step(6);
        // If the flight went on, the foe would be about 40 metres away by now. It must end soon
        // after he has left the range of his detection.
        Assert.InRange(Distance(duel.Hero, duel.Foe), 15, 25);
    }

    /// <summary>The combatant may notice the enemy at first, and may be unable to act for a while.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AFlightThatAnEventOrdersGoesOnWithoutATimeLimit(bool isNoticed)
    {
        // In one case the combatant has no detection at all, so the end of the flight must not
        // depend on whether the enemy is still noticed.
        using var duel = Make(mind =>
        {
            (mind.useDetection, mind.detectionTimeout) = (isNoticed, 0.1f);
            mind.detection = [new()];
            (mind.flee.enabled, mind.flee.fleeTime) = (true, 0);
        });
        duel.Foe.AI.Blocked = true;
        duel.Foe.MoveAI!.SetTarget(duel.Hero, MoveAIMode.Flee);
        duel.Step(2);
        // Being blocked interrupts the flight for a second but must not end it.
        duel.Foe.MoveAI.blocked = true;
        duel.Step(1);
        duel.Foe.MoveAI.blocked = false;
        duel.Step(6);
        // The foe starts at 2 and flees for eight seconds in all, two before the break and six
        // after it: 2 + 8 × 5 = 42 metres.
        Assert.InRange(Distance(duel.Hero, duel.Foe), 35, 45);
    }

    /// <summary>The thief gets his new move AI during the hunt, during his blow, or while an event blocks him. Nothing limits the time of his flight.</summary>
    [Theory]
    [InlineData("hunt", false), InlineData("blow", false), InlineData("block", false)]
    [InlineData("hunt", true), InlineData("blow", true), InlineData("block", true)]
    public void ANewMoveAIEndsAHuntThatItDoesNotAllow(string moment, bool isCautious)
    {
        // The thief approaches the hero either by hunting or by caution. The critical range of
        // zero keeps a cautious thief from running away before the change.
        using var duel = Make(mind =>
        {
            (mind.useDetection, mind.detectionTimeout, mind.detection) = (true, 0.1f, [new()]);
            (mind.hunting.enabled, mind.caution.enabled, mind.caution.criticalRange) = (!isCautious, isCautious, new(0));
        });
        // The second move AI allows neither hunting nor caution, only flight. It is a copy, so the
        // detection stays the same, and becomes number 1 in the list.
        var coward = (MoveAISetting)Tarv.MoveAIs.GetCopy(0)!;
        (coward.hunting.enabled, coward.caution.enabled, coward.flee) = (false, false, new() { enabled = true, fleeTime = 0 });
        Tarv.MoveAIs.data = [.. Tarv.MoveAIs.data, coward];
        Tarv.MoveAIs.SetRealIDs();
        Duel.Animate(0.5f);
        var thief = duel.Foe;
        thief.AI.Blocked = true;
        duel.Step(0.2f);
        // Makes sure that the thief is really after the hero. Otherwise the test could pass
        // without a hunt to end.
        Assert.Equal(isCautious ? MoveAIMode.CautionHunt : MoveAIMode.Hunt, thief.MoveAI!.Mode);
        if (moment == "blow")
            thief.Actions.Add(Duel.Cut(thief, duel.Hero));
        thief.MoveAI.blocked = moment == "block";
        // The change comes 0.2 seconds later, in the middle of the hunt, the blow or the block.
        duel.Step(0.2f);
        thief.MoveAI.ChangeMoveAI(1);
        thief.MoveAI.blocked = false;
        duel.Step(1);
        Assert.Equal(MoveAIMode.Flee, thief.MoveAI.Mode);
        duel.Step(6);
        // This flight, too, ends when the hero is out of sight, so the thief doesn't run the 30
        // metres for which he has time.
        Assert.InRange(Distance(duel.Hero, thief), 15, 25);
    }

    /// <summary>By default, even a coward comes back for his blow. He must not go on hunting after it.</summary>
    [Fact]
    public void ACowardFleesAgainAfterHisBlow()
    {
        // The flight lasts for three seconds, longer than the two that pass after the blow has
        // been ordered. So the coward must still be fleeing when the mode is checked.
        using var duel = Make(static mind => mind.flee = new() { enabled = true, fleeTime = 3 });
        Duel.Animate(0.5f);
        var coward = duel.Foe;
        coward.AI.Blocked = true;
        coward.MoveAI!.SetTarget(duel.Hero, MoveAIMode.Hunt);
        duel.Step(0.1f);
        coward.Actions.Add(Duel.Cut(coward, duel.Hero));
        duel.Step(2);
        Assert.Equal(MoveAIMode.Flee, coward.MoveAI.Mode);
    }

    /// <summary>The foe stands at (0, 2) and looks ahead. He notices only what is behind him, within an angle of 90 degrees.</summary>
    [Theory]
    [InlineData(1, 0, true)]
    [InlineData(-1, 0, true)]
    [InlineData(3, 0, false)]
    [InlineData(1, 4, false)]
    public void ASenseThatPointsBackNoticesBothSides(float x, float z, bool isNoticed)
    {
        // The sense covers 45 degrees to each side of straight back. Seen from the foe, the places
        // (1, 0) and (−1, 0) are about 27 degrees off that direction, and (3, 0) is 56 degrees
        // off. The left and the right side are both tested, because the angles jump from 180 to
        // −180 degrees there.
        using var duel = new Duel();
        duel.Hero.SpawnedObject!.Transform.Position = new(x, 0, z);
        Assert.Equal(isNoticed, new MoveDetection { angle = 90, angleOffset = 180 }.Detected(duel.Foe, duel.Hero));
    }

    /// <summary>
    /// The test holds the fleeing foe in place until the foe turns aside. Then the hero moves only a little way
    /// around the foe, so the foe must keep its new direction.
    /// </summary>
    [Fact]
    public void AFleeingCombatantKeepsTurningAsideWhileThePursuerStaysOnTheSameSide()
    {
        using var duel = Make(mind =>
        {
            (mind.useDetection, mind.detection) = (true, [new()]);
            (mind.flee.enabled, mind.flee.preventCornered, mind.flee.fleeTime) = (true, true, 9);
        });
        var (hero, foe) = (duel.Hero.SpawnedObject!.Transform, duel.Foe.SpawnedObject!.Transform);
        duel.Foe.AI.Blocked = true;
        hero.Position = new(3, 0, 8);
        // In each frame, the foe is put back before he moves. To him, this looks as if he were
        // stuck in a corner.
        for (var frame = 0; frame < 90; frame++)
        {
            foe.Position = Vector3.Zero;
            duel.Step();
        }
        // From (3, 8) to (−3, 8), the hero moves by about 41 degrees around the foe, but stays in
        // front of him.
        hero.Position = new(-3, 0, 8);
        duel.Step(1.2f);
        // The foe runs about six metres in 1.2 seconds. If he fled straight away from the hero, X
        // would change by only about two of them. Either side is fine, hence the absolute value.
        Assert.InRange(MathF.Abs(foe.Position.X), 5, 7);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void AMovingCombatantIsDetected(bool isFlat)
    {
        using var duel = new Duel();
        var (sense, body) = (new MoveDetection { type = MoveDetectionType.Movement }, duel.Hero.SpawnedObject!);
        // The two kinds of body share a base class, but their velocities have two or three
        // dimensions. That's why the velocity is set separately below.
        BodyBase moved = isFlat ? body.Add<Body2D>() : body.Add<Body>();
        moved.UseGravity = false;
        // A body at rest must not be noticed. No time passes between the two checks, so only the
        // velocity can make the difference, not a change of place.
        Assert.False(sense.Detected(duel.Foe, duel.Hero));
        if (moved is Body2D flat)
            flat.Velocity = new(2, 0);
        else
            ((Body)moved).Velocity = new(2, 0, 0);
        Assert.True(sense.Detected(duel.Foe, duel.Hero));
    }

    /// <summary>When a combatant joins its enemies, neither side hunts the other or flees from it any more.</summary>
    [Theory]
    [InlineData(MoveAIMode.Hunt), InlineData(MoveAIMode.Flee)]
    public void ACombatantWhoChangesSidesStopsHuntingItsNewFriends(MoveAIMode mode)
    {
        using var duel = Make(mind =>
        {
            mind.useDetection = true;
            mind.detection = [new()];
            // The next detection is far away, so it can't clear the targets. They must be dropped
            // because of the change of sides.
            mind.detectionTimeout = 9;
            mind.hunting.enabled = true;
            mind.leaderStopHunt = false;
        });
        var friend = duel.Enter(1, duel.Hero.Group, new(0, 0, 5));
        Tarv.Battle.Join([friend]);
        duel.Foe.AI.Blocked = friend.AI.Blocked = true;
        duel.Step(0.1f);
        // The hero and the friend are in one group. The foe has the hero as its target, and the
        // friend has the foe, so both directions are tested at once.
        duel.Foe.MoveAI!.SetTarget(duel.Hero, mode);
        friend.MoveAI!.SetTarget(duel.Foe, mode);
        duel.Hero.Group.Join(duel.Foe, false, false);
        duel.Step(0.1f);
        Assert.Equal((false, false), (duel.Foe.MoveAI.IsTarget(duel.Hero), friend.MoveAI.IsTarget(duel.Foe)));
    }

    /// <summary>
    /// The target can stop being an enemy in two ways: the hunter's group joins the hero's faction, or the two factions make peace.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AHuntEndsWhenTheTargetIsNoLongerAnEnemy(bool changesFaction)
    {
        using var duel = Make(mind =>
        {
            mind.useDetection = true;
            mind.detection = [new()];
            // As the next detection comes only after nine seconds, the hunter must notice by other
            // means that its target is no longer an enemy.
            mind.detectionTimeout = 9;
            mind.hunting.enabled = true;
        });
        duel.Foe.AI.Blocked = true;
        Place(duel.Foe, 12);
        duel.Step(0.1f);
        // The hunt must be going on before the factions change, or the idle mode at the end would
        // prove nothing.
        Assert.Equal(MoveAIMode.Hunt, duel.Foe.MoveAI!.Mode);
        // Faction 0 is the hero's and 1 the foe's. The first way moves the foe's group, and the
        // second leaves both groups where they are and raises the sympathy between the factions.
        if (changesFaction)
            duel.Foe.Group.FactionID = 0;
        else
            Tarv.Game.Faction.ChangeSympathy(0, 1, 5, SimpleOperator.Set);
        duel.Step(0.1f);
        Assert.Equal((false, MoveAIMode.Idle), (duel.Foe.IsEnemy(duel.Hero), duel.Foe.MoveAI.Mode));
    }

    [Fact]
    public void AHunterTurnsToTheNewLeaderWhenTheOldOneIsGone()
    {
        using var duel = Make(mind =>
        {
            mind.useDetection = true;
            mind.detection = [new()];
            mind.detectOnlyLeader = true;
            mind.hunting.enabled = true;
        });
        duel.Foe.AI.Blocked = true;
        // The heir is 9 metres from the foe's new place and the hero 12. Although the heir is
        // nearer, the foe must choose the hero, since it detects only leaders.
        var heir = duel.Enter(0, duel.Hero.Group, new(9, 0, 12));
        Tarv.Battle.Join([heir]);
        Place(duel.Foe, 12);
        duel.Step(0.5f);
        Assert.Equal(duel.Hero, duel.Foe.MoveAI!.TargetCombatant);
        // The heir has to lead the group before the old leader's body disappears.
        Tarv.Game.PlayerHandler.SetPlayer(heir, moveOldBack: true);
        duel.Hero.DestroyPrefab();
        // The hunter gets two seconds, enough for it to look around again.
        duel.Step(2);
        Assert.Equal(heir, duel.Foe.MoveAI.TargetCombatant);
    }

    [Fact]
    public void AHunterGoesOnToTheNextDetectedTarget()
    {
        using var duel = Make(mind =>
        {
            mind.useDetection = true;
            mind.detection = [new()];
            // The hero is the second target of the one detection at the start. After the friend is
            // gone, no new detection comes within the test, so the hunter must remember him.
            mind.detectionTimeout = 9;
            mind.hunting.enabled = true;
        });
        duel.Foe.AI.Blocked = true;
        var friend = duel.Enter(0, duel.Hero.Group, new(0, 0, 5));
        Tarv.Battle.Join([friend]);
        // From 12, the friend at 5 is 7 metres away and the hero 12, so the friend is hunted
        // first.
        Place(duel.Foe, 12);
        duel.Step(0.1f);
        Assert.Equal(friend, duel.Foe.MoveAI!.TargetCombatant);
        friend.DestroyPrefab();
        duel.Step(0.1f);
        Assert.Equal(duel.Hero, duel.Foe.MoveAI.TargetCombatant);
    }

    /// <summary>Followers must not stay beside their fallen leader, where they would neither move on nor hunt anybody.</summary>
    [Fact]
    public void FollowersOfAFallenLeaderHuntByThemselves()
    {
        using var duel = Make(mind =>
        {
            mind.followLeader = true;
            mind.useDetection = true;
            mind.detection = [new()];
            mind.hunting.enabled = true;
        });
        var follower = duel.Enter(1, duel.Foe.Group, new(0, 0, 5));
        Tarv.Battle.Join([follower]);
        duel.Foe.AI.Blocked = follower.AI.Blocked = true;
        duel.Step(0.5f);
        // While the leader lives, the follower leaves the hero alone, although he is only five
        // metres away and hunting is allowed.
        Assert.False(follower.MoveAI!.IsTarget(duel.Hero));
        ArenaFight.Kill(duel.Foe);
        // The follower gets two seconds to notice that its leader has fallen and to look for a
        // target itself.
        duel.Step(2);
        Assert.True(follower.MoveAI.IsTarget(duel.Hero));
    }

    /// <summary>Even fast combatants must not run in circles around the place to which they return.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(6)]
    [InlineData(12)]
    public void CombatantsWhoHaveLeftTheirPlaceReturnAndStandStill(float speed)
    {
        // The range is five metres, so the foe at 14 is far outside it, 12 metres from its place
        // at z = 2.
        using var duel = Make(mind => (mind.useMoveRange, mind.moveRange, mind.waypointSpeed.speed) = (true, new(5), speed));
        var body = duel.Foe.SpawnedObject!.Transform;
        // The foe spends this first step at its place, before the test moves it away.
        duel.Step(0.1f);
        Place(duel.Foe, 14);
        // Even at three metres per second, the way back takes only four seconds.
        duel.Step(6);
        var place = body.Position;
        Assert.InRange(Vector3.Distance(place, new(0, 0, 2)), 0, 0.5f);
        duel.Step(0.5f);
        // The position must be exactly the same. A combatant that overshoots its place again and
        // again would be caught here, even if it stayed close.
        Assert.Equal(place, body.Position);
    }

    [Fact]
    public void AFollowerWhoBecomesLeaderContinuesToItsWaypoint()
    {
        using var duel = Make(mind =>
        {
            mind.followLeader = true;
            mind.useMoveRange = true;
            // The follower's place is at 4. The waypoint at 3 lies within the range of two metres,
            // but 6.1, where the follower is put, is just outside it.
            mind.moveRange = new(2);
            mind.waypointSpeed.speed = 3;
        });
        var follower = duel.Enter(1, duel.Foe.Group, new(0, 0, 4));
        Tarv.Battle.Join([follower]);
        duel.Step(0.1f);
        var waypoint = World.Current.Add("Waypoint");
        waypoint.Transform.Position = new(0, 0, 3);
        follower.MoveAI!.SetWaypoints([waypoint]);
        Place(follower, 6.1f);
        duel.Step();
        // Leaving the range doesn't take the waypoint away, as the follower is on its way back
        // into the range anyway.
        Assert.Equal(MoveAIMode.Waypoint, follower.MoveAI.Mode);
        follower.Group.SetLeader(follower, moveOldBack: false);
        duel.Step(3);
        // The change of leader happens while the follower walks, so an exception in the following
        // frames would show up in the log.
        Assert.Empty(EngineLog.Lines);
        Assert.InRange(follower.SpawnedObject!.Transform.Position.Z, 2.3f, 3.7f);
    }

    [Theory]
    [InlineData("idle")]
    [InlineData("no legs")]
    [InlineData("patrol")]
    [InlineData("follow")]
    [InlineData("flee")]
    [InlineData("caution")]
    public void AFrameOfMovementAllocatesNothing(string what)
    {
        // Each case switches on just what makes the walker behave in the given way. Without legs,
        // there is no component that could move it.
        using var duel = Make(mind =>
        {
            mind.compAdd = what != "no legs";
            mind.useMode = what == "idle" ? MoveAIUseMode.Idle : MoveAIUseMode.Auto;
            (mind.randomPatrol, mind.followLeader) = (what == "patrol", what == "follow");
            (mind.useDetection, mind.detection) = (what is "flee" or "caution", [new()]);
            (mind.flee.enabled, mind.caution.enabled) = (what == "flee", what == "caution");
        });
        // The follower begins 38 metres behind its leader, so it is still walking during the
        // warm-up. In the other cases, the walker is the foe himself.
        var walker = what == "follow" ? duel.Enter(1, duel.Foe.Group, new(0, 0, 40)) : duel.Foe;
        duel.Foe.AI.Blocked = walker.AI.Blocked = true;
        // The walker is often the foe, who then comes up twice here, so the renderer is added only
        // if it is missing.
        foreach (var fighter in new[] { duel.Hero, duel.Foe, walker })
            fighter.SpawnedObject!.GetOrAdd<MeshRenderer>();
        // The first frames may create components and fill lists. This must be over before the
        // measurement.
        duel.Step(2);
        Assert.Equal(0, Allocated.ByRepeating(() => duel.Step(0.15f)));
    }

    /// <summary>
    /// First, another idle event replaces one that has blocked the player's control. Then the
    /// combatant's body is destroyed during the new event.
    /// </summary>
    [Fact]
    public void IdleEventsReleaseWhatTheyHaveBlocked()
    {
        // The first step blocks the player's control and leads to the wait at index 1. No step
        // releases the control, so this is left to whoever ends the event.
        var idle = new MoveEvent { startIndex = 0, step = [new BlockPlayerControlStep { block = true, next = 1 }, new WaitStep { time = new(9) }] };
        var asset = new TarvMoveEvent();
        asset.SetData(idle.GetData().GetDataFile("event", false));
        using var duel = Make(mind => (mind.useIdle, mind.idleBehaviour) = (true, [new() { eventAsset = asset }]));
        duel.Step(0.1f);
        Assert.True(Tarv.Control.Blocked);
        // Setting the idle mode again starts another idle event, which blocks the control anew.
        duel.Foe.MoveAI!.SetMode(MoveAIMode.Idle);
        duel.Step(0.1f);
        duel.Foe.DestroyPrefab();
        duel.Step(0.1f);
        // The control is free only if both events have given back their block, the replaced one
        // and the one whose combatant has lost its body.
        Assert.False(Tarv.Control.Blocked);
    }

    /// <summary>
    /// The combatant is playing an idle event when the order comes. The first waypoint is straight ahead, the second one to the right.
    /// </summary>
    [Theory]
    [InlineData("waypoints")]
    [InlineData("hunt")]
    [InlineData("waypoints while it hunts")]
    [InlineData("waypoints while it must wait")]
    public void AnOrderReplacesWhateverTheCombatantWasDoing(string order)
    {
        // The wait is much longer than the test, so the event never ends by itself before the
        // order.
        var idle = new MoveEvent { startIndex = 0, step = [new WaitStep { time = new(9) }] };
        var asset = new TarvMoveEvent();
        asset.SetData(idle.GetData().GetDataFile("event", false));
        using var duel = Make(mind =>
        {
            mind.useIdle = true;
            mind.idleBehaviour = [new() { eventAsset = asset }];
            // The random patrol gives the combatant goals of its own, which must not displace the
            // ordered ones.
            mind.randomPatrol = true;
            mind.detection = [new()];
        });
        var (mover, body) = (duel.Foe.MoveAI!, duel.Foe.SpawnedObject!.Transform);
        duel.Foe.AI.Blocked = true;
        var places = new[] { World.Current.Add("First"), World.Current.Add("Second") };
        (places[0].Transform.Position, places[1].Transform.Position) = (new(0, 0, 40), new(40, 0, 2));
        duel.Step(0.5f);
        // This is true for "hunt" and for "waypoints while it hunts". In the second case, the
        // waypoints must replace the hunt that begins here.
        if (order.Contains("hunt"))
            mover.SetTarget(duel.Hero, MoveAIMode.Hunt);
        // The waypoints are ordered while the combatant is blocked. It must keep them until it may
        // move again.
        mover.blocked = order.Contains("must wait");
        if (order.Contains("waypoints"))
            mover.SetWaypoints(places);
        duel.Step(0.1f);
        mover.blocked = false;
        duel.Step(0.5f);
        duel.Step(0.5f);
        Assert.Equal(order == "hunt" ? MoveAIMode.Hunt : MoveAIMode.Waypoint, mover.Mode);
        // The combatant starts at z = 2. The hero is at 0 and the first waypoint at 40, so Z shows
        // which way it goes. If it skipped the first waypoint for the second, Z would stay at 2.
        Assert.True(order == "hunt" ? body.Position.Z < 1 : body.Position.Z > 3, $"It stands at {body.Position}.");
    }

    [Theory]
    [InlineData(MoveAIMode.GiveWay)]
    [InlineData(MoveAIMode.Flee)]
    public void ACombatantWhoStandsExactlyOnAnotherMovesAway(MoveAIMode mode)
    {
        // Make doesn't set the speed for giving way, so it is made equal to that for fleeing. Both
        // modes can then be checked against the same distance.
        using var duel = Make(mind => mind.giveWaySpeed = mind.fleeSpeed);
        duel.Foe.AI.Blocked = true;
        // Both stand at the origin. The vector between them has no length, so it gives no
        // direction to walk in, and the combatant has to pick one.
        Place(duel.Foe, 0);
        duel.Foe.MoveAI!.SetTarget(duel.Hero, mode);
        duel.Step(0.5f);
        // At five metres per second, half a second allows for 2.5 metres.
        Assert.InRange(Distance(duel.Hero, duel.Foe), 1, 3);
    }

    [Fact]
    public void AFollowerWhoHealsItselfDoesNotRunIntoItsLeader()
    {
        using var duel = Make(mind => mind.followLeader = true);
        var follower = duel.Enter(1, duel.Foe.Group, new(0, 0, 12));
        Tarv.Battle.Join([follower]);
        follower.AI.Blocked = true;
        duel.Step(0.3f);
        Assert.Equal(MoveAIMode.Follow, follower.MoveAI!.Mode);
        // The follower is its own target here. If it kept itself as the target to return to, it
        // would forget the distance to its leader.
        follower.MoveAI.ActionFinished([follower]);
        duel.Step(4);
        // The follower has come from ten metres away and stops at the usual distance, not at the
        // leader's feet.
        Assert.Equal(5, Distance(duel.Foe, follower), 0.6f);
    }

    [Fact]
    public void AnEquippedBehaviourChangesTheMoveAIUntilItComesOff()
    {
        // This duel has three move AIs: 0 for the field, 1 for battles and 2 from the equipped
        // behaviour. The behaviour has priority over both others, and the battle has priority over
        // the field.
        using var duel = new Duel(
            fighters: fighter =>
            {
                fighter.useMoveAI = true;
                fighter.useBattleMoveAI = true;
                fighter.battleMoveID = 1;
                fighter.aiBehaviourSlot = [new()];
            },
            project: project => project
                .With<MoveAIsSettings>(section => section.data = [new("Field"), new("Battle"), new("Coward")])
                .With<AIBehavioursSettings>(section => section.data =
                    [new("Fear") { moveAIChange = new() { changeMoveAI = true, moveID = 2, changeUseMode = true, useMode = MoveAIUseMode.Flee } }]));
        var foe = duel.Foe;
        // The slot is filled from the start, so the behaviour applies at once.
        Assert.Equal((2, MoveAIUseMode.Flee), Now());
        // A blocked slot counts as empty, and the battle's move AI takes over. When the slot is
        // released, the behaviour must come back without being equipped again.
        foreach (var block in new[] { true, false })
        {
            StepRun.Run(new BlockAIBehaviourSlot { usedObject = StepRun.The("they"), block = block, allSlots = true }, [foe]);
            Assert.Equal(block ? (1, MoveAIUseMode.Auto) : (2, MoveAIUseMode.Flee), Now());
        }
        foe.AI.UnequipAIBehaviour(0);
        Assert.Equal((1, MoveAIUseMode.Auto), Now());
        // Without behaviour and battle, only the move AI for the field is left.
        foe.Battle.EndBattle();
        Assert.Equal((0, MoveAIUseMode.Auto), Now());
        foe.AI.EquipAIBehaviour(0, 0);
        Assert.Equal((2, MoveAIUseMode.Flee), Now());
        // The new body gets a new move AI. It must take over the change from the behaviour, which
        // belongs to the combatant and not to the body.
        foe.DestroyPrefab();
        foe.SpawnedObject = World.Current.Add("Another body");
        Assert.Equal((2, MoveAIUseMode.Flee), Now());

        (int, MoveAIUseMode) Now() => (foe.MoveAI!.settings!.RealID, foe.MoveAI.useMode);
    }

    /// <summary>A move AI from a template, or from somebody else's object, must not keep working for its earlier combatant.</summary>
    [Fact]
    public void AMoveAIServesTheCombatantOfItsObject()
    {
        using var duel = Make(mind => (mind.useDetection, mind.detection, mind.hunting.enabled) = (true, [new()], true));
        var body = World.Current.Add("Body");
        // The component is on the body before the newcomer exists, as in a template. Giving the
        // body to the newcomer must connect the two.
        body.Add<MoveAIComponent>();
        var newcomer = Tarv.Combatants.Create(1, duel.Foe.Group)!;
        newcomer.Init();
        newcomer.SpawnedObject = body;
        Assert.Equal(newcomer, newcomer.MoveAI!.combatant);
    }
}
