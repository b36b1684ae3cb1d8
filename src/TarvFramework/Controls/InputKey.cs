using System;
using Halden;

namespace TarvFramework;

public class InputKeysSettings(TarvProjectAsset project) : ListSettings<InputKey>(project)
{
    public InputKey[] data =
    [
        new("None"), new("Horizontal", Key.Right, Key.Left, InputHandling.Hold), new("Vertical", Key.Up, Key.Down, InputHandling.Hold),
        new("Accept", Key.Return, Key.None, InputHandling.Down), new("Cancel", Key.RightControl, Key.None, InputHandling.Down),
    ];

    public override string FILENAME => "inputKeys";
    public override TarvDataType DataType => TarvDataType.InputKey;
    protected override ref InputKey[] Entries => ref data;

    protected override InputKey NewEntry() => new("New");

    protected override string NameOf(InputKey entry) => entry.name;

    /// <summary>Keys that are made of others come last.</summary>
    public void Tick()
    {
        foreach (var key in data)
            key.Tick();
        foreach (var key in data)
            key.TickCollection();
    }

    public void ResetAxisHUD()
    {
        foreach (var key in data)
            key.SetAxisHUD(0);
    }

    /// <summary>Forgets all presses, so that one never serves twice.</summary>
    public void ResetInputAxes(bool resetHaldenInputs)
    {
        Tarv.Game.Drag.CancelDrag();
        if (resetHaldenInputs)
            Input.Reset();
        foreach (var key in data)
            key.Received = false;
    }
}

/// <summary>An input by its name: a key, a button, an axis, a gesture, or several of them.</summary>
public class InputKey : BaseIndexData
{
    public string name = "";
    public InputKeyType type;
    public bool invertAxis;
    public float axisFactor = 1;
    public bool limitAxis;
    public float minAxis = -1;
    public float maxAxis = 1;

    /// <summary>Silent while the cursor is over a box.</summary>
    public bool uiBlocksInput;

    /// <summary>The entry of the input manager.</summary>
    public string keyName = "";

    /// <summary>That entry is an axis, whose value tells when it is pressed.</summary>
    public bool isJoypadAxis;

    public Key positiveKey;
    public Key negativeKey;

    /// <summary>0 left, 1 right, 2 middle.</summary>
    public int mouseButton;

    public int clickCount = 1;

    /// <summary>Seconds in which a further click counts.</summary>
    public float clickTimeout = 0.2f;

    /// <summary>Fingers that begin together.</summary>
    public int touchCount = 1;

    /// <summary>Nobody else sees these fingers begin.</summary>
    public bool consumeFingers = true;

    /// <summary>Taps.</summary>
    public int tabCount = 1;

    /// <summary>Seconds.</summary>
    public float tabTimeout = 0.2f;

    public Needed needed = Needed.One;
    [TarvEditorInfo(TarvDataType.InputKey)] public int[] inputKeyID = [];
    public ComboInputKey[] comboInput = [];
    public InputHandling handling;

    /// <summary>Seconds of silence after each press.</summary>
    public float inputTimeout;

    /// <summary>Seconds for which it must be held before it counts.</summary>
    public float inputHoldTime;

    /// <summary>The class whose static functions are asked.</summary>
    public string customName = "";

    public CallMethod? customButton;
    public CallMethod? customAxis;

    public InputKey() { }

    public InputKey(string name) => this.name = name;

    /// <summary>A key that is read from the keyboard.</summary>
    public InputKey(string name, Key positiveKey, Key negativeKey, InputHandling handling) =>
        (this.name, type, this.positiveKey, this.negativeKey, this.handling) = (name, InputKeyType.KeyCode, positiveKey, negativeKey, handling);

    // What displays and code hold down, from −1 to 1.
    private float hudAxis, codeAxis;

    // Real time: of the last press that counted, and since when the present one is held.
    private double lastReceived = double.NegativeInfinity, heldSince = double.NegativeInfinity;

    public bool GetButton() => Received || hudAxis != 0 || codeAxis != 0;

    public float GetAxis()
    {
        if (Blocked || IsBlockedByBox)
            return 0;
        if ((hudAxis != 0 ? hudAxis : codeAxis) is not (var injected and not 0))
            return type != InputKeyType.TarvInputKey ? UpdateAxis : Received ? Manipulate(AxisOfParts()) : 0;
        if (IsTooEarly)
            return 0;
        lastReceived = Clock.ExactRealNow;
        return Manipulate(injected);
    }

    /// <summary>Pressed in this frame; who has used the press takes it away.</summary>
    public bool Received { get; set; }

