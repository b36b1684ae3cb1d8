using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum StepObjectType
{
    Actor = 0,

    /// <summary>A place of the event's list, or a battle spot in the events of battles.</summary>
    Waypoint = 1,

    /// <summary>What steps have spawned from a template slot of the event.</summary>
    Prefab = 2,

    /// <summary>What earlier steps have found and kept in this event.</summary>
    FoundObjects = 3,

    /// <summary>What steps have kept for all events, until the next scene.</summary>
    GlobalObjects = 4,

    /// <summary>The scene objects or combatants among the selected data.</summary>
    SelectedData = 5,
}

/// <summary>Whom or what a step acts on.</summary>
public class EventObjectSetting : BaseData
{
    /// <summary>
    /// Which objects are meant: an actor of the event, a waypoint, spawned templates, found objects. Of the fields below only
    /// those count that belong to it.
    /// </summary>
    public StepObjectType type;

    /// <summary>The actor, by its place in the event's list. In battle events 0 is the user, and the event's class says who the others are.</summary>
    public int aID;

    /// <summary>The waypoint, by its place in the event's list.</summary>
    public int wID;

    /// <summary>The event's template, by its place in the event's list; the objects are meant that steps have spawned from it.</summary>
    public int pID;

    /// <summary>Which of the objects that were spawned from the template, in the order of their spawning; −1 means all.</summary>
    public int pID2 = -1;

    /// <summary>The key under which found objects, global objects or selected data are kept.</summary>
    public StringValue? objectKey;

    /// <summary>The path of a child, like "Body/Head", that is taken instead of each object itself.</summary>
    public string childName = "";

    public EventObjectSetting() { }

    public EventObjectSetting(int actor) => aID = actor;

    /// <summary>Only the living ones, in a new list.</summary>
    public List<WorldObject> GetObject(BaseEvent baseEvent)
    {
        // Some events hand out the list that they keep.
        List<WorldObject> objects = [.. Select(baseEvent)];
        if (type != StepObjectType.SelectedData)
            objects.RemoveAll(static thing => !thing.IsAlive());
        if (childName != "")
            for (var i = 0; i < objects.Count; i++)
                objects[i] = TransformHelper.GetChildObject(childName, objects[i])!;
        return objects;
    }

    private List<WorldObject> Select(BaseEvent baseEvent) => type switch
    {
        StepObjectType.Actor => baseEvent.GetActorObject(aID),
        StepObjectType.Waypoint => baseEvent.GetWaypoint(wID),
        StepObjectType.Prefab => baseEvent.GetSpawnedPrefab(pID, pID2),
        StepObjectType.FoundObjects => baseEvent.GetFoundObjects(Key),
        StepObjectType.GlobalObjects => Tarv.Game.GetGlobalObjects(Key),
        StepObjectType.SelectedData => SelectedDataHelper.GetObjects(baseEvent.SelectedData.Get(Key)),
        _ => [],
    };

    private string Key => objectKey?.GetValue() ?? "";

    public WorldObject? GetFirstObject(BaseEvent baseEvent) => GetObject(baseEvent).Find(thing => thing.IsAlive());

    public List<Combatant> GetCombatant(BaseEvent baseEvent) => type switch
    {
        StepObjectType.Actor => baseEvent.GetActorCombatant(aID),
        StepObjectType.SelectedData => SelectedDataHelper.GetCombatants(baseEvent.SelectedData.Get(Key)),
        _ => ComponentHelper.GetCombatants(Select(baseEvent)),
    };

    public Combatant? GetFirstCombatant(BaseEvent baseEvent) => GetCombatant(baseEvent) is [var first, ..] ? first : null;

    /// <summary>Whether a component of that class on any of the objects passes.</summary>
    public bool HasComponent(BaseEvent baseEvent, string className, Predicate<Component> passes) => GetObject(baseEvent).Exists(thing =>
        ComponentHelper.Get(thing, className).Alive() is { } component && passes(component));

    public override string GetInfoText() => type switch
    {
        StepObjectType.Actor => $"Actor {aID}",
        StepObjectType.Waypoint => $"Waypoint {wID}",
        StepObjectType.Prefab => $"Prefab {pID} (ID {pID2})",
        StepObjectType.FoundObjects => "Found Objects",
        StepObjectType.GlobalObjects => "Global Objects",
        _ => "",
    };

    /// <summary>Older steps name the actor alone, under a key of their own; answers whether it is there.</summary>
    public bool ReadActor(DataObject data, string key)
    {
        if (!data.TryRead(key, out int actor))
            return false;
        (type, aID) = (StepObjectType.Actor, actor);
        return true;
    }

    /// <summary>The same for steps that kept the definition they work with under another key beside it.</summary>
    public void ReadActor(DataObject data, string key, string definitionKey, ref int definition)
    {
        if (ReadActor(data, key))
            definition = data.Get(definitionKey, definition);
    }
}

/// <summary>Where a step that searches keeps what it has found.</summary>
public class FoundObjectSetting : BaseData
{
    public StringValue objectKey = new();

    /// <summary>
    /// Whether what is found is added, taken away or replaces the list; "Clear" only empties it, and nothing is searched.
    /// </summary>
    public ListChangeType changeType;

    /// <summary>The running game keeps the found objects until the next scene, for all events. Otherwise this event alone has them.</summary>
    public bool globalObjects;

    public void Store(WorldObject? obj, BaseEvent baseEvent)
    {
        if (obj.IsAlive())
            Store([obj], baseEvent);
    }

    public void Store(List<WorldObject> list, BaseEvent baseEvent) => Change(list, changeType, baseEvent);

    private void Change(List<WorldObject> list, ListChangeType change, BaseEvent baseEvent)
    {
        if (globalObjects)
            Tarv.Game.ChangeGlobalObjects(objectKey.GetValue(), list, change);
        else
            baseEvent.ChangeFoundObjects(objectKey.GetValue(), list, change);
    }

    /// <summary>Where only clearing is asked for, clears and answers true: there is nothing to search.</summary>
    public bool IsClear(BaseEvent baseEvent)
    {
        if (changeType != ListChangeType.Clear)
            return false;
        Change([], ListChangeType.Clear, baseEvent);
        return true;
    }

    /// <summary>The same, but the cleared list takes these objects.</summary>
    public bool IsClearAdd(List<WorldObject> list, BaseEvent baseEvent)
    {
        if (!IsClear(baseEvent))
            return false;
        Change(list, ListChangeType.Add, baseEvent);
        return true;
    }

    public override string GetInfoText() => $"{objectKey.GetInfoText()} ({(globalObjects ? "Global" : "Found")} Objects): {changeType}";

    /// <summary>Older steps hold these settings among their own.</summary>
    public void ReadFlat(DataObject stepData)
    {
        if (stepData.Contains<int>("changeType"))
            SetData(stepData);
    }
}
