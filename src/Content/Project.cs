using System;
using System.Collections.Generic;
using System.Linq;
using TarvFramework;

namespace Content;

/// <summary>
/// Writes the game's data, which is defined in this program, to files. Sections without a class in this program keep their defaults.
/// </summary>
internal static class Project
{
    /// <summary>The date on which the data format last changed. A constant, so that the same sources always give the same files.</summary>
    private const string SaveTime = "2026-12-23 00:00:00Z";

    /// <summary>Creates the project asset, and writes all files that belong to it. The asset itself isn't written.</summary>
    public static TarvProjectAsset Make()
    {
        var project = new TarvProjectAsset { Version = Tarv.VERSION, SaveTime = SaveTime };
        Tarv.Initialize(project);
        var contents = AllOf<SectionContent>().ToDictionary(content => content.Section);
        foreach (var section in Tarv.Sections)
            if (contents.TryGetValue(section, out var content))
            {
                ContentException.Within(section.Name, () => content.Add(project));
                // Later sections need the data of this one. For example, the number of languages and
                // status values decides the size of their arrays.
                TarvCore.Data!.LoadChanges();
            }
        foreach (var content in AllOf<EventContent>())
            Events.Write(content);
        Board.Write();
        return project;
    }

    /// <summary>Creates one object of each class of the given type, except for classes whose constructor needs arguments.</summary>
    private static IEnumerable<T> AllOf<T>() => typeof(Project).Assembly.GetTypes()
        .Where(type => type.IsAssignableTo(typeof(T)) && !type.IsAbstract && type.GetConstructor(Type.EmptyTypes) != null)
        .OrderBy(type => type.FullName, StringComparer.Ordinal)
        .Select(type => (T)Activator.CreateInstance(type)!);
}

/// <summary>An error that names the section or event in which it happened.</summary>
internal sealed class ContentException(string place, Exception cause) : Exception($"{place}: {cause.GetBaseException().Message}", cause)
{
    public static void Within(string place, Action make)
    {
        try
        {
            make();
        }
        catch (Exception cause) when (cause is not ContentException)
        {
            throw new ContentException(place, cause);
        }
    }
}
