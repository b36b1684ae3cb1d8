using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>Base class of the steps that store a number in a variable, or change the variable by this number.</summary>
public abstract class NumberToVariableStep : BaseEventStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    [TarvEditorHelp("Variable Key")] public StringValue key = new();
    public FormulaOperator floatOperator = FormulaOperator.Set;

    protected override void Run(BaseEvent baseEvent)
    {
        if (GetNumber(baseEvent) is { } number)
            foreach (var store in baseEvent.GetStores(origin, selectedKey, useObject, fromObject, objectID))
                store.ChangeFloat(key.GetValue(), number, floatOperator);
    }

    /// <summary>Returns the number to store, or null to leave the variable unchanged.</summary>
    protected abstract float? GetNumber(BaseEvent baseEvent);
}

[TarvNodeInfo("Value/Variable")]
public class VariableToVariableStep : BaseEventStep
{
    public GameVariableType type;
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? variableObject;
    public string objectID = "";
    public StringValue key = new();
    public VariableOrigin targetOrigin = VariableOrigin.Global;
    public StringValue? targetSelectedKey;
    public bool targetUseObject = true;
    public EventObjectSetting? targetVariableObject;
    public string targetObjectID = "";
    public StringValue targetKey = new();

    public override string GetNodeDetails() => $"{origin} ({key}) to {targetOrigin} ({targetKey})";

    protected override void Run(BaseEvent baseEvent)
    {
        if (baseEvent.GetStore(origin, selectedKey, useObject, variableObject, objectID) is { } source)
            foreach (var target in baseEvent.GetStores(targetOrigin, targetSelectedKey, targetUseObject, targetVariableObject, targetObjectID))
                Copy(source, key.GetValue(), target, targetKey.GetValue());
    }

    private void Copy(VariableHandler source, string name, VariableHandler target, string targetName)
    {
        if (type == GameVariableType.String)
            target.Set(targetName, source.GetString(name));
        else if (type == GameVariableType.Bool)
            target.Set(targetName, source.GetBool(name));
        else if (type == GameVariableType.Float)
            target.Set(targetName, source.GetFloat(name));
        else if (type == GameVariableType.Vector3)
            target.Set(targetName, source.GetVector3(name));
    }
}

[TarvNodeInfo("Value/Variable")]
public class FormulaToVariableStep : NumberToVariableStep
{
    [TarvEditorInfo(TarvDataType.Formula)] public int formulaID;

    /// <summary>The number with which the calculation of the formula <see cref="formulaID"/> starts.</summary>
    public EventFloat initialValue = new();

    /// <summary>Selects the combatant who is the formula's user. If there is no such combatant, or no target, nothing is stored.</summary>
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override string GetNodeDetails() => $"{key}({origin}) {floatOperator} {Tarv.Formulas.GetName(formulaID)}";

    protected override float? GetNumber(BaseEvent baseEvent) =>
        userObject.GetFirstCombatant(baseEvent) is { } user && targetObject.GetFirstCombatant(baseEvent) is { } target
            ? Tarv.Formulas.Get(formulaID).Calculate(new(initialValue.GetValue(baseEvent), user, target, baseEvent.Variables, baseEvent.SelectedData))
            : null;
}

/// <summary>Base class of the steps that store the value of a field or the result of a method in a variable.</summary>
public abstract class ReflectionToVariableStep : BaseEventStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? variableObject;
    public string objectID = "";
    public StringValue key = new();

    /// <summary>The object whose component has the field or method; used only if <see cref="isStatic"/> is false.</summary>
    public EventObjectSetting functionObject = new();

    /// <summary>
    /// The name of the class that has the field or method. Unless <see cref="isStatic"/> is true, the object needs a component of this
    /// class.
    /// </summary>
    public string name = "";

    public bool isStatic;

    public override string GetNodeDetails() => $"{origin}: {key}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (isStatic)
            Store(baseEvent, GetStatic());
        else
            foreach (var thing in functionObject.GetObject(baseEvent))
                if (thing.IsAlive())
                    Store(baseEvent, Get(thing));
    }

    protected abstract object? GetStatic();

    /// <summary>Returns the value from the object's component, or null if the object has no such component.</summary>
    protected abstract object? Get(WorldObject thing);

    /// <summary>Writes the value into each variable. Does nothing if variables can't hold this type of value.</summary>
    private void Store(BaseEvent baseEvent, object? value)
    {
        if (value == null)
            return;
        foreach (var store in baseEvent.GetStores(origin, selectedKey, useObject, variableObject, objectID))
            if (value is string text)
                store.Set(key.GetValue(), text);
            else if (value is bool yes)
                store.Set(key.GetValue(), yes);
            else if (value is int or float)
                store.Set(key.GetValue(), Convert.ToSingle(value));
            else if (value is Vector3 place)
                store.Set(key.GetValue(), place);
    }
}

[TarvNodeInfo("Value/Variable")]
public class FieldToVariableStep : ReflectionToVariableStep
{
    public GetFieldValue field = new();

