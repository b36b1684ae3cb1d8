using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>The running game: its groups, variables, clock and scenes. <see cref="Tarv.Game"/> returns it.</summary>
public partial class GameHandler : ISaveData
{
    private static readonly PerWorld<GameHandler> instance = new();
    private int languageID;
    private SceneTarget? storedScene;

    /// <summary>The amount of each currency that has the same value as one unit of the first currency.</summary>
    private float[] exchangeRate = [];
    private readonly HashSet<int> visitedAreas = [];

    /// <summary>Lists of objects in the scene. Each key is the name that events use for the list.</summary>
    private readonly Dictionary<string, List<WorldObject>> globalObjects = [];
    private float randomBattleFactor = 1;
    private float randomBattleFactorEnd;

    /// <summary>
    /// Whether <see cref="SceneCheck"/> is already running. One check is enough for several scenes that load at the same time.
    /// </summary>
    private bool isCheckingScene;
    private bool isLoadingMainMenu;

    // These parts of the game are created at their first use, since their own constructors may use the game.
    private ConsoleHandler? console;
    private InteractionHandler? interactions;
    private LogHandler? logs;
    private QuestHandler? quests;
    private BestiaryHandler? bestiary;

    private GameHandler() => instance.Value = this;

    public static GameHandler Instance => instance.Value ?? new GameHandler();

    /// <summary>Whether a game is in progress. The title menu doesn't count.</summary>
    public bool Running { get; set; }

    /// <summary>
    /// Whether the current scene belongs to a game that has ended, or to the title although a new game has begun. Until another scene is
    /// loaded, the game can't be saved, and no interaction starts, since it would change the next game. <see cref="AllowsButtons"/> says
    /// which buttons are an exception.
    /// </summary>
    internal bool IsInOldScene { get; set; }

    /// <summary>
    /// Whether buttons in the scene can start interactions. Without a title scene, they can even after a game has ended, since the player
    /// may need them to continue or to begin a new game.
    /// </summary>
    internal bool AllowsButtons => !IsInOldScene || Tarv.MainMenu.mainMenuScene == "" && !Tarv.Control.ChangingScene;

    public PlayerHandler PlayerHandler => PlayerHandler.Instance;

    public FactionHandler Faction => FactionHandler.Instance;

    /// <summary>The variables of the whole game, not those of single objects.</summary>
    public VariableHandler Variables { get; } = new(notifyNavigation: true);

    public SceneHandler Scene { get; } = new();

    /// <summary>The combatants who are present in the scene.</summary>
    public CombatantHandler Combatants { get; } = new();

    public ConsoleHandler Console => console ??= new(isCombatantConsole: false);
    public InteractionHandler Interactions => interactions ??= new();
    public DragHandler Drag => field ??= new();
    public LogHandler Logs => logs ??= new();
    public QuestHandler Quests => quests ??= new();
    public BestiaryHandler Bestiary => bestiary ??= new();

    /// <summary>Notifies menus and HUDs if the bestiary, the quests or the logs have changed. Called once per frame.</summary>
    internal void TellWhatIsNew()
    {
        bestiary?.FireChanged();
        quests?.FireChanged();
        logs?.FireChanged();
    }

    public Group ActiveGroup => PlayerHandler.ActiveGroup;

    /// <summary>The index of the area that the player is in; −1 for none.</summary>
    public int AreaID { get; private set; } = -1;

    /// <summary>The index of the language that the game uses.</summary>
    public int Language
    {
        get => languageID;
        set
        {
            if (!Speak(value))
                return;
            if (Tarv.SaveGameMenu.storeOptionLanguage)
                Preferences.SetInt(LanguagesSettings.LANGUAGE_KEY, value);
        }
    }

    /// <summary>
    /// Changes the game's language, but doesn't save it as the player's preference. Returns false if the language is the same as before.
    /// </summary>
    private bool Speak(int language)
    {
        if (languageID == language)
            return false;
        languageID = language;
        Tarv.SaveGame.FilesChanged();
        Tarv.GUI.RecreateHUDs();
        return true;
    }

    public int Difficulty { get; set; }

    public int AutoSaveSlot { get; set; }

    private const string TextSpeedKey = "textSpeed";
    private const string RandomBattleChanceKey = "randomBattleChance";

    // Saved games don't contain the following settings, so that loading a game doesn't undo what the player has chosen in the title menu.

