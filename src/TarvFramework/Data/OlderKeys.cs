using System;

namespace TarvFramework;

/// <summary>Reads older data, in which some fields have other names.</summary>
internal static class OlderKeys
{
    /// <summary>
    /// Reads an array of data objects that older data stores under this key. If the key is missing, the array stays unchanged.
    /// </summary>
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
