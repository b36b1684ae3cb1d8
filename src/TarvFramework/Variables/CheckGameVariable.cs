/*
 * Describes conditions on game variables, and changes to them, as data. A VariableCondition groups
 * CheckGameVariable entries, which have room for a variable's own comparison, a nested condition
 * and the number of a shared template. VariableConditionTemplatesSettings holds the templates,
 * each of which wraps a full VariableCondition, while VariableSetter groups the changes.
 */
using System;
using Halden;

namespace TarvFramework;

public enum GameVariableCheckType { Variable = 0, Conditions = 1, Template = 2 }

public class VariableCondition : BaseData
{
    public Needed needed;
    public CheckGameVariable[] gameVariable = [];

    public bool CheckVariables() => throw new NotImplementedException();
}

public class CheckGameVariable : BaseData
{
    public GameVariableCheckType conditionType;
    public StringValue key = new();
    public bool isValid = true;
    public GameVariableType type;
    /// <summary>
    /// The nullable operands, here and below, stay null until something sets them, unlike the key,
    /// so code that reads them has to allow for null.
    /// </summary>
    public StringValue? stringValue;
    public VariableValueCheck floatCheck;
    public FloatValue? floatValue;
    public FloatValue? floatValue2;
    public VariableValueCheck vector3Check = VariableValueCheck.IsLess;
    public FloatValue? vector3Distance;
    public FloatValue? vector3Distance2;
    public Vector3Value? vector3Value;
    public SimpleVariableCondition? condition;
    [TarvEditorInfo(TarvDataType.VariableConditionTemplate)] public int templateID;
}

/// <summary>
/// Repeats the comparison fields of CheckGameVariable, which doesn't derive from this class. A
/// field added to one therefore doesn't appear in the other.
/// </summary>
public class CheckVariableBase : BaseData
{
    public bool isValid = true;
    public GameVariableType type;
    public StringValue? stringValue;
    public VariableValueCheck floatCheck;
    public FloatValue? floatValue;
    public FloatValue? floatValue2;
    public VariableValueCheck vector3Check = VariableValueCheck.IsLess;
    public FloatValue? vector3Distance;
    public FloatValue? vector3Distance2;
    public Vector3Value? vector3Value;

    public virtual string GetInfoText() => throw new NotImplementedException();
}

public class SimpleCheckGameVariable : CheckVariableBase
{
    public StringValue key = new();
}

/// <summary>
/// Its entries have no condition or template field, so a condition nested in a CheckGameVariable
/// can't nest another one.
/// </summary>
public class SimpleVariableCondition : BaseData
{
    public Needed needed;
    public SimpleCheckGameVariable[] gameVariable = [];

    public bool CheckVariables() => throw new NotImplementedException();
}

public class VariableConditionTemplate : BaseIndexData
{
    public string name = "";
    public VariableCondition condition = new();

    public VariableConditionTemplate() { }

    public VariableConditionTemplate(string name) => this.name = name;
}

public class VariableConditionTemplatesSettings(TarvProjectAsset project) : ListSettings<VariableConditionTemplate>(project)
{
    /// <summary>
    /// A new list starts with one entry, "None", at index 0; 0 is also the initial templateID of a
    /// check.
    /// </summary>
    public VariableConditionTemplate[] data = [new("None")];

    public override string FILENAME => "variableConditionTemplates";
    public override TarvDataType DataType => TarvDataType.VariableConditionTemplate;
    /// <summary>
    /// Returns a reference to the field, not its current array, so the base class can replace the
    /// whole array in data, for example with a longer one.
    /// </summary>
    protected override ref VariableConditionTemplate[] Entries => ref data;

    protected override VariableConditionTemplate NewEntry() => new("New");

    protected override string NameOf(VariableConditionTemplate entry) => entry.name;
}

public class VariableSetter : BaseData
{
    public ChangeGameVariable[] gameVariable = [];

    public bool HasChanges => throw new NotImplementedException();
}

public class ChangeGameVariable : BaseData
{
    public StringValue key = new();
    public bool remove;
    public GameVariableType type;
    public StringValue? stringValue;
    public bool boolValue;
    /// <summary>
    /// This operator and the one for vectors start as Set, whichever member of their enums is 0.
    /// </summary>
    public FormulaOperator floatOperator = FormulaOperator.Set;
    public FloatValue? floatValue;
    public Vector3Operator vector3Operator = Vector3Operator.Set;
    public bool vector3Normalize;
    public Vector3Value? vector3Value;

    public void Change(Combatant c) => throw new NotImplementedException();
}

public class ObjectVariableSetting : BaseData
{
    public bool isLocal;
    public string objectVariablesID = "";
    public bool alwaysInitialize;
    public VariableSetter initialVariables = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: vector3Distance
    }

    public WorldObject AddComponent => throw new NotImplementedException();
}
