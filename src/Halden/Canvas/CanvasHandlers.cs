using System;

namespace Halden;

/// <summary>Finds the objects that handle a canvas event, and calls their handlers.</summary>
public static class CanvasHandlers
{
    /// <summary>
    /// Returns the nearest object with an enabled component of type <typeparamref name="T"/>, starting with <paramref name="at"/>
    /// and going up through its ancestors. Null if there is none.
    /// </summary>
    public static WorldObject? Of<T>(WorldObject? at) where T : class
    {
        for (var up = at.IsAlive() ? at.Transform : null; up != null; up = up.Parent)
            if (HasHandler<T>(up.WorldObject))
                return up.WorldObject;
        return null;
    }

    /// <summary>Passes an event to all enabled components of the object that handle it. Returns false if there are none.</summary>
    public static bool Tell<T, TReport>(WorldObject? to, TReport report, Action<T, TReport> tell) where T : class
    {
        if (!to.IsAlive() || to.WillBeDestroyed)
            return false;
        var told = false;
        var components = to.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is T listener && components[i].Live)
            {
                told = true;
                Safely.Run(to, (listener, report, tell), static call => call.tell(call.listener, call.report));
            }
        return told;
    }

    /// <summary>
    /// Passes an event to the nearest object that handles it, starting with <paramref name="from"/> and going up through its
    /// ancestors. Returns that object, or null if there is none.
    /// </summary>
    public static WorldObject? Climb<T, TReport>(WorldObject? from, TReport report, Action<T, TReport> tell) where T : class
    {
        var listener = Of<T>(from);
        Tell(listener, report, tell);
        return listener;
    }

    private static bool HasHandler<T>(WorldObject thing) where T : class
    {
        if (thing.WillBeDestroyed)
            return false;
        var components = thing.Parts;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is T && components[i].Live)
                return true;
        return false;
    }
}
