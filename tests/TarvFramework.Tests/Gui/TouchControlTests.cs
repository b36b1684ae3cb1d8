using System;
using System.Linq;
using Halden;
using TarvFramework.UI;
using Xunit;

namespace TarvFramework.Tests.Gui;

/// <summary>Tests the buttons and sticks on the screen that the player uses with fingers.</summary>
public class TouchControlTests
{
    // The indexes of the input keys for these tests. The game itself uses the first ones.
    private const int Right = 20, Up = 21, Jump = 22;

    private static World Start(Func<HUDControl[]> controls, GUISystemType gui = GUISystemType.LegacyGUI)
    {
        var world = BoxTests.Start(project => project
            .With<InputKeysSettings>(section => section.data =
                [.. Enumerable.Range(0, 23).Select(_ => new InputKey { handling = InputHandling.Any })])
            .With<MenuSettings>(section => section.guiSystemType = gui)
            .With<HUDsSettings>(section => section.data =
                [new("Pad") { type = HUDType.Control, settings = new ControlHUDSetting { gameState = new(), element = controls() } }]),
            () => new GUIBoxSetting("Pad") { boxBounds = new(0, 0, 600, 400), boxPadding = new(10, 10, 10, 10) });
        Tarv.Game.NewGame(false);
        world.Step(0.02f);
        world.Step(0.02f);
        return world;
    }

    private static HUDControl Stick(HUDControlType type, Action<HUDControl>? set = null)
    {
        var stick = new HUDControl { type = type, keyID = Right, keyID2 = Up, axisCenter = new(100, 100), bounds = new(40, 20, 200, 200) };
        set?.Invoke(stick);
        return stick;
    }

    /// <summary>
    /// Moves the finger to a point near the stick's centre: <paramref name="x"/> pixels to its right and
    /// <paramref name="y"/> pixels below it. Returns the values of both axes.
    /// </summary>
    private static (float, float) Drag(World world, float x, float y)
    {
        world.Touch(1, new(150 + x, world.Height - 130 - y));
        world.Step(0.02f);
        return Axes;
    }

    private static (float, float) Axes => (Tarv.InputKeys.Get(Right).GetAxis(), Tarv.InputKeys.Get(Up).GetAxis());

    [Theory]
    [InlineData(HUDControlType.Axis, ColumnFill.Horizontal, false, 25, -10, 0.5f, 0)]
    [InlineData(HUDControlType.Axis, ColumnFill.Horizontal, true, 25, 0, -0.5f, 0)]
    [InlineData(HUDControlType.Axis, ColumnFill.Vertical, false, 25, -90, 1, 0)]
    [InlineData(HUDControlType.Joystick, ColumnFill.Horizontal, false, 40, -40, 0.8f, 0.8f)]
    [InlineData(HUDControlType.Joystick, ColumnFill.Vertical, false, -25, 0, 0, -0.5f)]
    public void AStickFollowsItsFingerAndSpringsBack(HUDControlType type, ColumnFill axis, bool isInverted, float x, float y, float first, float second)
    {
        using var world = Start(() => [Stick(type, stick => (stick.axisType, stick.invertAxis) = (axis, isInverted))]);
        Drag(world, 0, 0);
        var (right, up) = Drag(world, x, y);
        Assert.Equal((first, second), (MathF.Round(right, 4), MathF.Round(up, 4)));
        world.Lift(1);
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.Equal((0, 0), Axes);
    }

    [Fact]
    public void AFingerTooFarAwayReleasesTheStick()
    {
        using var world = Start(() => [Stick(HUDControlType.Axis, stick => stick.autoRelease = true)]);
        Assert.Equal((0, 0), Drag(world, 0, 0));
        Assert.Equal((1, 0), Drag(world, 199, 0));
        Assert.Equal((0, 0), Drag(world, 201, 0));
        Assert.Equal((0, 0), Drag(world, 50, 0));
    }

    /// <summary>
    /// The button still looks pressed for half a second after the finger was lifted. A finger keeps using the control on which it
    /// began. Where controls overlap, it uses the first of them.
    /// </summary>
    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void ButtonsArePressedWhileAFingerHoldsThemAndShowItForLonger(GUISystemType gui)
    {
        using var world = Start(() => [Stick(HUDControlType.Joystick), Button(Jump), Button(Up)], gui);
        world.Touch(2, new(410, world.Height - 110));
        Drag(world, 0, 0);
        Drag(world, 50, 0);
        Assert.Equal((1, (1, 0), 1), (Tarv.InputKeys.Get(Jump).GetAxis(), Axes, PressedPictures(gui)));
        world.Lift(2);
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.Equal((0, (1, 0), 1), (Tarv.InputKeys.Get(Jump).GetAxis(), Axes, PressedPictures(gui)));
        world.Pass(0.6f);
        Assert.Equal(0, PressedPictures(gui));

        // When the HUD disappears, its sticks and buttons count as released, even if fingers are still on them.
        Tarv.Game.Running = false;
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.Equal((0, 0), Axes);
    }

    /// <summary>Otherwise a tap could open a question, and answer it in the next frame.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATapOnAButtonCountsInOneFrame(bool uiBlocksInput)
    {
        using var world = Start(() => [Button(Jump)]);
        var key = Tarv.InputKeys.Get(Jump);
        (key.handling, key.uiBlocksInput) = (InputHandling.Down, uiBlocksInput);
        var seen = "";
        // One part of the framework reads its keys early in each frame, the other late.
        Tarv.Core.Join(Turn.Game, () => seen += key.GetButton() ? "early " : "");
        Tarv.Core.Join(Turn.Plugins, () => seen += key.GetButton() ? "late " : "");
        world.Touch(1, new(410, world.Height - 110));
        world.Pass(0.1f);
        world.Lift(1);
        world.Pass(0.1f);
        Assert.Equal("early late ", seen);
    }

    private static HUDControl Button(int key) => new()
    {
        keyID = key, bounds = new(350, 50, 100, 100), usePressed = true, pressedImage = new(), pImgBounds = new(0, 0, 22, 22), pTime = 0.5f,
    };

    private static int PressedPictures(GUISystemType gui) => gui == GUISystemType.NewUI
        ? World.Current.FindAll<CanvasImage>().Count(image => image.Layout.Size.X == 22 && image.WorldObject.ActiveInHierarchy)
        : ((ControlHUDSetting)Tarv.HUDs.Get(0).settings).element.Count(control => control is { usePressed: true, IsPressed: true });
}
