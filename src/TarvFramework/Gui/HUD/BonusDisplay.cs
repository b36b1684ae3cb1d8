using System;

namespace TarvFramework;

/// <summary>What something adds to a combatant's status, as "%bonus" in descriptions.</summary>
public class BonusDisplay : BaseData
{
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%sv\n%svp\n%atkattr\n%defattr");
    public StatusValueBonusDisplay svBonusDisplay = new();
    public StatusValueBonusDisplay svBonusPercentDisplay = new();
    public AttributeBonusDisplay atkAtrBonusDisplay = new();
    public AttributeBonusDisplay defAtrBonusDisplay = new();

    public string GetText(StatusPreviewInformation info) => throw new NotImplementedException();
}

/// <summary>Codes: "%n" the value's name, "%i" its icon, "%v" the bonus.</summary>
public class StatusValueBonusDisplay : BaseData
{
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");
    public bool lineSeparation = true;
    public string separation = " ";

    /// <summary>Lists also what doesn't change.</summary>
    public bool showNoValueChange;
    [TarvEditorArray(TarvDataType.Language)] public string[] negativeChange = PerLanguage.Text("%n %v");
    [TarvEditorArray(TarvDataType.Language)] public string[] positiveChange = PerLanguage.Text("%n +%v");
    [TarvEditorArray(TarvDataType.Language)] public string[] noChange = PerLanguage.Text("%n 0");

    public string GetValueText(StatusPreviewInformation info) => throw new NotImplementedException();

    public string GetPercentText(StatusPreviewInformation info) => throw new NotImplementedException();
}

/// <summary>A list for each attribute, with the same codes for its kinds.</summary>
public class AttributeBonusDisplay : BaseData
{
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");

    /// <summary>Between two lists.</summary>
    public int lineBreaks = 2;

    /// <summary>Above each list; empty for none.</summary>
    public string attributeHeader = "%n";
    public bool lineSeparation = true;
    public string separation = " ";

    /// <summary>Lists also what doesn't change.</summary>
    public bool showNoValueChange;
    [TarvEditorArray(TarvDataType.Language)] public string[] negativeChange = PerLanguage.Text("%n %v");
    [TarvEditorArray(TarvDataType.Language)] public string[] positiveChange = PerLanguage.Text("%n +%v");
    [TarvEditorArray(TarvDataType.Language)] public string[] noChange = PerLanguage.Text("%n 0");

    public string GetAttackText(StatusPreviewInformation info) => throw new NotImplementedException();

    public string GetDefenceText(StatusPreviewInformation info) => throw new NotImplementedException();
}
