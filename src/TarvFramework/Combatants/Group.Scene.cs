using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// The group's members in the scene.
public partial class Group
{
    /// <summary>The spawner that created the group; null for other groups, such as the player's.</summary>
    public CombatantSpawner? Spawner { get; private set; }

    /// <summary>The index of the spawner's entry that created the group; −1 if no spawner created it.</summary>
    public int SpawnerIndex { get; private set; } = -1;

    private bool spawnerRespawn;

    /// <param name="respawn">Whether the spawner replaces the group after its defeat.</param>
    public void SetSpawner(CombatantSpawner? spawner, int spawnerIndex, bool respawn)
    {
        Spawner = spawner;
        SpawnerIndex = spawnerIndex;
        spawnerRespawn = respawn;
    }

    /// <summary>
    /// If nobody in the battle group can fight any more, notifies the spawner, which then replaces the group after a while.
    /// </summary>
    /// <param name="force">Whether to notify the spawner even if somebody can still fight.</param>
    public void CheckSpawner(bool force)
    {
        if (spawnerRespawn && Spawner.IsAlive() && (force || !battleMembers.Exists(static member => IsAlive(member) && !member.Battle.HasFled)))
            Spawner.CheckRespawn(SpawnerIndex, this);
    }

    /// <summary>
    /// Moves members to their places behind the leader, but only those whose <see cref="Combatant.RespawnFlag"/> is true.
    /// </summary>
    public void RespawnGroup() => SpawnGroup(null, battleMembers.ConvertAll(static member => member.RespawnFlag ? member : null));

    public void SpawnGroup(bool onlyBattle, bool onlyNonCreated) => SpawnGroup(null, onlyBattle, onlyNonCreated);

    /// <summary>Places the members behind the leader.</summary>
    /// <param name="onlyNonCreated">Whether to place only members without an object in the scene.</param>
    /// <param name="leader">The member behind whom the others are placed. If null or not in the scene, the group's leader is
    /// used.</param>
    public void SpawnGroup(Combatant? leader, bool onlyBattle, bool onlyNonCreated) =>
        SpawnGroup(leader, [.. onlyBattle ? battleMembers : members], onlyNonCreated);

    private void SpawnGroup(Combatant? leader, List<Combatant?> list, bool onlyNonCreated)
    {
        var anchor = FindAnchor(leader);
        // Members who are already in the scene leave an empty entry in the list, so that nobody else takes their place behind the leader.
        if (onlyNonCreated && list.Exists(member => member != anchor && member!.HasBody))
            list = list.ConvertAll(static member => member!.HasBody ? null : member);
        else if (onlyNonCreated)
            list.Remove(anchor);
        SpawnGroup(leader, list);
    }

    private Combatant? FindAnchor(Combatant? leader) =>
        IsSpawned(leader) ? leader : IsSpawned(Leader) ? Leader : IsSpawned(BattleLeader) ? BattleLeader : FieldLeader;

    /// <summary>Places the members in the list behind the leader. A null entry in the list leaves a gap in their formation.</summary>
    private void SpawnGroup(Combatant? leader, List<Combatant?> list)
    {
        var anchor = FindAnchor(leader);
        if (!IsSpawned(anchor))
            return;
        var others = members.FindAll(member => member != anchor && IsSpawned(member) && !list.Contains(member));
        var fan = new GroupFan(anchor!.SpawnedObject!.Transform, list.Count, others.ConvertAll(static member => member.SpawnedObject!.Transform.Position));
        for (var i = 0; i < list.Count; i++)
            if (list[i] is { } member && member != anchor && (!member.Dead || IsPlayerControlled()))
                Place(member, fan, i);
    }

    private static void Place(Combatant member, GroupFan fan, int index)
    {
        if (!Appear(member, fan.Start))
            return;
        member.RespawnFlag = false;
        var own = member.SpawnedObject!.Transform;
        fan.Place(own, index);
        // Moves the member down to the ground. Members who can't move wouldn't fall by themselves, and would stay in the air.
        if (Ground.Below(own.Position, 3, Layers.All) != null)
            Ground.Move(member.SpawnedObject!.InChildren<CharacterMover>(), -3 * Vector3.UnitY);
        fan.Take(own.Position);
    }

    /// <summary>Spawns a combatant behind another one, who can belong to another group. If somebody stands there, chooses another of six places.</summary>
    internal static void SpawnBehind(Combatant leader, Combatant combatant)
    {
        var others = Tarv.Game.Combatants.GetAll().FindAll(other => other != leader && other != combatant && IsSpawned(other));
        Place(combatant, new(leader.SpawnedObject!.Transform, 6, others.ConvertAll(static other => other.SpawnedObject!.Transform.Position)), 0);
    }

    /// <summary>
    /// Moves a member to the point. If they aren't in the scene yet, spawns them there. Returns
    /// false if the member has no template to spawn.
    /// </summary>
    private static bool Appear(Combatant member, Vector3 point)
    {
        if (IsSpawned(member))
            member.PlaceAt(point, setRotation: true);
        else
            member.Spawn(point, setRotation: true);
        return IsSpawned(member);
    }

    /// <summary>
    /// The combatant whose position counts as the group's. This is the leader. If the leader isn't in the scene, it is another member
    /// of the battle group. Null if none of them is in the scene.
    /// </summary>
    internal Combatant? Foremost => Leader is var leader && IsSpawned(leader) ? leader : battleMembers.Find(IsSpawned);

    private static bool IsSpawned(Combatant? member) => member?.HasBody == true;

    /// <summary>
    /// Destroys the scene objects of all members except the leader. If the leader isn't in the scene, another member of the battle group
    /// keeps their object.
    /// </summary>
    public void DestroySpawnedGroup()
    {
        var leader = Foremost;
        foreach (var member in members.ToArray())
            if (member != leader)
                member.DestroyPrefab();
    }

    /// <summary>Destroys the scene objects of all members, including inactive members.</summary>
    public void DestroyInstances()
    {
        foreach (var member in GetEverybody())
            member.DestroyPrefab();
    }

    /// <summary>Called when a member has become aggressive or calmed down. Nearby members who react to this do the same.</summary>
    public void AggressionChangeGroup(Combatant combatant)
    {
        foreach (var member in battleMembers.ToArray())
            if (member != combatant && member.Setting.aggressionReactGroup && combatant.Setting.aggressionNotifyRangeGroup.InRange(combatant, member))
                member.IsAggressive = combatant.IsAggressive;
    }

    /// <summary>
    /// Called when a combatant of the group's faction has become aggressive or calmed down. Nearby members who react to this do the same.
    /// </summary>
    public void AggressionChangeFaction(Combatant combatant)
    {
        foreach (var member in battleMembers.ToArray())
            if (member != combatant && member.Setting.aggressionReactFaction && combatant.Setting.aggressionNotifyRangeFaction.InRange(combatant, member))
                member.IsAggressive = combatant.IsAggressive;
    }

    public void MarkHUDUpdate()
    {
        foreach (var member in members)
            member.MarkHUDUpdate();
    }

    public void Regenerate(bool onlyBattle, bool revive)
    {
        foreach (var member in (onlyBattle ? battleMembers : members).ToArray())
            member.Status.Regenerate(revive);
    }

    /// <summary>Clears the targets that the player has selected for the group and for each member.</summary>
    public void ClearTargets()
    {
        selectedTargets?.Clear();
        foreach (var member in members)
            member.ClearTargets();
    }
}
