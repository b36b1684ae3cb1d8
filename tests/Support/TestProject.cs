using System;
using Halden;
using TarvFramework;

namespace Support;

/// <summary>A project whose sections are filled in code; what is not filled has its defaults.</summary>
public sealed class TestProject
{
    public TarvProjectAsset Asset { get; } = new() { Version = "test" };

    /// <summary>
    /// Fills a section and stores it as it would be read from a file. Fill them in the order in which they load: what a
    /// section holds for each language or status value has as many entries as there are by then.
    /// </summary>
    public TestProject With<T>(Action<T> fill) where T : CoreSettings
    {
        // A running game keeps its own project, whatever a test prepares beside it.
        if (!Tarv.Initialized)
            TarvCore.Initialize(Asset, new SecurityHandler(), Tarv.Sections);
        var section = (T)Activator.CreateInstance(typeof(T), Asset)!;
        fill(section);
        Asset.AddData(section.FILENAME, section.GetData().GetDataFile(section.FILENAME, false));
        return this;
    }

    /// <summary>Puts the start-up component into the world's scene.</summary>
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
