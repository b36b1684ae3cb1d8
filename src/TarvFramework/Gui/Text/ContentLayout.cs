using Halden;

namespace TarvFramework;

/// <summary>What a button shows, for example for an item: the name, the icon, both, a custom text or nothing.</summary>
public enum ContentLayoutType { Text = 0, Icon = 1, Both = 2, Custom = 3, None = 4 }

/// <summary>
/// The additional info that a button shows: the content's own info (for example the quantity),
/// the costs of its next level, or a custom text.
/// </summary>
public enum ContentLayoutInfoType { None = 0, Info = 1, LevelUpCost = 2, Custom = 3 }

/// <summary>How a button shows its content, for example an item: as text, an icon or both.</summary>
public class ContentLayout : BaseData
{
    public ContentLayoutType type = ContentLayoutType.Both;

    /// <summary>
    /// The button's text, in each language, with codes such as "%n" for the name; used only if <see cref="type"/> is "Custom".
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];

    /// <summary>The additional info that the button shows, for example the quantity or the price.</summary>
    public ContentLayoutInfoType infoType = ContentLayoutInfoType.Info;

    /// <summary>
    /// Whether the button hides its additional info if "%lvl", "%l" or "%" in <see cref="infoText"/> has no
    /// value; used only if <see cref="infoType"/> is "Custom".
    /// </summary>
    public bool hideEmptyInfo;

    /// <summary>
    /// The button's additional info, in each language; used only if <see cref="infoType"/> is "Custom". It can contain codes such
    /// as "%n" for the name and "%" for the quantity or price.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = [];
    public CustomChoiceSkin customSkin = new();

    public ContentLayout() { }

    public ContentLayout(ContentLayoutType type, ContentLayoutInfoType infoType) => (this.type, this.infoType) = (type, infoType);

    // The GetChoiceContent methods create a new button. They return null if the content is null or the layout type unknown.

    /// <summary>Creates a button from its settings. If these contain a skin, it replaces the skin of the layout.</summary>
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

    /// <summary>
    /// Creates a button that shows only name, description and icon. Other information would depend on a combatant, who isn't known here.
    /// </summary>
    public ChoiceContent? GetChoiceContent(IContentSimple? content) => content == null ? null : Make(content.GetContent(),
        new(null) { Name = content.GetName(), Description = content.GetDescription(), Icon = content.GetIconTextCode() }, text.Spoken(), infoText.Spoken());

    public ChoiceContent? GetChoiceContent(IContent? content, Combatant? user) =>
        content == null ? null : Make(content.GetContent(), new(content, user), text.Spoken(), infoText.Spoken());

    public ChoiceContent? GetChoiceContent(IShortcut? content, Combatant? user) => GetChoiceContent((IContent?)content, user);

    public ChoiceContent? GetChoiceContent(BestiaryEntry? entry) => entry == null ? null
        : Make(entry.GetContent(), new(entry) { LevelUp = $"{entry.ClassLevel}", Info = $"{entry.Level}" }, text.Spoken(), infoText.Spoken());

    public ChoiceContent? GetChoiceContent(ResearchItem? item, Combatant? user) =>
        item == null ? null : Make(item.GetContent(), new(item, user), Fill(text.Spoken(), item), Fill(infoText.Spoken(), item));

    /// <summary>
    /// Replaces "%p" and "%pm" with the progress and duration of a research item. Replaces "%c" with how often it was researched,
    /// and "%cm" with the maximum, if there is one.
    /// </summary>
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

    /// <summary>
    /// Returns the additional info of a button as text. <paramref name="info"/> is a value that this
    /// text can contain, such as the price in a shop.
    /// </summary>
    public string GetInfoContent(IShortcut content, string info, Combatant? combatant) =>
        GetInfo(new(content, combatant) { Info = info }, infoText.Spoken());
}

/// <summary>
/// A layout with a title to the left of the button, for example the part of the body on which a piece of equipment is worn.
/// </summary>
public class TitleContentLayout : ContentLayout
{
    public ContentLayoutType titleType = ContentLayoutType.Both;

    /// <summary>
    /// The title to the left of the button, in each language; used only if <see cref="titleType"/> is "Custom". It can
    /// contain "%n", "%d" and "%i" for a name, description and icon.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    public TitleContentLayout() { }

    public TitleContentLayout(ContentLayoutType titleType, ContentLayoutType type, ContentLayoutInfoType infoType) : base(type, infoType) =>
        this.titleType = titleType;

    // The GetTitleContent methods return an empty content if the layout shows no title.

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
