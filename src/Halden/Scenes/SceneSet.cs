using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;

namespace Halden;

/// <summary>The scenes of the content folder, and those that will be loaded in the next frame.</summary>
internal sealed class SceneSet(World world)
{
    private readonly List<(string Path, LoadSceneMode Mode)> pending = [];
    private Dictionary<string, string>? paths;

    public event Action<Scene, LoadSceneMode>? Loaded;

    /// <summary>Real seconds that the latest frame spent loading scenes.</summary>
    public double LoadingTime { get; private set; }

    /// <summary>Returns the path of the scene with this name; null if there is none.</summary>
    public string? Find(string name) => (paths ??= FindAll()).GetValueOrDefault(name);

    public bool IsOpen(string name) => Find(name) is { } path && (pending.Exists(load => load.Path == path)
        || world.LoadedScenes.Exists(scene => scene.Name == Path.GetFileNameWithoutExtension(path)));

    public void Store(string path, string[] names)
    {
        var roots = new List<WorldObject>();
        foreach (var root in world.ActiveScene.Roots)
            roots.Add(root.WorldObject);
        world.Assets.StoreTrees(roots, path, names);
        paths = null;
    }

    public void Ask(string name, LoadSceneMode mode)
    {
        if (Find(name) is { } path)
        {
            pending.Add((path, mode));
            if (!world.IsPlaying)
                RunPending();
        }
        else
            EngineLog.Error($"There is no scene \"{name}\".");
    }

    public void RunPending()
    {
        LoadingTime = 0;
        if (pending.Count == 0)
            return;
        var start = Stopwatch.GetTimestamp();
        // Works on a copy. A scene can ask for further scenes while it loads, and these wait for the next frame.
        var now = pending.ToArray();
        pending.Clear();
        // A scene that replaces all others would destroy the ones before it immediately, so these aren't loaded at all.
        now = now[Math.Max(Array.FindLastIndex(now, static load => load.Mode == LoadSceneMode.Single), 0)..];
        foreach (var (path, mode) in now)
            Safely.Run(null, (Set: this, path, mode), static load => load.Set.Load(load.path, load.mode));
        LoadingTime = Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    private void Load(string path, LoadSceneMode mode)
    {
        using var file = world.Assets.Json(path);
        if (file == null)
            return;
        // Reads everything before the old scenes are destroyed: a scene that can't be read must not leave an empty world behind.
        var trees = new TreeReader(world.Assets, path).Read(file.RootElement);
        var scene = new Scene(Path.GetFileNameWithoutExtension(path));
        if (mode == LoadSceneMode.Single)
            TakePlaceOfAll(scene);
        world.LoadedScenes.Add(scene);
        world.Enter(trees, scene, atOnce: true);
        // Moves the cameras into position, since scripts may use them in their first frame.
        world.Drawing.MoveRigs(0);
        Loaded.Tell(scene, mode);
    }

    private void TakePlaceOfAll(Scene scene)
    {
        world.LoadedScenes.ForEach(static old => old.IsEnding = true);
        // Destroying objects may create new ones in the old scenes, which have to be destroyed too. The limit prevents an endless loop.
        for (var round = 0; round < 5; round++)
        {
            var old = new List<WorldObject>();
            foreach (var loaded in world.LoadedScenes)
                foreach (var root in loaded.Roots)
                    old.Add(root.WorldObject);
            WorldObject.End(old);
        }
        world.LoadedScenes.Clear();
        world.ActiveScene = scene;
    }

    /// <summary>
    /// Returns the paths of all scenes by name. A file's own name takes precedence over the additional names that another scene lists.
    /// </summary>
    private Dictionary<string, string> FindAll()
    {
        var found = new Dictionary<string, string>();
        var files = world.Assets.Folder.List(".scene");
        foreach (var path in files)
            if (!found.TryAdd(Path.GetFileNameWithoutExtension(path), path))
                EngineLog.Error($"Two scenes have the same name: {found[Path.GetFileNameWithoutExtension(path)]} and {path}.");
        foreach (var path in files)
        {
            using var file = world.Assets.Json(path);
            // Removes a scene that can't be read. If it counted as existing, callers would wait forever for it to load.
            if (file == null && found.GetValueOrDefault(Path.GetFileNameWithoutExtension(path)) == path)
                found.Remove(Path.GetFileNameWithoutExtension(path));
            if (file != null && file.RootElement.TryGet("names", out var names) &&
                new FieldReader(world.Assets, path, new RestoreHooks()).Value<string[]>(names) is { } further)
                foreach (var name in further)
                    found.TryAdd(name ?? "", path);
        }
        return found;
    }
}
