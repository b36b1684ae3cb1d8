using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

public class SceneHandler : ISaveData
{
    public void ItemCollected(string sceneName, int sceneID, bool collected) => throw new NotImplementedException();

    public bool IsItemCollected(string sceneName, int sceneID) => throw new NotImplementedException();

    public void BattleFinished(string sceneName, int sceneID, bool finished) => throw new NotImplementedException();

    public bool IsBattleFinished(string sceneName, int sceneID) => throw new NotImplementedException();

    public void Drop(Vector3 position, IShortcut shortcut) => throw new NotImplementedException();

    public void Collected(DropInfo info) => throw new NotImplementedException();

    public void SceneLoaded() => throw new NotImplementedException();

    public void SetScenePosition(string sceneName, SceneTarget pos) => throw new NotImplementedException();

    public void SetSpawnerData(string sceneName, string spawnerID, DataObject data) => throw new NotImplementedException();

    public void ClearScene(string name, bool drops, bool collects, bool battles, bool pos, bool spawner) => throw new NotImplementedException();

    public void SetItemBox(string id, List<IShortcut> list) => throw new NotImplementedException();

    public void AddToItemBox(string id, ItemGain[] items, bool useAddType) => throw new NotImplementedException();

    public void ClearBox(string id, bool empty) => throw new NotImplementedException();

    public Dictionary<string, List<ShopWrapperShortcut>> GetShop(string id, out List<ShopWrapperShortcut> list) => throw new NotImplementedException();

    public void SetShop(string id, List<ShopWrapperShortcut> list) => throw new NotImplementedException();

    public void AddToShop(string id, ItemGain[] items) => throw new NotImplementedException();

    public void ClearShop(string id, bool empty) => throw new NotImplementedException();

    public void ObjectVariablesExist(string id) => throw new NotImplementedException();

    public VariableHandler GetObjectVariables(string id) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class SceneData : ISaveData
{
    public SceneTarget? position;
    public List<DropInfo> drops = [];
    public List<int> collectedItems = [];
    public List<int> battlesFinished = [];
    public Dictionary<string, DataObject> spawnerData = [];

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
