using System;
using Halden;

namespace TarvFramework;

public class InputKeysSettings(TarvProjectAsset project) : ListSettings<InputKey>(project)
{
    public InputKey[] data = []; // TODO which entry is there before the project is read?

    public override string FILENAME => "inputKeys";
    public override TarvDataType DataType => TarvDataType.InputKey;
    protected override ref InputKey[] Entries => ref data;

    protected override InputKey NewEntry() => new("New");

    protected override string NameOf(InputKey entry) => entry.name;

    public void Tick() => throw new NotImplementedException();

    public void ResetAxisHUD() => throw new NotImplementedException();
}

public class InputKey : BaseIndexData
{
    public string name = "";
    public InputKeyType type;
    public bool invertAxis;
    public float axisFactor = 1;
    public bool limitAxis;
    public float minAxis = -1;
    public float maxAxis = 1;
    public bool uiBlocksInput;
    public string keyName = "";
    public bool isJoypadAxis;
    public Key positiveKey;
    public Key negativeKey;
    public int mouseButton;
    public int clickCount = 1;

    /// <summary>Seconds.</summary>
    public float clickTimeout = 0.2f;
    public int touchCount = 1;
    public bool consumeFingers = true;
    public int tabCount = 1;

    /// <summary>Seconds.</summary>
    public float tabTimeout = 0.2f;
    public Needed needed = Needed.One;
    [TarvEditorInfo(TarvDataType.InputKey)] public int[] inputKeyID = [];
    public ComboInputKey[] comboInput = [];
    public InputHandling handling;

    /// <summary>Seconds; 0 means every.</summary>
    public float inputTimeout;

    /// <summary>Seconds.</summary>
    public float inputHoldTime;
    public string customName = "";
    public CallMethod? customButton;
    public CallMethod? customAxis;

    public InputKey() { }

    public InputKey(string name) => this.name = name;

    public bool GetButton() => throw new NotImplementedException();

    public float GetAxis() => throw new NotImplementedException();

    public bool Blocked { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void SetAxis(bool value) => throw new NotImplementedException();

    public void SetDownTime() => throw new NotImplementedException();

    public float UpdateAxis { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void Tick() => throw new NotImplementedException();

    public void TickCollection() => throw new NotImplementedException();
}

public enum InputKeyType
{
    None = 0, HaldenInputManager = 1, KeyCode = 2, TarvInputKey = 3, KeyCombo = 4, Mouse = 5, Touch = 6, Custom = 7,
}

public enum InputHandling { Down = 0, Hold = 1, Up = 2, Any = 3 }

public class ToggleKeySetting : BaseData
{
    public bool useKey;
    public bool toggleStartState = true;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;
    public bool onlyWhileKey;

    public float GetToggleState(AllowTurnControl state) => throw new NotImplementedException();
}
