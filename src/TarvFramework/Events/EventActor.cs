using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

public enum ActorType
{
    /// <summary>
    /// A scene object: the one to which the event belongs, one that the event finds in the scene, or one that the interaction provides.
    /// </summary>
    Object = 0,
    Player = 1,

    /// <summary>A member of the player's group.</summary>
    Member = 2,
    Camera = 3,

    /// <summary>The object or combatant that has started the event, for example by entering a trigger.</summary>
    StartingObject = 4,
}

/// <summary>
/// An object or combatant that a game event works with. The event's steps refer to it by its index in the event's list of actors.
/// </summary>
public class EventActor : BaseData
{
    public ActorType type;

    /// <summary>
    /// Whether the actor is the scene object to which the event belongs, for example a door whose interaction starts the event.
    /// </summary>
    public bool isEventObject;

    /// <summary>
    /// Whether the event finds the actor in the scene by <see cref="findObject"/>. Otherwise, the interaction that starts the event
    /// provides the actor. Used only if <see cref="isEventObject"/> is false.
    /// </summary>
    public bool isFindObject;

    public FindObjectSetting? findObject;

    /// <summary>The member's index in the player's group, counted from 0. If there is no such member, the first one is used.</summary>
    public int memberIndex;

    /// <summary>Whether <see cref="memberIndex"/> counts only the members who take part in battles.</summary>
    public bool onlyBattle;

    /// <summary>Whether the actor is the topmost ancestor of the chosen object, instead of the object itself.</summary>
    public bool useRoot;

    /// <summary>
    /// The path to the child object that is the actor, such as "Body/Head"; empty to use no child. The path starts at the chosen object. If
    /// <see cref="useRoot"/> is true, it starts at that object's topmost ancestor.
    /// </summary>
    public string childName = "";

    /// <summary>Whether texts call the actor by the name of its scene object or combatant.</summary>
    public bool useSceneName;

    /// <summary>
    /// Whether texts call the actor by <see cref="actorName"/>. If <see cref="useSceneName"/> finds a name, texts use that one instead.
    /// </summary>
    public bool setName;
    [TarvEditorArray(TarvDataType.Language)] public string[] actorName = [];

    /// <summary>The actor's portraits in dialogues. Each replaces the combatant's own portrait of the same type.</summary>
    public TypeImagePortrait[] portrait = [];

    private readonly List<WorldObject> objectList = [];

    /// <summary>
    /// The combatants to whom the actor's objects belong. "Figure" is the scene object that the combatant had when the actor was set. If
    /// the combatant has another scene object by now, the actor uses that one.
    /// </summary>
    private readonly Dictionary<WorldObject, (Combatant Owner, WorldObject? Figure)> owners = [];

    /// <summary>
    /// Combatants who had no scene object when they became the actor. Unlike the objects, they are kept for later runs of the event.
    /// </summary>
    private readonly List<Combatant> combatants = [];

    /// <summary>
    /// Whether the event has already searched the scene for the actor in this run. A search that found nothing isn't repeated.
    /// </summary>
    private bool searched;

    public EventActor() { }

    /// <param name="type">The kind of actor. "Object" means the scene object to which the event belongs.</param>
    public EventActor(ActorType type)
    {
        this.type = type;
        isEventObject = type == ActorType.Object;
    }

    /// <summary>Forgets the scene objects from the last run of the event. Called at the start of each run.</summary>
    public void Clear()
    {
        objectList.Clear();
        owners.Clear();
        searched = false;
    }

    public void SetObject(WorldObject? obj)
    {
        if (!obj.IsAlive())
            return;
        objectList.Add(obj);
        NoteOwner(obj);
    }

    private void NoteOwner(WorldObject thing)
    {
        if ((thing.InChildren<CombatantComponent>() ?? thing.InAncestors<CombatantComponent>())?.combatant is { } owner)
            owners[thing] = (owner, owner.SpawnedObject);
    }

    /// <param name="startingObject">A scene object, a combatant, or an array or list of these.</param>
    public void SetObject(object? startingObject)
    {
        switch (startingObject)
        {
            case WorldObject thing:
                SetObject(thing);
                break;
            case Combatant combatant when combatant.SpawnedObject.IsAlive():
                SetObject(combatant.SpawnedObject);
                break;
            case Combatant combatant:
                combatants.Add(combatant);
                break;
            case IEnumerable<WorldObject?> or IEnumerable<Combatant?>:
                foreach (var entry in (IEnumerable)startingObject)
                    SetObject(entry);
                break;
        }
    }

