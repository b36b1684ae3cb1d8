using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>The running game: its groups, variables, clock and places. Reached by <see cref="Tarv.Game"/>.</summary>
public partial class GameHandler : ISaveData
{
    private static readonly PerWorld<GameHandler> instance = new();
    private int languageID;
    private SceneTarget? storedScene;

    /// <summary>For each currency, against the first one.</summary>
    private float[] exchangeRate = [];
    private readonly HashSet<int> visitedAreas = [];

    /// <summary>Lists of the scene's objects, by the names that events give them.</summary>
    private readonly Dictionary<string, List<WorldObject>> globalObjects = [];
    private float randomBattleFactor = 1;
    private float randomBattleFactorEnd;

    /// <summary>One look at a loaded scene is enough, however many scenes load meanwhile.</summary>
    private bool isCheckingScene;
    private bool isLoadingMainMenu;

    // Made when first asked for, so that they may ask for the game while they are made.
    private ConsoleHandler? console;
    private InteractionHandler? interactions;
    private LogHandler? logs;
    private QuestHandler? quests;
    private BestiaryHandler? bestiary;

    private GameHandler() => instance.Value = this;

    public static GameHandler Instance => instance.Value ?? new GameHandler();

    /// <summary>A game is in progress; the title menu is none.</summary>
    public bool Running { get; set; }

    /// <summary>The game was lost, until another one begins or is loaded, or the title comes.</summary>
    public bool IsOver { get; private set; }

    /// <summary>It is over, or will be once the last death has been shown.</summary>
    internal bool IsLost => IsOver || Tarv.GameSettings.gameOver.fieldAuto && ActiveGroup.AllFallBattle();

    /// <summary>Nobody is left to go on.</summary>
    internal bool HasFallen => ActiveGroup.DiedOut || ActiveGroup.AllDeadBattle();

    public PlayerHandler PlayerHandler => PlayerHandler.Instance;

    public FactionHandler Faction => FactionHandler.Instance;

    /// <summary>The variables that hold for the whole game.</summary>
    public VariableHandler Variables { get; } = new(notifyNavigation: true);

    public SceneHandler Scene { get; } = new();

    /// <summary>Who is present in the scene.</summary>
    public CombatantHandler Combatants { get; } = new();

    public ConsoleHandler Console => console ??= new(isCombatantConsole: false);
    public InteractionHandler Interactions => interactions ??= new();
    public DragHandler Drag => field ??= new();
    public LogHandler Logs => logs ??= new();
    public QuestHandler Quests => quests ??= new();
    public BestiaryHandler Bestiary => bestiary ??= new();

    /// <summary>Once in a frame: displays hear of what the player has learned.</summary>
    internal void TellWhatIsNew()
    {
        bestiary?.FireChanged();
        quests?.FireChanged();
        logs?.FireChanged();
    }

    public Group ActiveGroup => PlayerHandler.ActiveGroup;

    /// <summary>−1 means none.</summary>
    public int AreaID { get; private set; } = -1;

    /// <summary>The index of the language in which the game speaks.</summary>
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

    /// <summary>Answers whether that is another language than before.</summary>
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

    // The player's own choice for all games. In saved ones it would undo with each load what he has chosen at the title.

    /// <summary>How fast texts are typed; 0 shows them at once.</summary>
    public int TextSpeed
    {
        get => Preferences.Has(TextSpeedKey) ? Preferences.GetInt(TextSpeedKey) : 1;
        set => Preferences.SetInt(TextSpeedKey, Math.Max(value, 0));
    }

    /// <summary>Percent.</summary>
    public float RandomBattleChance
    {
        get => Preferences.Has(RandomBattleChanceKey) ? Preferences.GetFloat(RandomBattleChanceKey) : 100;
        set => Preferences.SetFloat(RandomBattleChanceKey, Math.Max(value, 0));
    }

    /// <summary>A factor: 1 leaves the chance as it is.</summary>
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

