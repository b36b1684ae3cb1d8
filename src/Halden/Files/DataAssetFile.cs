using System;
using System.Text;

namespace Halden;

/// <summary>Reads and writes data assets: { "type": "TarvProjectAsset", "fields": { … } }</summary>
internal static class DataAssetFile
{
    public static EngineObject? Read(AssetFile file)
    {
        using var json = file.Json();
        if (json == null)
            return null;
        var root = json.RootElement;
        if (!root.TryGet("type", out var name) ||
            ClassNames.Find(name.ToString(), typeof(DataAsset)) is not { } type)
        {
            EngineLog.Error($$"""{{file.Path}}: expected { "type": …, "fields": { … } } with the name of one class of data assets.""");
            return null;
        }
        var asset = (DataAsset)StoredClass.Construct(type);
        asset.Name = file.Name;
        if (root.TryGet("fields", out var fields))
            file.Fill(asset, fields);
        return asset;
    }

    /// <summary>
    /// Returns the content for the asset's file, which the caller has to write. Texts with an
    /// <see cref="OwnFileAttribute"/> are written here, each to its own file. An ".asset" file also names the asset's
    /// class. For all other files, the extension already says what they contain.
    /// </summary>
    public static byte[] Write(AssetSet assets, DataAsset asset, string path)
    {
        var fields = new FieldWriter(assets, path) { OwnFiles = [] };
        var text = JsonText.Write(json =>
        {
            json.WriteStartObject();
            if (path.EndsWith(".asset", StringComparison.OrdinalIgnoreCase))
            {
                json.WriteString("type", ClassNames.NameOf(asset.GetType()));
                json.WriteStartObject("fields");
                fields.Fields(json, asset);
                json.WriteEndObject();
            }
            else
                fields.Fields(json, asset);
            json.WriteEndObject();
        });
        var folder = path[..(path.LastIndexOf('/') + 1)];
        foreach (var (name, content) in fields.OwnFiles)
            SafeFile.Write(assets.Folder.FullPath(folder + name), Encoding.UTF8.GetBytes(content));
        return text;
    }
}
