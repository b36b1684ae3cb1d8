using System;
using Halden;

namespace TarvFramework;

/// <summary>Stops conditions that the project's data has made a part of themselves. Checking them would never end.</summary>
internal sealed class CircleGuard(string kind)
{
    private bool isAsked;

    /// <summary>Returns the result of the check. If a check is already running, logs a warning and returns false.</summary>
    public bool Ask<T>(string name, T about, Func<T, bool> ask)
    {
        if (isAsked)
        {
            EngineLog.Warning($"{kind} {name} is a part of itself.");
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
