/*
 * Runs events in a simulated world and checks what they leave behind: the player's control,
 * variables, found actors, log lines and the camera's position. xUnit creates the test class anew
 * for each case, so each has its own world, with a project started in it before the test's body
 * runs. Events attached to an object in the world start and advance as the world is stepped.
 * Events begun directly with StartEvent are advanced by the test, either with Tick or by handing
 * them to the Pass helper. The steps and the script at the end exist for these tests.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests
{
    public class GameEventTests : IDisposable
    {
        private readonly World world = World.Create();

        /// <summary>
        /// The field's initializer runs before this body, so the world already exists when the
        /// project starts in it.
        /// </summary>
        public GameEventTests() => new ProjectBuilder().Start(world);

        public void Dispose() => world.Dispose();

        [Theory]
        [InlineData("ends", true, true)]
        [InlineData("ends", false, false)]
        [InlineData("fails", false, true)]
        [InlineData("vanishes", false, true)]
        [InlineData("falls asleep", true, true)]
        public void ControlReturnsHoweverATalkEnds(string fate, bool clearBlocks, bool isFree)
        {
            var speaker = world.Add("Speaker");
            // Control is blocked from two sides: by the event's own settings, and by the
            // BlockPlayerControlStep below. The second block is the one that may outlast the
            // event: after a normal end with clearBlocks false the player stays blocked, whereas a
            // failure or a vanished speaker frees the player even then.
            var talk = new GameEvent { blockingEvent = true, blockPlayer = true, blockCamera = true, clearBlocks = clearBlocks };
            BaseEventStep last = fate == "fails" ? new FailingStep() : new CommentStep();
            speaker.AddEvent(talk.With(new BlockPlayerControlStep { block = true }, new WaitStep(), last), EventStartType.Autostart);
            // After half a second the event still stands at its WaitStep, so the speaker can
            // vanish or fall asleep in the middle of the talk.
            Pass(0.5f);
            Assert.Equal((true, true, true), (Tarv.Control.Blocked, Tarv.Control.CameraBlocked, Tarv.Control.InEvent));

            if (fate == "vanishes")
                EngineObject.Destroy(speaker);
            if (fate == "falls asleep")
                speaker.Active = false;
            // Together with the half second above this outlasts the wait, so in the remaining
            // cases the last step has run and has either ended the event or thrown.
            Pass(1);

            Assert.Equal((!isFree, false, false), (Tarv.Control.Blocked, Tarv.Control.CameraBlocked, Tarv.Control.InEvent));
        }

        [Theory]
        [InlineData(true)]
        [InlineData(false)]
        public void ThePressThatStartsATalkAnswersNothingInIt(bool any)
        {
            const int Accept = 3;
            var talk = new GameEvent { blockingEvent = true }.With(new WaitForInputStep { any = any, id = Accept });
            var speaker = world.Add("Speaker").AddEvent(talk, EventStartType.Interact);
            // The handler asks for an interaction on every tick in which the key counts as
            // pressed, also during the talk. The discard is there because an && expression alone
            // isn't a valid statement.
            Tarv.Core.Tick += () => _ = Tarv.InputKeys.IsPressed(Accept) && speaker.Interact();
            Pass(0.1f);
            // The first press starts the talk and must leave it waiting; the second answers it and
            // must end it without starting it again. The release in between makes the second a new
            // press.
            foreach (var isOver in new[] { false, true })
            {
                world.Press(Key.Return);
                Pass(0.1f);
                world.Release(Key.Return);
                Pass(0.1f);
                Assert.Equal(isOver, !Tarv.Control.InEvent);
            }
        }

        /// <summary>For example a swamp that takes some health every few seconds.</summary>
        [Fact]
        public void ARepeatedEventStandsStillWhileTheGameIsPaused()
        {
            // Each run adds 1 to "harm", so the growth of this variable is the number of runs.
            var swamp = world.Add("Swamp").AddEvent(new GameEvent().With(new ChangeGameVariableStep
            {
                change = new() { gameVariable = [new() { key = new("harm"), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) }] },
            }), EventStartType.Autostart);
            (swamp.repeatExecution, swamp.timeAfter) = (true, 0.1f);
            Assert.True(Pass() > 5);
            Tarv.Game.PauseGame(true);
            // One run is tolerated during the pause; an event that ignored the pause would add
            // more than five, as in the checks around this one.
            Assert.InRange(Pass(), 0, 1);
            Tarv.Game.PauseGame(false);
            Assert.True(Pass() > 5);

            // This local function hides the class's Pass method within the test. It returns how
            // often the event ran in two seconds.
            float Pass()
            {
                var before = Tarv.Game.Variables.GetFloat("harm");
                world.Pass(2);
                return Tarv.Game.Variables.GetFloat("harm") - before;
            }
        }

        /// <summary>For example a bomb: the player can't see it explode behind a menu.</summary>
        [Fact]
        public void ADelayedEventBeginsAfterAPauseOfTheGame()
        {
            static VariableSetter Set(string key) => new() { gameVariable = [new() { key = new(key), type = GameVariableType.Bool, boolValue = true }] };
            var bomb = world.Add("Bomb").AddEvent(new GameEvent().With(new ChangeGameVariableStep { change = Set("event") }), EventStartType.Autostart);
            var lamp = world.Add("Lamp").Add<VariableEvent>();
            (bomb.timeBefore, lamp.timeBefore, lamp.startType, lamp.variableSetter) = (0.5f, 0.5f, EventStartType.Autostart, Set("lamp"));
            // The steps outside the pause add up to only 0.4 seconds (twice 20 × 0.01), less than
            // the delay of 0.5. The pause lasts 2 seconds. So both delays must run on during the
            // pause, while the start itself is held back until the pause is over.
            foreach (var isPaused in new[] { false, true, false })
            {
                Tarv.Game.PauseGame(isPaused);
                for (var i = 0; i < 20; i++)
                    world.Step(isPaused ? 0.1f : 0.01f);
                if (isPaused)
                    Assert.False(Tarv.Game.Variables.GetBool("event") || Tarv.Game.Variables.GetBool("lamp"));
            }
            Assert.True(Tarv.Game.Variables.GetBool("event") && Tarv.Game.Variables.GetBool("lamp"));
        }

        [Fact]
        public void ActorsComeFromTheInteractionTheSceneAndTheStartingObject()
        {
            world.Add("Gate");
            var hero = world.Add("Hero");
            var talk = new GameEvent
            {
                actor =
                [
                    new(ActorType.Object),
                    new() { isFindObject = true, findObject = new() { name = "Gate" } },
                    new(),
                    new(ActorType.StartingObject) { childName = "Hand" },
                    new(),
                ],
                waypoint = [new()],
            };
            world.Add("Hand", hero);
            var interaction = world.Add("Speaker").AddEvent(talk.With(new WaitStep()));
            // The positions match those of the event's actors. Only index 2 gets an object from
            // the scene: the nulls leave the first two to their own settings, and index 4 lies
            // beyond the end of this array, so that actor stays empty.
            interaction.actor = [null, null, world.Add("Guest")];
            interaction.waypoint = [world.Add("Door")];

            // The hero is the starting object, so actor 3 is found as the hero's child "Hand". The
            // WaitStep keeps the event running while its actors are queried.
            talk.StartEvent(interaction, hero);

            Assert.Equal(["Speaker", "Gate", "Guest", "Hand", ""], Enumerable.Range(0, 5).Select(index => Names(talk.GetActorObject(index))));
            Assert.Equal("Door", Names(talk.GetWaypoint(0)));
            // An index beyond the event's actors gives an empty list, not an exception.
            Assert.Equal("", Names(talk.GetActorObject(7)));
        }

        [Fact]
        public void ACalledEventSharesItsParentsDataWhileTheParentWaits()
        {
            var listener = world.Add("Listener").Add<Listener>();
            var called = new GameEvent { clearFoundObjects = false, actor = [Find("Listener")] };
            called.With(new WaitStep { time = Variable("seconds") }, EventsInTests.Call("Hear"));
            var parent = new GameEvent { actor = [Find("Listener")] }.With(EventsInTests.Call("Hear"), new CallingStep { asset = called.ToAsset() }, EventsInTests.Call("Hear"));
            world.Add("Speaker").AddEvent(parent, EventStartType.Autostart);
            listener.Heard = 0;

            // By now the parent has made its first call, and the called event is still in its wait
            // of 0.3 seconds. A parent that didn't wait would already have made its second call,
            // and the count would be 2.
            Pass(0.2f);
            Assert.Equal(1, listener.Heard);
            // Now the called event's own call and the parent's second one have been added: 1 + 1 +
            // 1 = 3.
            Pass(0.5f);
            Assert.Equal(3, listener.Heard);
        }

        [Theory]
        [InlineData(MultiFloatValueUse.Divide, Rounding.None, 4)]
        [InlineData(MultiFloatValueUse.Average, Rounding.Ceil, 4)]
        [InlineData(MultiFloatValueUse.Lowest, Rounding.None, 0)]
        public void ANumberCanBeCalculatedFromSeveralVariables(MultiFloatValueUse use, Rounding rounding, int expected)
        {
            var talk = new GameEvent();
            foreach (var number in new[] { 8f, 0, 2 })
            {
                var store = new VariableHandler();
                store.Set("n", number);
                talk.SelectedData.Change("stores", store, ListChangeType.Add);
            }
            // This store has no "n" and must not count as a zero. The average is (8 + 0 + 2) / 3 =
            // 3.33, rounded up to 4; with a fourth value it would be 2.5, rounded up to 3. When
            // dividing, the stored zero is passed over as a divisor: 8 / 2 = 4. It does count for
            // the average and the lowest value.
            talk.SelectedData.Change("stores", new VariableHandler(), ListChangeType.Add);

            Assert.Equal(expected, new EventInteger
            {
                type = NumberValueType.GameVariable, origin = VariableOrigin.Selected, selectedKey = new("stores"), name = "n",
                multiVariableUseType = use, rounding = rounding,
            }.GetValue(talk));
        }

        [Fact]
        public void TheCameraMovesFromTargetToTargetAndBack()
        {
            var camera = world.Add("Main Camera");
            camera.Tag = "MainCamera";
            camera.Add<Camera>();
            List<WorldObject> targets = [At(10), At(20), At(30)];
            var tour = new MoveEvent(targets).With(
                new ChangeCameraPositionStep
                {
                    useObject = true, setPosition = true, useAll = true, fade = true, time = new(1), timeBetween = 0.5f, wait = true,
                },
                new InitialCameraPositionStep());
            tour.StartEvent(null, null);

            // This shifts the samples by a quarter of a second, so that they fall within the moves
            // and pauses and not on their borders. The first is taken at 0.75 seconds, when the
            // camera has gone 7.5 of 10.
            Pass(0.25f, tour);
            var places = new List<float>();
            for (var half = 0; half < 8; half++)
            {
                Pass(0.5f, tour);
                // Rounding to multiples of 2.5 absorbs small differences from the length of the
                // frames. The last sample, at 4.25 seconds, comes just after the third move ends
                // at 4 seconds, and already finds the camera back at 0.
                places.Add(MathF.Round(camera.Transform.Position.X / 2.5f) * 2.5f);
            }
            // Each move takes one second, and is followed by a pause of half a second.
            Assert.Equal([7.5f, 10, 12.5f, 17.5f, 20, 22.5f, 27.5f, 0], places);
            Assert.False(tour.Executing);
        }

        [Theory]
        [InlineData(false), InlineData(true)]
        public void TheCameraReturnsEvenIfItHasNotArrivedYet(bool isCalled)
        {
            var camera = world.Add("Main Camera");
            camera.Tag = "MainCamera";
            camera.Add<Camera>();
            // The fade takes one second, but the event goes on at once and orders the return after
            // the wait of 0.5 seconds, when the camera is only about halfway.
            var closeUp = new ChangeCameraPositionStep { useObject = true, setPosition = true, fade = true, time = new(1), waitBetween = false };
            var shown = new MoveEvent([At(10)]).With(isCalled ? Called(closeUp) : closeUp,
                new WaitStep { time = new(0.5f) }, new InitialCameraPositionStep());
            shown.StartEvent(null, null);
            Pass(0.4f, shown);
            Assert.InRange(camera.Transform.Position.X, 2, 6);
            // This runs past the time at which the fade would have reached 10, so an exact 0 shows
            // that the unfinished move no longer pulls the camera.
            Pass(1, shown);
            Assert.Equal(0, camera.Transform.Position.X);
        }

        /// <summary>The hero's stab is shown from close up, and so is the giant's fall, which begins during the stab.</summary>
        [Theory]
        [InlineData(false, false), InlineData(true, false), InlineData(false, true), InlineData(true, true)]
        public void AfterTwoCloseUpsAtTheSameTimeTheCameraReturns(bool firstEndsLast, bool areCalled)
        {
            var camera = world.Add("Main Camera");
            camera.Tag = "MainCamera";
            camera.Add<Camera>();
            var (stab, fall) = (Show(10, new(), areCalled), Show(20, new(), areCalled));
            // The later close-up wins. One Tick of 1.1 seconds then carries each event past its
            // wait and through its return. Whichever ends last, the camera must go back to 0,
            // where it was before both, and not to the other's target.
            Assert.Equal(20, camera.Transform.Position.X);
            (firstEndsLast ? fall : stab).Tick(1.1f);
            (firstEndsLast ? stab : fall).Tick(1.1f);
            Assert.Equal(0, camera.Transform.Position.X);
        }

        /// <summary>The second event is still returning the camera to the first one's close-up when that ends.</summary>
        [Fact]
        public void TheCameraDoesNotGoOnToACloseUpThatHasEnded()
        {
            var camera = world.Add("Main Camera");
            camera.Tag = "MainCamera";
            camera.Add<Camera>();
            var first = Show(10, new());
            var second = Show(20, new() { fade = true, time = new(0.5f) });
            second.Tick(1.1f);
            // Neither event is ticked here; only the world is stepped. That leaves the return of
            // 0.5 seconds unfinished when the first event ends.
            Pass(0.2f);
            first.Tick(1.1f);
            Pass(1);
            Assert.Equal(0, camera.Transform.Position.X);
        }

        /// <summary>An event shows something while a fight goes on, and ends during an attack's close-up.</summary>
        [Fact]
        public void AnAttackDoesNotReturnTheCameraToACloseUpThatHasEnded()
        {
            var camera = world.Add("Main Camera");
            camera.Tag = "MainCamera";
            camera.Add<Camera>();
            var talk = new MoveEvent([At(10)]).With(
                new ChangeCameraPositionStep { useObject = true, setPosition = true }, new WaitStep(), new InitialCameraPositionStep());
            talk.StartEvent(null, null);
            var stab = Show(20, new());
            // The talk ends first and must not take the camera away from the attack, so it stays
            // at 20. When the attack ends, the talk's place at 10 no longer counts and the camera
            // goes to 0.
            talk.Tick(1.1f);
            Assert.Equal(20, camera.Transform.Position.X);
            stab.Tick(1.1f);
            Assert.Equal(0, camera.Transform.Position.X);
        }

        /// <summary>Starts the event of an attack, which shows an object from close up.</summary>
        private BattleEvent Show(float x, InitialCameraPositionStep back, bool isCalled = false)
        {
            var closeUp = new ChangeCameraPositionStep
            {
                useObject = true, setPosition = true, onObject = new() { type = StepObjectType.FoundObjects, objectKey = new("seen") },
            };
            // The target is stored under the key that the close-up looks up. The step has no fade,
            // so the camera is there as soon as StartEvent returns, and the event then stands at
            // its WaitStep until the caller ticks it.
            var shown = new BattleEvent { FoundObjects = { ["seen"] = [At(x)] } }.With(isCalled ? Called(closeUp) : closeUp, new WaitStep(), back);
            shown.StartEvent(null, null);
            return shown;
        }

        /// <summary>The event leads the player into another scene and shows something there from close up.</summary>
        [Theory]
        [InlineData(false), InlineData(true)]
        public void AfterAChangeOfSceneTheCameraReturnsToItsPlaceInTheNewScene(bool isCalled)
        {
            var old = Shoot(0);
            var closeUp = new ChangeCameraPositionStep { useObject = true, setPosition = true };
            var visit = new MoveEvent([At(10)]).With(new WaitStep(), isCalled ? Called(closeUp) : closeUp, new WaitStep(), new InitialCameraPositionStep());
            visit.StartEvent(null, null);
            HaldenWrapper.Destroy(old);
            // The event isn't ticked while there is no camera, so it is still in its first wait
            // when the new scene's camera appears.
            Pass(0.1f);
            var camera = Shoot(50);
            Pass(1.5f, visit);
            Assert.Equal(10, camera.Transform.Position.X);
            Pass(1, visit);
            // The close-up began after the change of scene, so the place to return to is the new
            // camera's 50 and not the old one's 0.
            Assert.Equal((false, 50), (visit.Executing, camera.Transform.Position.X));

            WorldObject Shoot(float x)
            {
                var camera = world.Add("Main Camera");
                camera.Tag = "MainCamera";
                camera.Add<Camera>();
                camera.Transform.Position = new(x, 0, 0);
                return camera;
            }
        }

        /// <summary>Returns a step that calls another event, which only runs the given step.</summary>
        private static CallMoveEventStep Called(BaseEventStep only)
        {
            var asset = new TarvMoveEvent();
            asset.SetData(new MoveEvent().With(only));
            // The called event has no targets or found objects of its own. Sharing the caller's
            // lets a close-up inside it find what Show stored under "seen".
            return new() { eventAsset = asset, onObject = new() { aID = 0 }, shareFoundObjects = true };
        }

        [Theory]
        [InlineData("Arena", "\"Arena\": there is nobody to fight")]
        [InlineData("Ruin", "Speaker (WorldObject), step 0, Start Battle: found neither an arena nor anybody to fight")]
        public void AnEventContinuesIfItsBattleFindsNoEnemiesAndTheLogSaysSo(string place, string message)
        {
            var arena = world.Add("Arena");
            arena.Add<BattleComponent>();
            var listener = arena.Add<Listener>();
            // Actor 0 is the arena in both cases, so that the listener can be called afterwards.
            // Actor 1 is the one to fight: either the same arena, which has no enemies, or "Ruin",
            // which doesn't exist in this world.
            var talk = new GameEvent { blockingEvent = true, actor = [Find("Arena"), Find(place)] };
            world.Add("Speaker").AddEvent(talk.With(new StartBattleStep { onObject = new() { aID = 1 } }, EventsInTests.Call("Hear")), EventStartType.Autostart);
            Pass(0.5f);
            Assert.Equal((1, false, false), (listener.Heard, Tarv.Control.InEvent, Tarv.Control.InBattle));
            // Assert.Single also fails if anything else was logged, so the failed battle must
            // cause exactly one warning.
            Assert.StartsWith($"Warning: {message}", $"{Assert.Single(EngineLog.Lines)}");
        }

        [Fact]
        public void AnEditorOffersEachKindOfEventItsOwnSteps()
        {
            var steps = EventStepHelper.GetSteps(typeof(GameEvent));
            Assert.Equal(["Wait", "Base"], [steps[typeof(WaitStep)].help[0], steps[typeof(WaitStep)].subMenu[0]]);
            Assert.DoesNotContain(typeof(CalculateStep), steps.Keys);
            Assert.Contains(typeof(CalculateStep), EventStepHelper.GetSteps(typeof(BattleEvent)).Keys);
        }

        /// <summary>An event keeps only the data of its steps.</summary>
        [Fact]
        public void AFunctionInAStepIsReportedWhenTheEventIsBuilt()
        {
            // The function can't be stored as data, so building the event already logs an entry
            // that names MessageStep.
            var talk = new GameEvent().WithSteps(new WaitStep(), new FunctionStep(static () => { }));
            Assert.Contains(nameof(MessageStep), Assert.Single(EngineLog.Lines).Text);
            var running = new GameEvent();
            talk.Fill(running);
            running.StartEvent(null, null);
            // Two seconds carry the event past its WaitStep to the second step. FunctionStep has
            // no constructor without parameters, so it can't be created again from the data, and
            // the last log line says so.
            running.Tick(2);
            Assert.Contains("no constructor", EngineLog.Lines[^1].Text);
        }

        /// <summary>The automatic event tries to start in every frame, so it isn't lost.</summary>
        [Fact]
        public void ACallThatABlockingEventPreventsIsLoggedOnce()
        {
            var (level, ending) = (new GameEvent { blockingEvent = true }.With(new WaitStep { time = new(1) }), new GameEvent { blockingEvent = true }.With(new WaitStep()));
            Tarv.GlobalEvents.data =
            [
                new("New level") { eventAsset = level.ToAsset() },
                new("Ending") { eventAsset = ending.ToAsset() },
                new("Weather") { type = GlobalEventType.Auto, timeout = 0, eventAsset = ending.ToAsset() },
            ];
            Tarv.GlobalEvents.InitGlobalEvents();
            // "New level" starts and blocks for one second. Both calls of "Ending" are then
            // refused, but only one line may be logged, and none for "Weather", which tries again
            // by itself in every frame.
            foreach (var id in new[] { 0, 1, 1 })
                Tarv.GlobalEvents.CallGlobalEvent(id, null);
            Pass(0.5f);
            Assert.Contains("\"Ending\"", Assert.Single(EngineLog.Lines).Text);
        }

        private WorldObject At(float x)
        {
            var target = world.Add();
            target.Transform.Position = new(x, 0, 0);
            return target;
        }

        private static EventActor Find(string name) => new() { isFindObject = true, findObject = new() { name = name } };

        private static EventFloat Variable(string name)
        {
            // Besides building the setting, this writes 0.3 to the game's variables, so the event
            // that uses it waits 0.3 seconds.
            Tarv.Game.Variables.Set(name, 0.3f);
            return new() { type = NumberValueType.GameVariable, name = name };
        }

        private static string Names(List<WorldObject> objects) => string.Join(" ", objects.Select(thing => thing.Name));

        private void Pass(float seconds, BaseEvent? ticked = null)
        {
            // A frame lasts 0.05 seconds, so 20 frames make one second; a fraction of a frame is
            // rounded up. The world is stepped before the event in each frame. Hand over only an
            // event begun with StartEvent, since the world advances those attached to its objects.
            for (var frame = 0; frame < seconds * 20; frame++)
            {
                world.Step(0.05f);
                ticked?.Tick(0.05f);
            }
        }
    }

    public sealed class Listener : Script
    {
        public int Heard { get; set; }

        /// <summary>
        /// Events call this method by its name as a string, so renaming it breaks those calls
        /// without an error from the compiler.
        /// </summary>
        public void Hear() => Heard++;
    }
}

namespace TarvFramework.Events.Steps
{
    public sealed class FailingStep : BaseEventStep
    {
        /// <summary>
        /// The exception comes before any hand-over to the next step, so the event can't reach its
        /// end in the normal way.
        /// </summary>
        public override void Execute(BaseEvent baseEvent) => throw new InvalidOperationException("This step fails.");
    }

    /// <summary>
    /// The function comes in through the only constructor, so the step works as an object in memory
    /// but can't be created without arguments.
    /// </summary>
    internal sealed class FunctionStep(Action function) : BaseEventStep
    {
        protected override void Run(BaseEvent baseEvent) => function();
    }

    public sealed class CallingStep : BaseEventStep
    {
        public TarvGameEvent? asset;

        /// <summary>
        /// Passing the step's own next index tells the parent where to go on once the called event
        /// is over. All three kinds of data are shared with it.
        /// </summary>
        public override void Execute(BaseEvent baseEvent) => baseEvent.CallGlobalEvent(
            asset, next, shareVariables: true, shareSelectedData: true, shareFoundObjects: true);
    }

    public sealed class TravelStep : BaseEventStep
    {
        public string scene = "";
        public LoadSceneMode mode;

        public override void Execute(BaseEvent baseEvent)
        {
            // Each execution adds a new object with a changer for this one target; the next index
            // lets the event go on after the change of scene.
            var changer = World.Current.Add("Changer").Add<SceneChanger>();
            changer.target = [new(scene, -1) { loadSceneMode = mode }];
            baseEvent.ChangeScene(changer, next);
        }
    }
}
