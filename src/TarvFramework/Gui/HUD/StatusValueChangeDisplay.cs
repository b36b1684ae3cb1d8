using System;
using System.Collections.Generic;
using System.Text;

namespace TarvFramework;

/// <summary>Lists how an action would change a combatant's status values.</summary>
/// <remarks>The codes in the texts are "%n" for the value's name, "%d" for its description, "%i" for its icon, "%" for its current
/// amount, "%min" and "%max" for its limits, "%v" for the change and "%new" for the result. For a random change, "%vmin", "%vmax",
/// "%newmin" and "%newmax" are the limits of change and result.</remarks>
public class StatusValueChangeDisplay : BaseData
{
    /// <summary>
    /// Whether <see cref="infoText"/> is shown even for an action that changes no status value. If
    /// <see cref="showNoValueChange"/> is true, the unchanged values follow this text.
    /// </summary>
    public bool showNoChange;

    /// <summary>The text before the list of changes, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");
    public bool lineSeparation = true;
    public string separation = ", ";

    /// <summary>Whether the list also includes status values that the action doesn't change.</summary>
    public bool showNoValueChange;

    /// <summary>Whether to show losses without a minus sign.</summary>
    public bool negativeChangeAbsolute;
    [TarvEditorArray(TarvDataType.Language)] public string[] negativeChange = PerLanguage.Text("%n %v");
    public bool negativeChangeRangeAbsolute;
    [TarvEditorArray(TarvDataType.Language)] public string[] negativeChangeRange = PerLanguage.Text("%n %vmin ~ %vmax");
    [TarvEditorArray(TarvDataType.Language)] public string[] positiveChange = PerLanguage.Text("%n +%v");
    [TarvEditorArray(TarvDataType.Language)] public string[] positiveChangeRange = PerLanguage.Text("%n +%vmin ~ +%vmax");
    [TarvEditorArray(TarvDataType.Language)] public string[] noChange = PerLanguage.Text("%n 0");

    /// <param name="isBestiary">Whether to show amounts, limits and results as unknown, with the text from the bestiary's settings.</param>
    public string GetValueText(Combatant combatant, StatusValueChangeInformation? change, bool isBestiary)
    {
        if (change == null || !showNoChange && !change.HasChanges)
            return "";
        var text = new StringBuilder(infoText.Spoken());
        for (var i = 0; i < change.minValue.Length; i++)
        {
            var (min, max, value) = (change.minValue[i], change.maxValue[i], combatant.Status[i]);
            if (min != max)
                AddTextRange(text, value, min, max, change.GetValueMin(combatant, i), change.GetValueMax(combatant, i), isBestiary);
            else if (min != 0 || showNoValueChange)
                AddText(text, value, min, change.GetValueMin(combatant, i), isBestiary);
        }
        return text.ToString();
    }

    private void AddText(StringBuilder text, StatusValue value, int change, int newValue, bool isBestiary)
    {
        var template = change < 0 ? negativeChange : change > 0 ? positiveChange : noChange;
        Append(text, template.Spoken()
            .Fill(("%new", Known(newValue, isBestiary))).FillContent(value.Setting)
            .Fill(("%v", $"{(negativeChangeAbsolute ? Math.Abs(change) : change)}")), value, isBestiary);
    }

    /// <summary>
    /// Adds the text for a random change, with the smaller amount first. For a loss of up to 5,
    /// <paramref name="min"/> is 0 and <paramref name="max"/> is −5.
    /// </summary>
    private void AddTextRange(StringBuilder text, StatusValue value, int min, int max, int newMin, int newMax, bool isBestiary)
    {
        var isNegative = min < 0 || min == 0 && max < 0;
        var template = isNegative ? negativeChangeRange : positiveChangeRange;
        if (isNegative && negativeChangeRangeAbsolute)
        {
            min = Math.Abs(min);
            max = Math.Abs(max);
        }
        if (Math.Abs(min) > Math.Abs(max))
            (min, max) = (max, min);
        Append(text, template.Spoken()
            .Fill(("%newmin", Known(newMin, isBestiary)), ("%newmax", Known(newMax, isBestiary))).FillContent(value.Setting)
            .Fill(("%vmin", $"{min}"), ("%vmax", $"{max}")), value, isBestiary);
    }

    private void Append(StringBuilder text, string entry, StatusValue value, bool isBestiary)
    {
        if (text.Length > 0)
            text.Append(lineSeparation ? "\n" : separation);
        text.Append(entry.Fill(
            ("%min", Known(value.GetMinValue(), isBestiary)), ("%max", Known(value.GetMaxValue(), isBestiary)),
            ("%", Known(value.GetDisplayValue(), isBestiary))));
    }

    private static string Known(int value, bool isBestiary) => isBestiary ? Tarv.GameSettings.bestiary.statusValueText.Spoken() : $"{value}";
}

/// <summary>
/// Lists the status effects that an action would add, or those that it would remove. "%n", "%d" and "%i" are the
/// name, description and icon of each effect.
/// </summary>
public class StatusEffectChangeDisplay : BaseData
{
    /// <summary>Whether <see cref="infoText"/> is shown even if the action changes no status effect.</summary>
    public bool showNoChange;
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");
    public bool lineSeparation = true;
    public string separation = " ";
    [TarvEditorArray(TarvDataType.Language)] public string[] effectText = PerLanguage.Text("%n");

    public string GetValueText(List<int>? statusEffect)
    {
        if (statusEffect == null || !showNoChange && statusEffect.Count == 0)
            return "";
        var text = new StringBuilder(infoText.Spoken());
        foreach (var id in statusEffect)
        {
            if (text.Length > 0)
                text.Append(lineSeparation ? "\n" : separation);
            text.Append(effectText.Spoken().FillContent(Tarv.StatusEffects.Get(id)));
        }
        return text.ToString();
    }
}

/// <summary>Text that shows a chance in percent. "%" is the chance without decimals, "%1" with one and "%2" with two.</summary>
public class ChanceDisplay : BaseData
{
    /// <summary>Whether to show the text even if nothing is left to chance, for example if an attack can't miss.</summary>
    public bool showNoChance;
    public bool useMinChance;

    /// <summary>
    /// The lowest chance that is shown, in percent. Lower chances are shown as this value. Used only if <see cref="useMinChance"/> is true.
    /// </summary>
    public float minChance;
    public bool useMaxChance;

    /// <summary>
    /// The highest chance that is shown, in percent. Higher chances are shown as this value. Used
    /// only if <see cref="useMaxChance"/> is true.
    /// </summary>
    public float maxChance = 100;
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");

    public ChanceDisplay() { }

    public ChanceDisplay(string text) => infoText = PerLanguage.Text(text);

    public string GetValueText(bool hasChance, float chance)
    {
        if (!hasChance && !showNoChance)
            return "";
        if (useMinChance)
            chance = Math.Max(chance, minChance);
        if (useMaxChance)
            chance = Math.Min(chance, maxChance);
        return infoText.Spoken().FillNumber("%", chance);
    }
}
