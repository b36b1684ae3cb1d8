/*
 * Checks when doors, chests and automatic events start, whom they accept and what interrupts them.
 * The constructor starts a project in a new world and makes a ball at (0, 0, 10) the controlled
 * player; this has to come first, because the tests reach blocks, variables and settings through
 * static members of Tarv. A test places interactions with Put, moves the player by setting its
 * position and lets time pass so that contacts, keys and timers take effect. Door counts its
 * starts in Opened, and tests without a door mostly count runs in a game variable instead.
 */
using System;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class InteractionTests : IDisposable
{
    private readonly World world = World.Create();
    private readonly WorldObject player;

    public InteractionTests()
    {
        new ProjectBuilder().Start(world);
        // Distances in the tests are measured from here: a door at z = 16 is 6 away.
        player = Ball("Player", new(0, 0, 10));
        Tarv.Control.ControlledPlayer = player;
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void WrongNumbersInASceneAreNamedInTheLog()
    {
        // The fight brings its own world, so this test adds objects and passes time there and not
        // in the world field.
        using var fight = new ArenaFight();
        fight.Arena.combatant = [new() { id = 5 }];
        fight.Arena.WorldObject.Active = true;
        fight.Arena.StartEvent((WorldObject?)null);
        Pass();
        var chest = fight.World.Add("Chest").Add<ItemCollector>();
        (chest.collectionType, chest.item) = (CollectionType.Box, [new() { id = 42 }]);
        Pass();
        var keeper = fight.World.Add("Keeper").Add<ShopInteraction>();
        keeper.shopID = 7;
        keeper.StartEvent((WorldObject?)null);
        // The whole log is compared, so a message that is repeated, out of order or additional
        // fails the test too.
        Assert.Equal(["A scene or an event asks for combatant group 5, which the project doesn't have.",
            "\"Chest\" asks for Item 42, which the project doesn't have.", "\"Keeper\" asks for Shop 7, which the project doesn't have."],
            EngineLog.Lines.Select(line => line.Text));

        // Half a second in frames of 0.1, so about five frames.
        void Pass() => fight.World.Pass(0.5f, frame: 0.1f);
    }

    /// <summary>
    /// A negative limit means no limit, and the distance must be smaller than the limit: at 3 of 3
    /// the door stays shut, at 2.99 it opens.
    /// </summary>
    [Theory]
    [InlineData(-1, 50, true)]
    [InlineData(0, 1, false)]
    [InlineData(3, 3, false)]
    [InlineData(3, 2.99f, true)]
    public void AClickOnlyWorksWithinItsDistance(float limit, float distance, bool starts)
    {
        var door = Put<Door>(new(0, 0, 10 + distance), EventStartType.Interact);
        (door.overrideClickDistance, door.maxClickDistance) = (true, limit);
        door.TouchInteract();
        Assert.Equal(starts ? 1 : 0, door.Opened);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void ADisabledDoorDoesNotReactToClicks(bool isForwarded)
    {
        var door = Put<Door>(new(0, 0, 11), EventStartType.Interact);
        var handle = Put<InteractionForwarder>(new(0, 0, 11), EventStartType.Interact);
        handle.baseInteraction = door;
        // What counts is the component that is clicked: in the forwarded case the door itself
        // stays enabled, and the disabled handle alone must stop the click.
        BaseInteraction clicked = isForwarded ? handle : door;
        clicked.Enabled = false;
        clicked.TouchInteract();
        Assert.Equal(0, door.Opened);
        clicked.Enabled = true;
        clicked.TouchInteract();
        Assert.Equal(1, door.Opened);
    }

    /// <summary>
    /// The sides meet at the diagonals, and a diagonal doesn't belong to the right: (1, 1) is
    /// refused, while (1.01, 1) is just far enough to the right.
    /// </summary>
    [Theory]
    [InlineData(0, 1, false)]
    [InlineData(1, 1, false)]
    [InlineData(1.01f, 1, true)]
    [InlineData(0, -1, false)]
    public void ADoorOpensOnlyFromItsRight(float x, float z, bool opens)
    {
        var door = Put<Door>(Vector3.Zero, EventStartType.Interact);
        door.useFront = door.useBack = door.useLeft = false;
        player.Transform.Position = new(x, 0, z);
        Assert.Equal(opens, door.Interact());
    }

    [Fact]
    public void OnlyThePlayerStartsATriggerAndOnlyOnce()
    {
        var door = Put<Door>(Vector3.Zero, EventStartType.TriggerEnter);
        door.WorldObject.Add<SphereCollider>().IsTrigger = true;
        // Has the same collider and body as the player, so only being the controlled player makes
        // the difference.
        var stranger = Ball("Stranger", Vector3.Zero);
        world.Pass(0.1f);
        Assert.Equal(0, door.Opened);

        player.Transform.Position = new(0.2f, 0, 0);
        // The player stays inside for several tenths of a second, but entering counts once.
        world.Pass(0.3f);
        Assert.Equal(1, door.Opened);
        Assert.True(stranger.IsAlive());
    }

    [Fact]
    public void AKeyInATriggerOnlyWorksForTheCurrentPlayer()
    {
        var door = Put<Door>(Vector3.Zero, EventStartType.KeyPress);
        (door.keyToPress, door.keyPressInTrigger) = (3, true);
        door.WorldObject.Add<SphereCollider>().IsTrigger = true;
        var friend = Ball("Friend", new(0, 0, 20));
        player.Transform.Position = new(0.2f, 0, 0);
        // The player stands in the trigger throughout, the friend is 20 away. The key must do
        // nothing for the friend, and must work again for the player without a new entry.
        foreach (var (who, opened) in new[] { (player, 1), (friend, 1), (player, 2) })
        {
            Tarv.Control.ControlledPlayer = who;
            world.Pass(0.1f);
            world.Tap(Key.Return, 0.1f);
            Assert.Equal(opened, door.Opened);
        }
    }

    [Fact]
    public void ADoorLeftWhileItWasDisabledCannotBeOpenedFromAfar()
    {
        var door = Put<Door>(Vector3.Zero, EventStartType.KeyPress);
        (door.keyToPress, door.keyPressInTrigger) = (3, true);
        door.WorldObject.Add<SphereCollider>().IsTrigger = true;
        player.Transform.Position = new(0.2f, 0, 0);
        world.Pass(0.1f);
        // The order matters: the player leaves while the door is off, so the door must not go on
        // believing that the player is there when it is enabled again.
        door.Enabled = false;
        player.Transform.Position = new(0, 0, 20);
        world.Pass(0.1f);
        door.Enabled = true;
        world.Press(Key.Return);
        world.Pass(0.1f);
        Assert.Equal(0, door.Opened);
    }

    [Fact]
    public void ADoorThatIsEnabledWhileThePlayerStandsBeforeItCanBeOpened()
    {
        // The door is off before it gets its collider, so the player's entry happens while it is
        // disabled. Enabling it must be enough, without stepping out and in.
        var door = Put<Door>(Vector3.Zero, EventStartType.KeyPress);
        (door.keyToPress, door.keyPressInTrigger, door.Enabled) = (3, true, false);
        door.WorldObject.Add<SphereCollider>().IsTrigger = true;
        player.Transform.Position = new(0.2f, 0, 0);
        world.Pass(0.1f);
        door.Enabled = true;
        world.Press(Key.Return);
        world.Pass(0.1f);
        Assert.Equal(1, door.Opened);
    }

    /// <summary>The player opens the door by stepping on a mat, or by pressing a key there.</summary>
    [Theory]
    [InlineData(EventStartType.TriggerEnter)]
    [InlineData(EventStartType.KeyPress)]
    public void ADisabledForwarderPassesOnNoContacts(EventStartType start)
    {
        // Far from the mat and from both places of the player, so only contacts passed on by the
        // mat can open it.
        var door = Put<Door>(new(0, 0, 30), start);
        (door.keyToPress, door.keyPressInTrigger) = (3, true);
        var mat = Put<InteractionForwarder>(Vector3.Zero, start);
        mat.baseInteraction = door;
        mat.WorldObject.Add<SphereCollider>().IsTrigger = true;
        // The disabled round comes first and uses the same door, so anything it left behind would
        // show as an extra opening in the second round.
        foreach (var on in new[] { false, true })
        {
            mat.Enabled = on;
            player.Transform.Position = new(0.2f, 0, 0);
            world.Pass(0.1f);
            world.Press(Key.Return);
            world.Pass(0.1f);
            // Releasing the key and leaving the mat make the next round start with a new press and
            // a new entry.
            world.Release(Key.Return);
            player.Transform.Position = new(0, 0, 20);
            world.Pass(0.1f);
            Assert.Equal(on ? 1 : 0, door.Opened);
        }
    }

    /// <summary>Two scripts pass on the contacts of a mat, each to its own door. The first one is disabled.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void ADisabledForwarderDoesNotDisableAnother(bool isOwnScript)
    {
        // Both doors are out of the player's reach. The count of shut shows whether the disabled
        // script passed on a contact, that of door whether the other script still did.
        var (shut, door) = (Put<Door>(new(0, 0, 30), EventStartType.TriggerEnter), Put<Door>(new(0, 0, 40), EventStartType.TriggerEnter));
        var mat = Put<InteractionForwarder>(Vector3.Zero, EventStartType.None);
        (mat.baseInteraction, mat.Enabled) = (shut, false);
        mat.WorldObject.Add<SphereCollider>().IsTrigger = true;
        // The second receiver is once a script of the game and once another forwarder, since both
        // get the contacts of the same object.
        if (isOwnScript)
            mat.WorldObject.Add<Plate>().door = door;
        else
            mat.WorldObject.Add<InteractionForwarder>().baseInteraction = door;
        player.Transform.Position = new(0.2f, 0, 0);
        world.Pass(0.1f);
        Assert.Equal((0, 1), (shut.Opened, door.Opened));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AFormerPlayerLosesTheInteractionAreaButIsNotDestroyed(bool onHimself)
    {
        // The controller sits either on the player or on a child object. The child has to be
        // destroyed, but if the controller is on the player, that same removal would destroy the
        // player, so the object must survive.
        var reach = onHimself ? player : world.Add("Reach");
        if (!onHimself)
            reach.Transform.SetParent(player.Transform);
        reach.Add<InteractionController>();
        new InteractionSettings { addIC = true, icPrefab = world.Add("Template") }.RemoveInteractionController(player);
        world.Pass(0.1f);
        Assert.Equal((true, onHimself), (player.IsAlive(), reach.IsAlive()));
    }

    [Fact]
    public void ControlBlockedByAnEventKeepsDoorsShut()
    {
        var door = Put<Door>(Vector3.Zero, EventStartType.Interact);
        // The argument is a change and not a state: 1 adds a block and -1 takes it back, as other
        // tests do.
        Tarv.Control.SetEventBlock(1);
        Assert.False(door.Interact());
        door.inBlockedControl = true;
        Assert.True(door.Interact());
    }

    [Fact]
    public void AnAutomaticEventWaitsForItsConditionsAndRepeats()
    {
        // Without autoDestroy = false, the event would be destroyed at its first failed condition,
        // as AnInteractionWhoseConditionsFailIsDestroyedBeforeItStarts shows, and could not wait
        // for the variable.
        var counter = Put<VariableEvent>(Vector3.Zero, EventStartType.Autostart);
        (counter.autoDestroy, counter.repeatExecution, counter.timeAfter) = (false, true, 0.1f);
        counter.variableCondition.gameVariable = [new() { key = new("open"), type = GameVariableType.Bool }];
        counter.variableSetter.gameVariable =
            [new() { key = new("runs"), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) }];
        world.Pass(0.3f);
        Assert.Equal(0, Tarv.Game.Variables.GetFloat("runs"));

        Tarv.Game.Variables.Set("open", true);
        world.Pass(0.5f);
        // With 0.1 seconds after each run, half a second has room for about five runs; the range
        // leaves space for whole frames.
        Assert.InRange(Tarv.Game.Variables.GetFloat("runs"), 3, 5);
    }

    [Fact]
    public void AutomaticEventsWaitUntilTheyAreAllowedToBegin()
    {
        Tarv.Control.SetEventBlock(1);
        var counter = world.Add("Counter").AddEvent(new GameEvent { blockingEvent = true }.With(Count("runs")), EventStartType.Autostart);
        // Depends on runs, which the counter raises as soon as the block ends. Although both
        // events wait for the same block, wrong must still be 0 afterwards.
        var settled = world.Add("Settled").AddEvent(new GameEvent { blockingEvent = true }.With(Count("wrong")), EventStartType.Autostart);
        (settled.autoDestroy, settled.variableCondition.gameVariable) = (false, [new() { key = new("runs"), type = GameVariableType.Float }]);
        (counter.repeatExecution, counter.timeAfter) = (true, 0.1f);
        world.Pass(0.5f);
        Assert.Equal(0, Tarv.Game.Variables.GetFloat("runs"));
        Tarv.Control.SetEventBlock(-1);
        world.Pass(0.5f);
        Assert.Equal(0, Tarv.Game.Variables.GetFloat("wrong"));
        var before = Tarv.Game.Variables.GetFloat("runs");
        Assert.InRange(before, 3, 6);

        Tarv.Control.SetEventBlock(1);
        // Switched off while it waits for the block to end, the counter must not run on. The
        // tolerance of 1 below allows for a run that was already under way.
        counter.WorldObject.Active = false;
        world.Pass(0.5f);
        Tarv.Control.SetEventBlock(-1);
        world.Pass(0.3f);
        Assert.Equal(before, Tarv.Game.Variables.GetFloat("runs"), 1f);
        // Repeating has to resume by itself once the object is active again, at the same pace as
        // before.
        counter.WorldObject.Active = true;
        world.Pass(0.5f);
        Assert.InRange(Tarv.Game.Variables.GetFloat("runs"), before + 3, before + 7);
    }

    /// <summary>
    /// Adds 1 to the named variable, so the variable's value is the number of runs. A new step is
    /// made on each call, so events don't share one.
    /// </summary>
    private static ChangeGameVariableStep Count(string name) => new()
    {
        change = new() { gameVariable = [new() { key = new(name), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) }] },
    };

    [Theory]
    [InlineData("goes with its scene", false)]
    [InlineData("is switched off and on", false)]
    [InlineData("is saved", false)]
    [InlineData("goes with its scene", true)]
    [InlineData("is switched off and on", true)]
    [InlineData("is saved", true)]
    public void AChestRemembersThatItWasEmptiedWhateverHappensMeanwhile(string what, bool onlyVariables)
    {
        var thing = world.Add("Chest");
        var chest = onlyVariables ? thing.Add<VariableEvent>() : (BaseInteraction)thing.AddEvent(new GameEvent().With(new WaitStep { time = new(0.1f) }));
        // Both kinds get a pause of one second, the event after its steps and the variable event
        // before its change. Half a second after the start, either one is therefore still running
        // when it is interrupted.
        if (chest is EventInteraction filled)
            filled.timeAfter = 1;
        else
            ((VariableEvent)chest).timeBefore = 1;
        (chest.startType, chest.useMoveToInteraction) = (EventStartType.Interact, false);
        // Adds instead of setting a value, so that a chest emptied twice shows as 2.
        chest.variableSetter.gameVariable =
            [new() { key = new("emptied"), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) }];
        world.Pass(0.1f);
        Assert.True(chest.Interact());
        world.Pass(0.5f);
        // A running interaction can't be started again. If it were still offered, it could hide other interactions.
        Assert.False(chest.CanInteract(EventStartType.Interact, player));
        if (what == "goes with its scene")
            EngineObject.Destroy(thing);
        else if (what == "is saved")
        {
            // Saving can't wait for the pause to end: the variable must be there at once, and must
            // not be raised again when the pause is over.
            Tarv.Game.SaveGame();
            Assert.Equal(1, Tarv.Game.Variables.GetFloat("emptied"));
        }
        thing.Active = what != "is switched off and on";
        world.Pass(0.2f);
        // A destroyed chest stays gone; only one that still exists is switched on again.
        if (thing.IsAlive())
            thing.Active = true;
        // With the 0.7 seconds before, this outlasts the pause, so a second change would have
        // happened by now.
        world.Pass(1);
        Assert.Equal(1, Tarv.Game.Variables.GetFloat("emptied"));
        // A chest that still exists must accept a new start, so the interruption may not leave it
        // marked as running.
        Assert.Equal(thing.IsAlive(), chest.IsAlive() && chest.Interact());
    }

    [Fact]
    public void AnEventThatIsDestroyedHalfwayDoesNotCountAsDone()
    {
        // The wait must still be running after 0.5 seconds for this to be halfway. The event of
        // the chest above is past its 0.1-second wait when it is destroyed, and so it counts.
        var talk = world.Add("Speaker").AddEvent(new GameEvent().With(new WaitStep()), EventStartType.Autostart);
        talk.variableSetter.gameVariable = [new() { key = new("told"), type = GameVariableType.Bool, boolValue = true }];
        world.Pass(0.5f);
        EngineObject.Destroy(talk.WorldObject);
        world.Pass(1);
        Assert.False(Tarv.Game.Variables.GetBool("told"));
    }

    [Fact]
    public void AnInteractionWhoseConditionsFailIsDestroyedBeforeItStarts()
    {
        // Keeps the default of autoDestroy, which removes the door when its condition fails.
        // Opened is an ordinary property and can be read after that.
        var door = Put<Door>(Vector3.Zero, EventStartType.Autostart);
        door.variableCondition.gameVariable = [new() { key = new("open"), type = GameVariableType.Bool }];
        world.Pass(0.1f);
        Assert.False(door.IsAlive());
        Assert.Equal(0, door.Opened);
    }

    [Fact]
    public void TheKeyOpensTheNearestDoorThatAcceptsAndOnlyOne()
    {
        // The doors are 2, 1 and 0.5 away from the player. The nearest one is refused by its
        // condition, so near is the right choice.
        var (far, near, shut) = (Put<Door>(new(0, 0, 12), EventStartType.Interact), Put<Door>(new(0, 0, 11), EventStartType.Interact), Put<Door>(new(0, 0, 10.5f), EventStartType.Interact));
        foreach (var door in new[] { far, near, shut })
            door.WorldObject.Add<SphereCollider>();
        // Keeps the door in place although its condition fails; otherwise it would be gone and
        // couldn't get in the way of the others.
        shut.autoDestroy = false;
        shut.variableCondition.gameVariable = [new() { key = new("key"), type = GameVariableType.Bool }];
        var reach = world.Add("Reach", player);
        var trigger = reach.Add<SphereCollider>();
        (trigger.IsTrigger, trigger.Radius) = (true, 3);
        reach.Transform.LocalPosition = Vector3.Zero;
        var controller = reach.Add<InteractionController>();
        controller.interactWithNearest = true;
        world.Pass(0.1f);

        Assert.Equal(2, controller.AvailableCount);
        Assert.True(controller.Interact());
        // No time passes between the two calls, so the second one must not go on to the far door.
        Assert.False(controller.Interact());
        Assert.Equal((0, 1, 0), (far.Opened, near.Opened, shut.Opened));

        EngineObject.Destroy(near.WorldObject);
        world.Pass(0.1f);
        Assert.Equal(far, controller.GetFirstAvailable(InteractionType.Custom, ""));
    }

    [Fact]
    public void ADoorThatGetsASecondColliderKeepsItsPlaceInTheOrder()
    {
        var reach = world.Add("Reach", player);
        var trigger = reach.Add<SphereCollider>();
        (trigger.IsTrigger, trigger.Radius) = (true, 3);
        reach.Transform.LocalPosition = Vector3.Zero;
        var controller = reach.Add<InteractionController>();
        var (first, second) = (Put<Door>(new(0, 0, 12), EventStartType.Interact), Put<Door>(new(0, 0, 11), EventStartType.Interact));
        // The first door gets another collider after the second door has come into reach. This
        // must not move it behind the second, which is nearer (1 instead of 2) but came later.
        foreach (var door in new[] { first, second, first })
        {
            door.WorldObject.Add<SphereCollider>();
            world.Pass(0.1f);
        }
        Assert.Equal(first, controller.GetFirstAvailable(InteractionType.Any, ""));
    }

    [Fact]
    public void BeingInOneOfTwoCollidersIsCloseEnough()
    {
        var controller = player.Add<InteractionController>();
        var door = Put<Door>(new(0, 0, 12), EventStartType.Interact);
        foreach (var radius in new[] { 0.5f, 4 })
        {
            var zone = door.WorldObject.Add<SphereCollider>();
            (zone.IsTrigger, zone.Radius) = (true, radius);
        }
        // At z = 12 the player is in both zones, but the door counts once. At 10 only the zone of
        // radius 4 is left, which is enough, and at 0 neither is.
        foreach (var (place, near) in new[] { (12, 1), (10, 1), (0, 0) })
        {
            player.Transform.Position = new(0, 0, place);
            world.Pass(0.1f);
            Assert.Equal(near, controller.AvailableCount);
        }
    }

    /// <summary>
    /// The stack must hold at least what the door asks for, and one drop opens once however much is
    /// left: 3 for 1 opens it a single time, 1 for 2 not at all.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 1)]
    [InlineData(3, 1, 1)]
    [InlineData(3, 2, 1)]
    [InlineData(1, 2, 0)]
    public void AKeyDraggedOntoADoorOpensItEvenFromAStack(int has, int asked, int opened)
    {
        var door = Put<Door>(Vector3.Zero, EventStartType.Drop);
        door.dropItem.quantity = asked;
        Assert.Equal(opened > 0, door.DropInteract(new(null, new ItemShortcut(0, has), null)));
        Assert.Equal(opened, door.Opened);
    }

    [Theory]
    [InlineData(5, false, 0, 1)]
    [InlineData(35, false, 0, 1)]
    [InlineData(0.9f, false, 0, 1)]
    [InlineData(5, true, 0, 0)]
    [InlineData(5, true, 7, 1)]
    public void ThePlayerWalksToADoorAndRegainsControlEvenWithoutArriving(float speed, bool isBarred, float reaches, int opened)
    {
        var walk = Tarv.GameControls.interaction.moveToInteraction;
        walk.useMoveToInteraction = true;
        walk.compAdd = true;
        walk.blockPlayer = true;
        walk.speed = new(MoveSpeedType.Value, speed);
        Tarv.Game.ActiveGroup.Join(Tarv.Combatants.Create(0, null));
        player.Get<Collider>()!.Enabled = false;
        if (isBarred)
            player.Add<Chained>();
        // The walk is 6 long. A barred player never gets closer, so the door opens only if
        // LetReach gives a radius of 7, which covers it.
        var door = Put<Door>(new(0, 0, 16), EventStartType.Interact);
        if (reaches > 0)
            LetReach(reaches, door);
        // True means that the interaction was accepted. The door opens later, at the end of the
        // walk.
        Assert.True(door.Interact());
        // Even at speed 35 the player covers only 1.4 of the 6 in this time, so the walk must
        // still be going on and the controls blocked.
        world.Pass(0.04f);
        Assert.Equal((0, true), (door.Opened, Tarv.Control.Blocked));

        // At speed 0.9 this is enough for about 4.5 of the 6, so the door has to open before the
        // player stands on it. The block must end in all cases, also when the walk fails.
        world.Pass(5);
        Assert.Equal((opened, false), (door.Opened, Tarv.Control.Blocked));
    }

    /// <summary>The player has to stand beside the door, for example where its handle is.</summary>
    [Theory]
    [InlineData(20, 1), InlineData(60, 1), InlineData(144, 1), InlineData(240, 1)]
    [InlineData(144, 0.3f), InlineData(144, 5)]
    public void APlayerReachesTheSpotForADoorAtAnyFrameRate(int rate, float speed)
    {
        var walk = Tarv.GameControls.interaction.moveToInteraction;
        (walk.useMoveToInteraction, walk.compAdd) = (true, true);
        walk.speed = new(MoveSpeedType.Value, speed);
        Tarv.Game.ActiveGroup.Join(Tarv.Combatants.Create(0, null));
        player.Get<Collider>()!.Enabled = false;
        var door = Put<Door>(new(0, 0, 12), EventStartType.Interact);
        door.destinationObject = world.Add("Spot");
        // Beside the player and 2 from the door's line. For slow players the way is shortened: at
        // speed 0.3 it is 0.6 and takes two seconds, just as 2 does at speed 1.
        door.destinationObject.Transform.Position = new(2 * MathF.Min(1, speed), 0, 10);
        Assert.True(door.Interact());
        // Six seconds, three times what the slowest walk needs. At 144 frames and speed 0.3 a step
        // is only about 0.002, which must still count as progress.
        for (var i = 0; i < 6 * rate; i++)
            world.Step(1f / rate);
        Assert.Equal(1, door.Opened);
    }

    /// <summary>Otherwise, a shop could open in the middle of a fight.</summary>
    [Theory]
    [InlineData("fight"), InlineData("cut scene"), InlineData("disabled door")]
    public void TheWalkToADoorEndsIfTheDoorCanNoLongerBeUsed(string reason)
    {
        var walk = Tarv.GameControls.interaction.moveToInteraction;
        (walk.useMoveToInteraction, walk.compAdd, walk.blockPlayer) = (true, true, true);
        walk.speed = new(MoveSpeedType.Value, 5);
        Tarv.Game.ActiveGroup.Join(Tarv.Combatants.Create(0, null));
        var door = Put<Door>(new(0, 0, 30), EventStartType.Interact);
        Assert.True(door.Interact());
        world.Pass(0.1f);
        // All three take 1 to begin and -1 to end. For the door this is turned round: 1 disables
        // it, -1 enables it.
        Action<int> take = reason switch
        {
            "fight" => Tarv.Control.SetInBattle,
            "cut scene" => Tarv.Control.SetEventBlock,
            _ => change => door.Enabled = change < 0,
        };
        take(1);
        // Without the interruption the walk of 20 at speed 5 would take four seconds, so the door
        // would have opened by now.
        world.Pass(6);
        take(-1);
        Assert.Equal((0, false), (door.Opened, Tarv.Control.Blocked));
        // The player has walked about 0.5 when the interruption comes and must stop soon after,
        // not go on to the door.
        Assert.InRange(player.Transform.Position.Z, 10, 12);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void ADoorOpensAtOnceIfNobodyHasToWalkThere(bool asTheGameSays, bool asTheDoorSays)
    {
        var walk = Tarv.GameControls.interaction.moveToInteraction;
        (walk.useMoveToInteraction, walk.compAdd) = (asTheGameSays, true);
        Tarv.Game.ActiveGroup.Join(Tarv.Combatants.Create(0, null));
        var door = Put<Door>(new(0, 0, 16), EventStartType.Interact);
        door.useMoveToInteraction = asTheDoorSays;
        // No time passes before the count is read, so the door must open within this call. Either
        // setting alone is enough to leave out the walk.
        Assert.True(door.Interact());
        Assert.Equal(1, door.Opened);
    }

    /// <summary>
    /// Gives the player an interaction area of the given radius and the door a collider for it to
    /// touch. The contact must be noticed before the test goes on, hence the short pass at the end.
    /// </summary>
    private void LetReach(float far, Door door)
    {
        var reach = world.Add("Reach", player);
        var trigger = reach.Add<SphereCollider>();
        (trigger.IsTrigger, trigger.Radius) = (true, far);
        reach.Transform.LocalPosition = Vector3.Zero;
        reach.Add<InteractionController>();
        door.WorldObject.Add<SphereCollider>();
        world.Pass(0.1f);
    }

    /// <summary>
    /// Lets no time pass, so a test can still set conditions or switch the interaction off before
    /// an automatic start looks at them.
    /// </summary>
    private T Put<T>(Vector3 place, EventStartType startType) where T : BaseInteraction, new()
    {
        var made = world.Add(typeof(T).Name).Add<T>();
        made.Transform.Position = place;
        made.startType = startType;
        return made;
    }

    private WorldObject Ball(string name, Vector3 place)
    {
        var ball = world.Add(name);
        ball.Transform.Position = place;
        ball.Add<SphereCollider>();
        // Kinematic, so the ball stays where a test puts it instead of falling or being pushed.
        ball.Add<Body>().IsKinematic = true;
        return ball;
    }

    private sealed class Door : BaseInteraction
    {
        public int Opened { get; private set; }

        /// <summary>
        /// GetFirstAvailable finds the door by this type, or by Any.
        /// </summary>
        public override InteractionType Type => InteractionType.Custom;

        /// <summary>
        /// Reached only when an interaction really starts, so clicks, keys and contacts that are
        /// refused leave the count alone.
        /// </summary>
        public override void StartEvent(WorldObject? startingObject) => Opened++;
    }

    /// <summary>A game's own script that passes on contacts to a door.</summary>
    private sealed class Plate : Script
    {
        public Door? door;

        /// <summary>
        /// Passes nothing on if Alive gives no door.
        /// </summary>
        protected override void WhenInContact(Contact contact) => door.Alive()?.ForwardContact(contact);
    }

    /// <summary>Attached to the player: keeps the player in place.</summary>
    private sealed class Chained : Script
    {
        /// <summary>
        /// Runs late in the frame and so undoes the walking done before it. The place is the one
        /// where the constructor puts the player.
        /// </summary>
        protected override void LateInFrame() => Transform.Position = new(0, 0, 10);
    }
}