    /// <param name="factor">Percent.</param>
    /// <param name="time">Seconds of the game for which it holds.</param>
    public void SetRandomBattleFactor(float factor, float time) => (randomBattleFactor, randomBattleFactorEnd) = (factor, GameTime + time);

    /// <summary>The object that the player controls.</summary>
    public WorldObject? GetPlayer() => PlayerHandler.GetPlayer();

    /// <summary>Begins with a project, once all other handlers stand.</summary>
    public void Init()
    {
        Tarv.Battle.PlayerMaxBattleGroupSize = Tarv.GameSettings.maxBattleGroup;
        InitVolumes();
        Clear(true);
        if (!World.Current.IsPlaying)
            return;
        TarvCore.Instance.Join(Turn.Game, Tick);
        TarvCore.Instance.Join(Turn.Drags, Drag.Tick);
        TarvCore.Instance.Join(Turn.Combatants, Combatants.Tick);
    }

    /// <summary>Forgets what belongs to a game in progress.</summary>
    /// <param name="initVariables">Also the variables, which begin as the project says.</param>
    public void Clear(bool initVariables)
    {
        exchangeRate = PerEntry.Of(TarvDataType.Currency, 1f, Tarv.Currencies.exchangeRate);
        storedScene = null;
        // Or the next game would get what hangs on the pointer.
        Drag.CancelDrag();
        PlayerHandler.Init();
        // After the player's group, which values of the variables may ask for.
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
        // What events have switched off was so in that game only; these are definitions, which outlive it.
        foreach (var key in Tarv.InputKeys.data)
            key.Blocked = false;
        foreach (var map in Tarv.ControlMaps.data)
            map.Blocked = false;
        foreach (var hud in Tarv.HUDs.data)
            hud.Blocked = false;
    }

    /// <summary>For the title. Who begins anew in the midst of a game ends that first, by <see cref="Tarv.Clear"/>, or its events and blocks go on.</summary>
    /// <param name="loadScene">Begin in the scene of the main menu's settings instead of the present one.</param>
    public void NewGame(bool loadScene)
    {
        var settings = Tarv.MainMenu;
        Tarv.SaveGame.Clear();
        Tarv.Statistic.Clear();
        if (settings.newGameStopMusic)
            Tarv.Music.Stop();
        // What the title menu has set stays.
        Clear(false);
        // Before the group, of which no more could fight else than at the end of the last game.
        Tarv.Battle.PlayerMaxBattleGroupSize = Tarv.GameSettings.maxBattleGroup;
        if (settings.setStartGroup)
            Tarv.CombatantGroups.Get(settings.startGroupID).Join(ActiveGroup);
        Tarv.Plugins.OnNewGame();
        Running = true;
        Tarv.BattleSettings.camera.SetToggleStartState();
        if (loadScene)
        {
            // What events of the title have left on the screen.
            Tarv.GUI.EndGame();
            // It goes on where this ends, once the scene has loaded.
            var changer = World.Current.Add("_NewGameSceneChanger").Add<SceneChanger>();
            changer.waitFaidIn = true;
            changer.NewGameScene();
            changer.StartEvent(null);
            return;
        }
        Tarv.GlobalEvents.InitGlobalEvents();
        SceneLoaded();
        CallStartEvent();
    }

    public void CallStartEvent()
    {
        if (!Tarv.MainMenu.startEvent.IsAlive())
            return;
        var start = World.Current.Add("_StartEvent").Add<EventInteraction>();
        start.eventAsset = Tarv.MainMenu.startEvent;
        start.deactivateAfter = true;
        start.startType = EventStartType.Autostart;
    }

    /// <summary>For every scene, also that in which the program starts.</summary>
    public void SceneLoaded()
    {
        Tarv.GUI.ClearCursor();
        Tarv.Control.Cursor.ShowCursor(CursorType.Default);
        globalObjects.Clear();
        ActiveGroup.ClearTargets();
        Combatants.Clear(clearLocked: false);
        interactions?.Clear();
        Scene.MarkNavigationMarkerRecalculation();
        if (Running)
        {
            if (Camera.Main is { } camera)
                Tarv.GameControls.cameraControl.AddCameraControl(camera.WorldObject);
            Scene.SceneLoaded();
        }
        if (isCheckingScene)
            return;
        isCheckingScene = true;
        Tarv.StartRoutine(SceneCheck());
    }

