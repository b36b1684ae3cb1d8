namespace TarvFramework;

/// <summary>Remembers that a collection, such as the list of quests, has changed, so that displays are notified only once per frame.</summary>
public sealed class ChangeMark
{
    private bool isDue;

    public event Notify? Changed;

    public void Mark() => isDue = true;

    /// <summary>Raises <see cref="Changed"/> if anything has changed since the last call.</summary>
    /// <returns>Whether anything has changed.</returns>
    public bool Fire()
    {
        if (!isDue)
            return false;
        isDue = false;
        Changed.Tell();
        return true;
    }
}
