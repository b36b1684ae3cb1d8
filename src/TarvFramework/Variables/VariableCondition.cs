using System;
using Halden;

namespace TarvFramework;

public enum GameVariableCheckType { Variable = 0, Conditions = 1, Template = 2 }

/// <summary>Variable checks of which all or one must hold.</summary>
public class VariableCondition : BaseData
{
    public Needed needed;
    public CheckGameVariable[] gameVariable = [];

    public bool CheckVariables() => CheckVariables(Tarv.Game.Variables);

    /// <summary>Without checks it holds; with some, an absent store fails it.</summary>
    public bool CheckVariables(VariableHandler? store) =>
        gameVariable.Length == 0 || store != null && needed.Holds(gameVariable, store, static (check, store) => check.Check(store));
}

/// <summary>One check of a condition: of a variable, a nested list, or a template.</summary>
public class CheckGameVariable : BaseData
{
    public GameVariableCheckType conditionType;
    public StringValue key = new();

    /// <summary>The check must hold; else it must fail.</summary>
    public bool isValid = true;

    public GameVariableType type;
    public StringValue? stringValue;
    public VariableValueCheck floatCheck;
    public FloatValue? floatValue;

    /// <summary>The upper end of a range; 0 without it.</summary>
    public FloatValue? floatValue2;

    /// <summary>Tests how far the variable is from <see cref="vector3Value"/>.</summary>
    public VariableValueCheck vector3Check = VariableValueCheck.IsLess;
    public FloatValue? vector3Distance;
    public FloatValue? vector3Distance2;
    public Vector3Value? vector3Value;

    public SimpleVariableCondition? condition;
    [TarvEditorInfo(TarvDataType.VariableConditionTemplate)] public int templateID;

    public bool Check(VariableHandler store) => throw new NotImplementedException();
}

/// <summary>The test of a variable whose key somebody else gives.</summary>
public class CheckVariableBase : BaseData
{
    /// <summary>The check must hold; else it must fail.</summary>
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

    public bool Check(string key, VariableHandler store) => throw new NotImplementedException();

    public string GetInfoText() => $"{(isValid ? "is" : "is not")} ({type}) ";
}

public class SimpleCheckGameVariable : CheckVariableBase
{
    public StringValue key = new();

    public bool Check(VariableHandler store) => Check(key.GetValue(), store);
}

/// <summary>A nested list of checks, which nests no further.</summary>
public class SimpleVariableCondition : BaseData
{
    public Needed needed;
    public SimpleCheckGameVariable[] gameVariable = [];

    public bool CheckVariables() => CheckVariables(Tarv.Game.Variables);

    public bool CheckVariables(VariableHandler? store) =>
        gameVariable.Length == 0 || store != null && needed.Holds(gameVariable, store, static (check, store) => check.Check(store));
}

public class VariableConditionTemplate : BaseIndexData
{
    public string name = "";
    public VariableCondition condition = new();

    public VariableConditionTemplate() { }

    public VariableConditionTemplate(string name) => this.name = name;

    public bool Check(VariableHandler? store) => condition.CheckVariables(store);
}

public class VariableConditionTemplatesSettings(TarvProjectAsset project) : ListSettings<VariableConditionTemplate>(project)
{
    public VariableConditionTemplate[] data = [new("None")];

    public override string FILENAME => "variableConditionTemplates";
    public override TarvDataType DataType => TarvDataType.VariableConditionTemplate;
    protected override ref VariableConditionTemplate[] Entries => ref data;

    protected override VariableConditionTemplate NewEntry() => new("New");

    protected override string NameOf(VariableConditionTemplate entry) => entry.name;
}

/// <summary>Changes of variables; later ones see what earlier ones did.</summary>
public class VariableSetter : BaseData
{
    public ChangeGameVariable[] gameVariable = [];

    public bool HasChanges => gameVariable.Length > 0;

    public void SetVariables() => SetVariables(Tarv.Game.Variables);

    public void SetVariables(VariableHandler? store)
    {
        if (store != null)
            foreach (var change in gameVariable)
                change.Change(store);
    }
}

public class ChangeGameVariable : BaseData
{
    public StringValue key = new();

    /// <summary>Takes the key away, with its values of all types, and changes nothing.</summary>
    public bool remove;

    public GameVariableType type;
    public StringValue? stringValue;
    public bool boolValue;
    public FormulaOperator floatOperator = FormulaOperator.Set;
    public FloatValue? floatValue;
    public Vector3Operator vector3Operator = Vector3Operator.Set;
    public bool vector3Normalize;
    public Vector3Value? vector3Value;

    public void Change(VariableHandler store) => throw new NotImplementedException();
}

/// <summary>How scene objects get their variables.</summary>
public class ObjectVariableSetting : BaseData
{
    /// <summary>The object has variables of its own, which end with it.</summary>
    public bool isLocal;

    /// <summary>Objects with the same id share their variables.</summary>
    public string objectVariablesID = "";

    /// <summary>The initial variables are set each time, not only the first.</summary>
    public bool alwaysInitialize;

    public VariableSetter initialVariables = new();

    public ObjectVariablesComponent AddComponent(WorldObject obj) => throw new NotImplementedException();

    public VariableHandler GetHandler() => throw new NotImplementedException();
}
