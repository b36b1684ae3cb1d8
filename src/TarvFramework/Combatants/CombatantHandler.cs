using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// The registry of the combatants that are present in the scene; each ticks through it. Locked ones stay across scene
/// loads.
/// </summary>
public class CombatantHandler
{
    private readonly List<Combatant> combatants = [];

    /// <summary>The same ones, since every object asks in every frame whether its combatant is among them.</summary>
    private readonly HashSet<Combatant> registered = [];
    private readonly List<Combatant> locked = [];

    // Who ticks now; kept, so that a frame needs no new list.
    private readonly List<Combatant> ticked = [];

    public void Clear(bool clearLocked)
    {
        if (clearLocked)
            locked.Clear();
        foreach (var combatant in combatants)
            Tarv.Game.Variables.Changed -= combatant.VariablesChanged;
        combatants.Clear();
        registered.Clear();
        foreach (var combatant in locked)
            Register(combatant);
    }

    private void Register(Combatant combatant)
    {
        registered.Add(combatant);
        combatants.Add(combatant);
        Tarv.Game.Variables.Changed += combatant.VariablesChanged;
    }

    /// <param name="isJoiningBattle">The battle adds it, so there is no need to tell the battle.</param>
    public void Add(Combatant combatant, bool isJoiningBattle)
    {
        if (registered.Contains(combatant))
            return;
        Register(combatant);
        if (!isJoiningBattle && Tarv.Battle.IsRealTimeArea
            && (combatant.IsPlayerControlled() || combatant.Group.BattleType == BattleSystemType.RealTime))
            Tarv.Battle.Join(combatant);
    }

    /// <summary>Locked ones stay.</summary>
    public void Remove(Combatant combatant)
    {
        if (locked.Contains(combatant) || !registered.Remove(combatant))
            return;
        combatants.Remove(combatant);
        Tarv.Game.Variables.Changed -= combatant.VariablesChanged;
    }

    public bool IsRegistered(Combatant combatant) => registered.Contains(combatant);

    public void Lock(Combatant combatant)
    {
        if (!locked.Contains(combatant))
            locked.Add(combatant);
    }

    public bool IsLocked(Combatant combatant) => locked.Contains(combatant);

    /// <summary>Answers whether it was locked.</summary>
    public bool Unlock(Combatant combatant) => locked.Remove(combatant);

    /// <summary>Nothing more happens to anybody once another game is on its way: who dies now would count in that one.</summary>
    public void Tick()
    {
        if (Tarv.SaveGame.IsLoading)
            return;
        var (time, battleTime) = (Tarv.Game.DeltaTime, Tarv.Game.DeltaBattleTime);
        ticked.Clear();
        ticked.AddRange(combatants);
        foreach (var combatant in ticked)
            combatant.Tick(time, battleTime);
        Tarv.Game.ActiveGroup.Tick(time, battleTime);
    }

    public void UpdateAnimations()
    {
        foreach (var combatant in combatants)
            combatant.Animations.UpdateAnimations();
    }

    /// <summary>Spawns who takes part in a battle that begins, each at its spot.</summary>
    public void SpawnBattle()
    {
        // What happens with a spawn can bring others into the scene.
        foreach (var combatant in combatants.ToArray())
        {
            if (!combatant.Battle.InBattle || combatant.HasBody || !combatant.BattleSpot.IsAlive()
                || combatant.Dead && !combatant.IsPlayerControlled())
                continue;
            var spot = combatant.BattleSpot.Transform;
            combatant.Spawn(spot.Position, Tarv.BattleSpots.useYRotation, Heading.Of(spot), Tarv.BattleSpots.useScale, spot.LocalScale);
        }
    }

    public void EndBattle()
    {
        foreach (var combatant in combatants.ToArray())
            EndBattle(combatant);
        // Those without an object aren't registered, also when their group has given way to another.
        foreach (var member in Tarv.Game.PlayerHandler.GetEverybody())
            EndBattle(member);
    }

