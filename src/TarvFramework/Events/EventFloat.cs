using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Base class of the numbers in a step's settings.</summary>
public abstract class EventNumber : BaseData
{
    /// <summary>Where the number comes from, for example a variable. Only the fields that belong to this choice are used.</summary>
    public NumberValueType type;

    /// <summary>
    /// The owner of the variable: the game, the event, a scene object, or a thing that the event
    /// has stored under <see cref="selectedKey"/>.
    /// </summary>
    public VariableOrigin origin = VariableOrigin.Global;

    /// <summary>How to combine the values if several objects have the variable, for example as their sum or average.</summary>
    public MultiFloatValueUse multiVariableUseType;

    /// <summary>
    /// The key under which the event has stored the objects whose variables are read. Usually an earlier step has
    /// selected these objects. Used only if <see cref="origin"/> is "Selected".
    /// </summary>
    public StringValue? selectedKey;

    /// <summary>
    /// Whether to use the variables of the scene objects <see cref="fromObject"/>. Otherwise, the variables that the game has stored under
    /// the ID <see cref="objectID"/> are used. Has an effect only if <see cref="origin"/> is "Object".
    /// </summary>
    public bool useObject = true;

    /// <summary>The scene objects whose variables are read; used only if <see cref="useObject"/> is true.</summary>
    public EventObjectSetting? fromObject;
    public string objectID = "";

    /// <summary>The name of the variable or stored preference that the value comes from.</summary>
    [TarvEditorInfo(isVariableField = true)] public string name = "";

    /// <summary>Whether the stored preference is a whole number. Has no effect on values from other sources.</summary>
    public bool isInt;

    /// <summary>The combatant whom the formula treats as the user. If there is no user or no target, the value is 0.</summary>
    [OldName("id")] public EventObjectSetting? userObject;

    [OldName("id2")] public EventObjectSetting? targetObject;
    [TarvEditorInfo(TarvDataType.Formula), OldName("id3")] public int formulaID;

    /// <summary>The number from which the formula <see cref="formulaID"/> starts its calculation.</summary>
    public float initialValue;

    /// <summary>Seconds that are added to a time or date. Has no effect on other values.</summary>
    public float offset;

    /// <summary>
    /// Whether the date is in UTC, instead of the player's local time. Has no effect on times of day, which are always local.
    /// </summary>
    public bool isUTC;

    /// <summary>How the value is rounded. Fixed values aren't rounded.</summary>
    public Rounding rounding;

    /// <summary>Returns the number from its source, rounded; 0 if the number is fixed or random.</summary>
    protected float GetFromSource(BaseEvent baseEvent) => type switch
    {
        NumberValueType.GameVariable => Round(GetVariable(baseEvent)),
        NumberValueType.StoredPreference => Round(NumberSource.Stored(name, isInt)),
        NumberValueType.Formula => Calculate(baseEvent),
        NumberValueType.GameTime => Round(Tarv.Game.GameTime + offset),
        NumberValueType.TimeOfDay => Round(NumberSource.TimeOfDay + offset),
        NumberValueType.DateAndTime => Round(NumberSource.DateAndTime(isUTC) + offset),
        _ => 0,
    };

    protected float Round(float result) => ValueHelper.GetRounded(result, rounding);

    private float GetVariable(BaseEvent baseEvent) => origin switch
    {
        VariableOrigin.Object when useObject =>
            Combine(SelectedDataHelper.GetVariableHandlers(fromObject?.GetObject(baseEvent))),
        VariableOrigin.Selected => Combine(baseEvent.GetStores(origin, selectedKey, null)),
        _ => baseEvent.GetStore(origin, selectedKey, null, objectID)?.GetFloat(name) ?? 0,
    };

    private float Combine(List<VariableHandler> stores) => VariableHandler.GetMultiFloat(name, stores, multiVariableUseType);

    private float Calculate(BaseEvent baseEvent) =>
        userObject?.GetFirstCombatant(baseEvent) is { } user && targetObject?.GetFirstCombatant(baseEvent) is { } target
            ? Round(Tarv.Formulas.Get(formulaID).Calculate(new(initialValue, user, target, baseEvent.Variables, baseEvent.SelectedData)))
            : 0;

    /// <param name="value">The fixed value, or the lower limit of random values.</param>
    /// <param name="value2">The upper limit of random values.</param>
    protected string Describe(float value, float value2) => type switch
    {
        NumberValueType.Value => Culture.Text(value),
        NumberValueType.GameVariable => $"{name} ({origin})",
        NumberValueType.Formula => Tarv.Formulas.GetName(formulaID),
        NumberValueType.GameTime => $"Game time + {Culture.Text(offset)}",
        NumberValueType.TimeOfDay => $"Real time since midnight + {Culture.Text(offset)}",
        NumberValueType.DateAndTime => $"Real date/time + {Culture.Text(offset)}",
        NumberValueType.Random => $"{Culture.Text(value)}~{Culture.Text(value2)}",
        _ => name,
    };
}

/// <summary>A number in a step's settings: a fixed one, or one that comes from a variable, a formula or another source.</summary>
public class EventFloat : EventNumber
{
    /// <summary>The fixed value, or the minimum of random values.</summary>
    public float value;

    /// <summary>The highest possible value if the number is random. <see cref="value"/> is then the lowest.</summary>
    public float value2;

    public EventFloat() { }

    public EventFloat(float value) => this.value = value;

    public float GetValue(BaseEvent baseEvent) => type switch
    {
        NumberValueType.Value => value,
        NumberValueType.Random => Round(Chance.Float(value, value2)),
        _ => GetFromSource(baseEvent),
    };

