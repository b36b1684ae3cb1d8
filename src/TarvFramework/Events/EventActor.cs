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
