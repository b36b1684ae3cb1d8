/// <summary>Decides how long the player's arms take to rise into a guard and to come down again, so that they never jerk.</summary>
public sealed class GuardBlend
{
    /// <summary>How long a guard takes to come down, in seconds.</summary>
    private const float LowerTime = 0.16f;

    /// <summary>
    /// How long the arms take to rise into a guard after another movement, such as a cut or a flinch, in seconds. Also used if the
    /// player guards again while his last guard is still coming down.
    /// </summary>
    private const float RaiseTime = 0.16f;

    /// <summary>Whether the finger led the blade in the last frame.</summary>
    private bool led;

    /// <summary>The game time at which the finger last began to lead the blade, in seconds.</summary>
    private float ledSince;

    /// <summary>How long the arms take to rise into the current guard, in seconds; null for the usual time.</summary>
    private float? raising;

    /// <summary>Advances by one frame. Returns how long the arms take to reach their pose, in seconds; null for the usual time.</summary>
    /// <param name="stands">Whether the player stands ready to fight; false during a cut, a flinch or another movement.</param>
    /// <param name="leads">Whether the finger leads the blade, instead of holding it up in a guard.</param>
    /// <param name="now">The game time, in seconds.</param>
    public float? Tick(bool stands, bool leads, float now)
    {
        if (leads != led || !stands)
            raising = !stands || now - ledSince < LowerTime ? RaiseTime : null;
        if (leads && !led)
            ledSince = now;
        led = leads;
        return leads ? LowerTime : raising;
    }
}
