using System;

namespace TarvFramework;

/// <summary>Changes a consumable status value, such as health. Has no effect on other kinds of status values.</summary>
public class StatusValueSetter : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>How the amount changes the status value: it is added, it is subtracted, or it replaces the value.</summary>
    public SimpleOperator simpleOperator;

    /// <summary>The amount that is added, subtracted or set. <see cref="setIn"/> decides whether this is a percentage.</summary>
    public int value;

    /// <summary>The unit of <see cref="value"/>: percent of the status value's maximum, or the amount itself.</summary>
    public ValueSetter setIn = ValueSetter.Value;

    /// <summary>Whether the change ignores barriers: other status values that would absorb a part of it.</summary>
    public bool ignoreBarrier;
    public bool showText = true;
    public bool showConsole = true;

    public void Change(Combatant target)
    {
        var status = target.Status[statusID];
        if (!status.IsConsumable())
            return;
        var amount = setIn == ValueSetter.Percent ? (int)((long)value * status.GetMaxValue() / 100) : value;
        if (simpleOperator == SimpleOperator.Set)
            status.SetValue(amount, ignoreBarrier: ignoreBarrier, showNotification: showText, showConsole: showConsole);
        else
            status.AddValue(simpleOperator == SimpleOperator.Sub ? -amount : amount,
                ignoreBarrier: ignoreBarrier, showNotification: showText, showConsole: showConsole);
    }
}

/// <summary>
/// The smallest and the largest change of each status value, for example for the preview of an attack. In a
/// <see cref="StatusPreview"/>, these are the resulting amounts instead of changes.
/// </summary>
public class StatusValueChangeInformation
{
    public int[] minValue = PerEntry.Of(TarvDataType.StatusValue, 0);
    public int[] maxValue = PerEntry.Of(TarvDataType.StatusValue, 0);

    public bool HasChanges => Array.Exists(minValue, static change => change != 0) || Array.Exists(maxValue, static change => change != 0);

    /// <summary>
    /// Makes sure that <see cref="minValue"/> contains the smaller change of each status value, and <see cref="maxValue"/> the larger
    /// one. The sign doesn't count: −5 is a larger change than 3.
    /// </summary>
    public void CheckValues()
    {
        for (var i = 0; i < minValue.Length; i++)
            if (Math.Abs((long)maxValue[i]) < Math.Abs((long)minValue[i]))
                (minValue[i], maxValue[i]) = (maxValue[i], minValue[i]);
    }

    public int GetValueMin(Combatant combatant, int index) => After(combatant.Status[index], minValue[index]);

    public int GetValueMax(Combatant combatant, int index) => After(combatant.Status[index], maxValue[index]);

    private static int After(StatusValue value, int change) =>
        Math.Max(Math.Min(value.GetValue() + change, value.GetMaxValue()), value.GetMinValue());
}
