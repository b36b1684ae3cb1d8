using System.Text.Json;

namespace Halden;

/// <summary>{ "type": "TarvProjectAsset", "fields": { … } }</summary>
internal static class DataAssetFile
{
    public static EngineObject? Read(AssetFile file)
    {
        using var json = file.Json();
        if (json == null)
            return null;
        var root = json.RootElement;
        if (root.ValueKind != JsonValueKind.Object || !root.TryGetProperty("type", out var name) ||
            ClassNames.Find(name.ToString(), typeof(DataAsset)) is not { } type)
        {
            EngineLog.Error($$"""{{file.Path}}: expected { "type": …, "fields": { … } } with the name of one class of data assets.""");
            return null;
        }
        var asset = (DataAsset)StoredClass.Construct(type);
        asset.Name = file.Name;
        file.Announce(asset);
        if (root.TryGetProperty("fields", out var fields))
            file.Fill(asset, fields);
        return asset;
    }
}
