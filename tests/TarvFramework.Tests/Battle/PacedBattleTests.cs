/*
 * Plays simulated battles under the turn based, active time, phase and real time systems, and
 * checks that they go on, change turns and end when they should. A test usually configures a
 * PacedFight or ArenaFight, begins the battle, disturbs it (a fighter dies, hides, loses its
 * object, casts or is paused) and then steps the world until a condition holds or time runs out.
 * The battle is reached through the static Tarv, so each fight is held in a using declaration and
 * ends with its test or loop pass. Settings that the battle reads at its start have to be in place
 * before Begin, while abilities are often changed afterwards through the shared ability list.
 */
using System;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>
/// StepUntil returns whether its condition came true in time, so a condition that is constantly
/// false simply lets the given time pass. A blow in a PacedFight takes 10 of 100 health, as
/// FractionsOfActionsAddUp shows, and limits such as 80 or 70 therefore stand for a number of
/// blows. Several tests set the same option for more than one battle system, because the type
/// parameter decides which of them is in use.
/// </summary>
public class PacedBattleTests
{
    /// <summary>
    /// Each configuration is fought three times, once for each way a battle can end. The mode
    /// matters only to the turn based system, so the other rows leave it at its default.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.Classic)]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.Active)]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.MultiTurns)]
    [InlineData(BattleSystemType.ActiveTime)]
    [InlineData(BattleSystemType.Phase)]
    public void ABattleIsFoughtToVictoryDefeatAndEscape(BattleSystemType type, TurnBasedMode mode = default)
    {
        // The fight is created inside the loop and disposed at the end of each pass, so no outcome
        // can leak into the next battle.
        foreach (var end in new[] { BattleOutcome.Victory, BattleOutcome.Defeat, BattleOutcome.Escape })
        {
            // An escape chance of 100 takes luck out of the escape pass. The choice of a combatant
            // is switched off so that the phase system doesn't wait for a player.
            using var fight = new PacedFight(type, systems => (systems.turnBased.mode, systems.phase.combatantChoice.useCombatantChoice) = (mode, false),
                project => project.With<BattleSettings>(section => section.escapeChance = new(100))).Begin(100, [90], 95, 85);
            var players = new[] { fight.Hero, fight.Friends[0] };
            // The side that has to lose starts with 20 health, which is two blows. In the escape
            // pass the list is empty and nobody is weakened.
            foreach (var weak in end == BattleOutcome.Victory ? fight.Enemies : end == BattleOutcome.Defeat ? [.. players] : [])
                PacedFight.SetHealth(weak, 20);
            // Only the hero is told to flee. His action is added to the queue, and the battle has
            // to end through it without either side being wiped out.
            if (end == BattleOutcome.Escape)
                fight.Hero.Actions.AddNextAction(new EscapeAction(fight.Hero), NextBattleActionChange.Add);
            Assert.True(fight.StepUntil(() => Tarv.Battle.System == null));
            // Both values are compared at once: after a victory only the enemies are dead, after a
            // defeat only the players, and after an escape neither side is completely dead.
            Assert.Equal((end == BattleOutcome.Victory, end == BattleOutcome.Defeat), (fight.Enemies.All(enemy => enemy.Dead), players.All(player => player.Dead)));
            // The end of a battle also has to give control back: no battle state, no blocked
            // input, and a hero who no longer counts as fighting.
            Assert.False(Tarv.Control.InBattle || Tarv.Control.Blocked || fight.Hero.Battle.InBattle);
            // Until his last action is over, the hero can't use anything in the menu.
            Assert.Equal(CombatantActionState.Available, fight.Hero.Actions.ActionState);
            Assert.Empty(EngineLog.Lines);
        }
    }

    /// <summary>Both heroes strike at the same time. The next battle begins at the first hit, while the other blow is still being shown.</summary>
    [Fact]
    public void ABlowFromTheLastBattleUsesUpNoTurnOfTheNextOne()
    {
        var blow = new TarvBattleEvent();
        // The damage is calculated 0.2 seconds into the blow, and another 0.2 seconds of it
        // follow. That second wait is the part that reaches into the next battle.
        blow.SetData(new BattleEvent { startIndex = 0, calcNeeded = true, step = [new WaitStep { time = new(0.2f), next = 1 }, new CalculateStep { next = 2 }, new WaitStep { time = new(0.2f) }] });
        using var fight = new PacedFight(BattleSystemType.TurnBased, systems => (systems.turnBased.dynamicCombat, systems.turnBased.endImmediately) = (true, true));
        var cut = Tarv.Abilities.Get(0).level[0].active!;
        (cut.animate, cut.animation) = (true, [new() { evt = blow }]);
        var friend = ArenaFight.Make(ArenaFight.Hero, fight.Hero.Group);
        fight.Hero.Status[ArenaFight.Experience].InitValue(90);
        Group[] waves = [new(1), new(1)];
        // With 10 health the first enemy falls to a single blow, so the second hero's blow is
        // still running when the battle is over.
        PacedFight.SetHealth(ArenaFight.Make(ArenaFight.Enemy, waves[0]), 10);
        ArenaFight.Make(ArenaFight.Enemy, waves[1]);
        var yard = fight.World.Add("Yard").Add<BattleComponent>();
        fight.Arena.WorldObject.Active = true;
        // The callback runs when the first arena is done and starts the second wave in another
        // arena at once. The friend is taken off AI control there, so that his new turn stays
        // open: an AI would choose an action and use the turn up itself.
        fight.Arena.StartGroups([waves[0]], new Then(() =>
        {
            friend.AI.AIControlled = false;
            friend.Status[ArenaFight.Experience].InitValue(99);
            yard.StartGroups([waves[1]], null);
        }));
        Assert.True(fight.StepUntil(() => Tarv.Battle.BattleArena == yard && friend.Battle.TurnState == CombatantTurnState.InTurn));
        // Lets the leftover blow finish. Only then does the next check mean anything, because the
        // end of that blow is what could wrongly close the friend's turn or take his action.
        fight.StepUntil(() => !Tarv.Battle.Actions.HasActive());
        Assert.Equal((CombatantTurnState.InTurn, 1), (friend.Battle.TurnState, friend.Battle.ActionBar));
    }

    /// <summary>The hero's first blow in the next battle ends before the one that is left over from the last battle.</summary>
    [Fact]
    public void ABlowFromTheLastBattleKeepsNobodyFromTheirNextTurn()
    {
        using var fight = new PacedFight(BattleSystemType.ActiveTime, systems => (systems.activeTime.dynamicCombat, systems.activeTime.endImmediately) = (true, true));
        var blow = new TarvBattleEvent();
        // An event that was called by another one isn't stopped with it.
        blow.SetData(new BattleEvent { startIndex = 0, step = [new CallBattleEventStep { evt = Duel.Shown(5) }] });
        var cut = Tarv.Abilities.Get(0).level[0].active!;
        (cut.animate, cut.animation) = (true, [new() { evt = blow }]);
        fight.Begin(90, [], 10);
        Assert.True(fight.StepUntil(() => fight.Hero.Battle.IsActing));
        // The battle is ended by force in the middle of the hero's blow, whose called event still
        // has most of its 5 seconds to run.
        Tarv.Battle.BattleVictory();
        // Blows in the next battle are no longer animated, so the hero's first one there is over
        // long before the leftover event.
        cut.animate = false;
        var next = new Group(1);
        ArenaFight.Make(ArenaFight.Enemy, next);
        fight.Arena.StartGroups([next], null);
        // Reaching turn 2 proves that the hero was given another turn after his first one,
        // although the old event was still being shown when the second battle began.
        Assert.True(fight.StepUntil(() => fight.Hero.Battle.Turn == 2));
    }

