using System;
using System.Collections.Generic;
using System.Numerics;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Tells the world what the player does with window, mouse, keys and gamepad.</summary>
internal sealed class WindowInput(World world)
{
    private readonly HashSet<KeyboardKey> held = [];
    private readonly List<KeyboardKey> released = [];
    private readonly bool[] mouse = new bool[3];
    private Vector2 pointer = new(-1, -1);
    private bool focused = true;

    public void Read()
    {
        ReadWindow();
        ReadMouse();
        ReadKeys();
    }

    private void ReadWindow()
    {
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        // A minimised window has no size; the world keeps the old one.
        if (width > 0 && height > 0 && (width, height) != (world.Width, world.Height) && !Raylib.IsWindowMinimized())
            world.Resize(width, height);
        var isFocused = (bool)Raylib.IsWindowFocused();
        if (focused && !isFocused)
            world.LoseFocus();
        focused = isFocused;
        if (Raylib.IsKeyPressed(KeyboardKey.F11)
            || Raylib.IsKeyPressed(KeyboardKey.Enter) && (Raylib.IsKeyDown(KeyboardKey.LeftAlt) || Raylib.IsKeyDown(KeyboardKey.RightAlt)))
            Raylib.ToggleBorderlessWindowed();
    }

    private void ReadMouse()
    {
        var density = new Vector2(world.Width, world.Height) / Vector2.Max(Vector2.One, new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()));
        var at = Raylib.GetMousePosition() * density;
        at.Y = world.Height - at.Y;
        if (at != pointer)
            world.Move(pointer = at);
        for (var button = 0; button < mouse.Length; button++)
        {
            var isDown = (bool)Raylib.IsMouseButtonDown((MouseButton)button);
            if (isDown == mouse[button])
                continue;
            mouse[button] = isDown;
            if (isDown)
                world.PressMouse(button);
            else
                world.ReleaseMouse(button);
        }
        if (Raylib.GetMouseWheelMove() is not 0 and var notches)
            world.Scroll(notches);
    }

    private void ReadKeys()
    {
        foreach (var key in held)
            if (Raylib.IsKeyPressedRepeat(key))
                world.Press(Translate(key));
            else if (!Raylib.IsKeyDown(key))
                released.Add(key);
        foreach (var key in released)
            Release(key);
        released.Clear();
        // The queue also knows keys that were let go before anybody could see them down.
        for (var key = (KeyboardKey)Raylib.GetKeyPressed(); key != KeyboardKey.Null; key = (KeyboardKey)Raylib.GetKeyPressed())
        {
            if (Translate(key) == Key.None || !held.Add(key))
                continue;
            world.Press(Translate(key));
            if (!Raylib.IsKeyDown(key))
                Release(key);
        }
        for (var character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed())
            world.Type(char.ConvertFromUtf32(character));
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
