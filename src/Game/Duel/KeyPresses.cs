using System;
using System.Collections.Generic;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Presses the framework's keys from code. Each script has its own instance, and calls <see cref="ReleaseAll"/> when it is disabled.
/// </summary>
internal sealed class KeyPresses
{
    private readonly List<(InputKeyID Key, float Until, int Frames)> held = [];

    /// <summary>Holds a key down, at least until the end of the next frame. Control maps wouldn't notice a shorter press.</summary>
    /// <param name="seconds">How long to hold the key, in seconds of game time.</param>
    public void Hold(InputKeyID key, float seconds = 0)
    {
        if (!Tarv.Initialized)
            return;
        held.RemoveAll(press => press.Key == key);
        held.Add((key, Clock.Now + seconds, 2));
        Tarv.InputKeys.Get((int)key).SetAxis(1);
    }

    /// <summary>Releases the keys whose time is over. Call it at the end of every frame.</summary>
    public void Tick()
    {
        for (var i = held.Count - 1; i >= 0; i--)
        {
            var (key, until, frames) = held[i];
            held[i] = (key, until, Math.Max(0, frames - 1));
            if (frames > 1 || Clock.Now < until)
                continue;
            held.RemoveAt(i);
            Tarv.InputKeys.Get((int)key).SetAxis(0);
        }
    }

    public void ReleaseAll()
    {
        foreach (var press in held)
            Tarv.InputKeys.Get((int)press.Key).SetAxis(0);
        held.Clear();
    }
}
