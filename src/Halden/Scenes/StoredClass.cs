using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Reflection;

namespace Halden;

/// <summary>A field or property whose value is stored in files and copied with its object.</summary>
internal sealed class StoredField(MemberInfo member, string name, ValueForm form)
{
    private readonly FieldInfo? field = member as FieldInfo;
    private readonly PropertyInfo? property = member as PropertyInfo;

    public string Name => name;

    public ValueForm Form => form;

    public string[] OldNames { get; } = [.. NamesOf(member)];

    /// <summary>Whether the field's text is stored in a file of its own, beside the asset's file.</summary>
    public bool InOwnFile { get; } = member.IsDefined(typeof(OwnFileAttribute), false);

    /// <summary>Whether null in a file is an error for this field. References to other objects may always be null.</summary>
    public bool NeedsValue => Form is not ReferenceForm && None.ReadState == NullabilityState.NotNull;

    /// <summary>Whether the items of this field's list can't be null, so that a null in a file is an error.</summary>
    public bool NeedsItems => (None.ElementType ?? None.GenericTypeArguments[0]).ReadState == NullabilityState.NotNull;

    /// <summary>
    /// Says whether the code allows null for this field and for the items of its list. Only looked up when a file contains null, which is rare.
    /// </summary>
    private NullabilityInfo None => this.field != null ? new NullabilityInfoContext().Create(this.field) : new NullabilityInfoContext().Create(property!);

    public object? Get(object owner) => field != null ? field.GetValue(owner) : property!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (field != null)
            field.SetValue(owner, value);
        else
            property!.SetValue(owner, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    private static IEnumerable<string> NamesOf(MemberInfo member)
    {
        foreach (var old in member.GetCustomAttributes<OldNameAttribute>(false))
            yield return old.Name;
    }
}

/// <summary>The stored fields of a class, with those of its base classes first. Looked up only once for each class.</summary>
internal sealed class StoredClass
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, StoredClass> known = new();

    private const int Deepest = 200;

    public StoredField[] Fields { get; }

    private StoredClass(Type type)
    {
        var fields = new List<StoredField>();
        Collect(type, fields);
        Fields = [.. fields];
    }

    public static StoredClass Of(Type type) => known.GetOrAdd(type, static type => new StoredClass(type));

    public StoredField? Find(string name)
    {
        foreach (var field in Fields)
            if (field.Name == name)
                return field;
        foreach (var field in Fields)
            if (Array.IndexOf(field.OldNames, name) >= 0)
                return field;
        return null;
    }

    /// <summary>
    /// Creates an object with the default values from its constructor. If all constructors have parameters, passes 0 or null for each.
    /// </summary>
    public static object Construct(Type type)
    {
        if (type.IsValueType || type.GetConstructor(Declared, []) != null)
            return Activator.CreateInstance(type, nonPublic: true)!;
        ConstructorInfo? shortest = null;
        foreach (var constructor in type.GetConstructors(Declared))
            if (shortest == null || constructor.GetParameters().Length < shortest.GetParameters().Length)
                shortest = constructor;
        if (shortest == null || type.IsAbstract)
            throw new InvalidOperationException($"{type.Name} can't be created: it is abstract or has no constructor.");
        var arguments = Array.ConvertAll(shortest.GetParameters(), parameter =>
            parameter.ParameterType.IsValueType ? Activator.CreateInstance(parameter.ParameterType) : null);
        return shortest.Invoke(BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }

    /// <summary>Throws if plain objects are nested too deeply, since storing an object that contains itself would never end.</summary>
    public static void CheckDepth(int depth, object at)
    {
        if (depth > Deepest)
            throw new InvalidOperationException(
                $"The stored fields of {at.GetType().Name} lead back to itself. Mark the one that does with [NotStored].");
    }

    private static void Collect(Type type, List<StoredField> into)
    {
        if (type.BaseType is { } parent && parent != typeof(object) && parent != typeof(ValueType))
            Collect(parent, into);
        foreach (var field in type.GetFields(Declared))
            if (IsStored(field) && ValueForm.For(field.FieldType) is { } form)
                into.Add(new StoredField(field, NameOf(field), form));
        foreach (var property in type.GetProperties(Declared))
            if (property.IsDefined(typeof(StoredAttribute), false) && ValueForm.For(property.PropertyType) is { } form)
                into.Add(new StoredField(property, LowerFirst(property.Name), form));
    }

    private static bool IsStored(FieldInfo field) =>
        field.IsDefined(typeof(StoredAttribute), false) ||
        field is { IsPublic: true, IsInitOnly: false } && !field.IsDefined(typeof(NotStoredAttribute), false);

    /// <summary>
    /// Returns the name under which a field is stored. For "[field: Stored] public float Speed { get; set; }" that is "speed".
    /// </summary>
    private static string NameOf(FieldInfo field) =>
        field.Name.StartsWith('<') ? LowerFirst(field.Name[1..field.Name.IndexOf('>')]) : field.Name;

    private static string LowerFirst(string name) => char.ToLowerInvariant(name[0]) + name[1..];
}
