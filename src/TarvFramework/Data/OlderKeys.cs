using System;

namespace TarvFramework;

/// <summary>What several readers of older data need.</summary>
internal static class OlderKeys
{
    /// <summary>Reads an array of definitions under the name that it had before.</summary>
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
