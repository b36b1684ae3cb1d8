using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>
/// Owns all state of the engine. Needs no window: create a world, add objects, call <see cref="Step(float, float)"/>, and check the result.
/// </summary>
public sealed partial class World : IDisposable
{
    [ThreadStatic] private static World? current;

    private readonly List<WorldObject> objects = [];
    private readonly ComponentIndex components = new();
    private long serials;

    /// <summary>The world that was current when this one was created. It becomes current again when this one is closed.</summary>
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
        Log = new WorldLog();
        Chance = new Random(settings.Seed);
        Scheduler = new Scheduler(this);
        Continuations = new Continuations(this);
        KeptScene = new Scene("");
        ActiveScene = new Scene("");
        LoadedScenes.Add(ActiveScene);
        Width = settings.Width;
        Height = settings.Height;
        CreateParts();
    }

    /// <summary>The world of this thread, which static classes such as <see cref="Clock"/> refer to.</summary>
    public static World Current => current ?? throw new InvalidOperationException(
        "This thread has no world. Start one with \"using var world = World.Create();\", and use it only on the thread that steps it.");

    public static bool Exists => current != null;

    public WorldSettings Settings { get; }

    /// <summary>Whether the world can be played. False in tools that write project data, which have no frames or callbacks.</summary>
    public bool IsPlaying => !Settings.Editor;

    /// <summary>Whether the world is closing, usually together with the program. Some of its objects may already be destroyed.</summary>
    public bool IsClosing { get; private set; }

    public Scheduler Scheduler { get; }
    public WorldLog Log { get; }
    public int Width { get; private set; }
    public int Height { get; private set; }

    internal Continuations Continuations { get; }
    internal WorldClock Time { get; }
    internal Random Chance { get; }

    /// <summary>Creates an empty world without content files. Its data folder is temporary.</summary>
    public static World Create(bool editor = false) => new(new WorldSettings { Editor = editor });

    public static World Create(WorldSettings settings) => new(settings);

    public WorldObject Add(string name = "New Object", WorldObject? parent = null)
    {
        // An object below a template becomes a part of that template, and so doesn't enter the world.
        var isInWorld = parent is not { IsTemplate: true };
        var made = new WorldObject(isInWorld ? this : null, name);
        if (isInWorld)
            Enter(made, ActiveScene);
        if (parent.IsAlive())
            made.Transform.SetParent(parent.Transform, keepPlace: false);
        return made;
    }

    /// <summary>Adds a new object to a scene, as a root. The object must not have children yet.</summary>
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

    /// <summary>
    /// Called when an object or component was destroyed. Makes the world remove it from its lists at the end of the frame.
    /// </summary>
    internal void SweepLater() => hasEnded = true;

    internal void MoveToScene(WorldObject root, Scene scene)
    {
        root.LeaveRoots();
        root.SetScene(scene);
        root.JoinRoots();
    }

    /// <summary>
    /// Closes the world: disables and destroys everything in it, with the usual callbacks, and writes the stored preferences.
    /// </summary>
    public void Dispose()
    {
        if (isClosed)
            return;
        // Callbacks may use static classes such as Preferences, which always work with the current world.
        current = this;
        IsClosing = true;
        foreach (var thing in objects.ToArray())
            if (thing.Transform.Parent == null)
                thing.End();
        // Runs the code that still waits after an "await". Otherwise errors from the last frame or from
        // an asynchronous WhenDestroyed would be lost.
        Continuations.RunPostedBefore(int.MaxValue);
        DisposeParts();
        isClosed = true;
        current = outer;
        // The outer world may already have been closed. The next open world outside it then becomes the current one.
        while (current is { isClosed: true })
            current = current.outer;
    }
}

/// <summary>The settings that a world starts with.</summary>
public sealed record WorldSettings
{
    public int Width { get; init; } = 1920;
    public int Height { get; init; } = 1080;
    public int Seed { get; init; } = 1;

    /// <summary>The folder with scenes, models and pictures; null for a world without files.</summary>
    public string? ContentFolder { get; init; }

    /// <summary>The folder for preferences and saved games; null for a temporary folder that is deleted with the world.</summary>
    public string? DataFolder { get; init; }

    /// <summary>Whether the world belongs to a tool that writes project data. Such a world has no frames or callbacks.</summary>
    public bool Editor { get; init; }
}
