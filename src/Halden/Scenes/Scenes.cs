using System;

namespace Halden;

/// <summary>The loaded scenes of the current world.</summary>
public static class Scenes
{
    /// <summary>Told of every loaded scene, the first one and additive ones included, before anything in it has started.</summary>
    public static event Action<Scene, LoadSceneMode>? Loaded
    {
        add => World.Current.Scenes.Loaded += value;
        remove => World.Current.Scenes.Loaded -= value;
    }

    public static Scene Active => World.Current.ActiveScene;

    /// <summary>Tells whether the content folder has a scene of that name.</summary>
    public static bool Exists(string name) => World.Current.Scenes.Find(name) != null;

    /// <summary>One of that name is open, or is being added.</summary>
    public static bool IsOpen(string name) => World.Current.Scenes.IsOpen(name);

    /// <summary>It hasn't made room for others.</summary>
    public static bool IsOpen(Scene scene) => World.Current.LoadedScenes.Contains(scene);

    /// <summary>Loads a scene, by the name of its file or a further name that it lists, at the start of the next frame; in tools, which have no frames, at once.</summary>
    public static void Load(string name, LoadSceneMode mode = LoadSceneMode.Single) => World.Current.Scenes.Ask(name, mode);

    /// <summary>Writes the active scene into the content folder, as "Scenes/level1.scene".</summary>
    /// <param name="names">Further names by which it can be loaded.</param>
    public static void Store(string path, params string[] names) => World.Current.Scenes.Store(path, names);
}
