/*
 * Lets a hero walk over a real piece of ground and checks where he ends up. Start builds the
 * project, the ground, a fixed camera and the hero, who follows mouse clicks unless a test changes
 * the control settings first. Click turns a place on the ground into a screen position, Step lets
 * time pass, and AssertAt compares the hero's place. Many tests interrupt a walk by events,
 * blocks, menus or pauses, and check whether he walks on. The others cover obstacles, falling,
 * jumping, sprinting and allocations.
 */
using System;
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Controls;

public class WalkingTests : IDisposable
{
    /// <summary>
    /// These are indices into the list of input keys in Start, where index 0 is "None". Both must
    /// keep the same order.
    /// </summary>
    private const int Horizontal = 1, Vertical = 2, Jump = 3;

    /// <summary>
    /// The screen is square and 1000 pixels wide. The camera shows 20 units to each side of its
    /// centre, so 40 units share 1000 pixels. Click depends on these numbers.
    /// </summary>
    private readonly World world = World.Create(new WorldSettings { Width = 1000, Height = 1000 });
    private WorldObject hero = null!;

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Starts a game with a hero on a square of ground, 20 units wide, seen from straight above. One unit is 25 pixels on the screen.
    /// </summary>
    private void Start(Action<PlayerControlSettings>? fill = null)
    {
        new ProjectBuilder()
            .With<InputKeysSettings>(section => section.data = [new("None"), new("Horizontal"), new("Vertical"), new("Jump")])
            .With<GameControlsSettings>(section =>
            {
                (section.playerControl.useSpeed, section.playerControl.type) = (false, PlayerControlType.Mouse);
                // No camera control may move the camera, or the conversion from places to pixels
                // in Click would no longer hold.
                section.cameraControl.type = CameraControlType.None;
                // The test's own changes come last, so they win over the defaults set above.
                fill?.Invoke(section.playerControl);
            })
            .With<CombatantsSettings>(section => section.data = [new("Hero") { noStatusDevelopment = true }])
            .Start(world);
        // The centre lies half a unit below zero, so the surface is at height 0. The ground
        // reaches from -10 to 10 in both directions.
        Put("Ground", new(20, 1, 20), new(0, -0.5f, 0));
        var camera = world.Add("Camera");
        camera.Tag = "MainCamera";
        var lens = camera.Add<Camera>();
        (lens.Orthographic, lens.OrthographicSize) = (true, 20);
        camera.Transform.SetPlace(new(0, 50, 0), Maths.FromEuler(new(90, 0, 0)));
        hero = world.Add("Hero");
        hero.Add<CharacterMover>().Center = new(0, 1, 0);
        Tarv.Game.Running = true;
        var combatant = Tarv.Combatants.Create(0, Tarv.Game.ActiveGroup)!;
        combatant.Init();
        // The combatant gets the hand-made object instead of a spawned prefab, so the tests know
        // its exact body and place. The step that follows gives the game time to set up the
        // controls on it.
        combatant.SpawnedObject = hero;
        Step(0.1f);
    }

    private WorldObject Put(string name, Vector3 size, Vector3 at)
    {
        var box = world.Add(name);
        box.Add<BoxCollider>().Size = size;
        box.Transform.Position = at;
        return box;
    }

    private void Step(float seconds) => world.Pass(seconds);

    private void Click(float x, float z)
    {
        // The world's origin is in the middle of the screen, at pixel 500. A click on (5, 5), for
        // example, goes to pixel (625, 625).
        world.Move(new(500 + x * 25, 500 + z * 25));
        world.PressMouse(0);
        // Press and release need a frame each, or the game would not see the button go down.
        world.Step(0.02f);
        world.ReleaseMouse(0);
        world.Step(0.02f);
    }

    /// <summary>
    /// The height is left out, and half a unit of tolerance covers the distance at which a walk
    /// counts as finished.
    /// </summary>
    private void AssertAt(float x, float z) =>
        Assert.True(Vector2.Distance(new(x, z), new(hero.Transform.Position.X, hero.Transform.Position.Z)) < 0.5f, $"The hero stands at {hero.Transform.Position}.");

