using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum StepObjectType
{
    Actor = 0,

    /// <summary>
    /// One of the event's waypoints. In battle events, one of several fixed places instead, such as the user's battle spot.
    /// </summary>
    Waypoint = 1,

    /// <summary>Objects that steps have spawned from one of the event's templates.</summary>
    Prefab = 2,

    /// <summary>Objects that earlier steps of this event have found and stored.</summary>
    FoundObjects = 3,

    /// <summary>Objects that steps have stored for all events. They are kept until the scene changes.</summary>
    GlobalObjects = 4,

    /// <summary>Objects or combatants that earlier steps have stored under a key in the event's selected data.</summary>
    SelectedData = 5,
}

/// <summary>The objects or combatants that a step acts on.</summary>
public class EventObjectSetting : BaseData
{
    /// <summary>
    /// Which objects the step acts on, for example an actor of the event. Only the fields that belong to this choice are used.
    /// </summary>
    public StepObjectType type;

    /// <summary>
    /// The actor's index in the event's list of actors. Battle events have fixed actors instead, which <see cref="BattleEvent"/> lists.
    /// </summary>
    public int aID;

    /// <summary>
    /// The waypoint's index in the event's list of waypoints. In battle events, 0 is the user's battle spot, 1 the centre of the targets,
    /// 2 the centre of the arena, 3 the targets' battle spots, and 4 the centre of these spots.
    /// </summary>
    public int wID;

    /// <summary>The index of the template from which the objects were spawned, in the event's list of templates.</summary>
    public int pID;

    /// <summary>Which of the objects that were spawned from the template is used: 0 for the first, −1 for all.</summary>
    public int pID2 = -1;

    /// <summary>
    /// The key under which the objects or data are stored; used only for found objects, global objects and selected data.
    /// </summary>
    public StringValue? objectKey;

    /// <summary>
    /// The path of the child to use instead of the object, such as "Body/Head". If it is empty or no such child exists, the object
    /// itself is used.
    /// </summary>
    public string childName = "";

    public EventObjectSetting() { }

    public EventObjectSetting(int actor) => aID = actor;

    /// <summary>
    /// Returns the objects in a new list. The list contains no destroyed objects, unless they come from selected data.
    /// </summary>
    public List<WorldObject> GetObject(BaseEvent baseEvent)
    {
        if (type == StepObjectType.Actor)
            // An earlier step may have changed which figure an actor should have, for example by a lantern. The next tick would otherwise
            // replace the object that this step moves. Hidden actors have no ticks, and a new figure would show them.
            foreach (var combatant in baseEvent.GetActorCombatant(aID).FindAll(static actor => actor.SpawnedObject.Alive() is { ActiveInHierarchy: true }))
                combatant.CheckSpawnedPrefab(canVanish: false);
        // Makes a copy, because the lines below change the list, and some events return a list that they still need.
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

    /// <summary>Returns whether any of the objects has a component of the given class that passes the test.</summary>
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
}

/// <summary>The list in which a step stores the objects that it has found.</summary>
public class FoundObjectSetting : BaseData
{
    public StringValue objectKey = new();

    /// <summary>
    /// How the found objects change the list that is stored under <see cref="objectKey"/>. "Clear" only empties the list, except in the
    /// step "Raycast Object", where the found objects replace it.
    /// </summary>
    public ListChangeType changeType;

    /// <summary>
    /// Whether the objects are stored for all events, until the scene changes. Otherwise they are stored for this event alone.
    /// </summary>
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

    /// <summary>
    /// If <see cref="changeType"/> is "Clear", empties the list and returns true. Otherwise does nothing and returns false, and the step
    /// has to find and store objects.
    /// </summary>
    public bool IsClear(BaseEvent baseEvent)
    {
        if (changeType != ListChangeType.Clear)
            return false;
        Change([], ListChangeType.Clear, baseEvent);
        return true;
    }

    /// <summary>
    /// If <see cref="changeType"/> is "Clear", replaces the stored objects with the given ones, and returns
    /// true. Otherwise does nothing and returns false.
    /// </summary>
    public bool IsClearAdd(List<WorldObject> list, BaseEvent baseEvent)
    {
        if (!IsClear(baseEvent))
            return false;
        Change(list, ListChangeType.Add, baseEvent);
        return true;
    }

    public override string GetInfoText() => $"{objectKey.GetInfoText()} ({(globalObjects ? "Global" : "Found")} Objects): {changeType}";
}
