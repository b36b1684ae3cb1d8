using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>A key or button in one frame.</summary>
internal readonly record struct Switch(bool Held, bool Down, bool Up);

/// <summary>Which keys a focused text control keeps for itself.</summary>
internal enum KeyGrab
{
    None,

    /// <summary>Keys that type or move the caret in one line; the accept key and up and down stay live.</summary>
    Line,

    /// <summary>Also up, down and return, which belong to a text of several lines.</summary>
    Lines,
}

/// <summary>A key that went down, also when it repeats while held, for controls that take text.</summary>
internal readonly record struct KeyPress(Key Key, bool Repeated);

/// <summary>
/// Collects what the window or a test reports and gives each frame one fixed picture of it. A press and its release
/// within one frame are told in two, so that nobody misses the press.
/// </summary>
internal sealed class InputState(World world)
{
    private readonly Queue<Report> reports = new();
    private readonly Queue<Report> postponed = new();
    private readonly HashSet<(Source, int)> changed = [];
    private readonly List<Finger> fingers = [];
    private readonly Dictionary<int, Switch> keys = [];
    private readonly Dictionary<string, Switch> buttons = [];
    private readonly Dictionary<string, float> sticks = [];
    private readonly Switch[] mouse = new Switch[3];
    private readonly HashSet<int> silentKeys = [];
    private readonly HashSet<string> silentButtons = [];
    private readonly List<KeyPress> presses = [];
    private readonly SmoothAxis horizontal = new(), vertical = new();
    private int leadingFinger = -1;
    private Vector2 pointerDelta;

    private enum Source { Finger, Mouse, Key, Button, Pointer, Stick, Wheel, Text, Focus }

    private readonly record struct Report(Source Source, int Id, string Name, Vector2 At, bool On, float Value);

    public IReadOnlyList<Finger> Fingers => fingers;
    public Vector2 Pointer { get; private set; }
    public bool MousePresent { get; set; } = true;
    public bool TouchSupported { get; set; } = true;
    public bool AnythingDown { get; private set; }
    public float Wheel { get; private set; }
    public string Typed { get; private set; } = "";
    public Vector3 Acceleration { get; set; } = new(0, -1, 0);
    public bool IsPortrait { get; set; }

    /// <summary>Set by the text control that has the focus.</summary>
    public KeyGrab Grab { get; set; }

    /// <summary>A text control of the immediate-mode GUI has the focus: keys and axes read neutral.</summary>
    public bool IsTypedInto { get; set; }

    /// <summary>Every key that went down in this frame, whoever grabs it.</summary>
    public IReadOnlyList<KeyPress> Presses => presses;

