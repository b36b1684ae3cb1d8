using System;
using System.Collections.Generic;
using System.Linq;
using TarvFramework;

namespace Content;

/// <summary>
/// Makes the project asset: a small index, and one text file for each section that has a class here. All other sections
/// keep their defaults. A new class is found by itself; nothing lists it.
/// </summary>
internal static class Project
{
    /// <summary>When the data's form last changed. It stands here so that equal sources give equal files.</summary>
    private const string SaveTime = "2026-12-23 00:00:00Z";

    /// <summary>Writes all that belongs to it, but not the asset itself.</summary>
    public static TarvProjectAsset Make()
    {
        var project = new TarvProjectAsset { Version = Tarv.VERSION, SaveTime = SaveTime };
        Tarv.Initialize(project);
        var contents = AllOf<SectionContent>().ToDictionary(content => content.Section);
        foreach (var section in Tarv.Sections)
            if (contents.TryGetValue(section, out var content))
            {
                Slip.Within(section.Name, () => content.Add(project));
                // What definitions hold for each language or status value is sized by the sections before them.
                TarvCore.Data!.LoadChanges();
            }
        foreach (var content in AllOf<EventContent>())
            Events.Write(content);
        Board.Write();
        return project;
    }

    /// <summary>What is made of a definition comes with whoever names it.</summary>
    private static IEnumerable<T> AllOf<T>() => typeof(Project).Assembly.GetTypes()
        .Where(type => type.IsAssignableTo(typeof(T)) && !type.IsAbstract && type.GetConstructor(Type.EmptyTypes) != null)
        .OrderBy(type => type.FullName, StringComparer.Ordinal)
        .Select(type => (T)Activator.CreateInstance(type)!);
}

/// <summary>Something went wrong while the project was made: says in which section or event.</summary>
internal sealed class Slip(string place, Exception cause) : Exception($"{place}: {cause.GetBaseException().Message}", cause)
{
    public static void Within(string place, Action make)
    {
        try
        {
            make();
        }
        catch (Exception cause) when (cause is not Slip)
        {
            throw new Slip(place, cause);
        }
    }
}
