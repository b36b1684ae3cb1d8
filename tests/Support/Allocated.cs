using System;

namespace Support;

/// <summary>Counts the bytes that a piece of work allocates.</summary>
public static class Allocated
{
    public static long By(Action work)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        work();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    /// <summary>
    /// Returns how many bytes the work allocates after its first run. The smallest of several results counts,
    /// since a garbage collection can add some bytes.
    /// </summary>
    public static long ByRepeating(Action work)
    {
        work();
        var least = By(work);
        for (var i = 0; i < 5 && least > 0; i++)
            least = Math.Min(least, By(work));
        return least;
    }
}
