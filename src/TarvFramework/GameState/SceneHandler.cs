using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

/// <summary>
/// Remembers, scene by scene, what was dropped, collected, fought and spawned and where the player stood; across scenes
/// the content of boxes and shops and the variables of objects. Each by an id that data gives it.
/// </summary>
public partial class SceneHandler : ISaveData
{
    public void Clear() => throw new NotImplementedException();

    public void SceneLoaded() => throw new NotImplementedException();

    public void ItemCollected(string sceneName, int sceneID, bool collected) => throw new NotImplementedException();

    public bool IsItemCollected(string sceneName, int sceneID) => throw new NotImplementedException();

    public void BattleFinished(string sceneName, int sceneID, bool finished) => throw new NotImplementedException();

    public bool IsBattleFinished(string sceneName, int sceneID) => throw new NotImplementedException();

    /// <summary>Puts something on the ground of the present scene.</summary>
    public void Drop(Vector3 position, IShortcut shortcut) => throw new NotImplementedException();

    /// <summary>Somebody picked it up from the ground.</summary>
    public void Collected(DropInfo info) => throw new NotImplementedException();

    public void SetScenePosition(string sceneName, SceneTarget pos) => throw new NotImplementedException();

    public SceneTarget? GetScenePosition(string sceneName) => throw new NotImplementedException();

    public void SetSpawnerData(string sceneName, string spawnerID, DataObject data) => throw new NotImplementedException();

    /// <summary>Hands the data out once and forgets it.</summary>
    public DataObject? GetSpawnerData(string sceneName, string spawnerID) => throw new NotImplementedException();

    /// <param name="name">Empty for all scenes.</param>
    public void ClearScene(string name, bool drops, bool collects, bool battles, bool pos, bool spawner) => throw new NotImplementedException();

    /// <summary>An empty id finds some.</summary>
    public bool HasItemBoxes => throw new NotImplementedException();

    /// <summary>Answers the stored list itself, which the caller may change.</summary>
    public bool GetItemBox(string id, out List<IShortcut> list) => throw new NotImplementedException();

    public void SetItemBox(string id, List<IShortcut> list) => throw new NotImplementedException();

    /// <param name="id">Empty for all known boxes.</param>
    public void AddToItemBox(string id, ItemGain[] items, bool useAddType) => throw new NotImplementedException();

    /// <param name="id">Empty for all known boxes.</param>
    public void AddToItemBox(string id, List<IShortcut> items, bool useAddType) => throw new NotImplementedException();

    /// <param name="id">Empty for all known boxes.</param>
    /// <param name="empty">Leave the box empty instead of filling it anew when it is next opened.</param>
    public void ClearBox(string id, bool empty) => throw new NotImplementedException();

    /// <summary>How many stacks lie in the box.</summary>
    public int GetItemBoxQuantity(string id) => throw new NotImplementedException();

    /// <summary>Answers the stored list itself, which the caller may change.</summary>
    public bool GetShop(string id, out List<ShopWrapperShortcut> list) => throw new NotImplementedException();

    public void SetShop(string id, List<ShopWrapperShortcut> list) => throw new NotImplementedException();

    /// <param name="id">Empty for all known shops.</param>
    public void AddToShop(string id, ItemGain[] items) => throw new NotImplementedException();

    /// <param name="id">Empty for all known shops.</param>
    /// <param name="empty">Leave the shop empty instead of stocking it anew when it is next opened.</param>
    public void ClearShop(string id, bool empty) => throw new NotImplementedException();

    public bool ObjectVariablesExist(string id) => throw new NotImplementedException();

    /// <summary>Makes the store when it is missing.</summary>
    public VariableHandler GetObjectVariables(string id) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
