namespace TarvFramework;

/// <summary>One of the three animations of a box that opens or closes: fading, moving or scaling. All times are in seconds.</summary>
internal struct BoxStep
{
    /// <summary>Seconds before the animation begins; 0 once it has begun.</summary>
    private float delay;

    /// <summary>Seconds since the animation began. During the delay before it, seconds since the delay began.</summary>
    public float Time { get; private set; }

    /// <summary>Whether the animation or the delay before it is running.</summary>
    public bool Runs { get; private set; }
    public bool InDone { get; private set; }
    public bool OutDone { get; private set; }

    public readonly bool IsOpened => InDone && !Runs && !OutDone;
    public readonly bool IsClosing => Runs && !OutDone;

    public static BoxStep Opened => new() { InDone = true };

    public static BoxStep Closed => new() { InDone = true, OutDone = true };

    public static BoxStep Begin(bool opens, float delay) => new() { InDone = !opens, Runs = true, delay = delay };

    /// <summary>
    /// Continues the animation, or the delay before it, by <paramref name="delta"/> seconds. Returns
    /// whether the animation itself has advanced.
    /// </summary>
    public bool Advance(float delta)
    {
        Runs &= !OutDone;
        if (!Runs)
            return false;
        Time += delta;
        if (delay <= 0)
            return true;
        if (Time >= delay)
            Time = delay = 0;
        return false;
    }

    public void Finish()
    {
        Runs = false;
        OutDone = InDone;
        InDone = true;
    }

    /// <summary>Marks the box as closed, even if the animation is still running.</summary>
    public void SetOutDone() => OutDone = true;
}
