using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>A key or button in one frame.</summary>
internal readonly record struct Switch(bool Held = false, bool Down = false, bool Up = false);

/// <summary>A key that went down, also when it repeats while held, for controls that take text.</summary>
internal readonly record struct KeyPress(Key Key, bool Repeated)
{
    /// <summary>Whether the key usually types a character.</summary>
    public bool IsCharacter => (int)Key is >= 32 and < 127;
}

/// <summary>
/// Collects what the window or a test reports and gives each frame one fixed picture of it. A press and its release
/// within one frame are told in two, so that nobody misses the press.
/// </summary>
internal sealed partial class InputState(World world)
{
    private readonly Queue<Report> reports = new();
    private readonly Queue<Report> postponed = new();
    private readonly HashSet<(Source, int)> changed = [];
    private readonly List<Finger> fingers = [];
    private readonly Dictionary<int, Switch> keys = [];
    private readonly Dictionary<string, NamedInput> named = NamedInput.Usual();
    private readonly Switch[] mouse = new Switch[3];
    private readonly HashSet<int> silentKeys = [];
    private readonly List<KeyPress> presses = [];
    private int leadingFinger = -1;
    private Vector2 pointerDelta;

    /// <summary>A press or release of the left button waits for the next frame, and with it all movements after it.</summary>
    private bool isMouseLate;

    private enum Source { Finger, Mouse, Key, Button, Pointer, Stick, Wheel, Text, Focus }

    private readonly record struct Report(Source Source, int Id, string Name, Vector2 At, bool On, float Value);

    public IReadOnlyList<Finger> Fingers => fingers;
    public Vector2 Pointer { get; private set; }
    public bool HasPointerMoved => pointerDelta != Vector2.Zero;
    public bool MousePresent { get; set; } = true;
    public bool TouchSupported { get; set; } = true;
    public bool AnythingDown { get; private set; }
    public bool IsAway { get; private set; }
    public float Wheel { get; private set; }
    public string Typed { get; private set; } = "";
    public Vector3 Acceleration { get; set; } = new(0, -1, 0);
    public bool IsPortrait { get; set; }
    public string? Pad { get; set; }

    /// <summary>A text control of the immediate-mode GUI has the focus.</summary>
    public bool IsGuiTypedInto { get; set; }

    /// <summary>The keys belong to a text and read neutral for everybody else. The gamepad doesn't: nothing else would lead its player out of the text.</summary>
    public bool IsTypedInto => IsGuiTypedInto || world.Canvas.Typing != null;

    /// <summary>Every key that went down in this frame, whoever grabs it.</summary>
    public IReadOnlyList<KeyPress> Presses => presses;

    public void Touch(int finger, Vector2 at) => reports.Enqueue(new(Source.Finger, finger, "", at, true, 0));
    public void Lift(int finger, bool cancelled = false) =>
        reports.Enqueue(new(Source.Finger, finger, "", default, false, cancelled ? 1 : 0));
    public void MovePointer(Vector2 to, bool fromElsewhere) => reports.Enqueue(new(Source.Pointer, 0, "", to, !fromElsewhere, 0));
    public void PressMouse(int button, bool on) => reports.Enqueue(new(Source.Mouse, button, "", default, on, 0));
    public void Press(Key key, bool on) => reports.Enqueue(new(Source.Key, (int)key, "", default, on, 0));
    public void PressButton(string name, bool on) => reports.Enqueue(new(Source.Button, name.GetHashCode(), name, default, on, 0));
    public void Push(string axis, float value) => reports.Enqueue(new(Source.Stick, 0, axis, default, true, value));
    public void Turn(float notches) => reports.Enqueue(new(Source.Wheel, 0, "", default, true, notches));
    public void Type(string text) => reports.Enqueue(new(Source.Text, 0, text, default, true, 0));
    public void LoseFocus() => reports.Enqueue(new(Source.Focus, 0, "", default, false, 0));

    public void BeginFrame()
    {
        Age();
        isMouseLate = false;
        while (reports.TryDequeue(out var report))
        {
            if (Take(report))
                continue;
            isMouseLate |= report is { Source: Source.Mouse, Id: 0 };
            postponed.Enqueue(report);
        }
        while (postponed.TryDequeue(out var report))
            reports.Enqueue(report);
        changed.Clear();
        IsAway &= !AnythingDown;
        MoveAxes();
    }

    public Switch Mouse(int button) => button is >= 0 and < 3 ? mouse[button] : default;

    public Switch Read(Key key) =>
        keys.TryGetValue((int)key, out var state) && !silentKeys.Contains((int)key) && !IsTypedInto ? state : default;

    public Switch Button(string name) =>
        named.TryGetValue(name, out var input) ? input.Read(this) : default;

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

    /// <summary>Nobody else hears of this press of a key.</summary>
    public void Silence(Key key) => silentKeys.Add((int)key);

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

    /// <summary>What was new in the last frame is old in this one.</summary>
    private void Age()
    {
        AnythingDown = false;
        Wheel = 0;
        Typed = "";
        pointerDelta = default;
        presses.Clear();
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

    /// <summary>A gamepad may have more than the usual buttons and sticks.</summary>
    private NamedInput Named(string name)
    {
        if (!named.TryGetValue(name, out var input))
            named[name] = input = new NamedInput();
        return input;
    }

    /// <summary>For the text control itself, which must see what it keeps from the others.</summary>
    public bool IsHeldRaw(Key key) => keys.GetValueOrDefault((int)key).Held;
}
