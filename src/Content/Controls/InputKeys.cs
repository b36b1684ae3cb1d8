using Halden;
using TarvFramework;

namespace Content;

/// <summary>The keys that the strokes press have no key of their own: the sword zone presses them.</summary>
internal sealed class InputKeys : SectionContent<InputKeysSettings>
{
    protected override void Fill(InputKeysSettings section) => section.data = ById<InputKeyID, InputKey>(new()
    {
        [InputKeyID.None] = new("None"),
        [InputKeyID.Horizontal] = new("Horizontal", Key.Right, Key.Left, InputHandling.Hold),
        [InputKeyID.Vertical] = new("Vertical", Key.Up, Key.Down, InputHandling.Hold),
        [InputKeyID.Accept] = new("Accept", Key.Return, Key.None, InputHandling.Down),
        [InputKeyID.Cancel] = new("Cancel", Key.Escape, Key.None, InputHandling.Down),
        [InputKeyID.Pause] = new("Pause", Key.P, Key.None, InputHandling.Down),
        [InputKeyID.Attack] = new("Attack"),
        [InputKeyID.Kake] = new("Kake"),
        [InputKeyID.SwordLock] = new("Sword lock"),
    });
}
