using System;
using System.Collections.Generic;
using Halden;
using TarvFramework;

namespace Content;

/// <summary>
/// The project asset: a small index, and one text file for each section that differs from its defaults. Each section
/// has a class here that fills it.
/// </summary>
internal static class Project
{
    private const string Path = "Project/TarvProject.asset";

    /// <summary>Sections that players shall not read.</summary>
    private static readonly HashSet<string> enciphered = ["languagesSettings"];

    public static void Write()
    {
        var project = new TarvProjectAsset { Version = Tarv.VERSION, SaveTime = DateTime.UtcNow.ToString("u") };

        // Definitions hold one text for each language, so the languages come first.
        Add(project, () => Languages.Fill(Tarv.Languages));

        Assets.Store(project, Path);
    }

    /// <summary>Loads the project as it is, lets sections be filled, and adds those that have changed.</summary>
    private static void Add(TarvProjectAsset project, Action fill)
    {
        TarvCore.Initialize(project, new SecurityHandler(), Tarv.Sections);
        var sections = TarvCore.Data!;
        var before = sections.GetSaveData(encrypt: false);
        fill();
        var (plain, hidden) = (sections.GetSaveData(encrypt: false), sections.GetSaveData(encrypt: true));
        foreach (var name in DataHandler.GetFileDifferences(before, plain))
            project.AddData(name, (enciphered.Contains(name) ? hidden : plain)[name]);
    }
}
