/*
 * Tests how battle events run their steps, and what is left behind when an event ends, is stopped
 * or loses its fighter. Some tests start an event directly, often through Run, with a Probe as the
 * action that counts calculations and endings, and with Pause and Act as steps. Others set the
 * events of the first ability through Animate and Shown, start a real attack through Attack and
 * advance the world. Steps that need no time run before the starting call returns, so checks often
 * follow without a tick.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class BattleEventTests
{
    /// <summary>
    /// Run sets calcNeeded, so the event must calculate at its end if no step has done so, and must
    /// not do it again after a CalculateStep. If the user is dead by then, nothing is calculated,
    /// but the action still ends once.
    /// </summary>
    [Theory]
    [InlineData(false, false, 1)]
    [InlineData(true, false, 1)]
    [InlineData(false, true, 0)]
    public void TheOutcomeIsCalculatedOnceUnlessTheUserDies(bool withStep, bool dies, int count)
    {
        using var fight = new ArenaFight();
        var enemy = fight.Begin()[0];
        var action = new Probe(fight.Player) { target = [enemy] };
        var shown = Run(action, new Pause(1) { next = 1 }, withStep ? new CalculateStep { next = 2 } : new Pause(1) { next = 2 }, new Pause(1));
        shown.Tick(0.5f);
        if (dies)
            fight.Player.Dead = true;
        // Even with three pauses, three of these ticks are enough to end the event. The fourth
        // shows that nothing is calculated or ended a second time.
        for (var i = 0; i < 4; i++)
            shown.Tick(1.1f);
        Assert.Equal((count, 1, false), (action.Calculated, action.Ended, shown.Executing));
    }

    [Fact]
    public void AnActionEndsEvenIfItsOutcomeFails()
    {
        using var fight = new ArenaFight();
        var action = new Probe(fight.Player) { target = [fight.Player], Fails = true };
        // The calculation at the end throws. Tick must not pass this on to the test, the action
        // must still end, and the control maps blocked at the start must be free again.
        var shown = new BattleEvent { calcNeeded = true, blockControlMaps = true, startIndex = 0, step = [new Pause(1)] };
        shown.StartEvent(action, null);
        shown.Tick(1.1f);
        Assert.Equal((1, 1, false), (action.Calculated, action.Ended, Tarv.Control.ControlMapsBlocked));
    }

    [Fact]
    public void ADeathEventCannotBeStopped()
    {
        using var fight = new ArenaFight();
        var calls = 0;
        var shown = new BattleEvent { startIndex = 0, step = [new Pause(1) { next = 1 }, new Act(() => calls++)] };
        shown.StartEvent(new DeathAction(fight.Player), null);
        fight.Player.Dead = true;
        // The fighter is dead and the event is told to stop during its pause. The step after the
        // pause must run all the same, because the action is a DeathAction.
        shown.StopEvent();
        shown.Tick(1.1f);
        Assert.Equal(1, calls);
    }

    /// <summary>The fighter digs into the ground, moves to his enemy and comes up again.</summary>
    [Fact]
    public void AnEventDoesNotWaitForTheArrivalOfAnInactiveObject()
    {
        using var fight = new ArenaFight();
        // Object 0 is the user and object 1 the target. The first step switches the user's object
        // off, so it could not walk to the enemy, and waiting for it would hold up the event. The
        // test makes no tick: the event must be over when StartEvent returns.
        var dig = new BattleEvent().With(
            new ActivateObjectStep { onObject = new(0) },
            new ChangePositionStep { toObject = true, targetObject = new(1), move = true, wait = true, useSpeed = true },
            new ActivateObjectStep { setActive = true, onObject = new(0) });
        dig.StartEvent(new Probe(fight.Player) { target = fight.Begin() }, null);
        Assert.Equal((false, true), (dig.Executing, fight.Player.SpawnedObject!.Active));
    }

    [Fact]
    public void AFighterWhoseClimbIsInterruptedLetsGo()
    {
        using var fight = new ArenaFight();
        var (climber, giant) = (fight.Player, fight.Begin(1)[0]);
        var climb = new BattleEvent().With(
            new MountObjectStep { mount = true, targetObject = new(1) }, new WaitStep(), new MountObjectStep());
        climb.StartEvent(new Probe(climber) { target = [giant] }, null);
        var body = climber.SpawnedObject!.Transform;
        Assert.Same(giant.SpawnedObject!.Transform, body.Parent);
        // The event stops in its wait, so the last step, which would let go, does not run. The
        // mounting has to be undone without it.
        climb.StopEvent();
        climb.Tick(0.1f);
        Assert.Null(body.Parent);
    }

    /// <summary>
    /// The attack has two events. With the first one the fighter climbs the giant in slow motion. With the second he would jump off again.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void InterruptingAnyEventOfAnAttackDetachesTheFighterAndEndsSlowMotion(bool inFirstEvent)
    {
        using var fight = new ArenaFight();
        var giant = fight.Begin(1)[0];
        var climb = new MountObjectStep { mount = true, targetObject = new(1) };
        var slow = new ChangeTimeScaleStep { tarvScale = true, scale = 0.5f };
        // In the first case the attack is stopped in the wait of the first event. In the other,
        // that event is already over and the second one is waiting, so the changes of an earlier
        // event must be remembered beyond its end.
        Animate(inFirstEvent ? Shown(climb, slow, new WaitStep()) : Shown(climb, slow), Shown(new WaitStep(), new MountObjectStep(), new ChangeTimeScaleStep { tarvScale = true, reset = true }));
        var attack = Attack(fight.Player, giant);
        var body = fight.Player.SpawnedObject!.Transform;
        Assert.Same(giant.SpawnedObject!.Transform, body.Parent);
        attack.StopAction();
        attack.Tick();
        Assert.Equal((null, 1), (body.Parent, Tarv.Game.TimeScale));
    }

    /// <summary>The hero's blow is shown from close up. Before it ends, an enemy strikes, and perhaps this is also shown from close up.</summary>
    [Theory]
    [InlineData(false, false), InlineData(false, true), InlineData(true, false), InlineData(true, true)]
    public void TheCameraReturnsEvenIfALaterAttackIsRunning(bool showsBoth, bool fades)
    {
        using var fight = new ArenaFight();
        var enemy = fight.Begin(1)[0];
        enemy.SpawnedObject!.Transform.Position = new(5, 0, 0);
        var camera = fight.World.FindAll<Camera>().Single().Transform;
        camera.Position = new(0, 0, -20);
        var closeUp = new ChangeCameraPositionStep { useObject = true, setPosition = true };
        var back = new InitialCameraPositionStep { fade = fades, time = new(0.2f) };
        Animate(Shown(closeUp, new WaitStep(), back));
        Attack(fight.Player, enemy);
        Assert.Equal(0, camera.Position.Z);
        fight.World.Step(0.5f);
        // If the animation is not replaced, the enemy's attack has a close-up too. It begins while
        // the camera is away, and must not take that position for the one to return to.
        if (!showsBoth)
            Animate(Shown(new WaitStep()));
        Attack(enemy, fight.Player);
        fight.World.Pass(2, frame: 0.1f);
        Assert.Equal((false, new(0, 0, -20)), (Tarv.Battle.Actions.HasActive(), camera.Position));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void TheCameraReturnsIfAFighterDiesDuringHisOwnCloseUp(bool isOtherRunning)
    {
        using var fight = new ArenaFight();
        var enemy = fight.Begin(1)[0];
        enemy.SpawnedObject!.Transform.Position = new(5, 0, 0);
        var camera = fight.World.FindAll<Camera>().Single().Transform;
        camera.Position = new(0, 0, -20);
        Animate(Shown(new ChangeCameraPositionStep { useObject = true, setPosition = true }, new WaitStep(), new InitialCameraPositionStep()));
        Attack(enemy, fight.Player);
        Assert.Equal(5, camera.Position.X);
        // The hero's attack gets a wait of 3 seconds, which outlasts the 1.5 seconds below. It is
        // therefore still active at the end, and the camera must return without waiting for it.
        Animate(Shown(new WaitStep { time = new(3) }));
        if (isOtherRunning)
            Attack(fight.Player, enemy);
        enemy.Dead = true;
        fight.World.Pass(1.5f, frame: 0.1f);
        Assert.Equal((isOtherRunning, new(0, 0, -20)), (Tarv.Battle.Actions.HasActive(), camera.Position));
    }

    /// <summary>
    /// Gives the first ability these events, which are shown one after the other. The attacks of
    /// the hero and of the enemies both use this ability, so a test can call this again while one
    /// attack runs, to give the next one other events.
    /// </summary>
    private static void Animate(params BattleAnimation[] events)
    {
        var cut = Tarv.Abilities.Get(0).level[0].active!;
        (cut.animate, cut.animation) = (true, events);
    }

    private static BattleAnimation Shown(params BaseEventStep[] steps)
    {
        var asset = new TarvBattleEvent();
        asset.SetData(new BattleEvent().With(steps));
        return new() { evt = asset };
    }

    private static AbilityAction Attack(Combatant user, Combatant target)
    {
        var attack = new AbilityAction(user, user.Abilities.GetCurrentBaseAttack()!);
        attack.SetTarget(target);
        attack.PerformAction();
        return attack;
    }

    /// <summary>The rider jumps off, strikes and mounts again. He is interrupted before he jumps off, or after he has mounted.</summary>
    [Theory]
    [InlineData(0), InlineData(2)]
    public void ARiderWhoseAttackIsInterruptedStaysOnTheHorse(int waits)
    {
        using var fight = new ArenaFight();
        var (rider, ridden) = (fight.Player, fight.Begin(1)[0]);
        var horse = ridden.SpawnedObject!.Transform;
        rider.SpawnedObject!.Transform.Parent = horse;
        var mount = new MountObjectStep { mount = true, targetObject = new(1) };
        var attack = new BattleEvent().With(new WaitStep(), new MountObjectStep(), new WaitStep(), mount, new WaitStep());
        attack.StartEvent(new Probe(rider) { target = [ridden] }, null);
        // With 0 waits the event stops before the jump. With 2, the first tick ends a wait and
        // makes him jump off, and the second ends another and makes him mount, so the stop comes
        // in the last wait.
        for (var i = 0; i < waits; i++)
            attack.Tick(1.1f);
        attack.StopEvent();
        attack.Tick(0.1f);
        Assert.False(attack.Executing);
        // He sat on the horse before the event began. Undoing the mounting must therefore not
        // leave him without a parent, as it does with the climber.
        Assert.Same(horse, rider.SpawnedObject.Transform.Parent);
    }

    [Fact]
    public void ASwordStaysInTheHandIfTheAttackThatHasDrawnItIsInterrupted()
    {
        using var fight = new ArenaFight();
        var (back, hand) = (fight.World.Add("Back", fight.Player.SpawnedObject), fight.World.Add("Hand", fight.Player.SpawnedObject));
        var sword = fight.World.Add("Sword", back);
        // Child looks below the user's own object. The step moves the sword and not the fighter,
        // so here an interruption must not undo the mounting.
        Animate(Shown(new MountObjectStep { mount = true, useObject = Child("Back/Sword"), targetObject = Child("Hand") }, new WaitStep()));
        var attack = Attack(fight.Player, fight.Begin()[0]);
        Assert.Same(hand.Transform, sword.Transform.Parent);
        attack.StopAction();
        attack.Tick();
        Assert.Same(hand.Transform, sword.Transform.Parent);

        static EventObjectSetting Child(string name) => new(0) { childName = name };
    }

    /// <summary>
    /// The exits are tried in the order hit, critical, miss, block, and the first one with a number
    /// above 0 wins. The first row has 2 hits and 1 critical hit and leaves by "next", although the
    /// critical exit is in use as well.
    /// </summary>
    [Theory]
    [InlineData(2, 1, 0, 0, "next")]
    [InlineData(0, 1, 1, 0, "critical")]
    [InlineData(0, 0, 1, 1, "miss")]
    [InlineData(0, 0, 0, 1, "block")]
    public void AnEventContinuesAtTheExitForItsOutcome(int hit, int critical, int miss, int block, string exit)
    {
        using var fight = new ArenaFight();
        var action = new Probe(fight.Player) { Outcome = new() { hit = hit, critical = critical, miss = miss, block = block } };
        var result = "";
        var step = new CalculateStep { next = 1, useCritical = true, nextCritical = 2, useMiss = true, nextMiss = 3, useBlock = true, nextBlock = 4 };
        Run(action, step, new Act(() => result = "next"), new Act(() => result = "critical"), new Act(() => result = "miss"), new Act(() => result = "block"));
        Assert.Equal(exit, result);
        Assert.Equal(["Next", "Critical", "Miss", "Block"], Enumerable.Range(0, step.GetNextCount()).Select(step.GetNextName));
    }

    [Fact]
    public void AllActorsAreReleasedEvenIfTheTargetsHaveChanged()
    {
        using var fight = new ArenaFight();
        var enemies = fight.Begin(2);
        var movers = enemies.ConvertAll(enemy => enemy.SpawnedObject!.Add<MoveAIComponent>());
        var action = new Probe(fight.Player) { target = [enemies[0]] };
        var shown = new BattleEvent { blockActorMoveAI = true, blockControlMaps = true, startIndex = 0, step = [new Pause(1)] };
        shown.StartEvent(action, null);
        Assert.Equal((true, false, true), (movers[0].blocked, movers[1].blocked, Tarv.Control.ControlMapsBlocked));
        // The blocked enemy is no longer a target when the event ends. If the event looked up its
        // actors again at that moment, it would release the second enemy and leave the first one
        // blocked, so it must remember whom it has blocked.
        action.target = [enemies[1]];
        shown.Tick(1.1f);
        Assert.False(movers[0].blocked || movers[1].blocked || Tarv.Control.ControlMapsBlocked);
    }

    /// <summary>
    /// A battle's start event locks all fighters until it ends, so that they stay registered if another scene is loaded for the battle.
    /// Locked fighters can still move, unless the event's settings forbid it.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void ActorsStandStillDuringABattlesOpeningIfItsSettingsSaySo(bool stops)
    {
        using var fight = new ArenaFight();
        var enemy = fight.Begin()[0];
        var mover = enemy.SpawnedObject!.Add<MoveAIComponent>();
        var opening = new BattleStartEvent { blockActorMoveAI = stops, startIndex = 0, step = [new Pause(1)] };
        opening.StartEvent(null, null);
        Assert.Equal((stops, true, true), (mover.blocked, Tarv.Game.Combatants.IsLocked(enemy), Tarv.Game.Combatants.IsLocked(fight.Player)));
        opening.Tick(1.1f);
        Assert.False(mover.blocked || Tarv.Game.Combatants.IsLocked(enemy) || Tarv.Game.Combatants.IsLocked(fight.Player));
    }

    [Fact]
    public void AnActionWithATargetFromTheEventNeedsNoBattle()
    {
        using var fight = new ArenaFight();
        // Begin is not called, so there is no battle. The attack gets its target from the event,
        // as object 1, and must not open a target selection for the player.
        var guard = ArenaFight.Make(ArenaFight.Enemy, new Group(1));
        guard.Spawn(new(0, 0, 2));
        Run(new Probe(fight.Player) { target = [guard] }, new UseBattleActionStep { setTarget = true, targetObject = new(1) });
        fight.World.Step(0.1f);
        Assert.Equal((90, false), (ArenaFight.HealthOf(guard), Tarv.Battle.IsTargetSelectionActive));
    }

    [Fact]
    public void UsersActOneAfterTheOtherWhileTheEventContinues()
    {
        using var fight = new ArenaFight();
        for (var i = 0; i < 2; i++)
            ArenaFight.Make(ArenaFight.Hero, Tarv.Game.ActiveGroup);
        fight.Begin();
        var members = Tarv.Game.ActiveGroup.GetBattle();
        var result = "";
        // Object 3 stands for the user's whole group, here three heroes. As waitBetween is false,
        // the next step runs at once, when only the first of them has defended.
        var shown = Run(new Probe(fight.Player), new UseBattleActionStep
        {
            actionSettings = new() { type = ActionSelectType.Defend }, userObject = new(3), timeBetween = 1, waitBetween = false, next = 1,
        }, new Act(() => result = Defending()));
        Assert.Equal("D--", result);
        // The second hero acts after 1 second and the third after 2. After 1.1 seconds the event
        // must therefore still be running, though its last step was done long ago.
        Wait(1.1f);
        Assert.Equal(("DD-", true), (Defending(), shown.Executing));
        Wait(1.1f);
        Assert.Equal(("DDD", false), (Defending(), shown.Executing));

        void Wait(float seconds)
        {
            for (; seconds > 0; seconds -= 0.05f)
                shown.Tick(0.05f);
        }

        string Defending() => string.Concat(members.Select(member => member.Battle.Defending ? "D" : "-"));
    }

    [Fact]
    public void AStepInALoopHandlesAllItsUsersEachTime()
    {
        using var fight = new ArenaFight();
        ArenaFight.Make(ArenaFight.Hero, Tarv.Game.ActiveGroup);
        fight.Begin();
        var passes = 0;
        var shown = Run(new Probe(fight.Player), new UseBattleActionStep
        {
            actionSettings = new() { type = ActionSelectType.Defend }, userObject = new(3), timeBetween = 1, next = 1,
        }, new Act(() => passes++) { next = 2 }, new Pause(0.1f) { next = 0 });
        // The 50 ticks make 5 seconds. One pass takes a second between the two heroes and a pause
        // of 0.1, so the counter rises at about 1, 2.1, 3.2 and 4.3 seconds. If later passes
        // skipped the heroes, only the pause would remain and the count would be far higher.
        for (var i = 0; i < 50; i++)
            shown.Tick(0.1f);
        Assert.InRange(passes, 4, 5);
    }

    /// <summary>
    /// A new game has to end an action that waits for an open dialogue. Otherwise the action would
    /// delay the end of every battle in that game.
    /// </summary>
    [Fact]
    public void NoActionOutlivesItsGame()
    {
        using var fight = new ArenaFight();
        var talk = new TarvBattleEvent();
        talk.SetData(new BattleEvent { blockControlMaps = true, startIndex = 0, step = [new ShowDialogueStep()] }.GetData().GetDataFile("event", false));
        var cut = Tarv.Abilities.Get(0).level[0].active!;
        (cut.animate, cut.animation) = (true, [new() { field = true, evt = talk }]);
        var action = new AbilityAction(fight.Player, fight.Player.Abilities.GetCurrentBaseAttack()!);
        action.SetTarget(fight.Player);
        action.PerformAction();
        fight.World.Step(0.5f);
        Assert.True(Tarv.Battle.Actions.HasActive() && Tarv.Control.ControlMapsBlocked);

        Tarv.Clear();
        // The next game blocks the control maps itself. The end of the old action must not lift this block.
        Tarv.Control.SetBlockControlMaps(1);
        fight.World.Step(0.5f);
        Assert.Equal((false, true), (Tarv.Battle.Actions.HasActive(), Tarv.Control.ControlMapsBlocked));
    }

    /// <summary>
    /// Starts at step 0 and lets each step's own next index decide the way. Steps before the first
    /// wait have run when it returns; the caller ticks the event for the rest.
    /// </summary>
    private static BattleEvent Run(BaseAction action, params BaseEventStep[] steps)
    {
        var made = new BattleEvent { calcNeeded = true, startIndex = 0, step = steps };
        made.StartEvent(action, null);
        return made;
    }

    /// <summary>An action that counts how often its outcome is calculated and how often it ends.</summary>
    private sealed class Probe(Combatant user) : BaseAction(user)
    {
        public int Calculated { get; private set; }
        public int Ended { get; private set; }
        public ActionResults? Outcome { get; init; }
        public bool Fails { get; init; }

        public override bool IsType(ActionType type) => false;
        protected override void ActionStartSetup() { }
        protected override void ActionEndSetup() { }
        public override void EventEnded() => Ended++;

        /// <summary>
        /// Counts before it can fail, so a failed calculation counts as well. It does nothing to
        /// the targets and only stores the prepared outcome, which may be null.
        /// </summary>
        public override void Calculate(List<Combatant> targets, float damageFactor, bool animate)
        {
            Calculated++;
            if (Fails)
                throw new InvalidOperationException("This outcome fails.");
            results = Outcome;
        }
    }

    /// <summary>
    /// Overrides Run and not Execute, so the base class still leads on to the next step.
    /// </summary>
    private sealed class Act(Action action) : BaseEventStep
    {
        protected override void Run(BaseEvent baseEvent) => action();
    }

    /// <summary>
    /// Overrides Execute, because the event may go on only when the time is over. It hands the next
    /// index to StartTime, and the ticks then let the seconds pass.
    /// </summary>
    private sealed class Pause(float seconds) : BaseEventStep
    {
        public override void Execute(BaseEvent baseEvent) => baseEvent.StartTime(seconds, next);
    }
}
