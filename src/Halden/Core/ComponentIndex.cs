using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>
/// All components of a world, sorted by class. This makes searches fast. Scripts search all the time, for
/// example for the nearest enemy.
/// </summary>
internal sealed class ComponentIndex
{
    private readonly Dictionary<Type, List<Component>> classes = [];

    /// <summary>
    /// The results of earlier searches, by the type that was searched for: one list of components for each
    /// class that is, extends or implements this type.
    /// </summary>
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
    /// Returns all components of a type and its subtypes, in one list for each class. Each list is in the order
    /// of creation. Callers must not change the lists.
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
