using Halden;

namespace TarvFramework;

public enum GameVariableCheckType
{
    Variable = 0,

    /// <summary>A nested list of conditions.</summary>
    Conditions = 1,

    /// <summary>A shared list of conditions from the project.</summary>
    Template = 2,
}

/// <summary>Conditions for variables. Either all of them have to be met, or only one.</summary>
public class VariableCondition : BaseData
{
    public Needed needed;

    /// <summary>The conditions. If there are none, the check always succeeds.</summary>
    public CheckGameVariable[] gameVariable = [];

    public bool CheckVariables() => CheckVariables(Tarv.Game.Variables);

    /// <summary>Returns whether the conditions are met. Without a store, this is true only if there are no conditions.</summary>
    public bool CheckVariables(VariableHandler? store) =>
        gameVariable.Length == 0 || store != null && needed.Holds(gameVariable, store, static (check, store) => check.Check(store));
}

/// <summary>A single condition: it checks a variable, a nested list of conditions, or a shared list of conditions.</summary>
public class CheckGameVariable : SimpleCheckGameVariable
{
    public GameVariableCheckType conditionType;

    /// <summary>The nested list of conditions; used only if <see cref="conditionType"/> is "Conditions".</summary>
    public SimpleVariableCondition? condition;

    /// <summary>The shared list of conditions; used only if <see cref="conditionType"/> is "Template".</summary>
    [TarvEditorInfo(TarvDataType.VariableConditionTemplate)] public int templateID;

    public override bool Check(VariableHandler store) => conditionType switch
    {
        GameVariableCheckType.Variable => base.Check(store),
        GameVariableCheckType.Conditions => condition?.CheckVariables(store) != false,
        GameVariableCheckType.Template => Tarv.VariableConditionTemplates.Get(templateID).Check(store),
        _ => false,
    };
}

internal static class PlayerValue
{
    /// <summary>Calculates the value with the leader of the player's group as both user and target. Returns 0 for null.</summary>
    public static float ForPlayer(this FloatValue? value)
    {
        if (value == null || value.type == NumberValueType.Value)
            return value?.value ?? 0;
        var player = Tarv.Game.ActiveGroup.Leader;
        return value.GetValue(player, player);
    }
}

/// <summary>
/// Compares a variable with a value. The variable's name comes from the caller. Numbers that depend on a combatant are calculated for the
/// leader of the player's group.
/// </summary>
public class CheckVariableBase : BaseData
{
    /// <summary>
    /// Whether the comparison has to be true. Otherwise it has to be false. For a flag, this is the value that it must have.
    /// </summary>
    public bool isValid = true;

    /// <summary>Which value of the variable is compared: its text, flag, number or vector. A variable can have one of each.</summary>
    public GameVariableType type;
    public StringValue? stringValue;
    public VariableValueCheck floatCheck;
    public FloatValue? floatValue;

    /// <summary>The upper end of the range; used only for comparisons with a range.</summary>
    public FloatValue? floatValue2;

    /// <summary>
    /// How the distance between the variable's vector and <see cref="vector3Value"/> is compared with <see cref="vector3Distance"/>.
    /// </summary>
    public VariableValueCheck vector3Check = VariableValueCheck.IsLess;
    public FloatValue? vector3Distance;

    /// <summary>
    /// The upper end of the range of distances that begins at <see cref="vector3Distance"/>; used only if
    /// <see cref="vector3Check"/> compares with a range.
    /// </summary>
    public FloatValue? vector3Distance2;
    public Vector3Value? vector3Value;

    public bool Check(string key, VariableHandler store) => type switch
    {
        GameVariableType.String => store.Check(key, stringValue?.GetValue() ?? "") == isValid,
        GameVariableType.Bool => store.Check(key, true) == isValid,
        GameVariableType.Float => store.CheckFloat(key, floatValue.ForPlayer(), floatValue2.ForPlayer(), floatCheck) == isValid,
        GameVariableType.Vector3 => store.CheckVector3(
            key, vector3Value?.GetValue() ?? default, vector3Distance.ForPlayer(), vector3Distance2.ForPlayer(), vector3Check) == isValid,
        _ => false,
    };

    public override string GetInfoText() => $"{(isValid ? "is" : "is not")} ({type}) ";
}

public class SimpleCheckGameVariable : CheckVariableBase
{
    /// <summary>The name of the variable.</summary>
    public StringValue key = new();

    public virtual bool Check(VariableHandler store) => Check(key.GetValue(), store);
}

/// <summary>A nested list of conditions. It can't contain further lists.</summary>
public class SimpleVariableCondition : BaseData
{
    public Needed needed;
    public SimpleCheckGameVariable[] gameVariable = [];

    public bool CheckVariables() => CheckVariables(Tarv.Game.Variables);

    public bool CheckVariables(VariableHandler? store) =>
        gameVariable.Length == 0 || store != null && needed.Holds(gameVariable, store, static (check, store) => check.Check(store));
}

public class VariableConditionTemplate : BaseNamedData
{
    public VariableCondition condition = new();

    private readonly CircleGuard circle = new("Variable condition template");

    public VariableConditionTemplate() { }

    public VariableConditionTemplate(string name) => this.name = name;

    public bool Check(VariableHandler? store) =>
        circle.Ask(name, (condition, store), static about => about.condition.CheckVariables(about.store));
}

public class VariableConditionTemplatesSettings(TarvProjectAsset project) : ListSettings<VariableConditionTemplate>(project, [new("None")])
{
    public override string FILENAME => "variableConditionTemplates";
    public override TarvDataType DataType => TarvDataType.VariableConditionTemplate;
}

/// <summary>Changes variables, one after the other. Later changes can use the results of earlier ones.</summary>
public class VariableSetter : BaseData
{
    public ChangeGameVariable[] gameVariable = [];

    public bool HasChanges => gameVariable.Length > 0;

    public void SetVariables() => SetVariables(Tarv.Game.Variables);

    /// <summary>Changes the game's variables, the combatant's own variables, or both.</summary>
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

    /// <summary>Whether to remove all variables with this name, whatever their type.</summary>
    public bool remove;

    public GameVariableType type;
    public StringValue? stringValue;
    public bool boolValue;

    /// <summary>
    /// How <see cref="floatValue"/> changes the variable, for example by adding to it or replacing it. A missing variable counts as 0.
    /// </summary>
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

/// <summary>Settings for the variables of a scene object or a combatant: where they are stored, and their initial values.</summary>
public class ObjectVariableSetting : BaseData
{
    /// <summary>Whether the variables belong to this object alone, and disappear with it.</summary>
    public bool isLocal;

    /// <summary>
    /// The ID under which the game stores the object's variables. Objects with the same ID share them.
    /// Used only if <see cref="isLocal"/> is false.
    /// </summary>
    public string objectVariablesID = "";

    /// <summary>Whether the variables get their initial values each time the object appears, instead of only the first time.</summary>
    public bool alwaysInitialize;

    public VariableSetter initialVariables = new();

    /// <summary>
    /// Returns the component that gives the object these variables. Adds it if the object doesn't have it yet, and sets the
    /// initial values if necessary.
    /// </summary>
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

    /// <summary>
    /// Returns the variables for a combatant. They aren't stored in a component, since a combatant
    /// can exist without an object in the scene.
    /// </summary>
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
