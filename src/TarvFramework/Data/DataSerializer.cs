using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Halden;

namespace TarvFramework;

/// <summary>Stores the public fields of an object in a data tree, and reads them back. The name of a field is its key.</summary>
public static class DataSerializer
{
    /// <summary>The key for the class name of an object whose class is chosen in the data.</summary>
    public const string TYPE = "_type";

    private static readonly ConcurrentDictionary<Type, DataField[]> known = new();

    /// <summary>
    /// Returns a tree with the object's public fields. Skips fields that are null, refer to a
    /// destroyed object or have a type that data can't hold.
    /// </summary>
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

    /// <summary>
    /// Reads the object's public fields from a tree. If the tree lacks a field, also under its earlier names, the field keeps its value;
    /// only a field of type <see cref="Layers"/> is then set to the first layer.
    /// </summary>
    public static void SetDataObject(DataObject? data, object? instance)
    {
        if (data == null || instance == null)
            return;
        foreach (var field in FieldsOf(instance))
            field.Read(data, instance);
    }

    /// <summary>
    /// Adds to the list the names of all game variables that an object uses, including those in its nested data objects. Adds no name twice.
    /// </summary>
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

    /// <summary>A field with everything that the serializer needs to know about it. The fields of a class are examined only once.</summary>
    private sealed class DataField(FieldInfo info)
    {
        public readonly FieldInfo Info = info;
        public readonly string Name = info.Name;

        /// <summary>How to read the field, which depends on its declared type; null if data can't hold that type.</summary>
        private readonly FieldKind? kind = FieldKind.Of(info.FieldType);

        /// <summary>
        /// The keys under which data can contain the field: its name, and then its earlier names. If data has several, the last one counts.
        /// </summary>
        private readonly string[] keys = [info.Name, .. info.GetCustomAttributes<OldNameAttribute>().Select(static old => old.Name)];

        private readonly string? inlineKey = info.GetCustomAttribute<OldInlineIfAttribute>()?.Key;

        public readonly bool IsVariable =
            info.GetCustomAttributes<TarvEditorInfoAttribute>().FirstOrDefault()?.isVariableField ?? false;

        /// <summary>
        /// Returns how to write a value of the field, which depends on the value's own class; null if data can't hold that class.
        /// </summary>
        public FieldKind? KindOf(object value) => value.GetType() == Info.FieldType ? kind : FieldKind.Of(value.GetType());

        /// <summary>Sets the field to its value in the data. If the data has none, the field keeps its value.</summary>
        public void Read(DataObject data, object owner)
        {
            if (kind == null)
                return;
            foreach (var key in keys)
                if (kind.Read(data, key, Info, owner, out var value))
                    Info.SetValue(owner, value);
            if (inlineKey == null || !data.Contains(inlineKey))
                return;
            var part = (IBaseData)(Info.GetValue(owner) ?? Activator.CreateInstance(Info.FieldType)!);
            part.SetData(data);
            Info.SetValue(owner, part);
        }
    }
}

/// <summary>Marks a part whose fields were once stored directly in its owner. Data that still has them there can be read.</summary>
/// <param name="key">The name under which one of these fields was stored. The owner must not have a field of its own with this name.</param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class OldInlineIfAttribute(string key) : Attribute
{
    public string Key => key;
}
