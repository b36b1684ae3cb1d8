namespace TarvFramework;

/// <summary>
/// Collects the changes of a collection: what was computed from it is out of date at once, and displays are told once in a
/// frame.
/// </summary>
public sealed class ChangeMark
{
    private bool isDue;

    public event Notify? Changed;

    /// <summary>What was computed before no longer holds. Who computes it anew takes the mark away.</summary>
    public bool IsStale { get; set; }

    /// <param name="tells">False also takes back an earlier wish to tell.</param>
    public void Mark(bool tells) => (IsStale, isDue) = (true, tells);

    /// <summary>Tells of changes that were marked silently.</summary>
    public void Check() => isDue |= IsStale;

    /// <returns>Whether there was something to tell.</returns>
    public bool Fire()
    {
        if (!isDue)
            return false;
        isDue = false;
        Changed.Tell();
        return true;
    }
}
