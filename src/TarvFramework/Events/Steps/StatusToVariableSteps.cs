/*
 * Reads one number from a combatant's status for each step and leaves the storing to
 * NumberToVariableStep. That base class calls GetNumber once per run and applies the result with
 * floatOperator to each variable store it finds. When userObject yields no combatant, GetNumber
 * returns null and the variable keeps its value.
 */
namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Status Value To Variable"), TarvNodeInfo("Combatant/Status", "Value/Variable")]
public class StatusValueToVariableStep : NumberToVariableStep
{
    public EventObjectSetting userObject = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusValueID;
    public StatusValueGetValue getType;

    public override string GetNodeDetails() => $"{key}({origin}) {floatOperator} {Tarv.StatusValues.GetName(statusValueID)}";

    /// <summary>
    /// If several combatants are selected, only the first one is read. The ?. skips the rest of the
    /// chain when there is none, so the result is null, not 0.
    /// </summary>
    protected override float? GetNumber(BaseEvent baseEvent) =>
        userObject.GetFirstCombatant(baseEvent)?.Status[statusValueID].GetTypeValue(getType);
}

[TarvEditorHelp("Atk Attribute To Variable"), TarvNodeInfo("Combatant/Status", "Value/Variable")]
public class AtkAttributeToVariableStep : NumberToVariableStep
{
    public EventObjectSetting userObject = new();
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int attributeID;
    /// <summary>
    /// This ID counts only within the attribute chosen by attributeID, so change the two together.
    /// </summary>
    [TarvEditorInfo(TarvDataType.AttackAttributes, idFieldName = nameof(attributeID))] public int subAttributeID;
    public AttributeGetValue getType;

    public override string GetNodeDetails() =>
        $"{key}({origin}) {floatOperator} {Tarv.AttackAttributes.GetName(attributeID, subAttributeID)}";

    /// <summary>
    /// The lookup has two stages: attributeID picks the attribute, then subAttributeID and getType
    /// pick the number inside it.
    /// </summary>
    protected override float? GetNumber(BaseEvent baseEvent) =>
        userObject.GetFirstCombatant(baseEvent)?.Status.GetAttackAttribute(attributeID).GetTypeValue(subAttributeID, getType);
}

[TarvEditorHelp("Def Attribute To Variable"), TarvNodeInfo("Combatant/Status", "Value/Variable")]
public class DefAttributeToVariableStep : NumberToVariableStep
{
    public EventObjectSetting userObject = new();
    /// <summary>
    /// IDs here belong to the defence attributes, so one taken from AtkAttributeToVariableStep
    /// would be looked up in another list.
    /// </summary>
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int attributeID;
    [TarvEditorInfo(TarvDataType.DefenceAttributes, idFieldName = nameof(attributeID))] public int subAttributeID;
    public AttributeGetValue getType;

    public override string GetNodeDetails() =>
        $"{key}({origin}) {floatOperator} {Tarv.DefenceAttributes.GetName(attributeID, subAttributeID)}";

    protected override float? GetNumber(BaseEvent baseEvent) =>
        userObject.GetFirstCombatant(baseEvent)?.Status.GetDefenceAttribute(attributeID).GetTypeValue(subAttributeID, getType);
}
