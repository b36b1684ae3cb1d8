namespace Halden;

/// <summary>Loads files of the content folder as objects, and stores objects there.</summary>
public static class Assets
{
    /// <summary>
    /// Returns an asset by its path, such as "Models/hero.glb#Walk". If it is missing or of another class, logs a warning and returns null.
    /// </summary>
    public static T? Load<T>(string path) where T : EngineObject
    {
        var found = World.Current.Assets.Load(path, typeof(T), out var problem);
        if (problem != null)
            EngineLog.Warning(char.ToUpperInvariant(problem[0]) + problem[1..]);
        return found as T;
    }

    /// <summary>Begins to read a model in the background before it is needed. Other files need no preparation.</summary>
    public static void Prepare(string path) => World.Current.Assets.Prepare(path);

    /// <summary>
    /// Returns an asset in the folder "Resources" by its path without the extension, for example "sound/click"; null if
    /// there is none. The path can also contain backslashes.
    /// </summary>
    public static T? Resource<T>(string name) where T : EngineObject => World.Current.Assets.Resource(name, typeof(T)) as T;

    /// <summary>
    /// Writes a data asset, a material or an object into the content folder. An object becomes a template, with all its descendants.
    /// </summary>
    public static void Store(EngineObject asset, string path) => World.Current.Assets.Store(asset, path);
}
