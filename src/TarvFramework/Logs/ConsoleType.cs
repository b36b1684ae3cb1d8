namespace TarvFramework;

/// <summary>A type of line in the console. HUDs can show each type in a tab of its own.</summary>
public class ConsoleType : BaseContentData
{
    /// <summary>
    /// The text before each line of this type, in each language. This text comes before the one from the console settings.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] beforeLineText = PerLanguage.Text("");

    /// <summary>The text after each line of this type, in each language. This text comes after the one from the console settings.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] afterLineText = PerLanguage.Text("");

    public ConsoleType() { }

    public ConsoleType(string name) : base(name) { }

    protected override string IconWord => "consoletype";
}

public class ConsoleTypesSettings(TarvProjectAsset project) : LanguageListSettings<ConsoleType>(project)
{
    public ConsoleType[] data = [new("Default Type")];

    public override string FILENAME => "consoleTypes";
    public override TarvDataType DataType => TarvDataType.ConsoleType;
    protected override ref ConsoleType[] Entries => ref data;

    protected override ConsoleType NewEntry() => new("New");
}
