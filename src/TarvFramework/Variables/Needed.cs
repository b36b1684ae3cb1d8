using System;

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
}