    [Theory]
    [InlineData(MouseControlMoveType.CharacterBody)]
    [InlineData(MouseControlMoveType.EventMover)]
    [InlineData(MouseControlMoveType.NavigationAgent)]
    public void AClickMovesThePlayerAndItsMarkerVanishesOnArrival(MouseControlMoveType type)
    {
        var marker = world.Add("Marker");
        // The marker is a template. It stays inactive and out of sight, and the checks below look
        // for a copy whose name begins in the same way.
        marker.Active = false;
        Start(control => (control.mouseMoveType, control.cursorObject, control.cursorOffset) = (type, marker, Vector3.UnitY));
        // Start has already put a controller on the hero, at a time when he had no agent. It is
        // destroyed and added anew, so that the new one finds the agent. The hero is inactive in
        // between.
        if (type == MouseControlMoveType.NavigationAgent)
        {
            hero.Add<NavigationAgent>();
            hero.Get<MousePlayerController>()!.WorldObject.Active = false;
            EngineObject.DestroyNow(hero.Get<MousePlayerController>()!);
            hero.Active = true;
            Tarv.GameControls.playerControl.AddPlayerControl(hero);
            world.Step(0.02f);
        }
        Click(5, 5);
        // The offset lifts the copy one unit above the clicked ground, hence the height of 1.
        Assert.Contains(world.Objects, thing => thing != marker && thing.Name.StartsWith("Marker") && Vector3.Distance(thing.Transform.Position, new(5, 1, 5)) < 0.3f);
        Step(2.5f);
        AssertAt(5, 5);
        if (type != MouseControlMoveType.EventMover)
            Assert.DoesNotContain(world.Objects, thing => thing != marker && thing.Name.StartsWith("Marker"));
    }

    /// <summary>
    /// On a slow machine, the player could walk past the goal within a single frame. He would then turn round to go back.
    /// </summary>
    [Fact]
    public void ThePlayerArrivesLookingAheadEvenInLongFrames()
    {
        Start();
        Click(4, 0);
        for (var i = 0; i < 15; i++)
        {
            world.Step(0.15f);
            // An angle of 90 degrees looks along the x axis, towards the goal. It is checked in
            // every frame, since a turn that lasts a single frame would not show at the end.
            Assert.Equal(90, hero.Transform.EulerAngles.Y, 1f);
        }
        AssertAt(4, 0);
    }

    private class Talk : BaseInteraction
    {
        public override InteractionType Type => InteractionType.Custom;
    }

    /// <summary>
    /// With Interact, the hero stays where he is. With Autostart, the click does lead him towards
    /// the interaction, and its box stops him: the near face is at 4, so his middle stays at about
    /// 3.5.
    /// </summary>
    [Theory]
    [InlineData(EventStartType.Interact, 0)]
    [InlineData(EventStartType.Autostart, 3.5f)]
    public void AClickOnAnInteractionDoesNotMoveThePlayer(EventStartType start, float x)
    {
        Start();
        Put("Talker", new(2, 1, 2), new(5, 0, 0)).Add<Talk>().startType = start;
        Click(5, 0);
        Step(2);
        AssertAt(x, 0);
    }

    [Fact]
    public void AFlatZoneCanForbidClicks()
    {
        Start();
        // The zone is flat, so the click hits the ground below it. The player must ignore this click all the same.
        Put("Zone", new(4, 0, 4), new(5, 0.1f, 0)).Add<NoClickMove>();
        Step(0.1f);
        Click(5, 0);
        Step(1);
        AssertAt(0, 0);
        // The zone covers x from 3 to 7, so this click is outside it. The way there leads through
        // the zone, which shows that it forbids clicks but not walking.
        Click(8, 0);
        Step(2);
        AssertAt(8, 0);
    }

    [Fact]
    public void APlayerWhoWalksOffALedgeFalls()
    {
        Start();
        // The ground ends at 10 and the cliff begins at 12. It offers the click a surface beyond
        // the gap.
        Put("Cliff", new(4, 1, 4), new(14, -0.5f, 0));
        Click(13, 0);
        Step(0.8f);
        // The ground vanishes while he is still on his way. The goal is cleared too, so what
        // follows is a fall without any walk to a clicked place.
        EngineObject.Destroy(world.Objects.First(thing => thing.Name == "Ground"));
        hero.Get<MousePlayerController>()!.ClearCursor();
        Step(1);
        Assert.True(hero.Transform.Position.Y < -5);
    }

