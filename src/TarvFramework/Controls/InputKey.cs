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

    public void Tick() => throw new NotImplementedException();

    public void ResetAxisHUD() => throw new NotImplementedException();

    /// <summary>Forgets all presses, so that one never serves twice.</summary>
    public void ResetInputAxes(bool resetHaldenInputs) => throw new NotImplementedException();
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

    public bool GetButton() => throw new NotImplementedException();

    public float GetAxis() => throw new NotImplementedException();

    /// <summary>Pressed in this frame; who has used the press takes it away.</summary>
    public bool Received { get; set; }

    /// <summary>Setting it also ends what displays and code hold down.</summary>
    public bool Blocked { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Holds the key from code, from −1 to 1, until it is set to 0.</summary>
    public void SetAxis(float value) => throw new NotImplementedException();

    /// <summary>The same for controls on the screen, which set it anew in each frame.</summary>
    public void SetAxisHUD(float value) => throw new NotImplementedException();

    public void SetDownTime() => throw new NotImplementedException();

    public void ReleaseDownTime() => throw new NotImplementedException();

    public float UpdateAxis { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void Tick() => throw new NotImplementedException();

    /// <summary>Reads a key that is made of other keys, after those.</summary>
    public void TickCollection() => throw new NotImplementedException();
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
    public bool GetToggleState(bool state) => throw new NotImplementedException();
}
