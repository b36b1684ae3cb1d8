using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>
/// Finds the scripts of an object that handle a certain event. Returns them in a reused list, which stays the same even
/// if the object gains or loses scripts in the meantime.
/// </summary>
internal sealed class ScriptListPool
{
    private readonly Stack<List<Script>> spare = new();

    public List<Script> Of(WorldObject thing, Predicate<ScriptTraits> hears)
    {
        var found = spare.Count > 0 ? spare.Pop() : [];
        var components = thing.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is Script script && hears(ScriptTraits.Of(script.GetType())))
                found.Add(script);
        return found;
    }

    public void GiveBack(List<Script> list)
    {
        list.Clear();
        spare.Push(list);
    }
}
