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

public class FloatValue : BaseData
{
    public NumberValueType type;
    public string name = "";
    public bool isInt;
    [TarvEditorInfo(TarvDataType.Formula)] public int id;
    public float initialValue;

    /// <summary>Seconds.</summary>
    public float offset;
    public bool isUTC;
    public float value;
    public float value2;
    public Rounding rounding;

    public FloatValue() { }

    public FloatValue(float value) => this.value = value;

    public float GetValue() => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

public class StringValue : BaseData
{
    public StringValueType type;
    public string value = "";

    public string GetValue() => throw new NotImplementedException();
}

public class Vector3Value : BaseData
{
    public Vector3ValueType type;
    public Vector3 value;
    public string variableKey = "";
    public float xMin;
    public float xMax;
    public float yMin;
    public float yMax;
    public float zMin;
    public float zMax;

    public Vector3Value() { }

    public Vector3Value(Vector3 value) => this.value = value;

    public Vector3 GetValue() => throw new NotImplementedException();
}

public class RandomVector3 : BaseData
{
    public Vector3 min;
    public Vector3 max;

    public Vector3 GetValue() => throw new NotImplementedException();
}

public class RandomFloat : BaseData
{
    public float min;
    public float max;
    public Rounding rounding;
}

public class RandomInt : BaseData;

public class NearestCheck : Script;