    public override string GetInfoText() => Describe(value, value2);
}

/// <summary>A whole number in a step's settings: a fixed one, or one that comes from a variable, a formula or another source.</summary>
public class EventInteger : EventNumber
{
    /// <summary>The fixed value, or the minimum of random values.</summary>
    public int value;

    /// <summary>The upper limit of random values, which are always below it: with the limits 1 and 7, the highest value is 6.</summary>
    public int value2;

    public EventInteger() { }

    public EventInteger(int value) => this.value = value;

    /// <summary>
    /// Returns the value as a whole number. Cuts off the fraction if <see cref="EventNumber.rounding"/> is <see cref="Rounding.None"/>.
    /// </summary>
    public int GetValue(BaseEvent baseEvent) => type switch
    {
        NumberValueType.Value => value,
        NumberValueType.Random => value < value2 ? Chance.Int(value, value2) : value,
        _ => (int)GetFromSource(baseEvent),
    };

    public override string GetInfoText() => Describe(value, value2);
}

public enum EventVector3ValueType
{
    Value = 0,
    GameVariable = 1,

    /// <summary>The position that an event has stored for the player's return to the current scene; zero if none is stored.</summary>
    ScenePosition = 2,
    PlayerPosition = 3,
    Random = 4,
    ObjectPosition = 5,
    ObjectRotation = 6,
    ObjectScale = 7,
}

/// <summary>
/// A position, direction or size in a step's settings: a fixed one, or one that comes from a variable, an object or another source.
/// </summary>
public class EventVector3 : BaseData
{
    public EventVector3ValueType type;
    public Vector3 value;

    /// <summary>
    /// The owner of the variable: the game, the event, a scene object, or a thing that the event
    /// has stored under <see cref="selectedKey"/>.
    /// </summary>
    public VariableOrigin origin = VariableOrigin.Global;

    /// <summary>
    /// The key under which the event has stored the objects whose variables are read. Usually an earlier step has
    /// selected these objects. Used only if <see cref="origin"/> is "Selected".
    /// </summary>
    public StringValue? selectedKey;

    /// <summary>
    /// Whether to use the variables of the scene objects <see cref="fromObject"/>. Otherwise, the variables that the game has stored under
    /// the ID <see cref="objectID"/> are used. Has an effect only if <see cref="origin"/> is "Object".
    /// </summary>
    public bool useObject = true;

    public EventObjectSetting? fromObject;
    public string objectID = "";
    [TarvEditorInfo(isVariableField = true)] public string variableKey = "";

    /// <summary>The minimum X of a random vector. X, Y and Z are chosen independently, each between its own minimum and maximum.</summary>
    public float xMin;
    public float xMax;
    public float yMin;
    public float yMax;
    public float zMin;
    public float zMax;

    /// <summary>The object whose position, rotation (in degrees) or scale is used. If it doesn't exist, the value is zero.</summary>
    public EventObjectSetting? sceneObject;

    /// <summary>
    /// Whether the object's position, rotation or scale is measured relative to its parent. Otherwise it is measured in the world.
    /// </summary>
    public bool sceneObjectLocal;

    public EventVector3() { }

    public EventVector3(Vector3 value) => this.value = value;

    public Vector3 GetValue(BaseEvent baseEvent) => type switch
    {
        EventVector3ValueType.Value => value,
        EventVector3ValueType.GameVariable => GetStore(baseEvent)?.GetVector3(variableKey) ?? Vector3.Zero,
        EventVector3ValueType.ScenePosition => Tarv.Game.Scene.GetScenePosition(Scenes.Active.Name)?.position ?? Vector3.Zero,
        EventVector3ValueType.PlayerPosition => Tarv.Game.GetPlayer().Alive()?.Transform.Position ?? Vector3.Zero,
        EventVector3ValueType.Random => new(Chance.Float(xMin, xMax), Chance.Float(yMin, yMax), Chance.Float(zMin, zMax)),
        EventVector3ValueType.ObjectPosition => Of(baseEvent, static place => place.LocalPosition, static place => place.Position),
        EventVector3ValueType.ObjectRotation => Of(baseEvent, static place => place.LocalEulerAngles, static place => place.EulerAngles),
        EventVector3ValueType.ObjectScale => Of(baseEvent, static place => place.LocalScale, static place => place.WorldScale),
        _ => Vector3.Zero,
    };

    private VariableHandler? GetStore(BaseEvent baseEvent) =>
        baseEvent.GetStore(origin, selectedKey, useObject ? () => fromObject?.GetObject(baseEvent) : null, objectID);

    private Vector3 Of(BaseEvent baseEvent, Func<Transform, Vector3> local, Func<Transform, Vector3> inWorld) =>
        sceneObject?.GetFirstObject(baseEvent).Alive() is { } thing
            ? (sceneObjectLocal ? local : inWorld)(thing.Transform) : Vector3.Zero;

    public override string GetInfoText() => type switch
    {
        EventVector3ValueType.Value => Culture.Text(value),
        EventVector3ValueType.GameVariable => $"{variableKey}({origin})",
        EventVector3ValueType.Random => $"({Range(xMin, xMax)}, {Range(yMin, yMax)}, {Range(zMin, zMax)})",
        EventVector3ValueType.ObjectPosition => $"Position({sceneObject?.GetInfoText()})",
        EventVector3ValueType.ObjectRotation => $"Rotation({sceneObject?.GetInfoText()})",
        EventVector3ValueType.ObjectScale => $"Scale({sceneObject?.GetInfoText()})",
        _ => type.ToString(),
    };

    private static string Range(float min, float max) => $"{Culture.Text(min)}~{Culture.Text(max)}";
}
