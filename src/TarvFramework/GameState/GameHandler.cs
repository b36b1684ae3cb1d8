using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>The running game: its groups, variables, clock and places. Reached by <see cref="Tarv.Game"/>.</summary>
public partial class GameHandler : ISaveData
{
    private static readonly PerWorld<GameHandler> instance = new();
    private int languageID;

    private GameHandler() => instance.Value = this;

    public static GameHandler Instance => instance.Value ?? new GameHandler();

    /// <summary>A game is in progress; the title menu is none.</summary>
    public bool Running { get; set; }

    public PlayerHandler PlayerHandler => PlayerHandler.Instance;

    public FactionHandler Faction => FactionHandler.Instance;

    /// <summary>The variables that hold for the whole game.</summary>
    public VariableHandler Variables { get; } = new(notifyNavigation: true);

    public SceneHandler Scene { get; } = new();

    /// <summary>Who is present in the scene.</summary>
    public CombatantHandler Combatants { get; } = new();

    // Made when first asked for, so that they may ask for the game while they are made.
    public ConsoleHandler Console => field ??= new(isCombatantConsole: false);
    public InteractionHandler Interactions => field ??= new();
    public DragHandler Drag => field ??= new();
    public LogHandler Logs => field ??= new();
    public QuestHandler Quests => field ??= new();
    public BestiaryHandler Bestiary => field ??= new();

    public Group ActiveGroup => PlayerHandler.ActiveGroup;

    /// <summary>−1 means none.</summary>
    public int AreaID { get; private set; } = -1;

    /// <summary>The index of the language in which the game speaks.</summary>
    public int Language
    {
        get => languageID;
        set
        {
            if (languageID == value)
                return;
            languageID = value;
            if (Tarv.SaveGameMenu.storeOptionLanguage)
                Preferences.SetInt(LanguagesSettings.LANGUAGE_KEY, value);
        }
    }

    public int Difficulty { get; set; }

    public int AutoSaveSlot { get; set; }

    /// <summary>How fast texts are typed; 0 shows them at once.</summary>
    public int TextSpeed { get; set => field = Math.Max(value, 0); } = 1;

    /// <summary>Percent.</summary>
    public float RandomBattleChance { get; set => field = Math.Max(value, 0); } = 100;

    /// <summary>A factor: 1 leaves the chance as it is.</summary>
    public float RandomBattleFactor => throw new NotImplementedException();

    /// <summary>The object that the player controls.</summary>
    public WorldObject? GetPlayer() => PlayerHandler.GetPlayer();

    /// <param name="loadScene">Begin in the scene of the main menu's settings instead of the present one.</param>
    public void NewGame(bool loadScene) => throw new NotImplementedException();

    /// <summary>Forgets what belongs to a game in progress.</summary>
    /// <param name="initVariables">Also the variables.</param>
    public void Clear(bool initVariables)
    {
        if (initVariables)
            Variables.Clear();
    }

    public void SceneLoaded() => throw new NotImplementedException();

    public void CallStartEvent() => throw new NotImplementedException();

    /// <summary>Where the player was when <see cref="StoreScene"/> was called; none before.</summary>
    public SceneTarget? GetStoredScene() => throw new NotImplementedException();

    public void ClearStoredScene() => throw new NotImplementedException();

    public void StoreScene(LoadSceneMode loadSceneMode, bool loadAsync) => throw new NotImplementedException();

    public void GameOver() => throw new NotImplementedException();

    /// <summary>Ends the game when the deaths so far ask for it.</summary>
    public void CheckGameOver() => throw new NotImplementedException();

    public void CallGameOverChoice() => throw new NotImplementedException();

    public void LoadMainMenuScene() => throw new NotImplementedException();

    /// <param name="show">Tell the player the area's name.</param>
    public void SetArea(int id, bool show) => throw new NotImplementedException();

    public void SetExchangeRate(int currencyID, float rate) => throw new NotImplementedException();

    public float GetExchangeRate(int currencyID) => throw new NotImplementedException();

    public int ExchangeCurrency(int currencyID, float money, int newCurrencyID) => throw new NotImplementedException();

    /// <param name="factor">Percent.</param>
    /// <param name="time">Seconds of the game for which it holds.</param>
    public void SetRandomBattleFactor(float factor, float time) => throw new NotImplementedException();

    /// <summary>Changes a named list of the scene's objects.</summary>
    public void ChangeGlobalObjects(string key, List<WorldObject> list, ListChangeType changeType) => throw new NotImplementedException();

    public List<WorldObject> GetGlobalObjects(string key) => throw new NotImplementedException();

    public int GlobalObjectsCount(string key) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
