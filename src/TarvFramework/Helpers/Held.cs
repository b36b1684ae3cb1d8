using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// An effect that has to be undone later, such as a pause. The effect is undone automatically when its owner is destroyed. For example:
/// <c>pause = new Held(on => Tarv.Game.PauseGame(on, setPauseTime: true), this)</c>.
/// </summary>
public sealed class Held : IDisposable
{
    private readonly Action<bool> change;
    private int count;

    /// <param name="change">Called with true for each call of <see cref="Raise"/>, and with false for each call that is undone.</param>
    public Held(Action<bool> change, EngineObject? owner = null)
    {
        this.change = change;
        owner.Alive()?.Bind(this);
    }

    public bool IsHeld => count > 0;

    /// <summary>
    /// Switches the effect on or off. Switching it on has no effect if it is already on. Switching it
    /// off undoes all calls of <see cref="Raise"/>.
    /// </summary>
    public void Set(bool on)
    {
        if (!on)
            GiveBack();
        else if (count == 0)
            Raise();
    }

    /// <summary>
    /// Switches the effect on, for example a pause. Each call has to be undone by a call of <see cref="Lower"/>.
    /// </summary>
    public void Raise()
    {
        count++;
        change(true);
    }

    /// <summary>
    /// Undoes one call of <see cref="Raise"/>. Does nothing if all calls are already undone, so it
    /// can't end a pause that other code has started.
    /// </summary>
    public void Lower()
    {
        if (count == 0)
            return;
        count--;
        change(false);
    }

    /// <summary>Undoes all calls of <see cref="Raise"/> that haven't been undone yet.</summary>
    public void GiveBack()
    {
        while (count > 0)
            Lower();
    }

    void IDisposable.Dispose() => GiveBack();
}
