using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Halden;

/// <summary>The assemblies that can hold classes of the engine, the framework and the game; the runtime's are left out.</summary>
public static class ProgramCode
{
    /// <summary>Loads whatever the program refers to: a class may be named in a file before any code has touched its assembly.</summary>
    public static List<Assembly> Assemblies()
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
