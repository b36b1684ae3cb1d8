using System;

namespace Support;

/// <summary>Counts the bytes that work takes from the collector.</summary>
public static class Allocated
{
    public static long By(Action work)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        work();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    /// <summary>
    /// What work takes each time, once everything is made that it needs: the least of several repetitions counts. A collection
    /// that another test causes in between can add up to 8 KB that nobody took.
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
