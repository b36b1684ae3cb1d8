using Halden;

namespace TarvFramework;

public delegate void Notify();

public delegate void NotifyBool(bool value);

public delegate void NotifyInt(int value);

public delegate bool NotifyCheck();

public static class NotifyListeners
{
    /// <summary>Calls all listeners. If one of them throws an exception, logs the exception and continues with the next listener.</summary>
    public static void Tell(this Notify? listeners) => listeners.Tell(static listener => listener());

    public static void Tell(this NotifyBool? listeners, bool value) => listeners.Tell(value, static (listener, value) => listener(value));

    public static void Tell(this NotifyInt? listeners, int value) => listeners.Tell(value, static (listener, value) => listener(value));
}
