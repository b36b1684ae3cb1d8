/*
 * Shows numbers and words at an object through DisplayTextSettings, lets time pass, and examines
 * the DisplayText components that exist in the world. In the pattern of the settings, % stands for
 * the number or the text. Since a text removes itself after destroyTime, the steps of each test
 * decide whether it is still there to be checked.
 */
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

/// <summary>Tests texts that float above objects.</summary>
public class DisplayTextTests
{
    private static Vector3[] Places => [.. World.Current.FindAll<DisplayText>().Select(static text => text.WorldObject.Transform.Position)];

    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void ANumberCountsUpAndDisappears(GUISystemType gui)
    {
        using var world = BoxTests.Start(project => project.With<MenuSettings>(settings => settings.guiSystemType = gui));
        var fighter = world.Add("Fighter");
        // Counting starts at 40 percent of the value, which is 100 of 250, and takes one second.
        // So after half a second it shows 175, halfway between the two.
        new DisplayTextSettings("-%") { countToValue = true, startCountFrom = 40, destroyTime = 2 }.ShowNumber(250, fighter);
        var text = Assert.Single(World.Current.FindAll<DisplayText>());
        Assert.Equal("-100", text.Text);
        world.Step(0.5f);
        Tarv.Game.FreezeTime(true);
        // Five seconds are more than the lifetime of two. While time is frozen, the text must
        // neither count nor disappear.
        world.Step(5);
        Tarv.Game.FreezeTime(false);
        Assert.Equal("-175", text.Text);
        // After 1.1 seconds, counting is over, and the number stays at its final value.
        world.Step(0.6f);
        Assert.Equal("-250", text.Text);
        // Brings the total to 2.1 seconds, just beyond destroyTime. The short step afterwards lets
        // the object be removed.
        world.Step(1);
        world.Step(0.1f);
        Assert.Empty(World.Current.FindAll<DisplayText>());
    }

    [Fact]
    public void ANumberOnlyCountsUpIfTheSettingsSaySo()
    {
        using var world = BoxTests.Start();
        new DisplayTextSettings("% gold").ShowNumber(250, world.Add("Chest"));
        Assert.Equal("250 gold", Assert.Single(World.Current.FindAll<DisplayText>()).Text);
    }

    [Fact]
    public void ATextBehindTheCameraIsNotShown()
    {
        using var world = BoxTests.Start(project => project.With<MenuSettings>(settings => settings.guiSystemType = GUISystemType.NewUI));
        world.Add("Camera").Add<Camera>().WorldObject.Tag = "MainCamera";
        var fighter = world.Add("Fighter");
        // The camera stands at the origin and looks along the positive z axis, so 5 is in front of
        // it and -5 behind it.
        foreach (var (place, isShown) in new[] { (5, true), (-5, false) })
        {
            fighter.Transform.Position = new(0, 0, place);
            new DisplayTextSettings("%") { destroyTime = 0.5f }.ShowText("Blocked", fighter);
            world.Step(0.1f);
            // The text behind the camera still exists and is only disabled, so it can appear if
            // the camera turns.
            Assert.Equal(isShown, Tarv.GUI.NotificationLayer!.InChildren<CanvasText>()!.Enabled);
            // Outlasts destroyTime, so that the next round finds its own text and not this one.
            world.Step(1);
            world.Step(0.1f);
        }
    }

    [Fact]
    public void TextsAppearAtTheListedPositionsInTurn()
    {
        using var world = BoxTests.Start();
        var fighter = world.Add("Fighter");
        fighter.Transform.Position = new(10, 0, 0);
        // No child has this name, so the object's own position is used. It is at x = 10, and the
        // offsets 1 and 2 are taken in turn: 11, 12, and 11 again for the third text.
        var settings = new DisplayTextSettings("%") { usePositionOrder = true, position = [At(1), At(2)], posChild = "not there" };
        for (var i = 0; i < 3; i++)
            settings.ShowText("Blocked", fighter);
        Assert.Equal([11, 12, 11], Places.Select(static place => place.X));
    }

    private static DisplayTextPosition At(float x) => new() { baseOffset = new(x, 0, 0) };
}
