/*
 * Checks which object on a canvas receives pointer events, in which order, and how a press ends
 * when something interrupts it. Two listening scripts write each event into a list, and the tests
 * compare that list after taps, drags, mouse moves and touches. Down, Up and Tap run their own
 * frames, while mouse and touch calls need a Step before they are noticed. The last tests replace
 * or switch off the event system and its modules while the pointer is in use.
 */
using System.Collections.Generic;
using System.Linq;
using Xunit;
using static Support.OnCanvas;

namespace Halden.Tests;

public class CanvasPointerTests
{
    private sealed class Ear : Script, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit, IDrop
    {
        public readonly List<string> Heard = [];

        public void WhenPointerDown(PointerEvent pointer) => Heard.Add("down");
        public void WhenPointerUp(PointerEvent pointer) => Heard.Add("up");
        public void WhenPointerClicks(PointerEvent pointer) => Heard.Add($"click {pointer.ClickCount}");
        public void WhenPointerEnters(PointerEvent pointer) => Heard.Add("enter");
        public void WhenPointerLeaves(PointerEvent pointer) => Heard.Add("leave");
        public void WhenDroppedOn(PointerEvent pointer) => Heard.Add($"drop of {pointer.Dragged!.Name}");
    }

    /// <summary>
    /// Records the movement of each frame as a number, so a test can see both how often and how far
    /// it was dragged.
    /// </summary>
    private sealed class Handle : Script, IDragBegin, IDrag, IDragEnd
    {
        public readonly List<string> Heard = [];

        public void WhenDragBegins(PointerEvent pointer) => Heard.Add("begin");
        public void WhenDragged(PointerEvent pointer) => Heard.Add($"{pointer.Delta.X}");
        public void WhenDragEnds(PointerEvent pointer) => Heard.Add("end");
    }

    /// <summary>
    /// The ear has no image, so the pointer hits only the text, and the events must rise to the
    /// parent. A finger also leaves the object once it is lifted.
    /// </summary>
    [Fact]
    public void PointerEventsRiseFromATextToTheParentThatHandlesThem()
    {
        using var world = Small();
        var ear = Put<Ear>(world.Add().Add<Canvas>().WorldObject, new(10, 10, 100, 40));
        Put<CanvasText>(ear.WorldObject, new(5, 5, 50, 20));

        world.Tap(20, 20);

        Assert.Equal(["enter", "down", "up", "click 1", "leave"], ear.Heard.Take(5));
    }

    /// <summary>
    /// A second tap counts as a double one after 0.25 s but starts again at 1 after 0.35 s. The 0.1
    /// s subtracted below allows for the time that the taps take themselves.
    /// </summary>
    [Theory]
    [InlineData(0.25f, 2)]
    [InlineData(0.35f, 1)]
    public void QuickTapsAreCounted(float pause, int count)
    {
        using var world = Small();
        var ear = Put<Ear>(world.Add().Add<Canvas>().WorldObject, new(0, 0, 100, 40));
        ear.WorldObject.Add<CanvasImage>();
        world.Tap(20, 20);
        world.Step(pause - 0.1f);
        world.Tap(20, 20);
        Assert.Equal(["click 1", $"click {count}"], ear.Heard.Where(line => line.StartsWith("click")));
    }

    /// <summary>
    /// A movement of 5 pixels is too small to begin a drag. The next one does, and reports 25, the
    /// way from 55 to 80, rather than the 30 from the start. The button below the finger then loses
    /// its click.
    /// </summary>
    [Fact]
    public void AFingerThatLeavesItsPlaceDragsAndNoLongerClicks()
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>().WorldObject;
        var handle = Put<Handle>(canvas, new(0, 0, 100, 100));
        var button = PutControl<CanvasButton>(handle.WorldObject, new(0, 0, 100, 100));
        var clicks = 0;
        button.Clicked += () => clicks++;
        var goal = Put<Ear>(canvas, new(200, 0, 100, 100));
        goal.WorldObject.Add<CanvasImage>();