    private static void EndBattle(Combatant combatant)
    {
        if (combatant.Battle.InBattle)
        {
            combatant.Battle.EndBattle();
            Tarv.Battle.ReviveBonus(combatant);
            Tarv.Battle.EndBonus(combatant);
        }
        // Nobody would ever take him out of the field.
        if (combatant.IsGuest)
            combatant.DestroyPrefab();
        combatant.IsGuest = false;
    }

    public void CheckDeath()
    {
        // After nearly every action there is nobody, and a copy for each would be a large fight's most garbage.
        if (!combatants.Exists(static combatant => combatant.MustFall))
            return;
        // Who falls can leave the scene, and others with him.
        foreach (var combatant in combatants.ToArray())
            combatant.CheckDeath();
    }

    /// <summary>Returns a new list.</summary>
    public List<Combatant> GetAll() => [.. combatants];

    #region Looking for combatants. Forms that take a list add to it; without a range everybody is near enough.

    public List<Combatant> Get(bool addPlayerGroup, Consider isDead, Consider inBattle)
    {
        List<Combatant> list = [];
        Get(list, addPlayerGroup, isDead, inBattle);
        return list;
    }

    public void Get(List<Combatant> list, bool addPlayerGroup, Consider isDead, Consider inBattle) =>
        Get(list, null, addPlayerGroup, isDead: isDead, inBattle: inBattle);

    public List<Combatant> Get(
        Combatant? user, bool addPlayerGroup, Range? range = null, Consider isEnemy = Consider.Ignore, Consider isDead = Consider.Ignore,
        Consider inBattle = Consider.Ignore)
    {
        List<Combatant> list = [];
        Get(list, user, addPlayerGroup, range, isEnemy, isDead, inBattle);
        return list;
    }

    public void Get(
        List<Combatant> list, Combatant? user, bool addPlayerGroup, Range? range = null, Consider isEnemy = Consider.Ignore,
        Consider isDead = Consider.Ignore, Consider inBattle = Consider.Ignore) =>
        Get(list, null, user, addPlayerGroup, range, isEnemy, isDead, inBattle);

    public List<Combatant> Get(
        Vector3 position, Combatant? user, bool addPlayerGroup, Range? range = null, Consider isEnemy = Consider.Ignore,
        Consider isDead = Consider.Ignore, Consider inBattle = Consider.Ignore)
    {
        List<Combatant> list = [];
        Get(list, position, user, addPlayerGroup, range, isEnemy, isDead, inBattle);
        return list;
    }

    public void Get(
        List<Combatant> list, Vector3 position, Combatant? user, bool addPlayerGroup, Range? range = null,
        Consider isEnemy = Consider.Ignore, Consider isDead = Consider.Ignore, Consider inBattle = Consider.Ignore) =>
        Get(list, (Vector3?)position, user, addPlayerGroup, range, isEnemy, isDead, inBattle);

    /// <param name="position">Where the range begins; none for the user.</param>
    private void Get(List<Combatant> list, Vector3? position, Combatant? user, bool addPlayerGroup, Range? range, Consider isEnemy, Consider isDead, Consider inBattle)
    {
        if (user == null && isEnemy != Consider.Ignore)
            return;
        if (range is { range: float.PositiveInfinity })
            range = null;
        foreach (var combatant in combatants)
            if ((isEnemy == Consider.Ignore || user!.IsEnemy(combatant) == (isEnemy == Consider.Yes))
                && (addPlayerGroup || !combatant.IsPlayerControlled())
                && TargetHelper.CheckDeath(combatant, isDead) && TargetHelper.CheckInBattle(combatant, inBattle)
                && (range == null || (position is { } point ? range.InRange(point, combatant) : range.InRange(user, combatant))))
                list.Add(combatant);
    }

