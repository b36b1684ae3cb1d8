using System;

namespace Halden;

/// <summary>Tells callbacks something; an error in one is logged and ends that one only.</summary>
internal static class Listeners
{
    public static void Tell(this Action? listeners)
    {
        if (listeners == null)
            return;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try
            {
                listener();
            }
            catch (Exception error)
            {
                EngineLog.Error(error, listener.Target as EngineObject);
            }
    }

    public static void Tell<T>(this Action<T>? listeners, T report)
    {
        if (listeners == null)
            return;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try
            {
                listener(report);
            }
            catch (Exception error)
            {
                EngineLog.Error(error, listener.Target as EngineObject);
            }
    }
}
