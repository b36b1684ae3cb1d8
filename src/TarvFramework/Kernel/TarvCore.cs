using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Called by one of the core's lists: per frame, per GUI pass, per loaded scene or per change of the screen's size.</summary>
public delegate void CoreUpdate();

/// <summary>The order in which the framework's parts do their work in each frame.</summary>
public enum Turn
{
    // Keys are read first, and whoever comes earlier can keep one from the others: menu screens, then boxes, then the player's own
    // steps. Combatants come last, so displays show a frame later what has happened to them.
    Music, Pointer, InputKeys, Game, Menu, Battle, GlobalEvents, GUI, ScreenFader, Drags, Control, Combatants, Plugins,
}

/// <summary>
/// The framework's core: what every other part needs before any game logic exists, and the one place where the engine
/// drives the framework.
/// </summary>
public sealed class TarvCore
{
    private static readonly PerWorld<TarvCore> instance = new();

    private WorldObject? rootObject;
    private SoundSource? audioSource;
    private TarvHandler? tarvHandler;
    private ReflectionTypeHandler? typeHandler;
    private DataHandler? dataHandler;
    private ISecurityHandler? securityHandler;
    private Vector2 lastScreenSize;

    // Never changed in place: who joins or leaves during a tick counts from the next one on.
    private (Turn Turn, CoreUpdate Tick)[] ticks = [];

    // Kept in double precision: after a day a frame would vanish in the rounding of a float.
    private double realtimeSinceStartup;

    private TarvCore()
    {
        instance.Value = this;
        Scenes.Loaded += OnSceneLoaded;
    }

    /// <summary>Per frame, behind all of the framework's own parts.</summary>
    public event CoreUpdate? Tick
    {
        add => Add(Turn.Plugins, value!);
        remove => Leave(Turn.Plugins, value!);
    }

    /// <summary>Per pass of the immediate-mode GUI.</summary>
    public event CoreUpdate? GUITick;
    public event CoreUpdate? SceneLoaded;

    /// <summary>After the core's own matrices have followed the new size.</summary>
    public event CoreUpdate? ScreenSizeChanged;

    public static TarvCore Instance => instance.Value ?? new TarvCore();

    /// <summary>The sections; none before a project was loaded.</summary>
    public static DataHandler? Data => Instance.dataHandler;

    public static ISecurityHandler SecurityHandler => instance.Value?.securityHandler
        ?? throw new InvalidOperationException("Enciphered data needs a cipher handler: call TarvCore.Initialize first.");

    /// <summary>Lives through all scene loads; none outside play.</summary>
    public WorldObject? RootObject => rootObject;
    public SoundSource? Audio => audioSource;

    /// <summary>An object that a handler needs for itself. It belongs to no scene, also where a tool stores one.</summary>
    internal WorldObject AddOwn(string name)
    {
        var own = World.Current.Add(name, rootObject);
        own.NeverStored = true;
        return own;
    }

    /// <summary>Carries the routines that outlive a scene.</summary>
    public TarvHandler? Handler => tarvHandler;
    public ReflectionTypeHandler TypeHandler => typeHandler ??= ReflectionTypeHandler.Instance;

    /// <summary>Whose step runs right now: warnings about what it calls name it.</summary>
    internal BaseEvent? RunningEvent { get; set; }

    /// <summary>Real seconds between the last two ticks: the step of everything that ignores pause and time scale.</summary>
    public float GUITimeDelta { get; set; }

    /// <summary>The screen for which all boxes are designed.</summary>
    public Vector2 DefaultScreenSize { get; private set; } = new(1920, 1080);

    /// <summary>The real screen by the designed one.</summary>
    public Vector3 RealScale { get; private set; } = Vector3.One;
    public Matrix4x4 FullScreenMatrix { get; private set; }
    public Matrix4x4 FullScreenRevertMatrix { get; private set; }
    public UIMatrix UIMatrix { get; } = new();

