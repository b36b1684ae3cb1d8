using System;
using Halden;

namespace TarvFramework;

public class InputKeysSettings(TarvProjectAsset project) : ListSettings<InputKey>(project,
[
    new("None"), new("Horizontal", Key.Right, Key.Left, InputHandling.Hold), new("Vertical", Key.Up, Key.Down, InputHandling.Hold),
    new("Accept", Key.Return, Key.None, InputHandling.Down), new("Cancel", Key.RightControl, Key.None, InputHandling.Down),
])
{
    public override string FILENAME => "inputKeys";
    public override TarvDataType DataType => TarvDataType.InputKey;

    /// <summary>Returns whether the key counts as pressed in this frame, as <see cref="InputKey.handling"/> defines it.</summary>
    public bool IsPressed(int index) => Get(index).GetButton();

    /// <summary>Reads all keys. Keys that are made of other keys are read last.</summary>
    public void Tick()
    {
        foreach (var key in data)
            key.Tick();
        foreach (var key in data)
            key.TickCollection();
        Tarv.Game.Drag.CheckCancelDragKey();
    }

    public void ResetAxisHUD()
    {
        foreach (var key in data)
            key.SetAxisHUD(0);
    }

    /// <summary>
    /// Makes held keys do nothing until they are pressed again. Affects only keys with a hold time. Called when a menu opens, so that a key
    /// that is held for walking doesn't choose anything there.
    /// </summary>
    internal void IgnoreHolds()
    {
        foreach (var key in data)
            key.IgnoreHold();
    }

    /// <summary>Forgets all presses, so that no press has an effect twice. Also cancels a drag.</summary>
    /// <param name="resetHaldenInputs">Whether the engine also forgets which keys are pressed. A key that is still held
    /// then does nothing until it is pressed again.</param>
    public void ResetInputAxes(bool resetHaldenInputs = true)
    {
        Tarv.Game.Drag.CancelDrag();
        if (resetHaldenInputs)
            Input.Reset();
        Tarv.Control.Touch.Clear();
        foreach (var key in data)
            key.Received = false;
    }
}

/// <summary>An input with a name, such as a key, a button, an axis, a gesture, or several of these together.</summary>
public class InputKey : BaseNamedData
{
    /// <summary>Where the input comes from, for example the keyboard. With "None", only code or a control on the screen can press the key.</summary>
    public InputKeyType type;
    public bool invertAxis;

    /// <summary>The factor by which the axis is multiplied. −1 reverses the axis.</summary>
    public float axisFactor = 1;

    /// <summary>
    /// Whether the axis is limited to the range from <see cref="minAxis"/> to <see cref="maxAxis"/>,
    /// after <see cref="axisFactor"/> has been applied.
    /// </summary>
    public bool limitAxis;
    public float minAxis = -1;
    public float maxAxis = 1;

    /// <summary>Whether the key does nothing while the cursor is over a GUI box.</summary>
    public bool uiBlocksInput;

    /// <summary>
    /// The name of the engine's button or axis; used only if <see cref="type"/> is "HaldenInputManager". The buttons are "Submit" (Return),
    /// "Cancel" (Escape), "Pause" (P), "Jump" (Space), "Fire1" (left Ctrl), "Fire2" (left Alt) and "Fire3" (left Shift). The axes are
    /// "Horizontal", "Vertical", "Mouse X", "Mouse Y" and "Mouse Wheel". Gamepads have the same buttons, and also "Pad Left", "Pad Up" and
    /// the axes "Look X" and "Look Y".
    /// </summary>
    public string keyName = "";

    /// <summary>
    /// Whether <see cref="keyName"/> is the name of an axis, instead of a button. An axis counts as pressed whenever its value isn't 0.
    /// </summary>
    public bool isJoypadAxis;

    /// <summary>The key on the keyboard. While it is pressed, the axis is 1.</summary>
    public Key positiveKey;

    /// <summary>A second key on the keyboard. While it is pressed, the axis is −1.</summary>
    public Key negativeKey;

    /// <summary>The mouse button: 0 is the left, 1 the right, 2 the middle one.</summary>
    public int mouseButton;

    /// <summary>How many clicks are needed; 2 for a double click.</summary>
    public int clickCount = 1;

    /// <summary>Maximum time between two clicks, in seconds.</summary>
    public float clickTimeout = 0.2f;

    /// <summary>How many fingers have to touch the screen at the same time.</summary>
    public int touchCount = 1;

    /// <summary>Whether other input keys ignore the fingers that this key uses.</summary>
    public bool consumeFingers = true;

    /// <summary>How many taps are needed; 2 for a double tap.</summary>
    public int tabCount = 1;

    /// <summary>Maximum time between two taps, in seconds.</summary>
    public float tabTimeout = 0.2f;

    /// <summary>Whether all keys in <see cref="inputKeyID"/> have to be pressed, or only one.</summary>
    public Needed needed = Needed.One;

    [TarvEditorInfo(TarvDataType.InputKey, noAutoAdd = true)] public int[] inputKeyID = [];

    /// <summary>Keys that have to be pressed one after the other, each within a certain time.</summary>
    public ComboInputKey[] comboInput = [];

    /// <summary>
    /// When the key counts as pressed: when it goes down, while it is held, when it is released, or in all of these cases.
    /// </summary>
    public InputHandling handling;

    /// <summary>How long the key does nothing after it has counted as pressed, in seconds.</summary>
    public float inputTimeout;

