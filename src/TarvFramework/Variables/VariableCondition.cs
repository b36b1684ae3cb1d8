using System;
using Halden;

namespace TarvFramework;

public enum GameVariableCheckType
{
    Variable = 0,

    /// <summary>A nested list.</summary>
    Conditions = 1,

    /// <summary>A list that the project keeps for many places.</summary>
    Template = 2,
}

/// <summary>Variable checks of which all or one must hold.</summary>
public class VariableCondition : BaseData
{
    public Needed needed;

    /// <summary>The variables that must have certain values. Without any the condition always holds.</summary>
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

    /// <summary>The name of the variable.</summary>
    public StringValue key = new();

    /// <summary>True: the check must hold. False: it must fail.</summary>
    public bool isValid = true;

    /// <summary>Whether the variable's text, flag, number or vector is compared. One name can have all of them.</summary>
    public GameVariableType type;
    public StringValue? stringValue;
    public VariableValueCheck floatCheck;
    public FloatValue? floatValue;

    /// <summary>The upper end of the range; only for comparisons with a range.</summary>
    public FloatValue? floatValue2;

    /// <summary>How the distance between the variable and <see cref="vector3Value"/> is compared.</summary>
    public VariableValueCheck vector3Check = VariableValueCheck.IsLess;
    public FloatValue? vector3Distance;

    /// <summary>The upper end of the range; only for comparisons with a range.</summary>
    public FloatValue? vector3Distance2;
    public Vector3Value? vector3Value;

    /// <summary>Conditions of their own; only for the type "Conditions".</summary>
    public SimpleVariableCondition? condition;

    /// <summary>Conditions that the project keeps for many places; only for the type "Template".</summary>
    [TarvEditorInfo(TarvDataType.VariableConditionTemplate)] public int templateID;

    public bool Check(VariableHandler store) => conditionType switch
    {
        GameVariableCheckType.Variable => new VariableTest(isValid, type, stringValue, floatCheck, floatValue, floatValue2, vector3Check,
            vector3Distance, vector3Distance2, vector3Value).Holds(key.GetValue(), store),
        GameVariableCheckType.Conditions => condition?.CheckVariables(store) != false,
        GameVariableCheckType.Template => Tarv.VariableConditionTemplates.Get(templateID).Check(store),
        _ => false,
    };
}

/// <summary>What checks with and without a key of their own have in common. Numbers are taken as the player sees them.</summary>
internal readonly record struct VariableTest(bool IsValid, GameVariableType Type, StringValue? Text, VariableValueCheck FloatCheck,
    FloatValue? Number, FloatValue? Number2, VariableValueCheck DistanceCheck, FloatValue? Distance, FloatValue? Distance2, Vector3Value? Place)
{
    public bool Holds(string key, VariableHandler store) => Type switch
    {
        GameVariableType.String => store.Check(key, Text?.GetValue() ?? "") == IsValid,
        GameVariableType.Bool => store.Check(key, true) == IsValid,
        GameVariableType.Float => store.CheckFloat(key, Number.ForPlayer(), Number2.ForPlayer(), FloatCheck) == IsValid,
        GameVariableType.Vector3 => store.CheckVector3(
            key, Place?.GetValue() ?? default, Distance.ForPlayer(), Distance2.ForPlayer(), DistanceCheck) == IsValid,
        _ => false,
    };
}

internal static class PlayerValue
{
    /// <summary>With the leader of the player's group as user and target; 0 without a value.</summary>
    public static float ForPlayer(this FloatValue? value)
    {
        if (value == null || value.type == NumberValueType.Value)
            return value?.value ?? 0;
        var player = Tarv.Game.ActiveGroup.Leader;
        return value.GetValue(player, player);
    }
}

/// <summary>The test of a variable whose key somebody else gives.</summary>
public class CheckVariableBase : BaseData
{
    /// <summary>True: the check must hold. False: it must fail.</summary>
    public bool isValid = true;

    public GameVariableType type;
    public StringValue? stringValue;
    public VariableValueCheck floatCheck;
    public FloatValue? floatValue;

    /// <summary>The upper end of the range; only for comparisons with a range.</summary>
    public FloatValue? floatValue2;

