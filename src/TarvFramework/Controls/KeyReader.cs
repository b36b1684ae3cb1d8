using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>What happens to a key in the current frame: it goes down, is held or is released.</summary>
internal readonly record struct Press(bool Down, bool Held, bool Up)
{
    public bool Is(InputHandling handling) => handling switch
    {
        InputHandling.Down => Down,
        InputHandling.Hold => Held,
        InputHandling.Up => Up,
        _ => Down || Held || Up,
    };
}

/// <summary>
/// Checks every frame whether an input key is pressed, even while the game is paused. The key can be pressed by
/// the player, by code or by a control on the screen.
/// </summary>
internal sealed class KeyReader(InputKey key)
{
    private double timeout = double.NegativeInfinity;
    private double holdTimeout = double.NegativeInfinity;
    private double comboTimeout;
    private int comboIndex;
    private float lastJoypadAxis;

    /// <summary>Whether the key is ignored because it was held when a menu opened. It works again after it has been released.</summary>
    private bool isHeldOver;

    /// <summary>
    /// The number of clicks or taps in quick succession. After <see cref="releaseTime"/>, the next click or tap counts as the first again.
    /// </summary>
    private int count;
    private float releaseTime;
    private List<int> fingers = [];
    private bool isAnswering;

    public bool Received { get; set; }
    public bool Blocked { get; private set; }
    public float Axis { get; set; }
    public float CodeAxis { get; set; }
    public float HUDAxis { get; set; }

    /// <summary>
    /// Whether the key counts as pressed. A press by code counts immediately. A press on the screen counts from the next
    /// <see cref="Read"/> on, since it would otherwise count in two frames, and a single tap could open a question and answer it.
    /// </summary>
    public bool IsPressed => Received || CodeAxis != 0;

    private bool IsInjected => HUDAxis != 0 || CodeAxis != 0;

    /// <summary>Whether the cursor is over a GUI box that blocks the key. A finger on the key's own control on the screen doesn't block it.</summary>
    private bool IsCovered => key.uiBlocksInput && HUDAxis == 0 && Tarv.GUI.IsCursorOver;

    /// <summary>Whether the key has no effect yet, because it was pressed too recently or hasn't been held long enough.</summary>
    private bool IsResting => Clock.ExactRealNow < timeout + key.inputTimeout || Clock.ExactRealNow < holdTimeout + key.inputHoldTime;

    public void Block(bool blocked) => (Blocked, HUDAxis, CodeAxis) = (blocked, 0, 0);

    public void BeginHold() => holdTimeout = Clock.ExactRealNow;

    public void EndHold() => holdTimeout = -key.inputHoldTime;

    /// <summary>
    /// If the key is being held, makes it do nothing until it is pressed again. Affects only keys with an <see cref="InputKey.inputHoldTime"/>.
    /// </summary>
    public void IgnoreHold() => isHeldOver = key.inputHoldTime > 0;

    public void Read()
    {
        (Received, Axis) = (false, 0);
        isHeldOver = isHeldOver && IsHeldOn();
        if (isHeldOver)
            return;
        if (!Blocked && !IsCovered && !IsResting)
        {
            if (!ReadOrigin() && IsInjected)
                Receive();
        }
        else if (key.inputHoldTime > 0)
            WatchForRelease();
    }

    /// <summary>Returns whether the key has been held since an earlier frame. Works only for the keyboard and the engine's named inputs.</summary>
    private bool IsHeldOn() => key.type switch
    {
        InputKeyType.HaldenInputManager when key.isJoypadAxis => NamedAxis() != 0,
        InputKeyType.HaldenInputManager => NamedButton() is { Held: true, Down: false },
        InputKeyType.KeyCode => (Input.KeyHeld(key.positiveKey) || Input.KeyHeld(key.negativeKey))
            && !Input.KeyDown(key.positiveKey) && !Input.KeyDown(key.negativeKey),
        _ => false,
    };

