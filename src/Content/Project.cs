using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework;

namespace Content;

/// <summary>
/// Writes the project asset: a small index, and one text file for each section that has a class here. All other sections
/// keep their defaults. A new class is found by itself; nothing lists it.
/// </summary>
internal static class Project
{
    private const string Path = "Project/TarvProject.asset";

    /// <summary>When the data's form last changed. It stands here so that equal sources give equal files.</summary>
    private const string SaveTime = "2026-12-23 00:00:00Z";

    public static void Write()
    {
        var project = new TarvProjectAsset { Version = Tarv.VERSION, SaveTime = SaveTime };
        Tarv.Initialize(project);
        var contents = AllOf<SectionContent>().ToDictionary(content => content.Section);
        foreach (var section in Tarv.Sections)
            if (contents.TryGetValue(section, out var content))
            {
                content.Add(project);
                // What definitions hold for each language or status value is sized by the sections before them.
                TarvCore.Data!.LoadData();
            }
        foreach (var content in AllOf<EventContent>())
            Events.Write(content);
        Board.Write();
        Assets.Store(project, Path);
    }

    private static IEnumerable<T> AllOf<T>() => typeof(Project).Assembly.GetTypes()
        .Where(type => type.IsAssignableTo(typeof(T)) && !type.IsAbstract)
        .OrderBy(type => type.FullName, StringComparer.Ordinal)
        .Select(type => (T)Activator.CreateInstance(type)!);
}