    /// <summary>The event may block the player's controls while it moves the player.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void APlayerDoesNotReturnToTheClickedPlaceWhenAnEventMovesHim(bool isBlocked)
    {
        Start();
        Click(2, 0);
        Step(1);
        // A change of 0 leaves the number of blocks as it is, so both cases can share the same
        // lines.
        Tarv.Control.SetBlockPlayer(isBlocked ? 1 : 0);
        hero.Add<ActorEventMover>().SpeedToPosition(hero.Transform, useController: true, applyGravity: true, faceDirection: true, ignoreHeightDistance: true,
            4, 0, new(0, 0, 6), null, -1, secureTime: -1, stopAtTarget: true);
        Step(2);
        Tarv.Control.SetBlockPlayer(isBlocked ? -1 : 0);
        // The hero has control again. If he still remembered the clicked place at (2, 0), he would
        // use this second to go back there.
        Step(1);
        AssertAt(0, 6);
    }

    /// <summary>
    /// A guard stops the player halfway to the clicked place, and may send him back. The player gets control after a while, perhaps even
    /// before he has arrived there.
    /// </summary>
    [Theory]
    [InlineData(false, 1f), InlineData(true, 2f), InlineData(true, 0.1f)]
    public void APlayerWhomAnEventStopsDoesNotWalkOn(bool isSentBack, float blockedTime)
    {
        Start();
        Click(8, 0);
        Step(0.5f);
        Tarv.Control.SetBlockPlayer(1);
        // A hero who is merely stopped has to stay where the block caught him, so his place is
        // read before any more time passes.
        var x = isSentBack ? 0 : hero.Transform.Position.X;
        if (isSentBack)
            hero.Add<ActorEventMover>().SpeedToPosition(hero.Transform, useController: true, applyGravity: true, faceDirection: true,
                ignoreHeightDistance: true, 4, 0, new(0, 0, 0), null, -1, secureTime: -1, stopAtTarget: true);
        // A tenth of a second is too short for the way back. The event's move must then go on to
        // its end although the player has control again.
        Step(blockedTime);
        Tarv.Control.SetBlockPlayer(-1);
        // Three seconds would be enough to reach the clicked place, had he kept it as his goal.
        Step(3);
        AssertAt(x, 0);
    }

    [Fact]
    public void AnEventsWalkGoesOnWhenTheClickedGoalIsForgotten()
    {
        Start(control => control.mouseMoveType = MouseControlMoveType.EventMover);
        Click(8, 0);
        // The click is carried out by the same mover that the event now uses, and the event's move
        // replaces the click's. Forgetting the click must therefore not stop the mover, as it no
        // longer works for the click.
        hero.Get<ActorEventMover>()!.MoveToPosition(hero.Transform, useController: true, applyGravity: true,
            faceDirection: true, ignoreHeightDistance: true, new(0, 0, 4), EaseType.Linear, time: 1);
        hero.Get<MousePlayerController>()!.ClearCursor();
        Step(1.2f);
        AssertAt(0, 4);
    }

    [Fact]
    public void APlayerStoppedByAWallGivesUpAfterAWhile()
    {
        Start(control => (control.secureMove, control.secureTime) = (true, 0.3f));
        // The near face of the wall is at 3.5, and the hero's own width holds his middle at about
        // 3.
        var wall = Put("Wall", new(1, 4, 20), new(4, 2, 0));
        Click(8, 0);
        Step(2);
        AssertAt(3, 0);
        // The way is free now. He must still stay, because giving up after 0.3 seconds has also
        // deleted his goal.
        EngineObject.Destroy(wall);
        Step(1);
        AssertAt(3, 0);
    }

    /// <summary>The pause is longer than the player would try to pass an obstacle.</summary>
    [Theory]
    [InlineData(MouseControlMoveType.CharacterBody, false), InlineData(MouseControlMoveType.CharacterBody, true)]
    [InlineData(MouseControlMoveType.EventMover, false), InlineData(MouseControlMoveType.EventMover, true)]
    public void ThePlayerWalksOnToTheClickedPlaceAfterAPause(MouseControlMoveType type, bool inMenu)
    {
        // With secureMove, a hero who makes no progress gives up. Time spent in a pause must not
        // count as being stuck.
        Start(control => (control.secureMove, control.mouseMoveType) = (true, type));
        Click(8, 0);
        Step(0.3f);
        var menu = new MenuScreen("Menu") { pauseGame = true };
        // The menu pauses the game by itself, so both ways of pausing must keep the goal. In
        // particular, the menu must not end the walk as a mere menu block would.
        if (inMenu)
            menu.Show();
        else
            Tarv.Game.PauseGame(pause: true);
        var x = hero.Transform.Position.X;
        Step(1);
        AssertAt(x, 0);
        if (inMenu)
            menu.CloseImmediate();
        else
            Tarv.Game.PauseGame(pause: false);
        Step(2);
        AssertAt(8, 0);
    }

