using System;
using System.Collections.Generic;
using System.Linq;

namespace Halden;

/// <summary>Finds classes in all assemblies of the program by the simple or full names that files contain.</summary>
internal static class ClassNames
{
    private static readonly Lazy<ILookup<string, Type>> bySimpleName = new(() => AllTypes().ToLookup(type => type.Name));

    /// <summary>
    /// Returns the class that has the given name, with or without its namespace, and that derives from <paramref name="derivedFrom"/>. Null if
    /// there is none, or if several classes fit a name without a namespace.
    /// </summary>
    public static Type? Find(string name, Type derivedFrom)
    {
        Type? found = null;
        foreach (var type in bySimpleName.Value[name[(name.LastIndexOfAny(['.', '+']) + 1)..]])
        {
            if (!derivedFrom.IsAssignableFrom(type) || type.IsAbstract || type.ContainsGenericParameters)
                continue;
            if (type.FullName == name)
                return type;
            if (type.Name != name)
                continue;
            if (found != null)
                return null;
            found = type;
        }
        return found;
    }

    /// <summary>Returns a class's simple name if no other class has it, otherwise the full name.</summary>
    public static string NameOf(Type type) => Find(type.Name, typeof(object)) == type ? type.Name : type.FullName!;

    private static IEnumerable<Type> AllTypes() => ProgramCode.Assemblies().SelectMany(assembly => assembly.GetTypes());
}
