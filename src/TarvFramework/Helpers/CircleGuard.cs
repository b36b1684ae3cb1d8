using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// Prevents an endless check. By mistake, a condition in the project's data can contain itself, directly or through other conditions.
/// </summary>
internal sealed class CircleGuard(string kind)
{
    private bool isAsked;

    /// <summary>
    /// Runs the check and returns its result. If the same check is already running, because the condition
    /// contains itself, logs a warning and returns false.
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
