using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum GlobalEventType
{
    /// <summary>Only when somebody calls it: a step, an item, a menu, a key of a control map.</summary>
    Call = 0,

    /// <summary>By itself, as soon as its conditions hold.</summary>
    Auto = 1,
    Key = 2,
    Scene = 3,
}

/// <summary>A game event that belongs to no scene: it is called, or starts by itself, with a key or at a scene change.</summary>
public class GlobalEvent : BaseIndexData, IEventStarter
{
    public string name = "";
    public TarvGameEvent? eventAsset;

    /// <summary>What starts the event by itself. Steps and scripts can call a global event of any kind.</summary>
    public GlobalEventType type;

    /// <summary>Seconds between two looks at the conditions of an automatic event.</summary>
    public float timeout = 1;

    /// <summary>The input key that starts the event; only for the kind "Key".</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;

    /// <summary>The event runs before the old scene is left, not in the new one; only for changes of the scene.</summary>
    public bool inOldScene;

    /// <summary>The event runs before the old scene has faded out, or the new one in; only for changes of the scene.</summary>
    public bool beforeFade;

    /// <summary>
    /// Which changes of the scene start the event: all of them, only ways from one scene to the next, those into a battle, new
    /// games or loaded ones.
    /// </summary>
    public SceneLoadType sceneLoadType;

    /// <summary>What the game must be doing for the event to start, as fighting or not. Changes of the scene don't ask for it.</summary>
    public GameState? gameState;

    /// <summary>Variables that must have certain values for the event to start. Who calls it needn't care for them.</summary>
    public VariableCondition? variables;

    private GameEvent? gameEvent;
    private bool isStarted;
    private bool isFinished;

    /// <summary>Since the last look at an automatic event's conditions.</summary>
    private float timer;

    public GlobalEvent() { }

    public GlobalEvent(string name) => this.name = name;

    /// <summary>A copy that is made for a single call.</summary>
    internal bool RunsOnce { private get; set; }

    public void LoadEvent()
    {
        if (gameEvent != null || !eventAsset.IsAlive())
            return;
        gameEvent = new();
        // Events that start again and again keep their steps; lending is for those that end for good.
        if (RunsOnce)
            eventAsset.Lend(gameEvent);
        else
            eventAsset.Fill(gameEvent);
    }

    public bool IsCallType() => type == GlobalEventType.Call;

    public bool IsAutoType() => type == GlobalEventType.Auto;

    public bool IsKeyType() => type == GlobalEventType.Key;

    public bool IsSceneType() => type == GlobalEventType.Scene;

    /// <summary>It has run to its end at least once.</summary>
    public bool IsFinished() => isFinished;

    public void Tick(float delta)
    {
        if (isStarted)
            gameEvent!.Tick(delta);
        else if (IsKeyType() && Tarv.InputKeys.Get(keyID).GetButton() && CheckConditions())
            Call();
        else if (IsAutoType() && (timer += delta) >= timeout)
        {
            if (CheckConditions())
                Call();
            timer = 0;
        }
    }

    private bool CheckConditions() => gameState?.Check() != false && CheckVariables();

    internal bool CheckVariables() => variables?.CheckVariables() != false;

    /// <summary>Starts it for the player's object; false when it can't start now.</summary>
    public bool Call() => Call(null);

    /// <param name="startingObject">A scene object, a combatant, or an array or list of these; none means the player's object.</param>
    public bool Call(object? startingObject)
    {
        if (isStarted)
            return false;
        LoadEvent();
        if (gameEvent == null || gameEvent.blockingEvent && Tarv.Control.InEvent)
            return false;
        // Before the start, in which the event may already end.
        isStarted = true;
        gameEvent.StartEvent(this, startingObject ?? Tarv.Game.GetPlayer());
        return true;
    }

    /// <summary>Ends it with the game to which it belongs.</summary>
    internal void BreakOff() => gameEvent?.BreakOff();

    public void EventEnded() => (isStarted, isFinished) = (false, true);

    public WorldObject? StarterObject => null;
}

/// <summary>Runs copies of the events, so that one can run several times at once.</summary>
public class GlobalEventsSettings(TarvProjectAsset project) : ListSettings<GlobalEvent>(project)
{
    public GlobalEvent[] data = [new("Default Event")];

    public override string FILENAME => "globalEvents";
    public override TarvDataType DataType => TarvDataType.GlobalEvent;
    protected override ref GlobalEvent[] Entries => ref data;

    protected override GlobalEvent NewEntry() => new("New");

    protected override string NameOf(GlobalEvent entry) => entry.name;

    // The running game's copies: those that start by themselves or with a key, those of scene changes, and one for each call.
    private GlobalEvent[] own = [];
    private GlobalEvent[] ofScenes = [];
    private readonly List<GlobalEvent> called = [];

    /// <summary>Makes the running game's copies of all events that start by themselves.</summary>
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

    /// <summary>Ends those that run. Others can still start.</summary>
    internal void BreakOff() => BreakOff([.. own, .. ofScenes, .. called]);

    /// <summary>What they block would stay blocked.</summary>
    private static void BreakOff(GlobalEvent[] events)
    {
        foreach (var running in events)
            running.BreakOff();
    }

    /// <param name="startingObject">A scene object, a combatant, or an array or list of these; none means the player's object.</param>
    public void CallGlobalEvent(int index, object? startingObject)
    {
        if (index < 0 || index >= data.Length)
            return;
        var copy = GetCopy(index);
        copy.RunsOnce = true;
        if (copy.Call(startingObject))
            called.Add(copy);
    }

    /// <summary>Starts the events of a scene change that belong to its present moment.</summary>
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
        // An event may have these arrays made anew.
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
