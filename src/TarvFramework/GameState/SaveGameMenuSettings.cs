using System;
using Halden;

namespace TarvFramework;

/// <summary>Chooses none, the listed or all but the listed. Stored by number.</summary>
public enum Selector { None = 0, Select = 1, All = 2 }

/// <summary>Where saved games lie. Stored by number.</summary>
public enum SaveGameType { Preferences = 0, File = 1, Custom = 2 }

/// <summary>How long something is remembered: not at all, while the game runs, or in saved games too. Stored by number.</summary>
public enum SaveOption { None = 0, Game = 1, Save = 2 }

/// <summary>Whose spawned combatants a saved game holds: nobody's, the present scene's or all scenes'. Stored by number.</summary>
public enum CombatantSaveOption { None = 0, Current = 1, All = 2 }

/// <summary>What saved games hold and where they lie.</summary>
public class SaveGameMenuSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>How many games the player can save himself; 0 leaves only those that the game saves by itself.</summary>
    public int saveSlots = 3;

    /// <summary>
    /// How many slots there are for what the game saves by itself. A journey uses one of them, which the title can let the
    /// player choose.
    /// </summary>
    public int autoSaveSlots = 1;
    public LoadSceneMode loadSceneMode;

    /// <summary>The saved scene loads in the background.</summary>
    public bool loadAsync;

    /// <summary>Whether saved games lie among the player's preferences, in files, or where the methods below put them ("Custom").</summary>
    public SaveGameType saveGameType = SaveGameType.File;

    /// <summary>The class with static methods by which the game itself stores saved games.</summary>
    public string className = "";

    /// <summary>The method that stores a game: it takes the slot's number and the text to save.</summary>
    public string saveFunctionName = "";

    /// <summary>The method that reads a saved game: it takes the slot's number and returns the text.</summary>
    public string loadFunctionName = "";

    /// <summary>The method that tells whether a slot holds a game: it takes the slot's number.</summary>
    public string existsFunctionName = "";

    /// <summary>The method that deletes a saved game: it takes the slot's number.</summary>
    public string deleteFunctionName = "";

    /// <summary>Saved games can't be read at a glance. That keeps curious players out, not determined ones.</summary>
    public bool encryptData;

    /// <summary>The chosen language is kept for all games, not only in the saved one.</summary>
    public bool storeOptionLanguage;
    public bool storeOptionGlobalVolume;
    public bool storeOptionSoundVolume;
    public bool storeOptionMusicVolume;
    public bool useFadeOut = true;
    public FadeColorSettings fadeOut = new() { time = 0.5f };
    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = new(0, 0, 0, 1), endColor = new(0, 0, 0, 0) };

    // Each tells whether a saved game holds that part.
    public bool saveStatistics = true;

    /// <summary>Saves how long the player has played.</summary>
    public bool saveTime = true;

    /// <summary>Saves the player's groups: who belongs to them, with all that they are and have.</summary>
    public bool saveGroups = true;

    /// <summary>Saves what factions think of each other.</summary>
    public bool saveFactions = true;
    public bool saveLogs = true;
    public bool saveQuests = true;
    public bool saveBestiary = true;

    /// <summary>Saves what was won in battles and isn't collected yet.</summary>
    public bool saveBattleGains = true;

    /// <summary>Saves how many members of the player's group can fight at once, which events can change.</summary>
    public bool savePlayerMaxBattleGroupSize = true;

    /// <summary>Saves where everybody is, with the scene, the music and the camera; only with <see cref="saveGroups"/>.</summary>
    public bool saveGroupPosition = true;

    /// <summary>Saves where the camera is; only with <see cref="saveGroupPosition"/>.</summary>
    public bool saveCameraPosition = true;

    /// <summary>Saves which music plays, and how far it has come; only with <see cref="saveGroupPosition"/>.</summary>
    public bool saveMusic = true;

    /// <summary>The scene where a loaded game begins; only without <see cref="saveGroupPosition"/>.</summary>
    public string saveSceneName = "";

    /// <summary>The number of the spawn point, in <see cref="saveSceneName"/>, where the player appears.</summary>
    public int saveSpawnID;

    /// <summary>Saves which input keys, control maps and HUDs events have switched off.</summary>
    public bool saveBlockStates = true;

    // What is remembered of scenes, and whether saved games hold it too.

    /// <summary>How long the game remembers what is left in item boxes: not at all, while it runs, or in saved games too.</summary>
    public SaveOption boxSaveOption = SaveOption.Save;

    /// <summary>How long the game remembers which things were taken: not at all, while it runs, or in saved games too.</summary>
    public SaveOption itemSaveOption = SaveOption.Save;

    /// <summary>How long the game remembers what was thrown away: not at all, while it runs, or in saved games too.</summary>
    public SaveOption dropSaveOption;

    /// <summary>How long the game remembers which battles were fought: not at all, while it runs, or in saved games too.</summary>
    public SaveOption battlesSaveOption = SaveOption.Save;

    /// <summary>How long the game remembers what shops still have: not at all, while it runs, or in saved games too.</summary>
    public SaveOption shopsSaveOption = SaveOption.Save;

    /// <summary>Whether variables of scene objects are saved. With "None" they are lost when the player leaves the scene.</summary>
    public SaveOption objectVariableOption = SaveOption.Save;

    /// <summary>Whose combatants a saved game holds that spawners have brought: nobody's, the present scene's or those of all scenes.</summary>
    public CombatantSaveOption saveSpawnedCombatants;

    /// <summary>Saves the places that events have remembered for a return to a scene.</summary>
    public bool saveScenePosition = true;

    /// <summary>Saves the items in inventories.</summary>
    public bool saveItems = true;

    /// <summary>Saves the weapons in inventories. Those that are worn are always saved.</summary>
    public bool saveWeapons = true;

    /// <summary>Saves the armour in inventories. What is worn is always saved.</summary>
    public bool saveArmors = true;
    public bool saveRecipes = true;
    public bool saveMoney = true;

    /// <summary>Saves the AI behaviours in inventories and in the slots of combatants.</summary>
    public bool aiBehaviours = true;

    /// <summary>Saves the AI rulesets in inventories and in the slots of combatants.</summary>
    public bool aiRulesets = true;

    /// <summary>Which game variables are saved: those of <see cref="gameVariableList"/> ("Select"), all but those ("All"), or none.</summary>
    public Selector gameVariableSelector = Selector.All;

    /// <summary>The names of the variables that are saved, or left out, as the option above says.</summary>
    [TarvEditorInfo(isVariableField = true)] public string[] gameVariableList = [];

    /// <summary>"%" stands for the slot, "%s" for the count of saves, "%n", "%l", "%c" and "%cl" for the leader's name, level, class
    /// and class level, "%a" for the area and "%t" for the time.</summary>
    [TarvEditorArray(TarvDataType.Language)] public LanguageContent[] fileInfo = PerLanguage.Content("File %");

    /// <summary>What stands for an empty slot, in each language; "%" is its number.</summary>
    [TarvEditorArray(TarvDataType.Language)] public LanguageContent[] emptyInfo = PerLanguage.Content("Empty %");

    /// <summary>What the slots are called in which the game saves by itself, in each language; "%" is the number.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] autoFileName = PerLanguage.Text("AUTO %");

    /// <summary>The player is told when a save point saves without asking.</summary>
    public bool showAutoSaveMessage;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int autoBoxID;

    /// <summary>Seconds for which he is told so; only with <see cref="showAutoSaveMessage"/>.</summary>
    public float autoVisibilityTime = 3;
    [TarvEditorArray(TarvDataType.Language)] public string[] autoSaveMessage = PerLanguage.Text("Autosave");
    public SaveGameChoice saveMenu = new();
    public LoadGameChoice loadMenu = new();

    /// <summary>Save points ask whether to save or to load; otherwise they open the menu for saving at once.</summary>
    public bool showSPChoice = true;
    public SavePointChoice savePoint = new();

    public GuiContent GetFileInfo() => fileInfo.Spoken()?.GetContent() ?? "";

    public GuiContent GetEmptyInfo() => emptyInfo.Spoken()?.GetContent() ?? "";

    /// <param name="index">Of the automatic slots, from 0.</param>
    public string GetAutoName(int index) => autoFileName.Spoken().Replace("%", Culture.Text(index + 1));

    public void ShowAutoSaveMessage() => Tarv.GUI.CreateInfoBox(autoSaveMessage.Spoken(), "", autoBoxID, autoVisibilityTime).InitIn();

    public bool CanSaveGameVariable(string key) => Array.IndexOf(gameVariableList, key) >= 0
        ? gameVariableSelector == Selector.Select : gameVariableSelector == Selector.All;

    public override string FILENAME => "saveGameMenu";
}
