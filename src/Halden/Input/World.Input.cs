using System.Numerics;

namespace Halden;

/// <summary>What the window reports, and what tests do in its place. Positions are pixels from the lower left.</summary>
public sealed partial class World
{
    /// <summary>What the game asks of the mouse pointer.</summary>
    public CursorState Cursor { get; } = new();

    /// <summary>Puts a finger down, or moves one that is down. Finger 0 is also the left mouse button.</summary>
    public void Touch(int finger, Vector2 at) => Input.Touch(finger, at);

    public void Lift(int finger, bool cancelled = false) => Input.Lift(finger, cancelled);

    /// <summary>Moves the mouse pointer.</summary>
    /// <param name="fromElsewhere">It was on its way through other windows: it is there now, but nobody has moved it here.</param>
    public void Move(Vector2 pointer, bool fromElsewhere = false) => Input.MovePointer(pointer, fromElsewhere);

    /// <summary>0 left, 1 right, 2 middle.</summary>
    public void PressMouse(int button) => Input.PressMouse(button, true);
    public void ReleaseMouse(int button) => Input.PressMouse(button, false);

    /// <summary>
    /// Presses a key, or repeats it while it is held. Only one key goes down in each frame, except modifiers. Others wait for
    /// the next frames, but no longer than a quarter of a second or three frames.
    /// </summary>
    public void Press(Key key) => Input.Press(key);
    public void Release(Key key) => Input.Release(key);

    /// <summary>A named button of a gamepad.</summary>
    public void Press(string button) => Input.PressButton(button, true);
    public void Release(string button) => Input.PressButton(button, false);

    /// <summary>Holds a stick of a gamepad at −1 to 1.</summary>
    public void Push(string axis, float value) => Input.Push(axis, value);

    /// <summary>The name of the gamepad that the player has used last, or null since he has used mouse, keys or touches.</summary>
    public string? Pad { get => Input.Pad; set => Input.Pad = value; }

    /// <summary>Whether the player types into a text, so that keys do nothing else.</summary>
    public bool IsTypedInto => Input.IsTypedInto;

    public void Scroll(float notches) => Input.Turn(notches);

    /// <summary>Characters, as the keyboard's layout makes them of the keys.</summary>
    public void Type(string text) => Input.Type(text);

    /// <summary>The player has left the window: everything held is released, and he counts as away until he presses something.</summary>
    public void LoseFocus() => Input.LoseFocus();

    public void Resize(int width, int height)
    {
        Width = System.Math.Max(1, width);
        Height = System.Math.Max(1, height);
    }
}
