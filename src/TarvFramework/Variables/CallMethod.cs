using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The types of value that calls by name can hand over. Stored by number.</summary>
public enum ParameterType { String = 0, Bool = 1, Int = 2, Float = 3, Vector2 = 4, Vector3 = 5 }

// Each class repeats the six values, since a base class would change the order in which they are written.

/// <summary>One parameter of a call.</summary>
public class CallParameter : BaseData
{
    public ParameterType type;
    public string stringValue = "";
    public bool boolValue;
    public int intValue;
    public float floatValue;
    public Vector2 vector2Value;
    public Vector3 vector3Value;

    /// <summary>The value of the chosen type.</summary>
    public object? GetValue() => CallValue.Of(type, stringValue, boolValue, intValue, floatValue, vector2Value, vector3Value);
}

/// <summary>Calls a public method of an object, or a static one of a class, by its name.</summary>
public class CallMethod : BaseData
{
    public string functionName = "";
    public CallParameter[] parameter = [];

    /// <summary>True when the method was found and ran without an error.</summary>
    public bool Call(object instance) => throw new NotImplementedException();

    public bool CallStatic(string className) => throw new NotImplementedException();

    public object? GetReturnValue(object instance) => throw new NotImplementedException();

    public object? GetReturnValueStatic(string className) => throw new NotImplementedException();
}

/// <summary>Sets one field or property.</summary>
public class ChangeField : BaseData
{
    public string fieldName = "";
    public bool isProperty;
    public ParameterType type;
    public string stringValue = "";
    public bool boolValue;
    public int intValue;
    public float floatValue;
    public Vector2 vector2Value;
    public Vector3 vector3Value;

    public object? GetValue() => CallValue.Of(type, stringValue, boolValue, intValue, floatValue, vector2Value, vector3Value);
}

public class ChangeFields : BaseData
{
    public ChangeField[] field = [];

    public void Change(object instance) => throw new NotImplementedException();

    public void ChangeStatic(string className) => throw new NotImplementedException();
}

/// <summary>Asks for the value of one field or property.</summary>
public class CheckField : BaseData
{
    public string fieldName = "";
    public bool isProperty;
    public ParameterType type;
    public string stringValue = "";
    public bool boolValue;
    public int intValue;
    public float floatValue;
    public Vector2 vector2Value;
    public Vector3 vector3Value;

    public object? GetValue() => CallValue.Of(type, stringValue, boolValue, intValue, floatValue, vector2Value, vector3Value);
}

public class CheckFields : BaseData
{
    public Needed needed;
    public CheckField[] field = [];

    public bool Check(object instance) => throw new NotImplementedException();

    public bool CheckStatic(string className) => throw new NotImplementedException();
}

/// <summary>Asks for what a method returns.</summary>
public class CheckMethod : BaseData
{
    public string functionName = "";
    public ParameterType type;
    public string stringValue = "";
    public bool boolValue;
    public int intValue;
    public float floatValue;
    public Vector2 vector2Value;
    public Vector3 vector3Value;
    public CallParameter[] parameter = [];

    public object? GetValue() => CallValue.Of(type, stringValue, boolValue, intValue, floatValue, vector2Value, vector3Value);

    public bool Check(object instance) => throw new NotImplementedException();

    public bool CheckStatic(string className) => throw new NotImplementedException();
}

/// <summary>Reads a field or property of a component, or a static one of its class.</summary>
public class GetFieldValue : BaseData
{
    public string fieldName = "";
    public bool isProperty;

    public object? GetValue(WorldObject? instance, string className, bool isStatic) => throw new NotImplementedException();
}

internal static class CallValue
{
    public static object? Of(ParameterType type, string text, bool yes, int whole, float number, Vector2 point, Vector3 place) => type switch
    {
        ParameterType.String => text,
        ParameterType.Bool => yes,
        ParameterType.Int => whole,
        ParameterType.Float => number,
        ParameterType.Vector2 => point,
        ParameterType.Vector3 => place,
        _ => null,
    };
}
