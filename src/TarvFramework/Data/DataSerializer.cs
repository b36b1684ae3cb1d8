using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Halden;

namespace TarvFramework;

/// <summary>Writes an object's public fields into a data tree and fills them from one, each under its own name.</summary>
public static class DataSerializer
{
    /// <summary>The key under which an object of a class chosen in the data carries the name of its class.</summary>
    public const string TYPE = "_type";

    private static readonly ConcurrentDictionary<Type, DataField[]> known = new();

    /// <summary>Fields that hold none, or something destroyed, are left out.</summary>
    public static DataObject GetDataObject(object? instance)
    {
        var data = new DataObject();
        if (instance == null)
            return data;
        foreach (var field in FieldsOf(instance))
            if (field.Info.GetValue(instance).Alive() is { } value)
            {
                if (field.KindOf(value) is { } kind)
                    kind.Write(data, field.Name, value);
                else
                    EngineLog.Warning($"Warning: Data type of field {field.Name} not supported ({field.Info.FieldType.Name})");
            }
        return data;
    }

    /// <summary>Fields whose keys the tree lacks keep their values.</summary>
    public static void SetDataObject(DataObject? data, object? instance)
    {
        if (data == null || instance == null)
            return;
        foreach (var field in FieldsOf(instance))
            if (field.Kind != null && field.Kind.Read(data, field.Info, instance, out var value))
                field.Info.SetValue(instance, value);
    }

    /// <summary>Adds the names of game variables that the object and the data objects inside it hold, each once.</summary>
    public static void GetGameVariables(object instance, List<string> variables)
    {
        foreach (var field in FieldsOf(instance))
            switch (field.Info.GetValue(instance))
            {
                case string name when field.IsVariable:
                    AddVariable(name, variables);
                    break;
                case string[] names when field.IsVariable:
                    foreach (var name in names)
                        AddVariable(name, variables);
                    break;
                case IBaseData part:
                    GetGameVariables(part, variables);
                    break;
                case IBaseData?[] parts:
                    foreach (var part in parts)
                        if (part != null)
                            GetGameVariables(part, variables);
                    break;
            }
    }

    private static void AddVariable(string? name, List<string> variables)
    {
        if (!string.IsNullOrEmpty(name) && !variables.Contains(name))
            variables.Add(name);
    }

    private static DataField[] FieldsOf(object instance) => known.GetOrAdd(instance.GetType(), static type =>
        [.. ReflectionTypeHandler.Instance.GetFields(type).Select(info => new DataField(info))]);

    /// <summary>What the serializer needs to know of a field, found once for each class.</summary>
    private sealed class DataField(FieldInfo info)
    {
        public readonly FieldInfo Info = info;
        public readonly string Name = info.Name;

        /// <summary>By the declared type, as reading decides; none for a type that data can't hold.</summary>
        public readonly FieldKind? Kind = FieldKind.Of(info.FieldType);

        public readonly bool IsVariable =
            info.GetCustomAttributes<TarvEditorInfoAttribute>().FirstOrDefault()?.isVariableField ?? false;

        /// <summary>By the value itself, as writing decides.</summary>
        public FieldKind? KindOf(object value) => value.GetType() == Info.FieldType ? Kind : FieldKind.Of(value.GetType());
    }
}