    public void Touch(int finger, Vector2 at) => reports.Enqueue(new(Source.Finger, finger, "", at, true, 0));
    public void Lift(int finger, bool cancelled = false) =>
        reports.Enqueue(new(Source.Finger, finger, "", default, false, cancelled ? 1 : 0));
    public void MovePointer(Vector2 to) => reports.Enqueue(new(Source.Pointer, 0, "", to, true, 0));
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
        while (reports.TryDequeue(out var report))
            if (!Take(report))
                postponed.Enqueue(report);
        while (postponed.TryDequeue(out var report))
            reports.Enqueue(report);
        changed.Clear();
        MoveAxes();
    }

    public Switch Mouse(int button) => button is >= 0 and < 3 ? mouse[button] : default;

    public Switch Read(Key key) =>
        keys.TryGetValue((int)key, out var state) && !silentKeys.Contains((int)key) && !IsGrabbed(key) ? state : default;

    public Switch Button(string name)
    {
        if (IsTypedInto || silentButtons.Contains(name))
            return default;
        return buttons.GetValueOrDefault(name);
    }

    public float Axis(string name, bool smooth)
    {
        if (name == "Mouse X")
            return pointerDelta.X;
        if (name == "Mouse Y")
            return pointerDelta.Y;
        if (IsTypedInto)
            return 0;
        var axis = name == "Horizontal" ? horizontal : name == "Vertical" ? vertical : null;
        if (axis == null)
            return sticks.GetValueOrDefault(name);
        return smooth && world.Time.Scale > 0 ? axis.Value : axis.Raw;
    }

    public void Reset()
    {
        foreach (var (key, state) in keys)
            if (state.Held || state.Up)
                silentKeys.Add(key);
        foreach (var (name, state) in buttons)
            if (state.Held || state.Up)
                silentButtons.Add(name);
        horizontal.Silence();
        vertical.Silence();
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
            mouse[i] = new(mouse[i].Held, false, false);
        foreach (var (key, state) in keys)
            if (state.Down || state.Up)
                keys[key] = new(state.Held, false, false);
        foreach (var (name, state) in buttons)
            if (state.Down || state.Up)
                buttons[name] = new(state.Held, false, false);
    }

    /// <summary>Answers false for what must wait for the next frame, with everything later from the same source.</summary>
    private bool Take(Report report)
    {
        switch (report.Source)
        {
            case Source.Pointer:
                return mouse[0].Held || changed.Contains((Source.Finger, 0)) ? MoveMouseFinger(report.At) : MovePointerTo(report.At);
            case Source.Mouse when report.Id == 0:
                return TakeFinger(report with { Source = Source.Finger, At = Pointer });
            case Source.Finger:
                return TakeFinger(report);
            case Source.Stick:
                sticks[report.Name] = report.Value;
                return true;
            case Source.Wheel:
                Wheel += report.Value;
                return true;
            case Source.Text:
                Typed += report.Name;
                return true;
            case Source.Focus when changed.Count > 0:
                return false;
            case Source.Focus:
                ReleaseAll();
                return true;
        }
        if (report.Source == Source.Key && report.On && keys.GetValueOrDefault(report.Id).Held
            && !changed.Contains((report.Source, report.Id)))
        {
            presses.Add(new((Key)report.Id, Repeated: true));
            return true;
        }
        if (!changed.Add((report.Source, report.Id)))
            return false;
        TakeSwitch(report);
        return true;
    }

    private void TakeSwitch(Report report)
    {
        var state = new Switch(report.On, report.On, !report.On);
        AnythingDown |= report.On;
        switch (report.Source)
        {
            case Source.Mouse when report.Id is 1 or 2:
                mouse[report.Id] = state;
                break;
            case Source.Key:
                if (report.On)
                {
                    silentKeys.Remove(report.Id);
                    presses.Add(new((Key)report.Id, Repeated: false));
                }
                keys[report.Id] = state;
                break;
            case Source.Button:
                if (report.On)
                    silentButtons.Remove(report.Name);
                buttons[report.Name] = state;
                break;
        }
    }

    private bool MovePointerTo(Vector2 to)
    {
        pointerDelta += to - Pointer;
        Pointer = to;
        return true;
    }

    private bool MoveMouseFinger(Vector2 to) =>
        leadingFinger == 0 ? TakeFinger(new(Source.Finger, 0, "", to, true, 0)) : MovePointerTo(to);

    private bool TakeFinger(Report report)
    {
        var at = IndexOf(report.Id);
        // A finger that came down, went up or was held back in this frame has had its turn.
        if (changed.Contains((Source.Finger, report.Id)))
            return false;
        if (at < 0)
        {
            if (!report.On)
                return true;
            changed.Add((Source.Finger, report.Id));
            fingers.Add(new(report.Id, report.At, default, FingerPhase.Began));
            AnythingDown = true;
            if (leadingFinger < 0)
                Lead(report.Id, report.At);
            return true;
        }
        var finger = fingers[at];
        if (report.On)
        {
            var moved = report.At != finger.Position || finger.Phase == FingerPhase.Moved;
            fingers[at] = finger with
            {
                Position = report.At,
                Delta = finger.Delta + report.At - finger.Position,
                Phase = moved ? FingerPhase.Moved : FingerPhase.Stationary,
            };
            if (report.Id == leadingFinger)
                MovePointerTo(report.At);
            return true;
        }
        changed.Add((Source.Finger, report.Id));
        fingers[at] = finger with { Phase = report.Value > 0 ? FingerPhase.Cancelled : FingerPhase.Ended };
        if (report.Id == leadingFinger)
        {
            mouse[0] = new(false, false, true);
            leadingFinger = -1;
        }
        return true;
    }

    private int IndexOf(int finger)
    {
        for (var i = 0; i < fingers.Count; i++)
            if (fingers[i].Id == finger)
                return i;
        return -1;
    }

    private void Lead(int finger, Vector2 at)
    {
        leadingFinger = finger;
        MovePointerTo(at);
        mouse[0] = new(true, true, false);
    }

    private void ReleaseAll()
    {
        for (var i = 0; i < fingers.Count; i++)
            fingers[i] = fingers[i] with { Phase = FingerPhase.Cancelled };
        leadingFinger = -1;
        for (var i = 0; i < mouse.Length; i++)
            mouse[i] = new(false, false, mouse[i].Held);
        foreach (var (key, state) in keys)
            keys[key] = new(false, false, state.Held);
        foreach (var (name, state) in buttons)
            buttons[name] = new(false, false, state.Held);
        sticks.Clear();
    }

    private void MoveAxes()
    {
        horizontal.Move(Opposed(Key.Left, Key.A, Key.Right, Key.D), sticks.GetValueOrDefault("Horizontal"), world.Time.RealDelta);
        vertical.Move(Opposed(Key.Down, Key.S, Key.Up, Key.W), sticks.GetValueOrDefault("Vertical"), world.Time.RealDelta);
    }

    private int Opposed(Key minus, Key otherMinus, Key plus, Key otherPlus) =>
        (Read(plus).Held || Read(otherPlus).Held ? 1 : 0) - (Read(minus).Held || Read(otherMinus).Held ? 1 : 0);

    /// <summary>For the text control itself, which must see what it keeps from the others.</summary>
    public bool IsHeldRaw(Key key) => keys.GetValueOrDefault((int)key).Held;

    private bool IsGrabbed(Key key) => IsTypedInto || Grab switch
    {
        KeyGrab.None => false,
        KeyGrab.Lines when key is Key.Up or Key.Down or Key.Return => true,
        _ => key is Key.Backspace or Key.Delete or Key.Left or Key.Right or Key.Home or Key.End
            || (int)key is >= 32 and < 127,
    };

    /// <summary>Follows keys in a fifth of a second and a stick at once, and comes back to exactly 0.</summary>
    private sealed class SmoothAxis
    {
        private const float PerSecond = 6;
        private const float DeadZone = 0.19f;
        private bool silent;

        public float Value { get; private set; }
        public float Raw { get; private set; }

        public void Move(int keys, float stick, float seconds)
        {
            if (MathF.Abs(stick) < DeadZone)
                stick = 0;
            if (silent && keys == 0 && stick == 0)
                silent = false;
            Raw = silent ? 0 : keys != 0 ? keys : Math.Clamp(stick, -1, 1);
            // Turning round starts from the middle.
            if (Value * Raw < 0)
                Value = 0;
            Value = keys == 0 && stick != 0 || silent ? Raw : Maths.MoveTowards(Value, Raw, PerSecond * seconds);
        }

        public void Silence()
        {
            silent = true;
            Value = Raw = 0;
        }
    }
}
