using System;
using System.Collections.Generic;
using Halden;

namespace Content;

/// <summary>
/// Creates templates for objects that definitions put into scenes. Each is written once, to a file beside the project's data.
/// </summary>
internal static class Templates
{
    private static readonly Dictionary<string, WorldObject> written = [];

    /// <param name="fill">Called with an empty object, to which it adds everything that the template contains. Not called if this
    /// method has already created a template with the same name.</param>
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
