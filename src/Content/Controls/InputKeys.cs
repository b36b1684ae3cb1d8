using Halden;
using TarvFramework;

namespace Content;

/// <summary>The keys that the strokes press have no key of their own: the sword zone presses them.</summary>
internal sealed class InputKeys : SectionContent<InputKeysSettings>
{
    protected override void Fill(InputKeysSettings section) => section.data = ById<InputKeyID, InputKey>(new()
    {
        [InputKeyID.None] = new("None"),
        [InputKeyID.Horizontal] = Way("Horizontal"),
        [InputKeyID.Vertical] = Way("Vertical"),
        [InputKeyID.Accept] = Button("Accept", "Submit"),
        [InputKeyID.Cancel] = Button("Cancel", "Cancel"),
        [InputKeyID.Pause] = Button("Pause", "Pause"),
        [InputKeyID.Attack] = new("Attack"),
        [InputKeyID.Across] = new("Across", Key.Right, Key.Left, InputHandling.Hold),
        [InputKeyID.Up] = new("Up", Key.Up, Key.Down, InputHandling.Hold),
        [InputKeyID.Kake] = new("Kake"),
        [InputKeyID.ChangeSword] = new("Change sword", Key.X, Key.None, InputHandling.Down),
        [InputKeyID.TurnLeft] = new("Turn left", Key.Q, Key.None, InputHandling.Hold),
        [InputKeyID.TurnRight] = new("Turn right", Key.E, Key.None, InputHandling.Hold),
        [InputKeyID.Zoom] = new("Zoom") { type = InputKeyType.HaldenInputManager, keyName = "Mouse Wheel", isJoypadAxis = true, invertAxis = true },
        [InputKeyID.SwordLock] = new("Sword lock"),
    });

    /// <summary>The key, and the gamepad's button for the same.</summary>
    private static InputKey Button(string name, string input) => new(name) { type = InputKeyType.HaldenInputManager, keyName = input, handling = InputHandling.Down };

    /// <summary>The arrows, their letters beside the left hand, and the stick.</summary>
    private static InputKey Way(string name) =>
        new(name) { type = InputKeyType.HaldenInputManager, keyName = name, isJoypadAxis = true, handling = InputHandling.Hold };
}
