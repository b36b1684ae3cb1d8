using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>What the player does with mouse, fingers, keys and gamepad: the same for all readers of a frame. Unknown names read neutral.</summary>
public static class Input
{
    private static InputState State => World.Current.Input;

    /// <summary>In the order in which they came down.</summary>
    public static IReadOnlyList<Finger> Fingers => State.Fingers;

    /// <summary>Pixels from the lower left.</summary>
    public static Vector2 MousePosition => State.Pointer;

    /// <summary>In this frame, and by the player: a pointer that has come from another window hasn't moved.</summary>
    public static bool HasPointerMoved => State.HasPointerMoved;

    public static bool MousePresent => State.MousePresent;
    public static bool TouchSupported => State.TouchSupported;

    /// <summary>0 left, 1 right, 2 middle. A single finger counts as the left button.</summary>
    public static bool MouseDown(int button) => State.Mouse(button).Down;
    public static bool MouseHeld(int button) => State.Mouse(button).Held;
    public static bool MouseUp(int button) => State.Mouse(button).Up;

    public static bool KeyDown(Key key) => State.Read(key).Down;
    public static bool KeyHeld(Key key) => State.Read(key).Held;
    public static bool KeyUp(Key key) => State.Read(key).Up;

    /// <summary>A named input: its keys and the gamepad's button of that name.</summary>
    public static bool ButtonDown(string name) => State.Button(name).Down;
    public static bool ButtonHeld(string name) => State.Button(name).Held;
    public static bool ButtonUp(string name) => State.Button(name).Up;

    /// <summary>
    /// −1 to 1, smoothed; raw while the time stands still. "Mouse X" and "Mouse Y" are the pointer's movement in pixels,
    /// "Mouse Wheel" is the wheel's in notches.
    /// </summary>
    public static float Axis(string name) => State.Axis(name, smooth: true);

    public static float RawAxis(string name) => State.Axis(name, smooth: false);

    /// <summary>The name of the gamepad that the player has used last, or null since he has used mouse, keys or touches. Prompts name its buttons.</summary>
    public static string? Pad => State.Pad;

    /// <summary>Any key, button or finger went down in this frame.</summary>
    public static bool AnythingDown => State.AnythingDown;

    /// <summary>The player has turned to something else, and has pressed nothing here since.</summary>
    public static bool IsAway => State.IsAway;

    /// <summary>Notches of the wheel, positive away from the player.</summary>
    public static float Wheel => State.Wheel;

    /// <summary>The characters typed in this frame.</summary>
    public static string Typed => State.Typed;

    /// <summary>In multiples of gravity; a desk never moves, tests do.</summary>
    public static Vector3 Acceleration { get => State.Acceleration; set => State.Acceleration = value; }

    /// <summary>True while the screen is upright instead of lying on its side.</summary>
    public static bool IsPortrait { get => State.IsPortrait; set => State.IsPortrait = value; }

    /// <summary>Silences axes, keys and buttons until they are pressed anew. Mouse buttons and fingers go on: drags wait for their release.</summary>
    public static void Reset() => State.Reset();
}
