using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>
/// The state of a key or button in one frame. <see cref="Down"/> is true only in the frame in which it is pressed,
/// <see cref="Up"/> only in the frame in which it is released.
/// </summary>
internal readonly record struct ButtonState(bool Held = false, bool Down = false, bool Up = false);

/// <summary>
/// Collects all input, and gives each frame one fixed state. If a key is pressed and released within
/// a frame, the release waits for the next frame.
/// </summary>
internal sealed partial class InputState(World world)
{
    private readonly Queue<Report> reports = new();
    private readonly Queue<Report> postponed = new();
    private readonly HashSet<(Source, int)> changed = [];
    private readonly List<Finger> fingers = [];
    private readonly Dictionary<int, ButtonState> keys = [];
    private readonly Dictionary<string, NamedInput> named = NamedInput.Usual();
    private readonly ButtonState[] mouse = new ButtonState[3];

    /// <summary>Keys that count as released until they are pressed again.</summary>
    private readonly HashSet<int> silentKeys = [];
    private readonly Keystrokes keystrokes = new();

    /// <summary>The finger that also counts as the left mouse button and moves the pointer; −1 for none.</summary>
    private int leadingFinger = -1;
    private Vector2 pointerDelta;

    /// <summary>
    /// Whether a press or release of the left mouse button is waiting for the next frame. Later movements of the pointer then wait too,
    /// so that the click hits the right place.
    /// </summary>
    private bool isMouseLate;

    /// <summary>Whether a key has gone down in this frame. Other key presses then usually wait for the next frame.</summary>
    private bool hasKeyDown;

    private enum Source { Finger, Mouse, Key, Button, Pointer, LockedPointer, Stick, Wheel, Focus }

    private readonly record struct Report(Source Source, int Id, string Name, Vector2 At, bool On, float Value, Keystroke? Keystroke = null)
    {
        /// <summary>
        /// How long the reported input has been waiting to be handled, in seconds. Each frame counts as a tenth of a second at most.
        /// </summary>
        public float Waited { get; init; }

        /// <summary>
        /// Whether the report has waited for more than a quarter of a second. An overdue key press no longer waits for a frame of its own.
        /// </summary>
        public bool IsOverdue => Waited > 0.25f;
    }

    private bool IsLocked => world.Cursor.Lock == CursorLock.Locked;

    public IReadOnlyList<Finger> Fingers => fingers;
    public Vector2 Pointer { get; private set; }
    public bool HasPointerMoved => pointerDelta != Vector2.Zero;
    public bool MousePresent { get; set; } = true;
    public bool AnythingDown { get; private set; }
    public bool IsAway { get; private set; }
    public float Wheel { get; private set; }
    public string Typed => keystrokes.Characters;
    public Vector3 Acceleration { get; set; } = new(0, -1, 0);
    public bool IsPortrait { get; set; }
    public string? Pad { get; set; }
    public bool UsesFinger { get; set; }
    public bool WritesKana { get; set; }

    /// <summary>Whether a text field of the immediate-mode GUI has the focus.</summary>
    public bool IsGuiTypedInto { get; set; }

    /// <summary>
    /// Whether the player is typing into a text field. Everything except the text field then reads all keys as released. The gamepad
    /// still works, so that players who use one can leave the field.
    /// </summary>
    public bool IsTypedInto => IsGuiTypedInto || world.Canvas.Typing != null;

    /// <summary>The keystrokes of this frame, for text fields. A text field marks the keystrokes that it takes.</summary>
    public IReadOnlyList<Keystroke> Keystrokes => keystrokes.Current;

    public void Touch(int finger, Vector2 at) => reports.Enqueue(new(Source.Finger, finger, "", at, true, 0));
    public void Lift(int finger, bool cancelled = false) =>
        reports.Enqueue(new(Source.Finger, finger, "", default, false, cancelled ? 1 : 0));
    public void MovePointer(Vector2 to, bool fromElsewhere) => reports.Enqueue(new(Source.Pointer, 0, "", to, !fromElsewhere, 0));
    public void MoveLocked(Vector2 distance) => reports.Enqueue(new(Source.LockedPointer, 0, "", distance, true, 0));
    public void PressMouse(int button, bool on) => reports.Enqueue(new(Source.Mouse, button, "", default, on, 0));
    public void Press(Key key) => reports.Enqueue(new(Source.Key, (int)key, "", default, true, 0, keystrokes.Press(key)));
    public void Release(Key key)
    {
        keystrokes.Release(key);
        reports.Enqueue(new(Source.Key, (int)key, "", default, false, 0));
    }

