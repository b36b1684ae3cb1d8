using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Gives access to every section and handler of the framework. Each world has a single instance, which stays even if another
/// project is loaded; <see cref="Clear"/> only ends the running game.
/// </summary>
public sealed partial class Tarv
{
    public const string VERSION = "2.14.4";
    public const string PROJECT_PATH = "Assets/Tarv Framework/TarvProject.asset";
    public const string EDITOR_PATH = "Assets/Tarv Framework/EditorData.asset";
    public const string BACKUP_PATH = "Assets/_Tarv_Project_Backups/";

    private static readonly PerWorld<Tarv> instance = new();

    private GameHandler? gameHandler;
    private Battle? battle;
    private GUIHandler? guiHandler;
    private ControlHandler? controlHandler;
    private MenuHandler? menuHandler;
    private SaveGameHandler? saveGameHandler;
    private MusicHandler? musicHandler;
    private ScreenFader? screenFader;

    private int clearCount;
    private Notify? gameEnds;

    /// <summary>Whether the framework has started successfully. It needs a project for that.</summary>
    private bool isReady;

    private Tarv() { }

    public static Tarv Instance => instance.Value ?? Create(null);

    public static bool Instantiated => instance.Value != null;

    public static bool Initialized => instance.Value is { isReady: true } && TarvCore.Data?.ProjectAsset.IsAlive() == true;

    /// <summary>The version of the loaded project; empty if there is no project.</summary>
    public static string LoadedVersion => Initialized ? TarvCore.Data!.ProjectAsset!.Version : "";

    /// <summary>
    /// The running game. Reading this property starts the framework if necessary. The properties of the other handlers, such as
    /// <c>Battle</c>, throw an exception if the framework hasn't started.
    /// </summary>
    public static GameHandler Game => Instance.gameHandler ??= GameHandler.Instance;

    public static Battle Battle => Started(instance.Value?.battle);
    public static GUIHandler GUI => Started(instance.Value?.guiHandler);
    public static ControlHandler Control => Started(instance.Value?.controlHandler);
    public static MenuHandler Menu => Started(instance.Value?.menuHandler);
    public static SaveGameHandler SaveGame => Started(instance.Value?.saveGameHandler);
    public static MusicHandler Music => Started(instance.Value?.musicHandler);
    public static ScreenFader ScreenFader => Started(instance.Value?.screenFader);

    public static GameStatistic Statistic => GameSettings.statistic;
    public static SoundSource? Audio => TarvCore.Instance.Audio;
    public static TarvCore Core => TarvCore.Instance;
    public static DataHandler? Data => TarvCore.Data;

    /// <summary>Starts the framework with a project. If it is already running, it changes to this project.</summary>
    public static Tarv Initialize(TarvProjectAsset project)
    {
        if (instance.Value is not { } facade)
            return Create(project);
        if (facade.isReady)
            facade.Change(project);
        else
            facade.Start(project);
        return facade;
    }

    private static Tarv Create(TarvProjectAsset? project)
    {
        var facade = new Tarv();
        // The instance must be set before the start, because the start creates handlers that already use it.
        instance.Value = facade;
        facade.Start(project);
        return facade;
    }

    /// <summary>
    /// Sets up the framework. If this fails, removes the unfinished instance, so that the framework can be started again.
    /// </summary>
    private void Start(TarvProjectAsset? project)
    {
        try
        {
            Init(project);
        }
        catch
        {
            instance.Value = null;
            TarvCore.Instance.ForgetPlugins();
            throw;
        }
    }

    /// <summary>
    /// Creates the handlers. Their order matters, because some of them read earlier ones. <see cref="Turn"/> defines
    /// the order in which they tick.
    /// </summary>
    private void Init(TarvProjectAsset? project)
    {
        TarvCore.Initialize(project, new SecurityHandler(), Sections);
        // Without a project there is nothing to set up yet. Initialize can be called again later, with a project.
        if (!project.IsAlive())
            return;
        SetUpScaling();
        screenFader = TarvFramework.ScreenFader.Instance;
        battle = TarvFramework.Battle.Instance;
        TarvCore.Instance.Join(Turn.Battle, battle.Tick);
        TarvCore.Instance.Join(Turn.InputKeys, static () => InputKeys.Tick());
        guiHandler = GUIHandler.Instance;
        controlHandler = ControlHandler.Instance;
        menuHandler = MenuHandler.Instance;
        saveGameHandler = SaveGameHandler.Instance;
        musicHandler = MusicHandler.Instance;
        gameHandler = GameHandler.Instance;
        gameHandler.Init();
        if (!World.Current.IsPlaying)
        {
            isReady = true;
            return;
        }
        gameHandler.Language = Languages.GetInitialLanguage();
        // Looks up GlobalEvents every frame, because a project that is loaded later brings its own global events.
        TarvCore.Instance.Join(Turn.GlobalEvents, static () => GlobalEvents.Tick());
        // An earlier start may have added this handler before it failed. The handler is removed first, so that it isn't called twice.
        controlHandler.SceneChangeInfo -= TellGlobalEvents;
        controlHandler.SceneChangeInfo += TellGlobalEvents;
        // The current scene was loaded before this handler was added, so the handler is called once here.
        gameHandler.SceneLoaded();
        TarvCore.Instance.SceneLoaded -= gameHandler.SceneLoaded;
        TarvCore.Instance.SceneLoaded += gameHandler.SceneLoaded;
        StartPlugins();
        isReady = true;
    }

