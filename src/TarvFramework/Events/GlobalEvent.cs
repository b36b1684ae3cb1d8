using System;
using Halden;

namespace TarvFramework;

public class GlobalEvent : BaseIndexData, IEventStarter
{
    public string name = "";
    public TarvGameEvent? eventAsset;
    public GlobalEventType type;

    /// <summary>Seconds.</summary>
    public float timeout = 1;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;
    public bool inOldScene;
    public bool beforeFade;
    public SceneLoadType sceneLoadType;
    public GameState? gameState;
    public VariableCondition? variables;

    public GlobalEvent() { }

    public GlobalEvent(string name) => this.name = name;

    public void LoadEvent() => throw new NotImplementedException();

    public bool IsCallType() => throw new NotImplementedException();

    public bool IsAutoType() => throw new NotImplementedException();

    public bool IsKeyType() => throw new NotImplementedException();

    public bool IsSceneType() => throw new NotImplementedException();

    public void Call() => throw new NotImplementedException();

    public void Call(Script script) => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();

    public void DontDestroy() => throw new NotImplementedException();

    public void OnSceneLoaded() => throw new NotImplementedException();

    public WorldObject? StarterObject => throw new NotImplementedException();
}

public class GlobalEventsSettings(TarvProjectAsset project) : ListSettings<GlobalEvent>(project)
{
    public GlobalEvent[] data = [new("Default Event")];

    public override string FILENAME => "globalEvents";
    public override TarvDataType DataType => TarvDataType.GlobalEvent;
    protected override ref GlobalEvent[] Entries => ref data;

    protected override GlobalEvent NewEntry() => new("New");

    protected override string NameOf(GlobalEvent entry) => entry.name;

    // TODO globalEvents: which type?

    public void InitGlobalEvents() => throw new NotImplementedException();

    public void ClearGlobalEvents() => throw new NotImplementedException();

    public void CallGlobalEvent(int index, WorldObject startingObject) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();
}

public enum GlobalEventType { Call = 0, Auto = 1, Key = 2, Scene = 3 }
