using System;

namespace Halden;

/// <summary>Runs code that may fail without taking its caller along: an error is logged with its owner, and life goes on.</summary>
public static class Guard
{
    /// <summary>Answers whether it went well. What the code needs comes in as state, so that the call allocates nothing.</summary>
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

    /// <summary>For code that answers something; the last argument stands in when it fails.</summary>
    public static TResult Ask<T, TResult>(EngineObject? owner, T state, Func<T, TResult> code, TResult otherwise)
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
