namespace TarvFramework;

/// <summary>A button with a name, a description and an icon for each language.</summary>
public class LanguageInfoButton : BaseData
{
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button;
    public CustomChoiceSkin customSkin = new();

    public LanguageInfoButton() : this("") { }

    /// <summary>Creates a button with the same name in every language.</summary>
    public LanguageInfoButton(string name) => button = PerLanguage.Info(name);

    /// <summary>Reads the button from older data, which contains only its texts.</summary>
    public void DataUpgrade(DataObject?[] languages) => PerLanguage.Read(button, languages);

    /// <param name="key">The key under which the older data contains the texts.</param>
    public void DataUpgrade(DataObject data, string key) => DataUpgrade(data.GetFileArray(key) ?? []);

    public ChoiceContent GetChoiceContent()
    {
        var choice = new ChoiceContent(button.Spoken()?.GetContent() ?? default) { description = button.Spoken()?.description ?? "" };
        customSkin.SetSkin(choice);
        return choice;
    }
}

/// <summary>A button with a name and an icon for each language, but without a description.</summary>
public class LanguageContentButton : BaseData
{
    [TarvEditorArray(TarvDataType.Language)] public LanguageContent[] button;
    public CustomChoiceSkin customSkin = new();

    public LanguageContentButton() : this("") { }

    /// <summary>Creates a button with the same name in every language.</summary>
    public LanguageContentButton(string name) => button = PerLanguage.Content(name);

    /// <summary>Reads the button from older data, which contains only its texts.</summary>
    public void DataUpgrade(DataObject?[] languages) => PerLanguage.Read(button, languages);

    public ChoiceContent GetChoiceContent()
    {
        var choice = new ChoiceContent(button.Spoken()?.GetContent() ?? default);
        customSkin.SetSkin(choice);
        return choice;
    }
}
