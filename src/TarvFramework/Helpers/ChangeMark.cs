namespace TarvFramework;

/// <summary>
/// Remembers that a collection, such as the list of quests, has changed. Everything that was computed from it is out of date
/// immediately, but displays are notified only once per frame.
/// </summary>
public sealed class ChangeMark
{
    private bool isDue;

    public event Notify? Changed;

    /// <summary>
    /// Whether results that were computed from the collection are out of date. Set this to false after computing them again.
    /// </summary>
    public bool IsStale { get; set; }

    /// <param name="tells">Whether the next call of <see cref="Fire"/> notifies displays. False also cancels a notification
    /// that is already due.</param>
    public void Mark(bool tells) => (IsStale, isDue) = (true, tells);

    /// <summary>If <see cref="IsStale"/> is true, makes the next call of <see cref="Fire"/> raise <see cref="Changed"/>.</summary>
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
