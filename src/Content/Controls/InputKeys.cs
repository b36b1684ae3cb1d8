using System;
using Halden;
using TarvFramework;

namespace Content;

/// <summary>
/// The game's keys, buttons and axes. Some of them are pressed only by the game itself, for example when a finger draws a cut.
/// </summary>
internal sealed class InputKeys : SectionContent<InputKeysSettings>
{
    protected override void Fill(InputKeysSettings section) => section.data = ById<InputKeyID, InputKey>(new()
    {
        [InputKeyID.None] = new("None"),
        [InputKeyID.Horizontal] = Way("Horizontal", "Horizontal"),
        [InputKeyID.Vertical] = Way("Vertical", "Vertical"),
        [InputKeyID.Accept] = Button("Accept", "Submit"),
        [InputKeyID.Cancel] = Button("Cancel", "Cancel"),
        [InputKeyID.Pause] = Button("Pause", "Pause"),
        [InputKeyID.Attack] = new("Attack"),
        [InputKeyID.Across] = AnyOf("Across", InputHandling.Hold, InputKeyID.ArrowsAcross, InputKeyID.PushAcross, InputKeyID.ArrowsOnAcross),
        [InputKeyID.Up] = AnyOf("Up", InputHandling.Hold, InputKeyID.ArrowsUp, InputKeyID.PushUp, InputKeyID.ArrowsOnUp),
        [InputKeyID.Kake] = new("Kake"),
        [InputKeyID.ChangeSword] = AnyOf("Change sword", InputHandling.Down, InputKeyID.ChangeSwordKey, InputKeyID.ChangeSwordPad),
        [InputKeyID.TurnLeft] = new("Turn left", Key.Q, Key.None, InputHandling.Hold),
        [InputKeyID.TurnRight] = AnyOf("Turn right", InputHandling.Hold, InputKeyID.TurnRightKey, InputKeyID.TurnPad),
        [InputKeyID.Zoom] = AnyOf("Zoom", InputHandling.Hold, InputKeyID.WheelBegins, InputKeyID.WheelGoesOn),
        [InputKeyID.SwordLock] = new("Sword lock"),
        [InputKeyID.ArrowsAcross] = new("Arrows across", Key.Right, Key.Left, InputHandling.Down),
        [InputKeyID.ArrowsUp] = new("Arrows up", Key.Up, Key.Down, InputHandling.Down),
        [InputKeyID.PushAcross] = Push("Push across", "Horizontal"),
        [InputKeyID.PushUp] = Push("Push up", "Vertical"),
        [InputKeyID.Provisions] = AnyOf("Provisions", InputHandling.Down, InputKeyID.ProvisionsKey, InputKeyID.ProvisionsPad),
        [InputKeyID.Book] = AnyOf("Book", InputHandling.Down, InputKeyID.BookKey, InputKeyID.BookPad),
        [InputKeyID.BookKey] = new("Book's key", Key.M, Key.None, InputHandling.Down),
        [InputKeyID.BookPad] = Button("Book's button", "Pause"),
        [InputKeyID.ArrowsOnAcross] = GoOn(new("Arrows on across", Key.Right, Key.Left, InputHandling.Hold)),
        [InputKeyID.ArrowsOnUp] = GoOn(new("Arrows on up", Key.Up, Key.Down, InputHandling.Hold)),
        [InputKeyID.Leave] = AnyOf("Leave", InputHandling.Down, InputKeyID.Accept, InputKeyID.Cancel),
        [InputKeyID.TurnRightKey] = new("Turn right's key", Key.E, Key.None, InputHandling.Hold),
        // The gamepad's stick turns the view in both directions, although this input key belongs only to TurnRight. If the player pushes
        // the stick to the left, its values are negative, and the view turns to the left.
        [InputKeyID.TurnPad] = Way("Turn by gamepad", "Look X"),
        [InputKeyID.ProvisionsKey] = new("Provisions' key", Key.R, Key.None, InputHandling.Down),
        [InputKeyID.ProvisionsPad] = Button("Provisions' button", "Pad Left"),
        [InputKeyID.ChangeSwordKey] = new("Change sword's key", Key.X, Key.None, InputHandling.Down),
        [InputKeyID.ChangeSwordPad] = Button("Change sword's button", "Pad Up"),
        [InputKeyID.WheelBegins] = Wheel("Wheel begins", InputHandling.Down),
        [InputKeyID.WheelGoesOn] = Wheel("Wheel goes on", InputHandling.Hold),
    });

    /// <summary>Returns an input key for a named button of the engine, such as "Submit" (Enter or a button of the gamepad).</summary>
    private static InputKey Button(string name, string input) => new(name) { type = InputKeyType.HaldenInputManager, keyName = input, handling = InputHandling.Down };

    /// <summary>Returns an input key for the mouse wheel, whose axis is negative when the player turns the wheel away from himself.</summary>
    private static InputKey Wheel(string name, InputHandling handling) =>
        new(name) { type = InputKeyType.HaldenInputManager, keyName = "Mouse Wheel", isJoypadAxis = true, invertAxis = true, handling = handling };

    private static InputKey AnyOf(string name, InputHandling handling, params InputKeyID[] keys) =>
        new(name) { type = InputKeyType.TarvInputKey, inputKeyID = Array.ConvertAll(keys, key => (int)key), handling = handling };

    /// <summary>Makes a held key repeat like on a keyboard: first after a pause, and then quickly.</summary>
    private static InputKey GoOn(InputKey key)
    {
        (key.inputHoldTime, key.inputTimeout) = (0.4f, 0.1f);
        return key;
    }

    /// <summary>
    /// Returns an input key for an axis, which the player moves with a stick or with letter keys such as A and D. Even a slight push of the
    /// stick counts. To press the key again, the player has to let go first.
    /// </summary>
    private static InputKey Push(string name, string axis) => new(name)
    {
        type = InputKeyType.HaldenInputManager, keyName = axis, isJoypadAxis = true, axisFactor = 20, limitAxis = true, handling = InputHandling.Down,
    };

    /// <summary>
    /// Returns an input key for a named axis of the engine, such as "Look X" (a stick of the gamepad).
    /// The key is active while the axis isn't at rest.
    /// </summary>
    private static InputKey Way(string name, string axis) =>
        new(name) { type = InputKeyType.HaldenInputManager, keyName = axis, isJoypadAxis = true, handling = InputHandling.Hold };
}
