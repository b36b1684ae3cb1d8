using System;
using Halden;

namespace TarvFramework;

/// <summary>Ends a condition that data made part of itself, which would ask itself for ever.</summary>
internal sealed class CircleGuard(string kind)
{
    private bool isAsked;

    /// <summary>False, with a warning, while the same condition is being asked already.</summary>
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
