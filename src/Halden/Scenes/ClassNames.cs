using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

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

    private static IEnumerable<Type> AllTypes() => ProgramAssemblies().SelectMany(assembly => assembly.GetTypes());

    /// <summary>Loads whatever the program refers to: a class may be named in a file before any code has touched its assembly.</summary>
    private static List<Assembly> ProgramAssemblies()
    {
        var engine = typeof(World).Assembly;
        var found = new List<Assembly>();
        var seen = new HashSet<string>();
        var open = new Queue<Assembly>(AppDomain.CurrentDomain.GetAssemblies());
        while (open.TryDequeue(out var assembly))
        {
            if (assembly.IsDynamic || IsPlatform(assembly.GetName().Name) || !seen.Add(assembly.FullName!))
                continue;
            var references = assembly.GetReferencedAssemblies();
            if (assembly == engine || references.Any(name => name.Name == engine.GetName().Name))
                found.Add(assembly);
            foreach (var reference in references)
                if (!IsPlatform(reference.Name) && !seen.Contains(reference.FullName))
                    open.Enqueue(Assembly.Load(reference));
        }
        return found;
    }

    private static bool IsPlatform(string? name) =>
        name == null || name.StartsWith("System", StringComparison.Ordinal) || name.StartsWith("Microsoft", StringComparison.Ordinal) ||
        name is "mscorlib" or "netstandard" or "WindowsBase";
}
