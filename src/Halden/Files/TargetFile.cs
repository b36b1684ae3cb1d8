using System;

namespace Halden;

/// <summary>
/// Reads a render target from a file, so that data can refer to it: { "width": 256, "height": 256, "depthBits": 24, "format": "ARGB32" }
/// </summary>
internal static class TargetFile
{
    private const int Largest = 8192;

    [Stored]
    private sealed class Content
    {
        public int width = 256;
        public int height = 256;
        public int depthBits = 24;
        public string format = "ARGB32";
    }

    public static EngineObject Read(AssetFile file)
    {
        var content = new Content();
        using var json = file.Json();
        if (json != null)
            new FieldReader(file.Assets, file.Path, new RestoreHooks()).Fields(content, json.RootElement);
        var (width, height) = (Math.Clamp(content.width, 1, Largest), Math.Clamp(content.height, 1, Largest));
        return new TargetTexture(new(width, height, content.depthBits, content.format)) { Name = file.Name };
    }
}