    /// <summary>The title scene ends the game and opens the title menu.</summary>
    private IEnumerator<Wait> SceneCheck()
    {
        var settings = Tarv.MainMenu;
        if (isLoadingMainMenu || settings.mainMenuScene != "" && Scenes.Active.Name == settings.mainMenuScene)
        {
            isLoadingMainMenu = false;
            Running = false;
            // What the game has darkened stays with that.
            Tarv.ScreenFader.Reset();
            if (settings.autoCall)
            {
                yield return settings.waitTime > 0 ? Wait.Seconds(settings.waitTime) : Wait.Frame;
                // Meanwhile an event of the title can have begun or loaded a game.
                if (!Running && !Tarv.SaveGame.IsLoading)
                    Guard.Run(null, settings, static settings => settings.menu.Show());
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
            // No scene comes that would take a dark screen away.
            Tarv.ScreenFader.Reset();
            return;
        }
        isLoadingMainMenu = true;
        if (settings.mainMenuLoadAsync)
            HaldenWrapper.LoadSceneAsync(settings.mainMenuScene, settings.mainMenuLoadSceneMode);
        else
            HaldenWrapper.LoadScene(settings.mainMenuScene, settings.mainMenuLoadSceneMode);
    }

    /// <summary>Where the player was when <see cref="StoreScene"/> was called; none before.</summary>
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

    #region The game's end

    /// <summary>Once, however many ask for it.</summary>
    public void GameOver()
    {
        if (IsOver)
            return;
        IsOver = true;
        Tarv.EndEvents();
        Tarv.Menu.CloseAll(true);
        Tarv.GameSettings.gameOver.LoadScene();
    }

    /// <summary>Ends the game when the deaths so far ask for it.</summary>
    public void CheckGameOver()
    {
        var settings = Tarv.GameSettings.gameOver;
        if (Running && settings.fieldAuto && (settings.autoGroupDead ? HasFallen : ActiveGroup.Leader?.Dead ?? ActiveGroup.DiedOut))
            GameOver();
    }

    public void CallGameOverChoice() => Tarv.StartRoutine(ShowGameOver());

    private IEnumerator<Wait> ShowGameOver()
    {
        var (settings, game) = (Tarv.GameSettings.gameOver, Tarv.GameNumber);
        yield return Wait.Seconds(settings.waitTime);
        // Another game has begun meanwhile, which isn't over.
        if (game != Tarv.GameNumber)
            yield break;
        if (settings.showChoice)
            settings.Show();
        else
            LoadMainMenuScene();
    }

    #endregion

    /// <param name="show">Tell the player the area's name.</param>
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

    /// <summary>The first currency is what the others are measured by.</summary>
    public void SetExchangeRate(int currencyID, float rate)
    {
        if (currencyID > 0 && currencyID < exchangeRate.Length)
            // Amounts are divided by it.
            exchangeRate[currencyID] = Math.Max(rate, 0.0001f);
    }

    public float GetExchangeRate(int currencyID) => currencyID >= 0 && currencyID < exchangeRate.Length ? exchangeRate[currencyID] : 1;

    public int ExchangeCurrency(int currencyID, float money, int newCurrencyID) =>
        (int)(currencyID == newCurrencyID ? money : money / GetExchangeRate(currencyID) * GetExchangeRate(newCurrencyID));

    #endregion

    #region Named lists of the scene's objects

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

    /// <summary>Returns a new list.</summary>
    public List<WorldObject> GetGlobalObjects(string key) => [.. globalObjects.GetValueOrDefault(key) ?? []];

    public int GlobalObjectsCount(string key) => globalObjects.GetValueOrDefault(key)?.Count ?? 0;

    #endregion
}
