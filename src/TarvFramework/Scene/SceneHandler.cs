using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Remembers what has changed in each scene, such as collected items. Item boxes with the same id
/// share their contents, even in different scenes.
/// </summary>
public partial class SceneHandler : ISaveData
{
    private readonly Dictionary<string, SceneData> scenes = [];
    private readonly Dictionary<string, List<IShortcut>> boxes = [];
    private readonly Dictionary<string, List<ShopWrapperShortcut>> shops = [];
    private readonly Dictionary<string, VariableHandler> objectVariables = [];

    /// <summary>Forgets everything that has changed in the scenes, and all markers. Keeps only the zones of the loaded scenes.</summary>
    public void Clear()
    {
        scenes.Clear();
        boxes.Clear();
        shops.Clear();
        objectVariables.Clear();
        markers.Clear();
        questMarkers.Clear();
        MarkersChanged = true;
    }

    public void SceneLoaded()
    {
        ClearZones();
        if (Tarv.SaveGameMenu.dropSaveOption != SaveOption.None)
            scenes.GetValueOrDefault(Scenes.Active.Name)?.DropAll();
    }

    /// <summary>Returns the data of a scene. Creates it if there is none yet.</summary>
    private SceneData Of(string sceneName)
    {
        if (!scenes.TryGetValue(sceneName, out var scene))
            scenes[sceneName] = scene = new();
        return scene;
    }

    public void ItemCollected(string sceneName, int sceneID, bool collected = true)
    {
        if (Tarv.SaveGameMenu.itemSaveOption != SaveOption.None)
            Of(sceneName).ItemCollected(sceneID, collected);
    }

    public bool IsItemCollected(string sceneName, int sceneID) => Tarv.SaveGameMenu.itemSaveOption != SaveOption.None
        && scenes.TryGetValue(sceneName, out var scene) && scene.IsItemCollected(sceneID);

    public void BattleFinished(string sceneName, int sceneID, bool finished = true)
    {
        if (Tarv.SaveGameMenu.battlesSaveOption != SaveOption.None && sceneName != "")
            Of(sceneName).BattleFinished(sceneID, finished);
    }

    public bool IsBattleFinished(string sceneName, int sceneID) => Tarv.SaveGameMenu.battlesSaveOption != SaveOption.None
        && scenes.TryGetValue(sceneName, out var scene) && scene.IsBattleFinished(sceneID);

    /// <summary>Drops an item on the ground in the current scene.</summary>
    public void Drop(Vector3 position, IShortcut shortcut)
    {
        var info = new DropInfo(position, shortcut);
        info.Drop();
        if (Tarv.SaveGameMenu.dropSaveOption != SaveOption.None)
            Of(Scenes.Active.Name).AddDrop(info);
    }

    /// <summary>
    /// Called when a dropped item has been collected. The game forgets the item, so that it doesn't lie in the scene again later.
    /// </summary>
    public void Collected(DropInfo info)
    {
        if (Tarv.SaveGameMenu.dropSaveOption != SaveOption.None)
            scenes.GetValueOrDefault(Scenes.Active.Name)?.RemoveDrop(info);
    }

    /// <param name="pos">The position at which scene changes of the type <see cref="SceneTargetType.ScenePosition"/> place
    /// the player. Null removes the stored position.</param>
    public void SetScenePosition(string sceneName, SceneTarget? pos)
    {
        if (sceneName != "")
            Of(sceneName).Position = pos;
    }

    public SceneTarget? GetScenePosition(string sceneName) => scenes.GetValueOrDefault(sceneName)?.Position;

    public void SetSpawnerData(string sceneName, string spawnerID, DataObject data)
    {
        if (sceneName != "")
            Of(sceneName).SetSpawnerData(spawnerID, data);
    }

    /// <summary>Returns the stored combatants of a spawner and removes them from the scene's data. Returns null if none are stored.</summary>
    public DataObject? GetSpawnerData(string sceneName, string spawnerID) => scenes.GetValueOrDefault(sceneName)?.TakeSpawnerData(spawnerID);

    /// <summary>
    /// Forgets the chosen data about one scene or all scenes. If <paramref name="drops"/>, <paramref name="collects"/> and
    /// <paramref name="battles"/> are all true for a single scene, forgets everything about it.
    /// </summary>
    /// <param name="name">The name of the scene; empty for all scenes.</param>
    public void ClearScene(string name, bool drops, bool collects, bool battles, bool pos, bool spawner)
    {
        var isWhole = drops && collects && battles;
        if (name == "" && isWhole && pos)
            scenes.Clear();
        else if (name == "")
            foreach (var scene in scenes.Values)
                scene.Clear(drops, collects, battles, pos, spawner);
        else if (isWhole)
            scenes.Remove(name);
        else
            scenes.GetValueOrDefault(name)?.Clear(drops, collects, battles, pos, spawner);
        if (spawner)
            foreach (var open in World.Current.FindAll<CombatantSpawner>())
                open.ForgetFallen(name);
    }

    /// <summary>
    /// Whether the game remembers the content of at least one item box. If it remembers none,
    /// adding something to "all boxes" has no effect.
    /// </summary>
    public bool HasItemBoxes => boxes.Count > 0;

