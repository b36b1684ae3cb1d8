using System;

namespace Halden;

/// <summary>Easing: how a tween gets from 0 to 1.</summary>
public enum Ease
{
    Linear,

    /// <summary>Swift at first, then slower and slower.</summary>
    OutExponential,
    OutCircular,

    /// <summary>Swings about the start, less and less, and ends there.</summary>
    Shake,
}

/// <summary>A value on its way; it ends with the object that it was made for.</summary>
public sealed class Tween : DueWork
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
        (this.seconds, this.apply, this.ease, this.realTime) = (seconds, apply, ease, realTime);
    }

    public EngineObject Target { get; }

    /// <summary>Runs so many times from the start; −1 for ever.</summary>
    public Tween Repeat(int times = -1)
    {
        rounds = times;
        return this;
    }

    /// <summary>Called once, after the last round; not after a cancellation.</summary>
    public Tween Then(Action done)
    {
        then += done;
        return this;
    }

    /// <summary>Calls a method by name on the object's scripts at the end.</summary>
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
        // The value itself may have ended it, or the object.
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
