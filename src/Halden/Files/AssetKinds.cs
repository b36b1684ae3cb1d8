/*
 * Maps a file's extension to the function that makes an asset from it. AssetSet looks the function
 * up, calls it and registers the result. Readers that use Fill return an asset whose stored fields
 * are set only after that registration.
 */
using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>Finds the method that reads a file as an asset, by the file's extension.</summary>
internal static class AssetKinds
{
    /// <summary>
    /// Must stay above Known, because static initializers run in textual order and Known reads
    /// these keys.
    /// </summary>
    private static readonly Dictionary<string, Func<AssetFile, EngineObject?>> readers = new(StringComparer.OrdinalIgnoreCase)
    {
        [".asset"] = DataAssetFile.Read,
        [".animator"] = file => file.Fill(new AnimatorGraph()),
        [".skin"] = file => file.Fill(new GuiSkin()),
        [".timeline"] = file => file.Fill(new Timeline()),
        [".look"] = file => file.Fill(new LookProfile()),
        [".template"] = TemplateFile.Read,
        [".material"] = MaterialFile.Read,
        [".png"] = PictureFile.Read,
        [".jpg"] = PictureFile.Read,
        [".jpeg"] = PictureFile.Read,
        [".webp"] = PictureFile.Read,
        [".target"] = TargetFile.Read,
        [".glb"] = file => new ModelFile(file),
        [".gltf"] = file => new ModelFile(file),
        [".ogg"] = file => SoundClip.FromFile(file.FullPath),
        [".wav"] = file => SoundClip.FromFile(file.FullPath),
        [".ttf"] = file => new Font(file.FullPath),
        [".otf"] = file => new Font(file.FullPath),
        [".txt"] = file => new TextFile(file),
    };

    /// <summary>The extensions of all files that can be loaded, for messages.</summary>
    public static string Known { get; } = string.Join(", ", readers.Keys);

    /// <summary>
    /// The ending includes its dot, in either case: "hero.GLB" gives ".GLB", which finds ".glb".
    /// Null makes AssetSet log an error that lists Known.
    /// </summary>
    public static Func<AssetFile, EngineObject?>? For(string ending) => readers.GetValueOrDefault(ending);
}
