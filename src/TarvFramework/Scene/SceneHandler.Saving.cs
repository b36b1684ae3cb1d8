using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// Saving and loading of the scenes' data.
public partial class SceneHandler
{
    private static bool AreScenesSaved => Tarv.SaveGameMenu is var settings
        && (settings.itemSaveOption == SaveOption.Save || settings.dropSaveOption == SaveOption.Save || settings.battlesSaveOption == SaveOption.Save
            || settings.saveScenePosition || settings.saveSpawnedCombatants != CombatantSaveOption.None);

    public DataObject SaveGame()
    {
        var settings = Tarv.SaveGameMenu;
        var data = new DataObject();
        if (settings.boxSaveOption == SaveOption.Save)
            data.Set("boxes", Save(boxes));
        if (settings.shopsSaveOption == SaveOption.Save)
            data.Set("shops", Save(shops));
        // Makes the spawners store their combatants now, since they usually do so only when the scene ends.
        if (settings.saveSpawnedCombatants != CombatantSaveOption.None)
            foreach (var spawner in World.Current.FindAll<CombatantSpawner>())
                spawner.StoreSpawned();
        if (scenes.Count > 0 && AreScenesSaved)
            data.Set("scenes", SaveScenes());
        if (settings.objectVariableOption == SaveOption.Save)
            data.Set("objectVariables", Save(objectVariables));
        if (markers.Count > 0)
            data.Set("markers", Save(markers));
        return data;
    }

    private static DataObject Save<T>(Dictionary<string, List<T>> lists) where T : IShortcut
    {
        var data = new DataObject();
        foreach (var (id, stacks) in lists)
            data.Set(id, stacks.ConvertAll(static stack => stack.SaveGame()));
        return data;
    }

    private static DataObject Save<T>(IEnumerable<KeyValuePair<string, T>> entries) where T : ISaveData
    {
        var data = new DataObject();
        foreach (var (key, entry) in entries)
            data.Set(key, entry.SaveGame());
        return data;
    }

    private DataObject SaveScenes()
    {
        var data = new DataObject();
        foreach (var (name, scene) in scenes)
            data.Set(name, scene.SaveGame(SavesCombatants(name)));
        return data;
    }

    /// <summary>Returns whether saved games contain the combatants that spawners remember in this scene.</summary>
    internal static bool SavesCombatants(string scene) => Tarv.SaveGameMenu.saveSpawnedCombatants switch
    {
        CombatantSaveOption.All => true,
        CombatantSaveOption.Current => scene == Scenes.Active.Name,
        _ => false,
    };

    /// <summary>
    /// Deletes the data of all scenes, and loads the saved data instead. If <paramref name="data"/> is null, only deletes the
    /// old data. Dropped items appear when their scene is loaded.
    /// </summary>
    public void LoadGame(DataObject? data)
    {
        Clear();
        if (data == null)
            return;
        var settings = Tarv.SaveGameMenu;
        if (settings.boxSaveOption == SaveOption.Save)
            foreach (var (id, saved) in Lists(data, "boxes"))
                boxes[id] = LoadStacks(saved);
        if (settings.shopsSaveOption == SaveOption.Save)
            foreach (var (id, saved) in Lists(data, "shops"))
                shops[id] = LoadStacks(saved).ConvertAll(static stack => stack as ShopWrapperShortcut ?? new(stack, -1)).FindAll(static entry => entry.Shortcut != null);
        if (AreScenesSaved)
            foreach (var (name, saved) in Entries(data, "scenes"))
                Of(name).LoadGame(saved);
        if (settings.objectVariableOption == SaveOption.Save)
            foreach (var (id, saved) in Entries(data, "objectVariables"))
                (objectVariables[id] = new()).LoadGame(saved);
        foreach (var (name, saved) in Entries(data, "markers"))
            markers[name] = new(saved);
    }

    private static IEnumerable<KeyValuePair<string, DataObject>> Entries(DataObject data, string key) => data.GetFile(key)?.GetData<DataObject>() ?? [];

    private static IEnumerable<KeyValuePair<string, DataObject[]>> Lists(DataObject data, string key) => data.GetFile(key)?.GetArrayData<DataObject>() ?? [];

    /// <summary>Returns the saved content of an item box or a shop, without things that the project no longer defines.</summary>
    private static List<IShortcut> LoadStacks(DataObject?[] saved)
    {
        var stacks = new List<IShortcut>();
        foreach (var entry in saved)
            if (BaseShortcut.FromSavedGame(entry) is { } stack)
                stacks.Add(stack);
        return stacks;
    }
}
