using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum GlobalEventType
{
    /// <summary>Starts only when something calls it, for example a step, an item, a menu or a key of a control map.</summary>
    Call = 0,

    /// <summary>Starts by itself whenever its conditions are met, even if it has run before.</summary>
    Auto = 1,
    Key = 2,

    /// <summary>
    /// Starts when the game changes to another scene. The event's other settings choose the scene changes and the exact moment.
    /// </summary>
    Scene = 3,
}

/// <summary>A game event that belongs to no scene. For example, it can start automatically or with a key.</summary>
public class GlobalEvent : BaseNamedData, IEventStarter
{
    public TarvGameEvent? eventAsset;

    /// <summary>What starts the event. Whatever the type, event steps and scripts can also call the event.</summary>
    public GlobalEventType type;

    /// <summary>Seconds between two checks of the conditions; used only for automatic events.</summary>
    public float timeout = 1;

    /// <summary>The input key that starts the event; used only if <see cref="type"/> is "Key".</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;

    /// <summary>Whether the event starts in the old scene, instead of in the new one; used only if <see cref="type"/> is "Scene".</summary>
    public bool inOldScene;

    /// <summary>
    /// Whether the event starts before the screen fades, instead of afterwards. If <see cref="inOldScene"/> is true, this means the
    /// fade-out of the old scene. Otherwise it means the fade-in of the new scene. Used only if <see cref="type"/> is "Scene".
    /// </summary>
    public bool beforeFade;

    /// <summary>
    /// The kind of scene change that starts the event, such as the start of a new game; "All" for every kind. "Battle" stands for scene
    /// changes that the events of a battle cause. Used only if <see cref="type"/> is "Scene".
    /// </summary>
    public SceneLoadType sceneLoadType;

    /// <summary>
    /// The state that the game must be in for the event to start automatically or with its key. Not checked if
    /// the event is called or starts with a scene change.
    /// </summary>
    public GameState? gameState;

    /// <summary>
    /// Variables that must have certain values for the event to start. Not checked if the event is called, for example by a step or an item.
    /// </summary>
    public VariableCondition? variables;

    private GameEvent? gameEvent;
    private bool isStarted;
    private bool isFinished;

    /// <summary>Seconds since the conditions of an automatic event were last checked. Stands still while the event runs.</summary>
    private float timer;

    public GlobalEvent() { }

    public GlobalEvent(string name) => this.name = name;

    /// <summary>Whether this copy of the event was made for a single call, and never starts again.</summary>
    internal bool RunsOnce { private get; set; }

    public void LoadEvent()
    {
        if (gameEvent != null || !eventAsset.IsAlive())
            return;
        gameEvent = new();
        // Creating steps is slow. So an event that runs only once reuses the steps of an earlier event that has ended.
        if (RunsOnce)
            eventAsset.Lend(gameEvent);
        else
            eventAsset.Fill(gameEvent);
    }

    public bool IsCallType() => type == GlobalEventType.Call;

    public bool IsAutoType() => type == GlobalEventType.Auto;

    public bool IsKeyType() => type == GlobalEventType.Key;

    public bool IsSceneType() => type == GlobalEventType.Scene;

    /// <summary>Returns whether the event has ended at least once.</summary>
    public bool IsFinished() => isFinished;

    public void Tick(float delta)
    {
        if (isStarted)
            gameEvent!.Tick(delta);
        else if (IsKeyType() && Tarv.InputKeys.Get(keyID).GetButton() && CheckConditions() && !IsHeldBack())
            Call();
        else if (IsAutoType() && (timer += delta) >= timeout)
        {
            if (CheckConditions() && !IsHeldBack())
                Call();
            timer = 0;
        }
    }

    private bool CheckConditions() => gameState?.Check() != false && CheckVariables();

    internal bool CheckVariables() => variables?.CheckVariables() != false;

    /// <summary>Returns whether another blocking event keeps this one from starting. Loads the event first if necessary.</summary>
    private bool IsHeldBack()
    {
        LoadEvent();
        return gameEvent is { blockingEvent: true } && Tarv.Control.InEvent;
    }

    /// <summary>Starts the event as if the player's object had started it. Returns false if the event can't start now.</summary>
    public bool Call() => Call(null);

