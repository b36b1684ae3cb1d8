using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Halden;

namespace TarvFramework;

/// <summary>
/// The type of a value for a method, field or property. Stored data contains this enum's numeric values, so they must not change.
/// </summary>
public enum ParameterType { String = 0, Bool = 1, Int = 2, Float = 3, Vector2 = 4, Vector3 = 5 }

/// <summary>A value of a type that data can choose.</summary>
public abstract class TypedValue : BaseData
{
    public ParameterType type;
    public string stringValue = "";
    public bool boolValue;
    public int intValue;
    public float floatValue;
    public Vector2 vector2Value;
    public Vector3 vector3Value;

    /// <summary>Returns the value of the chosen type.</summary>
    public object? GetValue() => type switch
    {
        ParameterType.String => stringValue,
        ParameterType.Bool => boolValue,
        ParameterType.Int => intValue,
        ParameterType.Float => floatValue,
        ParameterType.Vector2 => vector2Value,
        ParameterType.Vector3 => vector3Value,
        _ => null,
    };
}

/// <summary>A value that is passed to a method.</summary>
public class CallParameter : TypedValue;

/// <summary>Calls a public method of an object by its name, or a static one of a class.</summary>
public class CallMethod : BaseData
{
    /// <summary>The name of the method. It has to be public.</summary>
    public string functionName = "";

    /// <summary>The parameters for the method. Their types have to match exactly.</summary>
    public CallParameter[] parameter = [];

    /// <summary>Returns true if the method was found and ran without an error.</summary>
    public bool Call(object? instance) => CallByName.Method(instance?.GetType(), instance, functionName, parameter, out _);

    public bool CallStatic(string className) => CallByName.Method(CallByName.Class(className), null, functionName, parameter, out _);

    public object? GetReturnValue(object? instance)
    {
        CallByName.Method(instance?.GetType(), instance, functionName, parameter, out var result);
        return result;
    }

    public object? GetReturnValueStatic(string className)
    {
        CallByName.Method(CallByName.Class(className), null, functionName, parameter, out var result);
        return result;
    }
}

/// <summary>The name of a field or property, and its new value.</summary>
public class ChangeField : TypedValue
{
    public string fieldName = "";

    /// <summary>Whether the name refers to a property instead of a field. Private fields and properties are also found.</summary>
    public bool isProperty;
}

public class ChangeFields : BaseData
{
    public ChangeField[] field = [];

    public override string GetInfoText() => CallByName.List(field.Select(static one => one.fieldName));

    public void Change(object? instance) => Change(instance?.GetType(), instance);

    public void ChangeStatic(string className) => Change(CallByName.Class(className), null);

    private void Change(Type? type, object? instance)
    {
        if (type != null)
            foreach (var entry in field)
                CallByName.Write(type, instance, entry.fieldName, entry.isProperty, entry.GetValue());
    }
}

/// <summary>The name of a field or property, and the value that it must have.</summary>
public class CheckField : TypedValue
{
    public string fieldName = "";

    /// <summary>Whether the name refers to a property instead of a field. Private fields and properties are also found.</summary>
    public bool isProperty;
}

public class CheckFields : BaseData
{
    public Needed needed;
    public CheckField[] field = [];

    public override string GetInfoText() => CallByName.List(field.Select(static one => one.fieldName));

    public bool Check(object? instance) => Check(instance?.GetType(), instance);

    public bool CheckStatic(string className) => Check(CallByName.Class(className), null);

    private bool Check(Type? type, object? instance) => type != null && needed.Holds(field, (type, instance), static (entry, at) =>
        CallByName.Read(at.type, at.instance, entry.fieldName, entry.isProperty, out var found) && found != null && found.Equals(entry.GetValue()));
}

/// <summary>The name of a method, and the value that it must return.</summary>
public class CheckMethod : TypedValue
{
    public string functionName = "";

    /// <summary>The parameters for the method. Their types have to match exactly.</summary>
    public CallParameter[] parameter = [];

    public bool Check(object? instance) => Check(instance?.GetType(), instance);

    public bool CheckStatic(string className) => Check(CallByName.Class(className), null);

    private bool Check(Type? type, object? instance) =>
        CallByName.Method(type, instance, functionName, parameter, out var result) && result != null && result.Equals(GetValue());
}

/// <summary>Reads a field or property of a component, or a static one of any class.</summary>
public class GetFieldValue : BaseData
{
    public string fieldName = "";

    /// <summary>Whether the name refers to a property instead of a field. Private fields and properties are also found.</summary>
    public bool isProperty;

