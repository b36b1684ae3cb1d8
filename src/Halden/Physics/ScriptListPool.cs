using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>
/// Lends out lists of the scripts on an object that handle a certain event. The object can gain or lose scripts while such a list is in use.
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
