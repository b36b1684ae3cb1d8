namespace TarvFramework;

/// <summary>
/// Remembers that a collection has changed. Everything that was computed from it is out of date at once,
/// but displays are notified only once per frame.
/// </summary>
public sealed class ChangeMark
{
    private bool isDue;

    public event Notify? Changed;

    /// <summary>
    /// Whether the collection has changed since something was last computed from it. Set this to false after computing it again.
    /// </summary>
    public bool IsStale { get; set; }

    /// <param name="tells">Whether to notify displays of the changes. If false, they aren't notified of earlier changes either.</param>
    public void Mark(bool tells) => (IsStale, isDue) = (true, tells);

    /// <summary>Makes the next call of <see cref="Fire"/> raise <see cref="Changed"/>, if <see cref="IsStale"/> is true now.</summary>
    public void Check() => isDue |= IsStale;

    /// <summary>Raises <see cref="Changed"/> if a notification is due.</summary>
    /// <returns>Whether a notification was due.</returns>
    public bool Fire()
    {
        if (!isDue)
            return false;
        isDue = false;
        Changed.Tell();
        return true;
    }
}
