using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum ActorType { Object = 0, Player = 1, Member = 2, Camera = 3, StartingObject = 4 }

/// <summary>Somebody or something that a game event's steps name by its place in the event's list.</summary>
public class EventActor : BaseData
{
    public ActorType type;

    /// <summary>The actor is the event's own scene object.</summary>
    public bool isEventObject;

    /// <summary>Otherwise: the scene is searched for the actor.</summary>
    public bool isFindObject;

    public FindObjectSetting? findObject;

    /// <summary>The member's place in the player's group.</summary>
    public int memberIndex;

    /// <summary>Only the members in battle count.</summary>
    public bool onlyBattle;

    public bool useRoot;

    /// <summary>The path of the child that is meant, below the root if both are set.</summary>
    public string childName = "";

    /// <summary>The actor is called what its scene object or combatant is called.</summary>
    public bool useSceneName;

    public bool setName;
    [TarvEditorArray(TarvDataType.Language)] public string[] actorName = [];
    public TypeImagePortrait[] portrait = [];

    private readonly List<WorldObject> objectList = [];

    public EventActor() { }

    public EventActor(ActorType type)
    {
        this.type = type;
        isEventObject = type == ActorType.Object;
    }

    public void Clear() => throw new NotImplementedException();

    public void SetObject(WorldObject? obj)
    {
        if (obj.IsAlive())
            objectList.Add(obj);
    }

    /// <param name="startingObject">A scene object, a combatant, or an array or list of these.</param>
    public void SetObject(object? startingObject) => throw new NotImplementedException();

    public void FindObject(WorldObject? user) => throw new NotImplementedException();

    public List<WorldObject> GetObject(BaseEvent baseEvent) => throw new NotImplementedException();

    public List<Combatant> GetCombatant(BaseEvent baseEvent) => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public ImagePortrait? GetPortrait(int typeID) => throw new NotImplementedException();
}

public enum StepObjectType { Actor = 0, Waypoint = 1, Prefab = 2, FoundObjects = 3, GlobalObjects = 4, SelectedData = 5 }

/// <summary>Whom or what a step acts on.</summary>
public class EventObjectSetting : BaseData
{
    public StepObjectType type;

    /// <summary>The actor.</summary>
    public int aID;

    /// <summary>The waypoint.</summary>
    public int wID;

    /// <summary>The event's template slot, whose spawned objects are meant.</summary>
    public int pID;

    /// <summary>Which of the spawned objects, in the order of their spawning; −1 means all.</summary>
    public int pID2 = -1;

    /// <summary>The key of found objects, global objects or selected data.</summary>
    public StringValue? objectKey;

    /// <summary>A path like "Path/to/Child" below each object.</summary>
    public string childName = "";

    public EventObjectSetting() { }

    public EventObjectSetting(int actor) => aID = actor;

    /// <summary>Only the living ones.</summary>
    public List<WorldObject> GetObject(BaseEvent baseEvent) => throw new NotImplementedException();

    public WorldObject? GetFirstObject(BaseEvent baseEvent) => GetObject(baseEvent).Find(thing => thing.IsAlive());

    public List<Combatant> GetCombatant(BaseEvent baseEvent) => throw new NotImplementedException();

    public Combatant? GetFirstCombatant(BaseEvent baseEvent) => GetCombatant(baseEvent) is [var first, ..] ? first : null;

    public string GetInfoText() => throw new NotImplementedException();
}

/// <summary>Where a step that searches keeps what it has found.</summary>
public class FoundObjectSetting : BaseData
{
    public StringValue? objectKey;
    public ListChangeType changeType;

    /// <summary>The running game keeps them until the next scene, instead of the event.</summary>
    public bool globalObjects;

    public void Store(WorldObject? obj, BaseEvent baseEvent)
    {
        if (obj.IsAlive())
            Store([obj], baseEvent);
    }

    public void Store(List<WorldObject> list, BaseEvent baseEvent) => throw new NotImplementedException();

    /// <summary>Where only clearing is asked for, clears and answers true: there is nothing to search.</summary>
    public bool IsClear(BaseEvent baseEvent) => throw new NotImplementedException();

    /// <summary>The same, but the cleared list takes these objects.</summary>
    public bool IsClearAdd(List<WorldObject> list, BaseEvent baseEvent) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

/// <summary>Which objects may start a scene interaction.</summary>
public class EventStartObject
{
    public bool checkName;

    /// <summary>The name is a tag.</summary>
    public bool isTag;

    public string name = "";

    /// <summary>The names of the component classes that the object needs.</summary>
    public string[] components = [];

    public bool CheckObject(WorldObject obj) => CheckName(obj) && CheckComponents(obj);

    public bool CheckName(WorldObject obj) => throw new NotImplementedException();

    public bool CheckComponents(WorldObject obj) => throw new NotImplementedException();
}

public enum SceneIDChangeType { Item = 0, Battle = 1 }

/// <summary>Marks an item of a scene as collected, or a battle as won.</summary>
public class EventSceneIDChange : BaseData
{
    public SceneIDChangeType type;

    /// <summary>Takes the mark away instead, so that it is there again.</summary>
    public bool remove;

    public EventInteger? sceneID;

    public void Change(string sceneName, BaseEvent baseEvent) => throw new NotImplementedException();
}
