using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Its members in the scene.
public partial class Group
{
    /// <summary>Who made the group; none for the player's.</summary>
    public CombatantSpawner? Spawner { get; private set; }

    /// <summary>Which entry of its spawner made it; −1 for none.</summary>
    public int SpawnerIndex { get; private set; } = -1;

    private bool spawnerRespawn;

    /// <param name="respawn">The spawner makes the group anew after its defeat.</param>
    public void SetSpawner(CombatantSpawner? spawner, int spawnerIndex, bool respawn)
    {
        Spawner = spawner;
        SpawnerIndex = spawnerIndex;
        spawnerRespawn = respawn;
    }

    /// <summary>Tells the spawner of the group's defeat.</summary>
    /// <param name="force">Also while a member lives who hasn't fled.</param>
    public void CheckSpawner(bool force)
    {
        if (spawnerRespawn && Spawner.IsAlive() && (force || !battleMembers.Exists(static member => IsAlive(member) && !member.Battle.HasFled)))
            Spawner.CheckRespawn(SpawnerIndex, this);
    }

    /// <summary>Places the members marked for it beside their leader.</summary>
    public void RespawnGroup() => SpawnGroup(null, battleMembers.ConvertAll(static member => member.RespawnFlag ? member : null));

    public void SpawnGroup(bool onlyBattle, bool onlyNonCreated) => SpawnGroup(null, onlyBattle, onlyNonCreated);

    /// <summary>Places the members behind the leader.</summary>
    /// <param name="onlyNonCreated">Leave those that have an object where they are.</param>
    public void SpawnGroup(Combatant? leader, bool onlyBattle, bool onlyNonCreated)
    {
        List<Combatant?> list = [.. onlyBattle ? battleMembers : members];
        var anchor = FindAnchor(leader);
        // Whoever comes after others gets the place of his own number, not that of the first of them.
        if (onlyNonCreated && list.Exists(member => member != anchor && member!.HasBody))
            list = list.ConvertAll(static member => member!.HasBody ? null : member);
        else if (onlyNonCreated)
            list.Remove(anchor);
        SpawnGroup(leader, list);
    }

    private Combatant? FindAnchor(Combatant? leader) =>
        IsSpawned(leader) ? leader : IsSpawned(Leader) ? Leader : IsSpawned(BattleLeader) ? BattleLeader : FieldLeader;

    /// <summary>Spreads the members behind the leader. Gaps in the list leave gaps in the scene.</summary>
    private void SpawnGroup(Combatant? leader, List<Combatant?> list)
    {
        var anchor = FindAnchor(leader);
        if (!IsSpawned(anchor))
            return;
        var others = members.FindAll(member => member != anchor && IsSpawned(member) && !list.Contains(member));
        var fan = new GroupFan(anchor!.SpawnedObject!.Transform, list.Count, others.ConvertAll(static member => member.SpawnedObject!.Transform.Position));
        for (var i = 0; i < list.Count; i++)
            if (list[i] is { } member && member != anchor && (!member.Dead || IsPlayerControlled()) && Appear(member, fan.Start))
            {
                member.RespawnFlag = false;
                var own = member.SpawnedObject!.Transform;
                fan.Place(own, i);
                // Members who can't move for now would otherwise hang in the air.
                if (Ground.Below(own.Position, 2, Layers.All) != null)
                    Ground.Move(member.SpawnedObject!.InChildren<CharacterMover>(), -2 * Vector3.UnitY);
                fan.Take(own.Position);
            }
    }

    /// <summary>Returns false if the member has nothing to appear as.</summary>
    private static bool Appear(Combatant member, Vector3 point)
    {
        if (IsSpawned(member))
            member.PlaceAt(point, setRotation: true);
        else
            member.Spawn(point, setRotation: true);
        return IsSpawned(member);
    }

    /// <summary>Who tells how near the group is: its leader, or another fighter while he isn't in the scene.</summary>
    internal Combatant? Foremost => Leader is var leader && IsSpawned(leader) ? leader : battleMembers.Find(IsSpawned);

    private static bool IsSpawned(Combatant? member) => member?.HasBody == true;

    /// <summary>Destroys the objects of all but the leader, or of who stands in the scene for him.</summary>
    public void DestroySpawnedGroup()
    {
        var leader = Foremost;
        foreach (var member in members.ToArray())
            if (member != leader)
                member.DestroyPrefab();
    }

    /// <summary>Destroys the objects of all, inactive members too.</summary>
    public void DestroyInstances()
    {
        foreach (var member in GetEverybody())
            member.DestroyPrefab();
    }

    public void AggressionChangeGroup(Combatant combatant)
    {
        foreach (var member in battleMembers.ToArray())
            if (member != combatant && member.Setting.aggressionReactGroup && combatant.Setting.aggressionNotifyRangeGroup.InRange(combatant, member))
                member.IsAggressive = combatant.IsAggressive;
    }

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

    /// <summary>Forgets what the player selected for the group and for each member.</summary>
    public void ClearTargets()
    {
        selectedTargets?.Clear();
        foreach (var member in members)
            member.ClearTargets();
    }
}
