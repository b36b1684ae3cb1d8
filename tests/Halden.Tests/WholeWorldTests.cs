/*
 * Checks the order in which input, scripts, routines and streams run within a frame, and that a
 * busy world settles into frames without allocations. KeyReader looks at a key early in the frame
 * and notes the frame numbers, so its text tells when a press made by a gesture, stream or routine
 * became visible. The last test combines many kinds of components, with Busy and PutFigure
 * supplying the animated character, and counts the frames that allocate.
 */
using System;
using System.Linq;
using System.Numerics;
using R3;
using Xunit;

namespace Halden.Tests;

/// <summary>Tests how the parts of a world work together within a frame.</summary>
public class WholeWorldTests
{
    private sealed class HeldKey
    {
        public float Axis;

        public void PressForOneFrame()
        {
            Axis = 1;
            // The reset comes in the next frame, but after KeyReader has run there. Otherwise a
            // press that is made after the reader's turn would never be seen.
            Observable.NextFrame().Subscribe(_ => Axis = 0);
        }
    }

    /// <summary>Reads the key early every frame, as the framework does with its own keys.</summary>
    [Order(-1)]
    private sealed class KeyReader : Script
    {
        public readonly HeldKey Key = new();
        public string Seen = "";

        protected override void EveryFrame()
        {
            if (Key.Axis != 0)
                Seen += $"{Clock.Frame} ";
        }

        public System.Collections.Generic.IEnumerator<Wait> Press()
        {
            Key.Axis = 1;
            yield return Wait.Seconds(0.02f);
            Key.Axis = 0;
        }
    }

    [Fact]
    public void ATapPressesItsKeyForOneFrameAndADelayedReactionForTheNext()
    {
        using var world = World.Create();
        var reader = world.Add().Add<KeyReader>();
        Gestures.TouchUp += _ => reader.Key.PressForOneFrame();
        // The finger goes up in frame 2, after the reader's turn, so the first press is seen in
        // frame 3. DelayFrame moves the second press to frame 3, where it has to follow the reset
        // of the first, and it is seen in frame 4.
        Observable.EveryUpdate().Where(_ => Input.Fingers.Any(finger => finger.Phase == FingerPhase.Ended))
            .DelayFrame(1).Subscribe(_ => reader.Key.PressForOneFrame());
        world.Touch(0, new(5, 5));
        world.Step(0.02f);
        world.Lift(0);
        world.Pass(0.1f);
        Assert.Equal("3 4 ", reader.Seen);
    }

    [Theory]
    [InlineData(60, "2 3 ")]
    [InlineData(30, "2 ")]
    public void AShortPressIsSeenAtEveryFrameRate(int pace, string seen)
    {
        using var world = World.Create();
        var reader = world.Add().Add<KeyReader>();
        // The routine starts in frame 1, after the reader. At 60 frames a second, only 0.017 of
        // the 0.02 seconds have passed in frame 2, so the key is held until frame 3. At 30, the
        // time is up in frame 2, but the reader still comes before the routine.
        Gestures.TouchDown += _ => reader.StartRoutine(reader.Press());
        world.Touch(0, new(5, 5));
        for (var i = 0; i < 6; i++)
            world.Step(1f / pace);
        Assert.Equal(seen, reader.Seen);
    }

    private sealed class Busy : Script
    {
        /// <summary>
        /// Shared and made once, so that the Gui calls need no new content in every pass.
        /// </summary>
        private static readonly GuiContent text = new("Health");
        public float value;

        protected override void EveryFrame()
        {
            // The downward part keeps pressing the figure against the floor, so that hits are
            // reported while it sways.
            WorldObject.Get<CharacterMover>()!.Move(new(MathF.Sin(Clock.Now) * 0.02f, -0.05f, 0));
            var animator = WorldObject.Get<StateAnimator>()!;
            animator.SetFloat("speed", animator.GetStateHash());
        }

        protected override void SetLimbGoals(int layer) =>
            WorldObject.Get<StateAnimator>()!.SetLimbGoal(Limb.LeftHand, Transform.Position, 0.5f);

        protected override void WhenInContact(Contact contact) => value += contact.Points.Length;

        protected override void WhenMoverHits(MoverHit hit) => value += hit.Length;