    /// <summary>
    /// If the key is made of other input keys, checks whether these are pressed. Call this after
    /// <see cref="Read"/> has been called for all keys.
    /// </summary>
    public void ReadCollection()
    {
        if (key.type != InputKeyType.TarvInputKey)
            return;
        (Received, Axis) = (false, 0);
        var all = true;
        foreach (var id in key.inputKeyID)
            if (Tarv.InputKeys.Get(id).GetButton())
            {
                if (key.needed != Needed.One)
                    continue;
                Receive();
                return;
            }
            else
                all = false;
        if (key.needed == Needed.All && all || IsInjected)
            Receive();
    }

    public float GetAxis()
    {
        if (Blocked || IsCovered)
            return 0;
        if (IsInjected)
        {
            if (IsResting)
                return 0;
            timeout = Clock.ExactRealNow;
            return key.ManipulateAxisValue(HUDAxis != 0 ? HUDAxis : CodeAxis);
        }
        if (key.type == InputKeyType.TarvInputKey)
            return Received ? key.ManipulateAxisValue(GetFirstAxis()) : 0;
        return key is { type: InputKeyType.HaldenInputManager, isJoypadAxis: true } && !Received ? 0 : Axis;
    }

    /// <summary>
    /// Returns the first axis other than 0 among the keys in <c>inputKeyID</c>, or 0. Stops if
    /// keys contain each other by mistake, instead of searching forever.
    /// </summary>
    private float GetFirstAxis()
    {
        if (isAnswering)
            return 0;
        isAnswering = true;
        var axis = 0f;
        for (var i = 0; i < key.inputKeyID.Length && axis == 0; i++)
            axis = Tarv.InputKeys.Get(key.inputKeyID[i]).GetAxis();
        isAnswering = false;
        return axis;
    }

    private bool Receive()
    {
        timeout = Clock.ExactRealNow;
        return Received = true;
    }

    /// <summary>
    /// Reads the key from its source, for example the mouse. If this returns false, code or a
    /// control on the screen can still press the key in this frame.
    /// </summary>
    private bool ReadOrigin() => key.type switch
    {
        InputKeyType.HaldenInputManager => key.isJoypadAxis ? ReadJoypadAxis() : ReadNamedButton(),
        InputKeyType.KeyCode => ReadKeys(),
        InputKeyType.KeyCombo => ReadCombo(),
        InputKeyType.Mouse => ReadMouse(),
        InputKeyType.Touch => ReadTouch(),
        InputKeyType.Custom => ReadCustom(),
        _ => false,
    };

    /// <summary>
    /// Measures how long the key is held, if the settings ask for a minimum time. Returns true if
    /// the key needs no further check in this frame.
    /// </summary>
    private bool SettlesHold(bool down, bool up)
    {
        if (key.inputHoldTime <= 0)
            return false;
        if (down)
            BeginHold();
        else if (up)
            EndHold();
        return down || up && key.handling == InputHandling.Hold;
    }

    private bool ReadNamedButton()
    {
        Axis = key.ManipulateAxisValue(NamedAxis());
        var press = NamedButton();
        return SettlesHold(press.Down, press.Up) || press.Is(key.handling) && Receive();
    }

    private bool ReadJoypadAxis()
    {
        Axis = key.ManipulateAxisValue(NamedAxis());
        var press = new Press(Axis != 0 && lastJoypadAxis == 0, Axis != 0 && lastJoypadAxis != 0, Axis == 0 && lastJoypadAxis != 0);
        var last = lastJoypadAxis;
        lastJoypadAxis = Axis;
        if (SettlesHold(press.Down, press.Up))
            return true;
        if (!press.Is(key.handling))
            return false;
        // When a stick is released, its axis is already 0. Code that reacts to the release needs the last value, which shows the direction.
        if (press.Up)
            Axis = last;
        return Receive();
    }

    private bool ReadKeys()
    {
        var (positive, negative) = (Keyboard(key.positiveKey), Keyboard(key.negativeKey));
        if (SettlesHold(positive.Down || negative.Down, positive.Up || negative.Up))
            return true;
        var direction = positive.Is(key.handling) ? 1 : negative.Is(key.handling) ? -1 : 0;
        if (direction == 0)
            return false;
        Axis = key.ManipulateAxisValue(direction);
        return Receive();
    }

