/*
 * Tests how battle areas start, keep and end fights as the player enters, leaves, changes scene or
 * loads a game, and how such fights get along with arenas and called helpers. A typical test
 * builds an ArenaFight, adds an area with Add and moves the player with Walk, which also steps the
 * world so that contacts are noticed. It then reads the result from the global Tarv state. Many
 * tests first walk to Outside, so that entering is a real change. Variables named "left" count or
 * mark visits that ended.
 */
using System;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class BattleAreaTests
{
    /// <summary>
    /// Creates the area around (20, 0, 0). The object stays inactive until the collider and
    /// settings are in place, so the component first becomes active with its final values. With a
    /// collider, the area is a trigger reaching from x = 10 to x = 30; without one, the tests
    /// expect it to cover the whole scene.
    /// </summary>
    private static T Add<T>(ArenaFight fight, Action<T>? fill = null, bool hasCollider = true) where T : Component, new()
    {
        var place = fight.World.Add("Area");
        place.Active = false;
        place.Transform.Position = new(20, 0, 0);
        if (hasCollider)
        {
            var zone = place.Add<BoxCollider>();
            (zone.Size, zone.IsTrigger) = (new(20, 20, 20), true);
        }
        var area = place.Add<T>();
        fill?.Invoke(area);
        place.Active = true;
        return area;
    }

    /// <summary>
    /// Moves the player's body at once rather than gradually, then steps the world. The usual six
    /// frames make 0.12 seconds. Calling it with the current position just lets time pass.
    /// </summary>
    private static void Walk(ArenaFight fight, Vector3 to, int frames = 6)
    {
        fight.Player.SpawnedObject!.Transform.Position = to;
        for (var i = 0; i < frames; i++)
            fight.World.Step(0.02f);
    }

    /// <summary>Starts a battle against a new enemy in the arena, as events do.</summary>
    private static void StartArena(ArenaFight fight)
    {
        // One enemy of faction 1 is described here instead of being created, so the arena itself
        // makes him when the event starts.
        fight.Arena.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        fight.Arena.WorldObject.Active = true;
        fight.Arena.StartEvent((IEventStarter?)null);
    }

    /// <summary>
    /// Inside is the middle of the area, and Outside is 30 units from its nearest edge.
    /// </summary>
    private static readonly Vector3 Inside = new(20, 0, 0), Outside = new(-20, 0, 0);

    [Fact]
    public void ARealTimeFightLastsAsLongAsThePlayerIsInTheArea()
    {
        using var fight = new ArenaFight();
        // This enemy waits two units from the place where the player enters, in a real-time group
        // of his own.
        ArenaFight.Make(ArenaFight.Enemy, new Group(1) { BattleType = BattleSystemType.RealTime }).Spawn(new(22, 0, 0));
        // Adds 1 instead of setting 1, so a visit that ended twice would show as 2.
        Add<RealTimeBattleArea>(fight, area => area.variableSetter.gameVariable =
            [new() { key = new("left"), floatOperator = FormulaOperator.Add, type = GameVariableType.Float, floatValue = new(1) }]);
        // The player's blade is first to enter the area and last to leave it.
        var blade = fight.World.Add("Blade", fight.Player.SpawnedObject);
        // The blade is a child of the body with a collider of its own, one unit ahead, so the area
        // has contact with two colliders of one player.
        blade.Transform.LocalPosition = new(0, 0, 1);
        blade.Add<BoxCollider>();
        Walk(fight, Outside);
        Assert.False(Tarv.Control.InBattle);
        Walk(fight, Inside);
        Assert.True(Tarv.Battle.IsBattleRunning && Tarv.Battle.IsRealTimeArea);
        var system = Tarv.Battle.System;
        // Losing one of the two contacts, or being outside for a single frame, must not count as
        // leaving. The same battle system and a count of 0 show that the fight was neither ended
        // nor started again.
        blade.Active = false;
        Walk(fight, Inside);
        Walk(fight, Outside, frames: 1);
        Walk(fight, Inside);
        Assert.True(Tarv.Battle.IsBattleRunning && Tarv.Battle.System == system && Tarv.Game.Variables.GetFloat("left") == 0);
        Walk(fight, Outside);
        Assert.False(Tarv.Control.InBattle || Tarv.Control.Blocked);
        Assert.Equal((0, 1), (Tarv.Battle.RealTimeAreaCount, Tarv.Game.Variables.GetFloat("left")));
    }

    /// <summary>
    /// The enemy is on the way to the first of two waypoints when the fight begins, or appears in a fight that is already running.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void EnemiesWhoAppearInAnAreaBeginWithTheirFirstWaypoint(bool isFighting)
    {
        using var fight = new ArenaFight(
            project => project.With<MoveAIsSettings>(section => section.data = [new("Patrol") { compAdd = true, waypointSpeed = new(MoveSpeedType.Value, 5) }]),
            fighters: static fighter => (fighter.useMoveAI, fighter.aiTimeout) = (true, 100));
        ArenaFight.Make(ArenaFight.Enemy, new Group(1) { BattleType = BattleSystemType.RealTime }).Spawn(new(22, 0, 0));
        Add<RealTimeBattleArea>(fight);
        Walk(fight, Outside);
        if (isFighting)
            Walk(fight, Inside);
        // The waypoints lie in opposite directions along Z, so the sign of the enemy's Z tells
        // which one he is heading for.
        var (gate, tower, place) = (fight.World.Add("Gate"), fight.World.Add("Tower"), fight.World.Add("Enemy"));
        (gate.Transform.Position, tower.Transform.Position, place.Transform.Position) = (new(20, 0, 50), new(20, 0, -50), Inside);
        place.Active = false;
        var enemy = place.Add<AddCombatant>();
        (enemy.factionID, enemy.battleType, enemy.combatantSetting.id, enemy.waypoints) = (1, BattleSystemType.RealTime, ArenaFight.Enemy, [gate, tower]);
        place.Active = true;
        Walk(fight, isFighting ? Inside : Outside);
        // Fifty frames are one second. Together with the 0.12 seconds before, a speed of 5 gives
        // about 5.6 units towards the gate, which is inside the checked range. Starting with the
        // tower would give a negative Z.
        Walk(fight, Inside, frames: 50);
        Assert.True(ComponentHelper.GetCombatant(place)!.Battle.InBattle);
        Assert.InRange(place.Transform.Position.Z, 3, 8);
    }

    /// <summary>The second area belongs to a later chapter, so it destroys itself as soon as it appears.</summary>
    [Fact]
    public void AnAreaThatDestroysItselfAtOnceEndsNoOtherFight()
    {
        using var fight = new ArenaFight();
        Add<RealTimeBattleArea>(fight, hasCollider: false);
        Walk(fight, Outside);
        // Nothing sets "siege", so the condition fails and autoDestroy removes the area. The first
        // area's fight must go on although the second one was there for a moment.
        Add<RealTimeBattleArea>(fight, area => (area.autoDestroy, area.variableCondition.gameVariable) =
            (true, [new() { key = new("siege"), type = GameVariableType.Bool }]), hasCollider: false);
        Walk(fight, Outside);
        Assert.True(Tarv.Battle.IsBattleRunning);
    }

    [Fact]
    public void AnAreaWithoutAColliderCoversTheWholeSceneWhileItIsActive()
    {
        using var fight = new ArenaFight();
        var area = Add<RealTimeBattleArea>(fight, hasCollider: false);
        Walk(fight, Outside);
        Assert.True(Tarv.Battle.IsBattleRunning);
        // No step follows the switch in either direction, so the fight has to end and begin within
        // the assignment itself.
        area.WorldObject.Active = false;
        Assert.False(Tarv.Control.InBattle);
        area.WorldObject.Active = true;
        Assert.True(Tarv.Battle.IsBattleRunning);
    }

    [Fact]
    public void AGroupThatOnlyAppearsInBattleAreasAlsoAppearsInTheFirstOne()
    {
        using var fight = new ArenaFight(project => project.With<GameSettings>(settings => settings.onlyInBattleArea = true));
        var friend = ArenaFight.Make(ArenaFight.Hero, Tarv.Game.ActiveGroup);
        Add<RealTimeBattleArea>(fight);
        // The second round trip shows that the friend's body is also removed and brought back
        // after the first visit, not just created once.
        foreach (var place in new[] { Outside, Inside, Outside, Inside })
        {
            Walk(fight, place);
            Assert.Equal((place == Inside, place == Inside), (friend.HasBody, friend.Battle.InBattle));
        }
    }

    /// <summary>
    /// Runs an event whose only actor is the player, which makes him the caller. Each call adds one
    /// helper, either to his group or, with newGroup, to another one.
    /// </summary>
    private static void CallHelper(bool newGroup) =>
        new GameEvent { actor = [new() { type = ActorType.Player }] }.With(new JoinBattleStep { newGroup = newGroup }).StartEvent(null, null);

    /// <summary>The player's friends are only visible in fights. The hero calls two helpers, who join his group or fight for themselves.</summary>
    [Theory]
    [InlineData(false, false), InlineData(false, true), InlineData(true, false), InlineData(true, true)]
    public void CalledHelpersAppearBehindTheCallerUntilThePlayerLeavesTheArea(bool onlyInBattleArea, bool newGroup)
    {
        using var fight = new ArenaFight(project => project.With<GameSettings>(settings => settings.onlyInBattleArea = onlyInBattleArea));
        Add<RealTimeBattleArea>(fight);
        Walk(fight, Outside);
        Walk(fight, Inside);
        CallHelper(newGroup);
        CallHelper(newGroup);
        // Nobody else was created in this test, so everyone but the player is a helper.
        var helpers = Tarv.Game.Combatants.GetAll().FindAll(helper => helper != fight.Player);
        Assert.True(helpers.Count == 2 && helpers.TrueForAll(static helper => helper.HasBody && helper.Battle.InBattle));
        // Height is dropped, because only the place on the ground matters here.
        var places = helpers.ConvertAll(static helper => helper.SpawnedObject!.Transform.Position with { Y = 0 });
        // The first helper stands three units behind the player, at (20, 0, -3). The second must
        // be near him but at least one unit away, so the two don't share a spot.
        Assert.Equal(Inside - 3 * Vector3.UnitZ, places[0]);
        Assert.InRange(Vector3.Distance(places[0], places[1]), 1, 6);
        Walk(fight, Outside);
        Assert.DoesNotContain(helpers, static helper => helper.HasBody || helper.Battle.InBattle);
    }

    /// <summary>Somebody who falls at the edge of the area calls a helper when the player has already left.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void ACallForHelpAfterAFightPreventsNoFurtherFight(bool newGroup)
    {
        using var fight = new ArenaFight();
        Add<RealTimeBattleArea>(fight);
        Walk(fight, Outside);
        Walk(fight, Inside);
        Walk(fight, Outside);
        // At this point no fight is running. The call must leave no state behind that would keep
        // the next visit from starting one.
        CallHelper(newGroup);
        Walk(fight, Outside);
        Walk(fight, Inside);
        Assert.True(Tarv.Battle.IsBattleRunning);
    }

    /// <summary>The hero calls a helper just before a fight in an arena, or the fight's start event does.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void HelpersWhoAreCalledForAnArenasFightCome(bool isCalledByStartEvent)
    {
        using var fight = new ArenaFight();
        if (isCalledByStartEvent)
        {
            // The asset holds the event as data, so the event is built in code, written to a data
            // file and handed over in that form.
            var start = new TarvBattleStartEvent();
            start.SetData(new BattleStartEvent().With(new JoinBattleStep()).GetData().GetDataFile("event", false));
            (fight.Arena.useDefaultStart, fight.Arena.startEventAsset) = (false, start);
        }
        else
            CallHelper(newGroup: false);
        StartArena(fight);
        Walk(fight, Outside);
        // The expected list has two entries, so this also checks that exactly one helper joined
        // the player's group.
        Assert.Equal([true, true], fight.Player.Group.GetGroup().Select(static member => member.HasBody && member.Battle.InBattle));
    }

    [Theory]
    [InlineData(false, 0), InlineData(true, 0), InlineData(true, 2)]
    public void ACalledHelperFightsOnInALoadedGameAndGoesAfterwards(bool onlyInBattleArea, int hiddenFriends)
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(project => project
            .With<GameSettings>(settings => settings.onlyInBattleArea = onlyInBattleArea)
            .With<SaveGameMenuSettings>(menu => menu.saveMenu.useInfo = menu.loadMenu.useInfo = false), world: ArenaFight.Open(files, "wood"));
        // These friends are created but not spawned. They join the group before the helper does,
        // so he remains its last member and can be found with group[^1].
        for (var i = 0; i < hiddenFriends; i++)
            ArenaFight.Make(ArenaFight.Hero, fight.Player.Group);
        Add<RealTimeBattleArea>(fight);
        Walk(fight, Outside);
        Walk(fight, Inside);
        CallHelper(newGroup: false);
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0));
        fight.World.Pass(2);
        // The scene file has no objects, so the area must be added again once the load has had two
        // seconds to finish.
        Add<RealTimeBattleArea>(fight);
        fight.World.Pass(0.2f);
        // The group is read from the loaded game, because fight.Player was made before the load.
        var group = Tarv.Game.ActiveGroup.GetGroup();
        Assert.True(group[^1].HasBody && group[^1].Battle.InBattle);
        group[0].SpawnedObject!.Transform.Position = Outside;
        fight.World.Pass(0.2f);
        // The group has the player, the hidden friends and the helper: 4 members when there are 2
        // hidden friends. After the fight the helper remains a member but has no body.
        Assert.Equal((hiddenFriends + 2, true, false), (group.Count, group[0].HasBody, group[^1].HasBody));
    }

    [Fact]
    public void ARealTimeFightBeginsWhenThePlayerSwitchesToAMemberInTheArea()
    {
        using var fight = new ArenaFight();
        var friend = ArenaFight.Make(ArenaFight.Hero, fight.Player.Group);
        Add<RealTimeBattleArea>(fight);
        Walk(fight, Outside);
        // A friend inside the area isn't enough to start a fight. Walk keeps moving the first
        // hero's body, even after the switch, so only the change of player can bring the fight
        // about.
        friend.Spawn(Inside);
        Walk(fight, Outside);
        Assert.False(Tarv.Battle.IsBattleRunning);
        Tarv.Game.PlayerHandler.SetPlayer(friend, moveOldBack: false);
        Walk(fight, Outside);
        Assert.True(Tarv.Battle.IsBattleRunning && friend.Battle.InBattle);
    }

    /// <summary>A member who wasn't in the scene appears in the player's place. At this frame rate, no contact is found for several frames.</summary>
    [Fact]
    public void ARealTimeFightContinuesWhenAnotherFigureReplacesThePlayers()
    {
        using var fight = new ArenaFight();
        var friend = ArenaFight.Make(ArenaFight.Hero, fight.Player.Group);
        Add<RealTimeBattleArea>(fight);
        Walk(fight, Outside);
        Walk(fight, Inside);
        for (var frame = 0; frame < 30; frame++)
        {
            // Thirty steps of 0.002 seconds are just 0.06 seconds in all. The switch happens after
            // the fourth step, and the check in each frame would catch even a short break in the
            // fight.
            fight.World.Step(0.002f);
            if (frame == 3)
                Tarv.Game.PlayerHandler.SetPlayer(friend, moveOldBack: false);
            Assert.True(Tarv.Battle.IsBattleRunning);
        }
    }

    [Fact]
    public void ARealTimeFightBeginsWhenTheAreaAroundThePlayerIsEnabled()
    {
        using var fight = new ArenaFight();
        var area = Add<RealTimeBattleArea>(fight);
        area.Enabled = false;
        Walk(fight, Outside);
        Walk(fight, Inside);
        Assert.False(Tarv.Control.InBattle);
        // The player doesn't move during the loop, so the area has to notice him when it is
        // enabled, without a new entry. The last round shows that this also works after it was
        // disabled again.
        foreach (var on in new[] { true, false, true })
        {
            area.Enabled = on;
            Walk(fight, Inside);
            Assert.Equal(on, Tarv.Battle.IsBattleRunning);
        }
        Walk(fight, Outside);
        Assert.Equal((false, 0), (Tarv.Control.InBattle, Tarv.Battle.RealTimeAreaCount));
    }

    /// <summary>
    /// When one of two areas goes away, the other could take over and start a fight in the scene
    /// that is ending. Both ways of leaving are tried: loading a game and changing the scene.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void NoFightBeginsWhileASceneWithTwoAreasEnds(bool loadsGame)
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(
            project => project.With<SaveGameMenuSettings>(menu => menu.saveMenu.useInfo = menu.loadMenu.useInfo = false), world: ArenaFight.Open(files, "hall", "cellar"));
        // The pending reward is added before saving, so HasGains should be true after a load as
        // well as after a scene change. A fight that started and ended in between could take it
        // away.
        Tarv.Battle.AddExperienceReward(ArenaFight.Experience, 5, 1, 1);
        Assert.True(Tarv.SaveGame.Save(0));
        Add<RealTimeBattleArea>(fight, hasCollider: false);
        Add<RealTimeBattleArea>(fight, hasCollider: false);
        Walk(fight, Outside);
        Assert.Equal((true, 2), (Tarv.Battle.IsBattleRunning, Tarv.Battle.RealTimeAreaCount));

        var begun = 0;
        // The handler is added when the first fight is already running, so it counts only fights
        // that begin later.
        Tarv.Battle.BattleStarted += () => begun++;
        if (loadsGame)
            Tarv.SaveGame.Load(0);
        else
        {
            var way = fight.World.Add("Way").Add<SceneChanger>();
            way.target = [new("cellar", -1)];
            way.StartEvent(null);
        }
        while (Tarv.SaveGame.IsLoading || Tarv.Control.ChangingScene)
            fight.World.Step(0.05f);
        Assert.Equal((0, false, true), (begun, Tarv.Control.InBattle, Tarv.Battle.HasGains));
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void NoFightBeginsIfThePlayerLeavesTheSceneAtTheEdgeOfAnArea()
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(world: ArenaFight.Open(files, "hall", "cellar"));
        Tarv.Battle.AddExperienceReward(ArenaFight.Experience, 5, 1, 1);
        Add<RealTimeBattleArea>(fight);
        var begun = 0;
        Tarv.Battle.BattleStarted += () => begun++;
        // A single frame brings the player to the area just before the scene changes, so the
        // contact is still fresh when the way is taken.
        Walk(fight, Inside, frames: 1);
        var way = fight.World.Add("Way").Add<SceneChanger>();
        way.target = [new("cellar", -1)];
        way.StartEvent(null);
        fight.World.Pass(3, frame: 0.05f);
        // The pending reward must survive as well, which shows that no fight was begun and dropped
        // on the way.
        Assert.Equal(("cellar", 0, true), (Scenes.Active.Name, begun, Tarv.Battle.HasGains));
    }

    /// <summary>The player is in the area when he loads a game or begins a new one.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnAreaOfTheLastGameChangesNoVariablesOfTheNextOne(bool loadsGame)
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(
            project => project.With<SaveGameMenuSettings>(menu => menu.saveMenu.useInfo = menu.loadMenu.useInfo = false), world: ArenaFight.Open(files, "hall", "cellar"));
        Assert.True(Tarv.SaveGame.Save(0));
        // Without a collider, the player is inside as soon as the area is active, and the area is
        // removed during his visit. Its "left" value must not reach the game that comes next.
        Add<RealTimeBattleArea>(fight, area => area.variableSetter.gameVariable = [new() { key = new("left"), type = GameVariableType.Float, floatValue = new(1) }], hasCollider: false);
        Walk(fight, Outside);
        if (loadsGame)
            Tarv.SaveGame.Load(0);
        else
        {
            Tarv.MainMenu.newGameScene = "cellar";
            // The old game is cleared before the new one starts, and newGameScene is set before
            // either. A loaded game returns to "hall", where it was saved, while a new one opens
            // "cellar".
            Tarv.Clear();
            Tarv.Game.NewGame(loadScene: true);
        }
        fight.World.Pass(3, frame: 0.05f);
        Assert.Equal((loadsGame ? "hall" : "cellar", 0, 0), (Scenes.Active.Name, Tarv.Battle.RealTimeAreaCount, Tarv.Game.Variables.GetFloat("left")));
    }

    [Theory]
    [InlineData(BattleSystemType.TurnBased, false), InlineData(BattleSystemType.RealTime, false), InlineData(BattleSystemType.TurnBased, true)]
    public void ARealTimeFightContinuesAfterABattleInAnArena(BattleSystemType arena, bool destroysArena)
    {
        using var fight = new ArenaFight(type: arena);
        ArenaFight.Make(ArenaFight.Enemy, new Group(1) { BattleType = BattleSystemType.RealTime }).Spawn(new(22, 0, 0));
        Add<RealTimeBattleArea>(fight);
        Walk(fight, Outside);
        Walk(fight, Inside);
        Assert.True(Tarv.Battle.IsRealTimeArea && Tarv.Battle.IsBattleRunning);
        StartArena(fight);
        Walk(fight, Inside);
        // The arena's battle takes the place of the area's fight while it lasts.
        Assert.True(Tarv.Battle.IsBattleRunning && Tarv.Battle.BattleArena == fight.Arena);
        // The arena's battle can end by victory or because its object disappears. The area's fight
        // has to come back in both cases, within 30 frames or 0.6 seconds.
        if (destroysArena)
            EngineObject.Destroy(fight.Arena.WorldObject);
        else
            Tarv.Battle.BattleVictory();
        Walk(fight, Inside, frames: 30);
        Assert.Equal((false, true, true), (Tarv.Battle.BattleArena.IsAlive(), Tarv.Battle.IsRealTimeArea, Tarv.Battle.IsBattleRunning));
    }

    /// <summary>
    /// A boss has an arena in a wood where wolves attack in real time. The player leaves the wood for a moment to strike him. A wolf beside the
    /// player doesn't begin a fight of its own afterwards.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.Phase), InlineData(BattleSystemType.RealTime)]
    public void ABattleInAnArenaIsWonAsUsualInsideARealTimeArea(BattleSystemType type)
    {
        using var fight = new ArenaFight(type: type);
        var wolf = ArenaFight.Make(ArenaFight.Enemy, new Group(1) { BattleType = BattleSystemType.RealTime });
        wolf.Spawn(new(22, 0, 0));
        Add<RealTimeBattleArea>(fight);
        Walk(fight, Outside);
        Walk(fight, Inside);
        StartArena(fight);
        // The boss was created by the arena, so he is the one enemy besides the wolf. Single fails
        // if the arena made more or none.
        var boss = fight.Enemies.Single(enemy => enemy != wolf);
        Walk(fight, Outside);
        // Leaving the area lowers its count to 0 but must not end the arena's battle, and the wolf
        // isn't drawn into that battle.
        Assert.Equal((0, true, false), (Tarv.Battle.RealTimeAreaCount, Tarv.Battle.IsBattleRunning, wolf.Battle.InBattle));
        Walk(fight, Inside);
        // The setting is shared by all fighters with this id, and it is changed only now so that
        // the wolf couldn't start a fight earlier. IsRealTimeArea then shows that he fights in the
        // area's battle, not in his own.
        Tarv.Combatants.Get(ArenaFight.Enemy).autoStartBattles = true;
        ArenaFight.Kill(boss, by: fight.Player);
        Walk(fight, Inside, frames: 30);
        Assert.Equal((BattleOutcome.Victory, true, true), (fight.Arena.Outcome, Tarv.Battle.IsRealTimeArea, wolf.Battle.InBattle));
        Assert.Null(Tarv.Battle.BattleArena);
        Walk(fight, Outside);
        Assert.False(Tarv.Control.InBattle || Tarv.Control.Blocked);
    }

    /// <summary>
    /// After the battle in the arena, the blocking event takes the player to another scene. Only there does he get what he has won.
    /// </summary>
    [Fact]
    public void ARealTimeFightDoesNotTakeAwayTheGainsOfABattleInAnArena()
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(world: ArenaFight.Open(files, "hall", "cellar"), type: BattleSystemType.TurnBased);
        Add<RealTimeBattleArea>(fight, hasCollider: false);
        Walk(fight, Outside);
        fight.Arena.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        fight.Arena.WorldObject.Active = true;
        // The actor is the object passed to StartEvent below, which is the arena, so the first
        // step starts its battle. The later steps run after that battle: wait 0.2 seconds, change
        // the scene, then collect the gains.
        var story = new GameEvent { blockingEvent = true, actor = [new() { type = ActorType.StartingObject }] }.With(
            new StartBattleStep(), new WaitStep { time = new(0.2f) }, new LoadSceneStep { target = [new("cellar", -1)] }, new CollectBattleGainsStep());
        var place = fight.World.Add("Story").AddEvent(story);
        Walk(fight, Outside);
        place.StartEvent(fight.Arena.WorldObject);
        Walk(fight, Outside);
        // The battle is won by a direct call and nobody is killed, so the reward is added by hand.
        // Experience starts at 0, and therefore 5 at the end means it was paid out once.
        Tarv.Battle.AddExperienceReward(ArenaFight.Experience, 5, 1, 1);
        Tarv.Battle.BattleVictory();
        fight.World.Pass(3, frame: 0.05f);
        Assert.Equal(("cellar", 5), (Scenes.Active.Name, fight.Player.Status[ArenaFight.Experience].GetValue()));
    }

    /// <summary>
    /// Sets a random battle that is practically impossible by chance and certain by distance: at
    /// one in a million, only walking more than 6 units from the last battle or entry should start
    /// it. Tests rely on this to get the same result in each run.
    /// </summary>
    private static void Fill(RandomBattleArea area)
    {
        area.battleType = BattleSystemType.RealTime;
        area.battleChance = 1e-6f;
        area.checkInterval = 0;
        area.minBattleDistance = 3;
        area.maxBattleDistance = 6;
        area.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
    }

    [Fact]
    public void ABattleIsCertainFarFromTheLastOneAndItsArenaVanishesAfterwards()
    {
        using var fight = new ArenaFight();
        Add<RandomBattleArea>(fight, Fill);
        Walk(fight, Outside);
        Walk(fight, Inside);
        // Five units lie between the least and greatest distance, where only the tiny chance
        // counts. Seven units exceed the greatest distance of 6, and x = 27 is still inside the
        // area.
        Walk(fight, Inside + new Vector3(5, 0, 0));
        Assert.False(Tarv.Control.InBattle);
        Walk(fight, Inside + new Vector3(7, 0, 0));
        Assert.True(Tarv.Battle.IsBattleRunning);
        Assert.Equal("_RandomBattle", Tarv.Battle.BattleArena!.Name);
        ArenaFight.Kill(Assert.Single(fight.Enemies), by: fight.Player);
        Walk(fight, Inside + new Vector3(7, 0, 0));
        Assert.False(Tarv.Control.InBattle);
        Assert.DoesNotContain(fight.World.Objects, thing => thing.Name == "_RandomBattle");
    }

    [Fact]
    public void FriendsMetAtRandomDoNotStayRegistered()
    {
        using var fight = new ArenaFight();
        var friend = ArenaFight.Make(ArenaFight.Hero, new Group(2));
        friend.Spawn(new(5, 0, 0));
        var area = Add<RandomBattleArea>(fight, Fill);
        // The group met at random now has the friend's faction instead of the enemy's. StartBattle
        // is called directly, so neither chance nor distance matters. No battle should follow, and
        // the combatant made for it must be gone from the register.
        area.combatant[0].factionID = 2;
        area.StartBattle(0, Inside, default);
        Walk(fight, Outside);
        Assert.False(Tarv.Control.InBattle);
        Assert.Equal([fight.Player, friend], Tarv.Game.Combatants.GetAll());
    }

    [Fact]
    public void WithoutAnyChanceThereAreNoRandomBattles()
    {
        using var fight = new ArenaFight();
        Add<RandomBattleArea>(fight, Fill);
        // A chance of 0 for the whole game also has to rule out the battle that distance would
        // make certain: 9 units are more than 6, and x = 29 is still inside.
        Tarv.Game.RandomBattleChance = 0;
        Walk(fight, Outside);
        Walk(fight, Inside);
        Walk(fight, Inside + new Vector3(9, 0, 0));
        Assert.False(Tarv.Control.InBattle);
    }

    [Fact]
    public void ADisabledAreaCausesNoRandomBattlesAndChangesNoVariables()
    {
        using var fight = new ArenaFight();
        var area = Add<RandomBattleArea>(fight, Fill);
        area.variableSetter.gameVariable = [new() { key = new("left"), type = GameVariableType.Float, floatValue = new(1) }];
        // Seven units would normally force a battle, and leaving would normally set "left" to 1.
        // Neither may happen while the component is disabled.
        area.Enabled = false;
        Walk(fight, Outside);
        Walk(fight, Inside);
        Walk(fight, Inside + new Vector3(7, 0, 0));
        Assert.False(Tarv.Control.InBattle);
        Walk(fight, Outside);
        Assert.Equal(0, Tarv.Game.Variables.GetFloat("left"));
    }

    /// <summary>An event switches the area off or on while the player is inside. The area may also lose its whole object.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void AnAreaThatWasEnabledDuringAVisitChangesItsVariablesOnce(bool isOnAtFirst, bool isWholeObject)
    {
        using var fight = new ArenaFight();
        var area = Add<RandomBattleArea>(fight, Fill);
        area.variableSetter.gameVariable =
            [new() { key = new("left"), floatOperator = FormulaOperator.Add, type = GameVariableType.Float, floatValue = new(1) }];
        area.Enabled = isOnAtFirst;
        Walk(fight, Outside);
        Walk(fight, Inside);
        // An area switched off during the visit ends that visit at once, so walking out later must
        // not add another 1. One switched on during the visit has to notice the player inside and
        // add 1 when he leaves.
        if (isWholeObject)
            area.WorldObject.Active = false;
        else
            area.Enabled = !isOnAtFirst;
        Walk(fight, Inside);
        Walk(fight, Outside);
        Assert.Equal(1, Tarv.Game.Variables.GetFloat("left"));
    }
}
