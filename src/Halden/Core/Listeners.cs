using System;

namespace Halden;

/// <summary>
/// Tells callbacks something, in the order in which they came. An error in one is logged and ends that one only;
/// components that are destroyed, or were switched off by one before them, are left out.
/// </summary>
internal static class Listeners
{
    public static void Tell(this Action? listeners) => Tell(listeners, 0, static (listener, _) => listener());

    public static void Tell<T>(this Action<T>? listeners, T report) =>
        Tell(listeners, report, static (listener, report) => listener(report));

    public static void Tell<T1, T2>(this Action<T1, T2>? listeners, T1 first, T2 second) =>
        Tell(listeners, (first, second), static (listener, report) => listener(report.first, report.second));

    private static void Tell<TListener, TReport>(TListener? listeners, TReport report, Action<TListener, TReport> tell)
        where TListener : Delegate
    {
        if (listeners == null)
            return;
        var began = World.Current.NextSerial();
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try
            {
                if (Hears(listener.Target, began))
                    tell(listener, report);
            }
            catch (Exception error)
            {
                EngineLog.Error(error, listener.Target as EngineObject);
            }
    }

    private static bool Hears(object? target, long began) => target switch
    {
        Component part => part is { Gone: false, Doomed: false, WorldObject.Doomed: false } && part.SwitchedOffAt < began,
        EngineObject thing => !thing.Gone && !thing.Doomed,
        _ => true,
    };
}
