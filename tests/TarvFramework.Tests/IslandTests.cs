using System.Collections.Generic;
using System.Numerics;
using Halden;
using Halden.Desktop;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Plays the example in 2D with its keys, from the storm to the end.</summary>
public class IslandTests
{
    private const int Health = 1;

    [Fact]
    public void TheLanternShinesWhenTheRobbersHaveFallen() => GameWindow.Start("Island", _ =>
    {
        Begin();
        Assert.Equal("Find somebody who can help you", Goal);
        WalkTo(19, -15);
        Use();
        Assert.Equal("Take the oil from the two robbers behind the red gate", Goal);
        WalkTo(18, -7.5f);
        Fight();
        WalkTo(15, -5.2f);
        Use();
        Assert.Equal("Light the large lantern on the beach", Goal);
        WalkTo(18, -23);
        WalkTo(20, -25);
        Use();
        Assert.Equal("The end", Goal);
    });

    [Fact]
    public void SenCanTryAgainAfterADefeat() => GameWindow.Start("Island", world =>
    {
        Begin();
        MeetRobbers();
        world.Pass(15);
        Use();
        Assert.Equal((false, 100), (Sen.Dead, Sen.Status[Health].GetValue()));
        Assert.True(Place.Z < -23);
        MeetRobbers();
        Fight();
        Assert.True(!Sen.Dead && Robbers.TrueForAll(robber => robber.Dead));
    });

    private static Combatant Sen => Tarv.Game.ActiveGroup.Leader!;
    private static List<Combatant> Robbers => Tarv.Game.Combatants.GetAll().FindAll(one => one != Sen);
    private static Vector3 Place => Tarv.Game.GetPlayer()!.Transform.Position;
    private static string Goal => Tarv.Game.Variables.GetString("goal");

    private static void Begin()
    {
        World.Current.Pass(0.5f);
        Use();
    }

    /// <summary>Talks to somebody or uses something, and reads all texts.</summary>
    private static void Use()
    {
        do
            World.Current.Tap(Key.Return);
        while (Tarv.Control.Blocked);
    }

    private static void MeetRobbers()
    {
        WalkTo(18, -23);
        WalkTo(18, -7.5f);
    }

    private static void Fight()
    {
        for (var i = 0; i < 60 && Robbers.Exists(robber => !robber.Dead); i++)
            World.Current.Tap(Key.Return, 0.4f);
    }

    /// <summary>Walks straight to a point with the arrow keys. Gives up after some seconds if somebody is in the way.</summary>
    private static void WalkTo(float x, float z)
    {
        for (var i = 0; i < 300 && Vector3.Distance(Place, new(x, Place.Y, z)) > 0.3f; i++)
        {
            Hold(Key.Right, x - Place.X > 0.1f);
            Hold(Key.Left, x - Place.X < -0.1f);
            Hold(Key.Up, z - Place.Z > 0.1f);
            Hold(Key.Down, z - Place.Z < -0.1f);
            World.Current.Step(0.02f);
        }
        foreach (var key in new[] { Key.Right, Key.Left, Key.Up, Key.Down })
            World.Current.Release(key);
        World.Current.Pass(0.2f);
    }

    private static void Hold(Key key, bool isHeld)
    {
        if (isHeld)
            World.Current.Press(key);
        else
            World.Current.Release(key);
    }
}
