using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// Builds a project in code. Its sections are filled one by one, and everything else keeps its default. Tests and small games start
/// directly from the builder. Games with files write <see cref="Asset"/> into their content folder.
/// </summary>
public sealed class ProjectBuilder
{
    public TarvProjectAsset Asset { get; } = new() { Version = Tarv.VERSION };

    /// <summary>
    /// Fills a section and stores it as if it came from a file. Fill the sections in the order of
    /// <see cref="Tarv.Sections"/>: lists with one entry per language or status value get as many entries as exist at that
    /// time. Another call for the same section adds to its current content.
    /// </summary>
    public ProjectBuilder With<T>(Action<T> fill) where T : CoreSettings
    {
        // If a game is running, preparing another project must not replace the game's project.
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

    /// <summary>Adds the component that starts the framework to the world's scene.</summary>
    /// <param name="settings">Chooses what begins at once: <c>starter => starter.startGame = true</c> for a new game.</param>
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
