/*
 * Plays short event stories in which steps pass results on through variables, spawned objects or
 * selections, and checks what the player would notice. Most tests start their world with BoxTests.
 * Pass then moves the world on in small frames and, where an event was started directly, ticks it
 * too, since nothing else does. Set provides a step that leaves a mark in a game variable, which
 * shows afterwards whether the event got there.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using TarvFramework.Tests.Gui;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests events in which later steps use the results of earlier ones.</summary>
public class EventJourneyTests
{
    [Fact]
    public void ATalkNamesPeopleGivesAnItemAndReturnsControl()
    {
        using var world = BoxTests.Start(project => project.With<ItemsSettings>(items => items.data = [new("Rope"), new("Torch"), new("Rice ball")])
            .With<MenuSettings>(settings => settings.guiSystemType = GUISystemType.NewUI), () => new GUIBoxSetting("Speech"));
        Tarv.Game.NewGame(false);
        Tarv.Combatants.Create(0, Tarv.Game.ActiveGroup)!.Init();
        Tarv.Game.Variables.Set("Hero", "Kenji");
        // The second option gives three pieces of the item with ID 2. Its text "%n x%" is filled
        // with name and quantity and appears as "Rice ball x3". It is also preselected, so that a
        // single key press accepts it.
        var dialogue = new DialogueChoice
        {
            type = DialogueType.Choice, message = ["#actor.name0# greets #varstringHero#."],
            choiceOption = [new() { content = [new("Leave")], next = 1 }, new() { content = [new("%n x%")], next = 2, addItem = true, item = new() { id = 2, quantity = 3 } }],
            defaultSelection = new(1),
        };
        var talk = new GameEvent { blockingEvent = true, blockPlayer = true, actor = [new(ActorType.Object) { setName = true, actorName = ["Hana"] }] }
            .With(new ShowDialogueStep { dialogue = dialogue }, Set("left"), Set("taken"));
        // Without this, the step for "left" would lead on to the one for "taken", and the two
        // choices could not be told apart.
        talk.step[1].next = -1;
        world.Add("Merchant").AddEvent(talk, EventStartType.Autostart);
        Pass(world, 1);
        Assert.True(Tarv.Control.Blocked);
        Assert.Equal("0", TextHelper.ReplaceSpecials("#item.inventory2#"));
        // The texts are sorted, because the order in which the world finds them does not matter
        // here. Hidden and empty ones are left out.
        Assert.Equal(["Hana greets Kenji.", "Leave", "Rice ball x3"],
            world.FindAll<CanvasText>().Where(text => text.WorldObject.ActiveInHierarchy && text.Text != "").Select(text => text.Text).Order());

        // The key is held for just one frame, so the press counts once. The dialogue then gets a
        // second to close before the inventory and the control are checked.
        world.Press(Key.Return);
        world.Step(0.05f);
        world.Release(Key.Return);
        Pass(world, 1);
        Assert.Equal("3", TextHelper.ReplaceSpecials("#item.inventory2#"));
        Assert.Equal((false, true), (Tarv.Game.Variables.GetBool("left"), Tarv.Game.Variables.GetBool("taken")));
        Assert.True(Tarv.Control.CanInteract && !Tarv.Control.Blocked);
    }

    private static ChangeGameVariableStep Set(string key) =>
        new() { change = new() { gameVariable = [new() { key = new(key), type = GameVariableType.Bool, boolValue = true }] } };

    [Fact]
    public void AnObjectAppearsWhereThePlayerClicksAndVanishesWithTheEvent()
    {
        using var world = BoxTests.Start();
        var eye = world.Add("Eye");
        eye.Tag = "MainCamera";
        eye.Add<Camera>();
        // The camera looks straight down from above (3, 4). The ground is 2 high and centred on
        // the origin, so its surface lies at a height of 1, and a click in the middle of the
        // screen hits (3, 1, 4).
        eye.Transform.SetPlace(new(3, 10, 4), Maths.FromEuler(new(90, 0, 0)));
        world.Add("Ground").Add<BoxCollider>().Size = new(100, 2, 100);
        var template = world.Add("Flag");
        // The first step stays active until there is a click, then stores the place it hits for
        // the second step to read. The final wait keeps the event running long enough to look at
        // the flag.
        var running = new GameEvent { destroyPrefabs = true, prefab = [new() { prefab = template }] }.With(
            new RaycastToVariableStep { useInput = true, mouseTouch = new(active: true), rayOrigin = TargetRayOrigin.Screen, key = new("place"), nextFail = -1 },
            new SpawnPrefabStep { usePosition = true, position = new() { type = EventVector3ValueType.GameVariable, variableKey = "place" } },
            new WaitStep());
        running.StartEvent(null, null);
        Pass(world, 1, running);
        // A second without a click must not spawn anything. The -1 asks for all objects spawned
        // from the prefab with index 0.
        Assert.Empty(running.GetSpawnedPrefab(0, -1));

        world.Move(new(world.Width / 2, world.Height / 2));
        world.PressMouse(0);
        Pass(world, 0.1f, running);
        world.ReleaseMouse(0);
        Pass(world, 0.1f, running);
        var flag = Assert.Single(running.GetSpawnedPrefab(0, -1));
        Assert.True(Vector3.Distance(new(3, 1, 4), flag.Transform.Position) < 0.05f, $"The flag stands at {flag.Transform.Position}.");

        // The wait of one second is over now, and the event takes its flag with it. The template
        // in the scene must survive, as it was only copied.
        Pass(world, 1.1f, running);
        Assert.Equal((false, false, true), (running.Executing, flag.IsAlive(), template.IsAlive()));
    }

    /// <summary>
    /// Counts are taken at 0.5, 1.5, 2.5, 3.5 and 4.5 seconds. Without a loop, each of the three
    /// objects hears one message. With it, the step starts again as soon as the third object has
    /// been reached, so seconds 2 and 4 bring two messages each: 1, 2, 4, 5, 7.
    /// </summary>
    [Theory]
    [InlineData(-1, "1 2 3 3 3")]
    [InlineData(0, "1 2 4 5 7")]
    public void AMessageReachesOneObjectPerSecondEvenInALoop(int next, string expected)
    {
        using var world = BoxTests.Start();
        List<Listener> listeners = [.. Enumerable.Range(0, 3).Select(_ => world.Add().Add<Listener>())];
        var running = new MoveEvent(listeners.ConvertAll(listener => listener.WorldObject))
        {
            startIndex = 0, step = [new MessageStep { name = nameof(Listener.Hear), timeBetween = 1, next = next }],
        };
        running.StartEvent(null, null);
        var counts = new List<int>();
        for (var second = 0.5f; second < 5; second++)
        {
            // The first pass is half a second long, so the later counts fall midway between two
            // messages and small errors in the added frame times do not matter.
            Pass(world, second == 0.5f ? 0.5f : 1, running);
            counts.Add(listeners.Sum(listener => listener.Heard));
        }
        Assert.Equal(expected, string.Join(" ", counts));
        Assert.Equal(next == 0, running.Executing);
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void SpawnedObjectsBelongToTheirEventWhateverStepsSelect()
    {
        using var world = BoxTests.Start();
        var template = world.Add("Flag");
        world.Add("Pole", template);
        var running = new MoveEvent([]) { destroyPrefabs = true, prefab = [new() { prefab = template }] }
            .With(new SpawnPrefabStep { usePosition = true }, new SpawnPrefabStep { usePosition = true }, new WaitStep { time = new(2) });
        running.StartEvent(null, null);
        var flags = running.GetSpawnedPrefab(0, -1).ToArray();
        // Selecting the children of the spawned flags must not change what the event regards as
        // its own. Otherwise the removals below would hit the poles and leave the flags standing.
        var poles = new EventObjectSetting { type = StepObjectType.Prefab, childName = "Pole" }.GetObject(running);
        Assert.Equal(["Pole", "Pole"], poles.Select(pole => pole.Name));
        // Removes the first flag after one second. The checks follow at about 0.8, 1.6 and 2.4
        // seconds: both flags stand, then only the second, then neither, because the event ends
        // after its wait of 2 seconds.
        running.DestroyPrefab(0, 0, 1);
        foreach (var (first, second) in new[] { (true, true), (false, true), (false, false) })
        {
            Pass(world, 0.8f, running);
            Assert.Equal((first, second), (flags[0].IsAlive(), flags[1].IsAlive()));
        }
    }

    [Fact]
    public void AVanishedObjectDoesNotTakeTheTurnOfAnotherOne()
    {
        using var world = BoxTests.Start();
        List<Listener> listeners = [.. Enumerable.Range(0, 3).Select(_ => world.Add().Add<Listener>())];
        var running = new MoveEvent(listeners.ConvertAll(listener => listener.WorldObject)).With(new MessageStep { name = nameof(Listener.Hear), timeBetween = 1 });
        running.StartEvent(null, null);
        Pass(world, 0.5f, running);
        EngineObject.DestroyNow(listeners[0].WorldObject);
        // The result is not needed. Looking up the event's objects may drop the vanished one from
        // their list while the message step is still going through it. If the step went by
        // position alone, the third object would then move into the second one's turn and the
        // second would be left out.
        new EventObjectSetting().GetObject(running);
        Pass(world, 3, running);
        Assert.Equal((1, 1), (listeners[1].Heard, listeners[2].Heard));
    }

    private static void Pass(World world, float seconds, BaseEvent? ticked = null)
    {
        // The subtraction is not exact, so a pass can take one frame more than expected. Tests
        // should leave some margin around the moments they check.
        for (; seconds > 0; seconds -= 0.05f)
        {
            world.Step(0.05f);
            ticked?.Tick(0.05f);
        }
    }

    [Fact]
    public void AnEventThatEndsAtAnUnknownStepNamesIt()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        var asset = new TarvGameEvent();
        var stored = new GameEvent().With(Set("before"), Set("unknown"), Set("after")).GetData();
        // The type is changed in the stored data before the asset receives it, because no class
        // exists from which such a step could be made. The step in the middle is chosen so that
        // one before it and one after it can show where the event ended.
        stored.GetFileArray("step")![1]!.Set(DataSerializer.TYPE, "FireworkStep");
        asset.SetData(stored.GetDataFile("event", false));

        // The unknown step must be reported in both runs, although the second run reuses the steps of the first one.
        for (var run = 1; run <= 2; run++)
        {
            var show = new GameEvent();
            asset.Lend(show);
            show.StartEvent(null, null);
            Assert.False(show.Executing);
            // The count has to grow by exactly one with each run, and the message has to name both
            // the index and the unknown type.
            Assert.Equal(run, EngineLog.Lines.Count(line => line.Text.Contains("step 1, FireworkStep")));
            world.Step(0.5f);
        }
        Assert.Equal((true, false), (Tarv.Game.Variables.GetBool("before"), Tarv.Game.Variables.GetBool("after")));
    }
}
