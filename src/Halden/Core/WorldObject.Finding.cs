using System;
using System.Collections.Concurrent;
using System.Collections.Generic;

namespace Halden;

public sealed partial class WorldObject
{
    /// <summary>
    /// Remembers whether a class or one of its base classes has a certain name, since animation clips need this every frame.
    /// </summary>
    private static readonly ConcurrentDictionary<(Type, string), bool> classNameMatches = new();

    /// <summary>Returns the first component of the given type, which can be a base class or an interface; null if there is none.</summary>
    public T? Get<T>() where T : class
    {
        for (var i = 0; i < Parts.Count; i++)
            if (Parts[i] is T found && !Parts[i].WillBeDestroyed)
                return found;
        return null;
    }

    public Component? Get(Type type)
    {
        for (var i = 0; i < Parts.Count; i++)
            if (type.IsInstanceOfType(Parts[i]) && !Parts[i].WillBeDestroyed)
                return Parts[i];
        return null;
    }

    /// <summary>
    /// Returns the first component whose class or base class has this name, with or without its namespace; null if there is none.
    /// </summary>
    public Component? Get(string className)
    {
        foreach (var component in Parts)
            if (!component.WillBeDestroyed && classNameMatches.GetOrAdd((component.GetType(), className), static asked => HasClassName(asked.Item1, asked.Item2)))
                return component;
        return null;
    }

    private static bool HasClassName(Type? type, string className) =>
        type != null && (type.Name == className || type.FullName == className || HasClassName(type.BaseType, className));

    public List<T> GetAll<T>() where T : class
    {
        var found = new List<T>();
        GetAll(found);
        return found;
    }

    /// <summary>Adds the object's components of a class or interface to the list, in the order in which the object got them.</summary>
    public void GetAll<T>(List<T> into) where T : class
    {
        foreach (var component in Parts)
            if (component is T found && !component.WillBeDestroyed)
                into.Add(found);
    }

    /// <summary>
    /// Returns the first component of a class on the object or its descendants, depth first; null if there is none. Skips inactive
    /// objects unless <paramref name="inactive"/> is true.
    /// </summary>
    public T? InChildren<T>(bool inactive = false) where T : class
    {
        if (!inactive && !ActiveInHierarchy)
            return null;
        if (Get<T>() is { } own)
            return own;
        // Loops over children use an index, since "foreach" would allocate an enumerator for each object.
        for (var i = 0; i < Transform.Children.Count; i++)
            if (Transform.Children[i] is var child && Reaches(child) && child.WorldObject.InChildren<T>(inactive) is { } found)
                return found;
        return null;
    }

    public List<T> AllInChildren<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        AllInChildren(found, inactive);
        return found;
    }

    public void AllInChildren<T>(List<T> into, bool inactive = false) where T : class
    {
        if (!inactive && !ActiveInHierarchy)
            return;
        GetAll(into);
        for (var i = 0; i < Transform.Children.Count; i++)
            if (Transform.Children[i] is var child && Reaches(child))
                child.WorldObject.AllInChildren(into, inactive);
    }

    /// <summary>
    /// Returns a component of a class from the object itself or its nearest ancestor that has one; null if there is none.
    /// </summary>
    public T? InAncestors<T>() where T : class
    {
        for (var up = Transform; up != null; up = up.Parent)
            if (up.WorldObject.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Returns a child by its name, or a descendant by a path like "a/b", even if it is inactive; null if there is none.</summary>
    public WorldObject? Child(string path)
    {
        var here = this;
        foreach (var part in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan(part);
            WorldObject? next = null;
            // Uses an index, since cameras call this every frame, and "foreach" would allocate an enumerator each time.
            var children = here.Transform.Children;
            for (var i = 0; i < children.Count && next == null; i++)
                if (name.SequenceEqual(children[i].Name) && here.Reaches(children[i]))
                    next = children[i].WorldObject;
            if (next == null)
                return null;
            here = next;
        }
        return here == this ? null : here;
    }

    /// <summary>
    /// Returns whether searches include the child. They skip a child that is about to be destroyed, unless this object is about to be
    /// destroyed too. In that case, this object's callbacks may still need the child.
    /// </summary>
    private bool Reaches(Transform child) => !child.WorldObject.WillBeDestroyed || WillBeDestroyed;
}
