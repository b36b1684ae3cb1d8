using System;
using System.Collections.Concurrent;
using System.Security.Cryptography;
using SharpGLTF.Schema2;

namespace Halden;

/// <summary>The pictures on models. All models of a pack may contain the same picture, so it is kept only once.</summary>
internal static class ModelPictures
{
    private static readonly ConcurrentDictionary<(string Hash, bool IsSolid, bool Clamp, bool Smooth), Texture> known = [];

    /// <summary>Returns the picture on a material; null if the material has none.</summary>
    /// <param name="file">The name of the model's file, for the log.</param>
    public static Texture? Find(SharpGLTF.Schema2.Material material, string file)
    {
        if (material.FindChannel("BaseColor") is not { Texture.PrimaryImage.Content.Content: var content } color)
            return null;
        var isSolid = material.Alpha == AlphaMode.OPAQUE;
        var clamp = color.TextureSampler is { WrapS: TextureWrapMode.CLAMP_TO_EDGE, WrapT: TextureWrapMode.CLAMP_TO_EDGE };
        var smooth = color.TextureSampler?.MagFilter != TextureInterpolationFilter.NEAREST;
        return known.GetOrAdd((Convert.ToHexString(SHA256.HashData(content.Span)), isSolid, clamp, smooth), _ =>
        {
            // The content is only a part of the model's file. Without this copy, the whole file would stay in memory.
            var texture = ReadLater(content.ToArray(), isSolid, $"{file}, material \"{material.Name}\"");
            (texture.Clamp, texture.Smooth) = (clamp, smooth);
            return texture;
        });
    }

    private static Texture ReadLater(byte[] content, bool isSolid, string source) => new(() =>
    {
        var picture = PictureFile.Decode(() => content, source);
        // A solid surface has no holes, even where its picture is transparent.
        for (var alpha = 3; isSolid && alpha < picture.Pixels.Length; alpha += 4)
            picture.Pixels[alpha] = 255;
        return picture;
    });
}
