/*
 * Checks StateAnimator and ClipPlayer from outside: a test creates a world, gives an object an
 * animator with a graph or clips, steps the world by known times and compares bone positions,
 * states or reports with values worked out by hand. Hold and State build the clips and states,
 * often with a constant pose, so that a bone's position shows directly how far a blend has come.
 * Note and Memory report through the Diary on the animator's object. Expected positions depend on
 * the exact step lengths, so changing a step means working out the numbers again.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

/// <summary>Tests how animators work together with scripts, movers and skeletons.</summary>
public class AnimatorTests
{
    /// <summary>Returns a clip of one second that moves a bone evenly between two points, or holds it in place if they are equal.</summary>
    private static MotionClip Hold(string bone, Vector3 from, Vector3 to) => new(bone, 1, [new BoneTrack(bone,
        [.. Enumerable.Range(0, MotionClip.Rate + 1).Select(key => Vector3.Lerp(from, to, key / (float)MotionClip.Rate))], [], [])]);

    /// <summary>
    /// The state loops and plays a single motion, so it goes on for as long as a test steps the
    /// world. Ease and events are set afterwards by the tests that need them.
    /// </summary>
    private static GraphState State(string name, MotionClip clip, params StateBehaviour[] behaviours) =>
        new() { name = name, loop = true, motions = [new() { clip = clip }], behaviours = behaviours };

    /// <summary>
    /// Attached to an animator's object: collects what the animator's behaviours report. The animator uses
    /// copies of the behaviours, which a test can't reach.
    /// </summary>
    private sealed class Diary : Script
    {
        private readonly List<string> lines = [];

        /// <summary>
        /// GetOrAdd lets the first report create the diary, and later calls find the same one. A
        /// test that asks before anything was reported gets an empty list, not null.
        /// </summary>
        public static List<string> Of(StateAnimator animator) => animator.WorldObject.GetOrAdd<Diary>().lines;
    }

    /// <summary>
    /// Each line carries the name, so that the reports of two states can be told apart in one list.
    /// On entering it also asks for the current state, which shows that the new state is already in
    /// place when WhenEntered runs.
    /// </summary>
    private sealed class Note : StateBehaviour
    {
        /// <summary>
        /// Set on the behaviour in the graph, so it must survive the copying, or the reports would
        /// lose their names.
        /// </summary>
        public string name = "";

        public override void WhenEntered(StateAnimator animator, int layer) => Diary.Of(animator).Add($"{name} entered in {animator.GetState(layer)}");
        public override void EveryFrame(StateAnimator animator, int layer) => Diary.Of(animator).Add($"{name} goes on");
        public override void WhenLeft(StateAnimator animator, int layer) => Diary.Of(animator).Add($"{name} left");
    }

    [Fact]
    public void TheOldStateIsLeftBeforeTheNewOneIsEntered()
    {
        using var world = World.Create();
        var clip = Hold("Arm", default, default);
        var animator = world.Add().Add<StateAnimator>();
        animator.Graph = new() { layers = [new() { states = [State("a", clip, new Note { name = "a" }), State("b", clip, new Note { name = "b" })] }] };
        world.Step(0.1f);
        animator.CrossFade("b", 0.5f);
        world.Step(0.1f);
        // The fade of 0.5 is still running after the step of 0.1, so a is still blended in. Even
        // so it gets no second "goes on": once left, a state isn't told about frames any more.
        Assert.Equal(["a entered in a", "a goes on", "a left", "b entered in b", "b goes on"], Diary.Of(animator));
        Assert.True(animator.IsInTransition());
    }

    [Fact]
    public void AFadeEndsEvenWhileAnimationsRunBackwards()
    {
        using var world = World.Create();
        var clip = Hold("Arm", default, default);
        var animator = world.Add().Add<StateAnimator>();
        animator.Graph = new() { layers = [new() { states = [State("a", clip), State("b", clip)] }] };
        // The clips run backwards, but the fade must count forwards: 0.6 seconds exceed its 0.5.
        // If Speed were applied to the fade too, its time would fall below zero and it would not
        // end.
        animator.Speed = -1;
        world.Step(0.1f);
        animator.CrossFade("b", 0.5f);
        world.Pass(0.6f, frame: 0.1f);
        Assert.False(animator.IsInTransition());
    }

    private sealed class Sword : Script
    {
        public bool Flag { get; private set; }

        /// <summary>
        /// The clip event finds this by the string "AttackFlagOn", so renaming it breaks the test
        /// without a compile error. The search has to include private methods.
        /// </summary>
        private IEnumerator<Wait> AttackFlagOn()
        {
            Flag = true;
            yield return Wait.Seconds(0.5f);
            Flag = false;
        }
    }

    [Fact]
    public void AClipEventStartsTheRoutineOfTheNearestAncestorThatHasIt()
    {
        using var world = World.Create();
        var sword = world.Add("Enemy").Add<Sword>();
        // The player sits on Model, two levels below the script. Neither Model nor Body has the
        // routine, so the search must go past both.
        var model = world.Add("Model", world.Add("Body", sword.WorldObject)).Add<ClipPlayer>();
        model.Clips = [new() { name = "Cut", clip = Hold("Arm", default, default), events = [new() { time = 0.1f, method = "AttackFlagOn" }] }];
        model.Play("Cut");
        // This step passes the event at 0.1 and starts the routine. After another 0.4 seconds its
        // wait of 0.5 isn't over; after 0.6 it is.
        world.Step(0.2f);
        Assert.True(sword.Flag);
        world.Step(0.4f);
        Assert.True(sword.Flag);
        world.Step(0.2f);
        Assert.False(sword.Flag);
    }

    /// <summary>
    /// If not allowed, the figure stays at 0. If allowed, the clip would carry it to 4 × 0.95 =
    /// 3.8, but the wall's near face is at 3 − 0.5 = 2.5, and the capsule stops with its middle
    /// 0.51 before it.
    /// </summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1.99f)]   // the wall stops the capsule
    public void TheRootBoneMovesItsObjectOnlyIfAllowedAndNotThroughWalls(bool moves, float expected)
    {
        using var world = World.Create();
        var wall = world.Add("Wall");
        wall.Transform.Position = new(0, 1, 3);
        wall.Add<BoxCollider>().Size = new(9, 9, 1);
        var figure = world.Add("Figure");
        figure.Transform.Position = new(0, 1, 0);
        var root = world.Add("Root", figure).Transform;
        var mover = figure.Add<CharacterMover>();
        var animator = figure.Add<StateAnimator>();
        animator.MovesObject = moves;
        animator.Graph = new() { layers = [new() { states = [State("run", Hold("Root", default, new(0, 0.2f, 4)))] }] };
        // Gives the mover a velocity from an ordinary move. The last check shows that movement by
        // the animation doesn't overwrite it.
        mover.Move(new(0.01f, 0, 0));
        var velocity = mover.Velocity;
        // 0.95 seconds stay within the clip of one second, so no jump back to its start gets mixed
        // into the distance.
        world.Pass(0.95f, frame: 0.01f);
        Assert.Equal(expected, figure.Transform.Position.Z, 2);
        // The bone stays at 0 in both cases: its movement is handed to the object or dropped. It
        // would count twice if the bone moved along with the object.
        Assert.Equal(0, root.LocalPosition.Z);
        Assert.Equal(velocity, mover.Velocity);
    }

    [Fact]
    public void FadingFromAnEmptyStateBlendsWithTheLayerBelow()
    {
        using var world = World.Create();
        var animator = world.Add("Figure").Add<StateAnimator>();
        var arm = world.Add("Arm", animator.WorldObject);
        var (low, high) = (Hold("Arm", new(4, 0, 0), new(4, 0, 0)), Hold("Arm", new(8, 0, 0), new(8, 0, 0)));
        // The upper layer starts in a state without motions, which must leave the arm to the layer
        // below, at 4.
        animator.Graph = new() { layers = [new() { states = [State("Stance", low)] }, new() { states = [new() { name = "Empty", loop = true }, State("Guard", high)] }] };
        world.Step(0.1f);
        Assert.Equal(4, arm.Transform.LocalPosition.X);
        // The fade's share is 0.1 / 0.4 = 0.25, which a smooth curve turns into 0.25² × (3 − 2 ×
        // 0.25) = 0.156. From 4 towards 8 this gives 4 + 4 × 0.156 = 4.625. Blending from zero
        // instead of from the layer below would give 1.25.
        animator.CrossFade("Guard", 0.4f, 1);
        world.Step(0.1f);
        // A quarter of the time is over, but the arm has moved by less than a quarter, since fades begin slowly.
        Assert.Equal(4.625f, arm.Transform.LocalPosition.X, 0.01f);
    }

    [Fact]
    public void LegsFollowASuddenSpeedGradually()
    {
        using var world = World.Create();
        var animator = world.Add("Figure").Add<StateAnimator>();
        var foot = world.Add("Foot", animator.WorldObject).Transform;
        var (stands, walks) = (Hold("Foot", default, default), Hold("Foot", new(1, 0, 0), new(1, 0, 0)));
        // The clips lie at x = 0 and x = 1 and hold the foot at the same values, so its position
        // equals the eased parameter.
        animator.Graph = new()
        {
            parameters = [new() { name = "Speed" }],
            layers = [new() { states = [new() { name = "Steps", loop = true, blendX = "Speed", blendEase = 0.1f, motions = [new() { clip = stands }, new() { clip = walks, x = 1 }] }] }],
        };
        world.Step(0.1f);
        // A result computed from NaN is NaN again. If it got into the eased value, no later
        // SetFloat could bring the foot back.
        animator.SetFloat("Speed", float.NaN);
        world.Step(0.1f);
        animator.SetFloat("Speed", 0);
        world.Step(0.1f);
        animator.SetFloat("Speed", 1);
        world.Step(0.1f);
        // With an ease of 0.1, one step of 0.1 covers 1 − e^(−0.1 / 0.1) = 0.63 of the way from 0
        // to 1. Another second leaves less than 0.0001 of it.
        Assert.Equal(0.63f, foot.LocalPosition.X, 2);
        world.Pass(1, frame: 0.1f);
        Assert.Equal(1, foot.LocalPosition.X, 3);
    }

    [Fact]
    public void ALayerEasesIntoStatesAndWeightsUnlessToldNotTo()
    {
        using var world = World.Create();
        var animator = world.Add("Figure").Add<StateAnimator>();
        var arm = world.Add("Arm", animator.WorldObject).Transform;
        var (low, high) = (Hold("Arm", default, default), Hold("Arm", new(8, 0, 0), new(8, 0, 0)));
        // The ease belongs to the layer, so Play and SetLayerWeight take 0.2 seconds although the
        // calls name no duration. One step of 0.1 is half of that, where a symmetrical curve is at
        // one half: 8 × 0.5 = 4.
        animator.Graph = new() { layers = [new() { states = [State("Stance", low)] }, new() { ease = 0.2f, states = [new() { name = "Empty", loop = true }, State("Guard", high)] }] };
        world.Step(0.1f);
        animator.Play("Guard", 1);
        world.Step(0.1f);
        Assert.Equal(4, arm.LocalPosition.X, 0.01f);
        world.Pass(0.4f, frame: 0.1f);
        animator.SetLayerWeight(1, 0);
        world.Step(0.1f);
        Assert.Equal(4, arm.LocalPosition.X, 0.01f);
        // The target is the same 0 as before, but the ease towards it is only halfway. A duration
        // of zero must end it now and not be passed over as a repeated value.
        animator.SetLayerWeight(1, 0, within: 0);
        world.Step(0.1f);
        Assert.Equal(0, arm.LocalPosition.X);
    }

    [Fact]
    public void ALayerThatFadesToAPartialWeightArrivesThereWithoutAJump()
    {
        using var world = World.Create();
        var animator = world.Add("Figure").Add<StateAnimator>();
        var arm = world.Add("Arm", animator.WorldObject).Transform;
        // The arm is at 0 in the lower layer and at 1 in the upper one, so its x is the weight in
        // effect.
        var (low, high) = (Hold("Arm", default, default), Hold("Arm", Vector3.UnitX, Vector3.UnitX));
        animator.Graph = new() { layers = [new() { states = [State("Stance", low)] }, new() { ease = 1, weight = 0, states = [State("Guard", high)] }] };
        world.Step(0.02f);
        foreach (var weight in new[] { 0.3f, 0.8f, 0 })
        {
            animator.SetLayerWeight(1, weight);
            // 60 steps of 0.02 last 1.2 seconds, a little longer than the ease of 1, so each
            // weight is reached before the next one is set.
            for (var i = 0; i < 60; i++)
            {
                var before = arm.LocalPosition.X;
                world.Step(0.02f);
                // The longest way, from 0.8 to 0, takes 0.016 per step on average. The limit
                // leaves room for the steeper middle of a smooth curve, about 0.024, but not for a
                // jump at the end.
                Assert.InRange(arm.LocalPosition.X - before, -0.035f, 0.035f);
            }
            Assert.Equal(weight, arm.LocalPosition.X, 0.0001f);
        }
    }

    /// <summary>A stopped blade must not seem to fly on for a moment.</summary>
    [Fact]
    public void AStateThatEasesInStartsFromThePoseWhereTheLastMotionStopped()
    {
        using var world = World.Create();
        var animator = world.Add("Figure").Add<StateAnimator>();
        var arm = world.Add("Arm", animator.WorldObject).Transform;
        var stopped = State("Stopped", Hold("Arm", default, default));
        // Set on the state itself, so Play eases into it although neither the call nor the layer
        // asks for that.
        stopped.ease = 0.2f;
        animator.Graph = new() { layers = [new() { states = [State("Cut", Hold("Arm", default, new(10, 0, 0))), stopped] }] };
        world.Step(0.1f);
        world.Step(0.1f);
        var before = arm.LocalPosition.X;
        animator.Play("Stopped");
        world.Step(0.1f);
        // Halfway through the ease, half of the old pose is left. Had Cut run on, it would have
        // moved the arm by another 10 × 0.1 = 1, and the result would be 0.5 higher.
        Assert.Equal(before * 0.5f, arm.LocalPosition.X, 0.01f);
    }

    /// <summary>
    /// In a clip of a hit, the first event plays the sound. It must be heard immediately, even if the hit freezes the fighter.
    /// </summary>
    [Fact]
    public void AClipHeldAtItsBeginningFiresItsFirstEventOnce()
    {
        using var world = World.Create();
        var sword = world.Add().Add<Counter>();
        var animator = sword.WorldObject.Add<StateAnimator>();
        var hit = State("Hit", Hold("Arm", default, default));
        // Time 0 is the edge case: a search for events after the last time and up to the present
        // one would miss it.
        hit.events = [new() { time = 0, method = "Count" }];
        animator.Graph = new() { layers = [new() { states = [State("Stance", Hold("Arm", default, default)), hit] }] };
        world.Step(0.1f);
        animator.Play("Hit");
        // The clip is stopped before its first step, so its time stays 0 for two steps. The event
        // must fire in the first, but not again in the second or when the clip moves on.
        animator.Speed = 0;
        world.Step(0.1f);
        Assert.Equal(1, sword.Times);
        world.Step(0.1f);
        animator.Speed = 1;
        world.Step(0.1f);
        Assert.Equal(1, sword.Times);
    }

    private sealed class Counter : Script
    {
        public int Times { get; private set; }

        /// <summary>
        /// Found by the name in the event. Unlike the sword's routine, this is a plain method that
        /// ends within the call.
        /// </summary>
        private void Count() => Times++;
    }

    [Fact]
    public void AnInterruptedFadeContinuesFromThePoseItShowed()
    {
        using var world = World.Create();
        var animator = world.Add("Figure").Add<StateAnimator>();
        var arm = world.Add("Arm", animator.WorldObject);
        animator.Graph = new()
        {
            layers = [new() { states = [.. new[] { 0, 8, 2 }.Select(x => State($"at {x}", Hold("Arm", new(x, 0, 0), new(x, 0, 0))))] }],
        };
        world.Step(0.1f);
        animator.CrossFade("at 8", 0.2f);
        world.Step(0.1f);
        Assert.Equal(4, arm.Transform.LocalPosition.X, 0.01f);
        // Interrupts the first fade at x = 4. Half of the new fade leads from there to (4 + 2) / 2
        // = 3; starting from the full pose of "at 8" would give 5, and from "at 0" 1.
        animator.CrossFade("at 2", 0.2f);
        world.Step(0.1f);
        Assert.Equal(3, arm.Transform.LocalPosition.X, 0.01f);
    }

    [Fact]
    public void AnUpperLayerBlendsOnlyItsBonesAndASkeletonCanBeHandedOver()
    {
        using var world = World.Create();
        var player = world.Add("Player");
        var model = world.Add("Model", player);
        var (arm, hand) = (world.Add("Arm", model), world.Add("Leg", model));
        var animator = player.Add<StateAnimator>();
        var old = model.Add<StateAnimator>();
        // The skeleton must be taken before its owner is destroyed and stay usable afterwards,
        // since the animator on Player moves bones that lie under Model.
        animator.Skeleton = old.Skeleton;
        EngineObject.DestroyNow(old);
        // One key per track makes a constant pose. The clip moves both bones, so it is the layer's
        // list of bones that keeps the leg at 0.
        var clip = new MotionClip("Both", 1, [new BoneTrack("Arm", [Vector3.UnitX], [], []), new BoneTrack("Leg", [Vector3.UnitX], [], [])]);
        animator.Graph = new()
        {
            layers =
            [
                new() { states = [State("stand", Hold("Arm", default, default))] },
                new() { name = "Arms", bones = ["Arm"], weight = 0, states = [State("cut", clip)] },
            ],
        };
        animator.SetLayerWeight(1, 0.25f);
        world.Step(0.1f);
        Assert.Equal(("Arms", 0.25f, 0f), (animator.GetLayerName(1), arm.Transform.LocalPosition.X, hand.Transform.LocalPosition.X));
    }

    [Fact]
    public void AClipStartsWhereItWasSetOrElseAtItsBeginningOrBackwardsAtItsEnd()
    {
        using var world = World.Create();
        var player = world.Add().Add<ClipPlayer>();
        player.Add(Hold("Arm", default, default));
        var state = player["Arm"]!;
        (state.Layer, state.Speed) = (3, -1);

        // Hold names the clip after its bone, hence "Arm". Played backwards from 0 it would be
        // over at once, so a negative speed starts at the end.
        player.Play("Arm");
        Assert.Equal(1, state.NormalizedTime);
        world.Step(0.25f);
        player.Stop("Arm");
        // A time set while the clip is stopped must be kept by CrossFade instead of starting at 1
        // again. From 0.5 the clip runs backwards past 0 within the step of 0.6, which ends it.
        state.NormalizedTime = 0.5f;
        player.CrossFade("Arm", 0.1f);
        Assert.Equal(0.5f, state.NormalizedTime);
        world.Step(0.6f);
        Assert.False(state.IsPlaying);
        Assert.Equal((3, -1f), (state.Layer, state.Speed));
        state.Speed = 1;
        player.Play("Arm");
        Assert.Equal(0, state.NormalizedTime);
    }

    /// <summary>
    /// Keeps the animator's name from entering to leaving. If two animators shared one object, the
    /// second entry would overwrite the first, and the hero would report "hero left with enemy".
    /// </summary>
    private sealed class Memory : StateBehaviour
    {
        public string found = "";

        public override void WhenEntered(StateAnimator animator, int layer) => found = animator.Name;
        public override void WhenLeft(StateAnimator animator, int layer) => Diary.Of(animator).Add($"{animator.Name} left with {found}");
    }

    [Fact]
    public void EachAnimatorHasBehavioursOfItsOwn()
    {
        using var world = World.Create();
        var clip = Hold("Arm", default, default);
        var graph = new AnimatorGraph { layers = [new() { states = [State("a", clip, new Memory()), State("b", clip)] }] };
        var all = new[] { "hero", "enemy" }.Select(name => world.Add(name).Add<StateAnimator>()).ToArray();
        foreach (var animator in all)
            animator.Graph = graph;
        world.Step(0.1f);
        foreach (var animator in all)
            animator.Play("b");
        Assert.Equal(["hero left with hero", "enemy left with enemy"], all.SelectMany(Diary.Of));
    }

    /// <summary>
    /// Plays c while the animator is still in the middle of the change that leaves this state.
    /// </summary>
    private sealed class Stubborn : StateBehaviour
    {
        public override void WhenLeft(StateAnimator animator, int layer) => animator.Play("c");
    }

    [Fact]
    public void AStateMayPlayAnotherOneWhenItIsLeft()
    {
        using var world = World.Create();
        var clip = Hold("Arm", default, default);
        var animator = world.Add().Add<StateAnimator>();
        animator.Graph = new()
        {
            layers = [new() { states = [State("a", clip, new Stubborn()), State("b", clip, new Note { name = "b" }), State("c", clip, new Note { name = "c" })] }],
        };
        world.Step(0.1f);
        // Leaving a plays c, and this inner call wins over the outer one: b is neither entered nor
        // left. No step follows, so there is no "goes on" either.
        animator.Play("b");
        Assert.Equal(["c entered in c"], Diary.Of(animator));
    }

    /// <summary>
    /// Sends b to c and c to b, so each entry causes the next before it has returned.
    /// </summary>
    private sealed class Restless : StateBehaviour
    {
        public override void WhenEntered(StateAnimator animator, int layer) => animator.Play(animator.GetState(layer) == "b" ? "c" : "b");
    }

    [Fact]
    public void StatesThatPlayEachOtherEndlesslyAreLoggedAndDoNotCrashTheProgram()
    {
        using var world = World.Create();
        var clip = Hold("Arm", default, default);
        var animator = world.Add().Add<StateAnimator>();
        animator.Graph = new() { layers = [new() { states = [State("a", clip), State("b", clip, new Restless()), State("c", clip, new Restless())] }] };
        world.Step(0.1f);
        // The call must return and log one line in all, not one per round. Afterwards the animator
        // has to work as before: a has no behaviour, so Play("a") stays there.
        animator.Play("b");
        Assert.Single(EngineLog.Lines);
        animator.Play("a");
        Assert.Equal("a", animator.GetState(0));
    }
}
