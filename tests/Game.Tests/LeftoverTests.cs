/*
 * Tests three separate things: which object ends the fourth stage, how a used tip comes back with
 * time, and how a screen point is turned into a place in the world. Each test builds its own small
 * scene in code and then compares the game's shared data or a returned position.
 */
using System;
using System.Numerics;
using Halden;
using Xunit;

namespace Game.Tests;

public class LeftoverTests
{
    /// <summary>
    /// The tag outweighs the name: bread without a tag wins, bread tagged "game" loses, and an
    /// untagged mouse does neither.
    /// </summary>
    [Theory]
    [InlineData("bread", "", true, false)]
    [InlineData("bread", "game", false, true)]
    [InlineData("mouse", "", false, false)]
    public void TheObjectThatTouchesTheTriggerDecidesHowTheFourthStageEnds(string name, string tag, bool isCleared, bool isLost)
    {
        using var game = new Played("level4");
        var trigger = World.Current.Add("Trigger");
        trigger.Transform.Position = new(0, 50, 0);
        trigger.Add<Trigger>();
        trigger.Add<BoxCollider>().IsTrigger = true;
        var thing = World.Current.Add(name);
        thing.Tag = tag;
        // Lies at the trigger's own position, so the two overlap without any movement.
        thing.Transform.Position = new(0, 50, 0);
        thing.Add<SphereCollider>();
        thing.Add<Body>().IsKinematic = true;
        game.Pass(1.5f);
        Assert.Equal((isCleared, isLost), (GameData.instance.isWin, GameData.instance.isFail));
    }

    [Fact]
    public void AUsedTipReturnsAfterThreeMinutes()
    {
        using var world = World.Create();
        Clock.Local = new DateTime(2030, 1, 1, 12, 0, 0);
        var data = GameData.getInstance();
        data.resetData();
        Assert.Equal((1, Seconds(Clock.Local.AddDays(-50))), (data.tipRemain, Preferences.GetText("tickStartTime")));

        world.Add("Clock").Add<PanelNoTip>();
        data.tipRemain = 0;
        data.tickStartTime = Seconds(Clock.Local);
        // One second short of three minutes, so no tip may return yet. The next second makes it
        // 180, and the tip must then be both in the data and in the preferences.
        Clock.Local = Clock.Local.AddSeconds(179);
        Pass(22);
        Assert.Equal(0, data.tipRemain);
        Clock.Local = Clock.Local.AddSeconds(1);
        Pass(21);
        Assert.Equal((1, 1), (data.tipRemain, Preferences.GetInt("tipRemain")));

        // A tick is 100 nanoseconds, so ten million make a second; the division drops fractions.
        static string Seconds(DateTime time) => (time.Ticks / 10_000_000).ToString();

        void Pass(int frames) => world.Pass(frames * 0.02f);
    }

    [Fact]
    public void AScreenPointIsProjectedOntoTheObjectsPlane()
    {
        using var world = World.Create();
        var camera = world.Add("Camera");
        camera.Tag = "MainCamera";
        camera.Transform.Position = new(0, 0, -10);
        var seen = camera.Add<Camera>();
        world.Step(0.02f);
        var thing = world.Add("Thing");
        thing.Transform.Position = new(1, 2, 0);
        // The point lies in the same plane as the thing, z = 0, so without locks the projection
        // must lead back to it.
        var finger = seen.WorldToScreen(new(-3, 1, 0));

        Assert.Equal(new Vector3(-3, 1, 0), Found(false, false));
        // A locked axis keeps the thing's own coordinate: y stays 2 here, and x stays 1 below.
        Assert.Equal(new Vector3(-3, 2, 0), Found(true, false));
        Assert.Equal(new Vector3(1, 1, 0), Found(false, true));

        Vector3 Found(bool locky, bool lockx) =>
            Vector3.Round(Util.GetWorldPos(new(finger.X, finger.Y), thing, locky, lockx) * 1000) / 1000;
    }
}
