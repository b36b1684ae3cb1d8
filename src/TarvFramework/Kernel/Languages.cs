using Halden;

namespace TarvFramework;

/// <summary>A definition's name, description and icon in one language.</summary>
public class LanguageInfo : BaseData
{
    public string name = "";
    public string description = "";
    public Texture? icon;

    public LanguageInfo() { }

    public LanguageInfo(string name) => this.name = name;

    public string GetName() => name;

    public string GetDescription() => description;

    public Texture? GetIcon() => icon;

    public GuiContent GetContent() => new(name, icon);
}

/// <summary>One language of the game.</summary>
public class Language : BaseIndexData
{
    public string name = "";
    public string description = "";
    public Texture? icon;

    /// <summary>Chosen at the start when the player has stored no choice.</summary>
    public bool initialLanguage;

    public Language() { }

    public Language(string name) => this.name = name;
}

/// <summary>The languages of the game.</summary>
public class LanguagesSettings : ListSettings<Language>
{
    public Language[] data = [new("English")];

    public LanguagesSettings(TarvProjectAsset project)
    {
        LoadProject(project);
        SetRealIDs();
    }

    public override string FILENAME => "languagesSettings";
    public override TarvDataType DataType => TarvDataType.Language;
    protected override ref Language[] Entries => ref data;

    protected override Language NewEntry() => new("New");

    protected override string NameOf(Language entry) => entry.name;
}
