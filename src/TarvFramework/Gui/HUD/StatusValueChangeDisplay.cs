namespace TarvFramework;

public class BonusDisplay : BaseData
{
    [TarvEditorArray(TarvDataType.Language)] public string[] text = []; // TODO starts as: the four codes "%sv", "%svp", "%atkattr" and "%defattr", each on its own line (joined by line breaks)
    public StatusValueBonusDisplay svBonusDisplay = new();
    public StatusValueBonusDisplay svBonusPercentDisplay = new();
    public AttributeBonusDisplay atkAtrBonusDisplay = new();
    public AttributeBonusDisplay defAtrBonusDisplay = new();
}

public class StatusValueBonusDisplay : BaseData
{
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");
    public bool lineSeparation = true;
    public string separation = "";
    public bool showNoValueChange;
    [TarvEditorArray(TarvDataType.Language)] public string[] negativeChange = PerLanguage.Text("%n %v");
    [TarvEditorArray(TarvDataType.Language)] public string[] positiveChange = PerLanguage.Text("%n +%v");
    [TarvEditorArray(TarvDataType.Language)] public string[] noChange = PerLanguage.Text("%n 0");
}

public class AttributeBonusDisplay : BaseData
{
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");
    public int lineBreaks = 2;
    public string attributeHeader = "%n";
    public bool lineSeparation = true;
    public string separation = "";
    public bool showNoValueChange;
    [TarvEditorArray(TarvDataType.Language)] public string[] negativeChange = PerLanguage.Text("%n %v");
    [TarvEditorArray(TarvDataType.Language)] public string[] positiveChange = PerLanguage.Text("%n +%v");
    [TarvEditorArray(TarvDataType.Language)] public string[] noChange = PerLanguage.Text("%n 0");
}

public class StatusValueChangeDisplay : BaseData
{
    public bool showNoChange;
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");
    public bool lineSeparation = true;
    public string separation = ", ";
    public bool showNoValueChange;
    public bool negativeChangeAbsolute;
    [TarvEditorArray(TarvDataType.Language)] public string[] negativeChange = PerLanguage.Text("%n %v");
    public bool negativeChangeRangeAbsolute;
    [TarvEditorArray(TarvDataType.Language)] public string[] negativeChangeRange = PerLanguage.Text("%n %vmin ~ %vmax");
    [TarvEditorArray(TarvDataType.Language)] public string[] positiveChange = PerLanguage.Text("%n +%v");
    [TarvEditorArray(TarvDataType.Language)] public string[] positiveChangeRange = PerLanguage.Text("%n +%vmin ~ +%vmax");
    [TarvEditorArray(TarvDataType.Language)] public string[] noChange = PerLanguage.Text("%n 0");
}

public class ChanceDisplay : BaseData
{
    public bool showNoChance;
    public bool useMinChance;
    public float minChance;
    public bool useMaxChance;
    public float maxChance = 100;
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");
}
