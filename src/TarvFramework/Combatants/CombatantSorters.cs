using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// These classes are used with List.Sort. If two entries are equal, for example two combatants with the same value, either can come first.

/// <summary>Sorts combatants by a status value: the lowest first, or the highest first if <paramref name="descending"/> is true.</summary>
public class StatusValueSorter(int statusID, StatusValueGetValue usedValue, bool descending) : IComparer<Combatant>
{
    public int Compare(Combatant? x, Combatant? y) => Order.ByNumber(Value(x), Value(y), descending);

    private int Value(Combatant? combatant) => combatant?.Status[statusID].GetTypeValue(usedValue) ?? 0;
}

/// <summary>
/// Sorts combatants by their distance from <paramref name="user"/>, the nearest first; <paramref name="inverse"/> reverses the order. The
/// user's dead enemies always come last.
/// </summary>
public class CombatantDistanceSorter(Combatant user, bool ignoreHeightDistance, bool ignoreCombatantRadius, bool inverse) : IComparer<Combatant>
{
    public int Compare(Combatant? x, Combatant? y) =>
        Order.FallenEnemiesLast(user, x, y) is not 0 and var order ? order : Order.ByNumber(Distance(x), Distance(y), inverse);

    private float Distance(Combatant? combatant) => combatant == null ? float.PositiveInfinity
        : user.DistanceTo(combatant, ignoreHeightDistance, ignoreCombatantRadius, Tarv.GameSettings.horizontalPlane);
}

/// <summary>
/// Sorts combatants by their distance from <paramref name="user"/> on the battle grid, the nearest first; <paramref name="inverse"/>
/// reverses the order. The user's dead enemies always come last. The user must stand on a cell of the grid.
/// </summary>
public class CombatantGridDistanceSorter(Combatant user, bool blockDiagonalDistance1, bool inverse) : IComparer<Combatant>
{
    public int Compare(Combatant? x, Combatant? y) =>
        Order.FallenEnemiesLast(user, x, y) is not 0 and var order ? order : Order.ByNumber(Distance(x), Distance(y), inverse);

    private int Distance(Combatant? combatant) => combatant?.GridCell is { } cell && cell.IsAlive()
        ? user.GridCell!.CubeCoord.Distance(cell.CubeCoord, blockDiagonalDistance1) : int.MaxValue;
}

/// <summary>Sorts combatants by their distance from a position, the nearest first; <paramref name="inverse"/> reverses the order.</summary>
public class CombatantPositionDistanceSorter(Vector3 position, bool ignoreHeightDistance, bool inverse) : IComparer<Combatant>
{
    public int Compare(Combatant? x, Combatant? y) => Order.ByNumber(Distance(x), Distance(y), inverse);

    private float Distance(Combatant? combatant) => (combatant?.SpawnedObject).IsAlive()
        ? VectorHelper.Distance(position, combatant!.SpawnedObject!.Transform.Position, ignoreHeightDistance) : float.PositiveInfinity;
}

public class NameCombatantSorter(bool invert) : IComparer<Combatant>
{
    public int Compare(Combatant? x, Combatant? y) => Order.ByName(x?.GetName(), y?.GetName(), invert);
}

public class IDCombatantSorter(bool invert) : IComparer<Combatant>
{
    public int Compare(Combatant? x, Combatant? y) => Order.ByNumber(x?.ID ?? -1, y?.ID ?? -1, invert);
}

/// <summary>Sorts the indexes of definitions by the names of these definitions.</summary>
public class NameSorter(GetName getName, bool invert) : IComparer<int>
{
    public int Compare(int x, int y) => Order.ByName(getName(x), getName(y), invert);
}

public class IDSorter(bool invert) : IComparer<int>
{
    public int Compare(int x, int y) => Order.ByNumber(x, y, invert);
}

internal static class Order
{
    public static int ByName(string? x, string? y, bool invert) =>
        invert ? string.Compare(y, x, StringComparison.CurrentCulture) : string.Compare(x, y, StringComparison.CurrentCulture);

    public static int ByNumber<T>(T x, T y, bool invert) where T : struct, IComparable<T> => invert ? y.CompareTo(x) : x.CompareTo(y);

    /// <summary>
    /// Compares combatants so that the user's dead enemies come last, since nobody targets them. Dead allies count as living, since a
    /// healer may target them.
    /// </summary>
    public static int FallenEnemiesLast(Combatant user, Combatant? x, Combatant? y) => IsFallenEnemy(user, x).CompareTo(IsFallenEnemy(user, y));

    private static bool IsFallenEnemy(Combatant user, Combatant? combatant) => combatant is { Dead: true } && combatant.IsEnemy(user);
}