    /// <summary>How fast texts appear letter by letter: 1 is the normal speed, 2 is twice as fast, and 0 shows them immediately.</summary>
    public int TextSpeed
    {
        get => Preferences.Has(TextSpeedKey) ? Preferences.GetInt(TextSpeedKey) : 1;
        set => Preferences.SetInt(TextSpeedKey, Math.Max(value, 0));
    }

    /// <summary>The player's choice of how often random battles happen, in percent of their usual chance.</summary>
    public float RandomBattleChance
    {
        get => Preferences.Has(RandomBattleChanceKey) ? Preferences.GetFloat(RandomBattleChanceKey) : 100;
        set => Preferences.SetFloat(RandomBattleChanceKey, Math.Max(value, 0));
    }

    /// <summary>The current factor for the chance of random battles. 1 leaves the chance unchanged, and 0.5 halves it.</summary>
    public float RandomBattleFactor
    {
        get
        {
            if (GameTime < randomBattleFactorEnd)
                return randomBattleFactor / 100;
            var percent = Tarv.BattleSettings.randomBattleFactor.GetValue(ActiveGroup.Leader, ActiveGroup.Leader);
            foreach (var member in ActiveGroup.GetBattle())
                percent += member.Status.GetRandomBattleBonus();
            return percent / 100;
        }
    }

    /// <param name="factor">The factor for the chance of random battles, in percent; 100 leaves it unchanged.</param>
    /// <param name="time">How long the factor applies, in seconds of play time from now.</param>
    public void SetRandomBattleFactor(float factor, float time) => (randomBattleFactor, randomBattleFactorEnd) = (factor, GameTime + time);

    /// <summary>Returns the object that the player controls.</summary>
    public WorldObject? GetPlayer() => PlayerHandler.GetPlayer();

    /// <summary>Sets the game up for a project. All other handlers must exist already.</summary>
    public void Init()
    {
        Tarv.Battle.PlayerMaxBattleGroupSize = Tarv.GameSettings.maxBattleGroup;
        InitVolumes();
        Clear(true);
        IsInOldScene = false;
        if (!World.Current.IsPlaying)
            return;
        TarvCore.Instance.Join(Turn.Game, Tick);
        TarvCore.Instance.Join(Turn.Drags, Drag.Tick);
        TarvCore.Instance.Join(Turn.Combatants, Combatants.Tick);
    }

    /// <summary>Resets everything that belongs to the game in progress.</summary>
    /// <param name="initVariables">Whether to set the variables back to the values that the project gives them.</param>
    public void Clear(bool initVariables)
    {
        exchangeRate = PerEntry.Of(TarvDataType.Currency, 1f, Tarv.Currencies.exchangeRate);
        storedScene = null;
        // If one of these is still waiting, it would begin in the next game, or hold that game up.
        HaldenWrapper.Destroy(start.Alive()?.WorldObject);
        // Whatever the player is dragging belongs to the old game.
        Drag.CancelDrag();
        PlayerHandler.Init();
        // The variables are reset after the player's group, since their new values may depend on the group.
        if (initVariables)
        {
            Variables.Clear();
            Tarv.GameSettings.initialVariables.SetVariables(Variables);
        }
        console?.Clear();
        logs?.Clear();
        bestiary?.Clear();
        Scene.Clear();
        Combatants.Clear(clearLocked: true);
        interactions?.Clear();
        quests?.Clear();
        Faction.Init();
        IsOver = false;
        ClearTime();
        EndFades();
        (randomBattleFactor, randomBattleFactorEnd) = (1, 0);
        AreaID = -1;
        visitedAreas.Clear();
        // Events may have switched off keys, control maps and HUDs. Without this, they would stay off in the next game.
        foreach (var key in Tarv.InputKeys.data)
            key.Blocked = false;
        foreach (var map in Tarv.ControlMaps.data)
            map.Blocked = false;
        foreach (var hud in Tarv.HUDs.data)
            hud.Blocked = false;
    }

