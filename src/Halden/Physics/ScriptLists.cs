using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>
/// Lists of the scripts that hear something: whatever they do meanwhile, each is walked as it stood. They are used again.
/// </summary>
internal sealed class ScriptLists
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
