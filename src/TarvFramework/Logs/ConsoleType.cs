namespace TarvFramework;

/// <summary>A kind of line in the console, which can be shown in a tab of its own.</summary>
public class ConsoleType : BaseContentData
{
    // Stand outside the console settings' own ones.

    /// <summary>What stands before each line of this type, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] beforeLineText = PerLanguage.Text("");

    /// <summary>What stands behind each line of this type, in each language.</summary>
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
