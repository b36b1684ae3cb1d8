using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>
/// Lists the scripts on an object that handle some event. A list doesn't change whatever the scripts do while they
/// are called, and is reused once it has been given back.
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
