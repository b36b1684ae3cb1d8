using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>
/// Saves the running game into slots and loads it from there. Slots count from 0; automatic ones from
/// <see cref="AUTOSAVE_INDEX"/> downwards.
/// </summary>
public partial class SaveGameHandler
{
    /// <summary>The point to try again from, kept in memory only.</summary>
    public const int RETRY_INDEX = -1;
    public const int AUTOSAVE_INDEX = -2;

    private const string BeforeScene = "customDataPreLoad";
    private const string AfterScene = "customDataPostLoad";

    private static readonly PerWorld<SaveGameHandler> instance = new();

    private readonly OrderedDictionary<string, ISaveData> customDataPreLoad = [];
    private readonly OrderedDictionary<string, ISaveData> customDataPostLoad = [];
    private ICompressionHandler? compressionHandler;
    private string retryData = "";

    /// <summary>The slot last saved to or loaded from.</summary>
    private int lastIndex = AUTOSAVE_INDEX;

    // Set first, since the code that is called next already uses this instance.
    private SaveGameHandler() => instance.Value = this;

    public static SaveGameHandler Instance => instance.Value ?? new SaveGameHandler();

    /// <summary>How often the running game was saved.</summary>
    internal int SaveCount { get; private set; }

    /// <summary>On the way to the saved scene.</summary>
    private SceneChanger? loading;

    /// <summary>From the moment in which a saved game is chosen until its scene is set up.</summary>
    public bool IsLoading => loading.IsAlive();

    /// <summary>A new game has no saves yet, and nothing to try again from.</summary>
    public void Clear()
    {
        SaveCount = 0;
        DeleteFile(RETRY_INDEX);
        FindAutoSlots();
        // One that still waits for its notice would keep the next game from being saved.
        HaldenWrapper.Destroy(loading.Alive()?.WorldObject);
        loading = null;
    }

    public void SetCompression(ICompressionHandler compressionHandler) => this.compressionHandler = compressionHandler;

    /// <summary>Puts data from outside the framework into every saved game.</summary>
    /// <param name="beforeSceneLoad">Loaded before the saved scene instead of after it.</param>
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

    public bool RetryAvailable() => retryData != "" || lastIndex >= 0;

    public bool FileExists(int index) => index != RETRY_INDEX ? SavedTexts.Exists(index)
        : retryData != "" || lastIndex >= 0 && SavedTexts.Exists(lastIndex);

    /// <summary>Any slot is in use.</summary>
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

