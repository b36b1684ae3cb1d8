/*
 * Plays a small game with two party members and checks what the pause key, the member key and the
 * keys of a control map do. Start builds the project and spawns the members, and Press then sends
 * a key through the game's input keys. Most tests use one map key that switches the leader's
 * automatic attack off, and HasActed reads this flag as proof that the key worked. The last test
 * uses a real fight instead, where the proof is lost health and a sound.
 */
using System;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class PlayerKeyTests
{
    /// <summary>
    /// These are indices into the list of input keys that Start sets up. Index 0 is taken by
    /// "None", so the real keys begin at 1. The list and the constants must keep the same order.
    /// </summary>
    private const int Pause = 1, Plus = 2, Act = 3;

    /// <summary>
    /// Starts a game with two members in the scene. The control map has a single key, which switches the leader's automatic attack off.
    /// </summary>
    private static World Start(Action<ControlMap>? fill = null, Action<ProjectBuilder>? more = null)
    {
        var world = World.Create();
        var map = new ControlMap("Map") { field = true, controlKey = [new() { key = Act, type = ControlMapKeyType.AutoAttack }] };
        // The callbacks run before the project starts, so a test can still replace the map's keys
        // or add further settings.
        fill?.Invoke(map);
        var project = new ProjectBuilder();
        more?.Invoke(project);
        project.With<InputKeysSettings>(section => section.data = [new("None"), new("Pause"), new("Plus"), new("Act")])
            .With<ControlMapsSettings>(section => section.data = [map])
            .With<GameControlsSettings>(section =>
            {
                (section.pauseKey, section.memberPlusKey, section.switchPlayer) = (Pause, Plus, true);
                section.cameraControl.type = CameraControlType.None;
            })
            .With<CombatantsSettings>(section =>
            {
                section.data = [new("Hero"), new("Friend")];
                // Both members use control map 0. The map acts for whoever leads the group, so it
                // has to work after a switch of the leader too.
                foreach (var setting in section.data)
                    (setting.prefab, setting.noStatusDevelopment, setting.controlMap) = (world.Add("Template"), true, [0]);
            }).Start(world);
        Tarv.Game.Running = true;
        // The ID selects the combatant's settings and also serves as his x position, so the two
        // stand one unit apart.
        for (var id = 0; id < 2; id++)
        {
            var member = Tarv.Combatants.Create(id, Tarv.Game.ActiveGroup)!;
            member.Init();
            member.Spawn(new(id, 0, 0));
        }
        // One step lets the game take up the new members before a test presses anything.
        world.Step(0.02f);
        return world;
    }

    private static Combatant Leader => Tarv.Game.ActiveGroup.Leader!;

    /// <summary>
    /// Automatic attack starts enabled, and the map's key turns it off. A test that wants to see a
    /// second action has to enable it again.
    /// </summary>
    private static bool HasActed => !Leader.Battle.EnableAutoAttack;

    /// <summary>
    /// Takes two frames: one with the key held and one with it released. Without the second, the
    /// next call would find the key still held and would not count as a new press.
    /// </summary>
    private static void Press(World world, int key)
    {
        Tarv.InputKeys.Get(key).SetAxis(1);
        world.Step(0.02f);
        Tarv.InputKeys.Get(key).SetAxis(0);
        world.Step(0.02f);
    }

    [Fact]
    public void TheFirstKeyThatCanActEndsTheSearch()
    {
        // The first two keys have nothing they could do, so the search must pass over them. The
        // third switches the attack off. The fourth would switch it on again, so HasActed stays
        // true only if the search ends with the third.
        using var world = Start(map => map.controlKey =
        [
            new() { key = Act, actionSettings = new() { type = ActionSelectType.Item } },
            new() { key = Act },
            .. map.controlKey,
            new() { key = Act, type = ControlMapKeyType.AutoAttack, enableAutoAttack = true },
        ]);
        Assert.False(HasActed);
        Press(world, Act);
        Assert.True(HasActed);
        // Keys that cannot act are passed over silently, without a line in the log.
        Assert.Empty(EngineLog.Lines);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void ClosingAMenuEndsThePauseHoweverOftenThePauseKeyWasPressed(int presses)
    {
        using var world = Start(more: project => project
            .With<MenuScreensSettings>(section => section.data = [new("Bag") { pauseGame = true }]));
        (Tarv.GameControls.pauseTime, Tarv.GameControls.freezePause) = (true, true);
        Tarv.MenuScreens.Get(0).Show();
        world.Step(0.02f);
        // The menu already pauses the game while it is open. The key presses made meanwhile must
        // not leave a pause behind, whether their number is odd or even.
        for (var i = 0; i < presses; i++)
            Press(world, Pause);
        Tarv.MenuScreens.Get(0).Close();
        world.Pass(0.1f);
        // Each round checks the state before it presses the key. The game must run after the menu
        // has closed, pause at the first press and run again at the second. The frozen clock has a
        // scale of 0.
        foreach (var isPaused in new[] { false, true, false })
        {
            Assert.Equal((isPaused, isPaused, isPaused ? 0 : 1), (Tarv.Game.Paused, Tarv.Game.TimePaused, Clock.Scale));
            Press(world, Pause);
        }
    }

    /// <summary>
    /// Each entry puts a single obstacle in the way. The entries are delegates because they need
    /// the running game, which does not exist yet when the data is collected.
    /// </summary>
    public static TheoryData<string, Action> Obstacles => new()
    {
        { "event", () => Tarv.Control.SetEventBlock(1) },
        { "maps", () => Tarv.Control.SetBlockControlMaps(1) },
        { "menu", () => Tarv.Control.SetMenuBlock(1) },
        { "pause", () => Tarv.Game.PauseGame(pause: true) },
        { "this map", () => Tarv.ControlMaps.Get(0).Blocked = true },
        { "only in battle", () => Tarv.ControlMaps.Get(0).field = false },
        { "busy", () => Leader.Actions.ActionState = CombatantActionState.InAction },
        { "in the air", () => Tarv.ControlMaps.Get(0).controlKey[0].useAG = Tarv.ControlMaps.Get(0).controlKey[0].inAir = true },
    };

    /// <summary>
    /// Delegates cannot be serialized for the test list, so the rows are only read when the test
    /// runs.
    /// </summary>
    [Theory, MemberData(nameof(Obstacles), DisableDiscoveryEnumeration = true)]
    public void AControlMapIgnoresItsKeysWhileSomethingBlocksIt(string name, Action raise)
    {
        using var world = Start();
        raise();
        Press(world, Act);
        Assert.False(HasActed, name);
    }

    /// <summary>
    /// The project has two events with the indices 0 and 1. ID 9 names none of them, and the key
    /// must then do nothing.
    /// </summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(9, false)]
    public void AKeyCanStartAGlobalEvent(int id, bool runs)
    {
        using var world = Start(map => map.controlKey = [new() { key = Act, type = ControlMapKeyType.GlobalEvent, globalEventID = id }],
            project => project.With<GlobalEventsSettings>(section => section.data = Array.ConvertAll(new[] { "First", "Second" },
                name => new GlobalEvent(name) { eventAsset = new GameEvent { blockingEvent = true }.With(new WaitStep()).ToAsset() })));
        Press(world, Act);
        Assert.Equal(runs, Tarv.Control.InEvent);
        // The event blocks the controls while its wait step runs. After 1.2 seconds it must have
        // ended and released its block.
        world.Pass(1.2f, frame: 0.1f);
        Assert.False(Tarv.Control.InEvent);
    }

    [Fact]
    public void ThePauseKeyWorksEvenDuringEvents()
    {
        using var world = Start();
        Tarv.Control.SetEventBlock(1);
        // An event block stops the control maps, as the obstacles above show, but the pause key
        // does not depend on them.
        Press(world, Pause);
        Assert.True(Tarv.Game.Paused);
        Press(world, Pause);
        Assert.False(Tarv.Game.Paused);
    }

    [Fact]
    public void AMemberKeySwitchesTheControlledMember()
    {
        using var world = Start();
        var old = Leader;
        // Changing the leader alone would not be enough: the controls must move to the new
        // leader's object too.
        Press(world, Plus);
        Assert.NotEqual(old, Leader);
        Assert.Equal(Leader.SpawnedObject, Tarv.Control.ControlledPlayer);
    }

    [Fact]
    public void AMemberTakenOverDuringAnActionIsBlockedUntilItsEnd()
    {
        using var world = Start();
        Tarv.BattleSystem.fieldMode.blockPlayerControl = true;
        var friend = Tarv.Game.ActiveGroup.MemberAt(1)!;
        (friend.Setting.animateDefend, friend.Setting.defendEvent) = (true, [new() { field = true, evt = Duel.Shown(0.5f) }]);
        new DefendAction(friend).PerformAction();
        // The friend is acting but is not the controlled member yet, so his action does not block
        // the player. It does so from the moment the player takes him over, and the end of the
        // half-second event must lift this block again.
        Assert.False(Tarv.Control.Blocked);
        Press(world, Plus);
        Assert.Equal((friend, true), (Leader, Tarv.Control.Blocked));
        world.Pass(1, frame: 0.1f);
        Assert.Equal((CombatantActionState.Available, false), (friend.Actions.ActionState, Tarv.Control.Blocked));
    }

    /// <summary>
    /// The nine steps last 0.9 seconds, so a timeout of 0.5 leaves room for two actions: one at
    /// once and one after the timeout. A negative trigger value is reached only by a negative axis,
    /// and a trigger value of 0 never acts.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 1f, 2)]
    [InlineData(-0.5f, 1f, 0)]
    [InlineData(-0.5f, -1f, 2)]
    [InlineData(0f, 1f, 0)]
    public void AnAxisBeyondItsTriggerValueActsOncePerTimeout(float triggerAt, float axis, int expected)
    {
        using var world = Start(map =>
            (map.controlKey[0].isAxis, map.controlKey[0].triggerAt, map.controlKey[0].axisTimeout) = (true, triggerAt, 0.5f));
        Tarv.InputKeys.Get(Act).SetAxis(axis);
        var count = 0;
        for (var i = 0; i < 9; i++)
        {
            world.Step(0.1f);
            count += HasActed ? 1 : 0;
            // The flag is set back after each step, so that the count shows actions and not how
            // long the flag stayed off.
            Leader.Battle.EnableAutoAttack = true;
        }
        Assert.Equal(expected, count);
    }

    [Fact]
    public void ASteadyFrameOfTheKeysAllocatesNothing()
    {
        using var world = Start();
        // The static lambda captures nothing, so the measured calls bring no allocation of their
        // own.
        Assert.Equal(0, Allocated.ByRepeating(static () =>
        {
            Tarv.Control.UpdateMousePosition();
            Tarv.Control.Tick();
        }));
    }

    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(1, 0, false)]
    [InlineData(0, 1, false)]
    public void AnAttackKeyCutsAndSoundsUnlessItIsBlocked(int eventBlock, int mapBlock, bool cuts)
    {
        using var fight = new ArenaFight(project => project
            .With<InputKeysSettings>(section => section.data = [new("None"), new("Pause"), new("Plus"), new("Act")])
            .With<ControlMapsSettings>(section => section.data =
            [
                new("Map") { successClip = new(new float[44100], 1, 44100), controlKey = [new() { key = Act, actionSettings = new(), useAutoTarget = true, noTargetSelection = true }] },
            ]), fighters: fighter => (fighter.controlMap, fighter.aiNearestTarget) = ([0], true));
        // The step after the beginning lets the fight get under way before the blocks are set.
        var enemy = fight.Begin()[0];
        fight.World.Step(0.02f);
        Tarv.Control.SetEventBlock(eventBlock);
        Tarv.Control.SetBlockControlMaps(mapBlock);
        Press(fight.World, Act);
        // A hit takes 10 of the enemy's 100 health. The clip lasts one second, so it is still
        // playing when the two frames of Press are over. A blocked key must neither hurt nor make
        // a sound.
        Assert.Equal((cuts ? 90 : 100, cuts), (ArenaFight.HealthOf(enemy), Tarv.Audio!.IsPlaying));
    }
}
