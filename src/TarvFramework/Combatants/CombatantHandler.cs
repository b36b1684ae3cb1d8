using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Registers all combatants in the scene and ticks them every frame. Locked combatants stay registered when another scene is loaded.
/// </summary>
public class CombatantHandler
{
    private readonly List<Combatant> combatants = [];

    /// <summary>
    /// All registered combatants as a set, for fast searches: every object checks every frame whether its combatant is registered.
    /// </summary>
    private readonly HashSet<Combatant> registered = [];
    private readonly List<Combatant> locked = [];

    // The combatants of the current tick. The list is reused, so that no frame needs a new one.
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
        Tarv.Battle.Missing.Remove(combatant);
        Tarv.Game.Variables.Changed += combatant.VariablesChanged;
        // Variables may have changed before, and automatic effects can depend on them.
        combatant.MarkStartEffects();
    }

    /// <param name="isJoiningBattle">Whether the caller adds the combatant to a battle. Otherwise, this method does so if the player is in
    /// a real-time battle area and the combatant can fight there.</param>
    public void Add(Combatant combatant, bool isJoiningBattle)
    {
        if (registered.Contains(combatant))
            return;
        Register(combatant);
        if (!isJoiningBattle && Tarv.Battle.IsRealTimeArea
            && (combatant.IsPlayerControlled() || combatant.Group.BattleType == BattleSystemType.RealTime))
            Tarv.Battle.Join(combatant);
    }

    /// <summary>
    /// Removes a combatant from this registry. Has no effect on a locked combatant, who stays registered when the scene changes.
    /// </summary>
    public void Remove(Combatant combatant)
    {
        if (locked.Contains(combatant) || !registered.Remove(combatant))
            return;
        combatants.Remove(combatant);
        Tarv.Game.Variables.Changed -= combatant.VariablesChanged;
        if (combatant.Battle.InBattle)
            Tarv.Battle.Disappeared(combatant);
    }

    public bool IsRegistered(Combatant combatant) => registered.Contains(combatant);

    public void Lock(Combatant combatant)
    {
        if (!locked.Contains(combatant))
            locked.Add(combatant);
    }

    public bool IsLocked(Combatant combatant) => locked.Contains(combatant);

    /// <summary>Lets a combatant be removed from this registry again. Returns whether the combatant was locked.</summary>
    public bool Unlock(Combatant combatant) => locked.Remove(combatant);

    /// <summary>
    /// Ticks all combatants. Does nothing while a saved game is being loaded, since a combatant's death would then count in the loaded game.
    /// </summary>
    public void Tick()
    {
        if (Tarv.SaveGame.IsLoading)
            return;
        var (time, battleTime) = (Tarv.Game.DeltaTime, Tarv.Game.DeltaBattleTime);
        ticked.Clear();
        ticked.AddRange(combatants);
        // In battles with turns, missing fighters are ticked too, because the others wait until they have chosen an action or finished a
        // cast. The player's combatants without an object are ticked by their group below.
        if (!Tarv.Battle.IsRealTime)
            foreach (var fighter in Tarv.Battle.Missing)
                if (fighter.SpawnedObject.IsAlive() || !fighter.IsPlayerControlled())
                    ticked.Add(fighter);
        foreach (var combatant in ticked)
            combatant.Tick(time, battleTime);
        Tarv.Game.ActiveGroup.Tick(time, battleTime);
    }

    public void UpdateAnimations()
    {
        foreach (var combatant in combatants)
            combatant.Animations.UpdateAnimations();
    }

    /// <summary>Spawns the fighters of a new battle who aren't in the scene yet, each at their battle spot.</summary>
    public void SpawnBattle()
    {
        // The list is copied, since spawning a combatant can start events that add more combatants.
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
        // The player's combatants can take part in a battle without an object in the scene, so the loop above may have missed them.
        foreach (var member in Tarv.Game.PlayerHandler.GetEverybody())
            EndBattle(member);
        // Missing fighters can come back after the battle. If they still counted as fighting, the next
        // battle couldn't be won without beating them.
        foreach (var fighter in Tarv.Battle.Missing.ToArray())
            EndBattle(fighter);
    }

    private static void EndBattle(Combatant combatant)
    {
        if (combatant.Battle.InBattle)
        {
            combatant.Battle.EndBattle();
            Tarv.Battle.ReviveBonus(combatant);
            Tarv.Battle.EndBonus(combatant);
            if (combatant.IsSummoned)
                combatant.DestroyPrefab();
            combatant.IsSummoned = false;
        }
        // A guest has come into the scene only for this battle, and nothing else would remove the guest's object.
        if (combatant.IsGuest)
            combatant.DestroyPrefab();
        combatant.IsGuest = false;
    }

    public void CheckDeath()
    {
        // Returns early if nobody has died, which is the usual case. Copying the list after each action
        // would cause most of the garbage in a large fight.
        if (!combatants.Exists(static combatant => combatant.MustFall))
            return;
        // The list is copied, since a death can remove combatants from it.
        foreach (var combatant in combatants.ToArray())
            combatant.CheckDeath();
    }

    /// <summary>Returns all registered combatants in a new list.</summary>
    public List<Combatant> GetAll() => [.. combatants];

    #region Finding combatants. Methods that take a list add to it. A null range means any distance.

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

    /// <param name="position">The centre of the range; null for the user's position.</param>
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

    /// <summary>Returns the indexes of the factions to which the matching combatants belong, each only once.</summary>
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

    /// <summary>Returns the groups of a faction that have at least one registered combatant, each only once.</summary>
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

    /// <summary>
    /// Finds the combatants who meet the conditions, and returns the combatant who is <paramref name="add"/> places
    /// after <paramref name="current"/>. After the end of the list, returns the first combatant; before its beginning,
    /// returns the last. Null if nobody meets the conditions.
    /// </summary>
    /// <param name="current">The combatant to start from. If this is null or a combatant who doesn't meet the
    /// conditions, the first one who meets them is returned.</param>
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

    /// <summary>
    /// The combatants among whom <see cref="GetNearest"/> searches. The list is reused, since some callers run every frame.
    /// </summary>
    private readonly List<Combatant> near = [];

    /// <summary>Returns the matching combatant who is nearest to the user, but never the user. Null if there is none.</summary>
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
