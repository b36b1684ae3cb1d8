/*
 * Drives a real game window on a virtual screen with scripted mouse input, and checks how far the
 * view would turn while the pointer is locked. The test fills the player's steps before
 * GameWindow.Run starts the world. The player's routine then performs them one by one inside the
 * running game and finally quits, so that Run returns and the test can read what was noted.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using Halden.Desktop;
using Xunit;

namespace Window.Tests;

/// <summary>Tests games in which the mouse turns the view while its pointer is locked and hidden.</summary>
[Collection(StrokeTests.OneWindow)]
public class LockedPointerTests
{
    private const int Size = 320;

    /// <summary>Does one thing after the other, and notes where the pointer is then and how far the view would have turned.</summary>
    private sealed class Player : Script
    {
        public Func<bool> IsReady = () => true;
        public (string Name, Action Do)[] Steps = [];
        public readonly List<(string, Vector2 Pointer, Vector2 Turned)> Seen = [];
        private Vector2 turned;

        protected override void WhenStarted() => StartRoutine(Play());

        /// <summary>
        /// Adds up sizes without signs, so that movements in opposite directions can't cancel out
        /// and hide an unwanted turn. A move by (200, -20) therefore counts as (200, 20).
        /// </summary>
        protected override void EveryFrame() => turned += Vector2.Abs(new(Input.Axis("Mouse X"), Input.Axis("Mouse Y")));

        private IEnumerator<Wait> Play()
        {
            while (!IsReady())
                yield return Wait.Frame;
            foreach (var (name, act) in Steps)
            {
                // Must come before the action, or the movement of the previous step would count
                // towards this one.
                turned = default;
                act();
                // Input reaches the script only in later frames, which add to the sum during this
                // wait.
                yield return Wait.Seconds(0.3f);
                Seen.Add((name, Input.MousePosition, turned));
            }
            Device.Quit();
        }
    }

    [Fact]
    public void OnlyTheMouseItselfTurnsTheViewWhileItsPointerIsLocked()
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        using var screen = new VirtualScreen(Size, Size);
        var player = world.Add("Player").Add<Player>();
        player.IsReady = () => screen.FindWindow("Halden");
        player.Steps =
        [
            ("enter the window", () => screen.Move(100, 100)),
            ("point at a button", () => screen.Move(40, 60)),
            ("lock", () => MouseCursor.Lock = CursorLock.Locked),
            ("turn", () => screen.MoveBy(200, -20)),
            ("press", () => screen.Press(button: 1, true)),
            ("turn while pressed", () => screen.MoveBy(-10, 0)),
            ("release", () => screen.Press(button: 1, false)),
            ("free", () => MouseCursor.Lock = CursorLock.Free),
            ("press again", () => screen.Press(button: 1, true)),
            ("lock while pressed", () => MouseCursor.Lock = CursorLock.Locked),
        ];
        screen.Use();
        GameWindow.Run(world, new() { Width = Size, Height = Size });

        var (middle, still) = (new Vector2(Size / 2), Vector2.Zero);
        // Skips the first two steps, in which the pointer is still free. Locking moves it from
        // (40, 60) to the middle at (160, 160), and that jump must not count as a turn.
        Assert.Equal(
        [
            ("lock", middle, still), ("turn", middle, new(200, 20)), ("press", middle, still), ("turn while pressed", middle, new(10, 0)),
            ("release", middle, still), ("free", middle, still), ("press again", middle, still), ("lock while pressed", middle, still),
        ], player.Seen[2..]);
    }
}
