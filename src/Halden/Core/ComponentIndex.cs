using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>
/// All components of a world by class. Makes searches fast, since scripts search all the time, for example for the nearest enemy.
/// </summary>
internal sealed class ComponentIndex
{
    private readonly Dictionary<Type, List<Component>> classes = [];

    /// <summary>The component lists of each type that has been searched for: one list for every class that counts as this type.</summary>
    private readonly Dictionary<Type, List<List<Component>>> kinds = [];

    public void Add(Component component)
    {
        var type = component.GetType();
        if (!classes.TryGetValue(type, out var all))
        {
            classes[type] = all = [];
            foreach (var (kind, lists) in kinds)
                if (kind.IsAssignableFrom(type))
                    lists.Add(all);
        }
        all.Add(component);
    }

    /// <summary>
    /// Returns all components of a type and its subtypes, in one list for each class. Each list is in the order of creation.
    /// </summary>
    public List<List<Component>> Of(Type kind)
    {
        if (kinds.TryGetValue(kind, out var lists))
            return lists;
        kinds[kind] = lists = [];
        foreach (var (type, all) in classes)
            if (kind.IsAssignableFrom(type))
                lists.Add(all);
        return lists;
    }

    public void Sweep()
    {
        foreach (var all in classes.Values)
            all.RemoveAll(static component => component.IsDestroyed);
    }
}
