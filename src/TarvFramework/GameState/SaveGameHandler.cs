using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>
/// Saves the running game into slots and loads it again. The player's slots have indexes from 0 upwards,
/// automatic slots from <see cref="AUTOSAVE_INDEX"/> downwards.
/// </summary>
public partial class SaveGameHandler
{
    /// <summary>The index for the state from which the player can try again after a defeat. This state is kept only in memory.</summary>
    public const int RETRY_INDEX = -1;
    public const int AUTOSAVE_INDEX = -2;

    private const string BeforeScene = "customDataPreLoad";
    private const string AfterScene = "customDataPostLoad";

    private static readonly PerWorld<SaveGameHandler> instance = new();

    private readonly OrderedDictionary<string, ISaveData> customDataPreLoad = [];
    private readonly OrderedDictionary<string, ISaveData> customDataPostLoad = [];
    private ICompressionHandler? compressionHandler;
    private string retryData = "";

    private int lastIndex = AUTOSAVE_INDEX;

    // From now on, the property Instance returns this handler.
    private SaveGameHandler() => instance.Value = this;

    public static SaveGameHandler Instance => instance.Value ?? new SaveGameHandler();

    /// <summary>How often the running game has been saved, including saves before it was loaded.</summary>
    internal int SaveCount { get; private set; }

    /// <summary>The object that loads the scene of a saved game; null while no game is being loaded.</summary>
    private SceneChanger? loading;

    /// <summary>Whether a saved game is being loaded: from the moment it is chosen until its scene is set up.</summary>
    public bool IsLoading => loading.IsAlive();

    /// <summary>
    /// Prepares for a new game. Forgets how often the previous game was saved, and the state from which the player could try again.
    /// </summary>
    public void Clear()
    {
        SaveCount = 0;
        DeleteFile(RETRY_INDEX);
        FindAutoSlots();
        // Drops a saved game that is still waiting to be loaded. Otherwise the new game couldn't be saved.
        HaldenWrapper.Destroy(loading.Alive()?.WorldObject);
        loading = null;
    }

    public void SetCompression(ICompressionHandler compressionHandler) => this.compressionHandler = compressionHandler;

    /// <summary>Adds data from outside the framework to every saved game. Replaces data that was registered under the same name.</summary>
    /// <param name="beforeSceneLoad">Whether this data is restored before the scene of a saved game is loaded.
    /// Otherwise it is restored afterwards.</param>
    public void RegisterCustomData(string name, ISaveData saveData, bool beforeSceneLoad)
    {
        var entries = beforeSceneLoad ? customDataPreLoad : customDataPostLoad;
        if (entries.ContainsKey(name))
            EngineLog.Warning($"Warning: Custom save data with name '{name}' already registered ({(beforeSceneLoad ? "before" : "after")} scene load).");
        entries[name] = saveData;
    }

    public void UnregisterCustomData(string name, bool beforeSceneLoad) =>
        (beforeSceneLoad ? customDataPreLoad : customDataPostLoad).Remove(name);

    internal static int AutoSlotOf(int index) => AUTOSAVE_INDEX - index;

    public string GetFileName(int index) => SavedTexts.NameOf(index);

    public bool RetryAvailable() => FileExists(RETRY_INDEX);

    public bool FileExists(int index) => index != RETRY_INDEX ? SavedTexts.Exists(index)
        : retryData != "" || lastIndex >= 0 && SavedTexts.Exists(lastIndex);

    /// <summary>Returns whether any slot, including the automatic ones, holds a saved game.</summary>
    public bool FileExists()
    {
        foreach (var index in AllSlots())
            if (FileExists(index))
                return true;
        return false;
    }

    public void DeleteFile(int index)
    {
        if (index == RETRY_INDEX)
            (retryData, lastIndex) = ("", AUTOSAVE_INDEX);
        else if (FileExists(index))
            SavedTexts.Delete(index);
    }

    #region Saving