    /// <summary>
    /// How long the key has to be held before it counts as pressed, in seconds. Needs a <see cref="handling"/> other than "Down", which
    /// notices only the beginning of a press.
    /// </summary>
    public float inputHoldTime;

    /// <summary>The name of the class that contains the static methods <see cref="customButton"/> and <see cref="customAxis"/>.</summary>
    public string customName = "";

    /// <summary>The method that returns whether the key is pressed.</summary>
    public CallMethod? customButton;

    /// <summary>The static method that returns the value of the key's axis, as a float.</summary>
    public CallMethod? customAxis;

    private readonly KeyReader reader;

    public InputKey() => reader = new(this);

    public InputKey(string name) : this() => this.name = name;

    /// <summary>Creates a key that is read from the keyboard.</summary>
    public InputKey(string name, Key positiveKey, Key negativeKey, InputHandling handling) : this()
    {
        this.name = name;
        type = InputKeyType.KeyCode;
        this.positiveKey = positiveKey;
        this.negativeKey = negativeKey;
        this.handling = handling;
    }

    /// <summary>Creates a key that works with the keyboard and with a gamepad.</summary>
    /// <param name="name">One of the engine's names, for example "Submit" or "Horizontal". <see cref="keyName"/> lists them.</param>
    public InputKey(string name, InputHandling handling) : this()
    {
        this.name = keyName = name;
        type = InputKeyType.HaldenInputManager;
        this.handling = handling;
        // A stick never counts as a button.
        isJoypadAxis = name is "Horizontal" or "Vertical" or "Look X" or "Look Y";
        if (!isJoypadAxis || handling != InputHandling.Down)
            return;
        // Only the first frame of a press counts, in which a key has hardly moved the axis yet.
        axisFactor = 20;
        limitAxis = true;
    }

    /// <summary>Returns whether the key counts as pressed in this frame. It can be pressed by the player or by code.</summary>
    public bool GetButton() => reader.IsPressed;

    public float GetAxis() => reader.GetAxis();

    /// <summary>
    /// Whether the key has received an input in this frame, such as a press. Code that has reacted to the input sets this to false.
    /// </summary>
    public bool Received { get => reader.Received; set => reader.Received = value; }

    /// <summary>
    /// Whether the key is ignored. Setting this to true or false also releases the key if code or a control on the screen holds it.
    /// </summary>
    public bool Blocked { get => reader.Blocked; set => reader.Block(value); }

    /// <summary>Lets code hold the key down, with an axis value from −1 to 1. 0 releases it.</summary>
    public void SetAxis(float value) => reader.CodeAxis = Math.Clamp(value, -1, 1);

    /// <summary>Lets a control on the screen hold the key down, with an axis value from −1 to 1. Has to be called every frame.</summary>
    public void SetAxisHUD(float value) => reader.HUDAxis = Math.Clamp(value, -1, 1);

    /// <summary>
    /// Called when the player touches a control on the screen. From this moment, the key has to be held for
    /// <see cref="inputHoldTime"/> before it counts as pressed.
    /// </summary>
    public void SetDownTime() => reader.BeginHold();

    public void ReleaseDownTime() => reader.EndHold();

    /// <summary>Makes a key that is being held do nothing until the player presses it again. Affects only keys with a hold time.</summary>
    internal void IgnoreHold() => reader.IgnoreHold();

    /// <summary>The value of the key's axis in this frame. Setting it applies the key's factor and limit.</summary>
    public float UpdateAxis { get => reader.Axis; set => reader.Axis = ManipulateAxisValue(value); }

    public float ManipulateAxisValue(float value)
    {
        value *= invertAxis ? -axisFactor : axisFactor;
        return !limitAxis ? value : value < minAxis ? minAxis : Math.Min(value, maxAxis);
    }

    public void Tick() => reader.Read();

    /// <summary>Reads a key that is made of other keys. Has to be called after these have been read.</summary>
    public void TickCollection() => reader.ReadCollection();
}

/// <summary>
/// How an input key is read, for example from the keyboard. "None" is for keys that only code or controls on the screen can press.
/// </summary>
public enum InputKeyType
{
    None = 0, HaldenInputManager = 1, KeyCode = 2, TarvInputKey = 3, KeyCombo = 4, Mouse = 5, Touch = 6, Custom = 7,
}

/// <summary>When a key counts as pressed: when it goes down, while it is held, when it is released, or in all of these cases.</summary>
public enum InputHandling { Down = 0, Hold = 1, Up = 2, Any = 3 }

/// <summary>An input key that switches a feature on and off.</summary>
public class ToggleKeySetting : BaseData
{
    public bool useKey;

    /// <summary>
    /// Whether the feature is on before the key is pressed for the first time. If <see cref="onlyWhileKey"/> is true, this says instead
    /// whether holding the key switches the feature on (true) or off (false).
    /// </summary>
    public bool toggleStartState = true;

    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;

    /// <summary>
    /// Whether the feature goes back to its former state when the key is released. Otherwise each press switches the feature on or off.
    /// </summary>
    public bool onlyWhileKey;

    /// <summary>
    /// Returns whether the feature is on in this frame. <paramref name="state"/> is whether the feature was on in the previous frame.
    /// </summary>
    public bool GetToggleState(bool state)
    {
        if (!useKey)
            return state;
        var pressed = Tarv.InputKeys.Get(keyID).GetButton();
        return onlyWhileKey ? pressed == toggleStartState : state != pressed;
    }
}