    /// <param name="startingObject">The scene object or combatant that starts the event, or an array or list
    /// of these; null for the player's object.</param>
    /// <returns>False if the event is already running, has no asset, or is kept from starting by another blocking event.</returns>
    public bool Call(object? startingObject)
    {
        if (isStarted)
            return false;
        if (IsHeldBack())
        {
            EngineLog.WarningOnce($"The global event \"{name}\" was called, but didn't start, because another blocking event was running. To let it wait, give it the type \"Auto\", and let a variable start it.");
            return false;
        }
        if (gameEvent == null)
            return false;
        // Set first, because a short event ends before StartEvent returns, and its end resets the flag.
        isStarted = true;
        gameEvent.StartEvent(this, startingObject ?? Tarv.Game.GetPlayer());
        return true;
    }

    /// <summary>Ends the event immediately if it is running, for example because the game is over.</summary>
    internal void BreakOff() => gameEvent?.BreakOff();

    public void EventEnded() => (isStarted, isFinished) = (false, true);

    public WorldObject? StarterObject => null;
}

/// <summary>
/// All global events of the project. The running game starts copies of them, so that an event can run several times at once.
/// </summary>
public class GlobalEventsSettings(TarvProjectAsset project) : ListSettings<GlobalEvent>(project, [new("Default Event")])
{
    public override string FILENAME => "globalEvents";
    public override TarvDataType DataType => TarvDataType.GlobalEvent;

    /// <summary>The running game's copies of the events that start automatically or with a key.</summary>
    private GlobalEvent[] own = [];

    /// <summary>The running game's copies of the events that start with a scene change.</summary>
    private GlobalEvent[] ofScenes = [];

    /// <summary>The copies of events that were called. Each copy is removed when it has ended.</summary>
    private readonly List<GlobalEvent> called = [];

    /// <summary>
    /// Creates the running game's copies of all global events, except those of the type "Call", which are copied for each call.
    /// </summary>
    public void InitGlobalEvents()
    {
        own = Copy(static entry => entry.IsAutoType() || entry.IsKeyType());
        ofScenes = Copy(static entry => entry.IsSceneType());
    }

    private GlobalEvent[] Copy(Predicate<GlobalEvent> which)
    {
        var copies = new List<GlobalEvent>();
        for (var i = 0; i < data.Length; i++)
            if (which(data[i]))
                copies.Add(GetCopy(i));
        return [.. copies];
    }

    public void ClearGlobalEvents()
    {
        GlobalEvent[] old = [.. own, .. ofScenes, .. called];
        (own, ofScenes) = ([], []);
        called.Clear();
        BreakOff(old);
    }

    /// <summary>
    /// Ends all global events that are running. Unlike <see cref="ClearGlobalEvents"/>, keeps the copies, so that the events can start again.
    /// </summary>
    internal void BreakOff() => BreakOff([.. own, .. ofScenes, .. called]);

    /// <summary>
    /// Ends the events immediately. This also releases what they have blocked, which would stay
    /// blocked if the events were simply forgotten.
    /// </summary>
    private static void BreakOff(GlobalEvent[] events)
    {
        foreach (var running in events)
            running.BreakOff();
    }

    /// <summary>
    /// Starts a new copy of an event, even if another copy is running. Does nothing if the index doesn't exist, or while a saved
    /// game is being loaded.
    /// </summary>
    /// <param name="startingObject">The scene object or combatant that starts the event, or an array or list
    /// of these; null for the player's object.</param>
    public void CallGlobalEvent(int index, object? startingObject)
    {
        // HUDs can be clicked even while a game is being loaded. Its variables are already there, but the player's group isn't: an event
        // would remember a gift that nobody has received.
        if (index < 0 || index >= data.Length || Tarv.SaveGame.IsLoading)
            return;
        var copy = GetCopy(index);
        copy.RunsOnce = true;
        if (copy.Call(startingObject))
            called.Add(copy);
    }

    /// <summary>Starts the events that are set to start at this moment of a scene change, if their variables allow it.</summary>
    public void SceneChangeEvents(bool inOldScene, bool beforeFade, SceneLoadType loadType)
    {
        foreach (var one in ofScenes)
            if (one.inOldScene == inOldScene && one.beforeFade == beforeFade
                && (one.sceneLoadType == SceneLoadType.All || one.sceneLoadType == loadType) && one.CheckVariables())
                one.Call();
    }

    public void Tick()
    {
        var delta = Tarv.Game.DeltaTime;
        // An event may replace these arrays while the loops run. The loops then continue with the old arrays.
        foreach (var one in own)
            one.Tick(delta);
        foreach (var one in ofScenes)
            one.Tick(delta);
        for (var i = 0; i < called.Count;)
            if (called[i].IsFinished())
                called.RemoveAt(i);
            else
                called[i++].Tick(delta);
    }
}
