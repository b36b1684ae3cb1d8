using System;
using System.Collections.Generic;

namespace Halden;

public sealed partial class World
{
    /// <summary>
    /// Returns all components of a class or interface on active objects, in the order of creation. Includes disabled components and
    /// scripts that haven't started yet.
    /// </summary>
    public List<T> FindAll<T>() where T : class
    {
        var found = new List<T>();
        var classes = components.Of(typeof(T));
        var filled = 0;
        foreach (var all in classes)
        {
            var before = found.Count;
            foreach (var component in all)
                if (Findable(component))
                    found.Add((T)(object)component);
            filled += found.Count > before ? 1 : 0;
        }
        if (filled > 1)
            found.Sort(static (a, b) => ((Component)(object)a).Serial.CompareTo(((Component)(object)b).Serial));
        return found;
    }

    /// <summary>Returns the same components as <see cref="FindAll{T}"/>, for a class that is only known at run time.</summary>
    public List<Component> FindAll(Type type)
    {
        var found = new List<Component>();
        foreach (var all in components.Of(type))
            found.AddRange(all.FindAll(Findable));
        found.Sort(static (a, b) => a.Serial.CompareTo(b.Serial));
        return found;
    }

    public T? Find<T>() where T : class
    {
        Component? first = null;
        foreach (var all in components.Of(typeof(T)))
            if (all.Find(Findable) is { } found && (first == null || found.Serial < first.Serial))
                first = found;
        return first as T;
    }

    /// <summary>
    /// Returns an object by its name, or by a path like "a/b" that begins at a root; null if there is none. Prefers active objects.
    /// </summary>
    public WorldObject? Find(string path)
    {
        WorldObject? inactive = null;
        var name = path[(path.LastIndexOf('/') + 1)..];
        foreach (var thing in objects)
        {
            if (thing.Name != name || thing.WillBeDestroyed || thing.IsDestroyed || !IsAt(thing, path))
                continue;
            if (thing.ActiveInHierarchy)
                return thing;
            inactive ??= thing;
        }
        return inactive;
    }

    /// <summary>Returns the first active object with the tag; null if there is none.</summary>
    public WorldObject? FindWithTag(string tag)
    {
        foreach (var thing in objects)
            if (HasTag(thing, tag))
                return thing;
        return null;
    }

    public List<WorldObject> FindAllWithTag(string tag) => objects.FindAll(thing => HasTag(thing, tag));

    /// <summary>All objects in the world, even inactive ones, in the order of creation. Skips those about to be destroyed.</summary>
    public IEnumerable<WorldObject> Objects
    {
        get
        {
            for (var i = 0; i < objects.Count; i++)
                if (!objects[i].WillBeDestroyed && !objects[i].IsDestroyed)
                    yield return objects[i];
        }
    }

    private static bool HasTag(WorldObject thing, string tag) =>
        thing.Tag == tag && tag != "" && thing.ActiveInHierarchy && !thing.WillBeDestroyed && !thing.IsDestroyed;

    private static bool Findable(Component component) =>
        !component.WillBeDestroyed && !component.IsDestroyed && !component.WorldObject.WillBeDestroyed && component.WorldObject.ActiveInHierarchy;

    private static bool IsAt(WorldObject thing, string path)
    {
        if (!path.Contains('/'))
            return true;
        var names = path.Split('/', StringSplitOptions.RemoveEmptyEntries);
        var at = thing.Transform;
        for (var i = names.Length - 1; i >= 0; i--, at = at.Parent)
            if (at == null || at.Name != names[i])
                return false;
        return at == null;
    }
}