    /// <summary>Answers whether the game is kept; if not, the slot holds what it held before.</summary>
    public bool Save(int index)
    {
        // Half of it is still to come: the group, for one.
        if (IsLoading)
        {
            EngineLog.Warning("The game can't be saved while one is being loaded.");
            return false;
        }
        if (Tarv.Game.IsLost)
        {
            EngineLog.Warning("The game can't be saved when it is lost.");
            return false;
        }
        // Before it is written, since the save itself tells the player its number.
        SaveCount++;
        var isKept = Guard.Ask(null, (Handler: this, index), static save => save.Handler.Store(save.index), false);
        // Only now, since the save itself may look at the slots.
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
        var data = GetSaveData();
        // The slot may hold a saved game that can be loaded. This one never could.
        if (!HasScene(data))
        {
            EngineLog.Warning($"A saved game can only be loaded into a scene that has a file, and \"{PlaceIn(data).Scene}\" has none.");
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
        data.Set("campos", ArrayHelper.ToArray(camera.Transform.Position));
        data.Set("camrot", ArrayHelper.ToArray(camera.Transform.EulerAngles));
        data.Set("camfov", camera.FieldOfView);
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

    /// <summary>Answers whether the saved game is on its way. One that is missing or damaged leaves the running game as it is.</summary>
    public bool Load(int index)
    {
        if (!FileExists(index))
            return false;
        // Before it is read: what comes there meanwhile is another window's.
        FindAutoSlots(index);
        if (Read(index, out var state) is not { } data)
            return false;
        if (state != SlotState.Loadable)
        {
            EngineLog.Warning($"{GetFileName(index)} can't be loaded: {(state == SlotState.Newer ? "it is from a newer version" : $"there is no scene \"{PlaceIn(data).Scene}\"")}.");
            return false;
        }
        Tarv.Clear(control: false, initVariables: false);
        // In a running game the channels go on that the saved one doesn't name; the title's music has no place in it.
        if (!Tarv.Game.Running)
            Tarv.Music.Stop();
        Tarv.Plugins.OnLoadGame();
        // Whoever tries again in this journey must not come into the one before.
        if (index != RETRY_INDEX)
            retryData = "";
        lastIndex = index;
        SetLoadData(data);
        return true;
    }

    /// <summary>The saved game of a slot that exists; none when it can't be read. Of each that can't be loaded a copy is kept.</summary>
    private DataObject? Read(int index, out SlotState state)
    {
        var data = Parse(index, out state);
        if (state != SlotState.Loadable)
            // A retry begins from the game that was loaded or saved last.
            SavedTexts.Copy(index == RETRY_INDEX ? lastIndex : index);
        return data;
    }

    /// <summary>None, with a warning, when anything in its text is damaged.</summary>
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

    /// <summary>Without a group nobody could go on, nor with one whose members are lost.</summary>
    private static bool HasPlayer(DataObject data) => !Tarv.SaveGameMenu.saveGroups
        || data.GetFile("groups")?.GetData<DataObject>() is { Count: > 0 } groups && groups.All(static group => group.Value.GetFileArray("members") != null);

    /// <summary>The settings may have changed since it was stored, so the text itself tells what was done to it.</summary>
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

    /// <summary>Leaves a text that doesn't become plain by it.</summary>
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
            // An enciphered text can't be decompressed; what is damaged the caller finds out.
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

    /// <summary>Loads what needs no scene and changes to the saved one, which ends with <see cref="Loaded"/>.</summary>
    public void SetLoadData(DataObject? data)
    {
        if (data == null)
            return;
        // One that still waits for its notice has lost its turn.
        HaldenWrapper.Destroy(loading.Alive()?.WorldObject);
        // First, since what is loaded asks for it. It outlives its scene, which may be leaving just now.
        var changer = loading = World.Current.Add("_LoadSceneChanger").Add<SceneChanger>();
        changer.WorldObject.KeepAcrossLoads();
        SaveCount = data.Get("saveCount", SaveCount);
        // Before the scene: its objects ask for variables, quests and what was collected when they start.
        Tarv.Game.LoadGame(data.GetFile("game"));
        if (Tarv.SaveGameMenu.saveStatistics)
            Tarv.Statistic.LoadGame(data.GetFile("statistic"));
        LoadCustomData(data.GetFile(BeforeScene), customDataPreLoad);
        var (scene, spawnID) = PlaceIn(data);
        changer.LoadSaveGame(scene, data, spawnID);
        Tarv.SaveGameMenu.loadMenu.LoadSaveGame(changer);
    }

    /// <summary>Loads the rest into the saved scene. What fails there is logged and leaves the others.</summary>
    public void Loaded(DataObject? data)
    {
        if (data != null)
        {
            // Before the groups, whose members may have conditions on it.
            LoadCustomData(data.GetFile(AfterScene), customDataPostLoad);
            if (Tarv.SaveGameMenu.saveGroups)
            {
                // Their members appear in the scene, and the camera finds the player there.
                Guard.Run(null, data, static data => Tarv.Game.PlayerHandler.LoadGame(data.GetFile("groups")));
                Guard.Run(null, data, LoadCamera);
                Guard.Run(null, data, LoadMusic);
            }
        }
        // Last, since those that start by themselves look at all of it.
        Guard.Run(null, static () => Tarv.GlobalEvents.InitGlobalEvents());
        loading = null;
    }

    private static void LoadCustomData(DataObject? data, OrderedDictionary<string, ISaveData> entries)
    {
        if (data == null)
            return;
        foreach (var (name, entry) in entries)
            Guard.Run(null, (entry, Data: data.GetFile(name)), static custom => custom.entry.LoadGame(custom.Data));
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
        // Older games know one clip.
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
