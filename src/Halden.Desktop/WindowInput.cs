using System;
using System.Collections.Generic;
using System.Numerics;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Tells the world what the player does with window, mouse, keys and gamepad.</summary>
internal sealed class WindowInput(World world) : IDisposable
{
    private readonly MouseRecord record = MouseRecord.Begin();
    private readonly FullWindow full = new();
    private readonly HashSet<KeyboardKey> held = [];
    private readonly List<KeyboardKey> released = [];
    private readonly List<KeyboardKey> pressed = [];
    private readonly bool[] mouse = new bool[3];
    private readonly Composition composition = new();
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
        ReadKeys();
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

    private void ReadKeys()
    {
        ReleaseKeys(areModifiers: false);
        foreach (var key in held)
            if (Raylib.IsKeyPressedRepeat(key))
                world.Press(Translate(key));
        // The queue also knows keys that were let go before anybody could see them down.
        for (var key = (KeyboardKey)Raylib.GetKeyPressed(); key != KeyboardKey.Null; key = (KeyboardKey)Raylib.GetKeyPressed())
            pressed.Add(key);
        var characters = ReadCharacters();
        if (!world.IsTypedInto)
            composition.End();
        foreach (var key in pressed)
            if (!composition.Takes(key, characters != "", IsHeld(KeyboardKey.LeftControl, KeyboardKey.RightControl) || IsHeld(KeyboardKey.LeftAlt, KeyboardKey.RightAlt)))
                Press(key);
        pressed.Clear();
        // Nobody knows when they were released: the keys of this frame may be their shortcuts.
        ReleaseKeys(areModifiers: true);
        if (characters == "")
            return;
        composition.End();
        world.Type(characters);
    }

    /// <summary>Releases the keys that are no longer down, which are all of them once the window has lost the keyboard.</summary>
    private void ReleaseKeys(bool areModifiers)
    {
        foreach (var key in held)
            if (IsModifier(key) == areModifiers && !Raylib.IsKeyDown(key))
                released.Add(key);
        foreach (var key in released)
            Release(key);
        released.Clear();
    }

    private static bool IsModifier(KeyboardKey key) => key is KeyboardKey.LeftControl or KeyboardKey.RightControl
        or KeyboardKey.LeftAlt or KeyboardKey.RightAlt or KeyboardKey.LeftShift or KeyboardKey.RightShift;

    private static string ReadCharacters()
    {
        var characters = "";
        for (var character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed())
            characters += char.ConvertFromUtf32(character);
        return characters;
    }

    private bool IsHeld(KeyboardKey left, KeyboardKey right) => held.Contains(left) || held.Contains(right);

    private void Press(KeyboardKey key)
    {
        if (key == KeyboardKey.F11 || key == KeyboardKey.Enter && IsHeld(KeyboardKey.LeftAlt, KeyboardKey.RightAlt))
        {
            full.Toggle();
            return;
        }
        if (Translate(key) == Key.None)
            return;
        world.Pad = null;
        // Let go and pressed again since the last frame.
        if (!held.Add(key))
            world.Release(Translate(key));
        world.Press(Translate(key));
        if (!IsModifier(key) && !Raylib.IsKeyDown(key))
            Release(key);
    }

    private void Release(KeyboardKey key)
    {
        held.Remove(key);
        world.Release(Translate(key));
    }

    private static Key Translate(KeyboardKey key) => key switch
    {
        >= KeyboardKey.A and <= KeyboardKey.Z => Key.A + (key - KeyboardKey.A),
        >= KeyboardKey.F1 and <= KeyboardKey.F12 => Key.F1 + (key - KeyboardKey.F1),
        >= KeyboardKey.Space and <= KeyboardKey.Grave => (Key)key,
        KeyboardKey.Enter or KeyboardKey.KpEnter => Key.Return,
        KeyboardKey.Escape => Key.Escape,
        KeyboardKey.Backspace => Key.Backspace,
        KeyboardKey.Tab => Key.Tab,
        KeyboardKey.Delete => Key.Delete,
        KeyboardKey.Insert => Key.Insert,
        KeyboardKey.Up => Key.Up,
        KeyboardKey.Down => Key.Down,
        KeyboardKey.Left => Key.Left,
        KeyboardKey.Right => Key.Right,
        KeyboardKey.Home => Key.Home,
        KeyboardKey.End => Key.End,
        KeyboardKey.PageUp => Key.PageUp,
        KeyboardKey.PageDown => Key.PageDown,
        KeyboardKey.LeftShift => Key.LeftShift,
        KeyboardKey.RightShift => Key.RightShift,
        KeyboardKey.LeftControl => Key.LeftControl,
        KeyboardKey.RightControl => Key.RightControl,
        KeyboardKey.LeftAlt => Key.LeftAlt,
        KeyboardKey.RightAlt => Key.RightAlt,
        _ => Key.None,
    };
}
