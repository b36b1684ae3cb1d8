namespace TarvFramework;

/// <summary>A type of line in the console. HUDs can show each type in a tab of its own.</summary>
public class ConsoleType : BaseContentData
{
    /// <summary>
    /// The text with which each line of this type begins, in each language. The text from the console settings follows it.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] beforeLineText = PerLanguage.Text("");

    /// <summary>
    /// The text with which each line of this type ends, in each language. The text from the console settings comes before it.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] afterLineText = PerLanguage.Text("");

    public ConsoleType() { }

    public ConsoleType(string name) : base(name) { }

    protected override string IconWord => "consoletype";
}

public class ConsoleTypesSettings(TarvProjectAsset project) : LanguageListSettings<ConsoleType>(project, [new("Default Type")])
{
    public override string FILENAME => "consoleTypes";
    public override TarvDataType DataType => TarvDataType.ConsoleType;
}
