using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// What somebody raised and must give back: a block, a pause, a time scale, a subscription. It counts what it took and
/// gives back exactly that, at the latest when its owner is destroyed:
/// <c>pause = new Held(on => Tarv.Game.PauseGame(on, setPauseTime: true), this)</c>.
/// </summary>
public sealed class Held : IDisposable
{
    private readonly Action<bool> change;
    private int count;

    /// <param name="change">Raises with true, lowers with false.</param>
    public Held(Action<bool> change, EngineObject? owner = null)
    {
        this.change = change;
        owner.Alive()?.Bind(this);
    }

    public bool IsHeld => count > 0;

    /// <summary>For what is either on or off: raises once, however often it is asked.</summary>
    public void Set(bool on)
    {
        if (!on)
            GiveBack();
        else if (count == 0)
            Raise();
    }

    /// <summary>For what adds up: each call needs its <see cref="Lower"/>.</summary>
    public void Raise()
    {
        count++;
        change(true);
    }

    /// <summary>Does nothing when nothing is held: what others raised stays theirs.</summary>
    public void Lower()
    {
        if (count == 0)
            return;
        count--;
        change(false);
    }

    /// <summary>Lowers all that is still held.</summary>
    public void GiveBack()
    {
        while (count > 0)
            Lower();
    }

    void IDisposable.Dispose() => GiveBack();
}
