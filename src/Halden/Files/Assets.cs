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

    /// <summary>
    /// Begins to read a model in the background, so that it is ready when it is needed. Other
    /// files are read quickly and need no preparation.
    /// </summary>
    public static void Prepare(string path) => World.Current.Assets.Prepare(path);

    /// <summary>
    /// Returns an asset by its path in the folder "Resources", with either kind of slash and without the extension: "sound\click".
    /// </summary>
    public static T? Resource<T>(string name) where T : EngineObject => World.Current.Assets.Resource(name, typeof(T)) as T;

    /// <summary>
    /// Writes an asset into the content folder: data assets, materials, and objects with all their descendants as templates.
    /// </summary>
    public static void Store(EngineObject asset, string path) => World.Current.Assets.Store(asset, path);
}
