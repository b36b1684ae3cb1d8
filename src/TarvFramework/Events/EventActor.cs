using System;
using Halden;

namespace TarvFramework;

public class EventActor : BaseData
{
    public ActorType type;
    public bool isEventObject;
    public bool isFindObject;
    public FindObjectSetting? findObject;
    public int memberIndex;
    public bool onlyBattle;
    public bool useRoot;
    public string childName = "";
    public bool useSceneName;
    public bool setName;
    [TarvEditorArray(TarvDataType.Language)] public string[] actorName = [];
    public TypeImagePortrait[] portrait = [];

    public void Clear() => throw new NotImplementedException();

    public void SetObject(WorldObject obj) => throw new NotImplementedException();

    public Combatant GetCombatant(BaseEvent baseEvent) => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public TypeImagePortrait GetPortrait(int typeID) => throw new NotImplementedException();
}

public class EventObjectSetting : BaseData
{
    public StepObjectType type;
    public int aID;
    public int wID;
    public int pID;

    /// <summary>−1 means all.</summary>
    public int pID2 = -1;
    public StringValue? objectKey;
    public string childName = "";

    public string GetInfoText() => throw new NotImplementedException();
}

public enum StepObjectType { Actor = 0, Waypoint = 1, Prefab = 2, FoundObjects = 3, GlobalObjects = 4, SelectedData = 5 }

public class FoundObjectSetting : BaseData
{
    public StringValue? objectKey;
    public ListChangeType changeType;
    public bool globalObjects;

    public void Store(WorldObject obj, BaseEvent baseEvent) => throw new NotImplementedException();

    public bool IsClear(BaseEvent baseEvent) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

public class EventStartObject
{
    public bool checkName;
    public bool isTag;
    public string name = "";
    public string[] components = [];
}

public class EventSceneIDChange : BaseData
{
    public SceneIDChangeType type;
    public bool remove;
    public EventInteger? sceneID;

    public void Change(string sceneName, BaseEvent baseEvent) => throw new NotImplementedException();
}

public enum ActorType { Object = 0, Player = 1, Member = 2, Camera = 3, StartingObject = 4 }

public enum SceneIDChangeType { Item = 0, Battle = 1 }
