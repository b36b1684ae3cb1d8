/*
 * Checks how touch fingers are claimed and followed, and how MouseTouchControl turns a mouse or a
 * finger into clicks and drags. Every test feeds the world with input, steps it, and only then
 * asks the control. Touch keeps the fingers between frames, while a MouseTouchControl is made by
 * the test and has to be asked after each step to notice changes.
 */
using System.Collections.Generic;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class TouchTests
{
    private static World Start()
    {
        var world = World.Create();
        new ProjectBuilder().Start(world);
        return world;
    }

    private static TouchControl Touch => Tarv.Control.Touch;

    [Fact]
    public void AClaimedFingerIsFollowedUntilItLifts()
    {
        using var world = Start();
        world.Touch(1, new(10, 20));
        world.Step(0.02f);
        // Consuming the start claims finger 1. It then no longer counts as a finger that can start
        // something, but its phase and position can be followed by its ID.
        Assert.Equal([1], Touch.GetStarted(consume: true));
        Assert.False(Touch.CanStart(1));
        world.Touch(1, new(30, 20));
        world.Step(0.02f);
        Assert.Equal((true, new Vector2(30, 20)), (Touch.IsPhase(1, InputHandling.Hold), Touch.GetPosition(1)));
        world.Lift(1);
        world.Step(0.02f);
        Assert.True(Touch.IsPhase([1], InputHandling.Up));
        // The phase Up lasts for one frame. After the next step, the finger is forgotten.
        world.Step(0.02f);
        Assert.False(Touch.HasFingerID(1));
    }

    [Fact]
    public void AThumbOnAStickLeavesTheOtherFingersFree()
    {
        using var world = Start();
        world.Touch(1, new(10, 20));
        world.Step(0.02f);
        Touch.Use(1);
        Assert.False(Touch.CanStart(1));
        world.Touch(2, new(300, 200));
        world.Step(0.02f);
        // The claim is renewed after the step, before the free fingers are asked for. CanStart(1)
        // wants one free finger, not the finger with ID 1, so finger 2 makes it true.
        Touch.Use(1);
        Assert.True(Touch.CanStart(1));
        Assert.Equal([2], Touch.GetStarted(consume: true));
        Assert.Equal(new(10, 20), Touch.GetPosition(1));
    }

    [Theory]
    [InlineData(0.1f, true)]
    [InlineData(0.5f, false)]
    public void ADoubleClickNeedsTwoQuickClicks(float pause, bool expected)
    {
        using var world = Start();
        // The second click begins 0.04 seconds plus the pause after the first: 0.14 seconds counts
        // as a double click, 0.54 does not.
        var control = new MouseTouchControl(useClick: true, mouseClick: 1, clickCount: 2);
        Assert.False(Click());
        world.Step(pause);
        Assert.Equal(expected, Click());

        bool Click()
        {
            world.PressMouse(1);
            world.Step(0.02f);
            // The answer counts at the press. The call after the release only lets the control see
            // that the button is up, so its answer is dropped.
            var hasInteracted = control.Interacted(out _);
            world.ReleaseMouse(1);
            world.Step(0.02f);
            control.Interacted(out _);
            return hasInteracted;
        }
    }

    [Fact]
    public void ANewDragDoesNotRepeatTheLastMovement()
    {
        using var world = Start();
        var control = new MouseTouchControl(useClick: true, mouseClick: 1) { allModes = true };
        List<float> moved = [];
        // Each drag adds three values: press, move and release. The mouse moves to 100 in the
        // first drag and on to 110 in the second, which gives 100 and 10. The press of the second
        // drag must report 0, not the 100 of the drag before.
        for (var drag = 0; drag < 2; drag++)
        {
            world.PressMouse(1);
            Look();
            world.Move(new(100 + 10 * drag, 50));
            Look();
            world.ReleaseMouse(1);
            Look();
            world.Step(1);
        }
        Assert.Equal([0, 100, 0, 0, 10, 0], moved);

        void Look()
        {
            world.Step(0.02f);
            control.Interacted(out _);
            moved.Add(control.GetLastChange().X);
        }
    }

    [Theory]
    [InlineData(MouseTouch.Start, "100")]
    [InlineData(MouseTouch.Move, "010")]
    [InlineData(MouseTouch.End, "001")]
    [InlineData(MouseTouch.Hold, "110")]
    public void AClickOrTouchReactsOnlyInItsPhase(MouseTouch mode, string expected)
    {
        using var world = Start();
        // Mouse and finger go through the same frames: pressed in frame 0, moved by 10 pixels in
        // frame 1, released in frame 2. Hold covers the first two of them.
        foreach (var isTouch in new[] { false, true })
        {
            var control = new MouseTouchControl(!isTouch, mouseClick: 1, isTouch, mode: mode);
            var seen = "";
            for (var frame = 0; frame < 3; frame++)
            {
                if (isTouch && frame < 2)
                    world.Touch(1, new(100 + 10 * frame, 50));
                else if (isTouch)
                    world.Lift(1);
                else
                {
                    world.Move(new(100 + 10 * frame, 50));
                    if (frame == 0)
                        world.PressMouse(1);
                    else if (frame == 2)
                        world.ReleaseMouse(1);
                }
                world.Step(0.02f);
                seen += control.Interacted(out _) ? "1" : "0";
                // Only Move and Hold are received in the middle frame, so only they have a change
                // to report. The comparison relies on the order of the enum's values.
                if (frame == 1 && mode >= MouseTouch.Move && mode != MouseTouch.End)
                    Assert.Equal(new(10, 0, 0), control.GetLastChange());
            }
            Assert.Equal(expected, seen);
            // A second without input keeps the mouse round apart from the finger round.
            world.Step(1);
        }
    }
}