    /// <summary>How the distance between the variable and <see cref="vector3Value"/> is compared.</summary>
    public VariableValueCheck vector3Check = VariableValueCheck.IsLess;
    public FloatValue? vector3Distance;
    public FloatValue? vector3Distance2;
    public Vector3Value? vector3Value;

    public bool Check(string key, VariableHandler store) => new VariableTest(isValid, type, stringValue, floatCheck, floatValue, floatValue2,
        vector3Check, vector3Distance, vector3Distance2, vector3Value).Holds(key, store);

    public override string GetInfoText() => $"{(isValid ? "is" : "is not")} ({type}) ";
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

    private readonly CircleGuard circle = new("Variable condition template");

    public VariableConditionTemplate() { }

    public VariableConditionTemplate(string name) => this.name = name;

    public bool Check(VariableHandler? store) =>
        circle.Ask(name, (condition, store), static about => about.condition.CheckVariables(about.store));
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

    /// <summary>In the variables of the game, of the combatant, or first in those and then in these.</summary>
    public void SetVariables(UserVariableOrigin origin, Combatant combatant)
    {
        if (origin != UserVariableOrigin.Object)
            SetVariables(Tarv.Game.Variables);
        if (origin != UserVariableOrigin.Global)
            SetVariables(combatant.Variables);
    }

    public void SetVariables(VariableHandler? store)
    {
        if (store != null)
            foreach (var change in gameVariable)
                change.Change(store);
    }
}

public class ChangeGameVariable : BaseData
{
    /// <summary>The name of the variable.</summary>
    public StringValue key = new();

    /// <summary>The variable is removed, with its values of all types.</summary>
    public bool remove;

    public GameVariableType type;
    public StringValue? stringValue;
    public bool boolValue;

    /// <summary>How the number changes the variable: added to it, multiplied, in its place. A variable that nobody has set is 0.</summary>
    public FormulaOperator floatOperator = FormulaOperator.Set;
    public FloatValue? floatValue;
    public Vector3Operator vector3Operator = Vector3Operator.Set;

    /// <summary>Whether to give the result a length of 1, keeping its direction.</summary>
    public bool vector3Normalize;
    public Vector3Value? vector3Value;

    public void Change(VariableHandler store)
    {
        var name = key.GetValue();
        if (remove)
            store.Remove(name);
        else if (type == GameVariableType.String)
            store.Set(name, stringValue?.GetValue() ?? "");
        else if (type == GameVariableType.Bool)
            store.Set(name, boolValue);
        else if (type == GameVariableType.Float)
            store.ChangeFloat(name, floatValue.ForPlayer(), floatOperator);
        else if (type == GameVariableType.Vector3)
            store.ChangeVector3(name, vector3Value?.GetValue() ?? default, vector3Operator, vector3Normalize);
    }
}

/// <summary>How scene objects get their variables.</summary>
public class ObjectVariableSetting : BaseData
{
    /// <summary>The object has variables of its own, which end with it.</summary>
    public bool isLocal;

    /// <summary>Objects with the same ID share their variables, and the running game keeps them.</summary>
    public string objectVariablesID = "";

    /// <summary>The first values are set each time, not only the first time.</summary>
    public bool alwaysInitialize;

    public VariableSetter initialVariables = new();

    /// <summary>The object's own component serves when it holds the same variables.</summary>
    public ObjectVariablesComponent AddComponent(WorldObject obj)
    {
        var component = obj.Get<ObjectVariablesComponent>();
        if (component == null || component.localVariables != isLocal || !isLocal && component.objectID != objectVariablesID)
        {
            component = obj.Add<ObjectVariablesComponent>();
            (component.localVariables, component.objectID) = (isLocal, objectVariablesID);
        }
        if (alwaysInitialize || !component.HandlerExists())
            initialVariables.SetVariables(component.GetHandler());
        return component;
    }

    /// <summary>For who has no such component.</summary>
    public VariableHandler GetHandler()
    {
        var scene = Tarv.Game.Scene;
        var isOwn = isLocal || objectVariablesID == "";
        var isNew = isOwn || !scene.ObjectVariablesExist(objectVariablesID);
        var store = isOwn ? new() : scene.GetObjectVariables(objectVariablesID);
        if (isNew || alwaysInitialize)
            initialVariables.SetVariables(store);
        return store;
    }
}
