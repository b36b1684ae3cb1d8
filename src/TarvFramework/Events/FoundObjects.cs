using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Changes and copies the lists in which steps store scene objects for later steps. Each list has a key.</summary>
public static class FoundObjects
{
    /// <summary>Changes the list that is stored under a key: adds or removes objects, or sets or clears the whole list.</summary>
    public static void Change(this Dictionary<string, List<WorldObject>> found, string key, List<WorldObject> list, ListChangeType changeType)
    {
        if (!found.TryGetValue(key, out var present))
        {
            if (changeType == ListChangeType.Clear)
                return;
            found[key] = present = [];
        }
        if (changeType is ListChangeType.Clear or ListChangeType.Set)
            present.Clear();
        if (changeType == ListChangeType.Clear)
            return;
        foreach (var thing in list)
            if (changeType == ListChangeType.Remove)
                present.Remove(thing);
            else if (thing.IsAlive())
                present.Add(thing);
    }

    /// <summary>Returns a copy of the list under a key; an empty list if the key is missing.</summary>
    public static List<WorldObject> Copy(this Dictionary<string, List<WorldObject>> found, string key) => [.. found.GetValueOrDefault(key, [])];
}
