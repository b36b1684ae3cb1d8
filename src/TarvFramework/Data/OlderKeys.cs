using System;

namespace TarvFramework;

/// <summary>Reads older data, in which some fields have other names.</summary>
internal static class OlderKeys
{
    /// <summary>Reads an array of definitions that older data has under another name.</summary>
    public static void ReadParts<T>(this DataObject data, string key, ref T[] parts) where T : IBaseData, new()
    {
        if (data.GetFileArray(key) is { } trees)
            parts = Array.ConvertAll(trees, static tree =>
            {
                var part = new T();
                if (tree != null)
                    part.SetData(tree);
                return part;
            });
    }
}
