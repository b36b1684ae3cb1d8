using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>
/// How an action would change a combatant's status values. Codes: "%n", "%d", "%i" the value, "%" what it is now, "%min",
/// "%max" its bounds, "%v" the change, "%new" the result; both with "min" and "max" for ranges.
/// </summary>
public class StatusValueChangeDisplay : BaseData
{
    /// <summary>Also a text without any change.</summary>
    public bool showNoChange;
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");
    public bool lineSeparation = true;
    public string separation = ", ";

    /// <summary>Lists also what doesn't change.</summary>
    public bool showNoValueChange;

    /// <summary>Without the sign.</summary>
    public bool negativeChangeAbsolute;
    [TarvEditorArray(TarvDataType.Language)] public string[] negativeChange = PerLanguage.Text("%n %v");
    public bool negativeChangeRangeAbsolute;
    [TarvEditorArray(TarvDataType.Language)] public string[] negativeChangeRange = PerLanguage.Text("%n %vmin ~ %vmax");
    [TarvEditorArray(TarvDataType.Language)] public string[] positiveChange = PerLanguage.Text("%n +%v");
    [TarvEditorArray(TarvDataType.Language)] public string[] positiveChangeRange = PerLanguage.Text("%n +%vmin ~ +%vmax");
    [TarvEditorArray(TarvDataType.Language)] public string[] noChange = PerLanguage.Text("%n 0");

    /// <param name="isBestiary">Hides what the player doesn't know yet.</param>
    public string GetValueText(
        Combatant combatant, StatusValueChangeInformation? change, bool isBestiary) => throw new NotImplementedException();
}

/// <summary>The status effects that an action would change; "%n", "%d", "%i" stand for each.</summary>
public class StatusEffectChangeDisplay : BaseData
{
    /// <summary>Also a text without any change.</summary>
    public bool showNoChange;
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");
    public bool lineSeparation = true;
    public string separation = " ";
    [TarvEditorArray(TarvDataType.Language)] public string[] effectText = PerLanguage.Text("%n");

    public string GetValueText(List<int> statusEffect) => throw new NotImplementedException();
}

/// <summary>A chance in a text: "%" without decimals, "%1" and "%2" with one and two.</summary>
public class ChanceDisplay : BaseData
{
    /// <summary>Also for what always happens.</summary>
    public bool showNoChance;
    public bool useMinChance;
    public float minChance;
    public bool useMaxChance;
    public float maxChance = 100;
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");

    public ChanceDisplay() { }

    public ChanceDisplay(string text) => infoText = PerLanguage.Text(text);

    public string GetValueText(bool hasChance, float chance) => throw new NotImplementedException();
}
