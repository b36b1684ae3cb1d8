using System.Numerics;

namespace Halden;

// The methods by which the window reports input, and by which tests simulate it. Positions are in pixels from the lower left.
public sealed partial class World
{
    /// <summary>How the game wants the mouse pointer to look and move.</summary>
    public CursorState Cursor { get; } = new();

    /// <summary>Puts a finger down, or moves one that is down. Finger 0 is also the left mouse button.</summary>
    public void Touch(int finger, Vector2 at) => Input.Touch(finger, at);

    public void Lift(int finger, bool cancelled = false) => Input.Lift(finger, cancelled);

    /// <summary>Moves the mouse pointer. Does nothing while it is locked.</summary>
    /// <param name="fromElsewhere">Whether the pointer has just come from another window. If so, the distance to its new
    /// position doesn't count as a movement of the mouse.</param>
    public void Move(Vector2 pointer, bool fromElsewhere = false) => Input.MovePointer(pointer, fromElsewhere);

    /// <summary>Reports how far the mouse has moved while its pointer is locked, in pixels to the right and up.</summary>
    public void MoveLocked(Vector2 distance) => Input.MoveLocked(distance);

    /// <summary>Presses a mouse button: 0 is left, 1 right, 2 middle.</summary>
    public void PressMouse(int button) => Input.PressMouse(button, true);
    public void ReleaseMouse(int button) => Input.PressMouse(button, false);

    /// <summary>
    /// Presses a key, or repeats it while it is held. Keys that are pressed at the same moment usually go down one after the other,
    /// each in its own frame. Modifier keys such as Shift don't wait.
    /// </summary>
    public void Press(Key key) => Input.Press(key);
    public void Release(Key key) => Input.Release(key);

    /// <summary>Presses a named button of a gamepad.</summary>
    public void Press(string button) => Input.PressButton(button, true);
    public void Release(string button) => Input.PressButton(button, false);

    /// <summary>Holds one axis of a gamepad's stick at a position from −1 to 1.</summary>
    public void Push(string axis, float value) => Input.Push(axis, value);

    /// <summary>The name of the gamepad that is in use; null while the player uses the mouse, keys or touches.</summary>
    public string? Pad { get => Input.Pad; set => Input.Pad = value; }

    /// <summary>Whether the player points with a finger instead of a mouse; false again as soon as he uses a mouse or keys.</summary>
    public bool UsesFinger { get => Input.UsesFinger; set => Input.UsesFinger = value; }

    /// <summary>Whether the player is typing into a text field. Meanwhile, keys don't control the game.</summary>
    public bool IsTypedInto => Input.IsTypedInto;

    /// <summary>Whether the game's texts are Japanese, so that input methods join typed letters into kana.</summary>
    public bool WritesKana => Input.WritesKana;

    public void Scroll(float notches) => Input.Turn(notches);

    /// <summary>Reports the characters that the player has typed. The keyboard's layout has already been applied.</summary>
    public void Type(string text) => Input.Type(text);

    /// <summary>
    /// Reports that the player has switched to another window. Everything that was pressed is released. The player
    /// counts as away until something is pressed or a stick is moved.
    /// </summary>
    public void LoseFocus() => Input.LoseFocus();

    public void Resize(int width, int height)
    {
        Width = System.Math.Max(1, width);
        Height = System.Math.Max(1, height);
    }
}
