namespace Halden.Desktop;

/// <summary>
/// Tells fingers from mice, since the system reports both as a mouse. A finger presses where it appears, but a mouse has to move there first.
/// </summary>
internal sealed class FingerWatcher
{
    /// <summary>Minimum length of a leap, in pixels. A mouse that was still can't move the pointer so far within one frame.</summary>
    private const float Leap = 80;

    /// <summary>
    /// The number of frames after which a pointer that moves without a pressed button belongs to a mouse. After a finger was lifted, the
    /// system may still report an older place for a moment.
    /// </summary>
    private const int Hovers = 3;

    /// <summary>The number of frames in a row in which the pointer has moved without a pressed button.</summary>
    private int moving;

    private bool hasLeapt;

    /// <summary>Whether the last press came from a finger.</summary>
    public bool IsFinger { get; private set; }

    /// <summary>Called once per frame.</summary>
    /// <param name="way">How far the pointer has moved without a pressed button, in pixels. A movement that follows a press doesn't count.</param>
    /// <param name="isPressed">Whether the left button has gone down in this frame.</param>
    public void Take(float way, bool isPressed)
    {
        var leaps = moving == 0 && way >= Leap;
        // The press can be reported one frame later than the leap.
        if (isPressed && (leaps || hasLeapt && way == 0))
            IsFinger = true;
        hasLeapt = leaps;
        moving = way > 0 ? moving + 1 : 0;
        if (moving >= Hovers)
            IsFinger = false;
    }
}