    public object? GetValue(WorldObject? instance, string className, bool isStatic)
    {
        if (className == "")
            return null;
        if (Tarv.Core.TypeHandler.GetType(className, isStatic ? typeof(object) : typeof(Component)) is not { } type)
        {
            EngineLog.Warning($"Component type not found: {className}");
            return null;
        }
        var component = isStatic ? null : ComponentHelper.Get(instance, className);
        if (component == null && !isStatic)
            return null;
        CallByName.Read(type, component, fieldName, isProperty, out var value, "Getting {0} value failed");
        return value;
    }
}

/// <summary>Calls methods, and reads or changes fields and properties, by their names. If this fails, only logs a warning.</summary>
internal static class CallByName
{
    /// <summary>Returns the names of fields as an editor shows them after the name of their class, for example ": speed, range".</summary>
    public static string List(IEnumerable<string> names) =>
        string.Join(", ", names.Where(static name => name != "")) is { Length: > 0 } list ? $": {list}" : "";

    private const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic;

    private static string Asker => Tarv.Core.RunningEvent is { } running ? $" ({running.Place})" : "";

    public static Type? Class(string className)
    {
        if (className == "")
            return null;
        var type = Tarv.Core.TypeHandler.GetType(className);
        if (type == null)
            EngineLog.Warning($"Class not found: {className}{Asker}");
        return type;
    }

    /// <summary>
    /// Calls a method, and returns whether that has worked. If several methods have the same name, the
    /// types of the parameters decide between them.
    /// </summary>
    public static bool Method(Type? type, object? instance, string name, CallParameter[] parameters, out object? result)
    {
        result = null;
        if (type == null || name == "")
            return false;
        var values = Array.ConvertAll(parameters, static parameter => parameter.GetValue());
        // Only exact types match. Otherwise a whole number would also fit a float parameter, and two methods could be equally good.
        var method = type.GetMethod(name,
            BindingFlags.Public | BindingFlags.Static | BindingFlags.ExactBinding | (instance == null ? 0 : BindingFlags.Instance),
            Array.ConvertAll(values, static value => value?.GetType() ?? typeof(object)));
        if (method == null)
        {
            EngineLog.Warning($"Method not found ({type.FullName}): {name}{Asker}");
            return false;
        }
        try
        {
            // Without DoNotWrapExceptions, the log would only say that the call has failed, not why.
            result = method.Invoke(instance, BindingFlags.DoNotWrapExceptions, null, values, null);
            return true;
        }
        catch (Exception error)
        {
            Failed("Method call failed", type, name, error);
            return false;
        }
    }

    public static void Write(Type type, object? instance, string name, bool isProperty, object? value)
    {
        if (Find(type, instance, name, isProperty) is not { } member)
            return;
        try
        {
            if (member is PropertyInfo property)
                property.SetValue(instance, value, BindingFlags.DoNotWrapExceptions, null, null, null);
            else
                ((FieldInfo)member).SetValue(instance, value);
        }
        catch (Exception error)
        {
            Failed(isProperty ? "Property change failed" : "Field change failed", type, name, error);
        }
    }

    /// <param name="failure">The message for the log if the value can't be read; empty for the standard one. {0} in
    /// it is replaced with "field" or "property".</param>
    public static bool Read(Type type, object? instance, string name, bool isProperty, out object? value, string failure = "")
    {
        value = null;
        if (Find(type, instance, name, isProperty) is not { } member)
            return false;
        try
        {
            value = member is PropertyInfo property
                ? property.GetValue(instance, BindingFlags.DoNotWrapExceptions, null, null, null) : ((FieldInfo)member).GetValue(instance);
            return true;
        }
        catch (Exception error)
        {
            Failed(failure != "" ? string.Format(failure, isProperty ? "property" : "field")
                : isProperty ? "Property change failed" : "Field change failed", type, name, error);
            return false;
        }
    }

    private static MemberInfo? Find(Type type, object? instance, string name, bool isProperty)
    {
        if (name == "")
            return null;
        var among = Any | (instance == null ? BindingFlags.Static : BindingFlags.Instance);
        MemberInfo? member = isProperty ? type.GetProperty(name, among) : type.GetField(name, among);
        if (member == null)
            EngineLog.Warning($"{(isProperty ? "Property" : "Field")} not found ({type.FullName}): {name}");
        return member;
    }

    private static void Failed(string what, Type type, string name, Exception error) =>
        EngineLog.Warning($"{what} ({type.FullName}): {name}\n{error.Message}\n{error.StackTrace}");
}