    /// <summary>
    /// Begins a new game. If another game is in progress, call <see cref="Tarv.Clear"/> first. Otherwise, the events of that game continue.
    /// </summary>
    /// <param name="loadScene">Whether to load the scene that is set in the main menu's settings. Otherwise, or
    /// if there is no such scene, the game begins in the current scene.</param>
    public void NewGame(bool loadScene)
    {
        var settings = Tarv.MainMenu;
        Tarv.SaveGame.Clear();
        Tarv.Statistic.Clear();
        if (settings.newGameStopMusic)
            Tarv.Music.Stop();
        // Keeps the game's variables, since the title menu may have set some of them for the new game.
        Clear(false);
        // Reset before the start group joins: the last game may have lowered this limit, and some members couldn't fight then.
        Tarv.Battle.PlayerMaxBattleGroupSize = Tarv.GameSettings.maxBattleGroup;
        if (settings.setStartGroup)
            Tarv.CombatantGroups.Get(settings.startGroupID).Join(ActiveGroup);
        Tarv.Plugins.OnNewGame();
        Running = true;
        Tarv.BattleSettings.camera.SetToggleStartState();
        if (loadScene)
        {
            IsInOldScene = true;
            // Removes everything that events in the title scene have left on the screen.
            Tarv.GUI.EndGame();
            if (settings.newGameScene != "" && LoadNewGameScene())
                return;
        }
        Tarv.GlobalEvents.InitGlobalEvents();
        EnterScene();
        // After "New Game" in the title menu, the current scene can also be the title's. CheckScene would then end the game and open the
        // menu again.
        if (!loadScene)
            CheckScene();
        CallStartEvent();
    }

    /// <summary>
    /// Begins to load the scene for new games. Once it has loaded, the scene changer starts the global events and the start event.
    /// Returns false if there is no such scene.
    /// </summary>
    private bool LoadNewGameScene()
    {
        var changer = World.Current.Add("_NewGameSceneChanger").Add<SceneChanger>();
        changer.waitFaidIn = true;
        changer.NewGameScene();
        changer.StartEvent(null);
        return changer.EventStarted;
    }

    /// <summary>The object with the event that begins the game; null before the first game with such an event.</summary>
    private EventInteraction? start;

    /// <summary>
    /// Whether the event that begins the game still waits, for example for the end of a pause. Usually, it gives the player a figure.
    /// </summary>
    internal bool AwaitsStartEvent => start.IsAlive() && start is { EventStarted: false, WorldObject.Active: true };

    /// <summary>Whether the event that begins the game still waits, or still has to give the player a figure.</summary>
    internal bool IsBeginning => AwaitsStartEvent || start.IsAlive() && start.WorldObject.Active && !GetPlayer().IsAlive();

    public void CallStartEvent()
    {
        if (!Tarv.MainMenu.startEvent.IsAlive())
            return;
        start = World.Current.Add("_StartEvent").Add<EventInteraction>();
        start.eventAsset = Tarv.MainMenu.startEvent;
        start.deactivateAfter = true;
        start.startType = EventStartType.Autostart;
    }

    /// <summary>Prepares the game for a scene that has just been loaded. Also called for the scene in which the program starts.</summary>
    public void SceneLoaded()
    {
        Combatants.Clear(clearLocked: false);
        EnterScene();
        CheckScene();
    }

    /// <summary>Lets the running game begin in the current scene: interactions can start, and the camera is controlled.</summary>
    private void EnterScene()
    {
        IsInOldScene = false;
        Tarv.GUI.ClearCursor();
        Tarv.Control.Cursor.ShowCursor(CursorType.Default);
        globalObjects.Clear();
        ActiveGroup.ClearTargets();
        interactions?.Clear();
        Scene.MarkNavigationMarkerRecalculation();
        if (Running)
        {
            if (Camera.Main is { } camera)
                Tarv.GameControls.cameraControl.AddCameraControl(camera.WorldObject);
            Scene.SceneLoaded();
        }
    }

    private void CheckScene()
    {
        if (isCheckingScene)
            return;
        isCheckingScene = true;
        Tarv.StartRoutine(SceneCheck());
    }

    /// <summary>
    /// In the title scene, marks the game as not running, and opens the title menu if the settings allow it. Does nothing in other scenes.
    /// </summary>
    private IEnumerator<Wait> SceneCheck()
    {
        var settings = Tarv.MainMenu;
        if (isLoadingMainMenu || settings.mainMenuScene != "" && Scenes.Active.Name == settings.mainMenuScene)
        {
            isLoadingMainMenu = false;
            Running = false;
            // The game may have left the screen dark.
            Tarv.ScreenFader.Reset();
            if (settings.autoCall)
            {
                yield return settings.waitTime > 0 ? Wait.Seconds(settings.waitTime) : Wait.Frame;
                // If an event in the title scene has begun or loaded a game during the wait, the menu isn't needed any more.
                if (!Running && !Tarv.SaveGame.IsLoading)
                    Safely.Run(null, settings, static settings => settings.menu.Show());
            }
        }
        isCheckingScene = false;
    }

