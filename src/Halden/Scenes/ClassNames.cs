using System;
using System.Collections.Generic;
using System.Linq;

namespace Halden;

/// <summary>Finds classes by the simple or full name that files give them, in all assemblies of the program.</summary>
internal static class ClassNames
{
    private static readonly Lazy<ILookup<string, Type>> bySimpleName = new(() => AllTypes().ToLookup(type => type.Name));

    /// <summary>None when there is no such class, or several of that simple name.</summary>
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

    /// <summary>The simple name where it is enough.</summary>
    public static string NameOf(Type type) => Find(type.Name, typeof(object)) == type ? type.Name : type.FullName!;

    private static IEnumerable<Type> AllTypes() => ProgramCode.Assemblies().SelectMany(assembly => assembly.GetTypes());
}
