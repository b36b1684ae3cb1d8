using Halden;

namespace TarvFramework;

/// <summary>A number in the settings of a battle AI's step: fixed, random, or taken from a formula, a variable or another source.</summary>
public class AIFloat : BaseData
{
    /// <summary>The source of the number, for example a fixed value or a formula. Only the fields for this source have an effect.</summary>
    public NumberValueType type;

    /// <summary>The name of the variable or stored preference that the value comes from.</summary>
    [TarvEditorInfo(isVariableField = true)] public string name = "";

    /// <summary>Whether the stored preference is a whole number. Has no effect on values from other sources.</summary>
    public bool isInt;
    [TarvEditorInfo(TarvDataType.Formula)] public int id;

    /// <summary>The initial value that the formula <see cref="id"/> changes.</summary>
    public float initialValue;

    /// <summary>Seconds that are added to the value; used only if the value is a time or date.</summary>
    public float offset;

    /// <summary>
    /// Whether the date is in UTC, instead of the player's local time. Has no effect on times of day, which are always local.
    /// </summary>
    public bool isUTC;

    /// <summary>The value, or the lowest possible one if it is random.</summary>
    public float value;

    /// <summary>The highest possible value; used only for random values.</summary>
    public float value2;
    public Rounding rounding;

    public AIFloat() { }

    public AIFloat(float value) => this.value = value;

    /// <summary>Returns the number. A formula needs both combatants, and returns 0 without them.</summary>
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

    /// <summary>Returns a description for editors.</summary>
    public override string GetInfoText() => AsValue.GetInfoText();
}

/// <summary>How long an AI waits before it acts, as if it were thinking: a random time between two limits, in seconds.</summary>
public class AIDecisionTime : BaseData
{
    public FloatValue minTime = new();
    public FloatValue maxTime = new();

    public float GetTime(Combatant combatant) => Chance.Float(minTime.GetValue(combatant, combatant), maxTime.GetValue(combatant, combatant));
}
