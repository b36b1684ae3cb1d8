using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// Stops the check of a condition that contains itself because of a mistake in the project's data. Such a check would never end.
/// </summary>
internal sealed class CircleGuard(string kind)
{
    private bool isAsked;

    /// <summary>Returns the result of the check. If this condition is already being checked, logs a warning and returns false.</summary>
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
