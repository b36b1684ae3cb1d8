using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// One change of something over time, in the game's own time. A new one replaces it, and nobody hears of its end: steps wait
/// for as long as it lasts.
/// </summary>
public abstract class TimedMotion : Script
{
    private Action<float>? change;
    private float duration;

    /// <summary>Seconds since it began.</summary>
    protected float Elapsed { get; private set; }

    protected bool IsMoving => change != null;

    /// <param name="change">Gets the game's seconds since the frame before. Its last call lies at or behind the end.</param>
    protected void Begin(float seconds, Action<float> change) => (this.change, duration, Elapsed) = (change, seconds, 0);

    protected void End() => change = null;

    protected override void EveryFrame()
    {
        if (change == null || Tarv.Game.Paused)
            return;
        var delta = Tarv.Game.DeltaTime;
        Elapsed += delta;
        var current = change;
        current(delta);
        // The change may have begun another one.
        if (Elapsed >= duration && change == current)
        {
            End();
            WhenOver();
        }
    }

    protected virtual void WhenOver() { }
}
