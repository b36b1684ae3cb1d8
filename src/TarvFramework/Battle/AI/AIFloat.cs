using Halden;

namespace TarvFramework;

/// <summary>A number that a battle AI compares with, from one of several sources.</summary>
public class AIFloat : BaseData
{
    /// <summary>
    /// Where the number comes from: written here, drawn by lot, a variable, a formula. Of the fields below only those count
    /// that belong to it.
    /// </summary>
    public NumberValueType type;

    /// <summary>The name of the variable, or of the stored preference, whose value is taken.</summary>
    [TarvEditorInfo(isVariableField = true)] public string name = "";

    /// <summary>The stored preference is a whole number.</summary>
    public bool isInt;
    [TarvEditorInfo(TarvDataType.Formula)] public int id;

    /// <summary>The number with which the formula begins.</summary>
    public float initialValue;

    /// <summary>Seconds that are added when the value is a time.</summary>
    public float offset;

    /// <summary>Dates and times of day are world time (UTC), not the player's own.</summary>
    public bool isUTC;

    /// <summary>The value itself or, where it is drawn by lot, the lowest.</summary>
    public float value;

    /// <summary>The highest value that can be drawn; only for random values.</summary>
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
    public override string GetInfoText() => AsValue.GetInfoText();
}

/// <summary>How long an AI thinks, in seconds, drawn between two bounds.</summary>
public class AIDecisionTime : BaseData
{
    public FloatValue minTime = new();
    public FloatValue maxTime = new();

    public float GetTime(Combatant combatant) => Chance.Float(minTime.GetValue(combatant, combatant), maxTime.GetValue(combatant, combatant));
}
