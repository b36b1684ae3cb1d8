/*
 * Checks how raw key, mouse, touch and wheel events become the per-frame state in Input and the
 * events of Gestures. Calls such as Press, Touch and Lift hand events to the world, and the
 * following Step makes them visible. Events that would hide one another within a frame are spread
 * over several, so tests often step more than once for one frame's worth of input. Listeners are
 * attached before the first touch and collect what they hear in lists. Positions count from the
 * lower left corner, and stroke angles run from 0 for right over 90 for up.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

public class InputTests
{
    [Fact]
    public void AClickWithinOneFrameIsReportedInTwo()
    {
        using var world = World.Create();
        world.Move(new(100, 50));
        world.PressMouse(0);
        world.ReleaseMouse(0);

        world.Step(0.02f);
        Assert.Equal((true, true, false), (Input.MouseDown(0), Input.MouseHeld(0), Input.MouseUp(0)));
        // The mouse also appears among the fingers, with the number 0.
        Assert.Equal(new Finger(0, new(100, 50), default, FingerPhase.Began), Input.Fingers.Single());
        world.Step(0.02f);
        Assert.Equal((false, false, true), (Input.MouseDown(0), Input.MouseHeld(0), Input.MouseUp(0)));
        Assert.Equal(FingerPhase.Ended, Input.Fingers.Single().Phase);
        world.Step(0.02f);
        Assert.Empty(Input.Fingers);
    }

    /// <summary>Each key except the modifiers is released immediately. In the expected text, commas separate the frames.</summary>
    [Theory]
    [InlineData("Down, Return", Key.Down, Key.Return)]
    [InlineData("Down, Down, Return", Key.Down, Key.Down, Key.Return)]
    [InlineData("LeftShift LeftControl Q, W", Key.LeftShift, Key.LeftControl, Key.Q, Key.W)]
    public void KeysPressedWithinOneSlowFrameAreReportedInTheirOrder(string heard, params Key[] keys)
    {
        using var world = World.Create();
        foreach (var key in keys)
        {
            world.Press(key);
            // Keys from RightShift upward in the enum count as modifiers here and stay down, so
            // that they can combine with the key after them.
            if (key < Key.RightShift)
                world.Release(key);
        }
        world.Release(Key.LeftShift);
        var frames = new List<string>();
        // Eight frames are more than the longest case needs. The empty ones are dropped before the
        // comparison.
        for (var i = 0; i < 8; i++)
        {
            world.Step(0.02f);
            // Distinct keeps a key that was pressed twice from being listed twice in one frame.
            // The names follow the order of the parameters, so the order of events shows in the
            // frames, not within one.
            frames.Add(string.Join(' ', keys.Distinct().Where(Input.KeyDown)));
        }
        Assert.Equal(heard, string.Join(", ", frames.Where(frame => frame != "")));
    }

    /// <summary>
    /// The player taps the keys in turn, ten times a second, and holds the last one. The game runs at only five frames a second.
    /// </summary>
    [Theory]
    [InlineData(Key.Down)]
    [InlineData(Key.Down, Key.Return)]
    [InlineData(Key.Q, Key.W, Key.E)]
    public void QuickTapsDoNotPileUpOnASlowMachine(params Key[] keys)
    {
        using var world = World.Create();
        for (var tap = 0; tap < 60; tap++)
        {
            world.Press(keys[tap % keys.Length]);
            if (tap < 59)
                world.Release(keys[tap % keys.Length]);
            // Two taps go into each frame of 0.2 seconds, which makes ten taps per second at five
            // frames per second.
            if (tap % 2 == 1)
                world.Step(0.2f);
        }
        // Four frames are all the game gets to catch up after the last tap.
        world.Pass(0.8f, frame: 0.2f);
        for (var i = 0; i < 3; i++)
        {
            // Tap 59 was the last and was not released. With three keys, 59 % 3 = 2, so that is E.
            // No other key may still be held, and no late press may follow.
            Assert.Equal([keys[59 % keys.Length]], keys.Where(Input.KeyHeld));
            world.Step(0.2f);
            Assert.DoesNotContain(keys, Input.KeyDown);
        }
    }

    [Fact]
    public void TwoStrokesWithinOneFrameKeepTheirPositions()
    {
        using var world = World.Create();
        foreach (var y in new[] { 10, 20 })
        {
            world.Move(new(100, y));
            world.PressMouse(0);
            world.Move(new(400, y));
            world.ReleaseMouse(0);
            // The pointer moves on within the same frame, yet the stroke must end at 400. Taking
            // the latest position for all events would report 700.
            world.Move(new(700, 300));
        }
        var seen = new List<(FingerPhase, Vector2)>();
        // Two strokes make four events, each in its own frame, and the fifth frame shows that
        // nothing comes after them.
        for (var i = 0; i < 5; i++)
        {
            world.Step(0.02f);
            seen.AddRange(Input.Fingers.Select(finger => (finger.Phase, finger.Position)));
        }
        Assert.Equal([(FingerPhase.Began, new(100, 10)), (FingerPhase.Ended, new(400, 10)),
            (FingerPhase.Began, new(100, 20)), (FingerPhase.Ended, new(400, 20))], seen);
    }

    [Fact]
    public void TheMouseStaysWithTheFirstFingerWhenASecondOneTouches()
    {
        using var world = World.Create();
        world.Touch(3, new(10, 10));
        world.Step(0.02f);
        world.Touch(5, new(500, 500));
        // A second Touch with the same number moves that finger.
        world.Touch(3, new(20, 10));
        world.Step(0.02f);
        Assert.Equal([3, 5], Input.Fingers.Select(finger => finger.Id));
        Assert.Equal(new Vector2(20, 10), Input.MousePosition);
        // Lifting the first finger releases the mouse button although the second is still down. In
        // this frame the lifted finger is still listed, so the other one keeps index 1.
        world.Lift(3);
        world.Step(0.02f);
        Assert.True(Input.MouseUp(0));
        Assert.Equal(FingerPhase.Stationary, Input.Fingers[1].Phase);
    }

    [Fact]
    public void APointerThatComesFromAnotherWindowHasNotMoved()
    {
        using var world = World.Create();
        world.Move(new(300, 200), fromElsewhere: true);
        world.Step(0.02f);
        // The new position is taken over, but coming in from another window does not count as a
        // movement by the player.
        Assert.Equal((new(300, 200), false), (Input.MousePosition, Input.HasPointerMoved));
        world.Move(new(301, 200));
        world.Step(0.02f);
        Assert.True(Input.HasPointerMoved);
    }

    [Fact]
    public void LosingTheFocusReleasesEverything()
    {
        using var world = World.Create();
        world.Press(Key.W);
        world.PressMouse(1);
        world.Touch(0, new(1, 1));
        world.Step(0.02f);
        world.LoseFocus();
        // Pressed after the loss of the focus but within the same frame. The release has to be
        // reported first and this press one frame later, or one of them would be lost.
        world.Press(Key.W);
        world.Step(0.02f);
        // The release of button 0 comes from the finger, which acts as the mouse. The finger
        // itself ends as Cancelled, so a game can tell this from a real lift.
        Assert.True(Input.KeyUp(Key.W) && Input.MouseUp(1) && Input.MouseUp(0));
        Assert.Equal(FingerPhase.Cancelled, Input.Fingers.Single().Phase);
        world.Step(0.02f);
        Assert.True(Input.KeyDown(Key.W));
    }

    [Fact]
    public void AKeyPressedAfterComingBackToTheWindowStaysHeld()
    {
        using var world = World.Create();
        // Q is pressed and released within one frame. The engine spreads that over two frames, and
        // handles the loss of the focus only afterwards.
        world.Press(Key.Q);
        world.Release(Key.Q);
        world.LoseFocus();
        world.Step(0.02f);
        // The loss of the focus is still waiting when W goes down. Handled late, it must neither
        // release W nor leave the game marked as away.
        world.Press(Key.W);
        world.Pass(0.1f);
        Assert.Equal((true, false), (Input.KeyHeld(Key.W), Input.IsAway));
    }

    [Fact]
    public void AxesRiseSmoothlyAreRawWhileTimeStandsStillAndDropToZeroAtOnce()
    {
        using var world = World.Create();
        world.Press(Key.D);
        world.Step(0.05f);
        Assert.InRange(Input.Axis("Horizontal"), 0.1f, 0.9f);
        Clock.Scale = 0;
        // Smoothing needs passing time. While the clock stands still the axis gives its raw value,
        // at once and without a step.
        Assert.Equal(1, Input.Axis("Horizontal"));
        Clock.Scale = 1;
        world.Release(Key.D);
        world.Step(0.02f);
        // Rising is smoothed but falling is not, so a figure stops in the frame in which the key
        // is released.
        Assert.Equal(0, Input.Axis("Horizontal"));
        Assert.Equal(0, Input.Axis("No such axis"));
    }

    [Fact]
    public void ResetSilencesKeysUntilTheyArePressedAgainButNotTheMouse()
    {
        using var world = World.Create();
        world.Press(Key.Return);
        world.PressMouse(0);
        world.Step(0.02f);
        // Keys held now stay silent until they are released and pressed again, so the Return that
        // closes one screen does not also act on the next.
        Input.Reset();
        Assert.False(Input.AnythingDown);
        Assert.False(Input.KeyHeld(Key.Return));
        world.Release(Key.Return);
        world.ReleaseMouse(0);
        world.Step(0.02f);
        // The game no longer knew the key as held, so its release is not reported either. The
        // release of the mouse is.
        Assert.False(Input.KeyUp(Key.Return));
        Assert.True(Input.MouseUp(0));
        world.Press(Key.Return);
        world.Step(0.02f);
        Assert.True(Input.KeyDown(Key.Return));
    }

    [Theory]
    [InlineData("Horizontal", Key.Left, null, -1)]
    [InlineData("Vertical", Key.W, null, 1)]
    [InlineData("Submit", Key.Return, null, 1)]
    [InlineData("Cancel", null, "Cancel", 1)]
    [InlineData("Trigger 7", null, "Trigger 7", 1)]
    public void ANamedInputIsAButtonAndAnAxisForBothKeysAndButtons(string name, Key? key, string? button, float axis)
    {
        using var world = World.Create();
        // Each row has either a key or a button and null for the other, and Switch uses the one
        // that is there.
        Switch(true);
        world.Step(0.02f);
        Assert.Equal((true, true, false, axis), (Input.ButtonDown(name), Input.ButtonHeld(name), Input.ButtonUp(name), Input.RawAxis(name)));
        world.Step(0.02f);
        Assert.Equal((false, true), (Input.ButtonDown(name), Input.ButtonHeld(name)));
        Input.Reset();
        Assert.Equal((false, 0), (Input.ButtonHeld(name), Input.RawAxis(name)));
        // After Reset the input has to be released and pressed anew. The step between the two lets
        // the release take effect first.
        Switch(false);
        world.Step(0.02f);
        Switch(true);
        world.Step(0.02f);
        Assert.Equal((true, axis), (Input.ButtonDown(name), Input.RawAxis(name)));

        void Switch(bool on)
        {
            // A key that is to be released fails this test and goes to the next branch. Without a
            // key both patterns fail, and the button, which is then not null, is used.
            if (key is { } pressed && on)
                world.Press(pressed);
            else if (key is { } released)
                world.Release(released);
            else if (on)
                world.Press(button!);
            else
                world.Release(button!);
        }
    }

    [Fact]
    public void TheWheelAndASecondKeyArePartsOfNamedInputs()
    {
        using var world = World.Create();
        world.Scroll(2);
        world.Press(Key.Left);
        world.Step(0.02f);
        Assert.Equal(2, Input.RawAxis("Mouse Wheel"));
        world.Press(Key.A);
        world.Release(Key.Left);
        world.Step(0.02f);
        // The wheel counts for one frame and is back at 0. Both keys belong to Horizontal, and A
        // went down before Left came up, so the named button stayed held without a new press or a
        // release.
        Assert.Equal((0, false, true, false), (Input.Axis("Mouse Wheel"), Input.ButtonDown("Horizontal"), Input.ButtonHeld("Horizontal"), Input.ButtonUp("Horizontal")));
    }

    /// <summary>A hand doesn't move farther just because the window is upright.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void TheLimitsOfAFlickDependOnTheWindowsShorterSide(int width, int height)
    {
        using var world = World.Create();
        world.Resize(width, height);
        var flicks = new List<bool>();
        Gestures.DragEnd += drag => flicks.Add(drag.IsFlick);
        // The lower limit lies between 40 and 60 pixels and the upper one between 290 and 310. The
        // shorter side is 720 in both cases, so the results must agree.
        foreach (var way in new[] { 40, 60, 290, 310 })
        {
            world.Touch(0, new(100, 500));
            world.Step(0.016f);
            world.Touch(0, new(100 + way, 500));
            world.Lift(0);
            world.Step(0.016f);
        }
        Assert.Equal([false, true, true, false], flicks);
    }

    /// <summary>
    /// Holds the whole way of the finger, the number of frames it takes, and the expected result
    /// with its angle in degrees.
    /// </summary>
    public static TheoryData<Vector2, int, string> Strokes => new()
    {
        { new(0, 3), 1, "tap" },
        { new(0, 100), 2, "flick 90" },
        { new(280, 0), 12, "flick 0" },       // still quick enough for a flick
        { new(-600, 0), 2, "drag 180" },      // too long for a flick
        { new(0, -100), 20, "drag 270" },     // too slow for a flick
    };

    [Theory]
    [MemberData(nameof(Strokes))]
    public void FingersTapFlickAndDrag(Vector2 way, int frames, string expected)
    {
        using var world = World.Create();
        var heard = new List<string>();
        var angle = 0f;
        // The drag does not bring the angle itself, so it is taken from the swipe. This relies on
        // SwipeEnd being raised before DragEnd.
        Gestures.SwipeEnd += swipe => angle = swipe.Angle;
        Gestures.DragEnd += drag => heard.Add($"{(drag.IsFlick ? "flick" : "drag")} {angle}");
        Gestures.Tapped += _ => heard.Add("tap");

        world.Touch(0, new(500, 500));
        world.Step(0.016f);
        for (var i = 1; i <= frames; i++)
        {
            // Cuts the way into equal parts: 100 pixels in 2 frames give 50 and then 100. The last
            // part ends exactly at the full way.
            world.Touch(0, new Vector2(500, 500) + way * i / frames);
            world.Step(0.016f);
        }
        world.Lift(0);
        world.Step(0.016f);

        Assert.Equal([expected], heard);
    }

    /// <summary>
    /// Only the movement after the last rest counts as a flick. If the whole drag counted, the player would
    /// leap whenever he lifts the finger after a slow drag.
    /// </summary>
    [Fact]
    public void AFlickCountsFromWhereTheFingerLastRested()
    {
        using var world = World.Create();
        var drags = new List<(bool, Vector2)>();
        Gestures.DragEnd += drag => drags.Add((drag.IsFlick, drag.Delta));
        // The first round lifts the finger from its rest and must give no flick, and the second
        // adds a quick movement of 100 pixels.
        foreach (var flick in new[] { new Vector2(0, 0), new(0, 100) })
        {
            var rest = new Vector2(700, 500);
            world.Touch(0, new(500, 500));
            world.Step(0.016f);
            // The finger moves slowly, and then rests.
            for (var i = 1; i <= 60; i++)
            {
                // Moves 5 pixels per frame up to frame 39 and then stays for 21 frames, about a
                // third of a second, which is long enough to count as a rest.
                world.Touch(0, i < 40 ? Vector2.Lerp(new(500, 500), rest, i / 40f) : rest);
                world.Step(0.016f);
            }
            world.Touch(0, rest + flick);
            world.Step(0.016f);
            world.Lift(0);
            world.Step(0.016f);
        }
        // Delta is measured from the rest at 700, 500. From the first touch it would contain the
        // 200 pixels of the slow drag as well.
        Assert.Equal([(false, Vector2.Zero), (true, new(0, 100))], drags);
    }

    [Fact]
    public void AStrokeThatIsOverWithinAFrameIsReportedWithItsSpeed()
    {
        using var world = World.Create();
        var swiping = new List<Swipe>();
        var ended = new List<Swipe>();
        Gestures.Swiping += swiping.Add;
        Gestures.SwipeEnd += ended.Add;

        // At 30 frames per second, the finger moves by 600 pixels and leaves the screen within a single frame.
        world.Touch(0, new(100, 500));
        world.Step(1 / 30f);
        world.Touch(0, new(500, 500));
        world.Touch(0, new(700, 500));
        world.Lift(0);
        world.Step(1 / 30f);

        // The two movements within the frame come as one report with their sum: 400 + 200 = 600.
        Assert.Equal((new Vector2(600, 0), 0f), (Assert.Single(swiping).Direction, swiping[0].Angle));
        // 600 pixels in a thirtieth of a second would be 18000 per second, so the range accepts
        // that value with some room below it.
        Assert.InRange(swiping[0].Speed, 10000, 20000);
        Assert.Equal(swiping[0].Speed, Assert.Single(ended).Speed);
    }

    /// <summary>On a slow machine, several frames pass between two readings of the input. This must not end the stroke.</summary>
    [Fact]
    public void AStrokeOnASlowMachineIsReportedOnceWithTheHandsRealSpeed()
    {
        using var world = World.Create();
        var ended = new List<Swipe>();
        Gestures.SwipeEnd += ended.Add;
        for (var i = 0; i <= 4; i++)
        {
            world.Touch(0, new(100 + 200 * i, 500));
            if (i == 4)
                world.Lift(0);
            world.StepPicture(0.18f, 0.1f);
        }
        // Five touches have four intervals of 0.18 seconds between them, and cover 800 pixels:
        // about 1111 pixels per second.
        Assert.Equal(800 / (4 * 0.18f), Assert.Single(ended).Speed, 1f);
    }

    /// <summary>
    /// Many mice report 125 movements per second, and touch screens 60. On a faster screen, their first movement used to look several
    /// times as fast as the hand.
    /// </summary>
    [Theory]
    [InlineData(60, 1)]
    [InlineData(144, 1)]
    [InlineData(240, 2)]
    [InlineData(240, 4)]
    public void AHandIsNeverFasterThanItsMovements(int rate, int frames)
    {
        using var world = World.Create();
        var fastest = 0f;
        Gestures.Swiping += swipe => fastest = System.MathF.Max(fastest, swipe.Speed);
        // The hand moves 1000 pixels per second, but a movement arrives only every few frames. At
        // rate 240 and 4 frames, each one is 16.7 pixels long.
        for (var x = 200f; x < 600; x += 1000f * frames / rate)
        {
            world.Touch(0, new(x, 500));
            for (var frame = 0; frame < frames; frame++)
                world.Step(1f / rate);
        }
        // Dividing such a movement by a single frame would give 4000. The lower limit makes sure
        // that the real speed is reached at all.
        Assert.InRange(fastest, 900, 1010);
    }

    [Fact]
    public void StrokesBetweenWhichTheFingerRestsAreMeasuredSeparately()
    {
        using var world = World.Create();
        var ended = new List<Swipe>();
        var fastest = 0f;
        Gestures.SwipeEnd += ended.Add;
        Gestures.Swiping += swipe => fastest = System.MathF.Max(fastest, swipe.Speed);
        // Shared by the two local functions: Stroke moves it on, and Hold trembles around it.
        var at = new Vector2(200, 500);
        world.Touch(0, at);
        Hold();
        Stroke(new(50, 0));
        Hold();
        // Steps of 50 pixels in 0.02 seconds are 2500 per second. This is checked before the
        // second stroke, so it speaks for the first one alone.
        Assert.Equal(2500, fastest, 50f);
        Stroke(new(0, -50));
        world.Lift(0);
        world.Step(0.02f);

        // The first stroke goes from 200 to 400 and the second goes down from there. The start is
        // rounded to tens because the trembling may shift it by a pixel.
        Assert.Equal(["0° from 200", "270° from 400"], ended.Select(swipe => $"{swipe.Angle:F0}° from {System.MathF.Round(swipe.Start.X / 10) * 10}"));
        Assert.Equal(2500, ended[0].Speed, 50f);

        void Hold()
        {
            // Moves the finger by a pixel every frame, since a hand is never quite still.
            for (var i = 0; i < 50; i++)
            {
                world.Touch(0, at + new Vector2(i % 2, 0));
                world.Step(0.02f);
            }
            // The last turn of the loop leaves the finger one pixel to the side, so it returns to
            // its place before the next stroke.
            world.Touch(0, at);
            world.Step(0.02f);
        }

        void Stroke(Vector2 step)
        {
            for (var i = 0; i < 4; i++)
            {
                world.Touch(0, at += step);
                world.Step(0.02f);
            }
        }
    }

    [Fact]
    public void ATapReportsWhichObjectLiesUnderIt()
    {
        using var world = World.Create();
        world.Add("Camera").Add<Camera>().WorldObject.Tag = "MainCamera";
        var bread = world.Add("bread");
        bread.Transform.Position = new(0, 0, 5);
        bread.Add<SphereCollider>();
        var tapped = new List<WorldObject?>();
        Gestures.Tapped += tap => tapped.Add(tap.Object);
        // The first point hits the sphere in front of the camera. The second hits nothing, but the
        // tap is still reported, with null as its object.
        foreach (var at in new Vector2[] { new(960, 540), new(20, 20) })
        {
            world.Touch(0, at);
            world.Step(0.02f);
            world.Lift(0);
            world.Step(0.02f);
        }
        Assert.Equal([bread, null], tapped);
    }
}
