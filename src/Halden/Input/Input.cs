using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>
/// The state of the mouse, fingers, keys and gamepad. It stays the same during a frame. Inputs with unknown names count as released.
/// </summary>
public static class Input
{
    private static InputState State => World.Current.Input;

    /// <summary>The fingers on the screen, in the order in which they came down.</summary>
    public static IReadOnlyList<Finger> Fingers => State.Fingers;

    /// <summary>The position of the mouse pointer, in pixels from the lower left.</summary>
    public static Vector2 MousePosition => State.Pointer;

    /// <summary>
    /// Whether the player has moved the pointer in this frame. A pointer that has just come from another window doesn't count as moved.
    /// </summary>
    public static bool HasPointerMoved => State.HasPointerMoved;

    public static bool MousePresent => State.MousePresent;

    /// <summary>
    /// Returns whether a mouse button has gone down in this frame: 0 is left, 1 right, 2 middle. The
    /// first finger also counts as the left button.
    /// </summary>
    public static bool MouseDown(int button) => State.Mouse(button).Down;
    public static bool MouseHeld(int button) => State.Mouse(button).Held;
    public static bool MouseUp(int button) => State.Mouse(button).Up;

    public static bool KeyDown(Key key) => State.Read(key).Down;
    public static bool KeyHeld(Key key) => State.Read(key).Held;
    public static bool KeyUp(Key key) => State.Read(key).Up;

    /// <summary>
    /// Returns whether a named input has been pressed in this frame, by one of its keys or by its gamepad button. If another key or button
    /// of the same input was already held, the input doesn't count as pressed again.
    /// </summary>
    public static bool ButtonDown(string name) => State.Button(name).Down;
    public static bool ButtonHeld(string name) => State.Button(name).Held;
    public static bool ButtonUp(string name) => State.Button(name).Up;

    /// <summary>
    /// Returns the smoothed value of a named axis, from −1 to 1. "Mouse X" and "Mouse Y" are in pixels instead, and "Mouse Wheel" is in notches.
    /// </summary>
    public static float Axis(string name) => State.Axis(name, smooth: true);

    public static float RawAxis(string name) => State.Axis(name, smooth: false);

    /// <summary>
    /// The name of the gamepad that is in use, for prompts that show its buttons. Null while the player uses the mouse, keys or touches.
    /// </summary>
    public static string? Pad => State.Pad;

    /// <summary>
    /// Whether the player points with a finger instead of a mouse. In <see cref="Fingers"/>, a held mouse button counts as a finger, too.
    /// </summary>
    public static bool UsesFinger => State.UsesFinger;

    /// <summary>Whether any key, button or finger has gone down in this frame. Keys that a text field has taken don't count.</summary>
    public static bool AnythingDown => State.AnythingDown;

    /// <summary>Whether the player has switched to another window, and hasn't pressed anything or moved a stick since.</summary>
    public static bool IsAway => State.IsAway;

    /// <summary>How far the mouse wheel has turned in this frame, in notches, positive away from the player.</summary>
    public static float Wheel => State.Wheel;

    /// <summary>The characters that the player has typed in this frame.</summary>
    public static string Typed => State.Typed;

    /// <summary>
    /// Whether the player probably types Japanese. An input method then joins letters into kana, and its Backspace deletes a whole kana.
    /// Set this again when the language changes.
    /// </summary>
    public static bool WritesKana { get => State.WritesKana; set => State.WritesKana = value; }

    /// <summary>
    /// The acceleration of the device, in multiples of gravity. Only tests change it, since desktop computers have no sensor for it.
    /// </summary>
    public static Vector3 Acceleration { get => State.Acceleration; set => State.Acceleration = value; }

    /// <summary>Whether the device is held upright, like a phone. Only tests change this.</summary>
    public static bool IsPortrait { get => State.IsPortrait; set => State.IsPortrait = value; }

    /// <summary>
    /// Makes all keys, gamepad buttons and axes count as released until they are pressed again. Mouse buttons and fingers
    /// aren't affected, since drags wait for their release.
    /// </summary>
    public static void Reset() => State.Reset();
}
