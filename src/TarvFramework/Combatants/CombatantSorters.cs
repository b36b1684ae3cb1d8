using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

// Comparers for List.Sort, which may change the order of equals.

/// <summary>The smallest status value first.</summary>
public class StatusValueSorter : IComparer<Combatant>
{
    public StatusValueSorter(int statusID, StatusValueGetValue usedValue, bool inverse) => throw new NotImplementedException();

    public int Compare(Combatant? x, Combatant? y) => throw new NotImplementedException();
}

/// <summary>The nearest to a user first; who is not spawned comes last.</summary>
public class CombatantDistanceSorter : IComparer<Combatant>
{
    public CombatantDistanceSorter(Combatant user, bool ignoreHeightDistance, bool ignoreCombatantRadius, bool inverse) => throw new NotImplementedException();

    public int Compare(Combatant? x, Combatant? y) => throw new NotImplementedException();
}

/// <summary>The same by the cells of the battle grid.</summary>
public class CombatantGridDistanceSorter : IComparer<Combatant>
{
    public CombatantGridDistanceSorter(Combatant user, bool blockDiagonalDistance1, bool inverse) => throw new NotImplementedException();

    public int Compare(Combatant? x, Combatant? y) => throw new NotImplementedException();
}

/// <summary>The nearest to a place first.</summary>
public class CombatantPositionDistanceSorter : IComparer<Combatant>
{
    public CombatantPositionDistanceSorter(Vector3 position, bool ignoreHeightDistance, bool inverse) => throw new NotImplementedException();

    public int Compare(Combatant? x, Combatant? y) => throw new NotImplementedException();
}

public class NameCombatantSorter(bool invert) : IComparer<Combatant>
{
    public int Compare(Combatant? x, Combatant? y) => Order.ByName(x?.GetName(), y?.GetName(), invert);
}

public class IDCombatantSorter(bool invert) : IComparer<Combatant>
{
    public int Compare(Combatant? x, Combatant? y) => Order.ByID(x?.ID ?? -1, y?.ID ?? -1, invert);
}

/// <summary>Sorts indexes of definitions by their names.</summary>
public class NameSorter(GetName getName, bool invert) : IComparer<int>
{
    public int Compare(int x, int y) => Order.ByName(getName(x), getName(y), invert);
}

public class IDSorter(bool invert) : IComparer<int>
{
    public int Compare(int x, int y) => Order.ByID(x, y, invert);
}

internal static class Order
{
    public static int ByName(string? x, string? y, bool invert) =>
        invert ? string.Compare(y, x, StringComparison.CurrentCulture) : string.Compare(x, y, StringComparison.CurrentCulture);

    public static int ByID(int x, int y, bool invert) => invert ? y.CompareTo(x) : x.CompareTo(y);
}
