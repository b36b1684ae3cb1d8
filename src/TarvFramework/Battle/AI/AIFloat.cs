using Halden;

namespace TarvFramework;

/// <summary>A number that a battle AI compares with, from one of several sources.</summary>
public class AIFloat : BaseData
{
    /// <summary>Each field below belongs to the sources that it names.</summary>
    public NumberValueType type;

    /// <summary>Of the variable or stored preference.</summary>
    [TarvEditorInfo(isVariableField = true)] public string name = "";

    /// <summary>The stored preference is a whole number.</summary>
    public bool isInt;
    [TarvEditorInfo(TarvDataType.Formula)] public int id;

    /// <summary>The number with which the formula begins.</summary>
    public float initialValue;

    /// <summary>Seconds, added to times.</summary>
    public float offset;

    /// <summary>The date and time of the whole world instead of the player's own.</summary>
    public bool isUTC;

    /// <summary>The number itself, or the lower end of a draw.</summary>
    public float value;

    /// <summary>The upper end of a draw.</summary>
    public float value2;
    public Rounding rounding;

    public AIFloat() { }

    public AIFloat(float value) => this.value = value;

    /// <summary>A formula needs both.</summary>
    public float GetValue(Combatant? user, Combatant? target) => type switch
    {
        NumberValueType.Value => value,
        NumberValueType.Formula when user == null || target == null => 0,
        _ => AsValue.GetValue(user, target),
    };

    private FloatValue AsValue => new()
    {
        type = type, name = name, isInt = isInt, id = id, initialValue = initialValue, offset = offset, isUTC = isUTC,
        value = value, value2 = value2, rounding = rounding,
    };

    /// <summary>For editors.</summary>
    public string GetInfoText() => AsValue.GetInfoText();
}

/// <summary>How long an AI thinks, in seconds, drawn between two bounds.</summary>
public class AIDecisionTime : BaseData
{
    public FloatValue minTime = new();
    public FloatValue maxTime = new();

    public float GetTime(Combatant combatant) => Chance.Float(minTime.GetValue(combatant, combatant), maxTime.GetValue(combatant, combatant));
}
