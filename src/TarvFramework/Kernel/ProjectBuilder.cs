using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Builds a project in code, section by section, for example for a test. Sections that aren't filled keep their defaults.
/// </summary>
public sealed class ProjectBuilder
{
    public TarvProjectAsset Asset { get; } = new() { Version = Tarv.VERSION };

    /// <summary>
    /// Creates a section, lets <paramref name="fill"/> set its values, and stores it in the project. Create the sections in the order of
    /// <see cref="Tarv.Sections"/>, since a section can need those before it.
    /// </summary>
    public ProjectBuilder With<T>(Action<T> fill) where T : CoreSettings
    {
        // While a game is running, this project isn't loaded, since it would replace the game's own.
        if (!Tarv.Initialized)
            Load();
        var section = (T)Activator.CreateInstance(typeof(T), Asset)!;
        fill(section);
        var file = section.GetData().GetDataFile(section.FILENAME, false);
        KeepTemplates(file.LookUp, []);
        Asset.ReplaceData(section.FILENAME, file);
        return this;
    }

    /// <summary>
    /// Keeps templates that were made in code, since they would be destroyed together with the first scene. Those that players can see stay
    /// in their scene: a template inside a town would bring the whole town into every scene.
    /// </summary>
    /// <param name="known">The events whose templates are already kept. Events can call each other in a circle.</param>
    private static void KeepTemplates(AssetLookUp assets, HashSet<TarvEventAsset> known)
    {
        foreach (var template in assets.templateObjects ?? [])
            if (!template!.IsTemplate && template.Transform.Root.WorldObject is { Active: false } top)
                top.KeepAcrossLoads();
        foreach (var called in assets.eventAssets ?? [])
            if (known.Add(called!))
                KeepTemplates(called!.GetData().LookUp, known);
    }

    private void Load()
    {
        if (TarvCore.Data is { } data && data.ProjectAsset == Asset)
            data.LoadChanges();
        else
            TarvCore.Initialize(Asset, new SecurityHandler(), Tarv.Sections);
    }

    /// <summary>
    /// Starts the framework with this project by adding an object with a <see cref="GameStarter"/> to the world. In a tool's world, this
    /// has no effect: call <see cref="Tarv.Initialize"/> with the <see cref="Asset"/> there.
    /// </summary>
    /// <param name="settings">Changes the component's settings before it starts, for example <c>starter =>
    /// starter.startGame = true</c> to begin a new game immediately.</param>
    public GameStarter Start(World world, Action<GameStarter>? settings = null)
    {
        if (!world.IsPlaying)
            EngineLog.WarningOnce($"{nameof(ProjectBuilder)}.{nameof(Start)} does nothing in a tool's world: call Tarv.Initialize with the builder's \"{nameof(Asset)}\" instead.");
        var scene = world.Add("Start");
        scene.Active = false;
        var starter = scene.Add<GameStarter>();
        starter.project = Asset;
        settings?.Invoke(starter);
        scene.Active = true;
        return starter;
    }
}