    /// <param name="user">The object from which the search measures distances.</param>
    public void FindObject(WorldObject? user)
    {
        searched = true;
        if (!isFindObject || findObject == null)
            return;
        objectList.Clear();
        findObject.Find(user, objectList);
        objectList.ForEach(NoteOwner);
    }

    /// <summary>Returns the actor's objects, in a new list each time.</summary>
    public List<WorldObject> GetObject(BaseEvent baseEvent)
    {
        List<WorldObject> found = [];
        AddObjects(baseEvent, found);
        foreach (var combatant in combatants)
            Add(combatant.SpawnedObject, found);
        for (var i = 0; i < found.Count; i++)
            if (found[i].IsAlive())
                found[i] = TransformHelper.GetChildObject(childName, useRoot ? found[i].Transform.Root.WorldObject : found[i])!;
        return found;
    }

    private void AddObjects(BaseEvent baseEvent, List<WorldObject> found)
    {
        if (type == ActorType.Player)
            Add(Tarv.Game.GetPlayer(), found);
        else if (type == ActorType.Member)
            Add(Member?.SpawnedObject, found);
        else if (type == ActorType.Camera && baseEvent.GetCamera().Alive() is { } camera)
            found.Add(camera.WorldObject);
        else
            found.AddRange(GetStored(baseEvent));
    }

    private static void Add(WorldObject? thing, List<WorldObject> list)
    {
        if (thing.IsAlive())
            list.Add(thing);
    }

    private List<WorldObject> GetStored(BaseEvent baseEvent)
    {
        // An event that has a starter has already searched for its actors at its start. Any other event does so now.
        if (type == ActorType.Object && objectList.Count == 0 && !searched)
            FindObject(baseEvent.StarterObject);
        for (var i = 0; i < objectList.Count; i++)
            if (owners.TryGetValue(objectList[i], out var noted) && noted.Owner.SpawnedObject.Alive() is { } figure && figure != noted.Figure)
            {
                objectList[i] = figure;
                NoteOwner(figure);
            }
        return objectList;
    }

    private Combatant? Member =>
        onlyBattle ? Tarv.Game.ActiveGroup.BattleMemberAt(memberIndex) : Tarv.Game.ActiveGroup.MemberAt(memberIndex);

    /// <summary>
    /// Returns the actor's combatants, in a new list each time. <see cref="useRoot"/> and <see cref="childName"/> have no effect on them.
    /// </summary>
    public List<Combatant> GetCombatant(BaseEvent baseEvent)
    {
        var found = type switch
        {
            ActorType.Player => ListOf(Tarv.Game.ActiveGroup.Leader),
            ActorType.Member => ListOf(Member),
            ActorType.Camera when baseEvent.GetCamera().Alive() is { } camera => ListOf(ComponentHelper.GetCombatant(camera.WorldObject)),
            _ => ComponentHelper.GetCombatants(GetStored(baseEvent)),
        };
        found.AddRange(combatants);
        return found;
    }

    private static List<Combatant> ListOf(Combatant? combatant) => combatant == null ? [] : [combatant];

    public string GetName()
    {
        if (useSceneName && ComponentHelper.GetFirstContent(objectList) is { } content)
            return content.GetName();
        if (setName)
            return actorName.Spoken();
        if ((Named ?? combatants.FirstOrDefault()) is { } combatant)
            return combatant.GetName();
        return objectList.Find(static thing => thing.IsAlive()).Alive()?.Name ?? "";
    }

    /// <summary>
    /// The combatant whose name and portrait are used if the actor has none of its own. If this is null,
    /// the first of <see cref="combatants"/> is used.
    /// </summary>
    private Combatant? Named => type switch
    {
        ActorType.Player => Tarv.Game.ActiveGroup.Leader,
        ActorType.Member => Member,
        // Somebody whose figure has disappeared can still be quoted, for example after a fight.
        ActorType.Object => ComponentHelper.GetFirstCombatant(objectList) ?? owners.Values.FirstOrDefault().Owner,
        _ => null,
    };

    public IPortrait? GetPortrait(int typeID) =>
        Array.Find(portrait, one => one.typeID == typeID)
        ?? Named?.GetPortrait(typeID)
        ?? combatants.FirstOrDefault()?.GetPortrait(typeID);
}
