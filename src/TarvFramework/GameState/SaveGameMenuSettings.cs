using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// Which entries a setting applies to: no entries, only the listed ones, or all except the listed ones. Stored data
/// contains this enum's numeric values, so they must not change.
/// </summary>
public enum Selector { None = 0, Select = 1, All = 2 }

/// <summary>Where saved games are stored. Stored data contains this enum's numeric values, so they must not change.</summary>
public enum SaveGameType { Preferences = 0, File = 1, Custom = 2 }

/// <summary>
/// How long something is remembered: not at all, until a game is started or loaded, or in saved games.
/// Stored data contains this enum's numeric values, so they must not change.
/// </summary>
public enum SaveOption { None = 0, Game = 1, Save = 2 }

/// <summary>
/// Which combatants from spawners are saved: none, those of the current scene, or all. Stored data contains
/// this enum's numeric values, so they must not change.
/// </summary>
public enum CombatantSaveOption { None = 0, Current = 1, All = 2 }

/// <summary>What saved games contain and where they are stored.</summary>
public class SaveGameMenuSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>The number of slots in which the player can save. With 0, games are saved only in the automatic slots.</summary>
    public int saveSlots = 3;

    /// <summary>
    /// The number of slots for automatic saves. Each playthrough uses one of them. The title menu can let the player choose this slot.
    /// </summary>
    public int autoSaveSlots = 1;
    public LoadSceneMode loadSceneMode;

    /// <summary>Whether the scene of a saved game is loaded in the background, without a pause in the game.</summary>
    public bool loadAsync;

    /// <summary>
    /// Where saved games are stored: among the player's preferences, in files, or through methods of <see cref="className"/> ("Custom").
    /// </summary>
    public SaveGameType saveGameType = SaveGameType.File;

    /// <summary>The class whose static methods store and load saved games; used only if <see cref="saveGameType"/> is "Custom".</summary>
    public string className = "";

    /// <summary>
    /// The name of the method that stores a saved game. Its parameters are the slot's index and
    /// the text to save. Automatic slots have the indexes −2, −3 and so on.
    /// </summary>
    public string saveFunctionName = "";

    /// <summary>The name of the method that reads a saved game. It takes the slot's index and returns the saved text.</summary>
    public string loadFunctionName = "";

    /// <summary>The name of the method that returns whether a slot holds a saved game. It takes the slot's index.</summary>
    public string existsFunctionName = "";

    /// <summary>The name of the method that deletes a saved game. It takes the slot's index.</summary>
    public string deleteFunctionName = "";

    /// <summary>Whether saved games are encrypted. That keeps curious players from reading them, but not determined ones.</summary>
    public bool encryptData;

    /// <summary>
    /// Whether the game starts in the language that the player last chose. Loading a
    /// saved game still switches to the language of that saved game.
    /// </summary>
    public bool storeOptionLanguage;
    public bool storeOptionGlobalVolume;
    public bool storeOptionSoundVolume;
    public bool storeOptionMusicVolume;
    public bool useFadeOut = true;
    public FadeColorSettings fadeOut = new() { time = 0.5f };
    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = new(0, 0, 0, 1), endColor = new(0, 0, 0, 0) };

    // Which parts of the game are saved.
    public bool saveStatistics = true;

    /// <summary>Whether to save how long the player has played.</summary>
    public bool saveTime = true;

    /// <summary>Whether to save the player's groups, with all data of their members.</summary>
    public bool saveGroups = true;

    /// <summary>Whether to save what factions think of each other.</summary>
    public bool saveFactions = true;
    public bool saveLogs = true;
    public bool saveQuests = true;
    public bool saveBestiary = true;

    /// <summary>Whether to save the rewards that the player has won in battles but hasn't collected yet.</summary>
    public bool saveBattleGains = true;

    /// <summary>Whether to save how many members of the player's group can fight at the same time. Events can change that number.</summary>
    public bool savePlayerMaxBattleGroupSize = true;

    /// <summary>
    /// Whether to save in which scene the player is, and where the members of the player's groups stand
    /// there; used only if <see cref="saveGroups"/> is true.
    /// </summary>
    public bool saveGroupPosition = true;

    /// <summary>Whether to save where the camera is; used only if <see cref="saveGroupPosition"/> is true.</summary>
    public bool saveCameraPosition = true;

    /// <summary>
    /// Whether to save which music is playing, and at which position; used only if <see cref="saveGroupPosition"/> is true.
    /// </summary>
    public bool saveMusic = true;

    /// <summary>The scene in which a loaded game begins if the player's position isn't saved.</summary>
    public string saveSceneName = "";

    /// <summary>
    /// The number of the spawn point where the player appears if the player's position isn't saved, or if the saved position is invalid.
    /// </summary>
    public int saveSpawnID;

    /// <summary>
    /// Whether to save which input keys, control maps and HUDs were switched off by events. What an event has switched off counts only
    /// after that event has ended, so save the game in another one.
    /// </summary>
    public bool saveBlockStates = true;

    // How long the game remembers what has happened in scenes, and whether saved games contain it.

    /// <summary>
    /// How long the game remembers what is left in item boxes: not at all, until a game is started
    /// or loaded, or permanently in saved games.
    /// </summary>
    public SaveOption boxSaveOption = SaveOption.Save;

    /// <summary>
    /// How long the game remembers which things the player has taken: not at all, until a game is
    /// started or loaded, or permanently in saved games.
    /// </summary>
    public SaveOption itemSaveOption = SaveOption.Save;

    /// <summary>
    /// How long the game remembers things that were dropped into the scene: not at all, until a game is
    /// started or loaded, or permanently in saved games.
    /// </summary>
    public SaveOption dropSaveOption;

    /// <summary>
    /// How long the game remembers which battles were fought: not at all, until a game is started or loaded, or permanently in saved games.
    /// </summary>
    public SaveOption battlesSaveOption = SaveOption.Save;

    /// <summary>
    /// How long the game remembers what shops still have in stock: not at all, until a game is
    /// started or loaded, or permanently in saved games.
    /// </summary>
    public SaveOption shopsSaveOption = SaveOption.Save;

    /// <summary>
    /// How long the game remembers the variables of scene objects: until the player leaves the scene ("None"), until a game is started
    /// or loaded ("Game"), or permanently in saved games ("Save").
    /// </summary>
    public SaveOption objectVariableOption = SaveOption.Save;

    /// <summary>Which combatants from spawners are saved: none, only those of the current scene, or those of all scenes.</summary>
    public CombatantSaveOption saveSpawnedCombatants;

    /// <summary>Whether to save the positions where the player appears when returning to scenes. Events store these positions.</summary>
    public bool saveScenePosition = true;

    /// <summary>Whether to save the items in inventories.</summary>
    public bool saveItems = true;

    /// <summary>Whether to save the weapons in inventories. Worn ones are always saved with their wearers.</summary>
    public bool saveWeapons = true;

    /// <summary>Whether to save the armour in inventories. Worn armour is always saved with its wearer.</summary>
    public bool saveArmors = true;
    public bool saveRecipes = true;
    public bool saveMoney = true;

    /// <summary>Whether to save the AI behaviours in inventories and in the slots of combatants.</summary>
    public bool aiBehaviours = true;

    /// <summary>Whether to save the AI rulesets in inventories and in the slots of combatants.</summary>
    public bool aiRulesets = true;

    /// <summary>
    /// Which game variables are saved: those in <see cref="gameVariableList"/> ("Select"), all except
    /// those ("All"), or no variables at all ("None").
    /// </summary>
    public Selector gameVariableSelector = Selector.All;

    /// <summary>
    /// The names of the variables to which <see cref="gameVariableSelector"/> refers:
    /// "Select" saves only these variables, "All" saves all others.
    /// </summary>
    [TarvEditorInfo(isVariableField = true)] public string[] gameVariableList = [];

    /// <summary>
    /// The text for a saved game, in each language. "%" is the slot, "%s" the number of saves, "%t" the time played, "%a" the area; "%n",
    /// "%l", "%c" and "%cl" the leader's name, level, class and class level.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public LanguageContent[] fileInfo = PerLanguage.Content("File %");

    /// <summary>The text for an empty slot, in each language; "%" is the slot's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public LanguageContent[] emptyInfo = PerLanguage.Content("Empty %");

    /// <summary>The names of the automatic slots, in each language; "%" is the slot's number, counted from 1.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] autoFileName = PerLanguage.Text("AUTO %");

    /// <summary>Whether to show a message when a save point saves without asking.</summary>
    public bool showAutoSaveMessage;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int autoBoxID;

    /// <summary>
    /// How long the message about an automatic save stays on the screen, in seconds; used only if
    /// <see cref="showAutoSaveMessage"/> is true.
    /// </summary>
    public float autoVisibilityTime = 3;
    [TarvEditorArray(TarvDataType.Language)] public string[] autoSaveMessage = PerLanguage.Text("Autosave");
    public SaveGameChoice saveMenu = new();
    public LoadGameChoice loadMenu = new();

    /// <summary>Whether save points ask if the player wants to save or to load. Otherwise they open the save menu immediately.</summary>
    public bool showSPChoice = true;
    public SavePointChoice savePoint = new();

    public GuiContent GetFileInfo() => fileInfo.Spoken()?.GetContent() ?? "";

    public GuiContent GetEmptyInfo() => emptyInfo.Spoken()?.GetContent() ?? "";

    /// <param name="index">The number of the automatic slot, from 0.</param>
    public string GetAutoName(int index) => autoFileName.Spoken().Replace("%", Culture.Text(index + 1));

    public void ShowAutoSaveMessage() => Tarv.GUI.CreateInfoBox(autoSaveMessage.Spoken(), "", autoBoxID, autoVisibilityTime).InitIn();

    public bool CanSaveGameVariable(string key) => Array.IndexOf(gameVariableList, key) >= 0
        ? gameVariableSelector == Selector.Select : gameVariableSelector == Selector.All;

    public override string FILENAME => "saveGameMenu";
}
