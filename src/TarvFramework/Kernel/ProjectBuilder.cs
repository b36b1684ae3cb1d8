using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// Makes a project in code: its sections are filled one by one, and what isn't filled has its defaults. Tests and small
/// games start from it at once; a game with files writes the asset into its content folder.
/// </summary>
public sealed class ProjectBuilder
{
    public TarvProjectAsset Asset { get; } = new() { Version = Tarv.VERSION };

    /// <summary>
    /// Fills a section and stores it as it would be read from a file. Fill them in the order of <see cref="Tarv.Sections"/>:
    /// what a section holds for each language or status value has as many entries as there are by then. One that was filled
    /// before is filled further.
    /// </summary>
    public ProjectBuilder With<T>(Action<T> fill) where T : CoreSettings
    {
        // A running game keeps its own project, whatever is prepared beside it.
        if (!Tarv.Initialized)
            Load();
        var section = (T)Activator.CreateInstance(typeof(T), Asset)!;
        fill(section);
        Asset.ReplaceData(section.FILENAME, section.GetData().GetDataFile(section.FILENAME, false));
        return this;
    }

    private void Load()
    {
        if (TarvCore.Data is { } data && data.ProjectAsset == Asset)
            data.LoadChanges();
        else
            TarvCore.Initialize(Asset, new SecurityHandler(), Tarv.Sections);
    }

    /// <summary>Puts the component that starts the framework into the world's scene.</summary>
    /// <param name="settings">Says what begins at once: <c>starter => starter.startGame = true</c> for a new game.</param>
    public GameStarter Start(World world, Action<GameStarter>? settings = null)
    {
        var scene = world.Add("Start");
        scene.Active = false;
        var starter = scene.Add<GameStarter>();
        starter.project = Asset;
        settings?.Invoke(starter);
        scene.Active = true;
        return starter;
    }
}
