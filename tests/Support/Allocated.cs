using System;

namespace Support;

/// <summary>Counts the bytes that work takes from the collector. Collections in between don't change the count.</summary>
public static class Allocated
{
    public static long By(Action work)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        work();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    /// <summary>
    /// Does the work twice and counts the second time, when everything is made that it needs. So let it end where it began:
    /// work that only goes on may meet something new, and whether that costs anything depends on the tests before.
    /// </summary>
    public static long ByRepeating(Action work)
    {
        work();
        return By(work);
    }
}