    /// <summary>Each once.</summary>
    public List<int> GetFactions(
        Combatant? user, bool addPlayerGroup, Range? range = null, Consider isDead = Consider.Ignore, Consider inBattle = Consider.Ignore)
    {
        List<int> factions = [];
        foreach (var combatant in Get(user, addPlayerGroup, range, isDead: isDead, inBattle: inBattle))
            if (!factions.Contains(combatant.Group.FactionID))
                factions.Add(combatant.Group.FactionID);
        return factions;
    }

    public List<Combatant> GetFactionMembers(
        Combatant? user, int factionID, bool addPlayerGroup, Range? range = null, Consider isDead = Consider.Ignore,
        Consider inBattle = Consider.Ignore) =>
        Get(user, addPlayerGroup, range, isDead: isDead, inBattle: inBattle).FindAll(combatant => combatant.Group.FactionID == factionID);

    /// <summary>Each once.</summary>
    public List<Group> GetFactionGroups(int factionID)
    {
        List<Group> groups = [];
        foreach (var combatant in combatants)
            if (combatant.Group.FactionID == factionID && !groups.Contains(combatant.Group))
                groups.Add(combatant.Group);
        return groups;
    }

    public Dictionary<int, List<Combatant>> GetByFaction(
        Combatant? user, bool addPlayerGroup, Range? range = null, Consider isDead = Consider.Ignore, Consider inBattle = Consider.Ignore)
    {
        Dictionary<int, List<Combatant>> factions = [];
        foreach (var combatant in Get(user, addPlayerGroup, range, isDead: isDead, inBattle: inBattle))
            if (factions.TryGetValue(combatant.Group.FactionID, out var members))
                members.Add(combatant);
            else
                factions[combatant.Group.FactionID] = [combatant];
        return factions;
    }

    public Combatant? GetRandom(
        Combatant? user, bool addPlayerGroup, Range? range = null, Consider isEnemy = Consider.Ignore, Consider isDead = Consider.Ignore,
        Consider inBattle = Consider.Ignore) =>
        Get(user, addPlayerGroup, range, isEnemy, isDead, inBattle) is { Count: > 0 } list ? list[Chance.Int(0, list.Count)] : null;

    /// <summary>Steps from one to another, round at the ends.</summary>
    public Combatant? GetOffset(
        Combatant? current, int add, Combatant? user, bool addPlayerGroup, Range? range = null, Consider isEnemy = Consider.Ignore,
        Consider isDead = Consider.Ignore, Consider inBattle = Consider.Ignore)
    {
        var list = Get(user, addPlayerGroup, range, isEnemy, isDead, inBattle);
        if (list.Count == 0)
            return null;
        var place = current == null ? -1 : list.IndexOf(current);
        if (place < 0)
            return list[0];
        place += add;
        return place < 0 ? list[^1] : place < list.Count ? list[place] : list[0];
    }

    /// <summary>For who looks round in every frame.</summary>
    private readonly List<Combatant> near = [];

    /// <summary>Of equally near ones the first.</summary>
    public Combatant? GetNearest(
        Combatant? user, bool addPlayerGroup, Range? range = null, Consider isEnemy = Consider.Ignore, Consider isDead = Consider.Ignore,
        Consider inBattle = Consider.Ignore)
    {
        if (!(user?.SpawnedObject).IsAlive())
            return null;
        var (place, nearest, least) = (user!.SpawnedObject!.Transform.Position, (Combatant?)null, float.PositiveInfinity);
        near.Clear();
        Get(near, user, addPlayerGroup, range, isEnemy, isDead, inBattle);
        foreach (var combatant in near)
        {
            if (combatant == user || !combatant.SpawnedObject.IsAlive())
                continue;
            var distance = Vector3.DistanceSquared(place, combatant.SpawnedObject.Transform.Position);
            if (distance < least)
                (nearest, least) = (combatant, distance);
        }
        return nearest;
    }

    #endregion
}
