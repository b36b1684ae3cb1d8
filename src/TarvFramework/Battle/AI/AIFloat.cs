using System;

namespace TarvFramework;

/// <summary>A number that a battle AI compares with, from one of several sources.</summary>
public class AIFloat : BaseData
{
    public NumberValueType type;

    /// <summary>Of the variable or stored preference.</summary>
    [TarvEditorInfo(isVariableField = true)] public string name = "";

    /// <summary>The stored preference is a whole number.</summary>
    public bool isInt;
    [TarvEditorInfo(TarvDataType.Formula)] public int id;

    /// <summary>What the formula begins with.</summary>
    public float initialValue;

    /// <summary>Seconds, added to times.</summary>
    public float offset;
    public bool isUTC;

    /// <summary>The number itself, or the lower end of a draw.</summary>
    public float value;

    /// <summary>The upper end of a draw.</summary>
    public float value2;
    public Rounding rounding;

    public AIFloat() { }

    public AIFloat(float value) => this.value = value;

    public float GetValue(Combatant? user, Combatant? target) => throw new NotImplementedException();
}

/// <summary>How long an AI thinks, in seconds, drawn between two bounds.</summary>
public class AIDecisionTime : BaseData
{
    public FloatValue minTime = new();
    public FloatValue maxTime = new();

    public float GetTime(Combatant combatant) => throw new NotImplementedException();
}