    /// <summary>The player talks to somebody while running, and releases the key during the talk.</summary>
    [Fact]
    public void ARunningPlayerDoesNotGlideOnAfterATalk()
    {
        Start(control => control.type = PlayerControlType.Button);
        Tarv.InputKeys.Get(Horizontal).SetAxis(1);
        Step(1);
        Tarv.Control.SetBlockPlayer(1);
        // The key is released during the block, so the controller has to learn of it although it
        // is switched off.
        Tarv.InputKeys.Get(Horizontal).SetAxis(0);
        Step(1);
        // The place is taken before control returns. Any speed left over from the run would then
        // show as a glide in the next second.
        var place = hero.Transform.Position;
        Tarv.Control.SetBlockPlayer(-1);
        Step(1);
        Assert.Equal(0, Vector3.Distance(place, hero.Transform.Position), 0.02f);
    }

    [Fact]
    public void AnOpenMenuStopsTheWalkAndEachBlockNeedsItsRelease()
    {
        Start(control => control.type = PlayerControlType.Button);
        Tarv.InputKeys.Get(Horizontal).SetAxis(1);
        Assert.True(Walks());
        Tarv.Control.SetMenuBlock(1);
        Assert.False(Walks());
        // Standing still is not enough. The body must have no speed left, or it could slide on
        // when the menu closes.
        Assert.Equal(Vector3.Zero, hero.Get<CharacterMover>()!.Velocity);
        Tarv.Control.SetMenuBlock(-1);
        Assert.True(Walks());
        Tarv.Control.SetBlockPlayer(1);
        Tarv.Control.SetBlockPlayer(1);
        Tarv.Control.SetBlockPlayer(-1);
        // Two blocks were set and one was released, so the hero must still stand.
        Assert.False(Walks());
        Tarv.Control.SetBlockPlayer(-1);
        Assert.True(Walks());

        // Each call lets a tenth of a second pass, so it also moves the hero on when he is free to
        // walk. The small limit ignores the settling of the body.
        bool Walks()
        {
            var start = hero.Transform.Position;
            Step(0.1f);
            return Vector3.Distance(start, hero.Transform.Position) > 0.05f;
        }
    }

    /// <summary>An open menu ends the player's walk to a clicked place, but not a move that an event has begun since the click.</summary>
    [Theory]
    [InlineData(MouseControlMoveType.CharacterBody, false, false)]
    [InlineData(MouseControlMoveType.EventMover, false, false)]
    [InlineData(MouseControlMoveType.EventMover, true, true)]
    public void AnOpenMenuStopsOnlyAWalkThatAClickBegan(MouseControlMoveType type, bool isLedByEvent, bool walksOn)
    {
        Start(control => control.mouseMoveType = type);
        Click(8, 0);
        Step(0.2f);
        // The event takes over the mover that the click has started. From here on the move belongs
        // to the event, and the menu must leave it alone.
        if (isLedByEvent)
            hero.Get<ActorEventMover>()!.MoveToPosition(hero.Transform, true, true, true, true, new(0, 0, 8), EaseType.Linear, 1);
        Tarv.Control.SetMenuBlock(1);
        var start = hero.Transform.Position;
        Step(0.5f);
        // The event's move covers about 8 units in one second, so half a second is far more than
        // the limit of 1. A walk that was stopped stays below it.
        Assert.Equal(walksOn, Vector3.Distance(start, hero.Transform.Position) > 1);
    }

    /// <summary>The two combatants have no solid bodies that would keep them apart. This is usual in 2D games.</summary>
    [Fact]
    public void CombatantsWhoHuntEachOtherStayWhereTheyMeet()
    {
        Start();
        var (wolf, dog) = (world.Add("Wolf").Add<SimpleMove>(), world.Add("Dog").Add<SimpleMove>());
        dog.Transform.Position = new(0, 0, 0.3f);
        // Each of them heads for the other's present place for ten seconds. At a speed of 5, a
        // pair that pushed itself along in one direction would be far away by then, so a wolf
        // within one unit of his start proves that they came to rest.
        for (var i = 0; i < 500; i++)
        {
            wolf.MoveTo(5, dog.Transform.Position);
            dog.MoveTo(5, wolf.Transform.Position);
            world.Step(0.02f);
        }
        Assert.InRange(wolf.Transform.Position.Length(), 0, 1);
    }

