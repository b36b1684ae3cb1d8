/*
 * Plays small scenes in which one object is destroyed and another made in its place through
 * Physics.Replace, and compares the contacts that the objects hear about with exact lists. Thing
 * builds an object with a collider and an Ear, which writes down its contacts; Replace does the
 * swap, and Step lets the physics run so that contacts are reported. The tests run with 3D and
 * with 2D colliders, and both kinds are held to the same lists.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

/// <summary>Tests what others notice when an object replaces another one, for example when a hero draws a sword.</summary>
public class ReplacementTests
{
    private sealed class Ear : Script
    {
        public readonly List<string> Heard = [];
        public Action<Contact>? Then;

        protected override void WhenInContact(Contact contact)
        {
            // Stay contacts are left out, so the lists don't depend on how many steps a contact
            // lasts.
            if (contact.Phase == ContactPhase.Stay)
                return;
            Heard.Add($"{contact.Phase} {contact.OtherObject.Name}{(contact.IsTakenOver ? ", taken over" : "")}{(contact.TakesOver ? ", takes over" : "")}{(contact.Vanished ? ", vanished" : "")}");
            // The contact is written down before the reaction runs, so whatever the reaction
            // causes comes later in the list.
            Then?.Invoke(contact);
        }
    }

    /// <param name="size">The size of the object's collider, in units; 0 for none.</param>
    private static Ear Thing(bool isFlat, string name, float x, float size, bool isTrigger = false)
    {
        var thing = World.Current.Add(name);
        thing.Transform.Position = new(x, 0, 0);
        if (size > 0 && isFlat)
            thing.Add<BoxCollider2D>().Size = new(size);
        else if (size > 0)
            thing.Add<BoxCollider>().Size = new(size);
        // With size 0 there is no collider, so Get finds nothing and the assignment is skipped.
        thing.Get<ColliderBase>()?.IsTrigger = isTrigger;
        return thing.Add<Ear>();
    }

    /// <summary>
    /// The new object is made inside the callback, after the old one was destroyed, and handed out
    /// through the captured variable. So this works only if Physics.Replace runs the callback
    /// before it returns.
    /// </summary>
    private static Ear Replace(bool isFlat, Ear old, string name, float size)
    {
        Ear? made = null;
        Physics.Replace(old.WorldObject, () =>
        {
            EngineObject.Destroy(old.WorldObject);
            made = Thing(isFlat, name, old.Transform.Position.X, size);
            return made.WorldObject;
        });
        return made!;
    }

    private static void Step(int count = 1)
    {
        for (var i = 0; i < count; i++)
            World.Current.Step(0.02f);
    }

    /// <summary>The zone ends at 3. The hero stands at 3.2, and draws a sword.</summary>
    [Theory]
    [InlineData(false, 0), InlineData(false, 0.1f), InlineData(false, 1), InlineData(true, 0), InlineData(true, 0.1f), InlineData(true, 1)]
    public void WhateverTheNewObjectTouchesWasTouchedBeforeHoweverSmallTheOldOneWas(bool isFlat, float size)
    {
        using var world = World.Create();
        var zone = Thing(isFlat, "zone", 0, 6, isTrigger: true);
        Step();
        // With size 1 the hero reaches from 2.7 to 3.7 and is in the zone already. With 0.1 it
        // begins at 3.15, outside, and with 0 it has no collider. The armed object reaches 2.7 in
        // each case.
        var hero = Thing(isFlat, "hero", 3.2f, size);
        Step(3);
        zone.Heard.Clear();
        var armed = Replace(isFlat, hero, "armed", 1);
        // Only a hero that had entered the zone can leave it, so the exit is expected for size 1
        // alone.
        Assert.Equal(size == 1 ? ["Enter armed, taken over", "Exit hero, vanished"] : ["Enter armed, taken over"], zone.Heard);
        Step(3);
        armed.Transform.Position = new(9, 0, 0);
        Step();
        Assert.Equal("Exit armed", zone.Heard[^1]);
        Assert.Equal(["Enter zone, takes over", "Exit zone"], armed.Heard);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void WhoeverTheOldObjectHasJustReachedMeetsTheNewOneInTheUsualWay(bool isFlat)
    {
        using var world = World.Create();
        var (gate, wood) = (Thing(isFlat, "gate", 0, 6, isTrigger: true), Thing(isFlat, "wood", 20, 6, isTrigger: true));
        Step();
        var hero = Thing(isFlat, "hero", 0, 1);
        Step();
        // No step follows before the replacement, so the wood hasn't been told of the hero yet.
        // That is why it hears a plain "Enter armed", while the gate hears that the hero vanished.
        hero.Transform.Position = new(20, 0, 0);
        var armed = Replace(isFlat, hero, "armed", 1);
        Step();
        Assert.Equal(["Enter hero", "Exit hero, vanished"], gate.Heard);
        Assert.Equal(["Enter armed"], wood.Heard);
        Assert.Equal(["Enter wood"], armed.Heard);
    }

    /// <summary>
    /// The first script begins a fight, for which the hero draws a sword and goes somewhere else. The second one doesn't know of the hero yet.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AScriptIsNotForgottenIfTheOneBeforeItReplacesTheVisitor(bool isFlat)
    {
        using var world = World.Create();
        var zone = Thing(isFlat, "zone", 0, 6, isTrigger: true);
        var second = zone.WorldObject.Add<Ear>();
        Step();
        var hero = Thing(isFlat, "hero", 0, 1);
        zone.Then = contact =>
        {
            // Without this condition the contacts of the armed object would start further
            // replacements.
            if (contact.OtherObject == hero.WorldObject && contact.Phase == ContactPhase.Enter)
                Replace(isFlat, hero, "armed", 1).Transform.Position = new(20, 0, 0);
        };
        Step(3);
        Assert.Equal(["Enter hero", "Enter armed, taken over", "Exit hero, vanished", "Exit armed"], zone.Heard);
        // The second script never heard of the hero, so for it the armed object enters without
        // taking over from anybody.
        Assert.Equal(["Enter armed", "Exit armed"], second.Heard);
    }

    /// <summary>A fight begins, so both draw their swords before the next physics step.</summary>
    [Theory]
    [InlineData(false, false), InlineData(false, true), InlineData(true, false), InlineData(true, true)]
    public void TwoObjectsThatAreReplacedTogetherMeetNobodyNew(bool isFlat, bool isHeroFirst)
    {
        using var world = World.Create();
        var (hero, robber) = (Thing(isFlat, "hero", 0, 1), Thing(isFlat, "robber", 0.5f, 1));
        Step(2);
        hero.Transform.Position = new(0.1f, 0, 0);
        Step(2);
        var first = isHeroFirst ? hero : robber;
        var last = isHeroFirst ? robber : hero;
        // Both swaps happen without a step between them. The first new object must not hear of the
        // other's old form, only of its new one.
        first = Replace(isFlat, first, "first", 1);
        last = Replace(isFlat, last, "last", 1);
        Step(3);
        Assert.Equal(["Enter last, takes over"], first.Heard);
        Assert.Equal(["Enter first, takes over"], last.Heard);
    }
}
