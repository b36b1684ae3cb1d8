using System;
using Halden;

namespace TarvFramework;

public enum ContentLayoutType { Text = 0, Icon = 1, Both = 2, Custom = 3, None = 4 }

public enum ContentLayoutInfoType { None = 0, Info = 1, LevelUpCost = 2, Custom = 3 }

/// <summary>Turns a content into a button's text and icon.</summary>
public class ContentLayout : BaseData
{
    public ContentLayoutType type = ContentLayoutType.Both;

    /// <summary>For <see cref="ContentLayoutType.Custom"/>, with codes as "%n" for the name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];

    /// <summary>What stands beside the text.</summary>
    public ContentLayoutInfoType infoType = ContentLayoutInfoType.Info;

    /// <summary>A custom info disappears whole when a value in it is empty.</summary>
    public bool hideEmptyInfo;

    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = [];
    public CustomChoiceSkin customSkin = new();

    public ContentLayout() { }

    public ContentLayout(ContentLayoutType type, ContentLayoutInfoType infoType) => (this.type, this.infoType) = (type, infoType);

    public ChoiceContent? GetChoiceContent(LanguageInfoButton button) => throw new NotImplementedException();

    public ChoiceContent? GetChoiceContent(LanguageInfo[]? infos) => throw new NotImplementedException();

    public ChoiceContent? GetChoiceContent(IContentSimple? content) => throw new NotImplementedException();

    public ChoiceContent? GetChoiceContent(IContent? content, Combatant? user) => throw new NotImplementedException();

    public ChoiceContent? GetChoiceContent(IShortcut? content, Combatant? user) => throw new NotImplementedException();

    public ChoiceContent? GetChoiceContent(BestiaryEntry? entry) => throw new NotImplementedException();

    public ChoiceContent? GetChoiceContent(ResearchItem? item, Combatant? user) => throw new NotImplementedException();

    /// <summary>The info alone, for those who work it out themselves, as a shop its price.</summary>
    public string GetInfoContent(IShortcut content, string info, Combatant? combatant) => throw new NotImplementedException();
}

/// <summary>A layout with a title before the button, as the part of the body before the equipment.</summary>
public class TitleContentLayout : ContentLayout
{
    public ContentLayoutType titleType = ContentLayoutType.Both;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    public TitleContentLayout() { }

    public TitleContentLayout(ContentLayoutType titleType, ContentLayoutType type, ContentLayoutInfoType infoType) : base(type, infoType) =>
        this.titleType = titleType;

    public GuiContent GetTitleContent(IContentSimple? content) => throw new NotImplementedException();

    public GuiContent GetTitleContent(string name, Texture? icon) => throw new NotImplementedException();
}
