using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A number that a step's designer fixes or takes from elsewhere.</summary>
public class EventFloat : BaseData
{
    public NumberValueType type;

    /// <summary>Where the game variable is kept.</summary>
    public VariableOrigin origin = VariableOrigin.Global;

    /// <summary>What becomes of the values when several stores hold the variable.</summary>
    public MultiFloatValueUse multiVariableUseType;

    /// <summary>The selected data whose variables count, with the origin "Selected".</summary>
    public StringValue? selectedKey;

    /// <summary>The variables lie on scene objects, not under <see cref="objectID"/>.</summary>
    public bool useObject = true;

    /// <summary>Only for object variables with <see cref="useObject"/>.</summary>
    public EventObjectSetting? fromObject;
    public string objectID = "";

    /// <summary>The key of the game variable or stored preference.</summary>
    [TarvEditorInfo(isVariableField = true)] public string name = "";

    /// <summary>The stored preference is a whole number.</summary>
    public bool isInt;

    /// <summary>The formula's user; without user and target the value is 0.</summary>
    public EventObjectSetting? userObject;

    public EventObjectSetting? targetObject;
    [TarvEditorInfo(TarvDataType.Formula)] public int formulaID;

    /// <summary>What the formula begins with.</summary>
    public float initialValue;

    /// <summary>Seconds that are added to the times.</summary>
    public float offset;

    /// <summary>Date and time are those of Greenwich, not the player's.</summary>
    public bool isUTC;

    /// <summary>The fixed value, or the lowest random one.</summary>
    public float value;

    /// <summary>The highest random value.</summary>
    public float value2;

    /// <summary>Fixed values are never rounded.</summary>
    public Rounding rounding;

    public EventFloat() { }

    public EventFloat(float value) => this.value = value;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        EventFormulaKeys.Read(data, ref userObject, ref targetObject, ref formulaID);
    }

    public float GetValue(BaseEvent baseEvent) => type switch
    {
        NumberValueType.Value => value,
        NumberValueType.GameVariable => Round(GetVariable(baseEvent)),
        NumberValueType.StoredPreference => Round(NumberSource.Stored(name, isInt)),
        NumberValueType.Formula => Calculate(baseEvent),
        NumberValueType.GameTime => Round(Tarv.Game.GameTime + offset),
        NumberValueType.TimeOfDay => Round(NumberSource.TimeOfDay + offset),
        NumberValueType.DateAndTime => Round(NumberSource.DateAndTime(isUTC) + offset),
        NumberValueType.Random => Round(Chance.Float(value, value2)),
        _ => 0,
    };

    private float Round(float result) => ValueHelper.GetRounded(result, rounding);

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

    public string GetInfoText() => type switch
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

/// <summary>A whole number that a step's designer fixes or takes from elsewhere.</summary>
public class EventInteger : BaseData
{
    public NumberValueType type;

    /// <summary>Where the game variable is kept.</summary>
    public VariableOrigin origin = VariableOrigin.Global;

    /// <summary>What becomes of the values when several stores hold the variable.</summary>
    public MultiFloatValueUse multiVariableUseType;

    /// <summary>The selected data whose variables count, with the origin "Selected".</summary>
    public StringValue? selectedKey;

    /// <summary>The variables lie on scene objects, not under <see cref="objectID"/>.</summary>
    public bool useObject = true;

    /// <summary>Only for object variables with <see cref="useObject"/>.</summary>
    public EventObjectSetting? fromObject;
    public string objectID = "";

    /// <summary>The key of the game variable or stored preference.</summary>
    [TarvEditorInfo(isVariableField = true)] public string name = "";

    /// <summary>The stored preference is a whole number.</summary>
    public bool isInt;

    /// <summary>The formula's user; without user and target the value is 0.</summary>
    public EventObjectSetting? userObject;

    public EventObjectSetting? targetObject;
    [TarvEditorInfo(TarvDataType.Formula)] public int formulaID;

    /// <summary>What the formula begins with.</summary>
    public float initialValue;

    /// <summary>Seconds that are added to the times.</summary>
    public float offset;

    /// <summary>Date and time are those of Greenwich, not the player's.</summary>
    public bool isUTC;

    /// <summary>The fixed value, or the lowest random one.</summary>
    public int value;

    /// <summary>Random values stay below this.</summary>
    public int value2;

    /// <summary>Fixed values are never rounded.</summary>
    public Rounding rounding;

    public EventInteger() { }

    public EventInteger(int value) => this.value = value;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        EventFormulaKeys.Read(data, ref userObject, ref targetObject, ref formulaID);
    }

    /// <summary>What is no whole number loses its fraction, after the rounding.</summary>
    public int GetValue(BaseEvent baseEvent) => type switch
    {
        NumberValueType.Value => value,
        NumberValueType.Random => value < value2 ? Chance.Int(value, value2) : value,
        _ => (int)ToFloat().GetValue(baseEvent),
    };

    public string GetInfoText() => ToFloat().GetInfoText();

    private EventFloat ToFloat() => new(value)
    {
        type = type, origin = origin, multiVariableUseType = multiVariableUseType, selectedKey = selectedKey,
        useObject = useObject, fromObject = fromObject, objectID = objectID, name = name, isInt = isInt,
        userObject = userObject, targetObject = targetObject, formulaID = formulaID, initialValue = initialValue,
        offset = offset, isUTC = isUTC, value2 = value2, rounding = rounding,
    };
}

internal static class EventFormulaKeys
{
    /// <summary>Older data names the formula's user and target by their actors alone.</summary>
    public static void Read(DataObject data, ref EventObjectSetting? user, ref EventObjectSetting? target, ref int formula)
    {
        if (!data.TryRead("id", out int actor))
            return;
        user = new(actor);
        target = new(data.Get("id2", 0));
        formula = data.Get("id3", formula);
    }
}

public enum EventVector3ValueType
{
    Value = 0,
    GameVariable = 1,

    /// <summary>Where the player last stood in this scene, as a step or a scene change has stored it.</summary>
    ScenePosition = 2,
    PlayerPosition = 3,
    Random = 4,
    ObjectPosition = 5,
    ObjectRotation = 6,
    ObjectScale = 7,
}

/// <summary>A place, direction or size that a step's designer fixes or takes from elsewhere.</summary>
public class EventVector3 : BaseData
{
    public EventVector3ValueType type;
    public Vector3 value;

    /// <summary>Where the game variable is kept.</summary>
    public VariableOrigin origin = VariableOrigin.Global;

    /// <summary>The selected data whose variables count, with the origin "Selected".</summary>
    public StringValue? selectedKey;

    /// <summary>The variables lie on scene objects, not under <see cref="objectID"/>.</summary>
    public bool useObject = true;

    public EventObjectSetting? fromObject;
    public string objectID = "";
    [TarvEditorInfo(isVariableField = true)] public string variableKey = "";

    /// <summary>Bounds of a random vector; each axis is drawn by itself.</summary>
    public float xMin;
    public float xMax;
    public float yMin;
    public float yMax;
    public float zMin;
    public float zMax;

    /// <summary>Whose position, rotation or scale is meant.</summary>
    public EventObjectSetting? sceneObject;

    /// <summary>As its parent sees it, not the world.</summary>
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

    public string GetInfoText() => type switch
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
