using System;
using Halden;

namespace TarvFramework;

/// <summary>One button of a dialogue: what it says, when it can be chosen, and where the event then goes on.</summary>
public class ChoiceOption : BaseData
{
    public int next = -1;
    [TarvEditorArray(TarvDataType.Language)] public ChoiceLanguageContent[] content = PerLanguage.Choice("");

    /// <summary>A choice that can't be taken is shown all the same.</summary>
    public bool showInactive;

    public CustomChoiceSkin customSkin = new();
    public bool useCondition;
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public VariableCondition condition = new();
    public bool useQuestCondition;
    public QuestCondition? questCondition;
    public bool useStatusRequirements;

    /// <summary>Whose status is tested.</summary>
    public EventObjectSetting? statusObject;

    public Needed statReqNeeded;
    public StatusRequirement[] statusRequirement = [];

    /// <summary>The player gets <see cref="item"/> for the choice.</summary>
    public bool addItem;

    public ItemGain item = new();

    public ChoiceContent GetContent(BaseEvent baseEvent) => throw new NotImplementedException();

    public bool Available(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ChoiceLanguageContent : BaseData
{
    public string name = "";
    public Texture? icon;
    public bool addInfo;
    public string infoText = "";
    public bool addTitle;
    public string titleText = "";
    public Texture? titleIcon;

    public ChoiceLanguageContent() { }

    public ChoiceLanguageContent(string name) => this.name = name;

    public ChoiceContent GetChoiceContent(BaseEvent baseEvent) => throw new NotImplementedException();
}
