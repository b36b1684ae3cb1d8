using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using Halden;

namespace TarvFramework;

/// <summary>
/// Finds classes by their names, creates objects of them and lists their public fields. Remembers everything that it has found.
/// </summary>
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

    /// <summary>Adds a library that was loaded later, such as a plugin, so that its classes are also found.</summary>
    public void AddLibrary(Assembly library)
    {
        if (!libraries.Contains(library))
            libraries = [.. libraries, library];
    }

    private IEnumerable<Assembly> Modules => ProgramCode.Assemblies().Concat(libraries);

    /// <summary>
    /// Returns the public fields of a class: first its own, in the order of their declaration, then those of its base classes.
    /// </summary>
    public FieldInfo[] GetFields(Type type) => fieldInfos.GetOrAdd(type, static type =>
    {
        var fields = new List<FieldInfo>();
        for (var at = type; at != null; at = at.BaseType)
            fields.AddRange(at.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
                .OrderBy(field => field.MetadataToken));
        return [.. fields];
    });

    /// <summary>Returns the value of the public field or property with this name; null if there is none, for example because the name is empty.</summary>
    public static object? Read(object thing, string name) =>
        thing.GetType().GetField(name) is { } field ? field.GetValue(thing) : thing.GetType().GetProperty(name)?.GetValue(thing);

    /// <summary>
    /// Copies each field that has the same name and type in both objects, unless its value is null. Some settings
    /// seem unused, because only this method reads them.
    /// </summary>
    public void CopyFields(object from, object to)
    {
        foreach (var field in GetFields(from.GetType()))
            if (field.GetValue(from) is { } value && to.GetType().GetField(field.Name) is { } same && same.FieldType == field.FieldType)
                same.SetValue(to, value);
    }

    /// <summary>
    /// Returns the class with this full name; null if there is none. The framework's own classes come before others with the same name.
    /// </summary>
    public Type? SerializerGetType(string typeName) => reflectionType.TryGetValue(typeName, out var known) ? known
        : Keep(typeName, typeof(ReflectionTypeHandler).Assembly.GetType(typeName)
            ?? Modules.Select(module => module.GetType(typeName)).FirstOrDefault(type => type != null));

    /// <summary>
    /// Returns the public class with this name; null if there is none. A name with a dot has to be the full one, with the namespace.
    /// </summary>
    public Type? GetType(string className) => GetType(className, typeof(object));

    /// <summary>
    /// Returns the public class with this name that derives from <paramref name="baseType"/> or implements it; null if there is none. If
    /// the name is a full name, or if an earlier call has already found it, the base type isn't checked, so the caller has to check it.
    /// </summary>
    public Type? GetType(string className, Type baseType) => className.Contains('.') ? SerializerGetType(className)
        : reflectionType.TryGetValue(className, out var known) ? known
        : Keep(className, Modules.SelectMany(module => module.GetTypes()).FirstOrDefault(type =>
            type is { IsClass: true, IsPublic: true } && type.Name == className && baseType.IsAssignableFrom(type)));

    private Type? Keep(string name, Type? found) => found == null ? null : reflectionType.GetOrAdd(name, found);

    /// <summary>
    /// Returns the public method with exactly these parameter types, static or not; null if there is none. The search of .NET itself is
    /// less strict: for an int, it would also return a method that takes a float.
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

    /// <summary>
    /// Creates an object with the constructor that has no parameters; null if there is none. For
    /// strings, returns an empty text. For value types, returns a value whose fields are all 0.
    /// </summary>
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
            // Other ways to create an object first generate code for its class. This would delay the
            // game's start by a millisecond per class.
            return Activator.CreateInstance(type);
        }
        catch (TargetInvocationException error)
        {
            ExceptionDispatchInfo.Throw(error.InnerException!);
            throw;
        }
    }

    /// <summary>
    /// Creates an object with the constructor for the given types; null if there is none.
    /// Always pass the same types for a class, since its constructor is remembered.
    /// </summary>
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
