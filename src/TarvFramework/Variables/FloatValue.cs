using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum NumberValueType
{
    Value = 0, GameVariable = 1, StoredPreference = 2, Formula = 3, GameTime = 4, TimeOfDay = 5, DateAndTime = 6, Random = 7,
}

public enum StringValueType { Value = 0, GameVariable = 1, StoredPreference = 2, SceneName = 3 }

public enum Vector3ValueType { Value = 0, GameVariable = 1, ScenePosition = 2, PlayerPosition = 3, Random = 4 }

/// <summary>A number that designers fix or take from elsewhere.</summary>
public class FloatValue : BaseData
{
    public NumberValueType type;

    /// <summary>The key of the game variable or stored preference.</summary>
    [TarvEditorInfo(isVariableField = true)] public string name = "";

    /// <summary>The stored preference is a whole number.</summary>
    public bool isInt;

    [TarvEditorInfo(TarvDataType.Formula)] public int id;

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

    public FloatValue() { }

    public FloatValue(float value) => this.value = value;

    public float GetValue(Combatant? user, Combatant? target) => GetValue(user, target, null, null);

    public float GetValue(Combatant? user, Combatant? target, VariableHandler? localVariables, SelectedDataHandler? selectedData) =>
        type == NumberValueType.Value ? value : throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

/// <summary>A text that designers fix or take from elsewhere.</summary>
public class StringValue : BaseData
{
    public StringValueType type;

    /// <summary>The text itself, or the key of the game variable or stored preference.</summary>
    public string value = "";

    public StringValue() { }

    public StringValue(string value) => this.value = value;

    public string GetValue() => type == StringValueType.Value ? value : throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

/// <summary>A place or direction that designers fix or take from elsewhere.</summary>
public class Vector3Value : BaseData
{
    public Vector3ValueType type;
    public Vector3 value;
    [TarvEditorInfo(isVariableField = true)] public string variableKey = "";

    public float xMin;
    public float xMax;
    public float yMin;
    public float yMax;
    public float zMin;
    public float zMax;

    public Vector3Value() { }

    public Vector3Value(Vector3 value) => this.value = value;

    public Vector3 GetValue() => type == Vector3ValueType.Value ? value : throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

// Both ends belong to each of these ranges.

public class RandomVector3 : BaseData
{
    public Vector3 min;
    public Vector3 max;

    public Vector3 GetValue() => new(Chance.Float(min.X, max.X), Chance.Float(min.Y, max.Y), Chance.Float(min.Z, max.Z));
}

public class RandomFloat : BaseData
{
    public float min;
    public float max;
    public Rounding rounding;

    public float GetValue() => ValueHelper.GetRounded(Chance.Float(min, max), rounding);
}

public class RandomInt : BaseData
{
    public int min;
    public int max;

    public int GetValue() => Chance.Int(min, max + 1);
}

/// <summary>Whether the nearest one may be this.</summary>
public delegate bool NearestCheck<T>(T component) where T : Component;
