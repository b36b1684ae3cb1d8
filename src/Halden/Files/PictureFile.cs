using System.Runtime.InteropServices;
using SkiaSharp;

namespace Halden;

internal static class PictureFile
{
    public static EngineObject Read(AssetFile file) => new Texture(() => Decode(file)) { Name = file.Name };

    private static (int Width, int Height, byte[] Pixels) Decode(AssetFile file)
    {
        var bytes = file.Bytes();
        var info = SKBitmap.DecodeBounds(bytes);
        using var picture = info.IsEmpty ? null
            : SKBitmap.Decode(bytes, new SKImageInfo(info.Width, info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        if (picture != null)
            return (picture.Width, picture.Height, MemoryMarshal.AsBytes(picture.GetPixelSpan()).ToArray());
        EngineLog.Error($"{file.Path}: expected a picture.");
        return (1, 1, [255, 0, 255, 255]);
    }
}