    private static void TellGlobalEvents(bool inOldScene, bool beforeFade, SceneLoadType loadType) =>
        GlobalEvents.SceneChangeEvents(inOldScene, beforeFade, loadType);

    private void Change(TarvProjectAsset project)
    {
        var plugins = Plugins;
        TarvCore.Data!.Load(project);
        // Removes the old project's plugins only now. If reading the new project had failed, they would have to stay.
        plugins.Unregister();
        SetUpScaling();
        // Ends everything that the old project's code has blocked or paused, since that code doesn't run any more.
        Clear(control: true, initVariables: true);
        guiHandler?.Init();
        gameHandler?.Init();
        if (World.Current.IsPlaying)
            StartPlugins();
    }

    /// <summary>Starts the plugins. This comes last, so that they tick after the framework's own parts.</summary>
    private static void StartPlugins()
    {
        Plugins.OnInitializeTarv();
        Plugins.Register();
    }

    private static void SetUpScaling() =>
        TarvCore.InitializeMatrix(GameSettings.defaultScreen, GameSettings.guiPadding, GameSettings.guiScaleMode, GameSettings.guiAnchor);

    /// <summary>
    /// Ends the running game and resets its state. Until a scene is loaded or a new game begins, no interaction in the current scene starts.
    /// </summary>
    /// <param name="control">Whether to reset the player's controls too.</param>
    /// <param name="initVariables">Whether to reset the game's variables too.</param>
    public static void Clear(bool control = true, bool initVariables = true)
    {
        Instance.clearCount++;
        Game.IsInOldScene = true;
        // Reports the end of the game first, so that code that has blocked something lifts its block now, and not in the next game.
        Instance.gameEnds.Tell();
        GlobalEvents.ClearGlobalEvents();
        GameEventTicker.EndAll();
        Statistic.Clear();
        Game.Clear(initVariables);
        Menu.Clear();
        GUI.EndGame();
        Battle.ClearBattle();
        // Asks all arenas. If another battle has taken a battle's place, the first one's start or end event can still be running.
        World.Current.FindAll<BattleComponent>().ForEach(static arena => arena.GameEnded());
        Battle.Actions.BreakOff();
        Battle.ClearGains();
        BattleEnd.end.Drop();
        if (control)
            Control.Clear();
    }

    /// <summary>
    /// Ends all events, and everything else that would still change the running game. Called when the game is lost or left.
    /// </summary>
    internal static void EndEvents()
    {
        Instance.gameEnds.Tell();
        GlobalEvents.BreakOff();
        GameEventTicker.EndAll();
    }

    /// <summary>A number that changes whenever a game ends, so that code that has waited can notice that its game is over.</summary>
    internal static int GameNumber => Instance.clearCount;

    /// <summary>
    /// Raised when a game ends for any reason, so that everything that still runs for this game can stop. Can be raised twice for one game.
    /// </summary>
    internal static event Notify? GameEnds
    {
        add => Instance.gameEnds += value;
        remove => instance.Value?.gameEnds -= value;
    }

    /// <summary>Returns a part of the framework, such as the GUI handler. Throws an exception if no project is loaded.</summary>
    private static T Started<T>(T? part) where T : class => part ?? throw new InvalidOperationException(
        $"{typeof(T).Name}: no project is loaded. Call {(World.Current.IsPlaying ? "ProjectBuilder.Start, or " : "")}Tarv.Initialize.");

    /// <summary>Starts a routine that keeps running when another scene loads.</summary>
    public static Routine? StartRoutine(IEnumerator<Wait> steps) => TarvCore.Instance.Handler.Alive()?.StartRoutine(steps);
}
