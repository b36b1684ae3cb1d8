using System;

namespace Halden;

/// <summary>Runs code whose errors must not stop the caller. Errors are logged together with the object that owns the code.</summary>
public static class Safely
{
    /// <summary>
    /// Runs code and returns whether it succeeded. Pass what the code needs as
    /// <paramref name="state"/>, so that the call allocates nothing.
    /// </summary>
    public static bool Run<T>(EngineObject? owner, T state, Action<T> code)
    {
        using var awaits = Continuations.Begin();
        try
        {
            code(state);
            return true;
        }
        catch (Exception error)
        {
            EngineLog.Error(error, owner);
            return false;
        }
    }

    /// <summary>Runs code and returns its result, or <paramref name="otherwise"/> if the code fails.</summary>
    public static TResult Get<T, TResult>(EngineObject? owner, T state, Func<T, TResult> code, TResult otherwise)
    {
        using var awaits = Continuations.Begin();
        try
        {
            return code(state);
        }
        catch (Exception error)
        {
            EngineLog.Error(error, owner);
            return otherwise;
        }
    }

    public static bool Run(EngineObject? owner, Action code) => Run(owner, code, static code => code());
}
