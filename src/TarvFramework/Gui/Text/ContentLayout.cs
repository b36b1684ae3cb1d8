using Halden;

namespace TarvFramework;

/// <summary>What a button shows of its content.</summary>
public enum ContentLayoutType { Text = 0, Icon = 1, Both = 2, Custom = 3, None = 4 }

/// <summary>What stands beside it: what the content tells of itself, as its quantity or costs; what its next level costs; or a text.</summary>
public enum ContentLayoutInfoType { None = 0, Info = 1, LevelUpCost = 2, Custom = 3 }

/// <summary>Turns a content into a button's text and icon.</summary>
public class ContentLayout : BaseData
{
    public ContentLayoutType type = ContentLayoutType.Both;

    /// <summary>What is written, in each language, with codes as "%n" for the name; only for <see cref="ContentLayoutType.Custom"/>.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];

    /// <summary>What stands at the button's other end, as the quantity or the price.</summary>
    public ContentLayoutInfoType infoType = ContentLayoutInfoType.Info;

    /// <summary>An info of one's own is missing altogether when a value in it is empty.</summary>
    public bool hideEmptyInfo;

    /// <summary>
    /// What stands at the button's other end, in each language: the same codes, and "%" for the quantity or costs. Only where
    /// <see cref="infoType"/> is "Custom".
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = [];
    public CustomChoiceSkin customSkin = new();

    public ContentLayout() { }

    public ContentLayout(ContentLayoutType type, ContentLayoutInfoType infoType) => (this.type, this.infoType) = (type, infoType);

    // A new button for each; none for a type that there isn't.

    /// <summary>What the button itself says of its look goes before what the layout says.</summary>
    public ChoiceContent? GetChoiceContent(LanguageInfoButton button)
    {
        var choice = GetChoiceContent(button.button);
        if (choice != null)
            button.customSkin.SetSkin(choice);
        return choice;
    }

    public ChoiceContent? GetChoiceContent(LanguageInfo[]? infos)
    {
        var info = infos.Spoken() ?? new();
        var choice = Make(info.GetContent(), new(null) { Name = info.name, Description = info.description, Icon = TextCode.ContentIcon }, text.Spoken(), infoText.Spoken());
        if (choice != null)
            choice.contentIcon = info.icon;
        return choice;
    }

    /// <summary>By name, description and icon alone: whose info it would be isn't known.</summary>
    public ChoiceContent? GetChoiceContent(IContentSimple? content) => content == null ? null : Make(content.GetContent(),
        new(null) { Name = content.GetName(), Description = content.GetDescription(), Icon = content.GetIconTextCode() }, text.Spoken(), infoText.Spoken());

    public ChoiceContent? GetChoiceContent(IContent? content, Combatant? user) =>
        content == null ? null : Make(content.GetContent(), new(content, user), text.Spoken(), infoText.Spoken());

    public ChoiceContent? GetChoiceContent(IShortcut? content, Combatant? user) => GetChoiceContent((IContent?)content, user);

    public ChoiceContent? GetChoiceContent(BestiaryEntry? entry) => entry == null ? null
        : Make(entry.GetContent(), new(entry) { LevelUp = $"{entry.ClassLevel}", Info = $"{entry.Level}" }, text.Spoken(), infoText.Spoken());

    public ChoiceContent? GetChoiceContent(ResearchItem? item, Combatant? user) =>
        item == null ? null : Make(item.GetContent(), new(item, user), Fill(text.Spoken(), item), Fill(infoText.Spoken(), item));

    /// <summary>The codes of a research: its progress, and how often it was done.</summary>
    internal static string Fill(string text, ResearchItem item) => !text.Contains("%p") && !text.Contains("%c") ? text
        : text.FillNumber("%pm", item.DurationValue).FillNumber("%p", item.ProgressValue)
            .Fill(("%cm", item.Setting.limitResearchTimes ? $"{item.Setting.researchTimes}" : ""), ("%c", $"{item.ResearchCount}"));

    private ChoiceContent? Make(GuiContent content, ContentTexts texts, string text, string infoText)
    {
        if (type is < ContentLayoutType.Text or > ContentLayoutType.None)
            return null;
        var choice = new ChoiceContent(type switch
        {
            ContentLayoutType.Text => texts.Name,
            ContentLayoutType.Icon => content.Image,
            ContentLayoutType.Both => content,
            ContentLayoutType.Custom => texts.Fill(text),
            _ => default,
        }, info: GetInfo(texts, infoText))
        { description = texts.Description };
        customSkin.SetSkin(choice);
        return choice;
    }

    private string GetInfo(ContentTexts texts, string infoText) => infoType switch
    {
        ContentLayoutInfoType.Info => texts.Info,
        ContentLayoutInfoType.LevelUpCost => texts.LevelUp,
        ContentLayoutInfoType.Custom => texts.Fill(infoText, hideEmptyInfo),
        _ => "",
    };

    /// <summary>The info alone, for those who work it out themselves, as a shop its price.</summary>
    public string GetInfoContent(IShortcut content, string info, Combatant? combatant) =>
        GetInfo(new(content, combatant) { Info = info }, infoText.Spoken());
}

/// <summary>A layout with a title before the button, as the part of the body before the equipment.</summary>
public class TitleContentLayout : ContentLayout
{
    public ContentLayoutType titleType = ContentLayoutType.Both;

    /// <summary>The button's title, in each language, with the same codes as the text; only for a custom title.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    public TitleContentLayout() { }

    public TitleContentLayout(ContentLayoutType titleType, ContentLayoutType type, ContentLayoutInfoType infoType) : base(type, infoType) =>
        this.titleType = titleType;

    // Nothing where the layout shows no title.

    public GuiContent GetTitleContent(IContentSimple? content) =>
        content == null ? default : GetTitleContent(content.GetContent(), title.Spoken().FillContent(content));

    public GuiContent GetTitleContent(string name, Texture? icon) =>
        GetTitleContent(new(name, icon), title.Spoken().Fill(("%n", name), ("%d", ""), ("%i", "")));

    private GuiContent GetTitleContent(GuiContent content, string custom) => titleType switch
    {
        ContentLayoutType.Text => content.Text,
        ContentLayoutType.Icon => content.Image,
        ContentLayoutType.Both => content,
        ContentLayoutType.Custom => custom,
        _ => default,
    };
}
