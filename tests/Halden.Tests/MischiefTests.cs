/*
 * Runs worlds full of random objects whose scripts make random changes from inside their
 * callbacks, then checks the log. Make builds objects from random components, Prepare gives some
 * of them data to work with, and an Imp on each object sends its callbacks to Act, which sometimes
 * calls Meddle. The test method seeds the shared random source, refills the world and renews the
 * allowance of changes before each step.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

/// <summary>Scripts may change any object from inside any callback: the world continues and logs no error.</summary>
public class MischiefTests
{
    /// <summary>
    /// Every public, concrete component class of the engine is found by reflection, so new ones
    /// take part without being listed. Transform is left out because it isn't added like the
    /// others.
    /// </summary>
    private static readonly Type[] parts = [.. typeof(World).Assembly.GetTypes().Where(type =>
        typeof(Component).IsAssignableFrom(type) && type is { IsAbstract: false, IsPublic: true } && type != typeof(Transform))];

    /// <summary>
    /// Held per thread, so the test must assign it on the thread that runs the world, before
    /// anything is made.
    /// </summary>
    [ThreadStatic] private static Random chance = null!;

    /// <summary>
    /// How many more changes are allowed in this frame. Each change can cause others, which would never end without a limit.
    /// </summary>
    [ThreadStatic] private static int left;

    private sealed class Imp : Script, IPointerDown, IPointerClick, IPointerEnter, IPointerExit, ISelect, IDeselect, IDrag
    {
        protected override void WhenCreated() => Act();
        protected override void WhenEnabled() => Act();
        protected override void WhenDisabled() => Act();
        protected override void WhenDestroyed() => Act();
        protected override void EveryPhysicsStep() => Act();
        protected override void LateInFrame() => Act();
        protected override void WhenInContact(Contact contact) => Act();
        protected override void WhenMoverHits(MoverHit hit) => Act();
        protected override void SetLimbGoals(int layer) => Act();
        protected override void BeforeCulling() => Act();
        protected override void AfterDrawing() => Act();
        public void WhenPointerDown(PointerEvent pointer) => Act();
        public void WhenPointerClicks(PointerEvent pointer) => Act();
        public void WhenPointerEnters(PointerEvent pointer) => Act();
        public void WhenPointerLeaves(PointerEvent pointer) => Act();
        public void WhenSelected() => Act();
        public void WhenDeselected() => Act();
        public void WhenDragged(PointerEvent pointer) => Act();

        protected override void WhenStarted()
        {
            // The method is called by its name as text, as are the events in Prepare, so renaming
            // Act means changing those strings too.
            CallEvery("Act", 0.05f, 0.1f);
            StartRoutine(Work());
        }

        protected override void EveryFrame()
        {
            WorldObject.Get<CharacterMover>()?.Move(new(chance.Next(-1, 2) * 0.1f, -0.1f, 0));
            Act();
        }

        protected override void EveryGuiPass()
        {
            Gui.TextField(new(0, 0, 200, 200), "text");
            Act();
        }

        private IEnumerator<Wait> Work()
        {
            // Act stands in the loop's step, so it runs when the routine resumes after a wait. The
            // loop never ends by itself.
            for (; ; Act())
                yield return chance.Next(3) switch { 0 => Wait.Frame, 1 => Wait.Seconds(0.03f), _ => Wait.FrameEnd };
        }

        private void Act()
        {
            // The allowance is checked first, so nothing is drawn from the random source once it
            // is used up. Otherwise about one call in twelve makes a change.
            if (left > 0 && chance.Next(12) == 0)
                Meddle(World.Current);
        }
    }

    private static void Meddle(World world)
    {
        // Counted before the change is made, because the change can run callbacks that come back
        // here before it returns.
        left--;
        // The array is a snapshot, so the picks don't depend on a collection that changes
        // meanwhile. Both picks may be the same object.
        var things = world.Objects.ToArray();
        var (thing, other) = (things[chance.Next(things.Length)], things[chance.Next(things.Length)]);
        var component = thing.Components[chance.Next(thing.Components.Count)];
        // Draws 0 to 13, so cases with two numbers are twice as likely. When a guard fails, the
        // turn passes without a change, though it has been counted.
        switch (chance.Next(14))
        {
            case 0: EngineObject.Destroy(thing); break;
            case 1: EngineObject.DestroyNow(thing); break;
            case 2: EngineObject.Destroy(component); break;
            case 3: EngineObject.DestroyNow(component); break;
            case 4: EngineObject.Destroy(thing, 0.05f); break;
            case 5 or 6: thing.Active = !thing.Active; break;
            case 7 or 8: component.Enabled = !component.Enabled; break;
            // The guard avoids hanging an object below one of its own descendants, which would
            // close a circle.
            case 9 when !other.Transform.IsBelow(thing.Transform): thing.Transform.SetParent(other.Transform, chance.Next(2) == 0); break;
            case 10: thing.Transform.SetParent(null); break;
            case 11: thing.Transform.SetLocalPlace(Somewhere(), Quaternion.Identity, new(chance.Next(1, 3))); break;
            // Copies stop at 80 objects, as copying whole branches could otherwise make the world
            // grow quickly.
            case 12 when things.Length < 80: world.Copy(thing, chance.Next(2) == 0 ? other : null); break;
            // The scale becomes 0, 1 or 2, so game time may also stand still for a while.
            case 13: Clock.Scale = chance.Next(3); break;
        }
    }

    private static Vector3 Somewhere() => new(chance.Next(-3, 3), chance.Next(-1, 3), chance.Next(-3, 3));

    /// <summary>Adds a random object, in the scene or on a canvas, with a few components of any kind.</summary>
    private static void Make(World world)
    {
        var isFlat = chance.Next(2) == 0;
        // Flat objects share the first canvas found, and one is made if there is none, perhaps
        // because a script destroyed it. Others get no parent.
        var made = world.Add("made", isFlat ? (world.Find<Canvas>() ?? world.Add("Canvas").Add<Canvas>()).WorldObject : null);
        made.Transform.Position = Somewhere();
        if (isFlat)
            made.Add<CanvasImage>().Layout.Size = new(chance.Next(1000));
        // The same class may be drawn more than once for one object.
        for (var i = 0; i < 4; i++)
            Prepare(made.Add(parts[chance.Next(parts.Length)]));
        made.Add<Imp>();
    }

    private static void Prepare(Component part)
    {
        // Animation events name Act, so clips, graphs and timelines become further places from
        // which objects are changed.
        ClipEvent[] events = [new() { time = 0.3f, method = "Act" }];
        // The track is named "made" like the objects from Make, so that the clip has something to
        // move.
        var clip = new MotionClip("Walk", 1, [new BoneTrack("made", [Vector3.Zero, Vector3.UnitX], [], [])]);
        // The two states built with this lead to each other, so the graph has no final state.
        GraphState State(string name, string next) =>
            new() { name = name, motions = [new() { clip = clip }], events = events, transitions = [new() { to = next, after = 1 }] };
        switch (part)
        {
            case StateAnimator animator: animator.Graph = new() { layers = [new() { states = [State("a", "b"), State("b", "a")] }] }; break;
            case ClipPlayer player: player.Clips = [new() { clip = clip, loop = true, events = events }]; player.Play("Walk"); break;
            case TimelinePlayer player: player.Takes = [new() { tracks = [new() { triggers = [new() { time = 0.2f, method = "Act" }] }] }]; player.Play("", loop: true); break;
            case SoundSource source: source.Clip = new([0.1f, 0.2f], 1, 48); source.SpatialBlend = 1; source.Play(); break;
            case NavigationAgent agent: agent.Destination = Somewhere(); break;
            case ColliderBase collider: collider.IsTrigger = chance.Next(2) == 0; break;
            case Camera camera: camera.WorldObject.Tag = "MainCamera"; break;
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void ScriptsMayChangeAnyObjectFromEveryCallback(int seed)
    {
        // The seed makes the random choices repeatable, so a failing case can be run again.
        chance = new(seed);
        using var world = World.Create();
        for (var i = 0; i < 200; i++)
        {
            // With no changes allowed, the callbacks that run while objects are added can't
            // destroy what Make is still building.
            left = 0;
            while (world.Objects.Count() < 50)
                Make(world);
            left = 40;
            // A finger goes down at steps 0, 7, 14 and so on and is lifted at 4, 11, 18, so it is
            // held for four steps and away for three.
            if (i % 7 == 0)
                world.Touch(0, new(chance.Next(1920), chance.Next(1080)));
            if (i % 7 == 4)
                world.Lift(0);
            world.Step(0.02f);
        }
        // Callbacks that run when the world is disposed at the end of the method then make no more
        // changes.
        left = 0;
        // One kind of message is allowed: scripts may try to start a routine on an inactive object, which is refused and logged.
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message && !line.Text.Contains("routine can't start"));
    }
}