    /// <summary>
    /// The delayed jump must not have begun when the delay is over, and must be well under way 0.3
    /// seconds later. On a slope of 60 degrees, it does not happen at all.
    /// </summary>
    [Theory]
    [InlineData(0f, 0f, true)]
    [InlineData(0.3f, 0f, true)]
    [InlineData(0f, 60f, false)]
    public void AJumpBeginsOnFlatGroundAfterItsDelay(float delay, float slope, bool jumps)
    {
        Start(control =>
        {
            control.type = PlayerControlType.Button;
            control.useJump = true;
            control.jumpKey = Jump;
            control.jumpDelay = delay;
        });
        if (slope > 0)
        {
            // The slope is tiny, since only the ground directly below the hero matters.
            Put("Slope", new(0.2f, 0.1f, 0.2f), new(0, -0.02f, 0)).Transform.EulerAngles = new(slope, 0, 0);
            Step(0.1f);
        }
        var start = hero.Transform.Position.Y;
        // The key is down for a single frame, so a delayed jump has to remember that it was asked
        // for.
        Tarv.InputKeys.Get(Jump).SetAxis(1);
        world.Step(0.02f);
        Tarv.InputKeys.Get(Jump).SetAxis(0);
        Step(delay);
        Assert.Equal(0, hero.Transform.Position.Y - start, 0.3f);
        Step(0.3f);
        Assert.Equal(jumps, hero.Transform.Position.Y > start + 1);
        // Two seconds are enough to land again, at the same height as before.
        Step(2);
        Assert.Equal(0, hero.Transform.Position.Y - start, 0.1f);
    }

    [Theory]
    [InlineData(false, 5, 6)]
    [InlineData(true, 10, 12)]
    public void AHeroOfAnySpeedCanSprint(bool sprints, float least, float most)
    {
        Start(control =>
        {
            control.type = PlayerControlType.Button;
            control.runSpeed = 6;
            control.useSprint = true;
            control.sprintKey = Jump;
        });
        Tarv.InputKeys.Get(Vertical).SetAxis(1);
        Tarv.InputKeys.Get(Jump).SetAxis(sprints ? 1 : 0);
        // The first half second is for gaining speed and is not measured.
        Step(0.5f);
        var start = hero.Transform.Position;
        Step(0.5f);
        // Half a second is measured, so the distance is doubled to give units per second.
        // Sprinting has to make the set speed of 6 clearly faster, to at least 10.
        Assert.InRange(Vector3.Distance(start, hero.Transform.Position) * 2, least, most + 0.5f);
    }

    [Fact]
    public void AFrameOfWalkingAllocatesNothing()
    {
        Start(control => control.type = PlayerControlType.Button);
        var cameraControl = Tarv.GameControls.cameraControl;
        (cameraControl.type, cameraControl.collisionCamera.enable) = (CameraControlType.Follow, true);
        // Start switches the camera control off, so the following camera with its collision check
        // is added by hand. It is part of what each frame costs.
        cameraControl.AddCameraControl(Camera.Main!.WorldObject);
        // The roof is between the camera and the hero, but he never touches it. A first contact could
        // allocate memory, which this test forbids.
        Put("Roof", new(40, 1, 40), new(0, 4, 0));
        // A light push keeps the hero slow, so he stays on the ground during the repeated
        // measurements.
        Tarv.InputKeys.Get(Horizontal).SetAxis(0.1f);
        Tarv.InputKeys.Get(Vertical).SetAxis(0.1f);
        // The first frames may create things that are kept for later, so they run before anything
        // is measured.
        Step(0.5f);
        var start = hero.Transform.Position;
        Assert.Equal(0, Allocated.ByRepeating(() => Step(0.3f)));
        // A hero who stands still would prove nothing about walking, so he must have covered some
        // distance during the measurement.
        Assert.True(Vector3.Distance(start, hero.Transform.Position) > 1);
    }
}
