using System;
using System.Collections.Generic;

namespace TarvFramework;

public class LanguageInfoButton : BaseData
{
    public LanguageInfo[] button = PerLanguage.Info("");
    public CustomChoiceSkin? customSkin;

    public LanguageInfoButton() : this("") { }

    /// <summary>The same name in every language.</summary>
    public LanguageInfoButton(string name) => button = PerLanguage.Info(name);

    public ChoiceContent GetChoiceContent() => throw new NotImplementedException();

    public void DataUpgrade(Dictionary<object, LogEntry> entries) => throw new NotImplementedException();
}

public class LanguageContentButton : BaseData
{
    public LanguageContent[] button = PerLanguage.Content("");
    public CustomChoiceSkin? customSkin;

    public LanguageContentButton() : this("") { }

    /// <summary>The same name in every language.</summary>
    public LanguageContentButton(string name) => button = PerLanguage.Content(name);
}