        world.Down(50, 50);
        world.Down(55, 50);
        Assert.Empty(handle.Heard);
        world.Down(80, 50);
        world.Down(250, 50);
        world.Up();

        Assert.Equal(["begin", "25", "170", "end"], handle.Heard);
        Assert.Contains("drop of Handle", goal.Heard);
        Assert.Equal(0, clicks);
    }

    /// <summary>
    /// A branch that becomes inactive during a press swallows the click: neither button hears it.
    /// Only with BlocksRays off does the tap reach the button below.
    /// </summary>
    [Fact]
    public void ABranchCanBlockClicksOrLetThemThrough()
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>().WorldObject;
        var heard = new List<string>();
        PutControl<CanvasButton>(canvas, new(0, 0, 100, 100)).Clicked += () => heard.Add("below");
        var branch = Put<CanvasBranch>(canvas, new(0, 0, 100, 100));
        PutControl<CanvasButton>(branch.WorldObject, new(0, 0, 100, 100)).Clicked += () => heard.Add("above");

        world.Tap(50, 50);
        world.Down(50, 50);
        branch.Interactable = false;
        world.Up();
        branch.BlocksRays = false;
        world.Tap(50, 50);

        Assert.Equal(["above", "below"], heard);
    }

    /// <summary>
    /// The veil is 100 wide but its mask only 50. At x 20 it takes the tap although it is
    /// invisible; at x 70 the mask cuts it off and the button is clicked.
    /// </summary>
    [Fact]
    public void TransparentImagesTakeClicksUnlessToldNotToAndOnlyInsideTheirMask()
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>().WorldObject;
        var clicks = 0;
        PutControl<CanvasButton>(canvas, new(0, 0, 100, 100)).Clicked += () => clicks++;
        var mask = Put<CanvasMask>(canvas, new(0, 0, 50, 100));
        var veil = Put<CanvasImage>(mask.WorldObject, new(0, 0, 100, 100));
        veil.Color = Color.Clear;

        world.Tap(20, 20);
        Assert.Equal(0, clicks);
        world.Tap(70, 20);
        Assert.Equal(1, clicks);
        veil.TakesRays = false;
        world.Tap(20, 20);
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void AWindowThatLosesTheFocusClicksNothing()
    {
        using var world = Small();
        var clicks = 0;
        PutControl<CanvasButton>(world.Add().Add<Canvas>().WorldObject, new(0, 0, 100, 100)).Clicked += () => clicks++;
        world.Down(50, 50);
        world.LoseFocus();
        world.Step();
        Assert.Equal(0, clicks);
    }

    private sealed class OwnModule : PointerModule
    {
        /// <summary>
        /// Calls counts the frames in which this module is the active one, and Frames those in
        /// which it is merely updated.
        /// </summary>
        public int Calls, Frames;
        public bool Wants;

        protected override void Process() => Calls++;
        protected override void UpdateModule() => Frames++;
        protected override bool ShouldActivateModule() => Wants;
    }

    /// <summary>
    /// Both modules are updated in each frame, but only one processes input. Neither wants to be
    /// active at first, so the one added first works; its Process only counts, which is why the tap
    /// clicks nothing. Switching the new system off brings back the earlier one, whose tap clicks
    /// again.
    /// </summary>
    [Fact]
    public void AnEventSystemMadeByCodeReplacesTheFirstOneAndItsModuleWorksAtOnce()
    {
        using var world = Small();
        var clicks = 0;
        PutControl<CanvasButton>(world.Add().Add<Canvas>().WorldObject, new(0, 0, 100, 100)).Clicked += () => clicks++;
        world.Tap(50, 50);
        Assert.Equal(1, clicks);

        var system = world.Add().Add<EventSystem>();
        var (first, second) = (system.WorldObject.Add<OwnModule>(), system.WorldObject.Add<OwnModule>());
        Assert.Same(system, EventSystem.Current);
        world.Tap(50, 50);
        Assert.Equal((1, 2, 0, 2), (clicks, first.Calls, second.Calls, second.Frames));
        second.Wants = true;
        world.Step();
        Assert.Equal((2, 1), (first.Calls, second.Calls));

        system.Enabled = false;
        world.Tap(50, 50);
        Assert.Equal(2, clicks);
    }

    /// <summary>
    /// The mouse button goes up while only the finger is listened to. The drag must still end once,
    /// and later movements without a button may not add to the list.
    /// </summary>
    [Fact]
    public void AMouseButtonReleasedWhileAFingerIsDownDragsNothingAfterwards()
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>().WorldObject;
        var handle = Put<Handle>(canvas, new(0, 0, 100, 100));
        handle.WorldObject.Add<CanvasImage>();
        world.Move(new(50, 250));
        world.PressMouse(0);
        world.Step();
        world.Move(new(80, 250));
        world.Step();
        world.Touch(3, new(300, 20));
        world.Step();
        world.ReleaseMouse(0);
        world.Step();
        world.Lift(3);
        world.Step();
        world.Move(new(20, 250));
        world.Step();
        world.Move(new(90, 250));
        world.Step();
        Assert.Equal(["begin", "30", "end"], handle.Heard);
    }

    /// <summary>
    /// The release happens while the finger hides the mouse and is over before the mouse counts
    /// again. The second press must therefore send the missing up before its own down, and without
    /// a click.
    /// </summary>
    [Fact]
    public void PressingAMouseButtonAgainReleasesWhatItHeld()
    {
        using var world = Small();
        var ear = Put<Ear>(world.Add().Add<Canvas>().WorldObject, new(0, 0, 100, 100));
        ear.WorldObject.Add<CanvasImage>();
        world.Move(new(50, 250));
        world.PressMouse(1);
        world.Step();
        // The mouse is ignored while a finger is down.
        world.Touch(3, new(300, 20));
        world.Step();
        world.ReleaseMouse(1);
        world.Lift(3);
        world.Step();
        world.Move(new(50, 250));
        world.PressMouse(1);
        world.Step();
        Assert.Equal("enter,down,up,down", string.Join(',', ear.Heard));
    }

    /// <summary>
    /// Only the label takes the pointer, as the button has no image. The mouse does not move after
    /// the label is gone, so the change must be noticed in the next frame without any movement.
    /// </summary>
    [Fact]
    public void DestroyingAButtonsLabelMovesThePointerToTheObjectBelow()
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>().WorldObject;
        var below = Put<Ear>(canvas, new(0, 0, 100, 100));
        below.WorldObject.Add<CanvasImage>();
        var button = Put<Ear>(canvas, new(0, 0, 100, 100));
        var label = Put<CanvasText>(button.WorldObject, new(0, 0, 100, 100));
        world.Move(new(50, 250));
        world.Step();
        EngineObject.DestroyNow(label.WorldObject);
        world.Step();
        Assert.Equal(("enter,leave", "enter"), (string.Join(',', button.Heard), string.Join(',', below.Heard)));
    }

    /// <summary>
    /// The ear must hear an up in either case. If another event system takes over, the press goes
    /// on and still becomes a click; if the module is disabled, it ends without one.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APressEndsEvenIfItsModuleWasReplacedOrDisabled(bool another)
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>().WorldObject;
        var ear = Put<Ear>(canvas, new(0, 0, 100, 100));
        ear.WorldObject.Add<CanvasImage>();
        world.Down(50, 50);
        if (another)
            world.Add().Add<EventSystem>();
        else
            EventSystem.Current.WorldObject.Get<PointerModule>()!.Enabled = false;
        world.Step();
        world.Up();
        Assert.Equal(another ? "enter,down,up,click 1,leave" : "enter,down,up,leave", string.Join(',', ear.Heard));
    }
}