    /// <summary>The hero strikes on the way into an area in which battles take place in real time.</summary>
    [Fact]
    public void ABlowFromOutsideEndsNoTurnInABattleArea()
    {
        using var fight = new ArenaFight();
        var enemy = ArenaFight.Make(ArenaFight.Enemy, new(1));
        enemy.Spawn(new(1, 0, 1), setRotation: true);
        Duel.Animate(0.3f);
        // The cut starts outside a battle, so its animation has to be marked for use in the field.
        Tarv.Abilities.Get(0).level[0].active!.animation[0].field = true;
        fight.Player.Actions.Add(Duel.Cut(fight.Player, enemy));
        fight.World.Step(0.02f);
        // The hero enters the area after one frame, while 0.3 seconds of animation have hardly
        // begun. The 0.6 seconds that follow are enough for the blow to end inside the area.
        Tarv.Battle.RealTimeAreaCount = 1;
        fight.World.Pass(0.6f);
        // The end of the blow has to free the hero for new actions, but must leave his turn state
        // at BeforeTurn, because he has had no turn in the area yet.
        Assert.Equal((CombatantTurnState.BeforeTurn, CombatantActionState.Available), (fight.Player.Battle.TurnState, fight.Player.Actions.ActionState));
    }

    /// <summary>It is the head's turn when the dragon falls.</summary>
    [Fact]
    public void TheBattleEndsWhenADragonsHeadDisappearsWithIt()
    {
        // A decision time for the AI makes the choice last for several frames. Without it, the
        // test might never see the head while it is choosing.
        using var fight = new PacedFight(BattleSystemType.TurnBased, systems =>
            (systems.turnBased.mode, systems.turnBased.deathImmediately, systems.turnBased.aiDecisionTime) = (TurnBasedMode.Active, true, new() { maxTime = new(1) }));
        fight.Begin(10, [], 20, 90);
        var (dragon, head) = (fight.Enemies[0], fight.Enemies[1]);
        // The head's object becomes a child of the dragon's object, so it vanishes together with
        // it. The head itself isn't killed, and the battle must not go on waiting for its choice.
        head.SpawnedObject = fight.World.Add("Head", dragon.SpawnedObject);
        Assert.True(fight.StepUntil(() => head.Actions.IsChoosing));
        ArenaFight.Kill(dragon);
        Assert.True(fight.StepUntil(() => Tarv.Battle.System == null));
    }

    /// <summary>
    /// The enemy isn't killed here; only its object is destroyed while the AI is still deciding.
    /// The battle has to end without the missing choice.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.Phase)]
    public void ABattleDoesNotWaitForTheChoiceOfSomebodyWhoseObjectIsGone(BattleSystemType type)
    {
        using var fight = new PacedFight(type, systems =>
        {
            // The decision may take up to one second, which gives the test a moment in which
            // IsChoosing can be observed.
            systems.turnBased.aiDecisionTime = systems.phase.aiDecisionTime = new() { maxTime = new(1) };
            systems.phase.combatantChoice.useCombatantChoice = false;
        });
        fight.Begin(10, [], 90);
        Assert.True(fight.StepUntil(() => fight.Enemies[0].Actions.IsChoosing));
        HaldenWrapper.Destroy(fight.Enemies[0].SpawnedObject!);
        Assert.True(fight.StepUntil(() => Tarv.Battle.System == null));
    }

    /// <summary>The enemies can no longer hit the hero's last friend.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.RealTime), InlineData(BattleSystemType.Phase)]
    public void ABattleEndsIfTheObjectOfTheLastFighterIsDestroyed(BattleSystemType type)
    {
        using var fight = new PacedFight(type);
        fight.Begin(10, [20], 90);
        // The battle has to be running before the object is destroyed, or this would test how a
        // battle starts instead of how it ends.
        fight.StepUntil(() => Tarv.Battle.InBattle);
        // The friend keeps his health and is never declared dead. After the hero's death he is the
        // only one left on his side, so the defeat has to follow from his missing object.
        HaldenWrapper.Destroy(fight.Friends[0].SpawnedObject!);
        ArenaFight.Kill(fight.Hero);
        Assert.True(fight.StepUntil(() => Tarv.Battle.System == null));
        Assert.Equal(BattleOutcome.Defeat, fight.Arena.Outcome);
    }

    /// <summary>For example, the hero jumps into a well and comes out elsewhere a few seconds later.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.RealTime), InlineData(BattleSystemType.Phase)]
    public void AFighterStaysInTheBattleIfAnEventReplacesTheObjectLater(BattleSystemType type)
    {
        using var fight = new ArenaFight(type: type);
        var friend = ArenaFight.Make(ArenaFight.Hero, fight.Player.Group);
        fight.Begin();
        // Actor 0 is the object that starts the event, here the friend, and actor 1 is the player.
        // The first step removes the player's object and the second the friend's, and neither step
        // counts as a death.
        var leap = fight.World.Add("Well").AddEvent(new GameEvent { actor = [new() { type = ActorType.StartingObject }, new() { type = ActorType.Player }] }.With(
            new DestroyCombatantsStep { all = false, player = true, usedObject = new(1) }, new DestroyObjectStep { useObject = new(0) }, new WaitStep { time = new(1) }));
        fight.World.Step(0.02f);
        leap.StartEvent(friend.SpawnedObject);
        // Five seconds are much longer than the event's own wait of one second. The fighters are
        // therefore still expected back after the event that removed them has ended.
        Step(fight, 5);
        Assert.False(fight.Player.HasBody || friend.HasBody);
        Tarv.Game.PauseGame(true);
        // A pause must not use up the time that missing fighters are given.
        // ABattleIsLostIfOnlyAHiddenFriendIsLeft shows that the battle gives up between 9 and 11
        // seconds, so 20 counted seconds would end it here, while the 5 unpaused ones don't.
        Step(fight, 20);
        Tarv.Game.PauseGame(false);
        fight.Player.Spawn(new(1, 0, 0));
        friend.Spawn(new(2, 0, 0));
        Step(fight, 1);
        Assert.Equal((true, true, true), (Tarv.Battle.IsBattleRunning, fight.Player.Battle.InBattle, friend.Battle.InBattle));
    }

    /// <summary>The trap's event goes on forever. The hero has fallen into the trap, and can no longer choose an action.</summary>
    [Fact]
    public void ABattleDoesNotWaitForeverForTheVictimOfATrap()
    {
        using var fight = new ArenaFight(type: BattleSystemType.TurnBased);
        fight.Begin();
        var trap = new GameEvent { actor = [new() { type = ActorType.StartingObject }] }.With(new DestroyObjectStep { useObject = new(0) }, new WaitStep { time = new(1) });
        // Step 1 is the wait. Its next step is set to 1 as well, so it leads back to itself and
        // the event never ends.
        trap.step[1]!.SetNext(0, 1);
        var place = fight.World.Add("Trap").AddEvent(trap);
        fight.World.Step(0.02f);
        place.StartEvent(fight.Player.SpawnedObject);
        // Fifteen seconds are well beyond the time a missing fighter is given. A running event may
        // therefore delay the end of the battle, but can't prevent it.
        Step(fight, 15);
        Assert.False(Tarv.Battle.IsBattleRunning);
    }

