using System.Text.Json;

namespace Halden;

/// <summary>
/// A file of the content folder. The readers in <see cref="AssetKinds"/> turn it into an asset. They should read
/// its content only when something first uses the asset.
/// </summary>
internal sealed class AssetFile(AssetSet assets, string path)
{
    public string Path => path;

    /// <summary>The file's name without its folder and extension.</summary>
    public string Name { get; } = System.IO.Path.GetFileNameWithoutExtension(path);

    public AssetSet Assets => assets;

    public string FullPath => assets.Folder.FullPath(path);

    public byte[] Bytes() => assets.Folder.Read(path);

    public string Text() => assets.Folder.ReadText(path);

    /// <summary>Reads the file as JSON. If it isn't JSON, logs that and returns null.</summary>
    public JsonDocument? Json() => assets.Json(path);

    /// <summary>
    /// Names an asset after this file, and fills its stored fields from the file once the asset has been registered. The file must be a
    /// JSON object that contains only these fields.
    /// </summary>
    public T Fill<T>(T asset) where T : EngineObject
    {
        asset.Name = Name;
        using var json = Json();
        if (json != null)
            Fill(asset, json.RootElement);
        return asset;
    }

    /// <summary>
    /// Fills an asset's stored fields from <paramref name="json"/>. This happens only after the asset has been
    /// registered, so that assets can refer to each other.
    /// </summary>
    public void Fill(EngineObject asset, JsonElement json)
    {
        json = json.Clone();
        assets.Enqueue(() =>
        {
            var hooks = new RestoreHooks();
            var fields = new FieldReader(assets, path, hooks);
            if (json.ValueKind == JsonValueKind.Object)
                fields.Fields(asset, json);
            else
                fields.Expected("{ … } with fields by name", json);
            hooks.Run();
        });
    }
}

/// <summary>An asset with several parts, such as a model with meshes and clips.</summary>
internal interface IAssetParts
{
    /// <summary>
    /// Returns the part with this name and class; null if there is none. With an empty name, returns the main part of this
    /// class, for example the whole model or its first mesh.
    /// </summary>
    EngineObject? Part(string name, System.Type wanted);
}
