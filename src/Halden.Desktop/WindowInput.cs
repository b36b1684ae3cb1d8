using System;
using System.Diagnostics;
using System.Numerics;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Notifies the world of what the player does with window, mouse, keys and gamepad.</summary>
internal sealed class WindowInput(World world) : IDisposable
{
    private readonly MouseRecord record = MouseRecord.Begin();
    private readonly FullScreenMode fullScreen = new();
    private readonly bool[] mouse = new bool[3];
    private readonly KeyInput keys = new(world);
    private readonly PadInput pad = new(world);
    private readonly FingerWatcher finger = new();
    private readonly Stopwatch sinceRead = Stopwatch.StartNew();
    private bool isFocused = true, isOver, isLocked;

    /// <summary>
    /// Whether the game reacts to mouse buttons. The click that brings the window to the front is ignored until its button is released.
    /// </summary>
    private bool isInFront = true;

    /// <summary>The position of the pointer, in pixels from the upper left corner of the window.</summary>
    public Vector2 Pointer { get; private set; } = new(-1, -1);

    /// <summary>Where the left button or a finger has first come down in this frame; null if it hasn't.</summary>
    private Vector2? pressedAt;

    /// <summary>Whether a mouse button or a finger is down.</summary>
    public bool IsPressed => mouse.AsSpan().Contains(true);

    public void Read()
    {
        var wasFocused = isFocused;
        ReadWindow();
        ReadMouse();
        if (keys.Read())
            fullScreen.Toggle();
        pad.Read(isFocused);
        // Reports the loss of the focus after all other input of this frame. If a key press came after it, the
        // player would seem to have returned to the window.
        if (wasFocused && !isFocused)
            world.LoseFocus();
    }

    /// <summary>
    /// Called when the pointer has just been locked or freed. It is in the middle of the window then, but the player hasn't moved it there.
    /// </summary>
    public void Lock(bool on)
    {
        isLocked = on;
        Pointer = ToPixels(Raylib.GetMousePosition());
    }

    public void Dispose() => record.Dispose();

    private void ReadWindow()
    {
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        // A minimised window has no size, so the world keeps the old one.
        if (width > 0 && height > 0 && (width, height) != (world.Width, world.Height) && !Raylib.IsWindowMinimized())
            world.Resize(width, height);
        isFocused = Raylib.IsWindowFocused() && !Raylib.IsWindowMinimized();
        fullScreen.Follow();
    }

    private void ReadMouse()
    {
        var wasOver = isOver;
        isOver = Raylib.IsCursorOnScreen();
        var (start, wasPressed) = (Pointer, IsPressed);
        pressedAt = null;
        // Reports all clicks first, each at the place where the pointer was then. Only after that, reports where the pointer is now.
        foreach (var change in record.Read())
        {
            var place = change.Place - Raylib.GetWindowPosition();
            // Ignores presses on other windows. Releases always count, since the button may have been pressed in the game.
            if (change.IsDown == mouse[change.Button] || change.IsDown && !(isInFront && (isOver || wasOver) && IsInside(place)))
                continue;
            // A locked pointer has no place: only its movements count.
            if (!isLocked)
                MoveTo(place);
            Turn(change.Button, change.IsDown);
        }
        // While a button is held, the pointer belongs to the game even outside the window.
        var isHere = isFocused && isInFront && (wasOver || IsPressed);
        MoveTo(Raylib.GetMousePosition(), fromElsewhere: !isHere);
        // If the player leaves the window with a button down, for example by Alt+Tab, the button counts as released.
        var isAnyDown = false;
        for (var button = 0; button < mouse.Length; button++)
        {
            var isDown = (bool)Raylib.IsMouseButtonDown((MouseButton)button);
            isAnyDown |= isDown;
            if (!record.IsInStep || (isDown && isInFront) == mouse[button])
                continue;
            // If the window has lost the focus, the button is only marked as released. Calling Turn could also cause a click.
            if (isFocused)
                Turn(button, !mouse[button]);
            else
                mouse[button] = false;
        }
        isInFront = isFocused && (isInFront || !isAnyDown);
        finger.Take(wasPressed ? 0 : Vector2.Distance(start, pressedAt ?? Pointer), pressedAt != null, wasPressed || IsPressed, (float)sinceRead.Elapsed.TotalSeconds);
        sinceRead.Restart();
        if (pressedAt != null || !finger.IsFinger)
            world.UsesFinger = finger.IsFinger;
        if (Raylib.GetMouseWheelMove() is not 0 and var notches)
        {
            world.Pad = null;
            world.Scroll(notches);
        }
    }

    private static bool IsInside(Vector2 place) =>
        place.X >= 0 && place.Y >= 0 && place.X < Raylib.GetScreenWidth() && place.Y < Raylib.GetScreenHeight();

    /// <param name="place">The position from the window's upper left corner, in the window's own
    /// units. These can be larger than pixels.</param>
    /// <param name="fromElsewhere">Whether the pointer has just come from another window. If so, the distance
    /// doesn't count as a movement of the mouse.</param>
    private void MoveTo(Vector2 place, bool fromElsewhere = false)
    {
        var at = ToPixels(place);
        if (at != Pointer && !isLocked)
            world.Move(new(at.X, world.Height - at.Y), fromElsewhere);
        else if (at != Pointer && !fromElsewhere)
            world.MoveLocked(new(at.X - Pointer.X, Pointer.Y - at.Y));
        Pointer = at;
    }

    private Vector2 ToPixels(Vector2 place) =>
        place * new Vector2(world.Width, world.Height) / Vector2.Max(Vector2.One, new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()));

    private void Turn(int button, bool isDown)
    {
        mouse[button] = isDown;
        world.Pad = null;
        if (button == 0 && isDown)
            pressedAt ??= Pointer;
        if (isDown)
            world.PressMouse(button);
        else
            world.ReleaseMouse(button);
    }
}
