using System;

namespace Halden;

/// <summary>
/// The smoothed value of an axis. It rises within a sixth of a second while a key is held, and follows a stick immediately. When
/// the key or stick is released, it drops to 0 at once, so that a player who lets go doesn't run on.
/// </summary>
internal sealed class SmoothAxis
{
    private const float PerSecond = 6;
    private const float DeadZone = 0.19f;
    private bool silent;

    public float Value { get; private set; }
    public float Raw { get; private set; }

    public void Move(int keys, float stick, float seconds)
    {
        if (MathF.Abs(stick) < DeadZone)
            stick = 0;
        if (silent && keys == 0 && stick == 0)
            silent = false;
        Raw = silent ? 0 : keys != 0 ? keys : Math.Clamp(stick, -1, 1);
        // When the input is released or reversed, the old value drops to 0 immediately instead of fading out.
        if (Value * Raw <= 0)
            Value = 0;
        Value = keys == 0 && stick != 0 || silent ? Raw : Maths.MoveTowards(Value, Raw, PerSecond * seconds);
    }

    /// <summary>Sets the axis to 0. It stays there until the player has released all of its keys and its stick.</summary>
    public void Silence()
    {
        silent = true;
        Value = Raw = 0;
    }
}