    /// <summary>Setting it also ends what displays and code hold down.</summary>
    public bool Blocked
    {
        get;
        set
        {
            field = value;
            hudAxis = codeAxis = 0;
        }
    }

    /// <summary>Holds the key from code, from −1 to 1, until it is set to 0.</summary>
    public void SetAxis(float value) => codeAxis = Math.Clamp(value, -1, 1);

    /// <summary>The same for controls on the screen, which set it anew in each frame.</summary>
    public void SetAxisHUD(float value) => hudAxis = Math.Clamp(value, -1, 1);

    public void SetDownTime() => heldSince = Clock.ExactRealNow;

    public void ReleaseDownTime() => heldSince = double.NegativeInfinity;

    public float UpdateAxis { get; set => field = Manipulate(value); }

    private bool IsBlockedByBox => uiBlocksInput && Tarv.GUI.IsCursorOver;

    private bool IsTooEarly => Clock.ExactRealNow < lastReceived + inputTimeout || Clock.ExactRealNow < heldSince + inputHoldTime;

    private float Manipulate(float value)
    {
        value *= invertAxis ? -axisFactor : axisFactor;
        return !limitAxis ? value : value < minAxis ? minAxis : value > maxAxis ? maxAxis : value;
    }

    public void Tick()
    {
        (Received, UpdateAxis) = (false, 0);
        var isWaiting = Blocked || IsBlockedByBox || IsTooEarly;
        switch (type)
        {
            case InputKeyType.KeyCode:
                ReadKeys(isWaiting);
                break;
            case not (InputKeyType.None or InputKeyType.TarvInputKey):
                throw new NotImplementedException($"Input key {name}: {type}");
        }
        if (!isWaiting && !Received && (hudAxis != 0 || codeAxis != 0))
            Receive();
    }

    private void Receive() => (Received, lastReceived) = (true, Clock.ExactRealNow);

    private void ReadKeys(bool isWaiting)
    {
        if (inputHoldTime > 0 && (Input.KeyUp(positiveKey) || Input.KeyUp(negativeKey)))
        {
            ReleaseDownTime();
            if (handling == InputHandling.Hold)
                return;
        }
        if (isWaiting)
            return;
        if (inputHoldTime > 0 && (Input.KeyDown(positiveKey) || Input.KeyDown(negativeKey)))
        {
            SetDownTime();
            return;
        }
        var value = IsPressed(positiveKey) ? 1 : IsPressed(negativeKey) ? -1 : 0;
        if (value == 0)
            return;
        UpdateAxis = value;
        Receive();
    }

    private bool IsPressed(Key key) => key != Key.None && handling switch
    {
        InputHandling.Down => Input.KeyDown(key),
        InputHandling.Hold => Input.KeyHeld(key),
        InputHandling.Up => Input.KeyUp(key),
        _ => Input.KeyDown(key) || Input.KeyHeld(key) || Input.KeyUp(key),
    };

    /// <summary>Reads a key that is made of other keys, after those.</summary>
    public void TickCollection()
    {
        if (type != InputKeyType.TarvInputKey)
            return;
        var pressed = 0;
        foreach (var id in inputKeyID)
            if (Tarv.InputKeys.Get(id).GetButton())
                pressed++;
        if ((needed == Needed.All ? pressed == inputKeyID.Length : pressed > 0) || hudAxis != 0 || codeAxis != 0)
            Receive();
    }

    /// <summary>Of the first one that has a value. Collections of collections would go round in circles.</summary>
    private float AxisOfParts()
    {
        foreach (var id in inputKeyID)
            if (Tarv.InputKeys.Get(id) is { type: not InputKeyType.TarvInputKey } key && key.GetAxis() is var axis and not 0)
                return axis;
        return 0;
    }
}

public enum InputKeyType
{
    None = 0, HaldenInputManager = 1, KeyCode = 2, TarvInputKey = 3, KeyCombo = 4, Mouse = 5, Touch = 6, Custom = 7,
}

/// <summary>Which moment of a press counts.</summary>
public enum InputHandling { Down = 0, Hold = 1, Up = 2, Any = 3 }

/// <summary>Something that the player switches on and off.</summary>
public class ToggleKeySetting : BaseData
{
    public bool useKey;
    public bool toggleStartState = true;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;

    /// <summary>On, or off, only while the key is held.</summary>
    public bool onlyWhileKey;

    /// <summary>Answers the state that follows the given one.</summary>
    public bool GetToggleState(bool state)
    {
        if (!useKey)
            return state;
        var isPressed = Tarv.InputKeys.Get(keyID).GetButton();
        return onlyWhileKey ? isPressed == toggleStartState : isPressed != state;
    }
}
