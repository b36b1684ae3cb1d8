using Halden;

namespace TarvFramework;

/// <summary>A choice in a dialogue: its button, the conditions for it, and the step that follows.</summary>
public class ChoiceOption : BaseData
{
    /// <summary>The index of the step that follows this choice; −1 ends the event.</summary>
    public int next = -1;
    [TarvEditorArray(TarvDataType.Language)] public ChoiceLanguageContent[] content = PerLanguage.Choice("");

    /// <summary>Whether the choice is shown even if its conditions aren't met. The player can't select it then.</summary>
    public bool showInactive;

    public CustomChoiceSkin customSkin = new();
    public bool useCondition;

    /// <summary>
    /// The owner of the variables that <see cref="condition"/> checks: the game, the event, a scene object, or a thing that
    /// the event has stored under <see cref="selectedKey"/>.
    /// </summary>
    public VariableOrigin origin = VariableOrigin.Global;

    /// <summary>
    /// The key under which the event has stored the objects whose variables <see cref="condition"/> checks. Usually an earlier step has
    /// selected these objects. Used only if <see cref="origin"/> is "Selected".
    /// </summary>
    public StringValue? selectedKey;

    /// <summary>
    /// Whether to use the variables of the scene objects <see cref="fromObject"/>. Otherwise, the variables that the game has stored under
    /// the ID <see cref="objectID"/> are used. Has an effect only if <see cref="origin"/> is "Object".
    /// </summary>
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public VariableCondition condition = new();
    public bool useQuestCondition;

    /// <summary>
    /// The state that quests must be in for this choice to be available; used only if <see cref="useQuestCondition"/> is true.
    /// </summary>
    public QuestCondition? questCondition;
    public bool useStatusRequirements;

    /// <summary>
    /// The combatant who must meet <see cref="statusRequirement"/>; used only if <see cref="useStatusRequirements"/> is true.
    /// </summary>
    public EventObjectSetting? statusObject;

    /// <summary>Whether the combatant must meet all entries of <see cref="statusRequirement"/>, or only one.</summary>
    public Needed statReqNeeded;
    public StatusRequirement[] statusRequirement = [];

    /// <summary>Whether the player gets <see cref="item"/> by selecting this choice.</summary>
    public bool addItem;

    public ItemGain item = new();

    /// <summary>
    /// Returns the button's content in the current language. If the choice gives the player an item, "%n" in
    /// the text is the item's name and "%" its quantity.
    /// </summary>
    public ChoiceContent GetContent(BaseEvent baseEvent)
    {
        var choice = content.Spoken()?.GetChoiceContent(baseEvent) ?? new();
        if (addItem && choice.Content.Text is var text && text.Contains('%'))
            choice.Content = new(text.Replace("%n", text.Contains("%n") ? item.GetName() : "").Replace("%", $"{item.quantity}"), choice.Content.Image);
        customSkin.SetSkin(choice);
        return choice;
    }

    public bool Available(BaseEvent baseEvent) =>
        (!useCondition || GetStore(baseEvent) is { } store && condition.CheckVariables(store))
        && (!useQuestCondition || questCondition?.Check() == true)
        && (!useStatusRequirements || StatusRequirement.Check(statusObject?.GetFirstCombatant(baseEvent), statusRequirement, statReqNeeded));

    /// <summary>
    /// Returns the variables that the condition checks, or null if there are none. If several scene objects
    /// have variables, returns those of the last one.
    /// </summary>
    private VariableHandler? GetStore(BaseEvent baseEvent)
    {
        if (origin != VariableOrigin.Object || !useObject)
            return baseEvent.GetStore(origin, selectedKey, null, objectID);
        VariableHandler? last = null;
        foreach (var thing in fromObject?.GetObject(baseEvent) ?? [])
            if (thing.IsAlive() && thing.InChildren<ObjectVariablesComponent>() is { } component)
                last = component.GetHandler();
        return last;
    }
}

public class ChoiceLanguageContent : BaseData
{
    /// <summary>The text of the button.</summary>
    public string name = "";
    public Texture? icon;
    public bool addInfo;

    /// <summary>The button's additional info, such as a price; used only if <see cref="addInfo"/> is true.</summary>
    public string infoText = "";
    public bool addTitle;

    /// <summary>Text in a column to the left of the button; used only if <see cref="addTitle"/> is true.</summary>
    public string titleText = "";
    public Texture? titleIcon;

    public ChoiceLanguageContent() { }

    public ChoiceLanguageContent(string name) => this.name = name;

    public ChoiceContent GetChoiceContent(BaseEvent baseEvent) => new(
        new GuiContent(TextHelper.ReplaceActorSpecials(name, baseEvent), icon),
        info: addInfo ? TextHelper.ReplaceActorSpecials(infoText, baseEvent) : "",
        title: addTitle ? new(TextHelper.ReplaceActorSpecials(titleText, baseEvent), titleIcon) : default);
}