    private bool ReadCombo()
    {
        var steps = key.comboInput;
        if (steps.Length == 0)
            return false;
        if (comboIndex > 0 && comboIndex < steps.Length
            && (Clock.ExactRealNow > comboTimeout + steps[comboIndex - 1].timeout || steps[comboIndex].OtherButton(key.RealID)))
            comboIndex = 0;
        if (comboIndex < steps.Length && steps[comboIndex].GetButton())
        {
            comboTimeout = Clock.ExactRealNow;
            comboIndex++;
        }
        if (comboIndex < steps.Length)
            return false;
        // All steps of the combo are done. The combo counts as pressed for as long as its last key does.
        if (steps[^1].GetButton())
            return Received = true;
        comboIndex = 0;
        return false;
    }

    private bool ReadMouse()
    {
        var press = Mouse();
        if (press.Down)
        {
            count = Clock.Now >= releaseTime ? 1 : count + 1;
            releaseTime = Clock.Now + key.clickTimeout;
        }
        // After the first click of a double click, the count isn't reset, since the second click is still to come.
        if (count != key.clickCount)
            return false;
        var settled = SettlesHold(press.Down, press.Up) || press.Is(key.handling) && Receive();
        if (press.Up)
            count = 0;
        return settled;
    }

    private bool ReadTouch()
    {
        var touch = Tarv.Control.Touch;
        var began = touch.CanStart(key.touchCount);
        if (began)
        {
            count = Clock.Now >= releaseTime ? 1 : count + 1;
            releaseTime = Clock.Now + key.tabTimeout;
            fingers = touch.GetStarted(key.consumeFingers);
        }
        var ended = touch.IsPhase(fingers, InputHandling.Up);
        if (count != key.tabCount)
            return false;
        var settled = SettlesHold(began, ended)
            || (began && key.handling == InputHandling.Down || touch.IsPhase(fingers, key.handling)) && Receive();
        if (ended)
            count = 0;
        return settled;
    }

    private bool ReadCustom()
    {
        if (key.customButton?.GetReturnValueStatic(key.customName) is bool pressed)
        {
            Received = pressed;
            return true;
        }
        if (key.customAxis?.GetReturnValueStatic(key.customName) is float axis)
            Axis = key.ManipulateAxisValue(axis);
        return false;
    }

    /// <summary>
    /// Ends the hold time if the player releases the key. Called while the key is blocked or has
    /// no effect yet, since <see cref="ReadOrigin"/> isn't called then.
    /// </summary>
    private void WatchForRelease()
    {
        switch (key.type)
        {
            case InputKeyType.HaldenInputManager when key.isJoypadAxis:
                if (lastJoypadAxis != 0 && NamedAxis() == 0)
                {
                    lastJoypadAxis = 0;
                    EndHold();
                }
                break;
            case InputKeyType.HaldenInputManager:
                if (NamedButton().Up)
                    EndHold();
                break;
            case InputKeyType.KeyCode:
                if (Input.KeyUp(key.positiveKey) || Input.KeyUp(key.negativeKey))
                    EndHold();
                break;
            case InputKeyType.Mouse:
                WatchForRelease(Mouse().Up, Mouse().Held, key.clickTimeout);
                break;
            case InputKeyType.Touch:
                var touch = Tarv.Control.Touch;
                WatchForRelease(touch.IsPhase(fingers, InputHandling.Up), touch.IsPhase(fingers, InputHandling.Hold), key.tabTimeout);
                break;
        }
    }

    private void WatchForRelease(bool up, bool held, float pause)
    {
        if (up)
        {
            count = 0;
            EndHold();
        }
        else if (held)
            releaseTime = Clock.Now + pause;
    }

    /// <summary>
    /// Returns the smoothed value of the engine's named axis. During a pause, smoothing stops, so this returns the raw value instead.
    /// </summary>
    private float NamedAxis() => Clock.Scale != 0 ? Input.Axis(key.keyName) : Input.RawAxis(key.keyName);

    private Press NamedButton() => new(Input.ButtonDown(key.keyName), Input.ButtonHeld(key.keyName), Input.ButtonUp(key.keyName));

    private Press Mouse() => new(Input.MouseDown(key.mouseButton), Input.MouseHeld(key.mouseButton), Input.MouseUp(key.mouseButton));

    private static Press Keyboard(Key code) => new(Input.KeyDown(code), Input.KeyHeld(code), Input.KeyUp(code));
}
