using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum FindObjectType { Name = 0, Tag = 1, Component = 2 }

/// <summary>A search for objects in the scene.</summary>
public class FindObjectSetting : BaseData
{
    public FindObjectType type;

    /// <summary>Whether to find all matching objects. Otherwise the search returns only one.</summary>
    public bool multiple;

    /// <summary>
    /// The name or path of the object, its tag, or the class name of one of its components, depending on <see cref="type"/>.
    /// </summary>
    public string name = "";

    public bool useRange;

    /// <summary>Maximum distance from the object where the search starts, in units; used only if <see cref="useRange"/> is true.</summary>
    public float range = 10;

    [OldName("ignoreYDistance")] public bool ignoreHeightDistance;

    /// <summary>
    /// Whether to find the nearest matching object, instead of the first match. Used only if
    /// <see cref="useRange"/> is true and <see cref="multiple"/> is false.
    /// </summary>
    public bool useNearest;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("isTag", false))
            type = FindObjectType.Tag;
    }

    public List<WorldObject> Find(WorldObject? user)
    {
        var list = new List<WorldObject>();
        Find(user, list);
        return list;
    }

    /// <summary>Adds the matching objects to a list.</summary>
    /// <param name="user">The object from which the range is measured; used only if <see cref="useRange"/> is true.</param>
    public void Find(WorldObject? user, List<WorldObject> list)
    {
        if (!multiple && !useRange && type == FindObjectType.Name)
        {
            if (World.Current.Find(name).Alive() is { } named)
                list.Add(named);
            return;
        }
        foreach (var candidate in GetAll())
        {
            if (useRange && !(VectorHelper.Distance(user, candidate, ignoreHeightDistance) <= range))
                continue;
            list.Add(candidate);
            if (!multiple && !(useRange && useNearest))
                return;
        }
        if (!multiple && useRange && useNearest && TransformHelper.GetNearestObject(user, list).Alive() is { } nearest)
        {
            list.Clear();
            list.Add(nearest);
        }
    }

    private List<WorldObject> GetAll()
    {
        if (type == FindObjectType.Tag)
            return World.Current.FindAllWithTag(name);
        var component = type == FindObjectType.Component ? Tarv.Core.TypeHandler.GetType(name, typeof(Component)) : null;
        var found = new List<WorldObject>();
        foreach (var thing in World.Current.Objects)
            if (type == FindObjectType.Name ? thing.Name == name : component != null && thing.Get(component).IsAlive())
                found.Add(thing);
        return found;
    }
}
