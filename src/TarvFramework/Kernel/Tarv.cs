using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// The road to every section and handler of the framework. It is made once, from one project, and lives to the
/// program's end; <see cref="Clear"/> only ends the running game.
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

    /// <summary>The start went through to its end; without a project it can't.</summary>
    private bool isReady;

    private Tarv() { }

    public static Tarv Instance => instance.Value ?? Create(null);

    public static bool Instantiated => instance.Value != null;

    public static bool Initialized => instance.Value is { isReady: true } && TarvCore.Data?.ProjectAsset.IsAlive() == true;

    /// <summary>The version of the loaded project; empty before.</summary>
    public static string LoadedVersion => Initialized ? TarvCore.Data!.ProjectAsset!.Version : "";

    /// <summary>The running game; the only accessor that makes what it answers.</summary>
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

    /// <summary>Starts the framework with a project, or gives a running one another project.</summary>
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
        // Registered first: the handlers that the start makes already ask for it.
        instance.Value = facade;
        facade.Start(project);
        return facade;
    }

    /// <summary>A start that fails leaves nothing half-built behind.</summary>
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

    /// <summary>Later handlers read earlier ones. Each joins the tick chain itself, at its own <see cref="Turn"/>.</summary>
    private void Init(TarvProjectAsset? project)
    {
        TarvCore.Initialize(project, new SecurityHandler(), Sections);
        // Without a project there is nothing to set up; a later Initialize with one goes through.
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
        // Asked anew each time: another project brings other sections.
        TarvCore.Instance.Join(Turn.GlobalEvents, static () => GlobalEvents.Tick());
        // A start that failed may have got as far as here.
        controlHandler.SceneChangeInfo -= TellGlobalEvents;
        controlHandler.SceneChangeInfo += TellGlobalEvents;
        // The scene of the start counts as loaded.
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
        // Those of the old project would go on ticking beside those of the new one. A project that can't be read leaves them.
        plugins.Unregister();
        SetUpScaling();
        // Whoever has blocked or paused something can't give it back any more.
        Clear(control: true, initVariables: true);
        guiHandler?.Init();
        gameHandler?.Init();
        if (World.Current.IsPlaying)
            StartPlugins();
    }

    /// <summary>Last, so that plugins tick behind the framework.</summary>
    private static void StartPlugins()
    {
        Plugins.OnInitializeTarv();
        Plugins.Register();
    }

    private static void SetUpScaling() =>
        TarvCore.InitializeMatrix(GameSettings.defaultScreen, GameSettings.guiPadding, GameSettings.guiScaleMode, GameSettings.guiAnchor);

    /// <summary>Returns to the state of no game in progress.</summary>
    /// <param name="control">Also the state of the player's controls.</param>
    /// <param name="initVariables">Also the game's variables.</param>
    public static void Clear(bool control = true, bool initVariables = true)
    {
        Instance.clearCount++;
        // First, so that everybody gives back what he has blocked before all blocks are cleared: afterwards he would lower those
        // of the next game.
        Instance.gameEnds.Tell();
        GlobalEvents.ClearGlobalEvents();
        GameEventTicker.EndAll();
        Statistic.Clear();
        Game.Clear(initVariables);
        Menu.Clear();
        GUI.EndGame();
        Battle.ClearBattle();
        Battle.Actions.BreakOff();
        Battle.ClearGains();
        BattleEnd.end.Drop();
        if (control)
            Control.Clear();
    }

    /// <summary>The game is lost or left: nobody goes on with what he has begun in it, however it ended for him.</summary>
    internal static void EndEvents()
    {
        Instance.gameEnds.Tell();
        GlobalEvents.BreakOff();
        GameEventTicker.EndAll();
    }

    /// <summary>Another number means that another game runs: what the earlier one began must not change it.</summary>
    internal static int GameNumber => Instance.clearCount;

    /// <summary>Told when a game ends, whatever comes next: nobody goes on acting for it.</summary>
    internal static event Notify? GameEnds
    {
        add => Instance.gameEnds += value;
        remove => instance.Value?.gameEnds -= value;
    }

    /// <summary>What stands only once a project is loaded.</summary>
    private static T Started<T>(T? part) where T : class => part ?? throw new InvalidOperationException(
        $"{typeof(T).Name}: no project is loaded. Call Tarv.Initialize, or ProjectBuilder.Start.");

    /// <summary>Starts a routine that goes on through scene loads.</summary>
    public static Routine? StartRoutine(IEnumerator<Wait> steps) => TarvCore.Instance.Handler.Alive()?.StartRoutine(steps);
}
