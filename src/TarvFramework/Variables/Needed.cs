using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

/// <summary>How many of several conditions must hold.</summary>
public enum Needed { All = 0, One = 1 }

public static class NeededTest
{
    /// <summary>
    /// Tests the entries in order and stops as soon as the answer stands; no entries always hold. What the test needs is
    /// handed through, so that it can be static and costs nothing per frame.
    /// </summary>
    public static bool Holds<TEntry, TSubject>(this Needed needed, TEntry[] entries, TSubject subject, Func<TEntry, TSubject, bool> test)
    {
        foreach (var entry in entries)
            if (test(entry, subject) == (needed == Needed.One))
                return needed == Needed.One;
        return needed == Needed.All || entries.Length == 0;
    }

    /// <summary>Stops as soon as the answer stands; nothing to test never passes.</summary>
    public static bool Passes(this Needed needed, IEnumerable<bool> results)
    {
        var hasPassed = false;
        foreach (var result in results)
            if (result == (needed == Needed.One))
                return result;
            else
                hasPassed |= result;
        return hasPassed;
    }

    /// <summary>Of nothing, all hold and none does.</summary>
    public static bool AnyOrAll(this Needed needed, IEnumerable<bool> results) => results.Contains(needed == Needed.One) == (needed == Needed.One);
}