    /// <summary>
    /// Finds the content that the game remembers for an item box. Returns false if it remembers none. The list
    /// isn't a copy: changing it changes the content.
    /// </summary>
    public bool GetItemBox(string id, [NotNullWhen(true)] out List<IShortcut>? list)
    {
        list = null;
        return Tarv.SaveGameMenu.boxSaveOption != SaveOption.None && boxes.TryGetValue(id, out list);
    }

    public void SetItemBox(string id, List<IShortcut> list)
    {
        if (Tarv.SaveGameMenu.boxSaveOption != SaveOption.None)
            boxes[id] = list;
    }

    /// <param name="id">The id of the box; "" for all boxes that the game remembers.</param>
    /// <param name="useAddType">Whether the inventory settings decide if equal items are merged into one stack or split into single units.
    /// Otherwise, each gain is added as a stack of its own.</param>
    public void AddToItemBox(string id, ItemGain[] items, bool useAddType)
    {
        if (Tarv.SaveGameMenu.boxSaveOption == SaveOption.None)
            return;
        foreach (var box in Find(boxes, id))
            foreach (var item in items)
                if (item.CheckChance())
                    ShortcutHelper.Add(box, item.CreateShortcut(), useAddType);
    }

    /// <param name="id">The id of the box; "" for all boxes that the game remembers.</param>
    /// <param name="useAddType">Whether the inventory settings decide if equal items are merged into one stack or split into single units.
    /// Otherwise, each entry is added as a stack of its own.</param>
    public void AddToItemBox(string id, List<IShortcut> items, bool useAddType)
    {
        if (Tarv.SaveGameMenu.boxSaveOption == SaveOption.None)
            return;
        // Each box gets its own copy of the items. A stack that two boxes share would grow in both.
        foreach (var box in Find(boxes, id))
            foreach (var item in items)
                ShortcutHelper.Add(box, item.GetCopy(-1), useAddType);
    }

    private static List<T>[] Find<T>(Dictionary<string, List<T>> lists, string id)
    {
        if (id == "")
            return [.. lists.Values];
        if (!lists.TryGetValue(id, out var list))
            lists[id] = list = [];
        return [list];
    }

    private static void Clear<T>(Dictionary<string, List<T>> lists, string id, bool empty)
    {
        string[] ids = id == "" ? [.. lists.Keys] : [id];
        foreach (var known in ids)
            if (lists.Remove(known) && empty)
                lists[known] = [];
    }

    /// <summary>Deletes the content that the game remembers for an item box. Does nothing if it remembers none.</summary>
    /// <param name="id">The id of the box; "" for all boxes that the game remembers.</param>
    /// <param name="empty">Whether the box stays empty. Otherwise it gets its initial content again when it is next opened.</param>
    public void ClearBox(string id, bool empty)
    {
        if (!empty)
        {
            Clear(boxes, id, empty: false);
            return;
        }
        // Empties the list itself, because the player may be looking into the box.
        foreach (var (known, content) in boxes)
            if (id == "" || id == known)
                content.Clear();
    }

    /// <summary>Returns the number of stacks in a box.</summary>
    public int GetItemBoxQuantity(string id) => GetItemBox(id, out var list) ? list.Count : 0;

    /// <summary>
    /// Finds the stock that the game remembers for a shop. Returns false if it remembers none. The list
    /// isn't a copy: changing it changes the stock.
    /// </summary>
    public bool GetShop(string id, [NotNullWhen(true)] out List<ShopWrapperShortcut>? list)
    {
        list = null;
        return Tarv.SaveGameMenu.shopsSaveOption != SaveOption.None && shops.TryGetValue(id, out list);
    }

    public void SetShop(string id, List<ShopWrapperShortcut> list)
    {
        if (Tarv.SaveGameMenu.shopsSaveOption != SaveOption.None)
            shops[id] = list;
    }

    /// <param name="id">The id of the shop; "" for all shops that the game remembers.</param>
    public void AddToShop(string id, ItemGain[] items)
    {
        if (Tarv.SaveGameMenu.shopsSaveOption == SaveOption.None)
            return;
        foreach (var shop in Find(shops, id))
            foreach (var item in items)
                if (item.CheckChance() && item.CreateShortcut() is { } stack)
                    shop.Add(new(stack, -1));
    }

    /// <summary>Deletes the stock that the game remembers for a shop. Does nothing if it remembers none.</summary>
    /// <param name="id">The id of the shop; "" for all shops that the game remembers.</param>
    /// <param name="empty">Whether the shop stays empty. Otherwise it is stocked again when it is next opened.</param>
    public void ClearShop(string id, bool empty) => Clear(shops, id, empty);

    /// <summary>
    /// Returns whether the game saves these variables together with the scene's objects. If so, a combatant
    /// who uses the variables must not save them again.
    /// </summary>
    internal bool SavesVariables(VariableHandler store) =>
        Tarv.SaveGameMenu.objectVariableOption == SaveOption.Save && objectVariables.ContainsValue(store);

    public bool ObjectVariablesExist(string id) => objectVariables.ContainsKey(id);

    /// <summary>
    /// Returns the variables stored under an object's id. If the project doesn't keep object variables, each call returns new, empty ones.
    /// </summary>
    public VariableHandler GetObjectVariables(string id)
    {
        if (Tarv.SaveGameMenu.objectVariableOption == SaveOption.None)
            return new();
        if (!objectVariables.TryGetValue(id, out var store))
            objectVariables[id] = store = new();
        return store;
    }
}
