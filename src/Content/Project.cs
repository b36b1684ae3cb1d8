using System;
using Halden;
using TarvFramework;

namespace Content;

/// <summary>
/// The project asset: a small index, and one text file for each section that is filled here. All other sections have
/// their defaults.
/// </summary>
internal static class Project
{
    private const string Path = "Project/TarvProject.asset";

    public static void Write()
    {
        var project = new TarvProjectAsset { Version = Tarv.VERSION, SaveTime = DateTime.UtcNow.ToString("u") };
        Tarv.Initialize(project);
        Add(project, Tarv.Languages, Languages.Fill);

        // Definitions hold one text for each language, so they are made when the languages are loaded.
        TarvCore.Data!.LoadData();
        Add(project, Tarv.Colors, Basics.Fill);
        Add(project, Tarv.GameSettings, Basics.Fill);
        Add(project, Tarv.MainMenu);
        Add(project, Tarv.SaveGameMenu, Basics.Fill, encrypt: true);
        Add(project, Tarv.Plugins, Basics.Fill);

        Assets.Store(project, Path);
    }

    /// <param name="encrypt">For what players shall not read.</param>
    private static void Add<T>(TarvProjectAsset project, T section, Action<T>? fill = null, bool encrypt = false) where T : CoreSettings
    {
        fill?.Invoke(section);
        project.AddData(section.FILENAME, section.GetData().GetDataFile(section.FILENAME, encrypt));
    }
}
