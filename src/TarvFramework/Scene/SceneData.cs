using System.Collections.Generic;

namespace TarvFramework;

/// <summary>What the game remembers about a scene while the player is elsewhere, for example dropped items and finished battles.</summary>
internal sealed class SceneData
{
    private readonly List<DropInfo> drops = [];

    /// <summary>The scene ids of the <see cref="ItemCollector"/> components whose items the player has taken.</summary>
    private readonly List<int> collectedItems = [];
    private readonly List<int> battlesFinished = [];
    private readonly Dictionary<string, DataObject> spawnerData = [];

    /// <summary>The position that an event has stored for the player's return to the scene; null if there is none.</summary>
    public SceneTarget? Position { get; set; }

    public void AddDrop(DropInfo info) => drops.Add(info);

    public void RemoveDrop(DropInfo info) => drops.Remove(info);

    /// <summary>Called when the scene has been loaded. Creates the objects of all items that were dropped in it.</summary>
    public void DropAll()
    {
        foreach (var info in drops.ToArray())
            info.Drop();
    }

    public bool IsItemCollected(int sceneID) => collectedItems.Contains(sceneID);

    public void ItemCollected(int sceneID, bool collected = true) => Note(collectedItems, sceneID, collected);

    public bool IsBattleFinished(int sceneID) => battlesFinished.Contains(sceneID);

    public void BattleFinished(int sceneID, bool finished = true) => Note(battlesFinished, sceneID, finished);

    /// <summary>Adds an id to a list or removes it from there. The list contains each id only once.</summary>
    private static void Note(List<int> list, int sceneID, bool add)
    {
        list.Remove(sceneID);
        if (add)
            list.Add(sceneID);
    }

    public void SetSpawnerData(string spawnerID, DataObject data) => spawnerData[spawnerID] = data;

    /// <summary>Returns the stored combatants of a spawner and removes them from the scene's data. Returns null if none are stored.</summary>
    public DataObject? TakeSpawnerData(string spawnerID) => spawnerData.Remove(spawnerID, out var data) ? data : null;

    public void Clear(bool drops, bool collects, bool battles, bool pos, bool spawner)
    {
        if (drops)
            this.drops.Clear();
        if (collects)
            collectedItems.Clear();
        if (battles)
            battlesFinished.Clear();
        if (pos)
            Position = null;
        if (spawner)
            spawnerData.Clear();
    }

    #region Saving

    /// <param name="withCombatants">Whether to include the combatants that the scene's spawners have spawned.</param>
    public DataObject SaveGame(bool withCombatants)
    {
        var settings = Tarv.SaveGameMenu;
        var data = new DataObject();
        if (settings.dropSaveOption == SaveOption.Save)
            data.Set("drops", drops.ConvertAll(static info => info.SaveGame()));
        if (settings.itemSaveOption == SaveOption.Save)
            data.Set("collectedItems", collectedItems);
        if (settings.battlesSaveOption == SaveOption.Save)
            data.Set("battlesFinished", battlesFinished);
        if (settings.saveScenePosition && Position != null)
            data.Set("position", Position.SaveGame());
        if (withCombatants && spawnerData.Count > 0)
            data.Set("spawnerData", SaveSpawners());
        return data;
    }

    private DataObject SaveSpawners()
    {
        var data = new DataObject();
        foreach (var (spawnerID, spawned) in spawnerData)
            data.Set(spawnerID, spawned);
        return data;
    }

    public void LoadGame(DataObject data)
    {
        var settings = Tarv.SaveGameMenu;
        if (settings.dropSaveOption == SaveOption.Save)
            foreach (var saved in data.GetFileArray("drops") ?? [])
                if (saved != null && new DropInfo(saved) is { Item: not null } info)
                    drops.Add(info);
        if (settings.itemSaveOption == SaveOption.Save)
            collectedItems.AddRange(data.Get<int>("collectedItems", []));
        if (settings.battlesSaveOption == SaveOption.Save)
            battlesFinished.AddRange(data.Get<int>("battlesFinished", []));
        if (settings.saveScenePosition && data.GetFile("position") is { } place)
        {
            Position = new();
            Position.LoadGame(place);
        }
        if (settings.saveSpawnedCombatants != CombatantSaveOption.None)
            foreach (var (spawnerID, spawned) in data.GetFile("spawnerData")?.GetData<DataObject>() ?? [])
                spawnerData[spawnerID] = spawned;
    }

    #endregion
}
