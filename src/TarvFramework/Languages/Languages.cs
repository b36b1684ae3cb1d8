using System;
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

/// <summary>The text and icon of a button in one language.</summary>
public class LanguageContent : BaseData
{
    public string name = "";

    /// <summary>The icon beside the text; null for the text alone.</summary>
    public Texture? icon;

    public LanguageContent() { }

    public LanguageContent(string name) => this.name = name;

    public string GetName() => name;

    public Texture? GetIcon() => icon;

    public GuiContent GetContent() => new(name, icon);

    public ChoiceContent GetChoiceContent() => new(GetContent());
}

/// <summary>One language of the game.</summary>
public class Language : BaseNamedData, IContentSimple
{
    public string description = "";
    public Texture? icon;

    /// <summary>Whether the game begins in this language if the player hasn't chosen one.</summary>
    public bool initialLanguage;

    public Language() { }

    public Language(string name) => this.name = name;

    public int ID => RealID;

    public string GetName() => name;

    public string GetDescription() => description;

    public string GetIconTextCode() => $"#language.icon{ID}#";

    public Texture? GetIcon() => icon;

    public GuiContent GetContent() => new(name, icon);
}

/// <summary>The languages of the game.</summary>
public class LanguagesSettings(TarvProjectAsset project) : ListSettings<Language>(project, [new("English")])
{
    /// <summary>The name of the stored preference that holds the player's language.</summary>
    public const string LANGUAGE_KEY = "languageID";

    public override string FILENAME => "languagesSettings";
    public override TarvDataType DataType => TarvDataType.Language;

    public string GetDescription(int index) =>
        DefinitionList.Has(data, index) ? data[index].description : GetName(index);

    public Texture? GetIcon(int index) => DefinitionList.Has(data, index) ? data[index].icon : null;

    /// <summary>Returns a button for each language and one to cancel.</summary>
    public ChoiceContent[] GetLanguageChoice(ContentLayout layout) =>
        [.. Array.ConvertAll(data, entry => layout.GetChoiceContent(entry) ?? new()), layout.GetChoiceContent(Tarv.MenuSettings.defaultButtons.cancelButton) ?? new()];

    /// <summary>
    /// Returns the index of the language in which the game starts: the stored choice of the player, if the project has this language.
    /// Otherwise it is the language whose <see cref="Language.initialLanguage"/> is true, or the first one if there is none.
    /// </summary>
    public int GetInitialLanguage()
    {
        if (Tarv.SaveGameMenu.storeOptionLanguage && Preferences.Has(LANGUAGE_KEY)
            && Preferences.GetInt(LANGUAGE_KEY) is var stored && DefinitionList.Has(data, stored))
            return stored;
        return Math.Max(0, Array.FindIndex(data, language => language.initialLanguage));
    }
}
