using Halden;

namespace TarvFramework;

/// <summary>One button of a dialogue: what it says, when it can be chosen, and where the event then goes on.</summary>
public class ChoiceOption : BaseData
{
    /// <summary>The step that follows this choice, by its place in the event; −1 ends the event.</summary>
    public int next = -1;
    [TarvEditorArray(TarvDataType.Language)] public ChoiceLanguageContent[] content = PerLanguage.Choice("");

    /// <summary>The choice is also shown while the player can't take it.</summary>
    public bool showInactive;

    public CustomChoiceSkin customSkin = new();
    public bool useCondition;

    /// <summary>Whose variables <see cref="condition"/> looks at.</summary>
    public VariableOrigin origin = VariableOrigin.Global;

    /// <summary>The key of the selected data whose variables are read; only for the origin "Selected".</summary>
    public StringValue? selectedKey;

    /// <summary>
    /// The variables are those of scene objects, <see cref="fromObject"/>, not those under <see cref="objectID"/>; only for the
    /// origin "Object".
    /// </summary>
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public VariableCondition condition = new();
    public bool useQuestCondition;

    /// <summary>How quests must stand for the player to have the choice; only with <see cref="useQuestCondition"/>.</summary>
    public QuestCondition? questCondition;
    public bool useStatusRequirements;

    /// <summary>The combatant who must meet <see cref="statusRequirement"/>.</summary>
    public EventObjectSetting? statusObject;

    /// <summary>Whether all of <see cref="statusRequirement"/> must hold, or one.</summary>
    public Needed statReqNeeded;
    public StatusRequirement[] statusRequirement = [];

    /// <summary>The player gets <see cref="item"/> for the choice.</summary>
    public bool addItem;

    public ItemGain item = new();

    /// <summary>The button in the current language. Where the choice brings an item, "%n" is its name and "%" its number.</summary>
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

    /// <summary>Of several objects the last one that has variables is asked.</summary>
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
    /// <summary>What the button says.</summary>
    public string name = "";
    public Texture? icon;
    public bool addInfo;

    /// <summary>What stands at the button's other end, as a price; only with <see cref="addInfo"/>.</summary>
    public string infoText = "";
    public bool addTitle;

    /// <summary>What stands in a column before the button; only with <see cref="addTitle"/>.</summary>
    public string titleText = "";
    public Texture? titleIcon;

    public ChoiceLanguageContent() { }

    public ChoiceLanguageContent(string name) => this.name = name;

    public ChoiceContent GetChoiceContent(BaseEvent baseEvent) => new(
        new GuiContent(TextHelper.ReplaceActorSpecials(name, baseEvent), icon),
        info: addInfo ? TextHelper.ReplaceActorSpecials(infoText, baseEvent) : "",
        title: addTitle ? new(TextHelper.ReplaceActorSpecials(titleText, baseEvent), titleIcon) : default);
}
