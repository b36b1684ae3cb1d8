using System;

namespace Halden;

/// <summary>Finds who hears an event of the canvases, and tells it.</summary>
public static class CanvasHandlers
{
    /// <summary>The object itself or the nearest one above it with a component that hears events of this kind.</summary>
    public static WorldObject? Of<T>(WorldObject? at) where T : class
    {
        for (var up = at.IsAlive() ? at.Transform : null; up != null; up = up.Parent)
            if (Hears<T>(up.WorldObject))
                return up.WorldObject;
        return null;
    }

    /// <summary>Tells all components of one object that hear it.</summary>
    public static bool Tell<T, TReport>(WorldObject? to, TReport report, Action<T, TReport> tell) where T : class
    {
        if (!to.IsAlive() || to.Doomed)
            return false;
        var told = false;
        var components = to.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is T listener && components[i].Live)
            {
                told = true;
                Guard.Run(to, (listener, report, tell), static call => call.tell(call.listener, call.report));
            }
        return told;
    }

    /// <summary>Tells the nearest object that hears it, and answers which one that is.</summary>
    public static WorldObject? Climb<T, TReport>(WorldObject? from, TReport report, Action<T, TReport> tell) where T : class
    {
        var listener = Of<T>(from);
        Tell(listener, report, tell);
        return listener;
    }

    private static bool Hears<T>(WorldObject thing) where T : class
    {
        if (thing.Doomed)
            return false;
        var components = thing.Parts;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is T && components[i].Live)
                return true;
        return false;
    }
}
