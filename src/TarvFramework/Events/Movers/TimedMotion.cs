using System;
using Halden;

namespace TarvFramework;

/// <summary>Changes something for a while. An event that waits as long must find it finished.</summary>
internal interface ITimedChange
{
    /// <summary>Does what is left, if that is no more than <see cref="Lag"/>.</summary>
    void EndIfDue();

    /// <summary>
    /// Frames by which a change can be behind its event: it has its turn later, and where its component was made for it, it
    /// began a frame later, too.
    /// </summary>
    const int Lag = 2;

    /// <summary>
    /// Each counts the seconds for itself, and rounds them: a wait can be over a frame before the change that it is meant for.
    /// </summary>
    static void EndAllDue()
    {
        foreach (var change in World.Current.FindAll<ITimedChange>())
            change.EndIfDue();
    }
}

/// <summary>
/// One change of something over time, in the game's own time. A new one replaces it, and nobody hears of its end: steps wait
/// for as long as it lasts.
/// </summary>
public abstract class TimedMotion : Script, ITimedChange
{
    private Action<float>? change;
    private float duration;

    private const float Rounding = 1e-4f;

    /// <summary>Seconds since it began.</summary>
    protected float Elapsed { get; private set; }

    protected bool IsMoving => change != null;

    /// <param name="change">Gets the game's seconds since the call before, in all as many as it lasts.</param>
    protected void Begin(float seconds, Action<float> change) => (this.change, duration, Elapsed) = (change, seconds, 0);

    protected void End() => change = null;

    private bool EndsWithin(int frames) => Elapsed + frames * Tarv.Game.DeltaTime >= duration - Rounding;

    void ITimedChange.EndIfDue()
    {
        if (EndsWithin(ITimedChange.Lag))
            Go(ends: true);
    }

    protected override void EveryFrame() => Go(EndsWithin(1));

    /// <param name="ends">This is its last part, however long the frame is.</param>
    private void Go(bool ends)
    {
        if (change == null || Tarv.Game.Paused)
            return;
        var current = change;
        var delta = ends ? MathF.Max(0, duration - Elapsed) : Tarv.Game.DeltaTime;
        Elapsed = ends ? duration : Elapsed + delta;
        current(delta);
        // The change may have begun another one.
        if (ends && change == current)
        {
            End();
            WhenOver();
        }
    }

    protected virtual void WhenOver() { }
}
