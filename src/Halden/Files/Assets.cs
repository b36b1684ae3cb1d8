namespace Halden;

/// <summary>The files of the content folder as objects.</summary>
public static class Assets
{
    /// <summary>By path, as "Models/hero.glb#Walk"; none, with a warning, when it is missing or of another class.</summary>
    public static T? Load<T>(string path) where T : EngineObject
    {
        var found = World.Current.Assets.Load(path, typeof(T), out var problem);
        if (problem != null)
            EngineLog.Warning(char.ToUpperInvariant(problem[0]) + problem[1..]);
        return found as T;
    }

    /// <summary>Reads a model in the background, so that nobody waits for it when it is asked for. Other files are read quickly.</summary>
    public static void Prepare(string path) => World.Current.Assets.Prepare(path);

    /// <summary>By the path below the folder "Resources", with either slash and without the ending: "sound\click".</summary>
    public static T? Resource<T>(string name) where T : EngineObject => World.Current.Assets.Resource(name, typeof(T)) as T;

    /// <summary>
    /// Writes an asset into the content folder: data assets, materials, and objects with all that hangs below them as templates.
    /// </summary>
    public static void Store(EngineObject asset, string path) => World.Current.Assets.Store(asset, path);
}