    public void LoadMainMenuScene()
    {
        Tarv.Clear();
        Tarv.SaveGame.Clear();
        var settings = Tarv.MainMenu;
        if (settings.mainMenuScene == "")
        {
            // No other scene is loaded here. So if the screen is dark, nothing else would brighten it again.
            Tarv.ScreenFader.Reset();
            return;
        }
        isLoadingMainMenu = true;
        if (settings.mainMenuLoadAsync)
            HaldenWrapper.LoadSceneAsync(settings.mainMenuScene, settings.mainMenuLoadSceneMode);
        else
            HaldenWrapper.LoadScene(settings.mainMenuScene, settings.mainMenuLoadSceneMode);
    }

    /// <summary>Returns where the player was when <see cref="StoreScene"/> was last called, or null if no place is stored.</summary>
    public SceneTarget? GetStoredScene() => storedScene;

    public void ClearStoredScene() => storedScene = null;

    public void StoreScene(LoadSceneMode loadSceneMode, bool loadAsync)
    {
        storedScene = new(Scenes.Active.Name, -1) { loadSceneMode = loadSceneMode, loadAsync = loadAsync };
        if (ActiveGroup.FieldLeader?.SpawnedObject.Alive()?.Transform is not { } place)
            return;
        storedScene.type = SceneTargetType.Position;
        storedScene.position = place.Position;
        storedScene.yRot = place.EulerAngles.Y;
    }

    /// <param name="show">Whether to show the player the area's name. If <see cref="GameSettings.showAreasOnce"/> is
    /// true, it is shown only on the first visit.</param>
    public void SetArea(int id, bool show = true)
    {
        if (id == AreaID)
            return;
        AreaID = id;
        var isNew = visitedAreas.Add(id);
        if (!show || !isNew && Tarv.GameSettings.showAreasOnce)
            return;
        var area = Tarv.Areas.Get(id);
        OwnOrDefault.Of(area.ownLayout, area.layout, Tarv.GameSettings.areaNotificationLayout).Show(area);
    }

    #region Currencies

    /// <summary>
    /// Sets how many units of a currency equal one unit of the first currency. The rate of the first currency can't change.
    /// </summary>
    public void SetExchangeRate(int currencyID, float rate)
    {
        if (currencyID > 0 && currencyID < exchangeRate.Length)
            // Amounts are divided by the rate, so it can't be 0.
            exchangeRate[currencyID] = Math.Max(rate, 0.0001f);
    }

    public float GetExchangeRate(int currencyID) => currencyID >= 0 && currencyID < exchangeRate.Length ? exchangeRate[currencyID] : 1;

    public int ExchangeCurrency(int currencyID, float money, int newCurrencyID) =>
        (int)(currencyID == newCurrencyID ? money : money / GetExchangeRate(currencyID) * GetExchangeRate(newCurrencyID));

    #endregion

    #region Named lists of objects in the scene

    public void ChangeGlobalObjects(string key, List<WorldObject> list, ListChangeType changeType)
    {
        if (changeType == ListChangeType.Clear)
        {
            globalObjects.Remove(key);
            return;
        }
        if (!globalObjects.TryGetValue(key, out var objects))
            globalObjects[key] = objects = [];
        if (changeType == ListChangeType.Set)
            objects.Clear();
        foreach (var thing in list)
            if (!thing.IsAlive())
                continue;
            else if (changeType == ListChangeType.Remove)
                objects.Remove(thing);
            else
                objects.Add(thing);
    }

    /// <summary>Returns the objects that are stored under a key. The list is a copy, which the caller can change.</summary>
    public List<WorldObject> GetGlobalObjects(string key) => [.. globalObjects.GetValueOrDefault(key) ?? []];

    public int GlobalObjectsCount(string key) => globalObjects.GetValueOrDefault(key)?.Count ?? 0;

    #endregion
}
