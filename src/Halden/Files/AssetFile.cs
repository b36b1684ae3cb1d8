using System.IO;
using System.Text.Json;

namespace Halden;

/// <summary>A file of the content folder as the readers of <see cref="AssetKinds"/> get it. Read the content at first use, not at once.</summary>
internal sealed class AssetFile(AssetSet assets, string path)
{
    public string Path => path;

    /// <summary>The file's name without folder and ending.</summary>
    public string Name { get; } = System.IO.Path.GetFileNameWithoutExtension(path);

    public AssetSet Assets => assets;

    public string FullPath => assets.Folder.FullPath(path);

    public byte[] Bytes() => assets.Folder.Read(path);

    public string Text() => assets.Folder.ReadText(path);

    public Stream Open() => new MemoryStream(Bytes(), writable: false);

    /// <summary>None, after a line in the log, when the file isn't JSON.</summary>
    public JsonDocument? Json() => assets.Json(path);

    /// <summary>Fills an asset's stored fields from a JSON file that holds nothing else.</summary>
    public T Fill<T>(T asset) where T : EngineObject
    {
        asset.Name = Name;
        using var json = Json();
        if (json != null)
            Fill(asset, json.RootElement);
        return asset;
    }

    /// <summary>The fields are read once the asset is known: assets refer to each other, in long chains and in circles.</summary>
    public void Fill(EngineObject asset, JsonElement json)
    {
        json = json.Clone();
        assets.Later(() =>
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

/// <summary>An asset of several parts, such as a model with meshes and clips.</summary>
internal interface IAssetParts
{
    /// <summary>The part of that name and class; without a name the main one of the class. None if there is none.</summary>
    EngineObject? Part(string name, System.Type wanted);
}
