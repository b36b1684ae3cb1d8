using System;
using System.IO;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Halden;

internal static class PictureFile
{
    public static EngineObject Read(AssetFile file) => new Texture(() => Decode(file.Bytes, file.Path)) { Name = file.Name };

    /// <summary>Maximum width and height in pixels. Many graphics cards don't support more.</summary>
    private const int LongestSide = 16384;

    /// <summary>Reads a picture. If that fails, logs it and returns a single pink pixel.</summary>
    /// <param name="source">Where the picture comes from, for the log.</param>
    public static (int Width, int Height, byte[] Pixels) Decode(Func<byte[]> read, string source)
    {
        try
        {
            var bytes = read();
            var info = SKBitmap.DecodeBounds(bytes);
            if (info.Width > LongestSide || info.Height > LongestSide)
                throw new InvalidDataException($"It has {info.Width} × {info.Height} pixels, but neither side can be longer than {LongestSide}.");
            using var picture = info.IsEmpty ? null
                : SKBitmap.Decode(bytes, new SKImageInfo(info.Width, info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
            if (picture != null)
                return (picture.Width, picture.Height, MemoryMarshal.AsBytes(picture.GetPixelSpan()).ToArray());
            EngineLog.Error($"{source}: expected a picture.");
        }
        catch (Exception error)
        {
            EngineLog.Error($"{source}: expected a picture. {error.Message}");
        }
        return (1, 1, [255, 0, 255, 255]);
    }
}
