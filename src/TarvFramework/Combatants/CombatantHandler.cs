using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

/// <summary>
/// The registry of the combatants that are present in the scene; each ticks through it. Locked ones stay across scene
/// loads.
/// </summary>
public class CombatantHandler
{
    private readonly List<Combatant> combatants = [];
    private readonly List<Combatant> locked = [];

    public void Clear(bool clearLocked)
    {
        combatants.Clear();
        if (clearLocked)
            locked.Clear();
        combatants.AddRange(locked);
    }

    /// <param name="isJoiningBattle">The battle adds it, so there is no need to tell the battle.</param>
    public void Add(Combatant combatant, bool isJoiningBattle) => throw new NotImplementedException();

    public void Remove(Combatant combatant) => throw new NotImplementedException();

    public void Lock(Combatant combatant)
    {
        if (!locked.Contains(combatant))
            locked.Add(combatant);
    }

    public bool IsLocked(Combatant combatant) => locked.Contains(combatant);

    /// <summary>Answers whether it was locked.</summary>
    public bool Unlock(Combatant combatant) => locked.Remove(combatant);

    public void Tick() => throw new NotImplementedException();

    public void UpdateAnimations() => throw new NotImplementedException();

    /// <summary>Spawns who takes part in a battle that begins, each at its spot.</summary>
    public void SpawnBattle() => throw new NotImplementedException();

    public void EndBattle() => throw new NotImplementedException();

    public void CheckDeath() => throw new NotImplementedException();

    /// <summary>A new list.</summary>
    public List<Combatant> GetAll() => [.. combatants];

    // Forms that take a list add to it; without a range everybody is near enough.

    public List<Combatant> Get(bool addPlayerGroup, Consider isDead, Consider inBattle) => throw new NotImplementedException();

    public void Get(List<Combatant> list, bool addPlayerGroup, Consider isDead, Consider inBattle) => throw new NotImplementedException();

    public List<Combatant> Get(Combatant? user, bool addPlayerGroup, Range? range, Consider isEnemy, Consider isDead, Consider inBattle) => throw new NotImplementedException();

    public void Get(List<Combatant> list, Combatant? user, bool addPlayerGroup, Range? range, Consider isEnemy, Consider isDead, Consider inBattle) => throw new NotImplementedException();

    public List<Combatant> Get(Vector3 position, Combatant? user, bool addPlayerGroup, Range? range, Consider isEnemy, Consider isDead, Consider inBattle) => throw new NotImplementedException();

    public void Get(List<Combatant> list, Vector3 position, Combatant? user, bool addPlayerGroup, Range? range, Consider isEnemy, Consider isDead, Consider inBattle) => throw new NotImplementedException();

    public List<int> GetFactions(Combatant? user, bool addPlayerGroup, Range? range, Consider isDead, Consider inBattle) => throw new NotImplementedException();

    public List<Combatant> GetFactionMembers(Combatant? user, int factionID, bool addPlayerGroup, Range? range, Consider isDead, Consider inBattle) => throw new NotImplementedException();

    public List<Group> GetFactionGroups(int factionID) => throw new NotImplementedException();

    public Dictionary<int, List<Combatant>> GetByFaction(Combatant? user, bool addPlayerGroup, Range? range, Consider isDead, Consider inBattle) => throw new NotImplementedException();

    public Combatant? GetRandom(Combatant? user, bool addPlayerGroup, Range? range, Consider isEnemy, Consider isDead, Consider inBattle) => throw new NotImplementedException();

    /// <summary>Steps from one to another, round at the ends.</summary>
    public Combatant? GetOffset(Combatant? current, int add, Combatant? user, bool addPlayerGroup, Range? range, Consider isEnemy, Consider isDead, Consider inBattle) => throw new NotImplementedException();

    public Combatant? GetNearest(Combatant? user, bool addPlayerGroup, Range? range, Consider isEnemy, Consider isDead, Consider inBattle) => throw new NotImplementedException();
}
