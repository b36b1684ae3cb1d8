using System;
using Halden;

namespace TarvFramework.Tests;

/// <summary>A project whose sections are filled in code; what is not filled has its defaults.</summary>
internal sealed class TestProject
{
    public TarvProjectAsset Asset { get; } = new() { Version = "test" };

    /// <summary>Stores a section as it would be read from a file.</summary>
    public TestProject With<T>(Func<TarvProjectAsset, T> make, Action<T> fill) where T : CoreSettings
    {
        var section = make(new TarvProjectAsset());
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
