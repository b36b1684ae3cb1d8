using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using Halden;

namespace TarvFramework;

/// <summary>Finds classes by name, makes their objects and lists their public fields; what was found once is kept.</summary>
public sealed class ReflectionTypeHandler
{
    private readonly ConcurrentDictionary<string, Type> reflectionType = new(StringComparer.Ordinal);
    private readonly ConcurrentDictionary<Type, FieldInfo[]> fieldInfos = new();
    private readonly ConcurrentDictionary<(Type, string), (MethodInfo Method, Type[] Parameters)[]> methods = new();
    private readonly ConcurrentDictionary<Type, bool> emptyConstructors = new();
    private readonly ConcurrentDictionary<Type, ConstructorInvoker> constructors = new();

    private Assembly[] libraries = [];

    private ReflectionTypeHandler() { }

    public static ReflectionTypeHandler Instance { get; } = new();

    /// <summary>Lets the classes of a library that was loaded later, as plugins are, be found too.</summary>
    public void AddLibrary(Assembly library)
    {
        if (!libraries.Contains(library))
            libraries = [.. libraries, library];
    }

    private IEnumerable<Assembly> Modules => ProgramCode.Assemblies().Concat(libraries);

    /// <summary>The public fields that an object of the class has: the class's own first, as declared, then its base's.</summary>
    public FieldInfo[] GetFields(Type type) => fieldInfos.GetOrAdd(type, static type =>
    {
        var fields = new List<FieldInfo>();
        for (var at = type; at != null; at = at.BaseType)
            fields.AddRange(at.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
                .OrderBy(field => field.MetadataToken));
        return [.. fields];
    });

    /// <summary>
    /// Hands values over to the fields of the same name and type. Both then share what the values refer to; what is none
    /// leaves the other's value as it was. Settings of menu parts, players' controls and cameras are read through this alone, so
    /// that a search for their readers finds none: look for the name in the class that gets them.
    /// </summary>
    public void CopyFields(object from, object to)
    {
        foreach (var field in GetFields(from.GetType()))
            if (field.GetValue(from) is { } value && to.GetType().GetField(field.Name) is { } same && same.FieldType == field.FieldType)
                same.SetValue(to, value);
    }

    /// <summary>The class of a full name; the framework's own comes before others of that name.</summary>
    public Type? SerializerGetType(string typeName) => reflectionType.TryGetValue(typeName, out var known) ? known
        : Keep(typeName, typeof(ReflectionTypeHandler).Assembly.GetType(typeName)
            ?? Modules.Select(module => module.GetType(typeName)).FirstOrDefault(type => type != null));

    /// <summary>The public class of a simple name, or of a full name when the text has a point.</summary>
    public Type? GetType(string className) => GetType(className, typeof(object));

    /// <summary>The same among the classes that derive from or implement a type. A name found before is answered whatever it derives from.</summary>
    public Type? GetType(string className, Type baseType) => className.Contains('.') ? SerializerGetType(className)
        : reflectionType.TryGetValue(className, out var known) ? known
        : Keep(className, Modules.SelectMany(module => module.GetTypes()).FirstOrDefault(type =>
            type is { IsClass: true, IsPublic: true } && type.Name == className && baseType.IsAssignableFrom(type)));

    private Type? Keep(string name, Type? found) => found == null ? null : reflectionType.GetOrAdd(name, found);

    /// <summary>
    /// The public method that takes exactly these types, static ones included. The runtime's own search would also
    /// take a method with a float for an int.
    /// </summary>
    public MethodInfo? GetMethod(Type type, string name, params ReadOnlySpan<Type> parameters)
    {
        var found = methods.GetOrAdd((type, name), static key =>
            [.. from method in key.Item1.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.FlattenHierarchy)
                where method.Name == key.Item2 && !method.ContainsGenericParameters
                select (method, Array.ConvertAll(method.GetParameters(), parameter => parameter.ParameterType))]);
        foreach (var (method, taken) in found)
            if (parameters.SequenceEqual(taken))
                return method;
        return null;
    }

    /// <summary>An object made without arguments, the empty text, or a zero value; none when the class can't be made so.</summary>
    public object? CreateInstance(Type? type)
    {
        if (type == null)
            return null;
        if (type == typeof(string))
            return "";
        if (type.IsValueType)
            return RuntimeHelpers.GetUninitializedObject(type);
        if (!emptyConstructors.GetOrAdd(type, static type => !type.IsAbstract && type.GetConstructor([]) != null))
            return null;
        try
        {
            // Of all ways the only one that needs no code made for each class, which would cost a start a millisecond each.
            return Activator.CreateInstance(type);
        }
        catch (TargetInvocationException error)
        {
            ExceptionDispatchInfo.Throw(error.InnerException!);
            throw;
        }
    }

    /// <summary>An object made with arguments. The constructor that was found first for a class serves all later calls.</summary>
    public object? CreateInstance(Type? type, Type[] constTypes, object?[] constValues)
    {
        if (type == null)
            return null;
        if (!constructors.TryGetValue(type, out var constructor))
        {
            if (type.IsAbstract || type.GetConstructor(constTypes) is not { } found)
                return null;
            constructors[type] = constructor = ConstructorInvoker.Create(found);
        }
        return constructor.Invoke(constValues.AsSpan());
    }
}