    /// <summary>Saves the game in a slot. Returns whether this has succeeded. If not, the slot keeps its old content.</summary>
    public bool Save(int index)
    {
        // While a game is being loaded, parts of it are still missing, for example the group.
        if (IsLoading)
        {
            EngineLog.Warning("The game can't be saved while a saved game is being loaded.");
            return false;
        }
        if (Tarv.Game.IsLost)
        {
            EngineLog.Warning("The game can't be saved, because it is lost.");
            return false;
        }
        if (Tarv.Game is { Running: true, IsInOldScene: true })
        {
            EngineLog.Warning("The game can't be saved before its first scene has been loaded.");
            return false;
        }
        // Running events aren't saved, and this one wouldn't begin again after loading.
        if (Tarv.Game is { Running: true, AwaitsStartEvent: true })
        {
            EngineLog.Warning("The game can't be saved before its start event has begun.");
            return false;
        }
        // Events can still continue while the scene is ending. If one of them saved the game, the player would be nowhere after loading.
        if (Scenes.Active.IsEnding || World.Current.IsClosing)
        {
            EngineLog.Warning("The game can't be saved while its scene is being destroyed.");
            return false;
        }
        // The save is counted before the text is written, since the text contains the count.
        SaveCount++;
        var isKept = Safely.Get(null, (Handler: this, index), static save => save.Handler.Store(save.index), false);
        // Must come after Store. If Store reads the slots, it marks their texts as up to date,
        // although the new saved game isn't written yet.
        FilesChanged();
        if (!isKept)
        {
            SaveCount--;
            EngineLog.Warning($"The game couldn't be saved as {GetFileName(index)}.");
            return false;
        }
        lastIndex = index;
        if (index >= 0)
            Tarv.SaveGameMenu.saveMenu.SavedGame();
        return true;
    }

    private bool Store(int index)
    {
        // Comes first, since deaths change variables, quests and gains, which are saved too.
        Tarv.Battle.LetRememberedFall(inSavedGame: true);
        // Besides the player's groups, spawners store the combatants whom they remember.
        foreach (var combatant in Tarv.Game.PlayerHandler.GetEverybody().Union(Tarv.Game.Combatants.GetAll()))
        {
            // Quests are saved before the inventories, and some of them count these ingredients.
            combatant.Inventory.ReturnIngredients();
            // Starts automatic effects that depend on what the combatant owns. After loading, they would only notice the next change.
            combatant.Inventory.FireChanged();
        }
        var data = GetSaveData();
        // A saved game without a scene could never be loaded. It must not overwrite an older one that may still work.
        if (!HasScene(data))
        {
            EngineLog.Warning($"The game can't be saved: it could never be loaded, because there is no scene file \"{PlaceIn(data).Scene}\".");
            return false;
        }
        var text = data.GetDataFile(GetFileName(index), false).GetXML();
        if (compressionHandler != null)
            text = compressionHandler.CompressString(text);
        if (index == RETRY_INDEX)
        {
            retryData = text;
            return true;
        }
        if (Tarv.SaveGameMenu.encryptData)
            text = TarvCore.SecurityHandler.SaveGame(text);
        return index <= AUTOSAVE_INDEX ? StoreOwn(index, text) : SavedTexts.Write(index, text);
    }

    private DataObject GetSaveData()
    {
        var settings = Tarv.SaveGameMenu;
        var data = new DataObject();
        SavedForm.Mark(data);
        data.Set("savetimestamp", GetNewestTimestamp());
        data.Set("saveCount", SaveCount);
        data.Set("game", Tarv.Game.SaveGame());
        if (settings.saveStatistics)
            data.Set("statistic", Tarv.Statistic.SaveGame());
        if (settings.saveGroups)
            data.Set("groups", Tarv.Game.PlayerHandler.SaveGame());
        if (settings.saveGroups && settings.saveGroupPosition)
            SavePlace(data, settings);
        data.Set("fileInfo", GetSavedInfo());
        SaveCustomData(data, BeforeScene, customDataPreLoad);
        SaveCustomData(data, AfterScene, customDataPostLoad);
        return data;
    }

    private static void SavePlace(DataObject data, SaveGameMenuSettings settings)
    {
        data.Set("scenename", Scenes.Active.Name);
        if (settings.saveMusic && Tarv.Music.IsToBeSaved)
            data.Set("music", Tarv.Music.SaveGame());
        if (!settings.saveCameraPosition || Camera.Main is not { } camera)
            return;
        // A camera trigger around the player starts again after loading. If its own view were saved, it would later return the camera to that.
        var view = CameraEvent.GetLastingView(camera);
        data.Set("campos", ArrayHelper.ToArray(view.Position));
        data.Set("camrot", ArrayHelper.ToArray(Maths.ToEuler(view.Rotation)));
        data.Set("camfov", view.FieldOfView);
    }

