using System;
using System.Collections.Generic;
using Halden;

namespace Content;

/// <summary>Objects that definitions put into scenes, written to files beside the project's data; each is written once.</summary>
internal static class Templates
{
    private static readonly Dictionary<string, WorldObject> written = [];

    /// <param name="fill">Gets the empty object.</param>
    public static WorldObject Get(string name, Action<WorldObject> fill)
    {
        if (written.TryGetValue(name, out var known))
            return known;
        var made = World.Current.Add(name);
        fill(made);
        var path = $"Project/Templates/{name}.template";
        Assets.Store(made, path);
        EngineObject.DestroyNow(made);
        return written[name] = Assets.Load<WorldObject>(path)!;
    }
}
