using System;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Tests frame by frame how the player, the companion and the camera move while the player walks.</summary>
public class GaitTests
{
    [Theory]
    [InlineData("Yard")]
    [InlineData("Town")]
    public void ThePlayersFeetDoNotSlideWhenHeStartsWalking(string place)
    {
        using var game = new Played(place);
        game.Pass(1);
        World.Current.Press(Key.D);
        Assert.InRange(Slide(Tarv.Game.ActiveGroup.Leader!.SpawnedObject!, 0.4f), 0, 0.5f);
    }

    /// <summary>The keys lead the player into the wall at an angle, so he runs along it.</summary>
    [Fact]
    public void ThePlayersFeetDoNotSlideWhenHeRunsAlongAWall()
    {
        using var game = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!.SpawnedObject!;
        hero.Transform.Position = new(22, 0, 10);
        World.Current.Press(Key.W);
        World.Current.Press(Key.D);
        game.Pass(1);
        var before = hero.Transform.Position;
        Assert.InRange(Slide(hero, 1), 0, 1.5f);
        Assert.InRange(Vector3.Distance(before, hero.Transform.Position), 2.5f, 3.5f);
    }

    /// <summary>
    /// The companion used to cross the player's path instead of letting him pass. The companion's feet also slid over the ground.
    /// </summary>
    [Fact]
    public void TheCompanionLetsThePlayerPassAndFollows()
    {
        using var game = CompanionTests.StartWithHim();
        Scenes.Load("Meadow");
        game.Pass(2);
        CompanionTests.HideRobbers();
        Go(game, Key.W, 3.15f);
        Go(game, Key.S, 1.15f);
        Go(game, Key.A, 1.15f);
        Go(game, Key.D, 1.15f);
        var him = game.Find("Fellow/Body");
        World.Current.Press(Key.W);
        Assert.InRange(Slide(him, 1), 0, 0.9f);
        game.Pass(1);
        Assert.InRange(Vector3.Distance(him.Transform.Position, Tarv.Game.GetPlayer()!.Transform.Position), 0.6f, 3);
    }

    [Fact]
    public void ARobbersFeetDoNotSlideWhenHeWalksSlowly()
    {
        using var game = new Played("Meadow");
        game.Pass(1);
        var robber = game.Find("Runaway");
        Assert.InRange(Slide(robber, 10), 0, 2.6f);
    }

    private static void Go(Played game, Key key, float seconds)
    {
        game.Hold(key, seconds);
        game.Pass(1);
    }

    /// <summary>
    /// Lets time pass, and returns how far a figure's feet slide over the ground, in metres. In each frame, only the lower
    /// foot counts. Also checks that no joint moves abruptly.
    /// </summary>
    private static float Slide(WorldObject body, float seconds)
    {
        var feet = Array.ConvertAll(["LeftToeBase", "RightToeBase"], name => body.InChildren<StateAnimator>()!.Skeleton.BoneEnding(name)!);
        var joints = body.AllInChildren<Transform>().Where(static bone => bone.Name.StartsWith("mixamorig:", StringComparison.Ordinal)).ToArray();
        var (places, steps, slide) = (Places(joints), new Vector3[joints.Length], 0f);
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            var before = Places(feet);
            World.Current.Step(1 / 60f);
            var low = feet[0].Position.Y < feet[1].Position.Y ? 0 : 1;
            slide += ((feet[low].Position - before[low]) with { Y = 0 }).Length();
            for (var i = 0; i < joints.Length; i++)
            {
                var step = joints[i].Position - places[i];
                Assert.InRange((step - steps[i]).Length(), 0, 0.15f);
                steps[i] = step;
            }
            places = Places(joints);
        }
        return slide;
    }

    private static Vector3[] Places(Transform[] joints) => Array.ConvertAll(joints, static joint => joint.Position);

    /// <summary>
    /// The cases: the player walks into the corner beside the merchant's shop; backwards into the houses on the left;
    /// and, from two places, behind the fence beside the well.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 6.2f, Key.D)]
    [InlineData(-2, 10, Key.S, 90)]
    [InlineData(2.5f, 20, Key.D)]
    [InlineData(2.5f, 21, Key.D)]
    public void TheViewDoesNotSpinWhenThePlayerWalksIntoAWall(float x, float z, Key key, float turn = 0)
    {
        using var town = new Played("Town");
        var hero = Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform;
        hero.SetPlace(new(x, 0, z), Maths.AngleAxis(turn, Vector3.UnitY));
        Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!.rotation = turn;
        town.Pass(2);
        World.Current.Press(key);
        var last = Heading();
        for (var frame = 0; frame < 180; frame++, last = Heading())
        {
            World.Current.Step(1 / 60f);
            Assert.InRange(MathF.Abs(Maths.DeltaAngle(last, Heading())), 0, 4);
        }
        // The walking keys follow the rotation of the camera object. So the view that is really drawn must have nearly the same direction.
        Assert.InRange(MathF.Abs(Maths.DeltaAngle(Heading(), Camera.Main.Transform.EulerAngles.Y)), 0, 25);
    }

    /// <summary>
    /// The player starts a conversation at the gate or with the monk. The camera may jump to another view, but not turn too fast.
    /// </summary>
    [Theory]
    [InlineData(0, -3, Key.S)]
    [InlineData(12.3f, 25.6f, Key.Return)]
    public void TheViewDoesNotSpinDuringATalk(float x, float z, Key key)
    {
        using var town = new Played("Town");
        var hero = Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform;
        hero.Position = new(x, 0, z);
        if (key == Key.Return)
            hero.LookAt(town.Find("Monk").Transform.Position);
        town.Pass(1.5f);
        var (last, speed, widest) = (Heading(), 0f, 0f);
        for (var frame = 0; frame < 480; frame++)
        {
            if (frame % 60 == 0)
                World.Current.Press(key);
            if (frame % 60 == 50)
                World.Current.Release(key);
            World.Current.Step(1 / 60f);
            var (before, heading) = (speed, Heading());
            speed = MathF.Abs(Maths.DeltaAngle(last, heading)) * 60;
            widest = MathF.Max(widest, speed);
            last = heading;
            Assert.False(speed > 200 && before > 200, $"The view turns by {speed:0} degrees per second.");
        }
        Assert.True(widest > 100, "The talk hasn't turned the view.");
    }

    /// <summary>Returns the direction in which the camera looks, in degrees from north.</summary>
    private static float Heading()
    {
        Matrix4x4.Invert(World.Current.Drawing.Views[0].View, out var view);
        return MathF.Atan2(view.M31, view.M33) * Maths.ToDegrees;
    }
}
