/*
 * Holds settings that refer to methods, fields and properties by name. Entries combine such a name
 * with a ParameterType, with CallParameter values or with both, and ChangeFields and CheckFields
 * group their entries in arrays. Names start empty and arrays without elements, so a new object
 * contains no null in them.
 */
using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// String is 0, so a type field that nothing sets means String.
/// </summary>
public enum ParameterType { String = 0, Bool = 1, Int = 2, Float = 3, Vector2 = 4, Vector3 = 5 }

public class CallParameter : BaseData
{
    /// <summary>
    /// Changing the type neither converts nor clears the fields below: a parameter switched from
    /// Int to String keeps its intValue.
    /// </summary>
    public ParameterType type;
    public string stringValue = "";
    public bool boolValue;
    public int intValue;
    public float floatValue;
    public Vector2 vector2Value;
    public Vector3 vector3Value;
}

public class CallMethod : BaseData
{
    public string functionName = "";
    public CallParameter[] parameter = [];

    public void Call(Script script) => throw new NotImplementedException();
}

public class ChangeField : BaseData
{
    public string fieldName = "";
    public bool isProperty;
    public ParameterType type;

    public void Change(Combatant c) => throw new NotImplementedException();
}

public class ChangeFields : BaseData
{
    public ChangeField[] field = [];

    public void Change(Combatant c) => throw new NotImplementedException();
}

public class CheckField : BaseData
{
    public string fieldName = "";
    public bool isProperty;
    public ParameterType type;

    public bool Check() => throw new NotImplementedException();
}

public class CheckFields : BaseData
{
    public Needed needed;
    public CheckField[] field = [];

    public bool Check() => throw new NotImplementedException();
}

public class CheckMethod : BaseData
{
    public string functionName = "";
    public ParameterType type;
    public CallParameter[] parameter = [];

    public bool Check() => throw new NotImplementedException();
}

public class GetFieldValue : BaseData
{
    public string fieldName = "";
    public bool isProperty;
}
