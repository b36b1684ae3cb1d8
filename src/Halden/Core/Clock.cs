using System;

namespace Halden;

/// <summary>The time of the current world, in seconds.</summary>
public static class Clock
{
    /// <summary>
    /// Delta time: the game time since the last frame, in seconds. It depends on <see cref="Scale"/>. Inside
    /// physics steps, this is the fixed length of a step.
    /// </summary>
    public static float Delta => World.Current.Time.Delta;

    /// <summary>Game time since the world was created, in seconds. Its speed depends on <see cref="Scale"/>.</summary>
    public static float Now => (float)World.Current.Time.Now;

    /// <summary>Real time since the last frame, in seconds. <see cref="Scale"/> has no effect on it.</summary>
    public static float RealDelta => World.Current.Time.RealDelta;

    public static float RealNow => (float)World.Current.Time.RealNow;

    /// <summary>
    /// Real time since the world was created, in seconds. Precise enough to calculate differences
    /// even after days, unlike <see cref="RealNow"/>.
    /// </summary>
    public static double ExactRealNow => World.Current.Time.RealNow;

    /// <summary>
    /// Speed of game time, from 0 to 100; 1 is normal. 0 stops physics, animators, agents and scaled waits,
    /// but not frame callbacks, GUI, input or sound.
    /// </summary>
    public static float Scale
    {
        get => World.Current.Time.Scale;
        set => World.Current.Time.SetScale(value);
    }

    /// <summary>The length of a physics step, in seconds. It never changes.</summary>
    public static float PhysicsDelta => WorldClock.PhysicsDelta;

    public static int Frame => World.Current.Frame;

    /// <summary>Local date and time. Tests can set it, which stops this clock at the given time.</summary>
    public static DateTime Local
    {
        get => World.Current.Time.SetLocal ?? DateTime.Now;
        set => World.Current.Time.SetLocal = value;
    }

    public static DateTime Universal
    {
        get => World.Current.Time.SetUniversal ?? DateTime.UtcNow;
        set => World.Current.Time.SetUniversal = value;
    }
}

internal sealed class WorldClock
{
    public const float PhysicsDelta = 0.02f;

    /// <summary>Maximum speed of game time. A higher speed would need so many physics steps that frames would hardly ever end.</summary>
    private const float MaxScale = 100;

    /// <summary>Maximum length of a frame, in seconds: a day. A longer frame can only be a mistake, so no time passes in it.</summary>
    private const float MaxFrame = 86400;

    private double physicsTime;
    private float frameDelta;

    public double Now, RealNow;
    public float Delta, RealDelta;
    public DateTime? SetLocal, SetUniversal;

    public float Scale { get; private set; } = 1;

    public void SetScale(float value)
    {
        if (float.IsFinite(value))
            Scale = Math.Clamp(value, 0, MaxScale);
        else
            EngineLog.Error($"Clock.Scale can't be {value} and stays at {Scale}. Was something divided by 0?");
    }

    public void Advance(float seconds, float longest)
    {
        var played = Math.Min(seconds, longest);
        // The condition is written with "not" so that NaN counts as an error too. Physics would never catch up with a time of NaN.
        if (!(played >= 0 && seconds <= MaxFrame))
        {
            EngineLog.Error($"Step({seconds}, {longest}): a frame lasts from 0 seconds to a day. No time passes in this one.");
            seconds = played = 0;
        }
        RealDelta = seconds;
        RealNow += seconds;
        Delta = frameDelta = played * Scale;
        Now += Delta;
    }

    /// <summary>Begins the next physics step and returns true. Returns false if physics has already caught up with game time.</summary>
    public bool TakePhysicsStep()
    {
        // The tolerance makes up for rounding errors. Otherwise, some seconds would have 49 or 51 steps of 0.02 instead of 50.
        if (Scale <= 0 || physicsTime >= Now - 1e-5)
            return false;
        physicsTime += 0.02;
        Delta = PhysicsDelta;
        return true;
    }

    /// <summary>Where the current time lies between the last two physics steps: 0 at the earlier one, 1 at the later one.</summary>
    public float ShareOfPhysicsStep => Math.Clamp((float)(1 - (physicsTime - Now) / 0.02), 0, 1);

    public void EndPhysics() => Delta = frameDelta;
}
