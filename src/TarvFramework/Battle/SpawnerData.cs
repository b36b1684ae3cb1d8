using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Keeps track of the groups that one entry of a spawner has spawned.</summary>
public class SpawnerData : ISaveData
{
    private readonly List<Group> groups = [];

    /// <summary>One countdown for each beaten group that will be replaced, in seconds of battle time.</summary>
    private readonly List<float> respawn = [];

    private CombatantSpawner? spawner;
    private int spawnerIndex;
    private bool doRespawn;

    /// <summary>
    /// How many of the entry's groups count towards its maximum. If the spawner replaces beaten groups, they no longer count. Otherwise
    /// they still count, so that no new group appears in their place.
    /// </summary>
    public int Quantity { get; private set; }

    public bool CanSpawn(int maxQuantity) => Quantity + respawn.Count < maxQuantity;

    /// <summary>Whether somebody has fallen or left, and hasn't been replaced yet.</summary>
    internal bool HasLosses => respawn.Count > 0
        || groups.Exists(static group => group.GetGroup() is var members && (members.Count == 0 || members.Exists(static member => member.Dead)));

    /// <summary>Sets the spawner, the index of its entry that this object keeps track of, and whether beaten groups are replaced.</summary>
    public void UpdateSpawner(CombatantSpawner spawner, int spawnerIndex, bool respawn) =>
        (this.spawner, this.spawnerIndex, doRespawn) = (spawner, spawnerIndex, respawn);

    internal void Add(Group group)
    {
        Quantity++;
        groups.Add(group);
    }

    /// <param name="time">Seconds of battle time until another group replaces this one; null for never.</param>
    internal void Remove(Group group, float? time)
    {
        // The group may already have been removed when its arena moved to another scene.
        if (!groups.Remove(group))
            return;
        Quantity--;
        if (time != null)
            respawn.Add(time.Value);
    }

    /// <summary>Counts down the seconds until beaten groups are replaced. Returns how many groups have to be replaced now.</summary>
    internal int CountDown(float time)
    {
        for (var i = 0; i < respawn.Count; i++)
            respawn[i] -= time;
        return respawn.RemoveAll(static left => left <= 0);
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("quantity", Quantity);
        data.Set("respawn", respawn);
        data.Set("groups", groups.ConvertAll(static group => group.SaveGame()));
        return data;
    }

    /// <summary>Restores the groups from a saved game or an earlier visit to the scene. Living combatants appear where they were.</summary>
    public void LoadGame(DataObject? data)
    {
        groups.Clear();
        respawn.Clear();
        if (data == null)
            return;
        Quantity = data.Get("quantity", Quantity);
        foreach (var saved in data.GetFileArray("groups") ?? [])
        {
            var group = new Group(saved) { BattleType = spawner.Alive()?.battleType ?? default };
            group.SetSpawner(spawner, spawnerIndex, doRespawn);
            group.LoadMembers(saved, loadPositions: true);
            groups.Add(group);
            spawner.Alive()?.Instruct(group);
        }
        respawn.AddRange(data.Get<float>("respawn", []));
    }
}