    protected override object? GetStatic() => field.GetValue(null, name, true);

    protected override object? Get(WorldObject thing) => field.GetValue(thing, name, false);
}

[TarvNodeInfo("Value/Variable")]
public class FunctionToVariableStep : ReflectionToVariableStep
{
    public CallMethod method = new();

    protected override object? GetStatic() => method.GetReturnValueStatic(name);

    protected override object? Get(WorldObject thing) =>
        ComponentHelper.Get(thing, name).Alive() is { } component ? method.GetReturnValue(component) : null;
}

[TarvEditorHelp("Transform To Variable"), TarvNodeInfo("Movement/Movement", "Value/Variable")]
public class TransformToVariableStep : BaseEventStep
{
    public EventObjectSetting originObject = new();

    /// <summary>
    /// Whether to store the average position, rotation or scale of all objects. Otherwise the step uses only the first object.
    /// </summary>
    public bool useCenter;
    public TransformVectorOrigin valueOrigin;
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    public Vector3Operator vector3Operator = Vector3Operator.Set;

    /// <summary>Whether to give the variable's new value a length of 1, keeping its direction.</summary>
    public bool normalize;

    public override string GetNodeDetails() => $"{origin}: {vector3Operator} {valueOrigin}";

    protected override void Run(BaseEvent baseEvent)
    {
        var value = Measure(originObject.GetObject(baseEvent));
        foreach (var store in baseEvent.GetStores(origin, selectedKey, useObject, fromObject, objectID))
            store.ChangeVector3(key.GetValue(), value, vector3Operator, normalize);
    }

    private Vector3 Measure(List<WorldObject> objects)
    {
        if (!useCenter)
            return objects.Find(thing => thing.IsAlive()) is { } first ? valueOrigin.Of(first.Transform, false) : default;
        return valueOrigin switch
        {
            TransformVectorOrigin.Position => TransformHelper.GetCenterPosition(objects),
            TransformVectorOrigin.Rotation => TransformHelper.GetAverageEulerAngles(objects),
            _ => TransformHelper.GetAverageScale(objects),
        };
    }
}

[TarvEditorHelp("Variable To Transform"), TarvNodeInfo("Movement/Movement", "Value/Variable")]
public class VariableToTransformStep : BaseEventStep
{
    public EventObjectSetting originObject = new();
    public TransformVectorOrigin valueOrigin;
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();

    public override string GetNodeDetails() => $"{originObject}: {valueOrigin} = {key}({origin})";

    protected override void Run(BaseEvent baseEvent)
    {
        // Moves nothing if the id is unknown. GetStore would return new, empty variables for such an id, and
        // the objects would move to the world's origin.
        var isUnknown = origin == VariableOrigin.Object && !useObject && !Tarv.Game.Scene.ObjectVariablesExist(objectID);
        if (!isUnknown && baseEvent.GetStore(origin, selectedKey, useObject, fromObject, objectID) is { } store)
            foreach (var thing in originObject.GetObject(baseEvent))
                if (thing.IsAlive())
                    Place(thing.Transform, store.GetVector3(key.GetValue()));
    }

    private void Place(Transform place, Vector3 value)
    {
        if (valueOrigin == TransformVectorOrigin.Position)
            place.Position = value;
        else if (valueOrigin == TransformVectorOrigin.Rotation)
            place.EulerAngles = value;
        else
            place.LocalScale = value;
    }
}

[TarvNodeInfo("Value/Variable")]
public class RaycastToVariableStep : RaycastStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    public Vector3Operator vector3Operator = Vector3Operator.Set;

    /// <summary>Whether to give the variable's new value a length of 1, keeping its direction.</summary>
    public bool vector3Normalize;

    /// <summary>
    /// Whether to store the starting point of the ray if the ray hits nothing. If this is false, a ray
    /// that hits nothing leaves the variable unchanged.
    /// </summary>
    public bool failSetOrigin;

    public override string GetNodeDetails() => $"{origin}: {key}";

    protected override bool Store(BaseEvent baseEvent, Vector3? aim)
    {
        var hits = Cast(baseEvent, aim, all: false, out var start);
        if (hits.Count > 0 || failSetOrigin)
            foreach (var store in baseEvent.GetStores(origin, selectedKey, useObject, fromObject, objectID))
                store.ChangeVector3(key.GetValue(), hits.Count > 0 ? hits[0].point : start, vector3Operator, vector3Normalize);
        return hits.Count > 0;
    }
}

[TarvNodeInfo("Value/Variable")]
public class InventoryToVariableStep : NumberToVariableStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    public ItemDropType type;
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(type))] public int itemID;

    public override string GetNodeDetails() =>
        $"{usedObject}: {origin}, {Tarv.GetNameFunction(EnumConverter.Convert(type))?.Invoke(itemID) ?? $"{type}"}";

    protected override float? GetNumber(BaseEvent baseEvent) =>
        Enum.IsDefined(type) ? usedObject.GetFirstCombatant(baseEvent)?.Inventory.GetCount(new ItemGain { type = type, id = itemID }) : null;
}