    public static void Initialize(TarvProjectAsset? project, ISecurityHandler securityHandler, Type[] dataTypes)
    {
        var core = Instance;
        core.securityHandler = securityHandler;
        core.dataHandler ??= DataHandler.Initialize(project, dataTypes);
        core.dataHandler.Load(project);
        core.realtimeSinceStartup = Clock.ExactRealNow;
        if (World.Current.IsPlaying)
            core.MakeRoot();
    }

    private void MakeRoot()
    {
        if (!rootObject.IsAlive())
        {
            rootObject = AddOwn("_Tarv");
            audioSource = rootObject.Add<SoundSource>();
            rootObject.KeepAcrossLoads();
        }
        if (!tarvHandler.IsAlive())
            tarvHandler = rootObject.Add<TarvHandler>();
        typeHandler ??= ReflectionTypeHandler.Instance;
    }

    /// <summary>After a start that failed: the framework's own handlers stay, and so do their callbacks.</summary>
    internal void ForgetPlugins() => ticks = Array.FindAll(ticks, static other => other.Turn != Turn.Plugins);

    /// <summary>Adds a callback to the tick chain, behind those that share its turn. Who is there already stays where he is.</summary>
    public void Join(Turn turn, CoreUpdate tick)
    {
        if (Array.IndexOf(ticks, (turn, tick)) < 0)
            Add(turn, tick);
    }

    private void Add(Turn turn, CoreUpdate tick)
    {
        var place = Array.FindLastIndex(ticks, other => other.Turn <= turn) + 1;
        ticks = [.. ticks[..place], (turn, tick), .. ticks[place..]];
    }

    /// <summary>Takes the callback that joined last out of the chain.</summary>
    public void Leave(Turn turn, CoreUpdate tick)
    {
        var place = Array.LastIndexOf(ticks, (turn, tick));
        if (place >= 0)
            ticks = [.. ticks[..place], .. ticks[(place + 1)..]];
    }

    public void FireTick()
    {
        var now = Clock.ExactRealNow;
        GUITimeDelta = (float)(now - realtimeSinceStartup);
        realtimeSinceStartup = now;
        if (lastScreenSize != new Vector2(Display.Width, Display.Height))
            UpdateUIMatrices();
        foreach (var (_, tick) in ticks)
            tick.Tell(static tick => tick());
    }

    public void FireGUITick()
    {
        Halden.Gui.Matrix = UIMatrix.Matrix;
        GUITick.Tell(static tick => tick());
    }

    public void FireSceneLoaded() => SceneLoaded.Tell(static loaded => loaded());

    public void OnSceneLoaded(Halden.Scene scene, LoadSceneMode mode) => FireSceneLoaded();

    public static void InitializeMatrix(Vector2 defaultScreen, Vector4 guiPadding, GUIScaleMode guiScaleMode, TextAnchor guiAnchor)
    {
        // A screen without width or height can't be designed for.
        Instance.DefaultScreenSize = defaultScreen is { X: > 0, Y: > 0 } ? defaultScreen : new(1920, 1080);
        Instance.UIMatrix.Init(guiPadding, guiScaleMode, guiAnchor);
        Instance.UpdateUIMatrices();
    }

    public void UpdateUIMatrices()
    {
        lastScreenSize = new(Display.Width, Display.Height);
        RealScale = World.Current.IsPlaying ? new(lastScreenSize / DefaultScreenSize, 1) : Vector3.One;
        FullScreenMatrix = Matrix4x4.CreateScale(RealScale);
        FullScreenRevertMatrix = Matrix4x4.CreateScale(Vector3.One / RealScale);
        UIMatrix.CreateMatrix();
        ScreenSizeChanged.Tell(static changed => changed());
    }
}

/// <summary>Hands the engine's frames and GUI passes to the core, before all other components.</summary>
[Order(-1)]
public sealed class TarvHandler : Script
{
    protected override void EveryFrame() => TarvCore.Instance.FireTick();

    protected override void EveryGuiPass() => TarvCore.Instance.FireGUITick();
}
