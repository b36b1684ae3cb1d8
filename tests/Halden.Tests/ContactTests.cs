/*
 * Checks when scripts learn that colliders begin to touch, go on touching and part. Ball and
 * Figure build the objects, Steps lets time pass, and an Ear writes down its contacts as lines
 * such as "Enter hero". A lasting contact gives a listener one line per step, first Enter and then
 * Stay, so the expected counts follow from the number of steps. If a collider is destroyed or
 * disabled, the Exit arrives during that very call and is marked as vanished; if objects merely
 * move apart, it arrives with the next step.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

public class ContactTests
{
    /// <summary>
    /// A line is stored before Then runs. This keeps the lines in order when Then destroys or
    /// disables something and the resulting Exit arrives while the Enter is still being handled.
    /// </summary>
    private sealed class Ear : Script
    {
        public readonly List<string> Heard = [];
        /// <summary>
        /// Called for every phase, so a reaction meant for one of them has to check contact.Phase.
        /// </summary>
        public Action<Contact>? Then;
        private bool started;

        /// <summary>
        /// Compares just the beginning: "Exit enemy" also counts lines that end in ", vanished",
        /// and "Enter" counts those of all objects.
        /// </summary>
        public int Count(string start) => Heard.Count(line => line.StartsWith(start));

        protected override void WhenStarted() => started = true;

        protected override void WhenInContact(Contact contact)
        {
            // An enabled script must have started before its first contact. A disabled one may be
            // notified without ever having started.
            Assert.True(started || !Enabled);
            Heard.Add($"{contact.Phase} {contact.OtherObject.Name}{(contact.Vanished ? ", vanished" : "")}");
            Then?.Invoke(contact);
        }
    }

    /// <summary>
    /// The place is set before the collider is added, so the collider begins where the test wants
    /// it and not at the origin.
    /// </summary>
    private static Ear Ball(World world, string name, Vector3 position, bool trigger = false, int layer = 0)
    {
        var thing = world.Add(name);
        thing.Transform.Position = position;
        thing.Layer = layer;
        thing.Add<SphereCollider>().IsTrigger = trigger;
        return thing.Add<Ear>();
    }

    /// <summary>
    /// The centre lies 1 above the transform, so the position is that of the feet. A figure put at
    /// y -1 has its middle at 0.
    /// </summary>
    private static CharacterMover Figure(World world, string name, Vector3 foot, int layer = 0)
    {
        var mover = world.Add(name).Add<CharacterMover>();
        mover.Center = new(0, 1, 0);
        mover.Transform.Position = foot;
        mover.WorldObject.Layer = layer;
        return mover;
    }

    private static void Steps(World world, int count)
    {
        for (var i = 0; i < count; i++)
            world.Step(0.02f);
    }

    [Fact]
    public void AMoverThatStandsInATriggerEntersOnceStaysAndLeavesOnceWhenItIsDestroyed()
    {
        using var world = World.Create();
        var zone = Ball(world, "zone", new(0, 1, 0), trigger: true);
        var hero = Figure(world, "hero", new(0, 0, -5));
        Steps(world, 1);
        Assert.Empty(zone.Heard);

        // One call leads from z -5 into the zone at 0. The first of the 51 steps reports Enter,
        // the other 50 Stay.
        hero.Move(new(0, 0, 5));
        Steps(world, 51);
        Assert.Equal((1, 50), (zone.Count("Enter hero"), zone.Count("Stay hero")));

        EngineObject.Destroy(hero.WorldObject);
        // No step lies between the call and this check, so Destroy itself must deliver the Exit.
        Assert.Equal("Exit hero, vanished", zone.Heard[^1]);
        Steps(world, 5);
        Assert.Equal(52, zone.Heard.Count);
    }

    [Fact]
    public void LayersThatIgnoreEachOtherLetMoversThroughButTriggersStillReport()
    {
        using var world = World.Create();
        var enemy = Figure(world, "enemy", default, layer: 15);
        var ear = enemy.WorldObject.Add<Ear>();
        var player = Figure(world, "player", new(0, 0, -3), layer: 14);
        // The sword is on the player's layer, which is about to ignore the enemy's, and travels
        // along as the player's child at the height of the enemy's centre.
        var sword = Ball(world, "sword", default, trigger: true, layer: 14);
        sword.Transform.SetParent(player.Transform, keepPlace: false);
        sword.Transform.LocalPosition = new(0, 1, 0);

        Physics.IgnoreLayers(14, 15);
        for (var i = 0; i < 60; i++)
        {
            player.Move(new(0, 0, 0.1f));
            Steps(world, 1);
        }
        // -3 + 60 * 0.1 = 3, so the enemy didn't hold the player up.
        Assert.Equal(3, player.Transform.Position.Z, 3);
        Assert.Equal((0, 1, 1), (ear.Count("Enter player"), ear.Count("Enter sword"), sword.Count("Exit enemy")));

        Physics.IgnoreLayers(14, 15, false);
        for (var i = 0; i < 60; i++)
        {
            player.Move(new(0, 0, -0.1f));
            Steps(world, 1);
        }
        // On the way back the enemy stops the player at a distance of 1, after about 20 of the 60
        // steps. The player keeps pushing for the other 40 or so, and each of these reports Stay,
        // which leaves some room above the bound of 30.
        Assert.Equal(1, player.Transform.Position.Z, 1);
        Assert.Equal(1, ear.Count("Enter player"));
        Assert.True(ear.Count("Stay player") > 30);
    }

    [Fact]
    public void AColliderThatIsSwitchedOnInsideAnotherReportsEnter()
    {
        using var world = World.Create();
        var dummy = Ball(world, "dummy", default);
        var sword = Ball(world, "sword", new(0.2f, 0, 0), trigger: true);
        var blade = sword.WorldObject.Get<SphereCollider>()!;
        // Switched off before the first step, as colliders that overlap from the beginning would
        // report nothing until one of them moves.
        blade.Enabled = false;
        Steps(world, 3);
        blade.Enabled = true;
        Steps(world, 2);
        blade.Enabled = false;
        Assert.Equal(["Enter dummy", "Stay dummy", "Exit dummy, vanished"], sword.Heard);
        Assert.Equal(["Enter sword", "Stay sword", "Exit sword, vanished"], dummy.Heard);
    }

    [Fact]
    public void ObjectsLoadedInContactReportNothingUntilTheyMove()
    {
        using var world = World.Create();
        var rock = Ball(world, "rock", default);
        var zone = Ball(world, "zone", new(0.5f, 0, 0), trigger: true);
        Steps(world, 3);
        Assert.Empty(zone.Heard);
        // A shift of 0.1 within the zone is enough to have the contact reported.
        rock.Transform.Position = new(0.1f, 0, 0);
        Steps(world, 1);
        // Both colliders still exist afterwards, so this Exit isn't marked as vanished.
        rock.Transform.Position = new(9, 0, 0);
        Steps(world, 1);
        Assert.Equal(["Enter rock", "Exit rock"], zone.Heard);
    }

    [Fact]
    public void DisabledScriptsAreNotifiedOfContactsAndThoseOnParentsAreNot()
    {
        using var world = World.Create();
        var parent = world.Add("parent").Add<Ear>();
        var zone = Ball(world, "zone", default, trigger: true);
        zone.Transform.Parent = parent.Transform;
        zone.Enabled = false;
        // Unlike two resting colliders, a mover created inside a zone is reported in its first
        // step.
        Figure(world, "hero", default);
        Steps(world, 1);
        Assert.Equal(["Enter hero"], zone.Heard);
        Assert.Empty(parent.Heard);
    }

    [Fact]
    public void AScriptAddedDuringAContactStartsBeforeItIsNotified()
    {
        using var world = World.Create();
        var zone = world.Add("zone").Add<SphereCollider>();
        var hero = Figure(world, "hero", default).WorldObject.Add<Ear>();
        Ear? added = null;
        // The operator ??= adds a single Ear, although this also runs for the Stay of the second
        // step.
        hero.Then = contact => added ??= contact.OtherObject.Add<Ear>();
        Steps(world, 2);
        Assert.Same(zone.WorldObject, added!.WorldObject);
        // Two lines after two steps mean that the new script received its Enter in the same step
        // in which it was added.
        Assert.Equal(["Enter hero", "Stay hero"], added.Heard);
    }

    private sealed class ShortLived : Script
    {
        /// <summary>
        /// Static, since the instances destroy themselves and the test keeps no reference to them.
        /// No other test uses this class, so the count begins at 0.
        /// </summary>
        public static int Heard;

        protected override void WhenStarted() => Destroy(this);

        protected override void WhenInContact(Contact contact) => Heard++;
    }

    [Fact]
    public void AScriptThatDestroysItselfWhenItStartsIsNotNotifiedOfContacts()
    {
        using var world = World.Create();
        world.Add("zone").Add<SphereCollider>();
        var hero = Figure(world, "hero", default).WorldObject.Add<Ear>();
        hero.Then = static contact => contact.OtherObject.Add<ShortLived>();
        Steps(world, 2);
        // The hero hears Enter and Stay and adds a ShortLived both times. Neither of them may
        // count a contact.
        Assert.Equal((2, 0), (hero.Heard.Count, ShortLived.Heard));
    }

    [Fact]
    public void ABodyAtRestKeepsTouchingTheFloorAndFreeOnesFall()
    {
        using var world = World.Create();
        var floor = world.Add("floor").Add<BoxCollider>();
        floor.Size = new(20, 1, 20);
        var crate = world.Add("crate");
        // The floor's top is at 0.5 and the crate is 1 high, so it falls by 0.5 and comes to rest
        // with its centre at 1.
        crate.Transform.Position = new(0, 1.5f, 0);
        crate.Add<BoxCollider>();
        crate.Add<Body>();
        var ear = crate.Add<Ear>();
        Vector3? point = null;
        ear.Then = contact => point = contact.Points[0];
        Steps(world, 500);

        Assert.Equal(1, crate.Transform.Position.Y, 1);
        Assert.Equal((1, 0), (ear.Count("Enter floor"), ear.Count("Exit")));
        // One of the 500 steps is the Enter, so 499 is the most there can be. The lower bound
        // leaves 39 steps for the fall.
        Assert.InRange(ear.Count("Stay floor"), 460, 499);
        Assert.Equal(0.5f, point!.Value.Y, 1);
        crate.Transform.Position = new(0, 5, 0);
        // In 10 steps, or 0.2 seconds, a fall under ordinary gravity covers about 0.2. The upper
        // bound of 4.95 shows that a body that has long been at rest falls again.
        Steps(world, 10);
        Assert.Equal("Exit floor", ear.Heard[^1]);
        Assert.InRange(crate.Transform.Position.Y, 4, 4.95f);
    }

    [Fact]
    public void AListenerMayDisableAndDestroyObjectsWithoutMissingContacts()
    {
        using var world = World.Create();
        var zone = Ball(world, "zone", default, trigger: true);
        for (var i = 0; i < 5; i++)
            Figure(world, $"hero {i}", new(i * 0.1f, -1, 0));
        // Destroy sends the Exit from inside this call, so the contacts change while the step is
        // still reporting them. None of the five figures may be skipped because of that.
        zone.Then = contact =>
        {
            if (contact.Phase == ContactPhase.Enter)
                EngineObject.Destroy(contact.OtherObject);
        };
        Steps(world, 2);
        Assert.Equal((5, 5), (zone.Count("Enter"), zone.Count("Exit")));

        // The first notification switches the zone off and so ends its contact at once. The second
        // figure must then not be reported. The ten lines skipped below are the five Enters and
        // five Exits from above.
        zone.Then = _ => zone.WorldObject.Active = false;
        Figure(world, "late", default);
        Figure(world, "later", default);
        Steps(world, 1);
        Assert.Equal(["Enter late", "Exit late, vanished"], zone.Heard[10..]);
    }

    [Fact]
    public void EachListenerReceivesOneEnterAndOneExitWhateverTheOthersDo()
    {
        using var world = World.Create();
        var first = Ball(world, "zone", default, trigger: true);
        var second = first.WorldObject.Add<Ear>();
        var hero = Figure(world, "hero", new(0, -1, 0));
        var guest = hero.WorldObject.Add<Ear>();

        // The first listener switches the zone off as soon as somebody enters. Another listener must be notified of the
        // contact's end only if it was notified of the beginning.
        first.Then = contact => first.WorldObject.Get<SphereCollider>()!.Enabled = contact.Phase == ContactPhase.Exit;
        Steps(world, 1);
        Assert.Equal(["Enter hero", "Exit hero, vanished"], first.Heard);
        // Whether these two hear of the Enter at all depends on who is notified first, so the test
        // compares just their own counts with each other.
        Assert.Equal(second.Heard.Count(line => line.StartsWith("Enter")), second.Heard.Count(line => line.StartsWith("Exit")));
        Assert.Equal(guest.Count("Enter"), guest.Count("Exit"));

        // If a listener is added while two colliders touch, it is notified as if they had only just met.
        first.Then = null;
        // The Exit has switched the zone on again. These steps let the contact begin anew before
        // the late listener is added.
        Steps(world, 2);
        var late = first.WorldObject.Add<Ear>();
        Steps(world, 2);
        EngineObject.Destroy(hero.WorldObject);
        Assert.Equal(["Enter hero", "Stay hero", "Exit hero, vanished"], late.Heard);
    }
}