    public void PressButton(string name, bool on) => reports.Enqueue(new(Source.Button, name.GetHashCode(), name, default, on, 0));
    public void Push(string axis, float value) => reports.Enqueue(new(Source.Stick, 0, axis, default, true, value));
    public void Turn(float notches) => reports.Enqueue(new(Source.Wheel, 0, "", default, true, notches));
    public void Type(string text) => keystrokes.Type(text);
    public void LoseFocus()
    {
        keystrokes.ReleaseAll();
        reports.Enqueue(new(Source.Focus, 0, "", default, false, 0));
    }

    public void BeginFrame()
    {
        Age();
        keystrokes.BeginFrame();
        isMouseLate = false;
        hasKeyDown = false;
        var hasLostFocus = false;
        while (reports.TryDequeue(out var report))
        {
            var isTaken = !hasLostFocus && Take(report);
            // Losing the focus releases all keys. A key that is pressed after that in the same frame
            // has to wait, or it would be released too.
            hasLostFocus |= report.Source == Source.Focus;
            if (isTaken)
                continue;
            isMouseLate |= report is { Source: Source.Mouse, Id: 0 };
            postponed.Enqueue(report with { Waited = report.Waited + MathF.Min(world.Time.RealDelta, 0.1f) });
        }
        while (postponed.TryDequeue(out var report))
            reports.Enqueue(report);
        changed.Clear();
        IsAway &= !AnythingDown;
        MoveAxes();
    }

    public ButtonState Mouse(int button) => button is >= 0 and < 3 ? mouse[button] : default;

    public ButtonState Read(Key key) =>
        keys.TryGetValue((int)key, out var state) && !silentKeys.Contains((int)key) && !IsTypedInto ? state : default;

    public ButtonState Button(string name) =>
        named.TryGetValue(name, out var input) ? input.Read(this) : default;

    public bool HasNewPress(string name) => named.TryGetValue(name, out var input) && input.HasNewPress(this);

    public float Axis(string name, bool smooth)
    {
        if (name == "Mouse X")
            return pointerDelta.X;
        if (name == "Mouse Y")
            return pointerDelta.Y;
        if (name == "Mouse Wheel")
            return Wheel;
        if (!named.TryGetValue(name, out var input))
            return 0;
        return smooth && world.Time.Scale > 0 ? input.Axis.Value : input.Axis.Raw;
    }

    /// <summary>Called when a text field closes. The keys that it has taken don't control the game until they are pressed again.</summary>
    public void SilenceTaken()
    {
        foreach (var keystroke in Keystrokes)
            if (keystroke.IsTaken)
                silentKeys.Add((int)keystroke.Key);
    }

    public void Reset()
    {
        AnythingDown = false;
        foreach (var (key, state) in keys)
            if (state.Held || state.Up)
                silentKeys.Add(key);
        foreach (var input in named.Values)
        {
            input.IsPadSilent |= input.Pad.Held || input.Pad.Up;
            input.Axis.Silence();
        }
    }

    /// <summary>Clears the presses, releases and movements of the previous frame.</summary>
    private void Age()
    {
        AnythingDown = false;
        Wheel = 0;
        pointerDelta = default;
        if (IsLocked)
            Pointer = new Vector2(world.Width, world.Height) / 2;
        fingers.RemoveAll(finger => finger.IsOver);
        for (var i = 0; i < fingers.Count; i++)
            fingers[i] = fingers[i] with { Phase = FingerPhase.Stationary, Delta = default };
        for (var i = 0; i < mouse.Length; i++)
            mouse[i] = new(mouse[i].Held);
        foreach (var (key, state) in keys)
            if (state.Down || state.Up)
                keys[key] = new(state.Held);
        foreach (var input in named.Values)
            input.Pad = new(input.Pad.Held);
    }

    private void MoveAxes()
    {
        foreach (var input in named.Values)
            input.Move(this, world.Time.RealDelta);
    }

    /// <summary>
    /// Returns the input with this name. Creates the input if it doesn't exist yet, since a gamepad may
    /// have more than the usual buttons and sticks.
    /// </summary>
    private NamedInput Named(string name)
    {
        if (!named.TryGetValue(name, out var input))
            named[name] = input = new NamedInput();
        return input;
    }
}
