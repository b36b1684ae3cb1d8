using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Keeps count of what one entry of a spawner has spawned.</summary>
public class SpawnerData : ISaveData
{
    private readonly List<Group> groups = [];

    /// <summary>Seconds of battle time until each replacement.</summary>
    private readonly List<float> respawn = [];

    private CombatantSpawner? spawner;
    private int spawnerIndex;
    private bool doRespawn;

    /// <summary>Groups that were spawned and not counted out since. Beaten ones stay counted where nobody takes their place.</summary>
    public int Quantity { get; private set; }

    public bool CanSpawn(int maxQuantity) => Quantity + respawn.Count < maxQuantity;

    /// <summary>To whom the groups that are loaded belong.</summary>
    public void UpdateSpawner(CombatantSpawner spawner, int spawnerIndex, bool respawn) =>
        (this.spawner, this.spawnerIndex, doRespawn) = (spawner, spawnerIndex, respawn);

    internal void Add(Group group)
    {
        Quantity++;
        groups.Add(group);
    }

    /// <param name="time">Seconds until another takes its place; none for never.</param>
    internal void Remove(Group group, float? time)
    {
        // An arena that moves to another scene counts its groups out, and so does their death.
        if (!groups.Remove(group))
            return;
        Quantity--;
        if (time != null)
            respawn.Add(time.Value);
    }

    /// <summary>Answers how many replacements are due.</summary>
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

    /// <summary>The living appear where they were.</summary>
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
