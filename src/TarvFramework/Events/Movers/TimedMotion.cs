using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// A change that takes some time, such as a movement. If an event waits for the same number of seconds, the
/// change must be finished when the event goes on.
/// </summary>
internal interface ITimedChange
{
    /// <summary>Finishes the change if no more than <see cref="Lag"/> frames of it are left.</summary>
    void EndIfDue();

    /// <summary>
    /// Maximum number of frames by which a movement or other change lags behind the event that waits for it: one because changes are
    /// updated after events, and one more if the change's component is new.
    /// </summary>
    const int Lag = 2;

    /// <summary>
    /// Finishes all movements and other changes that are nearly complete. Called when an event has finished waiting, since the changes that
    /// it has waited for can lag behind it by a few frames or by a rounding error.
    /// </summary>
    static void EndAllDue()
    {
        foreach (var change in World.Current.FindAll<ITimedChange>())
            change.EndIfDue();
    }
}

/// <summary>
/// A change over time, such as a movement, in the game's own time. A new change replaces the old one. Nobody is notified
/// when a change ends: steps simply wait for the same time.
/// </summary>
public abstract class TimedMotion : Script, ITimedChange
{
    private Action<float>? change;
    private float duration;

    private const float Rounding = 1e-4f;

    /// <summary>Seconds since the change began.</summary>
    protected float Elapsed { get; private set; }

    protected bool IsMoving => change != null;

    /// <param name="change">Called in each frame with the seconds since the last call. All these seconds add
    /// up exactly to the length of the change.</param>
    protected void Begin(float seconds, Action<float> change) => (this.change, duration, Elapsed) = (change, seconds, 0);

    protected void End() => change = null;

    private bool EndsWithin(int frames) => Elapsed + frames * Tarv.Game.DeltaTime >= duration - Rounding;

    void ITimedChange.EndIfDue()
    {
        if (EndsWithin(ITimedChange.Lag))
            Go(ends: true);
    }

    protected override void EveryFrame() => Go(EndsWithin(1));

    /// <param name="ends">Whether this is the last part of the change. The last part covers all the time
    /// that is left, however long the frame is.</param>
    private void Go(bool ends)
    {
        if (change == null || Tarv.Game.Paused)
            return;
        var current = change;
        var delta = ends ? MathF.Max(0, duration - Elapsed) : Tarv.Game.DeltaTime;
        Elapsed = ends ? duration : Elapsed + delta;
        current(delta);
        // The change may have started another change, which must not end here.
        if (ends && change == current)
        {
            End();
            WhenOver();
        }
    }

    protected virtual void WhenOver() { }
}
