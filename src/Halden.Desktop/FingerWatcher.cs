namespace Halden.Desktop;

/// <summary>
/// Tells fingers from mice, since the system reports both as a mouse. A finger presses where it appears, but a mouse has to move there first.
/// </summary>
internal sealed class FingerWatcher
{
    /// <summary>Minimum length of a leap, in pixels. A mouse that was still can't move the pointer so far within a short frame.</summary>
    private const float Leap = 80;

    /// <summary>
    /// Maximum length of a frame in which a leap counts, in seconds. In a longer one, a mouse has time to move that far and to click.
    /// </summary>
    private const float ShortFrame = 0.05f;

    /// <summary>The number of movements without a pressed button after which the pointer belongs to a mouse.</summary>
    private const int Hovers = 3;

    /// <summary>
    /// Maximum time between two movements that belong together, in seconds. Slow mice report only twenty movements per second.
    /// </summary>
    private const float Pause = 0.15f;

    /// <summary>How long the system may still report older places after a finger was lifted, in seconds.</summary>
    private const float Settles = 0.1f;

    /// <summary>The number of movements without a pressed button, each soon after the one before.</summary>
    private int moving;

    /// <summary>How long the pointer has been still, in seconds. A pointer that is pressed doesn't count as still.</summary>
    private float still = float.PositiveInfinity;

    /// <summary>Seconds since a button or finger was last down.</summary>
    private float lifted = float.PositiveInfinity;

    private bool hasLeapt;

    /// <summary>Whether the last press came from a finger.</summary>
    public bool IsFinger { get; private set; }

    /// <summary>Called once per frame.</summary>
    /// <param name="way">How far the pointer has moved without a pressed button, in pixels. A movement that follows a press doesn't count.</param>
    /// <param name="isPressed">Whether the left button has gone down in this frame.</param>
    /// <param name="isHeld">Whether any button is down, or was down until this frame.</param>
    /// <param name="seconds">The time since the last frame.</param>
    public void Take(float way, bool isPressed, bool isHeld, float seconds)
    {
        var leaps = still > Pause && way >= Leap && seconds <= ShortFrame;
        // The press can be reported one frame later than the leap.
        if (isPressed && (leaps || hasLeapt && way == 0))
            IsFinger = true;
        hasLeapt = leaps;
        isHeld |= isPressed;
        lifted = isHeld ? 0 : lifted + seconds;
        still = isHeld || way > 0 ? 0 : still + seconds;
        if (isHeld || still > Pause)
            moving = 0;
        else if (way > 0 && lifted > Settles)
            moving++;
        if (moving >= Hovers)
            IsFinger = false;
    }
}
