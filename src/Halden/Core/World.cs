using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>
/// Owns all state of the engine: scenes with their objects, clocks, physics, sound, input and both GUIs.
/// It needs no window: create one, add objects, call <see cref="Step"/> and look.
/// </summary>
public sealed partial class World : IDisposable
{
    [ThreadStatic] private static World? current;

    private readonly List<WorldObject> objects = [];
    private readonly ComponentIndex components = new();
    private long serials;

    /// <summary>The one that was current before; its turn comes again when this one is closed.</summary>
    private readonly World? outer = current;
    private bool isClosed;
    private bool hasEnded;

    static World() => WorldStreams.Install();

    private World(WorldSettings settings)
    {
        Culture.Settle();
        Settings = settings;
        current = this;
        Time = new WorldClock();
        Log = new LogBook();
        Chance = new Random(settings.Seed);
        Agenda = new Agenda(this);
        Continuations = new Continuations(this);
        KeptScene = new Scene("");
        ActiveScene = new Scene("");
        LoadedScenes.Add(ActiveScene);
        Width = settings.Width;
        Height = settings.Height;
        CreateParts();
    }

    /// <summary>The world that static shorthands like <see cref="Clock"/> speak of.</summary>
    public static World Current => current ?? throw new InvalidOperationException(
        "This thread has no world. Start one with \"using var world = World.Create();\", and use it only on the thread that steps it.");

    public static bool Exists => current != null;

    public WorldSettings Settings { get; }

    /// <summary>False inside the tool that writes project data: no frames, no scripts that play.</summary>
    public bool IsPlaying => !Settings.Editor;

    public Agenda Agenda { get; }
    public LogBook Log { get; }
    public int Width { get; private set; }
    public int Height { get; private set; }

    internal Continuations Continuations { get; }
    internal WorldClock Time { get; }
    internal Random Chance { get; }

    /// <summary>A fresh world; its data folder is a temporary one unless the settings name another.</summary>
    public static World Create(bool editor = false) => new(new WorldSettings { Editor = editor });

    public static World Create(WorldSettings settings) => new(settings);

    public WorldObject Add(string name = "New Object", WorldObject? parent = null)
    {
        var made = new WorldObject(this, name);
        Enter(made, ActiveScene);
        if (parent.IsAlive())
            made.Transform.SetParent(parent.Transform, keepPlace: false);
        return made;
    }

    /// <summary>Takes a new object, which has no children yet, into a scene.</summary>
    internal void Enter(WorldObject made, Scene scene)
    {
        made.Scene = scene;
        scene.Roots.Add(made.Transform);
        objects.Add(made);
    }

    internal void Register(WorldObject made) => objects.Add(made);

    internal long NextSerial() => ++serials;

    internal void Register(Component component)
    {
        components.Add(component);
        if (component is Script script)
            Join(script);
    }

    /// <summary>Something has ended at once: the lists are cleared of it when the frame ends.</summary>
    internal void SweepLater() => hasEnded = true;

    internal void MoveToScene(WorldObject root, Scene scene)
    {
        root.LeaveRoots();
        root.SetScene(scene);
        root.JoinRoots();
    }

    /// <summary>Closes the world: everything in it hears "disabled" and "destroyed", stored preferences are written.</summary>
    public void Dispose()
    {
        if (isClosed)
            return;
        // What ends now speaks to its own world.
        current = this;
        foreach (var thing in objects.ToArray())
            if (thing.Transform.Parent == null)
                thing.End();
        // Errors of the last frame and of an asynchronous WhenDestroyed would be lost.
        Continuations.RunPostedBefore(int.MaxValue);
        DisposeParts();
        isClosed = true;
        current = outer;
        // Worlds can be closed in any order.
        while (current is { isClosed: true })
            current = current.outer;
    }
}

/// <summary>How a world begins.</summary>
public sealed record WorldSettings
{
    public int Width { get; init; } = 1920;
    public int Height { get; init; } = 1080;
    public int Seed { get; init; } = 1;

    /// <summary>Where scenes, models and pictures lie; none: a world without files.</summary>
    public string? ContentFolder { get; init; }

    /// <summary>Where preferences and saved games are written; none: a temporary folder that goes with the world.</summary>
    public string? DataFolder { get; init; }

    /// <summary>For tools that write project data: nothing plays.</summary>
    public bool Editor { get; init; }
}
