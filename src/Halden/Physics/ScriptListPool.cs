using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>
/// Lists the scripts on an object that handle some event. A list stays the same even if the scripts add or remove others while
/// they are called. It is reused once it has been given back.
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
