using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

// Saves and loads the state of the running game.
public partial class GameHandler
{
    /// <summary>
    /// Raised just before the game is saved. Listeners then make the changes that they have postponed, so that these are also saved.
    /// </summary>
    internal event Notify? Saves;

    /// <summary>
    /// What running events have blocked, for example input keys, HUDs and battle AIs, each with the
    /// <see cref="BaseEvent.Outermost"/> event. Events don't go on in a loaded game, so nothing would ever unblock these things.
    /// That is why saved games leave the blocks out.
    /// </summary>
    internal List<(BaseEvent Event, object Thing)> BlockedByEvents { get; } = [];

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
        // Parts that nothing has used yet don't exist, so they have nothing to save.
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

    internal bool IsBlockedByEvent(object thing) => BlockedByEvents.Exists(block => block.Thing == thing);

    private void SaveBlocked<T>(DataObject data, string key, T[] entries, Func<T, bool> isBlocked) where T : class
    {
        int[] blocked = [.. Enumerable.Range(0, entries.Length).Where(index => isBlocked(entries[index]) && !IsBlockedByEvent(entries[index]))];
        if (blocked.Length > 0)
            data.Set(key, blocked);
    }

    /// <summary>
    /// Loads a saved state into a game that has been cleared. Doesn't change the player's stored preferences, for example for the language.
    /// </summary>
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
        // If currencies were added or removed since the game was saved, the saved rates don't fit any more.
        if (data.TryRead("exchangeRate", out float[]? rates) && rates.Length == exchangeRate.Length)
            exchangeRate = rates;
        if (settings.saveBlockStates)
        {
            LoadBlocked(data, "blockedInputKeys", Tarv.InputKeys.data, static key => key.Blocked = true);
            LoadBlocked(data, "blockedControlMaps", Tarv.ControlMaps.data, static map => map.Blocked = true);
            LoadBlocked(data, "blockedHUDs", Tarv.HUDs.data, static hud => hud.Blocked = true);
        }
    }

    /// <summary>Loads one part of the game. If that fails, the error is logged and the other parts still load.</summary>
    /// <param name="make">Creates the part if the saved game contains it. Needed for parts that don't
    /// exist until the game first uses them.</param>
    private static void Load(DataObject data, string key, bool isSaved, ISaveData? part, Func<ISaveData>? make = null)
    {
        var saved = data.GetFile(key);
        if (isSaved && (part ?? (saved == null ? null : make?.Invoke())) is { } found)
            Safely.Run(null, (found, saved), static load => load.found.LoadGame(load.saved));
    }

    private static void LoadBlocked<T>(DataObject data, string key, T[] entries, Action<T> block)
    {
        foreach (var index in data.Get(key, Array.Empty<int>()))
            if (DefinitionList.Has(entries, index))
                block(entries[index]);
    }

    /// <summary>
    /// Called after a game has been loaded. Makes the quests follow the player's progress again, for example collected items and defeated enemies.
    /// </summary>
    internal void FollowPlayer(Combatant? player) => quests?.RegisterAfterLoad(player);
}
