using System.Collections.Generic;

namespace TarvFramework;

/// <summary>What is remembered of one scene.</summary>
internal sealed class SceneData
{
    /// <summary>Scene ids of collectors whose items were taken.</summary>
    private readonly List<int> collectedItems = [];
    private readonly List<int> battlesFinished = [];
    private readonly Dictionary<string, DataObject> spawnerData = [];

    /// <summary>Where the player last stood.</summary>
    public SceneTarget? Position { get; set; }

    public bool IsItemCollected(int sceneID) => collectedItems.Contains(sceneID);

    public void ItemCollected(int sceneID, bool collected) => Note(collectedItems, sceneID, collected);

    public bool IsBattleFinished(int sceneID) => battlesFinished.Contains(sceneID);

    public void BattleFinished(int sceneID, bool finished) => Note(battlesFinished, sceneID, finished);

    /// <summary>Each id at most once.</summary>
    private static void Note(List<int> list, int sceneID, bool add)
    {
        list.Remove(sceneID);
        if (add)
            list.Add(sceneID);
    }

    public void SetSpawnerData(string spawnerID, DataObject data) => spawnerData[spawnerID] = data;

    /// <summary>Hands it out once and forgets it.</summary>
    public DataObject? TakeSpawnerData(string spawnerID) => spawnerData.Remove(spawnerID, out var data) ? data : null;

    public void Clear(bool collects, bool battles, bool pos, bool spawner)
    {
        if (collects)
            collectedItems.Clear();
        if (battles)
            battlesFinished.Clear();
        if (pos)
            Position = null;
        if (spawner)
            spawnerData.Clear();
    }
}
