using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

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
public class FormulaToVariableStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Formula)] public int formulaID;

    /// <summary>The number with which the calculation of the formula <see cref="formulaID"/> starts.</summary>
    public EventFloat initialValue = new();

    /// <summary>Selects the combatant who is the formula's user. If there is no such combatant, or no target, nothing is stored.</summary>
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    public FormulaOperator floatOperator = FormulaOperator.Set;

    public override string GetNodeDetails() => $"{key}({origin}) {floatOperator} {Tarv.Formulas.GetName(formulaID)}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (userObject.GetFirstCombatant(baseEvent) is { } user && targetObject.GetFirstCombatant(baseEvent) is { } target)
        {
            var result = Tarv.Formulas.Get(formulaID).Calculate(
                new(initialValue.GetValue(baseEvent), user, target, baseEvent.Variables, baseEvent.SelectedData));
            foreach (var store in baseEvent.GetStores(origin, selectedKey, useObject, fromObject, objectID))
                store.ChangeFloat(key.GetValue(), result, floatOperator);
        }
    }
}

[TarvNodeInfo("Value/Variable")]
public class FieldToVariableStep : BaseEventStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? variableObject;
    public string objectID = "";
    public StringValue key = new();

    /// <summary>The object whose component has the field; not used for static fields.</summary>
    public EventObjectSetting functionObject = new();

    /// <summary>The name of the class that has the field. Unless the field is static, the object needs a component of this class.</summary>
    public string name = "";

    public bool isStatic;
    public GetFieldValue field = new();

    public override string GetNodeDetails() => $"{origin}: {key}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (isStatic)
            Store(baseEvent, field.GetValue(null, name, true));
        else
            foreach (var thing in functionObject.GetObject(baseEvent))
                if (thing.IsAlive())
                    Store(baseEvent, field.GetValue(thing, name, false));
    }

    private void Store(BaseEvent baseEvent, object? value) =>
        FetchedValue.Store(value, key, baseEvent.GetStores(origin, selectedKey, useObject, variableObject, objectID));
}

[TarvNodeInfo("Value/Variable")]
public class FunctionToVariableStep : BaseEventStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? variableObject;
    public string objectID = "";
    public StringValue key = new();

    /// <summary>The object whose component has the method; not used for static methods.</summary>
    public EventObjectSetting functionObject = new();

    /// <summary>
    /// The name of the class that has the method. Unless the method is static, the object needs a component of this class.
    /// </summary>
    public string name = "";

    public bool isStatic;
    public CallMethod method = new();

    public override string GetNodeDetails() => $"{origin}: {key}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (isStatic)
            Store(baseEvent, method.GetReturnValueStatic(name));
        else
            foreach (var thing in functionObject.GetObject(baseEvent))
                if (thing.IsAlive() && ComponentHelper.Get(thing, name).Alive() is { } component)
                    Store(baseEvent, method.GetReturnValue(component));
    }

    private void Store(BaseEvent baseEvent, object? value) =>
        FetchedValue.Store(value, key, baseEvent.GetStores(origin, selectedKey, useObject, variableObject, objectID));
}

/// <summary>Stores the value of a field or method in variables.</summary>
internal static class FetchedValue
{
    /// <summary>Writes the value into a variable of each store. Does nothing if variables can't hold this type of value.</summary>
    public static void Store(object? value, StringValue key, List<VariableHandler> stores)
    {
        foreach (var store in stores)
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
public class RaycastToVariableStep : BaseEventCheckStep, IStepUpdate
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

    /// <summary>Whether to wait until the player clicks or touches the screen, and to aim the ray at that point.</summary>
    public bool useInput;

    public MouseTouchControl? mouseTouch;

    /// <summary>
    /// Whether the step fails if the player doesn't click within <see cref="time"/> seconds. Used only if <see cref="useInput"/> is true.
    /// </summary>
    public bool wait;
    public EventFloat? time;

    /// <summary>The maximum length of the ray, in units.</summary>
    public float distance = 100;

    /// <summary>The layers whose objects the ray can hit. It passes through all others.</summary>
    public Layers layerMask = Layers.All;
    public TargetRayOrigin rayOrigin;

    /// <summary>
    /// Whether to aim the ray at the current position of the mouse pointer; used only if <see cref="useInput"/> is false.
    /// </summary>
    public bool useMousePosition;

    /// <summary>
    /// The offset of the ray's start, in units. For a ray from the camera, the offset of its point on the screen, in pixels.
    /// </summary>
    public Vector3 originOffset;

    /// <summary>Whether a ray that starts at <see cref="userObject"/> passes through that object, instead of hitting it.</summary>
    public bool ignoreUser;
    public EventObjectSetting? userObject;

    /// <summary>
    /// The ray's direction relative to <see cref="userObject"/>: (0, 0, 1) is straight ahead. Used only for a ray that starts at
    /// that object and isn't aimed at the mouse pointer or a click.
    /// </summary>
    public Vector3 rayDirection = new(0, 0, 1);

    public override string GetNodeDetails() => $"{origin}: {key}";

    public override void Execute(BaseEvent baseEvent)
    {
        if (useInput)
            baseEvent.WaitForStep(this, wait ? time?.GetValue(baseEvent) ?? 0 : -1, nextFail);
        else
            baseEvent.StepFinished(Store(baseEvent, null) ? next : nextFail);
    }

    /// <summary>Called every frame while the step waits for a click. Any click ends the wait, even if the ray hits nothing.</summary>
    public bool Tick(float delta, BaseEvent baseEvent, ref int nextStep)
    {
        if (mouseTouch == null || !mouseTouch.Interacted(out var point))
            return false;
        if (Store(baseEvent, point + originOffset))
            nextStep = next;
        return true;
    }

    /// <summary>Casts the ray and stores the point that it hits. Returns whether it hits anything.</summary>
    private bool Store(BaseEvent baseEvent, Vector3? clicked)
    {
        var ray = new EventRay(rayOrigin, useMousePosition, originOffset, ignoreUser, userObject, rayDirection, distance, layerMask);
        var hits = ray.Cast(baseEvent, clicked, all: false, out var start);
        if (hits.Count > 0 || failSetOrigin)
            foreach (var store in baseEvent.GetStores(origin, selectedKey, useObject, fromObject, objectID))
                store.ChangeVector3(key.GetValue(), hits.Count > 0 ? hits[0].point : start, vector3Operator, vector3Normalize);
        return hits.Count > 0;
    }
}

[TarvNodeInfo("Value/Variable")]
public class InventoryToVariableStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    public FormulaOperator floatOperator = FormulaOperator.Set;
    public ItemDropType type;
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(type))] public int itemID;

    public override string GetNodeDetails() =>
        $"{usedObject}: {origin}, {Tarv.GetNameFunction(EnumConverter.Convert(type))?.Invoke(itemID) ?? $"{type}"}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (Enum.IsDefined(type) && usedObject.GetFirstCombatant(baseEvent) is { } combatant)
        {
            var count = combatant.Inventory.GetCount(new ItemGain { type = type, id = itemID });
            foreach (var store in baseEvent.GetStores(origin, selectedKey, useObject, fromObject, objectID))
                store.ChangeFloat(key.GetValue(), count, floatOperator);
        }
    }
}