    private static void SaveCustomData(DataObject data, string key, OrderedDictionary<string, ISaveData> entries)
    {
        if (entries.Count == 0)
            return;
        var saved = new DataObject();
        foreach (var (name, entry) in entries)
            saved.Set(name, entry.SaveGame());
        data.Set(key, saved);
    }

    #endregion

    #region Loading

    /// <summary>Begins to load a saved game. If it is missing or can't be loaded, returns false, and the running game continues.</summary>
    public bool Load(int index)
    {
        if (!FileExists(index))
            return false;
        // Remembers the slot's state before reading it. If another window saves there later, this window notices that at its next save,
        // and copies the other window's game before overwriting it.
        FindAutoSlots(index);
        if (Read(index, out var state) is not { } data)
            return false;
        if (state != SlotState.Loadable)
        {
            EngineLog.Warning($"{GetFileName(index)} can't be loaded: {(state == SlotState.Newer ? "it is from a newer version of the game" : $"there is no scene \"{PlaceIn(data).Scene}\"")}.");
            return false;
        }
        Tarv.Clear(control: false, initVariables: false);
        // Stops the title menu's music. During a game, music on channels that the saved game doesn't mention keeps playing.
        if (!Tarv.Game.Running)
            Tarv.Music.Stop();
        Tarv.Plugins.OnLoadGame();
        // The state for a new try after a defeat belongs to the previous game. If it stayed, the player
        // could return to that game by trying again.
        if (index != RETRY_INDEX)
            retryData = "";
        lastIndex = index;
        SetLoadData(data);
        return true;
    }

    /// <summary>
    /// Returns the saved game of a slot that is in use, or null if it is unreadable. If
    /// the saved game can't be loaded, keeps a copy of its text.
    /// </summary>
    private DataObject? Read(int index, out SlotState state)
    {
        var data = Parse(index, out state);
        if (state != SlotState.Loadable)
            // Without a state in memory, a retry loads the slot that was last used. So that slot is copied.
            SavedTexts.Copy(index == RETRY_INDEX ? lastIndex : index);
        return data;
    }

    /// <summary>Reads the saved game of a slot. Logs a warning and returns null if the text is damaged.</summary>
    private DataObject? Parse(int index, out SlotState state)
    {
        state = SlotState.Damaged;
        try
        {
            var text = index != RETRY_INDEX ? SavedTexts.Read(index)
                : retryData != "" ? retryData
                : SavedTexts.Read(lastIndex);
            var parser = new XMLParser(GetPlain(text ?? ""));
            var data = parser.Parse();
            if (SavedForm.IsNewer(data))
            {
                state = SlotState.Newer;
                return data;
            }
            SavedForm.Update(data);
            if (parser.IsWhole && data.GetFile("game") != null && HasPlayer(data))
            {
                state = HasScene(data) ? SlotState.Loadable : SlotState.Damaged;
                return data;
            }
            EngineLog.Warning($"{GetFileName(index)} can't be read: it is damaged.");
        }
        catch (Exception error)
        {
            EngineLog.Warning($"{GetFileName(index)} can't be read: {error.Message}");
        }
        return null;
    }

    /// <summary>
    /// Returns whether a saved game contains the player's groups and their members. Always true if the project doesn't save groups.
    /// </summary>
    private static bool HasPlayer(DataObject data) => !Tarv.SaveGameMenu.saveGroups
        || data.GetFile("groups")?.GetData<DataObject>() is { Count: > 0 } groups && groups.All(static group => group.Value.GetFileArray("members") != null);

    /// <summary>
    /// Decrypts and decompresses the text of a saved game if necessary. Finds out from the text itself whether it is necessary,
    /// since the settings may have changed after the game was saved.
    /// </summary>
    private string GetPlain(string text)
    {
        if (IsPlain(text) || TryDecompress(ref text))
            return text;
        text = TarvCore.SecurityHandler.LoadGame(text);
        if (!IsPlain(text))
            TryDecompress(ref text);
        return text;
    }

    private static bool IsPlain(string text) => text.StartsWith("<savegame", StringComparison.Ordinal);

    /// <summary>
    /// Decompresses a string and returns true. If the result isn't a saved game, leaves the string unchanged and returns false.
    /// </summary>
    private bool TryDecompress(ref string text)
    {
        if (compressionHandler == null)
            return false;
        try
        {
            if (compressionHandler.DecompressString(text) is var plain && IsPlain(plain))
            {
                text = plain;
                return true;
            }
        }
        catch (Exception)
        {
            // The text is encrypted or damaged, and stays unchanged. The caller then tries to decrypt it.
        }
        return false;
    }

    private static (string Scene, int SpawnID) PlaceIn(DataObject data)
    {
        var settings = Tarv.SaveGameMenu;
        return settings.saveGroups && settings.saveGroupPosition && data.TryRead("scenename", out string scene)
            ? (scene, -1) : (settings.saveSceneName, settings.saveSpawnID);
    }

    private static bool HasScene(DataObject data) =>
        Tarv.GameSettings.haldenWrapper.useCustomLoadScene || Scenes.Exists(PlaceIn(data).Scene);

    /// <summary>
    /// Loads the parts of a saved game that need no scene, and begins to change to the
    /// saved scene. <see cref="Loaded"/> loads the other parts there.
    /// </summary>
    public void SetLoadData(DataObject? data)
    {
        if (data == null)
            return;
        // Another saved game may still be waiting to be loaded. The new one replaces it.
        HaldenWrapper.Destroy(loading.Alive()?.WorldObject);
        // This object makes IsLoading true, so it is created before anything is loaded. It is kept across scenes, since the
        // current scene may be unloading right now and would destroy it.
        var changer = loading = World.Current.Add("_LoadSceneChanger").Add<SceneChanger>();
        changer.WorldObject.KeepAcrossLoads();
        SaveCount = data.Get("saveCount", SaveCount);
        // The game's data is loaded before the scene, since objects in the scene use variables,
        // quests and collected things when they start.
        Tarv.Game.LoadGame(data.GetFile("game"));
        if (Tarv.SaveGameMenu.saveStatistics)
            Tarv.Statistic.LoadGame(data.GetFile("statistic"));
        LoadCustomData(data.GetFile(BeforeScene), customDataPreLoad);
        var (scene, spawnID) = PlaceIn(data);
        changer.LoadSaveGame(scene, data, spawnID);
        Tarv.SaveGameMenu.loadMenu.LoadSaveGame(changer);
    }

    /// <summary>
    /// Called after the scene of a saved game has been loaded. Loads everything that needs
    /// this scene. If one part fails, the others are still loaded.
    /// </summary>
    public void Loaded(DataObject? data)
    {
        if (data != null)
        {
            // Custom data is loaded before the groups, since their members may have conditions that depend on it.
            LoadCustomData(data.GetFile(AfterScene), customDataPostLoad);
            if (Tarv.SaveGameMenu.saveGroups)
            {
                // Loading the groups puts the player into the scene. This comes first, since the camera looks for the player there.
                Safely.Run(null, data, static data => Tarv.Game.PlayerHandler.LoadGame(data.GetFile("groups")));
                Safely.Run(null, data, LoadCamera);
                Safely.Run(null, data, LoadMusic);
            }
        }
        // Global events start last, since they may use everything else.
        Safely.Run(null, static () => Tarv.GlobalEvents.InitGlobalEvents());
        loading = null;
    }

    private static void LoadCustomData(DataObject? data, OrderedDictionary<string, ISaveData> entries)
    {
        if (data == null)
            return;
        foreach (var (name, entry) in entries)
            Safely.Run(null, (entry, Data: data.GetFile(name)), static custom => custom.entry.LoadGame(custom.Data));
    }

    private static void LoadCamera(DataObject data)
    {
        if (Camera.Main is not { } camera)
            return;
        Tarv.GameControls.cameraControl.AddCameraControl(camera.WorldObject);
        if (!Tarv.SaveGameMenu.saveGroupPosition || !Tarv.SaveGameMenu.saveCameraPosition)
            return;
        if (data.TryRead("campos", out float[]? place) && place.Length >= 3)
            camera.Transform.Position = new(place[0], place[1], place[2]);
        if (data.TryRead("camrot", out float[]? angles) && angles.Length >= 3)
            camera.Transform.EulerAngles = new(angles[0], angles[1], angles[2]);
        camera.FieldOfView = data.Get("camfov", camera.FieldOfView);
    }

    private static void LoadMusic(DataObject data)
    {
        if (!Tarv.SaveGameMenu.saveGroupPosition || !Tarv.SaveGameMenu.saveMusic)
            return;
        // Older saved games contain a single clip.
        if (!data.TryRead("musicID", out int clipID))
            Tarv.Music.LoadGame(data.GetFile("music"));
        else if (clipID >= 0)
        {
            Tarv.Music[0].Stop();
            Tarv.Music[0].PlayFromTime(clipID, data.Get("musictime", 0f));
        }
    }

    #endregion
}
