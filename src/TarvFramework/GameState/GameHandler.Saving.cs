using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

// What a saved game holds of the running one.
public partial class GameHandler
{
    /// <summary>Told before the game is saved: who has put something off does it now.</summary>
    internal event Notify? Saves;

    public DataObject SaveGame()
    {
        Saves.Tell();
        var settings = Tarv.SaveGameMenu;
        var data = new DataObject();
        data.Set("language", languageID);
        data.Set("difficulty", Difficulty);
        data.Set("autoSaveSlot", AutoSaveSlot);
        globalVolume.Save(data, "globalVolume");
        musicVolume.Save(data, "musicVolume");
        soundVolume.Save(data, "soundVolume");
        if (settings.saveTime)
            data.Set("time", GameTime);
        if (GameTime < randomBattleFactorEnd)
        {
            data.Set("randomBattleFactor", randomBattleFactor);
            data.Set("randomBattleTime", randomBattleFactorEnd - GameTime);
        }
        if (settings.saveGroups && settings.saveGroupPosition)
        {
            data.Set("areaID", AreaID);
            data.Set("visitedAreas", visitedAreas.ToArray());
        }
        // What nobody has asked for yet holds nothing.
        Save(data, "logs", settings.saveLogs, logs);
        Save(data, "quests", settings.saveQuests, quests);
        Save(data, "bestiary", settings.saveBestiary, bestiary);
        Save(data, "variables", true, Variables);
        Save(data, "scenes", true, Scene);
        Save(data, "battle", true, Tarv.Battle);
        Save(data, "faction", settings.saveFactions, Faction);
        Save(data, "storedScene", true, storedScene);
        data.Set("exchangeRate", exchangeRate);
        if (settings.saveBlockStates)
        {
            SaveBlocked(data, "blockedInputKeys", Tarv.InputKeys.data, static key => key.Blocked);
            SaveBlocked(data, "blockedControlMaps", Tarv.ControlMaps.data, static map => map.Blocked);
            SaveBlocked(data, "blockedHUDs", Tarv.HUDs.data, static hud => hud.Blocked);
        }
        return data;
    }

    private static void Save(DataObject data, string key, bool isSaved, ISaveData? part)
    {
        if (isSaved && part != null)
            data.Set(key, part.SaveGame());
    }

    private static void SaveBlocked<T>(DataObject data, string key, T[] entries, Func<T, bool> isBlocked)
    {
        int[] blocked = [.. Enumerable.Range(0, entries.Length).Where(index => isBlocked(entries[index]))];
        if (blocked.Length > 0)
            data.Set(key, blocked);
    }

    /// <summary>Into a cleared game. The stored preferences stay as they are.</summary>
    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        var settings = Tarv.SaveGameMenu;
        Speak(data.Get("language", languageID));
        Difficulty = data.Get("difficulty", Difficulty);
        AutoSaveSlot = data.Get("autoSaveSlot", AutoSaveSlot);
        globalVolume.Load(data, "globalVolume");
        musicVolume.Load(data, "musicVolume");
        soundVolume.Load(data, "soundVolume");
        if (settings.saveTime)
            GameTime = data.Get("time", GameTime);
        if (data.TryRead("randomBattleTime", out float time))
            SetRandomBattleFactor(data.Get("randomBattleFactor", randomBattleFactor), time);
        if (settings.saveGroups && settings.saveGroupPosition)
        {
            AreaID = data.Get("areaID", AreaID);
            visitedAreas.UnionWith(data.Get("visitedAreas", Array.Empty<int>()));
        }
        Load(data, "logs", settings.saveLogs, logs, static () => Tarv.Game.Logs);
        Load(data, "quests", settings.saveQuests, quests, static () => Tarv.Game.Quests);
        Load(data, "bestiary", settings.saveBestiary, bestiary, static () => Tarv.Game.Bestiary);
        Load(data, "variables", true, Variables);
        Load(data, "scenes", true, Scene);
        Load(data, "battle", true, Tarv.Battle);
        Load(data, "faction", settings.saveFactions, Faction);
        if (data.GetFile("storedScene") is { } place)
        {
            storedScene = new();
            storedScene.LoadGame(place);
        }
        // The project's currencies may have changed since.
        if (data.TryRead("exchangeRate", out float[]? rates) && rates.Length == exchangeRate.Length)
            exchangeRate = rates;
        if (settings.saveBlockStates)
        {
            LoadBlocked(data, "blockedInputKeys", Tarv.InputKeys.data, static key => key.Blocked = true);
            LoadBlocked(data, "blockedControlMaps", Tarv.ControlMaps.data, static map => map.Blocked = true);
            LoadBlocked(data, "blockedHUDs", Tarv.HUDs.data, static hud => hud.Blocked = true);
        }
    }

    /// <summary>What fails in one part is logged and leaves the others.</summary>
    /// <param name="make">For a part that is made only when it has something to hold.</param>
    private static void Load(DataObject data, string key, bool isSaved, ISaveData? part, Func<ISaveData>? make = null)
    {
        var saved = data.GetFile(key);
        if (isSaved && (part ?? (saved == null ? null : make?.Invoke())) is { } found)
            Guard.Run(null, (found, saved), static load => load.found.LoadGame(load.saved));
    }

    private static void LoadBlocked<T>(DataObject data, string key, T[] entries, Action<T> block)
    {
        foreach (var index in data.Get(key, Array.Empty<int>()))
            if (DefinitionList.Has(entries, index))
                block(entries[index]);
    }

    /// <summary>The quests that a loaded game brings follow its player.</summary>
    internal void FollowPlayer(Combatant? player) => quests?.RegisterAfterLoad(player);
}
