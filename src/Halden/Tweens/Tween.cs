using System;

namespace Halden;

/// <summary>The easing of a tween: how its speed changes on the way from start to end.</summary>
public enum Ease
{
    Linear,

    /// <summary>Fast at first, then slower and slower.</summary>
    OutExponential,
    OutCircular,

    /// <summary>Swings around the start value, less and less, and ends there.</summary>
    Shake,
}

/// <summary>Changes a value over time. Ends early if its target is destroyed.</summary>
public sealed class Tween : ScheduledWork
{
    private readonly float seconds;
    private readonly Action<float> apply;
    private readonly Ease ease;
    private readonly bool realTime;
    private Action? then;
    private int rounds = 1;
    private float passed;

    internal Tween(EngineObject target, float seconds, Action<float> apply, Ease ease, bool realTime)
    {
        Target = target;
        this.seconds = seconds;
        this.apply = apply;
        this.ease = ease;
        this.realTime = realTime;
    }

    public EngineObject Target { get; }

    /// <summary>Sets how many times the tween runs in all, each time from the beginning; −1 for no limit.</summary>
    public Tween Repeat(int times = -1)
    {
        rounds = times;
        return this;
    }

    /// <summary>
    /// Adds a callback for the end of the tween, after all its repetitions. It isn't called if the
    /// tween is cancelled or its target is destroyed.
    /// </summary>
    public Tween Then(Action done)
    {
        then += done;
        return this;
    }

    /// <summary>Calls a method by name on an object's scripts at the end of the tween, after all its repetitions.</summary>
    public Tween Then(WorldObject receiver, string method, params object?[] arguments) => Then(() =>
    {
        if (receiver.IsAlive())
            receiver.Send(method, arguments);
    });

    protected internal override bool Run()
    {
        if (!Target.IsAlive())
            return true;
        passed += realTime ? Clock.RealDelta : Clock.Delta;
        var share = seconds > 0 ? Math.Min(1, passed / seconds) : 1;
        apply(Shape(ease, share));
        // The callback above may have cancelled the tween or destroyed its target.
        if (Cancelled || !Target.IsAlive())
            return true;
        if (share < 1)
            return false;
        if (rounds > 0 && --rounds == 0)
        {
            then.Tell();
            return true;
        }
        passed = 0;
        return false;
    }

    private static float Shape(Ease ease, float t) => ease switch
    {
        Ease.OutExponential => t >= 1 ? 1 : 1 - MathF.Pow(2, -10 * t),
        Ease.OutCircular => MathF.Sqrt(1 - (1 - t) * (1 - t)),
        Ease.Shake => t >= 1 ? 0 : (1 - t) * MathF.Sin(t * MathF.PI * 8),
        _ => t,
    };
}
