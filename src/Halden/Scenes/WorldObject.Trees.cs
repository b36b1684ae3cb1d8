using System;
using System.Collections.Generic;

namespace Halden;

public sealed partial class WorldObject
{
    private Action? unread;

    /// <summary>
    /// The template or model, or the part of one, that this object was copied from. Only the differences from it are stored.
    /// </summary>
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

    /// <summary>Moves a finished tree, which has been in no world so far, into a scene. Doesn't notify its components yet.</summary>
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
