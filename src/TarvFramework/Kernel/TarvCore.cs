using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// A method that <see cref="TarvCore"/> calls at one of its events, for example every frame or after a scene has been loaded.
/// </summary>
public delegate void CoreUpdate();

/// <summary>The order in which the framework's parts do their work every frame.</summary>
public enum Turn
{
    // A part can use up a key before later ones see it. So menu screens come before boxes, and boxes before the player's movement.
    Music, Pointer, InputKeys, Game, Menu, Battle, GlobalEvents, GUI, ScreenFader, Drags, Control, Combatants, Plugins,
}

/// <summary>The framework's core. Calls the other parts every frame, and holds what all of them need, such as the project's data.</summary>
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

    // Each change makes a new array, so adding or removing a callback during a tick has no effect until the next tick.
    private (Turn Turn, CoreUpdate Tick)[] ticks = [];

    // In double precision: after a day, a float would be too coarse to measure a single frame.
    private double realtimeSinceStartup;

    private TarvCore()
    {
        instance.Value = this;
        Scenes.Loaded += OnSceneLoaded;
    }

    /// <summary>Raised every frame, after all of the framework's own parts have done their work.</summary>
    public event CoreUpdate? Tick
    {
        add => Add(Turn.Plugins, value!);
        remove => Leave(Turn.Plugins, value!);
    }

    /// <summary>Raised in each pass of the immediate-mode GUI.</summary>
    public event CoreUpdate? GUITick;
    public event CoreUpdate? SceneLoaded;

    /// <summary>Raised when the screen's size has changed and the core's matrices are up to date again.</summary>
    public event CoreUpdate? ScreenSizeChanged;

    public static TarvCore Instance => instance.Value ?? new TarvCore();

    /// <summary>The project's data, divided into sections; null before <see cref="Initialize"/>.</summary>
    public static DataHandler? Data => Instance.dataHandler;

    public static ISecurityHandler SecurityHandler => instance.Value?.securityHandler
        ?? throw new InvalidOperationException("Encrypted data can't be read or written yet. Call TarvCore.Initialize first.");

    /// <summary>
    /// The object that holds the framework's components. It stays when scenes load. Null in editors, and before <see cref="Initialize"/>.
    /// </summary>
    public WorldObject? RootObject => rootObject;
    public SoundSource? Audio => audioSource;

    /// <summary>Adds an object that a handler of the framework needs. It belongs to no scene, and is never stored with one.</summary>
    internal WorldObject AddOwn(string name)
    {
        var own = World.Current.Add(name, rootObject);
        own.NeverStored = true;
        return own;
    }

    /// <summary>
    /// The component for routines that continue when another scene loads. Null in editors, and before <see cref="Initialize"/>.
    /// </summary>
    public TarvHandler? Handler => tarvHandler;
    public ReflectionTypeHandler TypeHandler => typeHandler ??= ReflectionTypeHandler.Instance;

    /// <summary>The event whose step is running right now, so that warnings can name it.</summary>
    internal BaseEvent? RunningEvent { get; set; }

    /// <summary>Real seconds between the last two ticks, for everything that ignores pauses and the time scale.</summary>
    public float GUITimeDelta { get; set; }

    /// <summary>The size of the screen that all boxes are designed for, in pixels.</summary>
    public Vector2 DefaultScreenSize { get; private set; } = new(1920, 1080);

    /// <summary>The size of the real screen, divided by <see cref="DefaultScreenSize"/>; always 1 in editors.</summary>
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

    /// <summary>Removes the plugins' callbacks after a start that failed. The framework's own handlers and their callbacks stay.</summary>
    internal void ForgetPlugins() => ticks = Array.FindAll(ticks, static other => other.Turn != Turn.Plugins);

    /// <summary>
    /// Adds a method that is called every frame. Methods with the same turn are called in the order in which they were added.
    /// Does nothing if the method was already added for this turn.
    /// </summary>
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

    /// <summary>
    /// Removes a method that is called every frame. If <see cref="Tick"/> contains the same method
    /// several times, only the last one is removed.
    /// </summary>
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
        // The window's size is divided by this size, so it must not be 0.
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

/// <summary>Calls the core every frame and in each pass of the immediate-mode GUI, before all other components run.</summary>
[Order(-1)]
public sealed class TarvHandler : Script
{
    protected override void EveryFrame() => TarvCore.Instance.FireTick();

    protected override void EveryGuiPass() => TarvCore.Instance.FireGUITick();
}
