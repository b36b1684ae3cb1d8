using System;

namespace Halden;

/// <summary>The loaded scenes of the current world.</summary>
public static class Scenes
{
    /// <summary>Raised for every loaded scene, including the first one and additive ones, before any of its scripts starts.</summary>
    public static event Action<Scene, LoadSceneMode>? Loaded
    {
        add => World.Current.Scenes.Loaded += value;
        remove => World.Current.Scenes.Loaded -= value;
    }

    public static Scene Active => World.Current.ActiveScene;

    /// <summary>Returns whether the content folder has a scene with this name.</summary>
    public static bool Exists(string name) => World.Current.Scenes.Find(name) != null;

    /// <summary>Returns whether a scene with this name is loaded or about to be loaded.</summary>
    public static bool IsOpen(string name) => World.Current.Scenes.IsOpen(name);

    /// <summary>Returns whether a scene is still loaded, and hasn't been replaced by another one.</summary>
    public static bool IsOpen(Scene scene) => World.Current.LoadedScenes.Contains(scene);

    /// <summary>Loads a scene at the start of the next frame. Tools have no frames, so they load it immediately.</summary>
    /// <param name="name">The scene's file name without folder and extension, or one of the
    /// additional names that are stored in the file.</param>
    public static void Load(string name, LoadSceneMode mode = LoadSceneMode.Single) => World.Current.Scenes.Ask(name, mode);

    /// <summary>Writes the active scene into the content folder, for example as "Scenes/level1.scene".</summary>
    /// <param name="names">Additional names by which the scene can be loaded.</param>
    public static void Store(string path, params string[] names) => World.Current.Scenes.Store(path, names);
}
