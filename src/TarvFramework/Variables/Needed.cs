using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

/// <summary>Whether all conditions of a list have to be met, or only one.</summary>
public enum Needed { All = 0, One = 1 }

public static class NeededTest
{
    /// <summary>
    /// Returns whether all entries pass the test. For "One", it is enough if one of them does. An empty list always passes.
    /// </summary>
    /// <param name="subject">Passed to the test, so that the test can be a static function, which allocates no memory.</param>
    public static bool Holds<TEntry, TSubject>(this Needed needed, TEntry[] entries, TSubject subject, Func<TEntry, TSubject, bool> test)
    {
        foreach (var entry in entries)
            if (test(entry, subject) == (needed == Needed.One))
                return needed == Needed.One;
        return needed == Needed.All || entries.Length == 0;
    }

    /// <summary>
    /// Returns whether all results are true ("All"), or at least one of them ("One"). Returns false if there are no results.
    /// </summary>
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

    /// <summary>
    /// Returns whether all results are true. For "One", a single true result is enough. If there are no results, returns true for "All" and
    /// false for "One". <see cref="Passes"/> returns false for both.
    /// </summary>
    public static bool AnyOrAll(this Needed needed, IEnumerable<bool> results) => results.Contains(needed == Needed.One) == (needed == Needed.One);
}
