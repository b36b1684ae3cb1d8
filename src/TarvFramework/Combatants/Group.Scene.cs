using System;
using System.Collections.Generic;

namespace TarvFramework;

// Its members in the scene, and what is kept of it in a save game.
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
    /// <param name="force">Also while a member lives.</param>
    public void CheckSpawner(bool force) => throw new NotImplementedException();

    /// <summary>Places the members marked for it beside their leader.</summary>
    public void RespawnGroup() => throw new NotImplementedException();

    public void SpawnGroup(bool onlyBattle, bool onlyNonCreated) => SpawnGroup(null, onlyBattle, onlyNonCreated);

    /// <summary>Places the members behind the leader.</summary>
    /// <param name="onlyNonCreated">Leave those that have an object where they are.</param>
    public void SpawnGroup(Combatant? leader, bool onlyBattle, bool onlyNonCreated) => throw new NotImplementedException();

    /// <summary>Destroys the objects of all but the leader.</summary>
    public void DestroySpawnedGroup() => throw new NotImplementedException();

    /// <summary>Destroys the objects of all, inactive members too.</summary>
    public void DestroyInstances() => throw new NotImplementedException();

    public void AggressionChangeGroup(Combatant combatant) => throw new NotImplementedException();

    public void AggressionChangeFaction(Combatant combatant) => throw new NotImplementedException();

    public void MarkHUDUpdate()
    {
        foreach (var member in members)
            member.MarkHUDUpdate();
    }

    public void Regenerate(bool onlyBattle, bool revive) => throw new NotImplementedException();

    /// <summary>Forgets what the player selected for the group and for each member.</summary>
    public void ClearTargets() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        FactionID = data.Get("factionID", FactionID);
        data.Get("battleLeaderIndex", ref battleLeaderIndex);
    }

    public void LoadMembers(DataObject? data, bool loadPositions) => throw new NotImplementedException();
}
