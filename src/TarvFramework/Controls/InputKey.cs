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

    /// <summary>The key has done what it asks for, as being pressed or let go.</summary>
    public bool IsPressed(int index) => Get(index).GetButton();

    /// <summary>Reads all keys, then those that are made of others.</summary>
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
    /// Keeps keys with a hold time from counting until they are pressed again. Called when a menu opens, where a key that is held for
    /// walking must not choose.
    /// </summary>
    internal void IgnoreHolds()
    {
        foreach (var key in data)
            key.IgnoreHold();
    }

    /// <summary>Forgets all presses, so that one never serves twice.</summary>
    /// <param name="resetHaldenInputs">Also those of the engine, until they are pressed anew.</param>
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

/// <summary>An input by its name: a key, a button, an axis, a gesture, or several of them.</summary>
public class InputKey : BaseIndexData
{
    public string name = "";

    /// <summary>
    /// Where the key is read: the engine's inputs by name, keys of the keyboard, other input keys, several in a row, the
    /// mouse, touches, or a method of the game. With "None" only buttons on the screen and scripts press it.
    /// </summary>
    public InputKeyType type;
    public bool invertAxis;

    /// <summary>The axis is multiplied by this; −1 turns it round.</summary>
    public float axisFactor = 1;

    /// <summary>The axis is kept between <see cref="minAxis"/> and <see cref="maxAxis"/>, after <see cref="axisFactor"/>.</summary>
    public bool limitAxis;
    public float minAxis = -1;
    public float maxAxis = 1;

    /// <summary>The key does nothing while the cursor is over a GUI box.</summary>
    public bool uiBlocksInput;

    /// <summary>The name of the engine's input, as "Jump" or "Horizontal".</summary>
    public string keyName = "";

    /// <summary>The engine's input is an axis, which counts as pressed when it is pushed far enough.</summary>
    public bool isJoypadAxis;

    /// <summary>The key on the keyboard. On an axis it counts as 1.</summary>
    public Key positiveKey;

    /// <summary>A second key on the keyboard, which counts as −1 on an axis.</summary>
    public Key negativeKey;

    /// <summary>The mouse button: 0 is the left, 1 the right, 2 the middle one.</summary>
    public int mouseButton;

    /// <summary>How many clicks it takes; 2 is a double click.</summary>
    public int clickCount = 1;

    /// <summary>Seconds within which the next click must come.</summary>
    public float clickTimeout = 0.2f;

    /// <summary>How many fingers must touch the screen together.</summary>
    public int touchCount = 1;

    /// <summary>Other keys don't notice these fingers.</summary>
    public bool consumeFingers = true;

    /// <summary>How many taps it takes.</summary>
    public int tabCount = 1;

    /// <summary>Seconds within which the next tap must come.</summary>
    public float tabTimeout = 0.2f;

    /// <summary>Whether all of the keys that make up this one must be pressed, or one.</summary>
    public Needed needed = Needed.One;

    [TarvEditorInfo(TarvDataType.InputKey, noAutoAdd = true)] public int[] inputKeyID = [];

    /// <summary>Keys that must be pressed one after the other, each within a certain time.</summary>
    public ComboInputKey[] comboInput = [];

    /// <summary>When the key counts: in the moment in which it is pressed, as long as it is held, when it is let go, or in all of these.</summary>
    public InputHandling handling;

    /// <summary>Seconds after each press in which the key does nothing.</summary>
    public float inputTimeout;

    /// <summary>Seconds for which the key must be held to count.</summary>
    public float inputHoldTime;

    /// <summary>The class with the static methods that tell how the key stands.</summary>
    public string customName = "";

    /// <summary>The method that returns whether the key is pressed.</summary>
    public CallMethod? customButton;

    /// <summary>The method that returns the key's axis.</summary>
    public CallMethod? customAxis;

    private readonly KeyReader reader;

    public InputKey() => reader = new(this);

    public InputKey(string name) : this() => this.name = name;

    /// <summary>A key that is read from the keyboard.</summary>
    public InputKey(string name, Key positiveKey, Key negativeKey, InputHandling handling) : this() =>
        (this.name, type, this.positiveKey, this.negativeKey, this.handling) = (name, InputKeyType.KeyCode, positiveKey, negativeKey, handling);

    /// <summary>Pressed in this frame, by the player or by code.</summary>
    public bool GetButton() => reader.IsPressed;

    public float GetAxis() => reader.GetAxis();

    /// <summary>Pressed in this frame; who has used the press takes it away.</summary>
    public bool Received { get => reader.Received; set => reader.Received = value; }

    /// <summary>Setting it also ends what displays and code hold down.</summary>
    public bool Blocked { get => reader.Blocked; set => reader.Block(value); }

    /// <summary>Holds the key from code, from −1 to 1, until it is set to 0.</summary>
    public void SetAxis(float value) => reader.CodeAxis = Math.Clamp(value, -1, 1);

    /// <summary>The same for controls on the screen, which set it anew in each frame.</summary>
    public void SetAxisHUD(float value) => reader.HUDAxis = Math.Clamp(value, -1, 1);

    /// <summary>For controls on the screen: the time for which the key must be held begins.</summary>
    public void SetDownTime() => reader.BeginHold();

    public void ReleaseDownTime() => reader.EndHold();

    /// <summary>Keeps a key with a hold time from counting until the player presses it again.</summary>
    internal void IgnoreHold() => reader.IgnoreHold();

    /// <summary>The axis in this frame; writing it applies the factor and the limits.</summary>
    public float UpdateAxis { get => reader.Axis; set => reader.Axis = ManipulateAxisValue(value); }

    public float ManipulateAxisValue(float value)
    {
        value *= invertAxis ? -axisFactor : axisFactor;
        return !limitAxis ? value : value < minAxis ? minAxis : Math.Min(value, maxAxis);
    }

    public void Tick() => reader.Read();

    /// <summary>Reads a key that is made of other keys, after those.</summary>
    public void TickCollection() => reader.ReadCollection();
}

/// <summary>Where a key is read. None: only controls on the screen and code press it; the engine's input manager knows entries by name.</summary>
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

    /// <summary>Whether it is on at first; with <see cref="onlyWhileKey"/>, whether it is on or off while the key is held.</summary>
    public bool toggleStartState = true;

    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;

    /// <summary>The key counts only while it is held; otherwise each press switches.</summary>
    public bool onlyWhileKey;

    /// <summary>Answers the state that follows the given one.</summary>
    public bool GetToggleState(bool state)
    {
        if (!useKey)
            return state;
        var pressed = Tarv.InputKeys.Get(keyID).GetButton();
        return onlyWhileKey ? pressed == toggleStartState : state != pressed;
    }
}
