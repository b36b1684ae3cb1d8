/*
 * Checks two things that games rely on: that an object can be replaced by its like at various
 * moments of a frame without losing a registration, and that a run can be repeated exactly. For
 * the first, Moment calls the replacement from a chosen callback while Respawned keeps a shared
 * set of names. For the second, Play simulates dice and touches with a given seed and returns the
 * log as one text, which is then compared between runs.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

public class RespawnTests
{
    /// <summary>Registers the name of a fighter in the first frame, and removes it again when the fighter's object is disabled.</summary>
    private sealed class Respawned : Script
    {
        /// <summary>
        /// The set is static, so it outlives each world, and a test has to clear it before use.
        /// </summary>
        public static readonly HashSet<string> Registry = [];
        public string fighter = "";
        private bool isRegistered;

        protected override void EveryFrame()
        {
            if (isRegistered)
                return;
            isRegistered = true;
            Registry.Add(fighter);
        }

        protected override void WhenDisabled()
        {
            // An object that is disabled before its first frame has added nothing, so it must not
            // remove a name that another one registered.
            if (isRegistered)
                Registry.Remove(fighter);
        }
    }

    /// <summary>Calls <see cref="Now"/> once, in the callback that <see cref="when"/> names.</summary>
    private sealed class Moment : Script
    {
        public Action? Now;
        public string when = "";

        private void Happen(string what)
        {
            if (what != when || Now is not { } now)
                return;
            // The action is cleared before it is called, so that neither a later callback nor one
            // caused by the action itself runs it again.
            Now = null;
            now();
        }

        protected override void WhenStarted() => Happen("start");
        protected override void EveryFrame() => Happen("frame");
        protected override void EveryPhysicsStep() => Happen("physics");
        protected override void WhenInContact(Contact contact) => Happen("contact");
        protected override void LateInFrame() => Happen("late");
    }

    [Theory]
    [InlineData("notice")]
    [InlineData("start")]
    [InlineData("frame")]
    [InlineData("physics")]
    [InlineData("contact")]
    [InlineData("late")]
    public void AFighterThatIsReplacedWithinAFrameStaysRegistered(string when)
    {
        using var files = new ContentFiles().With("more.scene", """{ "objects": [] }""");
        using var world = files.Open();
        Respawned.Registry.Clear();
        var old = world.Add("old").Add<Respawned>();
        old.fighter = "ronin";
        world.Step(0.02f);
        Assert.Equal(["ronin"], Respawned.Registry);

        var moment = world.Add("moment").Add<Moment>();
        moment.when = when;
        moment.Now = Replace;
        // Both spheres lie at the same place, one as a trigger and the other with a body, so they
        // touch in the first physics step.
        if (when == "contact")
        {
            moment.WorldObject.Add<SphereCollider>().IsTrigger = true;
            world.Add("other").Add<SphereCollider>();
            world.Find("other")!.Add<Body>();
        }
        // "notice" matches none of the names that Moment passes to Happen, so in that case the
        // replacement comes from this handler, once the empty scene is loaded.
        Scenes.Loaded += (_, _) => Replace();
        if (when == "notice")
            Scenes.Load("more", LoadSceneMode.Additive);
        world.Pass(0.06f);
        Assert.False(old.IsAlive());
        // Old and new share one name in the set. If the new object registered before the old one
        // was disabled, the old one would take the name away and the set would be empty.
        Assert.Equal(["ronin"], Respawned.Registry);

        void Replace()
        {
            EngineObject.Destroy(old.WorldObject);
            world.Add("new").Add<Respawned>().fighter = old.fighter;
        }
    }

    private sealed class Dice : Script
    {
        protected override void WhenStarted()
        {
            Gestures.SwipeEnd += swipe => EngineLog.Message($"swipe {swipe.Angle} {swipe.Speed}");
            // Throw is called by its name, so the text must change along with the method.
            CallEvery("Throw", 0.1f, 0.07f);
        }

        private void Throw()
        {
            var die = World.Current.Add($"die {Chance.Int(1, 7)}");
            die.Transform.Position = Chance.InSphere * 2 + new Vector3(0, 5, 0);
            die.Add<BoxCollider>();
            die.Add<Body>().AddTorque(Chance.InSphere, ForceMode.Impulse);
            EngineObject.Destroy(die, Chance.Float(0.2f, 2));
        }

        protected override void LateInFrame()
        {
            foreach (var body in World.Current.FindAll<Body>())
                EngineLog.Message($"{body.Name} {body.Transform.Position} {body.Transform.Rotation}");
        }
    }

    private static string Play(int seed)
    {
        using var world = World.Create(new WorldSettings { Seed = seed });
        world.Add("floor").Add<BoxCollider>().Size = new(20, 1, 20);
        world.Add("dice").Add<Dice>();
        for (var i = 0; i < 180; i++)
        {
            // Each round of 40 frames makes one swipe: touch in frame 5, move in 6 to 14, lift in
            // 15. In frame 46, for instance, the finger is at x = 300 + 6 * 20 = 420 and y = 346.
            // Since y grows with i itself, the swipes of later rounds differ in angle.
            if (i % 40 == 5)
                world.Touch(0, new(300, 300));
            if (i % 40 is > 5 and < 15)
                world.Touch(0, new(300 + i % 40 * 20, 300 + i));
            if (i % 40 == 15)
                world.Lift(0);
            world.Step(1f / 60);
        }
        return string.Join('\n', EngineLog.Lines);
    }

    [Fact]
    public void TheSameTouchesAndTheSameSeedGiveTheSameLog()
    {
        var first = Play(5);
        // Without a swipe in the log, equal logs would prove nothing about touches.
        Assert.Contains("swipe", first);
        Assert.Equal(first, Play(5));
        Assert.NotEqual(first, Play(6));
    }
}
