/*
 * Holds combatants in two public lists, and the options of a grid sorter, as plain state that
 * callers set directly. The methods of both sorter classes throw NotImplementedException at once,
 * so a call changes none of these fields and returns no result.
 */
using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class CombatantHandler
{
    public List<Combatant> combatants = [];
    public List<Combatant> locked = [];
}

public class CombatantDistanceSorter
{
    /// <summary>
    /// An ordinary method, not a constructor, since its name differs from the class name: creating
    /// a sorter doesn't run it.
    /// </summary>
    public void CombatantHandler() => throw new NotImplementedException();

    public void Clear(bool clearLocked) => throw new NotImplementedException();

    public void Add(Combatant combatant, bool isJoiningBattle) => throw new NotImplementedException();

    public void Remove(ScenePart part) => throw new NotImplementedException();

    public void Lock(Combatant combatant) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void UpdateAnimations() => throw new NotImplementedException();

    public void SpawnBattle() => throw new NotImplementedException();

    public void EndBattle() => throw new NotImplementedException();

    public List<object> Get(bool addPlayerGroup, Consider isDead, Consider inBattle) => throw new NotImplementedException();

    public void Compare(Combatant x, Combatant y) => throw new NotImplementedException();
}

public class CombatantGridDistanceSorter
{
    /// <summary>
    /// Null until a caller sets it; the two switches below start as false.
    /// </summary>
    public Combatant? user;
    public bool blockDiagonalDistance1;
    public bool inverse;

    public void Compare(Combatant x, Combatant y) => throw new NotImplementedException();
}
