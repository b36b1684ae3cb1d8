/*
 * Compares a 2D game with a 3D one, and tests what is special about the 2D one. Each story builds
 * its own map, acts on it, and calls Wait where a picture should be taken; Play returns these
 * pictures, and AFlatGameIsPlayedLikeAnyOther compares the lists of both games pair by pair.
 * Stories give places and angles through the map's methods, so the same numbers fit both games.
 * Walk, ClickAround, Lead and MoveAI hold the course of several stories, which differ only in a
 * few settings. The tests after them check fixed positions and directions instead, in a 2D game
 * only.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests.FlatGames;

/// <summary>Plays short stories in a 3D game and in a 2D one. Seen from above, both games must look the same.</summary>
public class FlatGameTests
{
    /// <summary>
    /// Short stories, by their names. Each is played in a 3D game and in a flat one. A story calls
    /// <see cref="MapGame.Wait"/> whenever the two games should be compared.
    /// </summary>
    private static readonly Dictionary<string, Action<MapGame>> stories = new()
    {
        ["The player appears at a spawn point"] = map =>
        {
            map.Start();
            // SpawnPlayer finds this point by its number, so both must use 7.
            map.Put<SpawnPoint>(3, 4, 60, point => point.sceneID = 7);
            Tarv.Game.PlayerHandler.SpawnPlayer(7);
            map.Wait();
        },
        ["A member appears at an object"] = map =>
        {
            map.Start().Enter(MapGame.Hero, 0, 0);
            map.Join(MapGame.Friend);
            var chest = map.Put<SceneID>(5, -3, 130);
            // The hero has index 0, and the friend who joined after him has index 1. He must
            // appear at the chest and not at the leader.
            MapGame.Play(chest.WorldObject, new SpawnPlayerStep { useMember = true, memberIndex = 1, target = PlayerSpawnTarget.Object, useObject = new(0) });
            map.Wait();
        },
        ["Objects are put down"] = map =>
        {
            map.Start(project => project.With<ItemsSettings>(section => section.data = [new("Herb")]));
            // Nobody enters this story, so it depends on the watched objects to have something to
            // compare.
            map.Watch(map.Put<PlaceOnGround>(3, 4));
            map.Watch(map.Put<ItemCollector>(-3, 4, fill: herb => (herb.startType, herb.useSceneID) = (EventStartType.Interact, false)));
            map.Wait();
        },
        ["Everybody takes a spot in an arena"] = map =>
        {
            map.Start(project => project.With<BattleSpotsSettings>(spots =>
            {
                spots.onGround = true;
                // The player has a spot of his own. The wolf has none in the lists and takes the
                // extra spot for enemies, opposite him and facing him.
                spots.playerSpot = [new() { spot = new() { spot = map.At(-2, 0), setRotation = true, rotation = map.Look(90) } }];
                spots.enemyExtra = new() { spot = map.At(2, 0), setRotation = true, rotation = map.Look(270) };
            }));
            map.Enter(MapGame.Hero, 1, 1);
            // With the start type None, the arena waits for StartGroup. The picture before that
            // shows the hero still at his old place.
            var arena = map.Put<BattleComponent>(4, 5, fill: arena => (arena.useSceneID, arena.startType) = (false, EventStartType.None));
            map.Wait();
            arena.StartGroup(ArenaFight.Make(MapGame.Wolf, new(1)).Group, null);
            arena.PlaceSpotsOnGround();
            MapGame.Play(map.Player.SpawnedObject!, new PlaceAtSpotsStep { all = false });
            map.Wait();
        },
        ["A saved group returns to its places"] = map =>
        {
            map.Start().Enter(MapGame.Hero, 3, 4, 100);
            var saved = Tarv.Game.PlayerHandler.SaveGame();
            // Turning the hero away after saving makes sure that the 100 degrees seen later come
            // from the saved game.
            map.Player.SpawnedObject!.Transform.EulerAngles = default;
            Tarv.Game.PlayerHandler.LoadGame(saved);
            map.Wait();
        },
        ["A werewolf changes shape"] = map =>
        {
            var night = new VariableCondition { gameVariable = [new() { key = new("night"), type = GameVariableType.Bool }] };
            // Both shapes use the same prefab. The new object must therefore look exactly like the
            // old one, at the same place and with the same turn.
            map.Start(fighters: hero => hero.conditionalPrefab = [new() { prefab = hero.prefab, condition = night }]).Enter(MapGame.Hero, 3, 4, 200);
            Tarv.Game.Variables.Set("night", true);
            // The variable is set directly, so the test asks for the check of the figure itself.
            map.Player.CheckSpawnedPrefab();
            map.Wait();
        },
        ["Another member becomes the player"] = map =>
        {
            map.Start().Enter(MapGame.Hero, 3, 4, 80);
            // The friend has joined without getting a place, so his position and angle must come
            // from the hero.
            Tarv.Game.PlayerHandler.SetPlayer(map.Join(MapGame.Friend), moveOldBack: false);
            map.Wait();
        },
        ["Another group takes over"] = map =>
        {
            map.Start().Enter(MapGame.Hero, 3, 4, 80);
            // Group 1 needs a member before it becomes active, or there would be nobody to take
            // over the place.
            ArenaFight.Make(MapGame.Friend, Tarv.Game.PlayerHandler.GetGroup(1));
            Tarv.Game.PlayerHandler.SetActiveGroup(1);
            map.Wait();
        },
        ["A reserve replaces a fighter"] = map =>
        {
            map.Start().Enter(MapGame.Hero, 0, 0);
            var (friend, wolf) = (map.Join(MapGame.Friend), map.Join(MapGame.Wolf));
            friend.Spawn(map.At(3, 4));
            friend.SpawnedObject!.Transform.EulerAngles = map.Look(120);
            // The wolf has to leave the battle members first. Only then is he a reserve who can
            // replace the friend, at the friend's place and with his angle of 120 degrees.
            Tarv.Game.ActiveGroup.LeaveBattle(wolf, destroyObject: true);
            Tarv.Game.ActiveGroup.ChangeBattle(friend, wolf);
            map.Wait();
        },
        ["A pack appears at random places in its wood"] = map =>
        {
            map.Start();
            var wood = map.Put<CombatantSpawner>(5, 5, 40, camp =>
            {
                // The spawner must not start by itself, because the shape that limits the random
                // places is added only after Put. StartEvent then lets five wolves appear.
                camp.startType = EventStartType.None;
                camp.useSceneID = false;
                camp.quantity = [5];
                camp.roundSpawnPosition = Rounding.Round;
                camp.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = MapGame.Wolf } }];
            });
            map.Shape(wood.WorldObject, 8, 6).IsTrigger = true;
            wood.StartEvent(null);
            map.Wait();
        },
        ["Wolves appear looking in random directions"] = map =>
        {
            map.Start();
            map.Put<CombatantSpawner>(5, 5, 40, camp =>
            {
                // No shape is needed here, so the spawner can start by itself. Only the directions
                // are random.
                camp.startType = EventStartType.Autostart;
                camp.useSceneID = false;
                camp.quantity = [3];
                camp.randomRotation = [true];
                camp.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = MapGame.Wolf } }];
            });
            map.Wait();
        },
        ["Keys move the player"] = map => Walk(map, control => control.useCamDirection = true),
        ["Keys turn the player and move him forward"] = map => Walk(map, control => control.useCamDirection = false),
        ["Keys also move the player sideways"] = map => Walk(map, control => control.firstPerson = true),
        ["The player sprints"] = map => Walk(map, control => (control.useSprint, control.sprintKey) = (true, MapGame.Sprint)),
        ["Clicks move the player"] = map => ClickAround(map, MouseControlMoveType.CharacterBody),
        ["Clicks move the player with an event's mover"] = map => ClickAround(map, MouseControlMoveType.EventMover),
        ["Clicks move the player under a perspective camera"] = map =>
            ClickAround(map, MouseControlMoveType.CharacterBody, camera => (camera.Orthographic, camera.FieldOfView) = (false, 60)),
        ["An event moves a combatant at walking speed"] = map => Lead(map, new() { useSpeed = true, stopAtTarget = true, speedType = MoveSpeedType.Walk }),
        ["An event moves a combatant in a certain time"] = map => Lead(map, new() { time = new(1) }),
        ["The player walks to a shop"] = map =>
        {
            map.Start(project => project.With<GameControlsSettings>(section =>
            {
                var walk = section.interaction.moveToInteraction;
                (section.interaction.maxClickDistance, walk.useMoveToInteraction, walk.compAdd) = (-1, true, true);
            }));
            map.Enter(MapGame.Hero, -4, -3);
            var shop = map.Put<ShopInteraction>(4, 3, 200, shop => (shop.startType, shop.turnToPlayer) = (EventStartType.Interact, true));
            map.Shape(shop.WorldObject, 1, 1);
            // The shop turns to the player, so its own direction is compared too.
            map.Watch(shop);
            map.Wait();
            map.Click(4, 3);
            // Half a second shows the player on his way, and the longer wait shows where he stops
            // and how the two face each other.
            map.Wait(0.5f);
            map.Wait(3);
        },
        ["Friends follow the player"] = map =>
        {
            MoveAI(map, hasBody: true, mind => (mind.followLeader, mind.followSpeed) = (true, new(MoveSpeedType.Value, 5)));
            map.Enter(MapGame.Hero, 6, 8);
            map.Join(MapGame.Friend).Spawn(map.At(-4, -4));
            // The friend starts about 15.6 units away and walks 5 units per second. In these two
            // seconds he covers at most 10, so each picture shows him walking.
            for (var i = 0; i < 4; i++)
                map.Wait(0.5f);
        },
        ["Two enemies hunt each other"] = map =>
        {
            MoveAI(map, hasBody: false, mind =>
            {
                (mind.useDetection, mind.detection, mind.detectionTimeout) = (true, [new() { horizontalPlane = mind.horizontalPlane }], 0.1f);
                (mind.hunting.enabled, mind.hunting.useStopRange, mind.huntingSpeed) = (true, false, new(MoveSpeedType.Value, 5));
            });
            map.Enter(MapGame.Hero, 16, 16);
            map.Enter(MapGame.Wolf, -3, 2);
            map.Enter(MapGame.Friend, 4, 3, group: new(0));
            // Wolf and friend start about 7.1 units apart. At speed 5 each covers at most 2 units
            // per wait, so the first picture still shows them apart. The hero stands far away from
            // both.
            map.Wait(0.4f);
            map.Wait(0.4f);
        },
        ["A border limits the camera"] = map =>
        {
            map.Start(project => project.With<GameControlsSettings>(section =>
            {
                var control = section.cameraControl.topDownBorderControl;
                section.cameraControl.type = CameraControlType.TopDownBorder;
                control.horizontalPlane = map.Plane;
                control.distance = 0;
                // The camera of a flat game looks along the positive z axis, so it must stand at a
                // negative height to see the map. In 3D it looks down from above.
                control.height = map.Plane == HorizontalPlaneType.XY ? -9 : 9;
                (control.heightDamping, control.distanceDamping, control.rotationDamping) = (0, 0, 0);
            }));
            var border = map.Put<CameraBorder>(0, 0);
            map.Shape(border.WorldObject, 10, 6);
            // The border reaches from -5 to 5 and from -3 to 3. The hero is outside in both
            // directions, so both limits are tested.
            map.Enter(MapGame.Hero, 9, -7);
            Tarv.GameControls.cameraControl.AddCameraControl(Camera.Main!.WorldObject);
            map.Wait();
            // The camera itself isn't among the watched objects. A helper object is put at its
            // position and watched instead.
            var shadow = map.Put<SceneID>(0, 0);
            shadow.Transform.Position = Camera.Main!.Transform.Position;
            map.Watch(shadow);
            map.Wait();
        },
    };

    /// <summary>
    /// The tests get only the names, and Play looks up the action. A new entry in the dictionary is
    /// tested without any other change.
    /// </summary>
    public static IEnumerable<TheoryDataRow<string>> Stories => stories.Keys.Select(name => new TheoryDataRow<string>(name));

    [Theory]
    [MemberData(nameof(Stories))]
    public void AFlatGameIsPlayedLikeAnyOther(string story)
    {
        // The 3D game ends before the flat one begins, because Play disposes of its map and both
        // use the same static world.
        var (expected, seen) = (Play(story, isFlat: false), Play(story, isFlat: true));
        Assert.NotEmpty(expected);
        // Zip stops at the end of the shorter list, so the numbers of pictures are compared first.
        // A missing picture would otherwise go unnoticed.
        Assert.True(expected.Count == seen.Count && expected.Zip(seen).All(static pair => pair.First.IsLike(pair.Second)),
            $"In 3D:\n{string.Join('\n', expected)}\nFlat:\n{string.Join('\n', seen)}");
    }

    /// <summary>
    /// The list is still read after the map has been disposed of, so disposing must not empty it.
    /// </summary>
    private static List<Sight> Play(string story, bool isFlat)
    {
        using var map = new MapGame(isFlat);
        stories[story](map);
        return map.Seen;
    }

    /// <summary>
    /// The picture of the player's figure can be turned round. It must stay turned when the game is
    /// loaded, or when another member becomes the player.
    /// </summary>
    [Fact]
    public void PicturesCanBeTurnedRound()
    {
        using var map = new MapGame(isFlat: true).Start(control: control => control.type = PlayerControlType.Button);
        // Half a turn about the y axis makes the figure face -z and leaves its top up.
        map.Put<SpawnPoint>(0, 0, fill: point => (point.sceneID, point.onGround) = (7, false)).Transform.EulerAngles = new(0, 180, 0);
        Tarv.Game.PlayerHandler.SpawnPlayer(7);
        AssertRound();
        Tarv.Game.PlayerHandler.LoadGame(Tarv.Game.PlayerHandler.SaveGame());
        AssertRound();
        Tarv.Game.PlayerHandler.SetPlayer(map.Join(MapGame.Friend), moveOldBack: false);
        AssertRound();
        map.Player.Spawn(default, setRotation: true, 180);
        AssertRound();

        void AssertRound()
        {
            map.Wait();
            var place = map.Player.SpawnedObject!.Transform;
            // The direction forward isn't enough: half a turn about the x axis also gives -z, but
            // puts the figure on its head. That's why the upward direction is checked too.
            Assert.True(Vector3.Distance(-Vector3.UnitZ, place.Forward) < 0.01f && Vector3.Distance(Vector3.UnitY, place.Up) < 0.01f, $"The object is turned by {place.EulerAngles}.");
        }
    }

    /// <summary>
    /// The camera's image must not be mirrored at a negative height. If <paramref name="isHeld"/> is true, a
    /// camera border changes the height from −15 to −8.
    /// </summary>
    [Theory]
    [InlineData(false, -15)]
    [InlineData(true, -8)]
    public void ACameraCanBeAtANegativeHeight(bool isHeld, float height)
    {
        using var map = new MapGame(isFlat: true).Start(project => project.With<GameControlsSettings>(section =>
        {
            var control = section.cameraControl.topDownBorderControl;
            section.cameraControl.type = CameraControlType.TopDownBorder;
            (control.horizontalPlane, control.height, control.heightDamping) = (HorizontalPlaneType.XY, -15, 0);
        }));
        // The box covers the heights from -12 to -8, and the camera is held at the end nearer to
        // the ground. Sideways it ends at 5.
        var zone = map.Put<CameraBorder>(0, 0, fill: border => border.useBorderHeight = isHeld).WorldObject.Add<BoxCollider>();
        (zone.Center, zone.Size) = (new(0, 0, -10), new(10, 6, 4));
        map.Enter(MapGame.Hero, 9, 1);
        var camera = Camera.Main!;
        Tarv.GameControls.cameraControl.AddCameraControl(camera.WorldObject);
        map.Wait();
        // The hero's x of 9 is cut to the border's 5, while his y of 1 lies inside and is kept.
        Assert.Equal(new(5, 1, height), camera.Transform.Position);
        // The place further east must be further right in the image. In a mirrored image it would
        // be on the left.
        Assert.True(camera.WorldToScreen(new(9, 1, 0)).X > camera.WorldToScreen(new(5, 1, 0)).X);
    }

    /// <summary>
    /// Another combatant stands in the player's way, and must not push the player behind the image of the
    /// ground. The player would never come back from there.
    /// </summary>
    [Theory]
    [InlineData(PlayerControlType.Button, MouseControlMoveType.CharacterBody)]
    [InlineData(PlayerControlType.Mouse, MouseControlMoveType.CharacterBody)]
    [InlineData(PlayerControlType.Mouse, MouseControlMoveType.EventMover)]
    public void ThePlayerStaysAtTheSameHeight(PlayerControlType type, MouseControlMoveType moveType)
    {
        using var map = new MapGame(isFlat: true).Start(control: control =>
        {
            control.type = type;
            control.mouseMoveType = moveType;
            control.verticalAxis = MapGame.North;
            control.horizontalAxis = MapGame.East;
        });
        var hero = map.Enter(MapGame.Hero, 0, 0).SpawnedObject!.Transform;
        // The hero starts a little in front of the ground. A height that is simply set to 0 would
        // therefore fail the test as well as a push to the back.
        hero.Position += new Vector3(0, 0, -0.1f);
        map.Enter(MapGame.Wolf, 0, 1.5f);
        map.Wait();
        // Each case gets both a key and a click, and its control type decides which of them moves
        // the player.
        MapGame.Hold(MapGame.North, 1);
        map.Click(0, 8);
        map.Wait(2);
        MapGame.Hold(MapGame.North, 0);
        map.Wait(1);
        Assert.Equal(-0.1f, hero.Position.Z, 0.001f);
        // Without this line, a player who never moved would pass the test.
        Assert.True(hero.Position.Y > 1, $"The player stands at {hero.Position}.");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void ThePlayerSlidesPastSomebodyWhoStandsInTheWay(int north)
    {
        using var map = new MapGame(isFlat: true).Start(control: control =>
            (control.type, control.verticalAxis, control.horizontalAxis) = (PlayerControlType.Button, MapGame.North, MapGame.East));
        var hero = map.Enter(MapGame.Hero, 0, 0).SpawnedObject!.Transform;
        // The friend stands slightly to the side, so there is a way round him. He is 3 units away,
        // and the player must get beyond 6. Multiplying by north lets one comparison serve both
        // directions.
        map.Enter(MapGame.Friend, 0.4f, 3 * north);
        MapGame.Hold(MapGame.North, north);
        map.Wait(2);
        Assert.True(hero.Position.Y * north > 6, $"The player stands at {hero.Position}.");
    }

    [Fact]
    public void AWallStopsACombatantWhoIsMovedAwayFromTheViewer()
    {
        using var map = new MapGame(isFlat: true).Start();
        // The wall's near side is at 3 - 0.5 = 2.5. The hero is sent to 8, but must stop at about
        // 2, where his body touches the wall.
        var wall = World.Current.Add("Wall").Add<BoxCollider>();
        (wall.Center, wall.Size) = (new(0, 0, 3), new(6, 6, 1));
        var hero = map.Enter(MapGame.Hero, 0, 0).SpawnedObject!;
        MapGame.Play(hero, new ChangePositionStep { moveObject = new(0), position = new(new Vector3(0, 0, 8)), move = true, time = new(1) });
        map.Wait(2);
        Assert.InRange(hero.Transform.Position.Z, 1.9f, 2.1f);
    }

    /// <summary>
    /// If the player can jump, a 2D game is seen from the side. Objects and players must then fall to the ground below them.
    /// </summary>
    [Fact]
    public void IfThePlayerCanJumpEverythingFalls()
    {
        using var map = new MapGame(isFlat: true).Start(
            project => project.With<GameSettings>(settings => settings.raycastType = RaycastType.Only3D),
            control => (control.type, control.useJump, control.jumpKey) = (PlayerControlType.Button, true, MapGame.Sprint));
        // The floor's top is at y = 1 and its edge at x = 3. The hero appears above it at 9 and
        // must stand at 1.
        World.Current.Add("Floor").Add<BoxCollider>().Size = new(6, 2, 6);
        map.Put<SpawnPoint>(0, 9, fill: point => point.sceneID = 7);
        Tarv.Game.PlayerHandler.SpawnPlayer(7);
        map.Wait();
        var (hero, motion) = (map.Player.SpawnedObject!.Transform, map.Player.Component!);
        Assert.Equal((1, false), (MathF.Round(hero.Position.Y, 1), motion.InAir));
        MapGame.Hold(MapGame.Sprint, 1);
        map.Wait(0.2f);
        MapGame.Hold(MapGame.Sprint, 0);
        // The hero is still rising, and since no direction is pressed, he must not drift sideways.
        Assert.True(hero.Position.Y > 2 && motion.InAir && motion.VerticalSpeed > 1 && motion.HorizontalSpeed == 0);
        MapGame.Hold(MapGame.East, 1);
        // At speed 3, he covers about 4.5 units in this time. That takes him over the edge at 3,
        // so he falls past the floor, whose underside is at -1.
        map.Wait(1.5f);
        Assert.True(hero.Position.Y < -2 && motion.InAir);
        Assert.Equal(3, motion.HorizontalSpeed, 0.1f);
        Assert.Equal(90, hero.EulerAngles.Y, 1f);
    }

    /// <summary>Lets the hero walk to the north-east, north, south and west, and then stop.</summary>
    private static void Walk(MapGame map, Action<PlayerControlSettings> fill)
    {
        map.Start(control: control =>
        {
            (control.type, control.verticalAxis, control.horizontalAxis) = (PlayerControlType.Button, MapGame.North, MapGame.East);
            // This runs after the common settings, so a story can add to them or replace them.
            fill(control);
        });
        map.Enter(MapGame.Hero, 1, 2, 30);
        map.Wait();
        // The sprint key is held in each of these stories, so those without useSprint also show
        // that it has no effect there.
        MapGame.Hold(MapGame.Sprint, 1);
        // Keys pressed halfway and at an angle come first, then straight ways and sudden turns.
        // The last pair lets go of both axes, to show how the player stops.
        foreach (var (east, north) in new[] { (0.5f, 1), (0, 1), (0, -1), (-1, 0), (0, 0) })
        {
            MapGame.Hold(MapGame.East, east);
            MapGame.Hold(MapGame.North, north);
            map.Wait();
            map.Wait(0.4f);
        }
    }

    private static void ClickAround(MapGame map, MouseControlMoveType type, Action<Camera>? look = null)
    {
        map.Start(control: control => (control.type, control.mouseMoveType) = (PlayerControlType.Mouse, type));
        // The camera exists only after the start, and it must be changed before the first click,
        // which depends on what it shows.
        look?.Invoke(Camera.Main!);
        map.Enter(MapGame.Hero, 1, 2);
        map.Wait();
        map.Click(6, 5);
        map.Wait(0.4f);
        map.Wait(2);
        map.Click(-4, 7);
        map.Wait(3);
    }

    private static void Lead(MapGame map, ChangePositionStep step)
    {
        // The way from (1, 2) to (4, -2) is 5 units long. The caller's step sets only the speed or
        // the time; this method adds who moves and where to.
        map.Start().Enter(MapGame.Hero, 1, 2);
        (step.moveObject, step.position, step.move) = (new(0), new(map.At(4, -2)), true);
        MapGame.Play(map.Player.SpawnedObject!, step);
        // In the story with a time of 1, this picture is taken halfway, and the next one after the
        // end.
        map.Wait(0.5f);
        map.Wait(2);
    }

    private static void MoveAI(MapGame map, bool hasBody, Action<MoveAISetting> fill) => map.Start(project => project
        .With<MoveAIsSettings>(section =>
        {
            // The plane is set before fill runs, because the hunting story copies it into its
            // detection. This one mind is shared by the fighters, who are told to use it below.
            section.data = [new("Mind") { compAdd = true, horizontalPlane = map.Plane }];
            fill(section.data[0]);
        }), hasBody: hasBody, fighters: fighter => fighter.useMoveAI = true);
}
