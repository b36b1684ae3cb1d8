using System;
using System.Collections.Generic;

namespace TarvFramework;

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
