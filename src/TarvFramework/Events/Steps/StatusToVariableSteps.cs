namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Status Value To Variable"), TarvNodeInfo("Combatant/Status", "Value/Variable")]
public class StatusValueToVariableStep : BaseEventStep
{
    public EventObjectSetting userObject = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusValueID;
    public StatusValueGetValue getType;
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    public FormulaOperator floatOperator = FormulaOperator.Set;

    public override string GetNodeDetails() => $"{key}({origin}) {floatOperator} {Tarv.StatusValues.GetName(statusValueID)}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (userObject.GetFirstCombatant(baseEvent) is { } user)
            foreach (var store in baseEvent.GetStores(origin, selectedKey, useObject, fromObject, objectID))
                store.ChangeFloat(key.GetValue(), user.Status[statusValueID].GetTypeValue(getType), floatOperator);
    }
}

[TarvEditorHelp("Atk Attribute To Variable"), TarvNodeInfo("Combatant/Status", "Value/Variable")]
public class AtkAttributeToVariableStep : BaseEventStep
{
    public EventObjectSetting userObject = new();
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int attributeID;
    [TarvEditorInfo(TarvDataType.AttackAttributes, idFieldName = nameof(attributeID))] public int subAttributeID;
    public AttributeGetValue getType;
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    public FormulaOperator floatOperator = FormulaOperator.Set;

    public override string GetNodeDetails() =>
        $"{key}({origin}) {floatOperator} {Tarv.AttackAttributes.GetName(attributeID, subAttributeID)}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (userObject.GetFirstCombatant(baseEvent) is { } user)
            foreach (var store in baseEvent.GetStores(origin, selectedKey, useObject, fromObject, objectID))
                store.ChangeFloat(key.GetValue(), user.Status.GetAttackAttribute(attributeID).GetTypeValue(subAttributeID, getType), floatOperator);
    }
}

[TarvEditorHelp("Def Attribute To Variable"), TarvNodeInfo("Combatant/Status", "Value/Variable")]
public class DefAttributeToVariableStep : BaseEventStep
{
    public EventObjectSetting userObject = new();
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int attributeID;
    [TarvEditorInfo(TarvDataType.DefenceAttributes, idFieldName = nameof(attributeID))] public int subAttributeID;
    public AttributeGetValue getType;
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    public FormulaOperator floatOperator = FormulaOperator.Set;

    public override string GetNodeDetails() =>
        $"{key}({origin}) {floatOperator} {Tarv.DefenceAttributes.GetName(attributeID, subAttributeID)}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (userObject.GetFirstCombatant(baseEvent) is { } user)
            foreach (var store in baseEvent.GetStores(origin, selectedKey, useObject, fromObject, objectID))
                store.ChangeFloat(key.GetValue(), user.Status.GetDefenceAttribute(attributeID).GetTypeValue(subAttributeID, getType), floatOperator);
    }
}
