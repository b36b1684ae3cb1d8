/*
 * Tests the two ways to animate a figure: ClipPlayer, which plays clips by name, and
 * StateAnimator, which moves through the states of a graph. Figure builds a parent with one bone,
 * "Arm", and Rise makes clips for that bone, so its height shows which clip plays, how far it has
 * got and with what weight. Time moves only through World.Step, which makes the expected heights
 * exact sums of the steps. The last tests add longer chains of bones to check limb goals and foot
 * placement.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

public class AnimationTests
{
    /// <summary>Returns a clip that moves the bone "Arm" evenly, by default from height 0 to 1.</summary>
    private static MotionClip Rise(string name, float seconds, float from = 0, float to = 1)
    {
        // One key more than the number of intervals, so that the last key lands exactly on the end
        // height. The clip must last at least one interval, because keys - 1 is the divisor below.
        var keys = (int)(seconds * MotionClip.Rate) + 1;
        var way = new Vector3[keys];
        for (var i = 0; i < keys; i++)
            way[i] = new(0, from + (to - from) * i / (keys - 1), 0);
        return new MotionClip(name, seconds, [new BoneTrack("Arm", way, [], [])]);
    }

    private static (WorldObject Figure, Transform Arm) Figure(World world)
    {
        var figure = world.Add("Figure");
        return (figure, world.Add("Arm", figure).Transform);
    }

    private sealed class Listener : Script
    {
        public readonly List<string> Heard = [];

        /// <summary>
        /// Called by name through the "Hit" event in Graph, whose number 7 arrives as a whole
        /// number and gives "hit 7".
        /// </summary>
        private void Hit(int strength) => Heard.Add($"hit {strength}");
        private void Step() => Heard.Add("step");
    }

    [Fact]
    public void ClipsMoveBonesByNameAndHoldTheLastPose()
    {
        using var world = World.Create();
        var (figure, arm) = Figure(world);
        var player = figure.Add<ClipPlayer>();
        player.Add(Rise("Rise", 1));

        player.Play("Rise");
        // An unknown name must not interrupt the clip that is playing.
        player.Play("No such clip");
        world.Step(0.5f);
        Assert.Equal(0.5f, arm.LocalPosition.Y, 3);
        player.Play("Rise");    // a clip that is already playing continues
        // The clip has now had 0.5 + 0.6 = 1.1 seconds and is over. Had the second Play restarted
        // it, the arm would be at 0.6.
        world.Step(0.6f);

        Assert.Equal(1, arm.LocalPosition.Y, 3);
        Assert.False(player.IsPlaying("Rise"));
        // Once a clip has ended, Play starts it from the beginning again.
        player.Play("Rise");
        Assert.Equal(0, player["Rise"]!.Time);
    }

    private sealed class Starter : Script
    {
        public void PlaySoon() => CallLater(nameof(Play), 0.1f);

        private void Play() => WorldObject.Get<ClipPlayer>()!.Play("Hold");
    }

    /// <summary>If the pose began a frame late, the player would see the figure jerk.</summary>
    [Fact]
    public void AClipPlayedByADelayedCallIsVisibleInTheSameFrame()
    {
        using var world = World.Create();
        var (figure, arm) = Figure(world);
        // Both ends are at height 1, so even the first moment of the clip differs from the arm's
        // resting height of 0.
        figure.Add<ClipPlayer>().Add(Rise("Hold", 1, from: 1));
        figure.Add<Starter>().PlaySoon();
        // This single step must both make the delayed call and apply the pose.
        world.Step(0.1f);
        Assert.Equal(1, arm.LocalPosition.Y, 3);
    }

    [Fact]
    public void CopiesOfAFigureBeginWithTheClipThatPlaysAtStart()
    {
        using var world = World.Create();
        var (figure, _) = Figure(world);
        var player = figure.Add<ClipPlayer>();
        player.Add(Rise("Rise", 1));
        player.PlaysAtStart = "Rise";
        var copy = world.Copy(figure);
        world.Step(0.5f);
        // The arm is read from the copy's own child, since the original has a separate one.
        Assert.Equal(0.5f, copy.Transform.Children[0].LocalPosition.Y, 3);
    }

    [Fact]
    public void ACrossFadeBlendsTwoClipsAndAQueuedClipWaits()
    {
        using var world = World.Create();
        var (figure, arm) = Figure(world);
        var player = figure.Add<ClipPlayer>();
        // Each clip holds one height (0, 1 or 5), so the arm's height directly shows the weights
        // of the blend.
        player.Add(Rise("Low", 10, 0, 0), loop: true);
        player.Add(Rise("High", 1, 1, 1));
        player.Add(Rise("Last", 1, 5, 5));

        player.Play("Low");
        player.CrossFade("High", 0.4f);
        player.PlayQueued("Last");
        // Half of the 0.4 second fade has passed, so the arm is halfway between 0 and 1.
        world.Step(0.2f);
        Assert.Equal(0.5f, arm.LocalPosition.Y, 3);
        // The fade is over after 0.5 seconds. It must stop "Low", which would otherwise loop for
        // ever.
        world.Step(0.3f);
        Assert.False(player.IsPlaying("Low"));
        // "High" lasts 1 second and has now had 1.1, so the queued clip takes over, and the next
        // step shows its height of 5.
        world.Step(0.6f);
        world.Step(0.1f);
        Assert.Equal(5, arm.LocalPosition.Y, 3);
    }

    [Fact]
    public void AClipAnimatesFieldsOfComponentsByTheirStoredNames()
    {
        using var world = World.Create();
        var (figure, _) = Figure(world);
        var (light, shape, player) = (figure.Add<Light>(), figure.Add<SphereCollider>(), figure.Add<ClipPlayer>());
        player.Clips =
        [
            new()
            {
                // The curves run over the clip's 2 seconds. After 1 second the intensity is half
                // of 8, which is 4, and the radius is half of 2, which is 1. The field "kind"
                // stays at 1 and checks that a field that is not a plain decimal number can be
                // written too.
                clip = Rise("Grow", 2), fields =
                [
                    new() { component = "Light", field = "intensity", curve = Curve.Line(0, 0, 2, 8) },
                    new() { component = "SphereCollider", field = "radius", curve = Curve.Line(0, 0, 2, 2) },
                    new() { component = "Light", field = "kind", curve = Curve.Line(0, 1, 2, 1) },
                ],
            },
        ];
        player.Play("Grow");
        world.Step(1);

        Assert.Equal(4, light.Intensity, 3);
        // The bounds span the diameter, twice the radius of 1.
        Assert.Equal(2, shape.Bounds.Size.X, 3);
        Assert.Empty(world.Log.Lines);
    }

    private sealed class Brittle : Script
    {
        /// <summary>
        /// Throws whenever the clip writes the field "strain".
        /// </summary>
        public float Strain { get => 0; set => throw new InvalidOperationException("It breaks."); }
    }

    [Fact]
    public void AFailingFieldDoesNotStopOtherFigures()
    {
        using var world = World.Create();
        var arms = new Transform[2];
        for (var i = 0; i < 2; i++)
        {
            (var figure, arms[i]) = Figure(world);
            figure.Add<Brittle>();
            var player = figure.Add<ClipPlayer>();
            // Only the first figure has the failing field; the second plays the same movement
            // without it.
            player.Clips = [new() { clip = Rise("Rise", 2), fields = i == 0 ? [new() { component = "Brittle", field = "strain" }] : [] }];
            player.Play("Rise");
        }
        world.Step(1);
        world.Step(1);
        Assert.Equal(1, arms[1].LocalPosition.Y, 3);
        // Single also requires that the error is logged once, although the clip is applied in two
        // steps.
        Assert.Contains("It breaks.", Assert.Single(EngineLog.Lines).Text);
    }

    /// <summary>
    /// Builds a new graph at each call, so a test may change its own without affecting others.
    /// "Rest" stays at height 0 and leaves for "Cut" on the trigger "Go". "Cut" returns to "Rest"
    /// when its clip has run once. No transition leads to "Height", so tests enter it with Play.
    /// </summary>
    private static AnimatorGraph Graph() => new()
    {
        parameters = [new() { name = "Go", kind = ParameterKind.Trigger }, new() { name = "Height" }],
        layers =
        [
            new()
            {
                // The order counts: the animator begins in the first state, and one test reaches
                // "Height" as the third.
                states =
                [
                    new()
                    {
                        name = "Rest", loop = true, motions = [new() { clip = Rise("Rest", 2, 0, 0) }],
                        transitions = [new() { to = "Cut", fade = 0, conditions = [new() { parameter = "Go" }] }],
                    },
                    new()
                    {
                        name = "Cut", motions = [new() { clip = Rise("Cut", 1) }],
                        events = [new() { time = 0.3f, method = "Hit", passNumber = true, number = 7, isWhole = true }],
                        transitions = [new() { to = "Rest", fade = 0, after = 1 }],
                    },
                    new()
                    {
                        name = "Height", blendX = "Height", loop = true,
                        motions = [new() { clip = Rise("A", 1, 1, 1), x = 0 }, new() { clip = Rise("B", 2, 3, 3), x = 1 }],
                    },
                ],
            },
        ],
    };

    [Fact]
    public void ATriggerLeadsToItsStateOnceAndASkippedEventStillFires()
    {
        using var world = World.Create();
        var (figure, _) = Figure(world);
        var parent = world.Add("Handler");
        var listener = parent.Add<Listener>();
        // The listener sits on the parent, so an event must also reach scripts above the animated
        // figure.
        figure.Transform.Parent = parent.Transform;
        var animator = figure.Add<StateAnimator>();
        animator.Graph = Graph();
        // Setting a parameter that the graph lacks must not throw.
        animator.SetFloat("Unknown", 3);

        world.Step(0.1f);
        animator.SetTrigger("Go");
        world.Step(0.1f);
        Assert.Equal("Cut", animator.GetState());
        Assert.Equal(StateAnimator.Hash("Base Layer.Cut"), animator.GetStateHash());
        // This step jumps from before the event at 0.3 to well after it, and the event must still
        // fire.
        world.Step(0.5f);
        Assert.Equal(["hit 7"], listener.Heard);
        world.Step(0.6f);
        world.Step(0.1f);
        Assert.Equal("Rest", animator.GetState());
        // A second "hit 7" would mean that the event had fired twice or that the trigger had not
        // been used up.
        Assert.Equal(["hit 7"], listener.Heard);
    }

    [Fact]
    public void ACrossFadeLastsForAShareOfThePreviousState()
    {
        using var world = World.Create();
        var animator = Figure(world).Figure.Add<StateAnimator>();
        animator.Graph = Graph();
        world.Step(0.05f);
        animator.CrossFade("Cut", 0.1f);    // a tenth of the previous state's two seconds
        // The fade lasts 0.1 × 2 = 0.2 seconds: it is still running at 0.15 and over at 0.21.
        world.Step(0.15f);
        Assert.True(animator.IsInTransition());
        world.Step(0.06f);
        Assert.False(animator.IsInTransition());
    }

    [Fact]
    public void BlendedClipsAreWeightedByTheirParameter()
    {
        using var world = World.Create();
        var (figure, arm) = Figure(world);
        var animator = figure.Add<StateAnimator>();
        animator.Graph = Graph();
        animator.Play("Height");
        animator.SetFloat("Height", 0.25f);
        world.Step(0.1f);
        // A quarter of the way from 1 to 3 gives 0.75 × 1 + 0.25 × 3 = 1.5.
        Assert.Equal(1.5f, arm.LocalPosition.Y, 3);
    }

    [Fact]
    public void AStateThatKeepsItsBlendIgnoresLaterValues()
    {
        using var world = World.Create();
        var (figure, arm) = Figure(world);
        var graph = Graph();
        graph.layers[0].states[2].keepsBlend = true;
        var animator = figure.Add<StateAnimator>();
        animator.Graph = graph;
        var heights = new List<float>();
        // The first round enters the state with 0 and stays at height 1 although the parameter
        // becomes 1. The second enters with 1 and stays at 3 although it becomes 0. Play must
        // therefore restart the state and take the new value.
        for (var next = 1f; next >= 0; next--)
        {
            animator.Play("Height");
            world.Step(0.1f);
            heights.Add(arm.LocalPosition.Y);
            // The current state must ignore this value, which is meant for the next one.
            animator.SetFloat("Height", next);
            world.Step(0.1f);
            heights.Add(arm.LocalPosition.Y);
        }
        Assert.Equal([1, 1, 3, 3], heights);
    }

    [Fact]
    public void AShortClipThatCanBlendWithALongOneKeepsItsPace()
    {
        using var world = World.Create();
        var (figure, arm) = Figure(world);
        var graph = Graph();
        // With the parameter at 1, only "Short" counts, so half a second is half of its rise. If
        // the lengths were averaged to 2.5 seconds, the arm would only reach 0.2.
        Array.Find(graph.layers[0].states, state => state.name == "Height")!.motions =
            [new() { clip = Rise("Long", 4, 0, 0), x = 0 }, new() { clip = Rise("Short", 1, 0, 1), x = 1 }];
        var animator = figure.Add<StateAnimator>();
        animator.Graph = graph;
        animator.SetFloat("Height", 1);
        animator.Play("Height");
        world.Step(0.5f);
        Assert.Equal(0.5f, arm.LocalPosition.Y, 3);
    }

    private sealed class Reacher : Script
    {
        protected override void SetLimbGoals(int layer) =>
            WorldObject.Get<StateAnimator>()!.SetLimbGoal(Limb.RightHand, new(0.6f, 0.9f, 0.2f), 1);
    }

    [Fact]
    public void AHandReachesItsGoal()
    {
        using var world = World.Create();
        var (figure, bone) = Figure(world);
        // Shoulder, elbow and hand, each placed relative to the bone before it. The goal lies
        // about 0.64 from the shoulder and the arm is about 1 long, so the elbow has to bend to
        // reach it.
        foreach (var (name, at) in new[] { ("RightArm", Vector3.UnitY), ("RightForeArm", new(0.5f, 0, 0)), ("RightHand", new(0.5f, 0, -0.05f)) })
        {
            bone = world.Add("rig:" + name, bone.WorldObject).Transform;
            bone.LocalPosition = at;
        }
        figure.Add<StateAnimator>().Graph = Graph();
        figure.Add<Reacher>();
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.InRange(Vector3.Distance(new(0.6f, 0.9f, 0.2f), bone.Position), 0, 0.005f);
    }

    [Fact]
    public void AFootIsLiftedOntoAStep()
    {
        using var world = World.Create();
        var (figure, bone) = Figure(world);
        // Hip, knee and foot: the offsets add up to a foot at height 0, with the knee slightly
        // forward.
        foreach (var (name, at) in new[] { ("LeftUpLeg", Vector3.UnitY), ("LeftLeg", new(0, -0.5f, 0.05f)), ("LeftFoot", new(0, -0.5f, -0.05f)) })
        {
            bone = world.Add("rig:" + name, bone.WorldObject).Transform;
            bone.LocalPosition = at;
        }
        // The box is centred on height 0, so its top is at 0.15 and the foot starts inside it.
        world.Add("Step").Add<BoxCollider>().Size = new(1, 0.3f, 1);
        figure.Add<StateAnimator>().Graph = Graph();
        figure.Add<FootPlacement>();
        world.Step(0.02f);
        // The last argument is a tolerance here, while the whole number 3 in other tests is a
        // count of decimal places.
        Assert.Equal(0.15f, bone.Position.Y, 0.005f);
    }
}
