using System;
using Halden;

namespace TarvFramework;

public enum GlobalEventType { Call = 0, Auto = 1, Key = 2, Scene = 3 }

/// <summary>A game event that belongs to no scene: it is called, or starts by itself, with a key or at a scene change.</summary>
public class GlobalEvent : BaseIndexData, IEventStarter
{
    public string name = "";
    public TarvGameEvent? eventAsset;

    /// <summary>Every kind can also be called.</summary>
    public GlobalEventType type;

    /// <summary>Seconds between two looks at the conditions of an automatic event.</summary>
    public float timeout = 1;

    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;

    /// <summary>Runs before the old scene is left, not in the new one.</summary>
    public bool inOldScene;

    /// <summary>Before the old scene fades out, or the new one in.</summary>
    public bool beforeFade;

    public SceneLoadType sceneLoadType;
    public GameState? gameState;
    public VariableCondition? variables;

    public GlobalEvent() { }

    public GlobalEvent(string name) => this.name = name;

    public void LoadEvent() => throw new NotImplementedException();

    public bool IsCallType() => type == GlobalEventType.Call;

    public bool IsAutoType() => type == GlobalEventType.Auto;

    public bool IsKeyType() => type == GlobalEventType.Key;

    public bool IsSceneType() => type == GlobalEventType.Scene;

    /// <summary>It has run to its end at least once.</summary>
    public bool IsFinished() => throw new NotImplementedException();

    public void Tick(float delta) => throw new NotImplementedException();

    /// <summary>Starts it for the player's object; false when it can't start now.</summary>
    public bool Call() => throw new NotImplementedException();

    /// <param name="startingObject">A scene object, a combatant, or an array or list of these; none means the player's object.</param>
    public bool Call(object? startingObject) => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();

    public void DontDestroy() { }

    public void OnSceneLoaded() { }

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

    /// <summary>Makes the running game's copies of all events that start by themselves.</summary>
    public void InitGlobalEvents() => throw new NotImplementedException();

    public void ClearGlobalEvents() => throw new NotImplementedException();

    public void CallGlobalEvent(int index, object? startingObject) => throw new NotImplementedException();

    /// <summary>Starts the events of a scene change that belong to its present moment.</summary>
    public void SceneChangeEvents(bool inOldScene, bool beforeFade, SceneLoadType loadType) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();
}
