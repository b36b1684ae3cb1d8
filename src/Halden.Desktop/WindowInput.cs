using System;
using System.Numerics;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Tells the world what the player does with window, mouse, keys and gamepad.</summary>
internal sealed class WindowInput(World world) : IDisposable
{
    private readonly MouseRecord record = MouseRecord.Begin();
    private readonly FullWindow full = new();
    private readonly bool[] mouse = new bool[3];
    private readonly KeyInput keys = new(world);
    private readonly PadInput pad = new(world);
    private bool isFocused = true, isOver;

    /// <summary>Not yet while the click that brings the window back is held: that one does nothing else.</summary>
    private bool isInFront = true;

    /// <summary>In pixels from the window's upper left.</summary>
    public Vector2 Pointer { get; private set; } = new(-1, -1);

    /// <summary>Whether a button of the mouse or a finger is down.</summary>
    public bool IsPressed => mouse.AsSpan().Contains(true);

    public void Read()
    {
        var wasFocused = isFocused;
        ReadWindow();
        ReadMouse();
        if (keys.Read())
            full.Toggle();
        pad.Read(isFocused);
        // Last, or a key that was pressed right before would count as coming back.
        if (wasFocused && !isFocused)
            world.LoseFocus();
    }

    public void Dispose() => record.Dispose();

    private void ReadWindow()
    {
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        // A minimised window has no size; the world keeps the old one.
        if (width > 0 && height > 0 && (width, height) != (world.Width, world.Height) && !Raylib.IsWindowMinimized())
            world.Resize(width, height);
        isFocused = Raylib.IsWindowFocused() && !Raylib.IsWindowMinimized();
        full.Follow();
    }

    private void ReadMouse()
    {
        var wasOver = isOver;
        isOver = Raylib.IsCursorOnScreen();
        // First what was clicked, each time where the pointer was then; last where it is now.
        foreach (var change in record.Read())
        {
            var place = change.Place - Raylib.GetWindowPosition();
            // Presses on other windows are not ours; releases always are.
            if (change.IsDown == mouse[change.Button] || change.IsDown && !(isInFront && (isOver || wasOver) && IsInside(place)))
                continue;
            MoveTo(place);
            Turn(change.Button, change.IsDown);
        }
        // Whoever holds a button moves it here, also beside the window.
        var isHere = isFocused && isInFront && (wasOver || IsPressed);
        MoveTo(Raylib.GetMousePosition(), fromElsewhere: !isHere);
        // Whoever leaves the window with a button down, as by a key of the system, has let go of it.
        var isAnyDown = false;
        for (var button = 0; button < mouse.Length; button++)
        {
            var isDown = (bool)Raylib.IsMouseButtonDown((MouseButton)button);
            isAnyDown |= isDown;
            if (!record.IsInStep || (isDown && isInFront) == mouse[button])
                continue;
            // Who has turned to another window hasn't clicked here: the lost focus cancels it.
            if (isFocused)
                Turn(button, !mouse[button]);
            else
                mouse[button] = false;
        }
        isInFront = isFocused && (isInFront || !isAnyDown);
        if (Raylib.GetMouseWheelMove() is not 0 and var notches)
        {
            world.Pad = null;
            world.Scroll(notches);
        }
    }

    private static bool IsInside(Vector2 place) =>
        place.X >= 0 && place.Y >= 0 && place.X < Raylib.GetScreenWidth() && place.Y < Raylib.GetScreenHeight();

    /// <param name="place">In the window's own measure, which may have fewer points than the picture.</param>
    private void MoveTo(Vector2 place, bool fromElsewhere = false)
    {
        var at = place * new Vector2(world.Width, world.Height) / Vector2.Max(Vector2.One, new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()));
        if (at != Pointer)
            world.Move(new(at.X, world.Height - at.Y), fromElsewhere);
        Pointer = at;
    }

    private void Turn(int button, bool isDown)
    {
        mouse[button] = isDown;
        world.Pad = null;
        if (isDown)
            world.PressMouse(button);
        else
            world.ReleaseMouse(button);
    }
}
