using System;

namespace Halden;

/// <summary>
/// Notifies the listeners of an event. Use <c>Changed.Tell(value)</c> instead of <c>Changed?.Invoke(value)</c>: if one listener fails, the
/// others are still called. Listeners on destroyed objects are skipped.
/// </summary>
public static class Listeners
{
    public static void Tell(this Action? listeners) => Tell(listeners, static listener => listener());

    public static void Tell<T>(this Action<T>? listeners, T report) =>
        Tell(listeners, report, static (listener, report) => listener(report));

    public static void Tell<T1, T2>(this Action<T1, T2>? listeners, T1 first, T2 second) =>
        Tell(listeners, (first, second), static (listener, report) => listener(report.first, report.second));

    public static void Tell<T1, T2, T3>(this Action<T1, T2, T3>? listeners, T1 first, T2 second, T3 third) =>
        Tell(listeners, (first, second, third), static (listener, report) => listener(report.first, report.second, report.third));

    /// <summary>Notifies listeners of any delegate type, for example <c>Hit.Tell(static hit => hit())</c>.</summary>
    public static void Tell<TListener>(this TListener? listeners, Action<TListener> tell) where TListener : Delegate =>
        Tell(listeners, tell, static (listener, tell) => tell(listener));

    /// <summary>
    /// Notifies listeners of any delegate type: calls <paramref name="tell"/> with each listener and <paramref name="report"/>. Since
    /// <paramref name="tell"/> receives both, it can be a static function.
    /// </summary>
    public static void Tell<TListener, TReport>(this TListener? listeners, TReport report, Action<TListener, TReport> tell)
        where TListener : Delegate
    {
        if (listeners == null)
            return;
        using var awaits = Continuations.Begin();
        var began = World.Exists ? World.Current.NextSerial() : long.MaxValue;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try
            {
                if (IsListening(listener.Target, began))
                    tell(listener, report);
            }
            catch (Exception error)
            {
                EngineLog.Error(error, listener.Target as EngineObject);
            }
    }

    private static bool IsListening(object? target, long began) => target switch
    {
        Component part => part is { IsDestroyed: false, WillBeDestroyed: false, WorldObject.WillBeDestroyed: false } && part.SwitchedOffAt < began,
        EngineObject thing => !thing.IsDestroyed && !thing.WillBeDestroyed,
        _ => true,
    };
}
