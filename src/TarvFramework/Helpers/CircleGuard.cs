using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// Prevents an endless check if a condition in the project's data contains itself by mistake, directly or through other conditions.
/// </summary>
internal sealed class CircleGuard(string kind)
{
    private bool isAsked;

    /// <summary>Checks a condition and returns the result. If the condition contains itself, logs a warning and returns false.</summary>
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
