using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Chooses none, the listed or all but the listed. Stored by number.</summary>
public enum Selector { None = 0, Select = 1, All = 2 }

/// <summary>What holds for the whole game. Fields of subsystems that are still to be written join at their places.</summary>
public class GameSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>Which two axes are horizontal.</summary>
    public HorizontalPlaneType horizontalPlane;

    /// <summary>The screen for which all boxes are laid out.</summary>
    public Vector2 defaultScreen = new(1920, 1080);

    /// <summary>Pixels kept free at the left, top, right and bottom.</summary>
    public Vector4 guiPadding;
    public GUIScaleMode guiScaleMode;
    public TextAnchor guiAnchor;
    public bool secureWindowDrag = true;
    public float startGlobalVolume = 1;
    public float startMusicVolume = 1;
    public float startSoundVolume = 1;
    public int initialMusicChannels = 1;
    public float minRandomRange;
    public float maxRandomRange = 100;
    public RaycastType raycastType;
    public bool encryptData;
    public bool showAreasOnce;
    public bool queueAreaNotifications;
    public AreaNotificationLayout areaNotificationLayout = new();
    public int maxBattleGroup = 3;
    [TarvEditorInfo(TarvDataType.Faction)] public int playerFactionID;
    public int groupShortcutListCount = 1;
    public bool spawnGroup;
    public bool onlyInBattleArea;
    public float spawnDistance = 3;
    public bool queuePlayerGroupNotifications;
    public PlayerGroupNotifications playerGroupNotifications = new();

    /// <summary>Belongs to the project's data, so it begins anew when that is loaded again.</summary>
    public GameStatistic statistic = new();
    public BestiarySettings bestiary = new();
    public GameOverChoice gameOver = new();
    public VariableSetter initialVariables = new();
    public HaldenWrapper haldenWrapper = new();

    public Vector3 GetScreenCenter() => throw new NotImplementedException();

    public override string FILENAME => "gameSettings";
}

/// <summary>What saved games hold and where they lie. Fields of saving itself join at their places.</summary>
public class SaveGameMenuSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public int saveSlots = 3;
    public int autoSaveSlots = 1;
    public LoadSceneMode loadSceneMode;
    public bool loadAsync;
    // TODO saveGameType: which type? `SaveGameType` (stored preferences 0, `File` 1, `Custom` 2)
    public string className = "";
    public string saveFunctionName = "";
    public string loadFunctionName = "";
    public string existsFunctionName = "";
    public string deleteFunctionName = "";
    public bool encryptData;

    /// <summary>The chosen language is also kept among the stored preferences.</summary>
    public bool storeOptionLanguage;
    public bool storeOptionGlobalVolume;
    public bool storeOptionSoundVolume;
    public bool storeOptionMusicVolume;
    public bool useFadeOut = true;
    public FadeColorSettings? fadeOut;
    public bool useFadeIn = true;
    public FadeColorSettings? fadeIn;
    public bool saveStatistics = true;
    public bool saveTime = true;
    public bool saveGroups = true;
    public bool saveFactions = true;
    public bool saveLogs = true;
    public bool saveQuests = true;
    public bool saveBestiary = true;
    public bool saveBattleGains = true;
    public bool savePlayerMaxBattleGroupSize = true;
    public bool saveGroupPosition = true;
    public bool saveCameraPosition = true;
    public bool saveMusic = true;
    public string saveSceneName = "";
    public int saveSpawnID;
    public bool saveBlockStates = true;
    public SaveOption boxSaveOption = SaveOption.Save;
    public SaveOption itemSaveOption = SaveOption.Save;
    public SaveOption dropSaveOption;
    public SaveOption battlesSaveOption = SaveOption.Save;
    public SaveOption shopsSaveOption = SaveOption.Save;
    public SaveOption objectVariableOption = SaveOption.Save;
    public CombatantSaveOption saveSpawnedCombatants;
    public bool saveScenePosition = true;
    public bool saveItems = true;
    public bool saveWeapons = true;
    public bool saveArmors = true;
    public bool saveRecipes = true;
    public bool saveMoney = true;
    public bool aiBehaviours = true;
    public bool aiRulesets = true;
    public Selector gameVariableSelector = Selector.All;

    /// <summary>Keys that are chosen, or left out, as the selector says.</summary>
    [TarvEditorInfo(isVariableField = true)] public string[] gameVariableList = [];
    public LanguageContent[] fileInfo = PerLanguage.Content("File %");
    public LanguageContent[] emptyInfo = PerLanguage.Content("Empty %");
    [TarvEditorArray(TarvDataType.Language)] public string[] autoFileName = PerLanguage.Text("AUTO %");
    public bool showAutoSaveMessage;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int autoBoxID;

    /// <summary>Seconds.</summary>
    public float autoVisibilityTime = 3;
    [TarvEditorArray(TarvDataType.Language)] public string[] autoSaveMessage = PerLanguage.Text("Autosave");
    public SaveGameChoice saveMenu = new();
    public LoadGameChoice loadMenu = new();
    public bool showSPChoice = true;
    public SavePointChoice savePoint = new();

    public LanguageContent[] GetFileInfo() => throw new NotImplementedException();

    public LanguageContent[] GetEmptyInfo() => throw new NotImplementedException();

    public string GetAutoName(int index) => throw new NotImplementedException();

    public void ShowAutoSaveMessage() => throw new NotImplementedException();

    public bool CanSaveGameVariable(string key) => Array.IndexOf(gameVariableList, key) >= 0
        ? gameVariableSelector == Selector.Select : gameVariableSelector == Selector.All;

    public bool IsFile => throw new NotImplementedException();

    public bool IsCustom => throw new NotImplementedException();

    public override string FILENAME => "saveGameMenu";
}

public class FieldMode : BaseData
{
    public bool blockPlayerControl;
    public bool playerBattleMenu;
    public bool blockCameraControl;
    public bool cameraBattleMenu;
    public bool canCounter = true;
}

public enum SaveOption { None = 0, Game = 1, Save = 2 }

public enum CombatantSaveOption { None = 0, Current = 1, All = 2 }
