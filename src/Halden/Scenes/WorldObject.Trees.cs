using System;
using System.Collections.Generic;

namespace Halden;

public sealed partial class WorldObject
{
    private Action? unread;

    /// <summary>The template or model, or the part of one, from which this object was copied. Files store only the differences.</summary>
    internal WorldObject? Original;

    /// <summary>Returns a template whose content is only read when something uses it.</summary>
    internal static WorldObject ReadLater(Action<WorldObject> read)
    {
        var made = new WorldObject(null, "");
        made.unread = () => read(made);
        return made;
    }

    private void ReadContent()
    {
        if (unread != null)
            ReadNow();
    }

    private void ReadNow()
    {
        var read = unread;
        unread = null;
        Safely.Run(this, read!);
    }

    /// <summary>
    /// Adds this object and its children to a scene, after they were built outside any world. Collects their components in
    /// <paramref name="entered"/>, but doesn't notify them yet.
    /// </summary>
    internal void Enter(World world, Scene scene, List<Component> entered)
    {
        World = world;
        Scene = scene;
        world.Register(this);
        foreach (var component in Parts)
        {
            component.Serial = world.NextSerial();
            world.Register(component);
            entered.Add(component);
        }
        foreach (var child in Transform.Children)
            child.WorldObject.Enter(world, scene, entered);
    }
}
