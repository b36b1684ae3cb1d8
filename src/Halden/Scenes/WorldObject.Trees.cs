using System;
using System.Collections.Generic;

namespace Halden;

public sealed partial class WorldObject
{
    private Action? unread;

    /// <summary>The template, or its part, that this is a copy of: of copies only the changes are stored.</summary>
    internal WorldObject? Original;

    /// <summary>A template whose content is read when something first looks at it.</summary>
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
        Guard.Run(this, read!);
    }

    /// <summary>Brings a finished tree, which hung outside every world until now, into a scene. Nobody is told yet.</summary>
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
