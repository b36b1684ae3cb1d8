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

    public StringValue? selectedKey;

    /// <summary>The variables lie on scene objects, not under <see cref="objectID"/>.</summary>
    public bool useObject = true;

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

    public float GetValue(BaseEvent baseEvent) => type == NumberValueType.Value ? value : throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

/// <summary>A whole number that a step's designer fixes or takes from elsewhere.</summary>
public class EventInteger : BaseData
{
    public NumberValueType type;

    /// <summary>Where the game variable is kept.</summary>
    public VariableOrigin origin = VariableOrigin.Global;

    /// <summary>What becomes of the values when several stores hold the variable.</summary>
    public MultiFloatValueUse multiVariableUseType;

    public StringValue? selectedKey;

    /// <summary>The variables lie on scene objects, not under <see cref="objectID"/>.</summary>
    public bool useObject = true;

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

    public int GetValue(BaseEvent baseEvent) => type == NumberValueType.Value ? value : throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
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
    Value = 0, GameVariable = 1, ScenePosition = 2, PlayerPosition = 3, Random = 4, ObjectPosition = 5, ObjectRotation = 6,
    ObjectScale = 7,
}

/// <summary>A place, direction or size that a step's designer fixes or takes from elsewhere.</summary>
public class EventVector3 : BaseData
{
    public EventVector3ValueType type;
    public Vector3 value;

    /// <summary>Where the game variable is kept.</summary>
    public VariableOrigin origin = VariableOrigin.Global;

    public StringValue? selectedKey;

    /// <summary>The variables lie on scene objects, not under <see cref="objectID"/>.</summary>
    public bool useObject = true;

    public EventObjectSetting? fromObject;
    public string objectID = "";
    [TarvEditorInfo(isVariableField = true)] public string variableKey = "";

    public float xMin;
    public float xMax;
    public float yMin;
    public float yMax;
    public float zMin;
    public float zMax;

    /// <summary>Whose position, rotation or scale is meant.</summary>
    public EventObjectSetting? sceneObject;

    public bool sceneObjectLocal;

    public EventVector3() { }

    public EventVector3(Vector3 value) => this.value = value;

    public Vector3 GetValue(BaseEvent baseEvent) =>
        type == EventVector3ValueType.Value ? value : throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}
