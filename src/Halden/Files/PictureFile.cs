using System;
using System.IO;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Halden;

internal static class PictureFile
{
    public static EngineObject Read(AssetFile file) => new Texture(() => Decode(file)) { Name = file.Name };

    /// <summary>Maximum width and height in pixels. Many graphics cards don't support more.</summary>
    private const int LongestSide = 16384;

    /// <summary>Reads the picture. If that fails, logs it once and returns a single pink pixel.</summary>
    private static (int Width, int Height, byte[] Pixels) Decode(AssetFile file)
    {
        try
        {
            var bytes = file.Bytes();
            var info = SKBitmap.DecodeBounds(bytes);
            if (info.Width > LongestSide || info.Height > LongestSide)
                throw new InvalidDataException($"It has {info.Width} × {info.Height} pixels, but neither side can be longer than {LongestSide}.");
            using var picture = info.IsEmpty ? null
                : SKBitmap.Decode(bytes, new SKImageInfo(info.Width, info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
            if (picture != null)
                return (picture.Width, picture.Height, MemoryMarshal.AsBytes(picture.GetPixelSpan()).ToArray());
            EngineLog.Error($"{file.Path}: expected a picture.");
        }
        catch (Exception error)
        {
            EngineLog.Error($"{file.Path}: expected a picture. {error.Message}");
        }
        return (1, 1, [255, 0, 255, 255]);
    }
}
