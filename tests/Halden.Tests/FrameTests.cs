/*
 * Checks how a world carries its scripts, clock, routines and object lifetimes from frame to
 * frame. Small private scripts write their callbacks into counters or lists, a test moves the
 * world on with Step for one frame or Pass for a stretch of time, and then it compares what was
 * recorded. Clock, EngineLog, Gestures and World.Current are static, so each test creates its
 * world before it touches them, and disposes of it at the end. Destroy and input calls made
 * between two steps show their full effect in the next step, which is why many tests step once
 * more before they assert.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

public class FrameTests
{
    private sealed class Counter : Script
    {
        public int Frames, Steps, Lates;
        public float StepDelta;

        protected override void EveryFrame() => Frames++;
        protected override void LateInFrame() => Lates++;

        protected override void EveryPhysicsStep()
        {
            Steps++;
            // Clock.Delta is read inside the physics step because it must give the length of the
            // step there (0.02), not that of the frame (1/60).
            StepDelta = Clock.Delta;
        }
    }

    private sealed class Diary : Script
    {
        public readonly List<string> Lines = [];

        protected override void WhenCreated() => Lines.Add("created");
        protected override void WhenEnabled() => Lines.Add("enabled");
        protected override void WhenStarted() => Lines.Add("started");
        protected override void EveryFrame() => Lines.Add("frame");
        protected override void WhenDisabled() => Lines.Add("disabled");
        /// <summary>
        /// Asks for the object's state during the callback itself, since the object must still be
        /// usable while a script cleans up after itself.
        /// </summary>
        protected override void WhenDestroyed() => Lines.Add($"destroyed, {(WorldObject.IsAlive() ? "readable" : "gone")}");
    }

    [Fact]
    public void OneSecondHasSixtyFramesAndFiftyPhysicsSteps()
    {
        using var world = World.Create();
        var counter = world.Add().Add<Counter>();

        // One second in frames of 1/60 gives 60 frames, but physics advances in fixed steps of
        // 0.02, so it takes 50. Some frames therefore run no physics step.
        world.Pass(1, frame: 1f / 60);

        Assert.Equal((60, 50, 60), (counter.Frames, counter.Steps, counter.Lates));
        Assert.Equal(0.02f, counter.StepDelta);
        // Compared to four decimals, because adding 1/60 sixty times in floats does not give
        // exactly 1.
        Assert.Equal(1, Clock.Now, 4);
    }

    [Fact]
    public void TheCallbacksOfAScriptComeInOrder()
    {
        using var world = World.Create();
        var diary = world.Add().Add<Diary>();
        world.Step(0.1f);
        // The script is off during the whole second step, so that step adds no "frame" to the
        // diary.
        diary.Enabled = false;
        world.Step(0.1f);
        diary.Enabled = true;
        // Destroy only marks the object: the diary is still alive on the next line. The third step
        // then adds no "frame" although the script was enabled again, and it ends with "disabled"
        // and "destroyed".
        EngineObject.Destroy(diary.WorldObject);
        Assert.True(diary.IsAlive());
        world.Step(0.1f);

        Assert.Equal(["created", "enabled", "started", "frame", "disabled", "enabled", "disabled", "destroyed, readable"], diary.Lines);
        Assert.False(diary.IsAlive());
    }

    private sealed class Spawner : Script
    {
        public Counter? Made;

        /// <summary>
        /// The ??= makes one object in the first frame and keeps it afterwards, so the counts
        /// always belong to the same Counter.
        /// </summary>
        protected override void EveryFrame() => Made ??= World.Current.Add("made").Add<Counter>();
    }

    [Fact]
    public void ANewScriptIsStartedBeforeItIsDrawnAndGetsItsFirstFrameInTheNextOne()
    {
        using var world = World.Create();
        var spawner = world.Add().Add<Spawner>();
        world.Step(0.02f);
        // The counter is made while the frame callbacks run. It misses that round (0 frames) but
        // is ready for the late callbacks of the same step (1).
        Assert.Equal((0, 1), (spawner.Made!.Frames, spawner.Made.Lates));
        world.Step(0.02f);
        Assert.Equal(1, spawner.Made.Frames);
    }

    private sealed class Thrower : Script
    {
        protected override void EveryFrame() => throw new System.InvalidOperationException("broken");
    }

    [Fact]
    public void AnErrorEndsOnlyItsOwnCallback()
    {
        using var world = World.Create();
        world.Add().Add<Thrower>();
        // Added after the thrower, so its count of 1 shows that the exception did not end the
        // round of callbacks for the other scripts.
        var counter = world.Add().Add<Counter>();
        world.Step(0.1f);
        Assert.Equal(1, counter.Frames);
        Assert.Contains(EngineLog.Lines, line => line.Level == LogLevel.Error && line.Text.Contains("broken"));
    }

    /// <summary>Without a window, errors can be seen only if they are printed.</summary>
    [Fact]
    public void ErrorsWithoutAListenerArePrinted()
    {
        // Console.Error belongs to the whole process, so the former writer is kept and put back in
        // the finally block. Otherwise a failure here would leave later output going into this
        // StringWriter.
        var (former, printed) = (Console.Error, new StringWriter());
        // Other threads may write to the console meanwhile, and a StringWriter is not made for use
        // by several threads.
        Console.SetError(TextWriter.Synchronized(printed));
        try
        {
            using var world = World.Create();
            EngineLog.Error("Nobody heard of the mill.");
            EngineLog.Warning("The mill is old.");
            // A listener that does nothing is enough: what counts is that somebody is subscribed,
            // so the next error must not be printed.
            world.Log.Written += static _ => { };
            EngineLog.Error("Somebody heard of the mill.");
        }
        finally
        {
            Console.SetError(former);
        }
        Assert.Contains("Nobody heard of the mill.", printed.ToString());
        Assert.DoesNotContain("Somebody heard", printed.ToString());
        // This warning was logged before the listener came, so it shows that warnings are not
        // printed even when nobody listens.
        Assert.DoesNotContain("The mill is old.", printed.ToString());
    }

    [Theory]
    [InlineData(typeof(IOException))]                   // the disk is full
    [InlineData(typeof(UnauthorizedAccessException))]   // the output is closed
    public void TheGameGoesOnIfItsOutputCannotBeWritten(Type error)
    {
        using var world = World.Create();
        // An attribute can hold a type but not an exception object, so the listener creates the
        // exception from its type when a line is written.
        world.Log.Written += _ => throw (Exception)Activator.CreateInstance(error)!;
        EngineLog.Message("The mill burns.");
        // Single also proves that the failing listener added no second line, which could have
        // called the listener again and failed again.
        Assert.Equal("The mill burns.", Assert.Single(EngineLog.Lines).Text);
    }

    private sealed class Worker : Script
    {
        public readonly List<string> Done = [];

        /// <summary>
        /// Leaves one entry until the wait is over and two afterwards, so the length of Done tells
        /// how far the routine came.
        /// </summary>
        public IEnumerator<Wait> Work()
        {
            Done.Add("begun");
            yield return Wait.Seconds(0.5f);
            Done.Add("resumed");
        }

        private void Tick() => Done.Add("tick");
    }

    [Theory]
    [InlineData(0.5f, 9, 1)]    // at half speed, a wait of half a second takes a whole one
    [InlineData(0.5f, 10, 2)]
    [InlineData(0f, 100, 1)]
    public void RoutinesWaitInScaledTime(float scale, int frames, int done)
    {
        using var world = World.Create();
        var worker = world.Add().Add<Worker>();
        Clock.Scale = scale;
        worker.StartRoutine(worker.Work());
        // Nine frames of 0.1 at scale 0.5 make 0.45 seconds, too little for the wait of 0.5. The
        // tenth completes it. At scale 0 even 100 frames add nothing, and "begun" stays alone.
        for (var i = 0; i < frames; i++)
            world.Step(0.1f);
        Assert.Equal(done, worker.Done.Count);
    }

    [Theory]
    [InlineData(float.NaN, 1, 0.1f)]
    [InlineData(float.PositiveInfinity, 1, 0.1f)]
    [InlineData(1e30f, 100, 10)]
    public void AnInvalidTimeScaleDoesNotStopTheGame(float scale, float kept, float passed)
    {
        using var world = World.Create();
        Clock.Scale = scale;
        world.Step(0.1f);
        // A scale that is not finite falls back to 1, so a step of 0.1 passes 0.1. The finite 1e30
        // is cut to 100, and the same step passes 10.
        Assert.Equal((kept, passed), (Clock.Scale, Clock.Now));
        // Values that are not finite are logged once. A value that is merely too large is limited
        // without a log line.
        Assert.Equal(float.IsFinite(scale) ? 0 : 1, EngineLog.Lines.Count(line => line.Text.Contains("Clock.Scale")));
    }

    [Theory]
    [InlineData(float.NaN, 1)]
    [InlineData(float.PositiveInfinity, float.PositiveInfinity)]
    [InlineData(1e30f, float.PositiveInfinity)]
    [InlineData(0.1f, float.NaN)]
    [InlineData(-1, 1)]
    public void AFrameOfInvalidLengthIsLoggedAndTakesNoTime(float seconds, float longest)
    {
        using var world = World.Create();
        world.Step(seconds, longest);
        Assert.Equal((0, 0), (Clock.Now, Clock.RealNow));
        // ToString puts the level before the text, so this checks both that the line is an error
        // and that it names Step.
        Assert.StartsWith("Error: Step(", Assert.Single(EngineLog.Lines).ToString());
        // A normal frame afterwards must count in full. If a NaN had got into the clock, every
        // later sum would be NaN as well.
        world.Step(0.1f);
        Assert.Equal(0.1f, Clock.Now);
    }

    [Fact]
    public void AFrequentRepeatedCallComesOncePerFrameEvenIfItsObjectIsInactive()
    {
        using var world = World.Create();
        var worker = world.Add().Add<Worker>();
        // The interval of 0.01 is shorter than a frame of 1/60, so 100 calls would fall due in a
        // second. They are limited to one per frame, which makes 60.
        worker.CallEvery("Tick", 0, 0.01f);
        worker.StartRoutine("Work");
        // Deactivating the object treats the two differently: the repeated call goes on, while the
        // routine does not get past its wait of half a second.
        worker.WorldObject.Active = false;
        world.Pass(1, frame: 1f / 60);
        Assert.Equal(60, worker.Done.Count(line => line == "tick"));
        Assert.DoesNotContain("resumed", worker.Done);
    }

    [Fact]
    public void ObjectsMarkedForDestructionAreReadableButCannotBeFound()
    {
        using var world = World.Create();
        var hero = world.Add("Hero");
        var hand = world.Add("Hand", hero);
        hand.Tag = "weapon";
        EngineObject.Destroy(hero);

        Assert.True(hand.IsAlive());
        Assert.Same(hand, hero.Child("Hand"));
        // Looking up a child by name must not allocate memory when it is repeated, so scripts can
        // do it in every frame.
        Assert.Equal(0, Allocated.ByRepeating(() => hero.Child("Hand")));
        Assert.Null(world.Find("Hero"));
        // Only the parent was passed to Destroy, but the mark covers its children too: the search
        // by tag skips the hand at once, before any step.
        Assert.Null(world.FindWithTag("weapon"));
        world.Step(0.1f);
        Assert.False(hand.IsAlive());
    }

    [Fact]
    public void RotationsAreLeftHanded()
    {
        using var world = World.Create();
        var transform = world.Add().Transform;
        transform.EulerAngles = new(30, 90, 0);
        // A turn of 90 degrees about Y takes forward from +Z to +X, and a positive 30 about X tips
        // it down: (cos 30, -sin 30, 0). With the other handedness the signs would differ.
        Assert.Equal(new Vector3(0.866f, -0.5f, 0), Round(transform.Forward));
        Assert.Equal(new Vector3(0, 0, -1), Round(transform.Right));
        Assert.Equal(new Vector3(30, 90, 0), transform.EulerAngles);
    }

    [Fact]
    public void AChildKeepsItsPlaceWhenItChangesItsParentAndCirclesAreRefused()
    {
        using var world = World.Create();
        var (a, b) = (world.Add("a").Transform, world.Add("b").Transform);
        // The parent is moved, turned and scaled, so the child keeps its place only if its local
        // values are computed anew. Its world scale of 1 needs a local scale of 0.5 here.
        a.SetPlace(new(1, 2, 3), Maths.FromEuler(new(0, 90, 0)));
        a.LocalScale = new(2, 2, 2);
        b.Position = new(5, 5, 5);
        b.Parent = a;
        Assert.Equal(new Vector3(5, 5, 5), Round(b.Position));
        Assert.Equal(Vector3.One, Round(b.WorldScale));
        // b already hangs under a, so this would close a circle. The assignment has no effect, and
        // a stays without a parent.
        a.Parent = b;
        Assert.Null(a.Parent);
    }

    /// <summary>
    /// Adding 0 turns the negative zero that comes from rounding a tiny negative number into a
    /// plain zero.
    /// </summary>
    private static Vector3 Round(Vector3 v) =>
        new(System.MathF.Round(v.X, 3) + 0f, System.MathF.Round(v.Y, 3) + 0f, System.MathF.Round(v.Z, 3) + 0f);

    private sealed class Neighbour : Script
    {
        public List<string>? Heard;
        public System.Action? Act;

        public void Hear(Finger finger)
        {
            Heard!.Add(Name);
            Act?.Invoke();
        }
    }

    [Fact]
    public void ListenersDisabledOrDestroyedByAnEarlierOneAreNotNotified()
    {
        using var world = World.Create();
        var heard = new List<string>();
        var all = new[] { "off", "first", "destroyed", "switched off", "last" }.Select(name => world.Add(name).Add<Neighbour>()).ToArray();
        foreach (var one in all)
        {
            one.Heard = heard;
            Gestures.TouchDown += one.Hear;
        }
        // Scripts that were disabled before the event still receive it. Scripts that an earlier listener disables during the event don't.
        all[0].Enabled = false;
        // Runs in the middle of the event. "first" has index 1, so it hits the listeners at 2 and
        // 3 before their turn, while "last" must still be notified.
        all[1].Act = () =>
        {
            EngineObject.Destroy(all[2].WorldObject);
            all[3].Enabled = false;
        };
        world.Touch(0, new(1, 1));
        world.Step(0.02f);
        Assert.Equal(["off", "first", "last"], heard);
    }

    private sealed class Lingering : Script
    {
        public int Rounds;

        /// <summary>
        /// Starts both kinds of delayed work from the last callback. Both would raise Rounds, so
        /// one number shows whether either of them ran.
        /// </summary>
        protected override void WhenDestroyed()
        {
            CallEvery("Count", 0, 0);
            StartRoutine(Work());
        }

        private void Count() => Rounds++;

        private IEnumerator<Wait> Work()
        {
            for (; ; Rounds++)
                yield return Wait.Frame;
        }
    }

    [Fact]
    public void RoutinesStartedByAScriptThatIsBeingDestroyedDoNotRun()
    {
        using var world = World.Create();
        var lingering = world.Add().Add<Lingering>();
        EngineObject.Destroy(lingering);
        world.Pass(0.1f);
        Assert.Equal(0, lingering.Rounds);
    }

    [Theory]
    [InlineData("stopped")]
    [InlineData("destroyed")]
    [InlineData("both stopped")]
    public void ARoutineGoesOnWhenTheOneItWaitsForIsStopped(string how)
    {
        using var world = World.Create();
        var (worker, waiting) = (world.Add().Add<Worker>(), world.Add().Add<Worker>());
        var work = worker.StartRoutine(worker.Work());
        waiting.StartRoutine(WaitFor(work, waiting.Done));
        // After 0.1 seconds the awaited routine is still in its wait of 0.5, so it is stopped
        // unfinished.
        world.Step(0.1f);
        if (how == "destroyed")
            EngineObject.DestroyNow(worker.WorldObject);
        else
            worker.StopAllRoutines();
        if (how == "both stopped")
            waiting.StopAllRoutines();
        // By the end 0.3 seconds have passed, less than the 0.5 the other routine needed. "went
        // on" can therefore come only from its being stopped, not from its normal end.
        world.Step(0.1f);
        world.Step(0.1f);
        Assert.Equal(how == "both stopped" ? [] : ["went on"], waiting.Done);

        static IEnumerator<Wait> WaitFor(Routine? other, List<string> done)
        {
            yield return Wait.For(other);
            done.Add("went on");
        }
    }

    [Fact]
    public void TheOuterWorldIsCurrentAgainAfterAnInnerOne()
    {
        using var outer = World.Create();
        var inner = World.Create();
        var innermost = World.Create();
        // Disposed out of order on purpose, hence no using. When the innermost world ends, the one
        // before it is gone already, so the outer one must become current.
        inner.Dispose();
        innermost.Dispose();
        Assert.Same(outer, World.Current);
    }

    /// <summary>
    /// Has no members and is not a component type, so a search for it has to compare the scripts
    /// with an interface.
    /// </summary>
    private interface IFoe;

    private sealed class Wolf : Script, IFoe;

    private sealed class Bear : Script, IFoe;

    [Fact]
    public void ComponentsAreFoundByClassAndInterfaceInTheOrderOfTheirCreation()
    {
        using var world = World.Create();
        Assert.Empty(world.FindAll<IFoe>());
        var wolf = world.Add("first").Add<Wolf>();
        world.Add("second").Add<Bear>();
        world.Add("third").Add<Wolf>();
        world.Add("off").Add<Wolf>().WorldObject.Active = false;
        Assert.Equal(["first", "second", "third"], world.FindAll<IFoe>().Cast<Component>().Select(foe => foe.Name));
        Assert.Equal(["first", "third"], world.FindAll(typeof(Wolf)).Select(foe => foe.Name));
        Assert.Same(wolf, world.Find<IFoe>());
        EngineObject.Destroy(wolf);
        Assert.Equal("second", ((Component)world.Find<IFoe>()!).Name);
        world.Step(0.1f);
        // Four scripts were added. The first wolf is destroyed by now and the one on "off" is
        // inactive, which leaves two.
        Assert.Equal(2, world.FindAll<Script>().Count);
    }
}
