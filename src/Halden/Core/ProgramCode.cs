using System;
using System.Collections.Generic;
using System.IO;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;

namespace Halden;

/// <summary>
/// The program's own code: the engine and every assembly that builds on it. Data files can only refer to classes in these assemblies.
/// </summary>
public static class ProgramCode
{
    private static readonly Lazy<List<Assembly>> assemblies = new(Load);

    /// <summary>
    /// Returns all assemblies of the program's own code, but none from packages. Loads even assemblies that no code has
    /// used yet, since a data file may name their classes.
    /// </summary>
    public static IReadOnlyList<Assembly> Assemblies() => assemblies.Value;

    private static List<Assembly> Load()
    {
        var found = new List<Assembly> { typeof(World).Assembly };
        foreach (var name in FindIn(AppContext.BaseDirectory))
            found.Add(Assembly.Load(new AssemblyName(name)));
        return found;
    }

    /// <summary>
    /// Returns the names of all assemblies in a folder that use the engine, directly or through
    /// another assembly. The engine itself isn't included.
    /// </summary>
    public static List<string> FindIn(string folder)
    {
        // Only reads which assemblies each file refers to. Loading all files as code would take
        // long, and most of them don't use the engine.
        var waiting = new Dictionary<string, HashSet<string>>();
        foreach (var file in Directory.EnumerateFiles(folder, "*.dll"))
            waiting[Path.GetFileNameWithoutExtension(file)] = ReferencesOf(file);
        var found = new List<string> { typeof(World).Assembly.GetName().Name! };
        for (var i = 0; i < found.Count; i++)
            foreach (var (name, references) in waiting)
                // Dictionaries allow removing entries during a loop.
                if (references.Contains(found[i]) && waiting.Remove(name))
                    found.Add(name);
        found.RemoveAt(0);
        return found;
    }

    private static HashSet<string> ReferencesOf(string file)
    {
        var references = new HashSet<string>();
        using var content = new PEReader(File.OpenRead(file));
        if (!content.HasMetadata)
            return references;
        var names = content.GetMetadataReader();
        foreach (var reference in names.AssemblyReferences)
            references.Add(names.GetString(names.GetAssemblyReference(reference).Name));
        return references;
    }
}
