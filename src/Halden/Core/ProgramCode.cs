using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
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
        // A program that was published as a single file has no other files to look at.
        var isSingleFile = found[0].Location == "";
        foreach (var name in isSingleFile ? FindBelow(Assembly.GetEntryAssembly()!) : FindIn(AppContext.BaseDirectory))
            if (TryLoad(new(name)) is { } assembly)
                found.Add(assembly);
        return found;
    }

    /// <summary>Returns null if the program has no such assembly. Its file can be left over from another version of the program.</summary>
    private static Assembly? TryLoad(AssemblyName name)
    {
        try
        {
            return Assembly.Load(name);
        }
        catch (FileNotFoundException)
        {
            return null;
        }
    }

    /// <summary>
    /// Returns the names of all assemblies in a folder that use the engine, directly or through
    /// another assembly. The engine itself isn't included.
    /// </summary>
    public static List<string> FindIn(string folder)
    {
        // Only reads which assemblies each file refers to. Loading all files as code would take
        // long, and most of them don't use the engine.
        var references = new Dictionary<string, HashSet<string>>();
        foreach (var file in Directory.EnumerateFiles(folder, "*.dll"))
            references[Path.GetFileNameWithoutExtension(file)] = ReferencesOf(file);
        return FindUsers(references);
    }

    /// <summary>
    /// Returns the names of all assemblies that use the engine and are referred to by a program, directly or through another assembly. The
    /// program itself is included, the engine isn't. Loads all of the program's assemblies except those of .NET.
    /// </summary>
    public static List<string> FindBelow(Assembly program)
    {
        var references = new Dictionary<string, HashSet<string>>();
        Follow(program);
        return FindUsers(references);

        void Follow(Assembly? assembly)
        {
            var used = assembly?.GetReferencedAssemblies() ?? [];
            if (assembly == null || !references.TryAdd(assembly.GetName().Name!, [.. used.Select(static name => name.Name!)]))
                return;
            foreach (var name in used)
                if (!name.Name!.StartsWith("System.", StringComparison.Ordinal))
                    Follow(TryLoad(name));
        }
    }

    /// <param name="references">The names of assemblies, each with the names of those that it refers to.</param>
    private static List<string> FindUsers(Dictionary<string, HashSet<string>> references)
    {
        var found = new List<string> { typeof(World).Assembly.GetName().Name! };
        for (var i = 0; i < found.Count; i++)
            foreach (var (name, used) in references)
                // Dictionaries allow removing entries during a loop.
                if (used.Contains(found[i]) && references.Remove(name))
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
