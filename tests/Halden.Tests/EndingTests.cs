/*
 * Checks what scripts are told, and what is left in the world, when objects end in awkward
 * moments: from inside their own callbacks, while children come or go, or in an endless chain. A
 * Mourner writes down its notifications and then runs an action that the test has given it, which
 * is how a test interferes in the middle of the destruction. DestroyNow works at once, while
 * Destroy takes effect in the next Step, so tests with Destroy step the world before they assert.
 */
using System;
using System.Collections.Generic;
using Xunit;

namespace Halden.Tests;

public class EndingTests
{
    private sealed class Mourner : Script
    {
        public readonly List<string> Heard = [];
        public Action? Disabled, Destroyed, Started;

        protected override void WhenStarted() => Started?.Invoke();

        protected override void WhenDisabled()
        {
            // Noted before the action runs, so the order in Heard stays right even if the action
            // destroys this script again.
            Heard.Add("disabled");
            Disabled?.Invoke();
        }

        protected override void WhenDestroyed()
        {
            Heard.Add("destroyed");
            Destroyed?.Invoke();
        }
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void ScriptsThatDestroyEachOtherWhileTheyEndAreNotifiedOnce(bool whenDisabled, bool wholeObject)
    {
        using var world = World.Create();
        var (one, other) = (world.Add("one").Add<Mourner>(), world.Add("other").Add<Mourner>());
        foreach (var mourner in new[] { one, other })
        {
            // Both scripts get the same action, which ends its own caller again as well as the
            // other. Without a guard against repeated calls, this would recurse or notify twice.
            Action endBoth = () =>
            {
                EngineObject.DestroyNow(wholeObject ? one.WorldObject : one);
                EngineObject.DestroyNow(wholeObject ? other.WorldObject : other);
            };
            mourner.Disabled = whenDisabled ? endBoth : null;
            mourner.Destroyed = whenDisabled ? null : endBoth;
        }

        EngineObject.DestroyNow(wholeObject ? one.WorldObject : one);

        Assert.Equal(["disabled", "destroyed"], one.Heard);
        Assert.Equal(["disabled", "destroyed"], other.Heard);
        Assert.False(one.IsAlive() || other.IsAlive());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ChildrenAddedToAnObjectThatIsBeingDestroyedAreDestroyedToo(bool whenDisabled)
    {
        using var world = World.Create();
        var hero = world.Add("hero").Add<Mourner>();
        Mourner? heir = null;
        // Runs in the middle of the hero's destruction. The heir must still get both notifications
        // in their order, although it was born under a dying parent.
        Action leaveHeir = () => heir = world.Add("heir", hero.WorldObject).Add<Mourner>();
        hero.Disabled = whenDisabled ? leaveHeir : null;
        hero.Destroyed = whenDisabled ? null : leaveHeir;

        EngineObject.Destroy(hero.WorldObject);
        world.Step(0.02f);

        Assert.Equal(["disabled", "destroyed"], heir!.Heard);
        Assert.False(heir.IsAlive());
        Assert.DoesNotContain(world.Objects, thing => thing.Name is "hero" or "heir");
    }

    [Fact]
    public void AChildThatLeavesADestroyedParentTooLateIsDestroyedToo()
    {
        using var world = World.Create();
        var hero = world.Add("hero").Add<Mourner>();
        var sword = world.Add("sword", hero.WorldObject);
        // By the time the hero hears of its end, its children are already doomed. Leaving now must
        // neither save the sword nor leave it behind as a root object.
        hero.Disabled = () => sword.Transform.Parent = null;

        EngineObject.DestroyNow(hero.WorldObject);
        world.Step(0.02f);

        Assert.False(sword.IsAlive());
        Assert.Empty(Scenes.Active.RootObjects);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ObjectsThatEndlesslyCreateNewOnesDoNotHoldUpTheFrame(bool whenStarted)
    {
        using var world = World.Create();
        var born = 0;
        Bear();
        world.Step(0.02f);
        // More than one birth shows that the chain goes on within the frame. The upper limit shows
        // that the frame cuts it off.
        Assert.InRange(born, 2, 1000);
        Assert.Contains(world.Log.Lines, line => line.Text.Contains("The rest wait for the next frame"));
        // Makes the count negative, so that Bear returns at once if leftover objects call it while
        // the world is disposed.
        born = int.MinValue;

        void Bear()
        {
            if (++born < 0)
                return;
            var next = world.Add("next").Add<Mourner>();
            if (whenStarted)
                next.Started = Bear;
            else
            {
                next.Destroyed = Bear;
                EngineObject.Destroy(next.WorldObject);
            }
        }
    }

    private sealed class Catcher : Script
    {
        public Transform? Prey;

        protected override void WhenInContact(Contact contact)
        {
            // Frees the prey as soon as something leaves the zone, here the arm of the destroyed
            // hero.
            if (contact.Phase == ContactPhase.Exit)
                Prey!.Parent = null;
        }
    }

    [Fact]
    public void AChildThatLeavesADestroyedParentInTimeSurvives()
    {
        using var world = World.Create();
        var hero = world.Add("hero");
        var (arm, sword) = (world.Add("arm", hero), world.Add("sword", hero).Add<Mourner>());
        arm.Add<CharacterMover>();
        var zone = world.Add("zone").Add<Catcher>();
        zone.WorldObject.Add<SphereCollider>().IsTrigger = true;
        zone.Prey = sword.Transform;
        // The arm has to be in contact with the zone first, or there would be no Exit later.
        world.Step(0.02f);

        EngineObject.Destroy(hero);
        world.Step(0.02f);
        // The Exit came before the sword's own end, so it lives on and has heard nothing.
        // Destroying it afterwards must still work as usual, with one notification of each kind.
        Assert.Equal((true, ""), (sword.IsAlive(), string.Join(',', sword.Heard)));
        EngineObject.Destroy(sword.WorldObject);
        world.Step(0.02f);
        Assert.Equal(["disabled", "destroyed"], sword.Heard);
    }
}
