namespace TarvFramework;

/// <summary>One of the three things that a box does while it opens or closes: fade, move, change its size. Times are seconds.</summary>
internal struct BoxStep
{
    private float delay;

    /// <summary>Since the step itself began.</summary>
    public float Time { get; private set; }

    public bool Runs { get; private set; }
    public bool InDone { get; private set; }
    public bool OutDone { get; private set; }

    public readonly bool IsOpened => InDone && !Runs && !OutDone;
    public readonly bool IsClosing => Runs && !OutDone;

    public static BoxStep Opened => new() { InDone = true };

    public static BoxStep Closed => new() { InDone = true, OutDone = true };

    public static BoxStep Begin(bool opens, float delay) => new() { InDone = !opens, Runs = true, delay = delay };

    /// <summary>True when the step shall show where it is now. What is left of the frame in which a delay ends is dropped.</summary>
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

    /// <summary>Counts as closed, whatever still runs.</summary>
    public void SetOutDone() => OutDone = true;
}
