using System.Collections.Generic;

namespace Halden;

/// <summary>
/// An input that is read by its name, either as a button or as an axis. It combines keys with a button and a stick of the gamepad.
/// </summary>
internal sealed class NamedInput(params Key[] plus)
{
    public Key[] Plus => plus;
    public Key[] Minus { get; init; } = [];

    /// <summary>The state of the gamepad button with this input's name.</summary>
    public ButtonState Pad;
    public float Stick;

    /// <summary>
    /// Whether the gamepad button counts as released although the player may still hold it. This lasts until the button is pressed again.
    /// </summary>
    public bool IsPadSilent;
    public SmoothAxis Axis { get; } = new();

    /// <summary>
    /// Returns the inputs that every game has. "Mouse X", "Mouse Y" and "Mouse Wheel" aren't among them, since they have no keys.
    /// </summary>
    public static Dictionary<string, NamedInput> Usual() => new()
    {
        ["Horizontal"] = new(Key.Right, Key.D) { Minus = [Key.Left, Key.A] },
        ["Vertical"] = new(Key.Up, Key.W) { Minus = [Key.Down, Key.S] },
        ["Submit"] = new(Key.Return),
        ["Cancel"] = new(Key.Escape),
        ["Pause"] = new(Key.P),
        ["Jump"] = new(Key.Space),
        ["Fire1"] = new(Key.LeftControl),
        ["Fire2"] = new(Key.LeftAlt),
        ["Fire3"] = new(Key.LeftShift),
    };

    /// <summary>
    /// Returns one state for all keys and the gamepad's button together. The input is held as long as any of them is down.
    /// </summary>
    public ButtonState Read(InputState input)
    {
        var (held, before) = (false, false);
        Add(IsPadSilent ? default : Pad);
        foreach (var key in Plus)
            Add(input.Read(key));
        foreach (var key in Minus)
            Add(input.Read(key));
        return new(held, held && !before, !held && before);

        void Add(ButtonState one)
        {
            held |= one.Held;
            before |= one.Up || one.Held && !one.Down;
        }
    }

    /// <summary>
    /// Returns whether one of the keys has gone down in this frame, even if another key of the same input was already held.
    /// </summary>
    public bool HasNewPress(InputState input)
    {
        foreach (var key in Plus)
            if (input.Read(key).Down)
                return true;
        foreach (var key in Minus)
            if (input.Read(key).Down)
                return true;
        return false;
    }

    public void Move(InputState input, float seconds) =>
        Axis.Move((Any(Plus, input) || Pad.Held && !IsPadSilent ? 1 : 0) - (Any(Minus, input) ? 1 : 0), Stick, seconds);

    private static bool Any(Key[] keys, InputState input)
    {
        foreach (var key in keys)
            if (input.Read(key).Held)
                return true;
        return false;
    }
}
