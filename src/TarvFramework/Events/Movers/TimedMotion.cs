using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// A change that takes some time, such as a movement. An event that waits for the change only waits for the same number of seconds. If the
/// change isn't quite complete by then, the event finishes it with <see cref="EndAllDue"/>.
/// </summary>
internal interface ITimedChange
{
    /// <summary>Finishes the change now if it would otherwise end within the next <see cref="Lag"/> frames.</summary>
    void EndIfDue();

    /// <summary>A change that would end within this number of frames is finished immediately when an event stops waiting.</summary>
    const int Lag = 2;

    /// <summary>
    /// Finishes all changes in the scene that are nearly complete. Called when an event has finished waiting,
    /// since the event may have waited for such a change.
    /// </summary>
    static void EndAllDue()
    {
        foreach (var change in World.Current.FindAll<ITimedChange>())
            change.EndIfDue();
    }
}

/// <summary>
/// Changes something over some time, for example the position of its object. Stands still while the game is paused.
/// A new change replaces the previous one.
/// </summary>
public abstract class TimedMotion : Script, ITimedChange
{
    private Action<float>? change;
    private float duration;

    /// <summary>Tolerance for rounding errors, in seconds.</summary>
    private const float Rounding = 1e-4f;

    /// <summary>Seconds since the current change began, without pauses of the game.</summary>
    protected float Elapsed { get; private set; }

    protected internal bool IsMoving => change != null;

    /// <param name="change">Called every frame with the seconds since the last call. The sum of these
    /// seconds is exactly the length of the change.</param>
    protected void Begin(float seconds, Action<float> change) => (this.change, duration, Elapsed) = (change, seconds, 0);

    protected void End() => change = null;

    private bool EndsWithin(int frames) => Elapsed + frames * Tarv.Game.DeltaTime >= duration - Rounding;

    void ITimedChange.EndIfDue()
    {
        if (EndsWithin(ITimedChange.Lag))
            Go(ends: true);
    }

    protected override void EveryFrame() => Go(EndsWithin(1));

    /// <param name="ends">Whether the change ends in this frame. Its callback then receives exactly the seconds that
    /// are left, instead of the length of the frame.</param>
    private void Go(bool ends)
    {
        if (change == null || Tarv.Game.Paused)
            return;
        var current = change;
        var delta = ends ? MathF.Max(0, duration - Elapsed) : Tarv.Game.DeltaTime;
        Elapsed = ends ? duration : Elapsed + delta;
        current(delta);
        // The callback may have begun another change, which must not end here.
        if (ends && change == current)
        {
            End();
            WhenOver();
        }
    }

    /// <summary>Called when a change has taken its full time. Not called after <see cref="End"/>.</summary>
    protected virtual void WhenOver() { }
}
