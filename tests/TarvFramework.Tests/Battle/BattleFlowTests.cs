/*
 * Plays battles in a simulated world and checks what they leave behind: held control blocks,
 * bodies in the scene, remembered enemies, notified starters and the active scene. Each test
 * builds an ArenaFight, changes settings, group or arena, and then starts a fight through it,
 * through a BattleComponent, an event or the count of real-time areas. World.Step and World.Pass
 * move time on, so a check without one of them after an action demands that the action takes
 * effect at once. The arena's start and end events are set before the battle reaches them, mostly
 * with a WaitStep that is longer or shorter than the time that passes. The helpers at class level
 * build these events, actions and settings, and Starter counts how often a battle reports its end.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>
/// The tests read and change static state such as Tarv.Battle, Tarv.Control, World.Current and
/// EngineLog. They can do so because xUnit runs the tests of one class one after another. Tests
/// that need scenes declare ContentFiles before ArenaFight, and since using declarations are
/// disposed in reverse order, the fight ends while its files still exist.
/// </summary>
public class BattleFlowTests
{
    [Fact]
    public void ABattleBeginsRunsAndIsWon()
    {
        using var fight = new ArenaFight();
        // Assert.Single does two things: it fails unless Begin has brought exactly one enemy, and
        // it returns that enemy.
        var enemy = Assert.Single(fight.Begin());
        Assert.True(Tarv.Battle.IsBattleRunning && Tarv.Battle.IsRealTime && Tarv.Control.InBattle);
        Assert.True(enemy.Battle.InBattle && enemy.SpawnedObject.IsAlive() && fight.Player.Battle.InBattle);

        ArenaFight.Kill(enemy, by: fight.Player);
        // The battle is checked only after time has passed, because the death has to be noticed
        // before the battle can be won and its system removed.
        fight.World.Step(0.1f);
        Assert.Null(Tarv.Battle.System);
        Assert.False(Tarv.Control.InBattle || Tarv.Control.Blocked || fight.Player.Battle.InBattle);
        Assert.False(enemy.SpawnedObject.IsAlive());
        // The log must still be empty here, so a logged line fails the test even if every state
        // above is right.
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>
    /// Each case leaves out one of the calls that a battle needs. Nobody could win such a battle, so starting it throws an exception.
    /// </summary>
    [Theory]
    [InlineData("system", "Tarv.Battle.SetType"), InlineData("level", "Combatant.Init"), InlineData("object", "Combatant.Spawn")]
    public void ABattleThatCannotBeFoughtNamesTheMissingCall(string missing, string call)
    {
        // Only the case "object" removes the prefab, which leaves the fighters without anything to
        // spawn. In the other cases the prefab is assigned to itself.
        using var fight = new ArenaFight(fighters: fighter => fighter.prefab = missing == "object" ? null : fighter.prefab);
        var group = new Group(1);
        // The enemy comes directly from Create, so that the test itself decides whether Init
        // follows. In the case "level" it doesn't.
        var enemy = Tarv.Combatants.Create(ArenaFight.Enemy, group)!;
        if (missing != "level")
            enemy.Init();
        fight.Arena.WorldObject.Active = true;
        // The case "system" calls StartBattle directly, without going through the arena. The other
        // two cases go through StartGroup, so they get as far as the enemy who is not ready.
        var error = Assert.Throws<InvalidOperationException>(() =>
        {
            if (missing == "system")
                Tarv.Battle.StartBattle(canEscape: true);
            else
                fight.Arena.StartGroup(group, null);
        });
        Assert.Contains(call, error.Message);
        // The exception must not leave a half-begun battle: neither the controls nor the enemy may
        // still count as being in one.
        Assert.False(Tarv.Control.InBattle || Tarv.Control.Blocked || Tarv.Battle.InBattle || enemy.Battle.InBattle);
    }

    [Theory]
    [InlineData("victory"), InlineData("escape"), InlineData("another system, and defeat"), InlineData("the game is cleared")]
    public void ABattleReleasesAllItsBlocksHoweverItEnds(string end)
    {
        // By these settings a battle blocks the player and the camera for as long as it lasts and
        // forbids the move AI. All three blocks are switched on, so that a block which isn't
        // released shows up at the end, whichever it is.
        using var fight = new ArenaFight(project => project.With<BattleSystemSettings>(section =>
        {
            foreach (var system in new BaseBattle[] { section.realTime, section.phase })
                (system.playerControl, system.cameraControl, system.allowMoveAI) = (BattleControlBlock.Battle, BattleControlBlock.Battle, false);
        }));
        var enemies = fight.Begin(2);
        // Without this check, the test would also pass if the battle had never blocked anything.
        Assert.True(Tarv.Control.Blocked && Tarv.Control.CameraBlocked && Tarv.Control.MoveAIBlocked);
        if (end == "victory")
            enemies.ToList().ForEach(enemy => ArenaFight.Kill(enemy, by: fight.Player));
        else if (end == "escape")
            fight.Player.Battle.Escape();
        else if (end == "the game is cleared")
            Tarv.Battle.ClearBattle();
        else
            Tarv.Battle.EndBattle(BattleOutcome.Defeat);
        fight.World.Step(0.1f);
        Assert.False(Tarv.Control.Blocked || Tarv.Control.CameraBlocked || Tarv.Control.MoveAIBlocked || Tarv.Control.InBattle);
    }

    [Fact]
    public void WithoutAnEnemyNoBattleBeginsAndItsStarterIsNotifiedAtOnce()
    {
        using var fight = new ArenaFight();
        // An empty list means that the arena has nobody to fight against.
        fight.Arena.combatant = [];
        var starter = new Starter();
        fight.Arena.StartEvent(starter);
        // No time has passed since StartEvent, so the starter is notified within that call. An
        // event that waits for the battle would otherwise hang.
        Assert.Equal(1, starter.Ended);
        Assert.False(Tarv.Control.InBattle || fight.Player.Battle.InBattle);
        Assert.Null(Tarv.Battle.System);
    }

    [Fact]
    public void EnteringTheFirstRealTimeAreaBeginsAFightAndLeavingTheLastEndsIt()
    {
        using var fight = new ArenaFight();
        // The group's battle type lets its enemy be drawn into a fight by the area count alone.
        // The arena is never started here.
        var group = new Group(1) { BattleType = BattleSystemType.RealTime };
        var enemy = ArenaFight.Make(ArenaFight.Enemy, group);
        enemy.Spawn(new(0, 0, 5));
        fight.World.Step(0.02f);
        // The areas are counted, since they can overlap. The count goes from 0 to 1 and then to 2,
        // and only the first of these changes begins a fight.
        Tarv.Battle.RealTimeAreaCount++;
        Tarv.Battle.RealTimeAreaCount++;
        Assert.True(enemy.Battle.InBattle && Tarv.Battle.IsRealTimeArea);
        // From 2 to 1, the player is still in one area, so the fight goes on.
        Tarv.Battle.RealTimeAreaCount--;
        Assert.True(Tarv.Battle.IsBattleRunning);
        // From 1 to 0, the last area is left. The next line checks the end without a step, so the
        // setter itself must end the fight.
        Tarv.Battle.RealTimeAreaCount--;
        Assert.False(Tarv.Battle.IsBattleRunning || enemy.Battle.InBattle || Tarv.Control.InBattle);
    }

    [Fact]
    public void EnemiesOfOneKindAreNumberedEvenIfTheyJoinLater()
    {
        // The enemies are to be told apart by numbers, which is what NameCount holds in this test.
        using var fight = new ArenaFight(project => project.With<BattleSettings>(section => section.enemyCounter = EnemyCounting.Numbers));
        var enemies = fight.Begin();
        // A lone enemy has no number, as there is nobody to confuse it with.
        Assert.Equal("", enemies[0].NameCount);
        for (var i = 0; i < 2; i++)
            Tarv.Battle.Join(ArenaFight.Make(ArenaFight.Enemy, enemies[0].Group));
        // The sequence from Begin is read again here and contains the two who joined later. The
        // first enemy keeps the empty name count, and the others get 1 and 2. Trim removes spaces
        // around the number.
        Assert.Equal(["", "1", "2"], enemies.Select(enemy => enemy.NameCount.Trim()));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void DestroyingAnArenaDuringItsBattleReleasesThePlayer(bool inStartEvent)
    {
        // The arena is destroyed at two different moments: while its start event is still running,
        // or when the fight has already begun. Both must give the controls back.
        using var fight = new ArenaFight();
        if (inStartEvent)
            (fight.Arena.useDefaultStart, fight.Arena.startEventAsset) = (false, Opening());
        fight.Begin();
        // With the start event, the expected pair is (true, false): an event runs, but nobody
        // fights yet. Without it, the pair is (false, true).
        Assert.Equal((inStartEvent, !inStartEvent), (Tarv.Control.InEvent, Tarv.Battle.InBattle));
        // Destroy doesn't have to take effect at once, so the step below must come before the
        // checks.
        EngineObject.Destroy(fight.Arena.WorldObject);
        fight.World.Step(0.05f);
        Assert.False(Tarv.Control.InEvent || Tarv.Control.Blocked || Tarv.Control.InBattle || fight.Player.Battle.InBattle);
        Assert.Null(Tarv.Battle.System);
    }

    /// <summary>
    /// Returns a start event that blocks the player for five seconds. The test lets only 0.05
    /// seconds pass, so the event can't end by itself and release the player that way.
    /// </summary>
    private static TarvBattleStartEvent Opening()
    {
        var opening = new BattleStartEvent { blockPlayer = true, startIndex = 0, step = [new WaitStep { time = new(5) }] };
        var asset = new TarvBattleStartEvent();
        // The event goes through its data file form here, as a saved asset would. Other tests hand
        // the event object itself to SetData.
        asset.SetData(opening.GetData().GetDataFile("event", false));
        return asset;
    }

    [Fact]
    public void AFightThatBeginsDuringACutAllowsTheNextCut()
    {
        using var fight = new ArenaFight();
        // The fight has to begin by the area count while the player is already cutting, so the
        // enemy belongs to a real-time group and stands in the scene beforehand.
        var enemy = ArenaFight.Make(ArenaFight.Enemy, new Group(1) { BattleType = BattleSystemType.RealTime });
        enemy.Spawn(new(0, 0, 5));
        fight.World.Step(0.02f);
        // The ability must be changed before the first cut is added. Otherwise that cut could be
        // over before the fight begins.
        TakeHalfASecond();
        fight.Player.Actions.Add(Cut(fight.Player, enemy));
        fight.World.Step(0.1f);
        Assert.Equal(CombatantActionState.InAction, fight.Player.Actions.ActionState);
        // The fight begins after 0.1 of the cut's 0.5 seconds, so the player enters it in the
        // middle of an action.
        Tarv.Battle.RealTimeAreaCount = 1;
        fight.World.Step(0.04f);
        // Only 0.14 seconds have passed since the first cut was added. It would still last 0.36
        // seconds, so the player must not have to wait for it.
        fight.Player.Actions.Add(Cut(fight.Player, enemy));
        Assert.Equal(CombatantActionState.InAction, fight.Player.Actions.ActionState);

        // The fight ends while the player is still in the area. Leaving the area later must not delete the gains.
        Tarv.Battle.AddExperienceReward(ArenaFight.Experience, 5, 1, 1);
        Tarv.Battle.EndBattle(BattleOutcome.Escape);
        // This is longer than the half second of a cut, so no action can hold up the end of the
        // battle any more.
        fight.World.Pass(0.8f);
        Assert.False(Tarv.Control.InBattle || Tarv.Control.Blocked || enemy.Battle.InBattle);
        // The fight is already over, so this change from 1 to 0 finds no battle to end. The
        // experience from above must still be there to collect.
        Tarv.Battle.RealTimeAreaCount = 0;
        Assert.True(Tarv.Battle.HasGains);
    }

    /// <summary>
    /// Only builds the action; the caller has to pass it to the user's Actions. It uses the current
    /// base attack, so the user must have one.
    /// </summary>
    private static AbilityAction Cut(Combatant user, Combatant target) =>
        new(user, user.Abilities.GetCurrentBaseAttack()!) { target = [target] };

    /// <summary>Makes every cut last half a second.</summary>
    private static void TakeHalfASecond()
    {
        // The single step waits for half a second. As the animation of the attack, it keeps the
        // user in action for that long.
        var cut = new BattleEvent { startIndex = 0, step = [new WaitStep { time = new(0.5f) }] };
        var asset = new TarvBattleEvent();
        asset.SetData(cut.GetData().GetDataFile("event", false));
        // This changes the active part of the first level of ability 0 itself, not a copy for one
        // fighter. The cuts become longer only if ability 0 is the base attack, and this must be
        // called before the cut begins.
        var attack = Tarv.Abilities.Get(0).level[0].active!;
        (attack.animate, attack.animation) = (true, [new() { evt = asset, field = true }]);
    }

    /// <summary>
    /// Adds a second prefab that is used only while its requirement, the status InBattle, is met.
    /// The prefab is created in World.Current, so this must run when that world exists. Spawned
    /// copies are named after their prefab, as in "Armed(Clone)".
    /// </summary>
    private static void CarryASwordOnlyInBattles(CombatantSetting fighter) => fighter.conditionalPrefab =
        [new() { prefab = World.Current.Add("Armed"), req = [new() { status = new() { statusNeeded = StatusNeeded.InBattle } }] }];

    [Fact]
    public void FightersCarryTheirSwordsOnlyInTheBattleArea()
    {
        using var fight = new ArenaFight(fighters: CarryASwordOnlyInBattles);
        // The area count goes 0, 1, 0, so the figure has to change in both directions. No fight is
        // begun here: being in the area is enough for the sword.
        foreach (var (areas, figure) in new[] { (0, "Body(Clone)"), (1, "Armed(Clone)"), (0, "Body(Clone)") })
        {
            Tarv.Battle.RealTimeAreaCount = areas;
            // The figure is compared only after a step, in which the fighter can exchange it.
            fight.World.Step(0.02f);
            Assert.Equal(figure, fight.Player.SpawnedObject!.Name);
        }
    }

    /// <summary>A new figure would stand up.</summary>
    [Fact]
    public void AFallenFighterKeepsTheSwordUntilRevived()
    {
        using var fight = new ArenaFight(fighters: CarryASwordOnlyInBattles);
        fight.Begin();
        // The player dies in the fight and is the only one on this side, so the battle is over as
        // well.
        ArenaFight.Kill(fight.Player);
        fight.World.Pass(0.1f);
        // The player is no longer in battle, so the condition for the sword isn't met any more.
        // Yet the figure stays until the revival below.
        Assert.Equal((false, "Armed(Clone)"), (fight.Player.Battle.InBattle, fight.Player.SpawnedObject!.Name));
        fight.Player.Status.Regenerate(revive: true);
        fight.World.Pass(0.1f);
        Assert.Equal("Body(Clone)", fight.Player.SpawnedObject.Name);
    }

    /// <summary>The hero walks to his place when the fight begins, and away when it is over. Each time, he has just got another figure.</summary>
    [Fact]
    public void EventsCanMoveAFighterWhoDrawsOrSheathesHisSword()
    {
        using var fight = new ArenaFight(fighters: CarryASwordOnlyInBattles);
        // The hero is moved by two events. The start event walks him to 5 when he has just drawn
        // his sword, and the event that has begun the battle walks him to 9 when he has sheathed
        // it.
        var start = new TarvBattleStartEvent();
        start.SetData(new BattleStartEvent { startIndex = 0, step = [Walk(to: 5)] });
        fight.Arena.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        (fight.Arena.useDefaultStart, fight.Arena.startEventAsset, fight.Arena.WorldObject.Active) = (false, start, true);
        // Steps name actors by their index: 0 is the player, 1 the arena on which the event
        // starts. The StartBattleStep holds the event until the battle is over, so the walk to 9
        // comes only after the escape.
        var duel = fight.Arena.WorldObject.AddEvent(new GameEvent { blockingEvent = true, actor = [new(ActorType.Player), new(ActorType.StartingObject)] }.With(
            new StartBattleStep { onObject = new(1) }, Walk(to: 9)));
        fight.World.Step(0.05f);
        duel.StartEvent(fight.Arena.WorldObject);
        // Half a second is longer than the 0.3 seconds of the walk, so the hero has arrived when
        // he is checked.
        fight.World.Pass(0.5f);
        // A walk that still moved the old figure would leave the new one somewhere else than at 5.
        Assert.Equal(("Armed(Clone)", 5), (fight.Player.SpawnedObject!.Name, fight.Player.SpawnedObject.Transform.Position.X));
        fight.Player.Battle.Escape();
        fight.World.Pass(0.5f);
        Assert.Equal(("Body(Clone)", 9), (fight.Player.SpawnedObject.Name, fight.Player.SpawnedObject.Transform.Position.X));

        // Moves actor 0 along the x axis within 0.3 seconds. With wait set, the event goes on only
        // when the walk is over.
        static ChangePositionStep Walk(float to) => new() { moveObject = new(0), position = new(new(to, 0, 0)), move = true, wait = true, time = new(0.3f) };
    }

    [Fact]
    public void TheBattleEndsOnlyAfterItsLastAction()
    {
        using var fight = new ArenaFight();
        var enemy = fight.Begin()[0];
        // The cut has to outlast the enemy's death, or there would be no last action to wait for.
        TakeHalfASecond();
        fight.Player.Actions.Add(Cut(fight.Player, enemy));
        fight.World.Step(0.02f);
        // The enemy dies 0.02 seconds into a cut of half a second. The battle is decided, but the
        // player is still busy.
        ArenaFight.Kill(enemy, by: fight.Player);
        fight.World.Step(0.02f);
        Assert.True(Tarv.Battle.WaitForLastAction);
        // The rest of the cut takes less than half a second, so the battle has to be over after
        // 0.8 seconds.
        fight.World.Pass(0.8f);
        Assert.Null(Tarv.Battle.System);
    }

    [Fact]
    public void AWonArenaPlaysItsEventAndDoesNotReturnWithItsScene()
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(world: ArenaFight.Open(files, "field"));
        var victory = new TarvBattleEndEvent();
        // The event adds 1 to a variable that nothing else in this test changes, so the variable
        // tells how often the event has run.
        victory.SetData(new BattleEndEvent { startIndex = 0, step = [new ChangeGameVariableStep { change = new() { gameVariable = Count("victories") } }] }.GetData().GetDataFile("event", false));
        // With a scene ID, the arena is remembered as done once it has been won. Its own end event
        // replaces the default one.
        fight.Arena.useSceneID = true;
        fight.Arena.sceneID = 3;
        fight.Arena.useDefaultEnd = false;
        fight.Arena.victoryEventAsset = victory;
        ArenaFight.Kill(fight.Begin()[0], by: fight.Player);
        fight.World.Step(0.1f);
        // The 1 shows that the event ran exactly once. A second run would make it 2.
        Assert.Equal((1, false, false), (Tarv.Game.Variables.GetFloat("victories"), Tarv.Control.InBattle, Tarv.Control.Blocked));

        // The same scene is entered again, as if the player had come back.
        ArenaFight.Enter("field");
        // Arena 3 has been won and must vanish. Arena 4 is the counter-check: it has not been
        // fought, so it stays.
        foreach (var (sceneID, isThere) in new[] { (3, false), (4, true) })
        {
            var arena = fight.World.Add("Arena").Add<BattleComponent>();
            // The ID has to be set before the step, since the arena looks in that step whether it
            // is already done.
            arena.sceneID = sceneID;
            fight.World.Step(0.02f);
            Assert.Equal(isThere, arena.IsAlive());
        }
    }

    /// <summary>A captain lets two sailors fight. Without a group that follows the player, only the captain walks on.</summary>
    [Theory]
    [InlineData("fights"), InlineData("watches"), InlineData("is hidden")]
    public void OnlyTheLeaderStaysInTheSceneAfterABattle(string captainRole)
    {
        using var fight = new ArenaFight(type: BattleSystemType.TurnBased);
        var (captain, group) = (fight.Player, fight.Player.Group);
        // Both sailors belong to the captain's group, so the group has three members. Only the
        // captain may have a body at the end.
        Combatant[] sailors = [ArenaFight.Make(ArenaFight.Hero, group), ArenaFight.Make(ArenaFight.Hero, group)];
        // In the case "fights", nothing changes and the captain fights along. When he is hidden or
        // watches, the sailors fight alone.
        if (captainRole == "is hidden")
            group.HideMember(captain);
        else if (captainRole == "watches")
            group.LeaveBattle(captain, destroyObject: false);
        // This comes after the change of role, so that the captain is the player in all three
        // cases, even where he doesn't fight.
        Tarv.Game.PlayerHandler.SetPlayer(captain, moveOldBack: false);
        var end = new TarvBattleEndEvent();
        // The event after the victory removes the bodies of the combatants. The captain must have
        // one afterwards all the same.
        end.SetData(new BattleEndEvent().With(new DestroyCombatantsStep()));
        (fight.Arena.useDefaultEnd, fight.Arena.victoryEventAsset) = (false, end);
        fight.Begin();
        // The sailors get bodies explicitly, so that there is something to remove. Otherwise the
        // check at the end could pass without any clean-up.
        Array.ForEach(sailors, static sailor => sailor.Spawn(default));
        Tarv.Battle.BattleVictory();
        fight.World.Step(0.1f);
        Assert.Equal([captain], group.GetGroup().FindAll(static member => member.HasBody));
    }

    /// <summary>The player, poisoned and bleeding, reads about the victory for half a minute.</summary>
    [Theory]
    [InlineData(BattleSystemType.RealTime), InlineData(BattleSystemType.TurnBased)]
    public void NobodyDiesWhileTheVictoryIsShown(BattleSystemType type)
    {
        // The poison takes 5 health each second. If it went on during the victory, 29 seconds
        // would cost 145, more than the player's full health of 100.
        var bite = new StatusConditionSetting { statusID = ArenaFight.Health, value = new(-5), setter = ValueSetter.Value, setOn = StatusConditionSetOn.Time, time = 1 };
        // The player suffers in two ways: from the poison, which is the only effect and therefore
        // has index 0, and from a loss of 5 health that belongs to battles.
        using var fight = new ArenaFight(
            project => project.With<StatusEffectsSettings>(section => section.data = [new("Poison") { condition = [bite] }]), type,
            fighter => fighter.battleStatusChange = [new() { statusID = ArenaFight.Health, value = new(-5) }]);
        // The victory event waits for 30 seconds, and the battle is not over until it ends. It has
        // to be set before the enemy dies.
        ShowVictory(fight.Arena, 30);
        Tarv.BattleSystem.turnBased.deathImmediately = true;
        var enemy = fight.Begin()[0];
        fight.Player.Status.AddEffect(0, fight.Player);
        ArenaFight.Kill(enemy, by: fight.Player);
        // After 29 of the 30 seconds, the battle is still ending. The range below allows for two
        // losses of 5 before the victory, but not for half a minute of them.
        fight.World.Pass(29, frame: 0.1f);
        Assert.True(Tarv.Battle.BattleEnd);
        Assert.InRange(ArenaFight.HealthOf(fight.Player), 90, 100);
        // Now 33 seconds have passed, about three of them after the end of the event. The poison
        // works again, so health falls below 95, but this is too short to kill.
        fight.World.Pass(4, frame: 0.1f);
        Assert.Equal((null, false, true), (Tarv.Battle.System, fight.Player.Dead, ArenaFight.HealthOf(fight.Player) < 95));
    }

    /// <summary>The player attacks once more after the victory. No turn may begin or end then, or the poison would act.</summary>
    [Theory]
    [InlineData(StatusConditionSetOn.TurnEnd), InlineData(StatusConditionSetOn.TurnStart)]
    public void NobodyDiesOfPoisonAfterTheVictory(StatusConditionSetOn setOn)
    {
        // One bite takes 100, the player's whole health, so a single turn that begins or ends too
        // late would be fatal.
        var bite = new StatusConditionSetting { statusID = ArenaFight.Health, value = new(-100), setter = ValueSetter.Value, setOn = setOn };
        using var fight = new ArenaFight(project => project.With<StatusEffectsSettings>(section => section.data = [new("Poison") { condition = [bite] }]));
        // The victory lasts five seconds, while the loop below takes only 40 times 0.02, or 0.8
        // seconds. All of its attacks therefore fall into the time after the victory.
        ShowVictory(fight.Arena, 5);
        Tarv.BattleSystem.realTime.endImmediately = true;
        var enemy = fight.Begin()[0];
        TakeHalfASecond();
        // The cut begins before the enemy dies and ends half a second later, in the middle of the
        // loop. This is the moment at which a turn could end.
        fight.Player.Actions.Add(Cut(fight.Player, enemy));
        fight.Player.Status.AddEffect(0, fight.Player);
        fight.World.Step(0.02f);
        ArenaFight.Kill(enemy, by: fight.Player);
        for (var i = 0; i < 40; i++)
        {
            fight.World.Step(0.02f);
            // The attack is tried in every frame, so a new one would begin as soon as the last cut
            // is over.
            fight.Player.Abilities.GetCurrentBaseAttack()!.AutoUse(fight.Player);
        }
        // Full health proves that no turn has begun or ended. BattleEnd shows that the victory was
        // still on when the loop stopped.
        Assert.Equal((true, 100), (Tarv.Battle.BattleEnd, ArenaFight.HealthOf(fight.Player)));
    }

    /// <summary>
    /// Gives the arena a victory event that only waits. Until it ends, the battle is won but not
    /// yet over, which is the state that Tarv.Battle.BattleEnd reports.
    /// </summary>
    private static void ShowVictory(BattleComponent arena, float seconds)
    {
        var victory = new TarvBattleEndEvent();
        victory.SetData(new BattleEndEvent { startIndex = 0, step = [new WaitStep { time = new(seconds) }] }.GetData().GetDataFile("event", false));
        (arena.useDefaultEnd, arena.victoryEventAsset) = (false, victory);
    }

    /// <summary>
    /// Adds 1 instead of setting a value, so that an event which runs twice can be told from one
    /// that runs once.
    /// </summary>
    private static ChangeGameVariable[] Count(string key) =>
        [new() { key = new(key), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) }];

    [Fact]
    public void LeavingTheSceneDuringABattleReleasesAllBlocks()
    {
        using var files = new ContentFiles();
        // The real-time system blocks the player and the move AI during the battle. These are the
        // blocks that the change of scene must release.
        using var fight = new ArenaFight(project => project.With<BattleSystemSettings>(section =>
            (section.realTime.allowMoveAI, section.realTime.playerControl) = (false, BattleControlBlock.Battle)), world: ArenaFight.Open(files, "field", "town"));
        fight.Begin();
        Assert.True(Tarv.Control.MoveAIBlocked && Tarv.Control.Blocked);
        // The gate changes the scene without ending the battle first, so the battle has to notice
        // this by itself.
        var changer = fight.World.Add("Gate").Add<SceneChanger>();
        changer.target = [new("town", -1)];
        changer.StartEvent(null);
        // This makes 60 frames of 0.05 seconds, as changing a scene takes more than one step.
        fight.World.Pass(3, frame: 0.05f);
        Assert.Equal("town", Scenes.Active.Name);
        Assert.False(Tarv.Control.MoveAIBlocked || Tarv.Control.Blocked || Tarv.Control.InBattle);
    }

    /// <summary>
    /// A trapdoor takes the player away from a fight that a talk has begun. The talk has survived the old scene, so it continues. It must
    /// neither begin the next fight in the destroyed arena nor save the game while the player isn't there.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void ATalkContinuesInTheNewSceneIfItsFightEndsWithTheOldOne(bool saves)
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(
            project => project.With<SaveGameMenuSettings>(menu => menu.saveMenu.useInfo = menu.loadMenu.useInfo = false), world: ArenaFight.Open(files, "field", "town"));
        // The arena needs its own list of enemies here, because it is the event that starts the
        // battle and not ArenaFight.Begin.
        fight.Arena.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        fight.Arena.WorldObject.Active = true;
        var asset = new TarvGameEvent();
        // The first step begins the fight and holds the talk until the fight is over. The second
        // step is the one in question: it either saves the game or begins another fight in an
        // arena that is gone by then.
        asset.SetData(new GameEvent
        {
            blockingEvent = true, blockPlayer = true, actor = [new(ActorType.Object) { isEventObject = false }], startIndex = 0,
            step = StepOrder.InOrder(new StartBattleStep(), saves ? new AutoSaveGameStep() : new StartBattleStep()),
        });
        // The talk stands on another object than the arena, which is its only actor.
        var talk = fight.World.Add("Herald").Add<EventInteraction>();
        (talk.eventAsset, talk.actor) = (asset, [fight.Arena.WorldObject]);
        fight.World.Step(0.05f);
        talk.StartEvent(null);
        Assert.True(Tarv.Battle.IsBattleRunning);

        // This second event is the trapdoor. It changes the scene while the talk still waits for
        // its fight.
        new GameEvent().With(new LoadSceneStep { target = [new("town", -1) { type = SceneTargetType.Position }] }).StartEvent(null, null);
        fight.World.Pass(3, frame: 0.05f);
        if (saves)
        {
            // Load returns true only if the talk has saved the game after all. The loaded game
            // must then put the player into the town, which wouldn't work if it had been saved
            // without the player.
            Assert.True(Tarv.SaveGame.Load(SaveGameHandler.AUTOSAVE_INDEX));
            fight.World.Pass(3, frame: 0.05f);
        }
        // Without saving, the last value shows that the talk's second StartBattleStep has not
        // begun a fight.
        Assert.Equal(("town", true, false), (Scenes.Active.Name, Tarv.Game.GetPlayer().IsAlive(), Tarv.Battle.IsBattleRunning));
        Assert.False(Tarv.Control.Blocked || Tarv.Control.InEvent || Tarv.Control.InBattle);
    }

    /// <summary>
    /// The event that waits for the fight is on the arena's own object, so the arena comes along to the new scene. Its enemies
    /// stay behind, and can be fought when the player returns.
    /// </summary>
    [Fact]
    public void AFightEndsWithItsSceneEvenIfItsArenaSurvives()
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(world: ArenaFight.Open(files, "field", "town"));
        fight.Arena.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        (fight.Arena.useSceneID, fight.Arena.sceneID, fight.Arena.WorldObject.Active) = (true, 7, true);
        // The event's only actor is the object on which it starts, so the StartBattleStep finds
        // the arena there.
        var ambush = fight.Arena.WorldObject.AddEvent(new GameEvent { blockingEvent = true, actor = [new() { type = ActorType.StartingObject }] }.With(new StartBattleStep()));
        fight.World.Step(0.05f);
        ambush.StartEvent(fight.Arena.WorldObject);
        Assert.True(Tarv.Battle.IsBattleRunning);
        // The scene changes during the fight, while the ambush is still waiting for it to end.
        new GameEvent().With(new LoadSceneStep { target = [new("town", -1) { type = SceneTargetType.Position }] }).StartEvent(null, null);
        fight.World.Pass(3, frame: 0.05f);
        Assert.Equal(("town", true, false), (Scenes.Active.Name, Tarv.Game.GetPlayer().IsAlive(), Tarv.Battle.IsBattleRunning));
        Assert.False(Tarv.Control.Blocked || Tarv.Control.InEvent || Tarv.Control.InBattle);
        // The fight was broken off and not decided, so the arena has no outcome and ID 7 isn't
        // marked as done. A marked arena would vanish when the player returns.
        Assert.Equal((BattleOutcome.None, false), (fight.Arena.Outcome, fight.Arena.IsSceneIDSet()));
    }

    /// <summary>
    /// Stands for whatever has begun a battle and waits for its end. It only counts the
    /// notifications, so a test can tell a missing one (0) from a repeated one (2).
    /// </summary>
    private sealed class Starter : IEventStarter
    {
        public int Ended { get; private set; }
        /// <summary>
        /// There is no object in the world behind this starter, so a battle must cope with null
        /// here.
        /// </summary>
        public WorldObject? StarterObject => null;
        public void EventEnded() => Ended++;
        public void DontDestroy() { }
        public void OnSceneLoaded() { }
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void TheStarterOfAReplacedBattleIsNotifiedAfterTheNewOne(bool inAnotherArena)
    {
        using var fight = new ArenaFight();
        var (first, second) = (new Starter(), new Starter());
        fight.Arena.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        fight.Arena.WorldObject.Active = true;
        fight.Arena.StartEvent(first);
        // Either a second arena takes over or the same arena begins again. In the second case, the
        // assignment below copies the values onto themselves.
        var next = inAnotherArena ? fight.World.Add("Next").Add<BattleComponent>() : fight.Arena;
        (next.battleType, next.combatant) = (fight.Arena.battleType, fight.Arena.combatant);
        next.StartEvent(second);
        // The first battle has been replaced, but its starter isn't told yet. It would otherwise
        // go on while a battle is still running.
        Assert.Equal((0, 0), (first.Ended, second.Ended));
        // The enemies are copied into a list first, so that the loop doesn't depend on a
        // collection that may change with each death.
        fight.Enemies.ToList().ForEach(enemy => ArenaFight.Kill(enemy, by: fight.Player));
        fight.World.Step(0.1f);
        // The end of one battle notifies both starters, and each of them only once.
        Assert.Equal((1, 1), (first.Ended, second.Ended));

        fight.Arena.StartEvent(first);
        Tarv.Battle.ClearBattle();
        // The first starter gets its second notification at once, without a step, although
        // clearing the battle gives it no outcome.
        Assert.Equal(2, first.Ended);
    }

    [Fact]
    public void TheArenasOwnSpotsAreFreeAgainInItsNextBattle()
    {
        // The arena has a single spot for enemies. If the first battle didn't free it, the enemy
        // of the second one couldn't stand there.
        using var fight = new ArenaFight();
        (fight.Arena.ownSpots, fight.Arena.enemySpot) = (true, [fight.World.Add("Throne")]);
        // Both rounds run in the same arena, and no time passes between the victory and the next
        // beginning.
        for (var i = 0; i < 2; i++)
        {
            Assert.Equal(fight.Arena.enemySpot[0], fight.Begin()[0].BattleSpot);
            Tarv.Battle.BattleVictory();
        }
    }

    [Fact]
    public void EachCombatantTakesOneSpotEvenIfNamedTwice()
    {
        using var fight = new ArenaFight();
        var group = new Group(1);
        List<Combatant> enemies = [ArenaFight.Make(ArenaFight.Enemy, group), ArenaFight.Make(ArenaFight.Enemy, group)];
        var arena = BattleComponent.CreateBattle(enemies)!;
        // CreateBattle has already received both enemies, so this names them a second time.
        arena.JoinOnStart(enemies);
        // The cast tells the compiler which overload of StartEvent is meant, as null alone
        // doesn't.
        arena.StartEvent((IEventStarter?)null);
        // Two enemies named twice must give two spots. If each mention counted, there would be
        // more names than these.
        Assert.Equal(["_EnemySpot0", "_EnemySpot1"], arena.Transform.Children.Select(child => child.WorldObject.Name).Where(name => name.StartsWith("_Enemy")));
    }

    [Fact]
    public void AMemberSentIntoARunningFightJoinsIt()
    {
        // With endImmediately, the battle doesn't linger once one side has nobody left. This makes
        // the exchange of all fighters below a strict test.
        using var fight = new ArenaFight(project => project.With<BattleSystemSettings>(section => section.realTime.endImmediately = true));
        var group = Tarv.Game.ActiveGroup;
        var friend = ArenaFight.Make(ArenaFight.Hero, group);
        // The friend belongs to the group but not to its battle group, so the fight begins without
        // him.
        group.SetBattleGroup([fight.Player]);
        fight.Begin();
        // The friend is added while the fight is running. The next line checks his body without a
        // step, so he must appear within this call.
        group.SetBattleGroup([fight.Player, friend]);
        Assert.True(friend.Battle.InBattle && friend.SpawnedObject.IsAlive());
        Tarv.Battle.PlayerMaxBattleGroupSize = 2;
        var reserve = ArenaFight.Make(ArenaFight.Hero, group);
        // The player and the friend both leave, and only the reserve is left. The battle must not
        // take this exchange for a defeat.
        group.SetBattleGroup([reserve]);
        Assert.Equal((true, true, false), (Tarv.Battle.IsBattleRunning, reserve.Battle.InBattle, friend.Battle.InBattle));
    }

    /// <summary>
    /// A player who leaves the battle group is replaced by a member who stays in it. A player who stays keeps
    /// control, even if somebody else is first in the group.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void ThePlayerIsAlwaysAMemberWhoFights(bool heroStays)
    {
        using var fight = new ArenaFight();
        var group = Tarv.Game.ActiveGroup;
        // This member fills the second place in the battle group, so the one who is made below has
        // to stay in the reserve.
        ArenaFight.Make(ArenaFight.Hero, group);
        Tarv.Battle.PlayerMaxBattleGroupSize = 2;
        var reserve = ArenaFight.Make(ArenaFight.Hero, group);
        fight.Begin();
        // The reserve is named first on purpose. Where the hero stays, he must remain the player
        // although he is only second in the list.
        group.SetBattleGroup(heroStays ? [reserve, fight.Player] : [reserve]);
        var player = heroStays ? fight.Player : reserve;
        // The leader in the field, the leader of the group and the object that the player controls
        // have to agree.
        Assert.Equal((player, player, player.SpawnedObject), (group.FieldLeader, group.Leader, Tarv.Control.ControlledPlayer));
    }

    /// <summary>
    /// If a character from the reserve becomes the player during a fight, that character isn't in the scene yet. Until the
    /// fight ends, the player controls the previous character.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void ANewPlayerFromTheReserveAppearsAfterTheFight(bool hasLeftIt)
    {
        using var fight = new ArenaFight();
        // With one place, the reserve never enters the fight. With two, there is room for the
        // reserve, who is then removed alive. Both ways lead to a member who isn't fighting.
        Tarv.Battle.PlayerMaxBattleGroupSize = hasLeftIt ? 2 : 1;
        var (hero, reserve) = (fight.Player, ArenaFight.Make(ArenaFight.Hero, fight.Player.Group));
        fight.Begin();
        if (hasLeftIt)
            Tarv.Battle.RemoveCombatant(reserve, died: false);
        fight.World.Step(0.02f);
        // The reserve becomes the player, but has no body in the fight.
        Tarv.Game.PlayerHandler.SetPlayer(reserve, moveOldBack: false);
        fight.World.Step(0.02f);
        // Control stays with the hero's object, since the controls would otherwise have nothing to
        // move.
        Assert.Equal((true, false, hero.SpawnedObject), (hero.SpawnedObject.IsAlive(), reserve.SpawnedObject.IsAlive(), Tarv.Control.ControlledPlayer));
        Tarv.Battle.BattleVictory();
        fight.World.Step(0.02f);
        // All values are reversed after the battle: the hero's body has gone, and the reserve has
        // appeared and is controlled.
        Assert.Equal((false, true, reserve.SpawnedObject), (hero.SpawnedObject.IsAlive(), reserve.SpawnedObject.IsAlive(), Tarv.Control.ControlledPlayer));
    }

    [Fact]
    public void AMemberWithoutABodyDoesNotPreventTheNextRealTimeFight()
    {
        using var fight = new ArenaFight();
        fight.World.Step(0.02f);
        Tarv.Battle.RealTimeAreaCount = 1;
        // This member joins while the player is in the area but is never spawned by the test.
        Tarv.Battle.Join(ArenaFight.Make(ArenaFight.Hero, fight.Player.Group));
        // The count goes to 0 and back to 1 without a step between, so the old fight must be
        // completely over when the setter returns. A member who stayed in it would stand in the
        // way of the next one.
        Tarv.Battle.RealTimeAreaCount = 0;
        Tarv.Battle.RealTimeAreaCount = 1;
        Assert.True(Tarv.Battle.IsBattleRunning && fight.Player.Battle.InBattle);
    }

    /// <summary>If nobody from the reserve took over, the player would lose the next battle before it began.</summary>
    [Theory]
    [InlineData(true, true), InlineData(true, false), InlineData(false, true), InlineData(false, false)]
    public void TheReserveTakesOverWhenAllFightersHaveLeftByDying(bool inBattle, bool keepsBody)
    {
        // Whoever dies leaves the group. The second setting decides whether the dead body stays in
        // the scene, so that the reserve has to take over with and without one.
        using var fight = new ArenaFight(fighters: fighter => (fighter.leaveOnDeath, fighter.deathKeepPrefab) = (true, keepsBody));
        // Only one place exists, so the reserve is outside the battle group until the player has
        // left.
        Tarv.Battle.PlayerMaxBattleGroupSize = 1;
        var (group, reserve) = (fight.Player.Group, ArenaFight.Make(ArenaFight.Hero, fight.Player.Group));
        if (inBattle)
            fight.Begin();
        // The odd place makes it visible where the reserve appears: at 3, where the player has
        // fallen, and not at the origin.
        fight.Player.SpawnedObject!.Transform.Position = new(3, 0, 0);
        ArenaFight.Kill(fight.Player);
        fight.World.Pass(0.2f);
        Assert.Equal([reserve], group.GetBattle());
        Assert.Equal((null, 3, reserve.SpawnedObject), (Tarv.Battle.System, reserve.SpawnedObject?.Transform.Position.X, Tarv.Control.ControlledPlayer));
    }

    /// <summary>The leader has left the battle alive, so the leader's death can't decide it any more.</summary>
    [Fact]
    public void ABattleThatTheLeaderDecidesEndsWhenNobodyIsLeftToFight()
    {
        // With this setting, the battle is lost when the leader dies. Here the leader leaves
        // without dying, so this condition alone would never end it.
        using var fight = new ArenaFight(project => project.With<BattleSystemSettings>(section => section.realTime.defeatPlayerDead = true));
        fight.Begin();
        Tarv.Battle.RemoveCombatant(fight.Player, died: false);
        fight.World.Pass(0.2f);
        // Nobody has died, yet a side without fighters has lost.
        Assert.Equal((false, BattleOutcome.Defeat), (Tarv.Control.InBattle, fight.Arena.Outcome));
    }

    /// <summary>Otherwise the game would still find the helper, who no longer has a body, among the combatants in every later scene.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AHelperWhomTheStartEventDismissesIsForgotten(bool hasBody)
    {
        using var fight = new ArenaFight();
        var helper = ArenaFight.Make(ArenaFight.Hero, fight.Player.Group);
        // This marks the helper as one of those whom RemoveTemporaryStep sends away.
        helper.IsTemporary = true;
        if (hasBody)
            helper.Spawn(new(1, 0, 0));
        fight.World.Step(0.02f);
        (fight.Arena.useDefaultStart, fight.Arena.startEventAsset) = (false, Dismissal());
        fight.Begin();
        fight.World.Step(0.02f);
        // Besides the body, the registration must be gone, because a helper without a body could
        // still be found there.
        Assert.Equal((true, false, false), (fight.Player.Battle.InBattle, helper.HasBody, Tarv.Game.Combatants.IsRegistered(helper)));
    }

    /// <summary>Returns an event at the start of a battle that sends away the helpers from an earlier one.</summary>
    private static TarvBattleStartEvent Dismissal()
    {
        var start = new TarvBattleStartEvent();
        // There is no WaitStep, so the helpers are dismissed as soon as the event runs. The arena
        // uses the event only if useDefaultStart is false.
        start.SetData(new BattleStartEvent { startIndex = 0, step = [new RemoveTemporaryStep { usedObject = new(0) }] });
        return start;
    }

    /// <summary>Otherwise nobody would fight for the player, and the battle would be lost immediately.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime)]
    public void TheReserveFightsIfTheStartEventDismissesTheOnlyFighter(BattleSystemType type)
    {
        using var fight = new ArenaFight(type: type);
        var helper = ArenaFight.Make(ArenaFight.Hero, fight.Player.Group);
        helper.IsTemporary = true;
        // The helper alone is in the battle group, so the player begins as a reserve.
        fight.Player.Group.SetBattleGroup([helper]);
        fight.World.Step(0.02f);
        (fight.Arena.useDefaultStart, fight.Arena.startEventAsset) = (false, Dismissal());
        fight.Begin();
        fight.World.Pass(0.2f);
        // The outcome None shows that the battle wasn't lost in the moment without fighters, and
        // the player has taken the helper's place.
        Assert.Equal((true, true, BattleOutcome.None), (Tarv.Battle.IsBattleRunning, fight.Player.Battle.InBattle, fight.Arena.Outcome));
    }

    /// <summary>The friend joins the battle during its start event, either for the first time or again.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AFriendWhoHasJustJoinedComesAlongToTheBattleScene(bool isMember)
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(world: ArenaFight.Open(files, "field", "hall"));
        // The friend uses the enemy's combatant ID but belongs to the player's group. If he is
        // already a member, the event below makes him leave and join again; if not, it finds
        // nobody to remove and he joins for the first time.
        if (isMember)
            ArenaFight.Make(ArenaFight.Enemy, fight.Player.Group);
        var start = new TarvBattleStartEvent();
        start.SetData(new BattleStartEvent
        {
            startIndex = 0,
            step = StepOrder.InOrder(new LeaveBattleGroupStep { id = ArenaFight.Enemy }, new JoinBattleGroupStep { id = ArenaFight.Enemy }, new LoadSceneStep { target = [new("hall", -1)] }),
        });
        (fight.Arena.useDefaultStart, fight.Arena.startEventAsset) = (false, start);
        fight.Begin();
        // The time has to cover the whole start event and its change of scene.
        fight.World.Pass(5, frame: 0.05f);
        var friend = fight.Player.Group.Get(ArenaFight.Enemy)!;
        Assert.Equal(("hall", true, true), (Scenes.Active.Name, friend.Battle.InBattle, friend.HasBody));
        // The friend must not stay locked after the move, although he joined only just before it.
        Assert.False(Tarv.Game.Combatants.IsLocked(friend));
    }

    /// <summary>
    /// The start event moves the battle to its own scene, so the arena is destroyed afterwards. But the event that has led to the battle still
    /// has to continue. It can be on the arena's own object, and can begin another battle there.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AnEventContinuesAfterEachBattleInABattleScene(bool isOnArena)
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(world: ArenaFight.Open(files, "field", "hall"));
        fight.Arena.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        var start = new TarvBattleStartEvent();
        start.SetData(new BattleStartEvent { startIndex = 0, step = [GoTo("hall")] });
        (fight.Arena.useDefaultStart, fight.Arena.startEventAsset, fight.Arena.WorldObject.Active) = (false, start, true);
        // The event fights twice, waits for a moment and returns to the field. It starts either on
        // the arena's object or on another one, but its actor is the arena in both cases, because
        // that is passed to StartEvent.
        var ambush = (isOnArena ? fight.Arena.WorldObject : fight.World.Add("Ambush")).AddEvent(
            new GameEvent { actor = [new() { type = ActorType.StartingObject }] }.With(new StartBattleStep(), new StartBattleStep(), new WaitStep { time = new(0.1f) }, GoTo("field")));
        fight.World.Step(0.05f);
        ambush.StartEvent(fight.Arena.WorldObject);
        // In the first two rounds, a battle runs in the hall and is then won. In the third, the
        // event has led back to the field and the arena is gone.
        foreach (var (scene, isBattle) in new[] { ("hall", true), ("hall", true), ("field", false) })
        {
            fight.World.Pass(3, frame: 0.05f);
            // The arena must live exactly as long as there is another battle in it: true, true,
            // false.
            Assert.Equal((scene, isBattle, isBattle), (Scenes.Active.Name, Tarv.Battle.IsBattleRunning, fight.Arena.IsAlive()));
            Tarv.Battle.BattleVictory();
        }
    }

    /// <summary>The battle has its own scene. The arena would stand in every later scene if it survived the end of the battle there.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AnArenaDoesNotSurviveABattleSceneThatThePlayerLeaves(bool loads)
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(
            project => project.With<SaveGameMenuSettings>(menu => menu.saveMenu.useInfo = menu.loadMenu.useInfo = false), world: ArenaFight.Open(files, "field", "hall"));
        // The game is saved in the field before the battle, so that loading leads out of the hall.
        Assert.True(Tarv.SaveGame.Save(0));
        var start = new TarvBattleStartEvent();
        start.SetData(new BattleStartEvent { startIndex = 0, step = [GoTo("hall")] });
        (fight.Arena.useDefaultStart, fight.Arena.startEventAsset) = (false, start);
        fight.Begin();
        fight.World.Pass(3, frame: 0.05f);
        // The arena must have come along to the hall first, or its absence in the field would
        // prove nothing.
        Assert.Equal(("hall", true), (Scenes.Active.Name, Tarv.Battle.IsBattleRunning));
        // There are two ways out of the hall in the middle of the battle: loading the saved game
        // or walking through a gate.
        if (loads)
            Tarv.SaveGame.Load(0);
        else
        {
            var gate = fight.World.Add("Gate").Add<SceneChanger>();
            gate.target = [new("field", -1)];
            gate.StartEvent(null);
        }
        fight.World.Pass(3, frame: 0.05f);
        Assert.Equal(("field", false), (Scenes.Active.Name, fight.Arena.IsAlive()));
    }

    /// <summary>
    /// The second battle replaces the first one while the first one's start event is changing the
    /// scene. It then takes place in the new scene.
    /// </summary>
    [Fact]
    public void TheFightersOfABattleThatBeginsDuringTheSceneChangeComeAlong()
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(world: ArenaFight.Open(files, "field", "hall"));
        var start = new TarvBattleStartEvent();
        start.SetData(new BattleStartEvent { startIndex = 0, step = [GoTo("hall")] });
        (fight.Arena.useDefaultStart, fight.Arena.startEventAsset) = (false, start);
        fight.Begin();
        // After 0.2 seconds, the first start event is already on its way to the hall, but has not
        // finished.
        fight.World.Step(0.2f);
        var next = fight.World.Add("Next").Add<BattleComponent>();
        (next.useDefaultStart, next.startEventAsset) = (false, start);
        next.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        // This replaces the first battle. Its own start event also leads to the hall.
        next.StartEvent((IEventStarter?)null);
        fight.World.Pass(3, frame: 0.05f);
        Assert.Equal(("hall", true, false), (Scenes.Active.Name, fight.Player.HasBody, fight.Arena.IsAlive()));
        // Only one enemy is left, the one from the second battle. If the first battle's enemy had
        // come along or was still remembered, there would be two.
        Assert.Equal((true, 1), (Tarv.Battle.IsBattleRunning, fight.Enemies.Count()));
    }

    [Fact]
    public void ABattleGoesOnWhenTheEndEventOfAnotherOneEnds()
    {
        using var fight = new ArenaFight();
        var end = new TarvBattleEndEvent();
        // The end event lasts 0.3 seconds, long enough for the next battle to begin meanwhile.
        end.SetData(new BattleEndEvent { startIndex = 0, step = [new WaitStep { time = new(0.3f) }] });
        (fight.Arena.useDefaultEnd, fight.Arena.victoryEventAsset) = (false, end);
        fight.Begin();
        Tarv.Battle.BattleVictory();
        var next = fight.World.Add("Next").Add<BattleComponent>();
        next.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        next.StartEvent((IEventStarter?)null);
        // After a full second, the first battle's end event is over. Its clean-up must not touch
        // the battle that has begun since.
        fight.World.Pass(1, frame: 0.05f);
        Assert.Equal((true, true), (Tarv.Battle.IsBattleRunning, Tarv.Control.InBattle));
    }

    /// <summary>An event calls for a battle in the arena, where the start event of the last one is still running. Both callers go on afterwards.</summary>
    [Fact]
    public void AStartEventEndsWhenTheNextBattleBeginsInItsArena()
    {
        using var fight = new ArenaFight();
        fight.Arena.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        var start = new TarvBattleStartEvent();
        // The event blocks the player for 0.3 seconds. It is used for both battles, so each of
        // them blocks and has to release again.
        start.SetData(new BattleStartEvent { blockPlayer = true, startIndex = 0, step = [new WaitStep { time = new(0.3f) }] });
        (fight.Arena.useDefaultStart, fight.Arena.startEventAsset, fight.Arena.WorldObject.Active) = (false, start, true);
        var (first, second) = (new Starter(), new Starter());
        fight.Arena.StartEvent(first);
        fight.World.Step(0.1f);
        // Only 0.1 of the 0.3 seconds are over, so the first start event has to be ended early and
        // its block released.
        fight.Arena.StartEvent(second);
        fight.World.Pass(0.5f, frame: 0.05f);
        Assert.Equal((true, false, false), (Tarv.Battle.IsBattleRunning, Tarv.Control.Blocked, Tarv.Control.InEvent));
        Tarv.Battle.BattleVictory();
        // One victory serves both callers, as the first battle was never finished by itself.
        Assert.Equal((1, 1), (first.Ended, second.Ended));
    }

    /// <summary>A boss who has fallen stands up again: the event after the victory begins a second battle in the same arena.</summary>
    [Fact]
    public void AnEndEventBlocksNobodyAfterTheBattleThatItHasBegunInItsOwnArena()
    {
        using var fight = new ArenaFight();
        fight.Arena.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        var (end, again) = (new TarvBattleEndEvent(), new StartBattleStep { onObject = new() { type = StepObjectType.Waypoint, wID = 3 } });
        // The end event begins another battle as its first step. The short wait behind it keeps
        // the event unfinished while that battle runs.
        end.SetData(new BattleEndEvent { startIndex = 0, step = StepOrder.InOrder(again, new WaitStep { time = new(0.1f) }) });
        (fight.Arena.useDefaultEnd, fight.Arena.victoryEventAsset, fight.Arena.WorldObject.Active) = (false, end, true);
        var starter = new Starter();
        fight.Arena.StartEvent(starter);
        Tarv.Battle.BattleVictory();
        // The first victory has led straight into the second battle. The starter must not go on
        // yet, so it has not been notified.
        Assert.Equal((true, 0), (Tarv.Battle.IsBattleRunning, starter.Ended));
        // Without its event, the second victory ends the series. Otherwise each victory would
        // begin a further battle.
        fight.Arena.victoryEventAsset = null;
        Tarv.Battle.BattleVictory();
        fight.World.Pass(0.5f, frame: 0.05f);
        // The starter is notified once although two battles were fought.
        Assert.Equal((false, false, 1), (Tarv.Control.InBattle, Tarv.Control.InEvent, starter.Ended));
    }

    /// <summary>Enemies who walk around get an arena wherever the player meets them. Each of these arenas would stand in every later scene.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AnArenaForOneBattleStaysInItsScene(bool takesPlace)
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(world: ArenaFight.Open(files, "field", "town"));
        var enemy = ArenaFight.Make(ArenaFight.Enemy, new Group(1));
        enemy.Spawn(default, setRotation: true);
        var arena = BattleComponent.CreateBattle([enemy])!;
        // If the only enemy is dead beforehand, the arena is started but there is nobody to fight.
        if (!takesPlace)
            ArenaFight.Kill(enemy);
        arena.StartEvent((IEventStarter?)null);
        if (takesPlace)
            Tarv.Battle.BattleVictory();
        // The arena isn't destroyed by the end of the battle itself. It goes with its scene, which
        // the next lines check.
        Assert.True(arena.IsAlive());
        ArenaFight.Enter("town");
        Assert.False(arena.IsAlive());
    }

    /// <summary>The end event of the first battle is still running. It would replace the title by another scene.</summary>
    [Fact]
    public void TheEventsOfBothBattlesEndIfThePlayerGoesBackToTheTitle()
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(
            project => project.With<MainMenuSettings>(menu => menu.mainMenuScene = "title"), world: ArenaFight.Open(files, "field", "title"));
        var end = new TarvBattleEndEvent();
        // The event would load the field 0.3 seconds after the victory, when the title is already
        // wanted.
        end.SetData(new BattleEndEvent { startIndex = 0, step = StepOrder.InOrder(new WaitStep { time = new(0.3f) }, GoTo("field")) });
        (fight.Arena.useDefaultEnd, fight.Arena.victoryEventAsset) = (false, end);
        fight.Begin();
        // This lets the arena outlive its scene, and its end event with it. Unless something else
        // stops the event, it would go on in the title scene.
        fight.Arena.DontDestroy();
        Tarv.Battle.BattleVictory();
        var next = fight.World.Add("Next").Add<BattleComponent>();
        next.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        next.StartEvent((IEventStarter?)null);
        Tarv.Game.LoadMainMenuScene();
        // Three seconds are far more than the event's 0.3, so a surviving event would have had
        // time to replace the title.
        fight.World.Pass(3, frame: 0.05f);
        Assert.Equal(("title", false), (Scenes.Active.Name, fight.Arena.IsAlive()));
    }

    private static LoadSceneStep GoTo(string scene) => new() { target = [new(scene, -1) { type = SceneTargetType.Position }] };

    /// <summary>
    /// The enemies don't have a body yet when the player leaves the scene. If the game remembered them,
    /// they would count as enemies in every later scene.
    /// </summary>
    [Fact]
    public void EnemiesAreForgottenIfTheSceneEndsDuringTheStartEvent()
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(world: ArenaFight.Open(files, "field", "town"));
        var start = new TarvBattleStartEvent();
        // Nine seconds are longer than the three that pass below, so the enemies never get as far
        // as appearing.
        start.SetData(new BattleStartEvent { startIndex = 0, step = [new WaitStep { time = new(9) }] });
        (fight.Arena.useDefaultStart, fight.Arena.startEventAsset) = (false, start);
        fight.Begin(2);
        var gate = fight.World.Add("Gate").Add<SceneChanger>();
        gate.target = [new("town", -1)];
        gate.StartEvent(null);
        fight.World.Pass(3, frame: 0.05f);
        Assert.Equal("town", Scenes.Active.Name);
        // No battle has really begun that could clean up after itself, so leaving the scene has to
        // remove both enemies.
        Assert.Empty(fight.Enemies);
    }

    /// <summary>Another battle begins before the enemies have appeared, and takes this one's place.</summary>
    [Fact]
    public void EnemiesAreForgottenIfAnotherBattleBeginsDuringTheStartEvent()
    {
        using var fight = new ArenaFight();
        var start = new TarvBattleStartEvent();
        start.SetData(new BattleStartEvent { startIndex = 0, step = [new WaitStep { time = new(0.1f) }] });
        (fight.Arena.useDefaultStart, fight.Arena.startEventAsset) = (false, start);
        fight.Begin(2);
        var boss = ArenaFight.Make(ArenaFight.Enemy, new Group(1));
        var throne = fight.World.Add("Throne").Add<BattleComponent>();
        // The empty list means that only the boss joins, through the call below.
        throne.combatant = [];
        throne.JoinOnStart(boss);
        throne.StartEvent((IEventStarter?)null);
        // The two enemies of the first battle are still remembered directly after the change, so
        // with the boss there are three.
        Assert.Equal(3, fight.Enemies.Count());
        fight.World.Pass(0.5f, frame: 0.05f);
        // Only the boss may remain once the first battle's start event has had time to end.
        Assert.Equal([boss], fight.Enemies);
    }

    [Fact]
    public void EnemiesAreForgottenIfTheirArenaIsDestroyedDuringTheStartEvent()
    {
        using var fight = new ArenaFight();
        var start = new TarvBattleStartEvent();
        start.SetData(new BattleStartEvent { startIndex = 0, step = [new WaitStep { time = new(9) }] });
        (fight.Arena.useDefaultStart, fight.Arena.startEventAsset) = (false, start);
        fight.Begin(2);
        // DestroyNow takes effect at once, and no step follows. The enemies must therefore be
        // forgotten while the arena is being destroyed.
        EngineObject.DestroyNow(fight.Arena.WorldObject);
        Assert.Empty(fight.Enemies);
    }

    /// <summary>The event is about to change the scene when the player loads a game, which takes a moment.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void ABattlesEventDoesNotContinueInALoadedGame(bool isStart)
    {
        using var files = new ContentFiles();
        using var fight = new ArenaFight(
            project => project.With<SaveGameMenuSettings>(menu => menu.saveMenu.useInfo = menu.loadMenu.useInfo = false), world: ArenaFight.Open(files, "field", "town"));
        // The game is saved before the battle, in the field. The loaded game must stay there.
        Assert.True(Tarv.SaveGame.Save(0));
        // Both events get the same steps, but only one of them is given to the arena. After 0.1
        // seconds it would lead to the town.
        BaseEventStep[] steps = StepOrder.InOrder(new WaitStep { time = new(0.1f) }, new LoadSceneStep { target = [new("town", -1)] });
        var (start, end) = (new TarvBattleStartEvent(), new TarvBattleEndEvent());
        start.SetData(new BattleStartEvent { startIndex = 0, step = steps });
        end.SetData(new BattleEndEvent { startIndex = 0, step = steps });
        if (isStart)
            (fight.Arena.useDefaultStart, fight.Arena.startEventAsset) = (false, start);
        else
            (fight.Arena.useDefaultEnd, fight.Arena.victoryEventAsset) = (false, end);
        fight.Begin();
        if (!isStart)
            Tarv.Battle.BattleVictory();
        Assert.True(Tarv.SaveGame.Load(0));
        fight.World.Pass(3, frame: 0.05f);
        // If the old event had gone on, the active scene would be the town.
        Assert.Equal(("field", false, false), (Scenes.Active.Name, Tarv.Control.Blocked, Tarv.Control.InBattle));
        Assert.True(Tarv.Game.GetPlayer().IsAlive());
    }

    /// <summary>In this arena, everybody who comes near joins the battle.</summary>
    [Fact]
    public void AnEnemyWhoHasFledDoesNotRejoinTheBattle()
    {
        // An escape chance of 100 leaves nothing to luck, so the enemy is certain to get away.
        using var fight = new ArenaFight(project => project.With<BattleSettings>(section => section.escapeChance = new(100)));
        (fight.Arena.useDefaultAutoJoin, fight.Arena.autoJoin) = (false, new() { autoJoin = true, runningBattle = true });
        // The array keeps both enemies at their index, even if the sequence from Begin changes
        // when one of them leaves.
        var enemies = fight.Begin(2).ToArray();
        (enemies[0].Setting.animateEscape, enemies[0].Setting.escapeEvent) = (true, [new() { evt = Duel.Shown(0.1f) }]);
        enemies[0].Actions.Add(new EscapeAction(enemies[0]));
        // The escape is shown for 0.1 seconds. The remaining 0.3 give the arena time in which it
        // could wrongly take the fled enemy back.
        fight.World.Pass(0.4f);
        Assert.Equal((false, true), (enemies[0].Battle.InBattle, enemies[1].Battle.InBattle));
    }

    [Fact]
    public void AnEnemyWhoHasFledStaysAwayWhenAHelperJoinsTheGroup()
    {
        using var fight = new ArenaFight();
        var enemies = fight.Begin(2).ToArray();
        // The enemy leaves alive, so only the fact that he has left can keep him away, and not his
        // death.
        Tarv.Battle.RemoveCombatant(enemies[1], died: false);
        fight.World.Step(0.02f);
        var helper = ArenaFight.Make(ArenaFight.Enemy, enemies[0].Group);
        Tarv.Battle.Join(helper);
        // The helper gets a body, but joining must not spawn the rest of the group again.
        Assert.Equal((true, false), (helper.HasBody, enemies[1].HasBody));
    }

    /// <summary>For example, an event revives a necromancer's servant in a battle area, and spawns the group again.</summary>
    [Fact]
    public void AnEventCanSpawnAnEnemyAgainWhoHasFallenInTheSameBattle()
    {
        using var fight = new ArenaFight();
        var group = new Group(1) { BattleType = BattleSystemType.RealTime };
        // Only this enemy is spawned by the test. He keeps the group in the fight when the servant
        // dies.
        ArenaFight.Make(ArenaFight.Enemy, group).Spawn(new(5, 0, 0));
        var servant = ArenaFight.Make(ArenaFight.Enemy, group);
        // The area begins the fight in the following step, because the player is in it.
        fight.World.Add("Area").Add<RealTimeBattleArea>();
        fight.World.Step(0.02f);
        ArenaFight.Kill(servant, by: fight.Player);
        fight.World.Step(0.02f);
        Assert.False(servant.HasBody);
        // The order matters: the servant has to be alive again before the group is spawned. The
        // second call is limited to members without an object, so the first enemy isn't created
        // twice.
        group.Regenerate(onlyBattle: true, revive: true);
        group.SpawnGroup(onlyBattle: true, onlyNonCreated: true);
        fight.World.Step(0.02f);
        Assert.Equal((true, true), (servant.HasBody, servant.Battle.InBattle));
    }

    /// <summary>
    /// If the friend has an object in the scene, it still exists when the battle begins, and is destroyed at the end of the frame. Otherwise
    /// an earlier battle has registered the friend, who never appeared.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AFriendWhoHasLeftWithAnotherGroupDoesNotJoinTheBattle(bool hasBody)
    {
        using var fight = new ArenaFight();
        (fight.Arena.useDefaultAutoJoin, fight.Arena.autoJoin) = (false, new() { autoJoin = true });
        var friend = ArenaFight.Make(ArenaFight.Hero, fight.Player.Group);
        // The friend is left over in one of two ways: with a body in the scene, or only registered
        // as somebody who is joining a battle.
        if (hasBody)
            friend.Spawn(new(1, 0, 0), setRotation: false, default);
        else
            Tarv.Game.Combatants.Add(friend, isJoiningBattle: true);
        fight.World.Step(0.02f);
        // The friend changes to another group just before the battle, without a step between. The
        // arena could therefore still find him as one of the player's side.
        Tarv.Game.PlayerHandler.GetGroup(1).Join(friend);
        fight.Begin();
        fight.World.Step(0.02f);
        Assert.Equal((false, false), (friend.Battle.InBattle, friend.HasBody));
    }

    /// <summary>
    /// A reserve replaces the player in the battle group. The friend, who was already in this group, becomes the new player.
    /// Outside battles, only the player has an object in the scene.
    /// </summary>
    [Theory]
    [InlineData(false, 1), InlineData(true, 2)]
    public void ReplacingThePlayerLeavesNoSecondPlayerInTheScene(bool inBattle, int bodies)
    {
        using var fight = new ArenaFight();
        var group = Tarv.Game.ActiveGroup;
        var (friend, reserve) = (ArenaFight.Make(ArenaFight.Hero, group), ArenaFight.Make(ArenaFight.Hero, group));
        // The friend and the player form the battle group, so the reserve is outside it.
        group.SetBattleGroup([friend, fight.Player]);
        if (inBattle)
            fight.Begin();
        // The player's place goes to the reserve. In battle, the friend and the reserve then have
        // bodies, which makes 2; outside, only the new player has one.
        group.ChangeBattle(fight.Player, reserve);
        // The old player's object may exist until the end of the frame, so it is counted only
        // after a step.
        fight.World.Step();
        Assert.Equal(bodies, group.GetGroup().Count(member => member.SpawnedObject.IsAlive()));
        Assert.Equal((friend, friend.SpawnedObject), (group.FieldLeader, Tarv.Control.ControlledPlayer));
        Assert.True(friend.SpawnedObject.IsAlive());
    }

    /// <summary>The interrupted conversation must release the controls that it has blocked, since nothing else would.</summary>
    [Fact]
    public void BreakingOffTheTalkThatBeganABattleReleasesItsBlock()
    {
        using var fight = new ArenaFight();
        fight.Arena.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        fight.Arena.WorldObject.Active = true;
        var talk = new GameEvent { blockingEvent = true };
        // The wait of 100 seconds keeps the talk from ending by itself during the test.
        talk.With(new WaitStep { time = new(100) });
        talk.StartEvent(null, null);
        // The cast chooses the overload that takes a starter. The talk is thus the one whom the
        // battle notifies at its end.
        fight.Arena.StartEvent((IEventStarter)talk);
        Assert.True(Tarv.Battle.IsBattleRunning);

        talk.BreakOff();
        fight.Enemies.ToList().ForEach(enemy => ArenaFight.Kill(enemy, by: fight.Player));
        fight.World.Step(0.1f);
        // The battle's end reaches a starter that has already been broken off. It must neither
        // keep the battle running nor leave the game in an event.
        Assert.Equal((false, false), (Tarv.Battle.IsBattleRunning, Tarv.Control.InEvent));
    }
}
