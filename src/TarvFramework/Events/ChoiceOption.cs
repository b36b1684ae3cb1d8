using System;
using Halden;

namespace TarvFramework;

public class ChoiceOption : BaseData
{
    public int next = -1;
    public ChoiceLanguageContent[] content = []; // TODO starts as: one empty entry per language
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
    public EventObjectSetting? statusObject;

    /// <summary>0 means every.</summary>
    public Needed statReqNeeded;
    public StatusRequirement[] statusRequirement = [];
    public bool addItem;
    public ItemGain item = new();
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
}

public class GameVariableInput : BaseData
{
    [TarvEditorArray(TarvDataType.Language)] public string[] name = PerLanguage.Text("");
    public StringValue variableKey = new();
    public GameVariableInputType inputType;
    public bool isPassword;
    public FormulaOperator floatOperator = FormulaOperator.Set;
    public bool asInt;
    public EventFloat? minValue;
    public EventFloat? maxValue;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: fieldName
    }

    public void SetNewValue(VariableHandler variableHandler, BaseValueInput input) => throw new NotImplementedException();
}