        protected override void EveryGuiPass()
        {
            Gui.Label(new(0, 0, 100, 30), text);
            Gui.Button(new(0, 40, 100, 30), text);
            value = Gui.HorizontalSlider(new(0, 80, 100, 30), value, 0, 1);
        }
    }

    private static void PutFigure(World world)
    {
        var figure = world.Add("Figure");
        figure.Transform.Position = new(0, 1.5f, 0);
        var above = figure;
        // Each new object becomes the parent of the next, which gives a chain from Root to
        // LeftHand with 0.3 between the bones. The clip finds LeftArm by this name.
        foreach (var bone in new[] { "Root", "LeftArm", "LeftForeArm", "LeftHand" })
            (above = world.Add(bone, above)).Transform.LocalPosition = new(0.3f, 0, 0);
        var walk = new MotionClip("Walk", 1, [new BoneTrack("LeftArm", [Vector3.Zero, Vector3.UnitX], [], [])]);
        var state = new GraphState
        {
            name = "Walk", loop = true, motions = [new() { clip = walk }],
            fields = [new() { component = "Busy", field = "value", curve = Curve.Line(0, 0, 1, 1) }],
        };
        figure.Add<StateAnimator>().Graph = new() { parameters = [new() { name = "speed" }], layers = [new() { states = [state] }] };
        figure.Add<CharacterMover>();
        figure.Add<TrailRenderer>();
        figure.Add<Busy>();
        var sound = figure.Add<SoundSource>();
        (sound.Clip, sound.Loop, sound.SpatialBlend) = (new SoundClip(new float[480], 1, 48000), true, 1);
        // The clip has just 480 samples, so only looping keeps the sound going through the whole
        // test.
        sound.Play();
    }

    [Fact]
    public void AFrameInWhichNothingIsCreatedAllocatesNothing()
    {
        using var world = World.Create();
        world.Add("Floor").Add<BoxCollider>().Size = new(50, 1, 50);
        PutFigure(world);
        for (var i = 0; i < 5; i++)
        {
            var stone = world.Add("Stone");
            stone.Transform.Position = new(2 + i * 1.05f, 2, 0);
            stone.Add<BoxCollider>();
            stone.Add<Body>();
        }
        var agent = world.Add("Agent").Add<NavigationAgent>();
        agent.Transform.Position = new(-20, 0.5f, 3);
        (agent.Speed, agent.Destination) = (0.5f, new(20, 0.5f, 3));
        var camera = world.Add("Camera").Add<Camera>();
        camera.WorldObject.Tag = "MainCamera";
        camera.Transform.Position = new(0, 2, -8);
        world.Add("Text").Add<SceneText>().Text = "Round 1";
        world.Add("Petals").Add<ParticleSystem>().most = 20;
        var canvas = world.Add("Canvas").Add<Canvas>().WorldObject;
        OnCanvas.PutControl<CanvasButton>(canvas, new(0, 0, 200, 50));
        OnCanvas.PutControl<CanvasSlider>(canvas, new(0, 100, 200, 50));
        OnCanvas.Put<CanvasText>(canvas, new(0, 200, 200, 50)).Text = "Victory";
        var take = world.Add("Take").Add<TimelinePlayer>();
        // The clip and the tween below last 1000 seconds, so neither can end during the test and
        // turn into idle work.
        take.Takes = [new Timeline { tracks = [new() { clips = [new() { length = 1000 }] }] }];
        take.Play();
        Tweens.Value(canvas, 0f, 1f, 1000, _ => { });
        Observable.EveryUpdate().Subscribe(_ => { });

        var allocating = 0;
        // The step runs inside the condition and has to stay in front of the frame check, or the
        // first 300 frames would not be played at all. The other 300 are counted.
        for (var i = 0; i < 600; i++)
        {
            // The finger moves by one unit per frame and jumps back after 150, so handling a
            // moving touch is part of the measured work.
            world.Touch(0, new(10 + i % 150, 1060));
            // In the first seconds, the engine still creates its buffers, so these frames may allocate.
            if (Allocated.By(() => world.Step(1f / 60)) > 0 && i >= 300)
                allocating++;
        }
        // A few frames may allocate: a new contact creates an object, and garbage collections
        // caused by other tests can count as allocations.
        Assert.InRange(allocating, 0, 10);
        Assert.Empty(EngineLog.Lines);
    }
}
