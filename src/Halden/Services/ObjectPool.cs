using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>A template with a name. An object pool creates copies of the template, and code requests them by this name.</summary>
[Stored]
public sealed class PoolItem
{
    public string name = "";
    public WorldObject? template;
}

/// <summary>
/// Keeps objects that are no longer needed, and hands them out again. To give an object back, set its <see cref="WorldObject.Active"/> to false.
/// </summary>
public sealed class ObjectPool : Component
{
    public PoolItem[] items = [];

    private readonly Dictionary<PoolItem, List<WorldObject>> made = [];

    /// <summary>Returns a new or reused copy of the template with this name; null if no pool in the loaded scenes lists it.</summary>
    public static WorldObject? Take(string name, Vector3 position, Quaternion rotation)
    {
        foreach (var pool in World.Current.FindAll<ObjectPool>())
            foreach (var item in pool.items)
                if (item.name == name && item.template.IsAlive())
                    return pool.Take(item, item.template, position, rotation);
        EngineLog.Warning($"No object pool has \"{name}\".");
        return null;
    }

    private WorldObject Take(PoolItem item, WorldObject template, Vector3 position, Quaternion rotation)
    {
        if (!made.TryGetValue(item, out var all))
            made[item] = all = [];
        all.RemoveAll(thing => !thing.IsAlive() || thing.WillBeDestroyed);
        var taken = all.Find(thing => !thing.Active);
        if (taken == null)
            all.Add(taken = World.Copy(template, position, rotation));
        else
            taken.Transform.SetPlace(position, rotation);
        taken.Active = true;
        return taken;
    }
}
