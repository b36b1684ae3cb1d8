using System;
using System.Collections.Generic;
using System.IO;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;

namespace Halden;

/// <summary>The program's own code: the engine and every assembly that builds on it. Classes in data files come from nowhere else.</summary>
public static class ProgramCode
{
    private static readonly Lazy<List<Assembly>> assemblies = new(Load);

    /// <summary>All of them, also those that no code has touched yet: a file may name their classes first.</summary>
    public static IReadOnlyList<Assembly> Assemblies() => assemblies.Value;

    private static List<Assembly> Load()
    {
        var engine = typeof(World).Assembly;
        var found = new List<Assembly> { engine };
        foreach (var file in Directory.EnumerateFiles(AppContext.BaseDirectory, "*.dll"))
            if (RefersTo(file, engine.GetName().Name!))
                found.Add(Assembly.Load(new AssemblyName(Path.GetFileNameWithoutExtension(file))));
        return found;
    }

    /// <summary>Looks into the file without loading it: most of them are packages that have nothing to do with data.</summary>
    private static bool RefersTo(string file, string assembly)
    {
        using var content = new PEReader(File.OpenRead(file));
        if (!content.HasMetadata)
            return false;
        var names = content.GetMetadataReader();
        foreach (var reference in names.AssemblyReferences)
            if (names.StringComparer.Equals(names.GetAssemblyReference(reference).Name, assembly))
                return true;
        return false;
    }
}
