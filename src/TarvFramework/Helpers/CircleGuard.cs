using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// Prevents an endless check if a condition in the project's data contains itself by mistake, directly or through other conditions.
/// </summary>
internal sealed class CircleGuard(string kind)
{
    private bool isAsked;

    /// <summary>
    /// Checks a condition and returns the result. Logs a warning and returns false if this check is already
    /// running, since the condition then contains itself.
    /// </summary>
    public bool Ask<T>(string name, T about, Func<T, bool> ask)
    {
        if (isAsked)
        {
            EngineLog.Warning($"{kind} {name} contains itself, directly or through others, so its check fails. Remove it from its own conditions.");
            return false;
        }
        isAsked = true;
        try
        {
            return ask(about);
        }
        finally
        {
            isAsked = false;
        }
    }
}