    /// <summary>An event hides all fighters for a moment, for example to show something else.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.RealTime), InlineData(BattleSystemType.Phase)]
    public void NoTurnsPassWhileAllFightersAreHidden(BattleSystemType type)
    {
        using var fight = new PacedFight(type, static systems => systems.phase.combatantChoice.useCombatantChoice = false);
        fight.Begin(10, [], 10);
        fight.StepUntil(() => fight.Turns.Count > 0);
        WorldObject[] bodies = [fight.Hero.SpawnedObject!, fight.Enemies[0].SpawnedObject!];
        // The objects are only switched off, not destroyed, so the same ones can be shown again
        // below.
        Array.ForEach(bodies, static body => body.Active = false);
        var turn = Tarv.Battle.Turn;
        fight.StepUntil(static () => false, 2);
        // One more turn is accepted because a turn may just have been changing when the fighters
        // were hidden. A battle that went on without them would count further in these two
        // seconds.
        Assert.InRange(Tarv.Battle.Turn, turn, turn + 1);
        Array.ForEach(bodies, static body => body.Active = true);
        // The hero may have been hit before. With full health again, a value below 100 can only
        // come from a blow after the fighters have returned.
        PacedFight.SetHealth(fight.Hero, 100);
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Hero) < 100, 15));
    }

    /// <summary>The player flees while an enemy is in the ground. Then the enemy comes up again.</summary>
    [Fact]
    public void AnEnemyWhoComesBackAfterTheBattleNoLongerFights()
    {
        using var fight = new ArenaFight();
        var enemy = fight.Begin()[0];
        Step(fight, 0.5f);
        enemy.SpawnedObject!.Active = false;
        // The battle is over while the enemy is hidden, so the enemy can't be dealt with as one of
        // the visible fighters. Showing him again must neither restart the battle nor put him back
        // into it.
        Tarv.Battle.BattleEscaped();
        Step(fight, 0.5f);
        enemy.SpawnedObject.Active = true;
        Step(fight, 0.5f);
        Assert.Equal((false, false), (Tarv.Battle.InBattle, enemy.Battle.InBattle));
    }

    /// <summary>
    /// The enemy's object is destroyed, and a new one appears a second later. The check for the end
    /// of the battle then runs before the world has moved on by another frame, when the return may
    /// not have been noticed yet.
    /// </summary>
    [Fact]
    public void ABattleIsNotWonInTheFrameInWhichTheLastEnemyComesBack()
    {
        using var fight = new ArenaFight();
        var enemy = fight.Begin()[0];
        HaldenWrapper.Destroy(enemy.SpawnedObject);
        Step(fight, 1);
        enemy.Spawn(new(5, 0, 0));
        // Tick and CheckBattleEnd are called directly, with no step of the world between them and
        // the spawn. This order puts the check into the same frame as the return.
        Tarv.Battle.Tick();
        Tarv.Battle.CheckBattleEnd();
        Step(fight, 1);
        Assert.True(Tarv.Battle.IsBattleRunning);
    }

    /// <summary>An event hides the last enemy for some time, and then begins to replace the object.</summary>
    [Fact]
    public void AHiddenEnemyCanStillGetANewObject()
    {
        using var fight = new ArenaFight();
        var enemy = fight.Begin()[0];
        enemy.SpawnedObject!.Active = false;
        // The enemy is away for four seconds in all, two hidden and two without an object.
        // Changing from one to the other must not make the battle give him up.
        Step(fight, 2);
        HaldenWrapper.Destroy(enemy.SpawnedObject);
        Step(fight, 2);
        enemy.Spawn(new(5, 0, 0));
        Step(fight, 2);
        Assert.True(Tarv.Battle.IsBattleRunning);
    }

    /// <summary>The hero falls while an event hides his only friend, who never comes back.</summary>
    [Fact]
    public void ABattleIsLostIfOnlyAHiddenFriendIsLeft()
    {
        using var fight = new ArenaFight();
        var friend = ArenaFight.Make(ArenaFight.Hero, Tarv.Game.ActiveGroup);
        fight.Begin();
        Step(fight, 0.5f);
        friend.SpawnedObject!.Active = false;
        ArenaFight.Kill(fight.Player);
        // Nine seconds after the hero's death the battle still hopes for the friend, and two
        // seconds later it must be lost. The two checks enclose the limit without fixing its exact
        // value.
        Step(fight, 9);
        Assert.True(Tarv.Battle.IsBattleRunning);
        Step(fight, 2);
        Assert.Equal((false, BattleOutcome.Defeat), (Tarv.Battle.IsBattleRunning, fight.Arena.Outcome));
    }

    /// <summary>An event hides a friend for ever while the AI is deciding what the friend does.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.Phase)]
    public void OthersDoNotWaitForeverForAHiddenFriend(BattleSystemType type)
    {
        using var fight = new PacedFight(type, static systems =>
        {
            systems.phase.combatantChoice.useCombatantChoice = false;
            // Equal minimum and maximum make the decision last one second, so the friend is still
            // deciding when his object is hidden.
            systems.turnBased.aiDecisionTime = systems.phase.aiDecisionTime = new() { minTime = new(1), maxTime = new(1) };
        }).Begin(50, [100], 40);
        Assert.True(fight.StepUntil(() => fight.Turns.Contains("friend 1")));
        fight.Friends[0].SpawnedObject!.Active = false;
        var health = fight.Health;
        // More than 20 health has to be lost. One or two blows of 10 could already have been on
        // their way, so only a third one proves that the others really go on fighting.
        Assert.True(fight.StepUntil(() => fight.Health < health - 20, 25));
    }

    /// <summary>
    /// The event at the end of an enemy's turn hides the enemy, waits half a second and shows him
    /// again. He is the only enemy, so in those moments no opponent can be seen, and the battle
    /// must neither end nor lose his next turn.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.Phase)]
    public void AnEnemyCanDigIntoTheGroundForAMomentAtTheEndOfEachTurn(BattleSystemType type)
    {
        using var fight = new PacedFight(type, static systems => systems.phase.combatantChoice.useCombatantChoice = false,
            static project => project.With<BattleSettings>(section => section.turnEndEvents.enemyEvent =
                new GameEvent { actor = [new() { type = ActorType.StartingObject }] }.With(new ActivateObjectStep { onObject = new(0) }, new WaitStep { time = new(0.5f) },
                    new ActivateObjectStep { setActive = true, onObject = new(0) }).ToAsset()));
        fight.Begin(10, [], 20);
        // From 100 to 70 takes three blows, so the enemy has to come back and act after at least
        // two of his dives.
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Hero) <= 70));
    }

    /// <summary>The hero falls into a pit. Then the battle ends, and the player has to walk on with him.</summary>
    [Theory]
    [InlineData(BattleOutcome.Victory), InlineData(BattleOutcome.Escape)]
    public void AfterABattleThePlayerIsInTheSceneAgain(BattleOutcome outcome)
    {
        using var fight = new ArenaFight();
        fight.Begin();
        // The position is set just before the object is destroyed. It is expected again at the
        // end, so the last place has to be remembered without the object.
        fight.Player.SpawnedObject!.Transform.Position = new(3, 0, 4);
        HaldenWrapper.Destroy(fight.Player.SpawnedObject);
        Step(fight, 1);
        Tarv.Battle.EndBattle(outcome);
        Step(fight, 1);
        Assert.False(Tarv.Battle.InBattle);
        // The hero must have a new object at the place where he was lost. If there is none, the
        // left side of the comparison is null and the check fails without an exception.
        Assert.Equal(new(3, 0, 4), fight.Player.SpawnedObject.Alive()?.Transform.Position);
    }

    /// <summary>The last enemy digs into the ground. Meanwhile, somebody's action ends, and the battle checks whether it is won.</summary>
    [Theory]
    [InlineData(false, false), InlineData(true, false), InlineData(false, true), InlineData(true, true)]
    public void ABattleIsWonOnlyIfTheLastEnemyDoesNotComeBack(bool comesBack, bool isDestroyed)
    {
        using var fight = new ArenaFight();
        var enemy = fight.Begin()[0];
        // The burrow either destroys the enemy's object or switches it off, and then runs for
        // another second. The four rows combine this with a return or no return.
        var burrow = fight.World.Add("Burrow").AddEvent(new GameEvent { actor = [new() { type = ActorType.StartingObject }] }.With(
            isDestroyed ? new DestroyObjectStep { useObject = new(0) } : new ActivateObjectStep { onObject = new(0) }, new WaitStep { time = new(1) }));
        fight.World.Step(0.02f);
        burrow.StartEvent(enemy.SpawnedObject);
        Step(fight, 0.5f);
        // Called by hand half a second into the event, in place of the check that follows
        // somebody's action. The missing enemy must not be counted as beaten yet.
        Tarv.Battle.CheckBattleEnd();
        // The way back has to match the way out: a destroyed enemy needs a new object, a hidden
        // one is only switched on again.
        if (comesBack && isDestroyed)
            enemy.Spawn(new(5, 0, 0));
        else if (comesBack)
            enemy.SpawnedObject!.Active = true;
        Step(fight, 6);
        // If the enemy has returned, the battle runs on without an outcome. If not, six more
        // seconds are enough to turn his absence into a victory.
        Assert.Equal((comesBack, comesBack ? BattleOutcome.None : BattleOutcome.Victory), (Tarv.Battle.IsBattleRunning, fight.Arena.Outcome));
    }

    /// <summary>A dragon dives for seven seconds, and then bites. Meanwhile, the hero defends himself.</summary>
    [Fact]
    public void ABattleWaitsForAnEnemyWhoseOwnAttackHidesHim()
    {
        using var fight = new ArenaFight();
        var dragon = fight.Begin()[0];
        var dive = new TarvBattleEvent();
        // The dive hides the user of the ability for seven seconds. That is longer than the six
        // after which ABattleIsWonIfTheLastEnemyDisappearsForGoodDuringHisCast already expects a
        // victory, so only the dragon's own running attack can keep this battle open.
        dive.SetData(new BattleEvent { calcNeeded = true }.With(new ActivateObjectStep { onObject = new(0) }, new WaitStep { time = new(7) },
            new ActivateObjectStep { setActive = true, onObject = new(0) }));
        var bite = Tarv.Abilities.Get(0).level[0].active!;
        (bite.animate, bite.animation) = (true, [new() { evt = dive }]);
        Duel.Cut(dragon, fight.Player).PerformAction();
        Step(fight, 6);
        // The end of another fighter's action is a moment at which the battle may look for its
        // end. At this point the dragon has been gone for six seconds.
        new DefendAction(fight.Player).PerformAction();
        Step(fight, 0.5f);
        Assert.Equal((false, true), (dragon.SpawnedObject!.Active, Tarv.Battle.IsBattleRunning));
        // Now 7.5 seconds have passed, so the dive is over. The dragon is visible again, its bite
        // has taken 5 health, and the battle is still running.
        Step(fight, 1);
        Assert.Equal((true, true, 95), (dragon.SpawnedObject.Active, Tarv.Battle.IsBattleRunning, ArenaFight.HealthOf(fight.Player)));
    }

    /// <summary>
    /// Unlike the dragon's dive, a cast doesn't bring its user back. The battle must not treat the
    /// running cast as a reason to wait for him.
    /// </summary>
    [Fact]
    public void ABattleIsWonIfTheLastEnemyDisappearsForGoodDuringHisCast()
    {
        using var fight = new ArenaFight();
        var wizard = fight.Begin()[0];
        var spell = Tarv.Abilities.Get(0).level[0].active!;
        (spell.useCastTime, spell.castTimeValue) = (true, new(3));
        // Makes sure that the cast of three seconds is really under way. Otherwise the enemy would
        // just vanish while idle, which other tests cover.
        Assert.True(Duel.Cut(wizard, fight.Player).IsCastingAbility());
        Step(fight, 1);
        wizard.SpawnedObject!.Active = false;
        Step(fight, 6);
        Assert.Equal(BattleOutcome.Victory, fight.Arena.Outcome);
    }

    /// <summary>A friend replaces the hero during his blow. The friend flees while an event at the end of the hero's turn is running.</summary>
    [Fact]
    public void AReplacedFighterCanActAfterTheBattle()
    {
        using var fight = new ArenaFight(project => project.With<BattleSettings>(section =>
            section.turnEndEvents.playerEvent = new GameEvent().With(new WaitStep()).ToAsset()));
        var (hero, friend) = (fight.Player, ArenaFight.Make(ArenaFight.Hero, fight.Player.Group));
        // Only the hero is in the battle group at first, so the friend is in reserve and can take
        // his place.
        hero.Group.SetBattleGroup([hero]);
        Duel.Animate(0.5f);
        Duel.Cut(hero, fight.Begin()[0]).PerformAction();
        // The exchange happens right after the blow was started, while its 0.5 seconds of
        // animation are still running.
        hero.Group.ChangeBattle(hero, friend);
        Step(fight, 1);
        Tarv.Battle.BattleEscaped();
        Step(fight, 2);
        // The hero left the battle before his action and turn were over, so nothing in the battle
        // itself may be needed to release him. No action may stay active, and he must be able to
        // act again.
        Assert.Equal((false, CombatantActionState.Available), (Tarv.Battle.Actions.HasActive(), hero.Actions.ActionState));
    }

    /// <summary>In real time, somebody acts nearly all the time. Here, the death of the hero's friend is shown for six seconds.</summary>
    [Fact]
    public void ABattleDoesNotWaitLongerForAMissingEnemyBecauseSomebodyActs()
    {
        using var fight = new ArenaFight();
        var friend = ArenaFight.Make(ArenaFight.Hero, fight.Player.Group);
        (friend.Setting.animateDeath, friend.Setting.deathEvent) = (true, [new() { evt = Duel.Shown(6) }]);
        var enemy = fight.Begin()[0];
        Step(fight, 0.5f);
        ArenaFight.Kill(friend);
        HaldenWrapper.Destroy(enemy.SpawnedObject!);
        // The battle counts the enemy's absence while the friend's death is being shown. At 5.5
        // seconds that death is still an active action, which the next line confirms.
        Step(fight, 5.5f);
        Assert.True(Tarv.Battle.Actions.HasActive());
        Step(fight, 1);
        // The victory is due 6.5 seconds after the enemy vanished. If the count had started only
        // after the death event of 6 seconds, half a second would not have been enough.
        Assert.Equal(BattleOutcome.Victory, fight.Arena.Outcome);
    }

    /// <summary>
    /// The friend loses his object while he is dead, is revived without one, and gets a new object
    /// a second later. He must then count as a fighter again.
    /// </summary>
    [Fact]
    public void AFallenFriendWhoseObjectIsGoneCanBeRevived()
    {
        using var fight = new ArenaFight();
        var friend = ArenaFight.Make(ArenaFight.Hero, fight.Player.Group);
        fight.Begin();
        ArenaFight.Kill(friend);
        Step(fight, 1);
        friend.DestroyPrefab();
        Step(fight, 1);
        friend.Status.Regenerate(revive: true);
        Step(fight, 1);
        friend.Spawn(new(1, 0, 0));
        Step(fight, 4);
        Assert.True(friend.Battle.InBattle);
    }

    /// <summary>The friend's body has been gone for a long time. Shortly after his revival, the hero falls.</summary>
    [Fact]
    public void ARevivedFriendGetsTimeToReappear()
    {
        using var fight = new ArenaFight();
        var friend = ArenaFight.Make(ArenaFight.Hero, fight.Player.Group);
        fight.Begin();
        ArenaFight.Kill(friend);
        Step(fight, 1);
        friend.DestroyPrefab();
        // Eleven seconds are longer than the battle waits for a missing fighter. The time spent
        // dead must not count, so the wait has to begin anew with the revival.
        Step(fight, 11);
        friend.Status.Regenerate(revive: true);
        Step(fight, 0.5f);
        ArenaFight.Kill(fight.Player);
        Step(fight, 9);
        // This is 9.5 seconds after the revival and 9 after the hero's death. The friend still has
        // no object, and the battle is lost within the next two seconds.
        Assert.True(Tarv.Battle.IsBattleRunning);
        Step(fight, 2);
        Assert.Equal(BattleOutcome.Defeat, fight.Arena.Outcome);
    }

    /// <summary>
    /// Moves the world on in frames of 0.02 seconds. The loop runs while any time is left, so a
    /// remainder takes a full frame: 0.05 seconds give three steps. Zero gives none.
    /// </summary>
    private static void Step(ArenaFight fight, float seconds)
    {
        for (; seconds > 0; seconds -= 0.02f)
            fight.World.Step(0.02f);
    }

    /// <summary>
    /// Lets a test pass a lambda where an event starter is expected. EventEnded is the call that
    /// reports the end, and it simply runs the lambda.
    /// </summary>
    private sealed class Then(Action ended) : IEventStarter
    {
        public WorldObject? StarterObject => null;

        public void EventEnded() => ended();
    }

    /// <summary>
    /// The enemies get a few seconds to walk to their target. The battle must not wait for the hero, whom only the player moves.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, false), InlineData(BattleSystemType.ActiveTime, false), InlineData(BattleSystemType.Phase, false)]
    [InlineData(BattleSystemType.TurnBased, true), InlineData(BattleSystemType.RealTime, false)]
    public void ACombatantWhoWalksToATargetReachesIt(BattleSystemType type, bool losesSight)
    {
        using var fight = new PacedFight(type, systems =>
        {
            // With losesSight the walkers use detection, and its only entry has an angle of 0.
            // They must reach the hero even though they can't keep him in view.
            systems.turnBased.allowMoveAI = systems.activeTime.allowMoveAI = systems.phase.allowMoveAI = systems.realTime.allowMoveAI = true;
            systems.phase.combatantChoice.useCombatantChoice = false;
        }, project => project.With<MoveAIsSettings>(section => section.data =
            [new("Walker") { compAdd = true, huntingSpeed = new(MoveSpeedType.Value, 5), useDetection = losesSight, detection = losesSight ? [new() { angle = 0 }] : [] }]),
            fighter => (fighter.useMoveAI, fighter.aiTimeout) = (true, 4));
        Duel.Reach(Tarv.Abilities.Get(0), 2);
        fight.Begin(100, [], 90, 80);
        // The enemies stand 18 units away and side by side, so they don't start on the same spot.
        // With a reach of 2 they have to walk about 16 units, which takes 3.2 seconds at speed 5
        // and fits into the timeout of 4.
        for (var i = 0; i < 2; i++)
            fight.Enemies[i].SpawnedObject!.Transform.Position = fight.Hero.SpawnedObject!.Transform.Position + new System.Numerics.Vector3(i, 0, 18);
        // Two blows of 10 are needed, so walking to the target has to work more than once.
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Hero) <= 80, 12));
    }

    /// <summary>A spell makes the enemy flee while he is walking to his target. The battle must not wait until his blow is dropped.</summary>
    [Fact]
    public void AFrightenedCombatantStillStrikes()
    {
        using var fight = new PacedFight(BattleSystemType.TurnBased, systems => systems.turnBased.allowMoveAI = true,
            project => project.With<MoveAIsSettings>(section => section.data = [new("Walker") { compAdd = true, flee = new() { fleeTime = 0 } }]),
            fighter => fighter.useMoveAI = true);
        Duel.Reach(Tarv.Abilities.Get(0), 2);
        fight.Begin(100, [], 90);
        var enemy = fight.Enemies[0];
        enemy.SpawnedObject!.Transform.Position = fight.Hero.SpawnedObject!.Transform.Position + new System.Numerics.Vector3(0, 0, 10);
        // The enemy must already be walking to his target. Only then does the change to fleeing
        // interrupt an action that has been chosen.
        Assert.True(fight.StepUntil(() => enemy.MoveAI!.Mode == MoveAIMode.Hunt, 5));
        enemy.MoveAI!.SetTarget(fight.Hero, MoveAIMode.Flee);
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Hero) < 100, 5));
    }

    /// <summary>
    /// The second enemy outlives the first poison, so the battle goes on after one death and has to
    /// notice the other one at the end of a later turn.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.Classic)]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.Active)]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.MultiTurns)]
    [InlineData(BattleSystemType.Phase)]
    public void PoisonThatKillsTheLastEnemyAtTheEndOfItsTurnWinsTheBattle(BattleSystemType type, TurnBasedMode mode = default)
    {
        using var fight = new PacedFight(type, systems => (systems.turnBased.mode, systems.phase.combatantChoice.useCombatantChoice) = (mode, false),
            project => project.With<StatusEffectsSettings>(section => section.data =
            [
                new("Poison") { condition = [new() { statusID = ArenaFight.Health, value = new(-5), setter = ValueSetter.Value, setOn = StatusConditionSetOn.TurnEnd }] },
            ]), fighter => fighter.aiStartBlocked = true).Begin(10, [], 90, 80);
        // Both enemies are marked as attacked by the hero, who also counts as the source of the
        // poison. The test expects gains at the end, although the enemies die of an effect and not
        // of a blow.
        foreach (var enemy in fight.Enemies)
        {
            enemy.Status.AddEffect(0, fight.Hero);
            enemy.Battle.SetAttackedBy(fight.Hero);
        }
        // The poison takes 5 health at each turn end. The first enemy goes from 3 to nothing at
        // once, while the second goes from 8 to 3 and falls only at his next turn end.
        PacedFight.SetHealth(fight.Enemies[0], 3);
        PacedFight.SetHealth(fight.Enemies[1], 8);
        Assert.True(fight.StepUntil(() => Tarv.Battle.System == null, 3));
        // A victory by poison has to be complete: both enemies are dead, their objects are gone,
        // and the battle has gains to give.
        Assert.Equal((true, true, true), (fight.Enemies.TrueForAll(enemy => enemy.Dead), fight.Enemies.TrueForAll(enemy => !enemy.SpawnedObject.IsAlive()), Tarv.Battle.HasGains));
    }

    /// <summary>The last enemy dies of poison while the player is choosing. The battle must end without waiting for the player.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.Phase), InlineData(BattleSystemType.Phase, true)]
    public void PoisonThatKillsTheLastEnemyWhileThePlayerChoosesWinsTheBattle(BattleSystemType type, bool choosesWho = false)
    {
        using var fight = new PacedFight(type, systems => systems.phase.combatantChoice.useCombatantChoice = choosesWho,
            fighters: fighter => (fighter.aiControlledPlayer, fighter.aiStartBlocked) = (false, true)).Begin(90, [], 10);
        // If the player first has to choose who acts, the menu must stay closed for the whole five
        // seconds. So the same call checks in one case that the menu opens, and in the other that
        // it doesn't.
        Assert.Equal(!choosesWho, fight.StepUntil(() => Tarv.Battle.MenuActive, 5));
        PacedFight.SetHealth(fight.Enemies[0], 0);
        Assert.True(fight.StepUntil(() => Tarv.Battle.System == null, 3));
        // The open choice has to be withdrawn with the battle. Otherwise a menu or a choosing hero
        // would be left behind.
        Assert.False(Tarv.Battle.MenuActive || fight.Hero.Actions.IsChoosing);
    }

    /// <summary>While the player's menu is open, the last enemy joins the player's group, or the two factions make peace.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, true), InlineData(BattleSystemType.ActiveTime, true), InlineData(BattleSystemType.Phase, true)]
    [InlineData(BattleSystemType.RealTime, true), InlineData(BattleSystemType.RealTime, false)]
    public void ABattleEndsWhenNobodyIsAnEnemyAnyMore(BattleSystemType type, bool joins)
    {
        using var fight = new PacedFight(type, systems => systems.phase.combatantChoice.useCombatantChoice = false,
            fighters: fighter => (fighter.aiControlledPlayer, fighter.aiStartBlocked) = (false, true)).Begin(90, [], 10);
        // Under the real time system the test has to open the menu itself. The other systems open
        // it when the hero's turn comes.
        if (type == BattleSystemType.RealTime)
            fight.Hero.Actions.CallMenu();
        Assert.True(fight.StepUntil(() => Tarv.Battle.MenuActive, 5));
        // Neither way hurts anybody. The enemy changes to the hero's group, or the sympathy
        // between the factions 0 and 1 is set to 5, so the end can't come from a death.
        if (joins)
            fight.Hero.Group.Join(fight.Enemies[0]);
        else
            Tarv.Game.Faction.ChangeSympathy(0, 1, 5, SimpleOperator.Set);
        Assert.True(fight.StepUntil(() => Tarv.Battle.System == null, 3));
        Assert.False(Tarv.Battle.MenuActive || fight.Hero.Actions.IsChoosing);
    }

    /// <summary>While a death is being shown, the combatant may be revived, and may even die again.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.Phase), InlineData(BattleSystemType.RealTime)]
    public void ACombatantRevivedWhileDyingLivesOn(BattleSystemType type)
    {
        using var fight = new PacedFight(type, systems => systems.phase.combatantChoice.useCombatantChoice = false,
            fighters: fighter => (fighter.animateDeath, fighter.deathEvent, fighter.aiStartBlocked) = (true, [new() { evt = Duel.Shown(1) }], true)).Begin(90, [], 80, 70);
        var (enemy, killed) = (fight.Enemies[0], 0);
        Tarv.Battle.EnemyKilled += _ => killed++;
        enemy.Battle.SetAttackedBy(fight.Hero);
        // The first pass only revives the enemy. The second one revives him and lets him die again
        // in the same moment, before the first death has been shown to its end.
        foreach (var isLast in new[] { false, true })
        {
            PacedFight.SetHealth(enemy, 0);
            // The death event makes the enemy act, so this state tells that his death is being
            // shown right now.
            Assert.True(fight.StepUntil(() => enemy.Actions.ActionState == CombatantActionState.InAction, 2));
            enemy.Status.Regenerate(revive: true);
            if (isLast)
                PacedFight.SetHealth(enemy, 0);
            fight.StepUntil(() => false, 3);
            // The enemy has died three times in the end, but only the last death may count. The
            // kill counter is 0 after the first pass and 1 after the second.
            Assert.Equal((isLast, isLast ? 1 : 0), (enemy.Dead, killed));
        }
    }

    /// <summary>The enemy dies again while the event that has cancelled the first death is still running.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.RealTime)]
    public void ADeathCanBeCancelledTwice(BattleSystemType type)
    {
        var saving = new BattleEvent { startIndex = 0, step = [new CancelDeathStep { next = 1 }, new WaitStep { time = new(1) }] };
        var asset = new TarvBattleEvent();
        // The event goes through its data form instead of being handed over as an object, so the
        // asset reads its steps as it would read stored ones.
        asset.SetData(saving.GetData().GetDataFile("event", false));
        using var fight = new PacedFight(type, fighters: fighter => (fighter.animateDeath, fighter.deathEvent, fighter.aiStartBlocked) = (true, [new() { evt = asset }], true))
            .Begin(90, [], 80, 70);
        var enemy = fight.Enemies[0];
        for (var i = 0; i < 2; i++)
        {
            PacedFight.SetHealth(enemy, 0);
            enemy.Status[ArenaFight.Health].InitValue(100);
            // The loop goes on as soon as the enemy is alive again. The event still waits for a
            // second after the cancelling step, so the second death falls into that wait.
            Assert.True(fight.StepUntil(() => !enemy.Dead, 3));
        }
    }

    /// <summary>An event can end the turns of a whole group, including those of its dead members.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.Phase)]
    public void ADeadCombatantWhoseTurnWasEndedHasATurnWhenRevived(BattleSystemType type)
    {
        using var fight = new PacedFight(type, systems => systems.phase.combatantChoice.useCombatantChoice = false, fighters: fighter => fighter.aiStartBlocked = true)
            .Begin(90, [80], 70);
        var friend = fight.Friends[0];
        PacedFight.SetHealth(friend, 0);
        fight.StepUntil(() => false, 0.5f);
        // The turn is ended while the friend is dead and can't have one. This must not mark his
        // next turn as already used.
        friend.Battle.EndTurnCommand(isSilent: true);
        friend.Status.Regenerate(revive: true);
        // Forgets the turns from before his death, so that only a new one can satisfy the wait.
        fight.Turns.Clear();
        Assert.True(fight.StepUntil(() => fight.Turns.Contains("friend 1"), 5));
    }

    /// <summary>
    /// A blow shows first that the fight is going. In the pause the health must not change, and
    /// afterwards it has to fall again, so the pause may neither let actions through nor stop the
    /// battle for good.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.Phase)]
    public void NobodyStrikesWhileTheGameIsPaused(BattleSystemType type)
    {
        using var fight = new PacedFight(type, static systems => systems.phase.combatantChoice.useCombatantChoice = false).Begin(90, [80], 70);
        var health = fight.Health;
        Assert.True(fight.StepUntil(() => fight.Health < health));
        Tarv.Game.PauseGame(true);
        // The health is read again after the pause has begun, so the blow that ended the wait
        // isn't mistaken for one during the pause.
        health = fight.Health;
        fight.StepUntil(static () => false, 2);
        Assert.Equal(health, fight.Health);
        Tarv.Game.PauseGame(false);
        Assert.True(fight.StepUntil(() => fight.Health < health, 5));
    }

    /// <summary>In dynamic combat, one second has to pass between the starts of two actions.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.Phase)]
    public void TheTimeBetweenTwoActionsStandsStillInAPause(BattleSystemType type)
    {
        using var fight = new PacedFight(type, systems =>
        {
            (systems.turnBased.dynamicCombat, systems.turnBased.minTimeBetween) = (true, 1);
            (systems.activeTime.dynamicCombat, systems.activeTime.minTimeBetween) = (true, 1);
            (systems.phase.dynamicCombat, systems.phase.minTimeBetween, systems.phase.combatantChoice.useCombatantChoice) = (true, 1, false);
        }).Begin(90, [80], 70);
        var health = fight.Health;
        Assert.True(fight.StepUntil(() => fight.Health < health, 5));
        health = fight.Health;
        Tarv.Game.PauseGame(true);
        // The pause lasts three seconds, three times the required gap. If it counted, the next
        // action could start as soon as the game goes on.
        fight.StepUntil(static () => false, 3);
        Tarv.Game.PauseGame(false);
        // No blow may land in the first half second, but one has to land within the second after
        // it. Together that is 1.5 seconds of unpaused time for a gap of one.
        Assert.False(fight.StepUntil(() => fight.Health < health, 0.5f));
        Assert.True(fight.StepUntil(() => fight.Health < health, 1));
    }

    /// <summary>In dynamic combat the next turn begins while the hero is still striking.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.Classic)]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.Active)]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.MultiTurns)]
    [InlineData(BattleSystemType.Phase)]
    public void ATurnEndsEvenIfItsActionIsStillRunning(BattleSystemType type, TurnBasedMode mode = default)
    {
        using var fight = new PacedFight(type, systems =>
        {
            systems.turnBased.mode = mode;
            systems.turnBased.dynamicCombat = true;
            systems.phase.dynamicCombat = true;
            systems.phase.combatantChoice.useCombatantChoice = false;
        },
            project => project.With<StatusEffectsSettings>(section => section.data = [new("Blessing") { endAfter = EndAfterType.TurnEnd, endAfterDuration = new(2), endChance = 100 }])).Begin(90, [80], 70);
        Duel.Animate(0.3f);
        fight.Hero.Status.AddEffect(0, fight.Enemies[0]);
        var ends = 0;
        // Counts how often the hero enters the state after a turn. An effect that vanished too
        // early, or a turn that ended twice, would show up here.
        fight.Hero.Battle.TurnStateChanged += hero => ends += hero.Battle.TurnState == CombatantTurnState.AfterTurn ? 1 : 0;
        Assert.True(fight.StepUntil(() => fight.Hero.Status.Effects.Count == 0, 10));
        // Two turns and two ends are expected. More ends than turns would mean that a running
        // action had closed the same turn again.
        Assert.Equal((2, 2), (ends, fight.Hero.Battle.Turn));
    }

    /// <summary>An ability can give friends additional actions while everybody is already acting.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.Phase)]
    public void ATurnEndsEvenIfActionsAreAddedWhileEverybodyActs(BattleSystemType type)
    {
        using var fight = new PacedFight(type, systems => systems.phase.combatantChoice.useCombatantChoice = false).Begin(90, [80], 70);
        Duel.Animate(0.3f);
        var ends = 0;
        fight.Hero.Battle.TurnStateChanged += hero => ends += hero.Battle.TurnState == CombatantTurnState.AfterTurn ? 1 : 0;
        Assert.True(fight.StepUntil(() => fight.Hero.Actions.ActionState == CombatantActionState.InAction, 5));
        // Gives the hero another action in the middle of his blow, when he can't choose. The turn
        // still has to end, and it must end only once.
        fight.Hero.Battle.ActionBar++;
        Assert.True(fight.StepUntil(() => Tarv.Battle.Turn == 2, 5));
        Assert.Equal(1, ends);
    }

    /// <summary>
    /// In dynamic combat, others can act while a cut is still being played. Even so, each combatant must get
    /// both actions before the next combatant's turn.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.Active)]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.MultiTurns)]
    [InlineData(BattleSystemType.Phase)]
    public void DynamicCombatLeavesEverybodyTwoActionsPerTurn(BattleSystemType type, TurnBasedMode mode = default)
    {
        using var fight = new PacedFight(type, systems =>
        {
            var (turns, phase) = (systems.turnBased, systems.phase);
            turns.mode = mode;
            turns.dynamicCombat = true;
            phase.dynamicCombat = true;
            phase.activeCommand = true;
            phase.combatantChoice.useCombatantChoice = false;
            // Sorting by ID gives the phase system a fixed order, which the comparison at the end
            // relies on.
            phase.sorter = new(TypeSorting.ID);
            turns.actionsPerTurn.actionsPerTurn = phase.actionsPerTurn.actionsPerTurn = new(2);
        }).Begin(90, [80], 70);
        Duel.Animate(0.3f);
        // Six entries are three fighters with two actions each. The list gets an entry for each
        // action, which is why the names appear twice.
        fight.StepUntil(() => fight.Turns.Count == 6);
        Assert.Equal("hero, hero, friend 1, friend 1, enemy 1, enemy 1", string.Join(", ", fight.Turns));
    }

    /// <summary>
    /// With 1.5 actions per turn, combatants act twice in every second turn. With 0.5, they act only in every second turn.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, 1.5f, 60), InlineData(BattleSystemType.TurnBased, 0.5f, 20)]
    [InlineData(BattleSystemType.Phase, 1.5f, 60), InlineData(BattleSystemType.Phase, 0.5f, 20)]
    public void FractionsOfActionsAddUp(BattleSystemType type, float actionsPerTurn, int damage)
    {
        using var fight = new PacedFight(type, systems =>
        {
            (systems.turnBased.mode, systems.phase.combatantChoice.useCombatantChoice) = (TurnBasedMode.Active, false);
            // With addActionsPerTurn the rest of a turn is carried over. With 1.5 the four turns
            // give 1, 2, 1 and 2 actions, six in all. With 0.5 they give 0, 1, 0 and 1.
            systems.turnBased.actionsPerTurn = systems.phase.actionsPerTurn = new() { actionsPerTurn = new(actionsPerTurn), addActionsPerTurn = true };
        }).Begin(90, [], 10);
        // Waits until four turns are complete. At 10 health a blow, six actions make 60 damage and
        // two make 20.
        fight.StepUntil(() => Tarv.Battle.Turn > 4);
        Assert.Equal(100 - damage, ArenaFight.HealthOf(fight.Enemies[0]));
    }

    /// <summary>
    /// Doing nothing costs no action here. It must still count as a choice, or the combatant would be asked again and again.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, true), InlineData(BattleSystemType.TurnBased, false)]
    [InlineData(BattleSystemType.Phase, true), InlineData(BattleSystemType.Phase, false)]
    public void DoingNothingForFreeCountsAsAChoice(BattleSystemType type, bool isSilent)
    {
        using var fight = new PacedFight(type, systems =>
        {
            systems.phase.combatantChoice.useCombatantChoice = false;
            systems.turnBased.actionsPerTurn = systems.phase.actionsPerTurn = new() { ownNoneCost = true, noneCostSetting = new() { cost = new(0) } };
        }).Begin(90, [], 10);
        // The hero does nothing in each of his turns, in the silent or the normal form. The other
        // fighter gets no prepared action.
        Tarv.Battle.LatestTurn += fighter => fighter.Actions.AddNextAction(fighter == fight.Hero ? new NoneAction(fighter, isSilent) : null, NextBattleActionChange.Set);
        // One blow takes the hero to exactly 90, which isn't enough. The enemy must have a second
        // turn, so the hero's free choice has to end his own turn repeatedly.
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Hero) < 90, 5));
    }

    /// <summary>If the counter attack were free, nobody else would ever have a turn.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.Phase)]
    public void AChosenCounterAttackCostsAsMuchAsAnAttack(BattleSystemType type)
    {
        using var fight = new PacedFight(type, systems => systems.phase.combatantChoice.useCombatantChoice = false).Begin(90, [], 90);
        Tarv.Battle.LatestTurn += fighter =>
        {
            // Only the hero's choice is replaced. The enemy keeps choosing for himself.
            if (fighter != fight.Hero)
                return;
            var counter = new AbilityAction(fighter, fighter.Abilities.GetCounterAttack());
            counter.SetTarget(fight.Enemies[0]);
            fighter.Actions.AddNextAction(counter, NextBattleActionChange.Set);
        };
        fight.StepUntil(() => fight.Turns.Count >= 8);
        // The hero may have half of the first eight turns. If the counter attack cost nothing, he
        // would be asked again each time and fill the list alone.
        Assert.Equal(4, fight.Turns.Take(8).Count(static turn => turn == "hero"));
    }

    /// <summary>Poison kills the friend at the start of his turn, just before he can choose an action.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.Phase), InlineData(BattleSystemType.RealTime)]
    public void ACombatantKilledAtTheStartOfATurnHasATurnWhenRevived(BattleSystemType type)
    {
        using var fight = new PacedFight(type, systems => systems.phase.combatantChoice.useCombatantChoice = false,
            project => project.With<StatusEffectsSettings>(section => section.data =
            [
                new("Poison") { condition = [new() { statusID = ArenaFight.Health, value = new(-100), setter = ValueSetter.Value, setOn = StatusConditionSetOn.TurnStart }] },
            ]), fighter => fighter.aiStartBlocked = true).Begin(90, [80], 70);
        var friend = fight.Friends[0];
        friend.Status.AddEffect(0, friend);
        Assert.True(fight.StepUntil(() => friend.Dead, 5));
        fight.StepUntil(() => false, 0.5f);
        friend.Status.Regenerate(revive: true);
        fight.Turns.Clear();
        Assert.True(fight.StepUntil(() => fight.Turns.Contains("friend 1"), 5));
    }

    /// <summary>
    /// The event at the start of an enemy's turn takes half a second. The first enemy dies or is
    /// removed during that time, and the second one still has to get his turn.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, false)]
    [InlineData(BattleSystemType.ActiveTime, false)]
    [InlineData(BattleSystemType.Phase, false)]
    [InlineData(BattleSystemType.TurnBased, true)]
    [InlineData(BattleSystemType.ActiveTime, true)]
    [InlineData(BattleSystemType.Phase, true)]
    public void NobodyWaitsForACombatantWhoLeavesOrDiesAsItsTurnStarts(BattleSystemType type, bool falls)
    {
        using var fight = new PacedFight(type, systems => systems.phase.combatantChoice.useCombatantChoice = false, project => project.With<BattleSettings>(section =>
            section.turnStartEvents.enemyEvent = new GameEvent().With(new WaitStep { time = new(0.5f) }).ToAsset())).Begin(50, [], 90, 80);
        // In this state the turn has started, but its start event is still running and nothing can
        // be chosen yet.
        Assert.True(fight.StepUntil(() => fight.Enemies[0].Actions.IsPreChoosing, 5));
        if (falls)
            PacedFight.SetHealth(fight.Enemies[0], 0);
        else
            Tarv.Battle.RemoveCombatant(fight.Enemies[0], died: false);
        // The hero's side has to hurt the second enemy. This shows that the turn of the one who
        // left was closed and others can act.
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Enemies[1]) < 100, 8));
        Assert.False(fight.Enemies[0].Actions.IsPreChoosing || fight.Enemies[0].Actions.IsChoosing);
    }

    /// <summary>
    /// The cast is broken off halfway, by the caster's death or by a cancel. The turn it belonged
    /// to has to end as well, or nobody else could act.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, false)]
    [InlineData(BattleSystemType.ActiveTime, false)]
    [InlineData(BattleSystemType.Phase, false)]
    [InlineData(BattleSystemType.TurnBased, true)]
    [InlineData(BattleSystemType.ActiveTime, true)]
    [InlineData(BattleSystemType.Phase, true)]
    public void NobodyWaitsForAnInterruptedCast(BattleSystemType type, bool byDeath)
    {
        using var fight = new PacedFight(type, systems => systems.phase.combatantChoice.useCombatantChoice = false).Begin(90, [], 80, 70);
        var cut = Tarv.Abilities.Get(0).level[0].active!;
        (cut.useCastTime, cut.castTimeValue, cut.cancelable) = (true, new(0.5f), true);
        var caster = fight.Enemies[0];
        // More than 0.2 of the 0.5 seconds have passed, so the cast is clearly running and not yet
        // complete.
        Assert.True(fight.StepUntil(() => caster.Actions.GetCastTime() > 0.2f, 9));
        var health = ArenaFight.HealthOf(fight.Hero);
        if (byDeath)
            PacedFight.SetHealth(caster, 0);
        else
            caster.Actions.CancelCast();
        // Without a cast time the next blows land directly. The loss of health below then shows
        // only whether the turns go on.
        cut.useCastTime = false;
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Hero) < health, 9));
    }

    /// <summary>A combatant who sleeps for two turns misses exactly two turns of their own. The turns of others don't count.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.Classic)]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.Active)]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.MultiTurns)]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.MultiTurns, true)]
    [InlineData(BattleSystemType.ActiveTime)]
    [InlineData(BattleSystemType.Phase)]
    public void ACombatantHeldForTwoTurnsMissesTwo(BattleSystemType type, TurnBasedMode mode = default, bool isInverted = false)
    {
        // Each row is fought four times: the sleep ends at the start or at the end of a turn, and
        // either the enemy alone or everybody sleeps.
        foreach (var end in new[] { EndAfterType.TurnStart, EndAfterType.TurnEnd })
            foreach (var isEverybodyHeld in new[] { false, true })
            {
                using var fight = new PacedFight(type, systems =>
                    (systems.turnBased.mode, systems.turnBased.invertTurnOrder, systems.phase.combatantChoice.useCombatantChoice) = (mode, isInverted, false),
                    project => project.With<StatusEffectsSettings>(section => section.data =
                        [new("Sleep") { stopMove = true, endAfter = end, endAfterDuration = new(2), endChance = 100 }])).Begin(90, [90], 91);
                foreach (var held in isEverybodyHeld ? [fight.Hero, fight.Friends[0], fight.Enemies[0]] : fight.Enemies)
                    held.Status.AddEffect(0, fight.Hero);
                Assert.True(fight.StepUntil(() => fight.Turns.Contains("enemy 1"), 20), $"The enemy never has a turn (sleep ends after {end}, everybody sleeps: {isEverybodyHeld}).");
                // While only the enemy sleeps, the hero has a turn for each of the two that are
                // missed, and perhaps one more before the enemy's turn comes. If everybody sleeps,
                // the hero wakes in the same round as the enemy, so he has had one turn at most.
                Assert.InRange(fight.Turns.Count(static turn => turn == "hero"), isEverybodyHeld ? 0 : 2, isEverybodyHeld ? 1 : 3);
            }
    }

    /// <summary>An enemy began a cast in an earlier scene. Nothing will ever end that cast, so the battle must not wait for it.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.Phase)]
    public void NobodyWaitsForACastThatBeganOutsideTheBattle(BattleSystemType type)
    {
        using var fight = new PacedFight(type, systems => systems.phase.combatantChoice.useCombatantChoice = false);
        var cut = Tarv.Abilities.Get(0).level[0].active!;
        (cut.useCastTime, cut.castTimeValue) = (true, new(1));
        var traveller = ArenaFight.Make(ArenaFight.Enemy, new Group(0));
        traveller.Actions.Add(Duel.Cut(traveller, fight.Hero));
        // The cast has to be running before the battle begins, since that is the state under test.
        Assert.True(traveller.Actions.IsCastingAbility);
        // Cuts that are chosen in the battle need no cast time, so the only cast in question is
        // the one from before.
        cut.useCastTime = false;
        fight.Begin(90, [], 80);
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Hero) < 90, 9));
    }

    /// <summary>
    /// The hero has chosen his action and started it when the target is moved away. He must not
    /// keep following or waiting, and his next turn has to come.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased)]
    [InlineData(BattleSystemType.ActiveTime)]
    [InlineData(BattleSystemType.Phase)]
    public void AnActionIsGivenUpWhenItsTargetGetsOutOfReach(BattleSystemType type)
    {
        using var fight = new PacedFight(type, systems => systems.phase.combatantChoice.useCombatantChoice = false).Begin(90, [80], 20);
        Duel.Reach(Tarv.Abilities.Get(0), 50);
        Assert.True(fight.StepUntil(() => fight.Hero.Actions.Fired, 9));
        // The reach was set to 50, and the enemy is put at 90, too far for the action that has
        // already been fired.
        fight.Enemies[0].SpawnedObject!.Transform.Position = new(0, 0, 90);
        Assert.True(fight.StepUntil(() => fight.Turns.Count(turn => turn == "hero") == 2, 9));
        // The second turn alone wouldn't show that the blow was dropped. The untouched 100 health
        // does.
        Assert.Equal(100, ArenaFight.HealthOf(fight.Enemies[0]));
    }

    /// <summary>
    /// The enemy answers each shot with a counter attack that is too short for the distance. The
    /// shots have to go on, so the useless answer must not block the battle.
    /// </summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased)]
    [InlineData(BattleSystemType.ActiveTime)]
    [InlineData(BattleSystemType.Phase)]
    public void ACounterAttackThatCannotReachTheArcherIsGivenUp(BattleSystemType type)
    {
        // The counter attack refers to ability 1, which is the riposte in the new list below, and
        // a chance of 100 makes it certain.
        using var fight = new PacedFight(type, systems => systems.phase.combatantChoice.useCombatantChoice = false, null,
            fighter => (fighter.counterAttack, fighter.counterChance) = (new() { id = 1 }, new(100)));
        var (shot, riposte) = (Tarv.Abilities.Get(0), new Ability("Riposte"));
        shot.level[0].active!.counterable = true;
        riposte.level[0].active = new();
        // The list of abilities is replaced as a whole, so the IDs have to be assigned again
        // before anything looks up ability 1. This has to happen before Begin.
        Tarv.Abilities.data = [shot, riposte];
        Tarv.Abilities.SetRealIDs();
        Duel.Reach(riposte, 5);
        fight.Begin(90, [], 20);
        // The enemy stands at a distance of 10, twice the reach of the riposte. The shot itself is
        // given no such limit here.
        fight.Enemies[0].SpawnedObject!.Transform.Position = new(0, 0, 10);
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Enemies[0]) <= 70, 20));
    }

    /// <summary>
    /// Changes a running battle from each of the four systems to each of them, the same one
    /// included, which makes 16 fights. Each has to come to an end afterwards.
    /// </summary>
    [Fact]
    public void ABattleContinuesUnderAnotherBattleSystem()
    {
        BattleSystemType[] all = [BattleSystemType.TurnBased, BattleSystemType.ActiveTime, BattleSystemType.RealTime, BattleSystemType.Phase];
        foreach (var from in all)
            foreach (var to in all)
            {
                using var fight = new PacedFight(from, systems => systems.phase.combatantChoice.useCombatantChoice = false, null, fighter => fighter.aiTimeout = 1).Begin(90, [], 80, 70);
                Duel.Animate(0.3f);
                // The change comes after the hero has been hit, so turns and actions of the first
                // system are already in progress.
                fight.StepUntil(() => ArenaFight.HealthOf(fight.Hero) < 100);
                // Actions are neither cleared nor stopped, so the new system has to cope with what
                // the old one has left running.
                Tarv.Battle.ChangeType(to, clearActions: false, stopActions: false);
                Assert.True(fight.StepUntil(() => Tarv.Battle.System == null), $"The battle never ends after a change from {from} to {to}.");
            }
    }

    /// <summary>The key opens and closes the menu. Closing it either keeps the choice for later or ends the turn.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased, false)]
    [InlineData(BattleSystemType.TurnBased, true)]
    [InlineData(BattleSystemType.ActiveTime, false)]
    [InlineData(BattleSystemType.ActiveTime, true)]
    [InlineData(BattleSystemType.Phase, false)]
    public void AKeyOpensTheMenuOfTheChoosingMember(BattleSystemType type, bool endsTurn)
    {
        using var fight = new MenuFight(type: type, fill: project => project.With<BattleSystemSettings>(section =>
        {
            var (turns, time, phase) = (section.turnBased, section.activeTime, section.phase);
            turns.mode = TurnBasedMode.Active;
            // The time bar starts full, so the hero can choose right away instead of waiting for
            // it to fill.
            time.initialValueStart = time.maxTimebar;
            phase.combatantChoice.autoSelect = true;
            phase.sorter = phase.combatantSorter = new(TypeSorting.ID);
            // The menu doesn't open by itself, so what the list shows below depends on the key
            // alone.
            turns.autoCallBattleMenu = time.autoCallBattleMenu = phase.autoCallBattleMenu = false;
            turns.battleMenuKeyCloses = time.battleMenuKeyCloses = phase.battleMenuKeyCloses = true;
            // The phase system isn't given this option, which is why it has only the row in which
            // closing keeps the turn.
            turns.battleMenuKeyEndsTurn = time.battleMenuKeyEndsTurn = endsTurn;
            turns.battleMenuKey = time.battleMenuKey = phase.battleMenuKey = MenuFight.Next;
        }));
        fight.Step(0.5f);
        // The hero is already choosing, but no menu is shown, for which the list has a dash. This
        // separates the state of his turn from the state of the menu.
        Assert.Equal((true, "-"), (fight.Hero.Actions.IsChoosing, fight.List));
        Assert.Equal("[Attack] Spirit Sword Items Defend", fight.Press(Key.N));
        Assert.Equal("-", fight.Press(Key.N));
        // Closing the menu looks the same in both cases. The difference is whether the hero may
        // still choose: he may if the key only closes the menu, and not if it ends his turn.
        Assert.Equal(!endsTurn, fight.Hero.Actions.IsChoosing);
    }
}
